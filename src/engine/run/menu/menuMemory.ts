// What the menus remember from one choice to the next.

export class MenuMemory {
  /** The screens to go back to from custom ones, the last on top. */
  readonly stack: string[] = [];
  /** Where the settings were opened. */
  settingsFrom: 'title' | 'pause' = 'title';
  /** The next press on the progress reset erases the progress. */
  resetArmed = false;
}
