// A match of the shooter: its rounds, its money, the bomb, and who comes back where.
import { mulberry32, pick, type RandomSource } from '../../base/chance';
import { above, credit, eyeOf, fullGun, moveAgent, type StrikeAgent, type StrikeCommand, spawnAgent } from './agent';
import { isIn, type StrikeArena, type StrikeBreakable, type StrikeSite } from './arena';
import { stepBomb, useBomb } from './bomb';
import { stepNades, stepWeapons } from './combat';
import { copyPoint, distanceOf, groundDistance, type Point, yawTowards } from './space';
import {
  type KillerId,
  type ModeId,
  type PrimaryId,
  type ShopId,
  type Side,
  strikeBody,
  strikeEconomy,
  strikeFloorY,
  strikeGrenade,
  strikeModes,
  strikeShop,
  vests,
  type WeaponId,
} from './tables';

export interface StrikeMatchConfig {
  /**
   * newMatch reads from it whether there is a bomb; the rest of the play asks bombMode.
   */
  readonly mode: ModeId;
  readonly roundsToWin: number;
  // Seconds.
  readonly buyTime: number;
  /**
   * Counts for the buying side of nothing else: it starts when the phase turns live, and no longer
   * ends the round once the bomb is planted.
   */
  readonly roundTime: number;
  readonly bombTime: number;
  readonly plantTime: number;
  readonly defuseTime: number;
  readonly mayhemKills: number;
  readonly mayhemTime: number;
}

export const strikeMatchDefaults: Omit<StrikeMatchConfig, 'mode'> = {
  roundsToWin: 4,
  buyTime: 20,
  roundTime: 100,
  bombTime: 40,
  plantTime: 4,
  defuseTime: 7,
  mayhemKills: 150,
  mayhemTime: 420,
};

/** Seconds. */
export const STRIKE_STEP: number = 1 / 60;

/** `live` is the fight, `post` the moments after a round. */
export type Phase = 'buy' | 'live' | 'post' | 'end';

/** What a shot has met. */
export type ShotEnd = 'head' | 'agent' | 'break' | 'world' | 'none';

export interface StrikeBomb {
  state: 'carried' | 'dropped' | 'planted' | 'defused' | 'exploded';
  /**
   * Goes together with the agent's own hasBomb: newRound sets both and dropBomb clears both.
   * Change them together.
   */
  carrier: StrikeAgent | undefined;
  readonly pos: Point;
  /** Seconds to the explosion. */
  timer: number;
  site: StrikeSite | undefined;
  /** Seconds of defusing that were kept. */
  saved: number;
}

/**
 * pos and vel are changed in place by stepNades, so whoever was given the grenade through fx sees
 * it move.
 */
export interface StrikeGrenade {
  readonly pos: Point;
  readonly vel: Point;
  /**
   * Seconds until it goes off.
   */
  t: number;
  readonly owner: StrikeAgent;
}

/** What the match tells of. Texts are source texts. */
export interface StrikeFx {
  message(text: string, color: string, sub?: string, values?: Readonly<Record<string, string | number>>): void;
  roundEnd(team: 0 | 1, reason: string): void;
  matchEnd(team: 0 | 1): void;
  sound(id: string, pos: Readonly<Point> | undefined, vol?: number, fallback?: string): void;
  /**
   * Told twice for each grenade: with false when it is thrown, with true when it goes off or a new
   * round clears it away.
   */
  nade(grenade: StrikeGrenade, removed: boolean): void;
  shot(shooter: StrikeAgent, origin: Readonly<Point>, end: Readonly<Point>, weapon: WeaponId, kind: ShotEnd): void;
  hurt(victim: StrikeAgent, attacker: StrikeAgent, amount: number, head: boolean): void;
  kill(attacker: StrikeAgent | undefined, victim: StrikeAgent, weapon: KillerId, head: boolean): void;
  broke(breakable: StrikeBreakable): void;
  explode(pos: Readonly<Point>, big: boolean): void;
}

export interface StrikeMatch {
  readonly cfg: StrikeMatchConfig;
  readonly arena: StrikeArena;
  readonly fx: StrikeFx;
  readonly rnd: RandomSource;
  readonly agents: StrikeAgent[];
  /** Rounds, or kills, of the player's team and the other one. */
  readonly score: [number, number];
  /**
   * Indexed by team. Teams stay the same for the whole match while their sides swap at the half,
   * so score and lossStreak need no swap.
   */
  sides: [Side, Side];
  round: number;
  phase: Phase;
  /**
   * Seconds left in the phase. It runs on below zero, so tests against it use <= 0.
   */
  phaseT: number;
  time: number;
  readonly bomb: StrikeBomb;
  readonly nades: StrikeGrenade[];
  readonly lossStreak: [number, number];
  /** The bomb lay in this round. */
  planted: boolean;
  /**
   * Stays undefined until the match is decided. In the phase `post` it tells a pause between
   * rounds from the end of the match.
   */
  winner: 0 | 1 | undefined;
  readonly bombMode: boolean;
  /** Seconds to the next look around, and to the bomb's next beep. */
  visT: number;
  beepT: number;
  /** What the player comes back with. */
  mayhemPick: PrimaryId;
}

export const gold = '#ffe27a';
export const bombColor = '#ffcc33';

/**
 * The match begins without agents; they must be added before startMatch. The same seed gives the
 * same row of draws.
 */
export function newMatch(cfg: StrikeMatchConfig, arena: StrikeArena, fx: StrikeFx, seed = Date.now()): StrikeMatch {
  return {
    cfg,
    arena,
    fx,
    rnd: mulberry32(seed),
    agents: [],
    score: [0, 0],
    sides: ['atk', 'def'],
    round: 0,
    phase: 'buy',
    phaseT: 0,
    time: 0,
    bomb: { state: 'carried', carrier: undefined, pos: { x: 0, y: 0, z: 0 }, timer: 0, site: undefined, saved: 0 },
    nades: [],
    lossStreak: [0, 0],
    planted: false,
    winner: undefined,
    bombMode: strikeModes[cfg.mode].bomb,
    visT: 0,
    beepT: 0,
    mayhemPick: 'rifle',
  };
}

export function sideOf({ sides }: StrikeMatch, { team }: StrikeAgent): Side {
  return sides[team];
}

/**
 * Counts on the two teams being on different sides.
 */
export function teamOf({ sides }: StrikeMatch, side: Side): 0 | 1 {
  return sides[0] === side ? 0 : 1;
}

export function livingOf({ agents }: StrikeMatch, team: 0 | 1): StrikeAgent[] {
  return agents.filter(agent => agent.alive && agent.team === team);
}

/** The last round before the sides change. */
export function halfRound({ cfg }: StrikeMatch): number {
  return cfg.roundsToWin - 1;
}

function centerOf({ arena }: StrikeMatch): Point {
  return { x: arena.minX + arena.W / 2, y: strikeFloorY, z: arena.minZ + arena.H / 2 };
}

export function startMatch(match: StrikeMatch): void {
  for (const agent of match.agents) agent.money = strikeEconomy.start;
  if (match.bombMode) newRound(match, true);
  else startMayhem(match);
}

/**
 * All agents act first, then bodies part, grenades fly and the bomb ticks. The phase comes last,
 * so that deaths from any of these count in the same step.
 */
export function stepMatch(match: StrikeMatch, commands: ReadonlyMap<StrikeAgent, StrikeCommand>, dt: number): void {
  match.time += dt;
  match.phaseT -= dt;
  // Read once before the loop, so all agents in this step are treated alike.
  const isOver = match.phase === 'end' || (match.phase === 'post' && match.winner !== undefined);
  for (const agent of match.agents) {
    agent.invuln = Math.max(0, agent.invuln - dt);
    agent.shotT += dt;
    const command = commands.get(agent);
    // Who falls to an agent earlier in the loop already waits in this step and doesn't shoot back.
    // An agent without a command neither moves nor works his gun.
    if (!agent.alive) waitForLife(match, agent, dt);
    else if (command) {
      moveAgent(agent, command, match.arena, dt, isOver);
      if (match.phase === 'buy' && match.bombMode) keepInZone(match, agent);
      stepWeapons(match, agent, command, dt);
      if (match.bombMode) useBomb(match, agent, command, dt);
    }
  }
  separate(match);
  stepNades(match, dt);
  if (match.bombMode) stepBomb(match, dt);
  look(match, dt);
  stepPhase(match);
}

function waitForLife(match: StrikeMatch, agent: StrikeAgent, dt: number): void {
  // Once mayhem is decided the phase is no longer live, and the fallen stay down.
  if (match.bombMode || match.phase !== 'live') return;
  agent.respawnT -= dt;
  if (agent.respawnT <= 0) respawn(match, agent);
}

function keepInZone({ arena, sides }: StrikeMatch, { pos, team }: StrikeAgent): void {
  const zone = arena.zones[sides[team]];
  if (!zone) return;
  // Holds him within the zone plus 0.2 on each side: z 16 to 20 allows 15.8 to 20.2. Without a
  // zone for his side he may go anywhere.
  pos.x = Math.max(zone.x0 - 0.2, Math.min(zone.x1 + 0.2, pos.x));
  pos.z = Math.max(zone.z0 - 0.2, Math.min(zone.z1 + 0.2, pos.z));
}

function stepPhase(match: StrikeMatch): void {
  const { fx, phaseT, winner } = match;
  if (match.phase === 'buy' && phaseT <= 0) {
    match.phase = 'live';
    match.phaseT = match.cfg.roundTime;
    fx.message('VALENDO!', '#7aff8a');
    fx.sound('zq_go', undefined, 0.8, 'crystal');
  } else if (match.phase === 'live') {
    if (match.bombMode) checkRound(match);
    else checkMayhem(match);
  } else if (match.phase === 'post' && phaseT <= 0) {
    if (winner === undefined) nextRound(match);
    else {
      match.phase = 'end';
      fx.matchEnd(winner);
    }
  }
}

// Rounds.

function nextRound(match: StrikeMatch): void {
  // Asked before newRound counts up, so round is still the one just played. With 4 rounds to win,
  // sides change after round 3.
  const isHalf = match.round === halfRound(match);
  if (isHalf) {
    match.sides = [match.sides[1], match.sides[0]];
    match.lossStreak.fill(0);
    for (const agent of match.agents) agent.money = strikeEconomy.start;
  }
  newRound(match, isHalf);
}

/** With `reset` everybody begins with his pistol again. */
function newRound(match: StrikeMatch, reset: boolean): void {
  const { agents, arena, bomb, cfg, fx, nades } = match;
  match.round += 1;
  match.phase = 'buy';
  match.phaseT = cfg.buyTime;
  match.planted = false;
  arena.resetBreakables();
  // Empties the list in place, since others hold the same array, and tells fx of each grenade so
  // that none stays in sight.
  for (const grenade of nades.splice(0)) fx.nade(grenade, true);
  const taken = { atk: 0, def: 0 };
  // Persons come first: they get the places in front.
  for (const agent of [...agents.filter(({ human }) => human), ...agents.filter(({ human }) => !human)]) {
    agent.side = sideOf(match, agent);
    const spawns = arena.spawns[agent.side];
    // Places are handed out in turn and start over when there are too few: with two, the third
    // agent shares the first. The 1 avoids a division by zero for a side without places.
    const spawn = spawns[taken[agent.side]++ % Math.max(1, spawns.length)] ?? { x: 0, y: strikeFloorY, z: 0 };
    // The last argument is true for survivors of the round before. It is worked out before
    // spawnAgent runs, while alive still tells how that round ended.
    spawnAgent(agent, spawn, yawTowards(spawn, centerOf(match)), !reset && agent.alive);
    agent.hasBomb = false;
    agent.respawnT = 0;
  }
  const attackers = agents.filter(({ side }) => side === 'atk');
  // With no attackers there is nobody to pick, and the round begins without a carrier.
  const carrier = pick(attackers, match.rnd);
  Object.assign(bomb, { state: 'carried', carrier, timer: 0, site: undefined, saved: 0 });
  if (carrier) carrier.hasBomb = true;
  // round has been counted up by now, so the change shows in round 4 when 4 wins are needed. The
  // second test keeps a match to one win from announcing a change in round 1.
  const isChange = match.round === halfRound(match) + 1 && match.round > 1;
  fx.message('Rodada {n}', gold, isChange ? 'Troca de lado!' : 'Fase de compra', { n: match.round });
}

/**
 * The order decides: fallen defenders lose even with the bomb planted, and if both teams are gone
 * the attack wins. Once the bomb lies, neither dead attackers nor the clock end the round.
 */
function checkRound(match: StrikeMatch): void {
  const [attack, defence] = [teamOf(match, 'atk'), teamOf(match, 'def')];
  const isPlanted = match.bomb.state === 'planted';
  if (livingOf(match, defence).length === 0) endRound(match, attack, 'Defesa eliminada');
  else if (isPlanted) return;
  else if (livingOf(match, attack).length === 0) endRound(match, defence, 'Ataque eliminado');
  else if (match.phaseT <= 0) endRound(match, defence, 'Tempo esgotado');
}

export function endRound(match: StrikeMatch, team: 0 | 1, reason: string): void {
  // The first call ends the round; another one in the same round changes nothing, so nobody is
  // paid or counted twice.
  if (match.phase !== 'live') return;
  const { cfg, fx, lossStreak, score } = match;
  const loser = team === 0 ? 1 : 0;
  // Read before the streak grows, so a first loss takes the first entry. From the third loss in a
  // row on, it stays at the last of the three.
  const bonus = strikeEconomy.loss[Math.min(2, lossStreak[loser])] ?? 0;
  match.phase = 'post';
  match.phaseT = 5;
  score[team] += 1;
  lossStreak[team] = 0;
  lossStreak[loser] += 1;
  for (const agent of match.agents) {
    if (agent.team === team) credit(agent, strikeEconomy.win);
    else credit(agent, bonus + (match.planted && agent.side === 'atk' ? strikeEconomy.plant : 0));
  }
  fx.roundEnd(team, reason);
  // The match goes on with phaseT at 5 and no winner, and stepPhase then starts the next round.
  if (score[team] < cfg.roundsToWin) return;
  match.winner = team;
  match.phaseT = 4;
}

// Mayhem.

function startMayhem(match: StrikeMatch): void {
  const { agents, cfg, fx } = match;
  match.round = 1;
  match.phase = 'live';
  match.phaseT = cfg.mayhemTime;
  // All are marked as fallen before the first is placed, so that old positions don't count as
  // enemies when places are chosen.
  for (const agent of agents) agent.alive = false;
  for (const agent of agents) respawn(match, agent);
  fx.message('MAYHEM!', '#ff7a3a', 'Primeiro time a {n} abates', { n: cfg.mayhemKills });
}

const botPicks: readonly PrimaryId[] = ['smg', 'escopeta', 'rifle', 'rifle', 'sniper'];

/** Where the next enemy is farthest. */
function respawn(match: StrikeMatch, agent: StrikeAgent): void {
  const { arena, rnd } = match;
  agent.side = sideOf(match, agent);
  const enemies = livingOf(match, agent.team === 0 ? 1 : 0);
  const spawns = arena.spawns[agent.side];
  let best = spawns[0] ?? { x: 0, y: strikeFloorY, z: 0 };
  let most = Number.NEGATIVE_INFINITY;
  for (const spawn of spawns) {
    // The distance to the nearest enemy. Without enemies it is Infinity for each place, none beats
    // the first, and so the first is taken.
    const room = enemies.reduce((least, { pos }) => Math.min(least, distanceOf(pos, spawn)), Number.POSITIVE_INFINITY);
    // Up to 4 of chance, so that the place can't be foretold: 17 with a draw of 0.9 beats 20 with
    // a draw of 0.1, by 20.6 to 20.4.
    const worth = room + 4 * rnd();
    if (worth <= most) continue;
    most = worth;
    best = spawn;
  }
  spawnAgent(agent, best, yawTowards(best, centerOf(match)), false);
  // The gear is set after spawnAgent, so that nothing done there can undo it.
  agent.primary = fullGun(agent.human ? match.mayhemPick : (pick(botPicks, rnd) ?? 'rifle'), 2);
  agent.slot = 1;
  agent.armor = 25;
  agent.nades = 1;
  agent.invuln = 2;
}

function checkMayhem(match: StrikeMatch): void {
  const { agents, cfg, fx, score } = match;
  const leader = score[0] >= score[1] ? 0 : 1;
  const isLate = match.phaseT <= 0;
  if (score[leader] < cfg.mayhemKills && !isLate) return;
  // A draw goes to the team of the first human, or to team 0 if there is none.
  const winner = score[0] === score[1] ? (agents.find(({ human }) => human)?.team ?? 0) : leader;
  match.phase = 'post';
  match.phaseT = 3;
  match.winner = winner;
  // If the last kill falls in the step in which time runs out, time is given as the reason.
  fx.roundEnd(winner, isLate ? 'Tempo esgotado' : 'Meta de abates');
}

// What happens all the time.

const bodyWidth = 0.62;

function separate({ agents, arena }: StrikeMatch): void {
  for (let i = 0; i < agents.length; i++) {
    const one = agents[i];
    if (!one?.alive) continue;
    // Starts behind i, so each pair is parted once in a step.
    for (let j = i + 1; j < agents.length; j++) {
      const other = agents[j];
      // Who stands more than 1.2 above another, as on a crate, doesn't push him.
      if (!other?.alive || Math.abs(one.pos.y - other.pos.y) > 1.2) continue;
      const distance = groundDistance(one.pos, other.pos);
      if (distance >= bodyWidth) continue;
      // On the very same spot there is no direction to divide out, so the two numbers in the list
      // give one.
      const [x, z] =
        distance > 0
          ? [(one.pos.x - other.pos.x) / distance, (one.pos.z - other.pos.z) / distance]
          : [Math.cos(i + j), Math.sin(i + j)];
      // Each gives way by half: at a distance of 0.42 both move 0.1, which makes 0.62.
      const push = (bodyWidth - distance) / 2;
      shove(arena, one, x * push, z * push);
      shove(arena, other, -x * push, -z * push);
    }
  }
}

/** Nobody is pushed into a wall. */
function shove(arena: StrikeArena, { crouching, pos }: StrikeAgent, dx: number, dz: number): void {
  const height = crouching ? strikeBody.crouched : strikeBody.height;
  // The push is taken whole or not at all. If a wall holds one of them, the other still moves his
  // half.
  if (arena.boxHits(pos.x + dx, pos.y, pos.z + dz, strikeBody.half, height)) return;
  pos.x += dx;
  pos.z += dz;
}

/** The player's team looks for enemies, who stay seen for a moment. */
function look(match: StrikeMatch, dt: number): void {
  const { agents, arena } = match;
  for (const agent of agents) agent.seenT = Math.max(0, agent.seenT - dt);
  match.visT -= dt;
  if (match.visT > 0) return;
  // Sight is tested about eight times a second and not in each step. The 0.35 s given below
  // outlast two of these gaps, so an enemy in view doesn't flicker.
  match.visT = 0.12;
  const eyes = livingOf(match, 0).map(eyeOf);
  for (const enemy of livingOf(match, 1)) {
    const [head, chest] = [eyeOf(enemy), above(enemy, 0.7)];
    // The head must be within 55, but seeing either head or chest is enough, so a low wall doesn't
    // hide someone whose head shows.
    const isSeen = eyes.some(eye => distanceOf(eye, head) <= 55 && (arena.see(eye, head) || arena.see(eye, chest)));
    if (isSeen) enemy.seenT = 0.35;
  }
}

// The shop.

export function canBuy(match: StrikeMatch, agent: StrikeAgent): boolean {
  // The side comes from the match and the agent's team, so after the half he must stand in the
  // other zone.
  return match.bombMode && match.phase === 'buy' && agent.alive && match.arena.inZone(sideOf(match, agent), agent.pos);
}

/** Whether it has that already, or something as good. */
export function owns({ armor, nades, primary }: StrikeAgent, id: ShopId): boolean {
  if (id === 'granada') return nades >= strikeGrenade.max;
  const vest = vests[id];
  // A vest at least as good counts as owned, so a weaker one can't replace it. One that has lost
  // something can be bought anew.
  return vest === undefined ? primary?.id === id : armor >= vest;
}

/** Tells whether it could. */
export function buy(match: StrikeMatch, agent: StrikeAgent, id: string): boolean {
  const item = strikeShop.find(each => each.id === id);
  // Everything is checked before anything changes, so a refusal costs nothing. An unknown id is
  // refused as well.
  if (!item || !canBuy(match, agent) || agent.money < item.price || owns(agent, item.id)) return false;
  const vest = vests[item.id];
  // A vest sets the armor and is not added to what is left.
  if (vest !== undefined) agent.armor = vest;
  else if (item.id === 'granada') agent.nades += 1;
  else {
    // Vests and grenades are ruled out above, so a gun remains. It takes the place of the old one,
    // whose rounds are lost.
    agent.primary = fullGun(item.id as PrimaryId);
    agent.slot = 1;
    // A reload begun with the old gun must not go on with the new one.
    agent.reloading = 0;
  }
  agent.money -= item.price;
  match.fx.sound('zq_buy', agent.pos, 0.6);
  return true;
}

/** Whoever carries the bomb loses it where he stands. */
export function dropBomb({ bomb, fx }: StrikeMatch, agent: StrikeAgent): void {
  // kill calls this for each victim, so it has to do nothing for those without the bomb.
  if (!agent.hasBomb) return;
  agent.hasBomb = false;
  bomb.state = 'dropped';
  bomb.carrier = undefined;
  // The place is copied into the bomb's own point, because the agent's position changes when he is
  // placed again.
  copyPoint(bomb.pos, agent.pos);
  fx.message('Krakelon caiu!', bombColor);
}

/** Whether the agent stands on a bomb site. */
export function onSite({ arena }: StrikeMatch, { pos }: StrikeAgent): boolean {
  return arena.sites.some(site => isIn(site, pos));
}
