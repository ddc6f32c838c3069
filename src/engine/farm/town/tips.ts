// Now and then a tip what the town lacks, and what the player has to know once.
import { isOpen } from '../core/openings';
import { session } from '../core/save/session';
import { activeHorde } from '../defence/activeHorde';
import { showToast } from '../front/messages';
import { isTutorialDone } from '../front/tutorial';
import { translateText } from '../language/translator';
import { cityTips } from './cityTips';

const firstPause = 120;
const pause = 300;

let tipTimer = firstPause;
/** Once for each start of the farm is enough. */
let hasToldOfHunger = false;

export function tickTips(dt: number): void {
  if (session.visitId || activeHorde) return;
  tipTimer -= dt;
  if (tipTimer > 0) return;
  tipTimer = pause;
  if (!isTutorialDone() || !isOpen('city')) return;
  const tips = cityTips();
  const tip = tips[Math.floor(Math.random() * tips.length)];
  if (!tip) return;
  // Which button that is, only the panel shows.
  const [above, town] = [translateText('(botão acima)'), translateText('(botão Cidade)')];
  showToast(`💡 ${translateText(tip).replace(above, town)}`);
}

/** A visitor has found nothing to eat. */
export function tellOfHunger(): void {
  if (session.visitId || activeHorde || hasToldOfHunger || !isTutorialDone()) return;
  hasToldOfHunger = true;
  showToast('💡 Visitantes com fome! Construa comida perto das atrações: eles gastam o dobro.');
}
