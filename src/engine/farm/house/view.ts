// How the player looks into the room: all of it between the bars of the page, or nearer, by wheel and fingers.
import { MathUtils, Vector3 } from 'three';
import { element } from '../front/hud';
import { roomHalf } from './homeRules';
import { houseCamera } from './room';

interface Spot {
  x: number;
  y: number;
}

const wallHeight = 1.75;
const border = 8;
const nearest = 3;

/** What the player has changed: how much nearer, and how far aside in pixels. */
const look = { zoom: 1, x: 0, y: 0 };
/** The part of the window that the page leaves free, in pixels. */
const free = { x: 0, y: 0, w: 1, h: 1 };
const fingers = new Map<number, Spot>();
const corner = new Vector3();
let isAimed = false;

/** Finds out where the page leaves room: at the entry, and when the window changes. */
export function measureFreeView(): void {
  const bar = element('homeBar').getBoundingClientRect();
  const catalog = element('homeCat').getBoundingClientRect();
  const isAside = catalog.height > innerHeight / 2;
  const right = isAside ? catalog.left : innerWidth;
  const bottom = isAside || catalog.height === 0 ? innerHeight : catalog.top;
  const top = isAside ? 0 : bar.bottom;
  Object.assign(free, { x: border, y: top + border, w: right - 2 * border, h: bottom - top - 2 * border });
  Object.assign(look, { zoom: 1, x: 0, y: 0 });
  fingers.clear();
  element('homeUI').style.setProperty('--free-bottom', `${bottom}px`);
  isAimed = false;
}

export function aimHouseCamera(): void {
  if (isAimed) return;
  isAimed = true;
  const aspect = innerWidth / innerHeight;
  // An upright window looks from farther away.
  const away = aspect < 1 ? 1.75 : 1;
  houseCamera.aspect = aspect;
  houseCamera.position.set(5.2 * away, 7.2 * away, 7.2 * away);
  houseCamera.lookAt(0, 0.3, 0);
  houseCamera.updateMatrixWorld();
  const { zoom, x, y } = shift();
  houseCamera.zoom = zoom;
  houseCamera.setViewOffset(innerWidth, innerHeight, -x, -y, innerWidth, innerHeight);
}

/** By how much the picture is enlarged round the window's middle, and then moved. */
function shift(): Spot & { zoom: number } {
  houseCamera.zoom = 1;
  houseCamera.clearViewOffset();
  let [left, right, top, bottom] = [innerWidth, 0, innerHeight, 0];
  for (let i = 0; i < 8; i++) {
    corner.set(i & 1 ? roomHalf : -roomHalf, i & 2 ? wallHeight : 0, i & 4 ? roomHalf : -roomHalf);
    // The open corner has no walls.
    if (i === 7) continue;
    corner.project(houseCamera);
    const [x, y] = [((corner.x + 1) / 2) * innerWidth, ((1 - corner.y) / 2) * innerHeight];
    [left, right, top, bottom] = [Math.min(left, x), Math.max(right, x), Math.min(top, y), Math.max(bottom, y)];
  }
  const zoom = look.zoom * Math.min(free.w / (right - left), free.h / (bottom - top));
  const place = (from: number, to: number, window: number): number =>
    window / 2 + ((from + to) / 2 - window / 2) * zoom;
  look.x = stay(look.x, (right - left) * zoom - free.w);
  look.y = stay(look.y, (bottom - top) * zoom - free.h);
  return {
    zoom,
    x: free.x + free.w / 2 + look.x - place(left, right, innerWidth),
    y: free.y + free.h / 2 + look.y - place(top, bottom, innerHeight),
  };
}

/** Nobody moves the room out of the picture. */
function stay(aside: number, hidden: number): number {
  const most = Math.max(0, hidden / 2 + border);
  return look.zoom === 1 ? 0 : MathUtils.clamp(aside, -most, most);
}

/** Nearer or farther, so that what is under the point stays there. */
export function zoomHouse(factor: number, x: number, y: number): void {
  const before = look.zoom;
  look.zoom = MathUtils.clamp(before * factor, 1, nearest);
  const part = look.zoom / before;
  const middle = { x: free.x + free.w / 2, y: free.y + free.h / 2 };
  look.x = (x - middle.x) * (1 - part) + look.x * part;
  look.y = (y - middle.y) * (1 - part) + look.y * part;
  isAimed = false;
}

export function pressView({ pointerId, clientX: x, clientY: y }: PointerEvent): void {
  fingers.set(pointerId, { x, y });
}

/** Two fingers bring the room nearer; one moves it, unless it holds something. True when the view has followed. */
export function dragView({ pointerId, clientX: x, clientY: y }: PointerEvent, isHolding: boolean): boolean {
  const finger = fingers.get(pointerId);
  if (!finger) return false;
  const [other] = [...fingers].flatMap(([id, spot]) => (id === pointerId ? [] : [spot]));
  if (other) {
    const before = Math.hypot(finger.x - other.x, finger.y - other.y);
    const now = Math.hypot(x - other.x, y - other.y);
    if (before > 0) zoomHouse(now / before, (x + other.x) / 2, (y + other.y) / 2);
  } else if (isHolding) return false;
  else {
    look.x += x - finger.x;
    look.y += y - finger.y;
    isAimed = false;
  }
  Object.assign(finger, { x, y });
  return true;
}

export function releaseView({ pointerId }: PointerEvent): void {
  fingers.delete(pointerId);
}
