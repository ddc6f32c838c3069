// A player who walks the whole journey by its own rules, to see where journeys end. `playJourney.ts` counts them.
import {
  type Battle,
  battleRewards,
  birthSquares,
  bookDefeat,
  bookVictory,
  dropCaught,
  moveUnits,
  setUpBattle,
} from '../src/engine/boardgames/journey/battleRules';
import { type JourneyStop, journeyFile } from '../src/engine/boardgames/journey/journeyData';
import { applyEventEffect, applyGain, applyRest } from '../src/engine/boardgames/journey/journeyGains';
import { offerPrice, rewardOffers, salts, shopStock } from '../src/engine/boardgames/journey/journeyOffers';
import { type JourneyOffer, type JourneyRun, newJourneyRun } from '../src/engine/boardgames/journey/journeyRun';
import { kinds, pieceKind } from '../src/engine/boardgames/variant/pieces';
import type { VariantChessBoard, VariantMove } from '../src/engine/boardgames/variant/variantBoard';
import { think, thinkAhead } from './journeyThought';

/** `decent` looks ahead; `child` knows how the pieces move, takes what it can, and sees half of the mates. */
export type PlayerKind = 'decent' | 'child';

export interface PlayedBattle {
  readonly stop: string;
  readonly result: 'win' | 'loss' | 'draw';
  readonly plies: number;
}

/**
 * The run as it stood at the end, and an entry for each try at a battle, so a stop fought again
 * appears again.
 */
export interface PlayedJourney {
  readonly run: JourneyRun;
  readonly battles: readonly PlayedBattle[];
}

/** A battle that is drawn so often is given up. */
const mostDraws = 3;

/**
 * Chance that a puzzle is solved; the others are passed without a reward.
 */
const puzzleLuck = 0.6;

/**
 * On the same scale as the prices of pieces, so that useOf can rank both together. A cheese not
 * listed counts as 0.
 */
const cheeseWorth: Readonly<Record<string, number>> = {
  parmesao: 34,
  suico: 12,
  cheddar: 26,
  mussarela: 16,
  brie: 24,
  gorgonzola: 36,
  provolone: 34,
  gouda: 14,
  roquefort: 4,
};

/** Plays until the journey is over, or until the player has passed so many stops. */
export function playJourney(hero: string, player: PlayerKind, lastStop = Number.POSITIVE_INFINITY): PlayedJourney {
  const run = newJourneyRun(hero);
  const battles: PlayedBattle[] = [];
  const stops = journeyFile?.stops ?? [];
  // A lastStop of 3 ends the journey once stops 0, 1 and 2 are done. A stop that meet leaves
  // undone is met again.
  while (run.stop < Math.min(stops.length, lastStop) && run.hearts > 0) {
    const stop = stops[run.stop];
    if (stop && meet(run, stop, player, battles)) run.stop++;
  }
  return { run, battles };
}

/** Whether the stop is done. */
export function meet(run: JourneyRun, stop: JourneyStop, player: PlayerKind, battles: PlayedBattle[]): boolean {
  switch (stop.kind) {
    case 'rest':
      applyRest(run);
      return true;
    case 'shop':
      shop(run);
      return true;
    case 'event':
      chooseAtEvent(run, stop);
      return true;
    case 'puzzle':
      if (Math.random() >= puzzleLuck) return true;
      run.crumbs += stop.crumbs ?? 15;
      takeReward(run, rewardOffers(run, run.stop + salts.puzzleReward, false));
      return true;
    default:
      return fight(run, stop, player, battles);
  }
}

function fight(run: JourneyRun, stop: JourneyStop, player: PlayerKind, battles: PlayedBattle[]): boolean {
  // Copied before the battle is set up, because playing it changes the units: takers gain
  // experience, caught ones drop out.
  const army = structuredClone(run.army);
  const battle = setUpBattle(run, stop);
  const winner = playBattle(run, stop, battle, player);
  battles.push({ stop: stop.id, result: winner > 0 ? 'win' : winner < 0 ? 'loss' : 'draw', plies: battle.board.plies });
  if (winner > 0) {
    bookVictory(run, stop, battle);
    takeReward(run, battleRewards(run, stop) ?? []);
    return true;
  }
  // Without a win the army returns as it was before the battle, with neither losses nor new
  // experience.
  run.army = army;
  // The battle just played is already in the list. Three draws at a stop merely repeat it; the
  // fourth makes 4 > 3 and is booked as a defeat.
  const draws = battles.filter(({ result, stop: id }) => result === 'draw' && id === stop.id).length;
  if (winner < 0 || draws > mostDraws) bookDefeat(run);
  return false;
}

/** The side that wins; 0 for a draw. */
export function playBattle(run: JourneyRun, stop: JourneyStop, { board, unitAt }: Battle, player: PlayerKind): number {
  let enemyTurns = 0;
  for (;;) {
    const status = board.status();
    if (status.over) return status.winner;
    const isEnemy = board.turn < 0;
    if (!isEnemy && stop.kind !== 'duel' && shoutsKingDown(run, board)) return 1;
    const move = isEnemy ? think(board, stop.ai ?? 'medium', stop.pers) : choose(board, player);
    // Whoever has to move and gets no move loses: with the dark side to move, turn is negative and
    // the result positive.
    if (!move) return -board.turn;
    // The units are kept beside the board and must follow it: moveUnits runs before the move is
    // made, dropCaught after it.
    const taker = moveUnits(run, unitAt, move);
    if (taker) taker.xp++;
    board.make(move);
    dropCaught(unitAt, move);
    if (!isEnemy) continue;
    enemyTurns++;
    const { spawn } = stop.rules ?? {};
    // With a spawn of 3, a dark pawn appears after the enemy's turns 3, 6, 9 and so on, unless
    // there is no square for it.
    if (spawn && enemyTurns % spawn === 0) {
      const square = pickAny(birthSquares(board));
      // Square 0 is a valid square, so only undefined means none.
      if (square !== undefined) board.b[square] = -kinds.pawn;
    }
  }
}

/** With a war cry, whoever gives check takes the king by his second move. */
function shoutsKingDown({ tricks }: JourneyRun, board: VariantChessBoard): boolean {
  if (!tricks.shout) return false;
  // Each try is taken back before its answer is returned, so the board is left as it was found.
  const wins = board.legal().some(move => {
    board.make(move);
    const isCheck = board.inCheck(-1) && !board.inCheck(1);
    board.unmake();
    return isCheck;
  });
  // A cry is used up only when it wins; looking in vain costs nothing.
  if (wins) tricks.shout--;
  return wins;
}

function choose(board: VariantChessBoard, player: PlayerKind): VariantMove | null {
  if (player === 'decent') return thinkAhead(board);
  const legal = board.legal();
  const mate = legal.find(move => {
    board.make(move);
    const { result } = board.status();
    board.unmake();
    return result === 'mate';
  });
  // A mate missed here can still be played, since think may come upon the same move.
  if (mate && Math.random() < 0.5) return mate;
  return think(board, 'child');
}

function worth(piece: number): number {
  return pieceKind(piece)?.price ?? 0;
}

export function takeReward(run: JourneyRun, offers: readonly JourneyOffer[]): void {
  // The sort works on a copy and keeps the order of equals, so the first offered wins a tie. Even
  // an offer of use 0 is taken, and an empty list gives nothing.
  const best = offers.toSorted((a, b) => useOf(b) - useOf(a))[0];
  if (best) applyGain(run, best);
}

/** Crumbs that the player would give for it. */
function useOf(offer: JourneyOffer): number {
  if (offer.kind === 'unit') return worth(offer.type);
  if (offer.kind === 'cheese') return cheeseWorth[offer.id] ?? 0;
  if (offer.kind !== 'trick') return 0;
  return offer.id === 'shout' ? 20 : 6;
}

function shop(run: JourneyRun): void {
  const buy = (offer: JourneyOffer | undefined): void => {
    // Compared with what is left after earlier purchases, so crumbs never fall below zero here.
    if (!offer || offerPrice(offer) > run.crumbs) return;
    run.crumbs -= offerPrice(offer);
    applyGain(run, offer);
  };
  const stock = shopStock(run, run.stop);
  // Healing and hearts come first, while there are crumbs: useOf gives them 0, so the loop below
  // never buys them. A single hurt unit is not worth a heal.
  if (run.army.filter(({ hurt }) => hurt > 0).length > 1) buy(stock.find(({ kind }) => kind === 'heal'));
  if (run.hearts < run.maxHearts) buy(stock.find(({ kind }) => kind === 'heart'));
  for (const offer of stock.toSorted((a, b) => useOf(b) - useOf(a))) {
    // Buys the most useful first, whatever the price, as long as it can be paid. A shout (20)
    // passes the bar; other tricks (6) and roquefort (4) don't.
    if (useOf(offer) > 10) buy(offer);
  }
}

function chooseAtEvent(run: JourneyRun, { choices = [] }: JourneyStop): void {
  const trade = choices.find(({ effect }) => effect.startsWith('trade'));
  // Counted once, before any trade, so that both conditions below agree even if the trade changes
  // the army. With five pawns or more the trade is made, otherwise the cheese is taken, and with
  // neither on offer nothing happens.
  const pawns = run.army.filter(({ type }) => type === kinds.pawn).length;
  if (trade && pawns > 4) applyEventEffect(run, trade.effect);
  const cheese = choices.find(({ effect }) => effect.endsWith('cheese'));
  if (!(trade && pawns > 4) && cheese) applyEventEffect(run, cheese.effect);
}

function pickAny<T>(list: readonly T[]): T | undefined {
  // For an empty list the index is 0, which gives undefined.
  return list[Math.floor(Math.random() * list.length)];
}
