/*
 * Checks when an offer counts as owned and which reason locks it. Each row goes as a raw record
 * through `readOffer` into `shopCard`, so the defaults of the one are tested with the rules of the
 * other.
 */
import { expect, test } from 'vitest';
import { setLanguage } from '../../base/language';
import { type Customer, readOffer, shopCard } from './shopRules';

setLanguage('pt');

test.each<
  [what: string, offer: Record<string, string | number>, has: Partial<Customer>, owned: boolean, locked?: string]
>([
  ['a sword before the one below it', { id: 'espada', level: 2 }, {}, false, 'compre a anterior'],
  ['the next sword', { id: 'espada', level: 2 }, { weaponLevel: 1 }, false],
  ['a sword below the player’s', { id: 'espada', level: 1 }, { weaponLevel: 2 }, true],
  ['a power that stands on another', { id: 'tiro', needs: 'mochila', stars: 3 }, {}, false, 'precisa de outro poder'],
  ['one that asks for more stars', { id: 'forca', stars: 12 }, { stars: 10 }, false, '12 estrelas'],
  ['one that asks for as many', { id: 'forca', stars: 12 }, { stars: 12 }, false],
  ['what is owned once', { id: 'broa' }, { count: () => 1 }, true],
  ['what may be owned again', { id: 'vida', max: 3 }, { count: () => 2 }, false],
])('%s', (_, offer, has, owned, locked) => {
  // The row overrides a customer who has nothing. `nameOf` is left out, so the lock text ends
  // without the name of the needed power.
  const [read] = readOffer(offer);
  const customer = { count: () => 0, weaponLevel: 0, stars: 0, ...has };
  expect(read && shopCard(read, customer)).toMatchObject({ owned, locked });
});
