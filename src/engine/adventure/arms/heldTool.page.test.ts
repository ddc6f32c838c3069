/*
 * Plays small levels in a running engine and checks what the screen offers a player who fights:
 * touch buttons, the bar of tools and the Tab key. All tests share one engine, so each enters a
 * level of its own before it looks at anything. Keys and played time drive the engine, and the
 * results are read from the page's elements and from the engine's state.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { ComponentRecord } from '../../level/definition';
import { closeEngine, engine, enterLevel, frameTime, openEngine, play, press } from '../../run/testEngine';

beforeAll(openEngine);
afterAll(closeEngine);

function enter(controller: string, fight: ComponentRecord, ...items: string[]): void {
  enterLevel({
    components: [{ type: controller }, { type: controller === 'platformer' ? 'cameraSide' : 'cameraIso' }, fight],
    items: items.map(id => ({ id, start: 1 })),
  });
  // Every case starts from the same tool. Where the level doesn't give it, holdOwned takes the
  // first owned one: with only 'mochila' the hand ends up with 'water', which can't spin.
  engine.arms.kit = 'weapon';
  play(frameTime);
}

/** The buttons for blows that a touch player has; a * marks one that has to be waited for. */
function buttons(): string {
  const { el } = engine.ui.touch;
  // Elements that aren't laid out have no client rects, so the layer must show before its buttons
  // can be told apart.
  el.classList.remove('hidden');
  const shown = [...el.querySelectorAll<HTMLElement>('[data-a=attack], [data-a=special]')];
  return shown
    .filter(button => button.getClientRects().length === 1)
    .map(({ classList, dataset }) => dataset.a + (classList.contains('waits') ? '*' : ''))
    .join(' ');
}

// In the last case 20 mana pays for a missile at 10 but not for a ring at 35, so only the special
// button waits, filled to 1 - 20 / 35.
test.each<[string, ComponentRecord, items: string[], shown: string]>([
  ['isoFree', { type: 'combat' }, ['graveto'], 'attack special'],
  ['isoFree', { type: 'combat', spin: false }, ['graveto'], 'attack'],
  ['isoFree', { type: 'combat' }, ['mochila'], 'attack'],
  ['isoFree', { type: 'combat' }, [], ''],
  ['platformer', { type: 'combat' }, ['graveto'], 'attack special'],
  ['platformer', { type: 'spells' }, [], 'attack special'],
  ['grid', { type: 'spells', nova: false }, [], 'attack'],
  ['grid', { type: 'spells', mana: 20 }, [], 'attack special*'],
])('on touch, a level with %s and %o, tools %o: %s', (controller, fight, items, shown) => {
  enter(controller, fight, ...items);
  expect(buttons()).toBe(shown);
});

test('on touch, the button for blows shows the tool in the hand', () => {
  enter('isoFree', { type: 'combat' }, 'graveto', 'vassoura');
  const picture = (): string | undefined =>
    engine.ui.touch.el.querySelector<HTMLElement>('[data-a=attack]')?.style.backgroundImage;
  const stick = picture();
  press('Tab');
  const broom = picture();
  enter('isoFree', { type: 'spells' });
  expect([stick, broom, picture()]).toEqual([expect.stringContaining('url'), expect.stringContaining('url'), '']);
  expect(broom).not.toBe(stick);
});

test('a spin has to be waited for, and a menu hides the tools', () => {
  enter('isoFree', { type: 'combat' }, 'graveto', 'vassoura');
  press('KeyK');
  expect(buttons()).toBe('attack special*');
  // Longer than the default spinCooldown, so the rest is back to 0.
  play(2.6);
  expect(buttons()).toBe('attack special');
  const shown = (): boolean => engine.ui.el.querySelector('.pw-bar')?.getClientRects().length === 1;
  expect(shown()).toBe(true);
  press('Escape');
  expect([engine.state, shown()]).toEqual(['paused', false]);
});

test('the Tab key serves the tools and their list, and stays the page’s everywhere else', () => {
  const taken = (): boolean => {
    // Without cancelable, preventDefault would do nothing and defaultPrevented would stay false.
    const event = new KeyboardEvent('keydown', { code: 'Tab', key: 'Tab', cancelable: true });
    window.dispatchEvent(event);
    window.dispatchEvent(new KeyboardEvent('keyup', { code: 'Tab' }));
    return event.defaultPrevented;
  };
  enter('isoFree', { type: 'combat' }, 'graveto', 'vassoura');
  expect(taken()).toBe(true);
  play(frameTime);
  expect(engine.arms.kit).toBe('broom');
  press('KeyI');
  expect(taken()).toBe(true);
  press('Escape');
  // The first Escape closes the list, the second pauses the game.
  press('Escape');
  expect([engine.state, taken()]).toEqual(['paused', false]);
  enter('isoFree', { type: 'spells' });
  expect(taken()).toBe(false);
});
