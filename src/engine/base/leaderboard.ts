// The online high scores of the endless runs: sends a score, and reads the best ones.
import leaderboardRecord from '@game/leaderboard.json';
import { desktopShell, phoneShell } from './shells';

/** The game's `leaderboard.json`. Without a project and its key the leaderboard is off. */
export interface LeaderboardConfig {
  projectId?: string;
  apiKey?: string;
  collection?: string;
}

export type PlatformTag = 'steam' | 'android' | 'mobile' | 'web';

export interface ScoreEntry {
  name: string;
  lights: number;
  /** Whole seconds. */
  time: number;
  platform: PlatformTag;
  /** The `todayKey` of a run of the daily challenge. */
  day?: string;
}

export interface ScoreRow {
  name: string;
  lights: number;
  time: number;
  platform: string;
}

export interface Leaderboard {
  /** Tells whether the backend took the score. */
  submitScore(entry: ScoreEntry): Promise<boolean>;
  /** The best scores of the day, or of all time; the best one comes first. */
  fetchTopScores(limit?: number, day?: string): Promise<ScoreRow[]>;
}

const documentHost = 'https://firestore.googleapis.com';
const nameLength = 16;

const leaderboardConfig: LeaderboardConfig = leaderboardRecord;

export const leaderboardEnabled: boolean = isSetUp(leaderboardConfig);

export const { submitScore, fetchTopScores }: Leaderboard = createLeaderboard(leaderboardConfig);

/** Nothing here fails: what goes wrong is a refused score or an empty list. */
export function createLeaderboard(config: LeaderboardConfig): Leaderboard {
  const { projectId, apiKey, collection = 'scores' } = config;
  const enabled = isSetUp(config);
  const leaderboardBase = `${documentHost}/v1/projects/${projectId}/databases/(default)/documents`;
  const post = (path: string, body: unknown, headers?: HeadersInit): Promise<Response> =>
    fetch(`${leaderboardBase}${path}?key=${apiKey}`, { method: 'POST', headers, body: JSON.stringify(body) });

  return {
    async submitScore(entry) {
      if (!enabled) return false;
      try {
        const body = { fields: scoreFields(entry) };
        return (await post(`/${collection}`, body, { 'Content-Type': 'application/json' })).ok;
      } catch {
        return false;
      }
    },

    async fetchTopScores(limit = 10, day) {
      if (!enabled) return [];
      try {
        const answer = await post(':runQuery', { structuredQuery: topQuery(collection, limit, day) });
        return answer.ok ? scoreRows(await answer.json()) : [];
      } catch {
        return [];
      }
    },
  };
}

/** The local date as eight digits. */
export function todayKey(): string {
  const now = new Date();
  const twoDigits = (value: number): string => String(value).padStart(2, '0');
  return `${now.getFullYear()}${twoDigits(now.getMonth() + 1)}${twoDigits(now.getDate())}`;
}

export function platformTag(): PlatformTag {
  if (desktopShell()) return 'steam';
  if (/android/i.test(navigator.userAgent)) return 'android';
  return phoneShell() ? 'mobile' : 'web';
}

function isSetUp({ projectId, apiKey }: LeaderboardConfig): boolean {
  return Boolean(projectId && apiKey);
}

function scoreFields({ name, lights, time, platform, day = '' }: ScoreEntry): Record<string, object> {
  return {
    name: { stringValue: shortName(name) },
    lights: { integerValue: String(lights) },
    time: { integerValue: String(time) },
    platform: { stringValue: platform },
    day: { stringValue: day },
    createdAt: { timestampValue: new Date().toISOString() },
  };
}

/** The cut may fall into a character that is stored in two halves; half a one would be refused. */
function shortName(name: string): string {
  return name.slice(0, nameLength).replace(/[\uD800-\uDBFF]$/, '');
}

function topQuery(collection: string, limit: number, day: string | undefined): object {
  const ofTheDay = { fieldFilter: { field: { fieldPath: 'day' }, op: 'EQUAL', value: { stringValue: day } } };
  return {
    from: [{ collectionId: collection }],
    where: day ? ofTheDay : undefined,
    orderBy: [
      { field: { fieldPath: 'lights' }, direction: 'DESCENDING' },
      { field: { fieldPath: 'time' }, direction: 'DESCENDING' },
    ],
    limit,
  };
}

interface StoredValue {
  stringValue?: unknown;
  integerValue?: unknown;
}

interface QueryResult {
  document?: { fields?: Record<'name' | 'lights' | 'time' | 'platform', StoredValue | undefined> };
}

function scoreRows(results: readonly QueryResult[]): ScoreRow[] {
  return results.flatMap(({ document }) => {
    if (!document) return [];
    const { name, lights, time, platform } = document.fields ?? {};
    return { name: text(name, '?'), lights: whole(lights), time: whole(time), platform: text(platform, '') };
  });
}

// Anyone may have written the documents: their values are taken only in the types that the rows promise.

function text(value: StoredValue | undefined, missing: string): string {
  return typeof value?.stringValue === 'string' ? value.stringValue : missing;
}

function whole(value: StoredValue | undefined): number {
  return Math.trunc(Number(value?.integerValue)) || 0;
}
