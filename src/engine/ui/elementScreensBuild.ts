// Builds the elements of the element screens: where each stands, how it looks, and what its type holds.
import { platformBridge } from '../base/bridge';
import { translate } from '../base/language';
import type { ElementScreens, ElementScreensHost } from './elementScreens';
import type { ElementDef, ElementScreenDef } from './elementScreensConfig';
import { layer } from './markup';
import { artUrl } from './uiText';

/**
 * The shared contract of the table below and buildElement: passive becomes a class on the wrapper,
 * and an undefined result drops the whole element before any wrapper exists.
 */
interface ElementKind {
  /** Takes no pointer input. */
  readonly passive?: boolean;
  /** Gives nothing for an element that cannot be shown. */
  readonly build: (screens: ElementScreens, def: ElementDef, screen: string) => HTMLElement | undefined;
}

/**
 * Looked up by an element's type; an unknown or absent type finds no entry and the element is left
 * out. The filled kinds make only an empty holder marked with data-part, and its content is
 * written later by whoever queries for that mark.
 */
const kinds: ReadonlyMap<string, ElementKind> = new Map<string, ElementKind>([
  ['text', { passive: true, build: (_screens, { key = '' }) => textSpan(key) }],
  ['image', { passive: true, build: (_screens, { icon = '' }) => picture(icon) }],
  ['button', { build: actionButton }],
  ['options', { build: optionButtons }],
  ['pauseButton', { build: pauseButton }],
  ['levelSelect', { build: levelButton }],
  ['timer', filled('timer', 'hud-num', true)],
  ['score', filled('score', 'hud-num', true)],
  ['combo', filled('combo', 'combo', true)],
  ['effects', filled('effects', 'effects', true)],
  ['zone', filled('zone', 'zone', true)],
  ['tutorialBox', filled('tutorialBox', 'tutorial-box', true)],
  ['minimap', filled('minimap', 'minimap', true)],
  ['stats', filled('stats', 'stats')],
  ['achStats', filled('achStats', 'ach-stats')],
  ['achList', filled('achList', 'ach-list')],
  ['board', filled('board', 'board')],
  ['teethMap', filled('teethMap', 'teeth')],
]);

/** Where an element with `only` is built; the places that are not listed are up to the style sheet. */
const places: ReadonlyMap<string, (host: ElementScreensHost) => boolean> = new Map([
  ['leaderboard', ({ leaderboard }) => leaderboard.enabled],
  ['desktopApp', ({ desktopApp }) => desktopApp],
  ['multiLevel', host => host.multiLevel()],
]);

/** These take no pointer input at all: the game is played through them. */
const passiveScreens = ['hud', 'intro'];

export function buildElementScreen(screens: ElementScreens, screen: string, def: ElementScreenDef): HTMLElement {
  const el = layer('screen');
  el.classList.toggle('panel', def.panel === true);
  el.classList.toggle('passive', passiveScreens.includes(screen));
  const background = artUrl(def.bgImage ?? '');
  // Without a URL the inline style stays unset, so a background from the style sheet still holds.
  if (background) el.style.backgroundImage = `url("${background}")`;
  for (const [index, element] of def.elements.entries()) {
    const built = buildElement(screens, element, screen);
    if (!built) continue;
    // The index is the place in the configured list, counted before anything is skipped: if the
    // second of three elements is not built, the others carry 0 and 2. The editor looks up and
    // reports elements by this number, so renumbering would make it move the wrong one.
    built.dataset.index = String(index);
    el.append(built);
  }
  // Comes after the configured elements and carries no index, since it has no entry in their list.
  if (screen === 'menu') el.append(part('legal', ''));
  return el;
}

function buildElement(screens: ElementScreens, whole: ElementDef, screen: string): HTMLElement | undefined {
  const { editing, host } = screens;
  // The overlay is shallow and holds only fields that were given: x 20, y 30 with a portrait x of
  // 50 gives x 50, y 30. Edit mode leaves it out because dragging starts from the base x and y.
  // The choice is made at build time, so a turned window needs a new build.
  const def: ElementDef = isPortrait() && !editing ? { ...whole, ...whole.portrait } : whole;
  const hidden = def.visible === false;
  // Only an explicit false leaves the element out. For no `only`, or for touch and desktop, the
  // lookup gives undefined and building goes on. Edit mode skips both checks, so hidden elements
  // can still be selected there.
  if (!editing && (hidden || places.get(def.only ?? '')?.(host) === false)) return undefined;
  const kind = kinds.get(def.type ?? '');
  const content = kind?.build(screens, def, screen);
  if (!kind || !content) return undefined;

  const el = layer('el');
  el.classList.toggle('passive', kind.passive === true);
  el.classList.toggle('hidden-el', hidden);
  el.classList.toggle('shadow', def.shadow === true);
  el.classList.toggle('wrap', def.width !== undefined);
  if (def.only === 'touch' || def.only === 'desktop') el.classList.add(`only-${def.only}`);
  // Blanks at the ends would leave empty names after the split, and classList.add throws on an
  // empty name.
  el.classList.add(...(def.cls ?? '').split(/\s+/).filter(name => name));
  placeElement(el, def);
  dress(el, def);
  el.append(content);
  return el;
}

/**
 * A square window counts as landscape.
 */
export function isPortrait(): boolean {
  return window.innerHeight > window.innerWidth;
}

/** Puts the element's anchor at a point, in percent of the window. */
export function placeElement(el: HTMLElement, { x = 50, y = 50 }: { readonly x?: number; readonly y?: number }): void {
  el.style.setProperty('--x', `${x}%`);
  el.style.setProperty('--y', `${y}%`);
}

function dress(
  { style }: HTMLElement,
  { ax = 0.5, ay = 0.5, color, height, opacity, size, weight, width }: ElementDef,
): void {
  // Percentages in translate refer to the element's own size, so this shifts the anchor onto the
  // point: ax 0 puts the left edge there, 0.5 the middle (-50%), 1 the right edge (-100%).
  style.translate = `${-100 * ax}% ${-100 * ay}%`;
  style.textAlign = alignment(ax);
  // The width takes over in narrow windows: size 4 in a window 500 wide and 1000 high gives the
  // smaller of 40px and 23px, so 23px.
  if (size !== undefined) style.fontSize = `min(${size}vh, ${size} * 1.15vw)`;
  if (width !== undefined) style.width = `${width}vw`;
  if (height !== undefined) style.maxHeight = `${height}vh`;
  if (color !== undefined) style.color = color;
  if (weight !== undefined) style.fontWeight = String(weight);
  if (opacity !== undefined) style.setProperty('--opacity', String(opacity));
}

/**
 * Text lines up with the side on which the anchor lies. Both limits are inclusive: 0.1 is still
 * left, 0.9 already right, and 0.5 is centred.
 */
function alignment(ax: number): 'left' | 'center' | 'right' {
  if (ax <= 0.1) return 'left';
  return ax >= 0.9 ? 'right' : 'center';
}

/** A button with a press that counts outside the edit mode only. */
export function pressable(
  { editing, host }: ElementScreens,
  classes: string,
  press: () => void,
  hoverSound = false,
): HTMLButtonElement {
  const button = document.createElement('button');
  // A button inside a form submits by default; a caller that wants this sets the type again
  // afterwards.
  button.type = 'button';
  button.className = classes;
  // Returning before the listeners are added keeps a click in edit mode from acting. The mode is
  // read once, at creation.
  if (editing) return button;
  button.addEventListener('click', press);
  if (hoverSound) button.addEventListener('pointerenter', () => host.sound('hover'));
  return button;
}

/** A picture one letter high; nothing for a key without one. */
export function picture(icon: string): HTMLImageElement | undefined {
  const url = artUrl(icon);
  if (!url) return undefined;
  const image = document.createElement('img');
  image.src = url;
  image.alt = '';
  return image;
}

/** Text that follows the language. */
function textSpan(key: string): HTMLElement {
  const span = document.createElement('span');
  // The source text stays on the element, because it could not be recovered from the translation
  // when the language changes.
  span.dataset.text = key;
  span.textContent = translate(key);
  return span;
}

/** What the game fills, found by its name. */
function part(name: string, classes: string): HTMLElement {
  const el = layer(classes);
  el.dataset.part = name;
  return el;
}

/**
 * Passive is off by default, since holders such as teethMap and stats can receive buttons that
 * must be pressable.
 */
function filled(name: string, classes: string, passive = false): ElementKind {
  return { passive, build: () => part(name, classes) };
}

function actionButton(screens: ElementScreens, def: ElementDef, screen: string): HTMLElement {
  const { action = 'back', icon = '', key = '', portalKey, primary } = def;
  const press = (): void => {
    screens.host.sound('click');
    screens.act(action, screen);
  };
  const button = pressable(screens, primary ? 'btn primary' : 'btn', press, true);
  // The platform's own text wins over the common key, even if it is empty. The empty string stands
  // in for a missing picture because append would write undefined out as a word.
  button.append(picture(icon) ?? '', textSpan(portalKey?.[platformBridge.name] ?? key));
  return button;
}

function optionButtons(screens: ElementScreens): HTMLElement {
  const options = layer('options');
  const language = pressable(screens, 'option', () => screens.nextLanguage());
  const sound = pressable(screens, 'option', () => screens.toggleSound());
  // Both buttons are still without text here; the part names let them be found and labelled later.
  language.dataset.part = 'language';
  sound.dataset.part = 'sound';
  options.append(language, sound);
  return options;
}

function pauseButton(screens: ElementScreens, _def: ElementDef, screen: string): HTMLElement {
  // Goes straight to the host, whereas actionButton goes through screens.act.
  const button = pressable(screens, 'btn pause', () => screens.host.onAction('pause', screen));
  button.textContent = 'II';
  return button;
}

function levelButton(screens: ElementScreens, _def: ElementDef, screen: string): HTMLElement {
  const button = pressable(screens, 'btn', () => {
    screens.host.sound('click');
    screens.host.onAction('nextLevel', screen);
  });
  button.dataset.part = 'levelSelect';
  return button;
}
