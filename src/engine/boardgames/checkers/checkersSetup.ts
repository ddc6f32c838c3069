// How the player wants to play checkers, as it is kept between matches.
import { loadStored, saveStored } from '../../base/stored';
import { type AiLevel, boardPrefs, isAiLevel, longestName } from '../../boardkit/prefs';

export interface CheckersSetup {
  /** Two players at one device, or one against the computer. */
  mode: '2p' | 'ai';
  level: AiLevel;
  /** The player's side against the computer: 1 light, −1 dark, 0 as chance has it. */
  team: number;
  /** Of two players; at most 16 characters, or empty. */
  nameLight: string;
  nameDark: string;
  /** Whoever can capture must. */
  forced: boolean;
}

const setupKey = 'checkers.settings';

export function loadCheckersSetup(): CheckersSetup {
  return readCheckersSetup(loadStored(setupKey, {}));
}

/** What was stored, where it makes sense. */
export function readCheckersSetup(stored: Partial<CheckersSetup>): CheckersSetup {
  const usual: CheckersSetup = {
    mode: 'ai',
    level: boardPrefs().level,
    team: 1,
    nameLight: '',
    nameDark: '',
    forced: true,
  };
  const { forced, level, mode, nameDark, nameLight, team = usual.team } = stored;
  return {
    mode: mode === '2p' ? mode : usual.mode,
    level: isAiLevel(level) ? level : usual.level,
    team: [1, -1, 0].includes(team) ? team : usual.team,
    nameLight: readName(nameLight),
    nameDark: readName(nameDark),
    forced: forced !== false,
  };
}

export function saveCheckersSetup(setup: CheckersSetup): void {
  saveStored(setupKey, setup);
}

/** The setup for another match of the same two: they change sides, unless chance chooses. */
export function changeSides(setup: CheckersSetup): CheckersSetup {
  const { mode, nameDark, nameLight, team } = setup;
  return mode === '2p' ? { ...setup, nameLight: nameDark, nameDark: nameLight } : { ...setup, team: -team };
}

function readName(stored: unknown): string {
  return typeof stored === 'string' ? stored.trim().slice(0, longestName) : '';
}
