/*
 * Opens the real UI over a test game in a browser page, changes the game's state by hand, draws
 * single frames and then reads what came of them. The outcome is read from the rectangles of the
 * loot names, from the canvases' pixels, picked out by exact colour, and from the text of the
 * large map. Expected places can be reckoned by hand because the projection from world to page is
 * replaced by a fixed one. Every test gets its own `shown`, opened before it and closed after it,
 * and the preferences are set back as well.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import type { PagePlace } from '../../../base/pointer';
import { makeBaseItem, makeConsumable } from '../../data/items';
import { setRpgPref } from '../../data/prefs';
import type { RpgGame, RpgLoot, RpgProp } from '../../play/game';
import { reveal } from '../../play/saving';
import { RpgUnit } from '../../play/unit';
import { openTestUi, type TestUi } from '../testUi';
import '../shell.css';
import './maps.css';

// Vitest lifts this above the imports, so the helper has to be imported within the factory.
vi.mock('../../data/design', async whole => (await import('../../data/testDesign')).withDesign(whole));
// The hero is in the middle of the page, and a block is 20 pixels.
vi.mock('../../play/hero/hover', async whole => ({
  ...(await whole<object>()),
  // It fills the caller's `place` rather than making a new one, as `Ink` reads its own record
  // afterwards. Height is taken off: x 18, y 1.62, z 15 gives 260 across and 167.6 down.
  screenOf: (_game: RpgGame, x: number, y: number, z: number, place: PagePlace) =>
    Object.assign(place, { x: 200 + 20 * (x - 15), y: 200 + 20 * (z - 15 - y), isAhead: true }),
}));

let shown: TestUi;

beforeEach(async () => {
  // Comes before the UI opens, since `Ink` reads the page's size when it is made. With 400 pixels
  // a side, 200 is the middle that `screenOf` counts on, and the page stays under the 600 from
  // which all is drawn larger.
  await page.viewport(400, 400);
  shown = openTestUi({ id: 'vale' });
});

afterEach(() => {
  shown.close();
  // Preferences belong to no single game, so what one test sets would reach the next.
  setRpgPref('bars', 'hurt');
  setRpgPref('labels', 'all');
  setRpgPref('minimap', true);
});

function contextOf(selector: string): CanvasRenderingContext2D {
  const context = (shown.find(selector) as HTMLCanvasElement).getContext('2d');
  if (!context) throw new Error('no canvas');
  return context;
}

/** The canvas's colour there, in pixels of the page. */
function colorAt(context: CanvasRenderingContext2D, x: number, y: number): string {
  const { canvas } = context;
  // A canvas may have more pixels than it takes up on the page.
  const scale = canvas.width / canvas.clientWidth;
  const [r = 0, g = 0, b = 0] = context.getImageData(Math.round(x * scale), Math.round(y * scale), 1, 1).data;
  // Opacity is left out, so a spot where nothing was drawn reads as '#000000'. The padding keeps
  // leading zeros: 0x0a0608 would otherwise lose its first one.
  return `#${((r << 16) | (g << 8) | b).toString(16).padStart(6, '0')}`;
}

/** The middle of all that has exactly this colour, in pixels of the page from the canvas's corner. */
function middleOf(selector: string, color: string): { x: number; y: number } {
  // Only exact matches count, so blended pixels at a shape's rim don't. Two shapes of one colour
  // give the point between them, and none at all gives NaN, which fails the comparisons.
  const { canvas } = contextOf(selector);
  const { data } = contextOf(selector).getImageData(0, 0, canvas.width, canvas.height);
  const wanted = Number.parseInt(color.slice(1), 16);
  const sum = { x: 0, y: 0, count: 0 };
  for (let i = 0; i < data.length; i += 4) {
    if ((((data[i] ?? 0) << 16) | ((data[i + 1] ?? 0) << 8) | (data[i + 2] ?? 0)) !== wanted) continue;
    // Four bytes make a pixel: in a canvas 400 wide, byte 4000 is pixel 1000, in column 200 of row
    // 2.
    sum.x += (i / 4) % canvas.width;
    sum.y += Math.floor(i / 4 / canvas.width);
    sum.count++;
  }
  const scale = canvas.clientWidth / canvas.width;
  return { x: (scale * sum.x) / sum.count, y: (scale * sum.y) / sum.count };
}

function drop(x: number, z: number, what: Partial<RpgLoot>): RpgLoot {
  const loot = { x, z, item: undefined, gold: 0, quest: undefined, from: { x, z }, t: 1, ...what };
  shown.game.loot.push(loot);
  return loot;
}

test('names on the ground stand where a click finds them, none over another, and one does for a heap', () => {
  const { game, ui } = shown;
  const gold = drop(15, 17, { gold: 42 });
  const potions = drop(15.2, 17, { item: makeConsumable('pocao_vida', 3) });
  const far = drop(15, 32, { gold: 1 });
  ui.frame(0, true);
  const [first, second] = [...ui.labelRects.values()];
  expect([...ui.labelRects.keys()]).toEqual([gold, potions]);
  // The name is 0.95 blocks up and two blocks nearer, so its middle is at 221 and its top, half of
  // 16 higher, at 213.
  expect(first).toMatchObject({ y: 200 + 20 * (2 - 0.95) - 8, h: 16 });
  expect((first?.x ?? 0) + (first?.w ?? 0) / 2).toBe(200);
  // Gold comes first in the list and keeps its place; the potions' name is lifted by its height
  // and a gap of 2 at the least.
  expect(second?.y).toBeLessThanOrEqual((first?.y ?? 0) - 16);

  // The third plain thing within 1.8 blocks of the gold, which makes a heap. The rare fork is as
  // near but not plain, so it keeps a name of its own.
  const fork = drop(14.9, 17.1, { item: makeBaseItem('garfo') });
  const rare = drop(14.8, 17.1, { item: { ...makeBaseItem('garfo'), rarity: 2 } });
  // Things of a heap share one rectangle object, so a set counts the names that are really drawn.
  const places = (): number => new Set(ui.labelRects.values()).size;
  ui.frame(0, true);
  expect([places(), ui.labelRects.get(fork) === ui.labelRects.get(gold)]).toEqual([2, true]);
  // Plain things are silent for who wants it so, unless he asks.
  setRpgPref('labels', 'magic');
  ui.frame(0, true);
  expect([ui.labelRects.has(fork), ui.labelRects.has(rare)]).toEqual([false, true]);
  ui.showLabels = true;
  ui.frame(0, true);
  // When all names are asked for no heaps are made, hence four. The far coin is 17 blocks away,
  // beyond the 16 of sight.
  expect([places(), ui.labelRects.has(far)]).toEqual([4, false]);
  game.phase = 'story';
  ui.frame(0, true);
  expect(ui.labelRects.size).toBe(0);
});

test('no name lies over the hero', () => {
  // Its name would have its middle at 185, on the hero's body. Plain things don't move out of his
  // way but go unnamed, unless pointed at.
  const gold = drop(15, 15.2, { gold: 42 });
  shown.ui.frame(0, true);
  expect(shown.ui.labelRects.has(gold)).toBe(false);
  shown.game.control.hoverLoot = gold;
  shown.ui.frame(0, true);
  expect(shown.ui.labelRects.has(gold)).toBe(true);
});

test('a mark leads to whoever has the next step of the story, also where the HUD hides him', () => {
  const { game, ui } = shown;
  const queen = new RpgUnit('npc', 2, { sheet: '', h: 1.5 });
  game.npcs.push(Object.assign(queen, { npc: 'rainha', name: 'Rainha' }));
  const markAt = (x: number, z: number): [x: number, y: number] => {
    Object.assign(queen, { x, z });
    game.time += 9;
    ui.frame(0, true);
    const { x: across, y } = middleOf('.rpg-cv', '#ffd84a');
    // Steps of 50 pixels leave room for small shifts of the mark: 240 across becomes 5.
    return [Math.round(across / 50), Math.round(y / 50)];
  };
  const overHead = markAt(17, 15);
  // At x 45 she would be at 800, twice the page's width, so the mark has to stay inside the right
  // edge.
  const beside = markAt(45, 15);
  const under = markAt(15, 23);
  expect(overHead).toEqual([5, 3]);
  expect([beside[0] > 5, beside[0] < 8, beside[1]]).toEqual([true, true, 3]);
  // The row of skills is there.
  expect([under[0], under[1] < 7]).toEqual([4, true]);
});

test('bars of life stand over who is hurt or looked at, in the colour of his kind, and never over a boss', () => {
  const { game, ui } = shown;
  const unit = new RpgUnit('mob', 1, { sheet: '', h: 1 });
  game.units.push(Object.assign(unit, { x: 18, z: 15, hp: 100, maxHp: 100 }));
  // Just inside the bar's left end.
  const bar = (): string => {
    ui.frame(0, true);
    return colorAt(contextOf('.rpg-cv'), 260 - 15, 200 - 20 * 1.62 + 2);
  };
  expect(bar()).toBe('#000000');
  unit.hp = 50;
  expect(bar()).toBe('#d0303a');
  unit.champion = true;
  expect(bar()).toBe('#5a8cff');
  // `champion` is still set here, so this also shows that being a boss outweighs it.
  unit.boss = true;
  expect(bar()).toBe('#000000');
  Object.assign(unit, { boss: false, champion: false });
  setRpgPref('bars', 'never');
  expect(bar()).toBe('#000000');
  // Being looked at counts even when the preference is 'never'.
  game.control.hover = unit;
  expect(bar()).toBe('#d0303a');
});

test('numbers rise for a second, also behind a menu', () => {
  const { popups } = shown.game;
  popups.push({ x: 15, y: 1, z: 15, text: '7', color: '#ffffff', big: false, t: 0 });
  for (const [dt, left] of [
    [0.9, 1],
    [0.09, 1],
    [0.02, 0],
  ] as const) {
    // The steps add up to 0.9, 0.99 and 1.01, so only the last goes past the second.
    shown.ui.frame(dt, false);
    expect(popups).toHaveLength(left);
  }
});

test('on both maps up is where the camera looks, and only what was seen shows', () => {
  const { find, game, ui } = shown;
  reveal(game, 15, 15, 6);
  const foe = new RpgUnit('mob', 1, { sheet: '', h: 1 });
  game.units.push(Object.assign(foe, { x: 12, z: 12 }));
  // The first one isn't known yet.
  game.waypoints.push({ name: 'Coreto do Brejo', x: 12, z: 18 }, { name: 'Vila Miolo', x: 18, z: 12 });
  // Were the unknown one drawn too, it would lie as far to the left, and the mean of both blue
  // squares would fall on the hero.
  game.hero?.wps.push('Vila Miolo');
  const check = (selector: string, dark: string): void => {
    const hero = middleOf(selector, '#ffffff');
    // With a yaw of 45 degrees, three blocks less in both x and z lead straight up, and three more
    // in x with three less in z lead straight right.
    const ahead = middleOf(selector, '#e04040');
    const right = middleOf(selector, '#5aa0ff');
    expect([Math.abs(ahead.x - hero.x) < 2, ahead.y < hero.y - 5], selector).toEqual([true, true]);
    expect([Math.abs(right.y - hero.y) < 2, right.x > hero.x + 5], selector).toEqual([true, true]);
    expect(colorAt(contextOf(selector), 3, 3), selector).toBe(dark);
  };
  ui.frame(0.2, true);
  check('.rpg-mini', '#000000');
  ui.toggle('map');
  check('.rpg-bigmap canvas', '#0a0608');
  expect(shown.text('.rpg-bigmap h2')).toBe('Vale de Quimbal');
  find('.rpg-bigmap').click();
  expect(shown.text('.rpg-bigmap')).toBe('');

  setRpgPref('minimap', false);
  ui.frame(0.2, true);
  // The canvas is hidden, not taken out, so finding it proves nothing.
  expect(find('.rpg-mini').checkVisibility()).toBe(false);
  ui.toggle('map');
  expect(shown.text('.rpg-bigmap')).not.toBe('');
});

test('the large map shows what quests want, and how to get out', () => {
  const { game, ui } = shown;
  reveal(game, 15, 15, 8);
  const queen = Object.assign(new RpgUnit('npc', 2, { sheet: '', h: 1.5 }), { npc: 'castorino', x: 12, z: 15 });
  // Only as much of an entity as this test needs, hence the cast by way of `unknown`.
  const entity = { obj: {} } as unknown as RpgProp['entity'];
  game.npcs.push(queen);
  game.nodes.push({ item: 'banquinho', entity, ready: true, t: 0, x: 17, z: 17 });
  game.props.push({ kind: 'exit', id: '', entity, isHidden: false, x: 15, z: 12 });
  const legend = (): string => {
    // Opened and closed again in each call, so that the next one reads a newly opened map.
    ui.toggle('map');
    const text = shown.text('.rpg-bigmap p');
    ui.toggle('map');
    return text;
  };
  expect(legend()).not.toContain('buscar');
  if (game.hero) game.hero.quests = { ferreiro: { s: 'active', n: 0 }, banquinhos: { s: 'active', n: 0 } };
  // The order counts too: who waits, what is to be fetched, then the way out.
  expect(legend()).toMatch(/espera por você.*para buscar.*saída/);
});
