// What is painted on the room's floor: the soft shade of the furniture, and a frame round the piece that is in hand.
import { DynamicDrawUsage, InstancedMesh, Matrix4, Mesh, MeshBasicMaterial, PlaneGeometry } from 'three';
import { showInstances } from '../world/models/instances';
import { ceiling, type HomeObject } from './homeItems';
import { flat, type Standing } from './homeRules';
import { houseScene, paintTexture } from './room';

const colours = { fits: '#5ad860', taken: '#f0503c', chosen: '#ffd84a' };
const shadeMargin = 0.16;
const mostShades = 400;

const ground = new PlaneGeometry().rotateX(-Math.PI / 2);
const place = new Matrix4();
let shades: InstancedMesh | undefined;
let frame: Mesh<PlaneGeometry, MeshBasicMaterial> | undefined;

/** Shades what stands on the floor. */
export function shadeFloor(objects: readonly HomeObject[]): void {
  shades ??= makeShades();
  let count = 0;
  for (const { piece, standing, solids, o } of objects) {
    const isOnFloor = standing.y < flat || piece.height > ceiling;
    if (!o.visible || !isOnFloor || standing.h < flat) continue;
    for (const { x, z, w, d } of solids) {
      if (count >= mostShades) break;
      const margin = 2 * Math.min(shadeMargin, Math.min(w, d) / 3);
      place.makeScale(w + margin, 1, d + margin);
      shades.setMatrixAt(count++, place.setPosition(x, 0.034, z));
    }
  }
  showInstances(shades, count);
}

function makeShades(): InstancedMesh {
  const material = new MeshBasicMaterial({
    map: paintTexture(64, 64, paint => {
      paint.filter = 'blur(6px)';
      paint.fillStyle = 'rgb(64 30 20 / 50%)';
      paint.fillRect(10, 10, 44, 44);
    }),
    transparent: true,
    depthWrite: false,
    fog: false,
  });
  const made = new InstancedMesh(ground, material, mostShades);
  made.instanceMatrix.setUsage(DynamicDrawUsage);
  made.frustumCulled = false;
  houseScene.add(made);
  return made;
}

/** Frames a piece; null takes the frame away. */
export function markPiece(standing: Standing | null, state: keyof typeof colours = 'chosen'): void {
  if (!standing) {
    if (frame) frame.visible = false;
    return;
  }
  frame ??= makeFrame();
  frame.visible = true;
  frame.material.color.set(colours[state]);
  frame.position.set(standing.x, standing.y + 0.04, standing.z);
  frame.scale.set(standing.w + 0.14, 1, standing.d + 0.14);
}

function makeFrame(): Mesh<PlaneGeometry, MeshBasicMaterial> {
  const map = paintTexture(64, 64, paint => {
    paint.fillStyle = 'rgb(255 255 255 / 40%)';
    paint.fillRect(0, 0, 64, 64);
    paint.strokeStyle = '#fff';
    paint.lineWidth = 8;
    paint.strokeRect(0, 0, 64, 64);
  });
  const material = new MeshBasicMaterial({ map, transparent: true, depthWrite: false, fog: false, toneMapped: false });
  const made = new Mesh(ground, material);
  made.renderOrder = 1;
  houseScene.add(made);
  return made;
}
