// The sheet with all helpers, as the player sees and presses it.
import { expect, test } from 'vitest';
import { injectPage } from '../../front/page';
import { renderTeam, toggleDayOff } from './crewPanel';
import { addHelper, helpers } from './helpers';

test('the sheet tells how everybody is, and a press on it is never lost to a redraw', () => {
  injectPage(document.body.appendChild(document.createElement('div')));
  const list = document.querySelector<HTMLElement>('#teamList');
  renderTeam();
  expect(list?.textContent).toBe('Nenhum ajudante ainda: contrate na 👷 Agência.');

  addHelper();
  addHelper();
  const [ana, beto] = helpers;
  if (!ana || !beto) throw new Error('no helpers');
  ana.energy = 45.4;
  beto.task = { type: 'sell' };
  renderTeam();
  expect(rows()).toEqual(['😐AnalivreFolga', '😊Beto🪙 vendendo na feiraFolga']);
  expect(list?.querySelector('em')?.style.width).toBe('45%');

  const button = list?.querySelector<HTMLElement>('[data-h="1"]');
  toggleDayOff(1);
  expect(rows()[1]).toBe('😴Beto😴 de folga em casaTrabalhar');
  expect([button?.isConnected, beto.task, document.querySelector('#toast')?.textContent]).toEqual([
    true,
    null,
    '😴 Beto foi descansar em casa',
  ]);
});

function rows(): (string | null)[] {
  return [...document.querySelectorAll('#teamList > .tm')].map(row => row.textContent);
}
