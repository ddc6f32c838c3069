/*
 * Fires shots, lays areas and queues waits in a test game, then reads the outcome from the units'
 * life and the game's own lists. The hero stands at 15, 15, and foes are placed by hand along x or
 * beside it, with 10,000 life each, so that a blow of 10 never fells one. Time passes only through
 * play, in frames of 1/60 second, so a shot that was just fired has not moved yet.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { RpgUnit } from '../unit';
import { after } from '../waits';
import { addArea } from './areas';
import { type ShotSpec, shoot } from './projectiles';
import { addFoe, life, openFight, play } from './testFight';

// Vitest lifts this call above the imports, so the factory loads its helper with a dynamic import
// of its own.
vi.mock('../../data/design', async whole => (await import('../../data/testDesign')).withDesign(whole));
// Spies on Math.random and on the grid would otherwise reach into the next test.
afterEach(() => void vi.restoreAllMocks());

/**
 * At speed 12 a range of 10 lasts 0.83 seconds, so one second of play sees the end of it.
 */
const shot = (from: RpgUnit, more: Partial<ShotSpec> = {}): ShotSpec => ({
  from,
  dir: { x: 1, z: 0 },
  speed: 12,
  range: 10,
  roll: { dmg: 10, crit: false },
  faction: 0,
  color: '#ffffff',
  el: 'raio',
  ...more,
});

// Losses are in the order of the foes, who stand at 14, 16, 17, 18 and 19. With range 1.5 the shot
// lives 0.125 seconds: its seventh frame brings it from 15.4 to 16.8, near enough to the foe at
// 17, and the eighth ends it. The blast deals 0.6 of 10, which is 6.
test.each<[what: string, more: Partial<ShotSpec>, lost: number[]]>([
  ['ends in the first one', {}, [0, 10, 0, 0, 0]],
  ['pierces all', { pierce: true }, [0, 10, 10, 10, 10]],
  ['goes only so far', { pierce: true, range: 1.5 }, [0, 10, 10, 0, 0]],
  // The one who was hit is spared the blast.
  ['explodes', { skill: { explode: 2 } as ShotSpec['skill'] }, [6, 10, 6, 0, 0]],
])('a shot %s', (_, more, lost) => {
  const { game, hero } = openFight();
  const foes = [-1, 1, 2, 3, 4].map(x => addFoe(game, hero.x + x, hero.z));
  shoot(game, shot(hero, more));
  play(game, 1);
  expect(foes.map(({ hp }) => life - hp)).toEqual(lost);
  expect(game.projectiles).toEqual([]);
});

test('walls stop shots, water doesn’t, and arrows stick where they end', () => {
  const { game, hero } = openFight();
  const isWall = vi.spyOn(game.grid, 'blocksShot').mockImplementation(x => x > 18);
  const foe = addFoe(game, 20, 15);
  shoot(game, shot(hero, { arrow: true }));
  shoot(game, shot(hero));
  play(game, 1);
  expect(foe.hp).toBe(life);
  // Only the arrow leaves a shaft; the second shot ends at the same wall and adds nothing to the
  // list.
  expect(game.effects).toMatchObject([{ kind: 'shaft', z: 15, angle: 0, life: 1 }]);
  const [shaft] = game.effects;
  // Steps are 0.2 long and a stopped shot goes back by one, so it rests at 17.8 or at 18, as
  // rounding has it.
  expect(shaft && 'x' in shaft && Math.abs(shaft.x - 17.9)).toBeLessThan(0.11);
  isWall.mockReturnValue(false);
  shoot(game, shot(hero));
  play(game, 1);
  expect(foe.hp).toBe(life - 10);
});

test('a shot follows whom it is after, and flies straight on when he falls', () => {
  const { game, hero } = openFight();
  const foe = addFoe(game, 17, 18);
  shoot(game, shot(hero, { speed: 6, homing: foe }));
  play(game, 0.25);
  const [orb] = game.projectiles;
  // It set out with vz 0, so all of this comes from steering.
  const turned = orb?.vz ?? 0;
  expect(turned).toBeGreaterThan(1);
  expect(Math.hypot(orb?.vx ?? 0, turned)).toBeCloseTo(6);
  foe.dead = true;
  play(game, 0.25);
  // Exactly equal, since nothing touches the velocity once the target is dead.
  expect(orb?.vz).toBe(turned);
});

test('monsters shoot at the hero’s side only, and not into a safe place', () => {
  const { game, hero } = openFight();
  const archer = addFoe(game, 18, 15);
  const other = addFoe(game, 17, 15);
  const friend = new RpgUnit('ally', 0, { sheet: '', h: 1.5 });
  Object.assign(friend, { x: 16, z: 15, hp: 50 });
  game.units.push(friend);
  const arrow = shot(archer, { dir: { x: -1, z: 0 }, faction: 1, pierce: true });
  const before = game.hp;
  shoot(game, arrow);
  play(game, 1);
  // The arrow passes its own side unharmed, then pierces the friend, who loses 8 of 50, and still
  // reaches the hero.
  expect([other.hp, friend.hp, before - game.hp]).toEqual([life, 42, 10]);
  const [village] = game.design.zones.filter(({ safe }) => safe);
  const [x = 0, z = 0] = village?.rect ?? [];
  Object.assign(archer, { x: x - 3, z: z + 2 });
  Object.assign(hero, { x: x + 1, z: z + 2 });
  // With no walls at all, only the safe zone can stop the arrow, which has 3.6 blocks to go and
  // range for 10.
  vi.spyOn(game.grid, 'blocksShot').mockReturnValue(false);
  shoot(game, { ...arrow, dir: { x: 1, z: 0 } });
  play(game, 1);
  expect(before - game.hp).toBe(10);
});

test('what a shot of the hero wins, he has only while he lives', () => {
  const { game, hero } = openFight();
  addFoe(game, 16, 15);
  const skill = { leech: 0.5, gain: 7 } as ShotSpec['skill'];
  game.hp = 10;
  shoot(game, shot(hero, skill ? { skill } : {}));
  play(game, 0.5);
  // Half of the 10 dealt comes back as life: 10 + 5 = 15.
  expect([game.hp, game.res]).toEqual([15, 7]);
  game.phase = 'dead';
  shoot(game, shot(hero, skill ? { skill } : {}));
  play(game, 0.5);
  expect(game.hp).toBe(15);
});

test('ground hurts at once, then at each tick, whoever stands on it', () => {
  const { game, hero } = openFight();
  const [near, far] = [addFoe(game, 16, 15), addFoe(game, 18, 15)];
  const area = { x: 15, z: 15, radius: 1, life: 1, tick: 0.4, dmg: 5, el: 'raio', color: '' } as const;
  addArea(game, { ...area, kind: 'cloud', faction: 0 });
  play(game, 0.05);
  expect(near.hp).toBe(life - 5);
  // Hits come at about 0, 0.4 and 0.8 seconds; the next would be due after its life of 1 second.
  // So 3 times 5 is lost.
  play(game, 2);
  expect([near.hp, far.hp, game.areas.length]).toEqual([life - 15, life, 0]);
  expect(near.target).toBe(hero);
  const before = game.hp;
  addArea(game, { ...area, kind: 'fire', faction: 1 });
  play(game, 2);
  expect([before - game.hp, near.hp]).toEqual([15, life - 15]);
});

test('a trap waits until it is armed, then strikes all around, once', () => {
  const { game } = openFight();
  const foes = [16, 17, 19].map(x => addFoe(game, x, 15));
  const lost = (): number[] => foes.map(({ hp }) => Math.round(life - hp));
  vi.spyOn(Math, 'random').mockReturnValue(0.5);
  const trap = { kind: 'trap', radius: 0.9, life: 8, tick: 0.1, dmg: 10, el: 'fogo', faction: 0, color: '' } as const;
  addArea(game, { ...trap, x: 15, z: 15 });
  play(game, 0.28);
  expect(lost()).toEqual([0, 0, 0]);
  play(game, 0.1);
  // The foe at 17 is beyond the trap's radius of 0.9 and is struck all the same: the blow reaches
  // farther than the trigger.
  expect([lost(), game.areas.length]).toEqual([[10, 10, 0], 0]);
});

test('what was to happen later happens after the shots, and what that queues a frame later', () => {
  const { game } = openFight();
  const done: string[] = [];
  after(game, 0, () => {
    done.push('first');
    after(game, 0, () => done.push('second'));
  });
  // One frame exactly. A wait of 0 seconds runs in it, but what it queues must not run in the same
  // pass.
  play(game, 1 / 60);
  expect(done).toEqual(['first']);
  play(game, 1 / 60);
  expect(done).toEqual(['first', 'second']);
});
