// Small texts for the pixel picture: the page's pixel font, at a size at which its letters fill whole pixels.

/** The letters of the font stand on a grid of eighths. */
const letters = { font: '8px Silkscreen, monospace', base: 2 };
/** Scripts that the font doesn't have are the system's, and readable only from this size on. */
const systemLetters = { font: '12px system-ui, sans-serif', base: 5 };

/** Above the Latin letters, and the marks that texts are set with. */
const otherScript = /[^ -\u024f\u2010-\u2026]/u;

/** Settles once the font can be drawn with; true when it could not be before. */
export async function awaitLetters(): Promise<boolean> {
  if (document.fonts.check(letters.font)) return false;
  const faces = await document.fonts.load(letters.font).catch(() => []);
  return faces.length > 0;
}

/** Pixels that the text is wide, rounded up. */
export function letteringWidth(context: CanvasRenderingContext2D, text: string): number {
  context.font = styleFor(text).font;
  return Math.ceil(context.measureText(text).width);
}

/** Writes the text from `x` on, its middle at the height `y`. */
export function drawLettering(context: CanvasRenderingContext2D, text: string, x: number, y: number): void {
  const { font, base } = styleFor(text);
  context.font = font;
  context.textAlign = 'left';
  context.textBaseline = 'alphabetic';
  context.fillText(text, x, y + base);
}

function styleFor(text: string): typeof letters {
  return otherScript.test(text) ? systemLetters : letters;
}
