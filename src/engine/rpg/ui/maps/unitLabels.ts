// What stands over heads: life, names, and the marks of those who have something for the hero.
import { translate } from '../../../base/language';
import { rpgPrefs } from '../../data/prefs';
import { ground } from '../../play/effects';
import type { RpgUnit } from '../../play/unit';
import { type Mark, markColors, markOf } from '../questPeople';
import { unitName } from '../shell';
import type { Ink } from './ink';

/** In blocks: how far names are seen, and how near people have to be for theirs. */
const unitSight = 22;
const npcSight = 20;
const npcNear = 4;

/** In a phone's pixels: how far a mark's middle is above a head, or above the name that stands there. */
const markAbove = { head: 16, name: 28 } as const;
/** In pixels of the letters. */
const plate = [9, 11] as const;

export function drawUnits(ink: Ink, hero: RpgUnit): void {
  const { control, units } = ink.game;
  for (const unit of units) {
    if (unit.dead || unit === hero || unit.dist(hero) > unitSight) continue;
    const isHovered = unit === control.hover;
    ink.goTo(unit.x, ground + unit.actor.h + 0.12, unit.z);
    if (unit.kind === 'ally') drawBar(ink, unit, 30, 3, '#5fd07a', 'rgb(0 0 0 / 60%)');
    else if (hasBar(unit, isHovered)) drawBar(ink, unit, 34, 4, unit.champion ? '#5a8cff' : '#d0303a');
    if (!unit.boss && (isHovered || unit.champion)) drawName(ink, unit, isHovered);
  }
}

/** A boss has his in the HUD, and his name there, too: over his head it would hide what he is about to do. */
function hasBar({ boss, faction, hp, maxHp }: RpgUnit, isHovered: boolean): boolean {
  if (boss || faction !== 1) return false;
  const { bars } = rpgPrefs();
  return isHovered || bars === 'always' || (bars === 'hurt' && hp < maxHp);
}

function drawBar(
  ink: Ink,
  { hp, maxHp }: RpgUnit,
  width: number,
  height: number,
  color: string,
  back = 'rgb(0 0 0 / 65%)',
): void {
  const { place, stretch } = ink;
  const [wide, high] = [width * stretch, height * stretch];
  const left = place.x - wide / 2;
  ink.fill(left - 1, place.y - 1, wide + 2, high + 2, back);
  ink.fill(left, place.y, wide * Math.max(0, Math.min(1, hp / maxHp)), high, color);
}

function drawName(ink: Ink, unit: RpgUnit, isHovered: boolean): void {
  const { champion, lvl } = unit;
  ink.write(ink.phrase(unit, 0, unitName), -10, champion ? '#7aa0ff' : '#e8e2d4');
  if (isHovered) ink.write(translate('Nível {n}', { n: lvl }), -23, '#b8b0a0');
}

export function drawPeople(ink: Ink, hero: RpgUnit): void {
  const { control, npcs, time } = ink.game;
  for (const npc of npcs) {
    const distance = npc.dist(hero);
    if (npc.actor.isHidden || distance > npcSight) continue;
    const isNamed = npc === control.hover || distance < npcNear;
    ink.goTo(npc.x, ground + npc.actor.h + 0.15, npc.z);
    if (isNamed) ink.write(translate(npc.name), -4, '#e8d8a8');
    const mark = markOf(ink.game, npc.npc);
    const above = isNamed ? markAbove.name : markAbove.head;
    const { place, stretch } = ink;
    if (mark) drawMark(ink, mark, place.x, place.y - stretch * (above - 2 * Math.sin(4 * time)));
  }
}

/** On a plate, so that it is seen on every ground. */
export function drawMark(ink: Ink, mark: Mark, x: number, y: number): void {
  const dot = ink.dotOf('mark');
  const [width, height] = [plate[0] * dot, plate[1] * dot];
  ink.fill(x - width / 2 - dot, y - height / 2 - dot, width + 2 * dot, height + 2 * dot, markColors[mark]);
  ink.fill(x - width / 2, y - height / 2, width, height, '#241a2e');
  ink.writeAt(mark, x, y, markColors[mark], 'mark', true);
}
