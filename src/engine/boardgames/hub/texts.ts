// The list's texts and their translations. The games' names stand with the games.
import type { TextRow } from '../../base/language';

// biome-ignore format: one text a line
export const hubTexts: readonly TextRow[] = [
  ['Escolha o que jogar com os roedores do Quimbal.', 'Choose what to play with the rodents of Quimbal.', 'Elige a qué jugar con los roedores de Quimbal.', 'Choisissez à quoi jouer avec les rongeurs de Quimbal.', '选一个游戏，和昆巴尔的小老鼠们一起玩吧。'],
  ['O clássico: 2 jogadores ou contra a máquina, com relógio e ranking.', 'The classic: 2 players or against the computer, with clocks and a ranking.', 'El clásico: 2 jugadores o contra la máquina, con reloj y clasificación.', "Le classique\u00a0: à 2 ou contre l'ordinateur, avec pendule et classement.", '经典玩法：双人或对战电脑，有棋钟和排行榜。'],
  ['Regra brasileira: captura obrigatória pela maioria e dama voadora.', 'Brazilian rules: you must capture the most pieces, and kings fly.', 'Reglas brasileñas: captura obligatoria de la mayoría y dama voladora.', 'Règles brésiliennes\u00a0: prise majoritaire obligatoire et dame volante.', '巴西规则：必须吃最多的子，王可以飞行。'],
  ['De 2 a 4 jogadores (gente ou máquina): leve seus ratinhos até o centro.', '2 to 4 players (people or computer): bring your little mice to the centre.', 'De 2 a 4 jugadores (personas o máquina): lleva a tus ratoncitos al centro.', 'De 2 à 4 joueurs (humains ou ordinateur)\u00a0: menez vos petites souris au centre.', '2 到 4 人（玩家或电脑）：把你的小老鼠带到中心。'],
  ['Enigmas de mate em 1 e em 2 e o Enigma do dia.', 'Mate-in-1 and mate-in-2 puzzles, and the Puzzle of the day.', 'Enigmas de mate en 1 y en 2, y el Enigma del día.', "Des problèmes de mat en 1 et en 2, et l'Énigme du jour.", '一步杀和两步杀谜题，还有每日谜题。'],
  ['Roguelike de xadrez: atravesse o reino, recrute peças estranhas e derrote o Gato Rei.', 'A chess roguelike: cross the kingdom, recruit strange pieces and defeat the Cat King.', 'Un roguelike de ajedrez: cruza el reino, recluta piezas extrañas y derrota al Gato Rey.', "Un roguelike d'échecs\u00a0: traverse le royaume, recrute des pièces étranges et bats le Roi Chat.", '国际象棋肉鸽：穿越王国，招募奇特的棋子，打败猫王。'],
  ['novo!', 'new!', '¡nuevo!', 'nouveau\u00a0!', '新！'],
  ['novo hoje!', 'new today!', '¡nuevo hoy!', "nouveau aujourd'hui\u00a0!", '今日新题！'],
];
