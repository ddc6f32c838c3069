/*
 * Checks the menu screens as HTML strings, with no page: the tests set a configuration, build a
 * screen through `markup` and pick actions, labels or numbers out of the result with patterns. The
 * configuration is one live record that the screens read while they build, so it must be applied
 * before the markup is made. Since it outlasts a test, it is put back before each one.
 */
import { beforeEach, expect, test } from 'vitest';
import { setLanguage } from '../base/language';
import { buildScreen, buttonRow, cornerButton, type ScreenContent } from './screens';
import { applyScreensConfig, screensConfig } from './screensConfig';

/**
 * Taken before a test applies anything: `applyScreensConfig` writes into `screensConfig` itself,
 * so a mere reference would change with it.
 */
const shipped = structuredClone(screensConfig);
const stats = { time: '1:23', crystals: '1/1', hits: '2', falls: '0', stars: '', percent: '75%' };
const saveInfo = {
  levelsDone: 1,
  levelsTotal: 9,
  stars: 2,
  hasStars: false,
  achievements: 3,
  achievementsTotal: 5,
  empty: false,
};
const content: ScreenContent = {
  hasProgress: false,
  isVisit: false,
  listedIn: '',
  hasRow: false,
  levelList: [],
  achievementList: [],
  completeInfo: { next: 'level', finished: false, stats },
  saveInfo,
  resetArmed: false,
  capturing: undefined,
};

beforeEach(() => {
  setLanguage('pt');
  // Only sections present in the record are replaced, so `custom` must be given as an empty one to
  // drop the screens of the test before.
  applyScreensConfig({ ...shipped, custom: {} });
});

/** All that the screen shows, with its row of buttons. */
function markup(screen: string, told: Partial<ScreenContent> = {}): string {
  const spec = buildScreen(screen, { ...content, ...told });
  return spec.html + buttonRow(screen, spec) + (screen === 'title' ? cornerButton() : '');
}

/**
 * The first group of each match, in page order. The pattern needs the `g` flag, or `matchAll`
 * throws.
 */
function found(pattern: RegExp, html: string): (string | undefined)[] {
  return [...html.matchAll(pattern)].map(match => match[1]);
}

const soon = ['community-soon', 'editor-soon'];
const leave = { label: 'Sair', action: 'screen', target: 'fim' };

// An empty configuration keeps the game's own, while `title: {}` empties that section and brings
// back the built-in row. An empty `buttons` list counts as configured: it clears the title's row
// and its corner button, but a custom screen still gets `back`. `constructor` is a name that plain
// objects inherit, which must not pass for a screen.
test.each<[string, Readonly<Record<string, unknown>>, string[]]>([
  ['title', {}, ['play', 'levels', 'controls']],
  ['title', { title: {} }, ['play', 'levels', 'achievements', ...soon, 'controls']],
  ['title', { title: { hideComingSoon: true } }, ['play', 'levels', 'achievements', 'controls']],
  ['title', { title: { hideComingSoon: true, editorEnabled: true, buttons: [] } }, []],
  ['pause', {}, ['resume', 'retry', 'controls', 'menu']],
  ['gameover', {}, ['retry', 'menu']],
  ['complete', {}, ['next', 'retry', 'menu']],
  ['custom:a', { custom: { a: { title: 'A', buttons: [] } } }, ['back']],
  ['custom:a', { custom: { a: { buttons: [leave] } } }, ['screen:fim']],
  ['custom:constructor', {}, ['back']],
  ['constructor', {}, ['back']],
])('the buttons of %s with %j', (screen, config, actions) => {
  applyScreensConfig(config);
  expect(found(/data-action="([^"]*)"/g, markup(screen))).toEqual(actions);
});

test('behind a door, the way back to the hub is called so where the game has a name for it', () => {
  applyScreensConfig({ pause: { menu: 'Menu', leave: 'À vila' }, complete: { next: 'Próxima' } });
  const labels = (screen: string, isVisit: boolean): string => markup(screen, { isVisit }).replace(/<.*?>/gs, ' ');
  expect([labels('pause', false), labels('pause', true)]).toEqual([
    expect.stringMatching(/Menu\s*$/),
    expect.stringMatching(/À vila\s*$/),
  ]);
  // The card goes by `completeInfo.next`, here `level`, and not by `isVisit`, so its label stays.
  expect(labels('complete', true)).toContain('Próxima');
});

test('what is not there yet says so', () => {
  applyScreensConfig({ title: { comingSoon: 'Em breve', communitySoonInfo: 'Amanhã', editorSoonInfo: 'Depois' } });
  // The row alone, because the language row and the corner button have `title` attributes too.
  expect(found(/title="(.*?)"/g, buttonRow('title', buildScreen('title', content)))).toEqual(['Amanhã', 'Depois']);
  expect(found(/soon-tag">(.*?)</g, markup('title'))).toEqual(['Em breve', 'Em breve']);
});

test('the card shows the numbers that have a label, and of stars and percentage what there is', () => {
  applyScreensConfig({ complete: { statTime: 'Tempo', statFalls: 'Quedas' } });
  // Crystals and hits have values but no label, and stars have no value; the percentage needs no
  // label.
  expect(found(/<dd>(.*?)</g, markup('complete'))).toEqual(['1:23', '0', '75%']);
  applyScreensConfig({ complete: {} });
  const completeInfo = { finished: true, stats: { ...stats, stars: '2/3' } };
  expect(found(/<dd>(.*?)</g, markup('complete', { completeInfo }))).toEqual(['2/3', '75%']);
  applyScreensConfig(shipped);
  const plain = { finished: false, stats: { ...stats, crystals: '', percent: '' } };
  // An empty value leaves its row out, even under a label.
  expect(found(/<dd>(.*?)</g, markup('complete', { completeInfo: plain }))).not.toContain('');
});

test('a game module names its own numbers on the card', () => {
  applyScreensConfig({ complete: { statTime: 'Tempo', statFalls: 'Quedas' } });
  const labels = { time: 'Pontos', hits: 'Cascata' };
  const completeInfo = { finished: false, stats: { ...stats, labels } };
  // Each match runs from the label to the value, as in `Pontos</dt><dd>1:23`; the next step turns
  // the tags between into one space.
  const rows = found(/<dt.*?>(.*?<dd>.*?)</g, markup('complete', { completeInfo }));
  expect(rows.map(row => row?.replace(/<.*>/, ' '))).toEqual(['Pontos 1:23', 'Cascata 2', 'Quedas 0', ' 75%']);
});

test('the settings list the actions that have a label, and what is saved', () => {
  applyScreensConfig({ controls: { ...shipped.controls, a_jump: 'Pular', a_dash: undefined } });
  expect(found(/data-field="a_\w+">(.*?)</g, markup('controls'))).toEqual([
    'Pular',
    'dash',
    'Pausa',
    'Som liga/desliga',
  ]);
  // `hasStars` is false, so the 2 stars get no row between levels and achievements.
  expect(found(/<dd>(.*?)</g, markup('controls'))).toEqual(['', '1/9', '3/5']);
  const nothingSaved = markup('controls', { saveInfo: { ...saveInfo, empty: true } });
  expect(nothingSaved).toContain('Nada salvo ainda.');
  expect(nothingSaved).not.toContain('data-action="reset"');
  const capturing = { device: 'pad', action: 'jump' } as const;
  expect(found(/capturing">(.*?)</g, markup('controls', { capturing }))).toEqual(['aperte um botão…']);
});

test('a secret achievement tells nothing, and every text stays text', () => {
  // Unescaped, this would close an attribute and open an image element.
  const name = '"><img src=x onerror=alert(1)>';
  const button = { label: name, action: name, target: name, icon: name };
  const view = { name, description: 'Segredo', icon: name, hidden: true };
  const achievementList = [
    { ...view, unlocked: false },
    { ...view, unlocked: true },
  ];
  const level = { index: 0, name, region: name, locked: false, done: true, percent: 5, stars: 4, starsTotal: 3 };
  applyScreensConfig({
    gameover: { title: name, subtitle: name, image: name, imageRotate: name, buttons: [button] },
    custom: { [name]: { title: name, text: name, image: name } },
  });
  const screens = [
    markup('achievements', { achievementList }),
    markup('levels', { levelList: [level] }),
    ...['gameover', `custom:${name}`, `custom:${name}?`].map(screen => markup(screen)),
  ];
  // The name is no picture's key, so an `<img` could come only from text read as markup.
  expect(screens.filter(html => html.includes('<img'))).toEqual([]);
  // The locked card gives `???` and no description; the unlocked one shows it although `hidden` is
  // still set.
  expect(found(/(\?\?\?|Segredo)/g, screens[0] ?? '')).toEqual(['???', 'Segredo']);
});

test('a new configuration replaces whole sections, in the shape that the screens read', () => {
  const { title } = screensConfig;
  applyScreensConfig({
    pause: { title: 'Descanso', overlay: 7, layout: { heading: { x: 1, y: '2' } } },
    title: 'none',
  });
  // A section that is not a record is passed over, so the very same object stays.
  expect(screensConfig.title).toBe(title);
  // The number given for `overlay` and the missing `resume` both become empty text; nothing of the
  // former section is merged in.
  expect(screensConfig.pause).toMatchObject({ title: 'Descanso', overlay: '', resume: '' });
  expect(screensConfig.pause.layout.heading).toEqual({ x: 1 });
});
