// What stands over a running match: who leads, who serves, and what to press.
import { inputBindings, keyLabel } from '../../base/bindings';
import { escapeHtml } from '../../base/html';
import { htmlText } from '../../base/htmlText';
import { translate } from '../../base/language';
import { bindTools, lockToolHtml, toolHtml } from '../../boardkit/parts';
import { writeHtml } from '../../ui/markup';
import { isForTwo } from '../data/records';
import { countsGoals } from '../data/sportsTable';
import { callOf } from '../hub/calls';
import type { SportSide, SportsHubGame } from '../hub/sportsHub';
import { sportsWord } from '../ownWords';
import { BowlingMatch } from '../play/bowlingMatch';
import { DodgeballMatch } from '../play/dodgeballMatch';
import { type Pair, place } from '../play/matchScore';
import { bowlCard } from './bowlCard';
import { keysHelp, touchHelp } from './keysHelp';
import { facesHtml } from './parts';

/** Writes those of its parts anew in which something has changed: a button that is pressed stays. */
export function renderHud(game: SportsHubGame): void {
  const { hud, match } = game;
  // In other phases the HUD is left as it stands, neither drawn nor emptied.
  if (!match || (game.phase !== 'play' && game.phase !== 'over')) return;
  const { score, words } = partsOf(game);
  const key = score + words;
  // The markup itself is the key: equal strings mean that nothing visible has changed, so calling
  // this often costs no DOM work.
  if (key === game.hudKey) return;
  const isNew = game.hudKey === '';
  game.hudKey = key;
  // Must run before the children are read, because it creates them.
  if (isNew) build(game);
  // The first two children in the order `build` writes them. The third, the tools, isn't touched
  // here, so a button there survives each new score.
  const [top, below] = hud.children;
  if (!(top instanceof HTMLElement) || !(below instanceof HTMLElement)) return;
  // Holds the old elements, not their texts. The comparison below works as long as `writeHtml`
  // puts new elements in their place; altered in place, they would show no difference. On the
  // first drawing the list is empty, so nothing jumps.
  const before = isNew ? [] : countsIn(top);
  writeHtml(top, score);
  writeHtml(below, words);
  for (const [i, count] of countsIn(top).entries()) {
    if (i < before.length && before[i]?.textContent !== count.textContent) count.classList.add('new');
  }
}

function build(game: SportsHubGame): void {
  const { hud } = game;
  hud.innerHTML = `<div class="sp-top"></div><div class="sp-words"></div><div class="sp-tools">${lockToolHtml()}${toolHtml('pause', '⏸', 'Esc')}</div>`;
  // Keys go on meaning the match after a click there.
  hud.querySelector('.sp-tools')?.addEventListener('pointerdown', event => event.preventDefault());
  bindTools(game, hud, {});
}

/** What jumps when it changes. */
function countsIn(top: HTMLElement): Element[] {
  // In the order of the document: left points, the call in tennis, right points. `renderHud`
  // compares old and new by this index.
  return [...top.querySelectorAll('.sp-count')];
}

/**
 * Builds both strings from the game's state and changes nothing, so it can run just to see whether
 * a drawing is needed. Bowling takes its points from the match's totals, other sports from the
 * score.
 */
function partsOf(game: SportsHubGame): { readonly score: string; readonly words: string } {
  const { match, score, sides } = game;
  const bowling = match instanceof BowlingMatch ? match : undefined;
  const shown: Readonly<Pair> = bowling ? bowling.totals() : score.score;
  const tip = tipHtml(game);
  const isNew = game.phase === 'play' && game.hintT > 0;
  // Help shows only while `hintT` runs. By touch `keysHelp` is empty and `touchHelp` steps in, but
  // gives way to a tip; with keys, tip and help can stand together.
  const hint = isNew ? keysHelp(game) || (game.host.device() === 'touch' && !tip ? touchHelp(game) : '') : '';
  return {
    score: `<div class="sp-score">${sideHtml(game, sides[0], 0, shown[0])}
      <div class="sp-mid">${middleHtml(game, bowling)}</div>${sideHtml(game, sides[1], 1, shown[1])}</div>
      ${bowling ? bowlCard(game, bowling) : ''}`,
    words: `${tip && `<div class="sp-tip">${tip}</div>`}${hint && `<div class="sp-hint">${hint}</div>`}`,
  };
}

function sideHtml(game: SportsHubGame, { chars, name }: SportSide, side: number, points: number): string {
  const { info, match, score } = game;
  const { scoring } = info;
  // Where goals are counted nobody is marked as serving. In bowling the mark goes to the side
  // whose turn it is.
  const serves = !countsGoals(scoring) && (match instanceof BowlingMatch ? match.turn : score.serveTeam) === side;
  const { setsNeeded } = score;
  const won = score.sets[place(side)];
  // With 2 sets needed and 1 won this gives `●○`. The `Math.max` matters because `repeat` throws
  // on a negative count.
  const pips = setsNeeded > 1 ? `<em>${'●'.repeat(won)}${'○'.repeat(Math.max(0, setsNeeded - won))}</em>` : '';
  // Asked for each face by its slot, so `chars` and the match's team have to be in the same order.
  // A slot without an athlete counts as not out.
  const isOut = (slot: number): boolean => {
    const athlete = match instanceof DodgeballMatch ? match.team(side)[slot] : undefined;
    return athlete !== undefined && match instanceof DodgeballMatch && match.isOut(athlete);
  };
  return `<div class="sp-team ${side === 0 ? 'l' : 'r'}${serves ? ' srv' : ''}">${facesHtml(game, chars, 30, isOut)}
    <b>${escapeHtml(name)}</b>${pips}<strong class="sp-count">${points}</strong>${serves ? `<i>${info.icon}</i>` : ''}</div>`;
}

/**
 * The order of the cases decides: tennis shows its call even when several sets are needed, and the
 * points to reach appear only in a match of one set. The call has the class `sp-count`, so it
 * jumps like the points.
 */
function middleHtml(game: SportsHubGame, bowling: BowlingMatch | undefined): string {
  const { info, score, set } = game;
  const { icon, scoring } = info;
  if (bowling) return `${icon} ${htmlText('Frame {n} de {m}', { n: bowling.frameNo(), m: bowling.frames })}`;
  if (scoring === 'tennis') return `<span class="sp-count">${escapeHtml(callOf(game))}</span>`;
  if (score.setsNeeded > 1) return htmlText('Set {n}', { n: score.setNo });
  return `${icon} ${htmlText('até {n}', { n: set.points })}`;
}

/** What a person who serves has to press. */
function tipHtml({ freeze, host, info, match, phase, set }: SportsHubGame): string {
  const server = match?.server;
  // Silent unless a person is about to serve, the game isn't frozen and the sport has a text for
  // serving.
  if (phase !== 'play' || freeze > 0 || match?.state !== 'serve' || !server?.isHuman || !info.serve) return '';
  // It lies over the lane: one frame is enough to learn it.
  if (match instanceof BowlingMatch && match.frameNo() > 1) return '';
  const isShared = isForTwo(set.mode);
  const who = isShared ? `${htmlText(server.human === 0 ? 'Jogador 1' : 'Jogador 2')}: ` : '';
  const tip = translate(info.serve);
  // Translated like the tip, so that it can be found in it; the tip has to write the word in
  // capitals, or the replacing below does nothing.
  const word = translate('Bater').toUpperCase();
  // On a touch screen the button has its own word; on a keyboard the key is told.
  if (host.device() === 'touch') {
    return who + escapeHtml(tip.replaceAll(word, sportsWord(info.touch.hit).toUpperCase()));
  }
  const [key] = inputBindings.keys.attack ?? [];
  // The key is told to a single player at a keyboard only; two players share the tip, and one key
  // would be wrong for one of them.
  const isTold = !isShared && host.device() === 'keys' && key !== undefined;
  // Escaped after the key has been put in, so its label is covered too; `who` is markup already
  // and stays outside.
  return who + escapeHtml(isTold ? tip.replace(word, `${word} (${keyLabel(key)})`) : tip);
}
