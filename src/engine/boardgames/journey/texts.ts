// What is said on the journey's trail and cards, with translations. What its battles say stands in `battleTexts.ts`.
import type { TextRow } from '../../base/language';

// biome-ignore format: one text a line
export const journeyTexts: readonly TextRow[] = [
  // Before a journey
  ['Jornada do Rato', "The Mouse's Journey", 'El Viaje del Ratón', 'Le Voyage de la Souris', '老鼠的旅程'],
  ['Este jogo não tem journey.json.', 'This game has no journey.json.', 'Este juego no tiene journey.json.', "Ce jeu n'a pas de journey.json.", '这个游戏没有 journey.json。'],
  ['O Gato Rei tomou o Reino de Quimbal. Atravesse o jardim, o porão e o castelo desafiando quem estiver no caminho. Seu exército é para sempre: peça capturada fica ferida, peão promovido vira dama. Perdeu 3 batalhas, a jornada recomeça.', 'The Cat King has taken the Kingdom of Quimbal. Cross the garden, the cellar and the castle, and challenge whoever is in the way. Your army is for keeps: captured pieces are wounded, promoted pawns stay queens. Lose 3 battles and the journey starts over.', 'El Gato Rey tomó el Reino de Quimbal. Cruza el jardín, el sótano y el castillo y desafía a quien esté en el camino. Tu ejército es para siempre: la pieza capturada queda herida, el peón coronado se vuelve dama. Si pierdes 3 batallas, el viaje vuelve a empezar.', "Le Roi Chat a pris le Royaume de Quimbal. Traversez le jardin, la cave et le château en défiant qui se trouve en chemin. Votre armée vous reste\u00a0: une pièce capturée est blessée, un pion promu reste dame. Après 3 batailles perdues, le voyage recommence.", '猫王占领了昆巴尔王国。穿过花园、地窖和城堡，向挡路的对手挑战。你的军队一直跟着你：被吃的棋子会受伤，升变的兵永远是后。输掉3场战斗，旅程就重新开始。'],
  ['Jornada em andamento', 'Journey under way', 'Viaje en curso', 'Voyage en cours', '旅程进行中'],
  ['A batalha com {nome} recomeça do início.', 'The battle against {nome} starts over.', 'La batalla con {nome} vuelve a empezar.', 'La bataille contre {nome} reprend du début.', '与{nome}的战斗会从头开始。'],
  ['Continuar', 'Continue', 'Continuar', 'Continuer', '继续'],
  ['Parada {n} de {total}', 'Stop {n} of {total}', 'Parada {n} de {total}', 'Étape {n} sur {total}', '第{n}站，共{total}站'],
  ['Escolha seu herói:', 'Choose your hero:', 'Elige a tu héroe:', 'Choisissez votre héros\u00a0:', '选择你的英雄：'],
  ['Ou comece uma nova com:', 'Or start a new one with:', 'O empieza uno nuevo con:', 'Ou commencez-en un nouveau avec\u00a0:', '或者重新出发，选择：'],
  ['Vença {nome} para liberar', 'Beat {nome} to unlock', 'Vence a {nome} para desbloquear', 'Battez {nome} pour débloquer', '击败{nome}即可解锁'],
  ['Começar de novo? A jornada atual será perdida.', 'Start over? Your current journey will be lost.', '¿Empezar de nuevo? Se perderá el viaje actual.', 'Recommencer\u00a0? Le voyage en cours sera perdu.', '重新开始吗？当前的旅程会丢失。'],
  ['Tentativas', 'Journeys', 'Intentos', 'Tentatives', '尝试次数'],
  ['Mais longe', 'Farthest', 'Más lejos', 'Plus loin', '最远'],

  // On the trail
  ['Próxima parada', 'Next stop', 'Próxima parada', 'Prochaine étape', '下一站'],
  ['Seguir em frente', 'Walk on', 'Seguir adelante', 'Avancer', '继续前进'],
  ['Exército', 'Army', 'Ejército', 'Armée', '军队'],
  ['Corações', 'Hearts', 'Corazones', 'Cœurs', '红心'],
  ['Migalhas', 'Crumbs', 'Migas', 'Miettes', '面包屑'],
  ['sem queijos', 'no cheeses', 'sin quesos', 'sans fromage', '没有奶酪'],

  // At the stops
  ['Regra: o rei dele anda 1 casa ou pula em L.', 'Rule: the enemy king moves 1 square or jumps in an L.', 'Regla: su rey avanza 1 casilla o salta en L.', "Règle\u00a0: son roi avance d'une case ou saute en L.", '规则：对方的王走1格，也能走日字。'],
  ['Regra: o rei dele anda como uma dama.', 'Rule: the enemy king moves like a queen.', 'Regla: su rey se mueve como una dama.', 'Règle\u00a0: son roi se déplace comme une dame.', '规则：对方的王走法和后一样。'],
  ['Regra: a cada {n} turnos nasce um peão inimigo.', 'Rule: every {n} turns an enemy pawn is born.', 'Regla: cada {n} turnos nace un peón enemigo.', 'Règle\u00a0: un pion ennemi naît tous les {n} tours.', '规则：每{n}个回合会出生一个敌方的兵。'],
  ['Regra: névoa — você só vê perto das suas peças.', 'Rule: fog. You only see what is near your pieces.', 'Regla: niebla. Solo ves cerca de tus piezas.', 'Règle\u00a0: brouillard. Vous ne voyez que près de vos pièces.', '规则：有雾，你只能看到自己棋子附近。'],
  ['Exército dele', 'Enemy army', 'Su ejército', 'Son armée', '对方的军队'],
  ['Prêmio: {n} migalhas + 1 recompensa', 'Prize: {n} crumbs + 1 reward', 'Premio: {n} migas + 1 recompensa', 'Prix\u00a0: {n} miettes + 1 récompense', '奖品：{n}粒面包屑 + 1份奖励'],
  ['Desafiar!', 'Challenge!', '¡Desafiar!', 'Défier\u00a0!', '挑战！'],
  ['Ver a loja', 'See the shop', 'Ver la tienda', 'Voir la boutique', '看看商店'],
  ['Descansar (cura as feridas e +1 ❤️)', 'Rest (heals the wounded and +1 ❤️)', 'Descansar (cura las heridas y +1 ❤️)', 'Se reposer (soigne les blessées et +1 ❤️)', '休息（治好伤员，+1 ❤️）'],
  ['Descansar (cura as feridas)', 'Rest (heals the wounded)', 'Descansar (cura las heridas)', 'Se reposer (soigne les blessées)', '休息（治好伤员）'],
  ['Todos curados!', 'Everybody is well again!', '¡Todos curados!', 'Tout le monde est soigné\u00a0!', '全员康复！'],
  ['Todos curados! ❤️ +1', 'Everybody is well again! ❤️ +1', '¡Todos curados! ❤️ +1', 'Tout le monde est soigné\u00a0! ❤️ +1', '全员康复！❤️ +1'],
  ['Resolver', 'Solve it', 'Resolver', 'Résoudre', '解题'],
  ['Pular o enigma', 'Skip', 'Saltar', 'Passer', '跳过'],
  ['Ganhou! +{n} 🍞', 'You won! +{n} 🍞', '¡Ganaste! +{n} 🍞', 'Gagné\u00a0! +{n} 🍞', '赢了！+{n} 🍞'],
  ['Perdeu… −{n} 🍞', 'You lost… −{n} 🍞', 'Perdiste… −{n} 🍞', 'Perdu… −{n} 🍞', '输了…… −{n} 🍞'],
  ['Você tem {n} migalhas', 'You have {n} crumbs', 'Tienes {n} migas', 'Vous avez {n} miettes', '你有{n}粒面包屑'],
  ['Escolha uma recompensa', 'Choose a reward', 'Elige una recompensa', 'Choisissez une récompense', '选择一份奖励'],
  ['Não quero nada', "I don't want anything", 'No quiero nada', 'Je ne veux rien', '什么都不要'],
  ['{nome} agora luta com você!', '{nome} now fights for you!', '¡{nome} ahora lucha contigo!', '{nome} combat maintenant avec vous\u00a0!', '{nome}加入了你的军队！'],
  ['Você ganhou: {nome}', 'You got: {nome}', 'Has ganado: {nome}', 'Vous avez gagné\u00a0: {nome}', '你得到了：{nome}'],
  ['uma vez', 'once', 'una vez', 'une fois', '一次性'],
  ['para toda a jornada', 'for the whole journey', 'para todo el viaje', 'pour tout le voyage', '整个旅程有效'],
  ['Coração', 'Heart', 'Corazón', 'Cœur', '红心'],
  ['Recupera 1 coração.', 'Gives 1 heart back.', 'Recupera 1 corazón.', 'Rend 1 cœur.', '恢复1颗红心。'],
  ['Curativo', 'Bandage', 'Vendaje', 'Pansement', '绷带'],
  ['Cura todas as peças feridas.', 'Heals all wounded pieces.', 'Cura todas las piezas heridas.', 'Soigne toutes les pièces blessées.', '治好所有受伤的棋子。'],

  // The army
  ['Peças feridas ficam de fora da próxima batalha. 3 capturas = veterana (não se fere).', 'Wounded pieces sit out the next battle. 3 captures = veteran (never wounded).', 'Las piezas heridas no van a la próxima batalla. 3 capturas = veterana (no se hiere).', 'Les pièces blessées manquent la prochaine bataille. 3 captures = vétéran (jamais blessé).', '受伤的棋子不能参加下一场战斗。吃掉3个棋子就成为老兵（不会受伤）。'],
  ['{n} de {total} capturas', '{n} of {total} captures', '{n} de {total} capturas', '{n} captures sur {total}', '吃子 {n}/{total}'],
  ['Veterano', 'Veteran', 'Veterano', 'Vétéran', '老兵'],
  ['Ferida', 'Wounded', 'Herida', 'Blessée', '受伤'],
  ['Queijos', 'Cheeses', 'Quesos', 'Fromages', '奶酪'],
  ['Nenhum ainda.', 'None yet.', 'Ninguno todavía.', 'Aucun pour le moment.', '还没有。'],
  ['Caiu na ratoeira!', 'Caught in the mousetrap!', '¡Cayó en la ratonera!', 'Pris dans la souricière\u00a0!', '踩中捕鼠夹了！'],

  // The end
  ['Quimbal está livre!', 'Quimbal is free!', '¡Quimbal es libre!', 'Quimbal est libre\u00a0!', '昆巴尔自由了！'],
  ['Fim da jornada', "Journey's end", 'Fin del viaje', 'Fin du voyage', '旅程结束'],
  ['Você derrotou o Gato Rei. Os ratos fazem festa no castelo!', 'You defeated the Cat King. The mice are partying in the castle!', 'Derrotaste al Gato Rey. ¡Los ratones hacen fiesta en el castillo!', 'Vous avez vaincu le Roi Chat. Les souris font la fête au château\u00a0!', '你打败了猫王。老鼠们在城堡里狂欢！'],
  ['Sem corações… mas o próximo herói vai mais longe.', 'Out of hearts… but the next hero will get farther.', 'Sin corazones… pero el próximo héroe llegará más lejos.', 'Plus de cœurs… mais le prochain héros ira plus loin.', '红心用完了……但下一位英雄会走得更远。'],
  ['Paradas', 'Stops', 'Paradas', 'Étapes', '站点'],
  ['Batalhas vencidas', 'Battles won', 'Batallas ganadas', 'Batailles gagnées', '赢得的战斗'],
  ['Nova jornada', 'New journey', 'Nuevo viaje', 'Nouveau voyage', '新的旅程'],
];
