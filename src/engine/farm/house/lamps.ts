// What the house's lamps do at night: each brightens all around it, and has a halo.
import {
  type CanvasTexture,
  CustomBlending,
  DstColorFactor,
  OneFactor,
  Sprite,
  SpriteMaterial,
  type SpriteMaterialParameters,
} from 'three';
import { dayState } from '../world/sky/day';
import { type HomeObject, homeItems } from './homeItems';
import { houseScene, paintTexture } from './room';

/** How high in the model its light is, and how far it reaches. */
interface Lamp {
  /**
   * A share of the piece's standing height, not a length: a lamp 1.5 high that stands on the
   * floor, with 0.78 here, shines from 1.17.
   */
  readonly at: number;
  /**
   * The full width of the glow, so it fades out at half of this from the light.
   */
  readonly reach: number;
}

const lamps: Readonly<Record<string, Lamp | undefined>> = {
  lampRoundFloor: { at: 0.78, reach: 3.8 },
  lampSquareFloor: { at: 0.78, reach: 3.8 },
  lampRoundTable: { at: 0.7, reach: 3 },
  lampSquareTable: { at: 0.7, reach: 3 },
  lampWall: { at: 0.6, reach: 3 },
  lampSquareCeiling: { at: 0.3, reach: 4.6 },
};
const haloSize = 0.95;
let looks: readonly [glow: SpriteMaterial, halo: SpriteMaterial] | undefined;
const lights: Sprite[] = [];
/**
 * How many sprites this pass has taken so far, and so the index of the next one to take.
 */
let used = 0;

/** Puts a light into every lamp that stands in the room. */
export function lightLamps(): void {
  const [glow, halo] = materials();
  used = 0;
  if (dayState.night > 0) {
    glow.opacity = dayState.night;
    halo.opacity = dayState.night;
    for (const object of homeItems) shine(object, glow, halo);
  }
  // Sprites are kept for reuse and only hidden. Each lit lamp takes two, so when two lamps become
  // one, the last two of the four go dark; by day all do.
  lights.forEach((light, i) => {
    light.visible = i < used;
  });
}

function shine({ piece, standing: { x, y, z, h }, o }: HomeObject, glow: SpriteMaterial, halo: SpriteMaterial): void {
  const lamp = lamps[piece.model];
  // A lamp that is being moved is hidden, and gives no light until it is put down or called off.
  if (!lamp || !o.visible) return;
  put(glow, lamp.reach, x, y + h * lamp.at, z);
  put(halo, haloSize, x, y + h * lamp.at, z);
}

function put(material: SpriteMaterial, size: number, x: number, y: number, z: number): void {
  let light = lights[used];
  if (!light) {
    light = new Sprite(material);
    lights.push(light);
    houseScene.add(light);
  }
  used++;
  light.material = material;
  light.scale.setScalar(size);
  light.position.set(x, y, z);
}

function materials(): readonly [SpriteMaterial, SpriteMaterial] {
  if (looks) return looks;
  const map = softDisc();
  const common: SpriteMaterialParameters = {
    map,
    transparent: true,
    depthTest: false,
    depthWrite: false,
    fog: false,
    toneMapped: false,
    blending: CustomBlending,
    blendDst: OneFactor,
  };
  // More of the colours that are there, and the light itself.
  const glow = new SpriteMaterial({ ...common, color: '#f0cc98', blendSrc: DstColorFactor });
  // Added as it is, so it shows even before black, where the glow, multiplied by what is behind
  // it, adds nothing.
  const halo = new SpriteMaterial({ ...common, color: '#c88a48', blendSrc: OneFactor });
  looks = [glow, halo];
  return looks;
}

function softDisc(): CanvasTexture {
  return paintTexture(64, 64, paint => {
    const fade = paint.createRadialGradient(32, 32, 0, 32, 32, 32);
    for (let i = 0; i <= 8; i++) {
      // Falls off by the square: halfway out, at i = 4, it is 64 of 255. It must end at black,
      // which adds nothing, or the sprite's square corners would show.
      const light = Math.round(255 * (1 - i / 8) ** 2);
      fade.addColorStop(i / 8, `rgb(${light} ${light} ${light})`);
    }
    paint.fillStyle = fade;
    paint.fillRect(0, 0, 64, 64);
  });
}
