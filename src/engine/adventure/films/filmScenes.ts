// What a pixel film is made of: the records of its scenes, read into shape.
import { isRecord, readNumber, readText } from '../../base/records';
import type { CarriedRecord } from '../../level/definition';
import { numberOf, textOf } from '../../level/values';
import { recordsOf, textsOf } from '../levelRecords';

/** Places are fractions of the picture, heights its pixels. */
export interface CinematicScene {
  /** Seconds. */
  readonly t: number;
  /** Its colours at the top and at the bottom. */
  readonly sky: readonly [top: string, bottom: string];
  /** The colour of the land; empty: there is only the sky. */
  readonly ground: string;
  /** Some of `shake sparkle darkportal falling rain gray flash`. */
  readonly fx: ReadonlySet<string>;
  readonly portal?: FilmPortal;
  readonly sprites: readonly FilmSprite[];
  /** A source text. */
  readonly text: string;
  /** A sound with which it begins. */
  readonly sfx: string;
}

export interface FilmPortal {
  readonly x: number;
  readonly y: number;
  /** Its radius, and the one that it ends with. */
  readonly r: number;
  readonly to: number;
}

export interface FilmSprite extends SpritePlace {
  /** Pictures shown in turn; one for a still. A sheet's name follows `sheet:`. */
  readonly frames: readonly string[];
  readonly fps: number;
  /** Where it moves to. */
  readonly to?: SpritePlace;
  /** Seconds before it moves. */
  readonly delay: number;
  /** Pixels that it sways up and down. */
  readonly bob: number;
  readonly flip: boolean;
}

/** Where the middle of a picture's lower edge is, its height, and its opacity. */
export interface SpritePlace {
  readonly x: number;
  readonly y: number;
  readonly s: number;
  readonly a: number;
}

const usualSky = ['#0a0a14', '#0a0a14'] as const;
const usualPlace: SpritePlace = { x: 0.5, y: 0.5, s: 32, a: 1 };

export function readScenes(list: unknown): CinematicScene[] {
  return recordsOf(list).map(scene => ({
    t: numberOf(scene, 't', 0),
    sky: readSky(scene.sky),
    ground: textOf(scene, 'ground'),
    fx: new Set(textsOf(scene.fx)),
    portal: isRecord(scene.portal) ? readPortal(scene.portal) : undefined,
    sprites: recordsOf(scene.sprites).map(readSprite),
    text: textOf(scene, 'text'),
    sfx: textOf(scene, 'sfx'),
  }));
}

function readSky(sky: unknown): readonly [string, string] {
  const [top, bottom] = Array.isArray(sky) ? sky : [];
  return [readText(top) ?? usualSky[0], readText(bottom) ?? readText(top) ?? usualSky[1]];
}

function readPortal(portal: CarriedRecord): FilmPortal {
  const r = numberOf(portal, 'r', 26);
  return { x: numberOf(portal, 'x', 0.5), y: numberOf(portal, 'y', 0.5), r, to: numberOf(portal, 'to', r) };
}

function readSprite(sprite: CarriedRecord): FilmSprite {
  const start = readPlace(sprite, usualPlace);
  return {
    ...start,
    frames: textsOf(sprite.frames, [textOf(sprite, 'key')]),
    fps: readNumber(sprite.fps) ?? 8,
    to: isRecord(sprite.to) ? readPlace(sprite.to, start) : undefined,
    delay: numberOf(sprite, 'delay', 0),
    bob: numberOf(sprite, 'bob', 0),
    flip: sprite.flip === true,
  };
}

function readPlace(fields: CarriedRecord, otherwise: SpritePlace): SpritePlace {
  return {
    x: numberOf(fields, 'x', otherwise.x),
    y: numberOf(fields, 'y', otherwise.y),
    s: numberOf(fields, 's', otherwise.s),
    a: numberOf(fields, 'a', otherwise.a),
  };
}
