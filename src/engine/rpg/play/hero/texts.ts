// The translations of what the hero's steps tell.
import type { TextRow } from '../../../base/language';

export const rpgHeroTexts: readonly TextRow[] = [
  [
    'Ponto de viagem descoberto',
    'Travel point discovered',
    'Punto de viaje descubierto',
    'Point de voyage découvert',
    '发现传送点',
  ],
];
