// What the player does with points, things and gold, without having to think.
import type { Attribute } from '../../src/engine/rpg/data/design';
import type { RpgHero } from '../../src/engine/rpg/data/heroes';
import type { RpgItem } from '../../src/engine/rpg/data/items';
import type { RpgGame } from '../../src/engine/rpg/play/game';

/** Every third point makes him hardier, the others stronger. */
export function attributeToRaise({ design }: RpgGame, { add, cls }: RpgHero): Attribute {
  const main = design.classes[cls]?.main ?? 'for';
  return add.vit * 2 < add[main] ? 'vit' : main;
}

/** Each new skill as soon as it can be learnt, then the one that strikes many. */
export function skillToLearn({ design }: RpgGame, { cls, level, ranks }: RpgHero): string | undefined {
  const skills = design.classes[cls]?.skills ?? [];
  const fresh = skills.find(id => !ranks[id] && (design.skills[id]?.unlock ?? 0) <= level);
  const many = skills[1] ?? '';
  return fresh ?? ((ranks[many] ?? 0) > 0 ? many : skills[0]);
}

/** What the belt shall hold when he leaves the village. */
const wanted = { hp: 8, scrolls: 2 } as const;

/** The next thing that he buys of what shops always have, while his gold lasts. */
export function goodToBuy({ design }: RpgGame, { belt, gold, scrolls }: RpgHero): string | undefined {
  const canPay = (id: string): boolean => (design.consumables[id]?.price ?? 0) <= gold;
  if (belt.hp < wanted.hp && canPay('pocao_vida')) return 'pocao_vida';
  return scrolls < wanted.scrolls && canPay('portal') ? 'portal' : undefined;
}

/** Gear that he doesn't wear is for the shop. */
export function isForSale({ kind }: RpgItem): boolean {
  return kind === 'equip';
}

export function freeCells({ inv }: RpgHero): number {
  return inv.filter(item => !item).length;
}
