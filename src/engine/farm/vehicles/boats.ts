// Boats on the water, what the sea earns, and the boat that comes with the marina.
import { frameClock } from '../core/clock';
import { farmPlayer } from '../core/player';
import { saveFarm } from '../core/save/saveFarm';
import { session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { showToast } from '../front/messages';
import { petObjects } from '../wild/petList';
import { showMoving } from '../world/life/figures';
import { marinaBerth } from './berth';
import { tickBoatTrip } from './boatTrip';
import { isBoat, isSailing } from './driven';
import { makeVehicleObject } from './parkedVehicles';
import { collectSeaIncome, incomePause, payIncome, pinSeaSigns } from './seaIncome';
import { vehicleObjects } from './vehicleObjects';

const bob = { speed: 1.6, height: 0.05 };
const roll = { speed: 1.1, angle: 0.03 };
const deckHeight = 0.3;
/** The farmer's companion sits beside him, a bit farther back. */
const petSeat = { aside: 0.3, back: 0.5 };

/**
 * Starts at zero, so the first tick on the player's own farm pays out and checks for the boat at
 * once instead of after a full pause.
 */
let seaIncomeTimer = 0;

export function tickBoats(dt: number): void {
  const { time } = frameClock;
  const lift = Math.sin(time * bob.speed) * bob.height;
  for (let index = 0; index < vehicleObjects.length; index++) {
    const boat = vehicleObjects[index];
    if (!boat || !isBoat(index)) continue;
    boat.position.y = lift;
    if (!session.visitId) boat.rotation.z = Math.sin(time * roll.speed) * roll.angle;
  }
  // On a visit the boats still bob, but the income timer stands still and no boat is added to the
  // farm.
  if (session.visitId) return;
  tickBoatTrip(dt);
  seaIncomeTimer -= dt;
  if (seaIncomeTimer <= 0) {
    seaIncomeTimer = incomePause;
    payIncome();
    bringBoat();
  }
  pinSeaSigns();
  if (isSailing()) sail(lift);
}

/** Whoever has a marina has a boat. */
function bringBoat(): void {
  const berth = marinaBerth();
  // Without the check for a boat in the list, another one would be added at every payout.
  if (!berth || farmState.vehicles.some((_, index) => isBoat(index))) return;
  // push returns the new length, so one less is the boat's index: with two vehicles already there
  // it returns 3, and the object is made for index 2.
  makeVehicleObject(farmState.vehicles.push({ type: 'barco', ...berth, ry: 0 }) - 1);
  showToast('⛵ Seu barco chegou! Toque nele para navegar');
  saveFarm();
}

function sail(lift: number): void {
  const { position, rotation } = farmPlayer.o;
  collectSeaIncome(position);
  // Follows the same lift as the hull, between 0.25 and 0.35, so his feet stay on the deck.
  position.y = deckHeight + lift;
  showMoving(farmPlayer, false);
  const pet = petObjects[farmState.activePet];
  if (!pet) return;
  const [sin, cos] = [Math.sin(rotation.y), Math.cos(rotation.y)];
  const { aside, back } = petSeat;
  // Turns the seat offset by his heading: at yaw 0 the pet is at x + 0.3, z - 0.5; at a quarter
  // turn at x - 0.5, z - 0.3.
  pet.position.set(position.x + cos * aside - sin * back, position.y, position.z - sin * aside - cos * back);
  pet.rotation.y = rotation.y;
}
