// Lets the computer play the mouse's journey, and tells where journeys end: `GAME=farol npx tsx tools/playJourney.ts 50`.
// Further words: a hero, `child` for a player who only knows how the pieces move, and a number of stops to end after.
import { withFarmTables } from './farmTables';
import type { PlayedBattle, PlayedJourney } from './journeyPlayer';

type JourneyPlayer = typeof import('./journeyPlayer');

const words = process.argv.slice(2);
const [count = 20, stops] = words.map(Number).filter(Number.isFinite);
const player = words.includes('child') ? 'child' : 'decent';
const hero = ['ladra', 'toupeira'].find(id => words.includes(id)) ?? 'queijada';

const journeys = await withFarmTables<JourneyPlayer, PlayedJourney[]>('/tools/journeyPlayer.ts', ({ playJourney }) =>
  Array.from({ length: count }, () => playJourney(hero, player, stops)),
);

const battles = new Map<string, PlayedBattle[]>();
for (const battle of journeys.flatMap(journey => journey.battles)) {
  battles.set(battle.stop, [...(battles.get(battle.stop) ?? []), battle]);
}
console.log(`${count} journeys of a ${player} player with ${hero}; ${journeys.filter(isWon).length} came through.`);
console.log('stop          wins  losses  draws  half-moves  journeys that ended here');
for (const [stop, played] of battles) {
  const results = (['win', 'loss', 'draw'] as const).map(result => {
    return String(played.filter(battle => battle.result === result).length).padStart(6);
  });
  const plies = played.reduce((sum, battle) => sum + battle.plies, 0) / played.length;
  const ended = journeys.filter(journey => !isWon(journey) && journey.battles.at(-1)?.stop === stop).length;
  console.log(stop.padEnd(12), ...results, plies.toFixed(0).padStart(10), String(ended).padStart(12));
}

function isWon({ run }: PlayedJourney): boolean {
  return run.hearts > 0;
}
