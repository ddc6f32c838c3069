// What can be done with a thing, as a list of buttons below what it is.
import { htmlText } from '../../../base/htmlText';
import type { RpgItem } from '../../data/items';
import type { UiShell } from '../shell';
import { canWear } from './compare';
import { buyGood, clickCell, drop, equip, sell, store, use } from './deeds';
import { itemAt, placeOf } from './places';
import { hideTip, isList, showList } from './tipBox';
import { tipHtml } from './tipText';

interface Deed {
  readonly name: string;
  readonly run: () => void;
  /** The thing is gone then: nobody shall do it only because its button is the largest. */
  readonly isLoss?: boolean;
}

/** For who has no pointer over the thing: what it is, and a button for all that can be done with it. */
export function openList(shell: UiShell, subject: HTMLElement): void {
  const html = tipHtml(shell, subject);
  if (!html) return;
  const deeds = deedsOf(shell, subject);
  const again = subject.dataset.good === undefined ? '' : 'data-again';
  const buttons = deeds.map(
    ({ isLoss, name }, i) =>
      `<button type="button" class="g-button ${i === 0 && !isLoss ? 'primary' : ''}" ${again}>${htmlText(name)}</button>`,
  );
  showList(
    shell,
    `<div class="rpg-tip-text">${html}</div><div class="rpg-deeds">${buttons.join('')}
      <button type="button" class="g-button square" aria-label="${htmlText('Fechar')}">✕</button></div>`,
  );
  const byKeys = shell.game.host.device() !== 'touch';
  const all = shell.tip.querySelectorAll('button');
  all.forEach((button, i) => {
    button.addEventListener('click', ({ detail }) => {
      const act = deeds[i]?.run ?? (() => hideTip(shell));
      act();
      // Whoever goes by keys goes on from there.
      if (detail === 0 && byKeys && !isList(shell)) findAgain(shell, subject)?.focus();
    });
  });
  if (byKeys) all[0]?.focus();
}

/** The windows may have been written anew meanwhile. */
function findAgain({ page }: UiShell, { dataset }: HTMLElement): HTMLElement | null {
  const { cell, good } = dataset;
  return page.el.querySelector(cell === undefined ? `[data-good="${good}"]` : `[data-cell="${cell}"]`);
}

function deedsOf(shell: UiShell, subject: HTMLElement): readonly Deed[] {
  const { good } = subject.dataset;
  if (good !== undefined) return [{ name: 'Comprar', run: () => buyAgain(shell, subject, good) }];
  const { key, place } = placeOf(subject);
  const item = itemAt(shell, { key, place });
  if (!item) return [];
  if (place === 'bag') return bagDeeds(shell, item, Number(key));
  const names = { worn: 'Tirar', stash: 'Pegar de volta', stock: 'Comprar' };
  return [{ name: names[place], run: () => clickCell(shell, { key, place }) }];
}

/** Potions are bought by the handful. */
function buyAgain(shell: UiShell, subject: HTMLElement, good: string): void {
  buyGood(shell, good);
  openList(shell, subject);
}

function bagDeeds(shell: UiShell, item: RpgItem, cell: number): Deed[] {
  const { game, left } = shell;
  const { kind } = item;
  const deeds: (Deed & { readonly isFit: boolean | undefined })[] = [
    { isFit: left === 'stash', name: 'Guardar', run: () => store(shell, cell) },
    { isFit: game.hero && canWear(game.hero, item), name: 'Equipar', run: () => equip(shell, cell) },
    { isFit: kind !== 'equip' && kind !== 'quest', name: 'Usar', run: () => use(shell, cell) },
    { isFit: left === 'shop' && kind !== 'quest', name: 'Vender', run: () => sell(shell, cell), isLoss: true },
    { isFit: left !== 'shop', name: 'Jogar no chão', run: () => drop(shell, cell), isLoss: true },
  ];
  return deeds.filter(({ isFit }) => isFit);
}
