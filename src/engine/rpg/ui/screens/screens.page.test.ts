/*
 * Plays through the covering screens in a real browser page: making, choosing and deleting heroes,
 * reading stories, dying, and going on after the ending. Each test opens a shell with `begin`,
 * calls the screen's opener, and presses buttons found by their Portuguese text or a selector.
 * Results are read from the hero, the page and storage. Stored heroes must be in place before
 * `openSelect`, which reads them once as it opens.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { loadHeroes, newHero, type RpgHero, saveHero } from '../../data/heroes';
import { loadRpgStored, saveRpgStored } from '../../data/storage';
import { openTestShell, type TestShell } from '../windows/testShell';
import { openSelect } from './heroes';
import { openDeath, openNightmare, openStory } from './story';

// Vitest lifts this call above the imports, so the factory has to import its helper itself.
vi.mock('../../data/design', async whole => (await import('../../data/testDesign')).withDesign(whole));

let open: TestShell | undefined;

// Shell and storage outlive a test otherwise, and its heroes would turn up in the next one's list.
afterEach(() => {
  open?.close();
  localStorage.clear();
});

function begin(fields: Partial<RpgHero> = {}): TestShell {
  open = openTestShell(fields);
  return open;
}

const heroesKey = 'rpg.heroes';

/**
 * The name serves as id too. `last` is written into the stored list after saving, so that the test
 * alone decides the order.
 */
function keep(name: string, last: number, fields: Partial<RpgHero> = {}): void {
  const hero = Object.assign(newHero(name, 'cavaleiro'), { id: name, ...fields });
  saveHero(hero);
  saveRpgStored(
    heroesKey,
    loadRpgStored<RpgHero[]>(heroesKey, []).map(one => (one.id === name ? { ...one, last } : one)),
  );
}

test('a hero is made by Enter, with the name and the class that were chosen', async () => {
  // An object where a list belongs counts as no heroes: the form with the name field opens.
  saveRpgStored(heroesKey, { broken: true });
  const { find, host, shell } = begin();
  openSelect(shell);
  find(/Menu inicial/).click();
  expect(host.hooks.toMenu).toHaveBeenCalled();

  // Fifteen characters, just within the field's limit of 16. The outer blanks must go, and the
  // tags must stay as plain text.
  await userEvent.fill(find('input'), '  Rei <b>Q</b> ');
  // Choosing a class replaces the input, so it is looked up again before Enter, and the name must
  // have survived.
  find('[data-class=arqueira]').click();
  find('input').focus();
  await userEvent.keyboard('{Enter}');
  expect(shell.game.hero).toMatchObject({ cls: 'arqueira', name: 'Rei <b>Q</b>' });
  expect(shell.screen.textContent).toBe('');
});

test('one without a name is called after the cheese', () => {
  const { find, shell } = begin();
  openSelect(shell);
  Object.assign(find('input'), { value: '   ' });
  find(/Criar/).click();
  expect(shell.game.hero?.name).toBe('Queijinho');
});

test('the last one played comes first, and whoever the game doesn’t know stays away', () => {
  keep('Tico', 1);
  keep('"Pipoca"', 3);
  // With 9 this one would come first if its class were known. At the end it must still be in
  // storage.
  keep('Mago', 9, { cls: 'mago' });
  keep('Farelo', 2);
  const { find, shell } = begin();
  openSelect(shell);
  const names = (): (string | null)[] => [...shell.screen.querySelectorAll('[data-hero] b')].map(el => el.textContent);
  expect(names()).toEqual(['"Pipoca"', 'Farelo', 'Tico']);
  find(/Farelo/).click();
  find(/Apagar/).click();
  // Another one was chosen meanwhile.
  find(/Tico/).click();
  // This press is the first for Tico, so it only arms the button and all three remain.
  find(/Apagar/).click();
  expect(names()).toHaveLength(3);
  find(/Clique de novo/).click();
  expect(names()).toEqual(['"Pipoca"', 'Farelo']);
  expect(JSON.stringify(loadRpgStored(heroesKey, []))).toContain('mago');
  // The event is sent to an element inside the screen and has to bubble, as the handler sits on
  // the screen itself.
  find(/Farelo/).dispatchEvent(new MouseEvent('dblclick', { bubbles: true }));
  expect(shell.game.hero?.name).toBe('Farelo');
});

test.each([
  ['read', /Continuar|Começar/, 3],
  ['skipped', /Pular/, 1],
])('a story is %s to its end, once', (_, button, presses) => {
  const { find, shell } = begin();
  const done = vi.fn();
  const pages = ['Um', 'Dois', 'Três'].map(title => ({ title, text: 'Era uma vez.' }));
  openStory(shell, pages, done);
  for (let press = 0; press < presses; press++) {
    // Checked before each press, so an end that comes too early fails as well.
    expect(done).not.toHaveBeenCalled();
    find(button).click();
  }
  expect(done).toHaveBeenCalledOnce();
  openStory(shell, pages.slice(0, 1), done);
  // A single page is also the last one and has nothing to skip; `find` throws when nothing
  // matches.
  expect(() => find(/Pular/)).toThrow();
});

test('who falls sees what it costs, and pays just that', () => {
  const { find, hero, host, shell } = begin({ gold: 127 });
  shell.left = 'char';
  shell.game.phase = 'dead';
  openDeath(shell);
  expect(shell.leftEl.className).toContain('hidden');
  find(/Renascer na vila \(−12 🪙\)/).click();
  // 127 − 12 = 115: the hero pays the amount that the button named.
  expect([hero.gold, shell.game.phase]).toEqual([115, 'play']);

  hero.gold = 9;
  shell.game.phase = 'dead';
  openDeath(shell);
  // The share of 9 rounds down to 0, and then the button names no price.
  expect(find(/Renascer/).textContent).toBe('Renascer na vila');
  find(/Salvar e sair/).click();
  expect(host.hooks.toMenu).toHaveBeenCalledOnce();
  expect(shell.game.phase).toBe('play');
});

test('after the ending one goes on here, or in the next difficulty, while there is one', () => {
  const { find, hero, shell } = begin({ endingDue: true });
  openNightmare(shell);
  find(/Continuar explorando/).click();
  // The stored hero is looked at too, since the flag has to be gone after loading as well.
  expect([hero.endingDue, loadHeroes()[0]?.endingDue]).toEqual([false, false]);
  openNightmare(shell);
  find(/Começar Lua Cheia/).click();
  expect(hero.diff).toBe(1);
  hero.diff = 2;
  openNightmare(shell);
  // At 2 no further difficulty follows, so staying is the only button.
  expect(shell.screen.querySelectorAll('button')).toHaveLength(1);
});
