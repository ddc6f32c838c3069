// Whoever stands on the map, as the rules know him. How he looks follows from his `actor`, which `looks/` draws.
import type { Damage, Element, Monster } from '../data/design';
import { rpgClips } from '../data/tables';

export type RpgClip = keyof typeof rpgClips;

export interface Spot {
  x: number;
  z: number;
}

/** What a figure shows. Plain data: rules write it, and `looks/figures.ts` draws it. */
export class RpgSprite {
  readonly sheet: string;
  /** Its height in blocks. */
  readonly h: number;
  anim: RpgClip = 'idle';
  /** Seconds into the clip. Not all figures breathe together. */
  animT = 3 * Math.random();
  /** Where it looks, along x and z. */
  readonly facing: Spot = { x: 0, z: 1 };
  /** How red it blinks, from 1 down to 0. */
  flash = 0;
  tint = '#ffffff';
  /** The colour of the ring round its feet. */
  ring: string | undefined;
  /** How high the picture is above the ground. */
  hop = 0;
  /** How fast the clip `run` plays. */
  runRate = 1;
  /** Its opacity. */
  fade = 1;
  isHidden = false;
  /** Seconds for which the picture stands still, as a blow lands; the game goes on. */
  hold = 0;
  /** Which way a blow pushes the picture, and the seconds that are left of it. */
  readonly lean = { x: 0, z: 0, t: 0 };
  /** Nothing can hurt it just now: it has a pale rim. */
  isSafe = false;
  /** How much larger it is than usual: some swell before they strike. */
  swell = 1;

  constructor(sheet: string, h: number) {
    this.sheet = sheet;
    this.h = h;
  }

  /** Begins the clip, if it isn't running already; `force` begins it anew. */
  play(clip: RpgClip, force = false): void {
    if (this.anim === clip && !force) return;
    this.anim = clip;
    this.animT = 0;
  }

  /** Whether the clip has run once. */
  get done(): boolean {
    const [, frames, fps] = rpgClips[this.anim];
    return this.animT >= frames / fps;
  }
}

export type UnitKind = 'hero' | 'mob' | 'ally' | 'npc';

/** The hero's side, the monsters, and those who don't fight. */
export type Faction = 0 | 1 | 2;

/** Its body's radius for each block of its height. */
const radiusShare = 0.2;

export class RpgUnit implements Spot {
  readonly id = Math.random().toString(36).slice(2);
  readonly kind: UnitKind;
  readonly faction: Faction;
  /** Empty for the hero and for who doesn't fight. */
  readonly mobId: string;
  readonly def: Monster | undefined;
  readonly actor: RpgSprite;
  readonly radius: number;
  x = 0;
  z = 0;
  /** The hero's own life is the game's `hp`. */
  hp = 1;
  maxHp = 1;
  lvl = 1;
  armor = 0;
  dmg: Damage = [1, 2];
  speed = 3;
  range = 1.2;
  /** Seconds from one attack to the next, and until the next one. */
  attackTime = 1;
  cooldown = 0;
  dead = false;
  deadTime = 0;
  /** A source text. */
  name = '';
  champion = false;
  boss = false;
  /** Where it came into the world. */
  readonly spawn: Spot = { x: 0, z: 0 };
  /** Its group: a zone's id, `dungeon`, `fixed`, `test`, or `boss:` and the id of the unit that called it. */
  zone = '';
  target: RpgUnit | undefined;
  /** The points that it walks to, one after the other. */
  path: Spot[] = [];
  /** Seconds until it looks for a way again. */
  repath = 0;
  /** Seconds for which others have been in its way. */
  heldUp = 0;
  /** A way that was looked for in vain; the same question isn't asked again on the same ground. */
  readonly noPath = { from: -1, to: -1, ground: -1 };
  /** Seconds until it strolls on. */
  wander = 1 + 3 * Math.random();
  /** It has noticed an enemy. */
  aggro = false;
  /** Seconds, and the share of its speed that is lost. */
  slow = 0;
  slowShare = 0;
  stun = 0;
  readonly burn = { dps: 0, t: 0 };
  readonly poison = { dps: 0, t: 0 };
  /** A cursed one takes so much more damage. */
  readonly curse = { t: 0, amp: 0 };
  /** Seconds that a called one has left; 0 for one that stays. */
  life = 0;
  /** Seconds until a boss's next trick, or until a dummy is whole again. */
  special = 3 + 3 * Math.random();
  /** Seconds until the blow that it is raising. */
  windup = 0;
  /** Who he is in the game's design, for one who doesn't fight. */
  npc = '';
  /** Its colour while nothing ails it. */
  baseTint = '#ffffff';
  raised = false;
  /** On its way home. */
  returning = false;
  fleeTime = 0;
  /** It flees only once. */
  fled = false;

  constructor(
    kind: UnitKind,
    faction: Faction,
    { mobId = '', def, sheet, h }: { mobId?: string; def?: Monster | undefined; sheet: string; h: number },
  ) {
    this.kind = kind;
    this.faction = faction;
    this.mobId = mobId;
    this.def = def;
    this.actor = new RpgSprite(sheet, h);
    this.radius = radiusShare * h;
  }

  dist({ x, z }: Readonly<Spot>): number {
    return Math.hypot(x - this.x, z - this.z);
  }

  /** Turns to a place, unless it stands there. */
  face(x: number, z: number): void {
    const [dx, dz] = [x - this.x, z - this.z];
    const length = Math.hypot(dx, dz);
    if (length < 0.01) return;
    this.actor.facing.x = dx / length;
    this.actor.facing.z = dz / length;
  }
}

/** A hit before its target's strengths and weaknesses. */
export interface DamageRoll {
  readonly dmg: number;
  readonly crit: boolean;
  /** The share that is added against the undead. */
  readonly undead?: number;
}

export type { Element };
