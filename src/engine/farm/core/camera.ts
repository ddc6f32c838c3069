// The camera follows the farmer from the south, always from the same side, and the sun goes with it.
import { MathUtils } from 'three';
import { pageStorage } from '../../base/storage';
import { rideView, tickRideView } from '../vehicles/rideView';
import { firstPlace } from './ground/places';
import { input } from './input';
import { isNear, type Point } from './math';
import { farmPlayer } from './player';
import { farmKey } from './save/session';
import { farmCamera, sunLight } from './stage';

/** From the farmer to the camera at zoom 1. */
const offset = { x: 2, y: 15, z: 13 };
const portraitFactor = 1.45;
/** What the first picture shows from side to side, in units: the farmer and all of his corn, and cows where there is room. */
const openingWidth = { least: 13.3, part: 25.4, most: 24 };
const openingZooms = { min: 0.75, max: 1.4 };
/**
 * How far down in it he stands, as a part of its height and in pixels, and how far west of him its middle lies: the corn
 * shows below the counters, and beside the buttons of an upright window.
 */
const openingPlaces = { upright: { part: 0.5, least: 335, west: 1.3 }, wide: { part: 0.64, least: 0, west: -1.6 } };
/** How far the player can zoom. */
const zooms = { min: 0.55, max: 1.9 };
/** From here a finger finds everything. Whoever has set out is brought there, in so many seconds. */
const usualZoom = 1.08;
const settingOut = { distance: 2.5, seconds: 5 };
/** What is left of the way to the farmer after a second. */
const lag = 0.02;
const push = { x: 0.5, y: -0.35 };
/** Shadows would crawl with every step if the sun moved with it. */
const sunStep = 4;

/** Long enough to read what is there and to tap on it; whoever has set out is soon followed again. */
const glanceSeconds = { standing: 7, walking: 2 };
/** What the player has a look at in place of the farmer, and for how many more seconds. */
const glance = { x: 0, z: 0, left: 0 };

let opening = { zoom: 1, usual: 1, south: 0, west: 0, x: 0, z: 0, left: 0 };
/** The zoom that was set here last: another one is the player's own. */
let shownZoom = 1;

/** How many times farther than usual the camera stands. */
export function cameraScale(aspect: number, zoom: number): number {
  return (aspect < 1 ? portraitFactor : 1) * zoom;
}

/** How the farm opens in a window of that size: the zoom, and how far south and west of the farmer the camera looks. */
function openingView(width: number, height: number): { zoom: number; south: number; west: number } {
  const aspect = width / height;
  const away = Math.hypot(offset.x, offset.y, offset.z);
  const high = 2 * away * cameraScale(aspect, 1) * Math.tan(MathUtils.degToRad(farmCamera.fov / 2));
  const wide = MathUtils.clamp(openingWidth.part * aspect, openingWidth.least, openingWidth.most);
  const zoom = MathUtils.clamp(wide / (high * aspect), openingZooms.min, openingZooms.max);
  const { part, least, west } = openingPlaces[aspect < 1 ? 'upright' : 'wide'];
  const raised = 0.5 - Math.max(part, least / height);
  return { zoom, south: (raised * high * zoom * away) / offset.y, west };
}

/** The player zooms, and finds his farm like that the next time. */
export function zoomBy(factor: number): void {
  input.zoomLevel = MathUtils.clamp(input.zoomLevel * factor, zooms.min, zooms.max);
  pageStorage.setItem(farmKey('zoom'), String(input.zoomLevel));
}

function storedZoom(): number | undefined {
  const zoom = Number(pageStorage.getItem(farmKey('zoom')));
  return zoom > 0 ? MathUtils.clamp(zoom, zooms.min, zooms.max) : undefined;
}

/** Opens the view in a window of that size: for whoever is new the first picture, for others the usual one. */
export function openView(width: number, height: number): void {
  const view = openingView(width, height);
  const usual = storedZoom() ?? Math.min(view.zoom, usualZoom);
  const { x, z } = farmPlayer.o.position;
  const isNew = x === firstPlace.x && z === firstPlace.z;
  opening = { ...view, usual, x, z, left: isNew ? 1 : 0 };
  input.zoomLevel = shownZoom = isNew ? view.zoom : usual;
}

/** As soon as the farmer has set out the first picture gives way to the usual one, unless the player zooms himself. */
function leaveOpening(dt: number): void {
  const { x, z, left, zoom, usual } = opening;
  if (left === 0 || (left === 1 && isNear(farmPlayer.o.position, { x, z }, settingOut.distance))) return;
  opening.left = Math.max(0, left - dt / settingOut.seconds);
  if (input.zoomLevel !== shownZoom) return;
  input.zoomLevel = shownZoom = usual + (zoom - usual) * MathUtils.smoothstep(opening.left, 0, 1);
}

/** Puts the camera where it belongs, at once. */
export function placeCamera(): void {
  moveCamera(1);
}

/** Shows the player another place for a moment. */
export function glanceAt({ x, z }: Readonly<Point>, seconds = glanceSeconds.standing): void {
  Object.assign(glance, { x, z, left: seconds });
}

/** The camera is pushed a little, and comes back by itself. */
export function pushCamera(): void {
  farmCamera.position.x += push.x;
  farmCamera.position.y += push.y;
}

/** Brings camera and sun after the farmer, at the latest when somebody steers him. */
export function followPlayer(dt: number): void {
  leaveOpening(dt);
  tickRideView(dt);
  const isSteered = farmPlayer.moving && !input.walkTarget;
  if (farmPlayer.moving) glance.left = Math.min(glance.left, isSteered ? 0 : glanceSeconds.walking);
  glance.left = Math.max(0, glance.left - dt);
  moveCamera(1 - lag ** dt);
}

function moveCamera(part: number): void {
  const isGlance = glance.left > 0;
  const { position: farmer } = farmPlayer.o;
  const x = isGlance ? glance.x : farmer.x + rideView.x;
  const z = isGlance ? glance.z : farmer.z + rideView.z;
  const scale = cameraScale(farmCamera.aspect, input.zoomLevel) * rideView.scale;
  const aside = MathUtils.smoothstep(opening.left, 0, 1);
  const { position } = farmCamera;
  position.x += (x - opening.west * aside + offset.x * scale - position.x) * part;
  position.y += (offset.y * scale - position.y) * part;
  position.z += (z + opening.south * aside + offset.z * scale - position.z) * part;
  farmCamera.lookAt(position.x - offset.x * scale, 0, position.z - offset.z * scale);
  farmCamera.updateMatrixWorld();

  const sunX = Math.round(x / sunStep) * sunStep;
  const sunZ = Math.round(z / sunStep) * sunStep;
  sunLight.position.set(sunX - 14, 24, sunZ + 10);
  sunLight.target.position.set(sunX, 0, sunZ);
}
