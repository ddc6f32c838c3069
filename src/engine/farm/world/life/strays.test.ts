/*
 * Follows a lost cow from the zone where she waits to the farm's own herd, by ticking the strays
 * by hand. Messages, labels and the HUD are stubs, so the toast texts land in an array that the
 * tests compare. The player, the farm state and the list of strays are shared by the tests and set
 * back before each one.
 */
import { Group } from 'three';
import { beforeEach, expect, test, vi } from 'vitest';
import { type FarmHelper, helpers } from '../../core/crew/helpers';
import { groundChanged } from '../../core/ground/footprints';
import { farmPlayer } from '../../core/player';
import { farmState, newFarmState, setFarmState } from '../../core/save/state';
import { makeZone } from '../terrain/zoneRules';
import { penCows } from './pens';
import { strayCows } from './strayCows';
import { spawnStrayCow, strayTierOf, tickStrays } from './strays';

const toasts: string[] = [];
// This call is hoisted above the imports, so toasts may be touched only inside showToast, which
// runs later.
vi.mock('../../front/messages', () => ({ toastTimer: 0, showToast: (text: string) => toasts.push(text) }));
vi.mock('../../front/labels', () => ({ addLabel: () => ({ remove: () => {} }), pinLabel: () => true }));
vi.mock('../../front/hud', () => ({
  element: () => ({}),
  setHtmlIfChanged: (target: { html?: string }, html: string) => {
    target.html = html;
  },
  setClassIfChanged: () => {},
}));

const zone = makeZone(-1, 0, 3, -3);
const { position } = farmPlayer.o;

beforeEach(() => {
  setFarmState(newFarmState());
  groundChanged();
  toasts.length = 0;
  // Emptied in place, since strays.ts holds the same array, and before the spawn, which skips a
  // zone whose cow is already in it.
  strayCows.length = 0;
  position.set(0, 0, 0);
  spawnStrayCow(zone, true);
});

/** The player walks to the pen's gate, and waits a little. */
function leadToPen(): void {
  const [stray] = strayCows;
  if (stray) position.copy(stray.o.position);
  // In this tick she only picks her leader; she starts to walk in the next one.
  tickStrays(0.05);
  position.set(6.9, 0, -2);
  for (let i = 0; i < 200; i++) tickStrays(0.05);
}

test("a lost cow follows who comes near, and is the farm's own at the gate", () => {
  tickStrays(0.05);
  expect(strayCows[0]?.follow).toBeNull();
  leadToPen();
  expect(strayCows).toEqual([]);
  expect(farmState).toMatchObject({ cows: [0, 0, 0], strays: ['-1,0'] });
  expect(penCows.map(({ tier, value }) => [tier, value])).toEqual([0, 0, 0].map(tier => [tier, 10]));
  expect(toasts).toEqual(['🐄 A vaca está te seguindo: leve até o cercado', '🐄 Vaca Comum entrou no cercado!']);
  // Her zone is in farmState.strays by now, so the same land gives no second cow.
  spawnStrayCow(zone, false);
  expect(strayCows).toEqual([]);
});

test('the player is told that she follows him, not that she follows a helper', () => {
  const [stray] = strayCows;
  const helper = { o: new Group() } as unknown as FarmHelper;
  if (stray) helper.o.position.copy(stray.o.position);
  helpers.push(helper);
  tickStrays(0.05);
  // Emptied before the check, so that a failure leaves no helper to the next test.
  helpers.length = 0;
  expect([stray?.follow, toasts]).toEqual([helper, []]);
});

test('with full pens she waits at the gate', () => {
  farmState.cows = [0, 0, 1, 1, 2, 2];
  leadToPen();
  expect([strayCows.length, farmState.cows.length, farmState.strays]).toEqual([1, 6, []]);
  // She is refused in many ticks, but isRefused holds back the toast while she stays near a gate.
  expect(toasts.filter(text => text === '🐄 Sem lugar: construa um pasto 🐮 ou junte vacas')).toHaveLength(1);
});

test('cows get lost on common land only, the same ones on every farm', () => {
  // Undefined stands both for land without cows and for a stray hash above 0.55.
  const tiers = [-3, -2, -1, 0, 1, 2, 3].map(j => strayTierOf(makeZone(1, j, 3, -3)));
  expect(tiers).toEqual([undefined, 1, 0, undefined, 1, undefined, undefined]);
});
