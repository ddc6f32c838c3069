// The sign over a door: where it leads, with a picture if it has one, and how far the player got there.
import {
  type Camera,
  CanvasTexture,
  LinearFilter,
  MathUtils,
  NearestFilter,
  type Scene,
  Sprite,
  SpriteMaterial,
  SRGBColorSpace,
  Vector3,
  type WebGLRenderer,
} from 'three';
import { artImage, hasArt } from '../base/art';
import { pixelsPerUnit } from '../base/common';
import { awaitLetters, drawLettering, letteringWidth } from './pixelLettering';
import { type SignBox, spreadSigns } from './signSpread';

export interface DoorStatus {
  readonly open: boolean;
  readonly done: boolean;
  readonly stars: number;
  readonly starsTotal: number;
  readonly label: string;
}

/** Least width and height in pixels of the letters. Even, so that its middle lies between two pixels. */
const usualPlate = { width: 84, height: 26 };
/**
 * Where letters have to be larger than the picture's pixels, doors stand close: a sign without news is only as wide as half
 * its name, which then has two lines.
 */
const narrowPlate = { width: 40, height: 16, line: 10 };
/** Pixels of a name that has one line even there. */
const shortName = 50;
const frame = 2;
const margin = 8;
/** A picture stands on the sign, its foot behind the frame. */
const pictureFoot = 3;
const lines = { alone: 8, name: 9, news: 18 };
/** The part of its way that a sign goes in a frame, when another one is in its place. */
const givingWay = 0.15;
const iconGap = 3;

/** Pixels of the screen for each of the sign. */
const leastDot = 2;
/** Where so many show a unit, a picture with its own pixels is as wide as its door. */
const likeItsDoor = 24;
/** Seen from so far that a unit has fewer pixels, the sign shrinks with the level. */
const fewestPixels = 20;

/** One text a row of pixels. */
const icons = {
  lock: [' ### ', '#   #', '#   #', '#####', '## ##', '## ##', '#####'],
  done: ['      #', '     ##', '#   ## ', '## ##  ', ' ###   ', '  #    '],
  star: ['   #   ', '   #   ', '#######', ' ##### ', '  ###  ', ' ## ## ', ' #   # '],
  enter: ['#   ', '##  ', '### ', '####', '### ', '##  ', '#   '],
  closed: ['#  #  #'],
};

/** The top of the picture belongs to the hearts: a sign there comes down, by so many of its heights at most. */
const leastHudShare = 0.1;
const mostLowered = 1.5;

/** Parts of the picture's height above its middle between which signs begin to give way to the controls. */
const besideControls = { from: 0.04, to: -0.02 };

/** The parts of the picture's width that the touch controls take at its lower right and left, and the buttons above them. */
let controlsShare = 0;
let stickShare = 0;
let buttonsShare = 0;

type Icon = readonly string[];
type Part = string | Icon;
type Line = readonly Part[];

const place = new Vector3();

/** The part of the picture's height that belongs to the hearts and what is told beside them. */
let hudShare = leastHudShare;

/** Tells the signs which parts of the picture are taken: at its lower right, above that, at its top, and at its lower left. */
export function keepSignsClear(controls: number, buttons = 0, top = 0, stick = 0): void {
  controlsShare = controls;
  stickShare = stick;
  buttonsShare = buttons;
  hudShare += (Math.max(leastHudShare, top) - hudShare) * givingWay;
}

/** The boxes of the signs that were drawn last, and the number of that drawing. */
const drawn: SignBox[] = [];
let drawing = -1;

/** Once a drawing, before its first sign: all of them are where they were in the last one, or nearly. */
function beginDrawing(number: number): void {
  if (number === drawing) return;
  drawing = number;
  spreadSigns(drawn);
  drawn.length = 0;
}

export class DoorSign extends Sprite {
  private readonly canvas = document.createElement('canvas');
  private readonly texture = new CanvasTexture(this.canvas);
  private readonly picture: HTMLImageElement | undefined;
  /** Pixels by which it makes the sign higher. */
  private readonly pictureHeight: number;
  private plateHeight = usualPlate.height;
  /** How many pixels of the picture one of the letters takes. */
  private letterScale = 1;
  private status: DoorStatus | undefined;
  private readonly box: SignBox = { x: 0, y: 0, w: 0, h: 0, aside: 0, up: 0 };
  /** How far it has given way. */
  private moved = 0;
  private raised = 0;
  /** What the sign tells, to draw it only when that changes. */
  private told = '';

  /** `picture` is a pixel-art key. */
  constructor(picture = '') {
    super(new SpriteMaterial({ depthTest: false, depthWrite: false, fog: false }));
    this.picture = hasArt(picture) ? artImage(picture) : undefined;
    this.pictureHeight = this.picture ? this.picture.height - pictureFoot : 0;
    this.texture.colorSpace = SRGBColorSpace;
    this.texture.magFilter = NearestFilter;
    // From afar the letters run into one another; smaller copies of the sign would blur them sooner.
    this.texture.minFilter = LinearFilter;
    this.texture.generateMipmaps = false;
    this.material.map = this.texture;
    this.renderOrder = 997;
    awaitLetters().then(areNew => {
      if (areNew) this.draw();
    });
  }

  show(status: DoorStatus): void {
    const told = Object.values(status).join(' ');
    if (told === this.told) return;
    this.told = told;
    this.status = status;
    this.draw();
  }

  /** Lays the sign's pixels on those of the picture, so that its letters keep their edges. */
  override onBeforeRender(renderer: WebGLRenderer, _scene: Scene, camera: Camera): void {
    const { domElement } = renderer;
    const { width, height } = renderer.getRenderTarget() ?? domElement;
    const { elements } = camera.projectionMatrix;
    place.setFromMatrixPosition(this.matrixWorld).applyMatrix4(camera.matrixWorldInverse);
    const [up = 1, depthShare = 0, flat = 1] = [elements[5], elements[11], elements[15]];
    const pixel = (2 * (depthShare * place.z + flat)) / up / height;
    const perUnit = 1 / pixel;
    const dots = signDots(perUnit, height / domElement.height);
    const pictureDots = MathUtils.clamp(Math.round(perUnit / likeItsDoor), 1, dots);
    this.scaleLetters(dots / pictureDots);
    const dot = pictureDots / Math.max(perUnit, fewestPixels);
    const [plateW, plateH] = [this.canvas.width * dot * perUnit, this.plateHeight * dot * perUnit];
    const [x, y] = [place.x / pixel, place.y / pixel];
    const pictureH = this.pictureHeight * dot * perUnit;
    const above = MathUtils.clamp(y + plateH / 2 + pictureH - (0.5 - hudShare) * height, 0, mostLowered * plateH);
    beginDrawing(renderer.info.render.frame);
    const { box } = this;
    this.moved += (box.aside - this.moved) * givingWay;
    this.raised += (box.up - this.raised) * givingWay;
    box.x = x + stepAside(x, y / height, plateW, width);
    box.y = y - above - plateH / 2;
    box.w = plateW;
    box.h = plateH + pictureH;
    drawn.push(box);
    place.x = (Math.round(box.x + this.moved + width / 2) - width / 2) * pixel;
    place.y = (Math.round(y - above + this.raised + height / 2) - height / 2) * pixel;
    place.applyMatrix4(camera.matrixWorld);
    // Whose door is behind the controls waits while another one is in its place.
    const isCrowdedOut = this.raised > 1 && Math.abs(box.x - x) > plateW / 2;
    // Nor does one show whose door is as far up as the hearts and notices.
    const isUnderHud = box.y + plateH > (0.5 - hudShare) * height + 1;
    const size = isCrowdedOut || isUnderHud ? 0 : dot;
    this.matrixWorld.makeScale(this.canvas.width * size, this.canvas.height * size, 1).setPosition(place);
  }

  private scaleLetters(scale: number): void {
    if (scale === this.letterScale) return;
    this.letterScale = scale;
    this.draw();
  }

  private draw(): void {
    const { canvas, letterScale, picture, pictureHeight, status, texture } = this;
    const context = canvas.getContext('2d');
    if (!context || !status) return;
    const { open, done, label } = status;
    const isNarrow = letterScale > 1 && !done;
    const [first = label, ...rest] = isNarrow ? nameLines(label, text => letteringWidth(context, text)) : [label];
    const names: Line[] = [open ? [first] : [icons.lock, first], ...rest.map(text => [text])];
    const plate = isNarrow
      ? { ...narrowPlate, height: narrowPlate.height + narrowPlate.line * rest.length }
      : usualPlate;
    const widest = Math.max(...names.map(line => lineWidth(context, line)));
    const width = Math.max(plate.width, 2 * Math.ceil(widest / 2 + margin));
    this.plateHeight = plate.height * letterScale;
    const height = this.plateHeight + pictureHeight;
    this.center.y = this.plateHeight / 2 / height;
    // A texture keeps the size with which it was first drawn.
    if (canvas.width !== width * letterScale || canvas.height !== height) texture.dispose();
    canvas.width = width * letterScale;
    canvas.height = height;
    if (picture) context.drawImage(picture, Math.round((canvas.width - picture.width) / 2), 0);
    context.translate(0, pictureHeight);
    context.scale(letterScale, letterScale);
    context.fillStyle = done ? '#ffd21f' : open ? '#7fd4ff' : '#8a8494';
    context.fillRect(0, 0, width, plate.height);
    context.clearRect(frame, frame, width - 2 * frame, plate.height - 2 * frame);
    context.fillStyle = open ? 'rgba(20,16,42,0.82)' : 'rgba(40,36,48,0.82)';
    context.fillRect(frame, frame, width - 2 * frame, plate.height - 2 * frame);
    // Where bright things glow, white letters would melt.
    context.fillStyle = '#dcd6ea';
    for (const [i, line] of names.entries()) {
      drawLine(context, line, width, isNarrow ? lines.alone + i * narrowPlate.line : lines.name);
    }
    context.fillStyle = done ? '#ffd21f' : '#c9c3d8';
    if (!isNarrow) drawLine(context, newsOf(status), width, lines.news);
    texture.needsUpdate = true;
  }
}

/** Pixels by which a sign leaves its place, to be read whole while its door is in sight, and beside the controls. */
export function stepAside(x: number, y: number, plateW: number, width: number): number {
  const low = 1 - MathUtils.smoothstep(y, besideControls.to, besideControls.from);
  const taken = MathUtils.lerp(buttonsShare, controlsShare, low);
  const right = MathUtils.clamp(x + plateW / 2 - (0.5 - taken) * width, 0, taken > 0 ? plateW : plateW / 2);
  const stick = low * stickShare;
  const left = MathUtils.clamp(plateW / 2 - x - (0.5 - stick) * width, 0, stick > 0 ? plateW : plateW / 2);
  return left - right;
}

/**
 * Pixels of the picture for each of the sign, where so many show a unit. The picture of a window with an odd height is a
 * little larger than its share of it, which is no reason for more.
 */
export function signDots(perUnit: number, shareOfWindow: number): number {
  return Math.max(1, Math.round(perUnit / pixelsPerUnit), Math.round(leastDot * shareOfWindow));
}

/** A name in one line, or in the two that make it narrowest. */
export function nameLines(name: string, widthOf: (text: string) => number): string[] {
  let lines = [name];
  let least = widthOf(name);
  if (least <= shortName) return lines;
  for (let space = name.indexOf(' '); space >= 0; space = name.indexOf(' ', space + 1)) {
    const halves = [name.slice(0, space), name.slice(space + 1)];
    const widest = Math.max(...halves.map(widthOf));
    if (widest >= least) continue;
    least = widest;
    lines = halves;
  }
  return lines;
}

function newsOf({ open, done, stars, starsTotal }: DoorStatus): Line {
  if (!done) return [open ? icons.enter : icons.closed];
  return starsTotal > 0 ? [icons.done, icons.star, `${stars}/${starsTotal}`] : [icons.done];
}

function lineWidth(context: CanvasRenderingContext2D, line: Line): number {
  const gaps = iconGap * (line.length - 1);
  return line.reduce((sum, part) => sum + partWidth(context, part), gaps);
}

function partWidth(context: CanvasRenderingContext2D, part: Part): number {
  return typeof part === 'string' ? letteringWidth(context, part) : (part[0]?.length ?? 0);
}

/** Draws the parts in a row, their middle in the middle of the sign. */
function drawLine(context: CanvasRenderingContext2D, line: Line, width: number, y: number): void {
  let x = Math.round((width - lineWidth(context, line)) / 2);
  for (const part of line) {
    if (typeof part === 'string') drawLettering(context, part, x, y);
    else drawIcon(context, part, x, y - Math.floor(part.length / 2));
    x += partWidth(context, part) + iconGap;
  }
}

function drawIcon(context: CanvasRenderingContext2D, rows: Icon, left: number, top: number): void {
  for (const [y, row] of rows.entries()) {
    for (const [x, pixel] of [...row].entries()) if (pixel === '#') context.fillRect(left + x, top + y, 1, 1);
  }
}
