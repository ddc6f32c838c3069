// The lobby, the shop and the result.
import { escapeHtml } from '../../base/html';
import { htmlText } from '../../base/htmlText';
import { translate } from '../../base/language';
import type { StrikeAgent } from '../play/agent';
import type { Difficulty } from '../play/bots';
import { canBuy, owns, type StrikeMatch } from '../play/match';
import {
  type ModeId,
  type PrimaryId,
  type Side,
  strikeModes,
  strikeShop,
  strikeSkins,
  strikeTeamColors,
  strikeWeapons,
} from '../play/tables';
import { boardHtml } from './board';

/** What the player has chosen in the lobby. */
export interface StrikePrefs {
  mode: ModeId;
  difficulty: Difficulty;
  sheet: string;
  /**
   * `rnd` is a choice of its own and not a side; whoever starts a match has to turn it into one.
   */
  side: Side | 'rnd';
  /** How far the view turns by the mouse, beside the usual. */
  sens: number;
}

export const strikePrefsDefaults: Readonly<StrikePrefs> = {
  mode: 'bomb5',
  difficulty: 'normal',
  sheet: 'rato',
  side: 'rnd',
  sens: 1,
};

/**
 * Pairs of the stored value and the label, in the order of the buttons. `as const` keeps the
 * values as literal types.
 */
export const difficulties = [
  ['facil', 'Fácil'],
  ['normal', 'Normal'],
  ['dificil', 'Difícil'],
] as const;

export const sideChoices = [
  ['atk', 'Ataque'],
  ['def', 'Defesa'],
  ['rnd', 'Aleatório'],
] as const;

/** What a bot or a player may come back with. */
export const mayhemPicks: readonly PrimaryId[] = ['smg', 'escopeta', 'rifle', 'sniper'];

/**
 * One text for each camera: Q/E turns the view from above, V switches to first person in the
 * other.
 */
const helps = {
  iso: 'WASD andar · mouse mira · clique atira · botão direito mira fina · R recarrega · F planta/desarma · B loja · 1/2/3 armas · Q/E câmera · Tab placar',
  third:
    'WASD andar · mouse mira · clique atira · botão direito mira · R recarrega · F planta/desarma · B loja · 1/2/3 armas · V 1ª pessoa · Tab placar',
} as const;

/**
 * `name` must be a key of `StrikePrefs`, because `bindLobby` writes `value` into the field of that
 * name. `value` is escaped here, but `label` and `more` go in as markup, so callers have to
 * prepare them.
 */
function choice(name: string, value: string, label: string, isOn: boolean, more = ''): string {
  return `<button type="button" class="${isOn ? 'on' : ''}" data-pick="${name}" data-v="${escapeHtml(value)}">${label}${more}</button>`;
}

/**
 * The title is plain text, whereas `content` is put in as finished markup.
 */
function row(title: string, content: string): string {
  return `<div class="zq-row"><h3>${htmlText(title)}</h3>${content}</div>`;
}

/**
 * Builds the whole card from the preferences, so the marked buttons follow from them alone. After
 * a choice the card has to be drawn again for the mark to move. Without a bomb the row of sides
 * gives way to a note, though `side` keeps its value.
 */
export function lobbyHtml({ difficulty, mode, sens, sheet, side }: StrikePrefs, isIso: boolean): string {
  const place = isIso
    ? 'Mapa Queijaria · câmera 2.5D (de cima, gira com Q/E)'
    : 'Mapa Queijaria · câmera em 3ª pessoa (V = 1ª pessoa)';
  // The buttons stand in the order in which `strikeModes` lists its modes, and its keys become the
  // stored values.
  const modes = Object.entries(strikeModes).map(([id, { info, name }]) => {
    return choice('mode', id, `<b>${htmlText(name)}</b>`, id === mode, `<small>${htmlText(info)}</small>`);
  });
  const bots = difficulties.map(([id, name]) => choice('difficulty', id, htmlText(name), id === difficulty));
  const sides = sideChoices.map(([id, name]) => choice('side', id, htmlText(name), id === side));
  // The skin's `sheet` is renamed to `id` here, as `sheet` already means the chosen one.
  const skins = strikeSkins.map(({ color, name, origin, sheet: id }) => {
    const swatch = `<i style="background:${color}"></i><span>${htmlText(name)}</span>`;
    return choice('sheet', id, swatch, id === sheet, `<small>${escapeHtml(origin)}</small>`);
  });
  const group = (buttons: readonly string[]): string => `<div class="g-choice">${buttons.join('')}</div>`;
  return `<div class="g-card wide"><header><h2>KRUMMEL<em>FORT</em></h2></header><p>${htmlText(place)}</p>
    <div class="zq-choices">${row('Modo', group(modes))}${row('Bots', group(bots))}
    ${strikeModes[mode].bomb ? row('Lado', group(sides)) : `<p class="muted">${htmlText('Sem lados no Mayhem')}</p>`}
    ${row('Personagem', `<div class="g-choice zq-skins">${skins.join('')}</div>`)}
    ${row('Sensibilidade', `<label><input type="range" min="0.3" max="3" step="0.05" value="${sens}"><output>${sens.toFixed(2)}</output></label>`)}
    </div><p class="zq-keys">${htmlText(isIso ? helps.iso : helps.third)}</p>
    <div class="g-row"><button type="button" class="g-button primary" data-act="start">${htmlText('COMEÇAR')}</button>
    <button type="button" class="g-button" data-act="visual">🎨 ${htmlText('Visual')}</button></div></div>`;
}

/**
 * Puts the own team's score first, whatever its number: for a player of team 1, a score of [2, 4]
 * reads 4 × 2. The buttons carry only a `data-act`; acting on it is up to whoever shows the card.
 */
export function resultHtml(match: StrikeMatch, me: StrikeAgent): string {
  const { score, winner } = match;
  // Anything but the own team's number counts as a defeat, so this card makes sense only once the
  // match has a winner.
  const hasWon = winner === me.team;
  const other = me.team === 0 ? 1 : 0;
  const number = (team: 0 | 1): string => `<b style="color:${strikeTeamColors[team]}">${score[team]}</b>`;
  return `<div class="g-card wide"><header><h2 class="${hasWon ? 'win' : 'lose'}">${htmlText(hasWon ? 'VITÓRIA!' : 'DERROTA')}</h2></header>
    <p class="zq-final">${number(me.team)} × ${number(other)}</p>${boardHtml(match, me)}
    <div class="g-row"><button type="button" class="g-button primary" data-act="again">${htmlText('Revanche')}</button>
    <button type="button" class="g-button" data-act="lobby">${htmlText('Trocar modo/personagem')}</button>
    <button type="button" class="g-button" data-act="menu">${htmlText('Menu inicial')}</button></div></div>`;
}

/**
 * Modes with a bomb sell for money; the others let the player pick a weapon for the next return at
 * no price.
 */
export function buyHtml(match: StrikeMatch, me: StrikeAgent): string {
  return match.bombMode ? shopHtml(match, me) : pickHtml(match);
}

function pickHtml({ mayhemPick }: StrikeMatch): string {
  // The number shown is the place in `mayhemPicks` plus one, from 1 for `smg` to 4 for `sniper`.
  // Changing that list's order renumbers the buttons.
  const buttons = mayhemPicks.map((id, i) => {
    const isOn = id === mayhemPick;
    return `<button type="button" class="g-item${isOn ? ' own' : ''}" data-act="pick:${id}"><i>${i + 1}</i><b>${htmlText(strikeWeapons[id].name)}</b></button>`;
  });
  return `<div class="g-card"><header><h2>${htmlText('Arma ao renascer')}</h2></header>${buttons.join('')}
    <p>${htmlText('B ou Esc fecha')}</p></div>`;
}

function shopHtml(match: StrikeMatch, me: StrikeAgent): string {
  // Asked once for the whole shop: if buying isn't allowed now, every item is disabled and the
  // warning appears.
  const can = canBuy(match, me);
  const items = strikeShop.map(({ id, info, name, price }, i) => {
    const has = owns(me, id);
    // Having exactly the price is enough. With the starting 800, nothing owned and buying allowed,
    // only the light vest at 400 and the grenade at 300 can be pressed.
    const isOff = !can || has || me.money < price;
    return `<button type="button" class="g-item${has ? ' own' : ''}" data-act="buy:${id}"${isOff ? ' disabled' : ''}>
      <i>${i + 1}</i><b>${htmlText(name)}</b><small>${htmlText(info)}</small><span>¢ ${price}</span></button>`;
  });
  const warning = htmlText('Só dá para comprar no nascer, durante a fase de compra');
  return `<div class="g-card"><header><h2>${htmlText('Loja')}</h2><span>¢ ${me.money}</span></header>
    ${can ? '' : `<p class="zq-warning">${warning}</p>`}${items.join('')}
    <p>${htmlText('B ou Esc fecha · as armas são iguais para todos')}</p></div>`;
}

/** Lets the lobby's choices act; the slider doesn't write the card anew, which would end its drag. */
export function bindLobby(card: HTMLElement, prefs: StrikePrefs, onChange: (isNew: boolean) => void): void {
  // One listener on the card serves all the choices. A click may land on the `<b>` or `<small>`
  // within a button, so `closest` climbs to the element that carries `data-pick`. Each call adds
  // another listener, so a card element should be bound only once.
  card.addEventListener('click', ({ target }) => {
    const button = target instanceof Element ? target.closest<HTMLElement>('[data-pick]') : undefined;
    const { pick, v } = button?.dataset ?? {};
    // Clicks beside the choices end here, as do those on buttons with only a `data-act`.
    if (!pick || v === undefined) return;
    // Changes the caller's own object. The computed key gets round the type check, so the values
    // in the markup must be ones that `StrikePrefs` allows.
    Object.assign(prefs, { [pick]: v });
    // True asks the caller to draw the card anew, which moves the mark and shows or hides the
    // sides.
    onChange(true);
  });
  // Looked up at once, so the lobby's markup must already be in the card; a slider put in later
  // has no listener.
  const slider = card.querySelector<HTMLInputElement>('input[type=range]');
  slider?.addEventListener('input', () => {
    prefs.sens = Number(slider.value);
    // As the card isn't redrawn during a drag, the number beside the slider is brought up to date
    // by hand, with the same two decimals as in `lobbyHtml`.
    const shown = card.querySelector('output');
    if (shown) shown.textContent = prefs.sens.toFixed(2);
    onChange(false);
  });
  // `setAttribute` takes plain text and not markup, hence `translate` instead of `htmlText`.
  slider?.setAttribute('aria-label', translate('Sensibilidade'));
}
