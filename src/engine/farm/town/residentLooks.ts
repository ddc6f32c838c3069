// What is seen of a resident's wish: the good over his head, his label, and whose helper brings it.
import { Mesh, MeshBasicMaterial, RingGeometry } from 'three';
import { goodIcon } from '../core/catalog/goods';
import { type FarmHelper, helperColour } from '../core/crew/helpers';
import { distance, type Point, turnToward, yawTo } from '../core/math';
import type { BagItem, ResidentOrder } from '../core/save/state';
import { farmScene } from '../core/stage';
import { formatNumber } from '../front/format';
import { makeFoodModel } from '../world/models/goodsModels';
import type { Resident } from './residentList';

const wishSize = 0.5;
/** Over the head of a grown-up. */
const wishHeight = 0.5;
const grownUpHeight = 1.5;
const turnSpeed = { body: 5, wish: 1.5 };
/** Whoever is so near is greeted. */
const attention = 5;
const outlookAhead = 6;
const ringHeight = 0.06;

const outlook: Point = { x: 0, z: 0 };

/** Shows what he wants and how much of it he has, or that he has all. */
export function showOrder(resident: Resident, order: Readonly<ResidentOrder>): void {
  const { o, size } = resident;
  const { g, wait } = order;
  resident.carried = 0;
  writeOrder(resident, order);
  resident.wish?.removeFromParent();
  resident.wish = wait > 0 ? null : makeFoodModel(g, wishSize);
  if (!resident.wish) return;
  resident.wish.position.y = grownUpHeight * size + wishHeight;
  o.add(resident.wish);
}

/** Tells beside what he has how much of the rest the farmer brings. */
export function showCarried(resident: Resident, order: Readonly<ResidentOrder>, bag: readonly BagItem[]): void {
  let carried = 0;
  if (order.wait === 0) for (const { g } of bag) if (g === order.g) carried++;
  carried = Math.min(carried, order.n - order.got);
  if (carried === resident.carried) return;
  resident.carried = carried;
  writeOrder(resident, order);
}

function writeOrder({ label, carried = 0 }: Resident, { g, got, n, reward, wait }: Readonly<ResidentOrder>): void {
  if (wait > 0) {
    label.textContent = '😊 Obrigado! Volto mais tarde';
    return;
  }
  const brought = carried > 0 ? ` 🎒${carried}` : '';
  label.innerHTML = `<b>${goodIcon(g)}</b> ${got}/${n}${brought} <small>→ 🪙 ${formatNumber(reward)}</small>`;
}

/** The height of his label: over the good. */
export function labelHeight({ size, wish }: Readonly<Resident>): number {
  return grownUpHeight * size + wishHeight + (wish ? wishSize : 0);
}

/** He looks at the farmer who comes near, and else to the road and to the front; what he wants turns over his head. */
export function turnResident({ o, wish }: Resident, farmer: Readonly<Point>, dt: number): void {
  const { position, rotation } = o;
  outlook.z = position.z + outlookAhead;
  const sight = distance(position, farmer) < attention ? farmer : outlook;
  turnToward(rotation, yawTo(position, sight), turnSpeed.body * dt);
  if (wish) wish.rotation.y += turnSpeed.wish * dt;
}

export function showHelper(resident: Resident, helper: FarmHelper | undefined): void {
  if (helper) {
    resident.ring ??= makeRing(resident);
    resident.ring.material.color.set(helperColour(helper));
  }
  if (resident.ring) resident.ring.visible = helper !== undefined;
}

function makeRing({ o }: Resident): NonNullable<Resident['ring']> {
  const material = new MeshBasicMaterial({ color: '#ffffff', transparent: true, opacity: 0.9 });
  const ring = new Mesh(new RingGeometry(0.5, 0.68, 24), material);
  ring.rotation.x = -Math.PI / 2;
  ring.position.set(o.position.x, ringHeight, o.position.z);
  farmScene.add(ring);
  return ring;
}
