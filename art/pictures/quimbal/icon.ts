// What the icons of the Vale de Quimbal have in common. They lie as loot on the ground, too, half as large: each is one
// bold thing, known by its outline.

import type { Canvas } from '../../canvas';
import type { Ramp } from '../../palette';
import { ball } from '../../shading';
import type { Picture } from '../picture';

export type Draw = (canvas: Canvas) => void;

export function iconsOf(drawings: Readonly<Record<string, Draw>>): Picture[] {
  return Object.entries(drawings).map(([key, draw]) => ({ folder: 'quimbalIcons', key, width: 32, height: 32, draw }));
}

export function globe(canvas: Canvas, ramp: Ramp, x: number, y: number, across: number, high = across): void {
  canvas.ellipse(x, y, across, high, ball(ramp, x, y, across, high));
}
