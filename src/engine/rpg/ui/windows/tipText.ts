// What the tip says of whatever the pointer is on.
import { escapeHtml } from '../../../base/html';
import { htmlText } from '../../../base/htmlText';
import { translate } from '../../../base/language';
import { entryOf } from '../../data/design';
import { type RpgHero, xpForLevel } from '../../data/heroes';
import { itemPrice, type RpgItem } from '../../data/items';
import { rpgIconHtml } from '../../data/pictures';
import { classOf, type RpgGame } from '../../play/game';
import { bringCount } from '../../play/loot/bag';
import type { UiShell } from '../shell';
import { canWear, changeBy } from './compare';
import { stockPrice } from './deeds';
import { type Change, itemTooltipHtml } from './itemTip';
import { type CellPlace, itemAt, placeOf } from './places';

/** All that has a tip. */
export const subjects = '[data-cell], [data-good], [data-skill], [data-tip]';

/** Markup; nothing for what needs no words. */
export function tipHtml(shell: UiShell, subject: HTMLElement): string {
  const { game } = shell;
  const { cell, good, skill, tip } = subject.dataset;
  // Skill is asked for first, then good, then cell, and the first one set decides alone. The tests
  // are against undefined, so an attribute that is there but empty still counts as set. An empty
  // result is what makes the callers hide the box or open no list.
  if (skill !== undefined) return skillTip(game, skill);
  if (good !== undefined) return goodTip(game, good);
  if (cell !== undefined) return itemTip(shell, placeOf(subject));
  // The bars and the belt have something to tell only while there is a hero; an empty data-tip
  // tells nothing either.
  return game.hero && tip ? hudTip(game, tip) : '';
}

/**
 * The lines are joined as they come, so whoever calls must have escaped them. An empty icon stays
 * an empty string and leaves the picture out, as for the bars.
 */
function body(icon: string, lines: readonly string[]): string {
  return `<div class="rpg-tip-body">${icon && rpgIconHtml(icon, 'big')}<div class="rpg-tip-lines">${lines.join('')}</div></div>`;
}

function skillTip({ design, hero, phase }: RpgGame, id: string): string {
  const skill = entryOf(design.skills, id);
  if (!skill) return '';
  const { cost = 0, desc, icon, name, unlock } = skill;
  // While a hero is made, nobody has learnt anything.
  const isNew = !hero || phase === 'select';
  // A skill that isn't among the hero's ranks reads as rank 0, not as a blank.
  const rank = isNew
    ? htmlText('Libera no nível {n}', { n: unlock })
    : htmlText('Ranque {n}', { n: entryOf(hero.ranks, id) ?? 0 });
  const price = cost > 0 ? `<small>${htmlText('Custo')}: ${cost}</small>` : '';
  return body(icon, [`<b>${htmlText(name)}</b><small>${rank}</small><span>${htmlText(desc)}</span>${price}`]);
}

/**
 * An id that the design doesn't hold gives no tip. The count comes from the hero as he is now, so
 * a list that is opened anew after buying shows the new number.
 */
function goodTip(game: RpgGame, id: string): string {
  const good = entryOf(game.design.consumables, id);
  if (!good) return '';
  const { desc, icon, name, price = 0 } = good;
  return body(icon, [
    `<b>${htmlText(name)}</b><span>${htmlText(desc)}</span>
    <small>${htmlText('Você tem {n}', { n: countOf(game, id) })}</small><em>🪙 ${price}</em>`,
  ]);
}

/** At the belt, and in the bag. */
function countOf(game: RpgGame, id: string): number {
  // Without a hero the belt counts as empty, and the tip can still be written.
  const { belt, scrolls } = game.hero ?? { belt: { hp: 0, mp: 0 }, scrolls: 0 };
  // Only these three ids have a place outside the bag; for others this part is 0. With 7 life
  // potions at the belt and 2 in the bag, the tip says 9.
  const carried = { pocao_vida: belt.hp, pocao_mana: belt.mp, portal: scrolls }[id] ?? 0;
  return carried + bringCount(game, id);
}

/**
 * An unknown key gives no tip. The texts are functions, so only the one that is asked for gets
 * worked out.
 */
function hudTip(game: RpgGame, key: string): string {
  const { hero, hp, stats } = game;
  const { name, regen } = classOf(game).resource;
  const level = hero?.level ?? 1;
  const texts: Readonly<Record<string, () => readonly [title: string, text?: string]>> = {
    // Rounded up, so that a hero with 0.4 life left reads 1 and not 0; below zero it reads 0.
    hp: () => ['Vida', `${Math.ceil(Math.max(0, hp))}/${stats.maxHp}`],
    res: () => [name, translate(regen < 0 ? 'Enche batendo e apanhando; esvazia parado' : 'Recupera com o tempo')],
    xp: () => ['Experiência', `${hero?.xp ?? 0}/${xpForLevel(level)}`],
    'belt-hp': () => ['Poção de Vida'],
    'belt-mp': () => ['Poção de Energia'],
    'belt-tp': () => ['Pergaminho de Portal'],
  };
  // Object.hasOwn keeps inherited names such as toString from being called as if they were texts.
  // The empty list then leaves the title undefined.
  const [title, text] = (Object.hasOwn(texts, key) && texts[key]?.()) || [];
  if (!title) return '';
  return body('', [`<b>${htmlText(title)}</b>${text ? `<span>${escapeHtml(text)}</span>` : ''}`]);
}

/**
 * Builds up to two cards: the thing itself, and below it what is worn in the same slot. The second
 * gets neither price nor comparison.
 */
function itemTip(shell: UiShell, at: CellPlace): string {
  const { hero } = shell.game;
  const item = itemAt(shell, at);
  if (!hero || !item) return '';
  const hands = { level: hero.level, cls: hero.cls };
  const price = priceLine(shell, at, item);
  const { slot } = item;
  // What has no slot, or is itself the worn thing, has nothing to be measured against.
  if (!slot || at.place === 'worn') return itemTooltipHtml(item, { ...hands, price });
  const worn = hero.equip[slot] ?? undefined;
  // What is worn above the hero's level gives him nothing.
  const rival = worn && worn.req <= hero.level ? worn : null;
  // The rival and the changes are decided apart: something worn above the hero's level is no
  // rival, yet the changes are still worked out and its card still follows. With an empty slot
  // both are left out.
  const own = itemTooltipHtml(item, { ...hands, price, versus: rival, changes: worn ? changesOf(hero, item) : [] });
  if (!worn) return own;
  const other = itemTooltipHtml(worn, hands);
  return `${own}<div class="rpg-worn"><h4>${htmlText('Equipado')}</h4>${other}</div>`;
}

/** Single lines don't tell whether he is better off. */
function changesOf(hero: RpgHero, item: RpgItem): Change[] {
  // For a thing he can't wear, a gain or loss would promise what he can't get.
  if (!canWear(hero, item)) return [];
  const { armor, damage, life } = changeBy(hero, item);
  return [
    { name: 'Vida', by: life },
    { name: 'Dano', by: damage, unit: '%' },
    { name: 'Armadura', by: armor },
  ];
}

/**
 * A price shows only where a click would trade: in the stock what he pays, in the bag what he
 * gets, and there only with a shop open and never for quest things. Elsewhere the line is empty.
 */
function priceLine({ left }: UiShell, { place }: CellPlace, item: RpgItem): string {
  if (place === 'stock') return `${translate('Preço')} 🪙 ${stockPrice(item)}`;
  if (place !== 'bag' || left !== 'shop' || item.kind === 'quest') return '';
  return `${translate('Vende por')} 🪙 ${itemPrice(item, true)}`;
}
