// Reads the fields of a component or an entity as the types that the reader needs; a level file may hold anything.
import type { FieldValue } from './definition';

type Fields = Readonly<Record<string, unknown>>;

export function numberOf(fields: Fields | undefined, key: string, otherwise: number): number {
  const value = fields?.[key];
  return typeof value === 'number' && Number.isFinite(value) ? value : otherwise;
}

export function textOf(fields: Fields | undefined, key: string, otherwise = ''): string {
  const value = fields?.[key];
  return typeof value === 'string' ? value : otherwise;
}

/** The defaults of a game's options, or for each what the fields hold in its type. */
export function optionsOf<T extends Readonly<Record<keyof T, FieldValue>>>(fields: Fields, defaults: T): Options<T> {
  const read = ([key, usual]: [string, FieldValue]): [string, FieldValue] => {
    if (typeof usual === 'number') return [key, numberOf(fields, key, usual)];
    if (typeof usual === 'string') return [key, textOf(fields, key, usual)];
    const value = fields[key];
    return [key, typeof value === 'boolean' ? value : usual];
  };
  return Object.fromEntries(Object.entries<FieldValue>(defaults).map(read)) as Options<T>;
}

/** Which texts an option may hold, its reader has to check. */
type Options<T> = {
  readonly [K in keyof T]: T[K] extends string ? string : T[K] extends number ? number : boolean;
};

/** The entries of a comma-separated text, trimmed, without empty ones. */
export function splitList(text: string): string[] {
  return text
    .split(',')
    .map(entry => entry.trim())
    .filter(entry => entry);
}
