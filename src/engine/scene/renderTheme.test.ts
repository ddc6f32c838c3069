/*
 * Changes one group twice and checks that the others stay as they were.
 */
import { expect, test } from 'vitest';
import { renderTheme, setRenderTheme } from './renderTheme';

test('a theme replaces whole groups, and keeps no tie to the record it came from', () => {
  const { trees, decor } = renderTheme;
  setRenderTheme({ decor: { ...decor, tuftChance: 0 } });
  const rock = { ...decor, grass: ['#111111', '#222222'] };
  setRenderTheme({ decor: rock });
  // The spread that merges a group is shallow, so without the clone this write would reach the
  // theme.
  rock.grass[0] = '#333333';
  expect(renderTheme).toMatchObject({ trees, decor: { tuftChance: decor.tuftChance, grass: ['#111111', '#222222'] } });
});
