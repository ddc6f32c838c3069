// The farmer while zombies are about: he shoots by himself with his slingshot, as far as the ring around him reaches.
import { Group, Mesh, MeshBasicMaterial, RingGeometry } from 'three';
import { yawTo } from '../core/math';
import { farmPlayer } from '../core/player';
import { farmScene } from '../core/stage';
import { inHouse } from '../house/inside';
import { meltPainted } from '../world/models/baking';
import { addBox } from '../world/models/boxes';
import { activeHorde } from './activeHorde';
import { nearestEnemy } from './hunting';
import { fireShot } from './shots';

/**
 * The reach of a shot and the outer edge of the ring at once, so what the player sees is how far
 * he hits.
 */
const range = 6.5;
const secondsBetween = 0.7;
const damage = 20;
/** In his right hand, and how far it jumps with a shot. */
const hand = { x: 0.34, y: 0.82, z: 0.3 };
const recoil = 0.25;
const ringWidth = 0.14;
const ringOpacity = 0.4;
const ringFadeSeconds = 0.6;

/**
 * It runs on below zero while no zombie is in range, so the first one that comes near is shot at
 * without a wait.
 */
let untilShot = 0;
let slingshot: Group | undefined;
let ring: Mesh<RingGeometry, MeshBasicMaterial> | undefined;

/**
 * The shot comes first, so that the recoil shows in the same frame. After a horde the slingshot
 * vanishes at once, but the ticks go on until the ring has faded and is no longer visible.
 */
export function tickSlingshot(dt: number): void {
  const isArmed = activeHorde?.type === 'zumbi' && !inHouse;
  if (isArmed) shoot(dt);
  if (!isArmed && !ring?.visible) return;
  showSlingshot(isArmed);
  showRange(isArmed, dt);
}

function shoot(dt: number): void {
  untilShot -= dt;
  if (untilShot > 0) return;
  const { position, rotation } = farmPlayer.o;
  const zombie = nearestEnemy(position, range);
  if (!zombie) return;
  untilShot = secondsBetween;
  // A walking farmer keeps the direction of his walk; only one who stands still turns to the
  // zombie.
  if (!farmPlayer.moving) rotation.y = yawTo(position, zombie);
  fireShot({ x: position.x, z: position.z }, zombie, damage);
}

function showSlingshot(isArmed: boolean): void {
  slingshot ??= makeSlingshot();
  slingshot.visible = isArmed;
  // 1 right after a shot and 0.125 halfway through the pause, so it jumps and settles quickly.
  // Without the lower bound, a wait below zero would push it the other way.
  const jump = Math.max(0, untilShot / secondsBetween) ** 3;
  slingshot.position.set(hand.x, hand.y, hand.z + recoil * jump);
  slingshot.rotation.x = -jump;
}

function showRange(isArmed: boolean, dt: number): void {
  ring ??= makeRing();
  const { material, position } = ring;
  const step = (dt / ringFadeSeconds) * ringOpacity;
  material.opacity = Math.min(ringOpacity, Math.max(0, material.opacity + (isArmed ? step : -step)));
  ring.visible = material.opacity > 0;
  // The copy gives back the ring's own position, so only the ring is raised and not the farmer.
  position.copy(farmPlayer.o.position).y += 0.06;
}

function makeSlingshot(): Group {
  const wood = new Group();
  addBox(0.1, 0.34, 0.1, '#8a5a2e', 0, -0.06, 0, wood);
  addBox(0.42, 0.1, 0.1, '#a86e3a', 0, 0.14, 0, wood);
  for (const x of [-0.17, 0.17]) addBox(0.09, 0.26, 0.1, '#a86e3a', x, 0.3, 0, wood);
  addBox(0.36, 0.06, 0.04, '#e2483a', 0, 0.36, -0.06, wood);
  const held = new Group();
  held.add(meltPainted(wood) ?? wood);
  farmPlayer.o.add(held);
  return held;
}

function makeRing(): Mesh<RingGeometry, MeshBasicMaterial> {
  const material = new MeshBasicMaterial({
    color: '#ffe9a0',
    transparent: true,
    opacity: 0,
    depthWrite: false,
    toneMapped: false,
  });
  const mesh = new Mesh(new RingGeometry(range - ringWidth, range, 72).rotateX(-Math.PI / 2), material);
  farmScene.add(mesh);
  return mesh;
}
