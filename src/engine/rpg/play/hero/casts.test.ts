/*
 * Checks how presses, held keys and the pointer turn into calls of castSkill, and where aimPoint
 * aims. The sets held and hit and the stick stand in for the player's devices: the game reads them
 * through its hooks, so a test fills them, lets the frames run and compares the skills that were
 * asked for. The aim preference lives outside the game object, so it is set anew before each test,
 * as one of them changes it.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { setRpgPref } from '../../data/prefs';
import { castSkill } from '../combat/castSkill';
import type { Aim, RpgGame } from '../game';
import { addHero } from '../testGame';
import { RpgUnit } from '../unit';
import { runWaits } from '../waits';
import { aimPoint } from './aim';
import { updatePointer } from './hover';
import { updateHeroInput } from './input';
import { pointAt, seenGame } from './testHand';

vi.mock('../../data/design', async whole => (await import('../../data/testDesign')).withDesign(whole));
// The mock starts neither a windup nor a cooldown, so a skill is free again right after its cast.
vi.mock('../combat/castSkill', () => ({ castSkill: vi.fn() }));

const held = new Set<string>();
const hit = new Set<string>();
const stick = { x: 0, y: 0 };

let game: RpgGame;
let hero: RpgUnit;

beforeEach(() => {
  vi.clearAllMocks();
  held.clear();
  stick.x = 0;
  setRpgPref('aim', 'mouse');
  game = seenGame({ hooks: { held: action => held.has(action), hit: action => hit.has(action), stick } });
  hero = addHero(game, 15, 15, 'cavaleiro', { ranks: { espadada: 1, redemoinho: 2 } });
  hero.actor.facing.x = 1;
  hero.actor.facing.z = 0;
});

function addMob(x: number, z: number): RpgUnit {
  const mob = Object.assign(new RpgUnit('mob', 1, { sheet: '', h: 1.5 }), { x, z });
  game.units.push(mob);
  return mob;
}

/**
 * Returns the skills of these frames alone, as earlier calls are cleared first. A press lasts for
 * the first frame only, a held key for all of them.
 */
function frames(count: number): unknown[] {
  vi.mocked(castSkill).mockClear();
  for (let frame = 0; frame < count; frame++) {
    updateHeroInput(game, 1 / 60);
    hit.clear();
    hero.windup -= 1 / 60;
    runWaits(game, 1 / 60);
  }
  return vi.mocked(castSkill).mock.calls.map(([, skill]) => skill);
}

/** Presses a key, and holds it. */
function press(action: string): void {
  hit.add(action);
  held.add(action);
}

test('a held key casts whenever it can, but tells only once what isn’t learnt yet', () => {
  press('green');
  press('blue');
  // The first frame sees both presses. investida has no rank, so cast passes it over in the next
  // two, where it is merely held.
  expect(frames(3)).toEqual(['redemoinho', 'investida', 'redemoinho', 'redemoinho']);
  held.clear();
  press('attack');
  expect(frames(2)).toEqual(['espadada', 'espadada']);
});

test('a short press in the middle of a blow isn’t lost', () => {
  hero.windup = 0.1;
  hit.add('green');
  expect(frames(3)).toEqual([]);
  // The press became a wish of 0.4 seconds. Three frames leave 0.05 of the windup, about three
  // more use it up, and castWish then ends the wish, so it casts once.
  expect(frames(6)).toEqual(['redemoinho']);
});

test('a press that was let go within one frame counts, and the right button goes on as long as it is held', () => {
  hit.add('attack');
  expect(frames(1)).toEqual(['espadada']);
  game.control.rightDown = true;
  expect(frames(2)).toEqual(['espadada', 'espadada']);
  game.phase = 'dead';
  expect(frames(1)).toEqual([]);
  game.phase = 'play';
  // The button was never let go, yet a hold from before the death casts nothing.
  expect(frames(1)).toEqual([]);
});

test('skills are aimed at whom or where the pointer is, while a hand is on it', () => {
  const far = addMob(20, 12);
  const near = addMob(13, 15);
  const aim = (): Aim => {
    updatePointer(game);
    return aimPoint(game, 1.6);
  };
  const ground = { x: expect.closeTo(18), z: expect.closeTo(18) };
  game.time = 10;
  game.control.movedAt = 5;
  pointAt(game, 20, 0.5, 12, 0, 20);
  expect(aim().unit).toBe(far);
  pointAt(game, 18, 0.5, 18);
  expect(aim()).toEqual(ground);
  // Whoever keeps a button down still points.
  game.time = 12;
  // After 7 seconds of rest the pointer no longer counts. Both mobs are within the 6 blocks of
  // leastSearch, at 2 and about 5.8, and the nearer one wins.
  expect(aim().unit).toBe(near);
  game.control.rightDown = true;
  expect(aim()).toEqual(ground);
  game.control.rightDown = false;
  // The clock has begun anew, with another hero.
  game.time = 1;
  expect(aim().unit).toBe(near);
  game.control.movedAt = 1;
  expect(aim()).toEqual(ground);
  // A thumb on a stick points at nothing.
  stick.x = 1;
  updateHeroInput(game, 1 / 60);
  expect(aim().unit).toBe(near);
  game.control.movedAt = 1;
  setRpgPref('aim', 'auto');
  expect(aim().unit).toBe(near);
  // Without the mobs the aim lies a range ahead of him: 15 + 1.6 * 1.
  game.units.length = 1;
  expect(aim()).toEqual({ x: 16.6, z: 15 });
});

test('a blow at somebody who is a few steps away leads there, unless the player steers', () => {
  const mob = addMob(18, 15);
  press('attack');
  // 3 blocks less the mob's radius is beyond his range but within approach, so strikeNear gives an
  // order and no blow.
  expect(frames(2)).toEqual([]);
  expect(game.control.order).toMatchObject({ type: 'attack', unit: mob });
  game.control.order = undefined;
  held.add('left');
  expect(frames(1)).toEqual(['espadada']);
  mob.x = 16;
  held.delete('left');
  expect(frames(1)).toEqual(['espadada']);
});
