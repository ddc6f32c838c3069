// What the rescue says.
import type { TextRow } from '../base/language';

// biome-ignore format: one text a line
export const rescueTexts: readonly TextRow[] = [
  ['Pular', 'Jump', 'Saltar', 'Sauter', '跳'],
  ['Arremessar', 'Throw', 'Lanzar', 'Lancer', '投掷'],
  ['fila', 'row', 'fila', 'file', '队伍'],
  ['Melhor', 'Best', 'Mejor', 'Record', '最佳'],
  ['Fila arrebentou!', 'The row broke!', '¡Se rompió la fila!', 'La file a cassé !', '队伍散了！'],
  ['Bônus de tempo', 'Time bonus', 'Bono de tiempo', 'Bonus de temps', '时间奖励'],
];
