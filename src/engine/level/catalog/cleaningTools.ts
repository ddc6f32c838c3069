// The eight tool slots of the cleaning component.
import type { FieldOption, FieldSpec } from './fields';
import { boolField, colorField, numberField, selectField, textField } from './fields';

/**
 * Typing the table of modes with this union rejects a misspelled mode, but not one left out of the
 * table.
 */
export type ToolMode = 'clean' | 'fill' | 'paint' | 'mirror' | 'suction';

/**
 * Each pair is the stored value and its label. A slot's model is passed as a plain string, so the
 * compiler does not notice one that is absent here.
 */
export const dentalToolModels: readonly FieldOption[] = [
  ['brush', 'Escova'],
  ['scraper', 'Raspador / sonda'],
  ['drill', 'Broca'],
  ['sponge', 'Esponja'],
  ['spray', 'Jato de água'],
  ['filler', 'Espátula de resina'],
  ['polisher', 'Polidor (taça de borracha)'],
  ['tweezers', 'Pinça (colar bráquete)'],
  ['pliers', 'Alicate ortodôntico'],
  ['mirror', 'Espelho clínico'],
  ['forceps', 'Boticão (extração)'],
  ['gauze', 'Gaze'],
  ['implant', 'Implante'],
  ['suction', 'Sugador'],
];

export const toolModes: readonly (readonly [mode: ToolMode, label: string])[] = [
  ['clean', 'limpa (tira os blocos)'],
  ['fill', 'preenche (restaura o que foi limpo)'],
  ['paint', 'repinta (troca a imagem: polir, pintar)'],
  ['mirror', 'espelho (mostra o lado de dentro numa janela)'],
  ['suction', 'sugador (puxa a água/sangue da boca)'],
];

/** The eight fields of tool slot n. */
export function toolSlotFields(
  n: number,
  name: string,
  model: string,
  groups: string,
  seconds: number,
  hurts: boolean,
  color: string,
  mode: ToolMode = 'clean',
  skin: string = '',
): FieldSpec[] {
  // The number becomes part of every stored key: slot 4 gives `tool4Name`, `tool4Mode` and so on.
  // Renumbering a slot would leave saved values under the old keys while the new keys take
  // defaults.
  const key = `tool${n}`;
  const label = `Ferramenta ${n}: `;
  // The arguments serve only as defaults, and a level's record can replace each of them. One text
  // holds all the groups of a tool, parted by commas.
  return [
    textField(`${key}Name`, `${label}nome`, name),
    selectField(`${key}Model`, `${label}modelo`, model, dentalToolModels),
    selectField(`${key}Mode`, `${label}o que faz`, mode, toolModes),
    textField(`${key}Group`, `${label}grupos (vírgula)`, groups),
    numberField(`${key}Time`, `${label}segundos por bloco`, seconds, { min: 0.02, max: 10, step: 0.01 }),
    boolField(`${key}Hurts`, `${label}machuca bloco sensível`, hurts),
    colorField(`${key}Color`, `${label}cor das partículas`, color),
    textField(`${key}Skin`, `${label}imagem que o bloco ganha`, skin, {
      help: 'Usada por quem preenche ou repinta.',
    }),
  ];
}

/**
 * Eight calls of eight fields give 64 keys. Slots 3 and 4 share the group `carie`: the drill
 * clears its blocks and the resin fills them again with `tooth_resin`. Slots 1, 2, 3, 5 and 8 pass
 * no mode and so clean, and only 2 and 3 start with the hurting flag on.
 */
export const toolFields: readonly FieldSpec[] = [
  ...toolSlotFields(1, 'Escova', 'brush', 'placa', 0.35, false, '#e8d27a'),
  ...toolSlotFields(2, 'Raspador', 'scraper', 'tartaro', 0.8, true, '#c9b27a'),
  ...toolSlotFields(3, 'Broca', 'drill', 'carie', 1.1, true, '#4a3424'),
  ...toolSlotFields(4, 'Resina', 'filler', 'carie', 0.9, false, '#9fe8ff', 'fill', 'tooth_resin'),
  ...toolSlotFields(5, 'Jato d’água', 'spray', 'comida', 0.3, false, '#ffffff'),
  ...toolSlotFields(6, 'Polidor', 'polisher', 'mancha', 0.6, false, '#b07a3a', 'paint', 'tooth_enamel'),
  ...toolSlotFields(7, 'Espelho', 'mirror', '', 1, false, '#bfe8ff', 'mirror'),
  ...toolSlotFields(8, 'Pinça', 'tweezers', 'encaixe', 0.6, false, '#5fd4ff'),
];
