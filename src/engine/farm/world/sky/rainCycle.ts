// When it rains: everywhere at the same time, but only on farms with a barometer.

const cycle = 780;
const shower = 100;
const warningLead = 60;
const warningPause = 120_000;

/** Seconds since the last shower began, at a time in milliseconds since the epoch. */
function rainCycleTime(time: number): number {
  return (time / 1000) % cycle;
}

export function isRaining(time: number): boolean {
  return rainCycleTime(time) < shower;
}

/** Any of the small machines that stand on the farm, by their places. */
export function hasBarometer(minis: Readonly<Record<string, string>> = {}): boolean {
  for (const id in minis) if (minis[id] === 'barometro') return true;
  return false;
}

/** The barometer speaks up in the last minute before a shower: from when it may do so again, or null for silence. */
export function rainWarning(time: number, nextWarning: number): number | null {
  const isNear = cycle - rainCycleTime(time) < warningLead;
  return isNear && time > nextWarning ? time + warningPause : null;
}
