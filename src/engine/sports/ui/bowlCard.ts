// The card of a bowling match: each frame with its balls and the running total.
import type { SportsHubGame } from '../hub/sportsHub';
import type { BowlingMatch } from '../play/bowlingMatch';
import { facesHtml } from './parts';

/**
 * Gives markup for a table with one row a side. The HUD puts it into its score string, so a
 * changed mark, total or turn is enough to have the score drawn again.
 */
export function bowlCard(game: SportsHubGame, match: BowlingMatch): string {
  const totals = match.totals();
  const rows = game.sides.map(({ chars }, side) => {
    const [marks, card] = [match.marks(side), match.card(side)];
    const frames = Array.from({ length: match.frames }, (_, i) => {
      return `<td><small>${marks[i] ?? ''}</small><b>${card[i] ?? ''}</b></td>`;
    });
    // The left side whose turn it is gets `l on`, the waiting right side just `r`.
    const classes = `${side === 0 ? 'l' : 'r'}${match.turn === side ? ' on' : ''}`;
    return `<tr class="${classes}"><th>${facesHtml(game, chars.slice(0, 1), 22)}</th>${frames.join('')}
      <td class="tot">${totals[side === 0 ? 0 : 1]}</td></tr>`;
  });
  return `<table class="sp-bowl">${rows.join('')}</table>`;
}
