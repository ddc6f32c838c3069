// What the menus remember from one choice to the next.
import type { LevelDef } from '../../level/definition';

export class MenuMemory {
  /** The screens to go back to from custom ones, the last on top. */
  readonly stack: string[] = [];
  /** Where the settings were opened. */
  settingsFrom: 'title' | 'pause' = 'title';
  /** The campaign level that was chosen for play on the element menu; nothing before a choice. */
  chosenLevel: number | undefined;
  /** The row whose levels are listed; the campaign's are where there is none. */
  row: readonly LevelDef[] | undefined;
  /** The day of the daily challenge that was started last, as eight digits. */
  daily = '';
  /** Something could not be had: what trying again does, and what staying without it. */
  missed: { again(): void; stay(): void } | undefined;
  /** The opening film covers the game. */
  filmOn = false;
}
