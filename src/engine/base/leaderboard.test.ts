/*
 * Runs the leaderboard against a fake fetch and a stopped clock, and checks both the requests it
 * sends and what it makes of the answers. Most tests use a board with a project and key of its
 * own, while the first uses the functions built from the game's own settings. The fake keeps its
 * calls, from which sentBody reads the latest body, so a test must look at one request before it
 * makes the next.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createLeaderboard, fetchTopScores, platformTag, submitScore, todayKey } from './leaderboard';

/**
 * The name has 20 characters, four more than are sent.
 */
const entry = { name: 'A name of 20 letters', lights: 12, time: 55, platform: 'web' } as const;
/**
 * No collection is given, so the board falls back to 'scores'.
 */
const board = createLeaderboard({ projectId: 'lights', apiKey: 'web-key' });
const documents = 'https://firestore.googleapis.com/v1/projects/lights/databases/(default)/documents';
const request = vi.fn<typeof fetch>();

beforeEach(() => {
  // Drops the answers and the recorded calls, so lastCall can't come from an earlier test.
  request.mockReset();
  vi.stubGlobal('fetch', request);
  // Months count from 0, so 2 is March. The time is local, as is the date in todayKey.
  vi.useFakeTimers({ now: new Date(2025, 2, 5, 12) });
});

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

/**
 * JSON leaves out undefined fields, so a query without a day arrives here with no where at all.
 */
function sentBody(): unknown {
  return JSON.parse(String(request.mock.lastCall?.[1]?.body));
}

// This holds only while the game's leaderboard.json lacks a project or a key.
test('this build has no leaderboard and asks nobody', async () => {
  expect(await submitScore(entry)).toBe(false);
  expect(await fetchTopScores()).toEqual([]);
  expect(request).not.toHaveBeenCalled();
});

test('a score is sent as one typed document', async () => {
  request.mockResolvedValue(new Response('{}'));
  expect(await board.submitScore(entry)).toBe(true);
  expect(request).toHaveBeenCalledWith(
    `${documents}/scores?key=web-key`,
    expect.objectContaining({ method: 'POST', headers: { 'Content-Type': 'application/json' } }),
  );
  // Firestore's JSON carries whole numbers as strings, hence '12'. The stopped clock makes
  // createdAt comparable to the millisecond.
  expect(sentBody()).toEqual({
    fields: {
      name: { stringValue: 'A name of 20 let' },
      lights: { integerValue: '12' },
      time: { integerValue: '55' },
      platform: { stringValue: 'web' },
      day: { stringValue: '' },
      createdAt: { timestampValue: new Date().toISOString() },
    },
  });
});

test('a name is never cut through a character', async () => {
  request.mockResolvedValue(new Response('{}'));
  // The emoji takes two UTF-16 units, the 16th and 17th. The cut at 16 leaves its first half,
  // which is then removed, so 15 characters remain.
  await board.submitScore({ ...entry, name: 'fifteen letters🌽' });
  expect(sentBody()).toHaveProperty('fields.name.stringValue', 'fifteen letters');
});

test('the best scores are asked for in order, of one day or of all time', async () => {
  // A response body can be read only once and this test fetches twice, so each call gets a new
  // response.
  request.mockImplementation(async () =>
    Response.json([
      {
        document: {
          fields: { name: { stringValue: 'Ana' }, lights: { integerValue: '12' }, time: { integerValue: '55' } },
        },
      },
      { readTime: 'now' },
      { document: { fields: { name: { integerValue: '7' }, platform: { stringValue: 'web' } } } },
    ]),
  );
  // The result without a document gives no row. In the last one the name is stored as a number and
  // becomes '?', and the missing numbers become 0.
  expect(await board.fetchTopScores(3, '20250305')).toEqual([
    { name: 'Ana', lights: 12, time: 55, platform: '' },
    { name: '?', lights: 0, time: 0, platform: 'web' },
  ]);
  expect(request.mock.lastCall?.[0]).toBe(`${documents}:runQuery?key=web-key`);
  const query = {
    from: [{ collectionId: 'scores' }],
    orderBy: [
      { field: { fieldPath: 'lights' }, direction: 'DESCENDING' },
      { field: { fieldPath: 'time' }, direction: 'DESCENDING' },
    ],
  };
  const where = { fieldFilter: { field: { fieldPath: 'day' }, op: 'EQUAL', value: { stringValue: '20250305' } } };
  expect(sentBody()).toEqual({ structuredQuery: { ...query, where, limit: 3 } });

  // Without arguments the limit is 10 and the day filter is gone.
  await board.fetchTopScores();
  expect(sentBody()).toEqual({ structuredQuery: { ...query, limit: 10 } });
});

// The two failures take different ways: a refusal is an answer whose ok is false, a dead line
// rejects the fetch and lands in the catch.
test.each([
  ['a refusal', async () => new Response('[]', { status: 403 })],
  ['a dead line', async () => Promise.reject(new TypeError('no network'))],
])('%s is a score not taken and an empty table', async (_name, answer) => {
  request.mockImplementation(answer);
  expect(await board.submitScore(entry)).toBe(false);
  expect(await board.fetchTopScores()).toEqual([]);
});

// The first answer breaks in the JSON parser. The second parses, but an object has no flatMap, and
// that error is caught too.
test.each(['{"document":', '{}'])('the answer %s is an empty table', async answer => {
  request.mockResolvedValue(new Response(answer));
  expect(await board.fetchTopScores()).toEqual([]);
});

test('the day is the local date in eight digits', () => {
  expect(todayKey()).toBe('20250305');
});

// The first row has both shells and an Android browser, so it shows that the desktop is asked
// first. Android is told by the user agent before the phone shell counts, and an iPhone without a
// shell is plain web.
test.each([
  ['steam', { __desktop: {}, Capacitor: {} }, 'Linux; Android 14'],
  ['android', { Capacitor: {} }, 'Linux; Android 14'],
  ['mobile', { Capacitor: {} }, 'iPhone'],
  ['web', {}, 'iPhone'],
])('the platform is %s', (tag, shells, userAgent) => {
  for (const [name, shell] of Object.entries(shells)) vi.stubGlobal(name, shell);
  vi.stubGlobal('navigator', { userAgent });
  expect(platformTag()).toBe(tag);
});
