// A figure that stands on a board: a picture that always faces the camera, and shows the side that the camera sees.
import {
  type BufferGeometry,
  type Camera,
  CircleGeometry,
  type ColorRepresentation,
  DoubleSide,
  Float32BufferAttribute,
  Group,
  Mesh,
  MeshBasicMaterial,
  PlaneGeometry,
  RingGeometry,
  Sprite,
  SpriteMaterial,
  type Texture,
  Vector2,
} from 'three';
import { mergeGeometries } from 'three/examples/jsm/utils/BufferGeometryUtils.js';
import type { PictureSet } from '../base/art';
import { framePixels, type SpriteClip, sheetColumns, sheetRows, sheetTexture, spriteClips } from '../gamekit/sheet';
import { emojiBadgeTexture, lyingMark, type Mark } from './marks';
import { applyPieceOutline } from './outline';
import { boardPrefs } from './prefs';
import { PieceTypeIcon } from './typeIcon';

export interface SpriteOptions {
  /** Width and height. */
  readonly h: number;
  readonly tint?: ColorRepresentation;
  readonly ring?: ColorRepresentation;
  /** An emoji above its head. */
  readonly badge?: string;
}

/** The height for which the shadow has its size. */
const usualHeight = 1.5;

const shadowParts = 10;
/** They come first in the foot's shape: whoever falls keeps his shadow, but not his ring. */
const shadowCorners = 3 * shadowParts;

/** Seconds between the end of the last clip and the fading, and how much opacity goes in a second of it. */
const fadeDelay = 0.25;
const fadeSpeed = 2.5;

const badgeScale = 0.42;

/** A shake's seconds, how far it goes to the side, and how fast. */
const shakeTime = 0.35;
const shakeWidth = 0.14;
const shakeSpeed = 45;

export class BoardSprite {
  /** Stands at the figure's foot. */
  readonly root = new Group();
  readonly mesh: Mesh<PlaneGeometry, MeshBasicMaterial>;
  readonly mat: MeshBasicMaterial;
  /** Its own over the sheet's picture, so that each figure shows its own frame. */
  tex: Texture;
  sheet: string;
  anim: SpriteClip = 'idle';
  /** Seconds into the clip. */
  animT = 0;
  /** Where it looks, along x and z. */
  readonly facing = new Vector2(0, 1);
  /** It fades after its clip; then it is dead, and its match takes it away. */
  dying = false;
  dead = false;
  /** How high it is above its foot. */
  hop = 0;
  /** Seconds left of a shake. */
  private shaking = 0;
  /** What its game wants to know of it, such as its square. */
  readonly data: Record<string, number> = {};

  /** Not all figures begin to breathe with the same frame. */
  private readonly firstBreath = Math.floor(Math.random() * spriteClips.idle[1]);
  private readonly pictures: PictureSet;
  private readonly h: number;
  private readonly typeIcon: PieceTypeIcon;
  /** Its shadow and the ring round it. */
  private readonly foot: Mark;
  private badgeObj: Sprite | undefined;

  constructor(pictures: PictureSet, sheet: string, { h, tint = '#ffffff', ring, badge }: SpriteOptions) {
    this.pictures = pictures;
    this.sheet = sheet;
    this.h = h;
    this.tex = sheetTexture(pictures, sheet);
    this.mat = new MeshBasicMaterial({ map: this.tex, color: tint, transparent: true, alphaTest: 0.5 });
    // Both sides at once: transparent ones are drawn twice otherwise.
    Object.assign(this.mat, { side: DoubleSide, forceSinglePass: true });
    const outline = sheet.endsWith('_escuro') ? '#fff3d6' : '#2b1a12';
    const [width, height] = [sheetColumns * framePixels, sheetRows * framePixels];
    applyPieceOutline(this.mat, outline, width, height, () => boardPrefs().outline);
    this.mesh = new Mesh(new PlaneGeometry(h, h).translate(0, h / 2, 0), this.mat);
    this.mesh.renderOrder = 2;

    this.foot = lyingMark(footShape(h, ring !== undefined), ring ?? '#000000', 1);
    this.foot.material.vertexColors = true;
    this.foot.position.y = 0.012;
    this.root.add(this.foot, this.mesh);
    this.typeIcon = new PieceTypeIcon(this.root, sheet);
    this.setBadge(badge);
  }

  setSheet(sheet: string): void {
    this.sheet = sheet;
    this.tex.dispose();
    this.tex = sheetTexture(this.pictures, sheet);
    this.mat.map = this.tex;
    this.typeIcon.set(sheet);
  }

  setTint(color: ColorRepresentation): void {
    this.mat.color.set(color);
  }

  setBadge(emoji: string | undefined): void {
    if (this.badgeObj) {
      this.root.remove(this.badgeObj);
      freeBadge(this.badgeObj);
    }
    this.badgeObj = undefined;
    if (!emoji) return;
    const map = emojiBadgeTexture(emoji, 64, 'rgba(255,243,214,0.92)');
    this.badgeObj = new Sprite(new SpriteMaterial({ map, depthTest: false }));
    this.badgeObj.scale.setScalar(badgeScale);
    this.badgeObj.renderOrder = 4;
    this.root.add(this.badgeObj);
  }

  setGhost(opacity: number): void {
    this.mat.opacity = opacity;
    this.mat.alphaTest = opacity < 1 ? 0.01 : 0.5;
  }

  play(clip: SpriteClip): void {
    if (this.anim === clip) return;
    this.anim = clip;
    this.animT = 0;
  }

  /** Says no. */
  shake(): void {
    this.shaking = shakeTime;
  }

  /** `yaw` is the camera's; `breath` are the seconds by which all figures of a board breathe. */
  update(dt: number, camera: Camera, yaw: number, breath: number): void {
    this.animT += dt;
    const [first, count, fps] = spriteClips[this.anim];
    let frame = this.anim === 'idle' ? Math.floor(breath * fps) + this.firstBreath : Math.floor(this.animT * fps);
    const clipTime = count / fps;
    if (this.anim === 'death') frame = Math.min(count - 1, frame);
    else if (this.anim === 'fight' && frame >= count) this.play('idle');
    this.showFrame(first + (frame % count), this.rowFrom(yaw));
    if (this.dying) this.fade(this.animT - clipTime - fadeDelay);

    this.mesh.quaternion.copy(camera.quaternion);
    this.shaking = Math.max(0, this.shaking - dt);
    const aside = shakeWidth * (this.shaking / shakeTime) * Math.sin(shakeSpeed * this.shaking);
    this.mesh.position.set(Math.cos(yaw) * aside, this.hop, -Math.sin(yaw) * aside);
    if (this.dying) this.foot.geometry.setDrawRange(0, shadowCorners);
    if (this.badgeObj) {
      // Above the head as the picture shows it, however steeply the camera looks down.
      this.badgeObj.position.set(0, 0.98 * this.h + 0.18, 0).applyQuaternion(camera.quaternion);
      this.badgeObj.position.y += this.hop;
    }
    this.typeIcon.update(yaw, this.dying);
  }

  dispose(): void {
    this.tex.dispose();
    this.typeIcon.dispose();
    if (this.badgeObj) freeBadge(this.badgeObj);
    for (const { geometry, material } of [this.mesh, this.foot]) {
      geometry.dispose();
      material.dispose();
    }
  }

  private showFrame(column: number, row: number): void {
    this.tex.offset.set(column / sheetColumns, (sheetRows - 1 - row) / sheetRows);
  }

  /** The sheet's row for the side that the camera sees. */
  private rowFrom(yaw: number): number {
    const [sin, cos] = [Math.sin(yaw), Math.cos(yaw)];
    const { x, y: z } = this.facing;
    const towardsCamera = x * sin + z * cos;
    if (towardsCamera > 0.7) return 0;
    if (towardsCamera < -0.7) return 1;
    return x * cos - z * sin > 0 ? 2 : 3;
  }

  private fade(seconds: number): void {
    if (seconds <= 0) return;
    this.setGhost(Math.max(0, 1 - seconds * fadeSpeed));
    this.dead = this.mat.opacity === 0;
  }
}

function freeBadge({ material }: Sprite): void {
  material.map?.dispose();
  material.dispose();
}

/** Shadow and ring as one, which is drawn in one go. The ring takes the material's colour; black stays black. */
function footShape(h: number, hasRing: boolean): BufferGeometry {
  const shadow = toned(new CircleGeometry((0.34 * h) / usualHeight, shadowParts), 0, 0.28);
  return hasRing ? mergeGeometries([shadow, toned(new RingGeometry(0.3, 0.4, 12), 1, 0.9)]) : shadow;
}

function toned(shape: BufferGeometry, light: number, opacity: number): BufferGeometry {
  const tones = Array.from({ length: shape.getAttribute('position').count }, () => [light, light, light, opacity]);
  return shape.setAttribute('color', new Float32BufferAttribute(tones.flat(), 4));
}
