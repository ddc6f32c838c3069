// How hard the questions are: six tiers for each operation, which rise and fall with the child's answers.

const lastTier = 6;

/** Largest number of a question, by tier: for counting, adding and subtracting. */
export const calcTierRanges: readonly number[] = [5, 7, 10, 15, 20, 30];
/** Largest factor, by tier: for multiplying and dividing. */
export const calcTierFactors: readonly number[] = [2, 3, 4, 5, 6, 7];

/** Right answers in a row that raise the tier, and answers that needed a second try that lower it. */
const runToRise = 4;
const missesToFall = 3;

/** What the app has learned of the child in one operation. */
export interface CalcSkill {
  readonly tier: number;
  /** Answers right at the first try in a row. */
  readonly run: number;
  /** Answers that needed a second try, since the last one that didn't. */
  readonly miss: number;
  /** The highest tier ever reached. */
  readonly max: number;
}

export function clampTier(x: number): number {
  return Math.min(lastTier, Math.max(1, Math.round(x) || 1));
}

export function tierRange(tier: number): number {
  return calcTierRanges[clampTier(tier) - 1] ?? 0;
}

export function tierFactor(tier: number): number {
  return calcTierFactors[clampTier(tier) - 1] ?? 0;
}

export function newSkill(level = 1): CalcSkill {
  const tier = clampTier(level);
  return { tier, run: 0, miss: 0, max: tier };
}

/** The skill after an answer, and the step that its tier made. */
export function updateSkill(skill: CalcSkill, ok: boolean): { skill: CalcSkill; change: -1 | 0 | 1 } {
  const run = ok ? skill.run + 1 : 0;
  const miss = ok ? 0 : skill.miss + 1;
  if (run >= runToRise && skill.tier < lastTier) {
    const tier = skill.tier + 1;
    return { skill: { tier, run: 0, miss, max: Math.max(skill.max, tier) }, change: 1 };
  }
  if (miss >= missesToFall && skill.tier > 1) {
    return { skill: { ...skill, tier: skill.tier - 1, run, miss: 0 }, change: -1 };
  }
  return { skill: { ...skill, run, miss }, change: 0 };
}

/**
 * The tier that the child chooses by a step down or up from the one in force; 0 gives the choice back to the app. Nobody
 * can choose a tier higher than the highest one reached.
 */
export function stepLevel({ tier, max }: CalcSkill, manual: number, direction: 'down' | 'up'): number {
  if (direction === 'down') return Math.max(1, (manual || tier) - 1);
  if (manual) return manual + 1 > max ? 0 : manual + 1;
  return tier < max ? tier + 1 : 0;
}

/** Every finished round earns a star. */
export function starsForMistakes(mistakes: number): number {
  if (mistakes <= 1) return 3;
  return mistakes <= 3 ? 2 : 1;
}
