// What the zombies found in the sheds and put on: nobody who works on the farm wears anything of it.
import {
  type BufferGeometry,
  CylinderGeometry,
  Group,
  MeshStandardMaterial,
  type Object3D,
  SphereGeometry,
  TorusGeometry,
} from 'three';
import { addBox, addShape } from '../world/models/boxes';

export type Headgear = 'bucket' | 'pumpkin' | 'cone' | 'pan';

/** How high they sit on a head, and how far they are pushed back, so that the eyes show from above. */
const seat = { y: 1.32, z: 0.04, tilt: -0.2 };
const eyes = { apart: 0.13, y: 1.15, z: 0.3, size: 0.1 };
const shine = '#f4ff6a';

const builders: Readonly<Record<Headgear, (parent: Group) => void>> = {
  bucket(parent) {
    add(new CylinderGeometry(0.25, 0.36, 0.42, 12), '#a9bfd2', 0.19, parent);
    add(new CylinderGeometry(0.39, 0.39, 0.06, 12), '#7488a0', 0, parent);
    add(new CylinderGeometry(0.27, 0.27, 0.04, 12), '#d6e4f0', 0.4, parent);
    // Its handle hangs behind the head.
    const handle = add(new TorusGeometry(0.35, 0.025, 5, 10, Math.PI), '#5a6a80', 0, parent);
    handle.rotation.x = -2.2;
  },
  pumpkin(parent) {
    const segments = 8;
    for (let i = 0; i < segments; i++) {
      const angle = (2 * Math.PI * i) / segments;
      const rib = add(new SphereGeometry(0.2, 6, 5), i % 2 ? '#ff8a1e' : '#f26f12', 0.12, parent);
      rib.position.x = 0.2 * Math.sin(angle);
      rib.position.z = 0.2 * Math.cos(angle);
      rib.scale.y = 1.25;
    }
    add(new CylinderGeometry(0.04, 0.08, 0.2, 6), '#4f7a2a', 0.42, parent).rotation.z = 0.35;
  },
  cone(parent) {
    addBox(0.74, 0.06, 0.74, '#e2571a', 0, 0, 0, parent);
    add(new CylinderGeometry(0.22, 0.3, 0.2, 12), '#ff6d1f', 0.12, parent);
    add(new CylinderGeometry(0.15, 0.22, 0.18, 12), '#ffffff', 0.31, parent);
    add(new CylinderGeometry(0.05, 0.15, 0.26, 12), '#ff6d1f', 0.53, parent);
  },
  pan(parent) {
    add(new CylinderGeometry(0.33, 0.4, 0.22, 12), '#3b3f52', 0.09, parent);
    addBox(0.12, 0.06, 0.6, '#b5452e', -0.45, 0.06, -0.45, parent).rotation.y = 0.8;
    // His breakfast has stayed where it was.
    add(new CylinderGeometry(0.24, 0.27, 0.04, 9), '#ffffff', 0.22, parent);
    add(new SphereGeometry(0.11, 8, 6), '#ffc21e', 0.24, parent).position.x = 0.03;
  },
};

/** With eyes that shine, for the head of a farmer who stands. */
export function makeHeadgear(kind: Headgear): Group {
  const worn = new Group();
  worn.position.set(0, seat.y, seat.z);
  worn.rotation.x = seat.tilt;
  builders[kind](worn);
  const whole = new Group().add(worn);
  for (const side of [-1, 1]) addEye(side, whole);
  return whole;
}

function addEye(side: number, parent: Group): void {
  const eye = add(new SphereGeometry(eyes.size, 8, 6), shine, eyes.y, parent);
  eye.material = new MeshStandardMaterial({ color: shine, emissive: shine, flatShading: true });
  eye.position.x = side * eyes.apart;
  eye.position.z = eyes.z;
  // They look past each other.
  addBox(0.05, 0.06, 0.04, '#24303a', side * (eyes.apart + 0.03), eyes.y + 0.03 * side, eyes.z + eyes.size, parent);
}

function add(geometry: BufferGeometry, colour: string, y: number, parent: Object3D) {
  return addShape(geometry, colour, 0, y, 0, parent);
}
