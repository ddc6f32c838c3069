// What the page tests of the engine share: one engine at a time, small levels to play, and time that goes frame by frame.
import { type MockInstance, vi } from 'vitest';
import type { LevelDef } from '../level/definition';
import type { Engine } from './engine';

type CampaignModule = typeof import('../level/campaign');

export const frameTime = 1 / 60;

/** The engine that was opened last, and what it tells the player. */
export let engine: Engine;
export let toast: MockInstance<Engine['ui']['toast']>;

/** For `vi.mock` of the art files: blank pictures, so that nothing depends on how they are drawn. */
export function blankArt(...keys: readonly string[]): Record<'engineArt' | 'gameArt', Record<string, string>> {
  const picture = Object.assign(document.createElement('canvas'), { width: 8, height: 8 }).toDataURL();
  return { engineArt: Object.fromEntries(keys.map(key => [`/${key}.png`, picture])), gameArt: {} };
}

/** For `vi.mock` of the campaign: small levels in the place of the game's own, by their ids. */
export function ownCampaign(
  campaign: CampaignModule,
  levels: Readonly<Record<string, Partial<LevelDef>>>,
  order: readonly string[] = Object.keys(levels),
  hub?: string,
  rows: readonly (readonly string[])[] = [],
): CampaignModule {
  const files = Object.entries(levels).map(([id, fields]) => [`/${id}.json`, smallLevel(fields)] as const);
  const built = campaign.buildCampaign(Object.fromEntries(files), { title: '', order, hub, rows });
  return {
    ...campaign,
    ...built,
    campaignIndex: id => order.indexOf(id),
  };
}

/** A field of grass from −6 to 6, with the player in its middle. */
export function smallLevel(fields: Partial<LevelDef> = {}): LevelDef {
  return {
    id: 'prova',
    name: 'Prova',
    start: { pos: [0, 1, 0], view: 0 },
    requiredCrystals: [],
    blocks: [{ type: 'grass', from: [-6, 0, -6], to: [6, 0, 6] }],
    entities: [],
    ...fields,
  };
}

// The engine is not imported above: what a test puts in the place of its parts may come from this file.
export async function openEngine(): Promise<void> {
  const [{ preloadArt }, { setLanguage }] = await Promise.all([import('../base/art'), import('../base/language')]);
  const { Engine } = await import('./engine');
  setLanguage('pt');
  await preloadArt();
  const container = document.body.appendChild(document.createElement('div'));
  container.style.cssText = 'position: fixed; inset: 0 auto auto 0; width: 640px; height: 400px';
  engine = new Engine(container);
  toast = vi.spyOn(engine.ui, 'toast');
}

export function closeEngine(): void {
  engine.gpu?.dispose();
  engine.container.remove();
}

/** Starts play in a small level. */
export function enterLevel(fields: Partial<LevelDef>): void {
  engine.loadDef(smallLevel(fields), -1);
  engine.startGame(true);
  engine.slowT = 0;
  toast.mockClear();
}

/** Lets time pass, with these keys held. Nothing is drawn. */
export function play(seconds: number, ...held: readonly string[]): void {
  engine.input.simHold(held);
  for (let i = 0; i < Math.round(seconds / frameTime); i++) engine.frame(frameTime, false);
  engine.input.simHold([]);
}

/** Presses keys, all in one frame. */
export function press(...codes: readonly string[]): void {
  for (const code of codes) engine.input.simPress(code);
  engine.frame(frameTime, false);
  engine.input.simHold([]);
}

/** What the player was told in the level. */
export function toasts(): string[] {
  return toast.mock.calls.map(([text]) => text);
}

/** Waits until the check holds, as long as a busy machine may need. */
export function soon(check: () => void): Promise<void> {
  return vi.waitFor(check);
}
