// A level's rules, items and buttons as the game uses them. A file may hold anything: what makes no sense is left out.
import { isRecord, readNumber } from '../base/records';
import type { CarriedRecord, FieldValue, LevelDef } from '../level/definition';
import { textOf } from '../level/values';
import type { LevelButtonDef } from '../ui/hudButtons';

export interface RuleTrigger {
  /** The event, or `every` and `after` for rules that follow the clock. */
  readonly type: string;
  /** What the event must be about; absent: anything. */
  readonly target: FieldValue | undefined;
  /** Key code, for `key`. */
  readonly key: string;
  /** Period or delay. */
  readonly seconds: number;
}

export interface RuleCondition {
  /** An item, or a value of the run that begins with a dollar sign. */
  readonly var: string;
  readonly op: string;
  /** NaN, which nothing equals, where the level has no number. */
  readonly value: number;
}

export interface RuleAction {
  readonly type: string;
  readonly [field: string]: unknown;
}

export interface LevelRule {
  readonly when: RuleTrigger;
  /** All of them must hold. */
  readonly if: readonly RuleCondition[];
  readonly do: readonly RuleAction[];
  readonly once: boolean;
  readonly off: boolean;
}

export interface LevelItemDef {
  readonly id: string;
  readonly start: number;
  /** Shown translated; empty: the id shows. */
  readonly name: string;
  /** On the screen always, never, or while the player has one. */
  readonly hud: boolean | 'auto';
  /** Pixel-art key. */
  readonly icon: string;
}

/** Blocks that are out of the way once some levels are done. */
export interface LevelUnlock {
  readonly group: string;
  readonly needLevels: readonly string[];
  /** Told when the way opens. */
  readonly text: string;
  /** The region to which it leads, by its name; empty where it leads to none. */
  readonly leadsTo: string;
}

const corners = ['tl', 'tr', 'bl', 'br'] as const;

export function readRules(def: LevelDef): LevelRule[] {
  return readEntries(def, 'rules', readRule);
}

export function readItems(def: LevelDef): LevelItemDef[] {
  return readEntries(def, 'items', entry => {
    const id = idOf(entry.id);
    if (!id) return undefined;
    return {
      id,
      start: amountOf(entry, 'start', 0),
      name: textOf(entry, 'name'),
      hud: entry.hud === 'auto' ? 'auto' : entry.hud !== false,
      icon: textOf(entry, 'icon'),
    };
  });
}

export function readButtons(def: LevelDef): LevelButtonDef[] {
  return readEntries(def, 'buttons', entry => {
    const id = idOf(entry.id);
    if (!id) return undefined;
    return {
      id,
      key: textOf(entry, 'key'),
      label: textOf(entry, 'label'),
      icon: textOf(entry, 'icon'),
      color: textOf(entry, 'color'),
      corner: corners.find(corner => corner === entry.corner),
    };
  });
}

export function readUnlocks(def: LevelDef): LevelUnlock[] {
  return readEntries(def, 'unlocks', entry => {
    const group = textOf(entry, 'group');
    if (!group) return undefined;
    const [text, leadsTo] = [textOf(entry, 'text'), textOf(entry, 'leadsTo')];
    return { group, needLevels: textsOf(entry.needLevels), text, leadsTo };
  });
}

/** An amount, which a file may also hold as a text. */
export function amountOf(fields: CarriedRecord, key: string, otherwise: number): number {
  const value = fields[key];
  return readNumber(typeof value === 'string' ? Number(value) : value) ?? otherwise;
}

/** The id of an item or a button, which a file may also hold as a number; empty without one. */
export function idOf(value: unknown): string {
  return typeof value === 'string' || typeof value === 'number' ? String(value) : '';
}

/** The texts of a list; `otherwise` when it holds none. */
export function textsOf(list: unknown, otherwise: readonly string[] = []): readonly string[] {
  const texts = Array.isArray(list) ? list.filter(text => typeof text === 'string') : [];
  return texts.length > 0 ? texts : otherwise;
}

/** The records of a list; none when it is no list. */
export function recordsOf(list: unknown): CarriedRecord[] {
  return Array.isArray(list) ? list.filter(isRecord) : [];
}

/** Warns once for a whole list. */
function readEntries<T>(
  def: LevelDef,
  field: 'rules' | 'items' | 'buttons' | 'unlocks',
  read: (entry: CarriedRecord) => T | undefined,
): T[] {
  const stored: unknown = def[field] ?? [];
  const invalid: unknown[] = [];
  const entries = (Array.isArray(stored) ? stored : [stored]).flatMap((entry: unknown) => {
    const accepted = isRecord(entry) ? read(entry) : undefined;
    if (accepted === undefined) invalid.push(entry);
    return accepted ?? [];
  });
  if (invalid.length > 0) console.warn(`[level] "${def.id}" com entradas inválidas em ${field}:`, invalid);
  return entries;
}

/** A rule that misses part of its conditions would fire when it should not. */
function readRule({ when, if: conditions = [], do: actions, once, off }: CarriedRecord): LevelRule | undefined {
  if (!isRecord(when) || !textOf(when, 'type') || !isList(conditions) || !isList(actions)) return undefined;
  const conditionList = conditions.flatMap(entry => readCondition(entry) ?? []);
  if (conditionList.length < conditions.length) return undefined;
  return {
    when: {
      type: textOf(when, 'type'),
      target: isFieldValue(when.target) && when.target !== '' ? when.target : undefined,
      key: idOf(when.key),
      seconds: amountOf(when, 'seconds', 0),
    },
    if: conditionList,
    do: actions.filter(isAction),
    once: once === true,
    off: off === true,
  };
}

function readCondition(entry: unknown): RuleCondition | undefined {
  if (!isRecord(entry) || !idOf(entry.var)) return undefined;
  const { value } = entry;
  const isNumeric = typeof value === 'number' || typeof value === 'string';
  return { var: idOf(entry.var), op: textOf(entry, 'op'), value: isNumeric ? Number(value) : Number.NaN };
}

function isAction(entry: unknown): entry is RuleAction {
  return isRecord(entry) && typeof entry.type === 'string';
}

function isList(value: unknown): value is readonly unknown[] {
  return Array.isArray(value);
}

function isFieldValue(value: unknown): value is FieldValue {
  return typeof value === 'string' || typeof value === 'number' || typeof value === 'boolean';
}
