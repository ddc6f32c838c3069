/*
 * Checks obstacles in a real page with the models loaded: how they are drawn, worked, cleared and,
 * for trees, grown back. Each test adds obstacles, puts the farmer beside or away from them and
 * ticks the work by hand. The results are read from the scene, the labels and the farm state. The
 * farmer starts at 40, 40, out of reach of all that the tests add.
 */
import { Mesh, ShaderMaterial, Vector3 } from 'three';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { preloadModels } from '../../../base/models';
import { farmPlayer } from '../../core/player';
import { farmState, newFarmState, setFarmState } from '../../core/save/state';
import { farmScene } from '../../core/stage';
import { openTestPage } from '../../front/testPage';
import { addObstacle, obstacles } from './obstacles';
import { tickObstacleWork } from './obstacleWork';
import { drawStillThings } from './stillThings';
import { tickTrees } from './trees';

const zone = '0,0';

beforeAll(async () => {
  await preloadModels();
  openTestPage();
});

beforeEach(() => {
  setFarmState(newFarmState());
  farmPlayer.o.position.set(40, 0, 40);
});

/** But for the bar over the work, which belongs to no zone. */
function drawnMeshes(): number {
  let drawn = 0;
  farmScene.updateMatrixWorld();
  // Skips whatever lies under a hidden parent, so only what would be drawn is counted; the bar is
  // told by its shader material.
  farmScene.traverseVisible(part => {
    if (part instanceof Mesh && part.material.visible && !(part.material instanceof ShaderMaterial)) drawn++;
  });
  return drawn;
}

test('all that stands in a zone is drawn at once, but for what is being worked', () => {
  // Stumps at x 0, 6 and 12, rocks at 3 and 9; the farmer will stand 1 away from the rock at 3.
  for (let i = 0; i < 5; i++) addObstacle(`${zone}#${i}`, 3 * i, 0, i % 2 ? 'rocha' : 'toco');
  drawStillThings();
  expect(drawnMeshes()).toBe(1);
  farmPlayer.o.position.set(3, 0, 1);
  tickObstacleWork(0.1);
  expect(obstacles.map(({ progress }) => progress)).toEqual([0, 0.1, 0, 0, 0]);
  // The rock being worked has a mesh of its own beside the shared one.
  expect(drawnMeshes()).toBe(2);
  // A rock takes 3 seconds; these 30 ticks come on top of the first, 3.1 in all, so rounding can't
  // leave it unfinished.
  for (let i = 0; i < 30; i++) tickObstacleWork(0.1);
  expect(farmState.obsDone).toEqual([`${zone}#1`]);
  // The rock adds 2 to the 6 that were there.
  expect(farmState.res.pedra).toBe(8);
  farmPlayer.o.position.set(40, 0, 40);
  tickObstacleWork(0.1);
  expect(drawnMeshes()).toBe(1);
});

test('who stands too far from a log is told so, and sees the bar only while somebody works', () => {
  const log = addObstacle(`${zone}#log`, 20, 0, 'tronco');
  // The log's label after one tick with the farmer `away` from it along x.
  const said = (away: number): string | null | undefined => {
    farmPlayer.o.position.set(20 + away, 0, 0);
    tickObstacleWork(0.1);
    return log.label?.textContent;
  };
  expect(said(2)).toContain('chegue mais perto');
  expect(said(1.4)).toBe('🪵');
  expect(said(2)).toContain('chegue mais perto');
  // Of the three ticks only the one at 1.4 counted as work.
  expect(log.progress).toBe(0.1);
});

test('a tree falls away from the farmer, however it was turned, and grows back in two minutes', () => {
  vi.useFakeTimers();
  const tree = addObstacle(`${zone}#t0`, 10, 10, 'arvore', 1);
  farmPlayer.o.position.set(11.2, 0, 10);
  // The full 6 seconds of a tree, so the next tick fells it.
  tree.progress = 6;
  tickObstacleWork(0.01);
  expect(farmState.res.madeira).toBe(15);
  tickTrees(0.7);
  tree.obj.updateMatrixWorld();
  const top = new Vector3(0, 2, 0).applyMatrix4(tree.obj.matrixWorld);
  // The farmer stands on the +x side, so a point 2 up the trunk must have moved over 1.9 towards
  // -x, with z unchanged.
  expect(top.x).toBeLessThan(8.1);
  expect(top.z).toBeCloseTo(10);

  farmPlayer.o.position.set(40, 0, 40);
  // One second short of two minutes nothing has grown; two more pass the mark, and the tree
  // returns with its id, place and variant.
  vi.advanceTimersByTime(119_000);
  tickTrees(3);
  expect(obstacles).not.toContainEqual(expect.objectContaining({ type: 'arvore' }));
  vi.advanceTimersByTime(2000);
  tickTrees(3);
  expect(obstacles.at(-1)).toMatchObject({ id: `${zone}#t0`, x: 10, z: 10, type: 'arvore', k: 1 });
  vi.useRealTimers();
});
