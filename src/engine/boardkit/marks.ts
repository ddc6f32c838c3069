// Flat marks that lie on a board, and emoji as textures.
import {
  type BufferGeometry,
  CanvasTexture,
  CircleGeometry,
  type ColorRepresentation,
  GreaterDepth,
  Mesh,
  MeshBasicMaterial,
  PlaneGeometry,
  RingGeometry,
  SRGBColorSpace,
} from 'three';

export type Mark = Mesh<BufferGeometry, MeshBasicMaterial>;

/** The symbols of the cards go first. */
const emojiFonts = '"Symbols", "Signs", "Segoe UI Emoji", "Apple Color Emoji", "Noto Color Emoji", sans-serif';

export function squareMark(color: ColorRepresentation, opacity: number, size = 0.92): Mark {
  return lyingMark(new PlaneGeometry(size, size), color, opacity);
}

/** A small disc, or a ring as wide as a piece. */
export function dotMark(color: ColorRepresentation, radius = 0.14, ring = false): Mark {
  return lyingMark(ring ? new RingGeometry(0.36, 0.46, 16) : new CircleGeometry(radius, 12), color, 0.85);
}

/** A dot or a ring on a square of its colour, which also shows round the head of a figure that stands before it. */
export function targetMark(color: ColorRepresentation, radius?: number, ring?: boolean): Mark {
  const square = squareMark(color, 0.4, 0.94);
  const dot = dotMark(color, radius, ring);
  dot.rotation.x = 0;
  dot.position.z = 0.004;
  return square.add(dot);
}

/** The frame of a square, for those who play by keys. It shines through figures that stand before it. */
export function frameMark(color: ColorRepresentation): Mark {
  const frame = lyingMark(new RingGeometry(0.58, 0.68, 4, 1, Math.PI / 4), color, 1);
  const behind = new Mesh(frame.geometry, frame.material.clone());
  Object.assign(behind.material, { depthFunc: GreaterDepth, opacity: 0.75 });
  behind.renderOrder = 3;
  return frame.add(behind);
}

/** A flat shape on the ground through which the board shows. It belongs to the caller. */
export function lyingMark(geometry: Mark['geometry'], color: ColorRepresentation, opacity: number): Mark {
  const mark = new Mesh(geometry, new MeshBasicMaterial({ color, opacity, transparent: true, depthWrite: false }));
  mark.rotation.x = -Math.PI / 2;
  mark.renderOrder = 1;
  return mark;
}

/** A short text, on a disc if a colour for one is given. */
export function emojiBadgeTexture(text: string, size = 64, background = ''): CanvasTexture {
  const canvas = Object.assign(document.createElement('canvas'), { width: size, height: size });
  const texture = new CanvasTexture(canvas);
  texture.colorSpace = SRGBColorSpace;
  const font = `${Math.round(0.7 * size)}px ${emojiFonts}`;
  const draw = (): void => {
    drawBadge(canvas, text, font, background);
    texture.needsUpdate = true;
  };
  draw();
  // Drawn again with the symbols, if they weren't here yet. Without them the device's emoji stay.
  if (!document.fonts.check(font, text)) document.fonts.load(font, text).then(draw, () => {});
  return texture;
}

function drawBadge(canvas: HTMLCanvasElement, text: string, font: string, background: string): void {
  const context = canvas.getContext('2d');
  if (!context) return;
  const middle = canvas.width / 2;
  context.clearRect(0, 0, canvas.width, canvas.height);
  if (background) {
    context.fillStyle = background;
    context.beginPath();
    context.arc(middle, middle, middle - 2, 0, 2 * Math.PI);
    context.fill();
  }
  context.fillStyle = '#2b1a12';
  context.font = font;
  context.textAlign = 'center';
  context.textBaseline = 'middle';
  context.fillText(text, middle, middle + 0.04 * canvas.width);
}
