import { expect, test } from 'vitest';
import { platformBridge } from './bridge';
import { storageKey } from './config';
import { loadStored, removeStored, saveStored } from './stored';

const key = 'prova.guardada';

test.each([
  [
    'a record over the fallback, field by field',
    '{"b":{"d":3},"e":4}',
    { a: 1, b: { c: 2 } },
    { a: 1, b: { d: 3 }, e: 4 },
  ],
  ['anything in the place of a list', '{"x":1}', [], { x: 1 }],
  ['a record where the fallback is nothing', '{"x":1}', null, { x: 1 }],
  ['nothing stored', '', null, null],
  ['what is no JSON', '{"a":', { a: 1 }, { a: 1 }],
  ['what is no record', '7', { a: 1 }, { a: 1 }],
])('reads %s', (_what, text, fallback, read) => {
  platformBridge.storage.setItem(storageKey(key), text);
  expect(loadStored<unknown>(key, fallback)).toEqual(read);
});

test('whoever reads owns what he gets', () => {
  const fallback = { list: [1] };
  removeStored(key);
  loadStored(key, fallback).list.push(2);
  expect(loadStored(key, fallback)).toEqual({ list: [1] });
  saveStored(key, { list: [3] });
  expect(loadStored(key, fallback)).toEqual({ list: [3] });
});
