// What is printed of many measurements.

export function median(values: readonly number[]): number {
  return percentile(values, 50);
}

/** The value that so many percent of the others don't exceed. */
export function percentile(values: readonly number[], percent: number): number {
  const sorted = [...values].sort((a, b) => a - b);
  return sorted[Math.min(sorted.length - 1, Math.floor((sorted.length * percent) / 100))] ?? 0;
}
