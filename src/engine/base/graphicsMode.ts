// How realistic the player wants a level to look that can be shown in more than one way.
import { platformBridge } from './bridge';
import { gameConfig, storageKey } from './config';

/** In the order in which the player goes through them. */
export const graphicsModes = ['real', 'cartoon', 'pixel'] as const;

export type GraphicsMode = (typeof graphicsModes)[number];

/** Shown as they stand. */
export const graphicsModeLabels: Readonly<Record<GraphicsMode, string>> = {
  real: 'Realista',
  cartoon: 'Cartoon',
  pixel: 'Realista pixelado',
};

const key = storageKey('graphics');

/** Whether the player may choose. */
export function graphicsToggleEnabled(): boolean {
  return gameConfig.graphicsToggle !== false;
}

/** What the player has chosen, else what the game has set; nothing leaves it to the level. */
export function loadGraphicsMode(): GraphicsMode | undefined {
  const [mode, usual] = graphicsToggleEnabled() ? (platformBridge.storage.getItem(key) ?? '').split('|') : [];
  // A build with another usual mode asks anew.
  return (usual === (gameConfig.graphics ?? '') && readMode(mode)) || readMode(gameConfig.graphics);
}

export function saveGraphicsMode(mode: GraphicsMode): void {
  platformBridge.storage.setItem(key, `${mode}|${gameConfig.graphics ?? ''}`);
}

function readMode(text: string | undefined): GraphicsMode | undefined {
  return graphicsModes.find(mode => mode === text);
}
