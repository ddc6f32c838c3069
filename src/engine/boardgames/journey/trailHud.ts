// What shows over the trail: the hero's goods, who waits next, and the way there.
import { htmlText } from '../../base/htmlText';
import { translate } from '../../base/language';
import { bindTools, pauseToolHtml, toolHtml, turnToolsHtml } from '../../boardkit/parts';
import { stopKinds } from './journeyCatalogs';
import type { JourneyMatch } from './journeyMatch';

/**
 * Replaces the whole content of the hud, so its buttons have to be bound and looked up again after
 * the markup is set. Where no stop waits, the markup has no go button, and the two steps at the
 * end find nothing to act on.
 */
export function trailHud(match: JourneyMatch): void {
  const { hud, mode, nextStop } = match;
  hud.innerHTML = `<div class="board-top">${match.topBar()}</div>
    <div class="journey-foot">${nextStop ? nextHtml(match) : ''}
    <div class="board-tools">
    ${toolHtml('army', `🎒 ${htmlText('Exército')}`)}${turnToolsHtml()}
    ${toolHtml('home', '🏠', translate('Jornada do Rato'))}${pauseToolHtml()}</div></div>`;
  bindTools(match, hud, {
    go: () => match.advance(),
    // Keys could reach the button below a card.
    army: () => {
      if (!match.overlay) match.showArmy(() => match.closeOverlay());
    },
    home: () => match.showHome(),
  });
  const go = hud.querySelector<HTMLButtonElement>('[data-a=go]');
  // Set before the focus below, because a disabled button takes none: outside the map mode the
  // keys do not land here.
  if (go) go.disabled = mode !== 'map';
  if (match.host.device() !== 'touch') go?.focus({ preventScroll: true });
}

/**
 * Without a region the place stays empty, and the small line says just that this is the next stop.
 */
function nextHtml(match: JourneyMatch): string {
  const stop = match.nextStop;
  if (!stop) return '';
  const region = match.regionOf(stop);
  const kind = stopKinds[stop.kind];
  const place = region ? ` · ${region.icon} ${translate(region.name)}` : '';
  return `<div class="journey-next">${match.icon(stop.sheet, 72)}
    <div><small>${htmlText('Próxima parada')}${place}</small><b>${kind.icon} ${htmlText(stop.npc)}</b>
    <small>${htmlText(kind.name)}</small></div>
    <button type="button" class="primary" data-a="go">➜ ${htmlText('Seguir em frente')}</button></div>`;
}
