// The game's texts and their translations.
import type { TextRow } from '../../base/language';

// biome-ignore format: one text a line
export const puzzlesTexts: readonly TextRow[] = [
  ['Desafios', 'Puzzles', 'Desafíos', 'Défis', '挑战'],
  ['Ache o xeque-mate! Você joga com as brancas.', 'Find the checkmate! You play white.', '¡Encuentra el jaque mate! Juegas con las blancas.', 'Trouvez le mat\u00a0! Vous jouez les blancs.', '找出将死！你执白棋。'],
  ['Enigma do dia', 'Puzzle of the day', 'Enigma del día', 'Énigme du jour', '每日谜题'],
  ['Mate em {n}', 'Mate in {n}', 'Mate en {n}', 'Mat en {n}', '{n}步杀'],
  ['igual para todo mundo', 'the same for everyone', 'igual para todo el mundo', 'la même pour tout le monde', '人人相同'],
  ['dia seguido', 'day in a row', 'día seguido', "jour d'affilée", '天连续'],
  ['dias seguidos', 'days in a row', 'días seguidos', "jours d'affilée", '天连续'],
  ['Resolvido', 'Solved', 'Resuelto', 'Résolue', '已解开'],
  ['Jogar', 'Play', 'Jugar', 'Jouer', '开始'],
  ['Nenhum enigma neste jogo.', 'No puzzles in this game.', 'No hay enigmas en este juego.', 'Aucune énigme dans ce jeu.', '本游戏没有谜题。'],
  ['Enigma {n}', 'Puzzle {n}', 'Enigma {n}', 'Énigme {n}', '谜题{n}'],
  ['Brancas jogam e dão mate em {n}', 'White to play and mate in {n}', 'Juegan blancas y dan mate en {n}', 'Les blancs jouent et font mat en {n}', '白先，{n}步将死'],
  ['As pretas respondem…', 'Black is replying…', 'Las negras responden…', 'Les noirs répondent…', '黑方应着中…'],
  ['Dê o xeque-mate!', 'Give checkmate!', '¡Da jaque mate!', 'Faites échec et mat\u00a0!', '将死对方！'],
  ['Agora o mate!', 'Now for the mate!', '¡Ahora el mate!', 'Maintenant, le mat\u00a0!', '现在将死！'],
  ['Não é esse…', 'Not that one…', 'No es ese…', "Ce n'est pas ça…", '不是这步…'],
  ['Tente de novo', 'Try again', 'Inténtalo de nuevo', 'Réessayez', '再试一次'],
  ['Dica', 'Hint', 'Pista', 'Indice', '提示'],
  ['Recomeçar', 'Start over', 'Empezar de nuevo', 'Recommencer', '重来'],
  ['Xeque-mate!', 'Checkmate!', '¡Jaque mate!', 'Échec et mat\u00a0!', '将死！'],
  ['Resolvido em {n} tentativas', 'Solved in {n} attempts', 'Resuelto en {n} intentos', 'Résolue en {n} essais', '用了{n}次解开'],
  ['De primeira!', 'First try!', '¡A la primera!', 'Du premier coup\u00a0!', '一次成功！'],
  ['Próximo', 'Next', 'Siguiente', 'Suivante', '下一题'],
];
