// A ground that keeps to no blocks: hills, rocks, pillars and corals of a few flat faces, against which things collide.
import {
  Box3,
  BoxGeometry,
  type BufferGeometry,
  DoubleSide,
  Group,
  Matrix4,
  Mesh,
  MeshLambertMaterial,
  MeshStandardMaterial,
  Quaternion,
  Ray,
  Vector3,
} from 'three';
import { mergeGeometries } from 'three/examples/jsm/utils/BufferGeometryUtils.js';
import { type ExtendedTriangle, MeshBVH } from 'three-mesh-bvh';
import type { CarriedRecord } from '../../level/definition';
import { textOf } from '../../level/values';
import { paletteTexture } from './paletteTexture';
import { levelModel, modelMeshes, propGeometry, storedName } from './propGeometry';
import { generateSceneProps } from './sceneProps';
import { readBounds, readProps, readTerrain, type ScenePropDef, type TerrainDef } from './sceneRecord';
import { seabedMaterial } from './seabedMaterial';
import { buildTerrainFloor } from './terrainFloor';
import { type HeightAt, terrainHeightFunction } from './terrainHeight';

/** How often a sphere is pushed out again: out of one face it may get into the next. */
const passes = 3;
/** Nearer than this to a face, it is pushed along the face's own direction. */
const touching = 0.00001;

const up = new Vector3(0, 1, 0);
const down = new Vector3(0, -1, 0);
const usualBounds = { bottom: -10, top: 25, unity: 80, none: 500 };

// Reused by every question.
const reach = new Box3();
const nearest = new Vector3();
const push = new Vector3();
const before = new Vector3();
const ray = new Ray();

export class TerrainWorld {
  readonly group = new Group();
  /** Over every triangle that stands in the group. */
  readonly collider: MeshBVH;
  /** No sphere gets out of it. */
  readonly bounds: Box3;
  /** Height of a generated ground. */
  readonly groundAt: HeightAt | undefined;

  /** The record gets the things that are made for its ground. `lambert` chooses the light material. */
  constructor(
    readonly def: CarriedRecord,
    { lambert }: { readonly lambert: boolean },
  ) {
    const terrain = readTerrain(def);
    const map = paletteTexture(textOf(def, 'palette', 'palette02'));

    if (terrain.type === 'unity') {
      this.group.add(...modelledGround(map));
    } else if (terrain.type !== 'none') {
      this.groundAt = terrainHeightFunction(terrain);
      const floor = new Mesh(buildTerrainFloor(terrain, this.groundAt), seabedMaterial(map, lambert, false));
      floor.name = 'floor';
      floor.receiveShadow = true;
      this.group.add(floor);
      if (def.props === undefined) Object.assign(def, { props: generateSceneProps(terrain, this.groundAt) });
    }
    const props = mergeProps(readProps(def) ?? []);
    if (props) {
      const things = new Mesh(props, seabedMaterial(map, lambert, true));
      things.castShadow = things.receiveShadow = true;
      this.group.add(things);
    }
    this.collider = new MeshBVH(this.soup());
    this.bounds = boundsOf(def, terrain);
  }

  /** Pushes a sphere out of the ground and into the bounds, and tells whether it had to. */
  collideSphere(position: Vector3, radius: number): boolean {
    let moved = false;
    let hit = true;
    const pushOut = (triangle: ExtendedTriangle): boolean => {
      triangle.closestPointToPoint(position, nearest);
      const distance = push.copy(position).sub(nearest).length();
      if (distance >= radius) return false;
      if (distance > touching) push.divideScalar(distance);
      else triangle.getNormal(push);
      position.addScaledVector(push, radius - distance);
      hit = moved = true;
      return false;
    };
    for (let pass = 0; pass < passes && hit; pass++) {
      hit = false;
      // It stays where the pass began, while the sphere moves from face to face.
      reach.min.copy(position).subScalar(radius);
      reach.max.copy(position).addScalar(radius);
      this.collider.shapecast({ intersectsBounds: box => box.intersectsBox(reach), intersectsTriangle: pushOut });
    }
    before.copy(position);
    this.bounds.clampPoint(position, position);
    return moved || !before.equals(position);
  }

  /** Height of the first surface straight below; minus infinity when there is none. */
  groundBelow(x: number, y: number, z: number): number {
    ray.origin.set(x, y, z);
    ray.direction.copy(down);
    const hit = this.collider.raycastFirst(ray, DoubleSide);
    return hit ? y - hit.distance : Number.NEGATIVE_INFINITY;
  }

  /** How far it is to the first surface in this direction, which is 1 long; `most` at the farthest. */
  raycastDistance(origin: Vector3, direction: Vector3, most: number): number {
    ray.origin.copy(origin);
    ray.direction.copy(direction);
    return Math.min(most, this.collider.raycastFirst(ray, DoubleSide)?.distance ?? most);
  }

  /** All triangles of the group. A ground without any has a small box, so that it can be asked all the same. */
  private soup(): BufferGeometry {
    const parts = this.group.children.flatMap(part => {
      if (!(part instanceof Mesh)) return [];
      const corners: BufferGeometry = part.geometry.clone();
      for (const name of Object.keys(corners.attributes)) if (name !== 'position') corners.deleteAttribute(name);
      return [corners.index ? corners.toNonIndexed() : corners];
    });
    return parts.length > 0 ? mergeGeometries(parts) : new BoxGeometry();
  }
}

function boundsOf(def: CarriedRecord, { size, type }: TerrainDef): Box3 {
  const own = readBounds(def);
  if (own) return new Box3(new Vector3(...own.min), new Vector3(...own.max));
  const half = type === 'unity' || type === 'none' ? usualBounds[type] : size / 2;
  return new Box3(new Vector3(-half, usualBounds.bottom, -half), new Vector3(half, usualBounds.top, half));
}

/** The planes of the model that is a whole ground, in their own colours. */
function modelledGround(map: MeshLambertMaterial['map']): Mesh[] {
  const planes = modelMeshes(levelModel).filter(mesh => storedName(mesh) === 'Plane');
  return planes.map(({ geometry, material, matrixWorld }) => {
    const look = Array.isArray(material) ? material[0] : material;
    const { color, vertexColors } = look instanceof MeshStandardMaterial ? look : new MeshStandardMaterial();
    const painted = look instanceof MeshStandardMaterial && look.map ? map : null;
    const own = new MeshLambertMaterial({ color, vertexColors, map: painted, flatShading: true });
    return new Mesh(geometry.clone().applyMatrix4(matrixWorld), own);
  });
}

/** All things in one, so that they are drawn at once. */
function mergeProps(props: readonly ScenePropDef[]): BufferGeometry | undefined {
  const parts = props.flatMap(prop => {
    const { pos, rotY, scale } = prop;
    const turn = new Quaternion().setFromAxisAngle(up, rotY);
    const place = new Matrix4().compose(new Vector3(...pos), turn, new Vector3(scale, scale, scale));
    return propGeometry(prop)?.clone().applyMatrix4(place) ?? [];
  });
  return parts.length > 0 ? mergeGeometries(parts) : undefined;
}
