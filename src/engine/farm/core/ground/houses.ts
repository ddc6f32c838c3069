// The helpers' houses: how many beds there are, and who lives where.
import { popText } from '../../front/pops';
import { levelOf } from '../catalog/prices';
import type { FarmHelper } from '../crew/helpers';
import type { Point } from '../math';
import { farmState } from '../save/state';
import { farmhousePos } from './places';
import { allSpots } from './spots';

export interface FarmHouse extends Point {
  readonly id: string;
  /** How many helpers sleep there. */
  readonly cap: number;
}

const farmhouse: FarmHouse = { id: 'casa0', ...farmhousePos, cap: 3 };
const bedsByLevel = [3, 5, 10];

export function bedsOfHouse(level: number): number {
  return bedsByLevel[level - 1] ?? farmhouse.cap;
}

/** The farmhouse, which no save holds, and every finished house on a spot. */
export function farmHouses(): FarmHouse[] {
  const { built, building } = farmState;
  const houses = allSpots().filter(({ id }) => built[id] === 'casa' && !building[id]);
  return [farmhouse, ...houses.map(({ id, x, z }) => ({ id, x, z, cap: bedsOfHouse(levelOf(id)) }))];
}

export function houseCapacity(): number {
  return farmHouses().reduce((sum, house) => sum + house.cap, 0);
}

/** The workers that come with a building: those of the cleaning service, and drivers of the trucks that have one. */
export function crewCount(): number {
  const { built, building, choice, lixoOwn = {} } = farmState;
  const stands = (spot: string, key: string): boolean => built[spot] === key || building[spot]?.type === key;
  const places = new Set([built, building, choice].flatMap(Object.keys));
  const services = [...places].filter(spot => stands(spot, 'limpeza') || choice[spot] === 'limpeza');
  const drivers = Object.keys(lixoOwn).filter(spot => stands(spot, 'caminhaolixo'));
  return services.length + drivers.length;
}

/** Everybody who needs a bed: those hired, those on their way, and those who come with a building. */
export function teamSize(): number {
  return farmState.helpers + (farmState.hireQ?.length ?? 0) + crewCount();
}

/** The house of the helper who was hired as that number, from 0 on. */
export function houseOf(number: number): FarmHouse {
  const houses = farmHouses();
  const guests = houses.map(() => 0);
  let next = 0;
  let house = farmhouse;
  for (let helper = 0; helper <= number; helper++) {
    // With every bed taken, they go on moving in by turns.
    for (let full = 0; full < houses.length && (guests[next] ?? 0) >= (houses[next]?.cap ?? 0); full++) {
      next = (next + 1) % houses.length;
    }
    house = houses[next] ?? farmhouse;
    guests[next] = (guests[next] ?? 0) + 1;
    next = (next + 1) % houses.length;
  }
  return house;
}

/** He goes in, and nobody sees him any more. */
export function helperIntoHouse(helper: FarmHelper): void {
  if (helper.inside) return;
  helper.inside = true;
  helper.o.visible = false;
}

export function helperOutOfHouse(helper: FarmHelper): void {
  if (!helper.inside) return;
  helper.inside = false;
  helper.o.visible = true;
  const { x, z } = helper.o.position;
  popText(x, 2, z, '👋', '#ffffff');
}
