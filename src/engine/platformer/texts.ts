// What the platformer says.
import type { TextRow } from '../base/language';

// biome-ignore format: one text a line
export const platformerTexts: readonly TextRow[] = [
  ['Pular', 'Jump', 'Saltar', 'Sauter', '跳'],
  ['Pisão', 'Pound', 'Pisotón', 'Pilon', '重踩'],
  ['Queijo Dourado!', 'Golden cheese!', '¡Queso dorado!', 'Fromage doré !', '黄金奶酪！'],
  ['Ponto de controle!', 'Checkpoint!', '¡Punto de control!', 'Point de contrôle !', '检查点！'],
  ['No topo do mastro!', 'Top of the pole!', '¡En lo alto del mástil!', 'En haut du mât !', '旗杆顶端！'],
  ['Chegada!', 'Finish!', '¡Meta!', 'Arrivée !', '到终点啦！'],
  ['+1 vida!', '+1 life!', '¡+1 vida!', '+1 vie !', '+1 条命！'],
  ['Vidas: {n}', 'Lives: {n}', 'Vidas: {n}', 'Vies : {n}', '生命：{n}'],
];
