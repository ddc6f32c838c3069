// The two boxes that tell who is signed in, on the start screen and in the settings.

/** Draws both boxes anew. */
export function renderAccountButtons(): void {}

/** Connects the buttons of the boxes and of the account panel; once, when the page stands. */
export function wireAccount(): void {}
