// Whoever shows what there is to tell of the player's account.

const watchers: (() => void)[] = [];

/** Calls at each change of who is signed in, of what he chooses for his farm, and of whether his account has it. */
export function watchAccount(watcher: () => void): void {
  watchers.push(watcher);
}

export function tellWatchers(): void {
  for (const watcher of watchers) watcher();
}
