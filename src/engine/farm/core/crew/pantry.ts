// The helpers' food: it waits in the farmhouse.
import { Vector3 } from 'three';
import { showToast } from '../../front/messages';
import { popText } from '../../front/pops';
import { addBox } from '../../world/models/boxes';
import { restack } from '../../world/models/goodsModels';
import { goods, isPantryFood } from '../catalog/goods';
import { flyMesh } from '../effects';
import { farmhousePos, houseFront } from '../ground/places';
import { setWalkTarget } from '../input';
import { distance, type Point } from '../math';
import { farmPlayer } from '../player';
import type { Carrier } from '../production/carrier';
import { farmState } from '../save/state';
import type { Thing } from '../tapTargets';

/** Where food is handed in: beside the house. Who fetches the coins at its front would leave his harvest there. */
export const pantryDoor: Readonly<Point> = { x: farmhousePos.x + 2, z: farmhousePos.z + 0.4 };
/** What its label stands for. */
export const pantryThing: Thing = {
  kind: 'thing',
  place: pantryDoor,
  onTap: runs => {
    setWalkTarget(pantryDoor, runs);
    showToast('🍽 Da despensa comem os seus ajudantes: pare na porta com comida');
  },
};
/** Where the helpers who live there go in. */
const frontDoor = houseFront(farmhousePos);

const reach = 1;
const shelf = 12;
const flightSeconds = 0.3;

const hands = new Vector3();
const kitchen = new Vector3(farmhousePos.x, 1, farmhousePos.z);

/** How much food there is room for: a shelf in the farmhouse, and one in every food shed. */
export function pantryCap(): number {
  const { built } = farmState;
  let shelves = 1;
  for (const id in built) if (built[id] === 'galpao') shelves++;
  return shelf * shelves;
}

/** Until somebody is hired it takes nothing: the first corn is for the market. */
export function isPantryOpen(): boolean {
  return farmState.helpers > 0 || !!farmState.hireQ?.length;
}

/** The farmer stops there when he means it; helpers also take food along when they go home through the front. */
function isAtPantry(carrier: Carrier): boolean {
  const { position } = carrier.o;
  if (carrier === farmPlayer) return !farmPlayer.moving && distance(position, pantryDoor) <= reach;
  return distance(position, pantryDoor) <= reach || distance(position, frontDoor) <= reach;
}

/** Puts the food of a bag into the pantry, when the carrier stands there. */
export function storeInPantry(carrier: Carrier): boolean {
  const { bag, o } = carrier;
  if (bag.length === 0 || !isAtPantry(carrier) || !isPantryOpen()) return false;
  const room = pantryCap() - farmState.pantry;
  let stored = 0;
  for (let i = bag.length - 1; i >= 0 && stored < room; i--) {
    const good = bag[i]?.g ?? '';
    if (!isPantryFood(good)) continue;
    bag.splice(i, 1);
    stored++;
    const parcel = addBox(0.34, 0.2, 0.3, goods[good]?.color ?? '#ffffff', 0, 0, 0);
    flyMesh(parcel, hands.copy(o.position).setY(o.position.y + 1.2), kitchen, flightSeconds);
  }
  if (stored === 0) return false;
  farmState.pantry += stored;
  restack(carrier);
  popText(farmhousePos.x, 2.6, farmhousePos.z, '🍽 +comida', '#ffffff');
  return true;
}
