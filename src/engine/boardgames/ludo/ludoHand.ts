// What the player's hand means on the table of ludo: it rolls the die, or moves one of the mice that can go.
import type { Vector3 } from 'three';
import type { BoardSprite } from '../../boardkit/boardSprite';
import type { LudoMove } from './ludoState';
import { LudoTable } from './ludoTable';

/** `moving`: a piece is on its way, or the turn is about to pass. */
export type TurnState = 'roll' | 'rolling' | 'choose' | 'moving';

/** How far from the die, and from a piece or its target, a press still means it. */
const dieReach = 1.6;
export const pieceReach = 0.6;

export abstract class LudoHand extends LudoTable {
  state: TurnState = 'roll';
  /** What the roll allows. */
  options: readonly LudoMove[] = [];
  /** All moves that the player can point at: where one piece comes out of the base, any of them does. */
  protected choices: readonly LudoMove[] = [];

  abstract roll(): void;

  /** Moves a piece as the roll allows it. */
  abstract move(option: LudoMove): void;

  isPerson(seat = this.game.turn): boolean {
    return this.setup.seats[seat] === 'human';
  }

  protected allow(moves: readonly LudoMove[]): void {
    this.options = moves;
    this.choices = moves.flatMap(move => {
      if (move.from >= 0) return [move];
      const pieces = [...this.game.piecesOf(move.seat).entries()];
      return pieces.filter(([, progress]) => progress < 0).map(([piece]) => ({ ...move, piece }));
    });
  }

  protected override canClick(): boolean {
    const hasChoice = this.state === 'roll' || this.state === 'choose';
    return super.canClick() && hasChoice && this.isPerson();
  }

  protected override hoverAt(floor: Vector3 | undefined, sprite: BoardSprite | undefined): Vector3 | undefined {
    if (this.state === 'roll') return this.isOnDie(floor) ? this.middle : undefined;
    const option = this.optionAt(floor, sprite);
    return option && this.posOf(option);
  }

  protected override onPick(floor: Vector3 | undefined, sprite: BoardSprite | undefined): void {
    if (this.state === 'roll') {
      if (this.isOnDie(floor)) this.roll();
      return;
    }
    const option = this.optionAt(floor, sprite);
    if (option) this.move(option);
    else this.refuse(sprite);
  }

  protected override figureAt(floor: Vector3 | undefined, sprite: BoardSprite | undefined): BoardSprite | undefined {
    const option = this.optionAt(floor, sprite);
    return option && this.viewOf(option);
  }

  /** A piece has only one way to go, so wherever it is carried means that it shall. */
  protected override landingAt(floor: Vector3 | undefined, _: unknown, figure: BoardSprite): Vector3 | undefined {
    const option = this.choices.find(choice => this.viewOf(choice) === figure);
    const place = option && this.posOf(option);
    return place && floor && floor.distanceTo(place) > pieceReach ? place : undefined;
  }

  protected override keyPlaces(): readonly Vector3[] {
    if (this.state === 'roll') return [this.middle];
    return this.choices.map(choice => this.posOf(choice));
  }

  private isOnDie(floor: Vector3 | undefined): boolean {
    return floor !== undefined && floor.distanceTo(this.middle) < dieReach;
  }

  /** The move that a press on the board means. */
  private optionAt(floor: Vector3 | undefined, sprite: BoardSprite | undefined): LudoMove | undefined {
    const { choices } = this;
    const { piece, seat } = sprite?.data ?? {};
    const picked = choices.find(choice => choice.seat === seat && choice.piece === piece);
    if (picked || !floor) return picked;
    // A piece goes before another one's target in the same place.
    const distance = (choice: LudoMove): number => {
      return Math.min(floor.distanceTo(this.targetOf(choice)) + 0.01, floor.distanceTo(this.posOf(choice)));
    };
    const [nearest] = choices.toSorted((a, b) => distance(a) - distance(b));
    return nearest && distance(nearest) < pieceReach ? nearest : undefined;
  }
}
