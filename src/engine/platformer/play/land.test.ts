// The rules of the courses: how far and how high one comes, and what the hero meets.
import { expect, test } from 'vitest';
import { stepTime } from '../../gamekit/steps';
import type { EntityDef } from '../../level/definition';
import { type Land, type LandHost, type LandInput, newLand, type Plat3dConfig, plat3dDefaults } from './land';
import { stepLand } from './step';

/**
 * Checks the rules of play by running whole courses through `stepLand` in fixed steps, without any
 * drawing. `play` builds a land on a simple made-up world and lets the hero settle on the floor;
 * `run` and `leap` then feed it input and let time pass. The host only notes sounds, messages and
 * counters in `told`, in their order, so a test can count what happened. Each test makes its own
 * land, so they share no state.
 */
const idle: LandInput = { x: 0, y: 0, jump: false, jumpHit: false, pound: false, poundHit: false, run: false };

interface Course {
  readonly things?: readonly EntityDef[];
  readonly config?: Partial<Plat3dConfig>;
  /** Whether there is a block, beside the endless floor in row 0. */
  readonly solid?: (x: number, y: number, z: number) => boolean;
  readonly hazard?: (x: number, y: number, z: number) => boolean;
  readonly killY?: number;
}

/** A course on an endless floor, and what it tells. */
function play({ config, hazard, killY, solid, things = [] }: Course = {}): { land: Land; told: string[] } {
  const told: string[] = [];
  // A course with its own `solid` replaces the endless floor altogether, as false is an answer
  // too; such a course has to bring its floor along.
  const solid3 = (x: number, y: number, z: number): boolean => solid?.(x, y, z) ?? y === 0;
  const host: LandHost = {
    sfx: id => told.push(id),
    burst: () => {},
    shake: () => {},
    tell: text => told.push(text),
    achieve: counter => told.push(counter),
    gameover: () => told.push('gameover'),
    complete: () => told.push('complete'),
  };
  const world = {
    solid3,
    hazard3: hazard ?? (() => false),
    floorBelow: (x: number, z: number, y: number) => {
      // Cells are centred on whole numbers, so the top of a block lies half above its row. The
      // search ends at row -9, and below that there is no floor.
      for (let row = Math.floor(y); row >= -9; row--) if (solid3(x, row, z)) return row + 0.5;
      return undefined;
    },
  };
  const level = { start: [0, 1, 0], killY, things, best: [] } as const;
  // The tests rely on newLand to turn 0 lives into those of the config: with `lives: 2`, one death
  // leaves 1.
  const land = newLand({ ...plat3dDefaults, ...config }, level, world, host, { lives: 0, coins: 0 });
  run(land, 0.1);
  return { land, told };
}

/** Lets time pass; one-shot presses act in the first step only. */
function run(land: Land, seconds: number, input: Partial<LandInput> = {}, each?: () => void): void {
  let wish = { ...idle, ...input };
  // With `stepTime` as the seconds, this is exactly one step.
  for (let t = 0; t < seconds; t += stepTime) {
    stepLand(land, wish, stepTime);
    each?.();
    wish = { ...wish, jumpHit: false, poundHit: false };
  }
}

const thing = (tag: string, pos: EntityDef['pos']): EntityDef => ({ type: 'thing', tag, pos });
const ahead = { x: 1 } as const;

/** Jumps, held to the top, and tells how high and how wide that was. */
function leap(land: Land, input: Partial<LandInput>): { height: number; width: number } {
  const { at } = land.hero.body;
  // Copied as numbers, because `at` moves along with the hero.
  const [x, y] = [at.x, at.y];
  let height = 0;
  // The press acts in this one step and must lift him off; if it doesn't, the loop is skipped and
  // the height is 0.
  run(land, stepTime, { ...input, jump: true, jumpHit: true });
  while (!land.hero.body.ground) {
    run(land, stepTime, { ...input, jump: true });
    height = Math.max(height, at.y - y);
  }
  return { height, width: at.x - x };
}

test('three jumps in rhythm go higher and farther each, and a fourth begins anew', () => {
  const { land } = play();
  const way = { ...ahead, run: true };
  // Brings him up to speed, since a chain of jumps needs more than 3.
  run(land, 1, way);
  const leaps = [1, 2, 3, 4].map(() => {
    const made = leap(land, way);
    // A short stay on the ground, within the time in which the chain goes on; the 0.3 s further
    // down is too long for it.
    run(land, 0.05, way);
    return made;
  });
  const [first, second, third, fourth] = leaps;
  expect([first, second, third].map(made => made?.height.toFixed(1))).toEqual(['2.1', '2.7', '3.9']);
  expect([first, second, third].map(made => Math.round(2 * (made?.width ?? 0)) / 2)).toEqual([4.5, 5.5, 6.5]);
  // The chain stays at its last jump as long as the rhythm is kept, so the fourth is as high as
  // the third.
  expect(fourth?.height).toBeCloseTo(third?.height ?? 0);
  run(land, 0.3, way);
  expect(leap(land, way).height).toBeCloseTo(first?.height ?? 0);
});

test('a jump from a crouch goes far, and steering has no say in it', () => {
  const { land } = play();
  run(land, 1, ahead);
  // On the ground this press is a crouch and no pound. The button stays held in the leap, as the
  // long jump asks for it.
  run(land, stepTime, { ...ahead, pound: true, poundHit: true });
  const { height, width } = leap(land, { ...ahead, pound: true });
  expect(height).toBeCloseTo(1.3, 1);
  expect(width).toBeGreaterThan(5.5);
  expect(Math.abs(land.hero.body.at.z)).toBeLessThan(0.01);
});

test('a press shortly before the landing, or shortly after the edge, still jumps', () => {
  // The floor ends after the cell at x = 2.
  const { land, told } = play({ solid: (x, y) => y === 0 && x < 3 });
  run(land, stepTime, { jump: true, jumpHit: true });
  // Waits until he is falling fast and is close above the floor, so that the next press comes too
  // early and has to be remembered.
  while (land.hero.body.speed.y > -8 || land.hero.body.at.y > 1.6) run(land, stepTime);
  run(land, 0.2, { jump: true, jumpHit: true });
  expect(told.filter(id => id === 'sp_jump')).toHaveLength(2);
  run(land, 1);
  // Walks off the edge; the press then comes a little over 0.05 s after the ground is gone.
  while (land.hero.body.ground) run(land, stepTime, ahead);
  run(land, 0.05, ahead);
  run(land, stepTime, { jump: true, jumpHit: true });
  expect(told.filter(id => id === 'sp_jump')).toHaveLength(3);
});

test('a pound opens the crate below and flattens who stands near', () => {
  const { land, told } = play({ things: [thing('caixa:2', [1, 1, 0]), thing('inimigo:gato_preto:1:z', [2, 1, 0])] });
  const { body } = land.hero;
  body.place({ x: 1, y: 3.6, z: 0 });
  // One step in the air first, so that he has no ground when the pound is pressed.
  run(land, stepTime);
  run(land, 1, { pound: true, poundHit: true });
  // The crate held 2 and a pound takes one out, which is also the one coin counted below.
  expect(land.course.crates[0]?.left).toBe(1);
  expect(land.course.foes[0]?.dead).toBeGreaterThan(0);
  expect([land.run.coins, land.stomps]).toEqual([1, 1]);
  expect(told).toContain('p3_pound');
  // The crate's top is at 1.5, and his middle is 0.45 above his feet.
  expect(body.at.y).toBeCloseTo(1.95, 2);
});

test('a crate gives what it holds to who bumps it from below, and then no more', () => {
  // `x` is no number, so the crate gets the usual single coin. The second and third bump only make
  // the sound of a knocked head.
  const { land, told } = play({ things: [thing('caixa:x', [0, 3, 0])] });
  for (let i = 0; i < 3; i++) run(land, 1, { jump: true, jumpHit: true });
  expect(land.run.coins).toBe(1);
  expect(told.filter(id => id === 'p3_head')).toHaveLength(2);
});

test('who falls on a cat flattens it and bounces; who walks into it is hurt and thrown back', () => {
  const { land } = play({ things: [thing('inimigo', [4, 1, 0])] });
  const { hero } = land;
  const [foe] = land.course.foes;
  hero.body.place({ x: 4, y: 3, z: 0 });
  // Stops in the step of the hit, while the bounce still has its speed.
  while (foe?.dead === 0) run(land, stepTime);
  expect(hero.body.speed.y).toBeGreaterThan(10);
  expect(hero.hearts).toBe(3);

  const other = play({ things: [thing('inimigo', [3, 1, 0])] }).land;
  while (other.hero.hearts === 3) run(other, stepTime, ahead);
  expect(other.hero.body.speed.x).toBeLessThan(0);
  // He can't be hurt again for 1.6 s, so half a second of walking on costs no second heart.
  run(other, 0.5, ahead);
  expect(other.hero.hearts).toBe(2);
});

test('a moving floor carries who stands on it, up and down and sideways', () => {
  const { land } = play({ things: [thing('plataforma:4,3,0:4', [0, 1, 0])] });
  const { body } = land.hero;
  body.place({ x: 0, y: 1.8, z: 0 });
  const [floor] = land.course.movers;
  // His place relative to the floor, which stays the same if he is really carried.
  const place = (): number => body.at.x - (floor?.pos.x ?? 0);
  while (!body.ground) run(land, stepTime);
  const before = place();
  // Six seconds in all, one and a half rounds of a floor that takes 4 s there and back, so both
  // directions are covered.
  for (let i = 0; i < 30; i++) {
    run(land, 0.2);
    expect(body.ground).toBe(floor?.box);
    expect(place()).toBeCloseTo(before);
  }
});

test('a spring throws higher than any jump, also out of a pound', () => {
  const { land } = play({ things: [thing('mola', [0, 1, 0])] });
  const { body } = land.hero;
  body.place({ x: 0, y: 4, z: 0 });
  // Begins a pound above the spring, so he arrives on it in the middle of one.
  run(land, stepTime, { pound: true, poundHit: true });
  let top = 0;
  run(land, 2, {}, () => {
    // The boost ends once he no longer rises, so only the throw itself is measured.
    if (land.hero.boost) top = Math.max(top, body.at.y);
  });
  expect(top - 1).toBeGreaterThan(6.2);
});

test('lives are lost one by one, from the last flag on, and then the run ends', () => {
  const fire = (x: number, y: number): boolean => y === 1 && x === 5;
  const { land, told } = play({
    config: { lives: 2, hearts: 1 },
    things: [{ type: 'checkpoint', pos: [2, 1, 0] }],
    hazard: fire,
  });
  run(land, 1.5, ahead);
  expect(land.hero.dead).toBeGreaterThan(0);
  // Longer than the 1.6 s from his end to the next life, so he is back at the checkpoint at x = 2
  // with one life less.
  run(land, 1.7);
  expect([land.run.lives, Math.round(land.hero.body.at.x)]).toEqual([1, 2]);
  // He can't be hurt for a while.
  run(land, 1.6);
  // Time enough to walk into the fire again and for the 1.6 s of dying, after which no life is
  // left.
  run(land, 3, ahead);
  expect(told.at(-1)).toBe('gameover');
  expect(land.run).toEqual({ lives: -1, coins: 0 });
});

test('the flag ends the course once, and its top is worth a life', () => {
  const { land, told } = play({ things: [thing('bandeira', [3, 1, 0])] });
  // High up and just beside the pole, so that he touches it near its top.
  land.hero.body.place({ x: 2.4, y: 7.8, z: 0 });
  run(land, 4, { ...ahead, run: true });
  // The run began with 5 lives. It goes on for 4 s, which shows that the course is completed only
  // once.
  expect(land.run.lives).toBe(6);
  expect(told.filter(id => id === 'complete')).toHaveLength(1);
});

test('the hundredth coin is a life, and coins go on into the next course', () => {
  const { land } = play({ things: [thing('moeda', [1, 1, 0]), thing('queijo', [2, 1, 0])] });
  // One short of a life, so the single coin on the way makes it 100.
  land.run.coins = 99;
  run(land, 1, ahead);
  expect(land.run).toEqual({ lives: 6, coins: 100 });
  expect(land.course.cheeses[0]?.taken).toBe(true);
});
