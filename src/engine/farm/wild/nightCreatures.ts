// Owls on the trees and bats around the farmer, while it is dark.
import { Box3, type Group } from 'three';
import { isInView } from '../core/culling';
import { keepOnly } from '../core/dismiss';
import { distance } from '../core/math';
import { farmPlayer } from '../core/player';
import { type Obstacle, obstacles } from '../world/gathering/obstacles';
import { makeAnimal } from '../world/life/animals';
import { dayState } from '../world/sky/day';

interface Owl {
  readonly kind: 'owl';
  readonly o: Group;
  ph: number;
  readonly tree: Obstacle;
}

interface Bat {
  readonly kind: 'bat';
  readonly o: Group;
  ph: number;
  /** Of its circle. */
  readonly r: number;
}

const dark = 0.6;
const mostOwls = 3;
const bats = 3;
/**
 * The gap between the two keeps owls from flickering at the edge: at 25 an owl stays, but no new
 * one comes.
 */
const reach = { come: 20, stay: 30 };
const pause = 0.5;
/** Its claws sink into the leaves. */
const perch = 0.12;
/** Bats in the air lie forward. */
const lean = 0.6;

export const nightCreatures: (Owl | Bat)[] = [];
let owlTimer = 0;

export function tickNightCreatures(dt: number): void {
  const isNight = dayState.night > dark;
  // Bats keep their place all night, so the list is empty only before the first waking, and this
  // runs once a night.
  if (isNight && nightCreatures.length === 0) wake();
  if (!isNight) keepOnly(nightCreatures, () => false);
  if (nightCreatures.length === 0) return;
  owlTimer -= dt;
  if (owlTimer <= 0) {
    owlTimer = pause;
    // Owls without a place go first, which makes room for perchOwls() in the same round.
    keepOnly(nightCreatures, hasPlace);
    perchOwls(false);
  }
  for (const creature of nightCreatures) move(creature, dt);
}

function wake(): void {
  for (let k = 0; k < bats; k++) {
    const o = makeAnimal('bat');
    o.userData.fly = true;
    // The bats start apart and on circles of their own: phases 0, 2.1 and 4.2, radii 3, 4.5 and 6.
    nightCreatures.push({ o, kind: 'bat', ph: 2.1 * k, r: 3 + 1.5 * k });
  }
  perchOwls(true);
}

/** Owls go with their tree, and when the farmer is far away. */
function hasPlace(creature: Owl | Bat): boolean {
  if (creature.kind === 'bat') return true;
  return distance(creature.tree, farmPlayer.o.position) < reach.stay && obstacles.includes(creature.tree);
}

/** On the trees around the farmer; later on only where he doesn't look just now. */
function perchOwls(isDusk: boolean): void {
  // The bats are already in the list, so they are counted in: with three bats and one owl, 3 + 3 -
  // 4 leaves room for two.
  let room = mostOwls + bats - nightCreatures.length;
  for (const tree of obstacles) {
    if (room <= 0) return;
    const { type, obj, x, z } = tree;
    // A tree whose model has no parent isn't in the scene, and nobody could sit on it.
    if (type !== 'arvore' || !obj.parent || distance(tree, farmPlayer.o.position) >= reach.come) continue;
    // At dusk owls may appear in full view; later that would show them popping up. A tree never
    // gets a second owl.
    if (
      (!isDusk && isInView(x, 2, z, 1)) ||
      nightCreatures.some(other => other.kind === 'owl' && other.tree === tree)
    ) {
      continue;
    }
    const o = makeAnimal('owl');
    // The box is measured in world space, so its top is the height of the crown whatever the
    // tree's scale.
    o.position.set(x, new Box3().setFromObject(obj).max.y - perch, z);
    nightCreatures.push({ o, kind: 'owl', ph: Math.random() * 6, tree });
    room--;
  }
}

function move(creature: Owl | Bat, dt: number): void {
  creature.ph += dt;
  const { o, ph } = creature;
  if (creature.kind === 'owl') {
    o.rotation.y = 1.2 * Math.sin(0.7 * ph);
    return;
  }
  const { r } = creature;
  const { x, z } = farmPlayer.o.position;
  // The circle's middle is the farmer's present position, so the bats follow him, between 2.6 and
  // 3.4 high.
  o.position.set(x + r * Math.cos(0.8 * ph), 3 + 0.4 * Math.sin(2 * ph), z + r * Math.sin(0.8 * ph));
  // The yaw runs against the angle so that the bat looks along its circle. With YXZ the lean is
  // about its own side axis, whichever way it faces.
  o.rotation.set(lean, -0.8 * ph, 0, 'YXZ');
}
