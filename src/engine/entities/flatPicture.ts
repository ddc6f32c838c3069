// A foe without a sprite sheet: an upright picture, whose frames keep one scale and stand on one ground.
import { type Color, Mesh, type MeshBasicMaterial, PlaneGeometry } from 'three';
import { artImage, pictureMaterial } from '../base/art';
import { markShared } from '../base/shared';
import { drawnExtent } from './drawnExtent';
import { artSide, type FoeArt } from './foeKinds';
import { recolorArt } from './recolorArt';

const unitPlane = markShared(new PlaneGeometry(1, 1));

export interface PictureTone {
  /** 0 to 1; without one the pictures keep their colours. */
  readonly hue: number | undefined;
  /** A factor on their lightness. */
  readonly dark: number;
}

export class FlatPicture extends Mesh<PlaneGeometry, MeshBasicMaterial> {
  private readonly frames: FoeArt;
  private readonly tone: PictureTone;
  /** World units for each pixel. */
  private readonly pixel: number;
  private flatKey = '';

  /** The creature in the first picture, not the picture's empty rim, gets the height. */
  constructor(frames: FoeArt, height: number, tone: PictureTone) {
    super(unitPlane, pictureMaterial());
    this.frames = frames;
    this.tone = tone;
    const [first = ''] = frames.idle;
    const { bottom, top } = drawnExtent(first);
    this.pixel = height / (bottom + 1 - top);
    this.castShadow = true;
    this.setFlatFrame(first);
  }

  /** Shows the moment `t` of standing or walking, looking to a side of the screen. */
  show(t: number, moving: boolean, facing: 1 | -1, color: Color): void {
    const { idle, walk } = this.frames;
    const frames = moving ? walk : idle;
    this.setFlatFrame(frames[Math.floor((moving ? 9 : 3) * t) % frames.length] ?? this.flatKey);
    this.scale.x = Math.abs(this.scale.x) * facing * artSide(this.flatKey);
    this.material.color.copy(color);
  }

  private setFlatFrame(key: string): void {
    if (key === this.flatKey) return;
    this.flatKey = key;
    this.material.map = recolorArt(key, this.tone.hue, this.tone.dark);
    const { width, height } = artImage(key);
    this.scale.set(width * this.pixel, height * this.pixel, 1);
    this.position.y = this.scale.y / 2;
  }
}
