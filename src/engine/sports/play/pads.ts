// What a person asks of his athlete in a step of the match.

export interface SportPad {
  /** Where he wants to go: along the court and across it, from −1 to 1 each. Matches shorten what is longer than 1. */
  x: number;
  z: number;
  /** Pressed in this step: jump, or pass in team sports. */
  jump: boolean;
  hit: boolean;
  hitHeld: boolean;
  /** Pressed in this step: a dive, a tackle, a dodge, a theft. */
  dive: boolean;
  /** Held for the special shot. */
  special: boolean;
}

export const idlePad: Readonly<SportPad> = {
  x: 0,
  z: 0,
  jump: false,
  hit: false,
  hitHeld: false,
  dive: false,
  special: false,
};
