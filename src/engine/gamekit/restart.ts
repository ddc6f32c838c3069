// A match that is to begin anew at once, as by the pause screen's button: the engine builds its level again in between, and
// with it the match. A module exports `queueRestart`, and a `moduleKind` by which it takes the restart.

let restarting = '';

/** The next match of this kind begins without its card. */
export function queueRestart(game: string): void {
  restarting = game;
}

/** Whether this match is to begin at once. It is told only once. */
export function takeRestart(game: string): boolean {
  const isIt = restarting === game;
  restarting = '';
  return isIt;
}
