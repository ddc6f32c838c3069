// The pixel heroine: the child of `icon_player`, as players see her run and jump. Her clothes show her colour power.

import { type Canvas, drawnRows, type Path, type Point, points } from '../../canvas';
import { type Color, palette, type Ramp } from '../../palette';
import { bevel } from '../../shading';
import { layInFront } from '../part';
import type { Picture } from '../picture';
import { arms, band, boots, head, locks, mouths, type Part, sprouts, stream, tails } from './parts';
import { blows, type Grip, grips, hands, type Leg, type Pose, poses } from './poses';
import { placeAt, type Tool, tools } from './tools';

const { blue, cloud, coral, green, leaf, plum, red, sand, skin, violet, wood, yellow } = palette;

const size = 40;
/** With a tool she needs more room: as much on both sides, so that her body stays in the middle. */
const armed = { width: 72, height: 58 };

interface Clothes {
  tunic: Ramp;
  scarf: Ramp;
  boots: Ramp;
}

const wardrobe = {
  basic: { tunic: violet, scarf: yellow, boots: wood },
  green: { tunic: green, scarf: green, boots: green },
  blue: { tunic: blue, scarf: blue, boots: blue },
  red: { tunic: red, scarf: red, boots: red },
  yellow: { tunic: yellow, scarf: yellow, boots: yellow },
} satisfies Record<string, Clothes>;

/** The colours behind the parts' characters. */
type Ink = Readonly<Record<string, Color>>;

const headInk: Ink = {
  H: wood.mid,
  h: wood.dark,
  b: wood.deep,
  s: skin.light,
  S: skin.mid,
  c: coral.mid,
  e: plum.deep,
  w: cloud.light,
  o: skin.deep,
  r: coral.dark,
  G: leaf.light,
  g: leaf.mid,
  D: leaf.dark,
};

function nearInk({ boots: { light, mid, dark } }: Clothes): Ink {
  return { s: skin.light, S: skin.mid, k: sand.shine, K: sand.mid, B: light, n: mid, N: dark };
}

/** The limbs on the side away from us lie in her shade. */
function farInk({ boots: { mid, dark, deep } }: Clothes): Ink {
  return { s: skin.mid, S: skin.dark, k: sand.mid, K: sand.dark, B: mid, n: dark, N: deep };
}

function woolInk({ scarf: { shine, light, mid, dark } }: Clothes): Ink {
  return { i: shine, l: light, m: mid, d: dark };
}

function put(canvas: Canvas, { x, y, rows }: Part, [jointX, jointY]: Point, ink: Ink, mirrored = false): void {
  const drawing = drawnRows(rows, ink);
  canvas.blit(drawing, jointX + (mirrored ? 1 - x - drawing.width : x), jointY + y, { flipX: mirrored });
}

function drawLeg(canvas: Canvas, hip: Point, { joints, boot }: Leg, ink: Ink): void {
  const [knee = hip, ankle = hip] = points(joints);
  const middle = ([x, y]: Point): Point => [x + 0.5, y + 0.5];
  layInFront(canvas, leg => {
    leg.stroke([middle(hip), middle(knee)], 2.4, 2.4, ink.s ?? null);
    leg.stroke([middle(knee), middle(ankle)], 2.4, 2.4, ink.s ?? null);
  });
  layInFront(canvas, foot => put(foot, boots[boot], ankle, ink));
}

/** The waves run along the scarf from the neck and grow on their way; `phase` is the part of a wave that has passed. */
function drawStream(canvas: Canvas, [neckX, neckY]: Point, phase: number, ink: Ink): void {
  stream.forEach((column, i) => {
    const sway = Math.round(Math.min(1.9, i / 4) * Math.sin((i / 19 - phase) * Math.PI * 2));
    [...column].forEach((tone, j) => {
      canvas.set(neckX - 6 - i, neckY + sway + j, ink[tone] ?? null);
    });
  });
}

function drawTunic(canvas: Canvas, [neckX, neckY]: Point, [hipX, hipY]: Point, cloth: Ramp): void {
  const shoulders: Point[] = [
    [neckX - 4, neckY],
    [neckX + 4, neckY],
  ];
  canvas.polygon([...shoulders, [hipX + 5.5, hipY + 2], [hipX - 5.5, hipY + 2]], cloth.mid);
  bevel(canvas, cloth);
  canvas.over('any', () => canvas.rect(0, hipY, canvas.width, 1, cloth.shine));
}

interface Held {
  tool: Tool;
  grip: Grip;
}

function drawHeld(canvas: Canvas, [neckX, neckY]: Point, { tool, grip }: Held): void {
  const [handX, handY] = hands[grip.arm];
  const hand: Point = [neckX - 2.5 + handX, neckY + 3.5 + handY];
  layInFront(canvas, part => tool.draw(part, placeAt(hand, grip.angle), hand));
}

/** The same pose in a larger picture: upon the lowest row, and in the middle. */
function roomier(pose: Pose): Pose {
  const [right, down] = [(armed.width - size) / 2, armed.height - size];
  const moved = (path: Path): Point[] => points(path).map(([x, y]) => [x + right, y + down]);
  const leg = ({ joints, boot }: Leg): Leg => ({ joints: moved(joints), boot });
  return { ...pose, spine: moved(pose.spine), near: leg(pose.near), far: leg(pose.far) };
}

function drawHeroine(canvas: Canvas, pose: Pose, clothes: Clothes, held?: Held): void {
  const [neck = [0, 0], hips = [0, 0]] = points(pose.spine);
  const [neckX, neckY] = neck;
  const [hipX, hipY] = hips;
  const [near, far, wool] = [nearInk(clothes), farInk(clothes), woolInk(clothes)];
  const [nearArm, farArm] = typeof pose.arms === 'string' ? [pose.arms, pose.arms] : pose.arms;
  const { tail } = pose;

  layInFront(canvas, part => {
    if (typeof tail === 'number') drawStream(part, neck, tail, wool);
    else put(part, tails[tail], neck, wool);
  });
  layInFront(canvas, part => put(part, arms[farArm], [neckX + 3, neckY + 3], far, nearArm === farArm));
  drawLeg(canvas, [hipX + 1, hipY], pose.far, far);
  drawLeg(canvas, [hipX - 1, hipY], pose.near, near);
  if (held?.tool.onBack) layInFront(canvas, part => held.tool.onBack?.(part, neck));
  layInFront(canvas, part => drawTunic(part, neck, hips, clothes.tunic));
  if (held) drawHeld(canvas, neck, held);
  layInFront(canvas, part => put(part, arms[held?.grip.arm ?? nearArm], [neckX - 3, neckY + 3], near));
  layInFront(canvas, part => put(part, band, neck, wool));
  layInFront(canvas, part => {
    for (const piece of [locks[pose.lock], head, mouths[pose.mouth]]) put(part, piece, neck, headInk);
  });
  put(canvas, sprouts[pose.sprout], neck, headInk);
  canvas.outline();
}

export const pictures: Picture[] = [
  ...Object.entries(wardrobe).flatMap(([color, clothes]) =>
    Object.entries(poses).map(
      ([frame, pose]): Picture => ({
        folder: 'heroi',
        key: `tiri_${color}_${frame}`,
        width: size,
        height: size,
        draw: canvas => drawHeroine(canvas, pose, clothes),
      }),
    ),
  ),
  ...Object.entries(tools).flatMap(([name, tool]) =>
    Object.entries({ ...poses, ...blows }).map(
      ([frame, pose]): Picture => ({
        folder: 'heroi',
        key: `tiri_${name}_basic_${frame}`,
        ...armed,
        draw(canvas) {
          const grip = tool.grips?.[frame] ?? grips[frame];
          drawHeroine(canvas, roomier(pose), wardrobe.basic, grip && { tool, grip });
        },
      }),
    ),
  ),
];
