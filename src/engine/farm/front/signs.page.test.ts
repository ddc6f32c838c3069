/*
 * Checks in a browser that the sign font covers the farm's emoji, and that painted signs are
 * renewed when a font arrives. The first test draws nothing: it tells the font's glyphs from those
 * of other fonts by their width. The second spies on the canvas and compares which emoji are
 * written before and after the font event.
 */
import { expect, test, vi } from 'vitest';
import file from '../../../../assets/ui/signs.woff2?url&inline';
import { goods } from '../core/catalog/goods';
import translations from '../language/strings/en.json';
import { emojiTexture } from '../world/models/signs';
import { showIconOnScreen } from './worldPictures';

/** In letters 56 pixels high; no other font has emoji of just this width. */
const signWidth = 68;

test('every emoji of the farm has a sign of our own', async () => {
  document.fonts.add(await new FontFace('TestSigns', `url(${file})`).load());
  const context = document.createElement('canvas').getContext('2d');
  if (!context) throw new Error('no canvas');
  context.font = '56px TestSigns';
  const texts = [...Object.keys(translations), ...Object.values(goods).map(({ icon }) => icon), '👩‍🌾 👨‍🌾 🐻‍❄️'].join(
    ' ',
  );
  const emoji = texts.match(/(\p{Emoji_Presentation}|\p{Emoji}\uFE0F)(\u200D\p{Emoji}\uFE0F?)*/gu) ?? [];
  const strangers = [...new Set(emoji)].filter(sign => context.measureText(sign).width !== signWidth);
  expect(strangers).toEqual([]);
  // The counter-check: an emoji from another font has to differ in width, or the test above would
  // prove nothing.
  expect(context.measureText('🎻').width).not.toBe(signWidth);
});

test('what was painted before a font came is painted again with it', () => {
  const write = vi.spyOn(CanvasRenderingContext2D.prototype, 'fillText');
  // Taking the calls out empties the record, so each look sees only what was written since the
  // last.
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
