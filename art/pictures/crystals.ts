// The crystals of the colour powers. Each colour has a cut of its own, for those who see colours alike.

import { palette, type Ramp } from '../palette';
import { drawFacets, type Facets } from './part';
import type { Picture } from './picture';

/**
 * Builds four cut stones, 24 by 26 pixels, from lists of toned polygons. Each list opens with the
 * whole silhouette in the middle tone and lays further facets over it, so the order of entries
 * matters. Facets name tones and not colours; the ramp is paired with them at the end, so a cut
 * can change colour without being redrawn.
 */
const drop: Facets = [
  ['12,1 22,14 22,19 17,25 7,25 2,19 2,14', 'mid'],
  ['12,1 12,8 7,15 2,14', 'light'],
  ['2,14 7,15 8,20 7,25 2,19', 'mid'],
  ['12,1 22,14 17,15 12,8', 'mid'],
  ['22,14 22,19 17,25 16,20 17,15', 'dark'],
  ['7,25 8,20 16,20 17,25', 'dark'],
  ['12,8 17,15 16,20 8,20 7,15', 'light'],
  ['12,8 12,20 8,20 7,15', 'shine'],
];

/**
 * The flat table in the middle has no facet of its own: the first polygon shows through there,
 * crossed by the slanting shine.
 */
const emerald: Facets = [
  ['7,1 17,1 22,6 22,20 17,25 7,25 2,20 2,6', 'mid'],
  ['7,1 17,1 15,6 9,6', 'light'],
  ['2,6 7,1 9,6 7,8', 'shine'],
  ['2,6 7,8 7,18 2,20', 'light'],
  ['22,6 22,20 17,18 17,8', 'dark'],
  ['7,25 9,20 15,20 17,25', 'dark'],
  ['22,20 17,25 15,20 17,18', 'dark'],
  ['14,8 17,8 7,18 7,15', 'shine'],
];

const brilliant: Facets = [
  ['6,2 18,2 23,10 12,25.7 1,10', 'mid'],
  ['6,2 12,2 7,10 1,10', 'shine'],
  ['12,2 17,10 7,10', 'light'],
  ['12,2 18,2 23,10 17,10', 'mid'],
  ['1,10 7,10 12,25.7', 'light'],
  ['17,10 23,10 12,25.7', 'dark'],
];

const lozenge: Facets = [
  ['12,2.5 23.5,14 12,25.5 0.5,14', 'mid'],
  ['12,2.5 12,8.5 6.5,14 0.5,14', 'shine'],
  ['23.5,14 12,25.5 12,19.5 17.5,14', 'dark'],
  ['12,8.5 17.5,14 12,19.5 6.5,14', 'light'],
];

function crystal(name: string, ramp: Ramp, facets: Facets): Picture {
  return {
    folder: 'cristais',
    key: `crystal_${name}`,
    width: 24,
    height: 26,
    draw(canvas) {
      drawFacets(canvas, ramp, facets);
      // Comes last, because the outline has to follow the finished silhouette.
      canvas.outline();
    },
  };
}

export const pictures: Picture[] = [
  crystal('blue', palette.blue, drop),
  crystal('green', palette.green, emerald),
  crystal('red', palette.red, brilliant),
  crystal('yellow', palette.yellow, lozenge),
];
