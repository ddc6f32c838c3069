/*
 * Drives a PlayerBody through small levels made of a few blocks and checks its events, pose, place
 * and speed. The helpers build a world, stand the body in it and hand out functions that advance
 * it in fixed steps with a set of held actions. Within a test the calls act on the same body, so
 * each goes on from where the last one left it. The expected numbers depend on the constants in
 * platformPhysics.
 */
import { expect, test } from 'vitest';
import { BlockWorld } from '../level/blockWorld';
import type { BlockDef, ColorPower, View } from '../level/definition';
import type { ControllerEvent } from './controllers';
import { PlayerBody } from './playerBody';

const floor: BlockDef = { type: 'stone', from: [0, 0, 0], to: [9, 0, 0] };
/**
 * Height of the centre at rest: the floor cell reaches up to 0.5, and half the body adds 0.45.
 */
const standing = 0.95;
const oneStep = 1 / 120;

function start(blocks: readonly BlockDef[], view: View = 0) {
  const pos = [1, 1, 0] as const;
  const world = new BlockWorld({
    id: 'test',
    name: 'test',
    killY: -5,
    start: { pos, view },
    requiredCrystals: [],
    entities: [],
    blocks,
  });
  const body = new PlayerBody();
  body.spawnAt(pos);
  const run = (seconds: number, ...held: string[]) => {
    const events: ControllerEvent[] = [];
    let top = body.y;
    for (let i = 0; i < Math.round(seconds / oneStep); i++) {
      // The body reuses its event list, so the events are copied out before the next step empties
      // it.
      events.push(...body.step(oneStep, { held: action => held.includes(action) }, world, view));
      top = Math.max(top, body.y);
    }
    return { events, types: events.map(({ type }) => type), top };
  };
  // The button stays held for the whole run, so `jump(oneStep)` followed by `run` is a short
  // press.
  const jump = (seconds: number, ...held: string[]) => {
    body.pressJump();
    return run(seconds, 'jump', ...held);
  };
  // spawnAt leaves the body ungrounded 0.001 above the floor; these 12 steps land it and drop that
  // landing's event.
  run(0.1);
  return { body, world, run, jump };
}

/** On ground whose colour becomes active under its feet; stone behind it has carried the body until then. */
function startOn(color: ColorPower, ...more: BlockDef[]) {
  const game = start([
    { type: 'stone', from: [0, 0, -1], to: [30, 0, -1] },
    { type: 'color', color, from: [0, 0, 0], to: [30, 0, 0] },
    ...more,
  ]);
  // Switched on after the body has settled, so the new ground meets no impact, and blue doesn't
  // bounce it yet.
  game.world.state.activeColor = color;
  return game;
}

test('it runs up to a wall and stands there', () => {
  const { body, run } = start([floor, { type: 'stone', at: [4, 1, 0] }]);
  run(0.3, 'right');
  expect(body).toMatchObject({ pose: 'run', facing: 1 });
  run(1, 'right');
  expect(body.x).toBeCloseTo(3.2);
  run(0.3);
  expect(body).toMatchObject({ pose: 'idle', grounded: true });
  expect(body.y).toBeCloseTo(standing);
});

test('a long press jumps over two blocks, a short one over less than one', () => {
  const { jump, run } = start([floor]);
  const long = jump(1);
  expect(long.types).toEqual(['jump', 'land']);
  expect(long.top - standing).toBeCloseTo(2.46, 1);
  jump(oneStep);
  const short = run(1);
  // The take-off happened in the single step before, whose result is dropped.
  expect(short.types).toEqual(['land']);
  expect(short.top - standing).toBeLessThan(1);
});

test('a press just before the landing still jumps, and so does one just after the edge', () => {
  const { body, jump, run } = start([floor]);
  jump(0.65);
  expect(body.y - standing).toBeGreaterThan(0.5);
  // The press in the air stays in jumpBuf; landing comes late in a step, so the jump follows in
  // the next one.
  expect(jump(0.2).types).toEqual(['land', 'jump']);

  body.spawnAt([9, 1, 0]);
  // Ends in the air just below floor level, when coyote has barely begun to run down. The height
  // check keeps the loop from ending right at the spawn, where the body isn't grounded either.
  while (body.grounded || body.y > 0.949) run(oneStep, 'right');
  expect(jump(oneStep, 'right').types).toEqual(['jump']);
  expect(body.vy).toBeGreaterThan(12);
  body.spawnAt([9, 1, 0]);
  while (body.grounded || body.y > 0.949) run(oneStep, 'right');
  run(0.1, 'right');
  expect(jump(0.1, 'right').types).toEqual([]);
});

test('air jumps are counted, and take a press of their own', () => {
  const { body, jump, run } = start([floor]);
  body.airJumps = 1;
  run(oneStep);
  jump(0.2);
  // Standing on the ground refilled airLeft to 1; this press uses it up, and the next finds none.
  expect(jump(0.2).types).toEqual(['doublejump']);
  expect(jump(0.05).types).toEqual([]);
  // The press that came too early isn't made up for by a jump that is won later.
  body.airLeft = 1;
  expect(run(0.05, 'jump').types).toEqual([]);
});

test('blue ground throws up whoever lands on it, again and again', () => {
  const { body, jump, run } = startOn('blue');
  expect(run(0.2).types).toEqual([]);
  jump(oneStep);
  const flight = run(4);
  // A bounce clears canCut, so it keeps its full height although jump isn't held.
  expect(flight.types).toEqual(['bounce', 'bounce', 'bounce']);
  expect(flight.top - standing).toBeCloseTo(22 ** 2 / 68, 0);
  expect(body.pose).toMatch(/jump|fall/);
});

test('yellow ground makes it fast, and a jump from it a dash that ends at a wall', () => {
  const { body, jump, run } = startOn('yellow');
  run(1, 'right');
  expect(body.vx).toBeCloseTo(7.5);
  body.airJumps = 1;
  expect(jump(0.3).types).toEqual(['dash']);
  expect(body.vx).toBe(12);
  // While dashT runs, the speed follows facing, so left turns the dash round, and the press can't
  // spend the air jump.
  expect(jump(0.2, 'left').types).toEqual([]);
  expect(body.vx).toBe(-12);
  run(0.3, 'left');
  expect(body.vx).toBeGreaterThan(-12);

  const walled = startOn('yellow', { type: 'stone', from: [4, 1, 0], to: [4, 9, 0] });
  // A jump reads onYellow before the step's movement sets it, so one step on the active ground
  // must come first.
  walled.run(oneStep);
  walled.jump(0.4);
  expect(walled.body).toMatchObject({ vx: 0, dashT: 0 });
  expect(walled.body.x).toBeCloseTo(3.2);
});

test('a red wall is slid down, and jumped off', () => {
  const { body, world, run, jump } = start([floor, { type: 'color', color: 'red', from: [3, 1, 0], to: [3, 20, 0] }]);
  world.state.activeColor = 'red';
  body.spawnAt([2, 15, 0]);
  run(1, 'right');
  expect(body).toMatchObject({ pose: 'wall', facing: 1, vy: -2.2 });
  const { events } = jump(0.1, 'right');
  // `dir` is the side of the wall, not of the flight; wallLock ignores the held right key at
  // first.
  expect(events).toEqual([{ type: 'walljump', dir: 1 }]);
  expect(body).toMatchObject({ pose: 'jump', facing: -1 });
  expect(body.vx).toBeLessThan(-2);
  run(0.3, 'jump', 'right');
  expect(body.facing).toBe(1);
});

test('the view decides what is ground: a far ledge carries the body, and takes it along in depth', () => {
  const ledge: BlockDef = { type: 'stone', from: [3, 0, -6], to: [5, 0, -6] };
  const { body, run } = start([{ type: 'stone', from: [0, 0, 0], to: [2, 0, 0] }, ledge]);
  run(0.5, 'right');
  expect(body.grounded).toBe(true);
  // Once the centre passes x = 2.5, the ledge is the first support found, and the body takes over
  // its depth.
  expect(body.z).toBe(-6);
});

test('hazards hurt until it is invulnerable, and the deep ends the fall', () => {
  const { body, run } = start([floor, { type: 'spikes', at: [1, 1, 0] }]);
  expect(run(oneStep).types).toEqual(['hazard']);
  body.knock(-1);
  expect(body).toMatchObject({ pose: 'hurt', vx: -5, vy: 9 });
  // hurtT outlasts this 0.1 s, so left is ignored and the speed only fades from −5 towards 0.
  expect(run(0.1, 'left').types).toEqual([]);
  expect(body).toMatchObject({ facing: 1, pose: 'hurt' });
  expect(body.vx).toBeCloseTo(-2);
  body.spawnAt([20, 1, 0]);
  // The event repeats in each step below killY, so its count isn't checked.
  expect(run(1).types).toContain('fell');
});

test('it does not fit where another colour would be solid, and walks out of one that just touches it', () => {
  const { body, world, run } = start([floor, { type: 'color', color: 'red', from: [1, 1, 0], to: [1, 2, 0] }]);
  expect(body.fitsIn(world, 0)).toBe(true);
  expect(body.fitsIn(world, 0, { activeColor: 'red' })).toBe(false);
  // The block ends at 1.5 and the body begins at 1.49: an overlap of 0.01, within the fitTolerance
  // of 0.02.
  body.x = 1.79;
  expect(body.fitsIn(world, 0, { activeColor: 'red' })).toBe(true);
  world.state.activeColor = 'red';
  // Moving right, the body would be set back to 1.2, which is inside the block too, so moveAcross
  // lets it go on.
  run(0.5, 'right');
  expect(body.x).toBeGreaterThan(3);
});
