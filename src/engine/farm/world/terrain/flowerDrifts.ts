// Flowers that stand together in drifts, most of a drift in one colour, with grass between them.
import type { Point } from '../../core/math';
import type { Painting } from './painting';
import type { Rect } from './zone';

const stemColour = '#4f9434';
const bladeColours = ['#4c9236', '#7cb83e'];
const yellowPetals: ReadonlySet<string> = new Set(['#ffd84a', '#ffcc22', '#ffb000', '#ffe066']);
const plantsPerUnit = 3.2;
/** So many flowers have the colour of the drift; the others that of the next one. */
const mainPart = 0.75;

/** Lets a drift grow in an oval, wherever a plant finds a free place. */
export function growDrift(
  painting: Painting,
  { x, z, w, d }: Readonly<Rect>,
  colours: readonly string[],
  draw: () => number,
  isFree: (place: Point) => boolean,
): void {
  const first = Math.floor(draw() * colours.length);
  for (let left = Math.ceil(w * d * plantsPerUnit) + 3; left > 0; left--) {
    const [angle, reach] = [2 * Math.PI * draw(), Math.sqrt(draw()) / 2];
    const place = { x: x + Math.sin(angle) * reach * w, z: z + Math.cos(angle) * reach * d };
    const [size, chance] = [0.75 + 0.5 * draw(), draw()];
    if (!isFree(place)) continue;
    for (const side of [-1, 1]) {
      const foot = { x: place.x + 0.09 * side, y: 0, z: place.z - 0.04 };
      painting.blade(0.06 * size, 0.3 * size, bladeColours[chance < 0.5 ? 0 : 1] ?? stemColour, foot, 0.35 * side);
    }
    const colour = colours[(first + (chance < mainPart ? 0 : 1)) % colours.length];
    if (colour && reach < 0.47) addFlower(painting, place, size, colour, 6 * chance);
  }
}

function addFlower(painting: Painting, { x, z }: Point, size: number, colour: string, yaw: number): void {
  const height = 0.3 * size;
  painting.box(0.035, height, stemColour, { x, y: 0, z });
  painting.blossom(0.15 * size, colour, heartOf(colour), { x, y: height + 0.03, z }, yaw);
}

/** Yellow, but where that would not show. */
export function heartOf(petals: string): string {
  return yellowPetals.has(petals) ? '#b8702a' : '#ffd75a';
}
