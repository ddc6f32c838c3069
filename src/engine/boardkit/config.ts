// Where a level's board lies and how its match looks, as the level's `chess` component says it.
import type { ComponentRecord } from '../level/definition';
import { optionsOf } from '../level/values';

/** The component's fields that the games read. */
const boardDefaults = {
  /** The centre of the first square, and the height of the board's top. */
  boardX: 0,
  boardZ: 7,
  boardY: 0.5,
  /** The axis along which the columns a to h run: `x` or `z`. */
  files: 'x',
  pieceHeight: 1.5,
  /** Squares a second. */
  moveSpeed: 3.2,
  ringLight: '#fff4c8',
  ringDark: '#2a1c3a',
  hintColor: '#5fe08a',
  /** Visible height in blocks, in a wide window. */
  zoom: 11,
  /** Degrees. */
  elevation: 38,
  /** Radians a second, while nobody plays. */
  idleSpin: 0.12,
  ambience: 'amb_jardim',
  ambienceVolume: 0.35,
  /** What chess begins with, until the player has chosen: `2p` or `ai`, the level, minutes and seconds a move. */
  defaultMode: '2p',
  defaultLevel: 'medium',
  defaultClock: 0,
  defaultIncrement: 0,
};

export type BoardConfig = Readonly<typeof boardDefaults>;

export function boardConfigOf(component: ComponentRecord): BoardConfig {
  return optionsOf(component, boardDefaults);
}
