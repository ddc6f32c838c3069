/*
 * Checks one game's sports.json: its cups have whole teams of known athletes, their levels climb,
 * and no athlete is out of reach. The lists of athletes and of rivals are worked out once from the
 * file, and the tests only read them.
 */
import { expect, test } from 'vitest';
import design from '../../../../games/farol/design/sports.json';

/** How many athletes of a side play for the cup. */
const sides: Readonly<Record<string, number>> = {
  ...{ tennis: 1, pingpong: 1, badminton: 1, bowling: 1 },
  ...{ volley: 2, basket: 2 },
  ...{ soccer: 3, hockey: 3, dodgeball: 3 },
};

const athletes = design.chars.map(({ id }) => id);
const rivals = Object.values(design.cups).flatMap(cup => cup.rivals);

test('every sport has a cup, and its rivals a whole side of different athletes', () => {
  expect(Object.keys(design.cups).sort()).toEqual(Object.keys(sides).sort());
  for (const [sport, cup] of Object.entries(design.cups)) {
    expect(cup.rivals.length, sport).toBeGreaterThan(2);
    for (const { name, chars } of cup.rivals) {
      expect(chars.length, name).toBe(sides[sport]);
      // Unknown ids are dropped and doubles fall together in the set, so either one leaves it
      // smaller than the side.
      expect(new Set(chars.filter(id => athletes.includes(id))).size, name).toBe(sides[sport]);
    }
  }
});

test('each ladder rises, within 0 and 1', () => {
  for (const { name, rivals } of Object.values(design.cups)) {
    const levels = rivals.map(({ level }) => level);
    // The first level is compared with -1, so a ladder may begin at 0. Equal neighbours are faulty
    // too: 0.2, 0.5, 0.5 leaves [0.5].
    const faulty = levels.filter((level, i) => level < 0 || level > 1 || level <= (levels[i - 1] ?? -1));
    expect(faulty, name).toEqual([]);
  }
});

test('who is not free from the start can be won', () => {
  const won = new Set(rivals.flatMap(({ chars }) => chars));
  expect(design.chars.filter(({ id, start }) => !start && !won.has(id))).toEqual([]);
  expect(design.chars.filter(({ start }) => start).length).toBeGreaterThanOrEqual(3);
  expect(new Set(athletes).size).toBe(athletes.length);
});
