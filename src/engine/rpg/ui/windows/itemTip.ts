// What an item is and does, line by line, measured against what the hero wears.
import { escapeHtml } from '../../../base/html';
import { translate } from '../../../base/language';
import { entryOf, rpgData } from '../../data/design';
import { affixText, itemBase, itemIcon, itemName, type RpgItem, stackEntry } from '../../data/items';
import { rpgIconHtml } from '../../data/pictures';
import { rarityColors, rarityNames } from '../../data/tables';
import { suitsClass } from './compare';
import { signed } from './window';

export interface ItemTipOptions {
  /** Of the hero, whose class and level may not suffice. */
  readonly level?: number;
  readonly cls?: string;
  /** The last line, as it is shown. */
  readonly price?: string;
  /** What the hero would change for it, so that each line tells whether it is better or worse. Null is an empty place. */
  readonly versus?: RpgItem | null;
  /** What he would win and lose by that, all in all. */
  readonly changes?: readonly Change[];
}

export interface Change {
  /** A source text. */
  readonly name: string;
  readonly by: number;
  readonly unit?: '%';
}

type Mark = '' | 'better' | 'worse';

/** Markup. */
export function itemTooltipHtml(item: RpgItem, options: ItemTipOptions = {}): string {
  const color = rarityColors[item.rarity] ?? rarityColors[0];
  const lines = item.kind === 'equip' ? equipLines(item, options) : stackLines(item);
  if (options.price) lines.push(`<em>${escapeHtml(options.price)}</em>`);
  return `<div class="rpg-tip-body" style="border-color:${color}">${rpgIconHtml(itemIcon(item), 'big')}
    <div class="rpg-tip-lines"><b style="color:${color}">${escapeHtml(itemName(item))}</b>${lines.join('')}</div></div>`;
}

function line(text: string, classes = ''): string {
  return `<span class="${classes.trim()}">${escapeHtml(text)}</span>`;
}

function small(text: string, classes = ''): string {
  return `<small class="${classes}">${escapeHtml(text)}</small>`;
}

function stackLines({ base, n = 1 }: RpgItem): string[] {
  const desc = stackEntry(base)?.desc;
  return [...(desc ? [line(translate(desc))] : []), ...(n > 1 ? [small(`×${n}`)] : [])];
}

function equipLines(item: RpgItem, { changes = [], cls, level, versus }: ItemTipOptions): string[] {
  const base = itemBase(item);
  const rarity = translate(rarityNames[item.rarity] ?? rarityNames[0]);
  const lines = [small(`${rarity} · ${translate(base?.name ?? item.base)}`)];
  const sums = changes.filter(({ by }) => by !== 0).map(changeHtml);
  if (sums.length > 0) lines.push(`<strong>${sums.join('')}</strong>`);
  const mark = (now: number, other: number): Mark => {
    if (versus === undefined) return '';
    // Sums of shares differ by less than anybody reads.
    const gain = Math.round(100 * (now - other));
    return gain === 0 ? '' : gain > 0 ? 'better' : 'worse';
  };
  const { armor, dmg } = item;
  if (dmg) {
    lines.push(line(translate('Dano: {a}–{b}', { a: dmg[0], b: dmg[1] }), mark(middle(item), middle(versus))));
  }
  if (armor) lines.push(line(translate('Armadura: {n}', { n: armor }), mark(armor, versus?.armor ?? 0)));
  const others = versus ? modifiersOf(versus) : {};
  for (const [stat, value] of Object.entries(modifiersOf(item))) {
    const text = modifierText(stat, value);
    if (text) lines.push(line(text, `mod ${mark(value, others[stat] ?? 0)}`));
  }
  if (base?.cls) {
    const c = base.cls.map(id => translate(entryOf(rpgData?.classes, id)?.name ?? id)).join(', ');
    lines.push(small(translate('Classe: {c}', { c }), cls === undefined || suitsClass(cls, item) ? '' : 'bad'));
  }
  if (item.req > 1) {
    const isFar = level !== undefined && level < item.req;
    lines.push(small(translate('Nível necessário: {n}', { n: item.req }), isFar ? 'bad' : ''));
  }
  const lore = rpgData?.uniques.find(({ id }) => id === item.unique)?.lore;
  if (lore) lines.push(`<i>“${escapeHtml(translate(lore))}”</i>`);
  return lines;
}

/** Markup. */
function changeHtml({ by, name, unit }: Change): string {
  return `<span class="${by > 0 ? 'better' : 'worse'}">${escapeHtml(translate(name))} ${signed(by)}${unit ?? ''}</span>`;
}

/** Of the damage. */
function middle(item: RpgItem | null | undefined): number {
  return item?.dmg ? (item.dmg[0] + item.dmg[1]) / 2 : 0;
}

/** With what its kind brings along: some weapons are quick, some made for the undead. */
function modifiersOf(item: RpgItem): Readonly<Record<string, number>> {
  const { speed = 0, undead = 0 } = itemBase(item) ?? {};
  const ias = (item.stats.ias ?? 0) + speed;
  return { ...item.stats, ...(ias === 0 ? {} : { ias }), ...(undead === 0 ? {} : { undead }) };
}

function modifierText(stat: string, value: number): string {
  if (stat === 'undead') return translate('+{v}% de dano em mortos-vivos', { v: Math.round(100 * value) });
  return affixText(stat, value).replace('+-', '−');
}
