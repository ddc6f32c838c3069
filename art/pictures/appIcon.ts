// The icon of the page's tab and of the installed app, big enough to be known at 16 pixels: a corn cob for the farm, a
// lighthouse for the second game.

import { type Canvas, layer } from '../canvas';
import { type Color, palette, type Ramp } from '../palette';
import { ball } from '../shading';
import type { Picture } from './picture';

const { blue, green, red, steel, yellow } = palette;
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

/** The tower's colours from above, each so many pixels high. */
const stripes: readonly Ramp[] = [red, yellow, green, blue];
const stripeHeight = 8;

function drawTower(tower: Canvas): void {
  const top = 29;
  tower.polygon('22,29 42,29 48,61 16,61', (x, y) => {
    const { light, mid, dark } = stripes[Math.floor((y - top) / stripeHeight)] ?? blue;
    if (x < 26) return light;
    return x < 38 ? mid : dark;
  });
}

function drawLantern(lantern: Canvas): void {
  lantern.rect(24, 13, 16, 12, x => (x < 34 ? yellow.shine : yellow.light));
  lantern.roundRect(18, 24, 28, 5, 2, (_, y) => (y < 26 ? steel.light : steel.dark));
  lantern.polygon('32,2 44,13 20,13', x => (x < 35 ? red.mid : red.dark));
}

function drawBeam(beam: Canvas): void {
  beam.polygon('24,16 24,22 2,30 2,8', x => (x < 12 ? yellow.light : yellow.mid));
}

function drawLighthouse(canvas: Canvas): void {
  const beam = part(drawBeam);
  canvas.blit(beam, 0, 0);
  canvas.blit(beam, 0, 0, { flipX: true });
  canvas.blit(part(drawTower), 0, 0);
  canvas.blit(part(drawLantern), 0, 0);
}

const icon = { key: 'app_icon', width: size, height: size };

export const pictures: Picture[] = [
  { ...icon, folder: 'farmPage', draw: drawAppIcon },
  { ...icon, folder: 'farolPage', draw: drawLighthouse },
];
