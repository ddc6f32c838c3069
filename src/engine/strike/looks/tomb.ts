// The badge where somebody has fallen.
import { CanvasTexture, Sprite, SpriteMaterial, SRGBColorSpace } from 'three';

/** It keeps its size on the screen. */
export function tombBadge(name: string, skin: string, band: string): Sprite {
  const canvas = Object.assign(document.createElement('canvas'), { width: 128, height: 96 });
  const context = canvas.getContext('2d');
  // Without a context the canvas stays empty, and the caller still gets a sprite.
  if (context) draw(context, name, skin, band);
  const map = new CanvasTexture(canvas);
  // Canvas colours are sRGB; unmarked, they would be taken as linear and come out wrong.
  map.colorSpace = SRGBColorSpace;
  const sprite = new Sprite(new SpriteMaterial({ map, transparent: true, depthWrite: false, sizeAttenuation: false }));
  // About 4 to 3, like the canvas, so the drawing isn't stretched.
  sprite.scale.set(0.085, 0.064, 1);
  sprite.renderOrder = 5;
  return sprite;
}

/**
 * Each shape covers those before it: disc, face, cross, then name.
 */
function draw(context: CanvasRenderingContext2D, name: string, skin: string, band: string): void {
  const dark = '#141822';
  context.fillStyle = 'rgba(16, 20, 30, 0.75)';
  context.strokeStyle = band;
  context.lineWidth = 5;
  context.beginPath();
  context.arc(64, 34, 28, 0, 2 * Math.PI);
  context.fill();
  context.stroke();
  context.fillStyle = skin;
  context.fillRect(50, 20, 28, 28);
  context.strokeStyle = dark;
  context.lineWidth = 3;
  context.strokeRect(50, 20, 28, 28);
  context.strokeStyle = band;
  context.lineWidth = 5;
  // Both strokes cross at (64, 34), the middle of the disc and of the face.
  context.beginPath();
  context.moveTo(44, 14);
  context.lineTo(84, 54);
  context.moveTo(84, 14);
  context.lineTo(44, 54);
  context.stroke();
  context.font = 'bold 17px "Pixelify Sans", monospace';
  context.textAlign = 'center';
  context.strokeStyle = dark;
  context.lineWidth = 4;
  // The dark outline comes first; drawn after the fill, it would eat into the letters.
  context.strokeText(name, 64, 92);
  context.fillStyle = band;
  context.fillText(name, 64, 92);
}
