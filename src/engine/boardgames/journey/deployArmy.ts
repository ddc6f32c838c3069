// Where the units of the player's army stand at the beginning of a battle.
import { kinds } from '../variant/pieces';
import { squareOfName } from '../variant/variantBoard';
import type { ArmyUnit, JourneyRun } from './journeyRun';

export interface Placement {
  readonly unit: ArmyUnit;
  readonly square: number;
}

const mostDeployed = 16;

/**
 * The first rank has no e, since e1 is kept for the king. Files run from the middle outwards.
 */
const [first, second, third] = [
  squares('d f c g b h a', 1),
  squares('d e c f b g a h', 2),
  squares('d e c f b g a h', 3),
];
const pieceSquares = [...first, ...second, ...third];
const pawnSquares = [...second, ...third, ...first];

/** The king, then the strongest pieces, then pawns; who is hurt stays at home. */
export function deployArmy({ army }: Pick<JourneyRun, 'army'>): Placement[] {
  const healthy = army.filter(({ hurt }) => hurt <= 0);
  const king = healthy.find(({ type }) => type === kinds.king);
  const others = healthy.filter(unit => unit !== king);
  const pawns = others.filter(({ type }) => type === kinds.pawn);
  // `filter` has made a new array, so sorting in place leaves the order of the run's army alone.
  const pieces = others.filter(({ type }) => type !== kinds.pawn).sort((a, b) => strength(b) - strength(a));

  const placements: Placement[] = king ? [{ unit: king, square: squareOfName('e1') }] : [];
  const place = (unit: ArmyUnit, choices: readonly number[]): void => {
    // Takes the first choice that is still free. With all 23 squares taken, the unit is left out
    // silently.
    const square = choices.find(choice => !placements.some(taken => taken.square === choice));
    if (square !== undefined) placements.push({ unit, square });
  };
  for (const unit of pieces) place(unit, pieceSquares);
  for (const unit of pawns) place(unit, pawnSquares);
  // King and pieces were placed first, so beyond sixteen it is the last pawns that stay behind, if
  // there are any.
  return placements.slice(0, mostDeployed);
}

function strength({ type }: ArmyUnit): number {
  // Other pieces rank by their type number; the queen gets a value of her own.
  return type === kinds.queen ? 99 : type;
}

function squares(files: string, rank: number): number[] {
  return files.split(' ').map(file => squareOfName(`${file}${rank}`));
}
