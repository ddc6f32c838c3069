// The town portal: a scroll is read, and two portals open.
import { translate } from '../../../base/language';
import { goldColor, sound } from '../effects';
import type { PortalSide, RpgGame } from '../game';
import { teleport } from '../teleport';
import type { Spot } from '../unit';
import { zoneAt } from '../zones';
import { refusalColor } from './bag';
import { landing } from './landing';

/** Seconds until a scroll is read to its end. */
const readingTime = 1.1;

/**
 * Only begins the reading. The scroll isn't spent until openTownPortal, so a reading that never
 * gets there costs nothing.
 */
export function useScroll(game: RpgGame): void {
  const { control, heroUnit, host, phase } = game;
  // While one reading runs, another call is ignored and doesn't start the time anew.
  if (phase !== 'play' || !heroUnit || heroUnit.dead || game.portalCast > 0) return;
  const refusal = refusalOf(game, heroUnit);
  if (refusal) {
    host.toast(translate(refusal[0]), refusal[1]);
    return;
  }
  game.portalCast = readingTime;
  // Drops the pending order and the rest of the way, so that neither carries him on while he
  // reads.
  control.order = undefined;
  heroUnit.path = [];
  sound(game, 'rpg_portal', 'portal', { vol: 0.5 });
}

/**
 * Undefined means he may read. The place is judged before the scrolls, so somebody in the village
 * without any is told that he is there already, not to buy some.
 */
function refusalOf(game: RpgGame, { x, z }: Spot): readonly [text: string, color: string] | undefined {
  if (zoneAt(game, x, z)?.safe) return ['Você já está na vila', goldColor];
  if (game.dungeon) return ['Na masmorra, use a saída (portal azul)', '#9ac4ff'];
  if (game.hero && game.hero.scrolls > 0) return undefined;
  return ['Sem pergaminhos de portal (compre com a Dona Avelã)', refusalColor];
}

/** The scroll has been read to its end. */
export function openTownPortal(game: RpgGame): void {
  const { hero, heroUnit, portals, ui, waypoints } = game;
  // Asked again, because time has passed since useScroll looked and the scrolls may be gone by
  // now.
  if (!hero || !heroUnit || hero.scrolls <= 0) return;
  hero.scrolls--;
  const { actor, x, z } = heroUnit;
  // The first waypoint counts as home; a level without any falls back to its origin.
  const [home = { x: 0, z: 0 }] = waypoints;
  // Has to be worked out before stepOut, which moves the hero away from the place the portal
  // should stand at.
  portals.field = landing(game, heroUnit, x + actor.facing.x, z + actor.facing.z);
  portals.town = { x: home.x + 2.5, z: home.z - 1 };
  stepOut(game, portals.town);
  ui.refresh();
}

/**
 * The side is the portal he enters, and he comes out at the other. With no portals open nothing
 * happens. The field's end can be used again and again, while going back from town closes both.
 */
export function usePortal(game: RpgGame, side: PortalSide): void {
  const { field, town } = game.portals;
  const end = side === 'field' ? town : field;
  if (!end) return;
  stepOut(game, end);
  if (side === 'town') closePortals(game);
}

/** Beside the portal, and never on the other side of a wall. */
function stepOut(game: RpgGame, portal: Readonly<Spot>): void {
  // From a portal at (22.5, 19) this is (23.5, 20), or (23, 19.5) if only half the way is free.
  const { x, z } = landing(game, portal, portal.x + 1, portal.z + 1);
  teleport(game, x, z);
  sound(game, 'rpg_portal', 'portal');
}

export function closePortals({ portals }: RpgGame): void {
  portals.field = undefined;
  portals.town = undefined;
}
