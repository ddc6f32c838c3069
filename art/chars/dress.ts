// Paints a skin: every patch as all wear it, then what only this one has.

import { type Canvas, layer } from '../canvas';
import { palette } from '../palette';
import { onBothSides } from './marks';
import type { Skin } from './skins';
import { type PatchName, patches, pictureSize } from './wrap';

const { coral, gold, plum, red, snow } = palette;

export function paintSkin(row: Skin): Canvas {
  return layer(pictureSize, pictureSize, picture => {
    for (const [name, [x, y, width, height]] of Object.entries(patches)) {
      // Each patch gets a layer of its own, so painters count from its corner and cannot spill
      // over into a neighbour.
      const patch = layer(width, height, canvas => {
        // Left and right share a painter, while the skin's extras go by the full name and can
        // differ between sides. They come second, to lie on top.
        painters[name.replace(/Left|Right/, '')]?.(canvas, row);
        row.more[name as PatchName]?.(canvas);
      });
      picture.blit(patch, x, y);
    }
  });
}

const painters: Readonly<Record<string, (canvas: Canvas, row: Skin) => void>> = {
  head(canvas, { skin, blush, hair }) {
    canvas.fill(skin.light);
    canvas.polygon('60,0 196,0 196,44 184,26 172,31 158,22 144,28 122,20 108,30 92,24 82,32 72,24 60,44', hair.mid);
    onBothSides(canvas, 22, 51, 20, 14, part => part.ellipse(10, 7, 9.5, 6.5, blush));
    // Only rows below 60 are let through, which leaves the lower half of the ellipse: an open
    // mouth with a straight upper edge.
    canvas.within(
      (_, y) => y > 60,
      () => canvas.ellipse(128, 61, 9, 8, red.deep),
    );
    // The tongue reaches down to row 73, but it shows only where the mouth is already red, so the
    // mouth must be painted first.
    canvas.over([red.deep], () => canvas.ellipse(128, 70, 6, 4, coral.mid));
  },
  hair(canvas, { hair }) {
    canvas.fill((x, y) => {
      // A zigzag from 4 at x = 0 down to 0 at x = 8, repeated every 16 pixels: the dark tips begin
      // below row 62 and row 58 there.
      const wave = Math.abs((x % 16) - 8) / 2;
      if (y > 58 + wave) return hair.dark;
      return y > 16 + wave && y < 21 + wave ? hair.light : hair.mid;
    });
  },
  nose(canvas, { blush }) {
    canvas.fill(blush);
  },
  eye(canvas) {
    canvas.fill(plum.deep);
    canvas.rect(13, 8, 2, 3, snow.shine);
  },
  braid(canvas, { hair, ribbon }) {
    // Two rows in nine are dark, shifted by the zigzag: rows 0 and 1 at x = 6, but 3 and 4 at x =
    // 0.
    canvas.fill((x, y) => ((y + Math.abs((x % 12) - 6)) % 9 < 2 ? hair.dark : hair.mid));
    canvas.rect(0, 21, 56, 5, ribbon);
  },
  torso(canvas, { shirt, trousers, collar }) {
    canvas.fill(shirt);
    canvas.rect(0, 0, 144, 7, collar);
    canvas.rect(0, 44, 144, 28, trousers.mid);
    canvas.rect(0, 44, 144, 2, trousers.light);
    // 72 is the front; 4 and 140 lie near the cut down the back. Straps that fall outside, such as
    // the one from -9, are dropped by the canvas.
    for (const middle of [4, 72, 140]) {
      for (const side of [-1, 1]) canvas.rect(middle + side * 11 - 2, 0, 5, 46, trousers.dark);
    }
    canvas.roundRect(56, 21, 32, 30, 3, trousers.mid);
    canvas.rect(57, 21, 30, 2, trousers.light);
    canvas.roundRect(64, 31, 16, 11, 2, trousers.dark);
    canvas.rect(64, 31, 16, 2, trousers.light);
    for (const side of [-1, 1]) canvas.ellipse(72 + side * 11, 24.5, 2.5, 2.5, gold.light);
  },
  arm(canvas, { shirt, collar, skin }) {
    canvas.fill(skin.light);
    canvas.rect(0, 0, 56, 32, shirt);
    // The cuff covers rows 28 to 32, one more than the sleeve, so it has to follow it.
    canvas.rect(0, 28, 56, 5, collar);
  },
  leg(canvas, { trousers }) {
    canvas.fill(trousers.mid);
  },
  boot(canvas, { boots }) {
    canvas.fill(boots.mid);
    canvas.rect(0, 0, 56, 7, boots.dark);
    canvas.rect(0, 22, 56, 6, boots.deep);
  },
};
