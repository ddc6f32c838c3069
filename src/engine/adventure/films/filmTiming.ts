// How a film stands at a moment of a scene: where its pictures are, how much of its words shows, how dark it is.
import { MathUtils } from 'three';
import { cameraEase, lerp } from '../../base/common';
import type { FilmPortal, FilmSprite, SpritePlace } from './filmScenes';

/** The picture's size in pixels. */
export const film = { width: 320, height: 180 } as const;

const lettersPerSecond = 34;
/** Seconds in which a scene comes out of the dark, and goes back into it. */
const fadeTime = 0.35;
/** Seconds before a scene's end at which its moves are over, and the least that a move takes. */
const restTime = 0.3;
const leastMove = 0.1;

/** Where a picture stands after `t` seconds of a scene that lasts `length`, in pixels. */
export function spriteAt(sprite: FilmSprite, t: number, length: number): SpritePlace {
  const { bob, delay, to = sprite, x } = sprite;
  const moveTime = Math.max(leastMove, length - delay - restTime);
  const part = cameraEase(MathUtils.clamp((t - delay) / moveTime, 0, 1));
  return {
    x: lerp(x, to.x, part) * film.width,
    y: lerp(sprite.y, to.y, part) * film.height + Math.sin(3 * t + 9 * x) * bob,
    s: lerp(sprite.s, to.s, part),
    a: lerp(sprite.a, to.a, part),
  };
}

/** The portal's radius when a part (0 to 1) of the scene has passed. */
export function portalRadius({ r, to }: FilmPortal, part: number): number {
  return lerp(r, to, cameraEase(part));
}

/** How many letters of a scene's text have been written. */
export function writtenLetters(t: number): number {
  return Math.floor(lettersPerSecond * t);
}

/** How much is seen of a scene, from 0 in the dark to 1. */
export function brightness(t: number, length: number): number {
  return MathUtils.clamp(Math.min(t, length - t) / fadeTime, 0, 1);
}
