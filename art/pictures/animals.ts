// Animals as a child meets them: big faces that fill the square and look at one. Each has a shape and a colour of its
// own, to be known when small and grey, too.

import { type Canvas, layer } from '../canvas';
import { outlineColor, palette, type Ramp } from '../palette';
import { both, cheeks, eyes, middle, nose, puff, size, smile } from './faces';
import { layInFront } from './part';
import type { Picture } from './picture';

const { cloud, earth, grass, orange, pink, red, sand, skin, violet, water, wood, yellow } = palette;

const night: Ramp = { deep: '#241a2e', dark: '#2f2a4c', mid: '#413d66', light: '#5a5884', shine: '#7a7aa6' };
const navy: Ramp = { deep: '#1c2354', dark: '#27327a', mid: '#3449a0', light: '#5068c4', shine: '#7c94e4' };
const rust: Ramp = { deep: '#6e2a32', dark: '#9c3e2c', mid: '#cc5f2c', light: '#ea8644', shine: '#ffb878' };
const pig: Ramp = { deep: pink.dark, dark: pink.mid, mid: '#ffb2c6', light: pink.shine, shine: '#ffecea' };
const snowy: Ramp = { deep: '#8a7aa8', dark: '#cdbfe0', mid: '#f1e8f4', light: '#fffafc', shine: '#ffffff' };
const teal: Ramp = { deep: '#124c4c', dark: '#17655a', mid: '#1f8a6c', light: '#43b085', shine: '#8cdcae' };

export const animals = {
  bear(canvas: Canvas) {
    both(at => {
      puff(canvas, earth, ear => ear.ellipse(at(20), 15, 10, 10, earth.mid), 5);
      canvas.ellipse(at(20), 15, 5, 5, sand.light);
    });
    puff(canvas, earth, head => head.ellipse(middle, 36, 28, 25, earth.mid));
    canvas.ellipse(middle, 47, 14, 11, sand.light);
    eyes(canvas, { x: 13, y: 32 });
    cheeks(canvas, 21, 41);
    nose(canvas, 41, 6, 4);
    smile(canvas, 49);
  },
  panda(canvas: Canvas) {
    both(at => puff(canvas, night, ear => ear.ellipse(at(20), 14, 10, 10, night.mid), 5));
    puff(canvas, cloud, head => head.ellipse(middle, 36, 29, 25, cloud.mid));
    both(at => canvas.stroke(`${at(12)},32 ${at(17)},40`, 15, 13, night.mid));
    eyes(canvas, { x: 13, y: 34 });
    nose(canvas, 45, 5, 3.4);
    smile(canvas, 52);
  },
  rabbit(canvas: Canvas) {
    both(at => {
      puff(canvas, snowy, ear => ear.stroke(`${at(10)},30 ${at(14)},10.5`, 12, 15, snowy.mid), 5);
      canvas.stroke(`${at(11)},28 ${at(14)},11`, 5, 7, pink.light);
    });
    puff(canvas, snowy, head => head.ellipse(middle, 42, 26, 20, snowy.mid));
    eyes(canvas, { x: 13, y: 39 });
    cheeks(canvas, 19, 48, pink);
    canvas.rect(middle - 3, 53, 6, 6, outlineColor);
    canvas.rect(middle - 2, 53, 4, 5, '#ffffff');
    canvas.rect(middle - 1, 53, 2, 5, cloud.dark);
    smile(canvas, 51, 7);
    canvas.ellipse(middle, 45.5, 4, 2.6, pink.mid);
  },
  pig(canvas: Canvas) {
    puff(canvas, pig, head => head.ellipse(middle, 36, 29, 25, pig.mid), 9);
    // Folded over, the tips hanging beside the eyes.
    both(at =>
      puff(
        canvas,
        pink,
        ear =>
          ear.polygon(
            [
              [at(29), 9],
              [at(24), 26],
              [at(9), 12],
              [at(20), 4],
            ],
            pink.mid,
          ),
        5,
      ),
    );
    eyes(canvas, { x: 15, y: 32 });
    cheeks(canvas, 22, 42);
    puff(canvas, pink, snout => snout.ellipse(middle, 43, 14, 9.5, pink.mid), 4);
    both(at => canvas.ellipse(at(5), 43, 2.6, 4.4, pink.deep));
    both(at => canvas.stroke(`${at(0)},57 ${at(5)},57 ${at(7)},54`, 2, 1.6, outlineColor));
  },
  duck(canvas: Canvas) {
    puff(canvas, cloud, collar => collar.ellipse(middle, 56, 19, 6, cloud.mid), 3);
    puff(canvas, teal, head => {
      head.ellipse(middle, 30, 25, 26, teal.mid);
      head.stroke('32,6 34,3 38,3', 5, 3, teal.mid);
    });
    both(at => canvas.ellipse(at(13), 25, 6, 7, '#ffffff'));
    eyes(canvas, { x: 12.5, y: 25.5 });
    puff(canvas, yellow, bill => bill.ellipse(middle, 45, 12, 8, yellow.dark), 4);
    puff(
      canvas,
      yellow,
      bill => {
        bill.ellipse(middle, 37, 9, 6, yellow.mid);
        bill.ellipse(middle, 42, 18, 6, yellow.mid);
      },
      5,
    );
    both(at => canvas.rect(at(4) - 1, 36, 2, 2, yellow.deep));
  },
  cow(canvas: Canvas) {
    both(at => {
      puff(canvas, sand, horn => horn.stroke(`${at(14)},16 ${at(22)},12 ${at(19)},4`, 8, 3, sand.mid), 3);
      puff(canvas, night, ear => ear.ellipse(at(24), 23, 7, 5, night.mid), 4);
    });
    puff(canvas, cloud, head => head.roundRect(11, 10, 42, 46, 18, cloud.mid));
    canvas.over([cloud.mid, cloud.light, cloud.dark], () => canvas.ellipse(47, 22, 15, 16, night.mid));
    puff(canvas, pink, muzzle => muzzle.ellipse(middle, 48, 24, 13, pink.light), 7);
    eyes(canvas, { x: 12, y: 28 });
    both(at => canvas.ellipse(at(9), 45, 3, 3.4, pink.deep));
    both(at => canvas.stroke(`${at(0)},56 ${at(6)},56 ${at(9)},53`, 2, 1.6, outlineColor));
  },
  frog(canvas: Canvas) {
    puff(canvas, grass, head => {
      head.ellipse(middle, 39, 30, 22, grass.mid);
      both(at => head.ellipse(at(16), 16, 12, 12, grass.mid));
    });
    both(at => canvas.ellipse(at(16), 15, 8.5, 8.5, '#ffffff'));
    eyes(canvas, { x: 15, y: 16, width: 5, height: 6 });
    both(at => canvas.stroke(`${at(0)},49 ${at(14)},49 ${at(21)},38`, 3, 2, outlineColor));
    both(at => canvas.rect(at(3) - 1, 34, 2, 2, grass.deep));
    cheeks(canvas, 24, 44);
  },
  chick(canvas: Canvas) {
    puff(
      canvas,
      yellow,
      tuft => {
        for (const tip of ['24,5', '32,3', '40,5']) tuft.stroke(`32,16 ${tip}`, 5, 4, yellow.mid);
      },
      3,
    );
    puff(canvas, yellow, head => head.ellipse(middle, 35, 27, 24, yellow.mid));
    eyes(canvas, { x: 14, y: 30 });
    cheeks(canvas, 20, 39);
    puff(canvas, orange, beak => beak.polygon('23,37 32,32 41,37 32,46', orange.mid), 4);
    canvas.rect(26, 37, 12, 1, orange.deep);
    puff(canvas, cloud, shell => {
      const edge = '0,44 6,50 12,45 19,52 26,46 32,53 38,46 45,52 52,45 58,50 64,44 64,64 0,64';
      shell.ellipse(middle, 36, 30, 26, cloud.mid);
      const rim = layer(size, size, below => below.polygon(edge, cloud.mid));
      shell.fill((x, y) => (rim.get(x, y) ? undefined : null));
    });
  },
  hippo(canvas: Canvas) {
    both(at => {
      puff(canvas, violet, ear => ear.ellipse(at(19), 10, 7, 7, violet.mid), 4);
      canvas.ellipse(at(19), 10, 3, 3, pink.light);
    });
    puff(canvas, violet, head => head.ellipse(middle, 26, 23, 20, violet.mid));
    eyes(canvas, { x: 11, y: 23 });
    both(at => {
      puff(canvas, cloud, tooth => tooth.roundRect(at(12) - 4, 53, 8, 8, 2, cloud.light), 2);
    });
    puff(canvas, violet, muzzle => muzzle.ellipse(middle, 43, 30, 14, violet.light));
    both(at => canvas.ellipse(at(11), 37, 3, 3.6, violet.deep));
    both(at => canvas.stroke(`${at(0)},50 ${at(14)},50 ${at(20)},45`, 2.4, 1.6, outlineColor));
  },
  parrot(canvas: Canvas) {
    both(at => {
      puff(canvas, water, wing => wing.ellipse(at(19), 53, 11, 9, water.mid), 4);
      puff(canvas, yellow, wing => wing.ellipse(at(10), 55, 10, 7, yellow.mid), 4);
    });
    puff(canvas, red, head => head.ellipse(middle, 30, 26, 27, red.mid));
    both(at => {
      canvas.ellipse(at(15), 31, 10, 12, cloud.light);
      for (const y of [38, 41]) canvas.rect(at(17) - 4, y, 8, 1, red.light);
    });
    eyes(canvas, { x: 15, y: 29 });
    puff(canvas, night, beak => beak.ellipse(middle, 49, 6, 6, night.mid), 4);
    puff(canvas, sand, beak => beak.polygon('23,33 27,26 37,26 41,33 40,43 35,48 32,54 29,48 24,43', sand.mid), 7);
    both(at => canvas.rect(at(4) - 1, 30, 2, 2, sand.deep));
  },
  monkey(canvas: Canvas) {
    both(at => {
      puff(canvas, wood, ear => ear.ellipse(at(23), 32, 8, 10, wood.mid), 5);
      canvas.ellipse(at(23), 32, 4, 6, skin.light);
    });
    puff(canvas, wood, head => head.ellipse(middle, 32, 23, 28, wood.mid));
    both(at => canvas.ellipse(at(8), 28, 11, 12, skin.light));
    canvas.ellipse(middle, 45, 19, 13, skin.light);
    eyes(canvas, { x: 9, y: 29 });
    both(at => canvas.rect(at(2) - 1, 39, 2, 2, skin.deep));
    both(at => canvas.stroke(`${at(0)},51 ${at(8)},51 ${at(11)},46`, 2.4, 1.6, outlineColor));
    cheeks(canvas, 14, 42);
  },
  penguin(canvas: Canvas) {
    puff(canvas, navy, head => head.ellipse(middle, 34, 28, 29, navy.mid));
    both(at => canvas.ellipse(at(10), 33, 13, 14, cloud.light));
    canvas.ellipse(middle, 47, 20, 14, cloud.light);
    eyes(canvas, { x: 12, y: 32 });
    cheeks(canvas, 17, 43);
    puff(canvas, orange, beak => beak.polygon('23,39 32,35 41,39 32,49', orange.mid), 4);
  },
  owl(canvas: Canvas) {
    both(at =>
      puff(
        canvas,
        rust,
        tuft =>
          tuft.polygon(
            [
              [at(27), 3],
              [at(27), 26],
              [at(6), 14],
            ],
            rust.mid,
          ),
        4,
      ),
    );
    puff(canvas, rust, head => head.ellipse(middle, 37, 28, 25, rust.mid));
    both(at => {
      layInFront(canvas, disc => disc.ellipse(at(12.5), 33, 13, 13, sand.shine));
      canvas.ellipse(at(12), 33, 9, 9, yellow.mid);
    });
    eyes(canvas, { x: 11.5, y: 33, width: 6, height: 6.5 });
    puff(canvas, yellow, beak => beak.polygon('26,40 38,40 32,53', yellow.mid), 4);
  },
} satisfies Readonly<Record<string, (canvas: Canvas) => void>>;

export type AnimalName = keyof typeof animals;

export const pictures: Picture[] = Object.entries(animals).map(([key, draw]) => ({
  folder: 'animals',
  key,
  width: size,
  height: size,
  draw(canvas) {
    draw(canvas);
    canvas.outline();
    canvas.outline();
  },
}));
