// The fields of a component, as an editor shows them and as the game reads their defaults.
import type { FieldValue } from '../definition';

export type FieldKind = 'number' | 'bool' | 'select' | 'text' | 'color';

export type FieldOption = readonly [value: string, label: string];

/** What a field may carry besides its key, label and default. Ranges bound an editor's input, never a stored value. */
export interface FieldExtra {
  readonly min?: number;
  readonly max?: number;
  readonly step?: number;
  readonly help?: string;
}

export interface FieldSpec extends FieldExtra {
  readonly key: string;
  readonly label: string;
  readonly type: FieldKind;
  readonly default: FieldValue;
  /** For `select` only. */
  readonly options?: readonly FieldOption[];
}

export function numberField(key: string, label: string, value: number, extra?: FieldExtra): FieldSpec {
  return { key, label, type: 'number', default: value, ...extra };
}

export function boolField(key: string, label: string, value: boolean, extra?: FieldExtra): FieldSpec {
  return { key, label, type: 'bool', default: value, ...extra };
}

export function textField(key: string, label: string, value: string, extra?: FieldExtra): FieldSpec {
  return { key, label, type: 'text', default: value, ...extra };
}

export function colorField(key: string, label: string, value: string, extra?: FieldExtra): FieldSpec {
  return { key, label, type: 'color', default: value, ...extra };
}

export function selectField(
  key: string,
  label: string,
  value: string,
  options: readonly FieldOption[],
  extra?: FieldExtra,
): FieldSpec {
  return { key, label, type: 'select', default: value, options, ...extra };
}
