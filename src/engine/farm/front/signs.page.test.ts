import { expect, test, vi } from 'vitest';
import file from '../../../../assets/ui/signs.woff?url&inline';
import { goods, resourceIcons } from '../core/catalog/goods';
import { emojiTexture } from '../world/models/signs';
import { showIconOnScreen } from './worldPictures';

/** Since then emoji are so new that many devices lack them. */
const firstNewEmoji = 0x1fa70;

test('coins, materials and goods have signs of our own where the emoji may be missing', async () => {
  document.fonts.add(await new FontFace('TestSigns', `url(${file})`).load());
  const context = document.createElement('canvas').getContext('2d');
  if (!context) throw new Error('no canvas');
  context.font = '64px TestSigns';
  const icons = ['🪙', ...Object.values(resourceIcons), ...Object.values(goods).map(({ icon }) => icon)];
  const rare = icons.filter(icon => (icon.codePointAt(0) ?? 0) >= firstNewEmoji);
  // No other font has letters of just this width.
  expect(rare.filter(icon => context.measureText(icon).width !== 68)).toEqual([]);
  expect(context.measureText('🌽').width).not.toBe(68);
});

test('what was painted before a font came is painted again with it', () => {
  const write = vi.spyOn(CanvasRenderingContext2D.prototype, 'fillText');
  const written = (): unknown[] => write.mock.calls.splice(0).map(([text]) => text);
  const showAll = (): void => {
    emojiTexture('🪚');
    showIconOnScreen(0, 0, '🪙', 20);
  };
  showAll();
  expect(written()).toEqual(['🪚', '🪙']);
  showAll();
  expect(written()).toEqual([]);
  document.fonts.dispatchEvent(new Event('loadingdone'));
  showAll();
  expect(written()).toEqual(['🪚', '🪙']);
  write.mockRestore();
});
