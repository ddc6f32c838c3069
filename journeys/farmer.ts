// A newcomer to the farm: he reads the task line, follows the arrow, and touches nothing but the page.
import type { Pad } from '@farm/core/building/pads';
import type { FarmHelper } from '@farm/core/crew/helpers';
import { salesPoint } from '@farm/core/ground/places';
import type { Point } from '@farm/core/math';
import type { FarmPlayer } from '@farm/core/player';
import type { Producer } from '@farm/core/production/producers';
import type { FarmState } from '@farm/core/save/state';
import type { Obstacle } from '@farm/world/gathering/obstacles';
import type { Page } from 'playwright-core';
import type { Mesh, PerspectiveCamera } from 'three';
import type { FastClock } from './fastClock';

export interface Farmer {
  readonly page: Page;
  readonly clock: FastClock;
  /** He walks by keys, and clicks where something is in the way; without keys he taps. */
  readonly hasKeys: boolean;
}

/** What the running farm shows of itself. The farmer only looks at it, as he would at the screen. */
export interface Farm {
  readonly S: FarmState;
  readonly me: FarmPlayer;
  readonly cam: PerspectiveCamera;
  readonly pads: ReadonlyMap<string, Pad>;
  readonly prods: readonly Producer[];
  readonly obstacles: readonly Obstacle[];
  readonly taskArrow: Mesh;
  readonly helpers: readonly FarmHelper[];
}

interface Place extends Point {
  /** How near he has to come. */
  readonly reach: number;
}

export type Sight = Awaited<ReturnType<typeof look>>;

type PadSeen = Sight['pads'][number];

type Step = (farmer: Farmer, sight: Sight) => Promise<void>;

const market: Place = { ...salesPoint, reach: 1.2 };
/** Units a second. */
const walkSpeed = 5.5;
/** Minutes until he gives a task up. */
const patience = 6;

/** What a pad or the task line says then; of coins it names the number first. */
const lacksMaterials = /faltam? \D/;

/** What he does for each task, again and again until it is done. */
const steps: readonly Step[] = [
  followArrow,
  followArrow,
  sell,
  build,
  payAtArrow,
  followArrow,
  payAtArrow,
  payAtArrow,
  build,
  gather,
  payAtArrow,
  merge,
  grow,
];

/** Does one task after the other until he sees what he plays for. */
export async function play(farmer: Farmer, until: (sight: Sight) => boolean): Promise<void> {
  let sight = await look(farmer);
  let begin = sight;
  while (!until(sight)) {
    if (sight.task > begin.task || sight.goal !== begin.goal) begin = sight;
    if (sight.time - begin.time > patience) throw new Error(await complaint(farmer, sight));
    await steps[sight.task]?.(farmer, sight);
    sight = await look(farmer);
  }
}

async function complaint({ page }: Farmer, { me, coins, bag }: Sight): Promise<string> {
  const [task, toast] = await Promise.all(['#task', '#toast'].map(line => page.textContent(line)));
  const place = `${me.x.toFixed(1)}, ${me.z.toFixed(1)}`;
  return `Stuck at "${task}": he stands at ${place} with ${coins} coins and ${bag} goods, and was told "${toast}"`;
}

/** What he sees on the screen. */
async function look({ page }: Farmer) {
  return page.evaluate(() => {
    const { S, me, pads, prods, obstacles, taskArrow } = (window as unknown as { __dbg: Farm }).__dbg;
    const place = ({ x, z }: Point, reach: number): Place => ({ x, z, reach });
    const isRipe = (thing: Producer): boolean => {
      return thing.kind === 'cofre' ? thing.coins >= 60 : thing.kind !== 'proc' && thing.t >= thing.cycle;
    };
    const types = [...Object.values(S.built), ...Object.values(S.building).map(({ type }) => type)];
    return {
      /** How many are done, what comes after the last, and what the page says of it. */
      task: S.task,
      goal: S.goal,
      line: document.getElementById('task')?.textContent ?? '',
      /** Minutes. */
      time: Date.now() / 60_000,
      coins: S.coins,
      bag: me.bag.length,
      isBagFull: me.bag.length >= me.cap(),
      me: place(me.o.position, 0),
      arrow: taskArrow.visible ? place(taskArrow.position, 0.8) : null,
      pads: [...pads.values()].map(({ spec, label }) => ({
        ...place(spec, 0.8),
        label: label.textContent ?? '',
        /** Coins that it still asks for. */
        rest: (spec.kind === 'spot' ? (S.choiceP[spec.id] ?? 0) : spec.price) - (S.paid[spec.id] ?? 0),
        /** He has chosen what to build here. */
        isChosen: spec.id in S.choice,
      })),
      ripe: prods.filter(isRipe).map(thing => place(thing, thing.kind === 'bed' || thing.kind === 'cow' ? 0.8 : 2.5)),
      dryBeds: prods.filter(thing => thing.kind === 'bed' && !thing.wet).map(bed => place(bed, 0.8)),
      obstacles: obstacles.map(obstacle => place(obstacle, 1.4)),
      /** The first that is finished. */
      henHouse: prods.filter(({ good }) => good === 'ovo').map(house => place(house, 0))[0],
      /** What stands or is under construction. */
      kinds: types,
      /** How many there are, with those under construction. */
      henHouses: types.filter(type => type === 'galinheiro').length,
    };
  });
}

async function followArrow(farmer: Farmer, { arrow }: Sight): Promise<void> {
  if (arrow) await goTo(farmer, arrow);
  await farmer.clock.run(0.5);
}

async function sell(farmer: Farmer, sight: Sight): Promise<void> {
  if (sight.bag === 0) return earn(farmer, sight);
  await goTo(farmer, market);
  await farmer.clock.run(1);
}

/** Brings in what is ripe, waters what is dry, and sells. */
async function earn(farmer: Farmer, sight: Sight): Promise<void> {
  const ripe = nearest(sight.ripe, sight.me);
  if (sight.isBagFull || (sight.bag > 0 && !ripe)) return sell(farmer, sight);
  const place = ripe ?? nearest(sight.dryBeds, sight.me);
  if (place) await goTo(farmer, place);
  await farmer.clock.run(0.5);
}

async function payAtArrow(farmer: Farmer, sight: Sight): Promise<void> {
  // With a full bag the arrow leads to the market; without an arrow there is only to wait.
  if (sight.isBagFull || !sight.arrow) return earn(farmer, sight);
  await pay(farmer, sight, nearest(sight.pads, sight.arrow));
}

async function pay(farmer: Farmer, sight: Sight, pad: PadSeen | undefined): Promise<void> {
  if (!pad || pad.rest > sight.coins) return earn(farmer, sight);
  await goTo(farmer, pad);
  await farmer.clock.run(2);
}

/** Three hen houses side by side, which can be merged later; then something cheap. */
async function build(farmer: Farmer, sight: Sight): Promise<void> {
  const chosen = sight.pads.find(({ isChosen }) => isChosen);
  if (lacksMaterials.test(chosen?.label ?? '')) return gather(farmer, sight);
  if (chosen) return pay(farmer, sight, chosen);

  const { page } = farmer;
  const free = sight.pads.filter(({ label }) => label.startsWith('＋'));
  await pay(farmer, sight, nearest(free, sight.henHouse ?? sight.arrow ?? sight.me));
  if (!(await page.isVisible('#pick'))) return;
  await waitForMenu(page);
  const [tab, card] = sight.henHouses < 3 ? ['animal', 'galinheiro'] : ['plant', 'milho'];
  await press(farmer, `#cats [data-c=${tab}]`);
  await press(farmer, `#opts [data-k=${card}]`);
}

/** While it slides in, a finger meant for a tab would choose the card below it. */
async function waitForMenu(page: Page): Promise<void> {
  await page
    .locator('#pick')
    .evaluate(sheet => Promise.all(sheet.getAnimations({ subtree: true }).map(({ finished }) => finished)));
}

/** The open goal: he clears away what the arrow shows, earns what it costs, and builds what the menu marks. */
async function grow(farmer: Farmer, sight: Sight): Promise<void> {
  const { page, clock } = farmer;
  const { arrow, pads, line } = sight;
  // A tap that missed its aim has sent him home, or asks what to build.
  for (const way of ['#homeExit', '#pickX']) if (await page.isVisible(way)) await press(farmer, way);
  if (!arrow) return earn(farmer, sight);
  const pad = pads.find(({ x, z }) => Math.hypot(x - arrow.x, z - arrow.z) < 0.5);
  // With a full bag it leads to whoever takes some of it.
  const gathers = lacksMaterials.test(line) && !sight.isBagFull;
  if (gathers || !pad) {
    await goTo(farmer, { ...arrow, reach: gathers ? 1.4 : 0.6 });
    return clock.run(1);
  }
  await goTo(farmer, pad);
  await tapGround(farmer, pad, 0);
  // What takes most of his coins is asked once more.
  if (await page.isVisible('#askYes')) await press(farmer, '#askYes');
  if (!(await page.isVisible('#pick'))) return;
  await waitForMenu(page);
  await press(farmer, (await page.isVisible('#opts .wanted')) ? '#opts .wanted' : '#pickX');
}

async function gather(farmer: Farmer, sight: Sight): Promise<void> {
  const obstacle = nearest(sight.obstacles, sight.me);
  if (obstacle) await goTo(farmer, obstacle);
  await farmer.clock.run(1);
}

/** The task line says what is missing; without an offer there is still to build. */
async function merge(farmer: Farmer, sight: Sight): Promise<void> {
  if (lacksMaterials.test((await farmer.page.textContent('#task')) ?? '')) return gather(farmer, sight);
  if (sight.arrow) await goTo(farmer, { ...sight.arrow, reach: 3 });
  if (!(await farmer.page.isVisible('.mbub'))) return build(farmer, sight);
  await press(farmer, '.mbub');
  await farmer.clock.run(0.5);
}

function nearest<Thing extends Point>(things: readonly Thing[], from: Point): Thing | undefined {
  const away = ({ x, z }: Point): number => Math.hypot(x - from.x, z - from.z);
  return things.toSorted((a, b) => away(a) - away(b))[0];
}

/** Walks there; gives up when he gets no nearer. */
async function goTo(farmer: Farmer, place: Place): Promise<void> {
  let left = await distanceTo(farmer, place);
  for (let misses = 0; left > place.reach && misses < 5; misses++) {
    if (!farmer.hasKeys || misses > 0) await tapGround(farmer, place, misses);
    else await holdKeys(farmer, place);
    const before = left;
    left = await distanceTo(farmer, place);
    if (left < before - 0.3) misses = -1;
  }
}

async function distanceTo(farmer: Farmer, { x, z }: Point): Promise<number> {
  const me = await whereAmI(farmer);
  return Math.hypot(x - me.x, z - me.z);
}

function whereAmI({ page }: Farmer): Promise<Point & { readonly isMoving: boolean }> {
  return page.evaluate(() => {
    const { o, moving } = (window as unknown as { __dbg: Farm }).__dbg.me;
    return { x: o.position.x, z: o.position.z, isMoving: moving };
  });
}

/** Walks toward the place, straight or aslant, until he would leave the way. */
async function holdKeys(farmer: Farmer, place: Point): Promise<void> {
  const { page, clock } = farmer;
  const me = await whereAmI(farmer);
  const right = place.x - me.x;
  const down = place.z - me.z;
  const keys = [
    ...(Math.abs(right) > 0.3 ? [right > 0 ? 'KeyD' : 'KeyA'] : []),
    ...(Math.abs(down) > 0.3 ? [down > 0 ? 'KeyS' : 'KeyW'] : []),
  ];
  const length = keys.length > 1 ? Math.min(Math.abs(right), Math.abs(down)) * Math.SQRT2 : Math.hypot(right, down);
  for (const key of keys) await page.keyboard.down(key);
  await clock.run(length / walkSpeed);
  for (const key of keys) await page.keyboard.up(key);
}

/** Taps on the place, or as far toward it as he sees the ground; nearer to himself the more taps went wrong. */
async function tapGround(farmer: Farmer, place: Point, misses: number): Promise<void> {
  const { page, clock, hasKeys } = farmer;
  const spot = await page.evaluate(
    ({ x, z, misses }) => {
      const { cam, me } = (window as unknown as { __dbg: Farm }).__dbg;
      const { position } = me.o;
      const isGround = (x: number, y: number): boolean => document.elementFromPoint(x, y) instanceof HTMLCanvasElement;
      for (let part = 1 - 0.15 * misses; part > 0; part -= 0.05) {
        const point = position.clone().lerp({ x, y: 0, z }, part);
        const away = point.distanceTo(position);
        point.project(cam);
        const left = ((point.x + 1) / 2) * innerWidth;
        const top = ((1 - point.y) / 2) * innerHeight;
        if (isGround(left, top)) return { left, top, away };
      }
      return null;
    },
    { ...place, misses },
  );
  // A tap that missed its aim has opened a panel over the farm.
  if (!spot) {
    if (await page.isVisible('.wpanel.on')) await press(farmer, '.wpanel.on :is(.x, #askNo)');
    return;
  }
  await (hasKeys ? page.mouse.click(spot.left, spot.top) : page.touchscreen.tap(spot.left, spot.top));
  await clock.run(spot.away / walkSpeed + 0.2);
  for (let waits = 0; waits < 20 && (await whereAmI(farmer)).isMoving; waits++) await clock.run(0.5);
}

async function press({ page, hasKeys }: Farmer, button: string): Promise<void> {
  const found = page.locator(button).first();
  // Some never stand still.
  await (hasKeys ? found.click({ force: true }) : found.tap({ force: true }));
}
