// How names that players have written are shown: as one short line of text.
import { textHash } from '../../base/textHash';
import { asIs, translateText } from '../language/translator';

/** More would leave every box. */
const longest = 40;
/** Nobody reads on in a text that is longer. */
const looked = 400;

/** Signs that begin markup, break the line, or turn the text after them around. */
const unwanted = /[<\p{Cc}\u2028\u2029\u200e\u200f\u202a-\u202e\u2066-\u2069]+/gu;

/** What the game itself calls a farm while its player hasn't named it. */
const givenName = /^(|Minha fazenda|Fazenda deste navegador|Lunavi's farm|(?<player>.+) · fazenda)$/;

/** What the neighbours call the farms that nobody has named. */
const callNames = [
  'Fazenda do Ipê',
  'Fazenda do Sabiá',
  'Fazenda da Figueira',
  'Fazenda do Beija-flor',
  'Fazenda das Borboletas',
  'Fazenda da Lua Cheia',
  'Fazenda do Sol Nascente',
  'Fazenda do Riacho',
  'Fazenda da Colina Verde',
  'Fazenda das Três Palmeiras',
  'Fazenda do Girassol',
  'Fazenda da Jabuticaba',
  'Fazenda do Tucano',
  'Fazenda da Capivara',
  'Fazenda do Arco-íris',
  'Fazenda do Vento Norte',
  'Fazenda das Estrelas',
  'Fazenda do Lago Azul',
  'Fazenda da Mangueira',
  'Fazenda do Vaga-lume',
  'Fazenda da Coruja',
  'Fazenda do Trevo',
  'Fazenda da Pedra Branca',
  'Fazenda do Pinhal',
];
/** Its flag: so hardly two of a list are called the same. */
const flags = [...'🌻🌷🌵🍄🍀🌈🐝🐞🐢🐓🐇🐌🍓🍒🍋🍉🍎🍇🌽🍪⭐🔔🎈🎀'];

export function isGivenName(name: string): boolean {
  return givenName.test(name);
}

/** The name of one farm among others. */
export function neighbourName(id: string, name: unknown): string {
  return nameText(name, callName(id));
}

/** Always the same for the same farm. */
function callName(id: string): string {
  const [name, flag] = textHash(id);
  return `${callNames[name % callNames.length]} ${flags[flag % flags.length]}`;
}

/**
 * The name for a text or an element that shows it: what a player has written is not translated. `unnamed` stands for a farm
 * that nobody has named.
 */
export function nameText(name: unknown, unnamed = 'Fazenda'): string {
  const shown = shownName(name);
  const given = givenName.exec(shown);
  if (!given) return asIs(shown);
  const player = given.groups?.player;
  return player ? asIs(`${player} · ${translateText('fazenda')}`) : unnamed;
}

/** The name as it can be kept; `fallback` where it says nothing. */
export function shownName(name: unknown, fallback = ''): string {
  if (typeof name !== 'string') return fallback;
  const letters = [...name.slice(0, looked).replace(unwanted, '').replace(/\s+/g, ' ').trim()];
  if (letters.length <= longest) return letters.join('') || fallback;
  return `${letters
    .slice(0, longest - 1)
    .join('')
    .trimEnd()}…`;
}
