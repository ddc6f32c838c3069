// A farmer's hat: a round brim, a crown with a dent, and a band, as one mesh.
import { Group, LatheGeometry, type Mesh, Vector2 } from 'three';
import { markTreeShared } from '../../../base/shared';
import { mergeMeshes } from './baking';
import { addShape } from './boxes';

type Outline = readonly (readonly [radius: number, y: number])[];

/** Paler straw would be lost before a sunny lawn. */
export const strawColour = '#e8b43c';

const sides = 12;
const leather = '#9a3f26';

/** From below the brim, where it meets the head, over its edge and up. */
const straw: Outline = [
  [0.22, 0],
  [0.41, -0.03],
  [0.41, -0.005],
  [0.25, 0.035],
  [0.235, 0.13],
  [0.19, 0.21],
  [0.12, 0.23],
  [0, 0.2],
];
const band: Outline = [
  [0.265, 0.03],
  [0.25, 0.1],
  [0.23, 0.1],
];

const hats = new Map<string, Group>();

/** It sits on its origin. */
export function makeHat(colour: string): Group {
  let hat = hats.get(colour);
  if (!hat) {
    const parts = new Group();
    turn(straw, colour, parts);
    turn(band, leather, parts);
    hat = new Group();
    mergeMeshes([parts], hat);
    markTreeShared(hat);
    hats.set(colour, hat);
  }
  return hat.clone();
}

function turn(outline: Outline, colour: string, parent: Group): Mesh {
  const corners = outline.map(([radius, y]) => new Vector2(radius, y));
  return addShape(new LatheGeometry(corners, sides), colour, 0, 0, 0, parent);
}
