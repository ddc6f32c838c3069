// The camera follows the farmer from the south, always from the same side, and the sun goes with it.
import { MathUtils } from 'three';
import { input } from './input';
import { farmPlayer } from './player';
import { farmCamera, sunLight } from './stage';

/** From the farmer to the camera at zoom 1. */
const offset = { x: 2, y: 15, z: 13 };
const portraitFactor = 1.45;
/**
 * What the first picture shows from side to side, in units: the farmer between the corn and the cows. The lower an
 * upright window, the more of the cows' side lies under the buttons.
 */
const openingWidth = (aspect: number): number => (aspect < 1 ? 9.4 + 10.5 * aspect : 24);
const openingZooms = { min: 0.75, max: 1.4 };
/** What is left of the way to the farmer after a second. */
const lag = 0.02;
/** Shadows would crawl with every step if the sun moved with it. */
const sunStep = 4;

/** How many times farther than usual the camera stands. */
export function cameraScale(aspect: number, zoom: number): number {
  return (aspect < 1 ? portraitFactor : 1) * zoom;
}

/** The zoom at which the farm opens, by the shape of the window. */
export function openingZoom(aspect: number): number {
  const away = Math.hypot(offset.x, offset.y, offset.z) * cameraScale(aspect, 1);
  const width = 2 * away * Math.tan(MathUtils.degToRad(farmCamera.fov / 2)) * aspect;
  return MathUtils.clamp(openingWidth(aspect) / width, openingZooms.min, openingZooms.max);
}

/** Puts the camera where it belongs, at once. */
export function placeCamera(): void {
  moveCamera(1);
}

/** Brings camera and sun after the farmer. */
export function followPlayer(dt: number): void {
  moveCamera(1 - lag ** dt);
}

function moveCamera(part: number): void {
  const { x, z } = farmPlayer.o.position;
  const scale = cameraScale(farmCamera.aspect, input.zoomLevel);
  const { position } = farmCamera;
  position.x += (x + offset.x * scale - position.x) * part;
  position.y += (offset.y * scale - position.y) * part;
  position.z += (z + offset.z * scale - position.z) * part;
  farmCamera.lookAt(position.x - offset.x * scale, 0, position.z - offset.z * scale);
  farmCamera.updateMatrixWorld();

  const sunX = Math.round(x / sunStep) * sunStep;
  const sunZ = Math.round(z / sunStep) * sunStep;
  sunLight.position.set(sunX - 14, 24, sunZ + 10);
  sunLight.target.position.set(sunX, 0, sunZ);
}
