// Documents carry the microsecond of their last write, as text to the client and as a number in the database.

export function microseconds(): number {
  return Date.now() * 1000;
}

export function timeText(microseconds: number): string {
  const milliseconds = new Date(Math.floor(microseconds / 1000)).toISOString().slice(0, -1);
  return `${milliseconds}${String(microseconds % 1000).padStart(3, '0')}Z`;
}

/** 0 for what is no time. */
export function readTime(text: unknown): number {
  const [, second, fraction = ''] = /^([\d-]+T[\d:]+)(?:\.(\d+))?Z$/.exec(String(text)) ?? [];
  return Date.parse(`${second}Z`) * 1000 + Number(fraction.slice(0, 6).padEnd(6, '0')) || 0;
}
