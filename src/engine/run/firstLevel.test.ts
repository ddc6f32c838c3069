/*
 * Checks which level an address opens, against a table that holds one level more than the
 * campaign.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { firstLevel } from './firstLevel';

vi.mock('../level/campaign', () => {
  const levelTable = { um: { id: 'um' }, dois: { id: 'dois' } };
  return { levelTable, campaignLevels: [levelTable.um] };
});

afterEach(() => vi.unstubAllGlobals());

// Only the address can lead to `dois`; an unknown id falls back to the campaign's first.
test.each([
  ['', 'um'],
  ['?level=dois', 'dois'],
  ['?level=outra', 'um'],
  ['?level=dois&map', 'um'],
  ['?level=dois&screen=pause', 'um'],
])('the address "%s" opens the page with "%s"', (search, id) => {
  vi.stubGlobal('location', { search });
  expect(firstLevel()?.id).toBe(id);
});
