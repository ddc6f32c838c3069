// The translations of what the world says.
import type { TextRow } from '../../../base/language';

// biome-ignore format: one text a line
export const worldTexts: readonly TextRow[] = [
  ['Ponto de viagem', 'Travel point', 'Punto de viaje', 'Point de voyage', '传送点'],
  ['O baú está vazio', 'The chest is empty', 'El cofre está vacío', 'Le coffre est vide', '宝箱是空的'],
  ['Trancado: derrote o chefe da masmorra', 'Locked: defeat the dungeon boss', 'Cerrado: derrota al jefe de la mazmorra', 'Verrouillé : bats le boss du donjon', '已上锁：击败地牢首领'],
];
