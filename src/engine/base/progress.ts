// Everything the player has achieved, from one visit to the next, and the achievements that follow from it.
import type { CounterMode } from '../module';
import {
  conditionMet,
  conditionProgress,
  type FinishReport,
  levelsDone,
  type RunRecord,
  totalStars,
} from './achievementConditions';
import {
  type AchievementCondition,
  type AchievementDef,
  achievementDefs,
  desktopAchievementHook,
} from './achievements';
import { platformBridge } from './bridge';
import { storageKey } from './config';
import {
  emptyLevelResult,
  emptyProgressData,
  type LevelResult,
  loadProgressData,
  type ProgressData,
  type StatName,
} from './progressData';
import { emptyTable } from './records';
import type { BridgeStorage } from './storage';

/** The player's bests, for the game-over card. */
export interface ProgressRecords {
  readonly bestLights: number;
  readonly bestTime: number;
  readonly totalLights: number;
  readonly deaths: number;
  readonly bestScore: number;
}

/** What the settings page tells about the save. */
export interface ProgressSummary {
  readonly savedAt: number | undefined;
  readonly levelsDone: number;
  readonly stars: number;
  readonly achievements: number;
  /** Nothing was ever saved. */
  readonly empty: boolean;
}

/**
 * Loads once and keeps the progress in memory. Every event that is reported to it and can unlock achievements gives the
 * list of those that it unlocked, in their order; the caller shows them.
 */
export class ProgressStore {
  d: ProgressData;
  run: RunRecord = ProgressStore.emptyRun();

  constructor(private readonly storage: BridgeStorage = platformBridge.storage) {
    this.d = loadProgressData(storage);
  }

  static emptyRun(): RunRecord {
    return {
      lights: 0,
      time: 0,
      alerts: 0,
      clutch: Number.POSITIVE_INFINITY,
      timeBank: 0,
      combo: 0,
      zone: 0,
      gold: 0,
      score: 0,
    };
  }

  /** The level's result; a fresh empty one, that is not kept, when it was never played. */
  level(id: string): LevelResult {
    return this.d.levels[id] ?? emptyLevelResult();
  }

  isUnlocked(id: string): boolean {
    return this.d.unlocked[id] !== undefined;
  }

  get unlockedCount(): number {
    return Object.keys(this.d.unlocked).length;
  }

  get records(): ProgressRecords {
    const { bestLights = 0, bestTime = 0, lights = 0, deaths, bestScore = 0 } = this.d.stats;
    return { bestLights, bestTime, totalLights: lights, deaths, bestScore };
  }

  summary(): ProgressSummary {
    return {
      savedAt: this.d.savedAt,
      levelsDone: levelsDone(this.d),
      stars: totalStars(this.d),
      achievements: this.unlockedCount,
      empty: this.d.savedAt === undefined && Object.keys(this.d.levels).length === 0,
    };
  }

  /** The count toward a condition (for run-based ones that of the best run ever), or nothing for one not counted. */
  progressOf(condition: AchievementCondition): number | undefined {
    return conditionProgress(condition, this.d);
  }

  startRun(): AchievementDef[] {
    this.run = ProgressStore.emptyRun();
    this.raise('runs');
    return this.check();
  }

  light({ gold, combo, timeLeft }: { gold: boolean; combo: number; timeLeft: number }): AchievementDef[] {
    this.run.lights++;
    if (gold) this.run.gold++;
    this.run.combo = Math.max(this.run.combo, combo);
    if (timeLeft > 0) this.run.clutch = Math.min(this.run.clutch, timeLeft);
    this.raise('lights');
    return this.check();
  }

  /** Reported once a second; checks every fifth, and when a new zone was reached. */
  runTick(tick: { time: number; timeBank: number; zone: number; score: number }): AchievementDef[] {
    const { run } = this;
    const deeper = tick.zone > run.zone;
    run.time = tick.time;
    run.timeBank = Math.max(run.timeBank, tick.timeBank);
    run.zone = Math.max(run.zone, tick.zone);
    run.score = Math.max(run.score, tick.score);
    return deeper || Math.floor(tick.time) % 5 === 0 ? this.check() : [];
  }

  /** Folds the run into the bests and saves. True when it is a new record: more lights, or as many for longer. */
  endRun(): boolean {
    const { run } = this;
    const { bestLights = 0, bestTime = 0 } = this.d.stats;
    const time = Math.floor(run.time);
    const record = run.lights > bestLights || (run.lights === bestLights && run.lights > 0 && time > bestTime);
    this.best('bestLights', run.lights);
    this.best('bestTime', time);
    this.best('bestAlerts', run.alerts);
    this.best('bestTimer', Math.floor(run.timeBank));
    this.best('bestCombo', run.combo);
    this.best('deepestZone', run.zone);
    this.best('bestGold', run.gold);
    this.best('bestScore', run.score);
    this.persist();
    return record;
  }

  escaped(): AchievementDef[] {
    this.run.alerts++;
    return this.check();
  }

  shieldSave(): AchievementDef[] {
    this.raise('shieldSaves');
    return this.check();
  }

  /** Raises a module's counter by n, or with the mode `max` to n where that is more. */
  bump(key: string, n = 1, mode: CounterMode = 'add'): AchievementDef[] {
    this.d.stats.counters ??= emptyTable();
    const { counters } = this.d.stats;
    const old = counters[key] ?? 0;
    counters[key] = mode === 'max' ? Math.max(old, n) : old + n;
    return this.check();
  }

  crystal(): AchievementDef[] {
    this.raise('crystals');
    return this.check();
  }

  star(levelId: string, starId: number): AchievementDef[] {
    const { stars } = this.storedLevel(levelId);
    this.raise('starPickups');
    if (!stars.includes(starId)) {
      stars.push(starId);
      this.raise('stars');
    }
    return this.check();
  }

  /** A turn of the world; every tenth is checked and saved. */
  rotate(): AchievementDef[] {
    return this.raise('rotations') % 10 === 0 ? this.check() : [];
  }

  /** A change of the colour power; every tenth is checked and saved. */
  colorSwitch(): AchievementDef[] {
    return this.raise('switches') % 10 === 0 ? this.check() : [];
  }

  death(): AchievementDef[] {
    this.raise('deaths');
    return this.check();
  }

  finish(report: FinishReport): AchievementDef[] {
    const level = this.storedLevel(report.levelId);
    level.done = true;
    level.finishes = (level.finishes ?? 0) + 1;
    this.raise('finishes');
    if (report.percent >= 100) this.raise('perfectRuns');
    if (report.isLast) this.raise('games');
    level.best = Math.max(level.best, report.percent);
    level.bestTime = Math.min(level.bestTime ?? Number.POSITIVE_INFINITY, report.time);
    if (report.hits === 0) level.noDamage = true;
    return this.check({ finished: report });
  }

  /** Forgets everything but the current run, in the storage too, with the level reached. */
  reset(): void {
    this.d = emptyProgressData();
    this.storage.removeItem(storageKey('save'));
    this.storage.removeItem(storageKey('progress'));
  }

  /** Unlocks what is earned by now, and saves. */
  check({ finished }: { finished?: FinishReport } = {}): AchievementDef[] {
    const definitions = achievementDefs.achievements;
    const facts = { data: this.d, run: this.run, finished, definitions };
    // Once more at the end, so that the one for having all others comes together with the last of them.
    const forAllOthers = definitions.filter(def => def.condition.type === 'all_achievements');
    const earned: AchievementDef[] = [];
    for (const def of [...definitions, ...forAllOthers]) {
      if (this.isUnlocked(def.id) || !conditionMet(def.condition, facts)) continue;
      this.d.unlocked[def.id] = Date.now();
      desktopAchievementHook.unlock(def.id);
      earned.push(def);
    }
    this.persist();
    return earned;
  }

  /** Another tab may play on the same save. What it stores holds here too, or this tab's next save would undo it. */
  followOtherTabs(): void {
    window.addEventListener('storage', ({ key }) => {
      if (key === storageKey('save')) this.d = loadProgressData(this.storage);
    });
  }

  persist(): void {
    this.d.savedAt = Date.now();
    this.storage.setItem(storageKey('save'), JSON.stringify(this.d));
  }

  private storedLevel(id: string): LevelResult {
    this.d.levels[id] ??= emptyLevelResult();
    return this.d.levels[id];
  }

  private raise(name: StatName): number {
    const value = (this.d.stats[name] ?? 0) + 1;
    this.d.stats[name] = value;
    return value;
  }

  private best(name: StatName, value: number): void {
    this.d.stats[name] = Math.max(this.d.stats[name] ?? 0, value);
  }
}
