// The pads: marked squares on the ground, one for each thing that can be bought there.
import { addLabel } from '../../front/labels';
import { distance, isNear, nearest, type Point } from '../math';
import { farmPlayer } from '../player';
import { session } from '../save/session';
import { farmState } from '../save/state';
import { type Ghost, makeGhost } from './ghosts';
import { movePile } from './money';
import { farmPads, isBegun } from './padList';
import { makePadRing, type PadRing } from './padRing';
import type { PadSpec } from './padRules';

export interface Pad {
  ring: PadRing;
  label: HTMLElement;
  spec: PadSpec;
  /** Seconds that the player has stood still on it. */
  stand: number;
  /** Seconds not yet turned into payments. */
  tick: number;
  /** It has just sold something, or given it back: nothing counts until the player has stepped off. */
  lock: boolean;
  /** Since the player came he has chosen the building for it, or paid a part: the rest needs no further tap. */
  isMeant: boolean;
  /** Until this time of the page, in milliseconds, the full label shows from afar. */
  peek: number;
  /** The chosen building, to come. */
  ghost: Ghost | null;
}

export const pads = new Map<string, Pad>();

const peekReach = 1.4;
/** A little more than what counts as standing on a pad. */
const outerRim = 1.3;

const ringColours: Partial<Record<PadSpec['kind'], string>> = { merge: '#7a5aff', spot: '#ffffff' };

/** Lists the pads anew: after every change of what is built, owned or chosen. */
export function refreshPads(): void {
  const specs = session.visitId ? [] : farmPads();
  const listed = new Set(specs.map(({ id }) => id));
  for (const [id, pad] of pads) {
    if (!listed.has(id)) removePad(id, pad);
  }
  for (const spec of specs) {
    const pad = pads.get(spec.id) ?? addPad(spec);
    // A zone's pads are numbered along its sides: with a new neighbour an id can move to another side.
    if (pad.spec.x !== spec.x || pad.spec.z !== spec.z) {
      pad.ring.moveTo(spec.x, spec.z);
      movePile(spec.id, spec.x, spec.z);
    }
    pad.spec = spec;
    if (spec.kind === 'spot') showGhost(pad, farmState.choice[spec.id]);
  }
}

function addPad(spec: PadSpec): Pad {
  const ring = makePadRing(spec.x, spec.z, ringColours[spec.kind] ?? '#2bd13a');
  // Under the farmer's feet it waits: he has come for something else, or to what stood there before.
  const lock = isNear(spec, farmPlayer.o.position, outerRim) && !isBegun(spec);
  const label = addLabel('pad');
  const pad: Pad = { ring, label, spec, stand: 0, tick: 0, lock, isMeant: false, peek: 0, ghost: null };
  pads.set(spec.id, pad);
  return pad;
}

function removePad(id: string, pad: Pad): void {
  pad.ring.remove();
  pad.label.remove();
  pad.ghost?.remove();
  pads.delete(id);
}

function showGhost(pad: Pad, key: string | undefined): void {
  if (pad.ghost?.key === key) return;
  pad.ghost?.remove();
  pad.ghost = key === undefined ? null : makeGhost(key, pad.spec, 0.6, 0.6);
}

/** The pad on which a point lies, if only at its very rim; of two the nearer one: never do both take coins. */
export function padAt(point: Readonly<Point>, reach = outerRim): Pad | undefined {
  return nearest(
    pads.values(),
    ({ spec }) => distance(spec, point),
    ({ spec }) => isNear(spec, point, reach),
  );
}

/** The pads near the point show their full labels for that many milliseconds. */
export function peekPads(x: number, z: number, ms: number): void {
  for (const pad of pads.values()) {
    if (isNear(pad.spec, { x, z }, peekReach)) pad.peek = performance.now() + ms;
  }
}
