import type { Mesh } from 'three';
import { expect, test, vi } from 'vitest';

const view = vi.hoisted(() => ({ isOpen: false }));
vi.mock('../../core/culling', () => ({ isInView: () => view.isOpen }));

/** What stands around a new farm that is dressed before or after the start zone has got its grass. */
async function growLand(dressedFirst: boolean): Promise<string[]> {
  vi.resetModules();
  const { preloadModels } = await import('../../../base/models');
  const { newFarmState, setFarmState } = await import('../../core/save/state');
  const { farmScene } = await import('../../core/stage');
  const { scatterGrass } = await import('./scenery');
  const { bareZones, refreshSceneryAround, tickWilderness } = await import('./wilderness');
  await preloadModels();
  setFarmState(newFarmState());
  refreshSceneryAround();
  expect(bareZones.size).toBe(25);

  // What is in sight is dressed at once, and the rest piece by piece, the nearest first.
  view.isOpen = dressedFirst;
  if (dressedFirst) tickWilderness();
  expect(bareZones.size).toBe(dressedFirst ? 0 : 25);
  scatterGrass();
  while (bareZones.size > 0) tickWilderness();

  const shapes: string[] = [];
  farmScene.updateMatrixWorld();
  farmScene.traverse(object => {
    const { geometry } = object as Mesh;
    const places: ArrayLike<number> = geometry?.getAttribute('position')?.array ?? [];
    if (places.length > 0)
      shapes.push(
        `${places.length} ${Array.from(places, (place, i) => place * (i % 7)).reduce((sum, part) => sum + part)}`,
      );
  });
  return shapes.sort();
}

test('every plant has its place, whether the land is dressed at once or piece by piece', async () => {
  const atOnce = await growLand(true);
  expect(atOnce.length).toBeGreaterThan(20);
  expect(await growLand(false)).toEqual(atOnce);
});
