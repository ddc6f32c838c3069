// The panel where the player chooses who to be.
import { characterSkins, defaultSkin } from '../core/characterSkins';
import { farmState } from '../core/save/state';
import { chooseCharacter, isSkinLocked, isSkinOwned } from '../core/wardrobe';
import { formatNumber } from './format';
import { forCount } from './grammar';
import { element } from './hud';

/** Fills the panel's list with a button for each skin. */
export function renderCharacterChoice(): void {
  const buttons = Object.values(characterSkins).map(skin => {
    if (!skin) return '';
    const isCurrent = skin.id === (farmState.char ?? defaultSkin);
    const isLocked = isSkinLocked(skin);
    let state = ` · 🪙${formatNumber(skin.price)}`;
    if (isCurrent) state = ' ✓';
    else if (isSkinOwned(skin)) state = '';
    else if (isLocked) state = ` · 🔒 ${skin.zones} ${forCount(skin.zones, 'área', 'áreas')}`;
    const look = `wbtn mini${isCurrent ? ' green' : ''}`;
    return `<button class="${look}" data-c="${skin.id}"${isLocked ? ' disabled' : ''}>${skin.icon} ${skin.name}${state}</button>`;
  });
  const list = element('charB');
  list.innerHTML = buttons.join('');
  list.onclick = ({ target }) => {
    const id = target instanceof Element ? target.closest<HTMLElement>('[data-c]')?.dataset.c : undefined;
    if (!id) return;
    chooseCharacter(id);
    // A refusal leaves the list alone, and the focus in it.
    if (farmState.char === id) renderCharacterChoice();
  };
}
