// The small sign at a piece's foot that tells a rook from a knight at a glance. Pawns have none.
import { CanvasTexture, type Group, Sprite, SpriteMaterial, SRGBColorSpace, type Texture } from 'three';
import { hardPixels } from '../base/art';
import { boardPrefs } from './prefs';

// biome-ignore format: a picture in each row
const typeIconPatterns: Readonly<Record<string, readonly string[]>> = {
  torre:  ['#.#.#.#', '#######', '.#####.', '..###..', '..###..', '.#####.', '#######'],
  cavalo: ['.##....', '####...', '##.##..', '.#####.', '..####.', '..####.', '.######'],
  bispo:  ['...#...', '..###..', '.##.##.', '.#####.', '..###..', '.#####.', '#######'],
  dama:   ['#..#..#', '##.#.##', '#######', '.#####.', '..###..', '.#####.', '#######'],
  rei:    ['...#...', '..###..', '...#...', '.#####.', '..###..', '.#####.', '#######'],
};

const dark = '#241a2e';
const light = '#fff7e0';

/** Pixels: the sign with its frame. */
const iconSize = 11;

/** How far from the piece's foot it stands, to the right on the screen and up. */
const aside = 0.34;
const above = 0.2;
const iconScale = 0.44;

const textures = new Map<string, Texture>();

/** The sign of a piece, by the name with which its sheet begins; one for each side, shared by all who ask. */
export function typeIconTexture(piece: string, isLight: boolean): Texture | undefined {
  const pattern = typeIconPatterns[piece];
  if (!pattern) return undefined;
  const key = `${piece}${isLight ? 'L' : 'D'}`;
  const known = textures.get(key);
  if (known) return known;
  const canvas = Object.assign(document.createElement('canvas'), { width: iconSize, height: iconSize });
  const context = canvas.getContext('2d');
  const [frame, fill] = isLight ? [dark, light] : [light, dark];
  if (context) {
    // A square without its corners.
    context.fillStyle = frame;
    context.fillRect(1, 0, iconSize - 2, iconSize);
    context.fillRect(0, 1, iconSize, iconSize - 2);
    context.fillStyle = fill;
    context.fillRect(1, 1, iconSize - 2, iconSize - 2);
    context.fillStyle = frame;
    for (const [y, row] of pattern.entries()) {
      for (const [x, character] of [...row].entries()) {
        if (character === '#') context.fillRect(2 + x, 2 + y, 1, 1);
      }
    }
  }
  const texture = hardPixels(new CanvasTexture(canvas));
  texture.colorSpace = SRGBColorSpace;
  textures.set(key, texture);
  return texture;
}

export class PieceTypeIcon {
  private readonly group: Group;
  private sprite: Sprite | undefined;
  private texture: Texture | undefined;

  constructor(group: Group, sheet: string) {
    this.group = group;
    this.set(sheet);
  }

  /** Shows the sign that goes with the sheet, if there is one. */
  set(sheet: string): void {
    const [piece = '', side = ''] = sheet.split('_');
    this.texture = ['claro', 'escuro'].includes(side) ? typeIconTexture(piece, side === 'claro') : undefined;
    if (this.sprite) this.sprite.visible = false;
    if (!this.texture) return;
    const material = new SpriteMaterial({ map: this.texture, depthTest: false, transparent: true });
    if (this.sprite) {
      this.sprite.material.dispose();
      this.sprite.material = material;
      return;
    }
    this.sprite = new Sprite(material);
    this.sprite.scale.setScalar(iconScale);
    this.sprite.renderOrder = 5;
    this.group.add(this.sprite);
  }

  /** `yaw` is the camera's. */
  update(yaw: number, dying: boolean): void {
    if (!this.sprite) return;
    this.sprite.visible = this.texture !== undefined && !dying && boardPrefs().pieceIcons;
    this.sprite.position.set(Math.cos(yaw) * aside, above, -Math.sin(yaw) * aside);
  }

  dispose(): void {
    this.sprite?.material.dispose();
  }
}
