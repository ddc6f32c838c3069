// A newcomer to the farm: reads the task line, follows the arrow, and touches nothing but the page.
import type { Page } from 'playwright-core';
import type { PerspectiveCamera } from 'three';
import type { Pad } from '../src/engine/farm/core/build/pads';
import type { Point } from '../src/engine/farm/core/math';
import type { FarmPlayer } from '../src/engine/farm/core/player';
import type { Producer } from '../src/engine/farm/core/production/producers';
import type { FarmState } from '../src/engine/farm/core/state';
import type { Obstacle } from '../src/engine/farm/world/gathering/obstacles';
import type { FastClock } from './fastClock';

export interface Farmer {
  readonly page: Page;
  readonly clock: FastClock;
  /** He walks by keys while his way is free, and else by clicks; without keys he taps on the ground. */
  readonly hasKeys: boolean;
}

/** What the farm's page hands out. The farmer only looks: he sees as much on the screen. */
interface Farm {
  readonly S: FarmState;
  readonly me: FarmPlayer;
  readonly cam: PerspectiveCamera;
  readonly pads: ReadonlyMap<string, Pad>;
  readonly prods: readonly Producer[];
  readonly obstacles: readonly Obstacle[];
}

interface Place extends Point {
  /** How near he has to come. */
  readonly reach: number;
}

interface PadSeen extends Place {
  /** Coins that it still asks for. */
  readonly rest: number;
  readonly label: string;
  /** Somebody has chosen what to build here. */
  readonly isChosen: boolean;
}

interface Sight {
  /** Minutes of the farm's time. */
  readonly time: number;
  readonly task: number;
  readonly coins: number;
  readonly bag: number;
  readonly isBagFull: boolean;
  readonly me: Point;
  readonly arrow: Place | null;
  readonly pads: readonly PadSeen[];
  /** Where something can be harvested or emptied, and where a bed is dry. */
  readonly ripe: readonly Place[];
  readonly dry: readonly Place[];
  readonly obstacles: readonly Place[];
}

type Doing = (farmer: Farmer, sight: Sight) => Promise<void>;

const market: Place = { x: 3.4, z: 2.6, reach: 1.2 };
/** Units a second. */
const walkSpeed = 5.5;
/** Minutes until he gives up a task. */
const patience = 15;

/** What he does for each task, again and again until it is done. */
const doings: readonly Doing[] = [
  followArrow,
  followArrow,
  sell,
  buildHenHouse,
  payAtArrow,
  followArrow,
  payAtArrow,
  payAtArrow,
  buildHenHouse,
  gather,
  payAtArrow,
  mergeHenHouses,
];

/** Plays until the task is done; gives the minutes that it took him. */
export async function doTask(farmer: Farmer, task: number): Promise<number> {
  const begin = await look(farmer);
  for (let sight = begin; sight.task <= task; sight = await look(farmer)) {
    if (sight.time - begin.time > patience) throw new Error(await complaint(farmer, sight));
    await doings[task]?.(farmer, sight);
  }
  return (await look(farmer)).time - begin.time;
}

async function complaint({ page }: Farmer, { me, coins, bag }: Sight): Promise<string> {
  const [task, toast] = await Promise.all(['#task', '#toast'].map(line => page.textContent(line)));
  const place = `${me.x.toFixed(1)}, ${me.z.toFixed(1)}`;
  return `Stuck at "${task}": he stands at ${place} with ${coins} coins and ${bag} goods. Last he was told: "${toast}"`;
}

function look({ page }: Farmer): Promise<Sight> {
  return page.evaluate(() => {
    const { S, me, pads, prods, obstacles } = (window as unknown as { __dbg: Farm }).__dbg;
    const place = ({ x, z }: Point, reach = 0.8): Place => ({ x, z, reach });
    const arrow = me.o.parent?.getObjectByName('task arrow');
    const ripe = prods.filter(producer => {
      if (producer.kind === 'cofre') return producer.coins >= 60;
      return producer.kind !== 'proc' && producer.t >= producer.cycle;
    });
    return {
      time: Date.now() / 60_000,
      task: S.task,
      coins: S.coins,
      bag: me.bag.length,
      isBagFull: me.bag.length >= me.cap(),
      me: place(me.o.position),
      arrow: arrow?.visible ? place(arrow.position) : null,
      pads: [...pads.values()].map(({ P, el }) => ({
        ...place(P),
        rest: (P.kind === 'spot' ? (S.choiceP[P.id] ?? 0) : P.price) - (S.paid[P.id] ?? 0),
        label: el.textContent ?? '',
        isChosen: P.id in S.choice,
      })),
      ripe: ripe.map(producer => place(producer, producer.kind === 'bed' ? 0.8 : 2.5)),
      dry: prods.filter(producer => producer.kind === 'bed' && !producer.wet).map(producer => place(producer)),
      obstacles: obstacles.map(obstacle => place(obstacle, 1.4)),
    };
  });
}

async function followArrow(farmer: Farmer, sight: Sight): Promise<void> {
  if (sight.arrow) await goTo(farmer, sight.arrow);
  await farmer.clock.run(0.5);
}

async function sell(farmer: Farmer, sight: Sight): Promise<void> {
  if (sight.bag === 0) return earn(farmer, sight);
  await goTo(farmer, market);
  await farmer.clock.run(1);
}

/** Brings in the harvest, waters what is dry, and sells. */
async function earn(farmer: Farmer, sight: Sight): Promise<void> {
  const place = nearest(sight.ripe, sight.me);
  if (sight.isBagFull || (!place && sight.bag > 0)) return sell(farmer, sight);
  const next = place ?? nearest(sight.dry, sight.me);
  if (next) await goTo(farmer, next);
  await farmer.clock.run(0.5);
}

async function payAtArrow(farmer: Farmer, sight: Sight): Promise<void> {
  // With a full bag the arrow leads to the market.
  if (sight.isBagFull) return sell(farmer, sight);
  const pad = nearest(sight.pads, sight.arrow ?? sight.me);
  if (pad) await pay(farmer, sight, pad);
}

async function pay(farmer: Farmer, sight: Sight, pad: PadSeen): Promise<void> {
  if (pad.rest > sight.coins) return earn(farmer, sight);
  await goTo(farmer, pad);
  await farmer.clock.run(2);
}

/** On the spot that the arrow shows; what is missing for it he earns and gathers. */
async function buildHenHouse(farmer: Farmer, sight: Sight): Promise<void> {
  const { page } = farmer;
  const chosen = sight.pads.find(({ isChosen }) => isChosen);
  if (chosen?.label.includes('falta')) return gather(farmer, sight);
  if (chosen) return pay(farmer, sight, chosen);
  await payAtArrow(farmer, sight);
  if (!(await page.isVisible('#pick'))) return;
  await page.click('#cats [data-c=animal]');
  await page.click('#opts [data-k=galinheiro]');
}

async function gather(farmer: Farmer, sight: Sight): Promise<void> {
  const obstacle = nearest(sight.obstacles, sight.me);
  if (obstacle) await goTo(farmer, obstacle);
  await farmer.clock.run(1);
}

async function mergeHenHouses(farmer: Farmer, sight: Sight): Promise<void> {
  const offer = farmer.page.locator('.mbub').first();
  if (!sight.arrow) return buildHenHouse(farmer, sight);
  await goTo(farmer, sight.arrow);
  if ((await offer.getAttribute('class'))?.includes('poor')) return gather(farmer, sight);
  await offer.click();
  await farmer.clock.run(1);
}

function nearest<T extends Point>(things: readonly T[], from: Point): T | undefined {
  const away = ({ x, z }: Point): number => Math.hypot(x - from.x, z - from.z);
  return things.toSorted((a, b) => away(a) - away(b))[0];
}

/** Walks there; gives up when he gets no nearer. */
async function goTo(farmer: Farmer, place: Place): Promise<void> {
  let left = await distanceTo(farmer, place);
  for (let misses = 0; left > place.reach && misses < 5; misses++) {
    if (!farmer.hasKeys || misses > 0 || !(await holdKeys(farmer, place))) await tapGround(farmer, place, misses);
    const before = left;
    left = await distanceTo(farmer, place);
    if (left < before - 0.3) misses = -1;
  }
}

async function distanceTo(farmer: Farmer, place: Point): Promise<number> {
  const { x, z } = await whereAmI(farmer);
  return Math.hypot(place.x - x, place.z - z);
}

function whereAmI({ page }: Farmer): Promise<Point & { readonly isMoving: boolean }> {
  return page.evaluate(() => {
    const { o, moving: isMoving } = (window as unknown as { __dbg: Farm }).__dbg.me;
    return { x: o.position.x, z: o.position.z, isMoving };
  });
}

/** Walks straight to the place; false when something is in the way. */
async function holdKeys(farmer: Farmer, place: Point): Promise<boolean> {
  const { page, clock } = farmer;
  const { x, z } = await whereAmI(farmer);
  const dx = place.x - x;
  const dz = place.z - z;
  const keys: string[] = [];
  if (Math.abs(dx) > 0.3) keys.push(dx > 0 ? 'KeyD' : 'KeyA');
  if (Math.abs(dz) > 0.3) keys.push(dz > 0 ? 'KeyS' : 'KeyW');
  const length = keys.length > 1 ? Math.min(Math.abs(dx), Math.abs(dz)) * Math.SQRT2 : Math.hypot(dx, dz);
  for (const key of keys) await page.keyboard.down(key);
  await clock.run(length / walkSpeed);
  for (const key of keys) await page.keyboard.up(key);
  return (await distanceTo(farmer, { x, z })) > length / 2;
}

/** Taps on the place, or as far toward it as he sees the ground, and nearer to himself the more taps went wrong. */
async function tapGround(farmer: Farmer, place: Point, misses: number): Promise<void> {
  const { page, clock, hasKeys } = farmer;
  const goal = await page.evaluate(
    ({ x, z, misses }) => {
      const { cam, me } = (window as unknown as { __dbg: Farm }).__dbg;
      const { position } = me.o;
      for (let part = 1 - 0.15 * misses; part > 0; part -= 0.05) {
        const point = position.clone().lerp({ x, y: 0, z }, part);
        const away = point.distanceTo(position);
        point.project(cam);
        const pixel = { x: ((point.x + 1) / 2) * innerWidth, y: ((1 - point.y) / 2) * innerHeight };
        if (document.elementFromPoint(pixel.x, pixel.y) instanceof HTMLCanvasElement) return { ...pixel, away };
      }
      return null;
    },
    { ...place, misses },
  );
  if (process.env.TRACE) console.log('tap', JSON.stringify(place), misses, JSON.stringify(goal), JSON.stringify(await whereAmI(farmer)), (await page.textContent('#toast'))?.slice(0, 40));
  // A panel that a tap has opened covers the farm.
  if (!goal) return page.click('.wpanel.on .x');
  const { x, y, away } = goal;
  await (hasKeys ? page.mouse.click(x, y) : page.touchscreen.tap(x, y));
  await clock.run(away / walkSpeed + 0.2);
  while ((await whereAmI(farmer)).isMoving) await clock.run(0.5);
}
