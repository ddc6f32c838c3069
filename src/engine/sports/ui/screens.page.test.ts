/*
 * Runs the sports screens in a real browser page, with a `TestHost` in place of the engine, and
 * looks at what a player would see. `beforeEach` sets up the texts, the storage and the host, a
 * test then calls `open` to make the shared `game`, and `afterEach` disposes of it, so each test
 * has to open one. The layout test shows the screens at phone sizes and in five languages, and
 * collects the faults that `faultsOf` measures. The other tests press buttons or set the score
 * themselves, and check where that leads.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { addTexts, setLanguage } from '../../base/language';
import { queueRestart } from '../../gamekit/restart';
import { TestHost } from '../../gamekit/testHost';
import { GameUi } from '../../ui/gameUi';
import { sportsCatalog } from '../data/catalog';
import { cupRecord, type MatchMode, saveCupRecord, setSportsPref, unlockAthletes } from '../data/records';
import type { SportId } from '../data/sportsTable';
import { restartKind, SportsHubGame } from '../hub/sportsHub';
import { sportsTexts } from '../texts';
import '../../../style.css';
import './styles.css';

// The athletes and cups that players meet, whichever game the tests are run for.
vi.mock('../data/catalog', async () => {
  // Imported inside the factory, because `vi.mock` is hoisted above the imports of the file. An
  // unknown id gives the first athlete.
  const { default: catalog } = await import('../../../../games/farol/design/sports.json');
  const athleteChar = (id: string) => catalog.chars.find(char => char.id === id) ?? catalog.chars[0];
  return { sportsCatalog: catalog, athleteChar };
});

const languages = ['pt', 'en', 'es', 'fr', 'zh'];
const container = document.createElement('div');
let ui: GameUi;
let host: TestHost;
let game: SportsHubGame;

beforeEach(async () => {
  const { strings } = await import('../../../../games/farol/design/sportsStrings.json');
  addTexts(sportsTexts);
  // Each row has to keep this order of languages, with the Portuguese text first, as it is also
  // the key in the file.
  addTexts(Object.entries(strings).map(([pt, { en, es, fr, zh }]) => [pt, en, es, fr, zh]));
  localStorage.clear();
  setLanguage('pt');
  setSportsPref('name', '');
  setSportsPref('name2', '');
  document.body.append(container);
  // Fills the window, so that the sizes given to `page.viewport` are the sizes the screens are
  // laid out in.
  container.style.cssText = 'position: fixed; inset: 0';
  ui = new GameUi(container);
  host = new TestHost({ uiEl: ui.el });
  // Only their sizes matter here.
  for (const { sheet } of sportsCatalog.chars) host.hooks.pictures.urls[sheet] = 'data:,';
});

afterEach(() => {
  game.dispose();
  host.remove();
  container.replaceChildren();
  document.documentElement.classList.remove('touch-device');
});

function open(sport: SportId | 'hub'): void {
  game = new SportsHubGame(
    {
      ...{ sport, courtX: 0, courtZ: 0, groundY: 0.5, athleteHeight: 1.6, elevation: 30 },
      ...{ idleSpin: 0, ambience: '', ambienceVolume: 0 },
    },
    host.hooks,
  );
  game.begin();
}

/**
 * Throws when the button is missing, so a test stops at the step that failed.
 */
function press(selector: string): void {
  const button = ui.el.querySelector<HTMLElement>(selector);
  if (!button) throw new Error(`nothing to press: ${selector}`);
  button.click();
}

/** A match that has just ended. */
function end(mode: MatchMode, winner: 0 | 1): void {
  // The match is started in the usual way and then declared over without being played. The opening
  // cards are taken away by hand, because they would go only after some time of play.
  if (mode === 'cup') game.startCup();
  else game.startMatch(mode);
  for (const card of ui.el.querySelectorAll('.sp-vs')) card.remove();
  // Three sets fill the table with several rows, two-digit numbers among them.
  game.score.setLog.push([11, 7], [9, 11], [13, 15]);
  game.phase = 'over';
  game.showResult(winner, winner === 0 ? 'Zeferino & Sardinha agora jogam com você!' : '');
}

/** What moves for a while has arrived. */
function settle(): void {
  for (const animation of document.getAnimations()) {
    // `finish` throws for an animation without an end, so endless ones are left running.
    if (animation.effect?.getComputedTiming().endTime !== Number.POSITIVE_INFINITY) animation.finish();
  }
}

/**
 * The nearest of these around a text is the box the text has to stay in.
 */
const boxes =
  'button, li, td, th, header, .sp-info, .kit-card, .sp-team, .sp-mid, .sp-vs-side, .sp-words > *, .bg-banner';

interface Shown {
  readonly text: string;
  readonly box: DOMRect;
}

/** What a player would complain of. Signs may stand close to each other, words not. */
function faultsOf(root: Element): string[] {
  const faults: string[] = [];
  const shown: Shown[] = [];
  const nodes = document.createTreeWalker(root, NodeFilter.SHOW_TEXT);
  for (let node = nodes.nextNode(); node; node = nodes.nextNode()) {
    const text = node.textContent?.trim() ?? '';
    const parent = node.parentElement;
    // Texts without a letter, a digit, a star or a lock are passed over, and so is what can't be
    // seen.
    if (!/[\p{L}\p{N}★🔒]/u.test(text) || !parent?.checkVisibility()) continue;
    // Text that is cut off with an ellipsis is meant to be wider than its box.
    if (getComputedStyle(parent).textOverflow === 'ellipsis') continue;
    // A range measures the text itself; the element around it may be much wider and would hide or
    // invent overlaps.
    const range = document.createRange();
    range.selectNodeContents(node);
    const box = range.getBoundingClientRect();
    const around = parent.closest(boxes)?.getBoundingClientRect();
    if (around && leaves(box, around)) faults.push(`"${text}" leaves its box`);
    if (box.left < -1 || box.right > innerWidth + 1) faults.push(`"${text}" leaves the window`);
    // Looked up before the text joins the list, or it would be found lying over itself.
    const over = shown.find(other => overlap(other.box, box));
    // What stays in sight passes over the rest of a card.
    if (parent.closest('.sp-go')) continue;
    if (over) faults.push(`"${text}" lies over "${over.text}"`);
    shown.push({ text, box });
  }
  for (const button of root.querySelectorAll('button')) {
    const { bottom, height, left, right, top, width } = button.getBoundingClientRect();
    const name = button.dataset.a ?? button.textContent;
    if (!button.checkVisibility()) continue;
    // The least size is 34 by 40 pixels. Sideways a button has to be wholly inside the window.
    if (width < 34 || height < 40 || left < 0 || right > innerWidth) faults.push(`${name} is out of a finger's reach`);
    // Other buttons may be scrolled to, but the main one has to be in sight at once, from top to
    // bottom.
    if (button.matches('.primary') && (top < 0 || bottom > innerHeight)) faults.push(`${name} has to be looked for`);
  }
  return faults;
}

/** Of what each athlete says of himself. */
function infoFaults(): string[] {
  // Hovering each athlete makes the pick screen write his description, which is then measured. The
  // event has to bubble, since the listener is on the card. Screens without that part have no
  // faults here.
  const info = ui.el.querySelector('.sp-info');
  if (!info) return [];
  return [...ui.el.querySelectorAll('.sp-char')].flatMap(char => {
    char.dispatchEvent(new PointerEvent('pointerover', { bubbles: true }));
    return faultsOf(info);
  });
}

function leaves(inner: DOMRect, outer: DOMRect): boolean {
  // Some pixels are allowed, more of them upwards and downwards: a text may begin 1 pixel left of
  // its box and 4 above it.
  const [aside, above] = [1, 4];
  return (
    inner.left < outer.left - aside ||
    inner.right > outer.right + aside ||
    inner.top < outer.top - above ||
    inner.bottom > outer.bottom + above
  );
}

function overlap(a: DOMRect, b: DOMRect): boolean {
  // A negative width means that the boxes lie apart. They count as overlapping when they share
  // more than 2 pixels across and more than 4 down.
  const width = Math.min(a.right, b.right) - Math.max(a.left, b.left);
  return width > 2 && Math.min(a.bottom, b.bottom) - Math.max(a.top, b.top) > 4;
}

/** By their names; each opens the screen. */
const screens: Readonly<Record<string, () => void>> = {
  home: () => game.showHome(),
  cup: () => game.showCup(),
  'quick match': () => game.showPick('quick'),
  'two players': () => game.showPick('2p'),
  'a match': () => game.startMatch('quick'),
  'a lost cup match': () => end('cup', 1),
  'a won cup match': () => end('cup', 0),
  'a duel': () => end('2p', 1),
};

/**
 * Two phones, each held upright and sideways.
 */
const phones = [
  [390, 844],
  [360, 640],
  [844, 390],
  [667, 375],
] as const;

test.each<SportId | 'hub'>(['hub', 'volley', 'tennis', 'bowling', 'soccer'])(
  'every text of %s has its room on phones, in all languages, and all buttons are in reach',
  async sport => {
    host.device = 'touch';
    document.documentElement.classList.add('touch-device');
    setSportsPref('name', 'Maria Guilhermin');
    unlockAthletes(sportsCatalog.chars.map(({ id }) => id));
    open(sport);
    const found: string[] = [];
    for (const [width, height] of phones) {
      await page.viewport(width, height);
      // The new size may arrive a little later, and measuring before that would judge the old
      // layout.
      await vi.waitFor(() => expect(innerWidth).toBe(width));
      window.dispatchEvent(new Event('resize'));
      // The hub has one screen of its own; a sport goes through all eight, which makes 4 × 5 × 8 =
      // 160 layouts.
      for (const [name, show] of sport === 'hub'
        ? [['sports', () => game.showHub()] as const]
        : Object.entries(screens)) {
        for (const language of languages) {
          setLanguage(language);
          show();
          // A moment of play lets the game draw itself. Fonts and animations have to be done
          // before measuring, since both change where the text lies.
          host.play(game, 0.02);
          await document.fonts.ready;
          settle();
          const parts = [game.overlay ?? game.hud, ...ui.el.querySelectorAll('.sp-vs')];
          // Faults are gathered over all sizes and languages, so one failing run lists them
          // together.
          found.push(
            ...[...parts.flatMap(faultsOf), ...infoFaults()].map(
              fault => `${width}×${height} ${language} ${name}: ${fault}`,
            ),
          );
        }
      }
    }
    expect(found).toEqual([]);
  },
);

test('from a result the way leads on, and a lost cup match waits to be tried again', async () => {
  open('volley');
  const next = (): string | null | undefined => ui.el.querySelector('.sp-rival.next b')?.textContent;
  // One rival is beaten, so the second, `rivals[1]`, is next, and has to stay next after the lost
  // match.
  saveCupRecord('volley', { ...cupRecord('volley', 5), beaten: 1 });
  end('cup', 1);
  expect(ui.el.querySelector('.sp-go .primary')?.textContent).toContain('Tentar de novo');
  press('.sp-go .primary');
  await vi.waitFor(() => expect(next()).toBe(sportsCatalog.cups.volley.rivals[1]?.name));
  // `sp-rival ` has nine characters; what follows is the state of each rival.
  expect([...ui.el.querySelectorAll('.sp-rival')].map(({ className }) => className.slice(9))).toEqual([
    'done',
    'next',
    ...['lock', 'lock', 'lock'],
  ]);

  end('quick', 0);
  press('[data-a=again]');
  await vi.waitFor(() => expect(game.phase).toBe('play'));
  // `end` has removed the earlier opening card, so the one found belongs to the new match.
  expect(ui.el.querySelectorAll('.sp-vs')).toHaveLength(1);

  end('2p', 0);
  press('[data-a=pick]');
  // In a duel both sides are played by people, and no place is marked as a rival's.
  expect(ui.el.querySelectorAll('.sp-slot.rival')).toHaveLength(0);
  end('quick', 1);
  press('[data-a=home]');
  expect([game.phase, ui.el.querySelectorAll('.kit-overlay.sp-home').length]).toEqual(['setup', 1]);
});

test('a restart of the page of all sports starts no match in the sport that is opened next', () => {
  // The restart is queued before the hub opens. The hub has to use it up, or the volley match
  // would begin by itself.
  queueRestart(restartKind);
  open('hub');
  game.dispose();
  open('volley');
  expect(game.phase).toBe('setup');
});

test('who is locked plays for rivals only', () => {
  open('volley');
  game.showPick('quick');
  const locked = ui.el.querySelector<HTMLElement>('.sp-char.lock')?.dataset.id ?? '';
  const { team1, team2 } = game.set;
  press(`[data-id=${locked}]`);
  // Refused for the own team, with one toast that says how to free him.
  expect([team1.includes(locked), host.toasts.length]).toEqual([false, 1]);
  press('.sp-slot.rival');
  press(`[data-id=${locked}]`);
  // The rival takes him, and the number of toasts stays at 1.
  expect([team2[0], host.toasts.length]).toEqual([locked, 1]);
});

test('names that players type are shown as they are', () => {
  // Both names hold markup, and the first also an entity: read as HTML they would come out
  // changed, so `textContent` has to equal what was typed.
  const names = ['<img src=x>&amp;', '"<b>Bia</b>'] as const;
  open('tennis');
  setSportsPref('name', names[0]);
  setSportsPref('name2', names[1]);
  const shown = (selector: string): (string | null)[] =>
    [...ui.el.querySelectorAll(selector)].map(({ textContent }) => textContent);
  game.startMatch('2p');
  expect([shown('.sp-vs-side b'), shown('.sp-team b')]).toEqual([names, names]);
  game.score.tp = [4, 3];
  game.renderHud();
  expect(shown('.sp-mid')[0]).toContain(names[0]);
  end('2p', 0);
  expect([shown('h2')[0], shown('.sp-table th').slice(1, 3)]).toEqual([`${names[0]} venceu!`, names]);
  // Had a name been parsed as markup, its image would be found here.
  expect(ui.el.querySelectorAll('img[src=x]')).toHaveLength(0);
});

test('the score is written anew only when it has changed, and the new digit jumps', () => {
  open('volley');
  game.startMatch('quick');
  host.play(game, 0.1);
  const [left, right] = ui.el.querySelectorAll('.sp-team');
  host.play(game, 0.5);
  expect([...ui.el.querySelectorAll('.sp-team')]).toEqual([left, right]);
  // Only the second side gets a point, so only its digit may carry the class `new`.
  game.score.score[1] = 1;
  game.renderHud();
  expect([...ui.el.querySelectorAll('.sp-count')].map(({ className }) => className)).toEqual([
    'sp-count',
    'sp-count new',
  ]);
});
