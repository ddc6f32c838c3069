// The walker: a round thief who waddles off under a flowerpot, sure that nobody will notice.

import { type Canvas, drawnRows, layer } from '../../canvas';
import { palette } from '../../palette';
import { ball } from '../../shading';
import { layInFront } from '../part';
import { frames, placed, smooth, tilted } from './rig';

/**
 * Draws seven frames of a walker who waddles and is then squashed. A table of poses holds the
 * numbers, and drawBlob turns one pose into a picture by stacking parts from back to front: far
 * foot, body, pot, face, near foot. Positions are worked out from a shared middle column and
 * ground row, so pot and face follow the body as it rises or flattens. Eyes, mouths and pot are
 * letter drawings coloured once and reused, while body, feet and leaves are outlines placed anew
 * for the pose.
 */
const { brick, cloud, green, pink, plum, violet } = palette;

const width = 60;
const height = 52;
const middle = 30;
const ground = 51;

/**
 * Also decides what is left out: 'flat' gets neither a face nor feet.
 */
type Face = 'sly' | 'hit' | 'flat';

/** Frames 0 to 3 are the walk: a foot ahead, then the other one passing it. 4 to 6 are what a stomp leaves of him. */
const poses: readonly Pose[] = (
  [
    // body             near foot   far foot
    // w   h  rise lean ahead lift  ahead lift  tilt  sprout
    [42, 26, 4, -1, 9, 0, -10, 0, 0, 2, 'sly'],
    [38, 29, 5, 3, 0, 0, 5, 2, 0.125, -2, 'sly'],
    [42, 26, 4, 1, -9, 0, 9, 0, 0, -2, 'sly'],
    [38, 29, 5, -3, 7, 2, -5, 0, -0.125, 2, 'sly'],
    [50, 18, 1, 0, -13, 0, 12, 0, 0, -3, 'hit'],
    [53, 12, 0, 0, -17, 0, 16, 0, 0.125, 3, 'hit'],
    [55, 6, 0, 0, 0, 0, 0, 0, 0, 0, 'flat'],
  ] as const
).map(([wide, tall, rise, lean, nearAhead, nearLift, farAhead, farLift, tilt, sprout, face]) => ({
  wide,
  tall,
  rise,
  lean,
  nearFoot: { ahead: nearAhead, lift: nearLift },
  farFoot: { ahead: farAhead, lift: farLift },
  tilt,
  sprout,
  face,
}));

interface Pose {
  /**
   * Full width in pixels. The body's unit outline runs from -1 to 1, so drawBody scales it by half
   * of this.
   */
  wide: number;
  tall: number;
  /** How far the body's lower end is above the ground. */
  rise: number;
  /**
   * In degrees; a positive lean carries the head to the right.
   */
  lean: number;
  nearFoot: { ahead: number; lift: number };
  farFoot: { ahead: number; lift: number };
  /** The slope of the pot. */
  tilt: number;
  /** How far the sprout's tips lag behind. */
  sprout: number;
  face: Face;
}

/**
 * A unit outline with its foot at 0,0 and its top at y = -1, so that scaling and leaning leave the
 * foot where it stands.
 */
const bodyShape = smooth('-1,-0.34 -0.9,-0.7 -0.5,-0.95 0.05,-1 0.55,-0.94 0.9,-0.68 1,-0.34 0.8,-0.05 0,0 -0.8,-0.05');

const ink = { o: violet.deep, w: cloud.light, s: cloud.dark, p: plum.deep, g: cloud.shine, c: pink.mid };
const openEye = drawnRows(
  ['..ooo..', '.osssoo', 'oswwwpp', 'owwwpgp', 'owwwppp', 'owwwppp', '.owwwpo', '..ooo..'],
  ink,
);
const shutEye = drawnRows(['pp.....', 'pppp...', '..pppp.', '....ppp', '..pppp.', 'pppp...', 'pp.....'], ink);
const grin = drawnRows(['p........p', '.pppwwppp.', '....ww....'], ink);
const gasp = drawnRows(['.pppppp.', 'pwwppwwp', 'pppppppp', '.pccccp.'], ink);

const clay = { l: brick.light, m: brick.mid, d: brick.dark, e: brick.deep };
const potRim = drawnRows(['lllllllllllllmmm', 'lmmmmmmmmmmmdddd', 'mmmmmmmmmmmmdddd'], clay);
/**
 * The darkest row on top is the shadow right under the rim.
 */
const potBody = drawnRows(
  ['eeeeeeeeeeee', 'lmmmmmmmdddd', 'lmmmmmmmdddd', '.lmmmmmddd..', '.lmmmmmddd..', '.mmmmmmddd..'],
  clay,
);

function drawFoot(canvas: Canvas, ahead: number, lift: number): void {
  const x = middle + ahead;
  const y = ground - lift;
  layInFront(canvas, foot => {
    foot.polygon(smooth(placed('-5,-1 -5,-4 -1,-6 4,-5 7,-2 6,0 -4,0', { x, y })), violet.mid);
    // The sole's strip is as wide as the canvas, but over() keeps it to the pixels of this foot.
    foot.over('any', () => foot.rect(0, y - 2, width, 2, violet.dark));
    foot.rect(x - 3, y - 5, 3, 1, violet.light);
  });
}

function drawBody(canvas: Canvas, { wide, tall, rise, lean }: Pose): void {
  const foot = ground - rise;
  // Sized first and turned second, so the body leans as a whole and is not skewed. In frame 0 the
  // foot is at 51 - 4 = 47 and the top, 26 higher, at about 21.
  const shape = placed(placed(bodyShape, { scaleX: wide / 2, scaleY: tall }), { x: middle, y: foot, turn: lean });
  const limits = { lightAbove: 0.82, darkBelow: 0.12 };
  layInFront(canvas, body => {
    body.polygon(shape, ball(violet, middle, foot - tall * 0.5, wide * 0.54, tall * 0.6, limits));
    // The stomped bodies, 18 high or less, get no highlights. Their fixed offsets from the top
    // would slide down the body, and at a height of 6 the lower one would fall below the foot.
    if (tall < 20) return;
    body.rect(middle - 12, foot - tall + 5, 4, 2, violet.shine);
    body.rect(middle - 14, foot - tall + 7, 2, 2, violet.shine);
  });
}

/** The pot with its sprout, standing with its foot at the point. */
function drawPot(canvas: Canvas, x: number, y: number, { tilt, sprout }: Pose): void {
  const at = { x, y: y - 7 };
  const leaf = (path: string, tone: string): void => {
    // Points higher than 2 above the root shift sideways by the lag; the root stays in the pot.
    const lagging = placed(path, {}).map(([px, py]) => [px + (py < -2 ? sprout : 0), py] as const);
    layInFront(canvas, part => part.polygon(placed(smooth(lagging), at), tone));
  };
  // The leaves come before the pot, so that the rim hides their roots.
  leaf('0,0 -2,-5 -8,-7 -7,-3', green.mid);
  leaf('0,0 1,-6 7,-9 7,-4', green.light);
  for (const [rows, rise] of [
    [potBody, 5],
    [potRim, 8],
  ] as const) {
    // Both pieces sit on layers of equal size with the pot's foot at 16,16, so one slope tilts
    // them alike. The body fills rows 11 to 16 and the rim rows 8 to 10, right above it.
    const level = layer(32, 20, part => part.blit(rows, 16 - rows.width / 2, 16 - rise));
    layInFront(canvas, part => part.blit(tilted(level, tilt), x - 16, y - 16));
  }
}

function drawFace(canvas: Canvas, x: number, y: number, face: Face): void {
  if (face === 'sly') {
    canvas.blit(openEye, x - 8, y - 4);
    canvas.blit(openEye, x + 2, y - 4);
    for (const brow of ['-9,-6 -1,-3', '9,-6 3,-3']) canvas.stroke(placed(brow, { x, y }), 2, 2, plum.deep);
    canvas.blit(grin, x - 4, y + 5);
    for (const side of [-10, 9]) canvas.rect(x + side, y + 4, 3, 2, pink.mid);
  } else if (face === 'hit') {
    canvas.blit(shutEye, x - 16, y - 3);
    // Mirrored, so that the two squeezed eyes point at each other.
    canvas.blit(shutEye, x + 7, y - 3, { flipX: true });
    canvas.blit(gasp, x - 4, y + 1);
  }
}

function drawBlob(canvas: Canvas, pose: Pose): void {
  const { tall, rise, lean, nearFoot, farFoot, face } = pose;
  // Rounded because the pot is blitted pixel by pixel. In frame 1 the head moves 29 * sin(3°),
  // about 1.5, and lands on column 32.
  const headX = Math.round(middle + tall * Math.sin((lean * Math.PI) / 180));
  const headY = ground - rise - tall;
  if (face !== 'flat') drawFoot(canvas, farFoot.ahead + 3, farFoot.lift);
  drawBody(canvas, pose);
  // Three pixels lower than the top of the head, so the pot sits on him without a gap.
  drawPot(canvas, headX, headY + 3, pose);
  drawFace(canvas, middle + 4, Math.round(ground - rise - tall * 0.52), face);
  // Three pixels back, while the far foot goes three ahead, which keeps the feet apart as they
  // pass.
  if (face !== 'flat') drawFoot(canvas, nearFoot.ahead - 3, nearFoot.lift);
  canvas.outline();
}

export const pictures = frames('blob', width, height, poses, drawBlob);
