// What every such settings page says, and its translations.
import type { TextRow } from '../../base/language';

// biome-ignore format: one text a line
export const settingsTexts: readonly TextRow[] = [
  ['JOGO', 'GAME', 'JUEGO', 'JEU', '游戏'],
  ['CONTROLES', 'CONTROLS', 'CONTROLES', 'COMMANDES', '操作'],
  ['Música', 'Music', 'Música', 'Musique', '音乐'],
  ['Efeitos', 'Effects', 'Efectos', 'Effets', '音效'],
];
