// Ripe crops that have no model of their own, from a few simple shapes.
import { Group, IcosahedronGeometry, type Object3D } from 'three';
import { emptyTable } from '../../../base/records';
import { addBox, addShape } from './boxes';

/**
 * Builds ripe crops out of flat-coloured boxes and balls. A caller looks a builder up by the
 * crop's name, must reckon with undefined, and hands it a group, which the builder fills without
 * giving anything back. Heights count from the ground at y = 0. What tilts gets a subgroup from
 * leaning, so that its parts can be placed as if it stood upright.
 */
export type Builder = (group: Group) => void;

const straw = '#f2b63a';

/** Crop by crop; they stand on the ground. */
export const harvestBuilders: Readonly<Record<string, Builder | undefined>> = Object.assign(emptyTable<Builder>(), {
  coco(group: Group) {
    const [left, right, top] = [
      [-0.09, 0.1, 0],
      [0.09, 0.1, 0.03],
      [0, 0.25, 0],
    ] as const;
    for (const [x, y, z] of [left, right, top]) addBall(0.1, '#7a4a2a', x, y, z, group);
  },
  trigo(group: Group) {
    for (let i = -2; i <= 2; i++) {
      // The stalks fan out from the middle: i = 2 stands at x = 0.07 with a lean of -0.32, and a
      // negative turn about z tips the top towards +x.
      const stalk = leaning(group, i * 0.035, i % 2 === 0 ? 0.02 : -0.02, i * -0.16);
      addBox(0.025, 0.3, 0.025, '#d89a2c', 0, 0.15, 0, stalk);
      addBox(0.065, 0.16, 0.065, straw, 0, 0.37, 0, stalk);
    }
    addBox(0.2, 0.05, 0.1, '#c8503a', 0, 0.16, 0, group);
  },
  arroz(group: Group) {
    addBox(0.28, 0.26, 0.2, '#fdf8ee', 0, 0.13, 0, group);
    addBox(0.16, 0.07, 0.12, '#e4d6c0', 0, 0.29, 0, group);
    for (let i = -1; i <= 1; i++) addBox(0.025, 0.14, 0.025, '#a8c84a', i * 0.045, 0.38, 0, group);
  },
  soja(group: Group) {
    for (let i = -1; i <= 1; i++) {
      const pod = leaning(group, i * 0.09, i * 0.03, i * -0.25);
      addBox(0.08, 0.34, 0.06, '#5cb82e', 0, 0.18, 0, pod);
      for (let bean = 0; bean < 3; bean++) addBall(0.042, '#f4d05a', 0, 0.09 + bean * 0.09, 0.035, pod);
    }
  },
  cafe(group: Group) {
    addBox(0.03, 0.38, 0.03, '#6a4a2a', 0, 0.19, 0, group);
    addBox(0.2, 0.02, 0.09, '#3f9a3a', 0, 0.36, 0, group);
    for (let i = 0; i < 6; i++) {
      const side = i % 2 === 0 ? -1 : 1;
      // Three pairs, at heights 0.08, 0.18 and 0.28, left before right. Only i = 0 and i = 3 come
      // forward, one on each side.
      addBall(0.055, '#d8281e', side * 0.06, 0.08 + Math.floor(i / 2) * 0.1, i % 3 === 0 ? 0.03 : -0.02, group);
    }
  },
  algodao(group: Group) {
    addBox(0.03, 0.26, 0.03, '#7a5a32', 0, 0.13, 0, group);
    const bolls = [
      [-0.09, 0.22, 0],
      [0.09, 0.24, 0.02],
      [0, 0.27, -0.07],
      [0.01, 0.34, 0.03],
    ] as const;
    for (const [x, y, z] of bolls) addBall(0.09, '#ffffff', x, y, z, group);
  },
  batata(group: Group) {
    const tubers = [
      [-0.1, 0.07, 0.03],
      [0.1, 0.07, 0.04],
      [0, 0.07, -0.09],
      [-0.04, 0.18, -0.01],
      [0.06, 0.19, 0.02],
    ] as const;
    // Flattened, a tuber is 0.085 * 0.85, about 0.072, from middle to underside: hence the 0.07 of
    // the lower three.
    for (const [x, y, z] of tubers) addBall(0.085, '#b8844a', x, y, z, group).scale.set(1.15, 0.85, 0.95);
  },
  cana(group: Group) {
    for (let i = -1; i <= 1; i++) {
      const cane = leaning(group, i * 0.06, 0, i * -0.12);
      addBox(0.055, 0.44, 0.055, '#6cc23a', 0, 0.22, 0, cane);
      for (const y of [0.14, 0.28, 0.41]) addBox(0.068, 0.025, 0.068, '#3a8a2e', 0, y, 0, cane);
    }
    addBox(0.22, 0.05, 0.09, '#e8b04a', 0, 0.2, 0, group);
  },
});

export function addBall(radius: number, colour: string, x: number, y: number, z: number, parent: Object3D): Object3D {
  return addShape(new IcosahedronGeometry(radius, 1), colour, x, y, z, parent);
}

/**
 * The pivot is the foot at (x, 0, z): it stays put while the top swings. The lean is in radians,
 * and a positive one goes towards -x.
 */
export function leaning(parent: Object3D, x: number, z: number, lean: number): Group {
  const group = new Group();
  group.position.set(x, 0, z);
  group.rotation.z = lean;
  parent.add(group);
  return group;
}
