// Eyes, mouths and cheeks. At this size they are drawn as pixels, for they must look the same in every frame.

import { add, centerOf, type Face, normalOf, Shape, scaled, subtract, type Vec3 } from '../models/kit/shape';
import { type Color, outlineColor } from '../palette';
import type { Move, Picture } from './pixels';

/** A mouth or a cheek. */
export interface Dab {
  at: Vec3;
  size: readonly [width: number, height: number];
  color: Color;
  joint: string;
}

export interface Eye {
  at: Vec3;
  size: number;
  /** Which way it looks. */
  ahead: Vec3;
  joint: string | undefined;
  /** Plum where none is given. */
  iris?: Color;
}

/**
 * Takes the eyes off a shape. They are known by the light on them, a small cone with four sides whose foot lies in the
 * eye's upper half; an owl's, which lie flat, by their colour.
 */
export function withoutEyes(shape: Shape): { shape: Shape; eyes: Eye[] } {
  const shine = shape.faces.filter(face => face.glow && face.color === '#ffffff');
  const plum = shape.faces.filter(face => face.color === outlineColor && face.joint === 'head');
  const eyes = [-1, 1].flatMap((side): Eye[] => {
    const isHere = (face: Face): boolean => centerOf(face)[0] * side > 0.01;
    const foot = shine.find(face => face.corners.length === 4 && isHere(face));
    if (foot) {
      const size = Math.hypot(...subtract(foot.corners[0] ?? [0, 0, 0], foot.corners[2] ?? [0, 0, 0])) / 0.46;
      const at = subtract(centerOf(foot), [0, size * 0.22, 0]);
      return [{ at, size, ahead: scaled(normalOf(foot), -1), joint: foot.joint }];
    }
    const disc =
      shine.length === 0 && plum.find(face => face.corners.length > 4 && normalOf(face)[2] > 0.9 && isHere(face));
    if (!disc) return [];
    const { low, high } = new Shape([disc]).bounds();
    return [{ at: centerOf(disc), size: high[1] - low[1], ahead: [0, 0, 1], joint: disc.joint }];
  });
  const isEye = (face: Face): boolean =>
    shine.includes(face) ||
    (face.color === outlineColor &&
      eyes.some(({ at, size }) => face.corners.every(corner => Math.hypot(...subtract(corner, at)) < size * 1.1)));
  return { shape: new Shape(shape.faces.filter(face => !isEye(face))), eyes };
}

/** Something nearer covers a place on the face. */
function isHidden({ nearnessAt }: Picture, [x, y, near]: Vec3, scale: number): boolean {
  return nearnessAt(x, y) > near + scale * 0.04;
}

export function drawDab(picture: Picture, { at, size, color }: Dab, scale: number, seen: Move): void {
  const place = seen(at);
  const isUpright = seen(add(at, [0, 1, 0]))[1] < place[1] - scale * 0.7;
  if (!isUpright || isHidden(picture, place, scale)) return;
  const [width, height] = [Math.max(2, Math.round(size[0] * scale)), Math.max(1, Math.round(size[1] * scale))];
  const [left, up] = [Math.round(place[0] - width / 2), Math.round(place[1] - height / 2)];
  spot(picture, [left, up, width, height], color);
}

/** Only on the figure itself; large ones are round. */
function spot({ canvas }: Picture, [left, up, width, height]: Spot, color: Color): void {
  canvas.over('any', () => {
    if (width > 3 && height > 1) canvas.ellipse(left + width / 2, up + height / 2, width / 2, height / 2, color);
    else canvas.rect(left, up, width, height, color);
  });
}

type Spot = readonly [left: number, up: number, width: number, height: number];

export interface EyeView {
  scale: number;
  eyesClosed?: boolean;
}

/** Two pixels wide or more, with its light at the upper left or with a pupil; closed eyes are lines. */
export function drawEye(picture: Picture, eye: Eye, { scale, eyesClosed = false }: EyeView, seen: Move): void {
  const { at, ahead, iris } = eye;
  const place = seen(at);
  const looks = seen(add(at, ahead))[2] - place[2];
  if (isHidden(picture, place, scale) || looks < scale * 0.25) return;
  const [upX, upY] = subtract(seen(add(at, [0, 1, 0])), place);
  const lies = Math.abs(upX) > Math.abs(upY);
  const size = eye.size * scale;
  // An eye that looks aside is seen narrower.
  const wide = Math.max(2, Math.round(size * 0.85 * Math.min(1, 0.3 + looks / scale)));
  const high = eyesClosed ? 1 : Math.max(2, Math.round(size * 1.2));
  const [width, height] = lies ? [high, wide] : [wide, high];
  const up = Math.round(place[1] - height / 2);
  const left = lies ? Math.round(place[0] - width / 2) : besideNose(place[0], seen([0, at[1], at[2]])[0], width);
  spot(picture, [left, up, width, height], (!eyesClosed && iris) || outlineColor);
  if (eyesClosed) return;
  if (iris) {
    const pupil = Math.max(1, Math.round(width * 0.4));
    const inset = Math.floor((width - pupil) / 2);
    spot(picture, [left + inset, up + 1, pupil, Math.max(1, height - 2)], outlineColor);
  } else if (height > 2) {
    const [shine, inset] = width > 3 ? [Math.round(width * 0.35), 1] : [1, 0];
    picture.canvas.rect(left + inset, up + inset, shine, shine, '#ffffff');
  }
}

/** Where an eye begins; a pixel stays free between the two. */
function besideNose(x: number, nose: number, width: number): number {
  const left = Math.round(x - width / 2);
  return x > nose ? Math.max(left, Math.round(nose + 0.5)) : Math.min(left, Math.round(nose - 0.5) - width);
}
