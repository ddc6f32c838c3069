import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import type { PagePlace } from '../../../base/pointer';
import { makeBaseItem, makeConsumable } from '../../data/items';
import { setRpgPref } from '../../data/prefs';
import type { RpgGame, RpgLoot } from '../../play/game';
import { reveal } from '../../play/saving';
import { RpgUnit } from '../../play/unit';
import { openTestUi, type TestUi } from '../testUi';
import '../shell.css';
import './maps.css';

vi.mock('../../data/design', async whole => (await import('../../data/testDesign')).withDesign(whole));
// The hero is in the middle of the page, and a block is 20 pixels.
vi.mock('../../play/hero/hover', async whole => ({
  ...(await whole<object>()),
  screenOf: (_game: RpgGame, x: number, y: number, z: number, place: PagePlace) =>
    Object.assign(place, { x: 200 + 20 * (x - 15), y: 200 + 20 * (z - 15 - y), isAhead: true }),
}));

let shown: TestUi;

beforeEach(async () => {
  await page.viewport(400, 400);
  shown = openTestUi({ id: 'vale' });
});

afterEach(() => {
  shown.close();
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
  const scale = canvas.width / canvas.clientWidth;
  const [r = 0, g = 0, b = 0] = context.getImageData(Math.round(x * scale), Math.round(y * scale), 1, 1).data;
  return `#${((r << 16) | (g << 8) | b).toString(16).padStart(6, '0')}`;
}

function drop(x: number, z: number, what: Partial<RpgLoot>): RpgLoot {
  const loot = { x, z, item: undefined, gold: 0, quest: undefined, from: { x, z }, t: 1, ...what };
  shown.game.loot.push(loot);
  return loot;
}

test('names on the ground stand where a click finds them, none over another', () => {
  const { game, ui } = shown;
  const gold = drop(15, 17, { gold: 42 });
  const potions = drop(15.2, 17, { item: makeConsumable('pocao_vida', 3) });
  const fork = drop(14.9, 17.1, { item: makeBaseItem('garfo') });
  const far = drop(15, 32, { gold: 1 });
  ui.frame(0, true);
  const rects = [...ui.labelRects.values()];
  expect([...ui.labelRects.keys()]).toEqual([gold, potions, fork]);
  expect(rects[0]).toMatchObject({ y: 200 + 20 * (2 - 0.95) - 8, h: 16 });
  expect((rects[0]?.x ?? 0) + (rects[0]?.w ?? 0) / 2).toBe(200);
  for (const [i, one] of rects.entries()) {
    for (const other of rects.slice(i + 1)) expect(Math.abs(one.y - other.y)).toBeGreaterThanOrEqual(16);
  }

  // Plain things are silent for who wants it so, unless he asks.
  setRpgPref('labels', 'magic');
  ui.frame(0, true);
  expect(ui.labelRects.has(fork)).toBe(false);
  ui.showLabels = true;
  ui.frame(0, true);
  expect([ui.labelRects.has(fork), ui.labelRects.has(far)]).toEqual([true, false]);
  game.phase = 'story';
  ui.frame(0, true);
  expect(ui.labelRects.size).toBe(0);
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
  unit.boss = true;
  expect(bar()).toBe('#000000');
  Object.assign(unit, { boss: false, champion: false });
  setRpgPref('bars', 'never');
  expect(bar()).toBe('#000000');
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
    shown.ui.frame(dt, false);
    expect(popups).toHaveLength(left);
  }
});

test('both maps show what was seen, and who is there', () => {
  const { find, game, hero, ui } = shown;
  const ground = game.grid.colors[game.grid.idx(15, 15)];
  reveal(game, 15, 15, 6);
  const foe = new RpgUnit('mob', 1, { sheet: '', h: 1 });
  game.units.push(Object.assign(foe, { x: 18, z: 15 }));
  game.waypoints.push({ name: 'Vila Miolo', x: 15, z: 12 }, { name: 'Coreto do Brejo', x: 12, z: 15 });
  game.hero?.wps.push('Vila Miolo');
  const there = (selector: string, x: number, z: number, blocks: number, left: number, top: number): string => {
    const context = contextOf(selector);
    const scale = context.canvas.clientWidth / blocks;
    return colorAt(context, (x - left) * scale, (z - top) * scale);
  };
  const all = [
    // x, z, what shows
    [15, 15, '#ffffff'],
    [18, 15, '#e04040'],
    [15, 12, '#5aa0ff'],
    [12, 15, ground],
    [15, 19, ground],
  ] as const;

  ui.frame(0.2, true);
  // The small one has the hero in its middle.
  for (const [x, z, color] of all) expect(there('.rpg-mini', x, z, 52, hero.x - 26, hero.z - 26)).toBe(color);
  expect(there('.rpg-mini', 15, 24, 52, hero.x - 26, hero.z - 26)).toBe('#000000');
  ui.toggle('map');
  for (const [x, z, color] of all) expect(there('.rpg-bigmap canvas', x, z, 31, -0.5, -0.5)).toBe(color);
  expect(there('.rpg-bigmap canvas', 15, 24, 31, -0.5, -0.5)).toBe('#0a0608');
  expect(shown.text('.rpg-bigmap h2')).toBe('Vale de Quimbal');
  find('.rpg-bigmap').click();
  expect(shown.text('.rpg-bigmap')).toBe('');

  setRpgPref('minimap', false);
  ui.frame(0.2, true);
  expect(find('.rpg-mini').checkVisibility()).toBe(false);
  ui.toggle('map');
  expect(shown.text('.rpg-bigmap')).not.toBe('');
});
