/*
 * Runs the news of strays through one long timeline, in steps of a tenth of a second, with the
 * toasts caught in a list. The countdown lives in the tested module and goes on from one `pass` to
 * the next, so the order and length of the calls matter.
 */
import { Group } from 'three';
import { expect, test, vi } from 'vitest';
import { farmPlayer } from '../core/player';
import { newFarmState, setFarmState } from '../core/save/state';
import { strayCows } from '../world/life/strayCows';
import { strayPets } from './petList';
import { tickStrayNews } from './strayNews';

const toasts: string[] = [];
const view = vi.hoisted(() => ({ isCovered: false }));
vi.mock('../front/messages', () => ({ toastTimer: 0, showToast: (text: string) => toasts.push(text) }));
vi.mock('../defence/calm', () => ({ isCovered: () => view.isCovered }));

function stray(x: number): { key: string; o: Group; label: HTMLElement; isNews: boolean } {
  const o = new Group();
  o.position.x = x;
  return { key: '1,0', o, label: {} as HTMLElement, isNews: true };
}

function pass(seconds: number): string[] {
  toasts.length = 0;
  for (let t = 0; t < seconds; t += 0.1) tickStrayNews(0.1);
  return [...toasts];
}

test('the strays of new land are told one after the other, the nearest first, and never into something else', () => {
  setFarmState(newFarmState());
  farmPlayer.o.position.set(0, 0, 0);
  const shy = { type: 'cao', home: { x: 0, z: 0 }, tx: 0, tz: 0, wait: 0, flees: false, untilHint: 0 };
  strayPets.push({ ...stray(9), ...shy });
  strayCows.push({ ...stray(5), tier: 0, follow: null, setMoving() {} });

  // 14 seconds are still within the wait of 15; the next 2 cross it, and the cow at 5 goes before
  // the pet at 9.
  expect(pass(14)).toEqual([]);
  expect(pass(2)).toEqual([expect.stringContaining('🐄 Tem uma vaca')]);
  const [cow] = strayCows;
  if (cow) cow.follow = farmPlayer;
  expect(pass(30)).toEqual([]);
  if (cow) cow.follow = null;
  view.isCovered = true;
  expect(pass(1)).toEqual([]);
  view.isCovered = false;
  // The wait ran out while the cow followed him, so one free second is enough.
  expect(pass(1)).toEqual(['🐕 Tem um cachorro arisco na área nova! Chegue devagar com 🥚 ou 🍞']);
  expect(pass(30)).toEqual([]);
});
