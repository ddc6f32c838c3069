// The texts, colours and options of the engine's screens, as the game's `screens.json` sets them. Each text is a
// Portuguese source text that the screens translate when they draw it.
import gameScreens from '@game/screens.json';

interface ScreenSection {
  /** CSS colour over the 3D view behind the screen. */
  overlay: string;
}

export interface ScreensConfig {
  style: {
    fontTitle: string;
    fontBody: string;
    /** Outlines and shadows. */
    ink: string;
    /** Cards and buttons. */
    paper: string;
    /** The button in focus. */
    accent: string;
    /** Text on overlays. */
    text: string;
  };
  title: ScreenSection & {
    logoLine1: string;
    logoSmall: string;
    logoLine2: string;
    /** Under the logo; `{version}` becomes the game's version. */
    tag: string;
    /** Turn of the title camera in radians per second. */
    cameraSpin: number;
    buttonPlay: string;
    /** In place of `buttonPlay` once there is progress. */
    buttonContinue: string;
    buttonLevels: string;
    buttonAchievements: string;
    /** Sound key of the title's music; the game's own plays without one. */
    music?: string;
    /** Pixel-art key of a still picture in place of the 3D view. */
    stillImage?: string;
  };
  levels: ScreenSection & {
    title: string;
    locked: string;
    back: string;
    /** Every campaign level is open from the start. */
    allOpen?: boolean;
  };
  achievements: ScreenSection & { title: string; locked: string; back: string };
  pause: ScreenSection & { title: string; resume: string; retry: string; menu: string };
  gameover: ScreenSection & { title: string; subtitle: string; titleColor: string; retry: string; menu: string };
  /** A slot of the card whose label is empty is left out, but `percent` always shows. */
  complete: ScreenSection & {
    title: string;
    /** After the campaign's last level. */
    titleFinal: string;
    subtitleFinal: string;
    titleColor: string;
    next: string;
    retry: string;
    menu: string;
    statTime: string;
    statCrystals: string;
    statHits: string;
    statFalls: string;
    statStars: string;
    statPercent: string;
  };
  hud: {
    /** Hint at the start of a level without an intro text of its own. */
    intro: string;
    achievementPopup: string;
    /** Notice when a star is taken. */
    starToast: string;
  };
}

/** The live record: read at every use, never copied. */
export const screensConfig: ScreensConfig = gameScreens;
