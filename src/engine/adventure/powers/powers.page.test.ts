/*
 * Drives the shop, the list of powers, the bar of tools, the broom, the water pack, the hints and
 * the shield through one running engine. That engine is opened once for all tests, and a level is
 * entered before each of them, so items and toasts start anew. A test gives items, calls a power
 * or presses keys, then reads back item counts, entities, toasts and the page. Power calls made in
 * a row share one moment of game time, which the checks of pauses between messages rely on.
 */
import { Vector3 } from 'three';
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { Dirt } from '../../entities/createEntity';
import type { CarriedRecord, LevelDef } from '../../level/definition';
import { damage } from '../../run/play/mishaps';
import { closeEngine, engine, enterLevel, frameTime, openEngine, play, press, toasts } from '../../run/testEngine';
import { useWell } from '../places';
import { sweepDirt } from './broom';
import { openPowers, openShop, powersBar } from './powersScreens';
import { wrongToolHint } from './toolHint';
import { rechargeShield } from './upgrades';
import { refillAtWater, sprayWater } from './waterPack';

// Vitest lifts this call above the imports, so the factory has to import its helper itself. The
// list names three single pictures and frames 0 to 3 of ghost and blob, eleven in all.
vi.mock('../../base/artFiles', async () =>
  (await import('../../run/testEngine')).blankArt(
    'icon_player',
    'icon_gear',
    'deco_rock_1',
    ...[0, 1, 2, 3].flatMap(frame => [`enemy_ghost_${frame}`, `enemy_blob_${frame}`]),
  ),
);

/**
 * Together these cover a thing owned once, two sword levels in order, a heart that may be bought
 * three times, and a pack that needs the broom. One of each costs 37 coins.
 */
const offers: readonly CarriedRecord[] = [
  { id: 'vassoura', name: 'Vassoura', desc: 'Varre.', icon: 'poder_vassoura', price: 5 },
  { id: 'espada', level: 1, name: 'Espada <1>', price: 10 },
  { id: 'espada', level: 2, name: 'Espada 2', price: 10 },
  { id: 'vida', max: 3, name: 'Coração', price: 4 },
  { id: 'mochila', name: 'Mochila', price: 8, needs: 'vassoura' },
];

const right = new Vector3(1, 0, 0);

beforeAll(openEngine);
afterAll(closeEngine);
beforeEach(() => enterAdventure({}));

function enterAdventure(fields: Partial<LevelDef>): void {
  const components = [{ type: 'isoFree' }, { type: 'cameraIso' }, { type: 'combat' }, { type: 'health', max: 3 }];
  enterLevel({ components, ...fields });
  // The engine outlives the level, so the pack is emptied by hand and the water tests start from a
  // known 0.
  engine.arms.water = 0;
  play(frameTime);
}

const here = (): Vector3 => new Vector3().copy(engine.player);
const own = (item: string, n = 1): void => engine.rules.add(item, n);
const count = (item: string): number => engine.rules.count(item);
/**
 * A snapshot of the page as it is now. Buying writes the cards anew, so they must be looked up
 * again after it.
 */
const find = (selector: string): HTMLElement[] => [...engine.ui.el.querySelectorAll<HTMLElement>(selector)];
const cards = (): string[] =>
  find('.pw-card').map(card => (card.querySelector('button, .pw-tag')?.textContent ?? '').trim());
/**
 * The selector needs its quotes, since the id of a sword holds a colon, as in `espada:1`.
 */
const buy = (id: string): void => find(`[data-id="${id}"]`)[0]?.click();

test('a shop sells what the player can pay and may have, and each thing as often as it can be owned', () => {
  own('moeda', 40);
  openShop(engine, 'Castor', offers);
  expect(cards()).toEqual(['● 5', '● 10', '🔒 compre a anterior', '● 4', '🔒 precisa de outro poder: Vassoura']);

  const broom = find('[data-id=vassoura]')[0];
  broom?.click();
  // Gone from the page by now, as for the second of two presses.
  broom?.click();
  buy('espada:1');
  buy('espada:2');
  buy('mochila');
  expect(cards()).toEqual(['✓ Seu', '✓ Seu', '✓ Seu', '● 4', '✓ Seu']);
  // 40 coins less 5, 10, 10 and 8 leave 7, so the second press on the broom cost nothing. The
  // second sword brings the weapon count to 2, and the pack comes full.
  expect([count('moeda'), count('vassoura'), count('arma'), engine.arms.water]).toEqual([7, 1, 2, 100]);
  buy('vida');
  expect([engine.hp, engine.maxHp, count('moeda')]).toEqual([4, 4, 3]);
  // The 3 coins left are fewer than the price of 4, so the button is disabled although two more
  // hearts could be owned.
  expect(find('[data-id=vida]')[0]).toHaveProperty('disabled', true);
  expect(find('.pw-card b')[1]?.textContent).toBe('Espada <1>');
  expect(toasts()).toContain('Novo poder: Vassoura!');
});

test('a click that nobody meant buys nothing', () => {
  own('moeda', 40);
  openShop(engine, 'Castor', offers);
  const [heart] = find('[data-id=vida]');
  const click = (detail: number): boolean | undefined =>
    heart?.dispatchEvent(new MouseEvent('click', { bubbles: true, detail }));
  // The end of a tap that began before the shop was there.
  click(1);
  expect(count('vida')).toBe(0);
  heart?.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  // A click count of 2 marks the second half of a double click, refused even though a press came
  // before it.
  click(2);
  expect(count('vida')).toBe(0);
  click(1);
  expect(count('vida')).toBe(1);
});

test('keys lead through the screens, and one press neither opens a screen again nor pauses the game', () => {
  own('moeda', 40);
  openShop(engine, 'Castor', offers);
  // Two columns set by hand make the rows known: `vida`, the fourth card, is on the right of the
  // second row.
  find('.pw-grid')[0]?.style.setProperty('grid-template-columns', '1fr 1fr');
  // Round the first four cards, and on to the fourth.
  for (const code of ['ArrowRight', 'PadRight', 'KeyS', 'ArrowLeft', 'Pad12', 'ArrowDown', 'PadRight']) press(code);
  press('Pad0');
  expect([count('vida'), engine.state]).toEqual([1, 'paused']);
  // On to the fifth, and to the way out.
  for (const code of ['Tab', 'Tab']) press(code);
  press('Space');
  expect([engine.arms.bar?.open, engine.state]).toEqual([false, 'playing']);
  for (const code of ['Escape', 'KeyP', 'KeyI', 'Pad1', 'Pad11']) {
    // The list opens only while the game is playing, so each round also needs the state that the
    // one before gave back.
    openPowers(engine);
    expect(engine.arms.bar?.open).toBe(true);
    press(code);
    expect([code, engine.arms.bar?.open, engine.state, engine.ui.current]).toEqual([code, false, 'playing', undefined]);
  }
  openPowers(engine);
  expect(find('.pw-card b').map(name => name.textContent)).toEqual(['Corações extras']);
  // Another level takes the place of this one.
  enterAdventure({});
  // The new level has the game playing behind the open screen. It takes a frame for `closeByKeys`
  // to notice that and close the bar.
  play(0.1);
  expect(engine.arms.bar?.open).toBe(false);
});

test('the bar of tools is written when something changed, and only where there are tools', () => {
  const bar = powersBar(engine);
  const slots = [{ id: 'broom', key: '5', name: 'Vassoura', icon: 'sem_figura' }] as const;
  const first = (water: number): Element | null => {
    bar.hotbar(slots, 'broom', water, true);
    return bar.bar.querySelector('.pw-slot');
  };
  const before = first(0.5);
  // The identity of the element tells whether the bar was written: 0.51 after 0.5 keeps it, 0.6
  // brings a new one.
  expect(first(0.51)).toBe(before);
  expect(first(0.6)).not.toBe(before);
  expect(bar.bar.textContent?.replace(/\s+/g, ' ')).toContain('Vassoura · Tab troca');
  expect(bar.bar.querySelector('img')?.src).toMatch(/^data:/);
  bar.hotbar([], 'broom', undefined, true);
  expect(bar.bar.classList.contains('hidden')).toBe(true);
});

test('goo is swept in two strokes, and what lay under it can be found once', () => {
  enterAdventure({
    entities: [
      { type: 'dirt', pos: [2, 1, 0], tag: 'porta' },
      { type: 'thing', pos: [2, 1, 0], hidden: true },
      { type: 'thing', pos: [4, 1, 0], hidden: true },
      { type: 'dirt', pos: [2, 1, 0] },
    ],
    rules: [{ when: { type: 'clean', target: 'porta' }, do: [{ type: 'give', item: 'aberta' }] }],
  });
  // Entities come in the order of the list above. The other thing lies two cells off, beyond the
  // 0.6 that `liesUnder` allows, and the second goo covers the same spot as the first.
  const [goo, hidden, other, second] = engine.entities;
  if (!(goo instanceof Dirt && second instanceof Dirt)) throw new Error('no goo');
  sweepDirt(engine, goo);
  expect([goo.alive, hidden?.alive, count('limpeza')]).toEqual([true, false, 0]);
  sweepDirt(engine, goo);
  expect([goo.alive, hidden?.alive, other?.alive, count('limpeza'), count('aberta')]).toEqual([
    false,
    true,
    false,
    1,
    1,
  ]);
  expect(toasts()).toEqual(['Tinha algo debaixo da gosma!']);
  // Once found and taken away, the thing must stay gone: it is in `revealed`, so sweeping the
  // second goo doesn't revive it.
  hidden?.remove();
  sweepDirt(engine, second);
  sweepDirt(engine, second);
  expect([count('limpeza'), hidden?.alive]).toEqual([2, false]);
});

test('a full pack gives 16 splashes, puts out fires, hurts foes, and is filled at water and wells', () => {
  enterAdventure({
    blocks: [
      { type: 'grass', from: [-6, 0, -6], to: [6, 0, 6] },
      { type: 'fire', from: [2, 1, 0], to: [4, 1, 0] },
      { type: 'water', at: [-4, 0, 0] },
    ],
    entities: [
      { type: 'foe', pos: [2, 1, 0], kind: 'firebat' },
      { type: 'foe', pos: [2, 1, 0], kind: 'zombie' },
      { type: 'well', pos: [0, 1, 5] },
    ],
  });
  const [bat, zombie, well] = engine.entities;
  sprayWater(engine, here(), right);
  sprayWater(engine, here(), right);
  // Both sprays happen at the same moment, so the second falls within `denyPause` and adds no
  // toast.
  expect(toasts()).toEqual(['Mochila vazia! Encha num poço ou fonte']);
  engine.player.x = -3;
  refillAtWater(engine);
  expect(engine.arms.water).toBe(0);
  own('mochila');
  refillAtWater(engine);
  expect(engine.arms.water).toBe(100);

  engine.player.x = 0;
  for (let i = 0; i < 16; i++) sprayWater(engine, here(), right);
  // 16 splashes at 6 each use 96 of 100. The 4 left don't pay for another, so the spray after
  // these changes nothing.
  expect([engine.arms.water, count('fogo'), engine.world.hazard3(3, 1, 0)]).toEqual([4, 3, false]);
  expect(engine.adventure.defeated).toBe(2);
  // Hit points end just below zero although more splashes followed, because `wetFoes` passes over
  // a dying foe.
  expect([bat, zombie]).toMatchObject([{ hp: -5 }, { hp: -1 }]);
  sprayWater(engine, here(), right);
  expect(engine.arms.water).toBe(4);
  if (well) useWell(engine, well as never);
  expect(engine.arms.water).toBe(100);
});

test('the wrong tool is told, with how to get the right one', () => {
  enterAdventure({ entities: [{ type: 'dirt', pos: [1, 1, 0] }] });
  engine.arms.kit = 'weapon';
  const hint = (): void => wrongToolHint(engine, here(), right);
  // Goo behind the player gives no hint and doesn't start the pause. So the next call is answered,
  // and the one after it falls silent.
  wrongToolHint(engine, here(), new Vector3(-1, 0, 0));
  hint();
  hint();
  own('vassoura');
  own('graveto');
  // A frame lets the bar show the tools just given; the 2 seconds added next end the pause between
  // hints.
  play(frameTime);
  engine.stats.time += 2;
  hint();
  expect(find('.pw-slot').map(slot => slot.getAnimations().length)).toEqual([0, 1]);
  engine.arms.kit = 'broom';
  engine.stats.time += 2;
  hint();
  expect(toasts()).toEqual([
    'Você precisa da VASSOURA para limpar a gosma. O Grande Castor Andante vende!',
    'Use a VASSOURA para limpar a gosma: [@tool] troca',
  ]);
});

test('the shield comes back ten seconds after a hit, in play only', () => {
  own('escudo');
  const wait = (seconds: number): void => {
    for (let i = 0; i < seconds; i++) rechargeShield(engine, 1);
  };
  engine.setState('paused');
  wait(20);
  engine.setState('playing');
  // Ten steps bring `shieldT` to exactly 10, which is not yet above `shieldTime`; the eleventh
  // restores the shield. The 20 paused steps counted for nothing.
  wait(10);
  expect(engine.eng.shield).toBe(false);
  wait(1);
  expect(engine.eng.shield).toBe(true);
  damage(engine, 1, 1);
  expect([engine.hp, engine.eng.shield]).toEqual([3, false]);
});
