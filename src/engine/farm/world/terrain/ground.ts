// The ground: flat meshes like pictures, each painted over the one before it.
import { AlwaysDepth, CustomBlending, Mesh, MeshLambertMaterial, OneFactor } from 'three';
import { markShared } from '../../../base/shared';
import { farmScene } from '../../core/stage';
import { paintMeadow } from './meadow';
import { Painting } from './painting';

/** One layer of the ground, painted anew when what it shows has changed. */
interface Layer {
  readonly mesh: Mesh;
  readonly paint: (painting: Painting) => void;
  isDirty: boolean;
}

const layers: Layer[] = [];

/** Colours lie over each other as strong as they are. Drawn before all else, the ground asks nothing about depth. */
export const groundMaterial: MeshLambertMaterial = markShared(
  new MeshLambertMaterial({
    vertexColors: true,
    flatShading: true,
    depthFunc: AlwaysDepth,
    blending: CustomBlending,
    // The picture itself stays opaque, or the page would shine through.
    blendSrcAlpha: OneFactor,
  }),
);

let meadow: Layer | undefined;

export function buildGround(): void {
  meadow = layGround(paintMeadow);
}

/** Lays one more layer on the ground, over all that is there. */
export function layGround(paint: (painting: Painting) => void): Layer {
  const mesh = new Mesh(undefined, groundMaterial);
  mesh.renderOrder = layers.length - 20;
  mesh.frustumCulled = false;
  mesh.receiveShadow = true;
  farmScene.add(mesh);
  const layer = { mesh, paint, isDirty: false };
  layers.push(layer);
  repaint(layer);
  return layer;
}

/** All that changes in one go is painted once. */
function repaint(layer: Layer): void {
  if (layer.isDirty) return;
  layer.isDirty = true;
  queueMicrotask(() => {
    layer.isDirty = false;
    const painting = new Painting();
    layer.paint(painting);
    layer.mesh.geometry.dispose();
    layer.mesh.geometry = painting.geometry();
  });
}

/** The farm's own land has grown. */
export function repaintMeadow(): void {
  if (meadow) repaint(meadow);
}
