// Lets the computer play the valley, and tells how that went: `GAME=farol npx tsx tools/playValley.ts cavaleiro 10`.
import { withFarmTables } from './farmTables';
import type { ValleyTally } from './valleyTally';

type ValleyPlayer = typeof import('./valleyPlayer');

const words = process.argv.slice(2);
const [count = 4] = words.map(Number).filter(Number.isFinite);
/**
 * Both classes play unless a word with a small letter is given: `10` alone keeps both, `cavaleiro
 * 10` keeps one, and a name that fits neither leaves nothing to play.
 */
const classes = ['cavaleiro', 'arqueira'].filter(
  cls => words.length === 0 || !/[a-z]/.test(words.join('')) || words.includes(cls),
);

for (const cls of classes) {
  // One class is played to its end and told before the next begins.
  const games = await withFarmTables<ValleyPlayer, ValleyTally[]>('/tools/valleyPlayer.ts', ({ playValley }) =>
    Array.from({ length: count }, () => playValley(cls)),
  );
  tell(cls, games);
}

function tell(cls: string, games: readonly ValleyTally[]): void {
  // Gives the mean over the games, then the least and the greatest: 10, 12 and 17 become `13.0 (10
  // to 17)`. The sort works on the new array from `map`, so `games` keeps its order.
  const span = (read: (game: ValleyTally) => number): string => {
    const values = games.map(read).sort((a, b) => a - b);
    const mean = values.reduce((sum, value) => sum + value, 0) / values.length;
    return `${mean.toFixed(1)} (${values[0]?.toFixed(0)} to ${values.at(-1)?.toFixed(0)})`;
  };
  console.log(`\n${cls}, ${games.length} games, ${games.filter(({ hero }) => hero.ended).length} to the ending`);
  const rows: readonly (readonly [string, (game: ValleyTally) => number])[] = [
    ['minutes', game => game.seconds / 60],
    ['  of them in windows', game => game.windows / 60],
    ['level', game => game.hero.level],
    ['monsters', game => game.hero.kills],
    ['defeats', game => game.hero.deaths],
    ['life potions', game => game.potions],
    ['gear changes', game => game.changes],
    ['gold found', game => game.found],
    ['gold by selling', game => game.sold],
    ['gold left', game => game.hero.gold],
  ];
  for (const [name, read] of rows) console.log(name.padEnd(22), span(read));
  console.log('\nquest          minute  level  defeats so far  potions');
  const quests = new Set(games.flatMap(game => game.quests.map(({ id }) => id)));
  for (const id of quests) {
    // Only games that have this quest count, so the mean divides by their number: with three of
    // ten games it is a mean of three. Quests that few games reach therefore rest on few values.
    const all = games.flatMap(game => game.quests.filter(quest => quest.id === id));
    const mean = (name: 'minute' | 'level' | 'deaths' | 'potions'): string =>
      (all.reduce((sum, quest) => sum + quest[name], 0) / all.length).toFixed(1).padStart(7);
    console.log(id.padEnd(13), mean('minute'), mean('level'), mean('deaths'), mean('potions'));
  }
  console.log('\nminutes by what he was about');
  const spent = new Set(games.flatMap(game => Object.keys(game.spent)));
  // Here, unlike with the quests, a game without the entry counts as 0 minutes, so the mean is
  // over all games.
  for (const what of spent)
    console.log(
      what.padEnd(28),
      span(game => (game.spent[what] ?? 0) / 60),
    );
  console.log('\nseconds from the first hit to the fall');
  const kinds = new Set(games.flatMap(game => Object.keys(game.fights)));
  for (const kind of [...kinds].sort()) {
    const all = games.flatMap(game => game.fights[kind] ?? []).sort((a, b) => a - b);
    // The fights of all games are pooled and sorted, and this reads the value at a share of the
    // way: of 10 fights, 0.5 takes index 5, the sixth shortest. With a single fight the three
    // columns are equal.
    const at = (share: number): string => (all[Math.floor(share * all.length)] ?? 0).toFixed(1).padStart(6);
    console.log(kind.padEnd(28), at(0.1), at(0.5), at(0.9), `  of ${all.length}`);
  }
  for (const line of games.flatMap(({ falls }) => falls)) console.log('fell at', line);
  for (const line of games.flatMap(({ hangs }) => hangs).slice(0, 40)) console.log('hung after', line);
}
