// What lies around the room, where the house has no walls: a lawn with flowers, bushes and stones that lead to the door.
import { Color, Group, Mesh } from 'three';
import type { Point } from '../core/math';
import { meltPainted } from '../world/models/baking';
import { paintedMaterial } from '../world/models/boxes';
import { modelInstance } from '../world/models/packs';
import { growDrift } from '../world/terrain/flowerDrifts';
import { lawnColour, paintFarGrass } from '../world/terrain/grass';
import { blot, Painting } from '../world/terrain/painting';
import { seededDraws } from '../world/terrain/zoneRules';
import { roomHalf } from './homeRules';

/** The floor lies higher than the grass, on a step of stone. */
const ground = -0.12;
const step = { reach: roomHalf + 0.3, top: 0.06, light: '#cbb894', dark: '#8d7a66' };
const sight = 120;
const lawn = { x: -4, z: -4, w: 52, d: 52 };
const stones = { count: 7, first: -4.5, apart: 1.05, z: 2, radius: 0.4, colour: '#c9b99a' };
const flowerColours = ['#ffffff', '#ff6a8a', '#ffd84a', '#b07aff'];

/** Beds of flowers: before the open sides, where they hide nothing, and farther out. */
const drifts = [
  [1.2, 5.1, 3.6, 0.8],
  [5.1, 0.6, 0.8, 3.4],
  [-3.2, 5.4, 1.6, 0.8],
  [5.4, -3.4, 0.8, 1.6],
  [-6.6, -1.6, 1.2, 3],
  [-1, -6.8, 3.4, 1],
  [4.6, -7.6, 2, 1],
  [-8, 4.6, 2.4, 1],
] as const;

const bushes = [
  [-5.6, -5.4, 1.7],
  [-7.8, -3.8, 1.3],
  [-3.4, -7.4, 1.4],
  [2.2, -6.2, 1.5],
  [6.8, -5.6, 1.6],
  [-6.2, 6, 1.4],
  [7.4, 3.6, 1.3],
] as const;

const daylight = new Color('#ffffff');
/** What makes the light of the house's lamps as blue as the farm's nights are. */
const moonlight = new Color(0.36, 0.55, 1.9);
const outdoors = paintedMaterial().clone();

export function lightGarden(night: number): void {
  outdoors.color.lerpColors(daylight, moonlight, night);
}

export function makeGarden(): Mesh | Group {
  const garden = new Group();
  const painting = new Painting();
  painting.rectangle(-sight, -sight, sight, sight, lawnColour, -0.05);
  paintFarGrass(painting, lawn, true, 0);
  const { reach, top, light, dark } = step;
  painting.rectangle(-reach, -reach, reach + 0.12, reach + 0.12, dark, top - 0.02);
  painting.rectangle(-reach, -reach, reach, reach, light, top);
  const flowers = new Painting();
  const draw = seededDraws(7);
  for (let n = 0; n < stones.count; n++) {
    const stone = { x: stones.first - n * stones.apart, z: stones.z + 0.5 * (draw() - 0.5) };
    painting.polygon(blot(stone, stones.radius, draw), stones.colour, 0.02);
  }
  const isFree = ({ x, z }: Point): boolean => Math.max(Math.abs(x), Math.abs(z)) > reach + 0.3;
  for (const [x, z, w, d] of drifts) growDrift(flowers, { x, z, w, d }, flowerColours, draw, isFree);
  garden.add(new Mesh(painting.geometry(), paintedMaterial()));
  for (const [n, [x, z, size]] of bushes.entries()) {
    const bush = modelInstance('nat', n % 2 ? 'plant_bushLarge' : 'plant_bushDetailed', size);
    bush.position.set(x, 0, z);
    garden.add(bush);
  }
  garden.add(new Mesh(flowers.geometry(), paintedMaterial()));
  garden.position.y = ground;
  const melted = meltPainted(garden);
  if (melted) melted.material = outdoors;
  return melted ?? garden;
}
