// Energy: who gives it, who takes it, and what is left for the factories.

/** What gets its energy: spot ids, and `mini:` with the id of a mini machine's spot. */
export const powered = new Set<string>();

export const powerGrid = {
  /** Energy given. */
  powerSupply: 0,
  /** Energy asked for. */
  powerUsed: 0,
  /** How much faster the factories run. */
  factorySpeed: 1,
  /** How much faster the safes fill. */
  plazaBonus: 0,
};

export function tickPoweredBuildings(_dt: number): void {}
