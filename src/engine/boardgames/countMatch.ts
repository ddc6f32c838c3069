// What a match that was played to its end means for the player's statistics and achievements.
import { type MatchOutcome, recordBoardStat } from '../base/boardStats';
import type { BoardStage } from '../boardkit/boardStage';

/** `played` is the outcome of one in which nobody was alone against the computer. */
export function countMatch(stage: BoardStage, game: string, outcome: MatchOutcome): void {
  recordBoardStat(game, outcome);
  if (outcome === 'played') return;
  stage.host.achieve(`${game}_games`);
  if (outcome !== 'win') return;
  stage.happy();
  stage.host.achieve(`${game}_wins`);
}
