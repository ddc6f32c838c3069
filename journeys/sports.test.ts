// The nine sports, each from its first screen to a result and into the next match: by keys, by touch, and by two persons at
// one keyboard. Then what interrupts players: pauses, other windows, a turned phone, a page that is gone after the last point.
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type SportId, sportIds } from '../src/engine/sports/data/sportsTable';
import type { Hands } from './sports/inPage';
import { SportsPlayer } from './sports/sportsPlayer';
import { openFarol, type Site } from './visit';

/**
 * Plays whole matches in a real browser, against one site that all tests share. A test opens a
 * SportsPlayer, presses its way through the cards, plays until a moment comes and compares what
 * the page shows with what see tells. The game's clock moves only while the player passes time,
 * plays or waits for something, so nothing here depends on the machine's speed. The tests end with
 * leave, which also fails them for what the page complained of.
 */
let site: Site;

beforeAll(async () => {
  site = await openFarol();
});

afterAll(() => site?.close());

/** The button of a card by that name, and of one of the engine's menus. */
const button = (name: string): string => `.kit-overlay [data-a="${name}"]`;
const choice = (name: string): string => `[data-action="${name}"]`;

const opening = { score: [0, 0], isInSight: true };

test.concurrent.each(sportIds)('a cup match of %s is played by keys', async sport => {
  const player = await SportsPlayer.open(site, 'keys', sport);
  await player.press(button('cup'), button('play'));
  await player.play('card');
  // Either result will do, but button and ladder must agree with it: a win shows 1 rival as
  // beaten, a loss 0.
  const hasWon = (await player.read('.sp-result h2')) === 'Vitória!';
  expect(await player.read(button('next'))).toContain(hasWon ? 'Próximo rival' : 'Tentar de novo');
  await player.press(button('next'));
  expect(await beaten(player)).toBe(Number(hasWon));
  await player.press(button('play'));
  expect(await player.see()).toMatchObject(opening);
  await leave(player);
});

// With 'two', the second person plays slowly on purpose, or the match might never end; 'friends'
// are both quick and share a team.
test.concurrent.each<{ hands: Hands; mode: string; sport: SportId }>([
  { hands: 'touch', mode: 'quick', sport: 'volley' },
  { hands: 'touch', mode: 'quick', sport: 'soccer' },
  { hands: 'touch', mode: 'quick', sport: 'dodgeball' },
  { hands: 'touch', mode: 'quick', sport: 'bowling' },
  { hands: 'two', mode: '2p', sport: 'badminton' },
  { hands: 'two', mode: '2p', sport: 'hockey' },
  { hands: 'friends', mode: 'coop', sport: 'basket' },
])('a match of $sport is played by $hands', async ({ hands, mode, sport }) => {
  const player = await SportsPlayer.open(site, hands, sport);
  await player.press(button(mode), '[data-name=points] button', button('start'));
  await player.play('card');
  expect(await player.read('.sp-result h2')).toMatch(
    mode === '2p' ? /^Jogador [12] venceu!$/ : /^(Vitória!|Derrota…)$/,
  );
  await player.press(button('again'));
  expect(await player.see()).toMatchObject(opening);
  await leave(player);
});

test('a rally waits for who pauses, and the pause screen begins the match anew', async () => {
  const player = await SportsPlayer.open(site, 'keys', 'volley');
  await player.press(button('quick'), button('start'));
  await player.play('rally');
  // Takes the score away from 0:0, so that the opening score after the retry proves a new match.
  await player.lead();
  await player.page.keyboard.press('Escape');
  await player.read(choice('resume'));
  const stopped = await player.see();
  await player.pass(5);
  expect(await player.see()).toEqual(stopped);
  await player.press(choice('resume'));
  // After its click, press lets a tenth of a second pass: six frames, in which the ball must move.
  expect((await player.see()).ball).not.toEqual(stopped.ball);

  await player.page.keyboard.press('Escape');
  await player.press(choice('retry'));
  await player.read('.sp-vs');
  expect(await player.see()).toMatchObject(opening);
  await player.play('rally');
  await leave(player);
});

test.each<{ hands: Hands; mode: string; code: string; athlete: number }>([
  { hands: 'keys', mode: 'quick', code: 'ArrowRight', athlete: 0 },
  { hands: 'friends', mode: 'coop', code: 'ArrowLeft', athlete: 1 },
])('an athlete stops when the window is left with a key held ($hands)', async ({ hands, mode, code, athlete }) => {
  const player = await SportsPlayer.open(site, hands, 'volley');
  await player.press(button(mode), button('start'));
  await player.play('rally');
  const places = [];
  await player.hold({ codes: [code], fingers: [] });
  // Two looks with the key down, then two after a blur each. The first pair must differ, the
  // second must be equal; the way between the second and the third look is not judged, so he may
  // still come to rest there. The browser's key stays down throughout.
  for (const isLeft of [false, false, true, true]) {
    if (isLeft) await player.page.evaluate(() => dispatchEvent(new Event('blur')));
    await player.pass(0.1);
    places.push((await player.see()).athletes[athlete]);
  }
  expect(places[1]).not.toEqual(places[0]);
  expect(places[3]).toEqual(places[2]);
  await leave(player);
});

test('a phone may be turned in the middle of a match', async () => {
  const player = await SportsPlayer.open(site, 'touch', 'pingpong');
  await player.press(button('quick'), button('start'));
  await player.play('rally');
  await player.lead();
  await player.turn();
  await player.pass(2);
  expect((await player.see()).isInSight).toBe(true);
  // Playing on proves more than the sight of the athletes: a finger finds its control by its place
  // on the screen, and placeOf throws if something else lies over it.
  await player.play('card');
  await player.press(button('again'));
  await leave(player);
});

// Cups.

test('what the last point has won is kept, however the player goes', async () => {
  const player = await SportsPlayer.open(site, 'keys', 'hockey');
  // This stops once the match is decided and no card shows yet, so the reload comes before the
  // result could be seen.
  await winCupMatch(player);
  await player.reload();
  expect(await player.read(button('cup'))).toContain('1 de ');
  await winCupMatch(player);
  await player.page.keyboard.press('Escape');
  await player.press(choice('menu'));
  await player.read(choice('play'));
  await player.reload();
  expect(await player.read(button('cup'))).toContain('2 de ');
  await leave(player);
});

test('a rival who was beaten in another tab meanwhile counts once', async () => {
  const player = await SportsPlayer.open(site, 'keys', 'hockey');
  const other = await player.openTab();
  // This tab begins its match while the rival is still unbeaten, and ends it after the other tab
  // has beaten him. Counting both wins would show 2.
  await player.press(button('cup'), button('play'));
  for (const tab of [other, player]) {
    await (tab === other ? winCupMatch(tab) : win(tab));
    await tab.press(button('next'));
    expect(await beaten(tab)).toBe(1);
  }
  await leave(player);
});

test('where the browser keeps nothing more, the cup goes on until the page is closed', async () => {
  const player = await SportsPlayer.open(site, 'keys', 'hockey');
  await player.page.evaluate(fillStorage);
  await winCupMatch(player);
  await player.press(button('next'));
  expect(await beaten(player)).toBe(1);
  await player.press(button('play'));
  expect(await player.see()).toMatchObject(opening);
  await leave(player);
});

async function winCupMatch(player: SportsPlayer): Promise<void> {
  await player.press(button('cup'), button('play'));
  await win(player);
}

async function win(player: SportsPlayer): Promise<void> {
  // With all points but one, a single point ends the match. 'decided' holds for a winner on either
  // side, so callers check the win themselves.
  await player.lead();
  await player.play('decided');
}

/** How many rivals the ladder shows as beaten. */
function beaten({ page }: SportsPlayer): Promise<number> {
  // Unlike read, count doesn't wait: the ladder has to be there already.
  return page.locator('.sp-rival.done').count();
}

async function leave(player: SportsPlayer): Promise<void> {
  expect(player.complaints).toEqual([]);
  await player.close();
}

/** Runs in the page. */
function fillStorage(): void {
  // Each item gets a new key, so none replaces another. The size changes only when the browser
  // refuses: from 4194304 characters it halves down to 1, and the loop ends when not even that
  // fits.
  for (let size = 2 ** 22; size >= 1; ) {
    try {
      localStorage.setItem(`filled ${localStorage.length}`, 'x'.repeat(size));
    } catch {
      size /= 2;
    }
  }
}
