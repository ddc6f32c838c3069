/*
 * Checks the layout rules with numbers alone, without a page: a label is a plain object of given
 * size, and its place is read back from its point plus aside and lift. speaker builds one through
 * voiceOf and iconOf, and formsOf runs arrange on a set of them against a scene. arrange writes
 * into the labels, so the form of one call carries over into the next, and positions mean
 * something only after it has run.
 */
import { expect, test } from 'vitest';
import { arrange, type Box, type Form, iconOf, type Scene, type Speaker, voiceOf } from './labelRules';

const scene: Scene = {
  farmer: { left: 190, top: 360, right: 210, bottom: 400 },
  arrow: null,
  others: [{ left: 0, top: 0, right: 400, bottom: 80 }],
  width: 400,
  height: 800,
  unit: 28,
};

function speaker(className: string, text: string, x: number, y: number, more: Partial<Speaker> = {}): Speaker {
  // Measured from the middle of the farmer's lower edge: at x 300, y 400 it is 100 / 28, about 3.6
  // units.
  const away = Math.hypot(x - 200, y - 400) / scene.unit;
  const shape = { width: 60, height: 24, aside: 0, lift: 0, isUnderfoot: false };
  const icon = iconOf(text);
  // The overrides come last, so a test can set a distance that does not follow from the place.
  return { voice: voiceOf(className, ''), text, icon, x, y, away, called: false, form: 'none', ...shape, ...more };
}

function formsOf(speakers: readonly Speaker[], seen = scene): Form[] {
  // arrange sorts its list in place; the copy keeps the forms in the caller's order.
  arrange([...speakers], seen);
  return speakers.map(({ form }) => form);
}

test.each([
  ['🌽×6', '🌽'],
  ['😴💤', '😴💤'],
  ['⚙️ 3', '⚙️'],
  ['＋', '＋'],
  ['＋ Construir', '＋'],
  ['abc 🌽', ''],
])('the picture for "%s" is "%s"', (text, icon) => {
  expect(iconOf(text)).toBe(icon);
});

test.each<[string, Speaker, Form]>([
  ['near', speaker('bub ready', '🌽×6', 300, 400), 'full'],
  ['far', speaker('bub ready', '🌽×6', 200, 700), 'icon'],
  ['far, with nothing that matters from there', speaker('bub need', '🌾0/2', 200, 700), 'none'],
  ['far, but what the task means', speaker('bub need', '🌾0/2', 200, 700, { called: true }), 'full'],
  ['a picture only, however near', speaker('bub', '🥚', 300, 400), 'icon'],
  ['under the counters', speaker('bub ready', '🌽×6', 200, 60, { away: 1 }), 'none'],
])('a label that is %s', (_, label, form) => {
  expect(formsOf([label])).toEqual([form]);
});

test('a label makes way for the farmer, for the arrow over him, and for the edge of the window', () => {
  const over = speaker('bub ready', '🌽×6', 200, 390);
  const under = speaker('pad', '🐄 Vaca', 200, 395);
  const edge = speaker('bub ready', '🥕×6', 385, 500, { away: 4 });
  expect(formsOf([over, under, edge])).toEqual(['full', 'full', 'full']);
  expect(over.y + over.lift).toBe(scene.farmer.top);
  // A pad hangs, so it takes the shorter way: 5 down instead of 59 up.
  expect(under.y + under.lift).toBe(scene.farmer.bottom);
  expect(edge.x + edge.aside + edge.width / 2).toBeLessThan(scene.width);

  const arrow = { left: 185, top: 320, right: 215, bottom: 365 };
  // The lift starts again from 0: 30 up clears the farmer, 40 more the arrow, and 70 is within the
  // limit of 76.
  expect(formsOf([over], { ...scene, arrow })).toEqual(['full']);
  expect(over.y + over.lift).toBe(arrow.top);
});

test('of two that would lie on each other the nearer one speaks, and goes on when the farmer takes a step', () => {
  const first = speaker('bub', '🪙120', 300, 400);
  const second = speaker('bub', '🪙80', 310, 410);
  expect(formsOf([second, first])).toEqual(['none', 'full']);
  // Already written out, it counts 1.5 less: 4.57 - 1.5 = 3.07, still before 3.94. Three units
  // more make 6.07, and the turn passes.
  first.away += 1;
  expect(formsOf([second, first])).toEqual(['none', 'full']);
  first.away += 3;
  expect(formsOf([second, first])).toEqual(['full', 'none']);
});

test('what the farmer stands on speaks before whoever is closer, and before what the task waits for', () => {
  const resident = speaker('vsay order', '🌽 0/2', 200, 450, { called: true });
  const offer = speaker('mbub wanted', '✨ 3× 🐔', 200, 470);
  const price = speaker('pad', '🐄 Vaca 900 🪙', 200, 434, { away: 2.4, isUnderfoot: true });
  // The price takes its place first, so the offer moves above the farmer; the resident's words and
  // picture would both lie on the price.
  expect(formsOf([resident, offer, price])).toEqual(['none', 'full', 'full']);
});

test('equal ones close together speak with one voice', () => {
  const pads = [300, 390].map(x => speaker('pad open', '＋ Construirpare aqui', x, 450));
  expect(formsOf(pads).filter(form => form === 'full')).toHaveLength(1);
  const cows = [100, 130, 330].map(x => speaker('bub', '🥛', x, 600));
  // The middle cow is nearest and speaks first. The left one is 30 pixels from it, within 2.4 * 28
  // = 67; the right one is 200 away.
  expect(formsOf(cows)).toEqual(['none', 'icon', 'icon']);
});

test.each<[place: string, x: number, y: number]>([
  ['at the edge', 395, 500],
  ['under the counters', 200, 90],
  ['over the farmer', 200, 395],
])('the offer that the task waits for is written out even %s, and hides nothing', (_, x, y) => {
  const offer = speaker('mbub wanted', '✨ 3× 🐔', x, y, { away: 30 });
  expect(formsOf([speaker('bub ready', '🌽×6', x, y), offer])[1]).toBe('full');
  const left = offer.x + offer.aside - offer.width / 2;
  const top = offer.y + offer.lift - offer.height;
  const isOver = (box: Box): boolean =>
    left < box.right && left + offer.width > box.left && top < box.bottom && top + offer.height > box.top;
  expect([scene.farmer, ...scene.others].some(isOver)).toBe(false);
  expect(left + offer.width).toBeLessThanOrEqual(scene.width);
});

test('a crowd is never a wall of words', () => {
  const crowd = Array.from({ length: 12 }, (_, i) =>
    speaker('bub', `🪙${i}`, 40 + 80 * (i % 4), 450 + 40 * Math.floor(i / 4), { away: 2 }),
  );
  // All twelve have room and differ in text; the limit is 400 / 100 = 4 written out.
  expect(formsOf(crowd).filter(form => form === 'full')).toHaveLength(4);
});
