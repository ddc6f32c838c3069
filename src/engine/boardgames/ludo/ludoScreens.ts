// The cards of ludo: who plays and how, before a match, and how it went, after it.

import { escapeHtml } from '../../base/html';
import { htmlText } from '../../base/htmlText';
import { levelNames, startHtml, waysHtml, waysOut } from '../../boardkit/parts';
import { formatDuration } from '../../boardkit/times';
import { type OptionValue, seg } from '../../gamekit/cards';
import type { LudoMatch } from './ludoMatch';
import { checkedSetup, leastPlayers, longestSeatName, playersOf, saveSettings } from './ludoSetup';
import { ludoSeat, ludoSeats, piecesPerSeat } from './ludoTrack';

/**
 * Puts together the cards before and after a match as HTML strings and binds their buttons to the
 * match. The setup card edits a copy of `match.setup`; starting checks it, stores it and puts it
 * on the match before `startMatch` runs. The result card only reads the decided match, ranks its
 * seats, and leads to a rematch or back to the setup. Names that players typed go through
 * `escapeHtml`, or as a value into `htmlText`, because they land inside markup.
 */
type Labels = readonly (readonly [value: OptionValue, label: string])[];

const yesNo: Labels = [
  [true, 'Sim'],
  [false, 'Não'],
];

/**
 * For `needSix`, where false still asks for a certain roll and so can't be labelled with a plain
 * no.
 */
const sixOrOne: Labels = [
  [true, 'Sim'],
  [false, '1 ou 6'],
];

export function openSetup(match: LudoMatch): void {
  // `rest` is left with the level and the three rules, which are the only names `choice` accepts.
  // The two arrays are spread on their own, since a shallow copy would share them with
  // `match.setup` and change it while the card is open.
  const { seats, names, ...rest } = match.setup;
  // The card works on a copy, which counts only when the match starts.
  const copy = { seats: [...seats], names: [...names], ...rest };
  const choice = (name: keyof typeof rest, question: string, labels: Labels): string => {
    const options = labels.map(([value, label]) => [value, htmlText(label)] as const);
    return `<div class="bg-choice"><label>${htmlText(question)}</label>${seg(name, copy[name], options)}</div>`;
  };
  const card = match.openOverlay(
    'board-setup',
    `<div class="kit-card wide ludo-setup"><h2>🎲 Ludo</h2>
    <p>${htmlText('Leve os 4 ratinhos da sua cor até o centro. Tire 6 para sair da base; parar em cima de um adversário manda ele de volta.')}</p>
    <div class="bg-seats">${[...ludoSeats.keys()].map(seat => seatHtml(match, seat)).join('')}</div>
    <div class="bg-choices">${choice('level', 'Dificuldade da máquina', Object.entries(levelNames))}
    ${choice('needSix', 'Precisa de 6 para sair', sixOrOne)}
    ${choice('threeSixes', 'Três 6 seguidos perde a vez', yesNo)}
    ${choice('bonus', 'Capturar ou chegar: joga de novo', yesNo)}</div>
    <p class="bg-warning" hidden>${htmlText('Escolha pelo menos 2 jogadores.')}</p>
    ${startHtml()}<div class="kit-row">${waysHtml()}</div></div>`,
    () => openSetup(match),
  );
  const warning = card.querySelector<HTMLElement>('.bg-warning');
  // Brings the rows in line with `copy.seats`. The rows were written in seat order, so a row's
  // index is its seat. A name can be typed only for a person; switching a seat to another kind
  // disables the field but doesn't clear the name here.
  const showSeats = (): void => {
    for (const [seat, row] of card.querySelectorAll<HTMLElement>('.bg-seat').entries()) {
      row.dataset.kind = copy.seats[seat];
      const input = row.querySelector('input');
      if (input) input.disabled = copy.seats[seat] !== 'human';
    }
    if (warning) warning.hidden = playersOf(copy) >= leastPlayers;
  };
  // Seats and names are arrays with the seat's number as key, while the other choices are written
  // to the copy itself. Only the kinds get `showSeats`, as nothing else changes who plays.
  for (const part of card.querySelectorAll<HTMLElement>('.bg-kind')) match.bindSegs(part, copy.seats, showSeats);
  for (const part of card.querySelectorAll<HTMLElement>('.bg-name')) match.bindSegs(part, copy.names);
  for (const part of card.querySelectorAll<HTMLElement>('.bg-choices')) match.bindSegs(part, copy);
  // The HTML from `seatHtml` carries neither the row's kind nor a disabled field, so both are set
  // once before the first press.
  showSeats();
  const start = (): void => {
    // Must come before `checkedSetup`, which replaces a line-up that is too small with the usual
    // one: one person and three seats off would start as one person against three computers.
    if (playersOf(copy) < leastPlayers) {
      match.snd('chess_invalid', 'deny');
      return;
    }
    // What is stored is the checked setup, the same one that is played, with names already trimmed
    // and cut to their longest length.
    match.setup = checkedSetup(copy);
    saveSettings(match.setup);
    match.afterAd(() => match.startMatch());
  };
  match.bind(card, { start, ...waysOut(match) });
}

/**
 * Reads `match.setup`, which equals the card's copy while the HTML is being made. The seat's
 * number names both the kind and the name field, and is the index into the copy's arrays.
 */
function seatHtml(match: LudoMatch, seat: number): string {
  const { name, tint } = ludoSeat(seat);
  const { names, seats } = match.setup;
  const kinds = [
    ['human', `🙂 ${htmlText('Pessoa')}`],
    ['ai', `🤖 ${htmlText('Máquina')}`],
    ['off', `— ${htmlText('Fora')}`],
  ] as const;
  return `<div class="bg-seat" style="--seat:${tint}"><i>${match.icon(match.sheetOf(seat), 44)}</i>
    <div class="bg-kind">${seg(String(seat), seats[seat] ?? 'off', kinds)}</div>
    <div class="bg-name"><input data-in="${seat}" maxlength="${longestSeatName}" value="${escapeHtml(names[seat] ?? '')}"
    placeholder="${htmlText(name)}" aria-label="${htmlText(name)}" autocomplete="off"></div></div>`;
}

/**
 * Expects a decided match: `winner` is −1 until then, and its tint, icon and name are looked up at
 * once.
 */
export function openResult(match: LudoMatch): void {
  const { game, matchTime, winner } = match;
  const { tint } = ludoSeat(winner);
  // `place` counts from 0, so the winner's row has the class `top0` and reads 1º.
  const rows = ranked(match).map((seat, place) => {
    const home = game.home(seat);
    return `<tr class="top${place}"><td>${htmlText(`${place + 1}º`)}</td>
      <td><i style="color:${ludoSeat(seat).tint}">●</i> ${escapeHtml(match.nameOf(seat))}</td>
      <td>${'🐭'.repeat(home)}${'·'.repeat(piecesPerSeat - home)}</td></tr>`;
  });
  const card = match.openOverlay(
    'board-result',
    `<div class="kit-card ludo-result"><div class="board-kings">${match.icon(match.sheetOf(winner), 72)}</div>
    <h2 style="color:${tint}">${htmlText('{nome} venceu!', { nome: match.nameOf(winner) })}</h2>
    <table>${rows.join('')}</table>
    <div class="board-stats"><span><small>${htmlText('Tempo de partida')}</small><b>${formatDuration(matchTime)}</b></span></div>
    <div class="kit-row"><button type="button" class="primary big" data-a="again">🔁 ${htmlText('Revanche')}</button>
    <button type="button" data-a="setup">${htmlText('Nova partida')}</button>${waysHtml()}</div></div>`,
    () => openResult(match),
  );
  match.bind(card, {
    // Neither button touches `match.setup` here, so the setup card opens with the last match's
    // seats and rules filled in.
    again: () => match.afterAd(() => match.startMatch()),
    setup: () => match.afterAd(() => match.showSetup()),
    ...waysOut(match),
  });
}

/** The seats by how well they did. */
function ranked({ game, winner }: LudoMatch): number[] {
  // Negative puts `a` first. The winner leads, then whoever has more mice home, then whoever has
  // more progress; a 0 falls through to the next test. With 2 home for `a` and 3 for `b`, 3 − 2 =
  // 1 puts `b` first. Seats equal in everything stay in seat order, as the sort is stable.
  const order = (a: number, b: number): number => {
    const first = Number(b === winner) - Number(a === winner);
    return first || game.home(b) - game.home(a) || game.progress(b) - game.progress(a);
  };
  return [...ludoSeats.keys()].filter(seat => game.active[seat]).toSorted(order);
}
