// The rows of the board games' settings page: what each sets, and what it can be set to.
import { actionList } from '../../base/bindings';
import type { VolumeSettings } from '../../base/sound';
import type { SettingsPageHost } from '../../ui/settingsPageHook';
import { isNarrowWindow } from '../boardStage';
import { type BoardPrefs, boardPrefs, saveBoardPrefs } from '../prefs';

type Options = readonly (readonly [value: string, label: string])[];

export interface ChoiceRow {
  readonly kind: 'choice';
  readonly key: keyof BoardPrefs;
  readonly label: string;
  readonly options: Options;
}

export interface VolumeRow {
  readonly kind: 'volume';
  readonly key: keyof VolumeSettings;
  readonly label: string;
}

export interface BindRow {
  readonly kind: 'bind';
  readonly action: string;
  readonly label: string;
}

export type FootButton = 'back' | 'restore' | 'reset';

export type SettingsRow =
  { readonly kind: 'name' } | ChoiceRow | VolumeRow | BindRow | { readonly kind: 'button'; readonly name: FootButton };

const yesNo: Options = [
  ['true', 'Sim'],
  ['false', 'Não'],
];
const levels: Options = [
  ['easy', 'Fácil'],
  ['medium', 'Médio'],
  ['hard', 'Difícil'],
];
const speeds: Options = [
  ['normal', 'Normal'],
  ['fast', 'Rápida'],
  ['turbo', 'Muito rápida'],
];

const choices: readonly (readonly [key: keyof BoardPrefs, label: string, options: Options])[] = [
  ['level', 'Dificuldade da máquina', levels],
  ['hints', 'Mostrar lances possíveis', yesNo],
  ['speed', 'Velocidade das peças', speeds],
  ['turnCamera', 'Girar o tabuleiro para quem joga', yesNo],
  ['confirmResign', 'Pedir confirmação para desistir', yesNo],
  ['lockCamera', 'Travar o tabuleiro (não gira)', yesNo],
  ['outline', 'Contorno nas peças', yesNo],
  ['pieceIcons', 'Ícone do tipo da peça', yesNo],
  ['bigBoard', 'Tabuleiro grande (xadrez)', yesNo],
];

const volumeStep = 0.1;

export function settingsRows(texts: SettingsPageHost['texts']): readonly SettingsRow[] {
  const binds = actionList.map(action => ({ kind: 'bind', action, label: texts[`a_${action}`] ?? action }) as const);
  return [
    { kind: 'name' },
    ...choices
      .filter(([key]) => key !== 'bigBoard' || !isNarrowWindow())
      .map(([key, label, options]) => ({ kind: 'choice', key, label, options }) as const),
    { kind: 'volume', key: 'music', label: 'Música' },
    { kind: 'volume', key: 'fx', label: 'Efeitos' },
    ...binds.filter(({ label }) => label !== ''),
    { kind: 'button', name: 'back' },
    { kind: 'button', name: 'restore' },
    { kind: 'button', name: 'reset' },
  ];
}

/** What a choice stands at, as a source text. */
export function chosenLabel({ key, options }: ChoiceRow): string {
  return options.find(([value]) => value === String(boardPrefs()[key]))?.[1] ?? '';
}

/** Takes the next or the one before of a choice's values; they go round. */
export function stepChoice({ key, options }: ChoiceRow, step: number): void {
  const place = options.findIndex(([value]) => value === String(boardPrefs()[key]));
  const value = options[(place + step + options.length) % options.length]?.[0];
  saveBoardPrefs({ [key]: options === yesNo ? value === 'true' : value });
}

export function stepVolume({ key }: VolumeRow, step: number, { volume }: SettingsPageHost): void {
  const next = Math.round(10 * (volume.get()[key] + volumeStep * step)) / 10;
  volume.set({ [key]: Math.min(1, Math.max(0, next)) });
}
