// The map over the game: what the player has seen of the level, and where he can travel. It follows the keyboard, the pad
// and the pointer by itself while it is open.
import { escapeHtml } from '../../base/html';
import { htmlText } from '../../base/htmlText';
import { onLanguageChange, translate } from '../../base/language';
import type { BlockWorld } from '../../level/blockWorld';
import { layer, writeHtml } from '../../ui/markup';
import { onFingerDown } from '../../ui/pointers';
import { glyphDevice } from '../../ui/uiText';
import { FogOfWar, type MapArea } from './fogOfWar';
import { drawChoice, drawFog, drawMarker, pixelOf } from './mapDrawing';
import { blockPixels, drawMapPicture } from './mapPicture';
import { MapSigns, playerPin } from './mapSigns';
import type { MapMarker } from './markers';
import './worldMap.css';

interface Point {
  readonly x: number;
  readonly z: number;
}

/** Blocks from a travel target within which a press on the map means it. */
const reach = 6;

/** Parts of the window that the picture may fill; in a small one it is read by moving it about. */
const room = { width: 0.9, height: 0.78 };
/** Beside the list of houses, or above it, all that the player knows shows at once. */
const roomBesideList = { wide: { width: 0.5, height: 0.78 }, upright: { width: 0.9, height: 0.38 } };
const smallWindow = 500;
const smallWindowScale = 2;

// Milliseconds for which the pad rests after it has opened the map, pressed a button or moved the choice.
const openRest = 450;
const buttonRest = 300;
const moveRest = 220;

const stickRest = 0.5;

const directions: ReadonlyMap<string, readonly [dx: number, dz: number]> = new Map([
  ['ArrowLeft', [-1, 0]],
  ['KeyA', [-1, 0]],
  ['ArrowRight', [1, 0]],
  ['KeyD', [1, 0]],
  ['ArrowUp', [0, -1]],
  ['KeyW', [0, -1]],
  ['ArrowDown', [0, 1]],
  ['KeyS', [0, 1]],
]);
const closingKeys = ['KeyM', 'Escape'];
const travelKeys = ['Enter', 'NumpadEnter', 'Space'];

/** Numbers of the pad's buttons. */
const padButtons = { travel: 0, close: [1, 8], up: 12, down: 13, left: 14, right: 15 };

export class WorldMap extends FogOfWar {
  readonly button = document.createElement('button');
  open = false;
  /** The level from above; absent before there was one with blocks. */
  base: HTMLCanvasElement | undefined;
  targets: readonly MapMarker[] = [];
  /** Place of the chosen one among the targets; −1 for none. */
  sel = -1;
  private el: HTMLElement | undefined;
  private hint = layer('hint');
  /** What scrolls, where the picture is larger than the window. */
  private frame = layer('frame');
  private canvas = document.createElement('canvas');
  private signs: MapSigns | undefined;
  /** Tiles without fog: what the player has seen, and the ground round the houses. */
  private known: ReadonlySet<number> = new Set();
  /** Ends whatever the open map listens to. */
  private life = new AbortController();
  /** The pad is not heard before this time, nor are its buttons while one is still held. */
  private padT = 0;
  private padHeld = false;

  /** `findPad` gives the gamepad that is in use. */
  constructor(
    private readonly parent: HTMLElement,
    private readonly onTravel: (marker: MapMarker) => void,
    private readonly onClose: () => void,
    onReopen: () => void,
    private readonly findPad: () => Gamepad | undefined,
  ) {
    super();
    const { button } = this;
    button.type = 'button';
    button.className = 'map-btn hidden';
    button.textContent = '🗺';
    const label = (): void => {
      button.title = `${translate('Mapa')} (M)`;
    };
    label();
    onLanguageChange(label);
    onFingerDown(button, onReopen);
    parent.append(button);
  }

  /** Draws the level. One without blocks leaves the map as it was. */
  build(world: BlockWorld): void {
    const picture = drawMapPicture(world);
    if (!picture) {
      if (world.blocks.length > 0) this.base = undefined;
      return;
    }
    const { pixels, ...place } = picture;
    Object.assign(this, place);
    this.base = this.newCanvas();
    const image = new ImageData(pixels, this.base.width, this.base.height);
    this.base.getContext('2d')?.putImageData(image, 0, 0);
  }

  show(markers: readonly MapMarker[], player: Point, title: string): void {
    if (!this.base) return;
    this.close(false);
    this.open = true;
    this.padT = performance.now() + openRest;
    this.padHeld = true;
    const shown = markers.filter(({ color, travel, x, z }) => travel || color || this.isSeen(x, z));
    this.targets = shown.filter(({ picture, travel }) => travel || picture);
    const known = new Set(this.seen);
    for (const { color, x, z } of shown) if (color) this.reveal(x, z, undefined, known);
    this.known = known;
    const saved = this.targets.findIndex(target => target.saved);
    this.sel = saved < 0 ? this.nearestTarget(player, Number.POSITIVE_INFINITY, true) : saved;
    this.life = new AbortController();
    this.buildOverlay(title, player);
    const { signal } = this.life;
    // The page tells in the same way that the player has taken up another device.
    const arrange = (): void => {
      this.writeHint();
      if (this.signs?.hasHouses) {
        this.fitKnown(this.areaOf(this.known));
        return;
      }
      this.fit();
      this.turnTo(this.targets[this.sel] ?? player);
    };
    arrange();
    if (!this.signs?.hasHouses) this.turnTo(player);
    addEventListener('keydown', event => this.key(event), { signal });
    addEventListener('resize', arrange, { signal });
    this.run(shown, signal);
  }

  /** Ends the map; whoever goes on from it by himself wants no notice. */
  close(notify = true): void {
    if (!this.open) return;
    this.open = false;
    this.life.abort();
    this.el?.remove();
    this.el = undefined;
    if (notify) this.onClose();
  }

  /** Travels to the chosen target, if there is a way. */
  go(): void {
    const target = this.targets[this.sel];
    if (!this.open || !target?.travel) return;
    this.close(false);
    this.onTravel(target);
  }

  /** Chooses the next target in a direction; one that lies to the side counts as farther. */
  step(dx: number, dz: number): void {
    const from = this.targets[this.sel];
    if (!from) return;
    let least = Number.POSITIVE_INFINITY;
    let next = this.sel;
    for (const [place, { x, z }] of this.targets.entries()) {
      const [toX, toZ] = [x - from.x, z - from.z];
      const ahead = toX * dx + toZ * dz;
      const score = ahead + 2 * Math.abs(toX * dz - toZ * dx);
      if (ahead <= 0 || score >= least) continue;
      least = score;
      next = place;
    }
    this.select(next);
    const choice = this.targets[this.sel];
    if (choice) this.turnTo(choice, 'smooth');
  }

  key(event: KeyboardEvent): void {
    const { code, repeat } = event;
    const direction = directions.get(code);
    const closes = closingKeys.includes(code);
    if (!this.open || !(direction || closes || travelKeys.includes(code))) return;
    event.preventDefault();
    if (direction) this.step(...direction);
    // The key that opened the map may still be held.
    else if (repeat) return;
    else if (closes) this.close();
    else this.go();
  }

  /** Reads the gamepad, once a frame. */
  pad(): void {
    const pad = this.findPad();
    if (!pad) return;
    const { close, down, left, right, travel, up } = padButtons;
    const isDown = (button: number): boolean => pad.buttons[button]?.pressed === true;
    const closes = close.some(isDown);
    const isPressed = closes || isDown(travel);
    const isFresh = isPressed && !this.padHeld;
    const now = performance.now();
    if (!isPressed) this.padHeld = false;
    if (now < this.padT) return;
    if (isFresh) {
      this.padHeld = true;
      this.padT = now + buttonRest;
      if (closes) this.close();
      else this.go();
      return;
    }
    const [x = 0, y = 0] = pad.axes;
    const dx = Number(isDown(right) || x > stickRest) - Number(isDown(left) || x < -stickRest);
    const dz = Number(isDown(down) || y > stickRest) - Number(isDown(up) || y < -stickRest);
    if (dx === 0 && dz === 0) return;
    this.padT = now + moveRest;
    this.step(dx, dz);
  }

  private buildOverlay(title: string, player: Point): void {
    this.el = layer('world-map');
    this.el.innerHTML = `<h2>${escapeHtml(title)}</h2>`;
    this.hint = layer('hint');
    this.frame = layer('frame');
    this.canvas = this.newCanvas();
    this.signs = new MapSigns(this, this.targets);
    // The click, and not the press before it, which may be meant to move the picture. The press that opened the map ends
    // in a click too.
    let isPressed = false;
    const notePress = (): void => {
      isPressed = true;
    };
    this.el.addEventListener('pointerdown', notePress, { capture: true });
    this.canvas.addEventListener('click', event => {
      if (isPressed) this.press(event);
    });
    this.signs.list.addEventListener('click', ({ target }) => {
      const house = this.signs?.houseOf(target) ?? -1;
      if (!isPressed || house < 0) return;
      this.select(house);
      this.go();
    });
    const chart = layer('chart');
    chart.append(this.canvas, ...this.signs.pins, playerPin(this, player));
    this.frame.append(chart);
    const sheet = layer('sheet');
    sheet.append(this.frame);
    if (this.signs.hasHouses) sheet.append(this.signs.list);
    const close = document.createElement('button');
    close.type = 'button';
    close.tabIndex = -1;
    close.textContent = '✕';
    close.ariaLabel = translate('Fechar');
    onFingerDown(close, () => this.close());
    this.el.append(sheet, this.hint, close);
    this.parent.append(this.el);
    // Away from whatever is behind, which would take Enter for itself.
    this.el.tabIndex = -1;
    this.el.focus({ preventScroll: true });
  }

  /** Draws in every frame of the page until the map closes. */
  private run(shown: readonly MapMarker[], signal: AbortSignal): void {
    const paper = this.canvas.getContext('2d');
    const ground = this.newCanvas();
    const groundPaper = ground.getContext('2d');
    if (!paper || !groundPaper || !this.base) return;
    groundPaper.drawImage(this.base, 0, 0);
    drawFog(groundPaper, this, this.known);
    const marks = shown.filter(({ picture }) => !picture);
    const draw = (): void => {
      if (signal.aborted) return;
      requestAnimationFrame(draw);
      const t = performance.now() / 1000;
      paper.clearRect(0, 0, ground.width, ground.height);
      paper.drawImage(ground, 0, 0);
      for (const marker of marks) drawMarker(paper, this, marker);
      const choice = this.targets[this.sel];
      if (choice && !choice.picture) drawChoice(paper, this, choice, t);
      this.pad();
    };
    draw();
  }

  /** Shows the picture in whole or half steps of its own pixels, so that they stay even. */
  private fit(): void {
    const { width, height, style } = this.canvas;
    const scale = Math.min((room.width * innerWidth) / width, (room.height * innerHeight) / height);
    const least = Math.min(innerWidth, innerHeight) < smallWindow ? smallWindowScale : 1;
    style.width = `${width * Math.max(least, Math.floor(2 * scale) / 2)}px`;
  }

  /** Beside the list, the window shows this part of the picture, as large as there is room. */
  private fitKnown(area: MapArea): void {
    const { canvas, frame, w } = this;
    const { height, width } = innerWidth < innerHeight ? roomBesideList.upright : roomBesideList.wide;
    const block = Math.min((width * innerWidth) / area.w, (height * innerHeight) / area.h);
    canvas.style.width = `${w * block}px`;
    frame.style.width = `${area.w * block}px`;
    frame.style.height = `${area.h * block}px`;
    this.turnTo({ x: area.x + area.w / 2, z: area.z + area.h / 2 });
  }

  private press({ clientX, clientY }: MouseEvent): void {
    const { height, left, top, width } = this.canvas.getBoundingClientRect();
    const x = this.x0 + ((clientX - left) / width) * this.w;
    const z = this.z0 + ((clientY - top) / height) * this.h;
    const target = this.nearestTarget({ x, z }, reach);
    if (target < 0) return;
    if (target === this.sel) this.go();
    else this.select(target);
  }

  private select(target: number): void {
    if (target === this.sel) return;
    this.sel = target;
    this.writeHint();
  }

  /** Moves the picture so that a place is in the middle, where it is larger than the window. */
  private turnTo(point: Point, behavior: ScrollBehavior = 'instant'): void {
    const { canvas, frame } = this;
    const scale = canvas.clientWidth / canvas.width;
    const [x, y] = pixelOf(this, point);
    frame.scrollTo({ left: x * scale - frame.clientWidth / 2, top: y * scale - frame.clientHeight / 2, behavior });
  }

  /** Says what the player can do, in the words of his device. */
  private writeHint(): void {
    const choice = this.targets[this.sel];
    const ways: string[] = [];
    this.signs?.choose(this.sel);
    if (choice?.closed) {
      ways.push(`<b>${escapeHtml(choice.label)}</b>: ${escapeHtml(choice.closed)}`);
    } else if (choice) {
      ways.push(`${htmlText('Viajar para')}: <b>${escapeHtml(choice.label) || htmlText('Poço')}</b>`);
      // A name in the list leads there at once.
      const isListed = choice.color !== undefined;
      const [byFinger, byMouse] = isListed
        ? ['toque de novo ou no nome', 'Enter / clique de novo ou no nome']
        : ['toque de novo', 'Enter / clique de novo'];
      if (glyphDevice === 'touch') ways.push(htmlText(byFinger));
      else ways.push(glyphDevice === 'pad' ? 'A' : htmlText(byMouse), htmlText('setas trocam'));
    } else {
      ways.push(htmlText('Ative poços e fontes para viajar rápido'));
    }
    if (glyphDevice !== 'touch') ways.push(`${glyphDevice === 'pad' ? 'B' : 'M'} ${htmlText('fecha')}`);
    writeHtml(this.hint, ways.join(' · '));
  }

  /** Its place among the targets; −1 when none is closer than that. `open` leaves out those to which there is no way. */
  private nearestTarget({ x, z }: Point, within: number, open = false): number {
    let least = within;
    let nearest = -1;
    for (const [place, target] of this.targets.entries()) {
      const distance = Math.hypot(target.x - x, target.z - z);
      if (distance >= least || (open && !target.travel)) continue;
      least = distance;
      nearest = place;
    }
    return nearest;
  }

  /** As large as the picture of the level. */
  private newCanvas(): HTMLCanvasElement {
    const canvas = document.createElement('canvas');
    canvas.width = this.w * blockPixels;
    canvas.height = this.h * blockPixels;
    return canvas;
  }
}
