/*
 * Holds translateText() to a small table: which parts of a text are looked up, which stay, and how
 * patterns take their values. The loaded table outlives a single test, so the order counts: the
 * first test needs the translator without one, and beforeAll() inside the group loads it only
 * after that test.
 */
import { beforeAll, describe, expect, test } from 'vitest';
import { asIs, loadFarmLanguage, translateText } from './translator';

/**
 * "Construa o Poço na Casa" fits both patterns that begin with Construa; the longer one must win,
 * or {0} would swallow "Poço na Casa".
 */
const table = {
  Poço: 'Well',
  Casa: 'House',
  Malhada: 'Spotted',
  Visitar: 'Visit',
  vagas: 'beds',
  'já descansou': 'has rested',
  'Sem água!': 'No water!',
  'Construa o {0}': 'Build the {0}',
  'Construa o {0} na {1}': 'In the {1}, build the {0}',
  'Mais uma vaca {0} perdida': 'Another lost {0} cow',
  '{0} foi para {1}': '{0} went to {1}',
  '(você tem {0})': '(you have {0})',
  'Sem tradução': '',
};

test('before a language is loaded every text stays', () => {
  expect(translateText('Poço') + asIs('Ana')).toBe('PoçoAna');
});

describe('with a table', () => {
  beforeAll(() => loadFarmLanguage(table));

  // In the last row $& and $1 would mean something to String.replace(), and {1} to a pattern; as
  // values they must come out unchanged.
  test.each([
    ['signs around a text', '🪣 Poço… 🪙', '🪣 Well… 🪙'],
    ['blanks around it', ' Poço ', ' Well '],
    ['digits and signs alone', '🪙 1.234 + 5', '🪙 1.234 + 5'],
    ['a number beside a word', '6 vagas 3', '6 beds 3'],
    ['an empty translation', 'Sem tradução', 'Sem tradução'],
    ['pieces, of which one is unknown', '😴 Casa · quem sabe · já descansou', '😴 House · quem sabe · has rested'],
    ['sentences one after the other', '💧 Sem água! Construa o Poço', '💧 No water! Build the Well'],
    ['a list', 'Poço, Casa', 'Well, House'],
    ['a value that is a text too', '🔨 Construa o Poço 🪣', '🔨 Build the Well 🪣'],
    ['values in another order, by the most telling pattern', 'Construa o Poço na Casa', 'In the House, build the Well'],
    ['values that are only signs', '🐔🐔🐔 foi para 🪣🪣', '🐔🐔🐔 went to 🪣🪣'],
    ['a name in small letters', 'Mais uma vaca malhada perdida', 'Another lost spotted cow'],
    ['brackets', '(você tem 3)', '(you have 3)'],
    ['blanks that hold an amount together', '🪣 Construa o Poço 30\u00a0🪙', '🪣 Build the Well 30\u00a0🪙'],
    ['values that look like placeholders', '{1} foi para $& $1', '{1} went to $& $1'],
  ])('%s', (_, text, translation) => {
    expect(translateText(text)).toBe(translation);
  });

  test('names that players have given stay as they are, wherever they stand', () => {
    // Both names are made of words from the table, so any look-up inside them would show.
    const [farm, guest] = [asIs('Casa · Poço'), asIs('Visitar')];
    expect(translateText(`${guest} foi para ${farm}`)).toBe(`${guest} went to ${farm}`);
    expect(translateText(farm)).toBe(farm);
  });

  test('more texts than are remembered are translated all the same', () => {
    const texts = Array.from({ length: 13_000 }, (_, number) => translateText(`Construa o ${number}`));
    // Keeps the wrong ones, so that a failure lists them.
    expect(texts.filter((text, number) => text !== `Build the ${number}`)).toEqual([]);
  });
});
