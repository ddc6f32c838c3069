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
/** An upright phone has room for so many beside the field. */
const mostInColumn = 5;
/** What it folds away when there are more: nobody needs them often. */
const seldom = ['bH', 'ad', 'bHome', 'bGift', 'bCity', 'bSave'];

/** What is shown so far; nothing before the first look. */
let shown: Set<string> | null = null;

function tellOfVisitors(): string {
  const { name = '', icon = '' } = firstSight() ?? {};
  return `🏙️ Visitantes vêm ver ${agree('o', name)} ${name} ${icon}! Em Cidade você vê o que traz mais gente`;
}

/** Unfolds the column of an upright phone, or folds it again. */
export function foldButtons(opens = false): void {
  element('topr').classList.toggle('unfolded', opens);
}

/** Whoever calls, and what is new until it was pressed, stays in sight. */
function arrangeColumn(): void {
  const count = usualButtons + (shown?.size ?? 0);
  const column = element('topr');
  const folds = count > mostInColumn;
  column.classList.toggle('folds', folds);
  let hidden = 0;
  for (const id of seldom) {
    const { classList, hidden: isAway } = element(id);
    const isFolded = folds && !classList.contains('new') && !classList.contains('calls');
    classList.toggle('seldom', isFolded);
    if (isFolded && !isAway) hidden++;
  }
  const rows = folds ? count + 1 - hidden : count;
  element('ui').style.setProperty('--buttons', String(rows));
}

export function renderOpenButtons(): void {
  openNext();
  arrangeColumn();
}

function openNext(): void {
  const before = shown;
  shown ??= new Set();
  for (const { button, feature, news } of openings) {
    if (shown.has(button)) continue;
    const opens = isOpen(feature);
    element(button).hidden = !opens;
    if (!opens) continue;
    shown.add(button);
    // What was there when the farm was opened is no news.
    if (!before) continue;
    document.querySelector('#topr .new')?.classList.remove('new');
    element(button).classList.add('new');
    showToast(news());
    // One thing after the other.
    return;
  }
}
