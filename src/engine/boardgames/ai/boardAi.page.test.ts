import { expect, test, vi } from 'vitest';
import { CheckersBoard } from '../checkers/checkersBoard';
import { type VariantBoardState, VariantChessBoard } from '../variant/variantBoard';
import { askBoardAi } from './boardAi';

const mate = VariantChessBoard.fromText('6k1/5ppp/8/8/8/8/5PPP/3R2K1 w').serialize();
const mateMove = { from: 3, to: 59, shoot: false, swap: false };

const fromWorker = vi.fn();

class HeardWorker extends Worker {
  constructor(...options: ConstructorParameters<typeof Worker>) {
    super(...options);
    this.addEventListener('message', fromWorker);
  }
}

vi.stubGlobal('Worker', HeardWorker);

const askMate = () => askBoardAi({ kind: 'journey', board: mate, level: 'hard' });

test('one worker answers for both games, and for the page when it fails', async () => {
  const board = CheckersBoard.initial();
  const [chess, checkers, none] = await Promise.all([
    askMate(),
    askBoardAi({ kind: 'checkers', board: board.serialize(), level: 'easy' }),
    askBoardAi({ kind: 'journey', board: VariantChessBoard.fromText('8/8/8/8/8/8/8/K7 b').serialize(), level: 'hard' }),
  ]);
  expect(chess).toEqual(mateMove);
  const isLegal = board.legal().some(({ from, path }) => from === checkers?.from && `${path}` === `${checkers.path}`);
  expect(isLegal).toBe(true);
  expect(none).toBe(null);
  expect(fromWorker).toHaveBeenCalledTimes(3);

  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const broken = { ...mate, b: undefined } as unknown as VariantBoardState;
  const answers = [askBoardAi({ kind: 'journey', board: broken, level: 'hard' }), askMate()];
  expect(await Promise.all(answers)).toEqual([null, mateMove]);
  expect(await askMate()).toEqual(mateMove);
  expect(fromWorker).toHaveBeenCalledTimes(3);
  warn.mockRestore();
});
