// Signs with emoji: square ones on buildings, wide plates that float, and the belt of the conveyors.
import {
  type BufferGeometry,
  CanvasTexture,
  Mesh,
  MeshBasicMaterial,
  MeshStandardMaterial,
  type Object3D,
  PlaneGeometry,
  RepeatWrapping,
  Sprite,
  SpriteMaterial,
  SRGBColorSpace,
} from 'three';
import { mergeGeometries } from 'three/examples/jsm/utils/BufferGeometryUtils.js';
import { markShared } from '../../../base/shared';
import { translateText } from '../../language/translator';

const plateColour = '#fffaf0';
const ink = '#241a2e';
/** Those of the page: see farm.css. */
export const signFonts = 'Fredoka, Signs, "Apple Color Emoji", "Segoe UI Emoji", "Noto Color Emoji", sans-serif';

const plateWidth = 256;
const plateHeight = 96;
const cellSize = 128;
const cellsAcross = 8;

/** Many signs on one picture, so that all that a building has are drawn at once. */
interface SignSheet {
  readonly context: CanvasRenderingContext2D;
  readonly texture: CanvasTexture;
  readonly material: MeshBasicMaterial;
  used: number;
}

interface Sign {
  readonly geometry: BufferGeometry;
  readonly material: MeshBasicMaterial;
}

let sheet: SignSheet | null = null;
let beltMaterial: MeshStandardMaterial | null = null;
const signs = new Map<string, Sign>();
const plates = new Map<string, CanvasTexture>();
const plateMaterials = new Map<CanvasTexture, SpriteMaterial>();

/** A wide plate with a text, for sprites: two parts wide to three quarters high. */
export function emojiTexture(text: string): CanvasTexture {
  const shown = translateText(text);
  const known = plates.get(shown);
  if (known) return known;
  const context = canvasContext(plateWidth, plateHeight);
  const texture = pictureOf(context);
  paintLetters(texture, () => {
    drawPlate(context, shown, { width: plateWidth, height: plateHeight, radius: 26, font: 60, baseline: 54 });
  });
  plates.set(shown, texture);
  return texture;
}

/** The plate standing in the air, always turned to the player. */
export function emojiSprite(text: string, width = 1.3): Sprite {
  const map = emojiTexture(text);
  let material = plateMaterials.get(map);
  if (!material) {
    material = markShared(new SpriteMaterial({ map, toneMapped: false }));
    plateMaterials.set(map, material);
  }
  const sprite = new Sprite(material);
  sprite.scale.set(width, (width * plateHeight) / plateWidth, 1);
  return sprite;
}

/** A square plate with an emoji. It is a part of the building and turns with it. */
export function emojiSign(text: string, parent: Object3D, height = 1.25, z = 0.82, size = 0.62): Mesh {
  let sign = signs.get(text);
  if (!sign) {
    sign = makeSign(text);
    signs.set(text, sign);
  }
  const mesh = new Mesh(sign.geometry, sign.material);
  mesh.position.set(0, height, z);
  mesh.scale.set(size, size, 1);
  parent.add(mesh);
  return mesh;
}

/** The belt of all conveyors: whoever moves its texture moves them all. */
export function getBeltMaterial(): MeshStandardMaterial {
  if (beltMaterial) return beltMaterial;
  const context = canvasContext(64, 16);
  context.fillStyle = '#2a2a30';
  context.fillRect(0, 0, 64, 16);
  context.fillStyle = '#56565f';
  for (let x = 0; x < 64; x += 16) context.fillRect(x, 0, 6, 16);
  context.fillStyle = '#e8c84a';
  context.fillRect(0, 0, 64, 2);
  context.fillRect(0, 14, 64, 2);
  const texture = pictureOf(context);
  texture.wrapS = RepeatWrapping;
  texture.wrapT = RepeatWrapping;
  texture.repeat.set(6, 1);
  beltMaterial = markShared(new MeshStandardMaterial({ map: texture }));
  return beltMaterial;
}

function makeSign(text: string): Sign {
  if (!sheet || sheet.used === cellsAcross ** 2) sheet = makeSheet();
  const column = sheet.used % cellsAcross;
  const row = Math.floor(sheet.used / cellsAcross);
  sheet.used++;

  const { context, texture, material } = sheet;
  paintLetters(texture, () => {
    context.save();
    context.translate(column * cellSize, row * cellSize);
    drawPlate(context, text, { width: cellSize, height: cellSize, radius: 22, font: 86, baseline: 72 });
    context.restore();
  });

  // Both faces show it the right way round: half of the buildings turn their backs to the player.
  const geometry = markShared(mergeGeometries([new PlaneGeometry(), new PlaneGeometry().rotateY(Math.PI)]));
  const corners = geometry.getAttribute('uv');
  for (let i = 0; i < corners.count; i++) {
    corners.setXY(i, (column + corners.getX(i)) / cellsAcross, 1 - (row + 1 - corners.getY(i)) / cellsAcross);
  }
  return { geometry, material };
}

function makeSheet(): SignSheet {
  const context = canvasContext(cellSize * cellsAcross, cellSize * cellsAcross);
  const texture = pictureOf(context);
  const material = markShared(new MeshBasicMaterial({ map: texture, transparent: true, toneMapped: false }));
  return { context, texture, material, used: 0 };
}

/** Paints with the fonts that are there, and again when one has come late: or signs would miss letters for good. */
function paintLetters(texture: CanvasTexture, paint: () => void): void {
  const repaint = (): void => {
    paint();
    texture.needsUpdate = true;
  };
  repaint();
  document.fonts.addEventListener('loadingdone', repaint);
}

interface PlateLook {
  width: number;
  height: number;
  radius: number;
  font: number;
  baseline: number;
}

function drawPlate(context: CanvasRenderingContext2D, text: string, look: PlateLook): void {
  const { width, height, radius, font, baseline } = look;
  const margin = 4;
  context.fillStyle = plateColour;
  context.beginPath();
  context.roundRect(margin, margin, width - 2 * margin, height - 2 * margin, radius);
  context.fill();
  context.save();
  context.fillStyle = ink;
  context.font = `bold ${font}px ${signFonts}`;
  // A long name is written smaller.
  const fitting = (width - 6 * margin) / context.measureText(text).width;
  if (fitting < 1) context.font = `bold ${font * fitting}px ${signFonts}`;
  context.textAlign = 'center';
  context.textBaseline = 'middle';
  context.fillText(text, width / 2, baseline);
  context.restore();
}

function canvasContext(width: number, height: number): CanvasRenderingContext2D {
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = height;
  const context = canvas.getContext('2d');
  if (!context) throw new Error('no canvas');
  return context;
}

function pictureOf(context: CanvasRenderingContext2D): CanvasTexture {
  const texture = markShared(new CanvasTexture(context.canvas));
  texture.colorSpace = SRGBColorSpace;
  return texture;
}
