// The character sheet, where attribute points are spent.
import { escapeHtml } from '../../../base/html';
import { htmlText } from '../../../base/htmlText';
import type { Attribute } from '../../data/design';
import { type HeroStats, type RpgHero, xpForLevel } from '../../data/heroes';
import { faceHtml } from '../../data/pictures';
import { attributeHelp, attributeNames } from '../../data/tables';
import { classOf, difficultyOf } from '../../play/game';
import { refreshStats } from '../../play/heroState';
import { saveNow } from '../../play/saving';
import { snd, type UiShell } from '../shell';
import { countText, onEach, signed, writeWindow } from './window';

/**
 * Their order here is the order of the rows on the sheet. Object.keys gives plain strings, hence
 * the cast.
 */
const attributes = Object.keys(attributeNames) as Attribute[];

/**
 * Reads the hero and his summed-up stats afresh at each call and keeps nothing between calls, so
 * after a change it is enough to draw the sheet again. Without a hero it leaves the window as it
 * is.
 */
export function renderChar(shell: UiShell): void {
  const { game, leftEl } = shell;
  const { hero, stats } = game;
  if (!hero) return;
  const { name, resource, sheet } = classOf(game);
  const { level, statPts, xp } = hero;
  const who = [htmlText('Nível {n}', { n: level }), htmlText(name), htmlText(difficultyOf(game).name)];
  const points =
    statPts > 0
      ? `<p class="rpg-points">${countText(statPts, '{n} ponto para distribuir', '{n} pontos para distribuir')}</p>`
      : '';
  const body = `<p>${who.join(' · ')}</p>
    <p>${htmlText('Experiência')}: ${xp}/${xpForLevel(level)}</p>${points}
    <div class="rpg-attributes">${attributes.map(attribute => attributeRow(attribute, stats, statPts > 0)).join('')}</div>
    <dl class="rpg-stats">${statRows(hero, stats, resource.name)}</dl>`;
  // The hero's name is no source text: it is escaped but not looked up for translation, unlike the
  // labels.
  writeWindow(shell, leftEl, `${faceHtml(sheet, 40)} ${escapeHtml(hero.name)}`, body);
  // The handler gets the attribute's key from `data-up`; with Shift held, one click spends every
  // point that is left.
  onEach(leftEl, 'up', (attribute, { shiftKey }) => spend(shell, attribute as Attribute, shiftKey));
}

function attributeRow(attribute: Attribute, stats: HeroStats, hasPoints: boolean): string {
  const help = htmlText(attributeHelp[attribute]);
  const name = htmlText(attributeNames[attribute]);
  // With no points left an empty span takes the button's place, so that each row still has three
  // children.
  const more = hasPoints
    ? `<button type="button" class="g-button square primary" data-up="${attribute}" data-again aria-label="${name} +1">+</button>`
    : '<span></span>';
  return `<div class="rpg-attribute" title="${help}"><span>${name}<small>${help}</small></span><b>${stats[attribute]}</b>${more}</div>`;
}

/**
 * A share as whole percent: 0.125 becomes 12.5 and is shown as 13%.
 */
function percent(share: number): string {
  return `${Math.round(100 * share)}%`;
}

function bonus(share: number): string {
  return `${signed(Math.round(100 * share))}%`;
}

/**
 * Labels go through htmlText, the name of the class's resource too, but values are put in as they
 * are: they have to be numbers, or strings built here from numbers.
 */
function statRows(hero: RpgHero, stats: HeroStats, resource: string): string {
  const { armor, crit, dmg, dmgPct, gold, ias, leech, maxHp, maxRes, ms } = stats;
  // The time is counted in seconds: 7384 make 123 whole minutes, shown as 2h 3min.
  const minutes = Math.floor(hero.time / 60);
  const rows: readonly (readonly [label: string, value: string | number])[] = [
    ['Dano da arma', `${dmg[0]}–${dmg[1]}`],
    ['Bônus de dano', bonus(dmgPct)],
    ['Vida', maxHp],
    [resource, maxRes],
    ['Armadura', armor],
    ['Crítico', percent(crit)],
    ['Velocidade de ataque', bonus(ias)],
    ['Roubo de vida', percent(leech)],
    ['Velocidade de corrida', bonus(ms)],
    ['Ouro achado', bonus(gold)],
    ['Ouro', hero.gold],
    ['Monstros derrotados', hero.kills],
    ['Quedas', hero.deaths],
    ['Tempo de jogo', `${Math.floor(minutes / 60)}h ${minutes % 60}min`],
  ];
  return rows.map(([label, value]) => `<dt>${htmlText(label)}</dt><dd>${value}</dd>`).join('');
}

/** One point, or all that are left. */
function spend(shell: UiShell, attribute: Attribute, isAll: boolean): void {
  const { game } = shell;
  const { hero } = game;
  // Guards the count itself, whatever buttons are still on the page: it can't fall below zero.
  if (!hero || hero.statPts < 1) return;
  const points = isAll ? hero.statPts : 1;
  // What is added here is taken off below, so points are neither made nor lost: with 5 left, Shift
  // moves 5 and a plain click 1.
  hero.add[attribute] += points;
  hero.statPts -= points;
  // The sheet shows the sums in the game's stats, not `hero.add`, so these are renewed before it
  // is drawn again.
  refreshStats(game);
  saveNow(game);
  snd(shell, 'rpg_point');
  shell.refresh();
}
