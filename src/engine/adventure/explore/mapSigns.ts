// The signs on the map: each stands at its door, and beside the map those of the games' houses are listed by name.
import { escapeHtml } from '../../base/html';
import { layer } from '../../ui/markup';
import { artUrl } from '../../ui/uiText';
import type { FogOfWar } from './fogOfWar';
import type { MapMarker } from './markers';

const chosen = 'sel';
/** Blocks that a sign spans on the map: a little less than the houses are apart. */
const pinWidth = 6.5;

type Place = Readonly<Record<'x' | 'z', number>>;

export class MapSigns {
  /** Stand over the map's picture, and leave the presses to it. */
  readonly pins: readonly HTMLElement[];
  readonly list = layer('houses');
  /** Of each target what stands for it on the map and in the list. */
  private readonly signs: readonly (readonly HTMLElement[])[];

  constructor(map: FogOfWar, targets: readonly MapMarker[]) {
    this.signs = targets.map(target => {
      if (!target.picture) return [];
      const pin = newPin(map, target);
      return target.color ? [pin, newTile(target)] : [pin];
    });
    this.pins = this.signs.flatMap(([pin]) => pin ?? []);
    this.list.append(...this.signs.flatMap(([, tile]) => tile ?? []));
  }

  get hasHouses(): boolean {
    return this.list.childElementCount > 0;
  }

  /** The place among the targets of the house that was pressed in the list; −1 for none. */
  houseOf(pressed: EventTarget | null): number {
    return this.signs.findIndex(([, tile]) => pressed instanceof Node && tile?.contains(pressed));
  }

  choose(target: number): void {
    for (const [place, signs] of this.signs.entries()) {
      for (const sign of signs) sign.classList.toggle(chosen, place === target);
    }
    this.signs[target]?.[1]?.scrollIntoView({ block: 'nearest' });
  }
}

/** Where the player is: his head, above all signs. */
export function playerPin(map: FogOfWar, player: Place): HTMLElement {
  const pin = layer('here');
  putOn(map, pin, player);
  pin.style.backgroundImage = `url("${artUrl('icon_player')}")`;
  return pin;
}

function newPin(map: FogOfWar, marker: MapMarker): HTMLElement {
  const pin = layer('pin');
  putOn(map, pin, marker);
  pin.style.width = `${(100 * pinWidth) / map.w}%`;
  dress(pin, marker);
  return pin;
}

function putOn({ h, w, x0, z0 }: FogOfWar, { style }: HTMLElement, { x, z }: Place): void {
  style.left = `${(100 * (x - x0 + 0.5)) / w}%`;
  style.top = `${(100 * (z - z0 + 0.5)) / h}%`;
}

function newTile(marker: MapMarker): HTMLElement {
  const tile = document.createElement('button');
  tile.type = 'button';
  tile.tabIndex = -1;
  dress(tile, marker);
  return tile;
}

function dress(sign: HTMLElement, { closed, color, label, picture = '' }: MapMarker): void {
  if (color) sign.style.setProperty('--rim', color);
  sign.classList.toggle('closed', closed !== undefined);
  sign.innerHTML = `<img src="${escapeHtml(artUrl(picture))}" alt=""><span>${escapeHtml(label)}</span>`;
}
