// What flares up where a weapon strikes and fades at once: the arc of a blow, and the ring of fire.
import {
  BufferAttribute,
  BufferGeometry,
  Color,
  DoubleSide,
  Mesh,
  MeshBasicMaterial,
  type Vector3,
  type Vector3Like,
} from 'three';
import { markShared } from '../../base/shared';
import type { Engine } from '../../run/engine';
import { drawOnce } from '../../scene/firstPicture';

interface FlashKind {
  readonly shape: BufferGeometry;
  /** Seconds. */
  readonly life: number;
  /** How high above the player's middle it lies. */
  readonly height: number;
  /** These change with its age in seconds. The size is a part of the full one, the turn is in radians. */
  size(age: number): number;
  opacity(age: number): number;
  turn(age: number): number;
}

export interface Flash {
  readonly obj: Mesh<BufferGeometry, MeshBasicMaterial>;
  readonly kind: FlashKind;
  readonly radius: number;
  /** Its direction about the vertical. */
  readonly yaw: number;
  age: number;
}

type Band = readonly [radius: number, height: number, color: string, opacity: number];

const slashLife = 0.16;
const sweep = 0.9;

/** White takes the colour of the flash. It is painted, with a dark rim: mere light could not be seen on snow. */
const blade: readonly Band[] = [
  [1, 0, '#5a3a86', 0.9],
  [0.93, 0, '#5a3a86', 0.9],
  [0.93, 0, '#ffffff', 1],
  [0.75, 0, '#ffffff', 1],
  [0.45, 0, '#ffffff', 0],
];

const slash: FlashKind = {
  shape: ringShape(1.8, 12, blade),
  life: slashLife,
  height: -0.1,
  size: age => 0.6 + (0.6 * age) / slashLife,
  opacity: age => 1 - (age / slashLife) ** 2,
  turn: age => sweep * (0.5 - age / slashLife),
};

const blastLife = 0.22;
const blast: FlashKind = {
  shape: ringShape(2 * Math.PI, 24, blade),
  life: blastLife,
  height: 0,
  size: age => 0.4 + 0.6 * Math.sqrt(age / blastLife),
  opacity: age => 1 - (age / blastLife) ** 2,
  turn: () => 0,
};

const nova: FlashKind = {
  shape: ringShape(2 * Math.PI, 40, [
    [0.8, 0.5, '#ffd24a', 0],
    [0.96, 0.22, '#ffb03a', 0.55],
    [1, 0, '#ff5a2a', 1],
    [0.92, 0, '#ff8a3a', 1],
    [0.8, 0, '#ffe08a', 0.9],
    [0.35, 0, '#ff8a3a', 0],
  ]),
  life: 0.5,
  height: -0.4,
  size: age => Math.min(1, 4 * age),
  opacity: age => Math.min(1, 2 * (1 - 2 * age)),
  turn: () => 0,
};

const paint = markShared(
  new MeshBasicMaterial({
    vertexColors: true,
    transparent: true,
    side: DoubleSide,
    forceSinglePass: true,
    depthWrite: false,
    fog: false,
  }),
);

/** The trace of a blow in this direction, level with the ground. */
export function slashArc(engine: Engine, at: Vector3, { x, z }: Vector3Like, radius: number, color: string): void {
  addFlash(engine, slash, at, radius, Math.atan2(x, z), color);
}

export function blastFlash(engine: Engine, at: Vector3, radius: number, color: string): void {
  addFlash(engine, blast, at, radius, 0, color);
}

export function novaFlash(engine: Engine, at: Vector3, radius: number): void {
  addFlash(engine, nova, at, radius, 0, '#ffffff');
}

/** Puts their look into the next picture. */
export function rehearseFlashes({ levelRoot }: Engine): void {
  // A material that another level has used would still have that one's shader.
  drawOnce(levelRoot, new Mesh(slash.shape, paint.clone()));
}

function addFlash(
  { adventure, levelRoot }: Engine,
  kind: FlashKind,
  at: Vector3,
  radius: number,
  yaw: number,
  color: string,
): void {
  const obj = new Mesh(kind.shape, paint.clone());
  obj.material.color.set(color);
  obj.position.copy(at).y += kind.height;
  levelRoot.add(obj);
  const flash = { obj, kind, radius, yaw, age: 0 };
  show(flash);
  adventure.flashes.push(flash);
}

export function fadeFlashes({ adventure, player }: Engine, dt: number): void {
  const { flashes } = adventure;
  for (let i = flashes.length - 1; i >= 0; i--) {
    const flash = flashes[i];
    if (!flash) continue;
    flash.age += dt;
    if (flash.age < flash.kind.life) {
      // A running player strikes as he runs.
      if (flash.kind === slash) flash.obj.position.copy(player).y += slash.height;
      show(flash);
      continue;
    }
    flashes.splice(i, 1);
    flash.obj.removeFromParent();
    flash.obj.material.dispose();
  }
}

function show({ age, kind, obj, radius, yaw }: Flash): void {
  obj.scale.setScalar(radius * kind.size(age));
  obj.material.opacity = kind.opacity(age);
  obj.rotation.y = yaw + kind.turn(age);
}

/** A ring of painted bands about the vertical, or a part of one that ends in two points; its middle looks along z. */
function ringShape(angle: number, segments: number, bands: readonly Band[]): BufferGeometry {
  const isWhole = angle >= 2 * Math.PI;
  const places: number[] = [];
  const tones: number[] = [];
  const faces: number[] = [];
  const tone = new Color();
  for (let i = 0; i <= segments; i++) {
    const turn = angle * (i / segments - 0.5);
    const width = isWhole ? 1 : Math.sin((Math.PI * i) / segments) ** 0.7;
    for (const [j, [radius, height, color, opacity]] of bands.entries()) {
      const from = 1 - (1 - radius) * width;
      places.push(from * Math.sin(turn), height, from * Math.cos(turn));
      tones.push(...tone.set(color).toArray(), opacity);
      const corner = i * bands.length + j;
      if (i === segments || j === bands.length - 1) continue;
      faces.push(
        corner,
        corner + 1,
        corner + bands.length,
        corner + 1,
        corner + bands.length + 1,
        corner + bands.length,
      );
    }
  }
  return markShared(
    new BufferGeometry()
      .setAttribute('position', new BufferAttribute(new Float32Array(places), 3))
      .setAttribute('color', new BufferAttribute(new Float32Array(tones), 4))
      .setIndex(faces),
  );
}
