// The four colour powers in the order of their numbers, with their colours and their names (which are translated).
import type { ColorPower } from './definition';

export interface ColorLook {
  readonly main: string;
  readonly light: string;
  readonly dark: string;
  readonly name: string;
}

export const colorPowerNames: readonly ColorPower[] = ['green', 'blue', 'red', 'yellow'];

export const colorPowerPalette: Readonly<Record<ColorPower, ColorLook>> = {
  green: { main: '#3ddc4a', light: '#b8ff7a', dark: '#137a3a', name: 'Verde' },
  blue: { main: '#2f8cff', light: '#9fe3ff', dark: '#173c9c', name: 'Azul' },
  red: { main: '#ff3b4e', light: '#ffb0a0', dark: '#8f0f2e', name: 'Vermelho' },
  yellow: { main: '#ffd21f', light: '#fff4a6', dark: '#b8780a', name: 'Amarelo' },
};
