// The door for records from outside: stored data, messages and files may have another shape than expected.

/** A table without a prototype, so that looking up any text finds own entries only. */
export function emptyTable<T>(): Record<string, T> {
  return Object.create(null);
}

/** What the text says as JSON; null when there is none or it is no JSON. */
export function parseJson(text: string | null): unknown {
  try {
    return JSON.parse(text ?? 'null');
  } catch {
    return null;
  }
}

export function isRecord(value: unknown): value is Readonly<Record<string, unknown>> {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** The entries that `read` accepts, copied into a record without a prototype; none when it is no record. */
export function readRecord<T>(value: unknown, read: (entry: unknown) => T | undefined): Record<string, T> {
  const table = emptyTable<T>();
  if (!isRecord(value)) return table;
  for (const [key, entry] of Object.entries(value)) {
    const accepted = read(entry);
    if (accepted !== undefined) table[key] = accepted;
  }
  return table;
}

export function readText(value: unknown): string | undefined {
  return typeof value === 'string' ? value : undefined;
}

export function readNumber(value: unknown): number | undefined {
  return typeof value === 'number' && Number.isFinite(value) ? value : undefined;
}
