// The translations of what stands over the picture.
import type { TextRow } from '../../base/language';

// biome-ignore format: one text a line
export const hudTexts: readonly TextRow[] = [
  ['Personagem', 'Character', 'Personaje', 'Personnage', '角色'],
  ['Inventário', 'Inventory', 'Inventario', 'Inventaire', '背包'],
  ['Habilidades', 'Skills', 'Habilidades', 'Compétences', '技能'],
  ['Missões', 'Quests', 'Misiones', 'Quêtes', '任务'],
  ['Pausa', 'Pause', 'Pausa', 'Pause', '暂停'],
  ['Usar', 'Use', 'Usar', 'Utiliser', '使用'],
  ['Arraste para mover · duplo clique volta ao lugar', 'Drag to move · double-click to put it back', 'Arrastra para mover · doble clic para devolverla a su sitio', 'Glisse pour déplacer · double-clic pour remettre en place', '拖动可移动 · 双击恢复原位'],
  ['Poção de Vida', 'Life Potion', 'Poción de Vida', 'Potion de Vie', '生命药水'],
  ['Poção de Energia', 'Energy Potion', 'Poción de Energía', "Potion d'Énergie", '能量药水'],
  ['Pergaminho de Portal', 'Portal Scroll', 'Pergamino de Portal', 'Parchemin de Portail', '传送卷轴'],

  ['Lugar seguro', 'Safe place', 'Lugar seguro', 'Lieu sûr', '安全地带'],
  ['Campeão', 'Champion', 'Campeón', 'Champion', '精英'],
  ['Levantem-se, meus gatinhos!', 'Rise, my kittens!', '¡Levantaos, mis gatitos!', 'Debout, mes chatons !', '起来吧，我的小猫们！'],
  ['Miau-ha-ha-ha!', 'Meow-ha-ha-ha!', '¡Miau-ja-ja-ja!', 'Miaou-ha-ha-ha !', '喵哈哈哈！'],
  ['A fazenda nunca cai!', 'The farm will never fall!', '¡La granja nunca caerá!', 'La ferme ne tombera jamais !', '农场永远不会倒下！'],

  ['Fale com quem tem ! em cima da cabeça', 'Talk to whoever has a ! over their head', 'Habla con quien tenga un ! sobre la cabeza', 'Parle à ceux qui ont un ! au-dessus de la tête', '去和头上有 ! 的人说话'],
  ['Volte para {n}', 'Go back to {n}', 'Vuelve con {n}', 'Retourne voir {n}', '回去找{n}'],
  ['Derrote {n}', 'Defeat {n}', 'Derrota a {n}', 'Vaincs {n}', '打败{n}'],
  ['Fale com {n}', 'Talk to {n}', 'Habla con {n}', 'Parle à {n}', '和{n}说话'],
  ['Chegue a {n}', 'Get to {n}', 'Llega a {n}', 'Rejoins {n}', '到达{n}'],

  ['Saída', 'Exit', 'Salida', 'Sortie', '出口'],
  ['Baú da masmorra', 'Dungeon chest', 'Cofre de la mazmorra', 'Coffre du donjon', '地牢宝箱'],
  ['Completa · entrar de novo', 'Complete · enter again', 'Completa · volver a entrar', 'Terminé · y retourner', '已完成 · 再次进入'],
  ['Masmorra · nível {n}', 'Dungeon · level {n}', 'Mazmorra · nivel {n}', 'Donjon · niveau {n}', '地牢 · {n}级'],
  ['ouro', 'gold', 'de oro', "d'or", '金币'],

  ['Fechado por enquanto', 'Closed for now', 'Cerrado por ahora', "Fermé pour l'instant", '暂时关闭'],
  ['{n} coisas', '{n} things', '{n} cosas', '{n} choses', '{n}件东西'],

  ['você', 'you', 'tú', 'toi', '你'],
  ['missão nova', 'new quest', 'misión nueva', 'nouvelle quête', '新任务'],
  ['espera por você', 'waits for you', 'te espera', "t'attend", '在等你'],
  ['para buscar', 'to fetch', 'para recoger', 'à rapporter', '要取的东西'],
  ['chefe', 'boss', 'jefe', 'chef', '首领'],
  ['saída', 'way out', 'salida', 'sortie', '出口'],
  ['masmorra', 'dungeon', 'mazmorra', 'donjon', '地牢'],

  ['Vale de Quimbal', 'Quimbal Valley', 'Valle de Quimbal', 'Vallée de Quimbal', '昆巴尔山谷'],
  ['Tab ou Esc fecha', 'Tab or Esc closes', 'Tab o Esc para cerrar', 'Tab ou Échap pour fermer', '按 Tab 或 Esc 关闭'],
  ['Toque para fechar', 'Tap to close', 'Toca para cerrar', 'Touche pour fermer', '点按关闭'],
];
