// Cups and vases: picked up in passing, carried overhead, and thrown at cats.
import { rescuePhysics as physics, type Rescue, type RescueFoe, type RescueItem } from './rescue';
import { isTouching, moveBody, placeBody } from './ring';

/** Seconds after which a spent one stands in its place again. */
const returnTime = 8;

/**
 * Each state has its own use of t, which starts again at 0 when the item is thrown, spent or put
 * back.
 */
export function stepItems(rescue: Rescue, dt: number): void {
  for (const item of rescue.items) {
    item.t += dt;
    if (item.state === 'gone') comeBack(item);
    else if (item.state === 'idle') grab(rescue, item);
    else if (item.state === 'held') {
      item.b.x = rescue.hb.x;
      item.b.y = rescue.hb.y + 1.15;
    } else fly(rescue, item, dt);
  }
}

function comeBack(item: RescueItem): void {
  if (item.t < returnTime) return;
  placeBody(item.b, item.home.x, item.home.y);
  item.state = 'idle';
  item.t = 0;
}

function grab(rescue: Rescue, item: RescueItem): void {
  const { dead, hb, holding, host, ring } = rescue;
  // One item at a time, and one that has just come back lies there for 0.3 seconds before it can
  // be taken.
  if (holding || dead > 0 || item.t <= 0.3 || !isTouching(ring, item.b, hb, -0.1)) return;
  item.state = 'held';
  rescue.holding = item;
  host.sfx('rc_grab', 'toggle', { vol: 0.5 });
}

function fly(rescue: Rescue, item: RescueItem, dt: number): void {
  const { foes, host, ring } = rescue;
  const { b, hit } = item;
  b.vy -= 22 * dt;
  const isBlocked = moveBody(ring, b, dt, false);
  // The first touch of the ground makes it bounce, the second ends the throw.
  if (b.grounded) {
    item.bounces += 1;
    b.vy = 4.5;
  }
  for (const foe of foes) {
    // Foes that are away or have just come are passed by, and hit keeps one throw from counting
    // the same foe twice. A hit does not stop the item, so one throw can stun several.
    if (foe.state === 'stun' || foe.state === 'gone' || foe.spawn > 0 || hit.has(foe)) continue;
    if (!isTouching(ring, b, foe.b, -0.1)) continue;
    hit.add(foe);
    stun(rescue, foe, b.vx < 0 ? -1 : 1);
  }
  if (!isBlocked && item.bounces < 2 && item.t <= 1.6) return;
  item.state = 'gone';
  item.t = 0;
  host.sfx('rc_pop', 'crystal', { vol: 0.5, pitch: 0.7 });
}

export function throwItem(rescue: Rescue): void {
  const { face, hb, holding: item, host } = rescue;
  if (!item) return;
  rescue.holding = undefined;
  item.state = 'fly';
  // The 1.6 seconds of flight and the two bounces count from here. The set is used again by each
  // throw, so the foes of the last one must go.
  item.t = item.bounces = 0;
  item.hit.clear();
  placeBody(item.b, hb.x + 0.4 * face, hb.y + 0.45);
  item.b.vx = 13 * face;
  item.b.vy = 2.5;
  host.sfx('rc_throw', 'dash', { vol: 0.6 });
}

/**
 * For a hero who dies: the item vanishes without flying and is back in its place after returnTime.
 */
export function dropHeld(rescue: Rescue): void {
  const { holding } = rescue;
  if (!holding) return;
  holding.state = 'gone';
  holding.t = 0;
  rescue.holding = undefined;
}

function stun(rescue: Rescue, foe: RescueFoe, dir: 1 | -1): void {
  const { host, run } = rescue;
  // From here on stepFoes carries it along this throw: up about 9² / (2 × 32.2) = 1.26 blocks,
  // then down through the floor.
  foe.state = 'stun';
  foe.t = 0;
  foe.b.vx = 6 * dir;
  foe.b.vy = 9;
  rescue.stuns += 1;
  run.score += 100;
  host.sfx('rc_bonk', 'hurt', { vol: 0.6 });
  host.achieve('rescue_stuns');
}

/** How fast a stunned creature falls. */
export const stunFall: number = 0.7 * physics.gDown;
