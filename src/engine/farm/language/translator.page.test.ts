/*
 * Runs translateFarmPage() over a small page and then changes that page. Cerca and Muro translate
 * into each other, so a text translated twice would show by falling back to its first word.
 */
import { expect, test } from 'vitest';
import { loadFarmLanguage, translateFarmPage } from './translator';

test('the page is translated once, whatever is written, added, or moved about on it', async () => {
  loadFarmLanguage({ Cerca: 'Muro', Muro: 'Cerca', 'Sair?': '¿Salir?' });
  const asked: string[] = [];
  // push() returns the new length, so this confirm notes the question and answers true.
  window.confirm = text => asked.push(text ?? '') > 0;
  const root = document.createElement('div');
  root.innerHTML = '<b title="Muro">Cerca</b><input placeholder="Cerca"><style>Muro</style>';
  document.body.append(root);
  translateFarmPage(root);
  const [word, input] = root.children as unknown as [HTMLElement, HTMLInputElement];
  const read = (): string[] => [
    word.textContent ?? '',
    word.title,
    input.placeholder,
    root.lastChild?.textContent ?? '',
  ];
  expect(read()).toEqual(['Muro', 'Cerca', 'Muro', 'Muro']);

  root.prepend(word, input);
  // Changes must be taken up within one microtask, and a mere move must translate nothing again.
  await Promise.resolve();
  expect(read()).toEqual(['Muro', 'Cerca', 'Muro', 'Muro']);

  word.textContent = 'Muro';
  await Promise.resolve();
  expect(read()).toEqual(['Cerca', 'Cerca', 'Muro', 'Muro']);

  if (word.firstChild) word.firstChild.nodeValue = 'Sair?';
  await Promise.resolve();
  expect(word.textContent).toBe('¿Salir?');

  expect(confirm('Sair?')).toBe(true);
  expect(asked).toEqual(['¿Salir?']);
});
