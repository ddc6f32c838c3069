// The soft shade under people and animals: it goes with them, all of it drawn at once.
import {
  Box3,
  type BufferAttribute,
  DoubleSide,
  DynamicDrawUsage,
  InstancedBufferAttribute,
  type InstancedBufferGeometry,
  type Mesh,
  type Object3D,
  PlaneGeometry,
  Vector3,
} from 'three';
import { helpers } from '../../core/crew/helpers';
import { isInView } from '../../core/culling';
import { farmPlayer } from '../../core/player';
import { farmRenderer } from '../../core/stage';
import { type Foe, hordeCritters, zombies } from '../../defence/foes';
import { soldiers } from '../../defence/soldierList';
import { cleaners } from '../../town/cleanerList';
import { residents } from '../../town/residentList';
import { visitors } from '../../town/visitorList';
import { rollingThings } from '../../vehicles/rolling';
import { walkingModels } from '../life/animals';
import { instancesOf, sendFirst } from '../models/instances';
import { addShadeLayer } from './lightLayers';
import { flatHeight, sunDrift } from './shadePainter';

/**
 * Measured along the figure's own axes, before it is turned. The height only decides how far the
 * shade is drawn out away from the sun.
 */
interface Body {
  readonly width: number;
  readonly length: number;
  readonly height: number;
}

/**
 * The buffers are made once for this many; figures beyond it get no shade.
 */
const mostFigures = 260;
/** A person, wherever the arms are just now. */
const person: Body = { width: 0.7, length: 0.6, height: 1.5 };
const critter: Body = { width: 0.5, length: 0.9, height: 0.5 };
/** What the shader knows of each, and of how many numbers it is. */
const numbersOf = { place: 3, body: 4 };
const attributeNames = Object.keys(numbersOf);

/**
 * Measuring walks through the whole model, so it is done once for each; the weak keys let a model
 * that is gone be freed.
 */
const bodies = new WeakMap<Object3D, Body>();
const size = new Vector3();
const bounds = new Box3();

let patches: Mesh<InstancedBufferGeometry> | undefined;
/**
 * How many figures are laid so far in this frame, and so also the slot that `put` fills next.
 */
let count = 0;

/**
 * Fills the buffers anew each frame, and only while the renderer draws no shadows of its own.
 */
export function tickFigureShade(): void {
  const isShown = !farmRenderer.shadowMap.enabled;
  if (patches) patches.visible = isShown;
  if (!isShown) return;
  patches ??= makePatches();
  count = 0;
  const { geometry } = patches;
  // The farmer comes first, so he has his shade even when the slots run out.
  lay(geometry, farmPlayer.o, person);
  for (const { o } of helpers) lay(geometry, o, person);
  for (const { o } of soldiers) lay(geometry, o, person);
  for (const zombie of zombies) layFoe(geometry, zombie, person);
  for (const foe of hordeCritters) layFoe(geometry, foe, critter);
  for (const { o } of residents) lay(geometry, o, person);
  for (const { o } of cleaners) lay(geometry, o, person);
  for (const { o } of visitors) lay(geometry, o, person);
  // The check comes before `bodyOf`, so that a hidden model isn't measured.
  for (const { o } of walkingModels) if (o.visible) lay(geometry, o, bodyOf(o));
  for (const thing of rollingThings) lay(geometry, thing, bodyOf(thing));
  // Slots past `count` still hold figures of earlier frames; this keeps them from being drawn.
  geometry.instanceCount = count;
  for (const name of attributeNames) sendFirst(geometry.getAttribute(name) as BufferAttribute, count);
}

function lay(geometry: InstancedBufferGeometry, figure: Object3D, body: Body): void {
  const { visible, position, rotation, userData } = figure;
  // What is in the air throws it on the ground.
  if (visible) put(geometry, position.x, userData.fly ? 0 : position.y, position.z, rotation.y, body);
}

/**
 * A foe is read as bare numbers with no `visible` to ask, so its place is tested against the view
 * instead. Its shade lies at height 0.
 */
function layFoe(geometry: InstancedBufferGeometry, { x, z, yaw }: Foe, body: Body): void {
  if (isInView(x, 0, z, 1)) put(geometry, x, 0, z, yaw, body);
}

function put(
  { attributes }: InstancedBufferGeometry,
  x: number,
  y: number,
  z: number,
  yaw: number,
  { width, length, height }: Body,
): void {
  if (count === mostFigures) return;
  attributes.place?.setXYZ(count, x, y, z);
  attributes.body?.setXYZW(count, width, length, height, yaw);
  count++;
}

/** As large as the animal stands there when it is first seen. */
function bodyOf(animal: Object3D): Body {
  let body = bodies.get(animal);
  if (!body) {
    const yaw = animal.rotation.y;
    // The box follows the axes of the world, so a turned animal would come out too wide: one of
    // 0.4 by 1.2 at 45° would measure about 1.13 both ways. The shader turns the shade by the
    // current yaw later.
    animal.rotation.y = 0;
    bounds.setFromObject(animal).getSize(size);
    animal.rotation.y = yaw;
    body = { width: size.x, length: size.z, height: size.y };
    bodies.set(animal, body);
  }
  return body;
}

function makePatches(): Mesh<InstancedBufferGeometry> {
  const geometry = instancesOf(new PlaneGeometry(2, 2));
  for (const [name, parts] of Object.entries(numbersOf)) {
    const values = new InstancedBufferAttribute(new Float32Array(parts * mostFigures), parts);
    // The values are written again every frame, which this tells the graphics card.
    geometry.setAttribute(name, values.setUsage(DynamicDrawUsage));
  }
  // Read once and written into the shader's text as numbers: a later change of the drift would not
  // reach patches already made.
  const drift = sunDrift();
  // The card is laid flat by using its y as z, which turns its front side to the ground, so both
  // sides must be drawn. Its corners go from −1 to 1, so a person 0.7 wide gets a patch 2 * 0.8 *
  // 0.7 = 1.12 wide before it is drawn out. Each corner then moves by 0.1 of the drift times the
  // height, and by up to 0.8 where it points away from the sun.
  return addShadeLayer(geometry, {
    side: DoubleSide,
    vertexShader: `
      attribute vec3 place;
      attribute vec4 body;
      varying vec2 corner;
      void main() {
        corner = position.xy;
        vec2 reach = 0.8 * body.xy * corner;
        vec2 turned = vec2(cos(body.w) * reach.x + sin(body.w) * reach.y, cos(body.w) * reach.y - sin(body.w) * reach.x);
        // Away from the sun it goes on a bit.
        vec2 away = vec2(${drift.x.toFixed(3)}, ${drift.y.toFixed(3)}) * body.z;
        turned += away * (0.1 + 0.7 * max(0.0, dot(normalize(turned), normalize(away))));
        gl_Position = projectionMatrix * viewMatrix * vec4(place + vec3(turned.x, ${flatHeight}, turned.y), 1.0);
      }`,
    inputs: 'varying vec2 corner;',
    amount: '1.0 - smoothstep(0.35, 1.0, length(corner))',
  });
}
