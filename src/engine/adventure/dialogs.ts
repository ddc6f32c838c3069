// What is said in a level: line by line, while the game stands still.
import { Vector3 } from 'three';
import { translate } from '../base/language';
import type { Npc } from '../entities/createEntity';
import type { Engine } from '../run/engine';
import { screenPos } from '../run/picture/screenPos';

export interface DialogState {
  readonly lines: readonly string[];
  /** The line on show. */
  i: number;
  /** Who speaks; a source text. */
  readonly name: string;
  readonly npc?: Npc;
  readonly onEnd?: () => void;
}

const head = new Vector3();

/** Does the work at once, or when the talk that goes on has ended. */
export function afterTalk(engine: Engine, work: () => void): void {
  const { dialog } = engine;
  if (!dialog) {
    work();
    return;
  }
  const onEnd = (): void => {
    dialog.onEnd?.();
    afterTalk(engine, work);
  };
  engine.dialog = { ...dialog, onEnd };
}

/** Without a line to say, the talk has ended at once. One that comes during another waits for its end. */
export function openDialog(
  engine: Engine,
  lines: readonly string[],
  name: string,
  npc?: Npc,
  onEnd?: () => void,
): void {
  if (lines.length === 0) {
    onEnd?.();
    return;
  }
  afterTalk(engine, () => {
    engine.dialog = { lines, i: 0, name, npc, onEnd };
    engine.ui.setPrompt();
    if (npc) npc.line = 0;
    showDialogLine(engine);
  });
}

/** Shows the next line, or ends the dialog after its last. */
export function advanceDialog(engine: Engine): void {
  const { dialog, sfx, ui } = engine;
  if (!dialog) return;
  sfx.play('ui_move');
  dialog.i++;
  if (dialog.i < dialog.lines.length) {
    showDialogLine(engine);
    return;
  }
  engine.dialog = undefined;
  engine.play.talkedT = engine.stats.time;
  if (dialog.npc) dialog.npc.line = -1;
  ui.showDialog();
  dialog.onEnd?.();
}

/** Keeps the balloon at the speaker's head. */
export function followSpeaker(engine: Engine): void {
  const npc = engine.dialog?.npc;
  if (npc) engine.ui.moveDialog(screenPos(engine, npc.head(head)));
}

/** The text in the player's language, with how many the player has in place of each `{item}`. */
export function fillText({ rules }: Engine, text: string): string {
  return translate(text).replace(/\{([^{}]+)\}/g, (_, item: string) => String(rules.count(item)));
}

function showDialogLine(engine: Engine): void {
  const { dialog, ui } = engine;
  if (!dialog) return;
  const { i, lines, name, npc } = dialog;
  ui.showDialog({
    name: translate(name),
    text: fillText(engine, lines[i] ?? ''),
    more: i < lines.length - 1,
    at: npc && screenPos(engine, npc.head(head)),
  });
}
