// The town kit: houses of any size from wall, window and roof pieces, recoloured house by house.
import { BufferAttribute, BufferGeometry, Color, Group, Mesh, type MeshStandardMaterial, type Object3D } from 'three';
import { createModel } from '../../../base/models';
import { markShared } from '../../../base/shared';
import { addShape } from '../models/boxes';
import { hasPackModel, packKey } from '../models/packs';

/** A colour by the name of the material that takes it. */
type Tints = Readonly<Record<string, string>>;

export interface HouseOptions {
  /** Cells along x. */
  w?: number;
  /** Cells along z. */
  d?: 1 | 2;
  /** Floors. */
  floors?: number;
  /** The size of a cell. */
  cellSize?: number;
  z0?: number;
  /** The front cell that has the door. */
  door?: number;
  stone?: boolean;
  shutters?: boolean;
  wall?: string;
  roof?: string;
  chimney?: boolean;
}

const quarter = Math.PI / 2;
/** The colours that the pieces are drawn in. */
const bareWood = '#d2a262';
const bareStone = '#f0e2c8';
const white = new Color('white');

const tintedMaterials = new Map<string, MeshStandardMaterial>();
const prismGeometries = new Map<string, BufferGeometry>();

export function townModelsReady(): boolean {
  return hasPackModel('town', 'wallWood') && hasPackModel('town', 'roof');
}

/** Puts a piece of the kit into a house; its materials take the colours that the tints name. */
export function placeTownModel(
  piece: string,
  x: number,
  y: number,
  z: number,
  yaw: number,
  scale: number,
  parent: Object3D,
  tints: Tints = {},
): Group | null {
  const key = packKey('town', piece);
  if (!key) return null;
  const placed = new Group();
  placed.add(createModel(key).root);
  placed.position.set(x, y, z);
  placed.rotation.y = yaw;
  placed.scale.setScalar(scale);
  placed.traverse(part => {
    if (!(part instanceof Mesh)) return;
    part.receiveShadow = true;
    part.frustumCulled = true;
    const tint = Object.hasOwn(tints, part.material.name) ? tints[part.material.name] : undefined;
    if (tint) part.material = tinted(part.material, tint);
  });
  parent.add(placed);
  return placed;
}

function lightenColour(colour: string): string {
  return `#${new Color(colour).lerp(white, 0.18).getHexString()}`;
}

/** A gable roof: a triangle that stands on its base, drawn out along x. */
export function addPrism(
  length: number,
  height: number,
  width: number,
  colour: string,
  x: number,
  y: number,
  z: number,
  parent: Object3D,
): Mesh {
  return addShape(prismGeometry(length, height, width), colour, x, y, z, parent);
}

/** Builds a house and gives the height of its roof's top. */
export function kitHouse(group: Object3D, options: HouseOptions = {}): number {
  const { w = 2, d = 2, floors = 1, cellSize = 0.9, z0 = 0, wall, roof } = options;
  const { stone = false, shutters = true, chimney = true, door = Math.floor(w / 2) } = options;
  const tints: Record<string, string> = {};
  if (wall) tints[stone ? 'stone' : 'wood'] = wall;
  if (roof) {
    tints.roof = tints.roofRed = roof;
    tints.roofLight = tints.roofRedLight = lightenColour(roof);
  }
  const gable = wall ?? (stone ? bareStone : bareWood);
  const roofTints = { ...tints, wood: gable };
  const plain = stone ? 'wall' : 'wallWood';
  const window = plain + (shutters ? 'WindowShutters' : 'WindowSmall');
  const x = (i: number): number => (i - (w - 1) / 2) * cellSize;
  const z = (j: number): number => z0 + (j - (d - 1) / 2) * cellSize;
  const put = (piece: string, i: number, y: number, j: number, yaw: number, colours: Tints = tints): void => {
    placeTownModel(piece, x(i), y, z(j), yaw, cellSize, group, colours);
  };

  for (let floor = 0; floor < floors; floor++) {
    const y = floor * cellSize;
    for (let i = 0; i < w; i++) {
      const hasWindow = (i + floor) % 2 === 0 || w < 3;
      const front = floor === 0 && i === door ? `${plain}Door` : hasWindow ? window : plain;
      put(front, i, y, d - 1, quarter);
      put((i + floor) % 2 === 1 ? window : plain, i, y, 0, -quarter);
    }
    for (let j = 0; j < d; j++) {
      put((j + floor) % 2 === 0 ? window : plain, 0, y, j, 0);
      put((j + floor) % 2 === 1 ? window : plain, w - 1, y, j, Math.PI);
    }
  }

  const top = floors * cellSize;
  for (let i = 0; i < w; i++) {
    if (d === 1) put('roofGable', i, top, 0, 0, roofTints);
    else {
      put('roof', i, top, 0, quarter);
      put('roof', i, top, 1, -quarter);
    }
  }
  if (d === 2) addPrism(w * cellSize - 0.04, 0.5 * cellSize, d * cellSize - 0.12, gable, 0, top, z0, group);
  if (chimney) placeTownModel('chimney', x(w - 1) + 0.15 * cellSize, top, z(0), 0, 0.9 * cellSize, group);
  return top + (d === 1 ? 0.57 : 0.63) * cellSize;
}

/** The kit's material in another colour, shared by all pieces that take it. */
function tinted(material: MeshStandardMaterial, colour: string): MeshStandardMaterial {
  const key = material.uuid + colour;
  let copy = tintedMaterials.get(key);
  if (!copy) {
    copy = markShared(material.clone());
    copy.color.set(colour);
    tintedMaterials.set(key, copy);
  }
  return copy;
}

function prismGeometry(length: number, height: number, width: number): BufferGeometry {
  const key = `${length}|${height}|${width}`;
  const known = prismGeometries.get(key);
  if (known) return known;
  const [x, z] = [length / 2, width / 2];
  // Foot corners at the back and the front, then the ridge; first at −x, then at +x.
  const corners = [
    [-x, 0, -z],
    [-x, 0, z],
    [-x, height, 0],
    [x, 0, -z],
    [x, 0, z],
    [x, height, 0],
  ];
  const faces = [0, 1, 2, 3, 5, 4, 1, 4, 5, 1, 5, 2, 0, 2, 5, 0, 5, 3, 0, 3, 4, 0, 4, 1];
  const geometry = markShared(new BufferGeometry());
  const positions = Float32Array.from(faces.flatMap(corner => corners[corner] ?? []));
  geometry.setAttribute('position', new BufferAttribute(positions, 3));
  geometry.computeVertexNormals();
  prismGeometries.set(key, geometry);
  return geometry;
}
