// A small scene of each sport, for the page where a player chooses one: an athlete at play, as he is seen in the game.

import { type Canvas, layer } from '../../canvas';
import { athlete } from '../../figures/casts/athletes';
import type { ClipName, Facing } from '../../figures/puppet';
import { sheetOf, usualFrame } from '../../figures/sheet';
import { palette } from '../../palette';
import {
  type Ball,
  basketball,
  bowlingBall,
  dodgeball,
  drawBall,
  football,
  pingPongBall,
  tennisBall,
  volleyball,
} from '../balls';
import { addPart } from '../part';
import type { Picture } from '../picture';
import { pictures as courts } from './courts';
import { drawShuttle } from './flying';
import { pictures as held } from './held';

const { blue, cloud, ember, leaf, orange, plum, red, sand, snow, steel, violet, water, wood, yellow } = palette;

/**
 * The scenes below give their places as plain numbers measured on a card of 64, so they would not
 * follow a change made here alone.
 */
const size = 64;

/**
 * Wraps a scene in what all cards share. Nothing is painted until the picture's own `draw` is
 * called, so a wrong key in a scene shows up only then.
 */
function card(sport: string, draw: (canvas: Canvas) => void): Picture {
  return {
    folder: 'esportes',
    key: `icone_${sport}`,
    width: size,
    height: size,
    draw(canvas) {
      canvas.roundRect(1, 1, size - 2, size - 2, 7, cloud.light);
      // The scene stays within the rounded card: fills leave the corners clear, and a figure
      // placed at x = -4 is cut at the edge. The outline comes last, to follow the finished shape.
      canvas.over('any', () => draw(canvas));
      canvas.outline();
    },
  };
}

function addAthlete(
  canvas: Canvas,
  key: string,
  clip: ClipName,
  frame: number,
  facing: Facing,
  x: number,
  y: number,
): void {
  const frames = sheetOf(athlete(key), { rows: [facing], clips: [clip] });
  // The sheet holds one row with one clip. Shifted left by whole frames, it brings the wanted one
  // to 0, and the layer cuts off the rest: frame 2 is shifted by two frame widths.
  canvas.blit(
    layer(usualFrame, usualFrame, picture => picture.blit(frames, -frame * usualFrame, 0)),
    x,
    y,
  );
}

function addBall(canvas: Canvas, kind: Ball, x: number, y: number, radius: number): void {
  addPart(canvas, part => drawBall(part, kind, [x, y, radius]));
}

/** One of the sports' other pictures, in the same pixels. */
function add(canvas: Canvas, key: string, x: number, y: number): void {
  // Courts are searched before held things, so a key found in both would give the court's picture.
  const picture = [...courts, ...held].find(known => known.key === key);
  if (!picture) throw new Error(`no such picture: ${key}`);
  canvas.blit(layer(picture.width, picture.height, picture.draw), x, y);
}

/** From one side of the card to the other, its band at `y`. */
function addNet(canvas: Canvas, y: number, height: number, cord: string): void {
  canvas.rect(0, y, size, height, (x, row) => (x % 4 === 0 || (row - y) % 4 === 0 ? cord : undefined));
  // Five dark rows and then three light ones leave a dark edge above and below: for y = 27 the
  // band is light in rows 27 to 29 and dark in 26 and 30.
  canvas.rect(0, y - 1, size, 5, plum.deep);
  canvas.rect(0, y, size, 3, cloud.light);
}

export const pictures: readonly Picture[] = [
  card('volei', canvas => {
    canvas.fill((_, y) => (y < 26 ? water.shine : y < 34 ? water.mid : sand.mid));
    canvas.ellipse(10, 10, 5, 5, yellow.light);
    addNet(canvas, 27, 20, plum.light);
    addAthlete(canvas, 'rato', 'fight', 1, 'right', 4, 22);
    addBall(canvas, volleyball, 46, 16, 10);
  }),
  card('futebol', canvas => {
    canvas.fill((x, y) => (y < 18 ? water.light : Math.floor(x / 8) % 2 === 0 ? leaf.light : '#72b848'));
    canvas.rect(14, 8, 46, 26, (x, y) => (x % 4 === 0 || y % 4 === 0 ? cloud.light : undefined));
    // The posts follow the net and cover its left edge; the bar runs from 12 to 64, out of the
    // card.
    canvas.rect(12, 6, 52, 3, cloud.shine);
    canvas.rect(12, 6, 3, 30, cloud.shine);
    addAthlete(canvas, 'castor', 'fight', 1, 'right', 0, 20);
    addBall(canvas, football, 47, 47, 10);
  }),
  card('basquete', canvas => {
    canvas.fill((_, y) => (y < 48 ? water.light : orange.shine));
    canvas.rect(33, 4, 30, 28, blue.dark);
    canvas.rect(35, 6, 26, 24, cloud.light);
    canvas.rect(41, 14, 14, 14, red.mid);
    canvas.rect(43, 16, 10, 10, cloud.light);
    // Between the board and the basket, so the net and the rim lie in front of the player.
    addAthlete(canvas, 'macaco', 'fight', 0, 'right', 0, 17);
    canvas.rect(40, 33, 16, 10, (x, y) => ((x + y) % 4 === 0 || (x - y) % 4 === 0 ? cloud.shine : undefined));
    // Covers the first row of the net, 33, so that the net hangs from the rim.
    canvas.rect(38, 31, 20, 3, red.dark);
    addBall(canvas, basketball, 48, 17, 9);
  }),
  card('tenis', canvas => {
    canvas.fill((_, y) => (y < 20 ? leaf.dark : '#d8784a'));
    addNet(canvas, 18, 14, plum.mid);
    canvas.rect(0, 52, size, 2, cloud.light);
    addAthlete(canvas, 'tiri', 'fight', 1, 'right', 0, 22);
    add(canvas, 'raquete_tenis', 21, 9);
    addBall(canvas, tennisBall, 52, 14, 7);
  }),
  card('pingpong', canvas => {
    canvas.fill((_, y) => (y < 40 ? sand.light : wood.light));
    addAthlete(canvas, 'gato_vira_lata', 'fight', 0, 'front', 21, 5);
    add(canvas, 'raquete_vermelha', 19, 1);
    // After player and bat, so that the table hides whatever of them reaches below row 37.
    canvas.rect(0, 38, size, 20, '#2f7d86');
    canvas.rect(0, 37, size, 1, plum.deep);
    canvas.rect(0, 38, size, 2, cloud.light);
    addNet(canvas, 46, 9, steel.dark);
    addBall(canvas, pingPongBall, 10, 15, 6);
  }),
  card('badminton', canvas => {
    canvas.fill((_, y) => (y < 30 ? water.shine : leaf.light));
    addNet(canvas, 30, 14, plum.light);
    addAthlete(canvas, 'esquilo', 'fight', 1, 'right', -2, 22);
    add(canvas, 'raquete_badminton', 19, 7);
    addPart(canvas, part => part.blit(layer(32, 32, drawShuttle), 30, 2, { turns: 3 }));
  }),
  card('hoquei', canvas => {
    canvas.fill((_, y) => (y < 16 ? water.light : snow.mid));
    // The boards are 44 wide, so the second piece starts where the first ends and is cut at the
    // card's edge.
    for (const x of [0, 44]) add(canvas, 'tabuas', x, 14);
    addAthlete(canvas, 'esquilo_neve', 'run', 2, 'right', -4, 18);
    add(canvas, 'taco_hoquei', 23, 29);
    addPart(canvas, part => {
      // The same ellipse two pixels lower and darker gives the puck its thickness.
      part.ellipse(54, 54, 6, 3.4, plum.dark);
      part.ellipse(54, 52, 6, 3.4, plum.light);
    });
  }),
  card('queimada', canvas => {
    canvas.fill((_, y) => (y < 22 ? red.dark : '#c7b6a3'));
    canvas.rect(0, 22, size, 1, plum.mid);
    addAthlete(canvas, 'gato_preto', 'death', 1, 'front', 24, 22);
    addPart(canvas, part => {
      // A trail from the card's left edge to the ball, which is painted later and covers its tip.
      part.polygon('0,6 14,6 26,16 22,30 12,28 0,24 6,20 0,15 7,12', ember.mid);
      part.polygon('4,9 14,9 20,16 18,26 8,23 12,18 6,14', ember.shine);
    });
    addBall(canvas, dodgeball, 22, 20, 10);
  }),
  card('boliche', canvas => {
    canvas.fill(sand.mid);
    for (let x = 0; x < size; x += 8) canvas.rect(x, 0, 1, size, sand.dark);
    // Painted over the upper ends of the seams between the boards.
    canvas.rect(0, 0, size, 12, violet.dark);
    canvas.rect(0, 12, size, 2, yellow.light);
    // The order counts: the pin at 28 is 20 wide and overlaps the others in columns 28 to 33 and
    // 42 to 47, so it comes last to stand in front.
    for (const [x, y] of [
      [14, 8],
      [42, 8],
      [28, 12],
    ] as const) {
      add(canvas, 'pino', x, y);
    }
    addBall(canvas, bowlingBall, 17, 48, 12);
  }),
];
