// Smoke over the chimneys of the houses near the player, while it is dark.
import {
  IcosahedronGeometry,
  InstancedBufferAttribute,
  type InstancedMesh,
  Matrix4,
  MeshStandardMaterial,
  type Object3D,
  Vector3,
} from 'three';
import { buildingObjects } from '../../core/building/buildingObjects';
import { levelOf } from '../../core/catalog/prices';
import { frameClock } from '../../core/clock';
import { distance } from '../../core/math';
import { farmPlayer } from '../../core/player';
import { farmState } from '../../core/save/state';
import { movingInstances } from '../models/instances';
import { nightBlend } from './skyBlend';

const puffPause = 0.6;
const puffLife = 2.5;
const mostHouses = 4;
const reach = 22;
const dark = 0.3;
const mostPuffs = mostHouses * Math.ceil(puffLife / puffPause);

/** The top of the chimney by the house's level, in the space of the house. */
const chimneys = [new Vector3(0.73, 2.3, -0.5), new Vector3(0.58, 2.75, -0.45), new Vector3(0.94, 3.3, -0.41)];

/** All puffs, drawn at once: the oldest makes room for the next. */
let chimneySmoke: InstancedMesh | null = null;
let nextPuff = 0;
let smokeTimer = 0;
/** When the last puff rose. Before the first, the start counts: so the smoke is ready to be drawn when it gets dark. */
let lastPuff = 0;
const time = { value: 0 };
const start = new Vector3();
const matrix = new Matrix4();

export function tickChimneySmoke(dt: number): void {
  time.value = frameClock.time;
  chimneySmoke ??= makePuffs();
  chimneySmoke.visible = time.value - lastPuff < puffLife;
  smokeTimer -= dt;
  if (smokeTimer > 0 || nightBlend <= dark) return;
  smokeTimer = puffPause;
  let houses = 0;
  for (const id in farmState.built) {
    const house = farmState.built[id] === 'casa' ? buildingObjects.get(id) : undefined;
    if (!house || distance(house.position, farmPlayer.o.position) > reach) continue;
    puff(chimneySmoke, house, levelOf(id));
    if (++houses === mostHouses) return;
  }
}

function puff(smoke: InstancedMesh, house: Object3D, level: number): void {
  start.copy(chimneys[level - 1] ?? start);
  house.localToWorld(start);
  smoke.setMatrixAt(nextPuff, matrix.makeTranslation(start));
  smoke.instanceMatrix.needsUpdate = true;
  const born = smoke.geometry.getAttribute('born');
  born.setX(nextPuff, time.value);
  born.needsUpdate = true;
  lastPuff = time.value;
  nextPuff = (nextPuff + 1) % mostPuffs;
}

function makePuffs(): InstancedMesh {
  const geometry = new IcosahedronGeometry(0.16, 1);
  const unborn = new Float32Array(mostPuffs).fill(-puffLife);
  geometry.setAttribute('born', new InstancedBufferAttribute(unborn, 1));
  return movingInstances(geometry, puffMaterial(), mostPuffs);
}

/** Each puff rises, drifts, grows and fades by itself. */
function puffMaterial(): MeshStandardMaterial {
  const smoke = new MeshStandardMaterial({
    color: '#d8d8d8',
    transparent: true,
    opacity: 0.5,
    depthWrite: false,
    flatShading: true,
  });
  smoke.onBeforeCompile = shader => {
    shader.uniforms.time = time;
    shader.vertexShader = `uniform float time; attribute float born; varying float fade;
${shader.vertexShader.replace(
  '#include <begin_vertex>',
  `#include <begin_vertex>
  float age = time - born;
  fade = max(0.0, 1.0 - age / ${puffLife.toFixed(1)});
  transformed *= fade > 0.0 ? 0.6 + age : 0.0;
  transformed += vec3(0.15, 0.6, 0.0) * age;`,
)}`;
    shader.fragmentShader = `varying float fade;
${shader.fragmentShader.replace('#include <color_fragment>', '#include <color_fragment>\n  diffuseColor.a *= fade;')}`;
  };
  return smoke;
}
