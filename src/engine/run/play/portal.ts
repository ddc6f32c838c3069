// The way out of a level: what it still waits for, and how it opens.
import { itemName } from '../../adventure/items';
import { translate } from '../../base/language';
import { Portal } from '../../entities/createEntity';
import { colorPowerPalette } from '../../level/colorPowers';
import type { ColorPower } from '../../level/definition';
import type { Engine } from '../engine';
import { starsNeeded } from './collected';
import { toastLater } from './later';

/** Run time in seconds between two hints that the portal is closed. */
const portalNagPause = 2.5;

/** What the portal still waits for. */
export interface PortalNeeds {
  readonly crystals: readonly ColorPower[];
  readonly stars: number;
  readonly items: readonly { readonly item: string; readonly n: number }[];
  readonly ok: boolean;
}

export function portalMissing(engine: Engine): PortalNeeds {
  const { requiredCrystals, requiredItems = [] } = engine.def;
  const crystals = requiredCrystals.filter(color => !engine.unlocked.has(color));
  const stars = Math.max(0, starsNeeded(engine) - engine.starsGot.size);
  const items = requiredItems.filter(({ item, n }) => engine.rules.count(item) < n);
  return { crystals, stars, items, ok: crystals.length === 0 && stars === 0 && items.length === 0 };
}

/** Opens the way out once nothing is missing for it, and tells so. */
export function checkPortal(engine: Engine): void {
  if (openPortals(engine)) toastLater(engine, 900, translate('O portal se abriu!'), '#ffffff');
}

/** Opens every portal when nothing is missing; true when one was closed. */
export function openPortals(engine: Engine): boolean {
  if (!portalMissing(engine).ok) return false;
  let opened = false;
  for (const entity of engine.entities) {
    if (!(entity instanceof Portal) || entity.open) continue;
    entity.setOpen(true);
    opened = true;
  }
  return opened;
}

/** Tells now and then what the closed portal still waits for. */
export function nagAtPortal(engine: Engine): void {
  // What it waited for may have come while play stood still, as in a shop.
  if (openPortals(engine)) return;
  const { play, stats } = engine;
  if (stats.time - play.portalNagT < portalNagPause) return;
  play.portalNagT = stats.time;
  engine.ui.toast(translate('Portal fechado — falta: {o}', { o: missingParts(engine) }), '#ffb0a0');
  engine.sfx.play('deny');
}

function missingParts(engine: Engine): string {
  const { crystals, items, stars } = portalMissing(engine);
  const parts = [crystals.map(color => translate(colorPowerPalette[color].name).toLowerCase()).join(', ')];
  if (stars > 0) parts.push(translate('{n} estrelas', { n: stars }));
  for (const { item, n } of items) {
    parts.push(`${n - engine.rules.count(item)} ${itemName(engine, item).toLowerCase()}`);
  }
  return parts.filter(part => part).join(' + ');
}
