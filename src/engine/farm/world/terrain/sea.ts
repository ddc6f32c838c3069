// The water: the sea with its waves, and what rivers and ponds are drawn with.
import {
  BufferAttribute,
  CircleGeometry,
  DoubleSide,
  Mesh,
  PlaneGeometry,
  ShaderMaterial,
  type Texture,
  UniformsLib,
} from 'three';
import { markShared } from '../../../base/shared';
import { farmScene } from '../../core/stage';
import { placeModel } from '../models/packs';
import { heights } from './heights';
import { riverShader, seaShader, waterVertexShader } from './waterShaders';

/** Time in seconds, and how dark it is. The fog comes from the scene. */
export const waterUniforms = { uT: { value: 0 }, uNight: { value: 0 } };

/** Also the z where the sea begins, and how far offshore every place is. */
export const seaUniforms = { ...waterUniforms, uShore: { value: 0 }, uCoast: { value: null as Texture | null } };

/** Rivers and ponds: each corner's `aT` tells how far across the water it lies, from 0 on one bank to 1 on the other. */
export const riverMaterial: ShaderMaterial = markShared(
  new ShaderMaterial({
    uniforms: { ...UniformsLib.fog, ...waterUniforms },
    vertexShader: waterVertexShader,
    fragmentShader: riverShader,
    side: DoubleSide,
    fog: true,
  }),
);

const seaMaterial = markShared(
  new ShaderMaterial({
    uniforms: { ...UniformsLib.fog, ...seaUniforms },
    vertexShader: waterVertexShader,
    fragmentShader: seaShader,
    fog: true,
  }),
);

const seaWidth = 420;
const seaDepth = 130;
/** In pieces, so that it costs nothing while it is out of sight. */
const seaPieces = 6;

/** What lies far out, by its distance from the shore. */
const farOut = [
  { model: 'ship_wreck', x: -38, z: 66, size: 9, yaw: 0.6 },
  { model: 'boat_large', x: 34, z: 62, size: 6, yaw: 2.2 },
  { model: 'formation_rock', x: -14, z: 70, size: 3.2, yaw: 0 },
  { model: 'formation_rock', x: 22, z: 74, size: 4.2, yaw: 1.5 },
];

export function buildSea(shore: number): void {
  const pieceWidth = seaWidth / seaPieces;
  const geometry = new PlaneGeometry(pieceWidth, seaDepth).rotateX(-Math.PI / 2);
  for (let n = 0; n < seaPieces; n++) {
    const piece = new Mesh(geometry, seaMaterial);
    // It begins before the shore, where the waves run up.
    piece.position.set((n + 0.5) * pieceWidth - seaWidth / 2, heights.sea, shore - 1.2 + seaDepth / 2);
    farmScene.add(piece);
  }
  for (const { model, x, z, size, yaw } of farOut) placeModel('pk', model, x, shore + z, size, yaw);
}

/** A round piece of still water, lying flat. */
export function makeWaterDisc(radius: number): Mesh {
  const geometry = new CircleGeometry(radius, 20).rotateX(-Math.PI / 2);
  const across = new Float32Array(geometry.getAttribute('position').count);
  across[0] = 0.5;
  geometry.setAttribute('aT', new BufferAttribute(across, 1));
  return new Mesh(geometry, riverMaterial);
}
