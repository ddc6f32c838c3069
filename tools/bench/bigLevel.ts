// A level of some 20,000 blocks to measure the engine by: a road between wooded hills, and a bit of everything beside it.

import { seededRandom } from '../../src/engine/base/chance';
import type { BlockDef, ColorPower, EntityDef, LevelDef } from '../../src/engine/level/definition';

const length = 102;
const halfWidth = 36;
const halfRoad = 2;
/** Enemies and foes stay this far from the road: who runs along it is to arrive. */
const clearance = 14;
const entityCount = 240;

const colors: readonly ColorPower[] = ['green', 'blue', 'red', 'yellow'];
const lands = ['grass', 'snow', 'grass', 'ash', 'sand'];
/** One cell in fifteen bears one of these. */
const standing = ['spikes', 'fire', 'color', 'color', 'gate', 'brick', 'wood', 'coral'];
const standingChance = 1 / 15;

const things: readonly Omit<EntityDef, 'pos'>[] = [
  { type: 'deco', kind: 'tree' },
  { type: 'deco', kind: 'rock' },
  { type: 'star' },
  { type: 'heart' },
  { type: 'sign', text: 'Bom dia!' },
  { type: 'npc', name: 'Rosa', look: 'npc_rosa', lines: ['Bom dia!'] },
  { type: 'light' },
  { type: 'well' },
  { type: 'thing', shape: 'sphere' },
  { type: 'mana' },
  { type: 'enemy', kind: 'blob' },
  { type: 'enemy', kind: 'ghost' },
  { type: 'foe', kind: 'slime' },
  { type: 'foe', kind: 'bat' },
];

/** Every call gives the same level. */
export function bigLevel(): LevelDef {
  const random = seededRandom(1);
  const blocks: BlockDef[] = [];
  for (let x = 0; x < length; x++) {
    for (let z = -halfWidth; z <= halfWidth; z++) blocks.push(...column(x, z, random));
  }
  return {
    id: 'big',
    name: 'Grande',
    start: { pos: [2, 1, 0], view: 0 },
    requiredCrystals: [],
    startColors: colors,
    components: [
      { type: 'isoFree', speed: 1.5 },
      { type: 'cameraIso' },
      { type: 'health', max: 9 },
      { type: 'colorPowers' },
      { type: 'atmosphere' },
    ],
    weather: { type: 'rain' },
    blocks,
    entities: Array.from({ length: entityCount }, (_, i) => thing(i, random)),
  };
}

/** The ground of a cell, and what stands on it. */
function column(x: number, z: number, random: () => number): BlockDef[] {
  const top = heightAt(x, z);
  const type = landAt(x, z, top);
  const ground: BlockDef = { type, from: [x, -1, z], to: [x, top, z] };
  const isFree = Math.abs(z) > halfRoad && type !== 'water';
  if (!isFree || random() >= standingChance) return [ground];
  return [ground, { type: oneOf(standing, random), at: [x, top + 1, z], color: oneOf(colors, random) }];
}

/** Waves that rise beside the road. */
function heightAt(x: number, z: number): number {
  const away = Math.min(1, Math.max(0, Math.abs(z) - halfRoad) / 10);
  const wave = Math.sin(x / 9) + Math.sin(z / 7 + x / 23) + 0.6 * Math.sin(x / 4 + z / 5);
  return Math.max(0, Math.round(2 * away * wave));
}

function landAt(x: number, z: number, height: number): string {
  if (Math.abs(z) <= halfRoad) return 'stone';
  if (height === 0 && Math.sin(x / 5) + Math.sin(z / 4) > 1.5) return 'water';
  return lands[Math.floor(x / 16 + Math.sin(z / 6) + 1) % lands.length] ?? 'grass';
}

function thing(i: number, random: () => number): EntityDef {
  const side = random() < 0.5 ? -1 : 1;
  const x = Math.floor(length * random());
  const z = side * Math.floor(clearance + (halfWidth - clearance) * random());
  return { type: 'thing', ...things[i % things.length], pos: [x, heightAt(x, z) + 1, z] };
}

function oneOf<T>(list: readonly T[], random: () => number): T {
  const chosen = list[Math.floor(list.length * random())];
  if (chosen === undefined) throw new Error('nothing to choose from');
  return chosen;
}
