// What the farm's life asks for besides buildings: one goal of each kind at most.
import { paidOn } from '../core/building/padList';
import { buildingCatalog } from '../core/catalog/buildings';
import { goodIcon } from '../core/catalog/goods';
import { helperPrice } from '../core/catalog/prices';
import { houseCapacity, teamSize } from '../core/ground/houses';
import { hirePadPos } from '../core/ground/places';
import { spotById } from '../core/ground/spots';
import { nearest, type Point } from '../core/math';
import { nightEarnings } from '../core/offlineRules';
import { farmPlayer } from '../core/player';
import { isProducerReady } from '../core/production/producerRules';
import { accessOf, type Producer, producers } from '../core/production/producers';
import { farmState, type ResidentOrder } from '../core/save/state';
import { residents } from '../town/residentList';
import { exitOf, garageKinds } from '../vehicles/garagePlan';
import { foodIcons, petKinds } from '../wild/petKinds';
import { type StrayPet, strayPets } from '../wild/petList';
import { formatNumber } from './format';
import type { Goal } from './nextGoal';
import { wayTo } from './taskPlace';

type Offer = Pick<Goal, 'title' | 'gift' | 'progress' | 'paysItself'> & {
  readonly place: Readonly<Point>;
  readonly price?: number;
};

interface FeatureGoal {
  readonly id: string;
  readonly effort: number;
  owned(): number;
  /** Nothing while there is no such thing to do. */
  offer(): Offer | undefined;
}

/** Units a second. */
const walkSpeed = 5.5;

/** Who was proposed last: the goal doesn't turn to another while the farmer walks about. */
let proposedPet: StrayPet | undefined;
let proposedOrder: ResidentOrder | undefined;

const featureGoals: readonly FeatureGoal[] = [
  { id: 'order', effort: 150, owned: () => farmState.seenHow?.entrega ?? 0, offer: fillOrder },
  { id: 'pet', effort: 300, owned: () => farmState.pets.length, offer: tamePet },
  { id: 'vehicle', effort: 1500, owned: countLandVehicles, offer: buyVehicle },
  { id: 'hire', effort: 400, owned: countHelpers, offer: hireHelper },
];

export function listFeatureGoals(): Goal[] {
  return featureGoals.flatMap(({ id, effort, owned, offer }) => {
    const offered = offer();
    if (!offered) return [];
    const { place, price = 0, ...told } = offered;
    const count = owned();
    const goal = { ...told, id, price, place: { id, x: place.x, z: place.z }, owned };
    return { ...goal, effort: effort * (1 + count), isNews: count === 0 };
  });
}

/** Once: then the player knows what the residents are there for. */
function fillOrder(): Offer | undefined {
  if (farmState.seenHow?.entrega) return undefined;
  const open = residents.flatMap(({ i, o: { position } }) => {
    const order = farmState.orders?.[i];
    return order && order.wait === 0 ? { order, position } : [];
  });
  const easiest = nearest(open, ({ order }) => (order === proposedOrder ? 0 : order.n - order.got));
  proposedOrder = easiest?.order;
  if (!easiest) return undefined;
  const { g, n, got, reward } = easiest.order;
  return {
    title: 'Atenda um pedido 🙋',
    progress: `${goodIcon(g)} ${got}/${n}`,
    gift: `+${formatNumber(reward)} 🪙`,
    paysItself: true,
    place: placeToBring([g], n - got, easiest.position),
  };
}

/** Of a kind that the farmer hasn't yet, if the farm has something that it likes. */
function tamePet(): Offer | undefined {
  const pet = nearest(
    strayPets,
    stray => (stray === proposedPet ? 0 : wayTo(stray.o.position)),
    ({ type }) =>
      !farmState.pets.includes(type) &&
      (countCarried(foodsOf(type)) > 0 || sourceOf(foodsOf(type), false) !== undefined),
  );
  proposedPet = pet;
  const kind = pet && petKinds[pet.type];
  if (!kind) return undefined;
  const { icon, foods } = kind;
  return {
    // Another one will do as well.
    title: `Dome um bicho arisco ${icon}`,
    progress: countCarried(foods) > 0 ? undefined : `leve ${foodIcons(kind, '/')}`,
    place: placeToBring(foods, 1, pet.o.position),
  };
}

function foodsOf(type: string): readonly string[] {
  return petKinds[type]?.foods ?? [];
}

function countLandVehicles(): number {
  return farmState.vehicles.filter(({ type }) => garageKinds.some(([key]) => key === type)).length;
}

/** A garage is there for vehicles. */
function buyVehicle(): Offer | undefined {
  const id = Object.keys(farmState.built).find(spot => buildingCatalog[farmState.built[spot] ?? '']?.garage);
  const garage = id === undefined ? undefined : spotById(id);
  const [first] = garageKinds;
  if (!garage || !first || countLandVehicles() > 0) return undefined;
  const [, { name, icon, price }] = first;
  return { title: `Compre a ${name} ${icon}`, gift: 'na frente da garagem', price, place: exitOf(garage) };
}

/** Who has enough in his bag brings it; the others fetch it first, where it is ready. */
function placeToBring(goods: readonly string[], wanted: number, goal: Readonly<Point>): Readonly<Point> {
  const carried = countCarried(goods);
  if (carried >= wanted) return goal;
  return sourceOf(goods, carried > 0) ?? goal;
}

function countCarried(goods: readonly string[]): number {
  return farmPlayer.bag.filter(({ g }) => goods.includes(g)).length;
}

/** Where he has it first; `isReady`: without waiting for it. */
function sourceOf(goods: readonly string[], isReady: boolean): Point | undefined {
  const makers = producers.filter(record => goods.includes(record.good) && (!isReady || isProducerReady(record)));
  const first = nearest(makers, secondsTo);
  return first && accessOf(first);
}

/** He would never catch up with helpers if he ran to whatever has just become ripe: he waits where he is. */
function secondsTo(producer: Producer): number {
  const { t, cycle, claim } = producer;
  const wait = isProducerReady(producer) ? (claim ? cycle : 0) : cycle - t;
  return Math.max(wait, wayTo(accessOf(producer)) / walkSpeed);
}

function countHelpers(): number {
  return farmState.helpers + (farmState.hireQ?.length ?? 0);
}

/** One more than the tutorial has asked for, if there is a bed for him. What was begun at his pad is a goal already. */
function hireHelper(): Offer | undefined {
  if (countHelpers() === 0 || teamSize() >= houseCapacity() || paidOn('hire') > 0) return undefined;
  const gift = `+${formatNumber(nightEarnings)} 🪙 por noite`;
  return { title: 'Contrate mais um ajudante 👷', gift, price: helperPrice(), place: hirePadPos };
}
