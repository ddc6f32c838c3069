// What the farm can grow towards when all tasks are done: one thing at a time, until the farm has it or can't have it any more.
import { isOffered, landOf } from '../core/building/menuRules';
import { findMergeTriples } from '../core/building/mergeable';
import { mergeCost } from '../core/building/mergeRules';
import { chosenEntry, padPrice, paidOn } from '../core/building/padList';
import type { PadSpec } from '../core/building/padRules';
import { pads } from '../core/building/pads';
import {
  idleMaker,
  liesOnLand,
  makers,
  missingLabel,
  missingMaterials,
  nearestSource,
} from '../core/building/supplies';
import type { BuildingEntry, CategoryId } from '../core/catalog/buildingEntry';
import { buildingCatalog } from '../core/catalog/buildings';
import { buildPrice, countBuiltOrBuilding } from '../core/catalog/prices';
import { frameClock } from '../core/clock';
import { houseFront } from '../core/ground/places';
import { spotById } from '../core/ground/spots';
import { isNear, nearest, type Point } from '../core/math';
import { farmPlayer } from '../core/player';
import { keepForGoal, leastReserve } from '../core/production/reserve';
import { nextRiverFlow } from '../core/production/water';
import { isWaterShort } from '../core/production/waterWatch';
import { farmState, type Materials } from '../core/save/state';
import { translateText } from '../language/translator';
import { zoneTitle } from '../world/terrain/zoneRules';
import { zoneOfSpot } from '../world/terrain/zones';
import { listFeatureGoals } from './featureGoals';
import { formatNumber } from './format';
import { goalPrize, payPromised, rewardGoal } from './goalPrizes';
import { agree, oneMore } from './grammar';
import { taskPlace, wayTo } from './taskPlace';

export interface Goal {
  readonly id: string;
  /** What to do. */
  readonly title: string;
  /** What it brings. */
  readonly gift?: string | undefined;
  /** How far the farm is from it, when coins and materials don't tell. */
  readonly progress?: string | undefined;
  /** The water that it brings, a second. */
  readonly water?: number | undefined;
  /** Coins. */
  readonly price: number;
  /** Whoever reaches it is paid for it anyway. */
  readonly paysItself?: boolean | undefined;
  readonly cost?: Readonly<Materials>;
  /** The pad, or the spot. */
  readonly place: Readonly<Point> & { readonly id: string };
  /** The least comes first. What the farm has little of counts less, so that the goals are of many kinds. */
  readonly effort: number;
  /** The farm has never had anything like it. */
  readonly isNews?: boolean;
  /** It makes what a building is made of that the player has begun to pay. */
  readonly isAwaited?: boolean;
  /** Grows when the goal is reached. */
  owned(): number;
}

const categories: ReadonlySet<CategoryId> = new Set(['plant', 'animal', 'fab']);
/** What every farm has from its first day, though nobody has built it. */
const firstField = 'milho';
const firstGoods = ['milho', 'leite'];
const dock = 'marina';
/** Trees grow again, but few rocks come back: then it takes a quarry. */
const quarry = { resource: 'pedra', building: 'pedreira' } as const;
/** The first cows have theirs. */
const pasture = 'pasto';
/** Merging asks for no coins: this is what the first one counts as. */
const mergeEffort = 300;
/** An animal that visitors come for is proposed after so many buildings. */
const buildsBeforeVisitors = 12;
/** Seconds from one look at the farm to the next. */
const lookPause = 1;
/** Who stands so near to a pad is still paying there. */
const payReach = 1.3;

let current: Goal | undefined;
let ownedBefore = 0;
let wasBegun = false;
let nextLook = 0;

/** The goal that the farm follows; it pays when it is reached. */
export function currentGoal(): Goal | undefined {
  payPromised();
  if (frameClock.time < nextLook && !isReached()) return current;
  nextLook = frameClock.time + lookPause;
  if (current && hasEnded(current)) delete farmState.goal;
  const specs = [...pads.values()].map(({ spec }) => spec);
  current = chooseGoal(listGoals(specs, farmState.goal), farmState.goal);
  farmState.goal = current?.id ?? '';
  keepForGoal(current && farmState.choice[current.place.id] === current.id ? undefined : current?.cost);
  ownedBefore = current?.owned() ?? 0;
  wasBegun = current !== undefined && isPaidInPart(current.place);
  return current;
}

function isReached(): boolean {
  return current !== undefined && current.owned() > ownedBefore;
}

/** It is reached, or the player has taken his coins back. */
function hasEnded(goal: Goal): boolean {
  if (!isReached()) return wasBegun && !isPaidInPart(goal.place);
  rewardGoal(goal);
  return true;
}

/**
 * The last goal stays for as long as it can be reached. The next is what was begun, or what that waits for, or what brings the
 * most water for its price while the farm is short of it, or news, or what asks the least.
 */
export function chooseGoal(goals: readonly Goal[], lastId?: string): Goal | undefined {
  const kept = goals.find(({ id }) => id === lastId);
  if (kept) return kept;
  const left = goals.find(({ place }) => isPaidInPart(place) && !isNear(place, farmPlayer.o.position, payReach));
  const awaited = goals.find(({ isAwaited }) => isAwaited);
  const wells = isWaterShort ? goals.filter(({ water }) => water) : [];
  const well = nearest(wells, ({ price, water = 0 }) => price / water);
  const news = goals.find(({ isNews }) => isNews);
  return left ?? awaited ?? well ?? news ?? nearest(goals, ({ effort }) => effort);
}

function isPaidInPart({ id }: Readonly<{ id: string }>): boolean {
  return paidOn(id) > 0;
}

/** All that the farm could do next, the last goal among it; `specs` is what it can buy on the ground. */
export function listGoals(specs: readonly PadSpec[], lastId?: string): Goal[] {
  const owned = ownedKinds();
  const begun = specs.filter(spec => isPaidInPart(spec) && !isStuck(chosenEntry(spec)?.cost, owned));
  const land = specs.filter(spec => spec.kind === 'zone' && !isPaidInPart(spec));
  const onPads = [...begun, ...land].flatMap(spec => padGoal(spec) ?? []);
  return [...onPads, ...newBuildings(specs, lastId), ...merges(owned), ...listFeatureGoals()];
}

/** What the goal is to build, as soon as the farm can, and whether it can be on this very spot. */
export function goalToBuild(spotId: string): { type: string; fits: boolean } | undefined {
  const entry = buildingCatalog[current?.id ?? ''];
  if (!current || !entry || !canPay(current)) return undefined;
  const { id: type, place } = current;
  // Once it is chosen somewhere, a second one would be too many.
  const fits = place.id === spotId || (farmState.choice[place.id] !== type && canStand(type, entry, spotId));
  return { type, fits };
}

/** Where the farm gets on with it: if all that is missing is some material, where there is some, or who has to make it. */
export function goalPlace({ price, place, cost = {} }: Goal): Readonly<Point> {
  if (paidOn(place.id) + farmState.coins < price) return place;
  const maker = spotById(idleMaker(cost) ?? '');
  if (maker) return houseFront(maker);
  return nearestSource(taskPlace ?? farmPlayer.o.position, cost) ?? place;
}

export function canPay({ price, place, cost = {} }: Goal): boolean {
  return paidOn(place.id) + farmState.coins >= price && missingMaterials(cost).length === 0;
}

/** How far the farm is from it. */
function goalProgress(goal: Goal): string {
  const { price, place, cost = {}, progress } = goal;
  if (progress) return progress;
  const saved = paidOn(place.id) + farmState.coins;
  if (saved < price) return `${formatNumber(saved)}/${formatNumber(price)} 🪙`;
  if (canPay(goal)) return 'já dá!';
  const { name, icon } = buildingCatalog[farmState.built[idleMaker(cost) ?? ''] ?? ''] ?? {};
  return name ? `${icon} ${name} ${agree('parado', name)}` : missingLabel(cost);
}

/** The goal as a task line that takes two lines on a phone; `aim` is what all goals are for. */
export function goalLine(goal: Goal, aim: string): string {
  const { title, gift } = goal;
  const progress = goalProgress(goal);
  const prize = goalPrize(goal);
  const coins = prize ? ` <b>+${formatNumber(prize)} 🪙</b>` : '';
  return `📋 ${title} <i>${progress}</i>${coins}<small class="aim">${[aim, gift].filter(Boolean).join(' · ')}</small>`;
}

function padGoal(spec: PadSpec): Goal | undefined {
  const price = padPrice(spec);
  const goal = { id: spec.id, price, place: spec, effort: price };
  switch (spec.kind) {
    case 'spot': {
      const key = farmState.choice[spec.id] ?? '';
      const entry = buildingCatalog[key];
      return entry && { ...goal, ...buildingGoal(key, entry) };
    }
    case 'zone': {
      const { key } = spec.zone;
      const owned = (): number => Number(farmState.zones.includes(key));
      const { river } = spec.zone;
      const water = river ? nextRiverFlow() : undefined;
      const land = { title: `Libere ${zoneTitle(spec.zone)}`, gift: river ? 'tem um rio 🌊' : undefined, water };
      return { ...goal, ...land, id: key, effort: price * (1 + farmState.zones.length), owned };
    }
    case 'bridge':
      return { ...goal, title: 'Faça a ponte 🌉', owned: () => Object.keys(farmState.bridges ?? {}).length };
    case 'ruin': {
      const { name = '' } = buildingCatalog[spec.type] ?? {};
      return { ...goal, title: `Restaure ${agree('o', name)} ${name} 🏚`, owned: () => farmState.ruinsDone.length };
    }
    case 'hire':
      if (spec.full) return undefined;
      return {
        ...goal,
        title: 'Contrate um ajudante 👷',
        owned: () => farmState.helpers + (farmState.hireQ?.length ?? 0),
      };
    case 'cow':
      return { ...goal, title: 'Compre uma vaca 🐄', owned: () => farmState.cows.length };
    case 'merge':
      return undefined;
  }
}

/** All that stands or is being built. */
function ownedKinds(): ReadonlySet<string> {
  const sites = Object.values(farmState.building).map(({ type }) => type);
  return new Set([firstField, ...Object.values(farmState.built), ...sites]);
}

/** The kinds that the farm never had, and wells while it is short of water, if it has a place for them and can get what they need. */
function newBuildings(specs: readonly PadSpec[], lastId?: string): Goal[] {
  const owned = ownedKinds();
  const awaited = new Set(specs.filter(isPaidInPart).flatMap(spec => missingMakers(chosenEntry(spec)?.cost, owned)));
  const entries = [...owned].flatMap(key => buildingCatalog[key] ?? []);
  const goods = new Set([...firstGoods, ...entries.map(({ crop, good, recipe }) => crop ?? good ?? recipe?.out)]);
  const open = specs.filter(spec => spec.kind === 'spot' && !isPaidInPart(spec)).sort((a, b) => wayTo(a) - wayTo(b));

  return Object.entries(buildingCatalog).flatMap(([key, entry]) => {
    const isLast = key === lastId;
    const isWell = entry.water !== undefined && (isWaterShort || isLast);
    if (!isWell && (owned.has(key) || !(isLast || isGoal(key, entry, entries)))) return [];
    const isFed = Object.keys(entry.recipe?.in ?? {}).every(good => goods.has(good));
    const place = isFed && canGet(entry.cost, owned) && hasWork(entry, entries) && placeFor(key, entry, open);
    if (!place) return [];
    const price = buildPrice(key);
    const alike = categories.has(entry.cat) ? entries.filter(({ cat }) => cat === entry.cat).length : 0;
    return { ...buildingGoal(key, entry), price, place, effort: price * (1 + alike), isAwaited: awaited.has(key) };
  });
}

function buildingGoal(key: string, entry: BuildingEntry): Omit<Goal, 'price' | 'place' | 'effort'> {
  const { icon, name, crop, cost, water } = entry;
  const isFirst = key !== pasture && countBuiltOrBuilding(key) === 0;
  const title = `${verbFor(entry)} ${isFirst ? `${agree('o', name)} ${name}` : oneMore(name)} ${icon}`;
  const gift = crop ? undefined : giftOf(entry);
  return { id: key, title, gift, cost, water, owned: () => countBuiltOrBuilding(key) };
}

/** Many are called after what lives there or is made there. */
function verbFor({ name, cat, crop, exotic }: BuildingEntry): string {
  if (crop) return 'Plante';
  if (!agree('o', name).endsWith('s')) return 'Construa';
  return cat === 'animal' || exotic ? 'Crie' : 'Faça';
}

/** The signs that its description begins with, or its first words, in any language: there is room for a line. */
function giftOf({ desc, exotic }: BuildingEntry): string | undefined {
  if (exotic) return `visitantes pagam 🪙${exotic.fee}`;
  const [gift] = /^\P{L}+|^[^·:(：（]+/u.exec(translateText(desc)) ?? [];
  return gift?.trim().replaceAll(' + ', '+');
}

/**
 * What gives goods, or a larger bag, or planks, stones and bricks for all that comes later; and the first of what opens something new:
 * an animal that visitors come for, a snack for them, vehicles, the sea.
 */
function isGoal(key: string, entry: BuildingEntry, owned: readonly BuildingEntry[]): boolean {
  const { cat, bagPlus, stone, exotic, needBeach, shop, garage } = entry;
  if (exotic) {
    return !needBeach && farmState.stats.builds >= buildsBeforeVisitors && !owned.some(other => other.exotic);
  }
  if (shop?.food) return owned.some(other => other.exotic) && !owned.some(other => other.shop?.food);
  if (garage) return farmState.zones.length > 0;
  if (key === dock) return true;
  return (
    categories.has(cat) ||
    bagPlus !== undefined ||
    stone !== undefined ||
    makers.some(({ building }) => building === key)
  );
}

/** Wood and stone lie about, for as long as there are rocks; the rest is made by buildings. */
function canGet(cost: Readonly<Materials> | undefined, owned: ReadonlySet<string>): boolean {
  return missingMakers(cost, owned).length === 0;
}

/** It waits for what nobody on the farm makes, and what its land doesn't have either. */
function isStuck(cost: Readonly<Materials> = {}, owned: ReadonlySet<string>): boolean {
  const missing = missingMaterials(cost).filter(([resource]) => !liesOnLand(resource));
  return missing.some(([resource]) =>
    [...makers, quarry].some(maker => maker.resource === resource && !owned.has(maker.building)),
  );
}

/** The buildings that it takes first, and those that they take themselves. */
function missingMakers(cost: Readonly<Materials> = {}, owned: ReadonlySet<string>): string[] {
  const missing = missingMaterials(cost).map(([resource]) => resource);
  const sources = liesOnLand('pedra') ? makers : [...makers, quarry];
  const kinds = sources.filter(({ resource, building }) => missing.includes(resource) && !owned.has(building));
  return kinds.flatMap(({ building }) => [building, ...missingMakers(buildingCatalog[building]?.cost, owned)]);
}

/** Trees grow again and rain falls, but stones come to an end: some have to be left for it, or a quarry gives more. */
function hasWork({ convert, cost }: BuildingEntry, owned: readonly BuildingEntry[]): boolean {
  const { pedra: used = 0 } = convert?.from ?? {};
  const left = farmState.res.pedra - (cost.pedra ?? 0);
  return used === 0 || left >= leastReserve + used || owned.some(({ stone }) => stone);
}

/** Where it was already chosen, else the first free spot with the right soil. */
function placeFor(key: string, entry: BuildingEntry, open: readonly PadSpec[]): PadSpec | undefined {
  return open.find(({ id }) => farmState.choice[id] === key) ?? open.find(({ id }) => canStand(key, entry, id));
}

function canStand(key: string, entry: BuildingEntry, spotId: string): boolean {
  const { crop, beachCrop = false } = entry;
  const zone = zoneOfSpot(spotId);
  const hasSoil = !crop || beachCrop === (zone?.beach ?? false);
  return !farmState.choice[spotId] && hasSoil && isOffered(key, entry, landOf(zone));
}

function merges(owned: ReadonlySet<string>): Goal[] {
  const payable = findMergeTriples().filter(({ level }) => canGet(mergeCost(level), owned));
  return payable.map(({ type, level, middle }) => {
    const { icon = '', name = '' } = buildingCatalog[type] ?? {};
    return {
      id: `${type} ${level}`,
      title: `Junte 3× ${icon} ${name} ✨`,
      price: 0,
      cost: mergeCost(level),
      place: middle,
      effort: mergeEffort * (1 + farmState.stats.bmerge),
      owned: () => farmState.stats.bmerge,
    };
  });
}
