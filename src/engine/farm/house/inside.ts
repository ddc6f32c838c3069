// Whether the farmer is in his house. The farm goes on meanwhile.

export let inHouse = false;

/** Only `house.ts` opens and closes its door. */
export function setInHouse(inside: boolean): void {
  inHouse = inside;
}
