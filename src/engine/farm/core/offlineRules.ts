// What a farm makes of the time while nobody plays: plain sums.

/** Less than that is no absence. */
const shortestAway = 20;
/** From here on the player gets a letter in place of a line. */
const letterAway = 300;
/** Nobody is paid for more. */
const longestPaid = 8 * 3600;
const coinsPerHelperSecond = 0.5;
/** From the visitors of a park, twice as much where all roads are paved. */
const coinsPerStarHour = 600;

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

/** What one helper earns in the longest night. */
export const nightEarnings: number = helperEarnings(longestPaid, 1);

/** Coins that visitors have paid meanwhile to a park with so many stars. */
export function visitorEarnings(away: number, stars: number, pavedShare: number): number {
  return Math.floor((Math.min(away, longestPaid) / 3600) * stars * coinsPerStarHour * (1 + pavedShare));
}

/** The letter's lines, as markup; nothing is said of what nobody has earned. */
export function welcomeLines(away: number, earned: string, paid = ''): string[] {
  const hours = Math.floor(away / 3600);
  const minutes = Math.floor((away % 3600) / 60);
  const lines = [`Você ficou fora ${hours ? `${hours}h ` : ''}${minutes}min e a fazenda continuou trabalhando:`];
  if (earned) lines.push(`👷 Ajudantes renderam <b>+${earned} 🪙</b>`);
  if (paid) lines.push(`🦒 Visitantes pagaram <b>+${paid} 🪙</b>`);
  lines.push('🌾 As plantações e os prédios estão prontos para colher.');
  if (away > longestPaid) lines.push('<small>Conta até 8 horas fora. Volte sempre!</small>');
  return lines;
}
