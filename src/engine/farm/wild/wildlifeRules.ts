// Which animals live in the land around the farm, by the kind of land and the time of day.
import { critterModels } from '../world/models/animalKinds';
import { hasArtModel } from '../world/models/artModels';
import type { Zone } from '../world/terrain/zone';
import { cellHash } from '../world/terrain/zoneRules';

const kinds = {
  cold: 'polarbear penguin reindeer arcticfox snowweasel ox snowowl'.split(' '),
  // Deer are seen twice as often.
  day: ['deer', 'rabbit', 'wildhorse', 'deer'],
  night: ['fox', 'boar'],
  /** Seen only as what they are, never as boxes. */
  rareAtNight: ['wolf', 'hyena', 'coyote'],
};

/** Other land stands empty every ten minutes. */
const emptyChance = 0.35;
const emptyMs = 600_000;

export function wildKinds({ cold }: Pick<Zone, 'cold'>, isNight: boolean, isDrawn = hasCritterModel): string[] {
  if (cold) return [...kinds.cold.filter(isDrawn), 'rabbit'];
  return isNight ? [...kinds.night, ...kinds.rareAtNight.filter(isDrawn)] : kinds.day;
}

/** Whether wild animals may live there: on land that nobody has bought, and in the cold also after that. */
export function isWild({ cold, beach, island, shoal, sea }: Readonly<Zone>, isOwned: boolean): boolean {
  return (!isOwned || !!cold) && !beach && !island && !shoal && !sea;
}

export function isEmptyNow({ i, j }: Pick<Zone, 'i' | 'j'>, now: number): boolean {
  return cellHash(i, j, 7800 + Math.floor(now / emptyMs)) < emptyChance;
}

function hasCritterModel(kind: string): boolean {
  return hasArtModel(critterModels[kind]?.model ?? '');
}
