// What kinds of sounds there are, and how loud each is to an ear, in LUFS. The game's own volumes come on top.

export const kinds = {
  /** Checkpoint, death, a match won: they may stand before all others. */
  moment: -15,
  /** What one takes, pulls or is refused. */
  thing: -17,
  /** Blows, and what flies. */
  fight: -19,
  /** Heard all the time: feet, and pieces on a board. */
  step: -20,
  /** A ball handed on softly, so that a hard hit stands out. */
  pass: -22,
  /** Runs on while a hand works. */
  tool: -22,
  /** A tune stands well behind all that happens. */
  tune: -23,
  /** A hand on the page: hardly more than felt. */
  page: -24,
  /** What a place sounds like when nothing happens. */
  air: -27,
} as const;

export type SoundKind = keyof typeof kinds;
