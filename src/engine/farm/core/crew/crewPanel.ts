// The sheet with all helpers.

/** Draws the list of the crew. */
export function renderTeam(): void {}

/** A press on the button in a helper's row: his day off begins or ends. */
export function toggleDayOff(_index: number): void {}
