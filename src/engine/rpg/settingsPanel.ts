// The choices of the role-playing game in the engine's settings, where they stay for the rest of the run.
import { htmlText } from '../base/htmlText';
import { addTexts } from '../base/language';
import type { GameRoom } from '../module';
import { settingsPageHook } from '../ui/settingsPageHook';
import { type RpgPrefs, rpgPrefs, setRpgPref } from './data/prefs';
import './settingsPanel.css';
import { settingsTexts } from './settingsTexts';

/**
 * The value has the type of its own preference, so a caption can't be paired with a value that the
 * key doesn't take.
 */
type Choice<Key extends keyof RpgPrefs> = readonly [value: RpgPrefs[Key], caption: string];

interface Row<Key extends keyof RpgPrefs = keyof RpgPrefs> {
  readonly key: Key;
  readonly label: string;
  readonly choices: readonly Choice<Key>[];
}

const yesNo = [
  [true, 'Sim'],
  [false, 'Não'],
] as const;

/**
 * Infers the key at each call and checks the choices against it, then returns the wider `Row` so
 * that all rows fit in one list.
 */
function row<Key extends keyof RpgPrefs>(key: Key, label: string, ...choices: readonly Choice<Key>[]): Row {
  return { key, label, choices };
}

const rows: readonly Row[] = [
  row('numbers', 'Números de dano', ...yesNo),
  row('bars', 'Barra de vida dos monstros', ['always', 'Sempre'], ['hurt', 'Só feridos'], ['never', 'Nunca']),
  row('labels', 'Nomes dos itens no chão', ['all', 'Todos'], ['magic', 'Só mágicos ou melhores']),
  row(
    'auto',
    'Ataque automático',
    ['off', 'Segurar o botão'],
    ['target', 'Até o alvo cair'],
    ['chain', 'Alvo e o próximo'],
  ),
  row('autoGold', 'Pegar ouro ao passar', ...yesNo),
  row('aim', 'Mira das habilidades', ['mouse', 'Mouse'], ['auto', 'Monstro mais perto']),
  row('minimap', 'Minimapa', ...yesNo),
  row('shake', 'Tremer a tela', ...yesNo),
  row('tips', 'Dicas na tela', ...yesNo),
];

/**
 * Adds the translations and sets the hook; the markup is built only when the hook is called, so it
 * shows the preferences of that moment.
 */
export const installSettings: GameRoom['installSettings'] = play => {
  addTexts(settingsTexts);
  settingsPageHook.render = element => {
    element.innerHTML = `<div class="rpg-settings"><h3>⚔ ${htmlText('Jogo')}</h3>${rows.map(rowHtml).join('')}</div>`;
    // One listener serves all rows. A click beside the buttons finds none and is ignored.
    element.addEventListener('click', ({ target }) => {
      const button = target instanceof Element ? target.closest<HTMLElement>('.rpg-seg button') : null;
      if (button) choose(button, play);
    });
  };
};

/**
 * Values are written into `data-v` as strings, so `false` becomes "false"; `choose` has to turn
 * them back.
 */
function rowHtml({ choices, key, label }: Row): string {
  const chosen = rpgPrefs()[key];
  const buttons = choices.map(([value, caption]) => {
    const isOn = value === chosen;
    return `<button type="button" data-v="${value}" class="${isOn ? 'on' : ''}" aria-pressed="${isOn}">${htmlText(caption)}</button>`;
  });
  return `<div class="rpg-set-row"><span>${htmlText(label)}</span>
    <div class="rpg-seg" data-k="${key}">${buttons.join('')}</div></div>`;
}

/**
 * Finds the row by the group's `data-k` and the choice by comparing strings, then keeps the typed
 * value from `rows`: "false" on the page is stored as the boolean `false`.
 */
function choose(button: HTMLElement, play: (id: string) => void): void {
  const group = button.parentElement;
  const { choices = [], key } = rows.find(entry => entry.key === group?.dataset.k) ?? {};
  const [value] = choices.find(([known]) => String(known) === button.dataset.v) ?? [];
  // The value is compared with `undefined` because `false` is a valid choice, which a plain truth
  // test would drop.
  if (!group || !key || value === undefined) return;
  setRpgPref(key, value);
  // The marks are moved on the existing buttons, so the panel needn't be rendered again.
  for (const other of group.children) {
    other.classList.toggle('on', other === button);
    other.setAttribute('aria-pressed', String(other === button));
  }
  play('ui_move');
}
