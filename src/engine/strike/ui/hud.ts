// What stands over a running match.
import { formatTime } from '../../base/common';
import { escapeHtml } from '../../base/html';
import { htmlText } from '../../base/htmlText';
import { translate } from '../../base/language';
import { writeHtml } from '../../ui/markup';
import { gunOf, type StrikeAgent } from '../play/agent';
import type { StrikeMatch } from '../play/match';
import { type KillerId, strikeTeamColors, strikeWeapons, type WeaponId } from '../play/tables';
import { boardHtml } from './board';

/**
 * Builds the match overlay out of twelve divs and keeps it in step with the game. A caller hands
 * update the match, the player, the elapsed time and this record; the top and bottom plates are
 * then written from the match state, while crosshair, marks and banner get only style changes.
 * Events such as a hit, a wound, a banner or a kill just set a countdown or add a feed line, and
 * the next updates fade them out. Labels and the score board are driven by calls of their own, and
 * clear resets the countdowns, feed and labels between matches.
 */
export interface HudFrameInfo {
  /** Radians, by which the crosshair opens. */
  readonly spread: number;
  /** Pixels of the page. */
  readonly aimX: number;
  readonly aimY: number;
  readonly scoped: boolean;
  readonly showCross: boolean;
  /** Translated; may be empty. */
  readonly hint: string;
}

/**
 * One text over the field, with a health bar only when hp is given. An hp of 0 still draws a bar,
 * with no width.
 */
export interface AgentLabel {
  /** Pixels of the page. */
  readonly x: number;
  readonly y: number;
  readonly text: string;
  readonly color: string;
  readonly hp?: number;
}

/**
 * A line on show and the time it has left, in the unit of dt.
 */
interface FeedLine {
  readonly el: HTMLElement;
  t: number;
}

const mostLines = 6;

/** Minutes and seconds, never below 0:00. */
function formatClock(seconds: number): string {
  // Rounding up keeps the last second visible: 0.2 left counts as 1, and zero appears only once
  // the time has run out.
  return formatTime(Math.max(0, Math.ceil(seconds)));
}

type Part =
  'top' | 'feed' | 'labels' | 'scope' | 'hurt' | 'cross' | 'hit' | 'banner' | 'bar' | 'hint' | 'bottom' | 'board';

export class StrikeHud {
  private readonly els: Readonly<Record<Part, HTMLElement>>;
  /**
   * Newest first, in the same order as the elements in the feed, so the tail holds the oldest.
   */
  private readonly lines: FeedLine[] = [];
  /**
   * A pool that grows and is never cut; key remembers what an element's markup was last built
   * from.
   */
  private readonly labels: { readonly el: HTMLElement; key: string }[] = [];
  /**
   * The three countdowns are set by events and lowered in update. They may run far below zero,
   * which the opacity formulas clamp away.
   */
  private bannerT = 0;
  private hitT = 0;
  private hurtT = 0;

  constructor(hud: HTMLElement, map: HTMLElement) {
    const part = (name: Part): HTMLElement => {
      return Object.assign(document.createElement('div'), { className: `zq-${name}` });
    };
    // The order here is the order in the page, with the map appended after the last part.
    this.els = {
      top: part('top'),
      feed: part('feed'),
      labels: part('labels'),
      scope: part('scope'),
      hurt: part('hurt'),
      cross: part('cross'),
      hit: part('hit'),
      banner: part('banner'),
      bar: part('bar'),
      hint: part('hint'),
      bottom: part('bottom'),
      board: part('board'),
    };
    this.els.cross.innerHTML = '<i></i><i></i><i></i><i></i><b></b>';
    this.els.hit.textContent = '✕';
    this.els.bar.innerHTML = '<span></span><div><i></i></div>';
    hud.append(...Object.values(this.els), map);
  }

  /**
   * Meant for each frame: dt drives every fade, so a skipped call freezes banner, marks and feed
   * where they are.
   */
  update(match: StrikeMatch, me: StrikeAgent, dt: number, info: HudFrameInfo): void {
    const { bar, bottom, cross, hint, hit, hurt, scope, top } = this.els;
    writeHtml(top, topHtml(match, me));
    writeHtml(bottom, bottomHtml(match, me));
    cross.hidden = !(info.showCross && me.alive && !info.scoped);
    // Both move to the aim point even while hidden, so the hit mark sits on the crosshair and
    // neither shows at an old place.
    for (const el of [cross, hit]) el.style.translate = `${info.aimX}px ${info.aimY}px`;
    // The gap starts at 5 pixels and is capped at 60: a spread of 0.05 gives 26, and from about
    // 0.131 on it no longer grows.
    cross.style.setProperty('--gap', `${Math.min(60, 5 + 420 * info.spread).toFixed(1)}px`);
    scope.hidden = !(info.scoped && me.alive);
    this.bannerT -= dt;
    this.hitT -= dt;
    this.hurtT -= dt;
    // The factor makes a hold before the fade. A hit starts at 0.25, which gives 1.25 and is cut
    // to 1, so it stays full until 0.2 is left and then sinks evenly.
    hit.style.opacity = String(Math.max(0, Math.min(1, 5 * this.hitT)));
    // Starts at 0.6 and holds at 0.8 until 0.4 is left, so the screen is never covered fully.
    hurt.style.opacity = String(Math.max(0, Math.min(0.8, 2 * this.hurtT)));
    // Of the 2.6 a banner gets, the first 1.6 are opaque and the last 1 fades.
    this.els.banner.style.opacity = String(Math.max(0, Math.min(1, this.bannerT)));
    bar.hidden = me.useT <= 0;
    if (me.useT > 0) this.showWork(match, me);
    // The hint arrives translated, so it is only escaped and not looked up again.
    writeHtml(hint, escapeHtml(info.hint));
    hint.hidden = info.hint === '';
    this.fadeFeed(dt);
  }

  /**
   * Tells planting from defusing by whether the player holds the bomb, which picks both the
   * caption and the time that makes a full bar. With useT at 1.5 and a whole of 3 the bar stands
   * at 50%.
   */
  private showWork({ cfg }: StrikeMatch, { hasBomb, useT }: StrikeAgent): void {
    const { bar } = this.els;
    const [caption, fill] = [bar.querySelector('span'), bar.querySelector('i')];
    const text = translate(hasBomb ? 'Plantando a krakelon…' : 'Desarmando…');
    // Compared first, so that the text node is not replaced on every frame of the work.
    if (caption && caption.textContent !== text) caption.textContent = text;
    const whole = hasBomb ? cfg.plantTime : cfg.defuseTime;
    if (fill) fill.style.width = `${Math.min(100, (100 * useT) / whole)}%`;
  }

  setBoard(match: StrikeMatch, me: StrikeAgent, isOpen: boolean): void {
    const { board } = this.els;
    board.classList.toggle('on', isOpen);
    // A closed board keeps its last content and costs nothing; call this again while it is open to
    // bring the numbers up to date.
    if (isOpen) writeHtml(board, boardHtml(match, me));
  }

  /** Source texts. */
  banner(text: string, color: string, sub = '', values: Readonly<Record<string, string | number>> = {}): void {
    const { banner } = this.els;
    // Both texts are translated here and share the same values. An empty sub skips the lookup and
    // leaves the small element empty.
    banner.innerHTML = `<b style="color:${color}">${htmlText(text, values)}</b><small>${sub && htmlText(sub, values)}</small>`;
    this.bannerT = 2.6;
  }

  hitMarker(head: boolean): void {
    this.hitT = 0.25;
    this.els.hit.classList.toggle('head', head);
  }

  hurt(): void {
    this.hurtT = 0.6;
  }

  /**
   * Adds a line on top. Without an attacker the name is left out and only the weapon and the
   * victim remain; the line is marked as the player's own if he is on either side of it.
   */
  killfeed(attacker: StrikeAgent | undefined, victim: StrikeAgent, id: KillerId, head: boolean, me: StrikeAgent): void {
    const el = document.createElement('div');
    const nameHtml = ({ name, team }: StrikeAgent): string => {
      return `<b style="color:${strikeTeamColors[team]}">${escapeHtml(name)}</b>`;
    };
    const by = `[${htmlText(killerName(id))}${head ? ' ◎' : ''}]`;
    el.innerHTML = `${attacker ? nameHtml(attacker) : ''} ${by} ${nameHtml(victim)}`;
    el.classList.toggle('mine', attacker === me || victim === me);
    this.els.feed.prepend(el);
    this.lines.unshift({ el, t: 5 });
    // Cuts the list and the page together: a seventh line drops the oldest one at index 6.
    for (const line of this.lines.splice(mostLines)) line.el.remove();
  }

  private fadeFeed(dt: number): void {
    // Runs backwards, because removing a line shifts those after it, which have been handled by
    // then.
    for (let i = this.lines.length - 1; i >= 0; i--) {
      const line = this.lines[i];
      if (!line) continue;
      line.t -= dt;
      // A line lives for 5 and is opaque for the first 4.5; at 0.25 left its opacity is 0.5.
      if (line.t < 0.5) line.el.style.opacity = String(Math.max(0, 2 * line.t));
      if (line.t > 0) continue;
      line.el.remove();
      this.lines.splice(i, 1);
    }
  }

  /**
   * Takes the full set of labels for this moment and matches them to pooled elements by index.
   * Elements beyond the set are hidden and kept: after five labels, a call with three hides the
   * last two.
   */
  drawLabels(labels: readonly AgentLabel[]): void {
    while (this.labels.length < labels.length) {
      const el = document.createElement('div');
      this.els.labels.append(el);
      this.labels.push({ el, key: '' });
    }
    for (const [i, label] of this.labels.entries()) {
      const wanted = labels[i];
      label.el.hidden = !wanted;
      if (!wanted) continue;
      const { color, hp, text, x, y } = wanted;
      label.el.style.translate = `${x.toFixed(1)}px ${y.toFixed(1)}px`;
      // Position changes often and is set above each time; the markup is rebuilt only when text,
      // colour or health differ.
      const key = `${text}|${color}|${hp}`;
      if (key === label.key) continue;
      label.key = key;
      const health = hp === undefined ? '' : `<i style="width:${Math.max(0, hp)}%;background:${color}"></i>`;
      label.el.innerHTML = `<span style="color:${color}">${escapeHtml(text)}</span>${health && `<div>${health}</div>`}`;
    }
  }

  /** A new match begins. */
  clear(): void {
    // Emptying with splice keeps the same array, which the readonly field requires.
    for (const { el } of this.lines.splice(0)) el.remove();
    // The opacities themselves follow at the next update.
    this.bannerT = this.hitT = this.hurtT = 0;
    this.drawLabels([]);
  }
}

/**
 * The two causes that are named here are handled before the lookup, since the cast below takes any
 * other id for a weapon's. The result is a source text that the caller translates.
 */
function killerName(id: KillerId): string {
  if (id === 'granada') return 'Granada';
  return id === 'krakelon' ? 'Krakelon' : strikeWeapons[id as WeaponId].name;
}

function topHtml(match: StrikeMatch, me: StrikeAgent): string {
  const { bomb, bombMode, cfg, phase, phaseT, round, score, sides } = match;
  // The player's team is drawn on the left and the other on the right, whichever number he plays
  // for.
  const other = me.team === 0 ? 1 : 0;
  const dots = (team: 0 | 1): string => {
    const own = match.agents.filter(agent => agent.team === team);
    return `<span class="zq-dots" style="--team:${strikeTeamColors[team]}">${own
      .map(({ alive }) => `<i class="${alive ? '' : 'off'}"></i>`)
      .join('')}</span>`;
  };
  const number = (team: 0 | 1): string => `<b style="color:${strikeTeamColors[team]}">${score[team]}</b>`;
  // The bomb's timer replaces the phase clock only while the round is live; once the phase
  // changes, the clock shows phaseT again even with a planted bomb.
  const isTicking = bomb.state === 'planted' && phase === 'live';
  const clock = isTicking ? `🧀 ${formatClock(bomb.timer)}` : `${phase === 'buy' ? '🛒 ' : ''}${formatClock(phaseT)}`;
  const side = sides[me.team] === 'atk' ? 'ATAQUE' : 'DEFESA';
  const goal = bombMode
    ? `${htmlText('Rodada {n}', { n: round })} · ${htmlText('primeiro a {n}', { n: cfg.roundsToWin })}
      <small>${htmlText(side)}</small>`
    : htmlText('Mayhem · {n} abates', { n: cfg.mayhemKills });
  return `<div class="g-plate">${dots(me.team)}${number(me.team)}
    <span class="zq-clock${isTicking ? ' ticking' : ''}">${clock}</span>${number(other)}${dots(other)}</div>
    <div class="zq-goal">${goal}</div>`;
}

function bottomHtml({ bombMode }: StrikeMatch, me: StrikeAgent): string {
  const { armor, hasBomb, hp, money, nades, primary, reloading, slot } = me;
  const gun = gunOf(me);
  const health = Math.max(0, Math.round(hp));
  // Without a gun in hand the plate shows the grenades and their count. During a reload dots stand
  // in for the magazine, while the reserve stays readable.
  const held = gun
    ? `<b>${htmlText(strikeWeapons[gun.id].name)}</b>
      <span>${reloading > 0 ? '…' : gun.mag}<small>/ ${gun.reserve}</small></span>`
    : `<b>${htmlText('Granada de queijo')}</b><span>${nades}</span>`;
  // Each row is slot number, markup and whether it is available. The number is compared with the
  // player's slot to light the row, so it has to match the numbering used there.
  const slots = [
    [1, primary ? htmlText(strikeWeapons[primary.id].name) : '—', primary !== undefined],
    [2, htmlText('Pistola'), true],
    [3, `🧀×${nades}`, nades > 0],
  ] as const;
  const row = slots.map(([number, name, has]) => {
    return `<span class="${slot === number ? 'on' : ''}${has ? '' : ' off'}">${number} ${name}</span>`;
  });
  return `<div class="zq-life g-plate"><span class="zq-hp">${health}<i style="width:${health}%"></i></span>
    <span class="${armor > 0 ? '' : 'off'}">🛡 ${Math.round(armor)}</span>${bombMode ? `<span>¢ ${money}</span>` : ''}</div>
    <div class="zq-gun g-plate">${held}<div class="zq-slots">${row.join('')}</div>
    ${hasBomb ? `<em>🧀 ${htmlText('KRAKELON (F no site)')}</em>` : ''}</div>`;
}
