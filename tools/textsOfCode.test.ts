// biome-ignore-all lint/suspicious/noTemplateCurlyInString: the texts are code.
import { expect, test } from 'vitest';
import { textsOf } from './textsOfCode';

/** What a piece of the farm's code can show. */
const cases: [what: string, code: string, texts: string[]][] = [
  ['markup', '`<b id="x" title="fechar">Casa · 🪣 Poço</b> de <i>${n}</i>`', ['fechar', 'Casa', 'Poço', 'de']],
  ['values, but for signs at the ends', '`${icon} ${name} custa ${price} 🪙`', ['{0} custa {1}']],
  ['choices within a text', "`Hoje ${late ? 'não' : 'sim'} abre`", ['Hoje não abre', 'Hoje sim abre']],
  [
    'words that go with a name or a number',
    "`${name} ${agree('pronto', name)}: ${n} ${forCount(n, 'vaga', 'vagas')}`",
    ['o', 'a', 'os', 'as'].flatMap(end => [`{0} pront${end}: {1} vaga`, `{0} pront${end}: {1} vagas`]),
  ],
  [
    'what functions and constants put in',
    "const open = 'já abriu'; const when = () => late ? 'hoje' : 'logo'; tell(`Ela ${open}, ${when()}`)",
    ['Ela já abriu, hoje', 'Ela já abriu, logo'],
  ],
  [
    'what calls that make markup are given',
    "const row = (id, text) => `<p id=${id}>${text}</p>`; show(`<b>Bichos</b>${row('cow', 'Uma vaca')}`)",
    ['Bichos', 'Uma vaca'],
  ],
  [
    'no keys, classes, colours or addresses',
    "if (key === 'Casa') element('Poço').className = 'on'; paint('#ffaa00'); go(`farm=${id}`); const a = ['milho']; shade = 'mix(a, b)'; load('@game/a b.png')",
    [],
  ],
];

// The first entry of a case only fills the `%s` of the title. The code is parsed and never run, so
// it may call functions that exist nowhere, such as `show` or `tell`.
test.each(cases)('lists %s', (_, code, texts) => {
  // Compares the order too: the forms come by ending, `o`, `a`, `os`, `as`, and within each the
  // single one before the several, hence "vaga" before "vagas". A text found twice is listed once,
  // and an empty list demands that nothing at all is found.
  expect(textsOf(code)).toEqual(texts);
});
