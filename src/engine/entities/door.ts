// The way from the hub into a level: a portal with a sign over it that tells how far the player got there.
import { CanvasTexture, LinearFilter, NearestFilter, Sprite, SpriteMaterial, SRGBColorSpace } from 'three';
import type { EntityDef } from '../level/definition';
import { textOf } from '../level/values';
import { Entity } from './entity';
import { Portal } from './portal';

const signWidth = 256;
const signHeight = 64;
const textWidth = 240;
const font = '"Pixelify Sans", system-ui, sans-serif';

interface DoorStatus {
  readonly open: boolean;
  readonly done: boolean;
  readonly stars: number;
  readonly starsTotal: number;
  readonly label: string;
}

export class Door extends Entity {
  /** The id of the level behind it. */
  readonly level: string;
  readonly label: string;
  open = false;
  private readonly portal: Portal;
  private readonly canvas = document.createElement('canvas');
  private readonly tex = new CanvasTexture(this.canvas);
  /** What the sign tells, to draw it only when that changes. */
  private shown = '';

  constructor(def: EntityDef) {
    super(def);
    this.level = textOf(def, 'level');
    this.label = textOf(def, 'label', this.level);
    this.portal = new Portal(def);
    this.portal.obj.position.set(0, 0, 0);
    this.canvas.width = signWidth;
    this.canvas.height = signHeight;
    this.tex.colorSpace = SRGBColorSpace;
    this.tex.magFilter = NearestFilter;
    // Smaller copies of the sign would blur its letters.
    this.tex.minFilter = LinearFilter;
    this.tex.generateMipmaps = false;
    this.obj.add(this.portal.obj, buildSign(this.tex));
    this.setStatus(false, false, 0, 0);
  }

  setStatus(open: boolean, done: boolean, stars: number, starsTotal: number, label = this.label): void {
    this.open = open;
    this.portal.setOpen(open);
    const shown = `${open} ${done} ${stars} ${starsTotal} ${label}`;
    if (shown === this.shown) return;
    this.shown = shown;
    const context = this.canvas.getContext('2d');
    if (context) drawSign(context, { open, done, stars, starsTotal, label });
    this.tex.needsUpdate = true;
  }

  override update(dt: number, camYaw: number): void {
    super.update(dt, camYaw);
    this.portal.update(dt, camYaw);
  }
}

function buildSign(map: CanvasTexture): Sprite {
  const sign = new Sprite(new SpriteMaterial({ map, depthTest: false, depthWrite: false, fog: false }));
  sign.scale.set(3.6, 0.9, 1);
  sign.position.y = 3.25;
  sign.renderOrder = 997;
  return sign;
}

function drawSign(context: CanvasRenderingContext2D, { open, done, stars, starsTotal, label }: DoorStatus): void {
  context.clearRect(0, 0, signWidth, signHeight);
  context.fillStyle = open ? 'rgba(20,16,42,0.82)' : 'rgba(40,36,48,0.82)';
  context.fillRect(0, 0, signWidth, signHeight);
  context.lineWidth = 4;
  context.strokeStyle = done ? '#ffd21f' : open ? '#7fd4ff' : '#8a8494';
  context.strokeRect(2, 2, signWidth - 4, signHeight - 4);
  context.textAlign = 'center';
  context.textBaseline = 'middle';
  context.fillStyle = '#ffffff';
  context.font = `bold 22px ${font}`;
  context.fillText(open ? label : `🔒 ${label}`, signWidth / 2, 22, textWidth);
  context.fillStyle = done ? '#ffd21f' : '#c9c3d8';
  context.font = `18px ${font}`;
  context.fillText(done ? `✓  ★ ${stars}/${starsTotal}` : open ? '▶' : '…', signWidth / 2, 47, textWidth);
}
