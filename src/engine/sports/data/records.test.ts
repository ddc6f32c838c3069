/*
 * Saves good and broken records and checks what the record functions make of them. Most tests
 * write to storage directly, then read through the functions, which replace unusable values but
 * keep entries they don't know. Stored values outlast a single test, so the keys used here are
 * emptied before each one. The preferences are also remembered inside their module, which is why
 * their test loads it afresh.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { loadStored, saveStored } from '../../base/stored';
import {
  cupRecord,
  loadSetup,
  recordSportResult,
  saveCupRecord,
  saveSetup,
  sportsStats,
  unlockAthletes,
  unlockedAthletes,
} from './records';

// Node has no browser storage: it refuses all writes, as a full one does, and what was written is kept for the run.
beforeEach(() => {
  for (const key of ['prefs', 'stats', 'unlocked', 'cup.tennis', 'setup2.volley']) saveStored(`sports.${key}`, null);
});

/** As the next visit finds them. */
async function prefsAnew(): Promise<typeof import('./records')> {
  // The modules are loaded anew, so the remembered preferences are gone. The new storage module
  // doesn't have what the old one kept in memory, so the preferences are carried over by hand.
  vi.resetModules();
  const { saveStored: save } = await import('../../base/stored');
  save('sports.prefs', loadStored('sports.prefs', {}));
  return import('./records');
}

test('choices are kept; what no choice can be is the usual', async () => {
  // The name has 27 letters after its blanks are trimmed and is cut to 16. Values of the wrong
  // type or outside the list fall back to the defaults, one by one: 'slow' stays although 'god'
  // doesn't.
  saveStored('sports.prefs', {
    name: `  ${'Bia'.repeat(9)}`,
    name2: 7,
    level: 'god',
    ball: 'slow',
    shake: 'no',
    extra: 1,
  });
  const { ballSpeedFactor, setSportsPref, sportsPrefs } = await prefsAnew();
  expect(sportsPrefs()).toEqual({
    ...{ name: 'BiaBiaBiaBiaBiaB', name2: '', level: 'medium', ball: 'slow' },
    ...{ autoHit: true, marker: true, shake: true, extra: 1 },
  });
  expect(ballSpeedFactor()).toBe(0.8);
  setSportsPref('name2', ' Téo ');
  setSportsPref('marker', false);
  expect(sportsPrefs()).toMatchObject({ name2: 'Téo', marker: false, ball: 'slow' });
});

test('results are counted in their sport, over what another tab has counted meanwhile', () => {
  recordSportResult('tennis', 'win', 12);
  recordSportResult('tennis', 'loss', 5);
  const { tennis } = sportsStats();
  expect(tennis).toEqual({ played: 2, wins: 1, losses: 1, best: 12 });
  // Stands for the other tab's writing. The next result is added to what is stored now, so 3
  // played becomes 4. An outcome of 'played' changes neither wins nor losses, and the unknown
  // sport passes through untouched.
  saveStored('sports.stats', { tennis: { ...tennis, played: 3, wins: 2 }, soccer: { played: 1, wins: 1 }, curling: 4 });
  recordSportResult('tennis', 'played');
  expect(sportsStats()).toMatchObject({
    tennis: { played: 4, wins: 2, losses: 1, best: 12 },
    soccer: { played: 1, wins: 1, losses: 0, best: 0 },
    curling: 4,
  });
});

test.each([[null], ['volei'], [[3]], [{ tennis: 'many', volley: { played: -2, wins: '4', best: 2.7 } }]])(
  'results that say %j count as none',
  stored => {
    // Counts given as text or below zero become 0, and so does a whole record of the wrong shape.
    saveStored('sports.stats', stored);
    const { tennis, volley } = sportsStats();
    expect([tennis, volley.played, volley.wins]).toEqual([{ played: 0, wins: 0, losses: 0, best: 0 }, 0, 0]);
  },
);

test('a cup that has lost rivals still has a next one', () => {
  saveCupRecord('tennis', { beaten: 4, titles: 2, char: '', partner: '' });
  // The count stops one short of the number of rivals, so there is one left to meet: 4 of 5 stays
  // 4, 4 of 3 becomes 2, and a cup without rivals gives 0.
  expect([cupRecord('tennis', 5).beaten, cupRecord('tennis', 3).beaten, cupRecord('tennis', 0).beaten]).toEqual([
    4, 2, 0,
  ]);
  saveStored('sports.cup.tennis', { beaten: 'all', titles: -1, char: 3 });
  expect(cupRecord('tennis', 5)).toEqual({ beaten: 0, titles: 0, char: '', partner: '' });
});

test('athletes are won once, and stay in their order', () => {
  unlockAthletes(['gato', 'pato']);
  unlockAthletes(['pato', 'rã', 'gato']);
  expect(unlockedAthletes()).toEqual(['gato', 'pato', 'rã']);
  // Anything but a list counts as no athletes at all, while a list only loses the entries that
  // aren't text.
  saveStored('sports.unlocked', { gato: true });
  expect(unlockedAthletes()).toEqual([]);
  saveStored('sports.unlocked', ['gato', 5, null]);
  expect(unlockedAthletes()).toEqual(['gato']);
});

test('a setup comes back as far as the sport still offers it', () => {
  const all = ['rato', 'pato', 'gato_capataz'];
  // Only two athletes are free, so the third place keeps its built-in id, 'castor'.
  const usual = loadSetup('volley', ['rato', 'pato'], all);
  expect(usual).toEqual({
    ...{ mode: 'quick', size: 2, points: 11, sets: 1, view: 'side' },
    team1: ['rato', 'pato', 'castor'],
    team2: ['gato_vira_lata', 'gato_preto', 'gato_capataz'],
  });
  const own = { ...usual, mode: 'coop', size: 1, points: 21, sets: 3, view: 'back' } as const;
  saveSetup('volley', own);
  // The saved team comes back although only 'rato' is free now: stored ids aren't checked against
  // the free ones.
  expect(loadSetup('volley', ['rato'], all)).toEqual(own);
  saveStored('sports.setup2.volley', {
    mode: 'solo',
    size: 9,
    points: '21',
    sets: 0,
    view: 3,
    team1: ['pato', 4],
    team2: 'all',
  });
  // Each place is mended by itself: 'pato' is kept in the first, the 4 in the second gives way to
  // the usual 'pato', and the missing third to 'castor'. A team that is no list is replaced whole.
  expect(loadSetup('volley', ['rato', 'pato'], all)).toEqual({ ...usual, team1: ['pato', 'pato', 'castor'] });
});
