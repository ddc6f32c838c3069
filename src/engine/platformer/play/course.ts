// What stands in a course, read from the level's things and their tags.
import type { SolidBox } from '../../gamekit/blockBody';
import type { EntityDef, Vec3 } from '../../level/definition';

export interface Place {
  x: number;
  y: number;
  z: number;
}

interface Found {
  readonly pos: Readonly<Place>;
  taken: boolean;
}

export interface LandCoin extends Found {
  /** Seconds since it popped out of a crate; it is counted already. */
  pop: number | undefined;
}

export type LandHeart = Found;

export interface LandCheese extends Found {
  /** Its rank in the level, by which it is kept. */
  readonly idx: number;
  /** Found on an earlier visit. */
  readonly old: boolean;
}

export interface LandCrate {
  readonly pos: Readonly<Place>;
  readonly box: SolidBox;
  /** How often it still gives something. */
  left: number;
  /** It holds hearts, not coins. */
  readonly life: boolean;
  /** Seconds for which it still hops. */
  bumpT: number;
}

export interface LandMover {
  readonly origin: Readonly<Place>;
  readonly delta: Readonly<Place>;
  /** Seconds to the other end and back. */
  readonly period: number;
  readonly pos: Place;
  /** Where it was before this step. */
  readonly prev: Place;
  readonly box: { readonly min: Place; readonly max: Place };
}

export interface LandSpring {
  readonly pos: Readonly<Place>;
  /** From 1, right after a launch, to 0. */
  squash: number;
}

export interface LandCheck {
  readonly pos: Readonly<Place>;
  on: boolean;
}

export interface LandSign {
  readonly pos: Readonly<Place>;
  /** Its source text. */
  readonly text: string;
}

export interface LandFoe {
  readonly sheet: string;
  /** Its feet. */
  readonly pos: Place;
  readonly origin: Readonly<Place>;
  readonly axis: 'x' | 'z';
  /** How far it walks from its place. */
  readonly range: number;
  dir: 1 | -1;
  vy: number;
  yaw: number;
  /** It sees the hero. */
  alert: boolean;
  /** Seconds since its end; 0 while it lives. */
  dead: number;
}

export interface Course {
  readonly coins: LandCoin[];
  readonly hearts: LandHeart[];
  readonly cheeses: LandCheese[];
  readonly crates: LandCrate[];
  readonly movers: LandMover[];
  readonly springs: LandSpring[];
  readonly checks: LandCheck[];
  readonly signs: LandSign[];
  readonly foes: LandFoe[];
  /** The cell at the pole's foot. */
  flag: Readonly<Place> | undefined;
  /** The things of the level, by their order in it, that the course shows itself. */
  readonly own: Set<number>;
}

/** The size of a moving floor. */
export const moverSize = { x: 3, y: 0.5, z: 3 } as const;

/** `best` are the cheeses that were found on earlier visits. */
export function readCourse(things: readonly EntityDef[], best: readonly number[]): Course {
  const course: Course = {
    coins: [],
    hearts: [],
    cheeses: [],
    crates: [],
    movers: [],
    springs: [],
    checks: [],
    signs: [],
    foes: [],
    flag: undefined,
    own: new Set(),
  };
  for (const [i, thing] of things.entries()) if (place(course, thing, best)) course.own.add(i);
  return course;
}

/** Whether the course shows the thing itself. */
function place(course: Course, thing: EntityDef, best: readonly number[]): boolean {
  const pos = at(thing.pos);
  const [word = '', ...words] = (thing.tag ?? '').split(':');
  const kind = thing.type === 'thing' ? word : thing.type;
  switch (kind) {
    case 'moeda':
      course.coins.push({ pos, taken: false, pop: undefined });
      return true;
    case 'queijo':
    case 'star': {
      const idx = course.cheeses.length;
      course.cheeses.push({ pos, idx, old: best.includes(idx), taken: false });
      return true;
    }
    case 'caixa':
      course.crates.push(crate(pos, words[0]));
      return true;
    case 'mola':
      course.springs.push({ pos, squash: 0 });
      return true;
    case 'bandeira':
    case 'portal':
      course.flag = pos;
      return true;
    case 'inimigo':
      course.foes.push(foe(pos, words));
      return true;
    case 'plataforma':
      course.movers.push(mover(pos, words));
      return true;
    case 'checkpoint':
      course.checks.push({ pos, on: false });
      return true;
    case 'heart':
      course.hearts.push({ pos, taken: false });
      return true;
    case 'sign':
      course.signs.push({ pos, text: typeof thing.text === 'string' ? thing.text : '' });
      return false;
    default:
      return false;
  }
}

function at([x, y, z]: Vec3): Place {
  return { x, y, z };
}

/** A number of a tag; what is none, or 0, has the usual one. */
function numberOf(word: string | undefined, usual: number): number {
  const value = Number(word);
  return Number.isFinite(value) && value !== 0 ? value : usual;
}

function crate(pos: Place, word: string | undefined): LandCrate {
  const life = word === 'vida';
  const { x, y, z } = pos;
  const box = { min: { x: x - 0.5, y: y - 0.5, z: z - 0.5 }, max: { x: x + 0.5, y: y + 0.5, z: z + 0.5 } };
  return { pos, box, left: life ? 1 : Math.max(1, Math.floor(numberOf(word, 1))), life, bumpT: 0 };
}

function foe(pos: Place, [sheet, range, axis]: readonly string[]): LandFoe {
  const feet = { ...pos, y: pos.y - 0.5 };
  return {
    sheet: sheet || 'gato_vira_lata',
    pos: feet,
    origin: { ...feet },
    axis: axis === 'z' ? 'z' : 'x',
    range: numberOf(range, 3),
    dir: 1,
    vy: 0,
    yaw: 0,
    alert: false,
    dead: 0,
  };
}

function mover(pos: Place, [way, period]: readonly string[]): LandMover {
  const [x = 0, y = 0, z = 0] = way ? way.split(',').map(part => numberOf(part, 0)) : [4];
  const floor: LandMover = {
    origin: pos,
    delta: { x, y, z },
    period: numberOf(period, 4),
    pos: { ...pos },
    prev: { ...pos },
    box: { min: { ...pos }, max: { ...pos } },
  };
  fitBox(floor);
  return floor;
}

/** The floor is as thick as half a block, in the middle of its cell. */
export function fitBox({ box: { max, min }, pos }: LandMover): void {
  for (const axis of ['x', 'y', 'z'] as const) {
    min[axis] = pos[axis] - moverSize[axis] / 2;
    max[axis] = pos[axis] + moverSize[axis] / 2;
  }
}
