// The translations of what befalls the hero.
import type { TextRow } from '../../../base/language';

// biome-ignore format: one text a line
export const rpgHeroTexts: readonly TextRow[] = [
  ['Ponto de viagem descoberto', 'Travel point discovered', 'Punto de viaje descubierto', 'Point de voyage découvert', '发现传送点'],
  ['Nível {n}!', 'Level {n}!', '¡Nivel {n}!', 'Niveau {n} !', '升到{n}级！'],
  ['+{a} pontos de atributo · +{b} de habilidade', '+{a} attribute points · +{b} for skills', '+{a} puntos de atributo · +{b} de habilidad', "+{a} points d'attribut · +{b} de compétence", '+{a}属性点 · +{b}技能点'],
  ['Nova habilidade disponível: {s}', 'New skill to learn: {s}', 'Nueva habilidad disponible: {s}', 'Nouvelle compétence disponible : {s}', '可学习新技能：{s}'],
  ['Você perdeu {n} de ouro', 'You lost {n} gold', 'Perdiste {n} de oro', "Tu as perdu {n} pièces d'or", '你失去了{n}金币'],
  ['Masmorra completa ✔ · os monstros voltaram', 'Dungeon cleared ✔ · the monsters are back', 'Mazmorra completada ✔ · los monstruos han vuelto', 'Donjon terminé ✔ · les monstres sont revenus', '地牢已通关 ✔ · 怪物又回来了'],
  ['Os monstros ficaram mais fortes… e os tesouros melhores.', 'The monsters have grown stronger… and the treasures better.', 'Los monstruos son más fuertes… y los tesoros, mejores.', 'Les monstres sont plus forts… et les trésors meilleurs.', '怪物变强了……宝藏也更好了。'],
  ['O herói continuou em outra aba', 'The hero went on in another tab', 'El héroe siguió en otra pestaña', 'Le héros a continué dans un autre onglet', '英雄已在另一个标签页继续'],
];
