// What the hero wears and carries.
import { htmlText } from '../../../base/htmlText';
import type { RpgHero } from '../../data/heroes';
import { rpgIconHtml } from '../../data/pictures';
import { equipSlotNames, equipSlots } from '../../data/tables';
import { isTouched, type UiShell } from '../shell';
import { isBetter } from './compare';
import { cellHtml } from './places';
import { writeWindow } from './window';

/** Hides it while it is closed. */
export function renderInventory(shell: UiShell): void {
  // The hero is asked for as well as the flag, since without one there is nothing to draw. In both
  // cases the panel is only hidden, and its old markup stays in it until the next drawing.
  const { game, invOpen, rightEl } = shell;
  const { hero } = game;
  if (!invOpen || !hero) {
    rightEl.classList.add('hidden');
    return;
  }
  const body = `<div class="rpg-doll">${equipSlots.map(slot => dollCell(hero, slot)).join('')}</div>
    <div class="rpg-purse"><b>🪙 ${hero.gold}</b>${counts(hero)}</div>
    <div class="rpg-cells" style="--columns:${game.design.rules.invCols}">${bagCells(hero)}</div>
    <p class="rpg-hint">${htmlText(hintOf(shell))}</p>`;
  writeWindow(shell, rightEl, `🎒 ${htmlText('Inventário')}`, body);
  // He has seen them, if he takes them or not.
  for (const item of hero.inv) if (item && isBetter(hero, item)) item.seen = true;
}

/**
 * The cell's key is the slot's name and not a number, because `itemAt` looks up worn things in
 * `hero.equip` by that name.
 */
function dollCell(hero: RpgHero, slot: (typeof equipSlots)[number]): string {
  const item = hero.equip[slot];
  // A worn item can ask for more than the hero's level. `cellHtml` never marks worn things as
  // useless, so the sign comes from here: at level 10, an item that needs 12 gets it, one that
  // needs 10 doesn't.
  const isTooHigh = item && item.req > hero.level;
  return cellHtml(hero, 'worn', slot, item, {
    classes: `at-${slot}`,
    empty: `<small>${htmlText(equipSlotNames[slot])}</small>`,
    below: isTooHigh ? '<i>!</i>' : '',
  });
}

/**
 * Empty places are drawn too. The number in each cell is the index in `hero.inv` by which `itemAt`
 * finds the item again, so leaving out the gaps would make a cell point at another item.
 */
function bagCells(hero: RpgHero): string {
  return hero.inv.map((item, i) => cellHtml(hero, 'bag', i, item, { showsCount: true })).join('');
}

function counts({ belt, scrolls }: RpgHero): string {
  const goods = [
    ['it_pocao_vida', belt.hp],
    ['it_pocao_mana', belt.mp],
    ['it_pergaminho', scrolls],
  ] as const;
  return goods.map(([icon, count]) => `<span>${rpgIconHtml(icon)}${count}</span>`).join('');
}

/**
 * The shop and the chest are asked for first, because a tap or click on the same cell then sells
 * or stores the item. The general hints hold only without them.
 */
function hintOf(shell: UiShell): string {
  const isTouch = isTouched(shell);
  if (shell.left === 'shop') return isTouch ? 'Toque num item seu para vender' : 'Clique num item seu para vender';
  if (shell.left === 'stash') return isTouch ? 'Toque para guardar no baú' : 'Clique para guardar no baú';
  if (isTouch) return 'Toque num item para ver o que fazer com ele';
  return 'Clique: equipar/usar · botão direito: jogar no chão';
}
