// Small constants and functions that the whole engine shares.
import { pageQuery } from './query';

/** Pixels of the pixel render per world unit, which is one block. */
export const pixelsPerUnit = 32;

/** Crystal pieces of one colour that grant that colour's power in the hub. */
export const crystalPiecesNeeded = 3;

const query = pageQuery();

/** The page was opened for looking into the game. */
export const debugMode: boolean = query.has('debug') || query.has('shots');

export function lerp(a: number, b: number, t: number): number {
  return a + (b - a) * t;
}

/** The part of the way to its goal that a thing goes in a frame which follows it softly, at any number of frames a second. */
export function followPart(speed: number, dt: number): number {
  return 1 - Math.exp(-speed * dt);
}

/** The shorter way round from one angle to another: negative when it turns back. */
export function turnBetween(from: number, to: number): number {
  return Math.atan2(Math.sin(to - from), Math.cos(to - from));
}

/** A place that has left the range from −half to half comes back on the other side. */
export function wrapOnce(place: number, half: number): number {
  if (place > half) return place - 2 * half;
  return place < -half ? place + 2 * half : place;
}

/** Quadratic ease in and out on 0..1. */
export function cameraEase(t: number): number {
  return t < 0.5 ? 2 * t * t : 1 - (2 - 2 * t) ** 2 / 2;
}

/** Whether the player has asked his device for less motion. */
export function wantsStillness(): boolean {
  return matchMedia('(prefers-reduced-motion: reduce)').matches;
}

/** Minutes and seconds, as in 1:23. */
export function formatTime(seconds: number): string {
  const whole = Math.floor(seconds);
  return `${Math.floor(whole / 60)}:${String(whole % 60).padStart(2, '0')}`;
}
