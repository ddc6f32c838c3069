/*
 * Plays the windows in a real browser page: each test opens a shell with a hero, puts things in
 * his bag or opens a shop, a talk or a panel, and then clicks, taps, or uses keys or a pad. What
 * is checked is the hero's own data, the messages and where the focus is. The shell is shared
 * through one variable so that it can be closed after each test. Elements are looked up again for
 * each step, since a press may write the windows anew. A bare click() has no pointer and leaves
 * the focus alone, so on a cell without focus it acts at once, like a mouse.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import type { RpgHero } from '../../data/heroes';
import { makeBaseItem, makeConsumable, makeUniqueItem, type RpgItem } from '../../data/items';
import { RpgUnit } from '../../play/unit';
import { openDialog } from './dialog';
import { openShop } from './shop';
import { steerWindows } from './steer';
import { openTestShell, type TestShell } from './testShell';

// Vitest lifts this above the imports, so that every module below already gets the test design.
vi.mock('../../data/design', async whole => (await import('../../data/testDesign')).withDesign(whole));

let open: TestShell | undefined;

// Runs after a failed test, too, so that no shell is left in the page for the next one.
afterEach(() => open?.close());

/**
 * The fields replace those of the default hero, who has one thing in the first cell of his bag.
 */
function begin(fields: Partial<RpgHero> = {}): TestShell {
  open = openTestShell(fields);
  return open;
}

/**
 * A new object at each call, so that two weapons which look alike can still be told apart by toBe.
 */
const weapon = (fields: Partial<RpgItem> = {}): RpgItem => ({ ...makeBaseItem('palito', 5), ...fields });
const fullBag = (): RpgItem[] => Array.from({ length: 30 }, () => weapon());
const cell = (n: number, place = 'bag'): string => `[data-cell="${place} ${n}"]`;

/** The second click hits what the first one has put there. */
function doubleClick({ find }: TestShell, what: string): void {
  // The detail is the browser's count of clicks in a row; 2 is what marks the second half. Looking
  // the cell up again inside the loop lets it land on whatever is there by then.
  for (const detail of [1, 2]) {
    find(what).dispatchEvent(new PointerEvent('click', { detail, pointerType: 'mouse', bubbles: true }));
  }
}

test('a shop gives nothing for too little gold, and takes none where there is no room', () => {
  const { find, hero, host, shell } = begin({ gold: 39, belt: { hp: 7, mp: 0 } });
  openShop(shell, 'avela', 'shop');
  const buy = (): unknown[] => {
    // Returns gold, potions at the belt, things in the bag, and the last message, which is taken
    // off so that the next call doesn't see it again.
    find('[data-good=pocao_vida]').click();
    return [hero.gold, hero.belt.hp, hero.inv.filter(Boolean).length, host.toasts.pop()];
  };
  // One coin short of the price of 40: nothing changes but the message.
  expect(buy()).toEqual([39, 7, 1, 'Ouro insuficiente']);
  hero.gold = 150;
  // 150 less 40 is 110, and the potion goes to the belt, from 7 to 8.
  expect(buy()).toEqual([110, 8, 1, undefined]);
  // The belt is full.
  expect(buy()).toEqual([70, 8, 2, undefined]);
  // All 30 cells are taken and the belt is full, so the 70 gold must stay.
  hero.inv.splice(0, 30, ...fullBag());
  expect(buy()).toEqual([70, 8, 30, 'Mochila cheia!']);
});

test('magic things are sold by one click, rare ones by two, and none by a double click', () => {
  const shown = begin();
  const { find, hero, shell } = shown;
  const rare = (uid: string): RpgItem => weapon({ uid, rarity: 2 });
  hero.inv.splice(0, 4, weapon({ rarity: 1 }), rare('a'), rare('b'), makeConsumable('guizo', 2));
  openShop(shell, 'castorino', 'smith');
  const isThere = (): boolean[] => hero.inv.slice(0, 4).map(item => item !== null);

  // One click sells the magic thing. The double click on the second cell counts as one, which for
  // a rare thing only asks.
  find(cell(0)).click();
  doubleClick(shown, cell(1));
  find(cell(2)).click();
  find(cell(3)).click();
  expect(isThere()).toEqual([false, true, true, true]);
  // The second click on this cell sells it, though another cell was clicked in between.
  find(cell(2)).click();
  expect(isThere()).toEqual([false, true, false, true]);
});

test('what was sold by mistake comes back for what it brought', () => {
  const { find, hero, shell } = begin({ gold: 5 });
  const item = weapon({ rarity: 1 });
  hero.inv[2] = item;
  openShop(shell, 'broinha', 'food');
  find(cell(2)).click();
  expect(hero.gold).toBeGreaterThan(5);
  find(cell(0, 'stock')).click();
  // The gold is back at exactly 5, so selling and buying back wins and loses nothing. The thing
  // returns to the first free cell, 1, not to 2 where it lay.
  expect([hero.gold, hero.inv[1], shell.shop.stock]).toEqual([5, item, []]);
});

test('what is put on changes places with what was worn, by a double click, too', () => {
  const shown = begin();
  const { find, hero, shell } = shown;
  // Both are held from the start, because the click swaps them in the hero.
  const [old, better] = [hero.equip.arma, weapon()];
  hero.inv[5] = better;
  shell.invOpen = true;
  shell.refresh();
  expect(find(cell(5)).className).toContain('better');
  // If the second half counted, it would put the old weapon on again, and the check below would
  // find nothing changed.
  doubleClick(shown, cell(5));
  expect([hero.equip.arma, hero.inv[5]]).toEqual([better, old]);
  expect(shell.game.stats.dmg).toEqual(better.dmg);
  // With no free cell, what is worn can't be taken off and must not get lost.
  hero.inv.splice(0, 30, ...fullBag());
  find('[data-cell="worn arma"]').click();
  expect(hero.equip.arma).toBe(better);
});

// One fails by class, the other by level; each gives its own reason.
test.each([
  ['Sua classe não usa este item', { ...makeBaseItem('estilingue') }],
  ['Precisa do nível 7', makeUniqueItem('chinelao', 7)],
])('refuses what the hero can’t wear: %s', (reason, item) => {
  const { find, hero, host, shell } = begin();
  hero.inv[5] = item;
  shell.invOpen = true;
  shell.refresh();
  find(cell(5)).click();
  // The thing stays in its cell, and exactly one message was given.
  expect([hero.inv[5], host.toasts]).toEqual([item, [reason]]);
});

test('a finger first reads what a thing is, measured against what is worn, and then chooses', () => {
  const { find, hero, host, shell } = begin();
  host.device = 'touch';
  // The worn weapon has a line that the new one lacks; it must not turn up among the marked lines
  // below.
  hero.equip.arma = weapon({ stats: { crit: 0.1 } });
  hero.inv[5] = weapon({ dmg: [1, 2], stats: { hp: 20 } });
  shell.invOpen = true;
  shell.refresh();
  const tap = { pointerType: 'touch', detail: 1, bubbles: true };
  // A finger that rests on a cell sends this event as well. It must not drop the thing, as the
  // right mouse button would.
  find(cell(5)).dispatchEvent(new PointerEvent('contextmenu', tap));
  find(cell(5)).dispatchEvent(new PointerEvent('click', tap));
  // The last class of each line tells whether it is marked as better or worse.
  const lines = [...shell.tip.querySelectorAll('.better, .worse')].map(el => [
    el.className.split(' ').pop(),
    el.textContent,
  ]);
  expect(lines).toEqual([
    // In all, then line by line; nothing on what is worn.
    ['better', 'Vida +20'],
    ['worse', 'Dano −50%'],
    ['worse', 'Dano: 1–2'],
    ['better', '+20 de vida'],
  ]);
  // Opening the list has changed nothing yet; only the button does.
  expect(hero.inv[5]).not.toBeNull();
  find(/Equipar/).click();
  expect(hero.equip.arma.dmg).toEqual([1, 2]);
  expect(shell.tip.className).toContain('hidden');
});

test('the main button never gives a thing away', () => {
  const { find, hero, host, shell } = begin();
  host.device = 'touch';
  // One that can be worn, one that can be used, and one that this class can't wear.
  hero.inv.splice(0, 3, weapon(), makeConsumable('queijo', 2), makeBaseItem('estilingue'));
  const mainOf = (n: number): string | undefined => {
    find(cell(n)).dispatchEvent(new PointerEvent('click', { pointerType: 'touch', detail: 1, bubbles: true }));
    return shell.tip.querySelector('.primary')?.textContent;
  };
  shell.invOpen = true;
  shell.refresh();
  // For the third, the first button is the one that throws it away, so none is marked as main.
  expect([0, 1, 2].map(mainOf)).toEqual(['Equipar', 'Usar', undefined]);
  openShop(shell, 'castorino', 'smith');
  // In a shop its first button sells, which is a loss as well.
  expect([0, 1, 2].map(mainOf)).toEqual(['Equipar', 'Usar', undefined]);
  // The list of the third thing is still open from the line above, so this is a sell button that
  // stands first.
  expect(find(/Vender/).className).not.toContain('primary');
});

test('a pad finds its way to a thing, and to what can be done with it', () => {
  const { find, hero, host, shell } = begin();
  host.device = 'pad';
  hero.inv[1] = weapon();
  shell.invOpen = true;
  shell.refresh();
  // One action at a time: the earlier one is cleared, or it would count as pressed again. True
  // means that the windows took it.
  const hit = (...actions: string[]): void => {
    for (const action of actions) {
      host.hits.clear();
      host.hits.add(action);
      expect(steerWindows(shell)).toBe(true);
    }
  };
  find(cell(0)).focus();
  hit('right');
  expect(document.activeElement).toBe(find(cell(1)));
  hit('confirm');
  // Without touch, the list puts the focus on its first button by itself.
  expect(document.activeElement).toBe(find(/Equipar/));
  hit('confirm');
  expect(hero.equip.arma?.ilvl).toBe(5);
  // Putting it on has written the bag anew, so the focus has to be brought to the new element of
  // the same cell.
  expect(document.activeElement).toBe(find(cell(1)));
});

test('arrow keys lead through the windows, and a key that is held presses nothing more', async () => {
  const { find, hero, shell } = begin();
  hero.inv[1] = weapon();
  shell.invOpen = true;
  shell.refresh();
  const walk = vi.fn();
  // Stands for whatever else in the page hears keys. It is added after the windows' own listener,
  // which has to stop the arrow before it gets here.
  window.addEventListener('keydown', walk);
  find(cell(0)).focus();
  await userEvent.keyboard('{ArrowRight}');
  expect([document.activeElement, walk.mock.calls]).toEqual([find(cell(1)), []]);
  // Enter outside a talk isn't held back, so the listener goes before it.
  window.removeEventListener('keydown', walk);
  await userEvent.keyboard('{Enter}');
  expect(document.activeElement).toBe(find(/Equipar/));
  // Down and up again must end on the button where it began, or Enter would do something else.
  await userEvent.keyboard('{ArrowDown}{ArrowUp}{Enter}');
  expect(hero.equip.arma?.ilvl).toBe(5);
});

test('points are spent one by one, or all at once', () => {
  const { find, hero, shell } = begin({ statPts: 5 });
  shell.left = 'char';
  shell.refresh();
  const before = shell.game.stats.vit;
  find('[data-up=vit]').click();
  expect([hero.statPts, shell.game.stats.vit]).toEqual([4, before + 1]);
  // With shift, all 4 points that are left go into one value.
  find('[data-up=for]').dispatchEvent(new MouseEvent('click', { shiftKey: true }));
  expect([hero.statPts, hero.add.for]).toEqual([0, 4]);
  // With no points left the buttons are gone, and find throws for what isn't there.
  expect(() => find('[data-up=for]')).toThrow();
});

test('skills are learnt, the first one for the right button, and change places on the keys', () => {
  const { find, hero, shell } = begin({ level: 3, skillPts: 2 });
  shell.left = 'skills';
  shell.refresh();
  // At level 3 this skill can't be learnt yet, so it has no button.
  expect(() => find('[data-learn=grito]')).toThrow();
  find('[data-learn=investida]').click();
  find('[data-learn=redemoinho]').click();
  // The first skill was there from the start. Of the two learnt now, the earlier one takes the
  // right button and the later one doesn't replace it.
  expect([hero.skillPts, hero.ranks, hero.rmb]).toEqual([0, { espadada: 1, investida: 1, redemoinho: 1 }, 'investida']);
  // The number counts from 0, so 2 is the third place on the bar.
  find('[data-key="2 redemoinho"]').click();
  expect(hero.bar).toEqual(['grito', 'investida', 'redemoinho', 'martelo']);
});

/**
 * Opens the talk directly with a bare unit; nobody has to walk up to anyone.
 */
function talkTo({ shell }: TestShell, id: string): void {
  const npc = new RpgUnit('npc', 2, { sheet: id, h: 1.5 });
  openDialog(shell, Object.assign(npc, { npc: id, name: id }));
}

test('a talk leads from the offer to the thanks, by mouse and by keys', async () => {
  const shown = begin();
  const { find, hero, host, shell } = shown;
  talkTo(shown, 'rainha');
  // A function, since each answer writes the talk anew.
  const said = (): string => shell.leftEl.querySelector('.rpg-talk')?.textContent ?? '';
  const press = vi.fn();
  window.addEventListener('keydown', press);
  find(/Uma arma que preste/).click();
  expect(said()).toContain('Levaram o Grande Queijo');
  // The second answer turns the offer down, and no quest may be noted.
  await userEvent.keyboard('2');
  expect(hero.quests).toEqual({});
  // Asks for the same offer again by its number; Enter then gives the marked answer, which
  // accepts.
  await userEvent.keyboard('1');
  await userEvent.keyboard('{Enter}');
  expect(hero.quests.ferreiro?.s).toBe('active');
  // The hero would have cast his skills.
  expect(press).not.toHaveBeenCalled();
  window.removeEventListener('keydown', press);

  find(/Uma arma que preste/).click();
  expect(said()).toContain('Siga o cheiro');
  find(/Voltar/).click();
  // Set by hand instead of playing the quest through; the thanks come from someone other than who
  // gave it.
  hero.quests.ferreiro = { s: 'ready', n: 1 };
  talkTo(shown, 'castorino');
  find(/Uma arma que preste/).click();
  expect([said().includes('Abra a mochila'), hero.quests.ferreiro?.s]).toEqual([true, 'done']);
  expect(host.hooks.sfx).toHaveBeenCalledWith('rpg_page', expect.anything(), 'ui_move');
});

test('who has sold what he was to bring isn’t thanked for it', () => {
  // The quest still says ready, but the bag is emptied of its first thing below. The talk must go
  // by what he has, not by that state alone.
  const shown = begin({ quests: { banquinhos: { s: 'ready', n: 0 } } });
  shown.hero.inv[0] = null;
  talkTo(shown, 'broinha');
  shown.find(/Quem deixou isso aqui/).click();
  expect(shown.shell.leftEl.textContent).toContain('Banquinho não corre');
});
