// What the screens of chess say, and its translations.

import { escapeHtml } from '../../base/html';
import type { TextRow } from '../../base/language';
import { translate } from '../../base/language';
import { screensConfig } from '../../ui/screensConfig';

/** Source texts by their keys, under which a configuration of the screens may have others. */
export const chessTexts = {
  // The card before a match
  setupTitle: 'Nova partida',
  mode: 'Modo',
  mode2p: '2 jogadores',
  modeAi: 'Contra a máquina',
  level: 'Dificuldade',
  easy: 'Fácil',
  medium: 'Médio',
  hard: 'Difícil',
  yourTeam: 'Seu time',
  random: 'Sorteio',
  lightTeam: 'Ratos Brancos',
  darkTeam: 'Ratos Pretos',
  nameLight: 'Nome (brancos)',
  nameDark: 'Nome (pretos)',
  yourName: 'Seu nome',
  machine: 'Máquina',
  clock: 'Relógio',
  noClock: 'Sem relógio',
  minutes: '{n} min',
  increment: 'Acréscimo por lance',
  seconds: '+{n} s',
  turnCamera: 'Girar o tabuleiro para quem joga',
  start: 'Começar',
  ranking: 'Ranking',
  menu: 'Menu inicial',
  back: 'Voltar',
  // During the match
  turnOf: 'Vez de {nome}',
  thinking: '{nome} está pensando…',
  check: 'Xeque!',
  undo: 'Desfazer',
  resign: 'Desistir',
  resignConfirm: 'Desistir mesmo?',
  draw: 'Empate?',
  drawConfirm: '{nome}, aceita o empate?',
  teamDrawConfirm: '{nome}, aceitam o empate?',
  yes: 'Sim',
  no: 'Não',
  promote: 'Promover para:',
  pause: 'Pausa',
  rotateHint: 'Arraste com o botão direito ou [Q][E] para girar · roda: zoom',
  timeLeft: 'Tempo acabando!',
  // Its result
  wins: '{nome} venceu!',
  teamWins: '{nome} venceram!',
  drawTitle: 'Empate!',
  byMate: 'por xeque-mate',
  byTime: 'o tempo do adversário acabou',
  byResign: 'o adversário desistiu',
  byStalemate: 'afogamento: sem lances e sem xeque',
  byRepetition: 'a mesma posição se repetiu 3 vezes',
  byFifty: '50 lances sem captura nem lance de peão',
  byMaterial: 'ninguém tem peças para dar mate',
  byAgreement: 'acordo entre os jogadores',
  matchTime: 'Tempo de partida',
  moves: 'Lances',
  vsLabel: 'Partida',
  newRecord: 'Novo recorde: vitória mais rápida!',
  rankPos: '{n}º lugar no ranking de vitórias rápidas',
  rematch: 'Revanche',
  newGame: 'Nova partida',
  // The ranking
  rankingTitle: 'Ranking',
  tabFastest: 'Vitórias mais rápidas',
  tabPlayers: 'Jogadores',
  tabRecent: 'Últimas partidas',
  colPlayer: 'Jogador',
  colTime: 'Tempo',
  colMoves: 'Lances',
  colOpponent: 'Contra',
  colWins: 'Vitórias',
  colLosses: 'Derrotas',
  colDraws: 'Empates',
  colResult: 'Resultado',
  empty: 'Nenhuma partida terminada ainda. Jogue uma!',
  clearRanking: 'Apagar ranking',
  clearConfirm: 'Clique de novo para apagar',
};

/**
 * The keys come from the table itself, so a new row there is usable at once and a misspelt key
 * does not compile. Giving `chessTexts` a type such as a record of strings would widen this to any
 * string and lose that check. Other code leans on the names: the card before a match passes each
 * AI level as a key, so `easy`, `medium` and `hard` must stay.
 */
export type ChessText = keyof typeof chessTexts;

/**
 * What fills the placeholders of a text, by their names without braces: `{ n: 5 }` turns "{n} min"
 * into "5 min". Numbers may be given as they are. The names have to agree with those in the source
 * text, in each of its translations and in any text that the configuration puts in its place.
 */
type Values = Readonly<Record<string, string | number>>;

/**
 * Nothing is kept between calls: the configuration is asked each time, so a card that is built
 * again gets the texts that hold by then. The result is plain text, fit for a place where the
 * caller escapes it, as `nameInput` does with its placeholder.
 */
export function chessText(key: ChessText, values?: Values): string {
  // The configuration's text comes first, and only null or undefined falls back to the table. What
  // goes to `translate` still has its placeholders, since the translations are listed under the
  // pattern: "{n} min" has a row, "5 min" has none. So whoever rewords a source text must reword
  // the first entry of its row in `chessTranslations` as well.
  return translate(screensConfig.chess[key] ?? chessTexts[key], values);
}

/** The same as markup. */
export function chessHtml(key: ChessText, values?: Values): string {
  // Escaping comes last, over the text with its values filled in, so callers hand over names as
  // they were typed: a player called "A<B" appears as "A&lt;B" in the markup. A value escaped
  // beforehand would be escaped twice and show its entities. For the same reason no value can
  // carry markup; icons and figures are joined on outside, as the cards do.
  return escapeHtml(chessText(key, values));
}

// biome-ignore format: one text a line
export const chessTranslations: readonly TextRow[] = [
  ['Relógio', 'Clock', 'Reloj', 'Pendule', '棋钟'],
  ['Sem relógio', 'No clock', 'Sin reloj', 'Sans pendule', '不计时'],
  ['{n} min', '{n} min', '{n} min', '{n} min', '{n} 分钟'],
  ['Acréscimo por lance', 'Added per move', 'Incremento por jugada', 'Ajout par coup', '每步加时'],
  ['+{n} s', '+{n} s', '+{n} s', '+{n} s', '+{n} 秒'],
  ['Ranking', 'Ranking', 'Clasificación', 'Classement', '排行榜'],
  ['Voltar', 'Back', 'Volver', 'Retour', '返回'],
  ['Promover para:', 'Promote to:', 'Promover a:', 'Promouvoir en\u00a0:', '升变为：'],
  ['Arraste com o botão direito ou [Q][E] para girar · roda: zoom', 'Drag with the right button or [Q][E] to turn · wheel: zoom', 'Arrastra con el botón derecho o [Q][E] para girar · rueda: zoom', 'Glisser avec le bouton droit ou [Q][E] pour tourner · molette\u00a0: zoom', '右键拖动或按 [Q][E] 旋转 · 滚轮：缩放'],
  ['Tempo acabando!', 'Time is running out!', '¡Se acaba el tiempo!', 'Le temps file\u00a0!', '时间快到了！'],
  ['por xeque-mate', 'by checkmate', 'por jaque mate', 'par échec et mat', '将死'],
  ['o tempo do adversário acabou', "the opponent's time ran out", 'se le acabó el tiempo al rival', "le temps de l'adversaire est écoulé", '对手超时'],
  ['afogamento: sem lances e sem xeque', 'stalemate: no moves and no check', 'ahogado: sin jugadas y sin jaque', 'pat\u00a0: aucun coup, sans échec', '逼和：无子可动且未被将军'],
  ['a mesma posição se repetiu 3 vezes', 'the same position came up 3 times', 'la misma posición se repitió 3 veces', 'la même position est revenue 3 fois', '同一局面出现三次'],
  ['50 lances sem captura nem lance de peão', '50 moves without a capture or a pawn move', '50 jugadas sin captura ni movimiento de peón', '50 coups sans prise ni coup de pion', '50 步内无吃子也无兵动'],
  ['ninguém tem peças para dar mate', 'nobody has the pieces to mate', 'nadie tiene piezas para dar mate', "personne n'a de quoi mater", '双方子力都不足以将死'],
  ['Partida', 'Match', 'Partida', 'Partie', '对局'],
  ['Novo recorde: vitória mais rápida!', 'New record: fastest win!', 'Nuevo récord: ¡la victoria más rápida!', 'Nouveau record\u00a0: victoire la plus rapide\u00a0!', '新纪录：最快获胜！'],
  ['{n}º lugar no ranking de vitórias rápidas', 'No. {n} among the fastest wins', 'Puesto {n} entre las victorias más rápidas', 'N°\u00a0{n} des victoires les plus rapides', '最快获胜榜第 {n} 名'],
  ['Vitórias mais rápidas', 'Fastest wins', 'Victorias más rápidas', 'Victoires les plus rapides', '最快获胜'],
  ['Jogadores', 'Players', 'Jugadores', 'Joueurs', '玩家'],
  ['Últimas partidas', 'Latest matches', 'Últimas partidas', 'Dernières parties', '最近对局'],
  ['Contra', 'Against', 'Contra', 'Contre', '对手'],
  ['Derrotas', 'Losses', 'Derrotas', 'Défaites', '负'],
  ['Empates', 'Draws', 'Empates', 'Nulles', '和'],
  ['Resultado', 'Result', 'Resultado', 'Résultat', '结果'],
  ['Nenhuma partida terminada ainda. Jogue uma!', 'No finished match yet. Play one!', 'Aún no hay partidas terminadas. ¡Juega una!', "Aucune partie terminée pour l'instant. Jouez-en une\u00a0!", '还没有完成的对局，来一局吧！'],
  ['Apagar ranking', 'Erase the ranking', 'Borrar la clasificación', 'Effacer le classement', '清空排行榜'],
  ['Clique de novo para apagar', 'Click again to erase', 'Haz clic de nuevo para borrar', 'Cliquer encore pour effacer', '再次点击以清空'],
];
