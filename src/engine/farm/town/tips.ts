// Now and then a tip what the town lacks, and what the player has to know once.
import { isOpen } from '../core/openings';
import { session } from '../core/save/session';
import { activeHorde } from '../defence/activeHorde';
import { showToast } from '../front/messages';
import { isTutorialDone } from '../front/tutorial';
import { cityTips } from './cityTips';

export type Hint = 'food';

const firstPause = 120;
const pause = 300;

const hints: Readonly<Record<Hint, string>> = {
  food: '💡 Visitantes com fome! Construa comida perto das atrações: eles gastam o dobro.',
};

let tipTimer = firstPause;
/** Since the page was loaded. */
const given = new Set<Hint>();

export function tickTips(dt: number): void {
  if (session.visitId || activeHorde) return;
  tipTimer -= dt;
  if (tipTimer > 0) return;
  tipTimer = pause;
  if (!isTutorialDone() || !isOpen('city')) return;
  const tips = cityTips();
  const tip = tips[Math.floor(Math.random() * tips.length)];
  if (tip) showToast(`💡 ${tip.replace(' (botão acima)', ' (botão Cidade)')}`);
}

export function hintOnce(hint: Hint): void {
  if (session.visitId || activeHorde || given.has(hint) || !isTutorialDone()) return;
  given.add(hint);
  showToast(hints[hint]);
}
