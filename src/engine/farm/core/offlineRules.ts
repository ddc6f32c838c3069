// What a farm makes of the time while nobody plays: plain sums.

/** Less than that is no absence. */
const shortestAway = 20;
/** From here on the player gets a letter in place of a line. */
const letterAway = 300;
/** Nobody is paid for more. */
const longestPaid = 8 * 3600;
const coinsPerHelperSecond = 0.5;

export type Welcome = 'none' | 'line' | 'letter';

/** How somebody is greeted who was away so many seconds; no greeting means that nothing happened either. */
export function welcomeAfter(away: number): Welcome {
  if (!(away > shortestAway)) return 'none';
  return away > letterAway ? 'letter' : 'line';
}

/** Coins that the helpers have earned meanwhile. */
export function helperEarnings(away: number, helpers: number): number {
  return Math.floor(Math.min(away, longestPaid) * helpers * coinsPerHelperSecond);
}

/** The letter's lines, as markup. */
export function welcomeLines(away: number, earned: string): string[] {
  const hours = Math.floor(away / 3600);
  const minutes = Math.floor((away % 3600) / 60);
  const lines = [`Você ficou fora ${hours ? `${hours}h ` : ''}${minutes}min e a fazenda continuou trabalhando:`];
  if (earned) lines.push(`👷 Ajudantes renderam <b>+${earned} 🪙</b>`);
  lines.push('🌾 As plantações e os prédios estão prontos para colher.');
  if (away > longestPaid) lines.push('<small>Conta até 8 horas fora. Volte sempre!</small>');
  return lines;
}
