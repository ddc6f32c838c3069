// The room that the player furnishes: its floor, two walls with windows, its light by day and at night.
import {
  BufferGeometry,
  CanvasTexture,
  Color,
  DirectionalLight,
  Float32BufferAttribute,
  Fog,
  Group,
  HemisphereLight,
  MathUtils,
  Mesh,
  MeshBasicMaterial,
  PerspectiveCamera,
  PlaneGeometry,
  Scene,
  SRGBColorSpace,
} from 'three';
import { createModel, hasModel } from '../../base/models';
import { bakeStatic } from '../world/models/baking';
import { addBox } from '../world/models/boxes';
import { dayState } from '../world/sky/day';
import { lightGarden, makeGarden } from './garden';
import { roomHalf } from './homeRules';

const background = '#2a2018';
/** Walls are so much higher than their models. */
const wallStretch = 1.7;
const pieces = 7;
/** The panes of a window in its model, and how far before the wall they are. */
const pane = { middle: 0.5, width: 0.6, foot: 0.44, top: 0.86, out: 0.0138 };

const dayLight = { sky: new Color('#fff4e0'), ground: new Color('#7a6050'), power: 1.7, sun: 1.4 };
/** Somebody has left a light on. */
const nightLight = { sky: new Color('#ffe2c8'), ground: new Color('#6a5066'), power: 1.5, sun: 0.8 };
const sunColour = new Color('#fff2d8');
const eveningColour = new Color('#ffcf9c');

export const houseScene: Scene = new Scene();
export const houseCamera: PerspectiveCamera = new PerspectiveCamera(40, 1, 0.1, 100);
const air = new HemisphereLight(dayLight.sky, dayLight.ground, dayLight.power);
const sun = new DirectionalLight(sunColour, dayLight.sun);
sun.position.set(3, 8, 5);
const nightPanes = new MeshBasicMaterial({ transparent: true, opacity: 0, toneMapped: false, fog: false });

const sunPatches = new MeshBasicMaterial({
  color: '#ffe9b0',
  transparent: true,
  depthWrite: false,
  toneMapped: false,
  fog: false,
});

/** Once, at the first entry. */
export function buildInterior(): void {
  houseScene.background = new Color(background);
  // So far away that nobody sees it: with it the farm's own shaders do for the house, too.
  houseScene.fog = new Fog(background, 80, 100);
  houseScene.add(air, sun);
  const room = new Group();
  if (hasModel('fu_floorFull') && hasModel('fu_wall')) furnishWithModels(room);
  else buildOfBoxes(room);
  bakeStatic(room);
  houseScene.add(room, makeGarden());
}

function furnishWithModels(room: Group): void {
  for (let i = 0; i < pieces; i++) {
    for (let j = 0; j < pieces; j++) addPart(room, 'floorFull', i - roomHalf, j - roomHalf + 1, 0);
    const isWindow = i === 2 || i === 4;
    addPart(room, isWindow ? 'wallWindow' : 'wall', i - roomHalf, -roomHalf, 0);
    addPart(room, sideWall(i), -roomHalf, i - roomHalf + 1, 1);
    if (isWindow) {
      addNightPane(i - roomHalf, -roomHalf, 0);
      addSunPatch(i - roomHalf + pane.middle);
    }
    if (sideWall(i) === 'wallWindow') addNightPane(-roomHalf, i - roomHalf + 1, 1);
  }
}

function sideWall(place: number): string {
  if (place === 5) return 'wallDoorway';
  return place === 2 ? 'wallWindow' : 'wall';
}

/** A raw part of the building kit: it begins at its own origin. */
function addPart(room: Group, name: string, x: number, z: number, quarters: number): void {
  const key = hasModel(`fu_${name}`) ? `fu_${name}` : 'fu_wall';
  const { root } = createModel(key);
  const holder = new Group().add(root);
  holder.position.set(x, 0, z);
  holder.rotation.y = (quarters * Math.PI) / 2;
  if (name !== 'floorFull') holder.scale.y = wallStretch;
  room.add(holder);
}

/** Where the sun shines through a window onto the floor. */
function addSunPatch(x: number): void {
  const [near, far, aside] = [1.15 - roomHalf, 2.5 - roomHalf, 0.5];
  const half = pane.width / 2;
  for (const side of [-1, 1]) {
    const [left, right] = side < 0 ? [-half, -0.03] : [0.03, half];
    const shape = new BufferGeometry();
    const corners = [
      [x + left, near],
      [x + left + aside, far],
      [x + right + aside, far],
      [x + right, near],
    ].flatMap(([cornerX = 0, z = 0]) => [cornerX, 0.012, z]);
    shape.setAttribute('position', new Float32BufferAttribute(corners, 3));
    shape.setIndex([0, 1, 2, 0, 2, 3]);
    houseScene.add(new Mesh(shape, sunPatches));
  }
}

/** The night before a window, which shows the day. */
function addNightPane(x: number, z: number, quarters: number): void {
  const { width, foot, top, middle, out } = pane;
  nightPanes.map ??= nightView();
  const sky = new Mesh(new PlaneGeometry(width, (top - foot) * wallStretch), nightPanes);
  sky.position.set(middle, ((foot + top) / 2) * wallStretch, out);
  const holder = new Group().add(sky);
  holder.position.set(x, 0, z);
  holder.rotation.y = (quarters * Math.PI) / 2;
  houseScene.add(holder);
}

/** For what isn't worth a model. */
export function paintTexture(
  width: number,
  height: number,
  draw: (paint: CanvasRenderingContext2D) => void,
): CanvasTexture {
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { width, height });
  const paint = canvas.getContext('2d');
  if (paint) draw(paint);
  return new CanvasTexture(canvas);
}

/** The moon and some stars over a dark hill. */
function nightView(): CanvasTexture {
  const texture = paintTexture(60, 72, paint => {
    paint.fillStyle = '#1e2050';
    paint.fillRect(0, 0, 60, 72);
    paint.fillStyle = '#fff4cc';
    for (const [x, y] of starPlaces) paint.fillRect(x, y, 2, 2);
    paint.beginPath();
    paint.arc(44, 18, 7, 0, 7);
    paint.fill();
    paint.fillStyle = '#1a3a38';
    paint.beginPath();
    paint.ellipse(36, 74, 44, 26, 0, 0, 7);
    paint.fill();
  });
  texture.colorSpace = SRGBColorSpace;
  return texture;
}

const starPlaces = [
  [8, 10],
  [20, 26],
  [26, 8],
  [10, 38],
  [34, 36],
  [50, 40],
] as const;

/** What a game without the building kit shows in its place. */
function buildOfBoxes(room: Group): void {
  addBox(7, 0.1, 7, '#c8935a', 0, -0.05, 0, room);
  for (let x = -3; x <= 3; x += 0.5) addBox(0.02, 0.006, 7, '#a87440', x, 0, 0, room);
  addBox(7, 2.6, 0.15, '#f2e2c4', 0, 1.3, -roomHalf, room);
  addBox(0.15, 2.6, 7, '#ead6b4', -roomHalf, 1.3, 0, room);
  addBox(7, 0.16, 0.18, '#8a5a38', 0, 0.08, -roomHalf, room);
  addBox(0.18, 0.16, 7, '#8a5a38', -roomHalf, 0.08, 0, room);
  for (const x of [-1.6, 1.6]) {
    addBox(1.1, 0.8, 0.05, '#9ad6f0', x, 1.5, 0.08 - roomHalf, room);
    for (const y of [1.08, 1.92]) addBox(1.2, 0.08, 0.08, '#7a4a22', x, y, 0.1 - roomHalf, room);
  }
  addBox(0.06, 1.8, 0.9, '#7a4a22', 0.1 - roomHalf, 0.9, 1.6, room);
  addBox(0.08, 0.08, 0.08, '#ffd84a', 0.16 - roomHalf, 0.9, 1.9, room);
}

/** The light in which the house's things are shown at their best. */
export function addDaylight(scene: Scene): void {
  const light = new DirectionalLight(sunColour, dayLight.sun);
  light.position.copy(sun.position);
  scene.add(new HemisphereLight(dayLight.sky, dayLight.ground, dayLight.power), light);
}

/** In a picture with shadows the furniture throws some, too. */
export function castShadows(on: boolean): void {
  sun.castShadow = on;
  const { camera, mapSize } = sun.shadow;
  mapSize.set(1024, 1024);
  Object.assign(camera, { left: -6, right: 6, top: 6, bottom: -6, near: 1, far: 20 });
  camera.updateProjectionMatrix();
  sun.shadow.bias = -0.002;
}

/** The light of the hour. */
export function lightRoom(): void {
  const { night } = dayState;
  lightGarden(night);
  air.color.lerpColors(dayLight.sky, nightLight.sky, night);
  air.groundColor.lerpColors(dayLight.ground, nightLight.ground, night);
  air.intensity = MathUtils.lerp(dayLight.power, nightLight.power, night);
  sun.color.lerpColors(sunColour, eveningColour, night);
  sun.intensity = MathUtils.lerp(dayLight.sun, nightLight.sun, night);
  nightPanes.opacity = night;
  nightPanes.visible = night > 0;
  sunPatches.opacity = 0.34 * (1 - night);
}
