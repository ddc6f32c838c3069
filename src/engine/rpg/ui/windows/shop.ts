// Shops: what they offer, and what they take.
import type { UiShell } from '../shell';

export function openShop(_shell: UiShell, _npc: string, _kind: 'shop' | 'smith' | 'food'): void {}

export function renderShop(_shell: UiShell): void {}
