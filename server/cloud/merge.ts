// Writes that change a part of a document, or leave a value to the server.
import { isRecord } from '../../src/engine/base/records';
import { type Fields, isFieldName, isFields, type Value } from './values';

/** The names on the way to a field. */
export type FieldPath = readonly string[];

/**
 * `values` may hold duplicates; `applyTransforms` sorts them out.
 */
export type Transform =
  | { readonly kind: 'time'; readonly field: FieldPath }
  | { readonly kind: 'union'; readonly field: FieldPath; readonly values: readonly Value[] };

/** Characters. Each name in a path costs time and memory. */
const longestPath = 500;

/** `a.b`, with odd names between back quotes. */
export function readFieldPath(text: unknown): FieldPath | undefined {
  // The length is checked first, so the patterns below never run over a longer text.
  if (typeof text !== 'string' || text.length > longestPath) return undefined;
  const name = '(?:[A-Za-z_]\\w*|`(?:[^`\\\\]|\\\\.)+`)';
  if (!new RegExp(`^${name}(?:\\.${name})*$`, 's').test(text)) return undefined;
  // Matching whole names instead of splitting at dots keeps a quoted dot: a.`b.c` gives `a` and
  // `b.c`. A backslash within quotes is dropped and the character after it stays.
  const names = (text.match(new RegExp(name, 'gs')) ?? []).map(part =>
    part.startsWith('`') ? part.slice(1, -1).replaceAll(/\\(.)/gs, '$1') : part,
  );
  return names.every(isFieldName) ? names : undefined;
}

export function readTransform(value: unknown): Transform | undefined {
  if (!isRecord(value)) return undefined;
  const field = readFieldPath(value.fieldPath);
  if (!field) return undefined;
  if (value.setToServerValue === 'REQUEST_TIME') return { kind: 'time', field };
  const added = value.appendMissingElements;
  // Wrapped up as a field, so that the added values pass the same check as fields that are sent.
  if (!isRecord(added) || !isFields({ added: { arrayValue: added } })) return undefined;
  return { kind: 'union', field, values: valuesOf({ arrayValue: added }) };
}

/** The fields that the mask names come from `sent`, or go when they are missing there; the others stay. */
export function applyMask(stored: Fields, sent: Fields, mask: readonly FieldPath[]): Fields {
  // With `a` and `b` stored, only `a` sent and both in the mask, `a` gets the new value and `b`
  // goes.
  return mask.reduce((fields, field) => withField(fields, field, fieldAt(sent, field)), stored);
}

export function applyTransforms(fields: Fields, transforms: readonly Transform[], time: string): Fields {
  // Each transform works on the result of the one before, so two unions on one field add up.
  return transforms.reduce((changed, transform) => {
    const { field } = transform;
    if (transform.kind === 'time') return withField(changed, field, { timestampValue: time });
    // A field that is missing or holds no list counts as an empty one. Values are the same when
    // their JSON is, so the integer "1" and the double 1 both stay.
    const values = [...valuesOf(fieldAt(changed, field))];
    const known = new Set(values.map(value => JSON.stringify(value)));
    for (const value of transform.values) {
      const text = JSON.stringify(value);
      if (!known.has(text)) values.push(value);
      known.add(text);
    }
    return withField(changed, field, { arrayValue: { values } });
  }, fields);
}

/**
 * `hasOwn` keeps a name like `constructor` from finding what every object inherits.
 */
function fieldAt(fields: Fields, [name = '', ...deeper]: FieldPath): Value | undefined {
  const value = Object.hasOwn(fields, name) ? fields[name] : undefined;
  return deeper.length === 0 ? value : fieldAt(fieldsOf(value) ?? {}, deeper);
}

/**
 * Copies each level on the way and leaves `fields` itself unchanged. No `value` means that the
 * field goes.
 */
function withField(fields: Fields, [name = '', ...deeper]: FieldPath, value: Value | undefined): Fields {
  const { [name]: former, ...others } = fields;
  if (deeper.length === 0) return value ? { ...others, [name]: value } : others;
  const inner = Object.hasOwn(fields, name) ? fieldsOf(former) : undefined;
  // Removing something below a map that isn't there must not create the map. With a value, `a.b`
  // on an empty document builds `a` around `b`, and an `a` that was no map is replaced.
  if (!inner && !value) return fields;
  return { ...others, [name]: { mapValue: { fields: withField(inner ?? {}, deeper, value) } } };
}

/**
 * A map without `fields` is an empty map, unlike a value that is no map, which gives undefined.
 */
function fieldsOf(value: Value | undefined): Fields | undefined {
  const map = value?.mapValue;
  return isRecord(map) ? ((map.fields ?? {}) as Fields) : undefined;
}

function valuesOf(value: Value | undefined): readonly Value[] {
  const array = value?.arrayValue;
  return isRecord(array) && Array.isArray(array.values) ? array.values : [];
}
