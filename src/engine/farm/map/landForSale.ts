// What the map tells of land that isn't the farm's yet: what it costs and where it is sold, or what has to be bought before.
import { farmPads, isBegun, restToPay } from '../core/building/padList';
import type { PadSpec } from '../core/building/padRules';
import { distance, nearest, type Point } from '../core/math';
import { session } from '../core/save/session';
import { formatNumber } from '../front/format';
import { frontierZones } from '../world/terrain/frontier';
import type { Zone } from '../world/terrain/zone';
import { zoneTitle } from '../world/terrain/zoneRules';
import { isOwned, zoneAt } from '../world/terrain/zones';

/** The map shows no land that is farther away from the farm's. */
const mostSteps = 8;

/** The pad by which the farm gets the zone, or comes nearer to it: where something was paid already, or else the nearest. */
export function padToward(zone: Zone, from: Readonly<Point>): PadSpec | undefined {
  const first = session.visitId || isOwned(zone) ? undefined : firstToBuy(zone);
  if (!first) return undefined;
  const specs = farmPads().filter(spec => spec.kind === 'zone' && spec.zone.key === first.key);
  return specs.find(isBegun) ?? nearest(specs, spec => distance(spec, from));
}

/** The small line under the name of land that isn't the farm's. */
export function tellForeignLand(zone: Zone, from: Readonly<Point>): string {
  const pad = padToward(zone, from);
  if (pad?.kind !== 'zone') return zone.sea ? 'mar aberto: ninguém compra' : 'ainda não comprado';
  const price = `${formatNumber(restToPay(pad))} 🪙`;
  return pad.zone.key === zone.key ? `🔒 à venda por ${price}` : `🔒 compre antes: ${zoneTitle(pad.zone)} · ${price}`;
}

/** Land that is for sale, on the shortest way from the farm to the zone, if not the zone itself. */
function firstToBuy(zone: Zone): Zone | undefined {
  const forSale = new Set(frontierZones());
  const seen = new Set([zone]);
  let rim = zone.sea ? [] : [zone];
  for (let step = 0; step < mostSteps && rim.length > 0; step++) {
    const found = rim.find(other => forSale.has(other));
    if (found) return found;
    const next = new Set(rim.flatMap(({ i, j, edges }) => edges.map(([di, dj]) => zoneAt(i + di, j + dj))));
    rim = [...next].filter(other => !other.sea && !seen.has(other));
    for (const other of rim) seen.add(other);
  }
  return undefined;
}
