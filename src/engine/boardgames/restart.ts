// A match that is to begin anew at once: the engine builds its level again in between, and with it the match.

let restarting = '';

/** The next match of this game begins without its card. */
export function queueRestart(game: string): void {
  restarting = game;
}

/** Whether this match is to begin at once. It is told only once. */
export function takeRestart(game: string): boolean {
  const isIt = restarting === game;
  restarting = '';
  return isIt;
}
