// The parts the brute is put together from, each drawn where his pose wants it.

import { type Canvas, drawnRows, type Path, type Point } from '../../canvas';
import { type Color, palette, type Ramp } from '../../palette';
import { layInFront } from '../part';
import { addSoftPart, type Placing, pixelAt, placed, smooth } from './rig';

const { blue, cloud, coral, leaf, orange, plum, red, sand, stone, wood } = palette;
const skin = orange;

export type Face = 'glare' | 'blink' | 'glee' | 'yell';

function addSoftShape(canvas: Canvas, ramp: Ramp, shape: Path, depth: number, details?: (part: Canvas) => void): void {
  addSoftPart(canvas, ramp, depth, part => part.polygon(shape, ramp.mid), details);
}

export function drawLeg(canvas: Canvas, [x, y]: Point, { x: hipX = 0, y: hipY = 0 }: Placing): void {
  const top: Point = [hipX + (x - hipX) * 0.8, hipY - 3];
  addSoftPart(canvas, skin, 5, leg => leg.stroke([top, [x, y - 8]], 17, 14, skin.mid));
  addSoftShape(canvas, skin, smooth(placed('-13,-1 -14,-5 -7,-10 5,-10 9,-5 8,-1 0,0', { x, y })), 5, part => {
    for (const toe of [-10, -6]) part.rect(x + toe, y - 4, 1, 3, skin.deep);
  });
}

/** The picnic cloth's colours by the tone of its folds and by how many of its stripes cross there. */
const gingham: Readonly<Record<string, readonly [Color, Color, Color]>> = {
  [cloud.light]: [cloud.light, blue.shine, blue.light],
  [cloud.mid]: [cloud.mid, blue.light, blue.mid],
  [cloud.dark]: [cloud.dark, blue.mid, blue.dark],
};

export function drawTorso(canvas: Canvas, hip: Placing, lag: number): void {
  const on = (path: string): Point[] => placed(path, hip);
  const [x, y] = pixelAt([hip.x ?? 0, hip.y ?? 0]);
  addSoftShape(canvas, skin, smooth(on('-20,0 -26,-12 -22,-25 -10,-34 10,-36 23,-29 27,-14 21,0 0,4')), 12, belly => {
    for (const [nx, ny] of on('-6,-12').map(pixelAt)) belly.rect(nx, ny, 2, 3, skin.deep);
  });
  addSoftShape(canvas, cloud, smooth(on('-24,-8 -10,-6 8,-6 25,-9 27,2 23,7 12,5 2,8 -9,5 -20,7 -26,2')), 7, cloth =>
    cloth.fill((px, py) => {
      const stripes = (((px - x) >> 2) & 1) + (((py - y) >> 2) & 1);
      return gingham[cloth.get(px, py) ?? '']?.[stripes];
    }),
  );
  drawLoot(canvas, on('-16,-6')[0] ?? [0, 0], lag);
  layInFront(canvas, rope => rope.polygon(on('-24,-11 -10,-7 10,-7 26,-11 26,-8 10,-4 -10,-4 -24,-8'), sand.mid));
}

/** The stolen carrot in his belt. */
function drawLoot(canvas: Canvas, [x, y]: Point, lag: number): void {
  const hanging = (path: string): Point[] => smooth(placed(path, { x, y, turn: 24 + lag }));
  addSoftShape(canvas, orange, hanging('-4,2 0,1 4,2 4,5 1,11 -1,11 -4,5'), 3);
  for (const [leaves, tone] of [
    ['0,3 -5,-2 -7,-10 -2,-6', leaf.mid],
    ['0,3 -1,-6 3,-12 5,-4', leaf.light],
  ] as const)
    layInFront(canvas, part => part.polygon(hanging(leaves), tone));
}

const ink = { p: plum.deep, w: cloud.light, s: cloud.dark, g: cloud.shine, o: skin.deep, k: skin.dark };
const farEye = drawnRows(
  ['pp........', 'pppp......', 'wppppp....', 'pppppppp..', 'pgppwwpppp', 'ppppwwwwwo', '.pppwwwwo.', '..oooooo..'],
  ink,
);
const nearEye = drawnRows(
  ['........pp', '......pppp', '....pppppw', '..ppppwwww', 'pppppppwwo', 'opgppwwwwo', '.ppppwwwo.', '..oooooo..'],
  ink,
);
const wideEye = drawnRows(
  ['..ooooo..', '.owwwwwo.', 'oppppwwwo', 'opgppwwwo', 'oppppwwwo', 'oppppwwwo', '.owwwwwo.', '..ooooo..'],
  ink,
);
const shutEye = drawnRows(['.........', '.kkkkkkk.', 'kkkkkkkkk', 'kkkkkkkkk', 'pkkkkkkkp', '.ppppppp.'], ink);
const gladEye = drawnRows(['.........', '..ppppp..', '.ppppppp.', 'ppp...ppp', 'pp.....pp'], ink);

const eyes: Readonly<Record<Face, readonly [far: Canvas, near: Canvas]>> = {
  glare: [farEye, nearEye],
  blink: [shutEye, shutEye],
  glee: [gladEye, gladEye],
  yell: [wideEye, wideEye],
};

interface Mood {
  face: Face;
  /** How far the ear and all else that hangs loose lags behind, in degrees. */
  lag: number;
  /** How far the bucket has slipped over the eyes. */
  slip: number;
}

export function drawHead(canvas: Canvas, head: Placing, { face, lag, slip }: Mood): void {
  const on = (path: string): Point[] => placed(path, head);
  const [x, y] = pixelAt([head.x ?? 0, head.y ?? 0]);
  const ear = (path: string): Point[] => smooth(placed(placed(path, { x: 14, y: -9, turn: lag / 2 }), head));
  addSoftShape(canvas, skin, ear('0,-4 9,-11 17,-12 13,-1 1,4'), 4, part =>
    part.polygon(ear('3,-1 7,-6 14,-9 10,-2'), coral.dark),
  );
  addSoftShape(canvas, skin, smooth(on('-16,-3 -18,-13 -15,-23 0,-27 14,-23 17,-13 14,0 0,5')), 8);
  if (slip < 0)
    for (const hair of ['-3,-26 -6,-30 -9,-30', '0,-26 0,-31 -3,-34', '3,-26 6,-30 6,-33'])
      canvas.stroke(on(hair), 2, 1, plum.deep);
  layInFront(canvas, strap => strap.stroke(on('15,-22 15,-12 11,-3'), 2, 2, stone.light));
  const [far, near] = eyes[face];
  canvas.blit(far, x - 17, y - 19);
  canvas.blit(near, x, y - 19);
  drawJaw(canvas, head, face === 'yell' ? 6 : 0);
  addSoftShape(canvas, skin, smooth(on('-16,-7 -9,-12 -3,-10 -1,-6 -7,-3 -15,-4')), 4, nose => {
    for (const [nx, ny] of on('-12,-6 -6,-6').map(pixelAt)) nose.rect(nx, ny, 2, 1, skin.deep);
  });
  drawBucket(canvas, { ...head, y: (head.y ?? 0) + slip });
}

/** The lower jaw, dropped by `open` pixels. */
function drawJaw(canvas: Canvas, head: Placing, open: number): void {
  const on = (path: string): Point[] => placed(path, head);
  if (open > 0) {
    layInFront(canvas, mouth => {
      mouth.polygon(on('-18,-6 12,-7 12,4 -17,4'), plum.dark);
      mouth.over('any', () => mouth.polygon(on('-16,-6 10,-7 10,-4 -16,-3'), cloud.light));
      mouth.over([plum.dark], () => mouth.polygon(on('-10,4 -8,1 2,1 6,4'), red.mid));
    });
  }
  addSoftShape(canvas, skin, placed(smooth(on('-20,-2 -10,-3 4,-3 12,-4 14,1 8,8 -6,9 -17,6')), { y: open }), 5);
  for (const tusk of ['-18,-1 -12,-1 -16,-8', '5,-2 11,-2 9,-9'])
    layInFront(canvas, part => part.polygon(placed(on(tusk), { y: open }), cloud.light));
}

/** Of a grey that stays grey when the weather recolours him. */
function drawBucket(canvas: Canvas, place: Placing): void {
  const on = (path: string): Point[] => placed(path, place);
  layInFront(canvas, side => {
    side.polygon(on('-15,-23 15,-23 11,-39 -11,-39'), stone.mid);
    side.polygon(on('-13,-23 -6,-23 -5,-39 -10,-39'), stone.light);
    side.polygon(on('-11,-23 -9,-23 -7,-39 -9,-39'), stone.shine);
    side.polygon(on('7,-23 15,-23 11,-39 5,-39'), stone.dark);
    for (const ring of ['-13,-30 12,-30', '-12,-35 11,-35']) {
      const [from, to] = on(ring).map(pixelAt);
      if (from && to) side.over([stone.mid, stone.light, stone.shine], () => side.line(...from, ...to, stone.dark));
    }
  });
  layInFront(canvas, rim => {
    rim.polygon(on('-17,-25 17,-25 17,-21 -17,-21'), stone.mid);
    rim.over('any', () => {
      rim.polygon(on('-17,-25 6,-25 6,-23 -17,-23'), stone.light);
      rim.polygon(on('8,-25 17,-25 17,-21 8,-21'), stone.dark);
    });
  });
}

/** From the shoulder over the elbow to the fist. */
export function drawArm(canvas: Canvas, joints: readonly Point[]): void {
  const [x, y] = pixelAt(joints.at(-1) ?? [0, 0]);
  addSoftPart(canvas, skin, 6, arm => arm.stroke(joints, 15, 11, skin.mid));
  addSoftShape(canvas, skin, smooth(placed('-7,-5 0,-7 7,-5 8,1 5,6 -3,7 -8,2', { x, y })), 5, fist => {
    for (const finger of [-4, 0]) fist.rect(x + finger, y, 1, 5, skin.deep);
  });
}

/** Held at its thin end, pointing up; its last twig swings by `twig` degrees. */
export function drawClub(canvas: Canvas, club: Placing, twig: number): void {
  const on = (path: string): Point[] => placed(path, club);
  const [[x, y] = [0, 0]] = on('11,-40');
  for (const [turn, tone] of [
    [92, leaf.mid],
    [48, leaf.light],
  ] as const) {
    const leafShape = smooth(placed('0,0 -3,-4 -3,-8 0,-12 3,-8 3,-4', { x, y, turn: (club.turn ?? 0) + turn + twig }));
    layInFront(canvas, part => part.polygon(leafShape, tone));
  }
  addSoftShape(canvas, wood, smooth(on('-3,9 3,9 4,-4 8,-20 13,-38 10,-50 -10,-50 -13,-38 -8,-20 -4,-4')), 6);
  for (const groove of ['-4,-12 -5,-19', '3,-16 4,-21', '-7,-35 -7,-42', '4,-34 5,-40'])
    canvas.stroke(on(groove), 1, 1, wood.dark);
  layInFront(canvas, end => {
    end.polygon(smooth(on('-10,-49 0,-53 10,-49 0,-45')), wood.shine);
  });
  addSoftShape(canvas, stone, on('-11,-25 11,-25 13,-31 -13,-31'), 3);
}
