// What light and shade do to the picture, read from its pixels.
import {
  BoxGeometry,
  InstancedMesh,
  Matrix4,
  Mesh,
  MeshBasicMaterial,
  MeshStandardMaterial,
  PlaneGeometry,
  Vector3,
} from 'three';
import { beforeAll, beforeEach, expect, test } from 'vitest';
import { placeCamera } from '../../core/camera';
import { frameClock } from '../../core/clock';
import { cullFarm } from '../../core/culling';
import { farmPlayer } from '../../core/player';
import { tickSeenThrough } from '../../core/seenThrough';
import { createStage, farmCamera, farmRenderer, farmScene, renderFarm, setGraphicsMode } from '../../core/stage';
import { tickGroundShade } from './groundShade';
import { carryFirstLamp, type Lamp, setLamps } from './lampLight';
import { setLampStrength } from './lightLayers';

/**
 * The ground is unlit and not tone mapped, so untouched it reads 128: less means shade, more means
 * lamplight.
 */
const grey = 128;

beforeAll(() => {
  createStage(document.body.appendChild(document.createElement('div')));
  const ground = new Mesh(new PlaneGeometry(80, 80), new MeshBasicMaterial({ color: '#808080', toneMapped: false }));
  farmScene.add(ground.rotateX(-Math.PI / 2));
  farmScene.add(farmPlayer.o);
  placeCamera();
  cullFarm();
});

beforeEach(() => setGraphicsMode('media'));

/**
 * The block is 1.6 high around its middle, so with y at 0.8 it stands on the ground.
 */
function block(x: number, y: number, z: number, width = 1.6): Mesh {
  const mesh = new Mesh(new BoxGeometry(width, 1.6, 0.4), new MeshStandardMaterial({ color: '#000000' }));
  mesh.position.set(x, y, z);
  mesh.castShadow = true;
  return mesh;
}

/** The red of the picture where a point of the world is. */
function redAt(x: number, y: number, z: number): number {
  // Drawing and reading happen in one go, because a browser may empty the drawing buffer once the
  // frame has been shown.
  renderFarm();
  const gl = farmRenderer.getContext();
  const place = new Vector3(x, y, z).project(farmCamera);
  const pixel = new Uint8Array(4);
  // Projected places run from -1 to 1 and are brought to 0 to 1 here; rows of pixels count from
  // the bottom, as y does, so nothing is flipped.
  const [left, bottom] = [(place.x + 1) / 2, (place.y + 1) / 2];
  gl.readPixels(left * gl.drawingBufferWidth, bottom * gl.drawingBufferHeight, 1, 1, gl.RGBA, gl.UNSIGNED_BYTE, pixel);
  return pixel[0] ?? 0;
}

/** The ground on the far side of a thing, seen from the sun, and on the near side. */
function sides(x: number): [away: number, near: number] {
  // What has changed is painted anew bit by bit.
  for (let second = 0; second < 6; second++) tickGroundShade(1, Number.POSITIVE_INFINITY);
  // A block of the usual width ends 0.8 from its middle: the first point lies 0.3 beyond its right
  // edge, the second 0.8 beyond its left edge and in front of it.
  return [redAt(x + 1.1, 0, -0.2), redAt(x - 1.6, 0, 0.6)];
}

test('shade lies on the side away from the sun, and comes and goes with what throws it', () => {
  const thing = block(2, 0.8, 0);
  farmScene.add(thing);
  const [away, near] = sides(2);
  expect(away).toBeLessThan(0.8 * grey);
  // With -1 digits, toBeCloseTo allows a difference of less than 5, so this means ground without
  // shade.
  expect(near).toBeCloseTo(grey, -1);

  thing.position.x = -3;
  // The shade is ticked before redAt draws, so the new position has to reach the world matrix by
  // hand.
  thing.updateMatrixWorld();
  expect(sides(2)[0]).toBeCloseTo(grey, -1);
  expect(sides(-3)[0]).toBeLessThan(0.8 * grey);

  // There the shadows are real ones.
  setGraphicsMode('alta');
  expect(sides(-3)[0]).toBeCloseTo(grey, -1);
  setGraphicsMode('media');
  thing.removeFromParent();
  expect(sides(-3)[0]).toBeCloseTo(grey, -1);
});

test('shade goes within a second with all that threw it, whatever grows meanwhile', () => {
  const places = [-4, 2].flatMap(x => [-3, 2].map(z => ({ x, z })));
  const trees = places.map(({ x, z }) => block(x, 0.8, z));
  const crops = places.map(({ x, z }) => block(2 * x, 0.2, 3 * z, 0.4));
  farmScene.add(...trees, ...crops);
  const redBeside = (): number[] => places.map(({ x, z }) => redAt(x + 1.1, 0, z - 0.2));
  // Called for its ticks alone, which paint the shade of all the trees; the colours it returns
  // aren't needed.
  sides(2);
  // Even the brightest of the four places must be in shade; after the trees have gone, even the
  // darkest must be plain ground.
  expect(Math.max(...redBeside())).toBeLessThan(0.8 * grey);
  farmScene.remove(...trees);
  // Thirty frames of 1/30 make up the one second, and the crops change in each of them, so the old
  // shade has to go while there is other work.
  for (let frame = 0; frame < 30; frame++) {
    for (const crop of crops) crop.scale.y += 0.001;
    farmScene.updateMatrixWorld();
    tickGroundShade(1 / 30, 0);
  }
  expect(Math.min(...redBeside())).toBeCloseTo(grey, -1);
  farmScene.remove(...crops);
});

test('what is drawn at many places at once throws no shade at another', () => {
  const { geometry, material } = block(0, 0, 0);
  // The mesh itself stays at the origin and only its instance stands at x = 6, so shade thrown
  // from the mesh's own place would show up at 0, where the test looks.
  const pegs = new InstancedMesh(geometry.translate(0, 0.8, 0), material, 1);
  pegs.setMatrixAt(0, new Matrix4().makeTranslation(6, 0, 0));
  pegs.castShadow = true;
  farmScene.add(pegs);
  expect(sides(0)[0]).toBeCloseTo(grey, -1);
  pegs.removeFromParent();
});

test('lamps that stand together are hardly brighter than one', () => {
  // The first lamp is the carried one and takes no part in the others' shares; at x = 60 with a
  // reach of 1 it adds nothing here.
  const carried = { x: 60, y: 1, z: 0, w: 0, h: 0, reach: 1 };
  const lamp = { x: -2, y: 6, z: 0, w: 0.1, h: 0.1, reach: 3 };
  const redUnder = (...lamps: Lamp[]): number => {
    setLamps([carried, ...lamps]);
    setLampStrength(1);
    return redAt(-2, 0, 0);
  };
  const one = redUnder(lamp);
  expect(one).toBeGreaterThan(1.2 * grey);
  // Lamps 0.2 apart with a reach of 3 give each other full light, as 1 - 0.2 / 3 = 0.93 is past
  // the 0.9 where smoothstep ends. Each gets a share of about 1/3, and together they come to about
  // one lamp.
  expect(redUnder(lamp, { ...lamp, x: -1.8 }, { ...lamp, x: -2.2 })).toBeLessThan(1.15 * one);
  // The three shares already add up to about 1 here, so the carried lamp is left with almost no
  // power. It can be moved only while its layer is visible, hence after setLampStrength(1).
  carryFirstLamp(-2, 0);
  expect(redAt(-2, 0, 0)).toBeLessThan(1.15 * one);
  setLampStrength(0);
});

test('the farmer shows through a wall once he is hidden, not through what he stands in', async () => {
  const figure = block(0, 0.8, 0, 0.6);
  farmPlayer.figure = figure;
  farmPlayer.o.add(figure);
  // Its lower edge is at 1.6, level with the top of the figure, and it stands well in front of it.
  const wall = block(0, 2.4, 2, 4);
  farmScene.add(wall);
  const redOfFarmer = async (): Promise<number> => {
    for (let frame = 0; frame < 20; frame++) {
      tickSeenThrough(0.05);
      renderFarm();
      // The graphics card answers between two frames.
      await new Promise(requestAnimationFrame);
    }
    return redAt(0, 0.8, 0);
  };
  frameClock.time = 2;
  expect(await redOfFarmer()).toBeGreaterThan(75);

  // Now the wall reaches from z = 0.1 to 0.5 and the figure from -0.2 to 0.2, so he stands partly
  // inside it and must stay dark, just as he does without a wall.
  wall.position.set(0, 0.8, 0.3);
  expect(await redOfFarmer()).toBeLessThan(60);
  wall.removeFromParent();
  expect(await redOfFarmer()).toBeLessThan(60);
});
