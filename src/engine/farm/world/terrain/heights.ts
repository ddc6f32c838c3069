// How high the thin layers on the ground lie: in steps that never flicker, and all of them below the pads.

export const heights = {
  riverBank: 0.025,
  river: 0.03,
  lilies: 0.035,
  sea: 0.012,
  farFoam: 0.015,
  farWetSand: 0.018,
  farSand: 0.021,
  farLand: 0.024,
  /** From one colour of grass to the next, where they don't lie in the ground itself. */
  grassStep: 0.004,
  /** Above the sea, and below the rivers that it crosses. */
  road: 0.022,
  islandSand: 0.03,
  islandGrass: 0.04,
};
