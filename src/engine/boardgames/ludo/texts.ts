// The game's texts and their translations.
import type { TextRow } from '../../base/language';

// biome-ignore format: one text a line
export const ludoTexts: readonly TextRow[] = [
  // Seats
  ['Vermelho', 'Red', 'Rojo', 'Rouge', '红色'],
  ['Verde', 'Green', 'Verde', 'Vert', '绿色'],
  ['Amarelo', 'Yellow', 'Amarillo', 'Jaune', '黄色'],
  ['Azul', 'Blue', 'Azul', 'Bleu', '蓝色'],
  ['Máquina ({cor})', '{cor} computer', 'Máquina ({cor})', 'Ordinateur {cor}', '电脑{cor}'],

  // Before the match
  ['Leve os 4 ratinhos da sua cor até o centro. Tire 6 para sair da base; parar em cima de um adversário manda ele de volta.', 'Bring the 4 mice of your colour to the centre. Roll a 6 to leave the base; land on an opponent to send him back.', 'Lleva los 4 ratoncitos de tu color hasta el centro. Saca un 6 para salir de la base; si caes sobre un rival, vuelve a la suya.', 'Amenez les 4 souris de votre couleur au centre. Un 6 fait sortir de la base\u00a0; si vous tombez sur un adversaire, il retourne à la sienne.', '把你这个颜色的 4 只小老鼠带到中央。掷出 6 才能离开基地；踩到对手，就能把他送回去。'],
  ['Pessoa', 'Person', 'Persona', 'Personne', '玩家'],
  ['Fora', 'Out', 'Fuera', 'Absent', '不参加'],
  ['Precisa de 6 para sair', 'A 6 is needed to leave', 'Hace falta un 6 para salir', 'Il faut un 6 pour sortir', '掷出 6 才能出发'],
  ['1 ou 6', '1 or 6', '1 o 6', '1 ou 6', '1 或 6'],
  ['Três 6 seguidos perde a vez', 'Three 6s in a row lose the turn', 'Tres 6 seguidos pierden el turno', 'Trois 6 de suite font perdre le tour', '连续三个 6 失去本回合'],
  ['Capturar ou chegar: joga de novo', 'Capture or come home: roll again', 'Capturar o llegar: tira otra vez', 'Capturer ou arriver\u00a0: on rejoue', '吃子或到家：再掷一次'],
  ['Escolha pelo menos 2 jogadores.', 'Choose at least 2 players.', 'Elige al menos 2 jugadores.', 'Choisissez au moins 2 joueurs.', '请至少选择 2 名玩家。'],

  // During the match
  ['{nome}, role o dado!', '{nome}, roll the die!', '¡{nome}, tira el dado!', '{nome}, lance le dé\u00a0!', '{nome}，掷骰子吧！'],
  ['{nome} vai rolar…', '{nome} is about to roll…', '{nome} va a tirar…', '{nome} va lancer…', '{nome}正要掷骰子…'],
  ['Rolando…', 'Rolling…', 'Rodando…', 'Le dé roule…', '骰子在滚动…'],
  ['Tirou {n}: escolha um ratinho', 'You rolled a {n}: choose a mouse', 'Sacaste un {n}: elige un ratoncito', 'Tu as fait {n}\u00a0: choisis une souris', '掷出 {n}：选一只小老鼠'],
  ['{nome} tirou {n}', '{nome} rolled a {n}', '{nome} sacó un {n}', '{nome} a fait {n}', '{nome}掷出了 {n}'],
  ['Rolar dado', 'Roll the die', 'Tirar el dado', 'Lancer le dé', '掷骰子'],
  ['Sem lance com {n}', 'No move with {n}', 'Sin jugada con {n}', 'Aucun coup avec {n}', '{n} 点无子可走'],
  ['Joga de novo!', 'Roll again!', '¡Tira otra vez!', 'Rejoue\u00a0!', '再掷一次！'],
  ['Três 6 seguidos!', 'Three 6s in a row!', '¡Tres 6 seguidos!', 'Trois 6 de suite\u00a0!', '连续三个 6！'],
  ['Perdeu a vez', 'The turn is lost', 'Turno perdido', 'Tour perdu', '失去本回合'],
  ['{nome}: um ratinho chegou!', '{nome}: a mouse is home!', '{nome}: ¡llegó un ratoncito!', '{nome}\u00a0: une souris est arrivée\u00a0!', '{nome}：一只小老鼠到家了！'],

  // Places
  ['1º', '1st', '1.º', '1er', '第1名'],
  ['2º', '2nd', '2.º', '2e', '第2名'],
  ['3º', '3rd', '3.º', '3e', '第3名'],
  ['4º', '4th', '4.º', '4e', '第4名'],
];
