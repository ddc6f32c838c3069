// What a tutorial teaches, step by step, and how its texts name the controls of the device in use.
import { translate } from '../../base/language';
import type { ComponentRecord } from '../../level/definition';
import { textOf } from '../../level/values';
import type { DeviceKind } from '../../module';

export interface TutorialStep {
  readonly key: string;
  /** Source text. */
  readonly text: string;
}

const swimSteps = ['move', 'updown', 'light', 'dash', 'monster', 'done'];

const stepsByStyle: ReadonlyMap<string, readonly string[]> = new Map([
  ['platformer', ['move', 'jump', 'done']],
  ['grid', ['move', 'cast', 'done']],
]);

const controls = {
  move: { pad: 'analógico esquerdo', touch: 'lado esquerdo da tela', keys: 'W A S D' },
  updown: { pad: 'A / B', touch: '⇑ / ⇓', keys: 'Espaço / C' },
  dash: { pad: 'X', touch: '⚡', keys: 'Shift' },
  jump: { pad: 'A', touch: '⤒', keys: 'Espaço' },
  cast: { pad: 'X', touch: '✨', keys: 'J' },
} as const satisfies Record<string, Record<DeviceKind, string>>;

/** The steps of the component's style. With a goal, the player has to get there before the end. */
export function tutSteps(component: ComponentRecord, hasGoal = false): TutorialStep[] {
  const keys = [...(stepsByStyle.get(textOf(component, 'style')) ?? swimSteps)];
  if (hasGoal) keys.splice(-1, 0, 'goal');
  return keys.map(key => ({ key, text: textOf(component, `t_${key}`, key) }));
}

/** A step's text in the player's language, with what his device has for `{move}`, `{jump}` and the others. */
export function tutText(text: string, device: DeviceKind): string {
  const labels = Object.entries(controls).map(([name, label]) => [name, translate(label[device])]);
  return translate(text, Object.fromEntries(labels));
}
