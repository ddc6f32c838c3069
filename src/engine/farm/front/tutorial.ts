// The first tasks of a new farmer, one after the other, and the arrow to where each is done.
import { type BufferGeometry, ConeGeometry, Float32BufferAttribute, Mesh, MeshBasicMaterial } from 'three';
import { mergeGeometries } from 'three/examples/jsm/utils/BufferGeometryUtils.js';
import { linesOfFields, mergeGuide } from '../core/building/mergeGuide';
import { paidOn, waitsForMaterials } from '../core/building/padList';
import type { PadSpec } from '../core/building/padRules';
import { pads } from '../core/building/pads';
import { countBuiltOrBuilding } from '../core/catalog/prices';
import { arrivalText } from '../core/crew/hiring';
import { penGate, salesPoint } from '../core/ground/places';
import { nearest, type Point } from '../core/math';
import { isProducerReady } from '../core/production/producerRules';
import { type Producer, producers } from '../core/production/producers';
import { farmState } from '../core/save/state';
import { farmScene } from '../core/stage';
import { obstacles } from '../world/gathering/obstacles';
import { formatSecs } from './format';
import { element, setHtmlIfChanged } from './hud';
import { showToast } from './messages';
import { canPay, currentGoal, goalLine, goalPlace } from './nextGoal';
import { isTaskPlace, setTaskPlace, taskPlace, wayTo } from './taskPlace';

export interface TutorialTask {
  readonly text: string;
  done(): boolean;
  /** Coins. */
  readonly reward: number;
  /** Where to go for it. */
  target(): Readonly<Point> | null;
  /** How much of it is done, and of how much. */
  readonly count?: Count;
  /** When that comes for which there is only to wait, if there is. */
  wait?(): string;
  /** What to do next for it. */
  note?(): string;
}

type Count = readonly [done: () => number, of: number];
/** What is counted is done when all of it is. */
type Goal = Count | (() => boolean);
type More = Pick<TutorialTask, 'count' | 'wait' | 'note'>;
type Row = [text: string, goal: Goal, reward: number, target: () => Readonly<Point> | null, more?: More];

const buildsAsked = 3;
const mergeSteps: More = { count: [() => mergeGuide().standing, 3], note: () => mergeGuide().note };

export const tutorialTasks: readonly TutorialTask[] = (
  [
    ['Colha 4 milhos 🌽', [() => farmState.stats.milho, 4], 50, nearestCorn],
    ['Regue 3 canteiros secos 💧 (passe por cima)', [() => farmState.stats.watered, 3], 60, nearestDryBed],
    ['Venda na feira 🧺', [() => farmState.stats.sold, 4], 80, () => salesPoint],
    ['Construa um galinheiro 🐔 numa marcação', hasHenHouse, 100, () => placeToBuild('galinheiro')],
    ['Contrate um ajudante 👷', () => farmState.helpers >= 1, 120, hirePad, { wait: arrivalText }],
    ['Pegue o leite das vacas 🥛', [() => farmState.stats.leite, 2], 100, () => penGate],
    ['Compre uma vaca 🐄', hasMoreCows, 150, () => nearestPad('cow')],
    ['Junte 3 vacas iguais ✨', () => farmState.stats.merged >= 1, 250, placeToMergeCows, { count: [equalCows, 3] }],
    ['Construa mais 3 coisas 🔨', [furtherBuilds, buildsAsked], 300, placeForMore, { wait: sitesText }],
    ['Tire 2 pedras ou troncos ⛏ (fique perto)', [() => farmState.stats.obs, 2], 150, () => nearestThing(obstacles)],
    ['Libere uma área nova 🌿', () => farmState.zones.length >= 1, 400, () => nearestPad('zone')],
    ['Junte 3 construções iguais em linha ✨', () => farmState.stats.bmerge >= 1, 600, placeToMerge, mergeSteps],
    ['Cresça sua fazenda ⭐', () => false, 0, placeOfGoal],
  ] satisfies Row[]
).map(([text, goal, reward, target, more]: Row) => {
  if (typeof goal === 'function') return { text, done: goal, reward, target, ...more };
  const [done, of] = goal;
  return { text, done: () => done() >= of, reward, target, count: goal, ...more };
});

/** Lines of three equal fields, as last seen. */
let fieldLines = Number.POSITIVE_INFINITY;

/** Floats over the place where the task is done. */
export const taskArrow: Mesh<BufferGeometry, MeshBasicMaterial> = makeArrow();

/** A pyramid on its tip: every other side is darker, so that it doesn't look like a flat triangle. */
function makeArrow(): Mesh<BufferGeometry, MeshBasicMaterial> {
  const pyramid = new ConeGeometry(0.35, 0.8, 4).rotateX(Math.PI).toNonIndexed();
  // A larger one, turned inside out, shows only around the edges.
  const arrow = mergeGeometries([pyramid, pyramid.clone().scale(-1.3, 1.2, 1.3)]);
  const { count } = pyramid.getAttribute('position');
  const shades = Array.from({ length: 2 * count }, (_, corner) => {
    if (corner >= count) return 0.02;
    return Math.floor(corner / 3) % 2 ? 0.62 : 1;
  });
  const colours = shades.flatMap(shade => [shade, shade, shade]);
  arrow.setAttribute('color', new Float32BufferAttribute(colours, 3));
  const mesh = new Mesh(
    arrow,
    new MeshBasicMaterial({ color: '#ffd84a', vertexColors: true, toneMapped: false, fog: false, transparent: true }),
  );
  mesh.visible = false;
  return mesh;
}

/** Only the open goal is left. */
export function isTutorialDone(): boolean {
  return farmState.task >= tutorialTasks.length - 1;
}

export function currentTask(): TutorialTask {
  const task = tutorialTasks[Math.min(farmState.task, tutorialTasks.length - 1)];
  if (!task) throw new Error('The tutorial has no tasks.');
  return task;
}

/** Whether the task has sent the farmer there to buy something. The open goal only proposes. */
export function isAskedFor(place: Readonly<Point>): boolean {
  return !isTutorialDone() && isTaskPlace(place);
}

/** Whether buildings are to be merged, for which the farmer needs more help than an arrow. */
export function asksForMerge(): boolean {
  const task = currentTask();
  return task.target === placeToMerge && !task.done();
}

/** Writes the current task or goal into its line. Gives the place where the farmer gets on with it, if he can just now. */
export function showTask(): Readonly<Point> | null {
  const task = currentTask();
  const goal = isTutorialDone() ? currentGoal() : undefined;
  setHtmlIfChanged(element('task'), goal ? goalLine(goal, task.text) : taskLine(task));
  if (!taskArrow.parent) farmScene.add(taskArrow);
  if (asksForMerge()) tellWhatMerges();
  setTaskPlace(task.target());
  return goal && !canPay(goal) && taskPlace === goal.place ? null : taskPlace;
}

function taskLine({ text, reward, count: [done, of] = [() => 0, 0], wait, note }: TutorialTask): string {
  const waits = wait?.();
  // Right behind a time it would read as one number with it.
  const part = of ? `${waits ? ' ·' : ''} <i>${Math.max(0, Math.min(of, done()))}/${of}</i>` : '';
  const prize = reward ? ` <b>+${reward} 🪙</b>` : '';
  return `${waits || `📋 ${text}`}${part}${prize}${note ? `<small>${note()}</small>` : ''}`;
}

/** Once, and again whenever somebody has built a line of fields for it. */
function tellWhatMerges(): void {
  const lines = linesOfFields();
  farmState.seenHow ??= {};
  if (!farmState.seenHow.juntar) {
    farmState.seenHow.juntar = 1;
    showToast('✨ Dá para juntar 3 galinheiros, 3 casas ou 3 fábricas iguais. Plantações não se juntam 🌽');
  } else if (lines > fieldLines) {
    showToast('🌽 Plantações não se juntam! Faça 3 galinheiros, casas ou fábricas iguais em linha');
  }
  fieldLines = lines;
}

function hasHenHouse(): boolean {
  return countBuiltOrBuilding('galinheiro') > 0;
}

function hasMoreCows(): boolean {
  return farmState.cows.length >= 3 || farmState.stats.merged > 0;
}

/** None while somebody is on his way: the arrow would ask for a second one. */
function hirePad(): Readonly<Point> | null {
  return farmState.hireQ?.length ? null : nearestPad('hire');
}

/** Where it will soon be ripe, when none is yet. */
function nearestCorn(): Producer | null {
  const beds = producers.filter(({ kind }) => kind === 'bed');
  return nearestThing(beds, isProducerReady) ?? nearestThing(beds);
}

function nearestDryBed(): Producer | null {
  return nearestThing(producers, producer => producer.kind === 'bed' && !producer.wet && producer.t < producer.cycle);
}

function placeToMergeCows(): Readonly<Point> | null {
  return nearestPad('merge') ?? nearestPad('cow');
}

/** Of the breed of which there are most. */
function equalCows(): number {
  return Math.max(...farmState.cows.map(breed => farmState.cows.filter(other => other === breed).length));
}

/** Without room for it he needs more land first. */
function placeToMerge(): Readonly<Point> | null {
  return mergeGuide().place ?? nearestPad('zone');
}

function placeOfGoal(): Readonly<Point> | null {
  const goal = currentGoal();
  return goal ? goalPlace(goal) : null;
}

/** The hen house was the first. */
function furtherBuilds(): number {
  return farmState.stats.builds - 1;
}

/** When the last site is done that the task still asks for; nothing while there are too few. */
function sitesText(): string {
  const ends = Object.values(farmState.building).map(({ end }) => end);
  const last = ends.sort((a, b) => a - b)[buildsAsked - furtherBuilds() - 1];
  return last === undefined ? '' : `🔨 Em obra: pronto em ${formatSecs((last - Date.now()) / 1000)}`;
}

function placeForMore(): Readonly<Point> | null {
  return sitesText() ? null : placeToBuild();
}

/** What was begun and can be paid comes first, or he would begin the next thing before this one is done. */
function placeToBuild(key?: string): Readonly<Point> | null {
  const spots = [...pads.values()].map(({ spec }) => spec).filter(({ kind }) => kind === 'spot');
  const isChosen = (spec: PadSpec): boolean => {
    const choice = farmState.choice[spec.id];
    return choice !== undefined && (!key || choice === key) && !waitsForMaterials(spec);
  };
  return (
    nearestThing(spots, spec => isChosen(spec) && paidOn(spec.id) > 0) ??
    nearestThing(spots, isChosen) ??
    nearestThing(spots, ({ id }) => !farmState.choice[id]) ??
    nearestThing(spots)
  );
}

/** What is paid in part comes first. */
function nearestPad(kind: PadSpec['kind']): Readonly<Point> | null {
  const specs = [...pads.values()].map(({ spec }) => spec).filter(spec => spec.kind === kind);
  return nearestThing(specs, ({ id }) => paidOn(id) > 0) ?? nearestThing(specs);
}

function nearestThing<T extends Readonly<Point>>(things: readonly T[], fits?: (thing: T) => boolean): T | null {
  return nearest(things, wayTo, fits) ?? null;
}
