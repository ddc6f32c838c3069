// Catalog rows of the components that an entity holds.
import type { CatalogRow } from './entry';
import { numberField, textField } from './fields';

/**
 * Describes the components that an entity can carry, each row giving an editor its inputs and the
 * game its defaults. A `collect` record that stores nothing but its type therefore counts as one
 * item and one point, with no time, mana or life. Fields without a `min`, such as `score`, `time`,
 * `hp` and `speed`, let an editor enter negative numbers, whereas `damage` stays between 1 and 99
 * there. Rows with empty `fields` work by their type alone.
 */
export const objectComponents: readonly CatalogRow[] = [
  {
    type: 'hurt',
    label: 'Machuca ao tocar',
    icon: '⚠',
    scope: 'entity',
    category: 'Objeto',
    origin: 'Engine',
    fields: [numberField('damage', 'Dano (corações)', 1, { min: 1, max: 99, step: 1 })],
  },
  {
    type: 'collect',
    label: 'Coletável',
    icon: '💎',
    scope: 'entity',
    category: 'Objeto',
    origin: 'Engine',
    fields: [
      textField('item', 'Item (id, aba Regras)', ''),
      numberField('itemN', 'Quantos do item', 1, { min: 1, step: 1 }),
      numberField('score', 'Pontos', 1, { step: 1 }),
      numberField('time', 'Tempo (s)', 0, { step: 0.5 }),
      numberField('mana', 'Mana', 0, { step: 1 }),
      numberField('hp', 'Vida', 0, { step: 1 }),
      numberField('respawn', 'Reaparece após (s, 0 = nunca)', 0, { min: 0, step: 0.5 }),
    ],
  },
  {
    type: 'win',
    label: 'Termina a fase',
    icon: '🏁',
    scope: 'entity',
    category: 'Objeto',
    origin: 'Engine',
    fields: [],
  },
  {
    type: 'spin',
    label: 'Gira / flutua',
    icon: '🌀',
    scope: 'entity',
    category: 'Objeto',
    origin: 'Engine',
    fields: [
      numberField('speed', 'Giro (voltas/s)', 0.3, { step: 0.05 }),
      numberField('bob', 'Balanço (blocos)', 0.1, { min: 0, step: 0.02 }),
    ],
  },
  {
    type: 'message',
    label: 'Mensagem',
    icon: '💬',
    scope: 'entity',
    category: 'Objeto',
    origin: 'Engine',
    fields: [textField('text', 'Texto', 'Olá!')],
  },
];
