// The button with which the player goes through the graphics modes, in levels that can be shown in several ways.
import {
  type GraphicsMode,
  graphicsModeLabels,
  graphicsModes,
  graphicsToggleEnabled,
  loadGraphicsMode,
  saveGraphicsMode,
} from '../../base/graphicsMode';
import type { Engine } from '../engine';
import { openLevel } from '../menu/transition';
import './graphicsButton.css';

export class GraphicsButton {
  private el: HTMLButtonElement | undefined;

  update(engine: Engine): void {
    const { state, ui } = engine;
    const inGame = (state === 'playing' || state === 'paused') && ui.current === undefined;
    const wanted = inGame && engine.has('mouth3d') && graphicsToggleEnabled();
    this.el?.classList.toggle('hidden', !wanted);
    if (!wanted) return;
    this.el ??= addButton(engine);
    const usual = engine.comp('postfx')?.pixel === true ? 'pixel' : 'real';
    const label = labelOf(currentMode(engine, usual));
    if (this.el.textContent !== label) this.el.textContent = label;
  }
}

/** What the player or the game has chosen, else how the level looks by itself. */
function currentMode(engine: Engine, usual: GraphicsMode): GraphicsMode {
  return loadGraphicsMode() ?? (engine.comp('mouth3d')?.style === 'cartoon' ? 'cartoon' : usual);
}

function labelOf(mode: GraphicsMode): string {
  return `🎨 ${graphicsModeLabels[mode]}`;
}

function addButton(engine: Engine): HTMLButtonElement {
  const button = document.createElement('button');
  button.type = 'button';
  button.className = 'gfx-btn';
  button.addEventListener('pointerdown', event => {
    event.stopPropagation();
    chooseNext(engine);
  });
  engine.ui.el.append(button);
  return button;
}

/** The level has to be built anew to look different. */
function chooseNext(engine: Engine): void {
  const place = graphicsModes.indexOf(currentMode(engine, 'real'));
  const next = graphicsModes[(place + 1) % graphicsModes.length] ?? 'real';
  saveGraphicsMode(next);
  openLevel(engine, engine.def, engine.levelIndex);
  engine.ui.toast(labelOf(next));
}
