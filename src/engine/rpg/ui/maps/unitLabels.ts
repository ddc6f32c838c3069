// What stands over heads: life, names, and the marks of those who have something for the hero.
import { translate } from '../../../base/language';
import { rpgPrefs } from '../../data/prefs';
import { ground } from '../../play/effects';
import { npcMark } from '../../play/quests/people';
import type { RpgUnit } from '../../play/unit';
import { unitName } from '../shell';
import type { Ink } from './ink';

/** In blocks: how far names are seen, and how near people have to be for theirs. */
const unitSight = 22;
const npcSight = 20;
const npcNear = 4;

const nameColors = { boss: '#ffb040', champion: '#7aa0ff', usual: '#e8e2d4' } as const;

export function drawUnits(ink: Ink, hero: RpgUnit): void {
  const { control, units } = ink.game;
  for (const unit of units) {
    if (unit.dead || unit === hero || unit.dist(hero) > unitSight) continue;
    const isHovered = unit === control.hover;
    ink.goTo(unit.x, ground + unit.actor.h + 0.12, unit.z);
    if (unit.kind === 'ally') drawBar(ink, unit, 30, 3, '#5fd07a', 'rgb(0 0 0 / 60%)');
    else if (hasBar(unit, isHovered)) drawBar(ink, unit, 34, 4, unit.champion ? '#5a8cff' : '#d0303a');
    if (isHovered || unit.champion || unit.boss) drawName(ink, unit, isHovered);
  }
}

/** A boss has his in the HUD. */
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
  const { x, y } = ink.place;
  const left = x - width / 2;
  ink.fill(left - 1, y - 1, width + 2, height + 2, back);
  ink.fill(left, y, width * Math.max(0, Math.min(1, hp / maxHp)), height, color);
}

function drawName(ink: Ink, unit: RpgUnit, isHovered: boolean): void {
  const { boss, champion, lvl } = unit;
  const kind = boss ? 'boss' : champion ? 'champion' : 'usual';
  ink.write(ink.phrase(unit, 0, unitName), -10, nameColors[kind], boss ? 'boss' : 'usual');
  if (isHovered && !boss) ink.write(translate('Nível {n}', { n: lvl }), -23, '#b8b0a0', 'small');
}

export function drawPeople(ink: Ink, hero: RpgUnit): void {
  const { control, npcs, time } = ink.game;
  for (const npc of npcs) {
    const distance = npc.dist(hero);
    if (npc.actor.isHidden || distance > npcSight) continue;
    const mark = npcMark(ink.game, npc.npc);
    ink.goTo(npc.x, ground + npc.actor.h + 0.15, npc.z);
    if (mark) ink.write(mark, -14 + 2 * Math.sin(4 * time), mark === '?' ? '#7aff9a' : '#ffd84a', 'mark');
    if (npc === control.hover || distance < npcNear) ink.write(translate(npc.name), mark ? 6 : -4, '#e8d8a8');
  }
}
