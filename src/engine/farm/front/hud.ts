// The farm's page, for whoever writes on it: its elements, panels and questions.

/** On a large farm something arrives all the time: a counter rests before it jumps again. */
const bump = { scale: '1.1', seconds: 0.13, rest: 0.6 };

const written = new WeakMap<Element, string>();
/** The counters that jump, and for how many seconds still; below 0 they rest. */
const bumped = new Map<HTMLElement, number>();
let whenConfirmed: (() => void) | null = null;

export function byId(id: string): HTMLElement | null {
  return document.getElementById(id);
}

/** An element that the farm's page always has. */
export function element(id: string): HTMLElement {
  const found = byId(id);
  if (!found) throw new Error(`The farm's page has no "${id}".`);
  return found;
}

/** Everything over the world but the panels. */
export function uiLayer(): HTMLElement {
  return element('ui');
}

/** Writes an element's markup if it is not what was last written here. */
export function setHtmlIfChanged(target: Element, html: string): void {
  if (written.get(target) === html) return;
  written.set(target, html);
  target.innerHTML = html;
}

export function setClassIfChanged(target: Element, className: string): void {
  if (target.className !== className) target.className = className;
}

/** A counter jumps when something has reached it. */
export function bumpHud(id: string): void {
  const counter = byId(id);
  if (!counter || bumped.has(counter)) return;
  bumped.set(counter, bump.seconds);
  counter.style.scale = bump.scale;
}

/** An animation of the page's own would make a phone prepare more pictures than the farm draws. */
export function tickBumps(dt: number): void {
  for (const [counter, seconds] of bumped) {
    const left = seconds - dt;
    if (seconds > 0 && left <= 0) counter.style.scale = '';
    if (left > -bump.rest) bumped.set(counter, left);
    else bumped.delete(counter);
  }
}

/** Opens or closes a panel; without `on` it changes from one to the other. */
export function togglePanel(id: string, on?: boolean): void {
  byId(id)?.classList.toggle('on', on);
}

function openPanels(): NodeListOf<Element> {
  return document.querySelectorAll('#farm-root .wpanel.on');
}

export function isPanelOpen(): boolean {
  return openPanels().length > 0;
}

/** Closes all panels, and the sheets that only tell of something; false when there was none. */
export function closePanels(): boolean {
  const panels = openPanels();
  for (const panel of panels) panel.classList.remove('on');
  const sheets = ['team', 'zoo'].map(element).filter(({ style }) => style.display === 'block');
  for (const { style } of sheets) style.display = 'none';
  return panels.length + sheets.length > 0;
}

/** Asks before something that can't be taken back. Play goes on meanwhile; a second question replaces the first. */
export function askConfirm(text: string, onYes: () => void): void {
  whenConfirmed = onYes;
  element('askT').textContent = text;
  togglePanel('askP', true);
}

export function answerConfirm(yes: boolean): void {
  const action = whenConfirmed;
  whenConfirmed = null;
  togglePanel('askP', false);
  if (yes) action?.();
}
