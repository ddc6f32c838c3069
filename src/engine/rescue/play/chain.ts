// The babies: they wait, follow in a row exactly where the hero went, scatter, and go home.
import { randomRange } from '../../base/chance';
import { begun, type Point, rescuePhysics as physics, type Rescue, type RescueBaby } from './rescue';
import { isTouching, moveBody, placeBody } from './ring';

/** How far one follows behind the other, and how far apart the points of the hero's trail are. */
const chainGap = 0.62;
/**
 * Only the spacing of the stored points. trailAt finds places between two of them, so chainGap
 * need not be a multiple of it.
 */
const trailGap = 0.06;

const gold = '#ffd23a';

/**
 * Lays down the way the babies are led along. Nothing is added while he is dead, so his fall does
 * not become part of it.
 */
export function stepTrail({ chain, dead, hb, trail }: Rescue): void {
  if (dead > 0) return;
  const last = trail.at(-1);
  if (!last || Math.hypot(hb.x - last.x, hb.y - last.y) >= trailGap) trail.push({ x: hb.x, y: hb.y });
  // For three babies this is ceil(5 × 0.62 / 0.06) + 40 = 92 points. The trail is cut back to 92
  // only once it holds more than 184, so the splice comes seldom and the last baby still has its
  // way.
  const needed = pointsFor(chain.length + 2) + 40;
  if (trail.length > 2 * needed) trail.splice(0, trail.length - needed);
}

function pointsFor(babies: number): number {
  return Math.ceil((babies * chainGap) / trailGap);
}

/** Brings `out` to the place that lies so far back on the hero's way. */
function trailAt({ hb, trail }: Rescue, distance: number, out: Point): void {
  let [x, y] = [hb.x, hb.y];
  let left = distance;
  // Goes back from the hero, newest point first, and uses up the distance piece by piece. If he
  // stands on the newest point of a straight trail, 0.62 takes ten pieces of 0.06, and the
  // remaining 0.02 lies a third of the way along the eleventh.
  for (let i = trail.length - 1; i >= 0; i--) {
    const point = trail[i];
    if (!point) break;
    const length = Math.hypot(point.x - x, point.y - y);
    if (length >= left) {
      const part = length > 0 ? left / length : 0;
      out.x = x + (point.x - x) * part;
      out.y = y + (point.y - y) * part;
      return;
    }
    left -= length;
    x = point.x;
    y = point.y;
  }
  // The trail was too short: the place is its oldest point, or the hero himself if it is empty.
  out.x = x;
  out.y = y;
}

export function stepBabies(rescue: Rescue, dt: number): void {
  for (const baby of rescue.babies) {
    // Runs up from the negative value that decide or breakChain sets; above 0 the next decision is
    // due.
    baby.t += dt;
    baby.cool -= dt;
    if (baby.state === 'follow') follow(rescue, baby, dt);
    else if (baby.state === 'enter') enter(rescue, baby, dt);
    else if (baby.state !== 'saved') wander(rescue, baby, dt);
  }
}

/**
 * Shared by all babies and overwritten by each trailAt, so it must be read before the next call.
 */
const place: Point = { x: 0, y: 0 };

function follow(rescue: Rescue, baby: RescueBaby, dt: number): void {
  const { b } = baby;
  // The first in the row is 0.62 back on the way, the third 1.86. The place is taken over without
  // moveBody, since the hero has already been there.
  trailAt(rescue, (rescue.chain.indexOf(baby) + 1) * chainGap, place);
  const [dx, dy] = [place.x - b.x, place.y - b.y];
  if (Math.abs(dx) > 0.002) baby.face = dx > 0 ? 1 : -1;
  baby.hop = Math.abs(dx) > 0.004 || Math.abs(dy) > 0.004 ? baby.hop + dt : 0;
  b.x = place.x;
  b.y = place.y;
}

function enter({ door, host, ring }: Rescue, baby: RescueBaby, dt: number): void {
  baby.delay -= dt;
  if (baby.delay >= 0 || !door) return;
  const { b, from } = baby;
  // The delay keeps falling below 0 and then serves as the clock of the hop, which lasts a quarter
  // of a second: −0.125 is half the way, at the top of the arc.
  const part = Math.min(1, -baby.delay / 0.25);
  b.x = from.x + ring.dx(door.x, from.x) * part;
  b.y = from.y + (door.y - from.y) * part + 0.6 * Math.sin(part * Math.PI);
  if (part < 1) return;
  baby.state = 'saved';
  host.sfx('rc_pop', 'crystal', { vol: 0.5, pitch: 1.2 + 0.3 * host.random() });
}

function wander(rescue: Rescue, baby: RescueBaby, dt: number): void {
  const { ring } = rescue;
  const { b } = baby;
  // Decides only on the ground, so a baby in the air keeps its course even when its time is up.
  if (baby.t > 0 && b.grounded) decide(rescue, baby);
  if (baby.state === 'wait') b.vx = 0;
  b.vy = Math.max(-physics.maxFall, b.vy - physics.gDown * dt);
  if (moveBody(ring, b, dt)) b.vx = -b.vx;
  if (b.vx !== 0) baby.face = b.vx > 0 ? 1 : -1;
  if (b.y < ring.lo - 4) placeBody(b, baby.home.x, baby.home.y);
  pick(rescue, baby);
}

/** What it does next, for a while. */
function decide({ host: { random } }: Rescue, baby: RescueBaby): void {
  const { b } = baby;
  if (baby.state === 'loose') {
    baby.t = -randomRange(0.35, 1.05, random);
    b.vx = (random() < 0.5 ? -1 : 1) * randomRange(1.6, 3.2, random);
    if (random() < 0.6) b.vy = randomRange(6, 9, random);
    return;
  }
  baby.t = -randomRange(1.2, 3.4, random);
  if (random() < 0.6) b.vy = 3.5;
  if (random() < 0.4) baby.face = baby.face === 1 ? -1 : 1;
}

function pick(rescue: Rescue, baby: RescueBaby): void {
  const { chain, dead, hb, host, ring, trail } = rescue;
  if (dead > 0 || baby.cool > 0 || !isTouching(ring, baby.b, hb, -0.1)) return;
  // Behind the hero all go in the same round.
  baby.state = 'follow';
  baby.hop = 0;
  chain.push(baby);
  rescue.bestChain = Math.max(rescue.bestChain, chain.length);
  host.sfx('rc_pick', 'crystal', { vol: 0.6, pitch: 1 + 0.06 * chain.length });
  const [oldest = { x: hb.x, y: hb.y }] = trail;
  const missing = pointsFor(chain.length + 1) - trail.length;
  // Copies of the oldest point fill the front. They add no length, so trailAt passes over them and
  // a new baby stands at the oldest point until the hero has gone far enough. A trail just emptied
  // by the door or a new life starts from where he is now.
  if (missing > 0) trail.unshift(...Array.from({ length: missing }, () => ({ ...oldest })));
}

/** From the baby in that place on, all run away. */
export function breakChain({ chain, host }: Rescue, from: number, silent = false): void {
  const { random } = host;
  // Callers hand over the result of findIndex as it is: −1 means nobody was touched, and nothing
  // happens.
  if (from < 0 || from >= chain.length) return;
  for (const baby of chain.splice(from)) {
    baby.state = 'loose';
    // Without this pause the hero, still standing among them, would pick them up again at once.
    baby.cool = 0.9;
    baby.t = -0.2;
    baby.b.vx = randomRange(-3, 3, random);
    baby.b.vy = randomRange(6, 9, random);
    baby.b.grounded = false;
  }
  if (silent) return;
  host.sfx('rc_break', 'hurt', { vol: 0.6 });
  host.tell('Fila arrebentou!', '', '#ff8a6a');
  host.shake(0.08);
}

/** All who follow go in at once: two are worth four times as much as one. */
export function checkDoor(rescue: Rescue): void {
  const { babies, chain, dead, door, hb, host, ring, run, trail } = rescue;
  if (!door || dead > 0 || chain.length === 0) return;
  if (Math.abs(ring.dx(hb.x, door.x)) >= 0.6 || Math.abs(hb.y - door.y) >= 0.8) return;
  const n = chain.length;
  const points = 100 * n * n;
  run.score += points;
  rescue.saved += n;
  for (const [i, baby] of chain.entries()) {
    baby.state = 'enter';
    // They hop in one after the other: the third starts after 0.24 seconds and is in at about
    // 0.49. The start of the hop is copied, because the body itself moves.
    baby.delay = 0.12 * i;
    baby.from = { x: baby.b.x, y: baby.b.y };
  }
  chain.length = 0;
  // The next row begins with a fresh way, from the door on.
  trail.length = 0;
  host.sfx('rc_save', 'crystal', { vol: 0.7 });
  host.tell('', `+${points}${n > 1 ? `  ×${n}` : ''}`, gold);
  host.achieve('rescue_saved', n);
  host.achieve('rescue_chain', n, 'max');
  // Those still hopping in count as home, so the level is cleared by this very touch and die no
  // longer harms the hero.
  if (!babies.every(({ state }) => state === 'saved' || state === 'enter')) return;
  rescue.clear = begun;
  host.sfx('rc_clear', 'crystal', { vol: 0.7 });
}
