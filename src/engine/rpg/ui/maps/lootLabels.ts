// The names of what lies on the ground. They can be pressed, so none may lie over another.
import { translate } from '../../../base/language';
import { itemName } from '../../data/items';
import { rpgPrefs } from '../../data/prefs';
import { rarityColors } from '../../data/tables';
import type { RpgLoot } from '../../play/game';
import type { RpgUnit } from '../../play/unit';
import type { Ink } from './ink';

export interface LabelRect {
  x: number;
  y: number;
  w: number;
  h: number;
}

const sight = 16;
const height = 16;
const gap = 2;

export class LootLabels {
  /** Where the names of the last picture stand. */
  readonly rects = new Map<RpgLoot, LabelRect>();
  /** Records for the rectangles, which are used again. */
  private readonly records = new WeakMap<RpgLoot, LabelRect>();

  clear(): void {
    this.rects.clear();
  }

  draw(ink: Ink, hero: RpgUnit, showsAll: boolean): void {
    const { control, loot } = ink.game;
    for (const one of loot) {
      const isHovered = one === control.hoverLoot;
      if (hero.dist(one) > sight || !(showsAll || isHovered || isNamed(one))) continue;
      const text = ink.phrase(one, one.item?.n ?? 0, lootName);
      ink.goTo(one.x, 0.95, one.z);
      const rect = this.rectFor(one, ink.place.x, ink.place.y, ink.widthOf(text, 'small') + 10);
      ink.fill(rect.x, rect.y, rect.w, rect.h, isHovered ? 'rgb(60 40 20 / 92%)' : 'rgb(10 6 10 / 78%)');
      ink.writePlain(text, rect.x + rect.w / 2, rect.y + height / 2 + 0.5, colorOf(one), 'small');
    }
  }

  /** Over the thing, or so much higher that it stands clear of the names before it. */
  private rectFor(loot: RpgLoot, x: number, y: number, w: number): LabelRect {
    const rect = this.records.get(loot) ?? { x: 0, y: 0, w: 0, h: height };
    this.records.set(loot, rect);
    rect.w = w;
    rect.x = x - w / 2;
    rect.y = y - height / 2;
    for (let other = this.under(rect); other; other = this.under(rect)) rect.y = other.y - height - gap;
    this.rects.set(loot, rect);
    return rect;
  }

  private under(rect: LabelRect): LabelRect | undefined {
    for (const other of this.rects.values()) {
      const isBeside = other.x >= rect.x + rect.w + gap || other.x + other.w + gap <= rect.x;
      if (!isBeside && Math.abs(other.y - rect.y) < height + gap / 2) return other;
    }
    return undefined;
  }
}

/** Whether its name shows by itself. */
function isNamed({ item }: RpgLoot): boolean {
  return !item || rpgPrefs().labels === 'all' || item.rarity >= 1 || item.kind !== 'equip';
}

function lootName({ gold, item }: RpgLoot): string {
  if (!item) return `${gold} ${translate('ouro')}`;
  const { n = 1 } = item;
  return n > 1 ? `${itemName(item)} ×${n}` : itemName(item);
}

function colorOf({ item, quest }: RpgLoot): string {
  if (quest) return '#7aff9a';
  return item ? (rarityColors[item.rarity as 0] ?? rarityColors[0]) : '#ffd84a';
}
