// Cats that roam and leap after the hero, crocodiles that guard a stretch, and their bubbles.
import { randomRange } from '../../base/chance';
import { breakChain } from './chain';
import { die } from './hero';
import { stunFall } from './items';
import { rescuePhysics as physics, type Rescue, type RescueFoe } from './rescue';
import { dropThrough, isOnShelf, isTouching, moveBody, placeBody } from './ring';

/**
 * A stunned foe flies off without moveBody, through blocks and floor, for 1.3 seconds. Then it is
 * gone, and its clock starts anew for catRespawn, so with 6 seconds it is back about 7.3 seconds
 * after the hit.
 */
export function stepFoes(rescue: Rescue, dt: number): void {
  for (const foe of rescue.foes) {
    foe.t += dt;
    foe.anim += dt;
    if (foe.state === 'gone') comeBack(rescue, foe);
    else if (foe.state === 'stun') {
      foe.b.vy -= stunFall * dt;
      foe.b.x += foe.b.vx * dt;
      foe.b.y += foe.b.vy * dt;
      if (foe.t > 1.3) setState(foe, 'gone');
    } else {
      // Until this reaches 0 the foe neither bites nor can be hit by a thrown item.
      foe.spawn = Math.max(0, foe.spawn - dt);
      if (foe.kind === 'cat') stepCat(rescue, foe, dt);
      else stepCroc(rescue, foe, dt);
      if (foe.spawn === 0) bite(rescue, foe);
    }
  }
}

function setState(foe: RescueFoe, state: RescueFoe['state']): void {
  foe.state = state;
  foe.t = 0;
}

function turn(foe: RescueFoe): void {
  foe.dir = foe.dir === 1 ? -1 : 1;
}

function comeBack({ config, host }: Rescue, foe: RescueFoe): void {
  if (foe.t < config.catRespawn) return;
  setState(foe, 'walk');
  foe.spawn = 1;
  placeBody(foe.b, foe.home.x, foe.home.y);
  host.sfx('rc_pop', 'crystal', { vol: 0.4, pitch: 0.8 });
}

function bite(rescue: Rescue, { b }: RescueFoe): void {
  const { chain, dead, hb, invuln, ring } = rescue;
  if (dead === 0 && invuln === 0 && isTouching(ring, b, hb, 0.08)) die(rescue);
  // If die has just scattered the row, the chain is already empty here, findIndex gives −1 and no
  // second break is heard.
  breakChain(
    rescue,
    chain.findIndex(baby => isTouching(ring, b, baby.b, 0.02)),
  );
}

function stepCat(rescue: Rescue, foe: RescueFoe, dt: number): void {
  const { dead, hb, host, ring } = rescue;
  const { random } = host;
  const { b } = foe;
  const isAlive = dead === 0;
  // Signed: positive when the hero is to the right, measured by the ring and not by plain
  // subtraction, since x may run on past its width.
  const across = ring.dx(hb.x, b.x);
  const above = hb.y - b.y;
  foe.cd -= dt;
  foe.jumpCd -= dt;
  if (foe.cd <= 0) {
    foe.cd = randomRange(0.8, 2.4, random);
    // Near a living hero it turns to him in 70 of 100 decisions and just turns around in another
    // 15; otherwise it turns around in half of them.
    if (isAlive && Math.abs(across) < 14 && random() < 0.7) {
      if (across !== 0) foe.dir = across > 0 ? 1 : -1;
    } else if (random() < 0.5) turn(foe);
    if (isAlive && above < -1.5 && Math.abs(across) < 6 && isOnShelf(ring, b) && random() < 0.5) dropThrough(b);
  }
  // Tried in each step, so it mostly comes within half a second.
  if (b.grounded && foe.jumpCd <= 0 && isAlive && above > 1.5 && Math.abs(across) < 5 && random() < 0.02) {
    // Against a gravity of 46 this rises about 15.5² / 92 = 2.6 blocks.
    b.vy = 15.5;
    foe.jumpCd = 1.4;
  }
  const isNear = isAlive && Math.abs(across) < 4 && Math.abs(above) < 1;
  // Even the faster pace stays below the hero's 6.2, so he can outrun a cat on level ground.
  b.vx = foe.spawn > 0 ? 0 : foe.dir * (isNear ? 4.4 : 3.3);
  b.vy = Math.max(-physics.maxFall, b.vy - physics.gDown * dt);
  if (moveBody(ring, b, dt)) turn(foe);
  if (b.y < ring.lo - 4) placeBody(b, foe.home.x, foe.home.y);
}

function stepCroc(rescue: Rescue, foe: RescueFoe, dt: number): void {
  const { dead, hb, host, ring } = rescue;
  const { b } = foe;
  foe.cd -= dt;
  b.vx = 0;
  if (foe.state === 'aim') {
    // Once begun, the aim ends in a shot even if the hero has left. With the 2.4 seconds set here,
    // shots are at least 2.85 seconds apart.
    if (foe.t >= 0.45) {
      setState(foe, 'walk');
      foe.cd = 2.4;
      spit(rescue, foe);
    }
  } else {
    const across = ring.dx(hb.x, b.x);
    const seesHero = Math.sign(across) === foe.dir && Math.abs(across) < 7 && Math.abs(hb.y - b.y) < 0.9;
    if (dead === 0 && foe.cd <= 0 && seesHero) {
      setState(foe, 'aim');
      host.sfx('rc_spit', 'toggle', { vol: 0.35, pitch: 0.7 });
    } else {
      b.vx = 1.6 * foe.dir;
      // Counts only on the way outward. With a range of 3, at 3.1 to the right it turns left, and
      // the product becomes −3.1, so it does not turn again in the next step.
      const isFar = ring.dx(b.x, foe.home.x) * foe.dir > foe.range;
      // The cell under the ground just in front of its feet. Cells have their middle at whole
      // numbers, so feet at 0.5 stand on row 0. It is asked only on the ground, as in the air it
      // would turn for want of a floor.
      const ahead = Math.round(b.x + foe.dir * (b.hw + 0.1));
      if (isFar || (b.grounded && !ring.cell(ahead, Math.round(b.y - 0.5)))) turn(foe);
    }
  }
  b.vy = Math.max(-physics.maxFall, b.vy - physics.gDown * dt);
  if (moveBody(ring, b, dt)) turn(foe);
}

function spit({ bubbles, host }: Rescue, { b, dir }: RescueFoe): void {
  const y = b.y + 0.2;
  bubbles.push({ x: b.x + 0.6 * dir, y, y0: y, vx: 4.2 * dir, t: 0 });
  host.sfx('rc_spit', 'toggle', { vol: 0.5 });
}

/**
 * One box lent to each bubble in turn, so that isTouching can measure it like a body.
 */
const bubbleBox = { x: 0, y: 0, hw: 0.18, h: 0.36 };

export function stepBubbles(rescue: Rescue, dt: number): void {
  const { bubbles, chain, dead, hb, host, invuln, ring } = rescue;
  for (const bubble of bubbles) {
    bubble.t += dt;
    bubble.x += bubble.vx * dt;
    // Taken from y0 and the age, not added up, so the bobbing cannot drift away from its height.
    bubble.y = bubble.y0 + 0.12 * Math.sin(7 * bubble.t);
    bubbleBox.x = bubble.x;
    bubbleBox.y = bubble.y;
    // The cell at its front edge: at 4.4 and flying right it is 5, flying left 4. Only solid cells
    // burst it; shelves let it through.
    const ahead = Math.floor(bubble.x + 0.2 * Math.sign(bubble.vx) + 0.5);
    let hasBurst = bubble.t > 2.6 || ring.cell(ahead, Math.round(bubble.y + 0.18)) === 'solid';
    if (!hasBurst && dead === 0 && invuln === 0 && isTouching(ring, bubbleBox, hb)) {
      hasBurst = true;
      die(rescue);
    } else if (!hasBurst) {
      // Reached too while the hero is invulnerable: the bubble then passes him and can still break
      // the row.
      const at = chain.findIndex(baby => isTouching(ring, bubbleBox, baby.b));
      hasBurst = at >= 0;
      breakChain(rescue, at);
    }
    if (!hasBurst) continue;
    // Only marked here. Taking it out during the loop would make the loop skip the next one, so
    // the removal follows below, from the end.
    bubble.t = -1;
    host.sfx('rc_pop', 'crystal', { vol: 0.35, pitch: 1.5 });
  }
  for (let i = bubbles.length - 1; i >= 0; i--) if (bubbles[i]?.t === -1) bubbles.splice(i, 1);
}
