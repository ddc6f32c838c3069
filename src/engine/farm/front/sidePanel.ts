// The summary at the left edge of wide windows: folded, until the player opens it.
import { pageStorage } from '../../base/storage';
import { cowBreeds } from '../core/catalog/goods';
import { pantryCap } from '../core/crew/pantry';
import { houseCapacity, teamSize } from '../core/ground/houses';
import { isOpen } from '../core/openings';
import { waterCap } from '../core/production/water';
import { farmKey } from '../core/save/session';
import { farmState } from '../core/save/state';
import { horseKind, petKinds } from '../wild/petKinds';
import { formatNumber } from './format';
import { element, setHtmlIfChanged } from './hud';

/**
 * The heading in `renderSide` writes the same 3 out in its text, so both have to change together.
 */
const cowsToMerge = 3;

/** It stays as the player has left it; once, when the page stands. */
export function wireSide(): void {
  // Anything but a stored 'open' leaves the panel folded, also when nothing is stored. The key is
  // built again at each toggle, so the choice goes to the farm that is current then.
  const side = element('side') as HTMLDetailsElement;
  side.open = pageStorage.getItem(farmKey('side')) === 'open';
  side.addEventListener('toggle', () => pageStorage.setItem(farmKey('side'), side.open ? 'open' : 'folded'));
}

/**
 * Builds the whole panel as one string from the farm's state. Rows that aren't open yet are left
 * out of it, and with them their buttons.
 */
export function renderSide(): void {
  const { cows, pantry, res } = farmState;
  // A cow is stored as the index of its breed. Cows `[0, 0, 0, 1]` give "3 ✨" in the first row and
  // "1" in the second. The last breed gets no ✨ however many there are, because no breed follows
  // it.
  const breeds = cowBreeds.map(({ name }, tier) => {
    const count = cows.filter(cow => cow === tier).length;
    const canMerge = count >= cowsToMerge && tier < cowBreeds.length - 1;
    return row(name, `${count}${canMerge ? ' ✨' : ''}`);
  });
  setHtmlIfChanged(
    element('sideB'),
    `${companion()}<h5>🐄 Vacas (junte 3)</h5>${breeds.join('')}<h5>👷 Equipe</h5>` +
      row('Ajudantes', `${teamSize()}/${houseCapacity()}`) +
      litterRows() +
      row('Despensa', `${pantry}/${pantryCap()}`) +
      row('Água', `${Math.floor(res.agua)}/${waterCap()}`) +
      '<button id="sideZoo" class="wbtn mini">🐾 Bichos</button>' +
      (isOpen('hordes') ? '<button id="sideH" class="wbtn mini">⚔️ Hordas</button>' : ''),
  );
}

/** From the day on which there is any. */
function litterRows(): string {
  // Before that day the rows are missing altogether, rather than showing zeros. After it, a state
  // without litter or recycling yet counts as 0.
  if (!isOpen('city')) return '';
  const { litter = [], recycled = 0 } = farmState;
  return row('Sujeira no chão', `${litter.length}`) + row('♻️ Lixo reciclado', formatNumber(recycled));
}

function companion(): string {
  const { pets, activePet } = farmState;
  // Without a known kind for the active pet the row says "Nenhum". The note about riding looks at
  // all pets, so it shows even while another one than the horse is active.
  const kind = petKinds[pets[activePet] ?? ''];
  const name = kind ? `${kind.icon} ${kind.name}` : 'Nenhum';
  return `<h5>🐾 Companheiro</h5>${row(name, pets.includes(horseKind) ? '🐴 montaria' : '')}`;
}

function row(label: string, value: string): string {
  return `<div class="row"><span>${label}</span><span>${value}</span></div>`;
}
