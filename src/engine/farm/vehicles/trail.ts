// What vehicles leave behind them: a little dust on the ground, and foam on the water.
import { Color, IcosahedronGeometry, type InstancedMesh, Matrix4, MeshBasicMaterial, type Object3D } from 'three';
import { onRoad } from '../core/ground/groundTests';
import { lengthOf } from '../core/math';
import { farmPlayer } from '../core/player';
import { farmState } from '../core/save/state';
import { movingInstances, showInstances } from '../world/models/instances';
import { drivenVehicle, drivenVehicleKind } from './driven';
import { vehicleObjects } from './vehicleObjects';

interface Puff {
  x: number;
  y: number;
  z: number;
  /** Seconds since it rose; none that is older than its kind's life is seen. */
  t: number;
  kind: Look;
}

interface Look {
  readonly colour: Color;
  readonly life: number;
  readonly size: number;
  /** How flat it lies, and how fast it rises. */
  readonly height: number;
  readonly rise: number;
}

const looks = {
  dust: { colour: new Color('#e6d3a8'), life: 0.7, size: 0.26, height: 1, rise: 0.5 },
  road: { colour: new Color('#d8cdbb'), life: 0.45, size: 0.18, height: 1, rise: 0.4 },
  foam: { colour: new Color('#f2fbff'), life: 1.5, size: 0.42, height: 0.08, rise: 0 },
} satisfies Record<string, Look>;

/** Units of the way from one puff to the next, and the slowest that raises any. */
const spacing = 0.4;
const slowest = 2.5;
const behind = 0.95;
const aside = 0.42;
const count = 72;

const puffs: Puff[] = Array.from({ length: count }, () => ({ x: 0, y: 0, z: 0, t: 9, kind: looks.dust }));
let next = 0;
let mesh: InstancedMesh | undefined;
let wayLeft = 0;
const last = { x: 0, z: 0 };
const matrix = new Matrix4();

/** Its shader is ready before the first ride, where there is anything to ride on. */
export function prepareTrail(): void {
  if (farmState.vehicles.length > 0) mesh ??= makeMesh();
}

export function tickTrail(dt: number): void {
  const vehicle = drivenVehicle === null ? undefined : vehicleObjects[drivenVehicle];
  const { x, z } = farmPlayer.o.position;
  const way = lengthOf(x - last.x, z - last.z);
  last.x = x;
  last.z = z;
  if (vehicle && way < 2 && way > slowest * dt) leave(vehicle, way);
  if (mesh?.visible || puffs.some(isSeen)) draw(dt);
}

function leave({ position, rotation }: Object3D, way: number): void {
  wayLeft -= way;
  if (wayLeft > 0) return;
  wayLeft = spacing;
  const isBoat = drivenVehicleKind()?.isBoat;
  const kind = isBoat ? looks.foam : onRoad(position.x, position.z) ? looks.road : looks.dust;
  // Its front looks toward −z.
  const [sin, cos] = [Math.sin(rotation.y), Math.cos(rotation.y)];
  for (const side of [-aside, aside]) {
    const puff = puffs[next];
    next = (next + 1) % count;
    if (!puff) continue;
    puff.x = position.x + sin * behind + cos * side;
    puff.z = position.z + cos * behind - sin * side;
    puff.y = isBoat ? 0.06 : position.y + 0.12;
    puff.t = 0;
    puff.kind = kind;
  }
}

function isSeen({ t, kind }: Readonly<Puff>): boolean {
  return t < kind.life;
}

function draw(dt: number): void {
  mesh ??= makeMesh();
  let shown = 0;
  for (const puff of puffs) {
    puff.t += dt;
    if (!isSeen(puff)) continue;
    const { kind, x, y, z, t } = puff;
    const part = t / kind.life;
    // It swells fast and is gone slowly.
    const radius = kind.size * (0.5 + part) * Math.min(1, 2.2 * (1 - part));
    matrix.makeScale(radius, radius * kind.height, radius).setPosition(x, y + kind.rise * t, z);
    mesh.setMatrixAt(shown, matrix);
    mesh.setColorAt(shown, kind.colour);
    shown++;
  }
  showInstances(mesh, shown);
}

function makeMesh(): InstancedMesh {
  const material = new MeshBasicMaterial({ transparent: true, opacity: 0.55, depthWrite: false });
  const made = movingInstances(new IcosahedronGeometry(1, 1), material, count);
  // Now it is known that each has a colour of its own.
  made.setColorAt(0, looks.dust.colour);
  return made;
}
