// Heroes are chosen, and taken leave of.
import { escapeHtml } from '../../../base/html';
import { htmlText } from '../../../base/htmlText';
import { deleteHero, loadHeroes, type RpgHero } from '../../data/heroes';
import { faceHtml } from '../../data/pictures';
import type { RpgGame } from '../../play/game';
import { highlightClass } from '../../play/selectScene';
import { isTouched, snd, type UiShell } from '../shell';
import { countText, onEach } from '../windows/window';
import { openCreate } from './create';
import { enter, showScreen } from './screen';

/** The last one played comes first. One whose class the game doesn't know stays in storage. */
export function openSelect(shell: UiShell): void {
  const { classes } = shell.game.design;
  // `filter` makes a new array, so sorting in place leaves the loaded one as it was. `hasOwn`
  // keeps out names that every object inherits, such as 'constructor'.
  const heroes = loadHeroes()
    .filter(({ cls }) => Object.hasOwn(classes, cls))
    .sort((one, other) => other.last - one.last);
  const [first] = heroes;
  // Without a hero to show, the form for a new one opens with no way back, and its second button
  // then leads to the main menu.
  if (first) showHeroes(shell, heroes, first);
  else openCreate(shell);
}

/**
 * `chosen` must be an element of `heroes` itself, because the lit card is found by identity. The
 * list is passed along from one redraw to the next; after a deletion openSelect loads it anew.
 */
function showHeroes(shell: UiShell, heroes: readonly RpgHero[], chosen: RpgHero): void {
  const { game } = shell;
  const cards = heroes.map(hero => heroCard(game, hero, hero === chosen));
  const html = `<div class="g-card wide rpg-select"><header><h2>${htmlText('Escolha seu herói')}</h2></header>
    <div class="rpg-heroes">${cards.join('')}</div>
    <button type="button" class="g-button primary" data-a="play">⚔ ${htmlText('Jogar')}</button>
    <div class="g-row"><button type="button" class="g-button" data-a="new">✚ ${htmlText('Novo herói')}</button>
      <button type="button" class="g-button danger" data-a="del">✖ ${htmlText('Apagar')}</button>
      <button type="button" class="g-button" data-a="menu">${htmlText('Menu inicial')}</button></div></div>`;
  const actions = {
    play: () => enter(shell, chosen),
    // Going back loads the list again instead of reusing this one.
    new: () => openCreate(shell, () => openSelect(shell)),
    del: () => askToDelete(shell, chosen),
    menu: () => game.host.toMenu(),
  };
  const screen = showScreen(shell, 'select', html, actions, () => showHeroes(shell, heroes, chosen));
  const heroOf = (id: string | undefined): RpgHero | undefined => heroes.find(hero => hero.id === id);
  onEach(screen, 'hero', id => {
    snd(shell, 'ui_move');
    // The redraw also brings a fresh delete button, so a first press on it doesn't carry over to
    // another hero.
    showHeroes(shell, heroes, heroOf(id) ?? chosen);
  });
  for (const card of screen.querySelectorAll<HTMLElement>('[data-hero]')) {
    // Pointing at a card highlights its class without choosing the hero.
    card.addEventListener('pointerenter', () => highlightClass(game, heroOf(card.dataset.hero)?.cls));
  }
  // The first click has written the cards anew, so the second one hits another element.
  screen.ondblclick = ({ target }) => {
    // The click may land on the name or the face inside a card, so the card is looked for upwards.
    // Beside the cards there is none, and nothing happens.
    const card = target instanceof Element ? target.closest<HTMLElement>('[data-hero]') : undefined;
    const hero = heroOf(card?.dataset.hero);
    if (hero) enter(shell, hero);
  };
  highlightClass(game, chosen.cls);
  // The new markup starts unscrolled, so a chosen card far down could be out of sight. 'nearest'
  // moves nothing when it is already visible.
  screen.querySelector('.on')?.scrollIntoView({ block: 'nearest' });
}

/**
 * The name is the player's own text and is only escaped, while the names of class and difficulty
 * go through `htmlText`.
 */
function heroCard({ design }: RpgGame, { cls, diff, id, level, name, quests }: RpgHero, isOn: boolean): string {
  const { name: className = '', sheet = '' } = design.classes[cls] ?? {};
  const done = Object.values(quests).filter(({ s }) => s === 'done').length;
  // A difficulty that the design doesn't list is shown as 'Normal'.
  const difficulty = design.difficulties[diff]?.name ?? 'Normal';
  return `<button type="button" class="g-item ${isOn ? 'on' : ''}" data-hero="${escapeHtml(id)}" aria-pressed="${isOn}">
    ${faceHtml(sheet, 64)}<span><b>${escapeHtml(name)}</b>
    <small>${htmlText('Nível {n}', { n: level })} · ${htmlText(className)}</small>
    <small>${htmlText(difficulty)} · ${countText(done, '{n} missão', '{n} missões')}</small></span></button>`;
}

/** Only a second press deletes. */
function askToDelete(shell: UiShell, { id }: RpgHero): void {
  const button = shell.screen.querySelector<HTMLElement>('[data-a=del]');
  if (!button) return;
  // The mark lives on the button alone, so whatever redraws the screen takes it back.
  if (button.dataset.armed) {
    deleteHero(id);
    // Storage is read again, and if no hero is left to show, this ends in the form for a new one.
    openSelect(shell);
    return;
  }
  button.dataset.armed = 'yes';
  button.innerHTML = htmlText(isTouched(shell) ? 'Toque de novo para apagar' : 'Clique de novo para apagar');
}
