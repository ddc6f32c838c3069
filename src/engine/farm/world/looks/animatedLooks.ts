// The looks of level 1 that move by themselves. Each gives false, and adds nothing, when the build lacks its model.
import type { Group } from 'three';
import { hasArtModel } from '../models/artModels';
import { addArt } from './parts';

const always = { always: true };

/**
 * A single model can hand on the result of addArt. Looks of several models need one deciding check
 * first, so that a false never leaves a part of them behind.
 */
export const animatedLooks: Readonly<Record<string, (group: Group) => boolean>> = {
  colmeia,
  pomar,
  moinho: group => addArt(group, 'bi_windmill', 3.2, 0, -0.2, { byH: true, always: true }),
  poco: group => addArt(group, 'bi_well', 1.6, 0, 0, always),
  celeiro,
  casa: group => addArt(group, 'bi_farmhouse', 2.5),
};

function colmeia(group: Group): boolean {
  if (!hasArtModel('bi_beehive')) return false;
  for (const x of [-0.65, 0.65]) addArt(group, 'bi_beehive', 1, x, -0.2, always);
  // The bale is only an extra: its result is not looked at, and the look counts as made without
  // it.
  addArt(group, 'bi_hay-bale', 0.8, 0, 0.75);
  return true;
}

function pomar(group: Group): boolean {
  if (!hasArtModel('bi_apple-tree')) return false;
  addArt(group, 'bi_apple-tree', 1.5, -0.7, -0.5, always);
  addArt(group, 'bi_apple-tree', 1.5, 0.7, -0.5, always);
  addArt(group, 'bi_apple-tree', 1.5, 0, 0.6, always);
  return true;
}

function celeiro(group: Group): boolean {
  // The barn decides; when it is lacking, no wheelbarrow is left standing alone.
  if (!addArt(group, 'bi_barn', 2.7, 0, 0, always)) return false;
  addArt(group, 'bi_wheelbarrow', 0.9, 1.2, 0.9);
  return true;
}
