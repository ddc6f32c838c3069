// Reads a component's field as the type that the reader needs; a level file may hold anything.
import type { ComponentRecord } from './definition';

export function numberOf(component: ComponentRecord | undefined, key: string, otherwise: number): number {
  const value = component?.[key];
  return typeof value === 'number' && Number.isFinite(value) ? value : otherwise;
}

export function textOf(component: ComponentRecord | undefined, key: string, otherwise = ''): string {
  const value = component?.[key];
  return typeof value === 'string' ? value : otherwise;
}

/** The entries of a comma-separated text, trimmed, without empty ones. */
export function splitList(text: string): string[] {
  return text
    .split(',')
    .map(entry => entry.trim())
    .filter(entry => entry);
}
