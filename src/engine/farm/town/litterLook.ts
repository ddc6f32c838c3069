// What litter looks like: each kind is one mesh, drawn in all its places at once.
import {
  BoxGeometry,
  type BufferGeometry,
  Color,
  ConeGeometry,
  CylinderGeometry,
  InstancedMesh,
  Matrix4,
  MeshStandardMaterial,
} from 'three';
import { mergeGeometries } from 'three/examples/jsm/utils/BufferGeometryUtils.js';
import { farmScene } from '../core/stage';
import { showInstances } from '../world/models/instances';
import { litter, litterVersion, mostLitter } from './litter';

interface Look {
  readonly shape: () => BufferGeometry;
  /** Its middle lies so high. */
  readonly height: number;
  readonly colours: readonly string[];
}

/** By kind. */
const looks: readonly Look[] = [
  { shape: crumpledPaper, height: 0.04, colours: ['#f4f1e6', '#e0524a', '#f0c63a'] },
  { shape: lyingCup, height: 0.09, colours: ['#ffffff', '#d94a4a', '#6ab0e8'] },
  { shape: heapOfDirt, height: 0.05, colours: ['#6b5236', '#57462f', '#7a6a4a'] },
];

const matrix = new Matrix4();
const tint = new Color();

let meshes: readonly InstancedMesh[] | undefined;
let drawnVersion = -1;

/** So that the first piece on the ground keeps no frame waiting. */
export function prepareLitter(): void {
  meshes ??= makeMeshes();
}

/** Draws all litter anew, if any came or went since it was drawn. */
export function drawLitter(): void {
  if (drawnVersion === litterVersion) return;
  drawnVersion = litterVersion;
  meshes ??= makeMeshes();
  for (const mesh of meshes) mesh.count = 0;
  for (const [x, z, kind, seed] of litter()) {
    const mesh = meshes[kind];
    const look = looks[kind];
    if (!mesh || !look) continue;
    matrix.makeRotationY((seed / 1000) * 2 * Math.PI).setPosition(x, look.height, z);
    mesh.setMatrixAt(mesh.count, matrix);
    mesh.setColorAt(mesh.count, tint.set(look.colours[seed % look.colours.length] ?? '#ffffff'));
    mesh.count++;
  }
  for (const mesh of meshes) showInstances(mesh, mesh.count);
}

function makeMeshes(): InstancedMesh[] {
  const material = new MeshStandardMaterial({ flatShading: true });
  return looks.map(({ shape }) => {
    const mesh = new InstancedMesh(shape(), material, mostLitter);
    mesh.frustumCulled = false;
    mesh.visible = false;
    // Now it is known that each has a colour of its own.
    mesh.setColorAt(0, tint);
    mesh.receiveShadow = true;
    farmScene.add(mesh);
    return mesh;
  });
}

function crumpledPaper(): BufferGeometry {
  const paper = new BoxGeometry(0.3, 0.05, 0.22);
  // Two corners stand up.
  const position = paper.getAttribute('position');
  for (let i = 0; i < position.count; i++) {
    if (position.getX(i) * position.getZ(i) > 0) position.setY(i, position.getY(i) + 0.07);
  }
  return paper;
}

function lyingCup(): BufferGeometry {
  return new CylinderGeometry(0.09, 0.07, 0.2, 6).rotateZ(Math.PI / 2);
}

/** A low heap, and crumbs around it. */
function heapOfDirt(): BufferGeometry {
  const heap = (radius: number, height: number, sides: number, x: number, z: number): BufferGeometry =>
    new ConeGeometry(radius, height, sides).translate(x, height / 2 - 0.05, z);
  return mergeGeometries([
    heap(0.2, 0.13, 7, 0, 0),
    heap(0.12, 0.09, 5, 0.17, 0.1),
    heap(0.05, 0.05, 4, -0.24, 0.1),
    heap(0.04, 0.05, 4, 0.08, -0.26),
  ]);
}
