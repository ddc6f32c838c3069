// What draws insects: hives, blossoms, crops, and the animals of the zoo.
import { buildingObjects } from '../core/building/buildingObjects';
import { buildingCatalog } from '../core/catalog/buildings';
import { distance } from '../core/math';
import { farmPlayer } from '../core/player';
import { type Producer, producers } from '../core/production/producers';
import { farmState } from '../core/save/state';
import { dayState } from '../world/sky/day';
import { atNight, type InsectSource } from './insectRules';

type Draw = Pick<InsectSource, 'y' | 'bee' | 'n'>;

const reach = { buildings: 24, producers: 20 };
/** From then on it is dark enough to glow. */
const dark = 0.6;

/**
 * With bee at 1 the draw is certain to give a bee, with 0 a butterfly; 0.25 gives a bee one time
 * in four. These objects are shared, so sources take copies of them.
 */
const draws = {
  hive: { y: 0.8, bee: 1, n: 5 },
  orchard: { y: 1.1, bee: 0.6, n: 3 },
  zoo: { y: 0.9, bee: 0, n: 1 },
  fruitTree: { y: 1.4, bee: 0.7, n: 2 },
  beds: { y: 0.6, bee: 0.25, n: 2 },
} as const satisfies Record<string, Draw>;

/** All sources near the farmer, as they are at this hour. */
export function insectSources(): InsectSource[] {
  // Exactly 0.6 still counts as day. At night place and number stay, but the height shrinks
  // towards the ground: a hive's 0.8 becomes 0.4 + 0.6 * 0.8 = 0.88, an orchard's 1.1 becomes
  // 1.06.
  const found = [...buildingSources(), ...producerSources()];
  return dayState.night > dark ? found.map(atNight) : found;
}

function buildingSources(): InsectSource[] {
  const sources: InsectSource[] = [];
  for (const [id, { position }] of buildingObjects) {
    const draw = drawOf(farmState.built[id] ?? '');
    if (draw && distance(position, farmPlayer.o.position) < reach.buildings) {
      sources.push({ x: position.x, z: position.z, ...draw });
    }
  }
  return sources;
}

/**
 * The two named buildings come first; any other counts only if the catalog marks it exotic.
 * Without a draw the caller skips the building.
 */
function drawOf(key: string): Draw | undefined {
  if (key === 'colmeia') return draws.hive;
  if (key === 'pomar') return draws.orchard;
  return buildingCatalog[key]?.exotic && draws.zoo;
}

function producerSources(): InsectSource[] {
  const sources: InsectSource[] = [];
  for (const producer of producers) {
    const source = sourceAt(producer);
    if (source && distance(source, farmPlayer.o.position) < reach.producers) sources.push(source);
  }
  return sources;
}

/**
 * The parts of a bed share one group place, so only the lead part answers for them; otherwise the
 * same bed would draw its two insects once for each part.
 */
function sourceAt(producer: Producer): InsectSource | undefined {
  if (producer.kind === 'wild') return { x: producer.x, z: producer.z, ...draws.fruitTree };
  if (producer.kind !== 'bed' || !producer.lead) return undefined;
  return { x: producer.groupX, z: producer.groupZ, ...draws.beds };
}
