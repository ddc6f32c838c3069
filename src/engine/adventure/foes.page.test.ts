/*
 * Plays short fights in a real engine and checks what foes, enemies and bullets do to the player
 * and to each other's surroundings. One engine is opened for all tests; enter puts a fresh level
 * with a single opponent into it, lift places the player, and play or playUntil advance it frame
 * by frame. Assertions then read the engine's live state, so the order of steps within a test
 * matters.
 */
import { beforeAll, expect, test } from 'vitest';
import { Enemy, Foe } from '../entities/createEntity';
import type { BlockDef, ComponentRecord, EntityDef, Vec3 } from '../level/definition';
import { spawnController } from '../run/play/controllers';
import { engine, enterLevel, frameTime, openEngine } from '../run/testEngine';
import { spawnBullet } from './foeShots';
import { ruleAction } from './ruleActions';

/**
 * Both sets give the player 9 health, so a 9 in the assertions below means unharmed and an 8 means
 * one hit.
 */
const iso: ComponentRecord[] = [{ type: 'isoFree' }, { type: 'cameraIso' }, { type: 'health', max: 9 }];
const side: ComponentRecord[] = [{ type: 'platformer' }, { type: 'cameraSide' }, { type: 'health', max: 9 }];

beforeAll(openEngine);

/** Starts play on a field from −12 to 12 with one opponent; the player is in the middle. */
function enter(opponent: Partial<EntityDef>, components = iso, blocks: BlockDef[] = []): void {
  // The opponent's fields are spread last and win over the default type and place. It is the
  // level's only declared entity, which is why foe and enemy can take the first one.
  enterLevel({
    killY: -9,
    blocks: [{ type: 'stone', from: [-12, 0, -12], to: [12, 0, 12] }, ...blocks],
    entities: [{ type: 'foe', pos: [0, 1, 0], ...opponent }],
    components,
  });
}

function foe(): Foe {
  const [entity] = engine.entities;
  if (!(entity instanceof Foe)) throw new Error('no foe');
  return entity;
}

function enemy(): Enemy {
  const [entity] = engine.entities;
  if (!(entity instanceof Enemy)) throw new Error('no enemy');
  return entity;
}

function play(seconds: number, frame = frameTime): void {
  // The small allowance keeps rounding errors in the summed frame times from adding one frame too
  // many.
  for (let t = 0; t < seconds - 0.001; t += frame) engine.frame(frame, false);
}

function playUntil(done: () => boolean): void {
  // The condition is tested before each frame, so nothing is played if it already holds. After 9
  // seconds of play it throws instead of looping forever.
  for (let t = 0; !done(); t += frameTime) {
    if (t > 9) throw new Error('it never happened');
    play(frameTime);
  }
}

/** Lifts the player, who then falls. */
function lift(at: Vec3): void {
  engine.player.spawnAt(at);
  spawnController(engine, [at[0], 1, at[2]]);
  if (engine.ctrl !== 'grid') return;
  // Under grid control the height is kept in the gridder as well, so it is set there too, without
  // ground or speed: for a height of 4, feet are at 3.5 and y at 4.1.
  Object.assign(engine.gridder, { feet: at[1] - 0.5, y: at[1] + 0.1, grounded: false, vy: 0 });
}

test('a zombie flashes for half a second, then charges, and stops at a wall', () => {
  enter({ kind: 'zombie', pos: [-5.9, 1, 0] }, iso, [{ type: 'stone', from: [-3, 1, -2], to: [-3, 2, 2] }]);
  const zombie = foe();
  playUntil(() => zombie.windup > 0);
  const start = zombie.at.x;
  // 0.45 seconds is still within the warning, so the zombie must not have moved; the next 0.1
  // takes it past the half second.
  play(0.45);
  expect([zombie.charge, zombie.at.x]).toEqual([0, start]);
  play(0.1);
  expect(zombie.charge).toBeGreaterThan(0);
  play(0.5);
  expect(zombie.charge).toBeLessThanOrEqual(0);
  expect(zombie.at.x).toBeGreaterThan(start + 0.5);
  // Blocks are centred on whole numbers, so the wall at -3 has its near face at -3.5.
  expect(zombie.at.x).toBeCloseTo(-3.5, 1);
});

test('a walker climbs a block and falls from a ledge, out of the level too', () => {
  enter({ kind: 'slime', pos: [-3, 1, 0] }, iso, [{ type: 'stone', from: [-2, 1, -9], to: [9, 1, 9] }]);
  lift([0, 2, 0]);
  const slime = foe();
  play(1);
  expect(slime.at.x).toBeGreaterThan(-2);
  // The block at height 1 has its top at 1.5, where the slime now stands.
  expect(slime.at.y).toBeCloseTo(1.5, 1);
  // Beyond the field's edge there is no ground, so it drops from 3 past the level's killY of -9
  // and counts as dead.
  slime.at.set(-20, 3, 0);
  play(3);
  expect(slime.alive).toBe(false);
});

test('what a foe has with it is where it has gone to, and a rule that shows it leaves it there', () => {
  enter({ kind: 'slime', tag: 'guia', speed: 0, pos: [4, 1, 0], components: [{ type: 'win' }] });
  const slime = foe();
  // Moved by hand, with speed 0, so that its place differs from where it was spawned. The hit
  // takes its health from 10 to 7, which shows whether the rule would reset either.
  slime.at.x = -6;
  slime.hit(3);
  ruleAction(engine, { type: 'show', target: 'guia' });
  expect([slime.at.x, slime.hp]).toEqual([-6, 7]);
  // The place where the slime was spawned must no longer win; only its present one does.
  lift([4, 1, 0]);
  play(0.1);
  expect(engine.state).toBe('playing');
  lift([-6, 1, 0]);
  play(0.1);
  expect(engine.state).toBe('complete');
});

test('a bat comes down to the player, over a wall too', () => {
  enter({ kind: 'bat', pos: [-4, 3, 0] }, iso, [{ type: 'stone', from: [-2, 1, -4], to: [-2, 1, 4] }]);
  lift([0, 1, 0]);
  const before = foe().at.y;
  play(1);
  expect(foe().at.y).toBeLessThan(before);
  play(2);
  expect(engine.hp).toBeLessThan(9);
});

// The slower the frames, the farther a fall goes from one to the next.
test.each([
  ['seen from the side', 60, side],
  ['seen from the side', 24, side],
  ['in the open', 60, iso],
  ['in the open', 24, iso],
])('landing on a slime kills it without harm, %s, at %i frames a second', (_name, fps, components) => {
  // Speed 0 keeps the slime right under the falling player.
  enter({ kind: 'slime', speed: 0 }, components);
  lift([0, 4, 0]);
  play(0.7, 1 / fps);
  expect([foe().dying > 0, engine.hp]).toEqual([true, 9]);
  play(1);
  expect(foe().alive).toBe(false);

  // The counterpart: a slime that walks into a standing player costs him health and keeps its own
  // 10.
  enter({ kind: 'slime', pos: [2, 1, 0] }, components);
  playUntil(() => engine.hp < 9);
  expect(foe().hp).toBe(10);
});

test('a ring foe warns before it fires, and anew for a player who comes back into range', () => {
  enter({ kind: 'eye', shoot: 'ring', speed: 0, pos: [-5, 1, 0] });
  const shooter = foe();
  const { bullets } = engine;
  playUntil(() => shooter.armed);
  // 16 units away the player is out of range, which clears the warning before it can end in a
  // volley.
  lift([11, 1, 0]);
  play(1);
  expect([shooter.armed, shooter.windup, bullets.count]).toEqual([false, 0, 0]);
  lift([0, 1, 0]);
  // The wait between volleys is already spent, so the warning starts at once on return. It lasts
  // 0.4 seconds: at 0.35 nothing has been fired, at 0.5 the ring of 10 is out.
  play(0.35);
  expect([shooter.armed, bullets.count]).toEqual([true, 0]);
  play(0.15);
  expect(bullets.count).toBe(10);
});

test('a boss shows its bar while it is near, and half its health makes it fire more', () => {
  enter({ kind: 'skeleton', boss: true, name: 'Rei', speed: 0, pos: [-9, 1, 0] });
  const bar = (): unknown[] => {
    const el = engine.ui.el.querySelector<HTMLElement>('.boss-bar:not(.hidden)');
    return [el?.textContent, el?.querySelector('i')?.style.width];
  };
  const { bullets } = engine;
  // shotsFired is not reset between levels, so only differences say anything about this boss.
  const fired = bullets.shotsFired;
  playUntil(() => bullets.count > 0);
  expect([bullets.shotsFired - fired, bar()]).toEqual([11, ['Rei', '100%']]);
  // The boss has 250 health: 150 less leaves 100, or 40%, and the 100 taken later kills it and
  // hides the bar.
  foe().hit(150);
  play(frameTime);
  expect(bar()).toEqual(['Rei', '40%']);
  const before = bullets.shotsFired;
  playUntil(() => bullets.shotsFired > before);
  expect(bullets.shotsFired - before).toBe(15);
  foe().hit(100);
  play(frameTime);
  expect(bar()).toEqual([undefined, undefined]);
});

test('bullets hurt once, stop at walls, and never fill the air', () => {
  enter({ pos: [-11, 1, -11] }, iso, [{ type: 'stone', from: [4, 1, -4], to: [4, 2, 4] }]);
  const { bullets } = engine;
  const shoot = (vx: number): void => spawnBullet(engine, { x: 1, y: 1, z: 0 }, { x: vx, y: 0, z: 0 }, '#ff7a2a');
  shoot(-4);
  shoot(6);
  // The first bullet needs about 0.15 seconds to come within 0.42 of the player. The second flies
  // 2.4 units in 0.4 seconds, to 3.4, just short of the wall's face at 3.5.
  play(0.4);
  expect([bullets.count, engine.hp]).toEqual([1, 8]);
  play(0.4);
  expect(bullets.count).toBe(0);
  // Bullets without speed stay where they are; 39 of the 300 are refused once the limit of 261 is
  // reached.
  for (let i = 0; i < 300; i++) shoot(0);
  expect(bullets.count).toBe(261);
  // They hang 2 units from this place, just outside the reach of 1.9, so none may go.
  bullets.clear({ x: 1, y: 1, z: 2 }, 1.9);
  expect(bullets.count).toBe(261);
  enter({});
  expect(bullets.count).toBe(0);
});

test.each([
  ['seen from the side', side],
  ['in the open', iso],
])('a brute that is jumped on loses a heart and costs none, %s', (_name, components) => {
  enter({ type: 'enemy', kind: 'brute', range: 0 }, components);
  lift([0, 5, 0]);
  play(0.6);
  expect([enemy().hp, engine.hp]).toEqual([2, 9]);
  // Down again on the blinking brute, and once more when it has recovered.
  play(1.3);
  // Of these two later landings only one may count, or the brute would have no heart left.
  expect([enemy().hp, engine.hp]).toEqual([1, 9]);
});

test('an enemy hurts in passing, but not as a shade of the active colour, nor at another depth of the open world', () => {
  const blob: Partial<EntityDef> = { type: 'enemy', kind: 'blob', color: 'red', pos: [1, 1, 0], speed: 0 };
  enter(blob, side);
  // Only 0.2 from the blob, close enough to be hurt as soon as the colour no longer protects him.
  engine.player.x = 0.8;
  engine.world.state.activeColor = 'red';
  play(0.5);
  expect([engine.hp, enemy().ownMat?.opacity]).toEqual([9, expect.closeTo(0.22, 1)]);
  engine.world.state.activeColor = undefined;
  play(0.1);
  expect(engine.hp).toBe(8);

  // The same x but 3 units apart in depth is no contact; at 2.7 the gap is 0.3 and it hurts.
  enter({ ...blob, pos: [0, 1, 3] }, iso);
  play(0.5);
  expect([engine.hp, enemy().z]).toEqual([9, 3]);
  lift([0, 1, 2.7]);
  play(0.1);
  expect(engine.hp).toBe(8);
});
