// The soldiers of the barracks: one for each of their levels. Between two attacks they stand at their posts.
import { buildingObjects } from '../core/building/buildingObjects';
import { buildingCatalog } from '../core/catalog/buildings';
import { levelOf } from '../core/catalog/prices';
import { isInView } from '../core/culling';
import { frontZ } from '../core/ground/places';
import { walkTo } from '../core/ground/walking';
import { yawTo } from '../core/math';
import { farmState } from '../core/save/state';
import { makeCharacter, tickCharacter } from '../world/life/characters';
import { modelInstance } from '../world/models/packs';
import { activeHorde, isCrewFighting } from './activeHorde';
import { closesIn, huntOf } from './hunting';
import { fireShot } from './shots';
import { type Soldier, soldierHealth, soldiers } from './soldierList';

const helmet = '#4a6a3a';
const postSpace = 0.8;

const range = 30;
const speed = { home: 3, attack: 3.6 };
/** They shoot at the dead, and shoo everybody else by hand. */
const reach = { shot: 6, touch: 0.8 };
const secondsBetweenShots = 0.6;
const damage = 25;

/** Lets out those who are still missing, and tells everybody his post: the barracks may have moved. */
export function spawnSoldiers(): void {
  // Counts on across all barracks: soldiers already in the list are given posts first, in its
  // order, and new ones are made only when it runs out.
  let number = 0;
  for (const [id, key] of Object.entries(farmState.built)) {
    const { guards } = buildingCatalog[key] ?? {};
    const place = guards ? buildingObjects.get(id)?.position : undefined;
    if (!guards || !place) continue;
    for (let n = 0; n < guards * levelOf(id); n++) {
      const soldier = soldiers[number++] ?? addSoldier(place.x, frontZ(place.z));
      // The first three stand at -0.8, 0 and 0.8 from the middle of the barracks, further ones on
      // to the right. A soldier who is already out isn't moved here: he walks to the new post in
      // his ticks.
      soldier.home.x = place.x + (n - 1) * postSpace;
      soldier.home.z = frontZ(place.z);
    }
  }
}

function addSoldier(x: number, z: number): Soldier {
  const character = makeCharacter('farmer', helmet);
  const soldier: Soldier = Object.assign(character, { home: { x, z }, hp: soldierHealth });
  const blaster = modelInstance('blast', 'blasterH', 0.5);
  blaster.position.set(0.25, 0.85, 0.3);
  soldier.o.add(blaster);
  soldier.o.position.set(x, 0, z);
  soldiers.push(soldier);
  return soldier;
}

/**
 * Each soldier either fights or walks to his post, never both in one tick. Out of view only his
 * drawing is skipped; he moves and shoots all the same.
 */
export function tickSoldiers(dt: number): void {
  for (const soldier of soldiers) {
    const { position } = soldier.o;
    soldier.o.visible = isInView(position.x, 1, position.z, 1.5);
    // The call to fight also moves him, so it has to come last, after it is known that the crew
    // fights at all.
    if (!isCrewFighting() || !fights(soldier, activeHorde?.type === 'zumbi', dt)) {
      walkTo(soldier, soldier.home.x, soldier.home.z, speed.home, dt);
    }
    tickCharacter(soldier, dt);
  }
}

/** False when there is nobody to fight. */
function fights(soldier: Soldier, shoots: boolean, dt: number): boolean {
  const hunt = huntOf(soldier, range, dt);
  const { foe } = hunt;
  if (!foe) return false;
  // Still on his way, but it counts as fighting: a false here would send him home in the same
  // tick.
  if (!closesIn(soldier, hunt, foe, shoots ? reach.shot : reach.touch, speed.attack, dt)) return true;
  const { position, rotation } = soldier.o;
  soldier.setMoving(false);
  rotation.y = yawTo(position, foe);
  // The pause is kept in his hunt and starts anew with each shot. Against other hordes he only
  // stands before the enemy and faces it here.
  if (shoots && hunt.untilBlow <= 0) {
    hunt.untilBlow = secondsBetweenShots;
    fireShot(position, foe, damage);
  }
  return true;
}
