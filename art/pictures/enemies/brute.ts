// The raider: a troll with a bucket for a helmet, a picnic cloth for a kilt and a tree trunk for a club.

import { type Canvas, type Point, points } from '../../canvas';
import { drawFlash, drawTrail, drawWave, type Wave } from './blow';
import { drawArm, drawClub, drawHead, drawLeg, drawTorso, type Face } from './bruteParts';
import { frames, type Placing } from './rig';

const width = 273;
const height = 134;
/** The point on the ground below his middle: poses are measured from it, upwards negative. He looks to the left. */
const foot: Point = [136, 133];

/** In which order the parts lie over each other. */
const orders: Readonly<Record<string, string>> = {
  carry: 'far club legs torso head near',
  heave: 'club legs torso far head near',
  lift: 'far legs torso head club near',
  strike: 'far legs torso club near head',
  rise: 'far club legs torso near head',
};

/** 0 to 5 breathe in and out, 6 to 8 swing, 9 to 13 lie flat behind the blow, 14 gets up. */
const poses: readonly Pose[] = [
  // order | face | hip: x,y,turn,stretch | head: x,y,turn | feet | near arm | far arm | club's turn, lag, slip
  'carry | glare | 0,-12,0,1 | -7,-42,0 | 12,0 -13,0 | 17,-40 33,-32 25,-21 | -17,-38 -41,-34 -35,-19 | 4,0,0',
  'carry | glare | 0,-12,0,1.04 | -7,-44,0 | 12,0 -13,0 | 17,-41 34,-33 25,-22 | -17,-39 -42,-35 -35,-20 | 4,8,0',
  'carry | glare | 0,-12,0,1.08 | -7,-46,0 | 12,0 -13,0 | 17,-43 35,-35 25,-26 | -17,-41 -43,-36 -35,-22 | 2,14,0',
  'carry | glare | 0,-12,0,1.06 | -7,-45,0 | 12,0 -13,0 | 17,-42 35,-34 25,-21 | -17,-40 -43,-35 -35,-21 | 5,-12,0',
  'carry | glare | 0,-12,0,1 | -7,-42,0 | 12,0 -13,0 | 17,-41 33,-33 25,-20 | -17,-39 -41,-34 -35,-20 | 6,6,0',
  'carry | blink | 0,-12,0,0.97 | -7,-41,0 | 12,0 -13,0 | 17,-40 33,-32 25,-20 | -17,-38 -41,-33 -35,-19 | 5,-4,0',
  'heave | glee | 3,-9,12,0.92 | -4,-36,4 | 15,0 -14,0 | 20,-36 38,-30 34,-18 | -16,-32 -2,-12 24,-16 | 66,-20,0',
  'lift | yell | -1,-14,-3,1.1 | -10,-46,-6 | 10,0 -13,0 | 15,-44 27,-60 8,-76 | -16,-44 -30,-62 0,-80 | 14,30,0',
  'strike | yell | -4,-13,-20,1.04 | -22,-40,-10 | 12,0 -16,0 | 0,-44 -30,-64 -46,-50 | -24,-40 -40,-54 -52,-46 | -52,40,0',
  'strike | yell | 2,-11,-50,0.95 | -24,-17,-8 | 18,0 2,0 | -8,-26 -34,-22 -46,-12 | -20,-20 -44,-14 -50,-10 | -92,0,-9',
  'strike | glare | 2,-10,-54,0.92 | -24,-11,-2 | 18,0 2,0 | -8,-24 -34,-18 -46,-12 | -20,-20 -44,-12 -50,-10 | -90,-20,9',
  'strike | glare | 2,-10,-53,0.94 | -24,-12,-2 | 18,0 2,0 | -8,-24 -34,-18 -46,-13 | -20,-20 -44,-12 -50,-10 | -88,12,10',
  'strike | glare | 2,-10,-53,0.93 | -24,-11,0 | 18,0 2,0 | -8,-24 -34,-18 -46,-12 | -20,-20 -44,-12 -50,-10 | -90,-6,9',
  'strike | glare | 2,-11,-48,0.97 | -23,-14,2 | 18,0 2,0 | -8,-26 -34,-20 -44,-12 | -20,-22 -42,-14 -50,-10 | -89,0,9',
  'rise | yell | 3,-12,-20,0.97 | -17,-34,-4 | 15,0 -10,0 | 2,-38 -14,-24 -26,-14 | -20,-32 -48,-34 -38,-56 | -82,0,1',
].map(readPose);

const waves: Readonly<Record<number, Wave>> = {
  9: { heaps: '40,6 118,8 62,9 104,13 84,17', clods: '70,26,3 96,24,3 112,18,2 46,24,2', dust: '76,5,8 96,4,7 56,4,5' },
  10: { heaps: '36,4 56,6 76,9 118,13 98,18', clods: '66,24,3 104,30,3 122,20,2 52,30,2', dust: '82,6,8 60,4,6' },
  11: { heaps: '44,3 64,5 86,8 110,19', clods: '74,14,2 112,30,3 96,20,3', dust: '92,6,8 70,4,6 50,3,4' },
  12: { heaps: '74,3 96,7 118,15', clods: '104,14,3 122,24,2 84,6,2', dust: '104,5,7 82,4,5 58,3,4' },
  13: { heaps: '102,4 118,8', clods: '110,5,2 92,2,2', dust: '114,4,5 94,3,4' },
};

interface Pose {
  order: readonly string[];
  face: Face;
  hip: Placing;
  head: Placing;
  feet: readonly Point[];
  /** Shoulder, elbow and fist. */
  nearArm: readonly Point[];
  farArm: readonly Point[];
  /** The club in the near fist. */
  club: Placing;
  /** How far what hangs loose lags behind, in degrees. */
  lag: number;
  /** How far the bucket has slipped over his eyes. */
  slip: number;
}

function readPose(row: string): Pose {
  const [order = '', face = '', hip = '', head = '', feet = '', near = '', far = '', loose = ''] = row.split(' | ');
  const nearArm = fromFoot(near);
  const [fistX, fistY] = nearArm.at(-1) ?? foot;
  const [turn = 0, lag = 0, slip = 0] = loose.split(',').map(Number);
  return {
    order: (orders[order] ?? '').split(' '),
    face: face as Face,
    hip: readPlacing(hip),
    head: readPlacing(head),
    feet: fromFoot(feet),
    nearArm,
    farArm: fromFoot(far),
    club: { x: fistX, y: fistY, turn },
    lag,
    slip,
  };
}

function fromFoot(path: string): Point[] {
  return points(path).map(([x, y]) => [foot[0] + x, foot[1] + y]);
}

function readPlacing(text: string): Placing {
  const [x = 0, y = 0, turn = 0, stretch = 1] = text.split(',').map(Number);
  return { x: foot[0] + x, y: foot[1] + y, turn, scaleX: 2 - stretch, scaleY: stretch };
}

function drawBrute(canvas: Canvas, pose: Pose): void {
  const parts: Readonly<Record<string, () => void>> = {
    far: () => drawArm(canvas, pose.farArm),
    near: () => drawArm(canvas, pose.nearArm),
    club: () => drawClub(canvas, pose.club, pose.lag),
    legs: () => {
      for (const leg of [...pose.feet].reverse()) drawLeg(canvas, leg, pose.hip);
    },
    torso: () => drawTorso(canvas, pose.hip, pose.lag),
    head: () => drawHead(canvas, pose.head, pose),
  };
  for (const part of pose.order) parts[part]?.();
}

function drawFrame(canvas: Canvas, pose: Pose, frame: number): void {
  const wave = waves[frame];
  drawBrute(canvas, pose);
  if (wave) drawWave(canvas, wave, foot);
  canvas.rect(0, foot[1], width, 1, null);
  canvas.outline();
  if (frame === 8) drawTrail(canvas, [foot[0] - 5, foot[1] - 45], 10, -62);
  if (frame === 9) drawFlash(canvas, [foot[0] - 84, foot[1] - 6]);
}

export const pictures = frames('brute', width, height, poses, drawFrame);
