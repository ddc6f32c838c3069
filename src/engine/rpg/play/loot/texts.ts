// The translations of what is said about things.
import type { TextRow } from '../../../base/language';

// biome-ignore format: one text a line
export const lootTexts: readonly TextRow[] = [
  ['Mochila cheia!', 'Your bag is full!', '¡Mochila llena!', 'Sac plein !', '背包满了！'],
  ['Sem poções de vida', 'No life potions', 'Sin pociones de vida', 'Plus de potions de vie', '没有生命药水了'],
  ['Sem poções de energia', 'No energy potions', 'Sin pociones de energía', "Plus de potions d'énergie", '没有能量药水了'],
  ['Isto é material: guarde para uma missão', 'This is material: keep it for a quest', 'Esto es material: guárdalo para una misión', "C'est un matériau : garde-le pour une quête", '这是材料：留着做任务吧'],
  ['Você já está na vila', 'You are already in the village', 'Ya estás en la aldea', 'Tu es déjà au village', '你已经在村子里了'],
  ['Na masmorra, use a saída (portal azul)', 'In a dungeon, use the way out (the blue portal)', 'En la mazmorra, usa la salida (portal azul)', 'Dans un donjon, prends la sortie (portail bleu)', '在地牢里请走出口（蓝色传送门）'],
  ['Sem pergaminhos de portal (compre com a Dona Avelã)', 'No portal scrolls (Mrs. Hazel sells them)', 'Sin pergaminos de portal (los vende doña Avellana)', 'Plus de parchemins de portail (Madame Noisette en vend)', '没有传送卷轴了（榛子太太那里有卖）'],
];
