// The panel with which classes are tried.
import { htmlText } from '../../../base/htmlText';
import { translate } from '../../../base/language';
import { rollItem } from '../../data/items';
import { faceHtml } from '../../data/pictures';
import { dps } from '../../play/combat/damage';
import type { RpgGame } from '../../play/game';
import { healAll } from '../../play/heroState';
import { startTest } from '../../play/life';
import { addLoot } from '../../play/loot/drops';
import { clearEnemies, respawnFixed, spawnNear } from '../../play/world/testSpawns';
import { snd, type UiShell } from '../shell';
import { onEach } from './window';

/**
 * What the buttons offer. A hero of level 7 is allowed, but then no level button is marked.
 */
const levels = [1, 5, 10, 15, 20, 30];
const ranks = [1, 5, 10];

/**
 * What the next press starts from. One such object lives as long as its panel: the click handler
 * in draw changes it, and each deed reads it at the press.
 */
interface Choice {
  level: number;
  rank: number;
  /** The monster to call. */
  mob: string;
}

const note = 'Nada aqui é salvo. Bonecos não morrem; o Gato de Treino bate em você para testar cura e poções.';

/** Each hero who begins in training gets it anew. */
export function openTestPanel(shell: UiShell): void {
  // The old panel is still needed below for its monster and its scroll position, so it is removed
  // only after both are read.
  const { game, page, testEl: before } = shell;
  const { hero } = game;
  if (!hero) return;
  // The highest rank stands for all: ranks 1, 5 and 1 mark the button 5, and a hero without any
  // counts as 1. The monster is the one chosen in the old panel, else the first in the design,
  // else none.
  const choice: Choice = {
    level: hero.level,
    rank: Math.max(1, ...Object.values(hero.ranks)),
    mob: before?.querySelector('select')?.value ?? monsters(game)[0]?.[0] ?? '',
  };
  // Must come before the removal: an element outside the page has no scroll position.
  const scroll = scrollOf(before);
  before?.remove();
  const el = document.createElement('div');
  el.className = 'rpg-test g-card';
  // Its presses aren't meant for the world behind it, nor are letters that choose a monster.
  el.addEventListener('pointerdown', event => event.stopPropagation());
  el.addEventListener('keydown', event => event.target instanceof HTMLSelectElement && event.stopPropagation());
  // Set before draw, because draw calls updateMeter, which looks for the meter in shell.testEl and
  // not in what draw was given.
  shell.testEl = el;
  // In the page before it is drawn, or the scroll position couldn't be restored.
  page.el.append(el);
  shell.makeWindow(el, 'test');
  draw(shell, el, choice, scroll);
  shell.placeWindow(el);
}

function scrollOf(panel: HTMLElement | undefined): number {
  return panel?.querySelector('.rpg-body')?.scrollTop ?? 0;
}

/** Those who fight, with the id of each. */
function monsters({ design }: RpgGame): [id: string, name: string][] {
  // An empty list drops the entry and a list in a list keeps it as one pair, so this filters and
  // maps in one go. Allies and dummies are left out.
  return Object.entries(design.monsters).flatMap(([id, { ai, boss, dummy, name }]) =>
    ai === 'ally' || dummy ? [] : [[id, `${translate(name)}${boss ? ' ☠' : ''}`]],
  );
}

/** Once a frame while the panel is there. */
export function updateMeter({ game, testEl }: UiShell): void {
  // Relies on the order in draw's markup: the first bold element is the speed, the second the
  // total. Without a panel both are undefined and the loop writes nothing.
  const [speed, total] = testEl?.querySelectorAll('.rpg-meter b') ?? [];
  for (const [el, value] of [
    [speed, Math.round(dps(game))],
    [total, game.damageTotal],
  ] as const) {
    // Compared as text first, so that a frame in which nothing changed doesn't touch the page.
    const text = String(value);
    if (el && el.textContent !== text) el.textContent = text;
  }
}

/**
 * Writes the whole panel anew, which also throws away the old buttons with their listeners. The
 * default for scroll is read on entry, while the old body is still there.
 */
function draw(shell: UiShell, el: HTMLElement, choice: Choice, scroll = scrollOf(el)): void {
  const { game, testOpen } = shell;
  const { cheat, design, hero } = game;
  if (!hero) return;
  // The act may carry a value after a space, such as level 10. Only the name is translated and
  // escaped; the sign goes in as it is.
  const button = (act: string, sign: string, name = '', isOn = false): string =>
    `<button type="button" class="${isOn ? 'on' : ''}" data-do="${act}">${sign}${name && ` ${htmlText(name)}`}</button>`;
  const row = (...buttons: readonly string[]): string => `<div class="g-choice">${buttons.join('')}</div>`;
  const classes = Object.entries(design.classes).map(
    ([id, { name, sheet }]) =>
      `<button type="button" class="${id === hero.cls ? 'on' : ''}" data-do="class ${id}" title="${htmlText(name)}">${faceHtml(sheet, 28)}</button>`,
  );
  const names = monsters(game).map(
    ([id, name]) => `<option value="${id}" ${id === choice.mob ? 'selected' : ''}>${htmlText(name)}</option>`,
  );
  el.classList.toggle('closed', !testOpen);
  el.innerHTML = `<header><h2>🧪 ${htmlText('Treino')}</h2>
      <button type="button" class="g-button square" data-do="fold">${testOpen ? '–' : '+'}</button></header>
    <div class="rpg-body">
      <h4>${htmlText('Classe')}</h4>${row(...classes)}
      <h4>${htmlText('Nível')}</h4>${row(...levels.map(n => button(`level ${n}`, String(n), '', n === hero.level)))}
      <h4>${htmlText('Ranque das habilidades')}</h4>${row(...ranks.map(n => button(`rank ${n}`, String(n), '', n === choice.rank)))}
      ${row(button('heal', '❤', 'Encher'), button('hurt', '💥', 'Levar dano'), button('empty', '💧', 'Zerar recurso'))}
      ${row(button('god', '🛡', 'Imortal', cheat.god), button('infRes', '∞', 'Recurso', cheat.infRes), button('noCd', '⏱', 'Sem recarga', cheat.noCd))}
      <h4>${htmlText('Chamar inimigos')}</h4><select>${names.join('')}</select>
      ${row(...[1, 3, 6].map(n => button(`call ${n}`, `×${n}`)), button('champion', '★', 'Campeão'))}
      ${row(button('clear', '✖', 'Limpar'), button('dummies', '🎯', 'Bonecos'), button('items', '🎁', 'Itens'))}
      <p class="rpg-meter">DPS <b></b> · ${htmlText('Total')} <b></b> <button type="button" class="g-button square" data-do="reset">↺</button></p>
      <p class="rpg-hint">${htmlText(note)}</p></div>`;
  // The body is a new element by now and would start at the top.
  el.querySelector('.rpg-body')?.scrollTo(0, scroll);
  // The meter is written empty above; this fills it at once instead of at the next frame.
  updateMeter(shell);
  // Binds only to what exists now, so it has to follow the writing and be repeated with each draw.
  onEach(el, 'do', value => {
    // From level 10 come the act level and the value 10; from heal comes an empty value.
    const [act = '', what = ''] = value.split(' ');
    // The list of monsters has no listener of its own. Its value is fetched at each press, before
    // the deed runs, so that a call brings the monster shown now, and a redraw selects it again.
    choice.mob = el.querySelector('select')?.value ?? choice.mob;
    snd(shell, 'ui_select');
    deeds(shell, choice, what)[act]?.();
    // A hero who begins anew has brought a panel of his own.
    if (shell.testEl === el && redrawn.has(act)) draw(shell, el, choice);
  });
}

/**
 * Deeds that change what the panel's own buttons show. The others leave its marks as they are, or
 * begin a hero anew.
 */
const redrawn: ReadonlySet<string> = new Set(['fold', 'god', 'infRes', 'noCd']);

/**
 * Made anew for each press, so that hero, unit and choice are those of that moment and not of the
 * last draw.
 */
function deeds(shell: UiShell, choice: Choice, what: string): Readonly<Record<string, () => void>> {
  const { game } = shell;
  const { cheat, damageLog, hero, heroUnit, stats } = game;
  const { level, mob, rank } = choice;
  const cls = hero?.cls ?? '';
  // Gives back a function, to be run only if its button was pressed. It changes the game's own
  // cheat object in place.
  const flip = (name: keyof typeof cheat) => () => {
    cheat[name] = !cheat[name];
  };
  return {
    fold: () => {
      shell.testOpen = !shell.testOpen;
    },
    class: () => startTest(game, what, level, rank),
    level: () => startTest(game, cls, Number(what), rank),
    // The hero's present level goes first, since he may have risen since the panel was opened; the
    // choice stands in only without a hero.
    rank: () => startTest(game, cls, hero?.level ?? level, Number(what)),
    heal: () => healAll(game),
    hurt: () => {
      // Takes 60% of the full life but leaves at least 1: of 100, a hero with 90 keeps 30, and one
      // with 50 keeps 1.
      game.hp = Math.max(1, game.hp - 0.6 * stats.maxHp);
      if (heroUnit) heroUnit.actor.flash = 1;
    },
    empty: () => {
      game.res = 0;
    },
    god: flip('god'),
    infRes: flip('infRes'),
    noCd: flip('noCd'),
    call: () => spawnNear(game, mob, Number(what)),
    champion: () => spawnNear(game, mob, 2, true),
    clear: () => clearEnemies(game),
    dummies: () => respawnFixed(game),
    items: () => dropItems(game),
    reset: () => {
      // Emptied in place, so that whoever holds this list sees it empty, too.
      damageLog.length = 0;
      game.damageTotal = 0;
    },
  };
}

/** Round the hero, the best first. */
const itemRarities = [3, 2, 2, 1, 1, 1] as const;

function dropItems(game: RpgGame): void {
  const { hero, heroUnit } = game;
  if (!hero || !heroUnit) return;
  itemRarities.forEach((minRarity, k) => {
    // The index serves as an angle in radians: the first lies 1.5 to the side along x, each next
    // one about 57° further, and the sixth at about 286°, so that no two share a spot.
    const at = { x: heroUnit.x + 1.5 * Math.cos(k), z: heroUnit.z + 1.5 * Math.sin(k) };
    addLoot(game, at, { item: rollItem(hero.level, { minRarity, cls: hero.cls }) });
  });
}
