/*
 * Checks what a click on the map is taken for, and what a button that stays down makes of it over
 * time. The tests aim with `pointAt`, click through `clickWorld`, and read the outcome from the
 * game's control state. `hold` then plays frames in which the pointer, the input and the hero are
 * updated in turn, so repeated clicks and walking work together. Only the casting of skills is
 * mocked, along with the design data.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { Entity } from '../../../entities/entity';
import type { RpgGame, RpgLoot } from '../game';
import { addHero } from '../testGame';
import { RpgUnit } from '../unit';
import { updatePointer } from './hover';
import { updateHeroInput } from './input';
import { clickWorld } from './orders';
import { pointAt, seenGame } from './testHand';
import { updateHero } from './updateHero';

vi.mock('../../data/design', async whole => (await import('../../data/testDesign')).withDesign(whole));
// The mock returns undefined, which `strike` takes for a blow that didn't happen, so it doesn't
// make the unit the hero's target.
vi.mock('../combat/castSkill', () => ({ castSkill: vi.fn() }));

const entity = {} as Entity;
const gold: RpgLoot = { item: undefined, gold: 5, quest: undefined, from: { x: 0, z: 0 }, x: 12, z: 18, t: 0 };

let game: RpgGame;
let hero: RpgUnit;
let device: 'keys' | 'touch';

beforeEach(() => {
  device = 'keys';
  // The hook reads the variable at each call, so a test can change the device halfway.
  game = seenGame({ hooks: { device: () => device } });
  hero = addHero(game, 15, 15);
});

function addMob(x: number, z: number, fields: Partial<RpgUnit> = {}): RpgUnit {
  // `fields` comes last and wins over the values before it, which is how a champion or a fallen
  // monster is made.
  const unit = Object.assign(new RpgUnit('mob', 1, { sheet: '', h: 1.5 }), { x, z, name: 'Gato de Rua', ...fields });
  game.units.push(unit);
  return unit;
}

/** Holds the button down for a while, in frames as they are played. */
function hold(seconds: number): void {
  for (let t = 0; t < seconds; t += 1 / 60) {
    updatePointer(game);
    updateHeroInput(game, 1 / 60);
    updateHero(game, 1 / 60);
  }
}

function press(): void {
  game.control.leftDown = true;
  // As `press` does without `pointer.ts`, it sets the wait itself: the first repeat comes after
  // 0.25 seconds, later ones every 0.15. Those repeats pass false to `clickWorld`, the press
  // itself true.
  game.control.moveTime = 0.25;
  clickWorld(game, true);
}

test('a click means what is seen there', () => {
  const npc = Object.assign(new RpgUnit('npc', 2, { sheet: '', h: 1.5 }), { x: 18, z: 12, name: 'Bigodes' });
  const ally = Object.assign(new RpgUnit('ally', 0, { sheet: '', h: 1.5 }), { x: 17, z: 17 });
  addMob(12, 12);
  addMob(10, 10, { champion: true, name: 'Gato Gatuno' });
  // A click on this one has to go through to the ground and give a move, as with the friend, the
  // node that isn't ready and the hidden prop below.
  addMob(20, 20, { dead: true });
  game.npcs.push(npc);
  game.units.push(ally);
  game.loot.push(gold);
  game.waypoints.push({ name: 'Vila', x: 21, z: 12 });
  const node = { item: 'minerio', entity, t: 0 };
  game.nodes.push({ ...node, x: 15, z: 8, ready: true }, { ...node, x: 8, z: 15, ready: false });
  const door = { kind: 'door', id: 'cripta', entity } as const;
  game.props.push({ ...door, x: 22, z: 17, isHidden: false }, { ...door, x: 17, z: 22, isHidden: true });
  game.portals.field = { x: 11, z: 21 };
  game.stashPos = { x: 19, z: 8 };
  // The map finds a label by the drop itself, so `gold` has to be in the game's loot as the same
  // object, not as a copy.
  Object.assign(game.ui, { labelRects: new Map([[gold, { x: 700, y: 600, w: 60, h: 16 }]]) });

  // No frame is played between the clicks. The hero stays where he is and nothing gets used up, so
  // one scene serves them all, and each click replaces the order before it.
  const clicked = (x: number, y: number, z: number, right = 0, up = 0): unknown => {
    pointAt(game, x, y, z, right, up);
    clickWorld(game, true);
    return game.control.order?.type;
  };
  const places = {
    'a body': clicked(12, 0.5, 12, 0, 30),
    'a head': clicked(12, 0.5, 12, 0, 68),
    'beside it': clicked(12, 0.5, 12, 40, 30),
    'the name of a champion': clicked(10, 0.5 + 1.62, 10, 25, 15),
    'who has fallen': clicked(20, 0.5, 20, 0, 30),
    'a person': clicked(18, 0.5, 12, 0, 30),
    'a friend': clicked(17, 0.5, 17, 0, 30),
    gold: clicked(12, 0.8, 18),
    'a travel point': clicked(21, 0.5, 12, 30),
    'what has grown': clicked(15, 1, 8),
    'what has yet to grow': clicked(8, 1, 15),
    'a door': clicked(22, 1.1, 17),
    'an opened chest': clicked(17, 1.1, 22),
    "a portal's upper edge": clicked(11, 0.5 + 1.5, 21),
    'the stash': clicked(19, 0.5, 8.6),
  };
  expect(places).toEqual({
    'a body': 'attack',
    'a head': 'attack',
    'beside it': 'move',
    'the name of a champion': 'attack',
    'who has fallen': 'move',
    'a person': 'talk',
    'a friend': 'move',
    gold: 'pick',
    'a travel point': 'wp',
    'what has grown': 'gather',
    'what has yet to grow': 'move',
    'a door': 'prop',
    'an opened chest': 'move',
    "a portal's upper edge": 'portal',
    'the stash': 'stash',
  });
  // The name that stands somewhere on the page, in its pixels.
  game.control.mouse.set((2 * (735 - 20)) / 1000 - 1, 1 - (2 * (608 - 10)) / 800);
  // Page pixel 735, 608 lies within the label, which spans 700 to 760 and 600 to 616. For a canvas
  // of 1000 by 800 that begins at 20, 10 this is 0.43, -0.495 in the pointer's range of -1 to 1.
  // The gold itself lies elsewhere, so the pick comes from its name.
  clickWorld(game, true);
  expect(game.control.order).toMatchObject({ type: 'pick', loot: gold });
});

test('fingers reach farther, and of two they get the nearer one', () => {
  addMob(12, 12);
  const near = addMob(12.5, 11.5);
  pointAt(game, 12.5, 0.5, 11.5, 30, 30);
  updatePointer(game);
  expect(game.control.hover).toBeUndefined();
  // The pointer hasn't moved. Only the device is another, and that alone brings the monster within
  // reach.
  device = 'touch';
  updatePointer(game);
  expect(game.control.hover).toBe(near);
});

test('a click on the ground sends him there at once', () => {
  game.control.selected = addMob(12, 12);
  pointAt(game, 18, 0.5, 13);
  clickWorld(game, true);
  expect(game.control).toMatchObject({ order: { type: 'move' }, selected: undefined });
  expect(game.effects).toMatchObject([{ kind: 'ring', radius: 0.5 }]);
  // `leftDown` was never set, so no click is repeated and he walks by the one order. A precision
  // of 0 lets him stop up to half a block off.
  hold(1.2);
  expect([hero.x, hero.z]).toEqual([expect.closeTo(18, 0), expect.closeTo(13, 0)]);
  expect(hero.actor.anim).toBe('idle');
});

test('a held button leads him, past monsters, too', () => {
  pointAt(game, 18, 0.5, 15);
  press();
  hold(0.3);
  // The monster appears under the pointer after the press on free ground. The repeats in the next
  // 0.3 seconds still lead him there and don't turn into an attack.
  addMob(15, 11);
  pointAt(game, 15, 0.5, 11);
  hold(0.3);
  expect(game.control.order).toMatchObject({ type: 'move', z: expect.closeTo(11) });
});

test('a button that stays down on something isn’t a way to the ground behind it', () => {
  game.loot.push({ ...gold, x: 20, z: 15 });
  pointAt(game, 20, 0.8, 15);
  press();
  // Repeats come at about 0.25, 0.4 and 0.55 seconds, and none of them may replace the pick with a
  // move.
  hold(0.6);
  expect(game.control.order?.type).toBe('pick');
  // Only who leads the pointer away means something else; `pointer.ts` tells.
  game.control.steers = true;
  pointAt(game, 15, 0.5, 20);
  // This is longer than the 0.15 seconds between repeats, so at least one click falls into it.
  hold(0.2);
  expect(game.control.order?.type).toBe('move');
});

test('when his enemy falls under a held button he stays, and takes on whom the pointer finds next', () => {
  const first = addMob(16, 15);
  const second = addMob(15, 17);
  pointAt(game, 16, 0.5, 15, 0, 20);
  press();
  // It has moved on, and the pointer lies on free ground.
  pointAt(game, 20, 0.5, 12);
  game.control.steers = true;
  hold(0.5);
  // Even a pointer that leads elsewhere doesn't call him off while the enemy lives.
  expect(game.control.order).toMatchObject({ type: 'attack', unit: first });
  first.dead = true;
  hold(0.5);
  // The exact 15, 15 shows that he took no step towards the free ground under the pointer,
  // although the button is still down.
  expect([hero.x, hero.z, game.control.order]).toEqual([15, 15, undefined]);
  pointAt(game, 15, 0.5, 17, 0, 20);
  hold(0.2);
  expect(game.control.order).toMatchObject({ type: 'attack', unit: second });
});
