// The steps of a level that is a scene, read into shape.
import { isRecord, readNumber, readText } from '../../base/records';
import type { CarriedRecord, Vec3 } from '../../level/definition';
import { numberOf, textOf } from '../../level/values';
import { isPlace } from '../../run/load/wholeLevel';
import { recordsOf, textsOf } from '../levelRecords';

export interface CutsceneStep {
  /** Seconds. */
  readonly t: number;
  readonly cam?: CameraMove;
  /** Tags of entities that appear, and of those that vanish. */
  readonly show: readonly string[];
  readonly hide: readonly string[];
  readonly move: readonly TaggedMove[];
  readonly tiri: HeroineMove;
  /** A style's name, or settings over the level's own. */
  readonly atmo?: CarriedRecord;
  /** Source texts. */
  readonly text: string;
  readonly who: string;
  readonly sfx: string;
  readonly fx: ReadonlySet<string>;
}

/** Where the camera looks. What is missing stays as it was, but for the height, which is then the level's. */
export interface CameraMove {
  readonly x?: number;
  readonly y?: number;
  readonly z?: number;
  readonly viewH?: number;
  /** At once. */
  readonly cut: boolean;
}

export interface TaggedMove {
  readonly tag: string;
  /** Where its feet arrive. */
  readonly to: Vec3;
  readonly speed?: number;
}

export interface HeroineMove {
  /** The cell in which she stands at once. */
  readonly at?: Vec3;
  /** Where she walks; the height counts for nothing. */
  readonly to?: Vec3;
  readonly speed?: number;
  readonly hide: boolean;
  readonly show: boolean;
}

export function readSteps(list: unknown): CutsceneStep[] {
  return recordsOf(list).map(step => ({
    t: numberOf(step, 't', 0),
    cam: isRecord(step.cam) ? readCamera(step.cam) : undefined,
    show: textsOf(step.show),
    hide: textsOf(step.hide),
    move: recordsOf(step.move).flatMap(readMove),
    tiri: readHeroine(isRecord(step.tiri) ? step.tiri : {}),
    atmo: typeof step.atmo === 'string' ? { preset: step.atmo } : isRecord(step.atmo) ? step.atmo : undefined,
    text: textOf(step, 'text'),
    who: textOf(step, 'who'),
    sfx: textOf(step, 'sfx'),
    fx: new Set(textsOf(step.fx)),
  }));
}

function readCamera({ cut, viewH, x, y, z }: CarriedRecord): CameraMove {
  return { x: readNumber(x), y: readNumber(y), z: readNumber(z), viewH: readNumber(viewH), cut: cut === true };
}

function readMove({ speed, tag, to }: CarriedRecord): TaggedMove[] {
  const name = readText(tag);
  return name !== undefined && isPlace(to) ? [{ tag: name, to, speed: readNumber(speed) }] : [];
}

function readHeroine({ at, hide, show, speed, to }: CarriedRecord): HeroineMove {
  return {
    at: isPlace(at) ? at : undefined,
    to: isPlace(to) ? to : undefined,
    speed: readNumber(speed),
    hide: hide === true,
    show: show === true,
  };
}
