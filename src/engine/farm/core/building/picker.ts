// Which free spot the player is choosing a building for.
import { element } from '../../front/hud';

/** The spot whose menu is open. */
export let pickSpot: string | null = null;

export function setPickSpot(spotId: string): void {
  pickSpot = spotId;
}

export function closePicker(): void {
  pickSpot = null;
  element('pick').style.display = 'none';
}
