// Reads a field of a component or an entity as the type that the reader needs; a level file may hold anything.

type Fields = Readonly<Record<string, unknown>>;

export function numberOf(fields: Fields | undefined, key: string, otherwise: number): number {
  const value = fields?.[key];
  return typeof value === 'number' && Number.isFinite(value) ? value : otherwise;
}

export function textOf(fields: Fields | undefined, key: string, otherwise = ''): string {
  const value = fields?.[key];
  return typeof value === 'string' ? value : otherwise;
}

/** The entries of a comma-separated text, trimmed, without empty ones. */
export function splitList(text: string): string[] {
  return text
    .split(',')
    .map(entry => entry.trim())
    .filter(entry => entry);
}
