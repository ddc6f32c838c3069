// What each kind of foe is like, and the pictures that stand in for a sprite sheet that there is not.

export type FoeKind = 'slime' | 'zombie' | 'skeleton' | 'bat' | 'firebat' | 'eye';

/** How a foe shoots. */
export type FoeShot = 'ring' | 'spiral' | 'aimed' | 'burst';

export interface FoeSpec {
  readonly height: number;
  readonly hp: number;
  /** Units a second. */
  readonly speed: number;
  /** How near the player must be to be hunted. */
  readonly chase: number;
  readonly fly: boolean;
}

export const foeKinds: Readonly<Record<FoeKind, FoeSpec>> = {
  slime: { height: 0.68, hp: 10, speed: 2.2, chase: 4, fly: false },
  zombie: { height: 1.55, hp: 20, speed: 1.05, chase: 6, fly: false },
  skeleton: { height: 1.55, hp: 30, speed: 1.45, chase: 7, fly: false },
  bat: { height: 0.55, hp: 10, speed: 2.6, chase: 9, fly: true },
  firebat: { height: 0.55, hp: 10, speed: 2.9, chase: 10, fly: true },
  eye: { height: 0.75, hp: 20, speed: 1.4, chase: 11, fly: true },
};

export interface FoeArt {
  readonly idle: readonly string[];
  readonly walk: readonly string[];
}

/** Nobody walks in the pictures of being squashed. */
export const foeArtFrames: Readonly<Record<FoeKind, FoeArt>> = {
  slime: { idle: pictures('slime', 4, 5), walk: pictures('slime', 3, 4, 5, 4) },
  zombie: { idle: pictures('blob', 0, 1), walk: pictures('blob', 0, 1, 2, 3) },
  skeleton: { idle: pictures('brute', 0, 1), walk: pictures('brute', 0, 1, 2, 3, 4, 5) },
  bat: { idle: pictures('ghost', 0, 3), walk: pictures('ghost', 0, 1, 2, 3) },
  firebat: { idle: pictures('ghost', 0, 3), walk: pictures('ghost', 0, 1, 2, 3) },
  eye: { idle: pictures('ghost', 2, 3), walk: pictures('ghost', 0, 1, 2, 3) },
};

/** The hue of these kinds' pictures, 0 to 1; the others keep their own colours. */
export const foeHues: Readonly<Partial<Record<FoeKind, number>>> = { firebat: 0.06 };

/** Pictures of creatures that look to the left; all others look to the right. */
const leftward: ReadonlySet<string> = new Set([...pictures('brute', 0, 1, 2, 3, 4, 5), ...pictures('ghost', 2, 3)]);

/** The side to which the creature in a picture looks: 1 to the right. */
export function artSide(key: string): 1 | -1 {
  return leftward.has(key) ? -1 : 1;
}

const kinds: readonly FoeKind[] = ['slime', 'zombie', 'skeleton', 'bat', 'firebat', 'eye'];
const shots: readonly FoeShot[] = ['ring', 'spiral', 'aimed', 'burst'];

/** The kind of this name; a level may name one that there is not. */
export function foeKind(name: unknown): FoeKind {
  return kinds.find(kind => kind === name) ?? 'slime';
}

export function foeShot(name: unknown): FoeShot | undefined {
  return shots.find(shot => shot === name);
}

function pictures(creature: string, ...frames: number[]): string[] {
  return frames.map(frame => `enemy_${creature}_${frame}`);
}
