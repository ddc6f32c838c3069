// What shows during a match: the seats, whose turn it is, the die, and a few tools.

import { escapeHtml } from '../../base/html';
import { htmlText } from '../../base/htmlText';
import { bindTools, boardToolsHtml, pauseToolHtml } from '../../boardkit/parts';
import { formatDuration } from '../../boardkit/times';
import type { LudoMatch } from './ludoMatch';
import { ludoSeat, ludoSeats } from './ludoTrack';

/**
 * Builds the elements shown during a match once, then rewrites a part only when its HTML has
 * changed. It keeps no game state: `render` reads turn, die, phase and state from the match, which
 * calls it after changing them. `showTime` is separate, because the match also calls it on each
 * tick of play and it touches nothing but the clock. Presses go the other way: `fill` binds the
 * buttons of the HTML it has just put in, so that the roll button ends in `match.roll()`.
 */
export class LudoHud {
  private readonly match: LudoMatch;
  private readonly status: HTMLElement;
  private readonly time: HTMLElement;
  private readonly parts: Readonly<Record<'side' | 'says' | 'dice' | 'tools', HTMLElement>>;
  /** What each part shows. A button that is pressed has to stay until it is let go. */
  private readonly shown = new Map<HTMLElement, string>();

  constructor(match: LudoMatch) {
    this.match = match;
    const part = (className: string, parent = match.hud): HTMLElement => {
      const element = Object.assign(document.createElement('div'), { className });
      parent.append(element);
      return element;
    };
    match.hud.classList.add('ludo-hud');
    const side = part('bg-lside');
    // Has to exist before `parts`, as `says` goes inside it; the clock is appended last and so
    // stands after `says`.
    this.status = part('board-status bg-lstatus');
    this.parts = { side, says: part('', this.status), dice: part('bg-dicebox'), tools: part('board-tools') };
    this.time = part('board-time', this.status);
  }

  render(): void {
    const { match, parts } = this;
    const { die, game, phase, state } = match;
    const { tint } = ludoSeat(game.turn);
    const isPlaying = phase === 'play';
    this.status.style.setProperty('--seat', tint);
    parts.dice.style.setProperty('--seat', tint);
    this.fill(parts.side, [...ludoSeats.keys()].map(seat => this.seatHtml(seat)).join(''));
    this.fill(parts.says, isPlaying ? this.says() : '');
    // `match.roll()` asks for phase and state but not who plays, since a computer's turn goes
    // through it too. The disabled button is what keeps a press here from rolling for a computer.
    const canRoll = isPlaying && state === 'roll' && match.isPerson();
    // `match.die` holds the drawn value from the moment of the throw, so showing it during
    // `rolling` would give the result away before the die lands.
    const isSeen = state === 'choose' || state === 'moving';
    this.fill(
      parts.dice,
      `<b>${isSeen && die > 0 ? die : '?'}</b>
      <button type="button" data-a="roll"${canRoll ? '' : ' disabled'}>🎲 ${htmlText('Rolar dado')}</button>`,
    );
    this.fill(parts.tools, boardToolsHtml() + pauseToolHtml());
    this.showTime(match.matchTime);
  }

  showTime(seconds: number): void {
    const text = formatDuration(seconds);
    if (this.time.textContent !== text) this.time.textContent = text;
  }

  private seatHtml(seat: number): string {
    const { game, lastRolls, phase } = this.match;
    if (!game.active[seat]) return '';
    const isOn = phase === 'play' && seat === game.turn;
    const home = game.home(seat);
    // A seat that hasn't rolled in this match has no entry, and so no badge. A 3 that allowed no
    // move is kept as `{ die: 3, isUsed: false }` and gets the class `lost`.
    const { die, isUsed = false } = lastRolls[seat] ?? {};
    const roll = die ? `<em class="bg-rolled${isUsed ? '' : ' lost'}">${die}</em>` : '';
    return `<div class="bg-lplayer${isOn ? ' on' : ''}" style="--seat:${ludoSeat(seat).tint}">
      ${this.match.icon(this.match.sheetOf(seat), 30)}<b>${escapeHtml(this.match.nameOf(seat))}</b>
      <span>${'🐭'.repeat(home)} ${home}/4</span>${roll}</div>`;
  }

  private says(): string {
    const { die, game, state } = this.match;
    const nome = this.match.nameOf(game.turn);
    const isPerson = this.match.isPerson();
    if (state === 'roll') return htmlText(isPerson ? '{nome}, role o dado!' : '{nome} vai rolar…', { nome });
    if (state === 'rolling') return htmlText('Rolando…');
    // Counts `options`, as the match does: with just one, the piece moves by itself after a short
    // wait, so nobody is asked to choose and the line below is shown instead.
    if (state === 'choose' && isPerson && this.match.options.length > 1)
      return htmlText('Tirou {n}: escolha um ratinho', { n: die });
    return htmlText('{nome} tirou {n}', { nome, n: die });
  }

  private fill(part: HTMLElement, html: string): void {
    if (this.shown.get(part) === html) return;
    this.shown.set(part, html);
    part.innerHTML = html;
    // Setting `innerHTML` has thrown away the old buttons with their handlers, so the new ones are
    // bound each time.
    bindTools(this.match, part, { roll: () => this.match.roll() });
  }
}
