// What the farm earned while nobody played, and the greeting for who comes back.
import { formatNumber } from '../front/format';
import { element, togglePanel } from '../front/hud';
import { showToast } from '../front/messages';
import { playing } from './clock';
import { helperEarnings, welcomeAfter, welcomeLines } from './offlineRules';
import { showBed } from './production/beds';
import { catchUp } from './production/producerRules';
import { producers } from './production/producers';
import { stampWork } from './production/underway';
import { session } from './save/session';
import { farmState } from './save/state';

let welcomeBackLines: readonly string[] | null = null;

/** Catches up with the time since the farm was last saved. */
export function creditAway(since = session.savedAt): void {
  const away = (Date.now() - since) / 1000;
  const welcome = welcomeAfter(away);
  if (welcome === 'none' || !farmState.stats.builds) return;
  for (const record of producers) {
    catchUp(record, away);
    if (record.kind === 'bed') showBed(record);
  }
  if (session.visitId) return;

  const coins = helperEarnings(away, farmState.helpers);
  farmState.coins += coins;
  // A copy may be sent before anybody plays: whoever loads it isn't paid for the same time again.
  farmState.t = Date.now();
  stampWork();
  const earned = coins > 0 ? formatNumber(coins) : '';
  if (welcome === 'letter') welcomeBackLines = welcomeLines(away, earned);
  else if (earned) showToast(`👋 Bem-vindo de volta! Seus ajudantes renderam +${earned} 🪙`, 'gain');
  else showToast('👋 Bem-vindo de volta! Tem coisa pronta pra colher');
}

/**
 * A page that slept, in the background or with its device, is worth as much as one that was closed. Whoever only looks into
 * another tab is still here.
 */
export function creditSleep(): void {
  if (!session.visitId && welcomeAfter((Date.now() - farmState.t) / 1000) === 'letter') creditAway(farmState.t);
}

/** Shows the letter, once, as soon as somebody plays. */
export function showWelcomeBack(): void {
  if (!welcomeBackLines || !playing) return;
  element('howT').textContent = '👋 Bem-vindo de volta!';
  element('howB').innerHTML = welcomeBackLines.map(line => `<p>${line}</p>`).join('');
  element('howC').replaceChildren();
  togglePanel('howp', true);
  welcomeBackLines = null;
}
