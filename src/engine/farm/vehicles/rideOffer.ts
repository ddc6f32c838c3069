// Whether the vehicle button shows. Then the pad's button means it, and not the pad under the farmer's feet.

export let isRideOffered = false;

export function setRideOffered(on: boolean): void {
  isRideOffered = on;
}
