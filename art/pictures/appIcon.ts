// The icon of the page's tab and of the installed app: a corn cob, big enough to be known at 16 pixels.

import { type Canvas, layer } from '../canvas';
import { type Color, palette } from '../palette';
import { ball } from '../shading';
import type { Picture } from './picture';

const { green, yellow } = palette;
const size = 64;

/** The gaps between the kernels are one tone darker than the kernels. */
const gaps: Readonly<Record<Color, Color>> = {
  [yellow.light]: yellow.mid,
  [yellow.mid]: yellow.dark,
  [yellow.dark]: yellow.deep,
};

const kernel = ['.####..', '######.', '######.', '######.', '######.', '.####..', '.......'];

/** Has twice the outline of the small icons, to be as strong as theirs when the browser shrinks it. */
function part(draw: (part: Canvas) => void): Canvas {
  return layer(size, size, canvas => {
    draw(canvas);
    canvas.outline();
    canvas.outline();
  });
}

function drawCob(cob: Canvas): void {
  cob.ellipse(32, 29, 18, 27, ball(yellow, 32, 29, 18, 27, { lightAbove: 0.66, darkBelow: 0.1 }));
  cob.over('any', () =>
    cob.fill((x, y) => (kernel[y % 7]?.[(x + 1) % 7] === '#' ? undefined : gaps[cob.get(x, y) ?? ''])),
  );
}

function drawLeaf(leaf: Canvas): void {
  leaf.polygon('28,62 40,61 51,57 58,50 61,41 61,29 55,36 46,40 37,45 31,53', green.mid);
  leaf.over('any', () =>
    leaf.fill((x, y) => {
      if (!leaf.get(x, y - 5)) return green.light;
      return leaf.get(x, y + 6) ? undefined : green.dark;
    }),
  );
}

function drawAppIcon(canvas: Canvas): void {
  const leaf = part(drawLeaf);
  canvas.blit(part(drawCob), 0, 0);
  canvas.blit(leaf, 0, 0, { flipX: true });
  canvas.blit(leaf, 0, 0);
}

export const pictures: Picture[] = [{ folder: 'page', key: 'app_icon', width: size, height: size, draw: drawAppIcon }];
