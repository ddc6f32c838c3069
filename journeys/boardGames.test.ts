// The board games of the second game, each from the page that lists them to its result and back: by mouse, by keys and by
// touch. The player also notices when something lies over what he could press.
import type { BrowserContextOptions } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import farolPuzzles from '../games/farol/puzzles.json';
import type { CheckersMatch } from '../src/engine/boardgames/checkers/checkersMatch';
import type { JourneyMatch } from '../src/engine/boardgames/journey/journeyMatch';
import type { LudoMatch } from '../src/engine/boardgames/ludo/ludoMatch';
import type { Puzzle } from '../src/engine/boardgames/puzzles/puzzleFile';
import type { PuzzleMatch } from '../src/engine/boardgames/puzzles/puzzleMatch';
import { rightMove } from '../src/engine/boardgames/puzzles/puzzleRules';
import { squarePlace } from '../src/engine/boardgames/squares';
import { squareOfName, VariantChessBoard } from '../src/engine/boardgames/variant/variantBoard';
import { boardConfigOf } from '../src/engine/boardkit/config';
import { type BoardHands, BoardPlayer } from './boardPlayer';
import { openFarol, phone, type Site } from './visit';

const screen: BrowserContextOptions = { viewport: { width: 1280, height: 720 } };

/**
 * Each entry becomes one run through every game. Mouse and keys share a screen, since the hands
 * only decide how BoardPlayer sends a press.
 */
const ways: readonly { readonly hands: BoardHands; readonly device: BrowserContextOptions }[] = [
  { hands: 'mouse', device: screen },
  { hands: 'keys', device: screen },
  { hands: 'touch', device: phone },
];

/**
 * Turns square numbers into places for checkers, puzzles and journey as well as chess, so their
 * squares have to lie where those of this board lie.
 */
const board = boardConfigOf({ type: 'chess' });
const puzzles = farolPuzzles.puzzles as readonly Puzzle[];

let site: Site;

beforeAll(async () => {
  site = await openFarol();
});

// The site is still unset if opening it failed, and closing must not add a second error to that
// one.
afterAll(() => site?.close());

/** Each begins on its first card, and ends on one that leads back to the list. */
const games: Readonly<Record<string, (player: BoardPlayer) => Promise<void>>> = {
  async chess(player) {
    // With two players at one board the test makes the moves of both sides, so the whole match can
    // be fixed beforehand.
    await player.press('[data-name=mode] [data-v="2p"]');
    await player.press('[data-a=start]');
    // Fool's mate, as pairs of from and to: f2-f3, e7-e5, then after the reload g2-g4 and d8-h4
    // mate. The second half only fits if the first two moves were kept.
    for (const name of ['f2', 'f3', 'e7', 'e5']) await pressSquare(player, squareOfName(name));
    await player.reload();
    await player.press('.bg-games [data-a=chess]');
    await player.press('[data-a=resume]');
    for (const name of ['g2', 'g4', 'd8', 'h4']) await pressSquare(player, squareOfName(name));
    await result(player, 'Ratos Pretos venceram!');
    await lastPosition(player);
  },

  async checkers(player) {
    await player.press('[data-name=mode] [data-v=ai]');
    await player.press('[data-name=level] [data-v=easy]');
    await player.press('[data-a=start]');
    const match = await player.match<CheckersMatch>();
    // Five rounds of one own move and one reply make the ten moves expected below.
    for (let i = 0; i < 5; i++) {
      await player.turn();
      // Read anew each round, and only after the turn has come, because the reply changes what is
      // legal. A move may pass several squares, so the last one of its path is pressed.
      const [move] = await match.evaluate(({ legal }) => legal);
      await pressSquare(player, move?.from);
      await pressSquare(player, move?.path.at(-1));
    }
    // The fifth reply has to be on the board before the moves are counted, or there would be nine.
    await player.turn();
    expect(await match.evaluate(({ moveList }) => moveList.length)).toBe(10);
    await player.press('[data-a=resign]');
    await player.press('[data-a=y]');
    await result(player, 'Máquina (Fácil) venceu!');
    await lastPosition(player);
  },

  async ludo(player) {
    // The selector counts from 1, so this leaves seats 0 and 1, the two that the loaded die looks
    // at.
    for (const seat of [3, 4]) await player.press(`.bg-seat:nth-child(${seat}) [data-v=off]`);
    // The die below gives a one to come out and then a long run of sixes, so both rules about
    // sixes are switched off before the start.
    await player.press('[data-name=needSix] [data-v=false]');
    await player.press('[data-name=threeSixes] [data-v=false]');
    await player.press('[data-a=start]');
    const match = await player.match<LudoMatch>();
    // Both come out with a one. Then the player rolls nothing but sixes, until only a two leads each mouse home.
    await match.evaluate(match => {
      match.throwDie = () => {
        // Progress below 0 means not out yet. While that holds for all of seat 1, any throw is a
        // one, whoever makes it. Afterwards own pieces at 54 and 48 still get a six, and at 54 and
        // 54 a two.
        const [own, other] = [0, 1].map(seat => match.game.piecesOf(seat));
        if (other?.every(progress => progress < 0)) return 1;
        return own?.every(progress => progress >= 54) ? 2 : 6;
      };
    });
    // Ends when the result card opens, as goesOn is false then; turn would throw instead.
    while (await player.goesOn()) {
      const [place] = await player.places();
      // The only mouse that can go does so by itself.
      const isChosen = await match.evaluate(({ options, state }) => state === 'roll' || options.length > 1);
      if (place && isChosen) await player.press(place);
      else await player.pass(0.5);
    }
    await result(player, 'Jogador venceu!');
  },

  async puzzles(player) {
    for (const mate of [1, 2]) {
      await player.press(`[data-tab="${mate}"]`);
      // The first puzzle under the tab has to be the first in the file with the same mate, since
      // the solution is looked up there.
      await player.press('[data-puzzle="0"]');
      const match = await player.match<PuzzleMatch>();
      const puzzle = puzzles.find(puzzle => puzzle.mate === mate);
      // A mate in two takes two own moves, and the turn waits for the reply between them.
      for (let step = 0; step < mate; step++) {
        await player.turn();
        // The page's board can't cross over as an object, so its serialized form is read and built
        // again here, where rightMove can work on it.
        const position = VariantChessBoard.from(await match.evaluate(({ board }) => board.serialize()));
        const move = puzzle && rightMove(position, puzzle, step);
        await pressSquare(player, move?.from);
        await pressSquare(player, move?.to);
      }
      await result(player, 'De primeira!');
      // The second tab is reached from the puzzle list; after the last puzzle the card stays for
      // the caller, who presses the way back to the games.
      if (mate === 1) await player.press('.board-result [data-a=list]');
    }
  },

  async journey(player) {
    await player.press('[data-a=queijada]');
    await player.press('[data-a=go]');
    await player.press('[data-a=fight]');
    await player.turn();
    const [move] = await (await player.match<JourneyMatch>()).evaluate(({ legal }) => legal);
    await pressSquare(player, move?.from);
    await pressSquare(player, move?.to);
    await player.turn();
    await player.press('[data-a=resign]');
    await player.press('[data-a=y]');
    await result(player, 'Você recuou');
    await player.press('[data-a=again]');
    await player.turn();

    // The reload falls into the second fight, yet the run comes back before it, with the loss of
    // the first still counted.
    await player.reload();
    await player.press('.bg-games [data-a=journey]');
    await player.press('[data-a=resume]');
    await player.see('[data-a=go]');
    // A handle from before the reload would point into a page that is gone.
    const match = await player.match<JourneyMatch>();
    expect(await match.evaluate(({ run }) => run)).toMatchObject({ stop: 0, hearts: 2 });
    await player.press('[data-a=home]');
  },
};

test.each(ways)('every board game is played to its result ($hands)', async ({ hands, device }) => {
  const { close, complaints, page } = await site.open('?shots&lang=pt&level=jogos', device);
  const player = new BoardPlayer(page, hands);
  await player.start();
  for (const [game, play] of Object.entries(games)) {
    await player.press(`.bg-games [data-a=${game}]`);
    await play(player);
    await player.press('[data-a=games]');
    await player.see('.bg-games');
  }
  const progress = await page.locator('.bg-games small').allTextContents();
  const [solved, stop] = [`2/${puzzles.length} ✓`, 'Parada 1'].map(text => expect.stringContaining(text));
  // In the order of the list: chess for two counts for nobody, the resigned checkers match is a
  // loss, ludo a win, both puzzles are solved, and stop 0 is shown as 1.
  expect(progress).toEqual(['0✓ 0✗', '0✓ 1✗', '1✓ 0✗', solved, stop]);
  expect(complaints.filter(text => !text.startsWith('[admob]'))).toEqual([]);
  await close();
});

/**
 * Waits first, because a press while the other side moves would do nothing. A missing move arrives
 * as undefined and becomes -1.
 */
async function pressSquare(player: BoardPlayer, square = -1): Promise<void> {
  await player.turn();
  await player.press(squarePlace(board, square));
}

async function result(player: BoardPlayer, text: string): Promise<void> {
  await player.see('.kit-overlay');
  expect(await player.page.locator('.kit-overlay').textContent()).toContain(text);
}

/** It stays in sight beside the card, and the last moves with it. */
async function lastPosition(player: BoardPlayer): Promise<void> {
  await player.pass(2);
  await player.see('.board-moves');
  // The four corners of the 8 by 8 board: if each is open to a press, the card beside it covers
  // none of them.
  const corners = [0, 7, 56, 63].map(square => player.isOpen(squarePlace(board, square)));
  expect(await Promise.all(corners)).toEqual([true, true, true, true]);
}
