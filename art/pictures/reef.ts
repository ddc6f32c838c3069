// What the reef is built of: rock that the sea has rounded, rock in full growth, rippled sand, and corals.

import { type Canvas, points } from '../canvas';
import { palette, type Ramp } from '../palette';
import { seededChance, tilingCells, tilingNoise } from '../shading';
import { type Picture, tileSize as size, tilesOf } from './picture';

const { coral, orange, pink, violet, water, yellow } = palette;

/** Rock under the sea: between blue and violet, and never as dark as the water behind it. */
const rock: Ramp = { deep: '#3d3a70', dark: '#545394', mid: '#6c70ad', light: '#8b95c8', shine: '#b7c4e2' };
const reefSand: Ramp = { deep: '#b394a8', dark: '#d8bba8', mid: '#f0d9b8', light: '#fbebcf', shine: '#fff8e6' };

const boulders = points('7,6 22,3 29,17 14,17 3,24 20,27');

const tile = tilesOf('recife');

/** Boulders that lie close, each with its light above and its shade below. */
function drawRock(canvas: Canvas): void {
  const border = tilingCells(boulders, size);
  const rough = tilingNoise(11, size, 5);
  const field = (x: number, y: number): boolean => border(x, y) > 0.2 + 1.1 * rough(x, y);
  canvas.fill((x, y) => {
    if (!field(x, y)) return rock.dark;
    if (!field(x, y - 2) || !field(x - 1, y - 1)) return rock.light;
    return rough(x, y) > 0.7 ? rock.light : rock.mid;
  });
  canvas.fill((x, y) => (!field(x, y) && field(x, y - 1) ? rock.deep : undefined));
}

/** Little polyps and weeds in all colours on the rock. */
function drawGrowth(canvas: Canvas): void {
  drawRock(canvas);
  const chance = seededChance(8);
  const tints = [pink, water, orange, violet, yellow, pink];
  for (let i = 0; i < 12; i++) {
    const x = Math.floor(((i % 4) + chance()) * 8);
    const y = Math.floor((Math.floor(i / 4) + chance()) * 10.7);
    const { dark, mid, light } = tints[(i * 5) % tints.length] ?? pink;
    canvas.rect(x, y + 1, 4, 2, mid);
    canvas.rect(x + 1, y, 2, 4, mid);
    canvas.rect(x + 1, y + 4, 3, 1, dark);
    canvas.rect(x + 1, y + 1, 2, 1, light);
  }
}

function drawSand(canvas: Canvas): void {
  const swell = tilingNoise(3, size, 3);
  canvas.fill((x, y) => {
    const ripple = (y + 5 * swell(x, y) + 2 * Math.sin((x / size) * 2 * Math.PI)) % 8;
    if (ripple < 1) return reefSand.dark;
    return ripple > 6 ? reefSand.light : reefSand.mid;
  });
}

/** A net of ridges with deep grooves between them. */
function drawCoral(canvas: Canvas, ramp: Ramp, seed: number): void {
  const chance = seededChance(seed);
  const knobs = Array.from({ length: 12 }, (_, i): [number, number] => {
    const row = Math.floor(i / 3);
    return [((i % 3) + 0.5 * (row % 2) + 0.4 * chance()) * 10.7, (row + 0.35 * chance()) * 8];
  });
  const border = tilingCells(knobs, size);
  canvas.fill((x, y) => {
    const height = border(x, y);
    if (height < 0.7) return ramp.dark;
    return height > 2.4 ? ramp.light : ramp.mid;
  });
}

export const pictures: readonly Picture[] = [
  tile('recife_rocha', drawRock),
  tile('recife_viva', drawGrowth),
  tile('recife_areia', drawSand),
  tile('recife_coral', canvas => drawCoral(canvas, coral, 2)),
  tile('recife_ouro', canvas => drawCoral(canvas, orange, 5)),
  tile('recife_lilas', canvas => drawCoral(canvas, violet, 9)),
];
