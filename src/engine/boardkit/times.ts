// How clocks and durations of a match read.

/** A chess clock: tenths show in the last ten seconds. */
export function formatClock(seconds: number): string {
  const left = Math.max(0, seconds);
  if (left < 10) return left.toFixed(1);
  return `${Math.floor(left / 60)}:${twoDigits(Math.floor(left % 60))}`;
}

/** Minutes and seconds, with hours before them where there are any. */
export function formatDuration(seconds: number): string {
  const whole = Math.round(seconds);
  const [hours, minutes] = [Math.floor(whole / 3600), Math.floor(whole / 60) % 60];
  const rest = twoDigits(whole % 60);
  return hours > 0 ? `${hours}:${twoDigits(minutes)}:${rest}` : `${minutes}:${rest}`;
}

function twoDigits(n: number): string {
  return String(n).padStart(2, '0');
}
