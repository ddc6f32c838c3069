import { expect, test } from 'vitest';
import { BlockWorld } from '../level/blockWorld';
import type { BlockDef, View } from '../level/definition';
import { PlayerBody, type PlayerEvent } from './playerBody';

const floor: BlockDef = { type: 'stone', from: [0, 0, 0], to: [9, 0, 0] };
const standing = 0.95;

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
    const kinds: PlayerEvent['kind'][] = [];
    let top = body.y;
    for (let i = 0; i < Math.round(seconds * 120); i++) {
      const events = body.step(1 / 120, { held: action => held.includes(action) }, world, view);
      kinds.push(...events.map(event => event.kind));
      top = Math.max(top, body.y);
    }
    return { kinds, top };
  };
  run(0.1);
  return { body, world, run };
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

test('a long press jumps over two blocks, a short one over less than one, and a press in the air needs air jumps', () => {
  const { body, run } = start([floor]);
  body.pressJump();
  const long = run(1, 'jump');
  expect(long.kinds).toEqual(['jump', 'land']);
  expect(long.top - standing).toBeCloseTo(2.36, 1);

  body.pressJump();
  run(1 / 120, 'jump');
  body.pressJump();
  const short = run(1);
  expect(short.kinds).toEqual(['land']);
  expect(short.top - standing).toBeLessThan(1);

  body.airJumps = 1;
  run(0.1);
  body.pressJump();
  run(0.2, 'jump');
  body.pressJump();
  expect(run(0.1, 'jump').kinds).toEqual(['doublejump']);
});

test('the view decides what is ground: a far ledge carries the body, and takes it along in depth', () => {
  const ledge: BlockDef = { type: 'stone', from: [3, 0, -6], to: [5, 0, -6] };
  const { body, run } = start([{ type: 'stone', from: [0, 0, 0], to: [2, 0, 0] }, ledge]);
  run(0.5, 'right');
  expect(body.grounded).toBe(true);
  expect(body.z).toBe(-6);
});

test('hazards hurt until it is invulnerable, and the deep ends the fall', () => {
  const { body, run } = start([floor, { type: 'spikes', at: [1, 1, 0] }]);
  expect(run(1 / 120).kinds).toEqual(['hazard']);
  body.knock(-1);
  expect(body.pose).toBe('hurt');
  expect(run(0.2).kinds).toEqual([]);
  body.spawnAt([20, 1, 0]);
  expect(run(1).kinds).toContain('fell');
});

test('it does not fit where another colour would be solid', () => {
  const { body, world } = start([floor, { type: 'color', color: 'red', at: [1, 1, 0] }]);
  expect(body.fitsIn(world, 0)).toBe(true);
  expect(body.fitsIn(world, 0, { activeColor: 'red' })).toBe(false);
});
