import { expect, it } from 'vitest';
import { layer } from '../../canvas';
import { outlineColor } from '../../palette';
import { pictures } from './index';

it('stands on the lowest row in every picture on the ground, with her outline whole in all of them', () => {
  for (const { key, width, height, draw } of pictures) {
    const canvas = layer(width, height, draw);
    const inked = (x: number, y: number): boolean => ![null, outlineColor].includes(canvas.get(x, y));
    const columns = Array.from({ length: width }, (_, x) => x);
    const rows = Array.from({ length: height }, (_, y) => y);
    expect(
      columns.some(x => inked(x, 0) || inked(x, height - 1)) || rows.some(y => inked(0, y) || inked(width - 1, y)),
      key,
    ).toBe(false);
    if (/_(idle|w\d)$/.test(key))
      expect(
        columns.some(x => canvas.get(x, height - 1) !== null),
        key,
      ).toBe(true);
  }
});
