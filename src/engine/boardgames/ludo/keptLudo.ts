// A match of ludo as plain data, and back. A die that was thrown stays thrown: nobody rolls again by leaving.
import { isRecord, readNumber } from '../../base/records';
import { type KeptRecord, readSeconds } from '../../boardkit/keptMatch';
import type { LudoMatch } from './ludoMatch';
import { checkedSetup } from './ludoSetup';
import { atHome, inBase } from './ludoTrack';

export function ludoRecord({ game, matchTime, setup, underway }: LudoMatch): object {
  return { setup, pos: game.pos, ...underway, time: matchTime };
}

/** Whether there is a match in it that can go on. */
export function restoreLudo(match: LudoMatch, { die, pos, setup, sixes, time, turn }: KeptRecord): boolean {
  if (!isRecord(setup) || !Array.isArray(pos)) return false;
  match.setup = checkedSetup(setup);
  const game = match.newGame();
  for (const [seat, pieces] of game.pos.entries()) {
    const stored: unknown = pos[seat];
    if (!game.active[seat] || !Array.isArray(stored)) continue;
    for (const piece of pieces.keys()) pieces[piece] = readWhole(stored[piece], inBase, atHome);
  }
  game.turn = readWhole(turn, 0, game.pos.length - 1);
  game.sixes = readWhole(sixes, 0, 99);
  match.game = game;
  match.underway = { turn: game.turn, sixes: game.sixes, die: readWhole(die, 0, 6) };
  match.matchTime = readSeconds(time);
  return game.active[game.turn] === true;
}

function readWhole(value: unknown, least: number, most: number): number {
  return Math.round(Math.min(most, Math.max(least, readNumber(value) ?? least)));
}
