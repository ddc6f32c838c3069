// An attack from the sea: first on nets and patrols, then on what earns money there. Only who is on the water fights it.
import { buildingObjects } from '../core/building/buildingObjects';
import { buildingCatalog } from '../core/catalog/buildings';
import { frameClock } from '../core/clock';
import { distance, nearest, type Point } from '../core/math';
import { farmPlayer } from '../core/player';
import { farmState } from '../core/save/state';
import { popText } from '../front/pops';
import { isSailing } from '../vehicles/driven';
import { coastAt } from '../world/terrain/coast';
import type { Horde } from './activeHorde';
import { tickFoes } from './attackers';
import { breakBuilding } from './buildingHealth';
import { face, stepToward } from './foeSteps';
import { type Foe, type Prey, seaAttackers } from './foes';
import { ownedShoals } from './fronts';
import { standingSeaWalls } from './wallList';
import { damageWall } from './walls';

const speed = 1.7;
const reach = 1.3;
/** How far from the beach they stay, and how deep they swim. */
const shallows = 1.2;
const depth = 0.1;
const secondsBetweenBlows = 1;
const secondsBetweenLooks = 0.4;
/** Blows that a building in the sea bears. */
const buildingHealth = 8;
const patrol = { key: 'patrulha', range: 9, damage: 14 };
const boat = { range: 3.5, damage: 22 };
/** Who finds nothing to attack for so long swims away. */
const patience = 60;

/** By the building itself: it keeps what it has borne until it breaks. */
const borne = new WeakMap<object, number>();
let prey: readonly Prey[] = [];
let patrols: readonly Prey[] = [];
/** Where they wait while there is nothing to attack. */
let shoals: readonly Readonly<Point>[] = [];
let untilLook = 0;

export function tickSeaHorde(horde: Horde, dt: number): void {
  untilLook -= dt;
  if (untilLook <= 0) {
    untilLook = secondsBetweenLooks;
    patrols = buildingsOf(key => key === patrol.key);
    prey = findSeaPrey();
    shoals = ownedShoals();
  }
  horde.aimless = prey.length > 0 ? 0 : horde.aimless + dt;
  if (horde.aimless > patience) {
    horde.isLeaving = true;
    horde.left = 0;
  }
  for (const attacker of seaAttackers) {
    attacker.y = 0.08 * Math.sin(3 * frameClock.time + attacker.from.x) - depth;
    beFought(attacker, dt);
  }
  tickFoes(horde, seaAttackers, attack, dt);
}

/** Nets and patrols, and only without any of them what earns money. */
function findSeaPrey(): Prey[] {
  const nets = standingSeaWalls.map(slot => ({ kind: 'wall', id: slot.id, place: slot }) as const);
  const defences = [...nets, ...patrols];
  return defences.length > 0 ? defences : buildingsOf(key => !!buildingCatalog[key]?.seaIncome);
}

function buildingsOf(isMeant: (key: string) => boolean): Prey[] {
  const { built, damaged } = farmState;
  return Object.entries(built).flatMap(([id, key]) => {
    const place = isMeant(key) && !damaged[id] ? buildingObjects.get(id)?.position : undefined;
    return place ? [{ kind: 'building', id, place }] : [];
  });
}

function beFought(attacker: Foe, dt: number): void {
  for (const { place } of patrols) if (distance(place, attacker) < patrol.range) attacker.hp -= patrol.damage * dt;
  if (isSailing() && distance(farmPlayer.o.position, attacker) < boat.range) attacker.hp -= boat.damage * dt;
}

function attack(attacker: Foe, dt: number): void {
  attacker.untilBlow = Math.max(0, attacker.untilBlow - dt);
  const target = nearest(prey, ({ place }) => distance(place, attacker));
  const place = target?.place ?? nearest(shoals, zone => distance(zone, attacker));
  if (!place) return;
  if (distance(place, attacker) > reach) {
    stepToward(attacker, place, speed * dt);
    attacker.z = Math.max(attacker.z, coastAt(attacker.x) + shallows);
    return;
  }
  face(attacker, place);
  if (!target || attacker.untilBlow > 0) return;
  attacker.untilBlow = secondsBetweenBlows;
  if (target.kind === 'wall') damageWall(target.id);
  else if (target.kind === 'building') strikeAtSea(target.id);
}

function strikeAtSea(id: string): void {
  const building = buildingObjects.get(id);
  if (!building || farmState.damaged[id]) return;
  const left = (borne.get(building) ?? buildingHealth) - 1;
  borne.set(building, left > 0 ? left : buildingHealth);
  popText(building.position.x, 2.2, building.position.z, '💥');
  if (left <= 0) breakBuilding(id, '🦈');
}
