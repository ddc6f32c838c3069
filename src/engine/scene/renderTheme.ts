// The colours and measures that everything in a level's picture is built from. Readers take them when they build.
const usualTheme = {
  pixel: { pixelsPerBlock: 32, blocksVisible: 12.5, saturation: 1.08, vignette: 0.35 },
  light: {
    sun: '#fff1d6',
    sunIntensity: 2.6,
    hemiSky: '#e4f4ff',
    hemiGround: '#a89478',
    hemiIntensity: 1.6,
    ambient: '#b8c8e8',
    ambientIntensity: 0.55,
  },
  sky: { fog: '#cfe9f2', fogNear: 80, fogFar: 250, sun: '#fff6d0', showSun: true },
  island: {
    grassLip: ['#6cbf3f', '#62b53a', '#78c845'],
    grassLipEnabled: true,
    strata: ['#d2ac6c', '#b58a52', '#b58a52', '#94683e', '#94683e', '#6e4a30', '#5a3a26'],
    undersideDepth: 0.9,
  },
  trees: {
    leaf: ['#3f8f3a', '#4fa83f', '#62bf45', '#7fd252', '#a6e06a'],
    trunk: ['#6e4a30', '#5a3a24', '#7f5636'],
    sizeMin: 1.1,
    sizeMax: 1.7,
    autoChance: 0.4,
  },
  decor: {
    tuftChance: 1,
    flowerChance: 0.5,
    rockChance: 0.15,
    flowerColors: ['#ff9a3c', '#ff6fae', '#ffd84a', '#ffffff'],
    grass: ['#62bf45', '#a6e06a'],
    rock: '#b9b4c4',
  },
  background: {
    enabled: true,
    islandGrass: ['#6cbf3f', '#78c845', '#62b53a'],
    islandStrata: ['#d2ac6c', '#b58a52', '#94683e', '#6e4a30', '#5a3a26'],
    pillarStone: ['#c9c3b8', '#b3ada2', '#a39d93'],
    cloud: ['#ffffff', '#dbe8f5'],
    cloudSea: true,
    islandsPerSide: 4,
  },
};

type RenderTheme = typeof usualTheme;

/** The groups that a theme names, each in whole or in part. */
export type ThemeChange = { readonly [Group in keyof RenderTheme]?: Partial<RenderTheme[Group]> };

export const renderTheme: RenderTheme = { ...usualTheme };

const groups = ['pixel', 'light', 'sky', 'island', 'trees', 'decor', 'background'] as const;

/** Replaces the groups that the theme names. What such a group leaves out is as usual. */
export function setRenderTheme(theme: ThemeChange): void {
  for (const name of groups) {
    const group = structuredClone(theme[name]);
    if (group) Object.assign(renderTheme, { [name]: { ...usualTheme[name], ...group } });
  }
}
