// The translations of the engine's own texts.

type Row = readonly [source: string, first: string, es: string, fr: string, zh: string];

// biome-ignore format: one text a line
const fromPortuguese: readonly Row[] = [
  // source, en, es, fr, zh
  ['Fase não encontrada: {f}', 'Level not found: {f}', 'Nivel no encontrado: {f}', 'Niveau introuvable\u00a0: {f}', '找不到关卡：{f}'],
  ['Carregando…', 'Loading…', 'Cargando…', 'Chargement…', '加载中…'],
  ['Não foi possível carregar esta parte do jogo. Confira a sua conexão e tente de novo.', 'This part of the game could not be loaded. Check your connection and try again.', 'No se pudo cargar esta parte del juego. Revisa tu conexión e inténtalo de nuevo.', "Cette partie du jeu n'a pas pu être chargée. Vérifiez votre connexion et réessayez.", '这部分内容加载失败。请检查网络连接，然后重试。'],
  ['Tentar de novo', 'Try again', 'Intentar de nuevo', 'Réessayer', '重试'],
  ['“{f}” parou de funcionar. Tente abrir de novo.', '“{f}” stopped working. Try opening it again.', '«{f}» dejó de funcionar. Intenta abrirlo de nuevo.', "«\u00a0{f}\u00a0» a cessé de fonctionner. Essayez de l'ouvrir à nouveau.", '“{f}”停止运行了。请重新打开试试。'],
  ['Este jogo não tem tutorial', 'This game has no tutorial', 'Este juego no tiene tutorial', "Ce jeu n'a pas de tutoriel", '本游戏没有教程'],
  ['Falar [@interact]', 'Talk [@interact]', 'Hablar [@interact]', 'Parler [@interact]', '交谈 [@interact]'],
  ['+{n} mana ✦', '+{n} mana ✦', '+{n} de maná ✦', '+{n} mana ✦', '+{n} 法力 ✦'],
  ['O escudo segurou!', 'The shield held!', '¡El escudo aguantó!', 'Le bouclier a tenu\u00a0!', '护盾挡住了！'],
  ['Tente de novo!', 'Try again!', '¡Inténtalo de nuevo!', 'Réessayez\u00a0!', '再试一次！'],
  ['O tempo acabou!', "Time's up!", '¡Se acabó el tiempo!', 'Temps écoulé\u00a0!', '时间到！'],
  ['Luz dourada! +10 s', 'Golden light! +10s', '¡Luz dorada! +10 s', 'Lumière dorée\u00a0! +10 s', '金色光点！+10 秒'],
  ['Ímã!', 'Magnet!', '¡Imán!', 'Aimant\u00a0!', '磁铁！'],
  ['Escudo!', 'Shield!', '¡Escudo!', 'Bouclier\u00a0!', '护盾！'],
  ['Sem mana!', 'Out of mana!', '¡Sin maná!', 'Pas assez de mana\u00a0!', '法力不足！'],
  ['O anel pede {n} de mana', 'The ring needs {n} mana', 'El anillo pide {n} de maná', "L'anneau demande {n} de mana", '火环需要 {n} 点法力'],
  ['Novo poder: {p}!', 'New power: {p}!', '¡Nuevo poder: {p}!', 'Nouveau pouvoir\u00a0: {p}\u00a0!', '新能力：{p}！'],
  ['{z}: luzes valem ×{m}', '{z}: lights count ×{m}', '{z}: las luces valen ×{m}', '{z}\u00a0: les lumières comptent ×{m}', '{z}：光点价值 ×{m}'],
  ['analógico esquerdo', 'left stick', 'stick izquierdo', 'stick gauche', '左摇杆'],
  ['lado esquerdo da tela', 'left side of the screen', 'lado izquierdo de la pantalla', "côté gauche de l'écran", '屏幕左侧'],
  ['Espaço / C', 'Space / C', 'Espacio / C', 'Espace / C', '空格 / C'],
  ['Desafio do dia · recorde do dia {n}', "Daily challenge · today's best {n}", 'Desafío diario · récord de hoy {n}', 'Défi du jour · record du jour {n}', '每日挑战 · 今日纪录 {n}'],
  ['Desafio do dia', 'Daily challenge', 'Desafío diario', 'Défi du jour', '每日挑战'],
  ['Política de Privacidade', 'Privacy Policy', 'Política de Privacidad', 'Politique de confidentialité', '隐私政策'],
  ['Termos de Uso', 'Terms of Use', 'Términos de Uso', "Conditions d'utilisation", '使用条款'],
  ['Porta trancada — falta: {o}', 'Door locked — still needed: {o}', 'Puerta cerrada — falta: {o}', 'Porte verrouillée — il faut encore\u00a0: {o}', '门已上锁，还需要：{o}'],
  ['concluir {f}', 'finish {f}', 'completar {f}', 'terminer {f}', '通关{f}'],
  ['{n} estrelas', '{n} stars', '{n} estrellas', '{n} étoiles', '{n} 颗星'],
  ['+1 moeda da fase', '+1 coin from the level', '+1 moneda del nivel', '+1 pièce du niveau', '关卡金币 +1'],
  ['+{n} moedas da fase', '+{n} coins from the level', '+{n} monedas del nivel', '+{n} pièces du niveau', '关卡金币 +{n}'],
  ['O giro está recarregando', 'Spin is recharging', 'El giro se está recargando', 'Le tourbillon se recharge', '旋转攻击冷却中'],
  ['Chefe', 'Boss', 'Jefe', 'Boss', '首领'],
  ['Arrancada', 'Dash', 'Impulso', 'Ruée', '冲刺'],
  ['Faixas de cinema', 'Cinema bars', 'Bandas de cine', 'Bandes noires de cinéma', '电影黑边'],
  ['Já pode procurar o próximo portal aberto: {f}. Te vejo na vila!', 'You can look for the next open portal: {f}. See you in the village!', 'Ya puedes buscar el próximo portal abierto: {f}. ¡Nos vemos en la aldea!', 'Tu peux chercher le prochain portail ouvert\u00a0: {f}. On se retrouve au village\u00a0!', '可以去找下一个开启的传送门了：{f}。村里见！'],
  ['Os portais daqui acabaram. Procure a ponte para a próxima ilha! Te vejo na vila!', 'No portals are left here. Look for the bridge to the next island! See you in the village!', 'Ya no quedan portales aquí. ¡Busca el puente a la próxima isla! ¡Nos vemos en la aldea!', "Il n'y a plus de portail ici. Cherche le pont vers l'île suivante\u00a0! On se retrouve au village\u00a0!", '这里的传送门都走完了。去找通往下一座岛的桥吧！村里见！'],
  ['Tiri! Você me salvou lá dentro. Muito obrigado!', 'Tiri! You saved me in there. Thank you so much!', '¡Tiri! Me salvaste ahí dentro. ¡Muchas gracias!', "Tiri\u00a0! Tu m'as sauvé là-dedans. Merci beaucoup\u00a0!", '蒂丽！你在里面救了我。太感谢了！'],
  ['{n} agora é seu amigo! Vai morar na vila.', '{n} is your friend now and will live in the village!', '¡{n} ahora es tu amigo! Vivirá en la aldea.', '{n} est maintenant ton ami et vivra au village\u00a0!', '{n}现在是你的朋友了！会住到村里。'],
  ['Morador', 'Villager', 'Vecino', 'Villageois', '村民'],
  ['{r} ainda está selada! Conclua: {f}', '{r} is still sealed! Finish: {f}', '¡{r} sigue sellada! Completa: {f}', '{r} est encore scellée\u00a0! Terminez\u00a0: {f}', '{r}仍被封印！请先通关：{f}'],
  ['Esta região', 'This region', 'Esta región', 'Cette région', '这片区域'],
  ['Pedaço do cristal {c}: {n}/{m}', 'Piece of the {c} crystal: {n}/{m}', 'Pedazo del cristal {c}: {n}/{m}', 'Morceau du cristal {c}\u00a0: {n}/{m}', '{c}水晶碎片：{n}/{m}'],
  ['Cristal {c} completo! O {c} agora funciona no mundo todo.', '{c} crystal complete! {c} now works everywhere.', '¡Cristal {c} completo! El {c} ahora funciona en todo el mundo.', 'Cristal {c} complet\u00a0! Le {c} marche maintenant partout.', '{c}水晶已集齐！{c}的力量现在处处可用。'],
  ['concluir mais {n} fases desta ilha', 'finish {n} more levels of this island', 'completar {n} niveles más de esta isla', 'terminer encore {n} niveaux de cette île', '再通关本岛 {n} 关'],
  ['Jogo salvo! Você volta sempre para cá.', 'Game saved! You will always come back here.', '¡Partida guardada! Siempre volverás aquí.', 'Partie sauvegardée\u00a0! Vous reviendrez toujours ici.', '游戏已保存！你总会回到这里。'],
  ['A Tiri acordou no último ponto salvo', 'Tiri woke up where she last saved', 'Tiri despertó en el último punto guardado', "Tiri s'est réveillée au dernier point de sauvegarde", '蒂丽在上次保存的地方醒来了'],
];

// biome-ignore format: one text a line
const fromEnglish: readonly Row[] = [
  // source, pt, es, fr, zh
  ['COMBO ×{n}', 'COMBO ×{n}', 'COMBO ×{n}', 'COMBO ×{n}', '连击 ×{n}'],
  ['Lights ×{n}', 'Luzes ×{n}', 'Luces ×{n}', 'Lumières ×{n}', '光点 ×{n}'],
  ['LIGHTS: {n}', 'LUZES: {n}', 'LUCES: {n}', 'LUMIÈRES\u00a0: {n}', '光点：{n}'],
  ['BEST {n}', 'RECORDE {n}', 'RÉCORD {n}', 'RECORD {n}', '最佳 {n}'],
  ['LIFE TIME: {n}s', 'SOBREVIVEU: {n}s', 'SOBREVIVISTE: {n}s', 'SURVIE\u00a0: {n}\u00a0s', '存活时间：{n}秒'],
  ['NEW RECORD!', 'NOVO RECORDE!', '¡NUEVO RÉCORD!', 'NOUVEAU RECORD\u00a0!', '新纪录！'],
  ['Your name', 'Seu nome', 'Tu nombre', 'Votre nom', '你的名字'],
  ['SEND', 'ENVIAR', 'ENVIAR', 'ENVOYER', '提交'],
  ['Online ranking not configured yet', 'O ranking online ainda não foi configurado', 'La clasificación en línea aún no está configurada', "Le classement en ligne n'est pas encore configuré", '在线排行榜尚未开放'],
  ['No scores yet', 'Nenhuma pontuação ainda', 'Aún no hay puntuaciones', "Aucun score pour l'instant", '暂无成绩'],
  ['ALL TIME', 'SEMPRE', 'SIEMPRE', 'TOUJOURS', '总榜'],
  ['TODAY', 'HOJE', 'HOY', "AUJOURD'HUI", '今日'],
  ['UNLOCKED', 'DESBLOQUEADAS', 'DESBLOQUEADOS', 'DÉBLOQUÉS', '已解锁'],
  ['BEST LIGHTS', 'RECORDE DE LUZES', 'RÉCORD DE LUCES', 'RECORD DE LUMIÈRES', '最多光点'],
  ['BEST TIME', 'MELHOR TEMPO', 'MEJOR TIEMPO', 'MEILLEUR TEMPS', '最长时间'],
  ['TOTAL LIGHTS', 'TOTAL DE LUZES', 'TOTAL DE LUCES', 'TOTAL DES LUMIÈRES', '光点总数'],
  ['DEATHS', 'MORTES', 'MUERTES', 'MORTS', '死亡次数'],
  ['Magnet', 'Ímã', 'Imán', 'Aimant', '磁铁'],
  ['Shield', 'Escudo', 'Escudo', 'Bouclier', '护盾'],
  ['Achievement unlocked', 'Conquista desbloqueada', 'Logro desbloqueado', 'Succès débloqué', '成就已解锁'],
  ['Collect the light — every light gives you more time!', 'Pegue as luzes — cada luz dá mais tempo!', 'Recoge las luces: ¡cada una te da más tiempo!', 'Attrapez les lumières\u00a0: chacune vous donne plus de temps\u00a0!', '收集光点，每一个都能延长时间！'],
];

/** The text as the code holds it → its translations. */
export const engineStringTable: Readonly<Record<string, Record<string, string>>> = Object.fromEntries([
  ...fromPortuguese.map(([source, en, es, fr, zh]) => [source, { en, es, fr, zh }]),
  ...fromEnglish.map(([source, pt, es, fr, zh]) => [source, { pt, es, fr, zh }]),
]);
