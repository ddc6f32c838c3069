// How the player wants to see the fight: the colours of friends, enemies and shots, and how pale the scene is.
import { loadStored, saveStored } from '../../base/stored';

export type ColorBlind = 'off' | 'protan' | 'deutan' | 'tritan';

export interface StrikeVisual {
  /** From 0, as it is, to 1, the greyest and darkest. */
  tone: number;
  enemy: string;
  ally: string;
  cross: string;
  /** Empty for each weapon's own. */
  tracer: string;
  cb: ColorBlind;
}

export type ColorChoice = 'enemy' | 'ally' | 'cross' | 'tracer';

export const strikeVisualDefaults: Readonly<StrikeVisual> = {
  tone: 0,
  enemy: '#ff3b3b',
  ally: '#9fe0ff',
  cross: '#ffffff',
  tracer: '',
  cb: 'off',
};

export const strikeColorBlind: Readonly<Record<ColorBlind, Pick<StrikeVisual, 'enemy' | 'ally'>>> = {
  off: { enemy: strikeVisualDefaults.enemy, ally: strikeVisualDefaults.ally },
  protan: { enemy: '#ffd400', ally: '#4aa8ff' },
  deutan: { enemy: '#ffd400', ally: '#4aa8ff' },
  tritan: { enemy: '#ff3b8a', ally: '#3affd8' },
};

export const strikeVisualChoices: Readonly<Record<ColorChoice, readonly string[]>> = {
  enemy: ['#ff3b3b', '#ffd400', '#ff3bd4', '#ff8a00', '#ffffff'],
  ally: ['#9fe0ff', '#3aff8a', '#4aa8ff', '#ffffff', '#c89aff'],
  cross: ['#ffffff', '#3aff8a', '#ffd400', '#ff3bd4', '#3affff', '#ff3b3b'],
  tracer: ['', '#ffe9a0', '#ff6a3a', '#3affff', '#ff3bd4', '#3aff8a'],
};

export const strikeToneChoices = [
  ['Original', 0],
  ['Médio', 0.5],
  ['Escuro', 1],
] as const;

const storageKey = 'strike.visual';

/** What is stored and can't be is as usual. */
export function loadStrikeVisual(): StrikeVisual {
  const visual = loadStored<StrikeVisual>(storageKey, { ...strikeVisualDefaults });
  for (const choice of Object.keys(strikeVisualChoices) as ColorChoice[]) {
    if (!strikeVisualChoices[choice].includes(visual[choice]) && !isOfPalette(visual[choice])) {
      visual[choice] = strikeVisualDefaults[choice];
    }
  }
  visual.tone = Number.isFinite(visual.tone) ? Math.max(0, Math.min(1, visual.tone)) : 0;
  if (!Object.hasOwn(strikeColorBlind, visual.cb)) visual.cb = 'off';
  return visual;
}

function isOfPalette(color: string): boolean {
  return Object.values(strikeColorBlind).some(({ ally, enemy }) => color === ally || color === enemy);
}

export function saveStrikeVisual(visual: StrikeVisual): void {
  saveStored(storageKey, visual);
}
