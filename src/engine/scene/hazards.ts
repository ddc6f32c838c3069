// What hurts and what flows: spikes, burning blocks with their flames, and water.
import {
  Color,
  ConeGeometry,
  DoubleSide,
  DynamicDrawUsage,
  InstancedMesh,
  Matrix4,
  MeshBasicMaterial,
  type Object3D,
} from 'three';
import { toonMaterial } from '../base/art';
import type { BlockCell, BlockWorld } from '../level/blockWorld';
import { seededRandom } from '../level/random';
import { artOrWhite } from './artOrWhite';
import { blockInstances } from './blockInstances';
import { unitCubeGeometry } from './voxels';

interface Flame {
  readonly block: BlockCell;
  readonly x: number;
  readonly z: number;
  readonly height: number;
  readonly phase: number;
}

const flameColors = ['#ffe27a', '#ffb347', '#ff7a1a', '#e8331a'];
const place = new Matrix4();

export class Hazards {
  private readonly flames: Flame[] = [];
  private readonly flameMesh: InstancedMesh | undefined;
  private time = 0;

  constructor(world: BlockWorld, root: Object3D) {
    const ofType = (type: string) => world.blocks.filter(block => block.type === type);
    buildSpikes(ofType('spikes'), root);
    buildWater(
      ofType('water').filter(block => !block.hidden),
      root,
    );
    const burning = ofType('fire');
    if (burning.length === 0) return;
    root.add(plates(burning, '#2a1a14'));
    const random = seededRandom((world.def.decor?.seed ?? 1) * 977);
    for (const block of burning) for (let e = 0; e < 9; e++) this.flames.push(flame(block, e, random));
    this.flameMesh = buildFlames(this.flames.length);
    root.add(this.flameMesh);
    this.update(0);
  }

  update(dt: number): void {
    const { flameMesh, flames, time } = this;
    if (!flameMesh) return;
    this.time += dt;
    for (let i = 0; i < flames.length; i++) {
      const flame = flames[i];
      if (!flame) continue;
      const { block, phase } = flame;
      const flicker = 0.75 + 0.35 * Math.sin(9 * time + phase) + 0.15 * Math.sin(23 * time + 2 * phase);
      const height = block.hidden ? 0.0001 : Math.max(0.08, flame.height * flicker);
      const width = 0.2 * (0.8 + 0.2 * Math.sin(7 * time + phase));
      place.makeScale(width, height, width).setPosition(flame.x, block.y - 0.5 + height / 2, flame.z);
      flameMesh.setMatrixAt(i, place);
    }
    flameMesh.instanceMatrix.needsUpdate = true;
  }
}

/** One of the nine flames of a block; those at the corners are the lowest. */
function flame(block: BlockCell, number: number, random: () => number): Flame {
  const column = (number % 3) - 1;
  const row = Math.floor(number / 3) - 1;
  return {
    block,
    x: block.x + 0.28 * column + 0.1 * (random() - 0.5),
    z: block.z + 0.28 * row + 0.1 * (random() - 0.5),
    height: 0.35 + 0.55 * random() - 0.12 * (Math.abs(column) + Math.abs(row)),
    phase: 2 * Math.PI * random(),
  };
}

function buildFlames(count: number): InstancedMesh {
  const mesh = new InstancedMesh(unitCubeGeometry, new MeshBasicMaterial({ fog: false }), count);
  const color = new Color();
  for (let i = 0; i < count; i++) {
    mesh.setColorAt(i, color.set(flameColors[(i % 9) % flameColors.length] ?? '#ffffff'));
  }
  mesh.instanceMatrix.setUsage(DynamicDrawUsage);
  mesh.frustumCulled = false;
  return mesh;
}

function buildSpikes(blocks: readonly BlockCell[], root: Object3D): void {
  if (blocks.length === 0) return;
  const spike = new ConeGeometry(0.11, 0.42, 4)
    .translate(0, 0.21, 0)
    .rotateY(Math.PI / 4)
    .toNonIndexed();
  spike.computeVertexNormals();
  const mesh = new InstancedMesh(spike, toonMaterial({ color: '#c9cbd6' }), blocks.length * 9);
  let next = 0;
  for (const { x, y, z } of blocks) {
    for (let i = -1; i <= 1; i++) {
      for (let j = -1; j <= 1; j++) {
        const height = (i + j) % 2 === 0 ? 0.8 : 1.15;
        mesh.setMatrixAt(next++, place.makeScale(1, height, 1).setPosition(x + 0.3 * i, y - 0.42, z + 0.3 * j));
      }
    }
  }
  mesh.castShadow = true;
  root.add(mesh, plates(blocks, '#6e6e82'));
}

function buildWater(blocks: readonly BlockCell[], root: Object3D): void {
  if (blocks.length === 0) return;
  const material = new MeshBasicMaterial({
    map: artOrWhite('tile_water'),
    transparent: true,
    opacity: 0.75,
    depthWrite: false,
    side: DoubleSide,
  });
  const water = blockInstances(unitCubeGeometry, material, blocks, [1, 0.9, 1], -0.05);
  water.renderOrder = 5;
  root.add(water);
}

/** A flat plate at the bottom of each block's cell. */
function plates(blocks: readonly BlockCell[], color: string): InstancedMesh {
  const mesh = blockInstances(unitCubeGeometry, toonMaterial({ color }), blocks, [0.96, 0.08, 0.96], -0.46);
  mesh.receiveShadow = true;
  return mesh;
}
