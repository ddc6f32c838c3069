// Parts of the journey's cards, as markup: the line with the hero's goods, rewards, and armies.

import type { PictureSet } from '../../base/art';
import { htmlText } from '../../base/htmlText';
import { translate } from '../../base/language';
import { timesHtml } from '../../boardkit/parts';
import { pieceIconHtml } from '../../gamekit/sheet';
import { kindOfLetter, kinds, pieceKind } from '../variant/pieces';
import { cheeseOf, heroOf, type Trick, trickOf, tricks } from './journeyCatalogs';
import type { JourneyStop, StopRules } from './journeyData';
import { type ArmyUnit, type JourneyOffer, type JourneyRun, veteranXp } from './journeyRun';

export function heartsHtml({ hearts, maxHearts }: JourneyRun): string {
  // With 2 of 3 hearts this gives two red and one black. `repeat` throws on a negative count,
  // which `Math.max` prevents if there are ever more hearts than the maximum.
  return '❤️'.repeat(hearts) + '🖤'.repeat(Math.max(0, maxHearts - hearts));
}

/** Hero, hearts, crumbs, cheeses, and how far the way has led. */
export function topBarHtml(pictures: PictureSet, run: JourneyRun, stops: number): string {
  const hero = heroOf(run.hero);
  // An id without a cheese becomes an empty list, which `flatMap` drops.
  const owned = run.cheeses.flatMap(id => cheeseOf(id) ?? []);
  const icons = owned.map(({ icon, name, text }) => {
    return `<span title="${htmlText(name)}: ${htmlText(text)}">${icon}</span>`;
  });
  // `JourneyMatch` finds this element by its class and replaces it whole when goods change, so
  // everything has to stay inside one root. `run.stop` counts from 0, so the first of 12 stops
  // reads 1/12; once the last is passed, the minimum keeps it at 12/12 instead of 13/12.
  return `<div class="journey-bar">
    <b>${hero ? pieceIconHtml(pictures, hero.sheet, 30) : ''}${htmlText(hero?.name ?? '')}</b>
    <span title="${htmlText('Corações')}">${heartsHtml(run)}</span>
    <span class="journey-crumbs" title="${htmlText('Migalhas')}">🍞 ${run.crumbs}</span>
    <span class="journey-cheeses">${icons.join('') || `<small>${htmlText('sem queijos')}</small>`}</span>
    <span>📍 ${Math.min(run.stop + 1, stops)}/${stops}</span></div>`;
}

/** How long the player has what could be taken for either. */
const lasting: Readonly<Partial<Record<JourneyOffer['kind'], string>>> = {
  trick: 'uma vez',
  cheese: 'para toda a jornada',
};

/** A reward or something for sale. */
export function offerHtml(pictures: PictureSet, offer: JourneyOffer): string {
  const [picture, name, text] = offerParts(pictures, offer);
  // Undefined for units, hearts and healing, which then get no small note after the name.
  const lasts = lasting[offer.kind];
  return `<span class="journey-icon">${picture}</span>
    <b>${htmlText(name)}${lasts ? ` <small class="journey-lasts">${htmlText(lasts)}</small>` : ''}</b><span>${htmlText(text)}</span>`;
}

/** What the player is told when he has got it. */
export function gainText(pictures: PictureSet, offer: JourneyOffer): string {
  // The name is translated by itself first, because it is put into a sentence that is translated
  // as a whole. The result is plain text and not markup.
  const nome = translate(offerParts(pictures, offer)[1]);
  return translate(offer.kind === 'unit' ? '{nome} agora luta com você!' : 'Você ganhou: {nome}', { nome });
}

/**
 * The picture is ready for the page, but name and text are still source text: `offerHtml` passes
 * them through `htmlText`, `gainText` translates the name.
 */
function offerParts(pictures: PictureSet, offer: JourneyOffer): readonly [picture: string, name: string, text: string] {
  switch (offer.kind) {
    case 'unit': {
      const { name = '', sheet, text = '' } = pieceKind(offer.type) ?? {};
      return [pieceIconHtml(pictures, `${sheet}_claro`, 48), name, text];
    }
    case 'cheese':
    case 'trick': {
      // An id that the catalog does not know yields three empty strings, so the card still opens.
      const { icon = '', name = '', text = '' } = (offer.kind === 'trick' ? trickOf : cheeseOf)(offer.id) ?? {};
      return [icon, name, text];
    }
    case 'heart':
      return ['❤️', 'Coração', 'Recupera 1 coração.'];
    case 'heal':
      return ['🩹', 'Curativo', 'Cura todas as peças feridas.'];
  }
}

/** A light picture for each of these kinds of pieces. */
export function armyIcons(pictures: PictureSet, types: readonly number[], size: number): string {
  return types.map(type => pieceIconHtml(pictures, `${pieceKind(type)?.sheet}_claro`, size)).join('');
}

/** The army that waits at a stop. A boss stands there himself in the place of its king. */
export function enemyIcons(pictures: PictureSet, { kind, rows = [], sheet }: JourneyStop, size: number): string {
  // The filter drops whatever is no piece, such as the dots of empty squares. The order stays that
  // of the rows, from the eighth rank down.
  const types = [...rows.join('')].map(letter => kindOfLetter(letter)).filter(type => type > 0);
  const sheets = types.map(type => {
    // The boss's `sheet` is already a whole key, while those of piece kinds need the dark ending.
    // At a duel or an elite stop the king keeps his usual dark picture.
    return type === kinds.king && kind === 'boss' ? sheet : `${pieceKind(type)?.sheet}_escuro`;
  });
  return sheets.map(key => pieceIconHtml(pictures, key, size)).join('');
}

/** The pieces of that army that no chess player knows, and how they move. */
export function strangersHtml({ rows = [] }: JourneyStop): string {
  // Rests on the numbering of the kinds: those of ordinary chess go up to the king, the others
  // come after him. The set explains a kind once, even if three such pieces wait there.
  const types = new Set([...rows.join('')].map(letter => kindOfLetter(letter)).filter(type => type > kinds.king));
  const lines = [...types].map(type => {
    const { name = '', text = '' } = pieceKind(type) ?? {};
    return `<p class="journey-stranger"><b>${htmlText(name)}</b> ${htmlText(text)}</p>`;
  });
  return lines.join('');
}

/** What is different in the battles of a stop; empty where nothing is. */
export function ruleText({ fog, kingStyle, spawn }: StopRules = {}): string {
  // One line at most is shown, and the first rule that matches wins: king style, then births, then
  // fog. A stop with a frog king and fog tells only of the king.
  if (kingStyle === 'frog') return translate('Regra: o rei dele anda 1 casa ou pula em L.');
  if (kingStyle === 'cat') return translate('Regra: o rei dele anda como uma dama.');
  if (spawn) return translate('Regra: a cada {n} turnos nasce um peão inimigo.', { n: spawn });
  return fog ? translate('Regra: névoa — você só vê perto das suas peças.') : '';
}

export function unitHtml(pictures: PictureSet, { hurt, type, xp }: ArmyUnit): string {
  const { name = '', sheet, text = '' } = pieceKind(type) ?? {};
  const captures = { n: xp, total: veteranXp };
  // Below `veteranXp` the captures so far are shown against that number; from it on, only the
  // rank.
  const rank = xp >= veteranXp ? `⭐ ${htmlText('Veterano')}` : `✦ ${htmlText('{n} de {total} capturas', captures)}`;
  // `hurt` is a number, and anything above 0 marks the unit as wounded, until healing sets it back
  // to 0. The `tabindex` lets the keyboard reach the entry.
  return `<li${hurt > 0 ? ' class="hurt"' : ''} tabindex="0" title="${htmlText(name)}: ${htmlText(text)}">
    ${pieceIconHtml(pictures, `${sheet}_claro`, 56)}<b>${htmlText(name)}</b><small>${rank}</small>
    ${hurt > 0 ? `<small>🤕 ${htmlText('Ferida')}</small>` : ''}</li>`;
}

export function cheesesHtml({ cheeses }: JourneyRun): string {
  // Cheeses carry no count, since `applyGain` never adds one that the run already has.
  return possessions(cheeses.flatMap(id => cheeseOf(id) ?? []).map(cheese => ({ ...cheese, count: '' })));
}

/**
 * The run's record is renamed to `held`, as `tricks` is the catalog here. Walking the catalog
 * keeps its order, whatever order the tricks were won in, and leaves out those used up, whose
 * count is 0.
 */
export function tricksHtml({ tricks: held }: JourneyRun): string {
  const owned = tricks.filter(({ id }) => held[id]);
  return possessions(owned.map(trick => ({ ...trick, count: ` ${timesHtml(held[trick.id] ?? 0)}` })));
}

/** `count` is markup. */
type Possession = Pick<Trick, 'icon' | 'name' | 'text'> & { readonly count: string };

function possessions(owned: readonly Possession[]): string {
  const rows = owned.map(({ count, icon, name, text }) => {
    // `count` goes in unescaped because it is markup already; a plain text there would have to be
    // escaped by the caller.
    return `<li>${icon} <b>${htmlText(name)}</b>${count} ${htmlText(text)}</li>`;
  });
  // An empty join is falsy, so a player without goods reads one line saying so instead of seeing
  // an empty list.
  return `<ul>${rows.join('') || `<li>${htmlText('Nenhum ainda.')}</li>`}</ul>`;
}
