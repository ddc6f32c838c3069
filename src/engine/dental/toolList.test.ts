/*
 * Checks what `parseCleaningTools` makes of full, partial and unusable level data. The expected
 * lists spell out the defaults and limits that levels rely on.
 */
import { expect, test } from 'vitest';
import type { ComponentRecord } from '../level/definition';
import { parseCleaningTools } from './toolList';

const bare = { model: 'brush', groups: [], mode: 'clean', skin: '', hurts: false, color: '#ffffff' };

test('the tools of a level, with what it leaves open', () => {
  expect(parseCleaningTools(undefined)).toEqual([{ ...bare, name: 'Ferramenta', time: 1 }]);
  const cleaning: ComponentRecord = {
    type: 'cleaning',
    tools: 2,
    tool1Name: 'Resina',
    tool1Model: 'filler',
    tool1Mode: 'fill',
    tool1Group: ' carie, ,furo ',
    tool1Time: 0,
    tool1Hurts: true,
    tool1Color: '#9fe8ff',
    tool1Skin: 'tooth_resin',
    tool2Mode: 'constructor',
  };
  // The blank entry between the commas is dropped, the time 0 is raised to 0.02, and the unknown
  // mode of the second tool becomes `clean`.
  expect(parseCleaningTools(cleaning)).toEqual([
    {
      name: 'Resina',
      model: 'filler',
      groups: ['carie', 'furo'],
      mode: 'fill',
      skin: 'tooth_resin',
      time: 0.02,
      hurts: true,
      color: '#9fe8ff',
    },
    { ...bare, name: 'Ferramenta 2', time: 0.5 },
  ]);
});

// 0 is raised to one tool, text falls back to one, and 12 is cut to 8.
test.each([
  [0, 1],
  ['abc', 1],
  [3, 3],
  [12, 8],
])('%j tools make %i', (tools, count) => {
  expect(parseCleaningTools({ type: 'cleaning', tools })).toHaveLength(count);
});
