// The door for documents: their values have a type each, and whatever the players' pages could stumble over stays out.
import { isRecord } from '../../src/engine/base/records';

/** One of `stringValue`, `integerValue` (as text), `mapValue` … */
export type Value = Readonly<Record<string, unknown>>;
export type Fields = Readonly<Record<string, Value>>;

const deepest = 20;
const time = /^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d(\.\d{1,9})?Z$/;

/** Names between double underscores have a meaning of their own to the client, and one of them to the language too. */
export function isFieldName(name: string): boolean {
  return name !== '' && !/^__.*__$/s.test(name);
}

export function isFields(value: unknown, depth = 0): value is Fields {
  return (
    isRecord(value) &&
    depth < deepest &&
    Object.entries(value).every(([name, field]) => isFieldName(name) && isValue(field, depth + 1))
  );
}

function isValue(value: unknown, depth: number): value is Value {
  if (!isRecord(value)) return false;
  const [entry, another] = Object.entries(value);
  if (!entry || another) return false;
  const [type, content] = entry;
  switch (type) {
    case 'stringValue':
      return typeof content === 'string';
    case 'booleanValue':
      return typeof content === 'boolean';
    case 'nullValue':
      return content === null || content === 'NULL_VALUE';
    case 'integerValue':
      return typeof content === 'string' && /^-?\d{1,19}$/.test(content);
    case 'doubleValue':
      return typeof content === 'number' || ['NaN', 'Infinity', '-Infinity', '-0'].includes(String(content));
    case 'timestampValue':
      return typeof content === 'string' && time.test(content);
    case 'mapValue':
      return isRecord(content) && isFields(content.fields ?? {}, depth);
    case 'arrayValue':
      return isRecord(content) && isValues(content.values ?? [], depth);
    default:
      return false;
  }
}

function isValues(values: unknown, depth: number): values is readonly Value[] {
  return Array.isArray(values) && depth < deepest && values.every(value => isValue(value, depth + 1));
}

export function textOf(value: Value | undefined): string | undefined {
  return typeof value?.stringValue === 'string' ? value.stringValue : undefined;
}

/** Finite, or nothing. */
export function numberOf(value: Value | undefined): number | undefined {
  const number = Number(value?.integerValue ?? value?.doubleValue ?? Number.NaN);
  return Number.isFinite(number) ? number : undefined;
}
