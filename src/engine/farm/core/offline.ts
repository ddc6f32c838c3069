// What the farm earned while nobody played, and the greeting for who comes back.
import { formatNumber } from '../front/format';
import { openHowTo } from '../front/howTo';
import { showToast } from '../front/messages';
import { parkStars, pavedShare } from '../town/townMeasures';
import { playing } from './clock';
import { helperEarnings, visitorEarnings, welcomeAfter, welcomeLines } from './offlineRules';
import { showBed } from './production/beds';
import { catchUp } from './production/producerRules';
import { isDamaged, producers } from './production/producers';
import { stampWork } from './production/underway';
import { session } from './save/session';
import { farmState } from './save/state';

/** What there is to tell to who comes back: how many seconds nobody played, and the coins that came in meanwhile. */
const absence = { seconds: 0, helpersCoins: 0, visitorsCoins: 0 };

/** Catches up with the time since the farm was last awake. */
export function creditAway(): void {
  const away = (Date.now() - farmState.t) / 1000;
  if (welcomeAfter(away) === 'none' || !farmState.stats.builds) return;
  for (const record of producers) {
    if (isDamaged(record)) continue;
    catchUp(record, away);
    if (record.kind === 'bed') showBed(record);
  }
  // A copy may be sent before anybody plays: whoever loads it isn't paid for the same time again.
  farmState.t = Date.now();
  stampWork();
  if (session.visitId) return;

  const helpersCoins = helperEarnings(away, farmState.helpers);
  const visitorsCoins = visitorEarnings(away, parkStars(), pavedShare());
  farmState.coins += helpersCoins + visitorsCoins;
  absence.seconds += away;
  absence.helpersCoins += helpersCoins;
  absence.visitorsCoins += visitorsCoins;
}

/**
 * A page that slept, in the background or with its device, is worth as much as one that was closed. Whoever only looks into
 * another tab is still here.
 */
export function creditSleep(): void {
  if (!session.visitId && welcomeAfter((Date.now() - farmState.t) / 1000) === 'letter') creditAway();
}

/** Greets whoever comes back, once, as soon as he plays: with a line, or after a long time with a letter. */
export function showWelcomeBack(): void {
  const { seconds, helpersCoins, visitorsCoins } = absence;
  if (seconds === 0 || !playing) return;
  Object.assign(absence, { seconds: 0, helpersCoins: 0, visitorsCoins: 0 });
  const earned = writeGain(helpersCoins);
  const paid = writeGain(visitorsCoins);
  if (welcomeAfter(seconds) === 'letter') openHowTo('👋 Bem-vindo de volta!', welcomeLines(seconds, earned, paid));
  else if (earned) showToast(`👋 Bem-vindo de volta! Seus ajudantes renderam +${earned} 🪙`, 'gain');
  else showToast('👋 Bem-vindo de volta! Tem coisa pronta pra colher');
}

function writeGain(coins: number): string {
  return coins > 0 ? formatNumber(coins) : '';
}
