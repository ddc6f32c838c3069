// The translations of what fights say.
import type { TextRow } from '../../../base/language';

// biome-ignore format: one text a line
export const combatTexts: readonly TextRow[] = [
  ['Aprenda {s} na tela de habilidades (H)', 'Learn {s} on the skills screen (H)', 'Aprende {s} en la pantalla de habilidades (H)', "Apprends {s} sur l'écran des compétences (H)", '在技能界面学习{s}（H）'],
  ['Aprenda {s} na tela de habilidades', 'Learn {s} on the skills screen', 'Aprende {s} en la pantalla de habilidades', "Apprends {s} sur l'écran des compétences", '在技能界面学习{s}'],
  ['Nenhum corpo por perto para erguer', 'Nobody nearby to raise', 'No hay nadie cerca a quien levantar', 'Personne à relever dans les environs', '附近没有可以唤起的对象'],
  ['{n} derrotado!', '{n} defeated!', '¡{n} ha caído!', '{n} est vaincu !', '{n}被打败了！'],
  ['{n} foi tirar um cochilo na vila.', '{n} went to the village for a nap.', '{n} se fue al pueblo a echar una siesta.', '{n} est parti faire la sieste au village.', '{n}回村里打盹去了。'],
];
