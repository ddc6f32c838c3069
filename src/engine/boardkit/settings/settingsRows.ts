// The rows of a settings page: what each sets, and what it can be set to.
import { actionList } from '../../base/bindings';
import type { VolumeSettings } from '../../base/sound';
import type { SettingsPageHost } from '../../ui/settingsPageHook';

type Options = readonly (readonly [value: string | boolean, label: string])[];

/** A name that the player types. */
export interface NameRow<Key extends string = string> {
  readonly kind: 'name';
  readonly key: Key;
  readonly label: string;
  readonly placeholder: string;
}

export interface ChoiceRow<Key extends string = string> {
  readonly kind: 'choice';
  readonly key: Key;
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
  NameRow | ChoiceRow | VolumeRow | BindRow | { readonly kind: 'button'; readonly name: FootButton };

/** A number of the player's, under an icon and what it counts. */
export type SettingsScore = readonly [value: string | number, icon: string, label: string];

/** What games of a kind show on their page beside what all have. All texts are source texts. */
export interface SettingsContent<Key extends string = string> {
  /** Further classes of the page. */
  readonly classes?: string;
  readonly longestName: number;
  readonly achievementsIcon: string;
  /** The address of the picture beside the title, if the game has one. */
  picture(): string | undefined;
  /** Asked for when the page opens. */
  rows(): readonly (NameRow<Key> | ChoiceRow<Key>)[];
  read(key: Key): string | boolean;
  save(key: Key, value: string | boolean): void;
  scores(): readonly SettingsScore[];
}

export const yesNo: Options = [
  [true, 'Sim'],
  [false, 'Não'],
];

export const rivalLevels: Options = [
  ['easy', 'Fácil'],
  ['medium', 'Médio'],
  ['hard', 'Difícil'],
];

const volumeStep = 0.1;

export function settingsRows(content: SettingsContent, texts: SettingsPageHost['texts']): readonly SettingsRow[] {
  const binds = actionList.map(action => ({ kind: 'bind', action, label: texts[`a_${action}`] ?? action }) as const);
  return [
    ...content.rows(),
    { kind: 'volume', key: 'music', label: 'Música' },
    { kind: 'volume', key: 'fx', label: 'Efeitos' },
    ...binds.filter(({ label }) => label !== ''),
    { kind: 'button', name: 'back' },
    { kind: 'button', name: 'restore' },
    { kind: 'button', name: 'reset' },
  ];
}

/** What a choice stands at, as a source text. */
export function chosenLabel({ key, options }: ChoiceRow, content: SettingsContent): string {
  return options.find(([value]) => value === content.read(key))?.[1] ?? '';
}

/** Takes the next or the one before of a choice's values; they go round. */
export function stepChoice({ key, options }: ChoiceRow, step: number, content: SettingsContent): void {
  const place = options.findIndex(([value]) => value === content.read(key));
  const next = options[(place + step + options.length) % options.length];
  if (next) content.save(key, next[0]);
}

export function stepVolume({ key }: VolumeRow, step: number, { volume }: SettingsPageHost): void {
  const next = Math.round(10 * (volume.get()[key] + volumeStep * step)) / 10;
  volume.set({ [key]: Math.min(1, Math.max(0, next)) });
}
