// What the hero gets for what he does: coins, lives, open crates and flat cats.
import type { LandCrate, LandFoe, Place } from './course';
import type { Land } from './land';

const gold = '#ffd23a';

/** Every hundredth coin is a life. */
const coinsOfLife = 100;

/** The smallest time that has passed: what has begun is never 0. */
export const begun = 0.0001;

export function gainCoin(land: Land, { x, y, z }: Readonly<Place>): void {
  const { host, run } = land;
  run.coins += 1;
  land.coins += 1;
  host.sfx('p3_coin', 'crystal', { pitch: 1 + 0.04 * (run.coins % 5) });
  host.burst(x, y, z, gold, 6);
  host.achieve('land_coins');
  if (run.coins % coinsOfLife === 0) oneUp(land);
}

export function oneUp({ host, run }: Land): void {
  run.lives += 1;
  host.sfx('p3_1up', 'heart');
  host.tell('+1 vida!', '#7aff8a');
}

export function killFoe(land: Land, foe: LandFoe): void {
  const { host } = land;
  const { x, y, z } = foe.pos;
  foe.dead = begun;
  land.stomps += 1;
  host.sfx('p3_stomp', 'bounce');
  host.burst(x, y + 0.4, z, '#ffffff', 12);
  host.achieve('land_stomps');
}

/** From below, or by a pound from above. */
export function bumpCrate(land: Land, crate: LandCrate): void {
  const { course, host } = land;
  const { pos } = crate;
  if (crate.left === 0) {
    host.sfx('p3_head', 'land', { vol: 0.5 });
    return;
  }
  crate.bumpT = 0.2;
  crate.left -= 1;
  if (crate.life) {
    course.hearts.push({ pos: { ...pos, y: pos.y + 1.2 }, taken: false });
    host.sfx('p3_box', 'heart');
  } else {
    const coin = { pos: { ...pos, y: pos.y + 0.9 }, taken: false, pop: 0 };
    course.coins.push(coin);
    gainCoin(land, coin.pos);
  }
  for (const foe of course.foes) {
    const isOnIt = Math.abs(foe.pos.x - pos.x) < 0.8 && Math.abs(foe.pos.z - pos.z) < 0.8;
    if (foe.dead === 0 && isOnIt && Math.abs(foe.pos.y - crate.box.max.y) < 0.3) killFoe(land, foe);
  }
}
