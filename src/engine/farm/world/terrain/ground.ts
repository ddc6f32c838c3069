// The ground: one flat mesh like a picture, in which every layer is painted over those before it.
import { AlwaysDepth, type Intersection, Mesh, MeshStandardMaterial, Plane, type Raycaster, Vector3 } from 'three';
import { farmScene } from '../../core/stage';
import { lawnColour, paintLawn, paintRankGrass } from './grass';
import { Painting } from './painting';
import type { Zone } from './zone';
import { zoneCentreX, zoneCentreZ, zoneDepth, zoneWidth } from './zoneRules';
import { coastRowAt, coldRow, isOwnedAt } from './zones';

const halfWidth = 210;
const halfDepth = 100;
/** As far to both sides as anybody comes to see the ground. */
const outermostColumn = 10;

const level = new Plane(new Vector3(0, 1, 0));
const hit = new Vector3();

/** A tap finds the ground by its height alone, whatever is painted on it. */
class GroundMesh extends Mesh {
  override raycast({ ray, near, far }: Raycaster, intersections: Intersection[]): void {
    if (!ray.intersectPlane(level, hit) || Math.abs(hit.x) > halfWidth || Math.abs(hit.z) > halfDepth) return;
    const distance = ray.origin.distanceTo(hit);
    if (distance >= near && distance <= far) intersections.push({ distance, point: hit.clone(), object: this });
  }
}

const groundPlane: Mesh = new GroundMesh();

let painting: Painting | undefined;
let isPainting = false;

export function buildGround(): void {
  // All layers lie at one height. Drawn before all else and without asking what is there, the last one shows.
  groundPlane.material = new MeshStandardMaterial({ vertexColors: true, flatShading: true, depthFunc: AlwaysDepth });
  groundPlane.renderOrder = -1;
  groundPlane.frustumCulled = false;
  groundPlane.receiveShadow = true;
  farmScene.add(groundPlane);
  paintGround(paintMeadow);
}

/** Lays more colour on the ground, over all that is there. */
export function paintGround(paint: (painting: Painting) => void): void {
  painting ??= new Painting();
  paint(painting);
  if (isPainting) return;
  isPainting = true;
  // All that is painted in one go becomes one new geometry.
  queueMicrotask(() => {
    isPainting = false;
    groundPlane.geometry.dispose();
    if (painting) groundPlane.geometry = painting.geometry();
  });
}

/** The farm's own land shows as a lawn, all other land as rank grass with lighter paths between the zones. */
function paintMeadow(meadow: Painting): void {
  meadow.rectangle(-halfWidth, -halfDepth, halfWidth, halfDepth, lawnColour);
  for (let i = -outermostColumn; i <= outermostColumn; i++) {
    for (let j = coldRow() + 1; j < coastRowAt(i); j++) {
      const cell = { i, j, x: zoneCentreX(i), z: zoneCentreZ(j), w: zoneWidth(i), d: zoneDepth(j) };
      if (isOwnedAt(cell.x, cell.z)) paintLawn(meadow, cell);
      else paintRankGrass(meadow, cell);
    }
  }
}

/** A zone that was just bought becomes a lawn. */
export function mowZone(zone: Readonly<Zone>): void {
  const isMeadow = !zone.cold && zone.j < coastRowAt(zone.i);
  if (isMeadow) paintGround(ground => paintLawn(ground, zone));
}
