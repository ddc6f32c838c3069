// A battle of the journey as plain data: its board, which unit of the army stands where, and what is won and lost.
import { pick } from '../../base/chance';
import { kindOfLetter, kinds } from '../variant/pieces';
import { squareOfName, VariantChessBoard, type VariantMove } from '../variant/variantBoard';
import { deployArmy } from './deployArmy';
import type { JourneyStop } from './journeyData';
import { rewardOffers, runRandom, salts } from './journeyOffers';
import { type ArmyUnit, type JourneyRun, veteranXp } from './journeyRun';

/** By square, the id of the unit that stands there. */
export type UnitPlaces = Map<number, number>;

export interface Battle {
  readonly board: VariantChessBoard;
  readonly unitAt: UnitPlaces;
  /** The ids of all units that have taken part. */
  readonly deployed: readonly number[];
}

/** The battle at a stop as it begins, with all that the run's cheeses change in it. */
export function setUpBattle(run: JourneyRun, stop: JourneyStop): Battle {
  const has = (cheese: string): boolean => run.cheeses.includes(cheese);
  const board = new VariantChessBoard({
    kingStyle: [has('mussarela') ? 'frog' : 'normal', stop.rules?.kingStyle ?? 'normal'],
    swiss: [has('suico'), false],
    promoRank: [has('cheddar') ? 6 : 7, 0],
  });
  const placements = deployArmy(run);
  const knighted = has('parmesao') ? placements.find(({ unit }) => unit.type === kinds.pawn) : undefined;
  for (const placement of placements) {
    board.b[placement.square] = placement === knighted ? kinds.knight : placement.unit.type;
  }
  placeEnemy(board, stop);
  if (has('gorgonzola')) chaseAway(board, run, 2);
  return {
    board,
    unitAt: new Map(placements.map(({ square, unit }) => [square, unit.id])),
    deployed: placements.map(({ unit }) => unit.id),
  };
}

function placeEnemy(board: VariantChessBoard, { rocks = [], rows = [] }: JourneyStop): void {
  for (const [i, row] of rows.slice(0, 8).entries()) {
    for (const [file, letter] of [...row].slice(0, 8).entries()) {
      const kind = kindOfLetter(letter);
      if (kind > 0) board.b[8 * (7 - i) + file] = -kind;
    }
  }
  for (const name of rocks) board.rocks[squareOfName(name)] = 1;
}

/** Some dark pawns don't come. */
function chaseAway(board: VariantChessBoard, run: JourneyRun, count: number): void {
  const random = runRandom(run, 31 * run.stop + 7);
  for (let i = 0; i < count; i++) {
    const pawns = [...board.b.keys()].filter(square => board.b[square] === -kinds.pawn);
    const square = pick(pawns, random);
    if (square !== undefined) board.b[square] = 0;
  }
}

/** Follows the units through a move that is about to be made, and gives the one that takes something by it. */
export function moveUnits(run: JourneyRun, unitAt: UnitPlaces, move: VariantMove): ArmyUnit | undefined {
  const { captured, from, piece, promo, shoot, swap, to } = move;
  const [id, other] = [unitAt.get(from), unitAt.get(to)];
  if (swap) {
    put(unitAt, from, other);
    put(unitAt, to, id);
    return undefined;
  }
  if (piece < 0) {
    if (captured) unitAt.delete(to);
    return undefined;
  }
  const unit = run.army.find(candidate => candidate.id === id);
  if (!shoot) {
    unitAt.delete(from);
    put(unitAt, to, id);
    if (promo && unit) unit.type = kinds.queen;
  }
  return captured ? unit : undefined;
}

/** Takes away the units that an explosion or a trap has caught, once the move was made. */
export function dropCaught(unitAt: UnitPlaces, { boom = [], to, trapped }: VariantMove): void {
  for (const square of boom) unitAt.delete(square);
  if (trapped) unitAt.delete(to);
}

function put(unitAt: UnitPlaces, square: number, id: number | undefined): void {
  if (id === undefined) unitAt.delete(square);
  else unitAt.set(square, id);
}

/** Where a dark pawn may be born: on the seventh rank, and on the sixth while that one is not wholly free. */
export function birthSquares(board: VariantChessBoard): number[] {
  const files = [...Array(8).keys()];
  const squares = [...files.map(file => 48 + file), ...files.map(file => 40 + file)];
  return squares.filter(square => board.free(square)).slice(0, 8);
}

export interface Victory {
  readonly crumbs: number;
  /** Of the captured units: who sits out the next battle, who is too tough for that, and who is gone for good. */
  readonly wounded: readonly ArmyUnit[];
  readonly veterans: readonly ArmyUnit[];
  readonly lost: readonly ArmyUnit[];
}

/** What the army brings home from a won battle. */
export function bookVictory(run: JourneyRun, stop: JourneyStop, { deployed, unitAt }: Omit<Battle, 'board'>): Victory {
  const isDeadly = run.cheeses.includes('roquefort');
  const standing = new Set(unitAt.values());
  const wounded: ArmyUnit[] = [];
  const veterans: ArmyUnit[] = [];
  const lost: ArmyUnit[] = [];
  for (const unit of run.army) {
    if (!deployed.includes(unit.id)) unit.hurt = Math.max(0, unit.hurt - 1);
    else if (standing.has(unit.id) || unit.type === kinds.king) continue;
    else if (isDeadly) lost.push(unit);
    else if (unit.xp >= veteranXp) veterans.push(unit);
    else {
      unit.hurt = 1;
      wounded.push(unit);
    }
  }
  run.army = run.army.filter(unit => !lost.includes(unit));
  const crumbs = Math.round((stop.crumbs ?? 10) * (run.cheeses.includes('brie') ? 1.5 : 1) * (isDeadly ? 2 : 1));
  run.crumbs += crumbs;
  run.won++;
  return { crumbs, wounded, veterans, lost };
}

/** The rewards after a won battle: only duels may go without a cheese. */
export function battleRewards(run: JourneyRun, { kind }: JourneyStop): JourneyRun['offer'] {
  return rewardOffers(run, run.stop + salts.battleReward, kind !== 'duel');
}

/** A lost battle costs a heart, and with the last one the journey. */
export function bookDefeat(run: JourneyRun): void {
  run.hearts = Math.max(0, run.hearts - 1);
  run.heartsLost++;
  if (run.hearts === 0) run.over = 'lose';
}
