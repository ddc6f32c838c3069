// Who goes on playing when the next level opens.

/** Outlives a game: the id of a hero on his way between two levels, and of the one who plays, should his level begin anew. */
export const resume: { heroId: string | undefined; playingId: string | undefined } = {
  heroId: undefined,
  playingId: undefined,
};
