// What lies under the pointer, and where things of the map are on the page.
import { Plane, Raycaster, type Vector2, Vector3 } from 'three';
import { type PagePlace, placeOnPage } from '../../../base/pointer';
import { rpgUiArtUrls } from '../../data/pictures';
import { ground } from '../effects';
import type { GatherNode, RpgGame, RpgLoot, RpgProp, Waypoint } from '../game';
import type { RpgUnit, Spot } from '../unit';
import { canvasBox } from './canvasBox';

/** Pixels to each side of its middle: nothing is harder to hit than this. */
const leastReach = 16;

/** Fingers cover what they mean: for them all is so much larger, and names on the ground by these pixels. */
const fingerReach = 1.4;
const fingerSlack = 8;

/** Shares of a figure's height: its middle above its feet, and how far it reaches from there. */
const body = { middle: 0.4, across: 0.32, up: 0.58 } as const;

/** A name begins so many blocks over a head, and takes these pixels. */
const nameGap = 0.12;
const nameHeight = 30;
const halfLetter = 4;

/** Blocks around a travel point's middle. */
const waypointRadius = 1.2;

const floor = new Plane(new Vector3(0, 1, 0), -ground);
const ray = new Raycaster();
const point = new Vector3();
const shown: PagePlace = { x: 0, y: 0, isAhead: false };

/** The pointer on the page, the pixels of a block there, and how much larger things are for it. */
const pointer = { x: 0, y: 0, block: 1, reach: 1 };

/** In pixels of the page. */
export function screenOf({ host }: RpgGame, x: number, y: number, z: number, place: PagePlace): PagePlace {
  const box = canvasBox(host.dom);
  placeOnPage(host.camera(), box, point.set(x, y, z), place);
  place.x += box.left;
  place.y += box.top;
  return place;
}

/** The place on the ground that shows there; none beside the picture. */
export function groundAt({ control, host }: RpgGame, at: Vector2 = control.mouse): Spot | undefined {
  if (Math.abs(at.x) > 1 || Math.abs(at.y) > 1) return undefined;
  ray.setFromCamera(at, host.camera());
  const hit = ray.ray.intersectPlane(floor, point);
  return hit ? { x: hit.x, z: hit.z } : undefined;
}

/** Once a frame while the game is in sight, and before each click. Hovers at most one thing: the one that a click means. */
export function updatePointer(game: RpgGame): void {
  const { control, phase } = game;
  const before = control.hover;
  control.hover = undefined;
  control.hoverLoot = undefined;
  control.hoverWaypoint = undefined;
  control.hoverNode = undefined;
  control.hoverProp = undefined;
  if (phase === 'play' && control.mouseIn) {
    readPointer(game);
    control.hover = nearest(game, game.units, unitGap) ?? nearest(game, game.npcs, unitGap);
    // Its name shows because it was hovered, and so belongs to it.
    if (!control.hover && before && nameGapOf(game, before) < Infinity) control.hover = before;
    if (!control.hover) hoverThing(game);
  }
  showCursor(game);
}

function hoverThing(game: RpgGame): void {
  const { control } = game;
  control.hoverLoot = nearest(game, game.loot, lootGap);
  if (control.hoverLoot) return;
  control.hoverWaypoint = nearest(game, game.waypoints, waypointGap);
  if (control.hoverWaypoint) return;
  control.hoverNode = nearest(game, game.nodes, nodeGap);
  if (!control.hoverNode) control.hoverProp = nearest(game, game.props, propGap);
}

/** Whether the pointer is at most so many blocks beside a place, and above or below it, as one sees it. */
export function isPointedAt(game: RpgGame, x: number, y: number, z: number, across: number, up: number): boolean {
  readPointer(game);
  return gapTo(game, x, y, z, across, up) < Infinity;
}

function readPointer({ control: { mouse }, host }: RpgGame): void {
  const { height, left, top, width } = canvasBox(host.dom);
  pointer.x = left + ((mouse.x + 1) / 2) * width;
  pointer.y = top + ((1 - mouse.y) / 2) * height;
  pointer.block = height / host.cam.viewH;
  pointer.reach = host.device() === 'touch' ? fingerReach : 1;
}

/** The last one of those that are equally near: it lies on top. */
function nearest<Thing>(
  game: RpgGame,
  things: readonly Thing[],
  gapOf: (game: RpgGame, thing: Thing) => number,
): Thing | undefined {
  let found: Thing | undefined;
  let least = Number.MAX_VALUE;
  for (const thing of things) {
    const gap = gapOf(game, thing);
    if (gap > least) continue;
    least = gap;
    found = thing;
  }
  return found;
}

// How many pixels the pointer is away from the middle of what it may mean; infinitely many when it means something else.

function unitGap(game: RpgGame, unit: RpgUnit): number {
  const { actor, faction, x, z } = unit;
  if (unit.dead || faction === 0 || actor.isHidden) return Infinity;
  const { h } = actor;
  const onBody = gapTo(game, x, ground, z, body.across * h, body.up * h, body.middle * h);
  const isNamed = unit.boss || unit.champion || faction === 2;
  return onBody === Infinity && isNamed ? nameGapOf(game, unit) : onBody;
}

function nameGapOf(game: RpgGame, { actor, dead, name, x, z }: RpgUnit): number {
  if (dead || actor.isHidden) return Infinity;
  const place = screenOf(game, x, ground + actor.h + nameGap, z, shown);
  const dx = Math.abs(pointer.x - place.x);
  const dy = place.y - pointer.y;
  const isOver = place.isAhead && dx < Math.max(leastReach, halfLetter * name.length) && dy > 0 && dy < nameHeight;
  return isOver ? dx + dy + actor.h * pointer.block : Infinity;
}

function lootGap(game: RpgGame, loot: RpgLoot): number {
  const label = game.ui.labelRects.get(loot);
  if (label) {
    const dx = Math.max(0, label.x - pointer.x, pointer.x - label.x - label.w);
    const dy = Math.max(0, label.y - pointer.y, pointer.y - label.y - label.h);
    if (Math.max(dx, dy) <= (pointer.reach > 1 ? fingerSlack : 0)) return dx + dy;
  }
  return gapTo(game, loot.x, 0.8, loot.z, 0.5, 0.45);
}

function waypointGap(game: RpgGame, { x, z }: Waypoint): number {
  const place = screenOf(game, x, ground, z, shown);
  const gap = Math.hypot(pointer.x - place.x, pointer.y - place.y);
  return place.isAhead && gap < waypointRadius * pointer.block ? gap : Infinity;
}

function nodeGap(game: RpgGame, { ready, x, z }: GatherNode): number {
  return ready ? gapTo(game, x, 1, z, 0.6, 0.7) : Infinity;
}

function propGap(game: RpgGame, { isHidden, x, z }: RpgProp): number {
  return isHidden ? Infinity : gapTo(game, x, 1.1, z, 0.8, 1);
}

/** All but the place in blocks of the picture; `above` raises the middle there. */
function gapTo(game: RpgGame, x: number, y: number, z: number, across: number, up: number, above = 0): number {
  const place = screenOf(game, x, y, z, shown);
  const dx = Math.abs(pointer.x - place.x);
  const dy = Math.abs(pointer.y - place.y + above * pointer.block);
  return place.isAhead && dx < reachOf(across) && dy < reachOf(up) ? dx + dy : Infinity;
}

function reachOf(blocks: number): number {
  return pointer.reach * Math.max(leastReach, blocks * pointer.block);
}

/** The game's own pictures, where it has them. */
const cursors = {
  usual: cursorOf('cursor', 'auto', ''),
  attack: cursorOf('cursor_attack', 'crosshair', 'crosshair'),
};

function cursorOf(picture: string, beside: string, without: string): string {
  const url = rpgUiArtUrls[picture];
  return url ? `url("${url}") 2 2, ${beside}` : without;
}

function showCursor({ control, host: { dom } }: RpgGame): void {
  const kind = control.hover?.faction === 1 ? 'attack' : 'usual';
  if (dom.dataset.cursor === kind) return;
  dom.dataset.cursor = kind;
  dom.style.cursor = cursors[kind];
}

/** The page's own, when the game ends. */
export function showUsualCursor(canvas: HTMLCanvasElement): void {
  delete canvas.dataset.cursor;
  canvas.style.cursor = '';
}
