/*
 * Renders the settings through the page hook, clicks choices and checks the marked buttons, the
 * preferences, their stored copy and the sounds. The hook does nothing until `installSettings` has
 * set it, so that call comes first.
 */
import { expect, test, vi } from 'vitest';
import { settingsPageHook } from '../ui/settingsPageHook';
import { rpgPrefs } from './data/prefs';
import { loadRpgStored } from './data/storage';
import { installSettings } from './settingsPanel';

const play = vi.fn();

function openPanel(): HTMLElement {
  const panel = document.createElement('div');
  settingsPageHook.render?.(panel);
  return panel;
}

function chosenIn(panel: HTMLElement): string[] {
  return [...panel.querySelectorAll('.on')].map(button => button.textContent);
}

test('a choice is kept, and shows when the settings open again', () => {
  installSettings?.(play);
  // One caption for each row, in the order of the rows, as they stand before anything is clicked.
  const usual = ['Sim', 'Só feridos', 'Todos', 'Até o alvo cair', 'Sim', 'Mouse', 'Sim', 'Sim', 'Sim'];
  const panel = openPanel();
  expect([panel.querySelector('h3')?.textContent, chosenIn(panel)]).toEqual(['⚔ Jogo', usual]);

  panel.querySelector<HTMLElement>('[data-k=numbers] [data-v=false]')?.click();
  panel.querySelector<HTMLElement>('[data-k=bars] [data-v=never]')?.click();
  // This click hits the group between its buttons, so it must change nothing and play no third
  // sound.
  panel.querySelector<HTMLElement>('[data-k=bars]')?.click();
  const changed = ['Não', 'Nunca', ...usual.slice(2)];
  expect([chosenIn(panel), chosenIn(openPanel())]).toEqual([changed, changed]);
  expect(rpgPrefs()).toMatchObject({ numbers: false, bars: 'never' });
  expect(loadRpgStored('rpg.prefs', {})).toEqual(rpgPrefs());
  expect(play.mock.calls).toEqual([['ui_move'], ['ui_move']]);
});
