// Hosts other than our own that the game is set up to use: for its players' accounts, and for its high scores.
import { readFileSync } from 'node:fs';
import { gameFolder } from '../tools/game.js';

export interface OutsideHosts {
  readonly scripts: readonly string[];
  readonly frames: readonly string[];
  readonly requests: readonly string[];
}

interface GameSettings {
  readonly firebase?: { readonly authDomain?: string };
}

const documents = 'https://firestore.googleapis.com';
const accounts = ['https://identitytoolkit.googleapis.com', 'https://securetoken.googleapis.com'];
/** Opens the window in which somebody signs in with an account of theirs. */
const signInWindow = 'https://apis.google.com';

export function findHosts({ firebase }: GameSettings, leaderboard: { readonly projectId?: string }): OutsideHosts {
  const { authDomain } = firebase ?? {};
  if (!authDomain) return { scripts: [], frames: [], requests: leaderboard.projectId ? [documents] : [] };
  return { scripts: [signInWindow], frames: [`https://${authDomain}`], requests: [documents, ...accounts] };
}

export const gameHosts: OutsideHosts = findHosts(readSettings('game'), readSettings('leaderboard'));

function readSettings(name: string): object {
  return JSON.parse(readFileSync(`${gameFolder}/${name}.json`, 'utf8'));
}
