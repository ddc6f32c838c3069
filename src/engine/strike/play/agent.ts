// A fighter: its body, what it carries, and how it walks. What it wants comes from a player or a bot, as one command a step.
import type { StrikeArena } from './arena';
import type { Box, Point } from './space';
import {
  strikeBody as body,
  strikeMovement as movement,
  type PrimaryId,
  type Side,
  strikeEconomy,
  strikeFloorY,
  strikeWeapons,
  type WeaponId,
} from './tables';

export interface Gun<Id extends WeaponId = WeaponId> {
  readonly id: Id;
  mag: number;
  reserve: number;
}

/** 1 holds what was bought, 2 the pistol, 3 a grenade. */
export type Slot = 1 | 2 | 3;

export interface StrikeCommand {
  /** Aside and ahead, from −1 to 1, as the agent looks. */
  mx: number;
  my: number;
  yaw: number;
  pitch: number;
  fire: boolean;
  /** The trigger was pulled in this step. */
  firePress: boolean;
  aim: boolean;
  jump: boolean;
  walk: boolean;
  crouch: boolean;
  reload: boolean;
  use: boolean;
  /** 0 keeps what is held. */
  slot: 0 | Slot;
  /** Where shots go, when not where the agent looks. */
  aimDir: Readonly<Point> | undefined;
}

export interface StrikeAgent {
  /** 0 is the player's. */
  readonly id: number;
  readonly name: string;
  /** 0 is the player's. */
  readonly team: 0 | 1;
  readonly sheet: string;
  readonly human: boolean;
  side: Side;
  /** Its feet. */
  readonly pos: Point;
  readonly vel: Point;
  yaw: number;
  pitch: number;
  hp: number;
  armor: number;
  alive: boolean;
  grounded: boolean;
  crouching: boolean;
  money: number;
  primary: Gun<PrimaryId> | undefined;
  pistol: Gun;
  nades: number;
  slot: Slot;
  /** Seconds until the trigger works, and until the gun is loaded again. */
  cooldown: number;
  reloading: number;
  /** Radians that firing has added to the cone. */
  bloom: number;
  aiming: boolean;
  /** Seconds since the last shot. */
  shotT: number;
  hasBomb: boolean;
  /** Seconds of planting or defusing. */
  useT: number;
  kills: number;
  deaths: number;
  assists: number;
  /** Who has done how much to it in this life. */
  readonly dmgBy: Map<StrikeAgent, number>;
  respawnT: number;
  invuln: number;
  /** Seconds for which the player's team still knows where it is. */
  seenT: number;
}

export function newAgent(
  id: number,
  { human = false, name, sheet, team }: Pick<StrikeAgent, 'name' | 'sheet' | 'team'> & { readonly human?: boolean },
): StrikeAgent {
  return {
    id,
    name,
    team,
    sheet,
    human,
    side: 'atk',
    pos: { x: 0, y: strikeFloorY, z: 0 },
    vel: { x: 0, y: 0, z: 0 },
    yaw: 0,
    pitch: 0,
    hp: 100,
    armor: 0,
    alive: true,
    grounded: true,
    crouching: false,
    money: strikeEconomy.start,
    primary: undefined,
    pistol: fullGun('pistola'),
    nades: 0,
    slot: 2,
    cooldown: 0,
    reloading: 0,
    bloom: 0,
    aiming: false,
    shotT: 9,
    hasBomb: false,
    useT: 0,
    kills: 0,
    deaths: 0,
    assists: 0,
    dmgBy: new Map(),
    respawnT: 0,
    invuln: 0,
    seenT: 0,
  };
}

/** Each agent gets one in each step: written out, it is made many times faster than from parts. */
export function blankCommand(): StrikeCommand {
  return {
    mx: 0,
    my: 0,
    yaw: 0,
    pitch: 0,
    fire: false,
    firePress: false,
    aim: false,
    jump: false,
    walk: false,
    crouch: false,
    reload: false,
    use: false,
    slot: 0,
    aimDir: undefined,
  };
}

export function fullGun<Id extends WeaponId>(id: Id, reserves = 1): Gun<Id> {
  const { mag, reserve } = strikeWeapons[id];
  return { id, mag, reserve: reserve * reserves };
}

/** What it shoots with now; nothing while it holds a grenade. */
export function gunOf({ pistol, primary, slot }: StrikeAgent): Gun | undefined {
  if (slot === 3) return undefined;
  return slot === 1 ? primary : pistol;
}

/** What it holds when nothing else is asked for. */
export function usualSlot({ primary }: StrikeAgent): Slot {
  return primary ? 1 : 2;
}

export function heightOf({ crouching }: StrikeAgent): number {
  return crouching ? body.crouched : body.height;
}

export function eyeOf({ crouching, pos }: StrikeAgent): Point {
  return { x: pos.x, y: pos.y + (crouching ? body.crouchedEye : body.eye), z: pos.z };
}

/** The point so high above its feet. */
export function above({ pos }: StrikeAgent, height: number): Point {
  return { x: pos.x, y: pos.y + height, z: pos.z };
}

export function speedOf({ vel }: StrikeAgent): number {
  return Math.hypot(vel.x, vel.z);
}

export function hitBoxes(agent: StrikeAgent): { readonly body: Box; readonly head: Box } {
  const { x, y, z } = agent.pos;
  const neck = y + heightOf(agent) - 0.42;
  const top = y + heightOf(agent) + 0.05;
  return {
    body: { min: { x: x - 0.34, y, z: z - 0.34 }, max: { x: x + 0.34, y: neck, z: z + 0.34 } },
    head: { min: { x: x - 0.27, y: neck, z: z - 0.27 }, max: { x: x + 0.27, y: top, z: z + 0.27 } },
  };
}

export function credit(agent: StrikeAgent, amount: number): void {
  agent.money = Math.max(0, Math.min(strikeEconomy.max, agent.money + amount));
}

/** With `keep` it has what it had, and all of it loaded. */
export function spawnAgent(agent: StrikeAgent, { x, y, z }: Readonly<Point>, yaw: number, keep: boolean): void {
  Object.assign(agent.pos, { x, y, z });
  Object.assign(agent.vel, { x: 0, y: 0, z: 0 });
  agent.primary = keep && agent.primary ? fullGun(agent.primary.id) : undefined;
  if (!keep) agent.armor = agent.nades = 0;
  agent.pistol = fullGun('pistola');
  agent.yaw = yaw;
  agent.pitch = 0;
  agent.hp = 100;
  agent.alive = true;
  agent.slot = usualSlot(agent);
  agent.cooldown = agent.reloading = agent.bloom = agent.useT = 0;
  agent.dmgBy.clear();
  agent.crouching = agent.aiming = false;
  agent.grounded = true;
}

const steepest = 1.35;

/** One step of walking. Who is `locked` only stands and looks. */
export function moveAgent(
  agent: StrikeAgent,
  command: StrikeCommand,
  arena: StrikeArena,
  dt: number,
  locked: boolean,
): void {
  const { pos, vel } = agent;
  agent.yaw = command.yaw;
  agent.pitch = Math.max(-steepest, Math.min(steepest, command.pitch));
  if (command.crouch) agent.crouching = true;
  else if (agent.crouching) agent.crouching = arena.boxHits(pos.x, pos.y, pos.z, body.half, body.height);
  steer(agent, command, dt, locked);
  if (command.jump && agent.grounded && !locked && !agent.crouching && agent.useT === 0) {
    vel.y = movement.jump;
    agent.grounded = false;
  }
  vel.y -= movement.gravity * dt;
  slide(agent, arena, 'x', dt);
  slide(agent, arena, 'z', dt);
  rise(agent, arena, vel.y * dt);
  if (pos.y < -20) pos.y = strikeFloorY;
}

function steer(agent: StrikeAgent, command: StrikeCommand, dt: number, locked: boolean): void {
  const { vel, yaw } = agent;
  const { mx, my } = command;
  const gun = strikeWeapons[gunOf(agent)?.id ?? 'pistola'];
  const isCareful = command.walk || (agent.aiming && gun.scope);
  const pace = agent.crouching ? movement.crouch : isCareful ? movement.walk : movement.run;
  const speed = locked || agent.useT > 0 ? 0 : pace * gun.speed;
  const length = Math.hypot(mx, my);
  const scale = speed / Math.max(1, length);
  const wantedX = (Math.cos(yaw) * mx - Math.sin(yaw) * my) * scale;
  const wantedZ = (-Math.sin(yaw) * mx - Math.cos(yaw) * my) * scale;
  const [dx, dz] = [wantedX - vel.x, wantedZ - vel.z];
  const gap = Math.hypot(dx, dz);
  // Without a wish only friction brakes.
  if (agent.grounded && length < 0.01) {
    const kept = Math.max(0, 1 - movement.friction * dt);
    vel.x *= kept;
    vel.z *= kept;
  } else if (gap > 0) {
    const share = Math.min(1, ((agent.grounded ? movement.accG : movement.accA) * dt) / gap);
    vel.x += dx * share;
    vel.z += dz * share;
  }
}

function slide(agent: StrikeAgent, arena: StrikeArena, axis: 'x' | 'z', dt: number): void {
  const { pos, vel } = agent;
  const before = pos[axis];
  pos[axis] += vel[axis] * dt;
  if (!arena.boxHits(pos.x, pos.y, pos.z, body.half, heightOf(agent))) return;
  pos[axis] = before;
  vel[axis] = 0;
}

function rise(agent: StrikeAgent, arena: StrikeArena, dy: number): void {
  const { pos, vel } = agent;
  pos.y += dy;
  agent.grounded = false;
  const settle = (ground: number): void => {
    pos.y = ground + 0.0001;
    vel.y = 0;
    agent.grounded = true;
  };
  if (arena.boxHits(pos.x, pos.y, pos.z, body.half, heightOf(agent))) {
    const ground = dy <= 0 ? arena.groundUnder(pos.x, pos.y - dy + 0.01, pos.z, body.half) : undefined;
    if (ground === undefined) {
      pos.y -= dy;
      vel.y = 0;
      agent.grounded = dy <= 0;
    } else settle(ground);
  } else if (dy <= 0) {
    const ground = arena.groundUnder(pos.x, pos.y + 0.05, pos.z, body.half);
    if (ground !== undefined && pos.y - ground <= 0.03) settle(ground);
  }
}
