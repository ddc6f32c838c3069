// The map as it is shown: its base, and over it all that moves or has to be sharp.
import { buildingCatalog } from '../core/catalog/buildings';
import { frameClock } from '../core/clock';
import { farmhousePos, salesPoint } from '../core/ground/places';
import type { Point } from '../core/math';
import { farmPlayer } from '../core/player';
import { farmState } from '../core/save/state';
import { activeHorde, pendingHorde } from '../defence/activeHorde';
import { fronts } from '../defence/fronts';
import { hordeKinds } from '../defence/hordeKinds';
import { translateText } from '../language/translator';
import { vehicleKinds } from '../vehicles/vehicleKinds';
import { signFonts } from '../world/models/signs';
import { seaBridges } from '../world/terrain/seaBridges';
import { zoneColumnAt } from '../world/terrain/zoneRules';
import { mapBase } from './mapBase';
import { mapColours } from './mapColours';
import { builtSpots, type MapPoint, type MapView, onMap } from './mapRules';

type Brush = CanvasRenderingContext2D;

/** All in pixels of the canvas. */
interface Plate extends MapPoint {
  readonly width: number;
}

/** Sizes are pixels of the map. In the middle column, which is as narrow as the others there, icons stand closer. */
const letters = { place: 13, vehicle: 10, icon: 6, largeIcon: 8, narrowIcon: 5 };
/** Names stay as large as they can be read, whatever the zoom: these are pixels of the page. */
const plate = { letters: 12, height: 15, margin: 6 };
/** From the middle of a building to the edge of its name, in pixels of the map. */
const besideIcon = 3;
/** From these zooms on buildings show their icons, and their names. */
const iconZoom = 1.5;
const nameZoom = 2.6;
/** From here on the farmer, places and vehicles grow no more: they would hide what is around them. */
const sharpZoom = 2;
const longName = 14;
const bridgeWidth = 3;

/** Draws the map so large that one of its pixels takes `scale` of the canvas. */
export function paintMap(
  canvas: HTMLCanvasElement,
  view: MapView,
  zoom: number,
  scale: number,
  marker: Readonly<Point> | null,
): void {
  const brush = canvas.getContext('2d');
  if (!brush) return;
  const [width, height] = [view.width * scale, view.height * scale];
  if (canvas.width !== width) canvas.width = width;
  if (canvas.height !== height) canvas.height = height;
  brush.setTransform(scale, 0, 0, scale, 0, 0);
  brush.imageSmoothingEnabled = false;
  brush.drawImage(mapBase(view), 0, 0);
  brush.textAlign = 'center';
  brush.textBaseline = 'middle';

  const lens = Math.min(1, sharpZoom / zoom);
  for (const { x, z0, z1 } of seaBridges) drawBridge(brush, onMap({ x, z: z0 }, view), onMap({ x, z: z1 }, view));
  sign(brush, '🏠', letters.place * lens, onMap(farmhousePos, view));
  sign(brush, '🧺', letters.place * lens, onMap(salesPoint, view));
  if (zoom >= iconZoom) drawBuildings(brush, view, zoom);
  for (const vehicle of farmState.vehicles) {
    sign(brush, vehicleKinds[vehicle.type]?.icon ?? '🚗', letters.vehicle * lens, onMap(vehicle, view));
  }
  const horde = activeHorde?.type ?? pendingHorde;
  if (horde) for (const front of fronts) sign(brush, hordeKinds[horde].icon, letters.place * lens, onMap(front, view));
  if (marker) drawMarker(brush, onMap(marker, view));
  if (zoom >= nameZoom) drawNames(brush, view, scale, scale / zoom);
  drawFarmer(brush, onMap(farmPlayer.o.position, view), lens);
}

function drawBridge(brush: Brush, from: MapPoint, to: MapPoint): void {
  brush.fillStyle = mapColours.bridge;
  brush.fillRect(from.x - bridgeWidth / 2, from.y, bridgeWidth, to.y - from.y);
}

function drawBuildings(brush: Brush, view: MapView, zoom: number): void {
  const size = zoom >= nameZoom ? letters.largeIcon : letters.icon;
  for (const spot of builtSpots()) {
    const isCrowded = zoneColumnAt(spot.x) === 0;
    const icon = buildingCatalog[spot.kind]?.icon ?? '';
    sign(brush, icon, isCrowded ? Math.min(size, letters.narrowIcon) : size, onMap(spot, view));
  }
}

/** In the canvas's own pixels: browsers set letters by whole ones, and small letters that are enlarged stand askew. */
function drawNames(brush: Brush, view: MapView, scale: number, pixel: number): void {
  brush.save();
  brush.resetTransform();
  brush.font = `bold ${plate.letters * pixel}px ${signFonts}`;
  const taken: Plate[] = [];
  for (const spot of builtSpots()) {
    const { x, y } = onMap(spot, view);
    const name = translateText(buildingCatalog[spot.kind]?.name ?? '');
    drawName(brush, shortName(name), { x: x * scale, y: y * scale }, taken, besideIcon * scale, pixel);
  }
  brush.restore();
}

export function shortName(name: string): string {
  return name.length > longName ? `${name.slice(0, longName - 1)}…` : name;
}

/** Below its icon, or above it where another name has the room; names that fit nowhere are told by a tap. */
function drawName(brush: Brush, name: string, { x, y }: MapPoint, taken: Plate[], beside: number, pixel: number): void {
  const width = brush.measureText(name).width + plate.margin * pixel;
  const height = plate.height * pixel;
  const away = beside + height / 2;
  const free = [y + away, y - away].find(middle =>
    taken.every(other => Math.abs(other.x - x) > (other.width + width) / 2 || Math.abs(other.y - middle) > height),
  );
  if (free === undefined) return;
  taken.push({ x, y: free, width });
  brush.fillStyle = mapColours.plate;
  brush.fillRect(x - width / 2, free - height / 2, width, height);
  brush.fillStyle = '#ffffff';
  brush.fillText(name, x, free);
}

function sign(brush: Brush, icon: string, size: number, { x, y }: MapPoint): void {
  brush.font = `${size}px ${signFonts}`;
  brush.fillStyle = '#ffffff';
  brush.fillText(icon, x, y);
}

function drawMarker(brush: Brush, { x, y }: MapPoint): void {
  brush.lineWidth = 1;
  brush.strokeStyle = mapColours.markerEdge;
  brush.strokeRect(x - 7, y - 7, 14, 14);
  brush.lineWidth = 2;
  brush.strokeStyle = '#ffffff';
  brush.strokeRect(x - 6, y - 6, 12, 12);
}

/** He pulses, so that he is found at once. */
function drawFarmer(brush: Brush, { x, y }: MapPoint, lens: number): void {
  const isLarge = Math.floor(frameClock.time / 0.3) % 2 === 0;
  for (const [radius, colour, alpha] of [
    [isLarge ? 7 : 5, '#ffffff', 0.75],
    [3.5, mapColours.farmer, 1],
  ] as const) {
    brush.globalAlpha = alpha;
    brush.fillStyle = colour;
    brush.beginPath();
    brush.arc(x, y, radius * lens, 0, 2 * Math.PI);
    brush.fill();
  }
}
