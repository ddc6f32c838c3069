// The game's texts and their translations.
import type { TextRow } from '../../base/language';

// biome-ignore format: one text a line
export const checkersTexts: readonly TextRow[] = [
  ['Damas', 'Checkers', 'Damas', 'Dames', '西洋跳棋'],
  ['Regra brasileira: captura obrigatória pela maioria, dama voadora, a pedra captura para trás.', 'Brazilian rules: you must capture as many as you can, kings fly, and men capture backwards too.', 'Regla brasileña: captura obligatoria por mayoría, dama voladora, y el peón también captura hacia atrás.', 'Règles brésiliennes\u00a0: prise majoritaire obligatoire, dame volante, et le pion prend aussi en arrière.', '巴西规则：必须吃子且吃得最多，王棋可远走，兵也能向后吃子。'],
  ['Captura obrigatória', 'Must capture', 'Captura obligatoria', 'Prise obligatoire', '必须吃子'],
  ['Sim (oficial)', 'Yes (official)', 'Sí (oficial)', 'Oui (officiel)', '是（正式规则）'],
  ['Não (livre)', 'No (free)', 'No (libre)', 'Non (libre)', '否（自由）'],
  ['Captura obrigatória!', 'You must capture!', '¡Captura obligatoria!', 'Prise obligatoire\u00a0!', '必须吃子！'],
  ['Dama!', 'King!', '¡Dama!', 'Dame\u00a0!', '升王！'],
  ['{n} de uma vez!', '{n} at once!', '¡{n} de una vez!', "{n} d'un coup\u00a0!", '一次吃掉{n}个！'],
  ['20 lances só com damas, sem captura', '20 moves with kings only, without a capture', '20 jugadas solo con damas, sin captura', '20 coups de dames seules, sans prise', '连续20步只走王棋且未吃子'],
  ['o adversário ficou sem lances', 'the opponent has no moves left', 'el rival se quedó sin jugadas', "l'adversaire n'a plus de coups", '对手无棋可走'],
  ['Peças restantes', 'Pieces left', 'Piezas restantes', 'Pièces restantes', '剩余棋子'],
];
