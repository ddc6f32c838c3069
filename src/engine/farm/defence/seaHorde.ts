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
import { breakBuilding } from './buildingHealth';
import { face, leaves, makeRoom, stepToward } from './foeSteps';
import { type Foe, makeFoe, type Prey, seaAttackers } from './foes';
import { ownedShoals, placeToCome } from './fronts';
import { killEnemy } from './killEnemy';
import { standingSeaWalls } from './wallList';
import { damageWall } from './walls';

const secondsBetween = 1.6;
const health = 70;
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
let patrols: readonly Readonly<Point>[] = [];
let untilLook = 0;

export function tickSeaHorde(horde: Horde, dt: number): void {
  untilLook -= dt;
  if (untilLook <= 0) {
    untilLook = secondsBetweenLooks;
    patrols = [...buildingsOf(key => key === patrol.key)].map(({ place }) => place);
    prey = findSeaPrey();
  }
  horde.aimless = prey.length > 0 ? 0 : horde.aimless + dt;
  if (horde.aimless > patience) {
    horde.isLeaving = true;
    horde.left = 0;
  }
  spawnAttacker(horde, dt);
  for (let i = seaAttackers.length - 1; i >= 0; i--) {
    const attacker = seaAttackers[i];
    if (!attacker) continue;
    attacker.y = 0.08 * Math.sin(3 * frameClock.time + i) - depth;
    beFought(attacker, dt);
    if (attacker.hp <= 0) killEnemy(seaAttackers, i, horde);
    else if (!horde.isLeaving) attack(attacker, dt);
    else if (leaves(attacker, dt)) seaAttackers.splice(i, 1);
  }
  makeRoom(seaAttackers, dt);
}

function spawnAttacker(horde: Horde, dt: number): void {
  horde.untilNext -= dt;
  if (horde.left === 0 || horde.untilNext > 0) return;
  horde.untilNext = secondsBetween;
  horde.left--;
  horde.sinceLast = 0;
  seaAttackers.push(makeFoe('orca', 0, health, placeToCome('mar')));
}

/** Nets and patrols, and only without any of them what earns money. */
function findSeaPrey(): Prey[] {
  const nets = standingSeaWalls.map(slot => ({ kind: 'wall', id: slot.id, place: slot }) as const);
  const defences = [...nets, ...buildingsOf(key => key === patrol.key)];
  return defences.length > 0 ? defences : [...buildingsOf(key => !!buildingCatalog[key]?.seaIncome)];
}

function* buildingsOf(isMeant: (key: string) => boolean): Generator<Prey & { kind: 'building' }> {
  const { built, damaged } = farmState;
  for (const [id, key] of Object.entries(built)) {
    const place = isMeant(key) && !damaged[id] ? buildingObjects.get(id)?.position : undefined;
    if (place) yield { kind: 'building', id, place };
  }
}

function beFought(attacker: Foe, dt: number): void {
  for (const place of patrols) if (distance(place, attacker) < patrol.range) attacker.hp -= patrol.damage * dt;
  if (isSailing() && distance(farmPlayer.o.position, attacker) < boat.range) attacker.hp -= boat.damage * dt;
}

function attack(attacker: Foe, dt: number): void {
  attacker.untilBlow = Math.max(0, attacker.untilBlow - dt);
  const away = ({ place }: Prey): number => distance(place, attacker);
  const target = nearest(prey, away);
  const place = target?.place ?? nearest(ownedShoals(), zone => distance(zone, attacker));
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
