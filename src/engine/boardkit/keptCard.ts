// The card over a match that was left: behind it stand the board and the players as they were.
import { htmlText } from '../base/htmlText';
import type { KeptMatch } from './keptMatch';
import { waysHtml, waysOut } from './parts';

/** The board is seen beside such a card: above it on an upright phone, on the left elsewhere. */
export const keptClass = 'bg-kept';

export function openKeptCard(match: KeptMatch): void {
  const card = match.openOverlay(
    keptClass,
    `<div class="kit-card"><h2>${htmlText('Partida em andamento')}</h2>
    <div class="kit-row"><button type="button" class="primary big" data-a="resume">▶ ${htmlText('Continuar a partida')}</button></div>
    <p>${htmlText('Ela fica guardada até o primeiro lance de uma nova.')}</p>
    <div class="kit-row"><button type="button" data-a="new">${htmlText('Nova partida')}</button>${waysHtml()}</div></div>`,
    () => openKeptCard(match),
  );
  match.bind(card, {
    ...waysOut(match),
    resume: () => {
      match.closeOverlay();
      match.goOn();
    },
    new: () => match.showNew(),
  });
}
