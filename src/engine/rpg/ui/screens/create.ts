// A new hero is made: one sees what each class can do, and gives him a name.
import { pick } from '../../../base/chance';
import { escapeHtml } from '../../../base/html';
import { htmlText } from '../../../base/htmlText';
import { moveFocus } from '../../../gamekit/cards';
import { type Attribute, entryOf, type HeroClass, type RpgDesign } from '../../data/design';
import { newHero } from '../../data/heroes';
import { rpgIconHtml, rpgSheetUrls } from '../../data/pictures';
import { attributeNames, randomHeroNames } from '../../data/tables';
import { highlightClass } from '../../play/selectScene';
import { snd, type UiShell } from '../shell';
import { onEach } from '../windows/window';
import { enter, showScreen } from './screen';

/** What fills an attribute's bar. */
const fullAttribute = 16;
/**
 * Goes into the field's `maxlength`, which holds back typing but not a value set by script.
 */
const longestName = 16;

/** `back` leads to the heroes that there are. */
export function openCreate(shell: UiShell, back?: () => void): void {
  // The design's first class is chosen to begin with. A design without classes gives '', for which
  // no card is lit and no description is written.
  const [first] = Object.keys(shell.game.design.classes);
  showClasses(shell, first ?? '', pick(randomHeroNames) ?? '', back);
}

/**
 * Each choice writes the whole screen anew, so nothing is remembered between two calls except what
 * the arguments carry. The typed name has to be handed on, since the old input goes with the old
 * markup.
 */
function showClasses(shell: UiShell, chosen: string, name: string, back?: () => void): void {
  const { game } = shell;
  const { classes } = game.design;
  const cards = Object.entries(classes).map(([id, heroClass]) => classCard(id, heroClass, id === chosen));
  const heroClass = entryOf(classes, chosen);
  const html = `<div class="g-card wide rpg-create"><header><h2>${htmlText('Novo herói')}</h2></header>
    <div class="rpg-classes">${cards.join('')}</div>
    ${heroClass ? classHtml(game.design, heroClass) : ''}
    <label class="rpg-name">${htmlText('Nome')}
      <input type="text" maxlength="${longestName}" autocomplete="off" spellcheck="false" value="${escapeHtml(name)}"></label>
    <div class="g-row"><button type="button" class="g-button primary" data-a="create">✚ ${htmlText('Criar e entrar no vale')}</button>
      <button type="button" class="g-button" data-a="back">${htmlText(back ? 'Voltar' : 'Menu inicial')}</button></div></div>`;
  // The field is read at the moment of the press, so the last keystroke counts. '  Rei ' becomes
  // 'Rei', and a name of blanks only becomes 'Queijinho'. `screen` is declared further down, which
  // works because this runs only after showScreen has returned.
  const create = (): void => enter(shell, newHero(nameIn(screen).trim() || 'Queijinho', chosen));
  // The name is passed on untrimmed, so that typing can go on exactly where it stopped.
  const choose = (id: string): void => showClasses(shell, id, nameIn(screen), back);
  const actions = { create, back: back ?? (() => game.host.toMenu()) };
  // Redrawing goes through `choose` and not straight to showClasses with `name`, which would bring
  // back the name from before the typing.
  const screen = showScreen(shell, 'select', html, actions, () => choose(chosen));
  onEach(screen, 'class', id => {
    snd(shell, 'ui_move');
    choose(id);
  });
  screen.querySelector('input')?.addEventListener('keydown', event => {
    // Typed letters must not bubble up to key handlers on the elements around the field.
    event.stopPropagation();
    // Chinese is typed by choosing from a list, with the same keys.
    if (event.isComposing) return;
    // Any other key finds no entry here, and `way` stays undefined.
    const way = { ArrowUp: -1, ArrowDown: 1 }[event.key];
    if (way) moveFocus(screen, 0, way);
    else if (event.key === 'Enter') create();
  });
  highlightClass(game, chosen);
}

function nameIn(screen: HTMLElement): string {
  return screen.querySelector('input')?.value ?? '';
}

function classCard(id: string, { name, role, sheet }: HeroClass, isOn: boolean): string {
  const picture = `background-image:url('${escapeHtml(rpgSheetUrls[sheet] ?? '')}')`;
  return `<button type="button" class="g-item ${isOn ? 'on' : ''}" data-class="${id}" aria-pressed="${isOn}">
    <i class="rpg-figure" style="${picture}"></i><span><b>${htmlText(name)}</b><small>${htmlText(role)}</small></span></button>`;
}

function classHtml({ skills }: RpgDesign, heroClass: HeroClass): string {
  const { base, desc, resource } = heroClass;
  const bars = Object.entries(attributeNames).map(([attribute, name]) => {
    // An attribute of 8 fills half the bar and 16 all of it; 20 would make 125, which is cut to
    // 100.
    const share = Math.min(100, (100 * base[attribute as Attribute]) / fullAttribute);
    return `<span>${htmlText(name)}</span><div class="g-bar" style="--value:${share}%"></div>`;
  });
  const icons = heroClass.skills.map(id => {
    // An id that the design has no skill for leaves no cell.
    const skill = entryOf(skills, id);
    return skill
      ? `<span class="rpg-cell" data-skill="${id}">${rpgIconHtml(skill.icon)}<b>${skill.unlock}</b></span>`
      : '';
  });
  return `<div class="rpg-class"><p>${htmlText(desc)}</p><div class="rpg-bars">${bars.join('')}</div>
    <p class="rpg-resource">${htmlText('Recurso')}: <b style="--color:${escapeHtml(resource.color)}">${htmlText(resource.name)}</b></p>
    <div class="rpg-learnt">${icons.join('')}</div></div>`;
}
