/*
 * Drives the swimming, grid and free-running controllers through small block worlds in fixed
 * steps, then checks where they end up and which events they report. The helpers pair a fresh
 * controller with a world and return a `run` function bound to both. Position, speed, breath and
 * waiting times carry over from one `run` to the next within a test, so the durations add up and
 * the order of the calls matters. One test leaves the controllers out and turns a heading
 * directly.
 */
import { expect, test } from 'vitest';
import { BlockWorld } from '../level/blockWorld';
import { componentDefaults } from '../level/catalog';
import type { BlockDef, ColorPower, ComponentRecord, Vec3 } from '../level/definition';
import type { ControllerEvent, PlayerController } from './controllers';
import { GridController } from './gridController';
import { IsoFreeController } from './isoFreeController';
import { smoothDampAngle } from './movement';
import { SwimController } from './swimController';

/**
 * Blocks are centred on whole coordinates, so the top of this floor lies at 0.5. A walker spawned
 * at height 1 has its feet at 0.5 and, with a half height of 0.6, its centre at 1.1.
 */
const floor: BlockDef = { type: 'stone', from: [-20, 0, -20], to: [20, 0, 20] };
const oneStep = 1 / 120;

function worldOf(blocks: readonly BlockDef[]): BlockWorld {
  const start = { pos: [0, 1, 0], view: 0 } as const;
  return new BlockWorld({ id: 'test', name: 'test', start, requiredCrystals: [], entities: [], blocks });
}

/** Lets a controller run with these keys held; a key with a `!` is also hit in the first step. */
function runner(
  controller: PlayerController & { checkGround?(world: BlockWorld): void },
  world: BlockWorld,
  type: string,
  settings: Partial<ComponentRecord> = {},
) {
  // `type` comes last so that no setting can replace it; the settings in turn override the
  // component's defaults.
  const params = { ...componentDefaults(type), ...settings, type };
  return (seconds: number, keys = '', yaw = 0): ControllerEvent[] => {
    const held = keys.replaceAll('!', '').split(' ');
    const hit = keys.split(' ').filter(key => key.endsWith('!'));
    const events: ControllerEvent[] = [];
    for (let i = 0; i < Math.round(seconds / oneStep); i++) {
      const input = {
        held: (action: string) => held.includes(action),
        // A press counts in the first step of a run only, while the same key stays held for all of
        // it.
        hit: (action: string) => i === 0 && hit.includes(`${action}!`),
      };
      // The ground is checked before the step, so a floor hidden between two runs is missed at
      // once. A controller without this method skips the check.
      controller.checkGround?.(world);
      // The events are spread into a list of their own because the controllers clear and reuse
      // theirs in the next step.
      events.push(...controller.step(oneStep, input, world, yaw, params));
    }
    return events;
  };
}

function swimmer(blocks: readonly BlockDef[] = [], settings: Partial<ComponentRecord> = {}) {
  const swim = new SwimController();
  const world = worldOf(blocks);
  return { swim, world, run: runner(swim, world, 'swim', settings) };
}

function walker(blocks: readonly BlockDef[], settings: Partial<ComponentRecord> = {}, pos: Vec3 = [0, 1, 0]) {
  const grid = new GridController();
  const world = worldOf(blocks);
  grid.spawnAt(pos, world);
  return { grid, world, run: runner(grid, world, 'grid', settings) };
}

function runningFree(blocks: readonly BlockDef[], settings: Partial<ComponentRecord> = {}, pos: Vec3 = [0, 1, 0]) {
  const iso = new IsoFreeController();
  const world = worldOf(blocks);
  iso.spawnAt(pos, world);
  const run = runner(iso, world, 'isoFree', settings);
  const types = (seconds: number, keys?: string) => run(seconds, keys).map(({ type }) => type);
  // The press goes in through `pressJump`, since the free runner doesn't read it from `hit`. The
  // key is also held for the whole run, which matters for cutting a jump short and for the height
  // of a bounce on blue.
  const jump = (seconds: number, keys = '') => {
    iso.pressJump();
    return types(seconds, `jump ${keys}`);
  };
  return { iso, world, run: types, jump };
}

/** On ground of a colour that is active. */
function onColor(color: ColorPower) {
  const game = runningFree([{ type: 'color', color, from: [-20, 0, -20], to: [60, 0, 20] }]);
  game.world.state.activeColor = color;
  // The spawn inside `runningFree` came before the colour was active, so the floor is looked for
  // again.
  game.iso.spawnAt([0, 1, 0], game.world);
  return game;
}

test('a swimmer goes where the camera looks', () => {
  const { swim, run } = swimmer();
  run(1, 'forward');
  expect([swim.x, swim.z]).toEqual([expect.closeTo(0), expect.closeTo(-3)]);
  run(1, 'forward ascend', Math.PI / 2);
  // A speed of 3 is shared by two axes at right angles: 3 / √2 = √4.5, about 2.12 on each.
  expect([swim.x, swim.y]).toEqual([expect.closeTo(-Math.sqrt(4.5)), expect.closeTo(Math.sqrt(4.5))]);
});

test.each([
  [0, Math.PI, 0.98 * Math.PI],
  [3, -3, 2 * Math.PI - 3],
  [-3, 3, 3 - 2 * Math.PI],
])('a heading turns from %d to %d the shorter way, in 0.3 seconds', (from, to, reached) => {
  // The turning speed lives in the holder between calls, so one holder must serve all 36 steps (36
  // / 120 = 0.3 seconds). The heading isn't wrapped: from 3 to −3 it goes on up to 2π − 3, about
  // 3.28, instead of nearly 6 back.
  const holder = { headingVel: 0 };
  let heading = from;
  for (let i = 0; i < 36; i++) heading = smoothDampAngle(heading, to, holder, 0.1, oneStep);
  expect(heading).toBeCloseTo(reached, 1);
});

test('a swimmer slides along walls, and sinks only where there is gravity', () => {
  const wall: BlockDef = { type: 'stone', from: [1, -5, -20], to: [1, 5, 20] };
  const { swim, run } = swimmer([wall], { gravity: true });
  run(1, 'right');
  expect(swim.x).toBeCloseTo(0.12, 1);
  run(1, 'right back');
  expect(swim.x).toBeCloseTo(0.12, 1);
  expect(swim.z).toBeCloseTo(Math.sqrt(4.5));
  // The height is checked after all three runs, so −0.6 is the total for the two along the wall as
  // well.
  run(1);
  expect(swim.y).toBeCloseTo(-0.6);
});

// Both places put the swimmer's centre 0.2 inside the edge: the first wall begins at x = 0.5 and
// the swimmer is at 0.7; the second ends at y = −0.5 and the swimmer is at −0.7.
test.each<[string, BlockDef, Vec3]>([
  ['beside it', { type: 'stone', from: [1, -5, -2], to: [9, 5, -2] }, [0.7, 0, 0]],
  ['above it', { type: 'stone', from: [-9, -5, -2], to: [9, -1, -2] }, [0, -0.7, 0]],
])('a swimmer whose shoulder catches an edge slips past %s', (_, wall, [x, y, z]) => {
  const { swim, run } = swimmer([wall]);
  swim.spawnAt(x, y, z);
  run(2, 'forward');
  expect(swim.z).toBeLessThan(-5);
});

test('a gate that closes on a swimmer lets it out, and not in again', () => {
  const { swim, world, run } = swimmer([{ type: 'stone', at: [0, 0, 0], group: 'gate', hidden: true }]);
  world.setGroupHidden('gate', false);
  run(1, 'right');
  expect(swim.x).toBeCloseTo(3);
  run(2, 'left');
  // Two seconds to the left would lead from 3 to −3, but the gate's face at 0.5 stops the body
  // 0.38 before it.
  expect(swim.x).toBeCloseTo(0.88, 1);
});

test('a dash needs a direction, and time to come back', () => {
  const { swim, run } = swimmer();
  expect(run(0.1, 'dash!')).toEqual([]);
  expect(run(1, 'right dash!')).toEqual([{ type: 'dash' }]);
  expect(swim.x).toBeCloseTo(3 + 3 * 1.6 * 0.35, 1);
  // This press comes 1 second after the dash and is refused. The run after it shows that the
  // refused press isn't remembered, and 1.7 seconds after the dash a new one works.
  expect(run(0.5, 'right dash!')).toEqual([]);
  expect(run(0.2, 'right')).toEqual([]);
  expect(run(0.1, 'right dash!')).toEqual([{ type: 'dash' }]);
});

/**
 * The plateau starts on top of the floor, so `height` is the number of blocks to climb: with 2 its
 * top is at 2.5, against 0.5 for the floor.
 */
const plateau = (height: number): BlockDef => ({ type: 'stone', from: [1, 1, -20], to: [20, height, 20] });
const pillar: BlockDef = { type: 'stone', from: [1, 1, 0], to: [1, 3, 0] };
const bar: BlockDef = { type: 'stone', from: [0, 0, 0], to: [5, 0, 0] };
const spikes: BlockDef = { type: 'spikes', at: [1, 1, 0] };
/**
 * Its top is at 3.5 and its edge at x = 0.5, which makes a drop of 3 to the floor.
 */
const ledge: BlockDef = { type: 'stone', from: [-20, 1, -20], to: [0, 3, 20] };

test.each<[string, BlockDef[], string, Partial<ComponentRecord>, Vec3]>([
  ['walks on without a pause', [floor], 'right', {}, [3, 1.1, 0]],
  ['follows the camera', [floor], 'forward', {}, [0, 1.1, -3]],
  ['climbs a step', [floor, plateau(1)], 'right', {}, [3, 2.1, 0]],
  ['stops at two blocks', [floor, plateau(2)], 'right', {}, [0, 1.1, 0]],
  ['climbs two blocks where that is allowed', [floor, plateau(2)], 'right', { maxStep: 2 }, [3, 3.1, 0]],
  ['goes diagonally, which takes longer', [floor], 'right back', {}, [2, 1.1, 2]],
  ['cuts no corner', [floor, pillar], 'right back', {}, [0, 1.1, 0]],
  ['slides along a wall', [floor, plateau(2)], 'right back', { slide: true }, [0, 1.1, 3]],
  ['slides along an edge', [bar], 'right back', { slide: true }, [3, 1.1, 0]],
  ['leaves a diagonal out', [floor], 'right back', { diagonal: false }, [3, 1.1, 0]],
  ['does not walk into the void', [{ type: 'stone', at: [0, 0, 0] }], 'right', {}, [0, 1.1, 0]],
])('on the grid one %s', (_, blocks, keys, settings, [x, y, z]) => {
  const { grid, run } = walker(blocks, settings);
  run(0.8, keys);
  // Lets a step that has begun run out with no key held, so that no further one starts. At 0.3
  // seconds a step, 0.8 seconds begin three straight steps; a diagonal one takes 0.3 · √2, about
  // 0.42, so only two begin.
  while (grid.moving) run(oneStep);
  expect([grid.x, grid.y, grid.z]).toEqual([x, expect.closeTo(y), z]);
});

// The drop is 3.5 − 0.5 = 3. It hurts from `fallDamage` upwards, so 3 hurts and 4 doesn't, while 0
// turns the damage off. The impact is 4 for each block, hence 12 in all cases.
test.each([
  [3, ['land', 'hazard']],
  [4, ['land']],
  [0, ['land']],
])('a fall of three blocks on the grid, where one of %d hurts', (fallDamage, types) => {
  const { grid, run } = walker([floor, ledge], { fallDamage }, [0, 4, 0]);
  const events = [...run(0.1, 'right'), ...run(1)];
  expect(events.map(({ type }) => type)).toEqual(types);
  expect(events[0]).toEqual({ type: 'land', impact: 12 });
  expect(grid.x).toBe(1);
});

test('a step into spikes hurts, and a walker falls when its floor goes', () => {
  const bridge: BlockDef = { type: 'wood', from: [0, 0, 0], to: [1, 0, 0], group: 'bridge' };
  const { grid, world, run } = walker([bridge, spikes]);
  // The grid looks for hazards on arrival only, so standing on in the spikes adds no second event.
  // The key held on leads nowhere, as there is no floor beyond the bridge.
  expect(run(0.35, 'right!')).toEqual([{ type: 'hazard' }]);
  world.setGroupHidden('bridge', true);
  expect(run(1.2)).toEqual([]);
  expect(grid).toMatchObject({ x: 1, moving: false });
  // After 1.2 seconds the fall has covered about 18, after 1.4 about 24.5; it ends 20 below the
  // world. Nothing respawns the walker here, so further steps report `fell` again, and the list is
  // only searched for one.
  expect(run(0.2)).toContainEqual({ type: 'fell' });
});

test('running free, one climbs a block without a jump, but not two, and none in the air', () => {
  const { iso, run } = runningFree([floor, plateau(1)], {}, [0.15, 1, 0]);
  // An empty list also shows that it never left the ground on the way up, since a landing would be
  // reported.
  expect(run(1, 'right')).toEqual([]);
  expect(iso.x).toBeGreaterThan(3);
  expect(iso.feet).toBe(1.5);

  const high = runningFree([floor, plateau(2)]);
  high.run(1, 'right');
  // The wall's face is at 0.5 and the body's radius is 0.3, which leaves 0.2.
  expect(high.iso.x).toBeCloseTo(0.2, 1);
  expect(high.iso.feet).toBe(0.5);
});

test('whoever slips off a ledge can always walk away from it', () => {
  // The soles reach 0.25 from the middle but the body 0.3, so from 0.75 on it falls with up to
  // 0.05 of its body inside the ledge. The fine steps cover the whole strip up to there.
  for (let x = 0.3; x < 0.75; x += 0.01) {
    const { iso, run } = runningFree([floor, ledge], {}, [x, 4, 0]);
    run(0.07, 'right');
    run(1);
    run(1, 'right');
    expect(iso.x, `from ${x}`).toBeGreaterThan(3);
  }
});

test('whoever steers back to a ledge while falling off it, or is walled in, still gets away', () => {
  const corner: BlockDef = { type: 'stone', from: [-9, 0, -9], to: [0, 4, 0] };
  for (let x = 0.2; x < 1.2; x += 0.1) {
    const { iso, run } = runningFree([{ ...floor, from: [-20, -3, -20], to: [20, -3, 20] }, corner], {}, [x, 5, 0.3]);
    run(0.2, 'back');
    run(0.5, 'left');
    run(1);
    run(2, 'right back');
    expect(Math.min(iso.x, iso.z), `from ${x}`).toBeGreaterThan(3);
  }
  const gate: BlockDef = { type: 'stone', from: [0, 1, 0], to: [0, 3, 0], group: 'gate', hidden: true };
  const { iso, world, run } = runningFree([floor, gate]);
  // The gate closes around the runner. Its top is 3 above the soles, but a side is free after
  // about 0.8, so the search for room finds that first.
  world.setGroupHidden('gate', false);
  run(1, 'right');
  expect(iso.x).toBeGreaterThan(3);
});

test('a jump under a branch leaves the free runner on the ground', () => {
  const { iso, jump, run } = runningFree([floor, { type: 'wood', at: [1, 2, 1] }]);
  // The diagonal approach matters: the round body stops at the branch's corner, while a corner of
  // the square soles already reaches under it, and the ceiling is felt at those corners. The
  // underside is at 1.5 and the head needs 1.2, so without the floor as a lower limit the jump
  // would press the soles down to about 0.3.
  run(0.5, 'right back');
  jump(0.5);
  run(0.5);
  expect(iso.feet).toBe(0.5);
});

test('a sprint empties the breath in 2.8 seconds, and it comes back before the next one', () => {
  const { iso, run } = runningFree([{ type: 'stone', from: [0, 0, 0], to: [99, 0, 0] }], { sprint: true });
  run(0.5, 'right');
  expect(iso.vx).toBeCloseTo(7.6 * 1.55);
  // That makes 2.75 seconds of sprinting, just short of the 2.8 that the breath lasts; the next
  // 0.3 go past it.
  run(2.25, 'right');
  expect(iso).toMatchObject({ tired: false, sprinting: true });
  run(0.3, 'right');
  expect(iso).toMatchObject({ tired: true, sprinting: false });
  expect(iso.vx).toBeCloseTo(7.6 * 0.85);
  run(0.9, 'right');
  expect(iso).toMatchObject({ tired: false, sprinting: true });
});

test('jumps of the free runner: late ones from the ground, one in the air, and an end under the ceiling', () => {
  const { iso, run, jump } = runningFree([floor, ledge], {}, [0, 4, 0]);
  // Set after the spawn, this takes effect in the first step on the ground, which refills
  // `airLeft`.
  iso.airJumps = 1;
  for (let i = 0; i < 120 && iso.grounded; i++) run(oneStep, 'right');
  expect(jump(0.2, 'right')).toEqual(['jump']);
  expect(jump(0.1, 'right')).toEqual(['doublejump']);
  expect(jump(0.1, 'right')).toEqual([]);

  const low = runningFree([floor, { type: 'stone', from: [-5, 3, -5], to: [5, 3, 5] }]);
  expect(low.jump(0.05)).toEqual(['jump']);
  expect(low.run(0.1, 'jump')).toEqual([]);
  expect(low.iso.feet + 1.2).toBeLessThan(2.5);
  // It is falling only 0.15 seconds after the jump because the ceiling took its upward speed.
  expect(low.iso.vy).toBeLessThan(0);
});

test('blue ground throws the free runner up, higher with the jump held', () => {
  const { iso, jump, run } = onColor('blue');
  const nextBounce = (keys?: string) => {
    // Single steps let `vy` be read in the very step of the bounce, before gravity acts on it. A
    // bounce keeps 0.8 of its speed without the key: 0.8 · 22 = 17.6. Without any bounce in 5
    // seconds the result is 0.
    for (let i = 0; i < 600; i++) if (run(oneStep, keys).includes('bounce')) return iso.vy;
    return 0;
  };
  expect(jump(oneStep)).toEqual(['bounce']);
  expect(nextBounce()).toBeCloseTo(17.6);
  expect(nextBounce('jump')).toBeCloseTo(22);
});

test('yellow ground goes on sliding, and a jump from it is a dash that nothing steers', () => {
  const { iso, jump, run } = onColor('yellow');
  run(0.5, 'right');
  expect(iso.vx).toBeCloseTo((7.6 * 7.5) / 5.6);
  run(0.5);
  expect(iso.vx).toBeCloseTo((0.75 * 7.6 * 7.5) / 5.6);
  // Steering comes before the jump within a step, so `left` already sets the direction of the dash
  // although the runner was sliding right.
  expect(jump(0.1, 'left')).toEqual(['dash']);
  run(0.3, 'right');
  // After 0.4 seconds the held key still changes nothing; the next 0.1 go past the end of the
  // dash.
  expect(iso.vx).toBeCloseTo(-12);
  run(0.1, 'right');
  expect(iso.vx).toBeGreaterThan(-12);
});

test('the free runner clings to a red wall, and jumps straight up it', () => {
  const { iso, world, run, jump } = runningFree([
    floor,
    { type: 'color', color: 'red', from: [1, 1, -5], to: [1, 30, 5] },
  ]);
  world.state.activeColor = 'red';
  iso.airJumps = 1;
  // An empty world has no floor to find, so the runner starts in the air beside the wall instead
  // of on the floor far below.
  iso.spawnAt([0, 20, 0], worldOf([]));
  run(0.3, 'right');
  run(0.3);
  expect(iso).toMatchObject({ vy: -2.2, wall: { x: 1, z: 0 } });
  const { x } = iso;
  expect(jump(0.2)).toEqual(['walljump']);
  expect(iso.x).toBeCloseTo(x, 1);
  expect(jump(0.1)).toEqual(['walljump']);
  // Jumps up the wall refill the jump in the air instead of using it.
  expect(iso.airLeft).toBe(1);
});

test('spikes hurt the free runner, and 12 below the lowest block the world ends', () => {
  const { iso, run } = runningFree([floor, spikes]);
  expect(run(0.1)).toEqual([]);
  // The floor is looked for in a world without the spikes, so they have no say in where the runner
  // stands: its soles are at 0.5, in the cell of the spikes.
  iso.spawnAt([1, 1, 0], worldOf([floor]));
  expect(run(oneStep)).toEqual(['hazard']);
  iso.spawnAt([50, -10, 0], worldOf([]));
  expect(run(oneStep)).toEqual([]);
  expect(run(0.5)).toContain('fell');
});
