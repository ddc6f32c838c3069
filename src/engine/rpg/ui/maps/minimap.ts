// The small map in the corner, with the hero always in its middle.
import { rpgPrefs } from '../../data/prefs';
import type { RpgGame } from '../../play/game';
import { setHidden } from '../shell';
import type { Fog } from './fog';
import { drawMarkers } from './markers';

/** Its side in pixels, and in cells of the map. */
const side = 150;
const cells = 52;

export class Minimap {
  readonly el = document.createElement('canvas');
  private readonly context: CanvasRenderingContext2D | null;

  constructor(
    private readonly game: RpgGame,
    private readonly fog: Fog,
  ) {
    this.el.className = 'rpg-mini';
    this.el.width = this.el.height = side;
    this.context = this.el.getContext('2d');
  }

  /** A few times a second. */
  draw(): void {
    const { context, el, fog, game } = this;
    const { grid, heroUnit } = game;
    const { minimap } = rpgPrefs();
    setHidden(el, !minimap);
    if (!minimap || !context || !heroUnit) return;
    fog.update();
    const scale = side / cells;
    const [x, z] = [heroUnit.x - cells / 2, heroUnit.z - cells / 2];
    context.imageSmoothingEnabled = false;
    context.fillStyle = '#000000';
    context.fillRect(0, 0, side, side);
    // A cell's place in the world is its middle.
    const [left, top] = [(grid.x0 - 0.5 - x) * scale, (grid.z0 - 0.5 - z) * scale];
    context.drawImage(fog.canvas, left, top, grid.W * scale, grid.H * scale);
    drawMarkers(game, { context, x, z, scale }, Math.max(2, 0.9 * scale));
  }
}
