/*
 * Drives the game's whole interface in a real browser page and checks what a player would see,
 * press and hear. Each test gets a fresh interface in `shown`: the helpers change the game's
 * fields or send pointer events, and `watch` runs frames so that the screens take notice. Casting
 * and drinking are replaced by mocks, so a press is judged by the call it makes and not by its
 * effect on the fight. Sizes matter, too: several tests change the viewport and measure real
 * boxes, which is why the style sheets are loaded here.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { addTexts, setLanguage } from '../../base/language';
import { castSkill } from '../play/combat/castSkill';
import { drinkPotion } from '../play/loot/consumables';
import { RpgUnit } from '../play/unit';
import { screenTexts } from './screens/texts';
import { openTestUi, type TestUi } from './testUi';
import { hudTexts } from './texts';
import { windowTexts } from './windows/texts';
import '../../../style.css';
import '../../gamekit/gameLook.css';
import '../../gamekit/pad.css';
import './shell.css';
import './hud/hud.css';
import './hud/thumbs.css';
import './phone.css';

// Vitest lifts these mocks above the imports, so the helper is imported inside the factory; a name
// from a usual import might not be ready yet.
vi.mock('../data/design', async whole => (await import('../data/testDesign')).withDesign(whole));
// All other exports stay real; only the cast itself is replaced, so that its arguments can be read
// and no blow changes the game.
vi.mock('../play/combat/castSkill', async whole => ({ ...(await whole<object>()), castSkill: vi.fn() }));
vi.mock('../play/loot/consumables', async whole => ({ ...(await whole<object>()), drinkPotion: vi.fn() }));
// What it holds is somebody else's.
vi.mock('./windows/character', () => ({
  // A fixed title and body are enough for tests that open, drag and close the window; 'Farelo' is
  // also what the pad test looks for.
  renderChar: ({ leftEl, panel }: { leftEl: HTMLElement; panel: (...parts: unknown[]) => void }) =>
    panel(leftEl, 'Farelo', '<p>12</p>'),
}));

/**
 * Replaced before each test, so the helpers below read it when they are called and must not keep
 * parts of it from one test to the next.
 */
let shown: TestUi;

beforeEach(async () => {
  await page.viewport(1280, 720);
  // Places of dragged windows are kept in the storage, so it is emptied before the interface
  // opens; otherwise one test's drag would move another's window.
  localStorage.clear();
  shown = openTestUi();
});

afterEach(() => {
  shown.close();
  // The mocked modules are shared by all tests here, and calls left over would spoil the counts of
  // the next one.
  vi.clearAllMocks();
});

/** Lets the screens see the game for a while. */
function watch(seconds = 1 / 60): void {
  // Without an argument it is exactly one frame; `watch(0.1)` is about six. No real time passes,
  // only the `dt` that is handed over.
  for (let t = 0; t < seconds; t += 1 / 60) shown.ui.frame(1 / 60, true);
}

/** Presses, moves and lets go at places of the page. */
function point(el: HTMLElement, type: string, [clientX, clientY] = [0, 0], pointerId = 1, button = 0): void {
  // The events bubble, so listeners on elements further out hear them as well. Different values of
  // `pointerId` stand for different fingers.
  el.dispatchEvent(new PointerEvent(type, { clientX, clientY, pointerId, button, bubbles: true, cancelable: true }));
}

function addEnemy(x: number, z: number, fields: Partial<RpgUnit> = {}): RpgUnit {
  const unit = new RpgUnit('mob', 1, { sheet: '', h: 1 });
  // `fields` comes last and so wins over the defaults: half its life, level 3. The very unit that
  // is returned lies in the game's list, so a test can go on changing it.
  shown.game.units.push(Object.assign(unit, { x, z, maxHp: 100, hp: 50, name: 'Gato Vira-Lata', lvl: 3 }, fields));
  return unit;
}

test('the orbs say what is left, blink and beat when that is little, and tell of poison', () => {
  const { game, host, text, ui } = shown;
  const { loop } = host.hooks;
  const orbs = (): string[] => [text('.rpg-orb.hp'), text('.rpg-orb.res')];
  // Life is shown rounded up and the resource rounded down: 0.4 still reads as 1, for the hero
  // isn't dead, and 99.9 reads as 99, for it isn't full.
  Object.assign(game, { hp: 0.4, res: 99.9 });
  Object.assign(game.stats, { maxHp: 100, maxRes: 100 });
  watch();
  expect(orbs()).toEqual(['1/100', '99/100']);
  expect(shown.find('.rpg-orb.hp').className).toContain('low');
  expect(loop).toHaveBeenLastCalledWith('rpg-heart', 'rpg_heartbeat', expect.anything());
  // Behind a menu nothing beats.
  ui.frame(1 / 60, false);
  // Called with the name alone, without a sound, the loop falls silent.
  expect(loop).toHaveBeenLastCalledWith('rpg-heart');

  game.hp = 60;
  const isSpoilt = (): boolean => shown.find('.rpg-orb.hp').classList.contains('spoilt');
  // None of these steps counts as spoilt: from 0.04 to 0 the healing simply runs out, from 0 to
  // 1.2 a new one begins, and to 1.1 it goes on.
  for (const left of [0.04, 0, 1.2, 1.1]) {
    game.potionHeal.t = left;
    watch();
    expect(isSpoilt()).toBe(false);
  }
  // Here 1.1 seconds of healing vanish at once, which is the case that must be told. The mark is
  // still there after 0.3 seconds and gone after 0.5.
  game.potionHeal.t = 0;
  watch(0.3);
  expect(isSpoilt()).toBe(true);
  watch(0.2);
  expect(isSpoilt()).toBe(false);
});

test('a pressed skill goes for the nearest enemy, again and again while it is held', () => {
  const { find, game, hero } = shown;
  const cast = vi.mocked(castSkill);
  const enemy = addEnemy(16, 15);
  addEnemy(10, 15);
  const blow = find('.rpg-slot.basic');
  point(blow, 'pointerdown');
  // The cast comes with the press itself, before any frame has run, and goes to the enemy at 16
  // rather than the one at 10.
  expect(cast.mock.calls).toEqual([[game, 'espadada', { x: 16, z: 15, unit: enemy }]]);
  // The mock starts no cooldown, so the held button casts again in the very next frame. Once the
  // cooldown is set to 0.4, the frames that follow add nothing, and the count stays at two.
  watch();
  game.cooldowns.espadada = 0.4;
  watch(0.1);
  expect(cast).toHaveBeenCalledTimes(2);
  point(blow, 'pointerup');
  // With the cooldown gone only the release can hold back a third cast.
  game.cooldowns.espadada = 0;
  watch();
  expect(cast).toHaveBeenCalledTimes(2);

  // One that isn't learnt says so once, and never gets to the right button.
  const whirl = find('.rpg-slot.s1');
  expect(whirl.className).toContain('locked');
  hero.x = 25;
  // Leaves only the first unit in the list, so the skill finds nobody to aim at and its target is
  // undefined.
  game.units.length = 1;
  point(whirl, 'pointerdown');
  watch(0.1);
  point(whirl, 'pointerup');
  // The first two calls belong to the blow above. One more, in spite of a button held for several
  // frames, shows that a skill not learnt isn't repeated.
  expect(cast.mock.calls.slice(2)).toEqual([[game, 'redemoinho', undefined]]);
  whirl.dispatchEvent(new MouseEvent('contextmenu', { bubbles: true }));
  expect(game.hero?.rmb).toBe('espadada');
  // One rank makes the same right click succeed that has just left 'espadada' in its place.
  if (game.hero) game.hero.ranks.redemoinho = 1;
  whirl.dispatchEvent(new MouseEvent('contextmenu', { bubbles: true }));
  expect(find('.rpg-slot.rmb').dataset.skill).toBe('redemoinho');
});

test('the bar above tells of the boss who is near, else of the chosen enemy', () => {
  const { game, text } = shown;
  const boss = addEnemy(20, 15, { boss: true, name: 'Lorde Sapo', lvl: 7 });
  const chosen = addEnemy(16, 15, { champion: true });
  // It stays set through all three rounds, so the bar has to judge by the boss's distance as well:
  // at 20 he is near enough, at 33 the chosen enemy takes his place, and once that one is dead the
  // bar is empty.
  Object.assign(game, { bossNear: boss });
  game.control.selected = chosen;
  const said: string[] = [];
  for (const [x, isDead] of [
    [20, false],
    [33, false],
    [33, true],
  ] as const) {
    boss.x = x;
    chosen.dead = isDead;
    watch();
    said.push(text('.rpg-boss'));
  }
  expect(said).toEqual(['Lorde Sapo · Nível 7', 'Campeão Gato Vira-Lata · Nível 3', '']);
});

test('a window is dragged by its header, stays within reach, and goes back by a double click', async () => {
  const { find, ui } = shown;
  ui.toggle('char');
  const el = find('.rpg-panel.left');
  const head = find('.rpg-panel.left header h2');
  // All stored values in one string, so the test needn't know under which key the places are kept.
  const stored = (): string => Object.values(localStorage).join();
  const place = (): number[] => [el.offsetLeft, el.offsetTop];
  const [left = 0, top = 0] = place();
  const drag = (x: number, y: number): void => {
    point(head, 'pointerdown', [100, 100]);
    point(head, 'pointermove', [100 + x, 100 + y]);
    point(head, 'pointerup', [100 + x, 100 + y]);
  };
  // A press that doesn't move is no drag and must store nothing.
  drag(0, 0);
  expect(stored()).toBe('');
  drag(200, 30);
  expect(place()).toEqual([left + 200, top + 30]);
  drag(5000, 5000);
  // In a page of 1280 by 720 the window's corner stops 80 pixels before the right edge and 40
  // before the lower one, so a part of its header can still be grasped.
  expect(place()).toEqual([1200, 680]);
  drag(-5000, -5000);
  expect(place()).toEqual([0, 0]);
  expect(stored()).toContain('"left":{"x":0,"y":0}');
  ui.closeTop();
  ui.toggle('char');
  // The window's content may come later than the call that opens it, so the test waits for text
  // before it measures.
  await vi.waitFor(() => expect(shown.text('.rpg-panel.left')).not.toBe(''));
  expect(place()).toEqual([0, 0]);
  find('.rpg-panel.left header h2').dispatchEvent(new MouseEvent('dblclick', { bubbles: true }));
  expect(place()).toEqual([left, top]);
  // The double click removes the stored place instead of storing the first one, so the window
  // follows the style sheet again.
  expect(stored()).toBe('{}');
  await page.viewport(600, 400);
  drag(100, 100);
  expect(place()[0]).toBe(24);
});

test('what lies on top is closed first, and nothing opens for who has fallen', () => {
  const { game, ui } = shown;
  const open = (): string[] => ['.rpg-bigmap', '.rpg-panel.left'].filter(part => shown.text(part) !== '');
  // False says that there was nothing to close.
  expect(ui.closeTop()).toBe(false);
  ui.toggle('char');
  ui.toggle('map');
  expect(open()).toEqual(['.rpg-bigmap', '.rpg-panel.left']);
  // The list is filled from left to right, so `open()` looks after the map has been closed.
  expect([ui.closeTop(), ...open()]).toEqual([true, '.rpg-panel.left']);
  shown.find('[data-a=close]').click();
  expect(open()).toEqual([]);
  ui.toggle('map');
  // Closing must still work for a fallen hero, or the map would stay over the picture; only
  // opening is refused, because `toggle` asks for the phase 'play'.
  game.phase = 'dead';
  expect([ui.closeTop(), ...open()]).toEqual([true]);
  ui.toggle('char');
  expect(open()).toEqual([]);
});

test('a press in a window is answered, though the game has news meanwhile', async () => {
  const { find, ui } = shown;
  ui.toggle('char');
  const close = find('[data-a=close]');
  point(close, 'pointerdown');
  // A refresh in the middle of a press would replace the button, and the release would find
  // another element than the press did. It therefore has to wait until the pointer is let go.
  ui.refresh();
  expect(close.isConnected).toBe(true);
  point(close, 'pointerup');
  await vi.waitFor(() => expect(close.isConnected).toBe(false));
});

test('banners wait for each other and for a free place, and names are only text', () => {
  vi.useFakeTimers();
  const { game, text, ui } = shown;
  const [zone] = game.design.zones;
  // Moves the faked clock on and then reads the banner, so the times in one list add up.
  const said = (ms: number): string => {
    vi.advanceTimersByTime(ms);
    return text('.rpg-banner');
  };
  if (zone) ui.zoneTitle(zone);
  expect(said(0)).toContain(zone?.name);
  ui.toggle('map');
  ui.banner('Nível 2!');
  ui.banner('Lorde Sapo <b>', 'derrotado');
  // Dropped for good, since two banners that must be read are waiting already. The first zone
  // title was still on its way and gave up its place to 'Nível 2!'.
  if (zone) ui.zoneTitle(zone);
  // Under the map the banners don't age, however long it stays open.
  expect(said(9000)).toBe('');
  ui.toggle('map');
  // The first gives way after 1300 ms because another waits. The second then has its full 3000 and
  // ends at 4300, so it is there at 2000 and gone at 6000. Its `<b>` is read as letters, not as
  // markup.
  expect([said(0), said(2000), said(4000)]).toEqual(['Nível 2!', 'Lorde Sapo <b>derrotado', '']);
  expect(document.querySelector('.rpg-banner')).toBeNull();
  vi.useRealTimers();
});

test.each([
  [390, 844],
  [360, 740],
])('at %i x %i a thumb closes all windows at once, and there is room for news above them', async (width, height) => {
  await page.viewport(width, height);
  const { find, host, text, ui } = shown;
  host.device = 'touch';
  watch();
  ui.openStash();
  // Toggled twice, the inventory ends as the stash had left it: open, below the other window.
  ui.toggle('inv');
  ui.toggle('inv');
  const panels = ['.rpg-panel.left', '.rpg-panel.right'];
  expect(panels.map(panel => text(panel) !== '')).toEqual([true, true]);
  const [upper, lower] = panels.map(panel => find(panel).getBoundingClientRect());
  // At least 80 pixels stay free at the top, and the two windows don't overlap.
  expect([(upper?.top ?? 0) >= 80, (upper?.bottom ?? 0) <= (lower?.top ?? 0)]).toEqual([true, true]);
  // Buttons that are in the page but not shown are left out, so exactly one may remain for both
  // windows, within the lowest 15 percent of the screen.
  const close = [...document.querySelectorAll<HTMLElement>('.rpg-panel button')].filter(
    el => el.textContent.includes('Fechar') && el.checkVisibility(),
  );
  expect(close).toHaveLength(1);
  expect(close[0]?.getBoundingClientRect().top).toBeGreaterThan(0.85 * height);
  close[0]?.click();
  expect(panels.map(text)).toEqual(['', '']);
});

test.each([
  // device, window, whether time should stand still
  ['keys', 'char', false],
  ['keys', 'map', false],
  ['touch', 'char', true],
  ['touch', 'inv', true],
  ['touch', 'map', true],
] as const)('with %s and %s open, the player reads: %s', (device, window, isReading) => {
  const { host, ui } = shown;
  host.device = device;
  expect(ui.isReading).toBe(false);
  ui.toggle(window);
  expect(ui.isReading).toBe(isReading);
  ui.closeTop();
  expect(ui.isReading).toBe(false);
  // The stash is tried on each device, since it counts as reading even with keys, where the
  // character window doesn't.
  ui.openStash();
  expect(ui.isReading).toBe(true);
});

test.each([
  [390, 844],
  [844, 390],
  [360, 640],
])('at %i x %i both thumbs reach all, and the hero is seen', async (width, height) => {
  await page.viewport(width, height);
  const { find, game, host, ui } = shown;
  host.device = 'touch';
  game.waypoints.push({ name: 'Vila Miolo', x: 15, z: 15 });
  game.control.selected = addEnemy(16, 15);
  ui.refresh();
  watch();
  const controls = [...find('.rpg-hud').querySelectorAll<HTMLElement>('button, .rpg-joy, .rpg-mini, .rpg-orb')]
    .filter(el => el.checkVisibility())
    .map(el => ({ el, box: el.getBoundingClientRect() }));
  // Guards the checks below, which would pass without a word if the controls were hidden or not
  // found.
  expect(controls.length).toBeGreaterThan(16);
  // The room around the hero: in a page of 390 by 844 it reaches from 155 to 235 across and from
  // 362 to 482 down.
  const middle = new DOMRect(width / 2 - 40, height / 2 - 60, 80, 120);
  controls.forEach(({ box, el }, i) => {
    const name = el.className;
    // The shorter side counts, so a long but flat button fails.
    expect(Math.min(box.width, box.height), name).toBeGreaterThanOrEqual(44);
    expect([box.left >= 0, box.top >= 0, box.right <= width, box.bottom <= height], name).toEqual(Array(4).fill(true));
    expect(isOver(box, middle), name).toBe(false);
    // Round ones may come as near as their corners.
    for (const other of controls.slice(i + 1)) {
      expect(isOver(box, other.box, 14), `${name} over ${other.el.className}`).toBe(false);
    }
  });

  const stick = find('.rpg-joy').getBoundingClientRect();
  const at = [stick.left + stick.width / 2, stick.top + stick.height / 2] as const;
  point(find('.rpg-joy'), 'pointerdown', [...at]);
  // Pulled far beyond its rim, the stick gives no more than 1, and up on the screen is positive.
  point(find('.rpg-joy'), 'pointermove', [at[0], at[1] - 300]);
  // A second finger, while the first still holds the stick: both must work at the same time.
  point(find('.rpg-slot.hp'), 'pointerdown', [0, 0], 2);
  watch();
  expect([game.control.stick, vi.mocked(drinkPotion).mock.calls]).toEqual([{ x: 0, y: 1 }, [[game, 'hp']]]);
  // The stick springs back though its finger was never lifted; otherwise the hero would go on
  // walking.
  ui.openHud();
  expect(game.control.stick).toEqual({ x: 0, y: 0 });
});

/** Whether two boxes share more than so many pixels both ways. */
function isOver(one: DOMRect, other: DOMRect, most = 0): boolean {
  // Negative when the boxes lie apart, which is never more than `most`. Boxes that share 20 pixels
  // across and 10 down give 10, so with 14 allowed they don't count as overlapping.
  const across = Math.min(one.right, other.right) - Math.max(one.left, other.left);
  const down = Math.min(one.bottom, other.bottom) - Math.max(one.top, other.top);
  return Math.min(across, down) > most;
}

test('all that is open speaks another language at once, and takes the focus from no menu', () => {
  const { find, game, host, text, ui } = shown;
  const npc = Object.assign(new RpgUnit('npc', 2, { sheet: 'rainha', h: 1.5 }), { npc: 'rainha', name: 'Rainha' });
  // Stands for the menu in which the language is chosen; the rewriting must leave the focus on it.
  const menu = document.createElement('button');
  for (const texts of [hudTexts, screenTexts, windowTexts]) addTexts(texts);
  host.hooks.uiEl.append(menu);
  const said = (open: () => void, selector: string): string[] => {
    open();
    menu.focus();
    // The screen is opened once and then only told of the new language, so the texts prove that it
    // rewrites itself in place.
    return ['en', 'pt'].map(language => {
      setLanguage(language);
      expect(document.activeElement).toBe(menu);
      return text(selector);
    });
  };
  const point = { name: 'Vila Miolo', x: 15, z: 15 };
  const pages = [
    { title: 'Um', text: '' },
    { title: 'Dois', text: '' },
  ];
  expect(said(() => ui.openDialog(npc), '.rpg-answers button:last-child span')).toEqual(['Bye', 'Tchau']);
  expect(said(() => ui.openWaypoints(point), '.left .rpg-hint')[0]).toMatch(/^Find/);
  expect(said(() => ui.toggle('map'), '.rpg-bigmap small')[0]).toMatch(/^Tab or Esc/);
  expect(said(() => ui.openStory(pages, vi.fn()), '.rpg-page .primary')).toEqual(['Continue ▸', 'Continuar ▸']);
  expect(said(() => ui.openDeath(), '.rpg-screen h2')).toEqual(['You fell', 'Você caiu']);
  game.phase = 'select';
  ui.openSelect();
  // A half-typed name has to outlive the rewriting of the form around it.
  Object.assign(find('.rpg-create input'), { value: 'Tico' });
  expect(said(() => {}, '.rpg-create h2')).toEqual(['New hero', 'Novo herói']);
  expect(find('.rpg-create input')).toHaveProperty('value', 'Tico');
});

test('windows and map come back into a page that has become smaller', async () => {
  const { find, ui } = shown;
  ui.toggle('char');
  const head = find('.rpg-panel.left header h2');
  point(head, 'pointerdown', [100, 100]);
  point(head, 'pointermove', [1100, 100]);
  point(head, 'pointerup', [1100, 100]);
  ui.toggle('map');
  await page.viewport(800, 560);
  const right = (selector: string): number => find(selector).getBoundingClientRect().right;
  // The stored drag is too far right for 800 pixels, so the window is drawn back to 80 before the
  // edge, the same margin as in a drag.
  await vi.waitFor(() => expect(find('.rpg-panel.left').offsetLeft).toBe(720));
  expect(right('.rpg-bigmap canvas')).toBeLessThanOrEqual(800);
});

test('a pad opens the hero’s windows, and turns from one to the next', () => {
  const { game, host, text, ui } = shown;
  // The pad's steering calls the game's own `ui`, which is a mock here. These two lines lead it
  // back to the real screens, or no press would open anything.
  vi.mocked(game.ui.closeTop).mockImplementation(() => ui.closeTop());
  vi.mocked(game.ui.toggle).mockImplementation(what => ui.toggle(what));
  host.device = 'pad';
  const press = (code: string): string[] => {
    // A code counts as pressed for a single frame, so each call is one separate press.
    host.hits.clear();
    host.hits.add(code);
    watch();
    host.hits.clear();
    return ['.rpg-panel.left', '.rpg-panel.right', '.rpg-bigmap'].filter(open => text(open) !== '');
  };
  // With no window open this button opens none; it only turns to the next once there is one.
  expect(press('Pad5')).toEqual([]);
  expect(press('Pad8')).toEqual(['.rpg-panel.right']);
  expect([press('Pad5'), text('.rpg-panel.left h2')]).toEqual([['.rpg-panel.left'], 'Farelo']);
  // From the character back to the inventory, and from there to the map: the windows lie in a row.
  expect([press('Pad4'), press('Pad4')]).toEqual([['.rpg-panel.right'], ['.rpg-bigmap']]);
  expect([ui.isReading, press('Pad1'), ui.isReading]).toEqual([true, [], false]);
});

test('nothing is left when the game ends', async () => {
  const { game, host, ui } = shown;
  // So little life starts the heartbeat, which would otherwise go on after the game.
  Object.assign(game, { hp: 1 });
  watch();
  ui.toggle('map');
  ui.banner('Fim');
  const act = vi.fn();
  ui.fade(act);
  ui.dispose();
  expect(document.querySelector('[class*=rpg]')).toBeNull();
  expect(host.hooks.loop).toHaveBeenLastCalledWith('rpg-heart');
  // Longer than the 350 ms after which the black page calls back; once the interface is gone, that
  // call must not come.
  await new Promise(done => setTimeout(done, 400));
  expect(act).not.toHaveBeenCalled();
});
