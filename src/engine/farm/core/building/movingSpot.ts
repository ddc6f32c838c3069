// Which building the player is moving just now.

/** The spot that it still stands on. */
export let movingSpot: string | null = null;

export function setMovingSpot(spotId: string | null): void {
  movingSpot = spotId;
}
