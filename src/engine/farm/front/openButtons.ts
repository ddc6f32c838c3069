// The buttons of what a newcomer hasn't met yet stay away, and each is introduced when its time has come.
import { type Feature, firstSight, isOpen } from '../core/openings';
import { agree } from './grammar';
import { element } from './hud';
import { showToast } from './messages';

interface Opening {
  readonly button: string;
  readonly feature: Feature;
  /** What it is good for. */
  news(): string;
}

const openings: readonly Opening[] = [
  { button: 'ad', feature: 'eggs', news: () => '🥚 Novo: em Ovo nasce uma vaca surpresa, até 3 vezes por dia' },
  { button: 'bMap', feature: 'map', news: () => '🗺️ Novo: no Mapa você vê até onde vai a terra' },
  { button: 'bHome', feature: 'house', news: () => '🏠 Novo: entre na sua Casa e mobilie do seu jeito' },
  { button: 'bGift', feature: 'neighbours', news: () => '🎁 Novo: em Vizinhos você visita outras fazendas' },
  { button: 'bCity', feature: 'city', news: tellOfVisitors },
  { button: 'bH', feature: 'hordes', news: () => '⚔️ Novo: em Hordas você desafia quem quer a sua colheita' },
];

/** Those that are there from the start. */
const usualButtons = 3;

/** What is shown so far; nothing before the first look. */
let shown: Set<string> | null = null;

function tellOfVisitors(): string {
  const { name = '', icon = '' } = firstSight() ?? {};
  return `🏙️ Visitantes vêm ver ${agree('o', name)} ${name} ${icon}! Em Cidade você vê o que traz mais gente`;
}

export function renderOpenButtons(): void {
  const before = shown;
  shown ??= new Set();
  for (const { button, feature, news } of openings) {
    if (shown.has(button)) continue;
    const opens = isOpen(feature);
    element(button).hidden = !opens;
    if (!opens) continue;
    shown.add(button);
    element('ui').style.setProperty('--buttons', String(usualButtons + shown.size));
    // What was there when the farm was opened is no news.
    if (!before) continue;
    element(button).classList.add('new');
    showToast(news());
    // One thing after the other.
    return;
  }
}
