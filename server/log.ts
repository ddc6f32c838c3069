// What the server tells who runs it. Never what players sent: no names, passwords, tokens or cookies.

/** Milliseconds. While a disk is full every write fails, and the log would fill it further. */
const pause = 10_000;

let last = { text: '', at: 0 };

export function logFailure(what: string, error: unknown): void {
  const text = error instanceof Error ? error.message : String(error);
  if (text === last.text && Date.now() - last.at < pause) return;
  last = { text, at: Date.now() };
  console.error(`${new Date().toISOString()} ${what}: ${text}`);
}
