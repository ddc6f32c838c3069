import { expect, it } from 'vitest';
import { layer } from '../../canvas';
import { outlineColor } from '../../palette';
import { pictures } from './index';

it('keeps her whole outline inside every picture, and a foot on the lowest row while she stands or runs', () => {
  for (const { key, width, height, draw } of pictures) {
    const canvas = layer(width, height, draw);
    const bottom = Array.from({ length: width }, (_, x) => canvas.get(x, height - 1));
    const top = Array.from({ length: width }, (_, x) => canvas.get(x, 0));
    const sides = Array.from({ length: height }, (_, y) => [canvas.get(0, y), canvas.get(width - 1, y)]);
    const border = new Set([...bottom, ...top, ...sides.flat()]);
    expect(
      [...border].filter(color => color !== null && color !== outlineColor),
      key,
    ).toEqual([]);
    if (/_(idle|w\d)$/.test(key)) expect(bottom, key).toContain(outlineColor);
  }
});
