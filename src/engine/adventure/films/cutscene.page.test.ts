import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { storageKey } from '../../base/config';
import { Npc } from '../../entities/createEntity';
import { levelTable } from '../../level/campaign';
import type { CarriedRecord, LevelDef } from '../../level/definition';
import { closeEngine, engine, enterLevel, openEngine, play, press, soon } from '../../run/testEngine';
import { forgetOpening, replayOpening } from './opening';

vi.mock('../../base/artFiles', async () => (await import('../../run/testEngine')).blankArt('icon_player'));

vi.mock(import('../../level/campaign'), async original => {
  const mundo: Partial<LevelDef> = { components: [{ type: 'isoFree' }, { type: 'cameraIso' }] };
  const cena: Partial<LevelDef> = { cutscene: [{ t: 60 }] };
  const { ownCampaign } = await import('../../run/testEngine');
  return ownCampaign(await original(), { mundo, cena, gruta: {} }, ['gruta'], 'mundo');
});

const seenKey = storageKey('cine-mundo');

beforeEach(async () => {
  localStorage.clear();
  forgetOpening();
  await openEngine();
});

afterEach(() => {
  vi.restoreAllMocks();
  setOpening({});
  closeEngine();
});

function enterScene(cutscene: readonly CarriedRecord[], fields: Partial<LevelDef> = {}): void {
  enterLevel({ components: [{ type: 'isoFree' }, { type: 'cameraIso', height: 15 }], cutscene, ...fields });
}

/** Gives the hub an opening, or takes it back. */
function setOpening({ cinematic, opening }: Pick<LevelDef, 'cinematic' | 'opening'>): void {
  Object.assign(levelTable.mundo ?? {}, { cinematic, opening });
}

function film(): Element | null {
  return engine.container.querySelector('.film:not(.over)');
}

test('camera, villagers, heroine and words follow the steps, and nobody plays', () => {
  const ana = { type: 'npc', pos: [0, 1, 3], tag: 'ana', hidden: true } as const;
  enterScene(
    [
      {
        t: 2,
        cam: { x: 5, y: 1, z: 0, viewH: 9, cut: true },
        show: ['ana'],
        move: [{ tag: 'ana', to: [0, 0.5, -3], speed: 4 }],
        tiri: { at: [-4, 1, 0], to: [4, 1, 0], speed: 1 },
        text: 'Olá!',
        who: 'Ana',
      },
      { t: 1, cam: { x: 0, y: 1, z: 0 }, hide: ['ana'] },
      { t: 9 },
    ],
    { entities: [ana] },
  );
  const villager = engine.entities.find(entity => entity instanceof Npc);
  const words = engine.ui.el.querySelector('.scene-screen .dialog');
  play(1, 'ArrowRight');
  expect([engine.cam.viewH, engine.cam.target.x, villager?.alive]).toEqual([9, 5, true]);
  expect(words?.textContent).toMatch(/Ana.*Olá!/);
  expect(villager?.obj.position.z).toBeCloseTo(-1);
  // At her own speed she would come too late.
  expect(engine.player.x).toBeCloseTo(0);
  play(1, 'ArrowRight');
  expect(engine.player.x).toBeCloseTo(4);
  expect(villager?.obj.position.z).toBe(-3);

  play(1);
  expect([engine.cam.viewH, villager?.alive]).toEqual([15, false]);
  expect(engine.cam.target.x).toBeCloseTo(0);
  expect(words?.classList.contains('hidden')).toBe(true);
  expect([engine.stats.time, engine.state]).toEqual([0, 'playing']);
});

test.each([
  ['gruta', 'gruta'],
  [undefined, 'mundo'],
  ['mundo', 'mundo'],
])('a scene that names %s leads to %s, and nobody plays on the way', async (next, level) => {
  enterScene([{ t: 0.1 }], { next });
  play(0.2);
  const { x } = engine.player;
  play(0.5, 'ArrowRight');
  expect([engine.player.x, localStorage.getItem(seenKey)]).toEqual([x, '1']);
  await soon(() => expect(engine.def.id).toBe(level));
  expect(engine.cut).toBeUndefined();
  play(2);
  play(0.5, 'ArrowRight');
  expect(engine.player.x).not.toBe(x);
});

test('a scene is skipped once, by the button or a key; taps as in a talk don’t count', async () => {
  enterScene([{ t: 60 }]);
  const load = vi.spyOn(engine, 'loadDef');
  const button = engine.ui.el.querySelector<HTMLElement>('.skip-film');
  for (const code of ['KeyF', 'Space', 'Enter', 'KeyF']) {
    play(0.2);
    play(0.3, code);
  }
  expect(engine.cut?.over).toBe(false);
  play(0.1);
  press('Escape');
  expect(engine.cut?.over).toBe(true);
  button?.click();
  press('Enter');
  await soon(() => expect(engine.def.id).toBe('mundo'));
  play(1);
  expect(load).toHaveBeenCalledOnce();
});

test.each([
  ['film', { cinematic: [{ t: 60 }] }],
  ['scene', { opening: 'cena' }],
])('a hub’s opening, a %s, is seen once, also where nothing can be stored', async (_, opening) => {
  setOpening(opening);
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new Error('full');
  });
  engine.onMenu('title', 'play');
  engine.onMenu('title', 'play');
  expect(engine.ui.el.querySelectorAll('.skip-film')).toHaveLength(1);
  engine.ui.el.querySelector<HTMLElement>('.skip-film')?.click();
  await soon(() => expect([engine.def.id, engine.frozen]).toEqual(['mundo', false]));

  engine.toTitle();
  engine.onMenu('title', 'play');
  expect([engine.def.id, film(), engine.cut]).toEqual(['mundo', null, undefined]);
});

test('whoever watches the film again from a paused level goes on there', () => {
  setOpening({ cinematic: [{ t: 60 }] });
  enterLevel({ id: 'fase' });
  engine.pause();
  replayOpening(engine);
  expect([film() !== null, engine.ui.current]).toEqual([true, undefined]);
  engine.ui.el.querySelector<HTMLElement>('.skip-film')?.click();
  expect([engine.def.id, engine.state, engine.ui.current]).toEqual(['fase', 'paused', 'pause']);
});
