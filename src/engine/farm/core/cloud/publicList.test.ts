/*
 * Hands readFarms answers shaped like those of the store and checks the plain records that come
 * out, with no request sent.
 */
import { expect, test } from 'vitest';
import { readFarms } from './publicList';

test('public farms come with forced types, and whatever is none is left out', () => {
  const wish = { mapValue: { fields: { r: { stringValue: 'madeira' }, n: { integerValue: '5' } } } };
  const fields = { name: { stringValue: '<b>' }, coins: { doubleValue: 7.5 }, zones: { integerValue: '3' }, wish };
  const farm = { uid: 'bia', name: '<b>', owner: '', coins: 7.5, zones: 3, helpers: 0, at: 0 };
  const nothing = { uid: 'x', name: 'Fazenda', owner: '', coins: 0, zones: 0, helpers: 0, at: 0, wish: null };
  // Text in place of a number and a whole number that reads as NaN must both end as 0, and an
  // empty wish as null.
  const odd = { coins: { stringValue: '9' }, zones: { integerValue: 'many' }, wish: { nullValue: null } };
  const answer = [
    { document: { name: 'projects/p/databases/(default)/documents/public/bia', fields } },
    { document: { name: 'public/x', fields: odd } },
    { readTime: 'now' },
    null,
  ];
  // The uid is the last part of each path, 'bia' or 'x'.
  expect(readFarms(answer)).toEqual([{ ...farm, wish: { r: 'madeira', n: 5, got: 0 } }, nothing]);
  expect(readFarms({ error: 'no' })).toEqual([]);
});
