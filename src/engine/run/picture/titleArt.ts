// The title's layered picture: it covers the 3D view, and opens under the pointer or for a while after a tap.
import { artUrls } from '../../base/art';
import { pageQuery } from '../../base/query';
import { layer } from '../../ui/markup';
import { screensConfig } from '../../ui/screensConfig';
import type { Engine } from '../engine';
import './titleArt.css';

type TitleArtConfig = NonNullable<typeof screensConfig.title.art>;

/** Seconds for which a tap opens the picture. */
const tapTime = 2.5;
/** An upright window that is wider than this part of its height takes the `tall` pictures. */
const tallAspect = 0.6;

/** Centre and radii of what opens it, where the configuration names none. */
const usualHotSpots = { land: [0.64, 0.48, 0.24, 0.3], port: [0.5, 0.27, 0.45, 0.17] } as const;

export class TitleArt {
  /** It covers the view, so that nothing has to be drawn. */
  on = false;
  private el: HTMLElement | undefined;
  private hot = false;
  /** Seconds that a tap still keeps it open. */
  private tap = 0;
  private open: boolean | undefined;
  private shown = '';

  update({ canvas, sfx, state }: Engine, dt: number): void {
    const config = state === 'title' ? titleArtCfg() : undefined;
    this.on = config !== undefined;
    this.el?.classList.toggle('hidden', !this.on);
    if (!config) return;
    this.el ??= this.build(canvas);
    this.tap = Math.max(0, this.tap - dt);
    const open = this.hot || this.tap > 0;
    const pictures = picturesFor(config);
    const key = pictures[open ? 1 : 0];
    const wide = pictures === config.land;
    const showing = `${key}|${wide}`;
    if (showing !== this.shown) {
      this.shown = showing;
      this.el.classList.toggle('port', !wide);
      this.el.style.backgroundImage = `url("${artUrls[key]}")`;
      if (open && this.open === false) sfx.fx('fx_suction', { vol: 0.15, pitch: 1.4 });
    }
    this.open = open;
  }

  private build(canvas: HTMLCanvasElement): HTMLElement {
    const el = layer('title-art');
    canvas.after(el);
    window.addEventListener('pointermove', event => {
      this.hot = this.on && isOverHotSpot(event);
    });
    window.addEventListener('pointerdown', ({ target }) => {
      const onControl = target instanceof Element && target.closest('button, .el') !== null;
      if (this.on && !onControl) this.tap = tapTime;
    });
    return el;
  }
}

/** The configured pictures, unless the address asks for the 3D view or the build lacks them. */
function titleArtCfg(): TitleArtConfig | undefined {
  const { art } = screensConfig.title;
  return art && artUrls[art.land[0]] !== undefined && !pageQuery().has('title3d') ? art : undefined;
}

function isUpright(): boolean {
  return window.innerHeight > window.innerWidth;
}

function picturesFor({ land, port, tall }: TitleArtConfig): TitleArtConfig['land'] {
  if (!isUpright()) return land;
  return (window.innerWidth / window.innerHeight > tallAspect ? tall : undefined) ?? port ?? land;
}

function isOverHotSpot({ clientX, clientY }: PointerEvent): boolean {
  const side = isUpright() ? 'port' : 'land';
  const [x, y, radiusX, radiusY] = titleArtCfg()?.hot[side] ?? usualHotSpots[side];
  const across = (clientX / window.innerWidth - x) / radiusX;
  const down = (clientY / window.innerHeight - y) / radiusY;
  return across * across + down * down < 1;
}
