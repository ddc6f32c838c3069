// The translations of what the tables say.
import type { TextRow } from '../../base/language';

// biome-ignore format: one text a line
export const rpgTexts: readonly TextRow[] = [
  ['Arma', 'Weapon', 'Arma', 'Arme', '武器'],
  ['Cabeça', 'Head', 'Cabeza', 'Tête', '头部'],
  ['Corpo', 'Body', 'Cuerpo', 'Corps', '身体'],
  ['Mãos', 'Hands', 'Manos', 'Mains', '手部'],
  ['Pés', 'Feet', 'Pies', 'Pieds', '脚部'],
  ['Anel', 'Ring', 'Anillo', 'Anneau', '戒指'],
  ['Amuleto', 'Amulet', 'Amuleto', 'Amulette', '护身符'],

  ['Força', 'Strength', 'Fuerza', 'Force', '力量'],
  ['Destreza', 'Dexterity', 'Destreza', 'Dextérité', '敏捷'],
  ['Vitalidade', 'Vitality', 'Vitalidad', 'Vitalité', '体力'],
  ['Energia', 'Energy', 'Energía', 'Énergie', '能量'],
  ['Dano corpo a corpo (Cavaleiro)', 'Melee damage (Knight)', 'Daño cuerpo a cuerpo (Caballero)', 'Dégâts au corps à corps (Chevalier)', '近战伤害（骑士）'],
  ['Dano com arco, armadura e crítico', 'Bow damage, armor and critical hits', 'Daño con arco, armadura y críticos', "Dégâts à l'arc, armure et coups critiques", '弓箭伤害、护甲和暴击'],
  ['Vida', 'Life', 'Vida', 'Vie', '生命'],
  ['Recurso e dano das magias', 'Resource and spell damage', 'Recurso y daño de los hechizos', 'Ressource et dégâts des sorts', '资源与法术伤害'],

  ['Comum', 'Common', 'Común', 'Commun', '普通'],
  ['Mágico', 'Magic', 'Mágico', 'Magique', '魔法'],
  ['Raro', 'Rare', 'Raro', 'Rare', '稀有'],
  ['Lendário', 'Legendary', 'Legendario', 'Légendaire', '传奇'],

  // A rare item's name: one of these …
  ['Garra', 'Claw', 'Garra', 'Griffe', '利爪'],
  ['Presa', 'Fang', 'Colmillo', 'Croc', '獠牙'],
  ['Sombra', 'Shadow', 'Sombra', 'Ombre', '暗影'],
  ['Brasa', 'Ember', 'Brasa', 'Braise', '余烬'],
  ['Trovão', 'Thunder', 'Trueno', 'Tonnerre', '雷霆'],
  ['Espinho', 'Thorn', 'Espina', 'Épine', '荆棘'],
  ['Lua', 'Moon', 'Luna', 'Lune', '月光'],
  ['Raiz', 'Root', 'Raíz', 'Racine', '树根'],
  ['Cinza', 'Ash', 'Ceniza', 'Cendre', '灰烬'],
  ['Bigode', 'Whisker', 'Bigote', 'Moustache', '胡须'],
  // … and one of these behind it, which has to suit all of them.
  ['Faminta', 'of Hunger', 'del Hambre', 'de la Faim', '「饥饿」'],
  ['Faminto', 'of Hunger', 'del Hambre', 'de la Faim', '「饥饿」'],
  ['Sangrenta', 'of Blood', 'de Sangre', 'de Sang', '「鲜血」'],
  ['Sangrento', 'of Blood', 'de Sangre', 'de Sang', '「鲜血」'],
  ['do Celeiro', 'of the Barn', 'del Granero', 'de la Grange', '「谷仓」'],
  ['Silenciosa', 'of Silence', 'del Silencio', 'du Silence', '「寂静」'],
  ['Silencioso', 'of Silence', 'del Silencio', 'du Silence', '「寂静」'],
  ['Eterna', 'of Eternity', 'de la Eternidad', "de l'Éternité", '「永恒」'],
  ['Eterno', 'of Eternity', 'de la Eternidad', "de l'Éternité", '「永恒」'],
  ['do Brejo', 'of the Bog', 'del Pantano', 'du Marais', '「沼泽」'],
  ['Roedora', 'of Gnawing', 'de los Roedores', 'des Rongeurs', '「啃噬」'],
  ['Roedor', 'of Gnawing', 'de los Roedores', 'des Rongeurs', '「啃噬」'],
  ['Torta', 'of Mischief', 'de la Travesura', 'de la Malice', '「诡计」'],
  ['Torto', 'of Mischief', 'de la Travesura', 'de la Malice', '「诡计」'],
  ['Uivante', 'of Howling', 'del Aullido', 'du Hurlement', '「嚎叫」'],
  ['de Queijo', 'of Cheese', 'de Queso', 'de Fromage', '「奶酪」'],
];
