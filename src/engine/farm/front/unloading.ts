// Where the farmer gets rid of what he carries: at the market, or with those for whom it is kept.
import { missingLabel, supplyHint } from '../core/building/supplies';
import { buildingCatalog } from '../core/catalog/buildings';
import { countBuiltOrBuilding } from '../core/catalog/prices';
import { frameClock } from '../core/clock';
import { salesPoint } from '../core/ground/places';
import { distance, nearest, type Point } from '../core/math';
import { isOpen } from '../core/openings';
import { farmPlayer } from '../core/player';
import { nextToSell } from '../core/production/selling';
import { farmState } from '../core/save/state';
import { residents } from '../town/residentList';
import { likedFood, petKinds } from '../wild/petKinds';
import { strayPets } from '../wild/petList';
import { showToast } from './messages';

interface Taker {
  readonly place: Readonly<Point>;
  /** The picture that stands for him. */
  readonly sign: string;
}

const market: Taker = { place: salesPoint, sign: '🧺' };
const marketReach = 1.4;

/** For so many seconds the way is shown to who was sent on: then he has other plans. */
const sendSeconds = 25;

/** With so many goods the farmer was sent on, as the market takes none of them, and until when. */
const sent = { goods: 0, until: 0 };

/** Whether something has to leave the bag before all else: it is full, or the market has just sent him on with it. */
export function hasToUnload(): boolean {
  const { bag, o, cap } = farmPlayer;
  if (distance(o.position, salesPoint) < marketReach) sendOn();
  return bag.length >= cap() || (bag.length === sent.goods && frameClock.time < sent.until);
}

/** From now on the arrow leads to whoever waits for what is in the bag, if all of that is kept for others. */
export function sendOn(): void {
  const { bag } = farmPlayer;
  if (bag.length > 0 && nextToSell(farmPlayer) < 0) {
    sent.goods = bag.length;
    sent.until = frameClock.time + sendSeconds;
  }
}

/** Who takes some of what is in the bag: the market, if it is for sale, else the nearest who has ordered it, or would like a bite. */
export function takerOfBag(): Taker | undefined {
  const { bag, o } = farmPlayer;
  if (nextToSell(farmPlayer) >= 0) return market;
  const customers = residents.filter(({ i }) => {
    const order = farmState.orders?.[i];
    return order?.wait === 0 && bag.some(({ g }) => g === order.g);
  });
  const pets = strayPets.filter(({ type }) => !farmState.pets.includes(type) && likedFood(bag, type) >= 0);
  const customer = nearest(customers, resident => distance(resident.o.position, o.position));
  if (customer) return { place: customer.o.position, sign: '🙋' };
  const pet = nearest(pets, stray => distance(stray.o.position, o.position));
  return pet && { place: pet.o.position, sign: petKinds[pet.type]?.icon ?? '' };
}

/** Who has no barn may not know what it is good for, nor how to get what it is made of. */
export function tellOfBarn(): void {
  const { celeiro } = buildingCatalog;
  if (!celeiro || countBuiltOrBuilding('celeiro') > 0) return;
  const supply = supplyHint(celeiro.cost);
  const way = supply ? `${missingLabel(celeiro.cost)}, ${supply}` : 'está na aba 🏠 Outros';
  showToast(`🎒 Com um Celeiro 🏚 cabem mais ${celeiro.bagPlus}: ${way}`, 'gain');
}

/** The bag has just become full: that is told once in the life of a farm, when that has happened a few times. */
export function tellOfFullBag(): void {
  if (farmState.seenHow?.mochila || !isOpen('barn')) return;
  farmState.seenHow = { ...farmState.seenHow, mochila: 1 };
  tellOfBarn();
}
