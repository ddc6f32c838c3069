import { beforeAll, expect, test, vi } from 'vitest';
import type { FarmHooks } from '../../../module';
import { wireButtons } from '../../front/buttons';
import { element } from '../../front/hud';
import { injectPage } from '../../front/page';
import { frameClock } from '../clock';
import { setFarmHooks } from '../farmHooks';
import { farmPlayer } from '../player';
import { tickBeltItems } from '../production/belts';
import { tickPoweredBuildings } from '../production/power';
import { producers } from '../production/producers';
import { farmState, newFarmState, setFarmState } from '../save/state';
import { createStage } from '../stage';
import { tappableThings } from '../tapTargets';
import { tapMini, tapMiniMark } from './miniPanel';
import { tickMinis } from './minis';
import { placeBuilding } from './placeBuilding';

const gap = '-52_34';

beforeAll(() => {
  // The looks do without the build's models and say so.
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  setFarmHooks({ happytime() {}, achieve() {} } as unknown as FarmHooks);
  const root = document.createElement('div');
  document.body.append(root);
  injectPage(root);
  createStage(root);
  wireButtons();
  setFarmState(newFarmState(10_000));
  Object.assign(farmState.res, { tabua: 4, ferro: 10 });
  for (const [id, x, key] of [
    ['sw2', -7, 'galinheiro'],
    ['sw1', -3.4, 'padaria'],
    ['se2', 7, 'solar'],
  ] as const) {
    farmState.built[id] = key;
    farmState.lvl[id] = 2;
    placeBuilding(id, x, 3.4, key, false);
  }
  farmPlayer.o.position.set(-5, 0, 0.5);
});

function play(seconds: number): void {
  for (let t = 0; t < seconds; t += 0.05) {
    frameClock.time += 0.05;
    tickPoweredBuildings(0.05);
    tickBeltItems(0.05);
    tickMinis(0.05);
  }
}

function press(button: string): void {
  element('miniB').querySelector<HTMLElement>(button)?.click();
}

/** The gaps that offer themselves to a tap. */
function marks(): string[] {
  return [...tappableThings().values()].flatMap(target => (target.kind === 'miniMark' ? target.spot : []));
}

test('a belt is bought, brings an egg to the bakery, is moved and given back', () => {
  play(0.1);
  expect(marks()).toContain(gap);
  tapMiniMark(gap);
  press('[data-mt="esteira"]');
  expect(farmState).toMatchObject({ coins: 7000, mini: { [gap]: 'esteira' }, res: { tabua: 0, ferro: 6 } });
  expect(marks()).not.toContain(gap);
  // There are no planks for a second one.
  tapMiniMark('-88_34');
  press('[data-mt="esteira"]');
  expect(Object.keys(farmState.mini ?? {})).toEqual([gap]);

  const bakery = producers.find(({ kind }) => kind === 'proc');
  for (const house of producers) if (house.kind === 'build') house.t = house.cycle;
  play(8);
  expect(bakery).toMatchObject({ have: { ovo: 1 }, running: false });

  tapMini(gap);
  expect(element('miniB').textContent).toContain('Funcionando: 🥚 Galinheiro ➜ 🍞 Padaria');
  press('[data-mm="move"]');
  expect(tapMini(gap)).toBe(false);
  tapMiniMark('-88_34');
  expect(farmState.mini).toEqual({ '-88_34': 'esteira' });
  expect(element('mvBar').style.display).toBe('none');
  tapMini('-88_34');
  press('[data-mm="sell"]');
  expect(farmState).toMatchObject({ coins: 8500, mini: {} });
});
