// The player's tools at the edge of the picture, the shop, and the list of his powers.
import type { Kit } from '../adventure/arms/arms';

export class PowersBar {
  /** The shop or the list of powers is open. */
  open = false;

  /** `onSelect` is told the tool that was pressed. */
  constructor(
    readonly parent: HTMLElement,
    readonly onSelect: (kit: Kit) => void,
  ) {}
}
