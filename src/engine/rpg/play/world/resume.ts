// Who goes on playing when the next level opens.

/** Outlives a game: the hero's id, between two levels. */
export const resume: { heroId: string | undefined } = { heroId: undefined };
