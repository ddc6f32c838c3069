// What only the board games' settings say, and its translations.
import type { TextRow } from '../../base/language';

// biome-ignore format: one text a line
export const boardSettingsTexts: readonly TextRow[] = [
  ['Mostrar lances possíveis', 'Show possible moves', 'Mostrar jugadas posibles', 'Montrer les coups possibles', '显示可走的位置'],
  ['Velocidade das peças', 'Piece speed', 'Velocidad de las piezas', 'Vitesse des pièces', '棋子速度'],
  ['Normal', 'Normal', 'Normal', 'Normale', '普通'],
  ['Rápida', 'Fast', 'Rápida', 'Rapide', '快'],
  ['Muito rápida', 'Very fast', 'Muy rápida', 'Très rapide', '很快'],
  ['Pedir confirmação para desistir', 'Ask before resigning', 'Confirmar antes de rendirse', "Confirmer avant d'abandonner", '认输前确认'],
  ['Contorno nas peças', 'Piece outlines', 'Contorno en las piezas', 'Contour des pièces', '棋子描边'],
  ['Ícone do tipo da peça', 'Piece type icons', 'Icono del tipo de pieza', 'Icône du type de pièce', '棋子类型图标'],
  ['Tabuleiro grande (xadrez)', 'Large board (chess)', 'Tablero grande (ajedrez)', 'Grand plateau (échecs)', '大棋盘（国际象棋）'],
  ['Enigmas resolvidos', 'Puzzles solved', 'Enigmas resueltos', 'Énigmes résolues', '已解谜题'],
];
