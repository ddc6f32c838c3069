/*
 * Plays the hero frame by frame in a small test game, then checks where he ends up and what has
 * run out, come back or been announced. Held actions, fresh presses and the pad's stick are shared
 * records that the game's hooks read, so a test steers by changing them between two stretches of
 * play. A played frame takes the input first, then the hero's turn, then the waits. Portals,
 * quests and the whirl are mocked, so here only the calls to them matter.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { RpgGame } from '../game';
import { openTownPortal } from '../loot/portals';
import { questEvent } from '../quests/quests';
import { updateWhirl } from '../skills/whirl';
import { addHero, testGame } from '../testGame';
import type { RpgUnit } from '../unit';
import { runWaits } from '../waits';
import { updateHeroInput } from './input';
import { giveOrder } from './orders';
import { updateHero } from './updateHero';

vi.mock('../../data/design', async whole => (await import('../../data/testDesign')).withDesign(whole));
vi.mock('../loot/portals', () => ({ openTownPortal: vi.fn() }));
vi.mock('../quests/quests', () => ({ questEvent: vi.fn() }));
vi.mock('../skills/whirl', () => ({ updateWhirl: vi.fn() }));

const held = new Set<string>();
const hit = new Set<string>();
const stick = { x: 0, y: 0 };

let game: RpgGame;
let hero: RpgUnit;

beforeEach(() => {
  vi.clearAllMocks();
  held.clear();
  Object.assign(stick, { x: 0, y: 0 });
  game = testGame({ hooks: { held: action => held.has(action), hit: action => hit.has(action), stick } });
  hero = addHero(game, 15, 15);
});

function play(seconds: number): void {
  // The small margin keeps rounding in the sum from adding a frame: 3 / 60 gives three, at 0, 1/60
  // and 2/60.
  for (let t = 0; t < seconds - 1e-6; t += 1 / 60) {
    updateHeroInput(game, 1 / 60);
    // A press lasts one frame. Left in the set, it would count as a new one in each frame that
    // follows.
    hit.clear();
    updateHero(game, 1 / 60);
    runWaits(game, 1 / 60);
  }
}

// The thumb goes before the pad, and the pad before the keys, but only beyond the dead zone of
// 0.2: a pad at (0.1, 0.1) is pushed 0.14, so the key still counts. The pad's y points down, hence
// -1 for ahead. In the last row half a push gives 2.2 blocks, which is 1.56 along each axis.
test.each<[string[], pad: [x: number, y: number], thumb: [x: number, y: number], way: [x: number, z: number]]>([
  [['forward'], [0, 0], [0, 0], [-3.11, -3.11]],
  [
    ['forward', 'right'],
    [0, 0],
    [0, 0],
    [0, -4.4],
  ],
  [
    ['left', 'right'],
    [0, 0],
    [0, 0],
    [0, 0],
  ],
  [['left'], [0.1, 0.1], [0.1, 0], [-3.11, 3.11]],
  [['left'], [0, -1], [0, 0], [-3.11, -3.11]],
  [[], [0, -1], [0.5, 0], [1.56, -1.56]],
])('by %j, the pad %j and the thumb %j he goes as the camera sees it', (keys, pad, thumb, [x, z]) => {
  for (const key of keys) held.add(key);
  Object.assign(stick, { x: pad[0], y: pad[1] });
  Object.assign(game.control.stick, { x: thumb[0], y: thumb[1] });
  play(1);
  expect([hero.x - 15, hero.z - 15]).toEqual([expect.closeTo(x, 1), expect.closeTo(z, 1)]);
  expect(hero.actor.anim).toBe(x === 0 && z === 0 ? 'idle' : 'run');
});

// Eight seconds at 3.11 blocks along each axis would be about 24.9, well over the 15 to the
// corner, so the edge of the map must stop him there.
test('keys take him away from what he was told, and a wall lets him stand', () => {
  giveOrder(game, { type: 'move', x: 25, z: 15 });
  play(0.1);
  held.add('forward');
  play(8);
  held.clear();
  play(0.1);
  expect([game.control.order, hero.actor.anim]).toEqual([undefined, 'idle']);
  expect([hero.x, hero.z]).toEqual([expect.closeTo(0, 0), expect.closeTo(0, 0)]);
});

// The two are set one after the other because a stun runs out during a wind-up too; set together
// they would overlap. The places are compared to within half a block.
test('a wind-up and a stun hold him, and slowness leaves 60 %', () => {
  held.add('forward');
  hero.windup = 0.2;
  play(0.2);
  hero.stun = 0.3;
  play(0.3);
  expect(hero.x).toBeCloseTo(15, 0);
  const { x, z } = hero;
  hero.slow = 0.5;
  play(0.5);
  expect(hero.dist({ x, z })).toBeCloseTo(0.5 * 0.6 * 4.4, 0);
  expect(hero.slow).toBeCloseTo(0);
});

// Only a gain grows with energy: 5 a second at 8 energy becomes 5.5, while the loss of 2 stays as
// it is.
test.each([
  ['cavaleiro', 50, -2],
  ['arqueira', 10, 5 * (1 + 8 / 80)],
])('what a %s has comes and goes with time', (cls, res, perSecond) => {
  game.units.length = 0;
  addHero(game, 15, 15, cls);
  const { maxHp, regen } = game.stats;
  // The potion has half a second left at 8 a second, so it gives 4 in the second played, not 8.
  // The shorter cooldown has to stop at 0.
  Object.assign(game, { res, hp: 10, potionHeal: { t: 0.5, rate: 8 }, cooldowns: { grito: 0.4, _dodge: 3 } });
  play(1);
  expect(game.res).toBeCloseTo(res + perSecond, 1);
  expect(game.hp).toBeCloseTo(10 + 4 + regen, 1);
  expect(game.cooldowns).toEqual({ grito: 0, _dodge: expect.closeTo(2) });
  game.potionHeal.t = 60;
  play(20);
  expect(game.hp).toBe(maxHp);
});

test('a shout makes him strong only for its time', () => {
  const { armor } = game.stats;
  Object.assign(game.buff, { t: 0.5, dmg: 0.3, armor: 0.5 });
  // An armor that no calculation would give serves as a marker: it stays until the stats are
  // worked out anew, which must happen only when the shout ends.
  game.stats.armor = 99;
  play(0.4);
  expect(game.stats.armor).toBe(99);
  play(0.2);
  expect(game.stats.armor).toBe(armor);
});

test('a scroll is read standing: a step or an order breaks it off', () => {
  game.portalCast = 1.1;
  play(1);
  expect(openTownPortal).not.toHaveBeenCalled();
  play(0.2);
  expect(openTownPortal).toHaveBeenCalledOnce();
  // Keys are let go before each round, so in the second one nothing but the order can break off
  // the reading.
  for (const move of [() => held.add('left'), () => giveOrder(game, { type: 'move', x: 20, z: 15 })]) {
    held.clear();
    game.portalCast = 1.1;
    move();
    play(0.1);
    expect(game.portalCast).toBe(0);
  }
});

test('he walks while he whirls, and keeps spinning', () => {
  game.whirl.t = 2;
  // The mock leaves a facing and an animation that walking would overwrite, so the test sees
  // whether both outlast the step. It doesn't count the whirl's time down, so he whirls
  // throughout.
  vi.mocked(updateWhirl).mockImplementation(() => {
    hero.actor.facing.x = 0.6;
    hero.actor.anim = 'fight';
  });
  held.add('forward');
  play(0.5);
  expect(hero.dist({ x: 15, z: 15 })).toBeCloseTo(2.2, 0);
  expect([hero.actor.facing.x, hero.actor.anim]).toEqual([0.6, 'fight']);
});

test('a travel point is found once, by coming near', () => {
  // From x 15 the first point is 4.5 away, beyond the reach of 4; from x 16 it is 3.5. The second
  // stays at least 5 away.
  game.waypoints.push({ name: 'Coreto', x: 19.5, z: 15 }, { name: 'Vila', x: 15, z: 20 });
  play(0.1);
  expect(game.hero?.wps).toEqual([]);
  hero.x = 16;
  play(0.1);
  expect(game.hero?.wps).toEqual(['Coreto']);
  expect(game.ui.banner).toHaveBeenCalledExactlyOnceWith('Ponto de viagem descoberto', 'Coreto');
  expect(questEvent).toHaveBeenCalledExactlyOnceWith(game, 'reach', 'Coreto');
});

test('a dodge leads where he steers, leaves two pale pictures, and keeps him from harm', () => {
  held.add('forward');
  hit.add('dash');
  giveOrder(game, { type: 'move', x: 25, z: 15 });
  play(1 / 60);
  // The key is let go after a single frame, so the rest of the way must come from the dodge
  // itself.
  held.clear();
  expect([game.control.order, hero.actor.isSafe]).toEqual([undefined, true]);
  play(0.2);
  expect(game.dodgeTime).toBeGreaterThan(0);
  expect(hero.dist({ x: 15, z: 15 })).toBeCloseTo(3.2, 0);
  expect(hero.x).toBeCloseTo(hero.z);
  const ghosts = game.effects.filter(({ kind }) => kind === 'ghost');
  expect(ghosts).toMatchObject([{ x: 15 }, { x: expect.closeTo(13.8, 0) }]);
  play(0.1);
  expect([game.dodgeTime, hero.actor.isSafe]).toEqual([0, false]);
  // The next one has to wait.
  const { x } = hero;
  hit.add('dash');
  play(0.5);
  expect(hero.x).toBe(x);
});

test('a dodge without a way leads ahead, and never through a wall', () => {
  const walled = testGame({ map: ['......#...'], hooks: { hit: action => action === 'dash' } });
  const unit = addHero(walled, 4, 0);
  unit.actor.facing.x = 1;
  unit.actor.facing.z = 0;
  updateHeroInput(walled, 1 / 60);
  // The hero's own turn is left out, so whatever moves him now comes from the waits that the dodge
  // has set up.
  for (let frame = 0; frame < 20; frame++) runWaits(walled, 1 / 60);
  expect(unit.x).toBeGreaterThan(4.8);
  expect(unit.x).toBeLessThan(5.3);
});

// The press made during the stun is used up in its frame and isn't kept for later. The second
// dodge is under way for three frames when he falls.
test('who is stunned can’t dodge, and who falls meanwhile lies where he fell', () => {
  hero.stun = 0.1;
  hit.add('dash');
  play(1 / 60);
  expect(game.dodgeTime).toBe(0);
  play(0.2);
  hit.add('dash');
  play(3 / 60);
  hero.dead = true;
  const { z } = hero;
  play(0.3);
  expect([hero.z, hero.actor.isSafe]).toEqual([z, false]);
});

test('who steers straight at a post slips past it', () => {
  game = testGame({
    map: Array.from({ length: 9 }, (_, z) => (z === 4 ? '.....#......' : '.'.repeat(12))),
    hooks: { held: action => held.has(action) },
  });
  // He starts 0.1 off the middle of the post's row, so one side is nearer. Unhindered he would run
  // 8.8 blocks; beyond x 7 he has passed the post at 5.
  hero = addHero(game, 3, 4.1);
  game.host.cam.yaw = 0;
  held.add('right');
  play(2);
  expect(hero.x).toBeGreaterThan(7);
  held.clear();
});
