// What the element screens are made of, as the `elements` part of the game's `screens.json` describes them. A field that
// the part leaves out, or has in another type, is not there.
import { isRecord, readNumber, readRecord, readText } from '../base/records';

type Shape = Readonly<Record<string, (value: unknown) => unknown>>;
type Fields<S extends Shape> = { readonly [K in keyof S]?: Exclude<ReturnType<S[K]>, undefined> };

const flag = (value: unknown): boolean | undefined => (typeof value === 'boolean' ? value : undefined);

const elementFields = {
  /** The element's name within its screen, for the editor. */
  id: readText,
  /** One of the kinds that can be built; an element of another type is left out. */
  type: readText,
  /** The source text of texts and buttons. */
  key: readText,
  /** Of a button; `back` when absent. */
  action: readText,
  /** Where the element's anchor stands, in percent of the window. */
  x: readNumber,
  y: readNumber,
  /** Where the anchor lies within the element, from 0 to 1; in its middle when absent. */
  ax: readNumber,
  ay: readNumber,
  /** Font size in percent of the window's height; all that is in the element follows it. */
  size: readNumber,
  /** In percent of the window's width. */
  width: readNumber,
  /** The most that it may have, in percent of the window's height. */
  height: readNumber,
  color: readText,
  opacity: readNumber,
  /** Font weight. */
  weight: readNumber,
  /** The text throws a shadow. */
  shadow: flag,
  /** Further classes, separated by blanks. */
  cls: readText,
  /** The button that most players want. */
  primary: flag,
  visible: flag,
  /** Where it is built or shown at all: `leaderboard`, `desktopApp`, `multiLevel`, `touch` or `desktop`. */
  only: readText,
  /** The pixel-art key of an image or a button's icon. */
  icon: readText,
  /** A button's texts on single platforms, by the platform's kind. */
  portalKey: (value: unknown) => (isRecord(value) ? readRecord(value, readText) : undefined),
};

const readFields = reader(elementFields);

export type ElementDef = ReturnType<typeof readElement>;

const readElement = reader({
  ...elementFields,
  /** Laid over the element while the window is taller than wide. */
  portrait: (value: unknown) => (isRecord(value) ? readFields(value) : undefined),
});

const readStyle = reader({
  /** Family name. */
  font: readText,
  text: readText,
  /** Of a hovered or focused button. */
  hover: readText,
  accent: readText,
  /** Behind the panel screens; six hexadecimal digits. */
  panel: readText,
  panelOpacity: readNumber,
  /** How much a hovered button grows. */
  hoverScale: readNumber,
  /** `chip` draws the buttons as bordered chips; otherwise they are bare texts. */
  buttons: readText,
  /** The colours of the counters, from top to bottom. */
  hudTop: readText,
  hudBottom: readText,
  /** The overlay's own top bar and minimap stay beside the elements. */
  keepHud: flag,
});

const readScreenFields = reader({
  /** The screen stands on a translucent panel. */
  panel: flag,
  /** Pixel-art key of a picture that fills the screen. */
  bgImage: readText,
});

export type ElementScreenDef = ReturnType<typeof readScreenFields> & { readonly elements: readonly ElementDef[] };

export interface ElementsConfig {
  readonly style: ReturnType<typeof readStyle>;
  readonly screens: Readonly<Record<string, ElementScreenDef>>;
}

/** Nothing for a game without element screens. */
export function readElementsConfig(value: unknown): ElementsConfig | undefined {
  return isRecord(value)
    ? { style: readStyle(value.style), screens: readRecord(value.screens, readScreen) }
    : undefined;
}

function readScreen(value: unknown): ElementScreenDef | undefined {
  if (!isRecord(value)) return undefined;
  const { elements } = value;
  return { ...readScreenFields(value), elements: Array.isArray(elements) ? elements.map(readElement) : [] };
}

/** Only fields that are there come out: a record that is laid over another hides nothing of it. */
function reader<S extends Shape>(shape: S): (value: unknown) => Fields<S> {
  return value => {
    const source = isRecord(value) ? value : {};
    const fields = Object.entries(shape).map(([name, read]) => [name, read(source[name])]);
    return Object.fromEntries(fields.filter(([, field]) => field !== undefined)) as Fields<S>;
  };
}
