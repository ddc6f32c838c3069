// How the player wants his matches: what he has chosen on the card before a match.
import { loadStored, saveStored } from '../../base/stored';
import type { BoardConfig } from '../../boardkit/config';
import { type AiLevel, isAiLevel, longestName } from '../../boardkit/prefs';

export interface ChessSettings {
  /** `2p`: two people at one device; `ai`: one against the computer. */
  mode: '2p' | 'ai';
  level: AiLevel;
  /** The person's side against the computer; 0 is drawn anew for each match. */
  team: number;
  nameLight: string;
  nameDark: string;
  yourName: string;
  /** Minutes for each side; 0 for no clock. */
  clock: number;
  /** Seconds that each move adds. */
  inc: number;
  /** Between two people the board turns to the side that plays. */
  turnCamera: boolean;
}

const settingsKey = 'chess.settings';

export function loadSettings(cfg: BoardConfig): ChessSettings {
  return readSettings(loadStored(settingsKey, {}), cfg);
}

/** What was stored, where it makes sense, over what the level begins with. */
export function readSettings(stored: Partial<ChessSettings>, cfg: BoardConfig): ChessSettings {
  const usual: ChessSettings = {
    mode: cfg.defaultMode === 'ai' ? 'ai' : '2p',
    level: isAiLevel(cfg.defaultLevel) ? cfg.defaultLevel : 'medium',
    team: 1,
    nameLight: '',
    nameDark: '',
    yourName: '',
    clock: Math.max(0, cfg.defaultClock),
    inc: Math.max(0, cfg.defaultIncrement),
    turnCamera: true,
  };
  const name = (value: unknown): string => (typeof value === 'string' ? value.trim().slice(0, longestName) : '');
  const amount = (value: unknown, otherwise: number): number =>
    typeof value === 'number' && value >= 0 && Number.isFinite(value) ? value : otherwise;
  return {
    mode: stored.mode === 'ai' || stored.mode === '2p' ? stored.mode : usual.mode,
    level: isAiLevel(stored.level) ? stored.level : usual.level,
    team: [-1, 0, 1].find(team => team === stored.team) ?? usual.team,
    nameLight: name(stored.nameLight),
    nameDark: name(stored.nameDark),
    yourName: name(stored.yourName),
    clock: amount(stored.clock, usual.clock),
    inc: amount(stored.inc, usual.inc),
    turnCamera: typeof stored.turnCamera === 'boolean' ? stored.turnCamera : usual.turnCamera,
  };
}

export function saveSettings(settings: ChessSettings): void {
  saveStored(settingsKey, settings);
}
