// The names of what lies on the ground. They can be pressed, so none may lie over another; and none may hide the hero.
import { translate } from '../../../base/language';
import { itemName } from '../../data/items';
import { rpgPrefs } from '../../data/prefs';
import { rarityColors } from '../../data/tables';
import { ground } from '../../play/effects';
import type { RpgLoot } from '../../play/game';
import type { RpgUnit } from '../../play/unit';
import { type Heap, Heaps } from './heaps';
import type { Ink } from './ink';

export interface LabelRect {
  x: number;
  y: number;
  w: number;
  h: number;
}

const sight = 16;
/** In a phone's pixels. */
const lineHeight = 16;
const beside = 5;
const gap = 2;

const pale = '#e8e2d4';

/** Half a figure's width, as a share of its height. */
const slim = 0.25;

export class LootLabels {
  /** Where the names of the last picture stand. All things of a heap have the same. */
  readonly rects = new Map<RpgLoot, LabelRect>();
  /** Records for the rectangles, which are used again. */
  private readonly records = new WeakMap<RpgLoot, LabelRect>();
  private readonly heaps = new Heaps();
  private readonly heroRect: LabelRect = { x: 0, y: 0, w: 0, h: 0 };

  clear(): void {
    this.rects.clear();
  }

  draw(ink: Ink, hero: RpgUnit, showsAll: boolean): void {
    const { control, loot } = ink.game;
    const { heaps, rects } = this;
    heaps.find(showsAll ? [] : loot, isPlain);
    this.findHero(ink, hero);
    const hovered = heaps.of(control.hoverLoot);
    for (const one of loot) {
      const heap = heaps.of(one);
      const isHovered = one === control.hoverLoot || (heap !== undefined && heap === hovered);
      if (hero.dist(one) > sight || !(showsAll || isHovered || isNamed(one))) continue;
      if (heap?.first && heap.first !== one) {
        const rect = rects.get(heap.first);
        if (rect) rects.set(one, rect);
        continue;
      }
      const text = heap ? ink.phrase(heap, heap.count, heapName) : ink.phrase(one, one.item?.n ?? 0, lootName);
      ink.goTo(one.x, 0.95, one.z);
      const isWanted = showsAll || isHovered;
      const isDear = !isWanted && !isPlain(one);
      const rect = this.rectFor(one, ink, ink.widthOf(text, 'usual'), isDear);
      if (!isWanted && areOver(rect, this.heroRect)) continue;
      rects.set(one, rect);
      ink.fill(rect.x, rect.y, rect.w, rect.h, isHovered ? 'rgb(60 40 20 / 92%)' : 'rgb(10 6 10 / 78%)');
      ink.writeAt(text, rect.x + rect.w / 2, rect.y + rect.h / 2, heap ? pale : colorOf(one), 'usual', true);
    }
  }

  private findHero(ink: Ink, { actor, x, z }: RpgUnit): void {
    const { heroRect } = this;
    ink.goTo(x, ground, z);
    const feet = ink.place.y;
    ink.goTo(x, ground + actor.h, z);
    heroRect.h = feet - ink.place.y;
    heroRect.y = ink.place.y;
    heroRect.w = 2 * slim * heroRect.h;
    heroRect.x = ink.place.x - heroRect.w / 2;
  }

  /** Over the thing, or so much higher that it stands clear of the names before it, and perhaps of the hero. */
  private rectFor(loot: RpgLoot, { place, stretch }: Ink, width: number, sparesHero: boolean): LabelRect {
    const rect = this.records.get(loot) ?? { x: 0, y: 0, w: 0, h: 0 };
    this.records.set(loot, rect);
    rect.w = width + 2 * beside * stretch;
    rect.h = lineHeight * stretch;
    rect.x = place.x - rect.w / 2;
    rect.y = place.y - rect.h / 2;
    for (let other = this.under(rect, sparesHero); other; other = this.under(rect, sparesHero)) {
      rect.y = other.y - rect.h - gap;
    }
    return rect;
  }

  private under(rect: LabelRect, sparesHero: boolean): LabelRect | undefined {
    if (sparesHero && areOver(rect, this.heroRect)) return this.heroRect;
    for (const other of this.rects.values()) if (areOver(rect, other, gap / 2)) return other;
    return undefined;
  }
}

/** Whether one reaches so near to the other. */
function areOver(one: LabelRect, other: LabelRect, near = 0): boolean {
  const [across, down] = [(one.w + other.w) / 2 + near, (one.h + other.h) / 2 + near];
  const [right, below] = [one.x + one.w / 2 - other.x - other.w / 2, one.y + one.h / 2 - other.y - other.h / 2];
  return Math.abs(right) < across && Math.abs(below) < down;
}

/** Whether its name shows by itself. */
function isNamed({ item }: RpgLoot): boolean {
  return !item || rpgPrefs().labels === 'all' || item.rarity >= 1 || item.kind !== 'equip';
}

/** What nobody stops for. */
function isPlain(loot: RpgLoot): boolean {
  return isNamed(loot) && !loot.quest && !loot.item?.rarity && loot.item?.kind !== 'quest';
}

function heapName({ count }: Heap): string {
  return translate('{n} coisas', { n: count });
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
