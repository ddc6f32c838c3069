// The translations of the role-playing game's choices in the settings.
import type { TextRow } from '../base/language';

// biome-ignore format: one text a line
export const settingsTexts: readonly TextRow[] = [
  ['Jogo', 'Game', 'Juego', 'Jeu', '游戏'],
  ['Sim', 'Yes', 'Sí', 'Oui', '是'],
  ['Não', 'No', 'No', 'Non', '否'],
  ['Números de dano', 'Damage numbers', 'Números de daño', 'Chiffres de dégâts', '伤害数字'],
  ['Barra de vida dos monstros', "Monsters' life bars", 'Barra de vida de los monstruos', 'Barre de vie des monstres', '怪物血条'],
  ['Sempre', 'Always', 'Siempre', 'Toujours', '总是'],
  ['Só feridos', 'When hurt', 'Solo heridos', 'Si blessés', '受伤时'],
  ['Nunca', 'Never', 'Nunca', 'Jamais', '从不'],
  ['Nomes dos itens no chão', 'Names of items on the ground', 'Nombres de objetos en el suelo', 'Noms des objets au sol', '地上物品名称'],
  ['Todos', 'All', 'Todos', 'Tous', '全部'],
  ['Só mágicos ou melhores', 'Magic or better', 'Solo mágicos o mejores', 'Magiques ou mieux', '魔法及以上'],
  ['Ataque automático', 'Automatic attack', 'Ataque automático', 'Attaque automatique', '自动攻击'],
  ['Segurar o botão', 'Hold the button', 'Mantener el botón', 'Maintenir le bouton', '按住按键'],
  ['Até o alvo cair', 'Until it falls', 'Hasta que caiga', "Jusqu'à sa chute", '直到目标倒下'],
  ['Alvo e o próximo', 'On to the next', 'Objetivo y siguiente', 'Cible et suivante', '目标及下一个'],
  ['Pegar ouro ao passar', 'Pick up gold on the way', 'Recoger oro al pasar', "Ramasser l'or en passant", '走过时拾取金币'],
  ['Mira das habilidades', 'Skills aim at', 'Apuntar habilidades', 'Visée des compétences', '技能瞄准'],
  ['Mouse', 'Mouse', 'Ratón', 'Souris', '鼠标'],
  ['Monstro mais perto', 'Nearest monster', 'Monstruo más cercano', 'Monstre le plus proche', '最近的怪物'],
  ['Minimapa', 'Minimap', 'Minimapa', 'Mini-carte', '小地图'],
  ['Tremer a tela', 'Screen shake', 'Temblor de pantalla', "Tremblement de l'écran", '屏幕震动'],
  ['Dicas na tela', 'On-screen tips', 'Consejos en pantalla', "Conseils à l'écran", '屏幕提示'],
];
