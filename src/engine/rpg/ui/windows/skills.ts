// The hero's skills: what they do, and on which keys they lie.
import { htmlText } from '../../../base/htmlText';
import { entryOf, type Skill } from '../../data/design';
import { type RpgHero, skillBar } from '../../data/heroes';
import { rpgIconHtml } from '../../data/pictures';
import { classOf, type RpgGame } from '../../play/game';
import { saveNow } from '../../play/saving';
import { isTouched, snd, type UiShell } from '../shell';
import { countText, onEach, writeWindow } from './window';

/**
 * Shows the skills of the hero's class and lets him spend points on them and lay them on keys.
 * `renderSkills` writes the rows and then binds their buttons, whose data attributes carry the
 * skill's id and the key. Each button changes the hero directly, and `keep` then saves the game,
 * plays a sound and refreshes the shell, so that the window is drawn from the new state. Ranks,
 * points, the bar and the right button's skill all live on the hero.
 */
const hint = 'Botões 1–4: escolha que habilidade vai em cada tecla · 🖱R: botão direito do mouse';

export function renderSkills(shell: UiShell): void {
  const { game, leftEl } = shell;
  const { hero } = game;
  if (!hero) return;
  const { skillPts } = hero;
  const points =
    skillPts > 0
      ? `<p class="rpg-points">${countText(skillPts, '{n} ponto de habilidade', '{n} pontos de habilidade')}</p>`
      : `<p>${htmlText('Ganhe pontos subindo de nível')}</p>`;
  // The first skill of the class is its usual attack, as `learn` takes it, too. It gets no buttons
  // for keys.
  const rows = classOf(game).skills.map((id, i) => skillRow(shell, hero, id, i === 0));
  const body = `${points}${rows.join('')}${isTouched(shell) ? '' : `<p class="rpg-hint">${htmlText(hint)}</p>`}`;
  writeWindow(shell, leftEl, `✦ ${htmlText('Habilidades')}`, body);
  // The handlers come after `writeWindow`, since the buttons they belong to are only there once
  // the markup is.
  onEach(leftEl, 'learn', id => learn(shell, id));
  onEach(leftEl, 'right', id => {
    hero.rmb = id;
    keep(shell, 'ui_move');
  });
  onEach(leftEl, 'key', value => {
    // The value is the place in the bar, counted from 0, and the skill's id. The button that reads
    // 3 therefore gives 2 here.
    const [key = '', id = ''] = value.split(' ');
    putOnKey(shell, Number(key), id);
  });
}

function skillRow(shell: UiShell, hero: RpgHero, id: string, isUsual: boolean): string {
  const { game } = shell;
  const skill = entryOf(game.design.skills, id);
  if (!skill) return '';
  const { maxRank } = game.design.rules;
  const rank = entryOf(hero.ranks, id) ?? 0;
  const isLocked = hero.level < skill.unlock;
  // The bonus is only shown beside the rank and isn't counted in it: the limit below is compared
  // with the learned rank alone. Skills without a rank show none.
  const bonus = rank > 0 && game.stats.skill > 0 ? ` (+${game.stats.skill})` : '';
  const name = htmlText(skill.name);
  // `learn` relies on this for the level and the highest rank, as it tests only the points itself.
  const canLearn = hero.skillPts > 0 && !isLocked && rank < maxRank;
  const more = canLearn
    ? `<button type="button" class="g-button square primary" data-learn="${id}" data-again aria-label="${name} +1">+</button>`
    : '';
  // Only what is learned can be laid on a key, and on touch screens there are no keys to choose.
  const keys = rank > 0 && !isUsual && !isTouched(shell) ? keyButtons(hero, id) : '';
  const classes = `${isLocked ? 'locked' : ''} ${hero.rmb === id ? 'rmb' : ''}`;
  return `<div class="rpg-skill ${classes}"><span data-skill="${id}">${rpgIconHtml(skill.icon, 'big')}</span>
    <div><b>${name} <em>${rank}/${maxRank}${bonus}</em></b><p>${htmlText(skill.desc)}</p>
    <small>${isLocked ? htmlText('Libera no nível {n}', { n: skill.unlock }) : metaLine(game, skill, rank)}</small></div>
    ${more}${keys}</div>`;
}

function metaLine(game: RpgGame, { cd = 0, cost = 0, dmg, weapon = 0 }: Skill, rank: number): string {
  const parts = [`${htmlText('Recarga')}: ${cd}s`];
  if (cost > 0) parts.unshift(`${htmlText('Custo')}: ${cost} ${htmlText(classOf(game).resource.name)}`);
  if (dmg) {
    // Each rank above the first adds a fifth of the base damage, not of the last rank's. Damage of
    // 10 to 15 at rank 3 is multiplied by 1.4 and reads 14–21. Rank 0 shows the numbers of rank 1,
    // so the hero sees what he would get. The weapon's share stays the same at each rank.
    const [least, most] = dmg.map(end => Math.round(end * (1 + 0.2 * Math.max(0, rank - 1))));
    const share = weapon > 0 ? ` + ${Math.round(100 * weapon)}% ${htmlText('da arma')}` : '';
    parts.push(`${htmlText('Dano')}: ${least}–${most}${share}`);
  }
  return parts.join(' · ');
}

function keyButtons(hero: RpgHero, id: string): string {
  const keys = skillBar(hero).map((skill, i) => {
    const key = i + 1;
    const on = skill === id ? 'on' : '';
    return `<button type="button" class="${on}" data-key="${i} ${id}" title="${htmlText('Pôr na tecla {n}', { n: key })}">${key}</button>`;
  });
  const on = hero.rmb === id ? 'on' : '';
  return `<div class="g-choice rpg-keys"><button type="button" class="${on}" data-right="${id}" title="${htmlText('Usar no botão direito')}">🖱R</button>${keys.join('')}</div>`;
}

function learn(shell: UiShell, id: string): void {
  const { game } = shell;
  const { hero } = game;
  if (!hero || hero.skillPts < 1) return;
  const [usual] = classOf(game).skills;
  const rank = (entryOf(hero.ranks, id) ?? 0) + 1;
  // The rank goes up and the point is spent before `keep`, so that both are saved together. A
  // skill without an entry counts as rank 0 and starts at 1.
  hero.ranks[id] = rank;
  hero.skillPts--;
  // The first skill worth aiming goes where the hand is.
  if (rank === 1 && id !== usual && (!hero.rmb || hero.rmb === usual)) hero.rmb = id;
  keep(shell, 'rpg_point');
}

/** Whatever lay on the key goes where the skill was. */
function putOnKey(shell: UiShell, key: number, id: string): void {
  const { hero } = shell.game;
  if (!hero) return;
  const bar = skillBar(hero);
  // Both the skill's old place and the key's present skill are read before anything is
  // overwritten. With a, b, c, d on the bar, putting c on key 0 gives c, b, a, d. A skill that
  // isn't on the bar yet gives -1 and simply replaces what lay there.
  const before = bar.indexOf(id);
  const other = bar[key];
  if (before >= 0 && other) bar[before] = other;
  bar[key] = id;
  hero.bar = bar;
  keep(shell, 'ui_move');
}

/**
 * This is called last, after the hero has been changed: saving earlier would keep the old state,
 * and the refresh draws the new one.
 */
function keep(shell: UiShell, sound: string): void {
  saveNow(shell.game);
  snd(shell, sound);
  shell.refresh();
}
