// The hired hands: who they are, and where they live.
import type { Group } from 'three';
import { element } from '../../front/hud';
import { addLabel } from '../../front/labels';
import type { Obstacle } from '../../world/gathering/obstacles';
import { changeFigure, type FarmCharacter, makeCharacter, makeNpc, makeNpcFigure } from '../../world/life/characters';
import { hasArtModel } from '../../world/models/artModels';
import { defaultSkin } from '../characterSkins';
import { groundVersion } from '../ground/footprints';
import { houseOf } from '../ground/houses';
import { houseFront } from '../ground/places';
import type { Walker } from '../ground/walking';
import type { Point } from '../math';
import type { Carrier } from '../production/carrier';
import { farmState } from '../save/state';
import type { HelperTask } from './tasks';

export interface FarmHelper extends FarmCharacter, Walker, Carrier {
  o: Group;
  stack: Group;
  /** The name of his model. */
  look: string;
  /** The sign over his head. */
  tag: HTMLElement;
  task: HelperTask | null;
  /** The place or the obstacle that he works at just now. */
  working: false | Point | Obstacle;
  /** What `working` points to while it is a place. */
  workplace: Point;
  /** On his day off. */
  paused: boolean;
  /** On the way home to eat and drink, or there. */
  rest: boolean;
  /** Energy, 0 to 100. */
  energy: number;
  /** Seconds until he looks for work again. */
  untilChoice: number;
  /** Seconds left of his nap at night. */
  napLeft: number;
  /** He has had his nap in this night. */
  napDone: boolean;
  /** Hidden in his house. */
  inside: boolean;
  /** On a boat trip. */
  aboard: boolean;
  /** The spot of the machine that he drives. */
  machine: string | null;
  /** What he can still take from a horde, and for how many seconds he is hurt. */
  hp: number;
  hurtLeft: number;
}

/** The place in front of a helper's house. */
export interface Home extends Point {
  /** Where he waits for work. */
  idle: Point;
}

export const fullHealth = 60;
/** Below this energy one sees it. */
export const tired = 35;
const bagPlaces = 4;
const looks = ['bi_farmer', 'bi_rancher', 'bi_milkmaid', 'bi_shepherd', 'bi_beekeeper'];
/** Comes in place of whom one would take for the farmer. */
const otherLook = 'bi_gardener';
/** What they are where a build lacks those models. */
const skins = ['a', 'b', 'c'] as const;
const hats = ['#3a8ad9', '#d94a8a', '#5ad06a'];
const names = [
  'Ana',
  'Beto',
  'Caio',
  'Duda',
  'Edu',
  'Fê',
  'Gabi',
  'Hugo',
  'Iara',
  'Fidalim',
  'Kika',
  'Léo',
  'Mari',
  'Nico',
  'Olga',
  'Pedro',
];
const colours = ['#ffd84a', '#4ad8ff', '#ff6ad8', '#6aff6a', '#ff8a3a', '#b86aff', '#ffffff', '#ff4a4a'];

/** In the order of hiring: the place in this list is who somebody is. */
export const helpers: FarmHelper[] = [];

/** The helper who waits for an order, chosen by a tap. */
export let selectedHelper: FarmHelper | null = null;

/** As far as somebody has asked since the ground last changed. */
const homes: Home[] = [];
let homesVersion = -1;

/** He stays chosen until he has his order or is let go. The page shows who it is: he may walk out of sight. */
export function selectHelper(helper: FarmHelper | null): void {
  selectedHelper = helper;
  element('orderBar').style.display = helper ? 'flex' : 'none';
  if (!helper) return;
  const name = helperName(helpers.indexOf(helper));
  element('orderBarT').innerHTML = `👷 ${name} espera a sua ordem<small>toque no que há para fazer · ✕ cancela</small>`;
}

/** Sends the next helper of the list out of his house. */
export function addHelper(): void {
  const index = helpers.length;
  const look = helperLook(index);
  const own: Omit<FarmHelper, keyof FarmCharacter> = {
    look,
    cap: () => bagPlaces,
    tag: addLabel('htag'),
    task: null,
    working: false,
    workplace: { x: 0, z: 0 },
    paused: false,
    rest: false,
    energy: 100,
    // Never all of them look for work in the same frame.
    untilChoice: (index % 10) * 0.05,
    napLeft: 0,
    napDone: false,
    inside: false,
    aboard: false,
    machine: null,
    hp: fullHealth,
    hurtLeft: 0,
  };
  const character = hasArtModel(look) ? makeNpc(look) : makeCharacter(skins[index % 3] ?? 'a', hats[index % 3]);
  const helper = Object.assign(character, own);
  helpers.push(helper);
  const home = homeOf(helper, index);
  helper.o.position.set(home.x + sideOf(index) * 0.6, 0, home.z + 0.4);
}

/** The model of a helper: each another than the last, and none like the farmer. */
function helperLook(index: number): string {
  const look = looks[index % looks.length] ?? otherLook;
  const { char = defaultSkin } = farmState;
  return look === char || (look === looks[0] && char === defaultSkin) ? otherLook : look;
}

/** The farmer has changed his clothes: whoever looks like him now changes, too. */
export function dressHelpers(): void {
  helpers.forEach((helper, index) => {
    const look = helperLook(index);
    if (helper.look === look || !hasArtModel(look)) return;
    helper.look = look;
    changeFigure(helper, makeNpcFigure(look));
  });
}

export function helperName(index: number): string {
  const round = Math.floor(index / names.length);
  return `${names[index % names.length]}${round > 0 ? ` ${round + 1}` : ''}`;
}

/** His day off has done its work: from now on only the player's word is missing. */
export function isRested({ paused, energy }: FarmHelper): boolean {
  return paused && energy === 100;
}

export function helperColour(helper: FarmHelper): string {
  return colours[helpers.indexOf(helper) % colours.length] ?? '#ffffff';
}

/** He neither rests nor sails nor drives. */
export function isAtHand({ rest, napLeft, paused, inside, aboard, machine }: FarmHelper): boolean {
  return !(rest || napLeft > 0 || paused || inside || aboard || machine);
}

/** −1, 0 or 1: at a common place the helpers stand side by side. */
export function sideOf(index: number): number {
  return (index % 3) - 1;
}

/** Where the helper lives, and where he waits for work. */
export function homeOf(helper: FarmHelper, index: number): Readonly<Home> {
  if (homesVersion !== groundVersion) {
    homesVersion = groundVersion;
    homes.length = 0;
  }
  const known = homes[index];
  if (known) return known;
  const home = makeHome(helperHomeDoor(helper), index);
  homes[index] = home;
  return home;
}

/** Those who would wait on the same place stand in a row, away from the house. */
function makeHome({ x, z }: Point, index: number): Home {
  let row = 0;
  homes.forEach((home, other) => {
    if (home.x === x && home.z === z && sideOf(other) === sideOf(index)) row++;
  });
  const away = z > 0 ? -0.6 : 0.6;
  return { x, z, idle: { x: x + sideOf(index) * 0.6, z: z + 0.5 + row * away } };
}

/** In front of the house where the helper lives: the houses fill up in turn, a helper each. */
function helperHomeDoor(helper: FarmHelper): Point {
  return houseFront(houseOf(helpers.indexOf(helper)));
}
