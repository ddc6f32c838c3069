/*
 * Tests the editing mode of the game's screens in a real page. One GameUi is shared by all tests,
 * and the messages it posts to the parent window are collected in a list. The tests send pointer,
 * mouse and key events to parts of the pause screen and compare both the messages and the
 * configuration with what they expect.
 */
import { afterAll, beforeEach, expect, test, vi } from 'vitest';
import { setLanguage } from '../base/language';
import { GameUi } from './gameUi';
import { screensConfig } from './screensConfig';

const container = document.createElement('div');
// The container has to be in the document, or measured positions would all be 0.
document.body.append(container);
setLanguage('pt');

const address = location.href;
// The address has the edit flag only while the interface is constructed, and is put back right
// after.
history.replaceState(null, '', '?edit');
const ui = new GameUi(container);
history.replaceState(null, '', address);

let told: unknown[] = [];
const listen = ({ data }: MessageEvent): void => {
  // Other messages may pass through the same window; only those with the editor's prefix are kept.
  if (String(data?.type).startsWith('scr-')) told.push(data);
};
window.parent.addEventListener('message', listen);

// Starts each test with an empty list and a heading that has a scale but no position. The texts of
// the screen are not reset.
beforeEach(() => {
  told = [];
  screensConfig.pause.layout = { heading: { s: 2 } };
  ui.show('pause');
});

afterAll(() => {
  window.parent.removeEventListener('message', listen);
  container.remove();
});

function find(place: string): HTMLElement {
  const element = container.querySelector<HTMLElement>(place);
  if (!element) throw new Error(`nothing at ${place}`);
  return element;
}

/**
 * Sends press, move and release in the order in which the keys are written. With dx at 2 the
 * pointer goes 100, 102, 102; the events bubble, so a listener higher up hears them.
 */
function drag(element: HTMLElement, dx: number): void {
  for (const [type, clientX] of Object.entries({ pointerdown: 100, pointermove: 100 + dx, pointerup: 100 + dx })) {
    element.dispatchEvent(new PointerEvent(type, { clientX, clientY: 50, bubbles: true }));
  }
}

test('a part is selected by a press and moved by a drag', async () => {
  const part = find('h2');
  const select = { type: 'scr-select', screen: 'pause', el: 'heading', fields: ['title'] };
  // Two pixels are too little for a drag, so only the selection is reported.
  drag(part, 2);
  // Messages are delivered later than they are posted, hence the wait.
  await vi.waitFor(() => expect(told).toEqual([select]));
  const left = part.getBoundingClientRect().left;
  // A tenth of the window's width has to come out as x 10, so positions are in percent of the
  // window. The scale of 2 must survive the move.
  drag(part, window.innerWidth / 10);
  const value = { x: 10, y: 0, s: 2 };
  await vi.waitFor(() =>
    expect(told).toEqual([select, select, { type: 'scr-layout', screen: 'pause', el: 'heading', value }]),
  );
  expect(screensConfig.pause.layout.heading).toEqual(value);
  expect(part.getBoundingClientRect().left - left).toBeCloseTo(window.innerWidth / 10, 0);
  // Selecting from outside has to take the mark off the heading, leaving one marked part.
  ui.selectEditEl('buttons');
  expect([...container.querySelectorAll<HTMLElement>('.edit-sel')].map(el => el.dataset.layout)).toEqual(['buttons']);
});

test('a text is edited as the configuration has it, and only in Portuguese', async () => {
  const choose = vi.fn();
  ui.onAction = choose;
  screensConfig.pause.resume = 'V {version}';
  ui.show('pause');
  const label = find('[data-field=resume]');
  label.click();
  label.dispatchEvent(new MouseEvent('dblclick', { bubbles: true }));
  // While edited, the label shows the placeholder itself and not the value filled in for it.
  expect([label.isContentEditable, label.textContent]).toEqual([true, 'V {version}']);
  // The line break must become a space and the outer blanks must go, which gives "De novo".
  label.innerHTML = ' De<br>novo ';
  label.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true }));
  await vi.waitFor(() =>
    expect(told).toEqual([{ type: 'scr-text', screen: 'pause', field: 'resume', value: 'De novo' }]),
  );
  // Neither the click that began the edit nor the Enter that ended it may count as choosing the
  // button.
  expect(choose).not.toHaveBeenCalled();

  setLanguage('en');
  find('[data-field=resume]').dispatchEvent(new MouseEvent('dblclick', { bubbles: true }));
  expect(find('[data-field=resume]').isContentEditable).toBe(false);
  await vi.waitFor(() => expect(told.at(-1)).toMatchObject({ type: 'scr-msg' }));
  // The language is shared by the whole module, so it is set back for whatever runs next.
  setLanguage('pt');
});
