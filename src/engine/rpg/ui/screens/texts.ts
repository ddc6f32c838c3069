// The translations of what covers the page.
import type { TextRow } from '../../../base/language';

// biome-ignore format: one text a line
export const screenTexts: readonly TextRow[] = [
  // source, en, es, fr, zh
  ['Escolha seu herói', 'Choose your hero', 'Elige a tu héroe', 'Choisis ton héros', '选择你的英雄'],
  ['Novo herói', 'New hero', 'Nuevo héroe', 'Nouveau héros', '新英雄'],
  ['{n} missão', '{n} quest', '{n} misión', '{n} quête', '{n}个任务'],
  ['{n} missões', '{n} quests', '{n} misiones', '{n} quêtes', '{n}个任务'],
  ['Apagar', 'Delete', 'Borrar', 'Supprimer', '删除'],
  ['Clique de novo para apagar', 'Click again to delete', 'Haz clic otra vez para borrar', 'Clique encore pour supprimer', '再次点击以删除'],
  ['Toque de novo para apagar', 'Tap again to delete', 'Toca otra vez para borrar', 'Touche encore pour supprimer', '再次点按以删除'],
  ['Nome', 'Name', 'Nombre', 'Nom', '名字'],
  ['Criar e entrar no vale', 'Create and enter the valley', 'Crear y entrar en el valle', 'Créer et entrer dans la vallée', '创建并进入山谷'],

  // Alone, the first word is a jump.
  ['Pular ▶▶', 'Skip ▶▶', 'Saltar ▶▶', 'Passer ▶▶', '跳过 ▶▶'],
  ['Começar', 'Begin', 'Empezar', 'Commencer', '开始'],
  ['Você caiu', 'You fell', 'Has caído', 'Tu es tombé', '你倒下了'],
  ['Os gatos do Fazendeiro venceram desta vez…', "The Farmer's cats won this time…", 'Los gatos del Granjero ganaron esta vez…', 'Les chats du Fermier ont gagné cette fois…', '这次农夫的猫赢了……'],
  ['Renascer na entrada', 'Rise again at the entrance', 'Renacer en la entrada', "Renaître à l'entrée", '在入口重生'],
  ['Renascer na vila', 'Rise again in the village', 'Renacer en la aldea', 'Renaître au village', '在村里重生'],
  ['Salvar e sair', 'Save and quit', 'Guardar y salir', 'Sauvegarder et quitter', '保存并退出'],
  ['Lenda de Quimbal', 'Legend of Quimbal', 'Leyenda de Quimbal', 'Légende de Quimbal', '昆巴尔传奇'],
  ['Você derrotou o Fazendeiro Malaquias com {n}, nível {l}.', 'You beat Farmer Malachi with {n}, level {l}.', 'Venciste al Granjero Malaquías con {n}, nivel {l}.', 'Tu as vaincu le Fermier Malachie avec {n}, niveau {l}.', '你用{n}（{l}级）击败了农夫马大胆。'],
  ['Começar {d}', 'Begin {d}', 'Empezar {d}', 'Commencer {d}', '开始{d}'],
  ['Continuar explorando', 'Keep exploring', 'Seguir explorando', "Continuer l'exploration", '继续探索'],
];
