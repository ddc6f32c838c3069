// Plays the sports by their rules alone, and tells how hard each rival is: `GAME=farol npx tsx tools/playSports.ts 50 volley`.
// With `duels`, the computer plays against itself.
import { withFarmTables } from './farmTables';
import type { DuelRow, LadderRow } from './sportsLadder';

type Ladder = typeof import('./sportsLadder');

const words = process.argv.slice(2);
/**
 * The first word that reads as a finite number, wherever it stands, or 20 without one. A 0 stays
 * 0, because `??` replaces only a missing value.
 */
const count = words.map(Number).find(Number.isFinite) ?? 20;
/**
 * What is neither `duels` nor a number counts as a sport: `50 volley duels` leaves just `volley`.
 * Without names the list is empty and is handed on like that.
 */
const sports = words.filter(word => word !== 'duels' && !Number.isFinite(Number(word)));

if (words.includes('duels')) {
  const rows = await withFarmTables<Ladder, DuelRow[]>('/tools/sportsLadder.ts', ({ playDuels }) =>
    playDuels(count, sports),
  );
  for (const { endless, evenWon, hardWon, minutes, sport, told } of rows) {
    const facts = [
      `hard beats easy ${hardWon} %`,
      `equals ${evenWon} %`,
      `${minutes.toFixed(1)} min`,
      `endless ${endless}`,
    ];
    // The second line is indented by eleven spaces, the padded name and the blank after it, so
    // that it starts under the facts.
    console.log(`${sport.padEnd(10)} ${facts.join(' · ')}\n           ${told}`);
  }
} else {
  const rows = await withFarmTables<Ladder, LadderRow[]>('/tools/sportsLadder.ts', ({ playLadders }) =>
    playLadders(count, sports),
  );
  for (const { endless, level, minutes, rival, sport, won } of rows) {
    const shares = Object.entries(won).map(([name, share]) => `${name} ${String(share).padStart(3)}`);
    const facts = [
      String(level).padEnd(4),
      ...shares,
      `${minutes.toFixed(1)} min`,
      endless > 0 ? `endless ${endless}` : '',
    ];
    console.log(sport.padEnd(10), rival.padEnd(24), facts.join('  '));
  }
}
