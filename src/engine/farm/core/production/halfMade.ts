// Materials that are being made and aren't whole yet.
import type { Object3D } from 'three';

/** How much of the next piece all nurseries, quarries and mines have made. */
export const nextPiece = { madeira: 0, pedra: 0, ferro: 0 };

/** Seconds of work of each converter since it last made something. */
export const converterWork = new WeakMap<Object3D, number>();
