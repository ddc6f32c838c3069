// The shooter's rules, on an open square with two zones and a site.
import { expect, test } from 'vitest';
import { BlockWorld } from '../../level/blockWorld';
import type { EntityDef, LevelDef } from '../../level/definition';
import { blankCommand, newAgent, type StrikeAgent, type StrikeCommand } from './agent';
import { StrikeArena } from './arena';
import { damage, damageAt } from './combat';
import {
  buy,
  endRound,
  newMatch,
  STRIKE_STEP,
  type StrikeMatch,
  type StrikeMatchConfig,
  startMatch,
  stepMatch,
  strikeMatchDefaults,
} from './match';
import { findPath } from './paths';
import { quietFx } from './testMatch';

const thing = (tag: string, x = 0, z = 0): EntityDef => ({ type: 'thing', tag, pos: [x, 1, z] });

/**
 * Attackers stand at high z and defenders at low z, with the site between them. Tests move agents
 * by hand, so these places matter for buying and for the start.
 */
const marks: readonly EntityDef[] = [
  ...[thing('spawn:atk', 2, 18), thing('spawn:atk', 4, 18), thing('spawn:def', 2, 2), thing('spawn:def', 4, 2)],
  ...[thing('zona:atk:0,16,20,20'), thing('zona:def:0,0,20,4'), thing('site:A:8,8,12,12')],
];

/**
 * Agents 0 and 1 are team 0 and attack first, 2 and 3 defend. The agents must be in the list
 * before startMatch, which pays and places those it finds. The fixed seed of 5 makes the draws the
 * same in each run.
 */
function newTest(
  config: Partial<StrikeMatchConfig> = {},
  things: readonly EntityDef[] = [],
  walls: LevelDef['blocks'] = [],
) {
  const blocks = [{ type: 'sand', from: [0, 0, 0], to: [20, 0, 20] }, ...walls] as LevelDef['blocks'];
  const level = {
    id: 'test',
    name: 'Test',
    blocks,
    entities: [],
    start: { pos: [0, 1, 0], view: 0 },
  } as unknown as LevelDef;
  const arena = new StrikeArena(new BlockWorld(level), [...marks, ...things]);
  const told: string[] = [];
  const fx = {
    ...quietFx,
    // Reasons, sound ids and the end all land in one list, so a test can ask for their order too.
    roundEnd: (_team: 0 | 1, reason: string) => told.push(reason),
    matchEnd: () => told.push('end'),
    sound: (id: string) => told.push(id),
  };
  const match = newMatch({ mode: 'bomb5', ...strikeMatchDefaults, ...config }, arena, fx, 5);
  for (const id of [0, 1, 2, 3]) {
    match.agents.push(newAgent(id, { name: String(id), sheet: 'rato', team: id < 2 ? 0 : 1, human: id === 0 }));
  }
  startMatch(match);
  const [me, mate, enemy, other] = match.agents as [StrikeAgent, StrikeAgent, StrikeAgent, StrikeAgent];
  return { match, arena, told, me, mate, enemy, other };
}

/**
 * Steps the whole match with fresh commands. A wish is repeated in every step, so firePress over
 * many steps means a new press in each one. Agents without a wish keep their yaw.
 */
function run(
  match: StrikeMatch,
  seconds: number,
  wishes: ReadonlyMap<StrikeAgent, Partial<StrikeCommand>> = new Map(),
): void {
  const commands = new Map<StrikeAgent, StrikeCommand>();
  for (let t = 0; t < seconds; t += STRIKE_STEP) {
    for (const agent of match.agents) {
      commands.set(agent, { ...blankCommand(), yaw: agent.yaw, ...wishes.get(agent) });
    }
    stepMatch(match, commands, STRIKE_STEP);
  }
}

function goLive(match: StrikeMatch): void {
  // With the buy clock at zero, the next step alone turns the phase to live.
  match.phaseT = 0;
  run(match, STRIKE_STEP);
  expect(match.phase).toBe('live');
}

/**
 * Changes the position in place and skips moveAgent, so walls don't matter here.
 */
function putAt(agent: StrikeAgent, x: number, z: number): void {
  Object.assign(agent.pos, { x, y: 0.5, z });
}

// Planting takes 4 s. Three seconds are lost by letting go, 3.9 are still too few, and 0.3 more
// are enough. The round's clock of 8 s runs out while the bomb lies, which must not end the round.
test('the bomb is planted on its site, and goes off, whatever the clock says', () => {
  const { match, told } = newTest({ roundTime: 8, bombTime: 6 });
  const { carrier } = match.bomb;
  if (!carrier) throw new Error('nobody has the bomb');
  goLive(match);
  putAt(carrier, 10, 10);
  run(match, 3, new Map([[carrier, { use: true }]]));
  run(match, 0.1);
  // Who lets go begins anew.
  run(match, 3.9, new Map([[carrier, { use: true }]]));
  expect(match.bomb.state).toBe('carried');
  run(match, 0.3, new Map([[carrier, { use: true }]]));
  expect(match.bomb.state).toBe('planted');
  // Just over the bombTime of 6.
  run(match, 6.1);
  expect(told).toContain('Krakelon explodiu');
  expect(match.score).toEqual([1, 0]);
});

test.each([
  [3.4, 'planted'],
  [3.6, 'defused'],
])('who has defused for %s s finds half of it done later, or nothing', (seconds, state) => {
  const { enemy, match } = newTest();
  goLive(match);
  // The bomb is laid by hand to spare the planting, with 40 s on it, far more than the test runs.
  Object.assign(match.bomb, { state: 'planted', timer: 40 });
  Object.assign(match.bomb.pos, { x: 10, y: 0.5, z: 10 });
  putAt(enemy, 10, 11);
  run(match, seconds, new Map([[enemy, { use: true }]]));
  run(match, 0.2);
  run(match, 3.6, new Map([[enemy, { use: true }]]));
  expect(match.bomb.state).toBe(state);
});

// Team 0 wins each round. The loser's pay climbs with the streak, and the half after round 3
// clears the streak, so round 4 pays the first step again. The pay is read before the next round
// begins, since the half also sets all money back.
test('losses pay more each time, sides change at the half, and the first to four wins', () => {
  const { enemy, match, me, told } = newTest();
  const money: number[] = [];
  for (let round = 1; round <= 4; round++) {
    goLive(match);
    const before = enemy.money;
    endRound(match, 0, 'test');
    money.push(enemy.money - before);
    // Longer than the 5 s after a round, so that the next one begins. After the fourth win the
    // wait is 4 s and the match ends instead.
    run(match, 5.1);
    if (round === 3) expect([me.side, enemy.side, me.money]).toEqual(['def', 'atk', 800]);
  }
  expect(money).toEqual([1900, 2400, 2900, 1900]);
  expect(told.at(-1)).toBe('end');
});

test('one buys in his zone before the fight, once, and what he can pay', () => {
  const { match, me } = newTest();
  // With 800 to start, the rifle costs too much. The vest takes 400, and a second is refused
  // because he has it already.
  expect([buy(match, me, 'rifle'), buy(match, me, 'colete'), buy(match, me, 'colete')]).toEqual([false, true, false]);
  expect([me.money, me.armor]).toEqual([400, 25]);
  // No step runs between this and the purchase, or keepInZone would pull him back into the zone.
  putAt(me, 10, 10);
  expect(buy(match, me, 'granada')).toBe(false);
  putAt(me, 2, 18);
  // He stands in his zone again, so the refusal that follows comes from the phase alone.
  goLive(match);
  expect(buy(match, me, 'granada')).toBe(false);
});

// The cases cover both factors: the head makes 38 into 152 for the rifle, and distance cuts the
// escopeta from 10 at 12 to 5 at 16.
test.each([
  ['sniper', 150, 5, true, 240],
  ['rifle', 38, 10, true, 152],
  ['rifle', 38, 90, false, 32],
  ['escopeta', 15, 12, false, 10],
  ['escopeta', 15, 16, false, 5],
] as const)('%s: %i at %i, on the head %s, is %i', (id, dmg, distance, head, hurt) => {
  expect(damageAt(id, dmg, distance, head)).toBe(hurt);
});

// The vest of 50 swallows the 38, and then the last 12 of the 200. The first shooter gets no
// assist, as 38 is below the 40 that are needed.
test('the vest takes all it can, friends are not hurt, and helpers are named', () => {
  const { enemy, match, mate, me } = newTest();
  goLive(match);
  enemy.armor = 50;
  damage(match, enemy, me, 38, false, 'rifle');
  expect([enemy.hp, enemy.armor]).toEqual([100, 12]);
  damage(match, enemy, mate, 200, false, 'rifle');
  expect([enemy.alive, mate.kills, me.assists]).toEqual([false, 1, 0]);
  damage(match, mate, me, 50, false, 'rifle');
  expect(mate.hp).toBe(100);
});

// Yaw 0 looks towards lower z. The first shot meets the pane at z 12 and the enemy at z 8 behind
// it; the second meets a crate in the same place, and the one behind stays unhurt.
test('a shot goes through a pane, which breaks, and stops at a crate', () => {
  const things = [thing('quebra:vidro:2', 10, 12), thing('quebra:caixa:2', 5, 12)];
  const { arena, enemy, match, me, other } = newTest({}, things);
  goLive(match);
  putAt(me, 10, 15);
  putAt(enemy, 10, 8);
  putAt(other, 5, 8);
  const shoot = new Map([[me, { yaw: 0, firePress: true }]]);
  me.cooldown = 0;
  run(match, STRIKE_STEP, shoot);
  expect(arena.breakables[0]?.broken).toBe(true);
  expect(enemy.hp).toBeLessThan(100);
  putAt(me, 5, 15);
  // Lets the rifle or pistol cool down before the second shot.
  run(match, 0.5);
  run(match, STRIKE_STEP, shoot);
  expect(other.hp).toBe(100);
  expect(arena.breakables[1]?.hp).toBeLessThan(140);
});

// The wall covers x 0 to 18, so the way from z 15 to z 5 has to go round its far end. The crate
// blocks its cell until it breaks.
test('ways lead round walls, and through a crate that has broken', () => {
  const wall = [{ type: 'brick', from: [0, 1, 10], to: [18, 3, 10] }] as unknown as LevelDef['blocks'];
  const { arena } = newTest({}, [thing('quebra:caixa', 10, 9)], wall);
  const [from, to] = [
    { x: 5, y: 0.5, z: 15 },
    { x: 5, y: 0.5, z: 5 },
  ];
  const way = findPath(arena, from, to);
  expect(way.at(-1)).toEqual(to);
  expect(Math.max(...way.map(({ x }) => x))).toBeGreaterThanOrEqual(19);
  const crate = arena.breakables[0];
  if (!crate) throw new Error('there is no crate');
  expect(arena.walkable(10, 9)).toBe(false);
  arena.damage(crate, 99);
  expect(arena.walkable(10, 9)).toBe(true);
});

// The first victim returns after 4 s. The second kill meets the limit of 2, and since nobody comes
// back once the fight is over, the enemy stays down.
test('in mayhem the fallen come back, and most kills win', () => {
  const { enemy, match, me, told } = newTest({ mode: 'mayhem', mayhemKills: 2 });
  expect([match.phase, me.primary?.id, me.armor]).toEqual(['live', 'rifle', 25]);
  for (let kill = 0; kill < 2; kill++) {
    // Takes away the 2 s of protection after coming back, which would swallow the hit.
    enemy.invuln = 0;
    damage(match, enemy, me, 500, false, 'rifle');
    run(match, 4.1);
    expect(enemy.alive).toBe(match.winner === undefined);
  }
  run(match, 3.1);
  expect(told).toContain('Meta de abates');
});
