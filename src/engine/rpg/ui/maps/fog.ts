// The map as far as the hero has seen it: a pixel for each cell, and nothing where he hasn't been.
import type { RpgGame } from '../../play/game';

export class Fog {
  readonly canvas = document.createElement('canvas');
  private readonly context: CanvasRenderingContext2D | null;
  private readonly image: ImageData;
  /** The image's pixels as whole numbers, and the cells' colours as such. */
  private readonly pixels: Uint32Array;
  private readonly colors: Uint32Array;
  /** Of the ground that the colours were read from. */
  private version = -1;

  constructor(private readonly game: RpgGame) {
    const { H, W } = game.grid;
    this.canvas.width = W;
    this.canvas.height = H;
    this.context = this.canvas.getContext('2d');
    this.image = new ImageData(W, H);
    this.pixels = new Uint32Array(this.image.data.buffer);
    this.colors = new Uint32Array(W * H);
  }

  update(): void {
    const { explored, grid } = this.game;
    if (grid.version !== this.version) this.readColors();
    for (let cell = 0; cell < this.pixels.length; cell++) {
      this.pixels[cell] = explored[cell] ? (this.colors[cell] ?? 0) : 0;
    }
    this.context?.putImageData(this.image, 0, 0);
  }

  /** From #rrggbb. Blocks may have gone since. */
  private readColors(): void {
    const { grid } = this.game;
    this.version = grid.version;
    grid.colors.forEach((color, cell) => {
      const rgb = Number.parseInt(color.slice(1), 16);
      // The image's bytes are red, green, blue, alpha; a whole number has its lowest byte first.
      this.colors[cell] = 0xff000000 | ((rgb & 0xff) << 16) | (rgb & 0xff00) | (rgb >> 16);
    });
  }
}
