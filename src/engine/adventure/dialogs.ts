// Talking to the people of a level.
import type { Entity } from '../entities/entity';
import type { Engine } from '../run/engine';

export interface DialogState {
  readonly lines: readonly string[];
  /** The line on show. */
  i: number;
  /** Who speaks; a source text. */
  readonly name: string;
  readonly npc?: Entity;
  readonly onEnd?: () => void;
}

export function talk(_engine: Engine, _npc: Entity): void {}

/** Shows the next line, or ends the dialog after its last. */
export function advanceDialog(_engine: Engine): void {}

/** Keeps the balloon at the speaker's head. */
export function followSpeaker(_engine: Engine): void {}
