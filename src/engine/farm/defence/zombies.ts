// Zombies go straight for the nearest building or person, and whatever they hit breaks sooner or later. Walls stop them.
import { buildingObjects } from '../core/building/buildingObjects';
import { buildingCatalog } from '../core/catalog/buildings';
import { distance, type Point, pointToward } from '../core/math';
import { farmState } from '../core/save/state';
import { playSoundNear } from '../core/sound';
import { strikeBuilding } from './buildingHealth';
import { face, stepToward } from './foeSteps';
import type { Foe, Prey } from './foes';
import { hurtPerson, people } from './people';
import { damageWall, wallCrossing } from './walls';

const speed = 1.7;
const reach = { building: 1.7, person: 0.9 };
/** So far a building that draws them does, and so much nearer it seems. */
const taunt = { reach: 9, gain: 6 };
const secondsBetweenBlows = 1;
const secondsBetweenLooks = 0.25;
/** As far as they walk until the next look, and a little more. */
const lookAhead = 0.5;
const buildingDamage = 15;

export function tickZombie(zombie: Foe, dt: number): void {
  zombie.untilBlow = Math.max(0, zombie.untilBlow - dt);
  zombie.untilLook -= dt;
  if (zombie.untilLook <= 0 || isGone(zombie.prey)) {
    zombie.untilLook = secondsBetweenLooks;
    zombie.prey = findPrey(zombie);
    if (zombie.prey) zombie.prey = wallBefore(zombie, zombie.prey.place) ?? zombie.prey;
  }
  const { prey } = zombie;
  if (!prey) return;
  const isReached = prey.kind === 'wall' || distance(zombie, prey.place) <= reachOf(prey);
  if (isReached) strike(zombie, prey);
  else stepToward(zombie, prey.place, speed * dt);
}

function reachOf({ kind }: Prey): number {
  return kind === 'person' ? reach.person : reach.building;
}

function isGone(prey: Prey | null): boolean {
  if (prey?.kind === 'building') return !!farmState.damaged[prey.id] || !buildingObjects.has(prey.id);
  return prey?.kind === 'person' && !people.includes(prey.person);
}

/** What is nearest to it; barricades seem nearer than they are. */
export function findPrey(zombie: Readonly<Point>): Prey | null {
  let found: Prey | null = null;
  let least = Number.POSITIVE_INFINITY;
  for (const [id, { position }] of buildingObjects) {
    if (farmState.damaged[id]) continue;
    const away = distance(zombie, position);
    if (away - taunt.gain >= least) continue;
    const taunts = away < taunt.reach && buildingCatalog[farmState.built[id] ?? '']?.taunt;
    const seems = taunts ? away - taunt.gain : away;
    if (seems >= least) continue;
    least = seems;
    found = { kind: 'building', id, place: position };
  }
  for (const person of people) {
    const { position } = person.o;
    const away = distance(zombie, position);
    if (away >= least) continue;
    least = away;
    found = { kind: 'person', person, place: position };
  }
  return found;
}

/** The wall that stands in the way just now. */
function wallBefore(zombie: Readonly<Point>, place: Readonly<Point>): Prey | null {
  const ahead = pointToward(zombie, place, lookAhead);
  const id = wallCrossing(zombie.x, zombie.z, ahead.x, ahead.z);
  return id === null ? null : { kind: 'wall', id, place };
}

function strike(zombie: Foe, prey: Prey): void {
  face(zombie, prey.place);
  zombie.doing = 'strike';
  if (zombie.untilBlow > 0) return;
  zombie.untilBlow = secondsBetweenBlows;
  playSoundNear('groan', zombie.x, zombie.z, 0.8);
  if (prey.kind === 'wall') damageWall(prey.id);
  else if (prey.kind === 'building') strikeBuilding(prey.id, buildingDamage);
  else if (prey.kind === 'person') hurtPerson(prey.person);
}
