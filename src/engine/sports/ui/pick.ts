// Who plays, and how: athletes for every place, and the options of the match.
import { platformBridge } from '../../base/bridge';
import { escapeHtml } from '../../base/html';
import { htmlText } from '../../base/htmlText';
import { translate } from '../../base/language';
import { seg } from '../../gamekit/cards';
import { athleteChar, type RosterChar, sportsCatalog } from '../data/catalog';
import { type MatchMode, saveSetup } from '../data/records';
import type { SportsHubGame } from '../hub/sportsHub';
import { sportsWord } from '../ownWords';
import { keysHelp } from './keysHelp';
import { buttonHtml, saidHtml, sportTitle } from './parts';

interface Slot {
  readonly team: string[];
  readonly place: number;
  /** Markup. */
  readonly label: string;
  /** Only who is free can play here. */
  readonly isOwn: boolean;
  /** The first of the other side. */
  readonly isApart: boolean;
}

/** What is chosen now: a place, and the athlete who is told of. */
interface Choice {
  slot: number;
  shown: string;
}

export function showPick(game: SportsHubGame, mode: MatchMode): void {
  const { info, set } = game;
  platformBridge.gameplay(false);
  game.hud.classList.add('hidden');
  set.mode = mode;
  if (mode === 'coop' && set.size < 2) set.size = info.sizes.find(size => size >= 2) ?? 2;
  const free = game.freeChars();
  for (const { isOwn, place, team } of slotsOf(game)) {
    if (isOwn && !free.includes(team[place] ?? '')) team[place] = free[place % free.length] ?? '';
  }
  draw(game, { slot: 0, shown: set.team1[0] ?? '' });
}

function slotsOf({ info, set }: SportsHubGame): Slot[] {
  const { mode, size, team1, team2 } = set;
  const isDuel = mode === '2p';
  const count = mode === 'cup' ? info.cupSize : size;
  const mate = (place: number): string => {
    if (place === 0) return htmlText(isDuel || mode === 'coop' ? 'Jogador 1' : 'Você');
    if (place === 1 && mode === 'coop') return htmlText('Jogador 2');
    if (isDuel) return htmlText('Parceiro (J1)');
    return `${htmlText('Parceiro')}${count > 2 ? ` ${place}` : ''}`;
  };
  const rival = (place: number): string => {
    if (isDuel) return htmlText(place === 0 ? 'Jogador 2' : 'Parceiro (J2)');
    return `${htmlText('Rival')}${place > 0 ? ` ${place + 1}` : ''}`;
  };
  const places = Array.from({ length: count }, (_, place) => place);
  const ours = places.map(place => ({ team: team1, place, label: mate(place), isOwn: true, isApart: false }));
  if (mode === 'cup') return ours;
  const theirs = places.map(place => ({
    team: team2,
    place,
    label: rival(place),
    isOwn: isDuel,
    isApart: place === 0,
  }));
  return [...ours, ...theirs];
}

function draw(game: SportsHubGame, choice: Choice): void {
  const { set, sport } = game;
  const { mode } = set;
  const slots = slotsOf(game);
  choice.slot = Math.min(choice.slot, slots.length - 1);
  const free = game.freeChars();
  game.showTeams();
  const scrolled = game.overlay?.querySelector('.sp-chars')?.scrollTop ?? 0;
  const card = game.openOverlay(
    'sp-pick',
    `<div class="kit-card wide"><h2>${sportTitle(sport)}</h2>
    <div class="sp-slots">${slots.map((slot, i) => slotHtml(game, slot, i, choice)).join('')}</div>
    <div class="sp-choose"><div class="sp-chars">
      ${sportsCatalog.chars.map(char => charHtml(game, char, slots[choice.slot], free)).join('')}</div>
      <div class="sp-info">${infoHtml(game, choice.shown)}</div></div>
    ${mode === 'cup' ? '' : optionsHtml(game)}
    <p class="sp-keys">${keysHelp(game)}</p>
    <div class="kit-row sp-go">${buttonHtml('start', `▶ ${htmlText(mode === 'cup' ? 'Pronto' : 'Começar')}`, 'primary big')}
      ${mode === 'cup' || mode === '2p' ? '' : buttonHtml('draw', `🎲 ${htmlText('Sortear rivais')}`)}
      ${buttonHtml('back', `← ${htmlText('Voltar')}`)}</div></div>`,
    () => draw(game, choice),
  );
  const chars = card.querySelector('.sp-chars');
  if (chars) chars.scrollTop = scrolled;
  bindCard(game, card, choice, slots, free);
}

function bindCard(
  game: SportsHubGame,
  card: HTMLElement,
  choice: Choice,
  slots: readonly Slot[],
  free: readonly string[],
): void {
  const { mode, team2 } = game.set;
  const save = (): void => saveSetup(game.sport, game.set);
  game.bindSegs(card, game.set, () => {
    save();
    draw(game, choice);
  });
  for (const [i, button] of card.querySelectorAll<HTMLElement>('.sp-slot').entries()) {
    button.addEventListener('click', () => {
      const slot = slots[i];
      game.snd('ui_move');
      draw(game, { slot: i, shown: slot?.team[slot.place] ?? choice.shown });
    });
  }
  for (const button of card.querySelectorAll<HTMLElement>('.sp-char')) {
    const id = button.dataset.id ?? '';
    const tell = (): void => {
      const info = card.querySelector('.sp-info');
      if (info && choice.shown !== id) info.innerHTML = infoHtml(game, id);
      choice.shown = id;
    };
    button.addEventListener('pointerenter', tell);
    button.addEventListener('focus', tell);
    button.addEventListener('click', () => {
      if (choose(game, slots[choice.slot], id, free))
        draw(game, { slot: Math.min(choice.slot + 1, slots.length - 1), shown: id });
    });
  }
  game.bind(card, {
    start: () => {
      save();
      if (mode === 'cup') {
        game.showCup();
        return;
      }
      game.startMatch(mode);
    },
    draw: () => {
      for (const place of [0, 1, 2]) {
        team2[place] = sportsCatalog.chars[Math.floor(Math.random() * sportsCatalog.chars.length)]?.id ?? '';
      }
      save();
      draw(game, choice);
    },
    back: () => (mode === 'cup' ? game.showCup() : game.showHome()),
  });
}

/** Puts an athlete into a place; those who haven't been beaten yet play only for the others. */
function choose(game: SportsHubGame, slot: Slot | undefined, id: string, free: readonly string[]): boolean {
  if (!slot) return false;
  if (slot.isOwn && !free.includes(id)) {
    const nome = translate(athleteChar(id).name);
    game.snd('chess_invalid', 'ui_back');
    game.host.toast(translate('Vença {nome} na Copa para liberar!', { nome }), '#ffe27a');
    return false;
  }
  slot.team[slot.place] = id;
  game.snd('ui_select');
  saveSetup(game.sport, game.set);
  return true;
}

function slotHtml(
  game: SportsHubGame,
  { isApart, isOwn, label, place, team }: Slot,
  i: number,
  { slot }: Choice,
): string {
  const { name, sheet } = athleteChar(team[place] ?? '');
  const classes = ['sp-slot', i === slot && 'on', !isOwn && 'rival', isApart && 'sep'].filter(Boolean).join(' ');
  return `<button type="button" class="${classes}"><small>${label}</small>${game.icon(sheet, 44)}
    <b>${htmlText(name)}</b></button>`;
}

function charHtml(
  game: SportsHubGame,
  { id, name, sheet }: RosterChar,
  slot: Slot | undefined,
  free: readonly string[],
): string {
  const isLocked = slot?.isOwn === true && !free.includes(id);
  const isOn = slot?.team[slot.place] === id;
  const classes = ['sp-char', isLocked && 'lock', isOn && 'on'].filter(Boolean).join(' ');
  return `<button type="button" class="${classes}" data-id="${escapeHtml(id)}" title="${htmlText(name)}">
    ${game.icon(sheet, 40)}<small>${isLocked ? '🔒' : htmlText(name)}</small></button>`;
}

function infoHtml(game: SportsHubGame, id: string): string {
  const { control, jump, name, power, quote, sheet, speed } = athleteChar(id);
  const ratings: (readonly [label: string, value: number])[] = [
    ['Velocidade', speed],
    ['Força', power],
    ['Controle', control],
  ];
  if (game.info.jump) ratings.splice(1, 0, ['Pulo', jump]);
  const rows = ratings.map(([label, value]) => {
    return `<span>${escapeHtml(sportsWord(label))}</span><i>${'■'.repeat(value)}<u>${'□'.repeat(5 - value)}</u></i>`;
  });
  return `${game.icon(sheet, 72)}<b>${htmlText(name)}</b>${saidHtml(quote)}<div class="sp-ratings">${rows.join('')}</div>`;
}

function optionsHtml({ info, set }: SportsHubGame): string {
  const { mode, points, sets, size, view } = set;
  const sizes = info.sizes.filter(count => mode !== 'coop' || count >= 2).toSorted((a, b) => a - b);
  const plain = (values: readonly number[]): [number, string][] => values.map(value => [value, String(value)]);
  const row = (label: string, choice: string): string => `<label>${htmlText(label)}</label>${choice}`;
  const rows: string[] = [];
  if (sizes.length > 1)
    rows.push(
      row(
        'Formato',
        seg(
          'size',
          size,
          sizes.map(count => [count, `${count} × ${count}`]),
        ),
      ),
    );
  rows.push(row(info.pointsLabel, seg('points', points, plain(info.points))));
  if (info.sets.length > 0) rows.push(row('Sets', seg('sets', sets, plain(info.sets))));
  if (mode !== '2p') {
    const views: [string, string][] = [
      ['side', htmlText('De lado')],
      ['back', htmlText('Atrás de você')],
    ];
    rows.push(row('Câmera', seg('view', view, views)));
  }
  return `<div class="sp-options">${rows.join('')}</div>`;
}
