// The light on the ground under buildings that can be merged, and the sparkles that rise from it: two draw calls in all.
import {
  AdditiveBlending,
  type Blending,
  BufferGeometry,
  Color,
  Float32BufferAttribute,
  type InstancedMesh,
  Matrix4,
  MeshBasicMaterial,
  NormalBlending,
  Quaternion,
  Vector3,
} from 'three';
import { movingInstances, sendInstances, showInstances } from '../../world/models/instances';
import { frameClock } from '../clock';
import type { Point } from '../math';
import { farmCamera } from '../stage';

export interface GlowPlace extends Point {
  /** The merged building will stand here. */
  stays: boolean;
}

/**
 * The angle, in radians, is where it starts on its circle; the phase is how far up it starts, as a
 * part of the climb.
 */
interface Sparkle {
  place: GlowPlace;
  angle: number;
  phase: number;
}

const mostGlows = 90;
/**
 * Four each is an average: one place that stays has 6 and two that go have 3 each, 12 for three
 * places. It suffices while at most a third of the places stay.
 */
const mostSparkles = mostGlows * 4;

let places: readonly GlowPlace[] = [];
let sparkles: Sparkle[] = [];
let glows: InstancedMesh | null = null;
let sparks: InstancedMesh | null = null;

/**
 * Scratch objects, overwritten for every instance so that no frame has to allocate new ones.
 */
const matrix = new Matrix4();
const position = new Vector3();
const size = new Vector3();
/**
 * The shapes are built upright in the xy plane; this quarter turn lays the disc down with its face
 * up.
 */
const flat = new Quaternion().setFromAxisAngle(new Vector3(1, 0, 0), -Math.PI / 2);
const light = { stays: new Color('#ffc640'), goes: new Color('#ffa544') };

/** Shines on these places and no others. */
export function showMergeGlows(wanted: readonly GlowPlace[]): void {
  // An unchanged list returns early, so asking again costs only the comparison.
  if (isSame(wanted, places)) return;
  places = wanted.slice(0, mostGlows);
  // Steps of 2.1 are about a third of a circle. With six, the fourth is nearly above the first,
  // but its phase of 2.1 starts it a tenth of the climb higher.
  sparkles = places.flatMap(place =>
    Array.from({ length: place.stays ? 6 : 3 }, (_, k) => ({ place, angle: 2.1 * k, phase: 0.7 * k })),
  );
  // Light that is added to grass would be lime.
  glows ??= makeLights(softDisc(), mostGlows, NormalBlending);
  sparks ??= makeLights(star(), mostSparkles, AdditiveBlending);
  for (const [index, { x, z, stays }] of places.entries()) {
    glows.setMatrixAt(index, matrix.compose(position.set(x, 0.1, z), flat, size.setScalar(stays ? 4.6 : 3.8)));
    glows.setColorAt(index, stays ? light.stays : light.goes);
  }
  showInstances(glows, places.length);
  // Only the number is set here; the sparkles get their positions in tickMergeGlows.
  showInstances(sparks, sparkles.length);
}

/**
 * Compares place by place, so the same places in another order count as a change.
 */
function isSame(a: readonly GlowPlace[], b: readonly GlowPlace[]): boolean {
  return (
    a.length === b.length &&
    a.every((place, i) => place.x === b[i]?.x && place.z === b[i]?.z && place.stays === b[i]?.stays)
  );
}

/** The light pulses and the sparkles circle upwards. */
export function tickMergeGlows(): void {
  if (!glows || !sparks || places.length === 0) return;
  const { time } = frameClock;
  // Swings between 0.5 and 0.9. The check is needed because a mesh may also hold a list of
  // materials.
  if (glows.material instanceof MeshBasicMaterial) glows.material.opacity = 0.7 + 0.2 * Math.sin(4 * time);
  sparkles.forEach(({ place, angle, phase }, index) => {
    // The remainder sends a sparkle back to the ground at the top. At time 1 with phase 0.7, 1.15
    // becomes 0.15, a height of about 0.46.
    const up = (0.45 * time + phase) % 1;
    const radius = place.stays ? 1.5 : 1.2;
    const around = angle + 0.5 * time;
    position.set(place.x + radius * Math.cos(around), 0.2 + 1.7 * up, place.z + radius * Math.sin(around));
    // Taking the camera's rotation keeps the flat stars facing the viewer.
    matrix.compose(position, farmCamera.quaternion, size.setScalar(place.stays ? 0.3 : 0.2));
    sparks?.setMatrixAt(index, matrix);
  });
  sendInstances(sparks);
}

function makeLights(shape: BufferGeometry, most: number, blending: Blending): InstancedMesh {
  const material = new MeshBasicMaterial({
    color: blending === AdditiveBlending ? '#fff2b8' : '#ffffff',
    vertexColors: true,
    transparent: true,
    blending,
    depthWrite: false,
    fog: false,
  });
  const lights = movingInstances(shape, material, most);
  lights.renderOrder = 2;
  return lights;
}

/** A disc of width 1 that fades out toward its rim. */
function softDisc(): BufferGeometry {
  return rings(20, [
    { light: 0.85, radius: () => 0.12 },
    { light: 0.55, radius: () => 0.25 },
    { light: 0.2, radius: () => 0.38 },
    { light: 0, radius: () => 0.5 },
  ]);
}

/** With four thin points. */
function star(): BufferGeometry {
  // Even sides reach out to 0.9 and odd ones stay at 0.16, which makes four points from eight
  // corners.
  return rings(8, [{ light: 0.5, radius: side => (side % 2 ? 0.16 : 0.9) }]);
}

interface Ring {
  light: number;
  radius: (side: number) => number;
}

/** A flat shape of rings around a bright middle. */
function rings(sides: number, shape: readonly Ring[]): BufferGeometry {
  const corners = [0, 0, 0];
  const lights = [1, 1, 1, 1];
  const index: number[] = [];
  for (const [ring, { light, radius }] of shape.entries()) {
    for (let side = 0; side < sides; side++) {
      const angle = (side / sides) * 2 * Math.PI;
      corners.push(radius(side) * Math.cos(angle), radius(side) * Math.sin(angle), 0);
      lights.push(1, 1, 1, light);
      // Corner 0 is the middle, so ring 1 of 20 sides starts at 21. Its last corner, 40, wraps
      // round to 21 to close the ring.
      const outer = 1 + ring * sides + side;
      const outerNext = 1 + ring * sides + ((side + 1) % sides);
      // The first ring needs one triangle per side to the middle; further rings need two to fill
      // the band to the ring inside.
      if (ring === 0) index.push(0, outer, outerNext);
      else index.push(outer - sides, outer, outerNext, outer - sides, outerNext, outerNext - sides);
    }
  }
  const geometry = new BufferGeometry();
  geometry.setAttribute('position', new Float32BufferAttribute(corners, 3));
  // The fourth number is the opacity, which lets the rim fade while the colour stays white for
  // tinting.
  geometry.setAttribute('color', new Float32BufferAttribute(lights, 4));
  return geometry.setIndex(index);
}
