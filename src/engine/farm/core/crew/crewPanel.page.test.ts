// The sheet with all helpers, as the player sees and presses it.
import { expect, test } from 'vitest';
import { loadModels } from '../../../base/models';
import { openTestPage } from '../../front/testPage';
import { farmState } from '../save/state';
import { markTeamButton, renderTeam, toggleDayOff } from './crewPanel';
import { addHelper, dressHelpers, helpers } from './helpers';

/**
 * The second test needs just these three: the two looks given at hiring and the one that comes in
 * after the change of clothes.
 */
const models = import.meta.glob<string>('@game/assets/models/bi_{farmer,gardener,rancher}.glb', {
  query: '?url&inline',
  eager: true,
  import: 'default',
});

test('the sheet tells how everybody is, and a press on it is never lost to a redraw', () => {
  openTestPage();
  const list = document.querySelector<HTMLElement>('#teamList');
  renderTeam();
  expect(list?.textContent).toBe('Nenhum ajudante ainda: contrate na 👷 Agência.');

  addHelper();
  addHelper();
  const [ana, beto] = helpers;
  if (!ana || !beto) throw new Error('no helpers');
  // Between 30 and 60 the face is 😐, and the bar rounds 45.4 to 45%.
  ana.energy = 45.4;
  beto.task = { type: 'sell' };
  renderTeam();
  expect(rows()).toEqual(['😐AnalivreFolga', '😊Beto🪙 vendendo na feiraFolga']);
  expect(list?.querySelector('em')?.style.width).toBe('45%');

  ana.energy = 20;
  ana.rest = true;
  // The pantry is asked before the water, so an empty one reads as hunger however much water there
  // is.
  farmState.pantry = 0;
  renderTeam();
  expect(rows()[0]).toContain('com fome: leve comida para a casa');

  // Taken before the press: if the redraw built new rows, this very button would no longer be
  // connected.
  const button = list?.querySelector<HTMLElement>('[data-h="1"]');
  toggleDayOff(1);
  expect(rows()[1]).toBe('😴Beto😴 de folga em casa · já descansouTrabalhar');
  expect([button?.isConnected, beto.task, document.querySelector('#toast')?.textContent]).toEqual([
    true,
    null,
    '😴 Beto foi descansar em casa',
  ]);
  // He has all his strength, and waits to be called.
  const calls = (): boolean | undefined => {
    // Drawing the list doesn't touch the crew's button, so it has to be marked anew before each
    // look.
    markTeamButton();
    return document.querySelector('#bTeam')?.classList.contains('calls');
  };
  expect(calls()).toBe(true);
  toggleDayOff(1);
  expect(calls()).toBe(false);
});

test('nobody of the crew looks like the farmer, whatever he wears', async () => {
  await loadModels(models);
  const look = (): string[] => helpers.map(({ look }) => look);
  // The list is shared with the test above, and looks go by index: without emptying it, the
  // newcomers would be numbers 2 and 3.
  helpers.length = 0;
  addHelper();
  addHelper();
  expect(look()).toEqual(['bi_gardener', 'bi_rancher']);
  // Kept to show that the figure itself is exchanged, not only the name of the look.
  const { figure } = helpers[1] ?? {};
  farmState.char = 'bi_rancher';
  dressHelpers();
  expect(look()).toEqual(['bi_farmer', 'bi_gardener']);
  expect(helpers[1]?.figure).not.toBe(figure);
});

function rows(): (string | null)[] {
  return [...document.querySelectorAll('#teamList > .tm')].map(row => row.textContent);
}
