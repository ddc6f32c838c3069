// Catalog rows of the dental-care scene.
import type { CatalogRow } from './entry';
import { boolField, colorField, numberField, selectField } from './fields';

/**
 * Describes two level-wide components as plain data: one without fields, whose record needs
 * nothing but its type, and the mouth with its settings. The field helpers turn each line into a
 * `FieldSpec`, taking the third argument as the default. Since a level stores only what differs
 * from the defaults, changing one here also changes every level that leaves that field out. Keys
 * and the first text of each option pair are what level files hold, so renaming one cuts off the
 * values already stored. The ranges bound an editor alone: a stored `missing` of 12 is not cut to
 * 8 here.
 */
export const dentalComponents: readonly CatalogRow[] = [
  {
    type: 'dentalEdu',
    label: 'Modo educacional (dentes)',
    icon: '🎓',
    scope: 'level',
    category: 'Regras',
    origin: 'Engine',
    fields: [],
  },
  {
    type: 'mouth3d',
    label: 'Boca 3D',
    icon: '👄',
    scope: 'level',
    category: 'Visual',
    origin: 'Engine',
    fields: [
      selectField('style', 'Visual', 'pbr', [
        ['toon', 'Estilizado (desenho)'],
        ['cartoon', 'Cartoon 3D (cores vivas, contorno)'],
        ['pbr', 'Detalhado (materiais físicos)'],
        ['real', 'Realista (saliva, relevo, reflexos)'],
      ]),
      boolField('startOpen', 'Começa de boca aberta', false),
      boolField('auto', 'Sortear sujeira (desligado = só a pintada no editor)', true),
      selectField('braces', 'Aparelho ortodôntico', 'none', [
        ['none', 'sem aparelho'],
        ['place', 'colocar (bráquetes fantasma: pinça)'],
        ['remove', 'tirar (alicate + polir a cola)'],
      ]),
      numberField('lingual', 'Sujeira atrás dos dentes (0-1, use o espelho)', 0, { min: 0, max: 1, step: 0.05 }),
      numberField('crooked', 'Dentes tortos (0-1)', 0, { min: 0, max: 1, step: 0.05 }),
      numberField('missing', 'Dentes que faltam (os vizinhos tombam)', 0, { min: 0, max: 8, step: 1 }),
      boolField('implants', 'Implante nos dentes que faltam (grupo encaixe)', false),
      numberField('extract', 'Dentes podres para extrair (grupo podre; depois gaze: sangue)', 0, {
        min: 0,
        max: 6,
        step: 1,
      }),
      numberField('seed', 'Sorteio da sujeira', 1, { min: 1, max: 9999, step: 1 }),
      numberField('plaque', 'Placa (0-1)', 0.7, { min: 0, max: 1, step: 0.05 }),
      numberField('tartar', 'Tártaro (0-1)', 0.6, { min: 0, max: 1, step: 0.05 }),
      numberField('stain', 'Manchas de café (0-1)', 0.6, { min: 0, max: 1, step: 0.05 }),
      numberField('caries', 'Cáries (quantas)', 4, { min: 0, max: 20, step: 1 }),
      numberField('saburra', 'Saburra na língua (0-1)', 0.7, { min: 0, max: 1, step: 0.05 }),
      numberField('food', 'Restos de comida (quantos)', 5, { min: 0, max: 30, step: 1 }),
      colorField('enamel', 'Cor do esmalte', '#f3ecdc'),
      colorField('skin', 'Cor da pele', '#e3ad8e'),
    ],
  },
];
