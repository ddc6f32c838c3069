// How the farm writes numbers, times and amounts.

let number = new Intl.NumberFormat('pt-BR', { maximumFractionDigits: 1 });
let clock = clockIn('pt-BR');

/** A dot between the thousands is one before the tenths elsewhere. */
export function writeNumbersIn(language: string): void {
  number = new Intl.NumberFormat(language, { maximumFractionDigits: 1 });
  clock = clockIn(language);
}

/** Rounded down, with dots between the thousands. */
export function formatNumber(value: number): string {
  return number.format(Math.floor(value));
}

/** With its tenths: "2,5". */
export function formatTenths(value: number): string {
  return number.format(value);
}

/** Rounded up: `45s`, from a minute on `2:05`. */
export function formatSecs(seconds: number): string {
  const whole = Math.max(0, Math.ceil(seconds));
  if (whole < 60) return `${whole}s`;
  return `${Math.floor(whole / 60)}:${String(whole % 60).padStart(2, '0')}`;
}

function clockIn(language: string): Intl.DateTimeFormat {
  const hour = language === 'en' ? 'numeric' : '2-digit';
  return new Intl.DateTimeFormat(language, { hour, minute: '2-digit', timeZone: 'UTC' });
}

/** So many minutes after midnight: `07:05`, in English `7:05 AM`. */
export function formatClock(minutes: number): string {
  return clock.format(minutes * 60_000);
}

const joints = /(?<=\d) (?=🪙)|(?<=\p{Extended_Pictographic}\uFE0F?) (?=\d)| (?=[→+] )|(?<= [→+]) /gu;
const iconsOfAmounts = /\p{Extended_Pictographic}\uFE0F?(?=[×\d])/gu;

/** Lets no line end inside an amount or a recipe: "30 🪙", "🪵×2 → 🪚". */
export function keepWhole(text: string): string {
  return text.replace(joints, '\u00a0').replace(iconsOfAmounts, '$&\u2060');
}
