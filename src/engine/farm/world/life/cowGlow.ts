// The light that golden and rainbow cows throw on the grass: soft discs, all drawn at once. Lamps would cost every thing
// in the world, and each new one a new shader for all.
import {
  AdditiveBlending,
  type BufferAttribute,
  Color,
  Float32BufferAttribute,
  type InstancedMesh,
  Matrix4,
  MeshBasicMaterial,
  RingGeometry,
} from 'three';
import { frameClock } from '../../core/clock';
import { movingInstances, showInstances } from '../models/instances';
import { nightBlend } from '../sky/skyBlend';
import { lightCoats } from './cows';
import { penCows } from './pens';

const colours: Readonly<Record<number, Color | undefined>> = { 2: new Color('#ffa030'), 3: new Color('#b8a8ff') };
const reach = 1.7;
const strength = 0.16;
const height = 0.07;
const places = 32;

const matrix = new Matrix4();
let glows: InstancedMesh | undefined;

/** Lets the shining cows shine by the hour, and puts a disc of light under each in sight. */
export function showCowGlows(): void {
  lightCoats(nightBlend);
  let count = 0;
  for (const { tier, obj } of penCows) {
    const colour = colours[tier];
    if (!colour || !obj.visible || count >= places) continue;
    glows ??= makeGlows();
    const size = reach * (1 + 0.06 * Math.sin(2 * frameClock.time + count));
    matrix.makeScale(size, 1, size).setPosition(obj.position.x, height, obj.position.z);
    glows.setMatrixAt(count, matrix);
    glows.setColorAt(count, colour);
    count++;
  }
  if (!glows) return;
  showInstances(glows, count);
}

function makeGlows(): InstancedMesh {
  const disc = new RingGeometry(0, 1, 20, 6).rotateX(-Math.PI / 2);
  const corners = disc.getAttribute('position') as BufferAttribute;
  const light = new Float32Array(corners.count * 3);
  for (let i = 0; i < corners.count; i++) {
    const away = Math.hypot(corners.getX(i), corners.getZ(i));
    light.fill(strength * (1 - away) ** 2, i * 3, i * 3 + 3);
  }
  disc.setAttribute('color', new Float32BufferAttribute(light, 3));
  const material = new MeshBasicMaterial({
    vertexColors: true,
    blending: AdditiveBlending,
    transparent: true,
    depthWrite: false,
    fog: false,
  });
  return movingInstances(disc, material, places);
}
