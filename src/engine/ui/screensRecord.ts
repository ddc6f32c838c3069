// What the configuration of the engine's screens holds. Each entry names its reader, so that a record from another
// window comes out in the same shape as the game's own: what is missing or of another type is empty.
import { isRecord, readNumber, readRecord, readText } from '../base/records';
import { readElementsConfig } from './elementScreensConfig';

type Reader = (value: unknown) => unknown;
type Shape = Readonly<Record<string, Reader>>;
type Shaped<S extends Shape> = { -readonly [K in keyof S]: ReturnType<S[K]> };

/** How far an element stands from its place, in percent of the window, and how much larger it is. */
export interface LayoutOffset {
  x?: number;
  y?: number;
  s?: number;
}

/** Keys of the closed and of the open picture. */
type PicturePair = readonly [closed: string, open: string];

/** Centre and radii as fractions of the window. */
type HotSpot = readonly [x: number, y: number, radiusX: number, radiusY: number];

const text = (value: unknown): string => readText(value) ?? '';
const number = (value: unknown): number => readNumber(value) ?? 0;
const flag = (value: unknown): boolean => value === true;
const texts = (value: unknown): Record<string, string> => readRecord(value, readText);

const button = record({
  /** A source text. */
  label: text,
  action: text,
  /** What the action leads to: a level, a custom screen, an address. */
  target: text,
  /** A pixel-art key. */
  icon: text,
});

const screenLook = {
  /** CSS colour over the 3D view behind the screen. */
  overlay: text,
  /** A pixel-art key; the picture stands behind the overlay. */
  bgImage: text,
  align: (value: unknown) => (value === 'left' || value === 'right' ? value : 'center'),
  /** In place of the screen's built-in buttons. */
  buttons: (value: unknown) => (Array.isArray(value) ? value.map(button) : undefined),
};

const screen = {
  ...screenLook,
  /** Offsets by layout name. */
  layout: (value: unknown) => readRecord(value, readOffset),
};

const customScreen = record({
  ...screenLook,
  overlay: (value: unknown) => readText(value) ?? 'rgba(36,26,46,0.7)',
  image: text,
  title: text,
  /** May hold line breaks and key references. */
  text,
  /** A tile for each of the hub's games, and for each button that has an icon. */
  games: flag,
});

/** An action's label: an empty one leaves the action out, a missing one shows the action's name. */
type ActionTexts = Record<`a_${string}`, string | undefined>;

const controls = record({
  ...screen,
  title: text,
  keyboard: text,
  pad: text,
  pressKey: text,
  pressPad: text,
  padOn: text,
  padNone: text,
  restore: text,
  restored: text,
  /** A line under the bindings. */
  extraInfo: text,
  back: text,
  saveTitle: text,
  saveEmpty: text,
  saveLast: text,
  saveLevels: text,
  saveStars: text,
  saveAchievements: text,
  reset: text,
  resetConfirm: text,
  resetDone: text,
});

export const readScreensConfig = record({
  style: record({
    fontTitle: text,
    fontBody: text,
    /** Outlines and shadows. */
    ink: text,
    /** Cards and buttons. */
    paper: text,
    /** The button in focus. */
    accent: text,
    /** Text on overlays. */
    text,
    hudBg: text,
    boxBg: text,
    /** Locked achievements. */
    cardOff: text,
    cardOffText: text,
    toastBg: text,
    toastAccent: text,
  }),

  title: record({
    ...screen,
    logoLine1: text,
    logoSmall: text,
    logoLine2: text,
    /** Pixel-art key of the picture beside the logo. */
    image: text,
    /** Squares in the colours of the colour powers, under the logo. */
    showColorSquares: flag,
    /** Under the logo; `{version}` becomes the game's version. */
    tag: text,
    /** Turn of the title camera in radians per second. */
    cameraSpin: number,
    /** Sound key of the title's music; the game's own plays without one. */
    music: text,
    buttonPlay: text,
    /** In place of `buttonPlay` once there is progress. */
    buttonContinue: text,
    buttonLevels: text,
    buttonAchievements: text,
    buttonCommunity: text,
    communityEnabled: flag,
    communitySoonInfo: text,
    buttonEditor: text,
    editorEnabled: flag,
    editorSoonInfo: text,
    /** Tag on the buttons that do nothing yet. */
    comingSoon: text,
    /** Those buttons are left out. */
    hideComingSoon: flag,
    buttonSettings: text,
    /** Pixel-art key of a still picture in place of the 3D view. */
    stillImage: text,
    art: readTitleArt,
  }),

  levels: record({
    ...screen,
    /** The level choice is a list or a map to walk on. */
    style: (value: unknown) => (value === 'map' ? 'map' : 'list'),
    title: text,
    locked: text,
    back: text,
    mapHint: text,
    mapHintTouch: text,
    play: text,
    lockedInfo: text,
    best: text,
    bestTime: text,
    need: text,
    newLevel: text,
    /** Every campaign level is open from the start. */
    allOpen: flag,
  }),

  controls: (value: unknown): ActionTexts & ReturnType<typeof controls> => ({ ...texts(value), ...controls(value) }),

  achievements: record({ ...screen, title: text, locked: text, back: text }),

  pause: record({
    ...screen,
    title: text,
    resume: text,
    retry: text,
    settings: text,
    menu: text,
    /** In the place of `menu` where that leads back to the hub. */
    leave: text,
  }),

  gameover: record({
    ...screen,
    title: text,
    subtitle: text,
    image: text,
    /** Degrees. */
    imageRotate: number,
    imageGray: flag,
    titleColor: text,
    retry: text,
    menu: text,
  }),

  /** A slot of the card whose label is empty is left out, but stars and `percent` show wherever the level has any. */
  complete: record({
    ...screen,
    title: text,
    /** After the campaign's last level. */
    titleFinal: text,
    subtitleFinal: text,
    image: text,
    titleColor: text,
    next: text,
    /** In the place of `next` where that leads back to the hub. */
    leave: text,
    retry: text,
    menu: text,
    statTime: text,
    statCrystals: text,
    statHits: text,
    statFalls: text,
    statStars: text,
    statPercent: text,
  }),

  hud: record({
    /** Hint at the start of a level without an intro text of its own. */
    intro: text,
    leverPrompt: text,
    showCompass: flag,
    achievementPopup: text,
    /** Notice when a star is taken. */
    starToast: text,
    rotatePhone: text,
    rotateAnyway: text,
  }),

  elements: readElementsConfig,
  custom: (value: unknown) => readRecord(value, entry => (isRecord(entry) ? customScreen(entry) : undefined)),
  /** Texts of the board games by key. */
  chess: texts,
});

export type ScreensConfig = ReturnType<typeof readScreensConfig>;
export type ScreenButtonDef = ReturnType<typeof button>;
export type CustomScreenDef = ReturnType<typeof customScreen>;

function record<S extends Shape>(shape: S): (value: unknown) => Shaped<S> {
  const entries = Object.entries(shape);
  return value => {
    const source = isRecord(value) ? value : {};
    return Object.fromEntries(entries.map(([key, read]) => [key, read(source[key])])) as Shaped<S>;
  };
}

function readOffset(value: unknown): LayoutOffset | undefined {
  return isRecord(value) ? { ...readRecord(value, readNumber) } : undefined;
}

/** The title's layered picture for wide, upright and very tall windows; it opens under the pointer. */
function readTitleArt(value: unknown) {
  if (!isRecord(value)) return undefined;
  const land = readPictures(value.land);
  const hot = isRecord(value.hot) ? value.hot : {};
  return land
    ? {
        land,
        port: readPictures(value.port),
        tall: readPictures(value.tall),
        hot: { land: readHotSpot(hot.land), port: readHotSpot(hot.port) },
      }
    : undefined;
}

function readPictures(value: unknown): PicturePair | undefined {
  return Array.isArray(value) ? [text(value[0]), text(value[1])] : undefined;
}

function readHotSpot(value: unknown): HotSpot | undefined {
  return Array.isArray(value) ? [number(value[0]), number(value[1]), number(value[2]), number(value[3])] : undefined;
}
