// Where the animals of the zoo feel well.
import type { BuildingEntry } from '../../core/catalog/buildingEntry';
import { zoneOfSpot } from '../terrain/zones';

type Habitat = 'cold' | 'wet';

/**
 * Also decides which yards makeZooEnclosure cools, so a kind added here changes its looks as well
 * as its land. wetKinds shares no kind with it.
 */
export const coldKinds: ReadonlySet<string> = new Set(
  'penguin polarbear walrus sealion reindeer arcticfox snowweasel ox snowowl'.split(' '),
);

const wetKinds: ReadonlySet<string> = new Set(
  'hippo croc manatee swan beaver otter flamingo snapturtle platypus'.split(' '),
);

/** The land that an exotic animal needs, if any. */
export function habitatOf({ exotic, cat, critters }: BuildingEntry): Habitat | null {
  if (!exotic || cat !== 'zoo' || !critters) return null;
  if (coldKinds.has(critters.kind)) return 'cold';
  return wetKinds.has(critters.kind) ? 'wet' : null;
}

export function habitatOk(entry: BuildingEntry, spotId: string): boolean {
  const habitat = habitatOf(entry);
  if (!habitat) return true;
  // A spot in no zone counts as neither cold nor wet, so an animal with a need fails there.
  const { cold = false, river, beach, island } = zoneOfSpot(spotId) ?? {};
  return habitat === 'cold' ? cold : Boolean(river || beach || island);
}

/**
 * Means something only for an entry with a habitat: null gets the text about water too.
 */
export function habitatHint(entry: BuildingEntry): string {
  return habitatOf(entry) === 'cold'
    ? 'só rende bem nas Terras geladas ❄️'
    : 'só rende bem perto de água (rio ou praia) 💧';
}
