// The valley from the first press to the second night: a newcomer of each class, by keys, mouse and touch, whose page is
// loaded anew at the worst moments.
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Way } from './valley/fingers';
import type { Moment } from './valley/inPage';
import { ValleyPlayer } from './valley/valleyPlayer';
import { openFarol, phone, type Site } from './visit';

const desktop = { viewport: { width: 1280, height: 720 } };

/** Places where nothing went on for five seconds. */
const mostHangs = 10;

let site: Site;

beforeAll(async () => {
  site = await openFarol();
});

afterAll(() => site?.close());

/** After each of them the page is gone. */
const interruptions: readonly Moment[] = [
  { quest: 'ferreiro', s: 'done' },
  'paid',
  { quest: 'banquinhos', s: 'done' },
  // The first dungeon's boss.
  'half',
  { quest: 'cripta', s: 'done' },
  'ending',
];

test.each<{ cls: string; ways: readonly Way[]; device: typeof phone }>([
  { cls: 'cavaleiro', ways: ['keys', 'mouse'], device: desktop },
  { cls: 'arqueira', ways: ['touch'], device: phone },
])('a new $cls comes to the ending and into the next difficulty', async ({ cls, device, ways }) => {
  const player = await ValleyPlayer.open(site, device, cls, ways[0] ?? 'keys');
  for (const moment of interruptions) {
    await player.play(moment);
    const before = await player.belongings();
    // Whoever knows the first dungeon takes the other hand.
    if (before.dungeons?.cripta?.done) player.way = ways.at(-1) ?? player.way;
    await player.reload();
    expect(await player.belongings()).toEqual(before);
  }
  await player.play('next');
  const { ally, diff, ended, level = 0, quests } = await player.belongings();
  expect({ ally, diff, ended, quests }).toEqual({ ally: true, diff: 1, ended: false, quests: {} });
  expect(level).toBeGreaterThan(8);
  expect(player.covered).toEqual([]);
  // Now and then he shoots for a while at somebody who can't get to him, and goes home to heal; more would be the game's fault.
  expect(player.hangs.length).toBeLessThan(mostHangs);
  expect(player.complaints.filter(text => !text.startsWith('[admob]'))).toEqual([]);
  await player.close();
});
