// Goods that are no food of the pack and no crop, as they are carried: wool, feathers, clothes, drinks, flowers.
import { ConeGeometry, CylinderGeometry, type Group, type Object3D, TorusGeometry } from 'three';
import { emptyTable } from '../../../base/records';
import { addBox, addShape } from './boxes';
import { addBall, type Builder, leaning } from './harvestModels';

/**
 * Builds carried goods from simple shapes, each builder filling the group it is given, with
 * heights counted from y = 0. Upright round parts go through addCup, which takes the height of
 * their foot, and lying ones through addRod, which takes the height of their axis. Bands, labels
 * and stripes are made slightly larger than what they lie on, since faces in the same plane would
 * flicker.
 */
const cream = '#fff4e0';
const white = '#f4f0e8';
const petals = ['#ff6a9a', '#ffd84a', '#b07aff', '#ff6a9a'];

/** Good by good; they stand on the ground. */
export const madeGoods: Readonly<Record<string, Builder | undefined>> = Object.assign(emptyTable<Builder>(), {
  la(group: Group) {
    addBall(0.21, white, 0, 0.21, 0, group);
    for (const turn of [-0.5, 0.5, 1.5]) {
      // A ring reaches 0.2 + 0.025 = 0.225 from the middle, just past the ball's 0.21, so it shows
      // as a half-sunk thread.
      addShape(new TorusGeometry(0.2, 0.025, 4, 10), '#c8a888', 0, 0.21, 0, group).rotation.set(0.8, turn, 0);
    }
  },
  pelo(group: Group) {
    for (const [x, y, z] of [
      [-0.12, 0.12, 0],
      [0.12, 0.12, 0.04],
      [0, 0.24, 0],
    ] as const) {
      addBall(0.14, '#d8b890', x, y, z, group);
    }
  },
  pena(group: Group) {
    for (const side of [-1, 1]) {
      // The two lean apart, and 0.06 between them in z keeps their vanes, 0.03 thick, from cutting
      // into each other.
      const feather = leaning(group, side * 0.05, side * 0.03, side * -0.25);
      addBox(0.02, 0.5, 0.02, '#c8a888', 0, 0.25, 0, feather);
      addBox(0.16, 0.26, 0.03, white, 0, 0.32, 0, feather);
      addBox(0.1, 0.08, 0.03, '#5a9ad8', 0, 0.49, 0, feather);
    }
  },
  tecido(group: Group) {
    addRod(0.12, 0.4, '#c87ad8', 0.12, group);
    // Longer than the roll by 0.08, so the core shows 0.04 at each end.
    addRod(0.05, 0.48, cream, 0.12, group);
  },
  roupa(group: Group) {
    addBox(0.28, 0.36, 0.1, '#4a8ad8', 0, 0.18, 0, group);
    addBox(0.12, 0.05, 0.11, cream, 0, 0.345, 0, group);
    for (const side of [-1, 1]) addBox(0.14, 0.2, 0.1, '#3a6ab8', side * 0.19, 0.25, 0, group).rotation.z = side * 0.5;
  },
  travesseiro(group: Group) {
    addBox(0.46, 0.14, 0.32, '#f0f0fa', 0, 0.1, 0, group);
    for (const x of [-0.13, 0.13]) addBox(0.07, 0.15, 0.33, '#7a90e0', x, 0.1, 0, group);
  },
  bebida(group: Group) {
    addCup(0.16, 0.12, 0.26, cream, 0, group);
    // The cup is a closed cylinder 0.26 high, so the drink must rise above its lid: it spans 0.25
    // to 0.27.
    addCup(0.13, 0.13, 0.02, '#5a3a2a', 0.25, group);
    addBox(0.1, 0.12, 0.04, cream, 0.18, 0.14, 0, group);
  },
  vinho(group: Group) {
    addCup(0.1, 0.1, 0.28, '#7a1a3a', 0, group);
    // Each part starts where the one below ends: 0.28, then 0.28 + 0.08 = 0.36.
    addCup(0.04, 0.1, 0.08, '#7a1a3a', 0.28, group);
    addCup(0.04, 0.04, 0.12, '#e8b43c', 0.36, group);
    addCup(0.105, 0.105, 0.12, cream, 0.08, group);
  },
  pipoca(group: Group) {
    addCup(0.18, 0.13, 0.26, '#e2483a', 0, group);
    // Widens with the bucket, whose radius at 0.09 is about 0.147 and at 0.17 about 0.163.
    addCup(0.17, 0.16, 0.08, cream, 0.09, group);
    for (const [x, z] of [
      [-0.08, 0.05],
      [0.08, 0.06],
      [0, -0.08],
    ] as const) {
      addBall(0.09, '#fff2c0', x, 0.29, z, group);
    }
  },
  frito(group: Group) {
    addBall(0.14, '#f0a83a', 0, 0.12, 0, group).scale.set(1.5, 0.85, 0.9);
    addBox(0.12, 0.05, 0.16, '#e2583a', 0.25, 0.12, 0, group);
  },
  flor(group: Group) {
    for (const side of [-1, 0, 1]) addFlower(group, side * 0.06, side * -0.3, '#ff6a9a');
  },
  buque(group: Group) {
    petals.forEach((colour, i) => {
      // Four flowers centred on 1.5: the first stands at x = -0.06 with lean 0.375, the last
      // mirrors it.
      addFlower(group, (i - 1.5) * 0.04, (1.5 - i) * 0.25, colour);
    });
    addShape(new ConeGeometry(0.24, 0.32, 7), cream, 0, 0.15, 0, group).rotation.x = Math.PI;
  },
  adubo(group: Group) {
    addShape(new ConeGeometry(0.24, 0.26, 7), '#6a4a2a', 0, 0.13, 0, group);
    addBox(0.16, 0.05, 0.05, '#f08a9a', 0.04, 0.2, 0.07, group);
  },
});

/** A round thing that stands: a cup, a bottle or a ring about it. */
function addCup(top: number, foot: number, height: number, colour: string, y: number, group: Object3D): void {
  // A cylinder's origin is its middle, so half the height lifts its foot to y.
  addShape(new CylinderGeometry(top, foot, height, 8), colour, 0, y + height / 2, 0, group);
}

/** A round thing that lies. */
function addRod(radius: number, length: number, colour: string, y: number, group: Object3D): void {
  // The quarter turn lays the cylinder along x. It rests on the ground when y equals the radius.
  addShape(new CylinderGeometry(radius, radius, length, 8), colour, 0, y, 0, group).rotation.z = Math.PI / 2;
}

function addFlower(group: Group, x: number, lean: number, colour: string): void {
  const flower = leaning(group, x, 0, lean);
  addBox(0.03, 0.34, 0.03, '#4a9a3a', 0, 0.17, 0, flower);
  addBall(0.09, colour, 0, 0.38, 0, flower);
}
