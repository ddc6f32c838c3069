// The names of places and things that the hero is near.
import { translate } from '../../../base/language';
import { stackEntry } from '../../data/items';
import { difficultyOf, type GatherNode, type RpgGame, type RpgProp } from '../../play/game';
import type { RpgUnit } from '../../play/unit';
import { dungeonDone } from '../../play/zones';
import type { Ink } from './ink';

/** In blocks. */
const waypointNear = 6;
const propNear = 7;
const nodeNear = 4;

const blue = '#9ac4ff';
const gold = '#ffd84a';

export function drawWaypoints(ink: Ink, heroUnit: RpgUnit): void {
  const { control, hero, waypoints } = ink.game;
  for (const point of waypoints) {
    // Pointing at it shows its name from any distance; blue is for those the hero already has in
    // `wps`, grey for the others.
    if (point !== control.hoverWaypoint && heroUnit.dist(point) > waypointNear) continue;
    ink.goTo(point.x, 1.6, point.z);
    ink.write(translate(point.name), 0, hero?.wps.includes(point.name) ? blue : '#888888');
  }
}

export function drawProps(ink: Ink, hero: RpgUnit): void {
  const { control, props } = ink.game;
  for (const prop of props) {
    const isOut = prop !== control.hoverProp && hero.dist(prop) > propNear;
    // Only chests vanish with `isHidden`; doors and exits keep their names.
    if (isOut || (prop.kind === 'chest' && prop.isHidden)) continue;
    ink.goTo(prop.x, 2.1, prop.z);
    if (prop.kind === 'door') drawDoor(ink, prop);
    else if (prop.kind === 'exit') ink.write(translate('Saída'), 0, blue);
    else ink.write(translate('Baú da masmorra'), 0, gold);
  }
}

function drawDoor(ink: Ink, prop: RpgProp): void {
  const { game } = ink;
  const isDone = dungeonDone(game, prop.id);
  // Done or not is the stamp, 1 or 0, so the name is put together again once that changes, with
  // its tick.
  ink.write(ink.phrase(prop, Number(isDone), doorName), 0, isDone ? gold : '#ff8a6a');
  const level = dungeonOf(game, prop.id)?.mlevel ?? 1;
  const below = isDone
    ? translate('Completa · entrar de novo')
    : translate('Masmorra · nível {n}', { n: level + difficultyOf(game).lvl });
  // Not by way of `phrase`: that keeps one text for each thing, and with the same stamp `prop`
  // would give back its name.
  ink.write(below, 13, '#e8e2d4');
}

function doorName({ id }: RpgProp, game: RpgGame): string {
  // A dungeon that the design doesn't list is called by its id.
  const name = translate(dungeonOf(game, id)?.name ?? id);
  return dungeonDone(game, id) ? `${name} ✔` : name;
}

function dungeonOf({ design }: RpgGame, id: string): { readonly name: string; readonly mlevel: number } | undefined {
  return design.dungeons?.find(dungeon => dungeon.id === id);
}

export function drawNodes(ink: Ink, hero: RpgUnit): void {
  const { control, nodes } = ink.game;
  for (const node of nodes) {
    const isHovered = node === control.hoverNode;
    if (!node.ready || (!isHovered && hero.dist(node) > nodeNear)) continue;
    ink.goTo(node.x, 1.5, node.z);
    // The stamp never changes, so the text stays until `Ink` forgets all its phrases, as on a
    // change of language.
    ink.write(ink.phrase(node, 0, nodeName), 0, isHovered ? '#ffffff' : '#9aff8a');
  }
}

function nodeName({ item }: GatherNode): string {
  return `✋ ${translate(stackEntry(item)?.name ?? item)}`;
}
