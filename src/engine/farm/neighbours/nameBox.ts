// The player's own farm at the top of the neighbours' panel: what they know it by, and the field in which he names it.
import { farmName, isFarmNamed } from '../core/save/farmName';
import { saveFarm } from '../core/save/saveFarm';
import { session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { element } from '../front/hud';
import { nameText, shownName } from './farmNames';
import { canInvite, inviteFriends } from './invite';

const longestName = 30;

/** Who hasn't named his farm finds the field open once. */
export function renderNameBox(): void {
  if (session.visitId) return;
  // What stands in it still counts.
  element('nameBox').querySelector('input')?.blur();
  if (isFarmNamed() || farmState.seenHow?.nome) {
    showName();
  } else {
    farmState.seenHow = { ...farmState.seenHow, nome: 1 };
    showField();
  }
}

function showName(): void {
  const title = document.createElement('small');
  title.textContent = 'Sua fazenda';
  const name = document.createElement('b');
  name.textContent = `🏡 ${nameText(farmName(), 'Minha fazenda')}`;
  const edit = makeButton('✏️', 'mudar o nome da fazenda');
  edit.addEventListener('click', () => showField().select());
  const invite = makeButton('🔗 Convidar', 'convidar amigos para visitar a fazenda');
  invite.addEventListener('click', inviteFriends);
  element('nameBox').replaceChildren(title, name, ...(canInvite() ? [invite] : []), edit);
}

function showField(): HTMLInputElement {
  const question = document.createElement('label');
  question.htmlFor = 'farmName';
  question.textContent = 'Como se chama a sua fazenda?';
  const field = document.createElement('input');
  Object.assign(field, { id: question.htmlFor, maxLength: longestName, autocomplete: 'off', enterKeyHint: 'done' });
  field.placeholder = 'Nome da fazenda';
  if (isFarmNamed()) field.value = farmName();
  const done = makeButton('✓', 'pronto');
  done.classList.add('green');

  let isOpen = true;
  const close = (isMeant = true): void => {
    // Taking a field off the page means leaving it once more.
    if (!isOpen) return;
    isOpen = false;
    if (isMeant) nameFarm(field.value);
    showName();
  };
  done.addEventListener('click', () => close());
  field.addEventListener('blur', () => close());
  field.addEventListener('keydown', event => {
    const { isComposing, key } = event;
    if (isComposing || (key !== 'Enter' && key !== 'Escape')) return;
    // The panel stays.
    event.stopPropagation();
    close(key === 'Enter');
  });
  element('nameBox').replaceChildren(question, field, done);
  return field;
}

/** At once, also to where the neighbours see it. An empty field changes nothing. */
function nameFarm(typed: string): void {
  const name = shownName(typed);
  if (!name || name === farmState.farmName) return;
  farmState.farmName = name;
  saveFarm(true);
}

function makeButton(text: string, title: string): HTMLButtonElement {
  const button = document.createElement('button');
  button.className = 'wbtn mini';
  button.title = title;
  button.textContent = text;
  return button;
}
