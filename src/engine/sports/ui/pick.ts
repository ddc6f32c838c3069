// Who plays, and how: athletes for every place, and the options of the match.
import { escapeHtml } from '../../base/html';
import { htmlText } from '../../base/htmlText';
import { translate } from '../../base/language';
import { seg } from '../../gamekit/cards';
import { writeHtml } from '../../ui/markup';
import { athleteChar, type RosterChar, sportsCatalog } from '../data/catalog';
import { isForTwo, type MatchMode, saveSetup } from '../data/records';
import type { SportsHubGame } from '../hub/sportsHub';
import { sportsWord } from '../ownWords';
import { keysHelp } from './keysHelp';
import { buttonHtml, headHtml, saidHtml, sportTitle } from './parts';

/**
 * A place that can be filled by an athlete. `team` is one of the arrays of `game.set` itself and
 * no copy, so writing `team[place]` changes the setup at once.
 */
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
  /**
   * Index into the list of `slotsOf`, not a place in a team: at 3 × 3 the number 4 is place 1 of
   * the other side.
   */
  slot: number;
  shown: string;
}

interface Pick {
  readonly game: SportsHubGame;
  readonly card: HTMLElement;
  readonly choice: Choice;
}

/**
 * Sets the mode before anything else is worked out, because the places, their labels and who may
 * play in them all depend on it.
 */
export function showPick(game: SportsHubGame, mode: MatchMode): void {
  const { info, set } = game;
  game.hud.classList.add('hidden');
  set.mode = mode;
  // Two people need two places on their side. The first fitting size in the order of `info.sizes`
  // is taken, or 2 if there is none.
  if (mode === 'coop' && set.size < 2) set.size = info.sizes.find(size => size >= 2) ?? 2;
  const free = game.freeChars();
  // Own places that hold somebody who isn't free are filled from the free ones, going round when
  // they run short: with two free athletes, place 2 gets `free[0]`. With nobody free the place
  // becomes an empty string. Rival places are left as they are.
  for (const { isOwn, place, team } of slotsOf(game)) {
    if (isOwn && !free.includes(team[place] ?? '')) team[place] = free[place % free.length] ?? '';
  }
  // Read after the loop, so that the athlete told of first is the one who really stands in place
  // 0.
  open(game, { slot: 0, shown: set.team1[0] ?? '' });
}

/**
 * Lists our places first and then theirs, each from place 0 up. `choice.slot` and the order of the
 * buttons on the card both rely on this order.
 */
function slotsOf({ info, set }: SportsHubGame): Slot[] {
  const { mode, size, team1, team2 } = set;
  const isDuel = mode === '2p';
  const count = mode === 'cup' ? info.cupSize : size;
  const mate = (place: number): string => {
    if (place === 0) return htmlText(isForTwo(mode) ? 'Jogador 1' : 'Você');
    if (place === 1 && mode === 'coop') return htmlText('Jogador 2');
    if (isDuel) return htmlText('Parceiro (J1)');
    // Partners are numbered only in teams of more than two: a pair has just "Parceiro", a team of
    // three has "Parceiro 1" and "Parceiro 2".
    return `${htmlText('Parceiro')}${count > 2 ? ` ${place}` : ''}`;
  };
  const rival = (place: number): string => {
    if (isDuel) return htmlText(place === 0 ? 'Jogador 2' : 'Parceiro (J2)');
    // The first rival has no number, so the labels run "Rival", "Rival 2", "Rival 3".
    return `${htmlText('Rival')}${place > 0 ? ` ${place + 1}` : ''}`;
  };
  const places = Array.from({ length: count }, (_, place) => place);
  const ours = places.map(place => ({ team: team1, place, label: mate(place), isOwn: true, isApart: false }));
  // For a cup only one's own team is chosen here.
  if (mode === 'cup') return ours;
  // In a duel the other side belongs to a person too, so its places are bound to the free athletes
  // like ours.
  const theirs = places.map(place => ({
    team: team2,
    place,
    label: rival(place),
    isOwn: isDuel,
    isApart: place === 0,
  }));
  return [...ours, ...theirs];
}

/**
 * The card is built with three empty parts that `show` fills. The reopening callback hands on the
 * same `choice`, so the chosen place and the athlete told of outlive a new card.
 */
function open(game: SportsHubGame, choice: Choice): void {
  const { mode } = game.set;
  const help = keysHelp(game);
  const card = game.openOverlay(
    'sp-pick',
    `<div class="kit-card wide">${headHtml(sportTitle(game.sport))}
    <div class="sp-slots"></div><div class="sp-chars"></div><div class="sp-info"></div>
    ${mode === 'cup' ? '' : optionsHtml(game)}${help && `<p class="sp-keys">${help}</p>`}
    <div class="kit-row sp-go">${buttonHtml('start', `▶ ${htmlText(mode === 'cup' ? 'Pronto' : 'Começar')}`, 'primary big')}
      ${mode === 'cup' || mode === '2p' ? '' : buttonHtml('draw', `🎲 ${htmlText('Sortear rivais')}`)}
      ${buttonHtml('back', `← ${htmlText('Voltar')}`)}</div></div>`,
    () => open(game, choice),
  );
  const pick: Pick = { game, card, choice };
  show(pick);
  bindChoices(pick);
  bindWays(pick);
}

/** Both teams stand on the court as they are chosen now. */
function show(pick: Pick): void {
  pick.game.showTeams();
  draw(pick);
}

/** Only what can change is written: the card stays where the player has scrolled it, and the focus where it was. */
function draw({ card, choice, game }: Pick): void {
  const slots = slotsOf(game);
  // `choice.slot` may point past the end, after the last place was filled or the teams became
  // smaller. At 1 × 1 there are the slots 0 and 1, and filling slot 1 leaves 2, which becomes 1
  // again.
  choice.slot = Math.min(choice.slot, slots.length - 1);
  const free = game.freeChars();
  const slot = slots[choice.slot];
  fill(card, '.sp-slots', slots.map((other, i) => slotHtml(game, other, i, choice)).join(''));
  fill(card, '.sp-chars', sportsCatalog.chars.map(char => charHtml(game, char, slot, free)).join(''));
  fill(card, '.sp-info', infoHtml(game, choice.shown));
}

function fill(card: HTMLElement, selector: string, html: string): void {
  const part = card.querySelector<HTMLElement>(selector);
  if (!part) return;
  // The index has to be taken before the markup is replaced, since the focused button goes with
  // it. With the focus elsewhere it is -1, for which there is no child, and nothing is focused
  // below.
  const focused = document.activeElement ? [...part.children].indexOf(document.activeElement) : -1;
  writeHtml(part, html);
  const next = part.children[focused];
  // Focusing an athlete fires `focusin`, so the listener of `bindChoices` runs here too and writes
  // `.sp-info`.
  if (next instanceof HTMLElement) next.focus({ preventScroll: true });
}

/**
 * The listeners sit on the card and not on the buttons, because `draw` replaces the buttons while
 * the card stays.
 */
function bindChoices(pick: Pick): void {
  const { card, choice, game } = pick;
  const pressed = (event: Event, selector: string): HTMLElement | null =>
    event.target instanceof Element ? event.target.closest<HTMLElement>(selector) : null;
  game.bindSegs(card, game.set, () => {
    saveSetup(game.sport, game.set);
    show(pick);
  });
  card.addEventListener('click', event => {
    const slots = slotsOf(game);
    const place = pressed(event, '.sp-slot');
    const char = pressed(event, '.sp-char');
    if (place) {
      // The position among its siblings is the slot's index, as `draw` writes one button for each
      // slot and nothing else into that part.
      choice.slot = [...(place.parentElement?.children ?? [])].indexOf(place);
      const slot = slots[choice.slot];
      choice.shown = slot?.team[slot.place] ?? choice.shown;
      game.snd('ui_move');
      draw(pick);
    } else if (char && choose(game, slots[choice.slot], char.dataset.id ?? '')) {
      // Goes on to the next place, so that athletes pressed one after another fill the teams.
      // `draw` holds the index within the list. When `choose` refuses, the place stays.
      choice.slot += 1;
      choice.shown = char.dataset.id ?? '';
      show(pick);
    }
  });
  // Both events bubble up to the card, unlike `pointerenter` and `focus`, so hovering and moving
  // the focus tell of an athlete alike.
  for (const type of ['pointerover', 'focusin']) {
    card.addEventListener(type, event => {
      const id = pressed(event, '.sp-char')?.dataset.id;
      if (id === undefined) return;
      choice.shown = id;
      // Only the description is written: a new list would replace the button under the pointer.
      fill(card, '.sp-info', infoHtml(game, id));
    });
  }
}

function bindWays(pick: Pick): void {
  const { card, game } = pick;
  const { mode, team2 } = game.set;
  const save = (): void => saveSetup(game.sport, game.set);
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
      // Three places are drawn whatever the size is. Each draw is made on its own from the whole
      // catalog, so an athlete can come up twice and can be one who isn't free.
      for (const place of [0, 1, 2]) {
        team2[place] = sportsCatalog.chars[Math.floor(Math.random() * sportsCatalog.chars.length)]?.id ?? '';
      }
      save();
      show(pick);
    },
    back: () => (mode === 'cup' ? game.showCup() : game.showHome()),
  });
}

/** Puts an athlete into a place; those who haven't been beaten yet play only for the others. */
function choose(game: SportsHubGame, slot: Slot | undefined, id: string): boolean {
  if (!slot) return false;
  // Being free matters for own places only. Nothing keeps the same athlete from standing in
  // several places.
  if (slot.isOwn && !game.freeChars().includes(id)) {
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
  // The lock belongs to the chosen place, not to the athlete alone: the same one is locked for our
  // side and open for a rival. That is why the list is written anew when the slot changes.
  const isLocked = slot?.isOwn === true && !free.includes(id);
  const isOn = slot?.team[slot.place] === id;
  const classes = ['sp-char', isLocked && 'lock', isOn && 'on'].filter(Boolean).join(' ');
  // A locked athlete keeps the id and can be pressed, which lets `choose` tell how to free him;
  // his name is still in the title.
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
  // Sports with jumps get that row second, between speed and power.
  if (game.info.jump) ratings.splice(1, 0, ['Pulo', jump]);
  const rows = ratings.map(([label, value]) => {
    // Five squares in all: 3 gives three full and two empty ones. Ratings have to be from 0 to 5,
    // since `repeat` throws on a negative count.
    return `<span>${escapeHtml(sportsWord(label))}</span><i>${'■'.repeat(value)}<u>${'□'.repeat(5 - value)}</u></i>`;
  });
  return `${game.icon(sheet, 72)}<div><b>${htmlText(name)}</b>${saidHtml(quote)}</div>
    <div class="sp-ratings">${rows.join('')}</div>`;
}

function optionsHtml({ info, set }: SportsHubGame): string {
  const { mode, points, sets, size, view } = set;
  // Sorts a copy, because `showPick` takes the first fitting size in the catalog's own order.
  const sizes = info.sizes.filter(count => mode !== 'coop' || count >= 2).toSorted((a, b) => a - b);
  const plain = (values: readonly number[]): [number, string][] => values.map(value => [value, String(value)]);
  const row = (label: string, choice: string): string => `<div><h3>${htmlText(label)}</h3>${choice}</div>`;
  const rows: string[] = [];
  // With a single size there is nothing to choose, and the row is left out.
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
