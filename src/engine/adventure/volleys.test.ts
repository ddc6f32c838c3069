/*
 * Checks `nextVolley` in two ways: single volleys against worked numbers, and a long run of calls
 * for the order of a boss's patterns. The first needs a fresh shooter for each case, the second
 * one shooter throughout, because each boss call moves `bossPhase` on.
 */
import { expect, test } from 'vitest';
import { nextVolley, type Shooter, type Volley } from './volleys';

const foe: Shooter = { boss: false, hp: 10, maxHp: 10, shot: 'ring', fireRate: 0.5, spinA: 0, bossPhase: 0 };
/**
 * Strength is (250 − 200) / 280, about 0.18, so a ring has 10 + round(1.07) = 11 bullets.
 */
const boss: Shooter = { ...foe, boss: true, hp: 250, maxHp: 250 };
/**
 * 480 is the least `maxHp` that gives full strength, 1.
 */
const strong: Shooter = { ...boss, hp: 480, maxHp: 480 };

const fullTurn = 2 * Math.PI;

// A ring's `from` is random, so no ring case names it.
test.each<[string, Shooter, Partial<Volley>]>([
  ['a ring', foe, { count: 10, step: fullTurn / 10, speed: 4.2, pause: 2 }],
  ['a spiral', { ...foe, shot: 'spiral', spinA: 1 }, { count: 2, from: 1.42, step: Math.PI, speed: 3.78, pause: 2 }],
  ['an aimed fan', { ...foe, shot: 'aimed' }, { count: 3, from: 0.78, step: 0.22, speed: 5.46, pause: 2 }],
  ['a burst', { ...foe, shot: 'burst' }, { count: 0, burst: 6, pause: 2 }],
  ["a boss's ring", boss, { count: 11, pause: 2 }],
  ["an enraged boss's ring", { ...boss, hp: 124 }, { count: 15, pause: 1.5 }],
  ["a strong boss's ring", strong, { count: 16, speed: 5.4 }],
  ["a strong boss's spiral", { ...strong, bossPhase: 4 }, { count: 3, speed: 4.86, pause: 1 / 9 }],
  ["a strong boss's fan", { ...strong, bossPhase: 8 }, { count: 5, speed: 7.02, pause: 0.7 }],
  ["a strong boss's burst", { ...strong, bossPhase: 12 }, { count: 0, burst: 9, pause: 1.2 }],
])('%s', (_name, shooter, expected) => {
  // The copy keeps changes to `spinA` and `bossPhase` out of the shared constants.
  const volley = nextVolley({ ...shooter }, 1);
  for (const [field, value] of Object.entries(expected)) expect(volley).toHaveProperty(field, expect.closeTo(value));
});

test.each([
  ['ring', 3, 4],
  ['spiral', 23, 24],
] as const)('a boss at home in the %s fires %i rings, then %i volleys of each pattern', (shot, rings, volleys) => {
  // The phase rises before it is divided, so the first round has one ring fewer: phases 1 to 3,
  // not 0 to 3.
  const shooter = { ...boss, shot };
  const patterns = Array.from({ length: rings + 4 * volleys }, () => {
    const { burst, count, step } = nextVolley(shooter, 0);
    if (burst > 0) return 'burst';
    if (count > 9) return 'ring';
    return step > 1 ? 'spiral' : 'aimed';
  });
  const turns = ['spiral', 'aimed', 'burst', 'ring'].flatMap(pattern => Array.from({ length: volleys }, () => pattern));
  expect(patterns).toEqual([...Array.from({ length: rings }, () => 'ring'), ...turns]);
});
