// What the hero has seen of the level, over the page until it is pressed.
import { htmlText } from '../../../base/htmlText';
import { translate } from '../../../base/language';
import { outlinedText } from '../../../gamekit/canvas';
import type { RpgGame } from '../../play/game';
import type { Spot } from '../../play/unit';
import { dungeonDone } from '../../play/zones';
import { markColors, markOf } from '../questPeople';
import type { Fog } from './fog';
import { MapFrame } from './mapFrame';
import { drawMarkers, placeColors } from './markers';
import { screenRatio, sharpFont } from './sharpFont';
import { wantedBosses, wantedThings } from './wanted';

const outline = '#000000';
const thingColor = '#9aff8a';

/** In pixels of the page: what title and words take above and below, and the most that a block gets. */
const besides = 170;
const largest = 12;

/** Blocks round all that shows. */
const border = 5;

/**
 * Looked up once, so that the cut of the map, the signs and the legend go by the same lists.
 */
interface Finds {
  readonly bosses: readonly Spot[];
  readonly things: readonly Spot[];
}

/** Draws it once: it stays as it was when it was opened. */
export function openBigMap(game: RpgGame, fog: Fog): HTMLElement {
  const { cfg, dungeon, grid, host } = game;
  const finds: Finds = { bosses: wantedBosses(game), things: wantedThings(game) };
  const el = document.createElement('div');
  const hint = host.device() === 'touch' ? 'Toque para fechar' : 'Tab ou Esc fecha';
  el.className = 'rpg-bigmap';
  el.innerHTML = `<h2>${htmlText(dungeon?.name ?? 'Vale de Quimbal')}</h2><canvas></canvas>
    <p>${legendHtml(game, finds)}</p><small>${htmlText(hint)}</small>`;
  const canvas = el.querySelector('canvas');
  const context = canvas?.getContext('2d');
  if (!canvas || !context) return el;
  // At least 100 pixels high, also in a low window: 200 less 170 would leave only 30.
  const frame = new MapFrame(context, 0.94 * innerWidth, Math.max(100, innerHeight - besides), cfg.yaw);
  // Bosses count although their place may be unseen, so the map is cut to take them in; the things
  // to fetch don't widen it.
  frame.fit([...seenPlaces(game), ...finds.bosses], border, largest);
  const ratio = screenRatio();
  canvas.width = Math.round(frame.width * ratio);
  canvas.height = Math.round(frame.height * ratio);
  canvas.style.width = `${frame.width}px`;
  canvas.style.height = `${frame.height}px`;
  // Setting a canvas's width or height resets its context, so the scale has to come after both. At
  // a ratio of 2, a frame 300 wide gets 600 pixels shown at 300px, and all drawing goes on in
  // pixels of the page.
  context.scale(ratio, ratio);
  fog.update();
  // fog.update has to come first, as this takes the fog's canvas as it stands. What follows is
  // painted over it: markers, then names, then signs on top.
  frame.drawGround(fog.canvas, grid, '#0a0608');
  drawMarkers(game, frame, Math.max(3, 0.8 * frame.scale));
  drawNames(game, frame);
  drawSigns(game, frame, finds);
  return el;
}

/**
 * The hero's own place is in the list even when no cell counts as seen. Cells lie row by row: with
 * W at 50, cell 123 is 23 along x and 2 along z from the grid's corner.
 */
function seenPlaces({ explored, grid, heroUnit }: RpgGame): Spot[] {
  const places: Spot[] = heroUnit ? [heroUnit] : [];
  explored.forEach((seen, cell) => {
    if (seen) places.push({ x: grid.x0 + (cell % grid.W), z: grid.z0 + Math.floor(cell / grid.W) });
  });
  return places;
}

function drawNames(game: RpgGame, frame: MapFrame): void {
  const { design, explored, grid, hero, props, waypoints } = game;
  const { context, width } = frame;
  context.font = sharpFont(13).font;
  context.textAlign = 'center';
  const write = (text: string, { x, z }: Readonly<Spot>, down: number, color: string): void => {
    frame.goTo(x, z);
    // Whole, also at the edge.
    const half = context.measureText(text).width / 2 + 3;
    // A text 114 wide has a half of 60 with its margin, so on a map 300 wide its middle stays
    // between 60 and 240. When the text is wider than the map, its beginning stays in view.
    const across = Math.max(half, Math.min(width - half, frame.x));
    outlinedText(context, text, Math.round(across), Math.round(frame.y + down), color, outline, 3);
  };
  for (const point of waypoints) {
    if (hero?.wps.includes(point.name)) write(translate(point.name), point, -9, placeColors.travel);
  }
  for (const prop of props) {
    if (!explored[grid.idx(prop.x, prop.z)]) continue;
    if (prop.kind === 'exit') write(translate('Saída'), prop, 20, placeColors.exit);
    // False for anything but a door, and undefined for a door whose id belongs to no dungeon; both
    // end at the next check.
    const dungeon = prop.kind === 'door' && design.dungeons?.find(one => one.id === prop.id);
    if (!dungeon) continue;
    const isDone = dungeonDone(game, prop.id);
    write(`${translate(dungeon.name)}${isDone ? ' ✔' : ''}`, prop, 20, isDone ? placeColors.done : '#ff8a6a');
  }
}

/** What the hero is after, above all else. */
function drawSigns(game: RpgGame, frame: MapFrame, { bosses, things }: Finds): void {
  const { context } = frame;
  // The centring of text isn't set here: fillText below relies on what drawNames has left in the
  // context, so the order of the two calls matters.
  context.textBaseline = 'middle';
  const draw = (sign: string, { x, z }: Readonly<Spot>, color: string, line = outline): void => {
    frame.goTo(x, z);
    outlinedText(context, sign, Math.round(frame.x), Math.round(frame.y), color, line, 5);
  };
  context.font = sharpFont(22).font;
  for (const thing of things) draw('✋', thing, thingColor);
  for (const boss of bosses) draw('☠', boss, '#ffffff', '#b52c40');
  for (const npc of game.npcs) {
    const mark = npc.actor.isHidden ? '' : markOf(game, npc.npc);
    if (!mark) continue;
    frame.goTo(npc.x, npc.z);
    // People don't count when the map is cut, so one with a mark may stand outside it. The 14
    // leaves room for the badge, which reaches 9 to the sides and 11 up and down.
    frame.keepIn(14);
    const [left, top] = [Math.round(frame.x) - 9, Math.round(frame.y) - 11];
    context.fillStyle = markColors[mark];
    context.fillRect(left, top, 18, 22);
    context.fillStyle = '#241a2e';
    context.fillRect(left + 2, top + 2, 14, 18);
    context.fillStyle = markColors[mark];
    context.fillText(mark, left + 10, top + 12);
  }
}

/** Tells in one line what the signs mean that show. */
function legendHtml(game: RpgGame, { bosses, things }: Finds): string {
  const marks = new Set(game.npcs.map(npc => (npc.actor.isHidden ? '' : markOf(game, npc.npc))));
  const signs: readonly (readonly [isThere: boolean, sign: string, color: string, text: string])[] = [
    [true, '●', '#ffffff', 'você'],
    [marks.has('!'), '!', markColors['!'], 'missão nova'],
    [marks.has('?'), '?', markColors['?'], 'espera por você'],
    [things.length > 0, '✋', thingColor, 'para buscar'],
    [bosses.length > 0, '☠', '#ffffff', 'chefe'],
    [game.props.some(({ kind }) => kind === 'door'), '▲', placeColors.open, 'masmorra'],
    [game.props.some(({ kind }) => kind === 'exit'), '▲', placeColors.exit, 'saída'],
  ];
  const shown = signs.filter(([isThere]) => isThere);
  return shown
    .map(([, sign, color, text]) => `<span><b style="color:${color}">${sign}</b> ${htmlText(text)}</span>`)
    .join('');
}
