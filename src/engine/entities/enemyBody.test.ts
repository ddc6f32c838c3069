/*
 * Runs enemies through scripted situations without a renderer and compares what they do with the
 * numbers in their specs and moves. A Scene builds one enemy and a small block world, then steps
 * the enemy at a fixed rate while a callback reads it after each step. The enemy and its boxes
 * change in place, so tests copy the values they keep. Steps and events add up over successive
 * runs of one Scene, and a later run goes on where the last one stopped.
 */
import { expect, test } from 'vitest';
import { BlockWorld } from '../level/blockWorld';
import type { BlockDef, EntityDef, LevelDef, View } from '../level/definition';
import { alongAxis } from '../level/views';
import { EnemyBody, type EnemyContext, type EnemyEvent } from './enemyBody';

const dt = 1 / 120;

/** A floor from −6 to 6 with its top at 0.5, and walls at its ends. */
const room: BlockDef[] = [
  { type: 'stone', from: [-6, 0, 0], to: [6, 0, 3] },
  { type: 'stone', at: [-6, 1, 0] },
  { type: 'stone', at: [6, 1, 0] },
];

function worldOf(blocks: BlockDef[]): BlockWorld {
  const def: LevelDef = {
    id: 'prova',
    name: 'Prova',
    start: { pos: [0, 1, 0], view: 0 },
    requiredCrystals: [],
    blocks,
    entities: [],
  };
  return new BlockWorld(def);
}

interface Situation {
  def?: Partial<EntityDef>;
  blocks?: BlockDef[];
  /** Where the player is: out of sight, if not told. */
  player?: [along: number, y: number];
  view?: View;
  open?: boolean;
}

/**
 * One enemy in one world, with a context that stays the same over its runs. By default the player
 * stands at 99, beyond the range or sight of every kind.
 */
class Scene {
  readonly enemy: EnemyBody;
  readonly events: [event: EnemyEvent, seconds: number][] = [];
  readonly context: EnemyContext;
  private steps = 0;

  constructor(kind: string, { def, blocks = room, player = [99, 1], view = 0, open = false }: Situation = {}) {
    // The kind comes last, so a partial definition can move the enemy or limit its range but not
    // change what it is.
    this.enemy = new EnemyBody({ type: 'enemy', pos: [0, 1, 0], ...def, kind });
    this.context = { world: worldOf(blocks), view, pu: player[0], py: player[1], killY: -5, open };
  }

  /** Steps on, and tells what `look` saw in each step. */
  run<T>(seconds: number, look: (enemy: EnemyBody) => T): T[] {
    // Rounding keeps the step count whole: 0.05 seconds are 6 steps, even if the division lands
    // just beside 6.
    return Array.from({ length: Math.round(seconds / dt) }, () => {
      this.steps++;
      // The enemy empties and reuses its event list in the next step, so the events are copied out
      // here, with the time counted from the first run.
      for (const event of this.enemy.step(dt, this.context)) this.events.push([event, this.steps * dt]);
      return look(this.enemy);
    });
  }
}

// The limits are those of the body's centre. A wall at 6 begins at 5.5, and half a blob's width is
// 0.36, which leaves 5.14. A floor that ends at 2.5 gives 2.14 in the same way.
test.each<[string, Situation, left: number, right: number]>([
  ['between walls', {}, -5.14, 5.14],
  ['between ledges', { blocks: [{ type: 'stone', from: [-2, 0, 0], to: [2, 0, 0] }] }, -2.14, 2.14],
  ['near its home', { def: { range: 3 } }, -3, 3],
  ['in another view, where left is right', { view: 2, def: { range: 3 } }, -3, 3],
  ['in the open, where the walls are not at its depth', { open: true, def: { pos: [0, 1, 2] } }, -6.14, 6.14],
])('a blob patrols %s', (_name, situation, left, right) => {
  // At 1.5 units a second, 24 seconds make 36 units, enough to touch both ends even on the widest
  // way.
  const seen = new Scene('blob', situation).run(24, ({ x, y }) => [x, y] as const);
  const places = seen.map(([x]) => x);
  expect(Math.min(...places)).toBeCloseTo(left, 1);
  expect(Math.max(...places)).toBeCloseTo(right, 1);
  for (const [, y] of seen) expect(y).toBeCloseTo(0.82);
});

// The extra blocks stand at depth 3 and the blob starts at 0, yet they hold it, since outside open
// levels a wall counts at every depth.
test('a blob that has no room stands still, and walks on the ground nearest to the viewer', () => {
  const held = new Scene('blob', { blocks: [...room, { type: 'stone', from: [-1, 1, 3], to: [1, 1, 3] }] });
  expect(new Set(held.run(1, ({ dir }) => dir))).toEqual(new Set([1]));
  expect(held.enemy).toMatchObject({ x: 0, z: 3 });
});

// Falling below killY removes the enemy directly, while the dead event comes from the end of a
// stomped one.
test('who falls out of the level is gone without a word', () => {
  const scene = new Scene('brute', { blocks: [] });
  scene.run(2, () => {});
  expect([scene.enemy.alive, scene.enemy.obj.visible, scene.events]).toEqual([false, false, []]);
});

test('a slime rises for a player who is near, and only then hurts and can be stomped', () => {
  expect(new Scene('slime', { player: [2.5, 1] }).run(1, enemy => enemy.frame)).not.toContain(1);
  const scene = new Scene('slime', { player: [-2, 1] });
  const seen = scene.run(3.2, enemy => {
    // The slime's box grows with its frame, but its lower edge has to stay on the floor at 0.5.
    const { hh, y } = enemy.body(0);
    expect(y - hh).toBeCloseTo(0.5);
    expect([enemy.harmful(), enemy.stompable()]).toEqual([enemy.frame >= 2, enemy.frame >= 2]);
    return enemy.frame;
  });
  // Repeated frames are folded into one, so the string shows the order of the pictures and not how
  // long each lasts.
  expect(scene.enemy.dir).toBe(-1);
  // Up, three bites, down again, and a rest before it comes back.
  expect(seen.filter((frame, at) => frame !== seen[at - 1]).join('')).toBe('0123454545454321012345');
  expect(scene.events.map(([event]) => event)).toEqual(['rise', 'rise']);
});

// The ghost starts out looking right, at a height of about 0.8. A player at 2.2 is therefore
// beyond its upward sight of 0.9, even at the top of its bobbing.
test.each<[string, [along: number, y: number], boolean]>([
  ['before it', [4.5, 1], true],
  ['behind it', [-2, 1], false],
  ['too far', [6, 1], false],
  ['too high', [3, 2.2], false],
])('a ghost and a player %s', (_name, player, dashes) => {
  const scene = new Scene('ghost', { player });
  scene.run(0.5, () => {});
  expect(scene.events.length > 0).toBe(dashes);
  expect(scene.enemy.frame).toBe(dashes ? 1 : 0);
  scene.run(9, () => {});
  // A dash may begin up to 3 from home and covers about 7 × 0.55 = 3.85, so 6.85 is about the
  // furthest it gets.
  expect(Math.abs(scene.enemy.x)).toBeLessThan(7);
});

test('a ghost stays where it is when the world turns', () => {
  const scene = new Scene('ghost');
  scene.run(1, () => {});
  const { context, enemy } = scene;
  for (const view of [1, 2] as const) {
    // The old place is read along the new view's axis. One step of walking adds 0.01, which the
    // comparison to one decimal allows.
    const before = alongAxis(enemy.x, enemy.z, view);
    enemy.step(dt, { ...context, view });
    expect(alongAxis(enemy.x, enemy.z, view)).toBeCloseTo(before, 1);
  }
});

test('a brute warns with the raised club, then its wave rolls over the ground before it', () => {
  const scene = new Scene('brute', { player: [-4, 1] });
  const waves = scene.run(1.4, enemy => enemy.hurtBoxes(0).length > 1);
  const [[event, seconds] = ['', 0]] = scene.events;
  expect([event, scene.events.length]).toEqual(['slam', 1]);
  expect(seconds).toBeCloseTo(0.45, 1);
  // The first entry of the list belongs to the time dt, hence the step taken off. The wave must
  // begin in the very step that reports the slam.
  expect(waves.indexOf(true) * dt).toBeCloseTo(seconds - dt);
  expect(waves.filter(rolls => rolls).length * dt).toBeCloseTo(0.37, 1);

  // At 0.6 seconds the club is down. The body is lowered to 0.62 × 1.05 = 0.651, and the wave's
  // centre lies 0.75 + 1.9 = 2.65 before it.
  const [body, wave] =
    new Scene('brute', { player: [-4, 1] }).run(0.6, e => e.hurtBoxes(0).map(box => ({ ...box }))).at(-1) ?? [];
  expect(body?.hh).toBeCloseTo(0.65);
  expect([wave?.u, wave?.y]).toEqual([expect.closeTo(-2.65), expect.closeTo(0.85)]);
});

test('a brute takes three stomps, reeling harmlessly from each while the player is still on the way up', () => {
  const { enemy, events, run } = bind(new Scene('brute'));
  run(0.1);
  for (const blow of [1, 2]) {
    expect([blow, enemy.stomp(), enemy.harmful(), enemy.stompable()]).toEqual([blow, false, false, false]);
    // A stomp sets invuln to 1, and reeling ends at 0.8. After 0.25 seconds it is at 0.75: the
    // brute hurts again but can't be stomped yet.
    run(0.25);
    expect([enemy.harmful(), enemy.stompable()]).toEqual([true, false]);
    run(0.8);
    expect(enemy.stompable()).toBe(true);
  }
  expect([enemy.stomp(), enemy.dying, enemy.alive]).toEqual([true, true, true]);
  // A brute has no pictures of being squashed, so a single step ends it.
  run(dt);
  expect([enemy.alive, events.map(([event]) => event)]).toEqual([false, ['dead']]);
  enemy.revive();
  expect(enemy).toMatchObject({ alive: true, dying: false, hp: 3 });
});

test('a stomped blob is seen flat before it is gone', () => {
  const { enemy, events, run } = bind(new Scene('blob'));
  enemy.stomp();
  expect([enemy.frame, enemy.harmful()]).toEqual([4, false]);
  run(0.25);
  // 0.25 / 0.09 gives two whole pictures after the fourth, hence 6. Removal waits until 0.28
  // seconds have passed.
  expect([enemy.frame, events]).toEqual([6, []]);
  run(0.05);
  expect(events).toHaveLength(1);
});

/**
 * Lets a test take run out of the scene without losing its this. The events stay current, because
 * the scene adds to the same array.
 */
function bind(scene: Scene): Pick<Scene, 'enemy' | 'events'> & { run(seconds: number): void } {
  return { enemy: scene.enemy, events: scene.events, run: seconds => void scene.run(seconds, () => {}) };
}
