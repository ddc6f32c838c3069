// What is good and still lies about is kept with the hero: neither a closed page nor a full bag may cost it.
import type { RpgGame } from '../game';
import { hopTime } from './drops';

/** In each level; the oldest are given up first. */
const mostKept = 40;

export function keepGround({ hero, host, loot }: RpgGame): void {
  if (!hero) return;
  const good = loot.filter(({ gold, item, quest }) => !quest && (gold > 0 || (item && item.rarity > 0)));
  const kept = good.slice(-mostKept).map(({ gold, item, x, z }) => ({ x, z, gold, item }));
  hero.ground = { ...hero.ground, [host.def.id]: kept };
}

/** For a hero who begins in a level where nothing lies yet. */
export function layGround({ hero, host, loot }: RpgGame): void {
  for (const { gold, item, x, z } of hero?.ground?.[host.def.id] ?? []) {
    loot.push({ x, z, gold, item, quest: undefined, from: { x, z }, t: hopTime });
  }
}
