import { Group } from 'three';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { farmPlayer } from '../core/player';
import { farmState, newFarmState, setFarmState } from '../core/save/state';
import { wireButtons } from '../front/buttons';
import { element } from '../front/hud';
import { tickToast } from '../front/messages';
import { closeSheets, isSheetOpen, openSheet } from '../front/sheets';
import { openTestPage } from '../front/testPage';
import { strayCows } from '../world/life/strayCows';
import { invitation, tickInvitations, useHordeChip } from './invitations';

vi.mock('../core/clock', async importOriginal => ({ ...(await importOriginal<object>()), playing: true }));

beforeAll(() => {
  openTestPage();
  wireButtons();
});

beforeEach(() => {
  closeSheets();
  const farm = { ...newFarmState(), task: 12, zones: ['0,1', '1,0', '-1,0'], nextInvite: 0 };
  farm.stats.builds = 5;
  setFarmState(farm);
  // Whoever asks himself is not asked any more.
  element('bH').click();
  closeSheets();
});

/** Whether the farm asks by itself in so many seconds. */
function isInvited(seconds = 30): boolean {
  for (let second = 0; second < seconds; second++) {
    tickToast(1);
    tickInvitations(1);
  }
  return invitation !== null;
}

/** The same, and what the player sees when he taps on it. */
function isAsked(): boolean {
  if (isInvited()) useHordeChip();
  return isSheetOpen('hask');
}

const minutesLeft = (): number => Math.ceil((farmState.nextInvite - Date.now()) / 60_000);

test('who invites says what can be lost before the answer', () => {
  expect(isAsked()).toBe(true);
  expect(element('hask').textContent).toMatch(/📯 Convite: .*Ninguém se machuca.*Recompensa: \+\d+/s);
});

test.each<[string, () => void, minutes: number]>([
  ['✕', () => element('haskX').click(), 10],
  ['Agora não', () => element('hno').click(), 10],
  ['another sheet', () => element('bTeam').click(), 10],
  ['🔕 1 hora', () => element('hm1').click(), 60],
])('after %s nobody asks again for a while', (_, close, minutes) => {
  expect(isAsked()).toBe(true);
  close();
  closeSheets();
  expect([isAsked(), minutesLeft()]).toEqual([false, minutes]);
});

test('whoever asks for another kind sees another one, whichever is in turn', () => {
  const title = (): string | undefined => element('hask').querySelector('h3')?.textContent;
  for (let turn = 0; turn < 3; turn++) {
    closeSheets();
    farmState.nextInvite = 0;
    expect(isAsked()).toBe(true);
    const seen = title();
    element('hnext').click();
    expect(title()).not.toBe(seen);
  }
});

test('nobody is asked while something else goes on, and who looks away has said no', () => {
  farmState.zones.push('0,-1');
  expect(isInvited(10)).toBe(false);
  const body = { o: new Group(), setMoving() {} };
  strayCows.push({ ...body, key: '', tier: 0, label: element('toast'), follow: farmPlayer, isNews: false });
  expect(isInvited(40)).toBe(false);
  strayCows.length = 0;
  openSheet('team');
  expect(isInvited(40)).toBe(false);
  closeSheets();
  expect([isInvited(), isSheetOpen('hask')]).toEqual([true, false]);
  expect([isInvited(60), minutesLeft()]).toEqual([false, 10]);
});

test('silenced hordes come back when the player asks for them', () => {
  isAsked();
  element('hm2').click();
  farmState.nextInvite = 0;
  expect(isAsked()).toBe(false);
  element('bH').click();
  expect(isSheetOpen('hask')).toBe(true);
  closeSheets();
  expect(isAsked()).toBe(true);
});

test('a newcomer is neither asked nor answered, and is left alone when he first learns of hordes', () => {
  farmState.task = 5;
  expect(isAsked()).toBe(false);
  element('bH').click();
  expect(isSheetOpen('hask')).toBe(false);
  farmState.task = 12;
  expect([isAsked(), minutesLeft()]).toEqual([false, 3]);
});
