// The first piece of land: an empty meadow in bloom, and somebody standing on it.
import {
  BoxGeometry,
  type BufferGeometry,
  CircleGeometry,
  Color,
  ConeGeometry,
  Group,
  InstancedMesh,
  Matrix4,
  Mesh,
  MeshLambertMaterial,
  type Scene,
  type Vector3Tuple,
} from 'three';
import { seededRandom } from '../../level/random';

const meadowRadius = 110;

/** What grows around the farmer: how much of it, within what distance, in which colours. */
const growth: readonly { shape: BufferGeometry; count: number; reach: number; colors: readonly string[] }[] = [
  { shape: flat(new CircleGeometry(2.6, 9)), count: 90, reach: 42, colors: ['#93c654', '#84b94a', '#9acb5c'] },
  {
    shape: new ConeGeometry(0.09, 0.34, 4).translate(0, 0.17, 0),
    count: 700,
    reach: 30,
    colors: ['#6fae3c', '#7dbb45'],
  },
  {
    shape: new BoxGeometry(0.17, 0.12, 0.17).translate(0, 0.24, 0),
    count: 130,
    reach: 30,
    colors: ['#fff8e4', '#ffd84a', '#ff8fb0'],
  },
];

/** The farmer, box by box: size, place of the middle, colour. */
const farmerParts: readonly [size: Vector3Tuple, place: Vector3Tuple, color: string][] = [
  [[0.46, 0.3, 0.3], [0, 0.15, 0], '#4a5fa8'],
  [[0.54, 0.46, 0.36], [0, 0.52, 0], '#e8694a'],
  [[0.14, 0.4, 0.2], [-0.36, 0.52, 0.02], '#e8694a'],
  [[0.14, 0.4, 0.2], [0.36, 0.52, 0.02], '#e8694a'],
  [[0.46, 0.4, 0.4], [0, 0.95, 0], '#f8c8a0'],
  [[0.06, 0.1, 0.02], [-0.1, 0.94, 0.21], '#241a2e'],
  [[0.06, 0.1, 0.02], [0.1, 0.94, 0.21], '#241a2e'],
  [[0.78, 0.07, 0.7], [0, 1.17, -0.04], '#e9c46a'],
  [[0.44, 0.17, 0.4], [0, 1.28, -0.04], '#e9c46a'],
];

/** Adds the meadow and the farmer to the scene, and gives the farmer. */
export function addMeadow(scene: Scene): Group {
  const ground = new Mesh(flat(new CircleGeometry(meadowRadius, 48)), new MeshLambertMaterial({ color: '#8cbf4f' }));
  const shadow = new Mesh(
    flat(new CircleGeometry(0.5, 20)).translate(0.1, 0.02, 0.05),
    new MeshLambertMaterial({ color: '#5d8a3a' }),
  );
  scene.add(ground, shadow, ...growth.map(grow));

  const farmer = new Group();
  for (const [size, place, color] of farmerParts) {
    const part = new Mesh(new BoxGeometry(...size), new MeshLambertMaterial({ color }));
    part.position.set(...place);
    farmer.add(part);
  }
  scene.add(farmer);
  return farmer;
}

function grow({ shape, count, reach, colors }: (typeof growth)[number], row: number): InstancedMesh {
  const random = seededRandom(row + 1);
  // What lies flat overlaps at one height: without a depth of its own, the later patch simply covers the earlier.
  const material = new MeshLambertMaterial({ depthWrite: !(shape instanceof CircleGeometry) });
  const plants = new InstancedMesh(shape, material, count);
  const place = new Matrix4();
  const color = new Color();
  for (let i = 0; i < count; i++) {
    const angle = random() * Math.PI * 2;
    // Nothing grows through the farmer's boots; the square root spreads the rest evenly.
    const distance = 1 + Math.sqrt(random()) * reach;
    const size = 0.7 + random() * 0.6;
    place.makeScale(size, size, size).setPosition(Math.sin(angle) * distance, 0.01, Math.cos(angle) * distance);
    plants.setMatrixAt(i, place);
    plants.setColorAt(i, color.set(colors[i % colors.length] ?? 'white'));
  }
  return plants;
}

function flat<Shape extends BufferGeometry>(shape: Shape): Shape {
  return shape.rotateX(-Math.PI / 2);
}
