// When each kind of achievement is earned, and how far the player is on the way to it.
import type { AchievementCondition, AchievementDef } from './achievements';
import type { LevelResult, ProgressData, StatName } from './progressData';

/** The current run of an endless or score mode; not saved. */
export interface RunRecord {
  lights: number;
  /** Seconds, with their fraction. */
  time: number;
  alerts: number;
  /** Least time left at a light pick-up. */
  clutch: number;
  timeBank: number;
  combo: number;
  zone: number;
  gold: number;
  score: number;
}

/** How a level was finished. */
export interface FinishReport {
  readonly levelId: string;
  /** Completion in percent. */
  readonly percent: number;
  /** Seconds. */
  readonly time: number;
  /** Hits taken; nothing where a module plays, which alone knows of them. */
  readonly hits?: number;
  /** The level is the campaign's last. */
  readonly isLast: boolean;
  /** Star entities in all levels of the campaign. */
  readonly allStarsInGame: number;
  /** The campaign's level ids in order. */
  readonly campaign: readonly string[];
}

/** Everything that a condition may look at. */
export interface AchievementFacts {
  readonly data: ProgressData;
  readonly run: RunRecord;
  /** Present while a level is being completed. */
  readonly finished?: FinishReport;
  readonly definitions: readonly AchievementDef[];
}

type Test = (condition: AchievementCondition, facts: AchievementFacts) => boolean;
type Count = (data: ProgressData, condition: AchievementCondition) => number;

const stat =
  (name: StatName): Count =>
  data =>
    data.stats[name] ?? 0;

const counter: Count = (data, condition) => data.stats.counters?.[condition.key ?? ''] ?? 0;

/** Distinct stars over all levels. */
export function totalStars(data: ProgressData): number {
  return Object.values(data.levels).reduce((sum, level) => sum + level.stars.length, 0);
}

export function levelsDone(data: ProgressData): number {
  return Object.values(data.levels).filter(level => level.done).length;
}

/** The stored count reaches the condition's `count`. */
const reaches =
  (count: Count): Test =>
  (condition, { data }) =>
    count(data, condition) >= (condition.count ?? 1);

const runReaches =
  (field: keyof RunRecord, least = 1): Test =>
  (condition, { run }) =>
    run[field] >= (condition.count ?? least);

const runLasts =
  (field: keyof RunRecord, least: number): Test =>
  (condition, { run }) =>
    run[field] >= (condition.seconds ?? condition.count ?? least);

/** Holds for a finish of the condition's level, or of any level when it names none. */
const finishedWith =
  (test: (report: FinishReport, condition: AchievementCondition) => boolean): Test =>
  (condition, { finished }) =>
    finished !== undefined &&
    (condition.level === undefined || condition.level === finished.levelId) &&
    test(finished, condition);

/** The results of the whole campaign; nothing while a level of it has none, or without a campaign. */
function campaignResults({ data, finished }: AchievementFacts): LevelResult[] | undefined {
  const campaign = finished?.campaign ?? [];
  const results = campaign.map(id => data.levels[id]).filter(result => result !== undefined);
  return campaign.length > 0 && results.length === campaign.length ? results : undefined;
}

const wholeCampaign =
  (test: (level: LevelResult) => boolean): Test =>
  (_condition, facts) =>
    campaignResults(facts)?.every(test) ?? false;

const gameTimeUnder: Test = (condition, facts) => {
  const times = campaignResults(facts)?.map(level => (level.done ? level.bestTime : undefined));
  const total = times?.reduce<number>((sum, time) => sum + (time ?? Number.POSITIVE_INFINITY), 0);
  return total !== undefined && total <= (condition.seconds ?? 600);
};

const levelFinishes: Test = (condition, { data }) => {
  const levels = condition.level === undefined ? Object.values(data.levels) : [data.levels[condition.level]];
  return levels.some(level => (level?.finishes ?? 0) >= (condition.count ?? 1));
};

const conditionTests = {
  finish_level: (condition, { finished }) => finished !== undefined && finished.levelId === condition.level,
  finish_game: (_condition, { finished }) => finished?.isLast === true,
  level_percent: finishedWith((report, condition) => report.percent >= (condition.percent ?? 100)),
  all_stars: (_condition, { data, finished }) =>
    finished !== undefined &&
    finished.allStarsInGame > 0 &&
    // Other levels have stars, too.
    finished.campaign.reduce((sum, id) => sum + (data.levels[id]?.stars.length ?? 0), 0) >= finished.allStarsInGame,
  no_damage: finishedWith(report => report.hits === 0),
  time_under: finishedWith((report, condition) => report.time <= (condition.seconds ?? 60)),
  rotations: reaches(stat('rotations')),
  deaths: reaches(stat('deaths')),
  crystals_total: reaches(stat('crystals')),
  stars_total: reaches(totalStars),
  levels_done: reaches(levelsDone),
  games_finished: reaches(stat('games')),
  level_finishes: levelFinishes,
  finishes_total: reaches(stat('finishes')),
  star_pickups: reaches(stat('starPickups')),
  perfect_runs: reaches(stat('perfectRuns')),
  all_perfect: wholeCampaign(level => level.best >= 100),
  all_no_damage: wholeCampaign(level => level.noDamage === true),
  game_time_under: gameTimeUnder,
  color_switches: reaches(stat('switches')),
  runs: reaches(stat('runs')),
  lights_total: reaches(stat('lights')),
  run_lights: runReaches('lights'),
  run_time: runLasts('time', 60),
  run_alerts: runReaches('alerts'),
  clutch: (condition, { run }) => run.clutch < (condition.seconds ?? condition.count ?? 3),
  time_bank: runLasts('timeBank', 150),
  run_combo: runReaches('combo', 4),
  run_zone: runReaches('zone'),
  run_gold: runReaches('gold'),
  shield_saves: reaches(stat('shieldSaves')),
  run_score: runReaches('score'),
  counter: reaches(counter),
  all_achievements: (condition, { data, definitions }) =>
    definitions.every(def => def.condition === condition || data.unlocked[def.id] !== undefined),
} satisfies Record<string, Test>;

export type ConditionType = keyof typeof conditionTests;

/** The count toward a condition. Run-based ones give the best run ever, while their tests look at the current one. */
const progressCounts: Partial<Record<ConditionType, Count>> = {
  deaths: stat('deaths'),
  runs: stat('runs'),
  lights_total: stat('lights'),
  run_lights: stat('bestLights'),
  run_time: stat('bestTime'),
  run_alerts: stat('bestAlerts'),
  time_bank: stat('bestTimer'),
  run_combo: stat('bestCombo'),
  run_zone: stat('deepestZone'),
  run_gold: stat('bestGold'),
  shield_saves: stat('shieldSaves'),
  run_score: stat('bestScore'),
  counter,
  crystals_total: stat('crystals'),
  stars_total: totalStars,
  rotations: stat('rotations'),
  levels_done: levelsDone,
  finishes_total: stat('finishes'),
  star_pickups: stat('starPickups'),
  color_switches: stat('switches'),
};

function isConditionType(type: string): type is ConditionType {
  return Object.hasOwn(conditionTests, type);
}

export function conditionMet(condition: AchievementCondition, facts: AchievementFacts): boolean {
  return isConditionType(condition.type) && conditionTests[condition.type](condition, facts);
}

/** The player's count toward the condition, or nothing for one that isn't counted. */
export function conditionProgress(condition: AchievementCondition, data: ProgressData): number | undefined {
  return isConditionType(condition.type) ? progressCounts[condition.type]?.(data, condition) : undefined;
}
