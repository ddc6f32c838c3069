/*
 * Builds looks through buildLook and measures what comes out: how many meshes are left, how large
 * the bounding box is, and whether named moving parts still hang in the tree. The models are
 * preloaded once, before any test, because the looks place them synchronously by name. The broad
 * checks run over the keys of the catalog, so a new building is covered as soon as it is listed
 * there, while growth, stilts and motion are checked on keys picked by hand.
 */
import { Box3, Group, Mesh, Vector3 } from 'three';
import { beforeAll, describe, expect, it } from 'vitest';
import { preloadModels } from '../../../base/models';
import { buildingCatalog } from '../../core/catalog/buildings';
import { movingParts } from '../models/baking';
import type { Zone } from '../terrain/zone';
import { zones } from '../terrain/zones';
import { buildLook, hasLook, makeLook } from './looks';

const keys = Object.keys(buildingCatalog);

/**
 * Starts from a fresh group on each call, as a look expects an empty one. The default spot belongs
 * to no zone the tests add, so houses stand inland unless another id is passed.
 */
function build(key: string, level: number, spotId = 'spot'): { group: Group; meshes: number; size: Vector3 } {
  const group = new Group();
  buildLook(key, group, level, spotId);
  let meshes = 0;
  group.traverse(part => {
    if (part instanceof Mesh) meshes++;
  });
  return { group, meshes, size: new Box3().setFromObject(group).getSize(new Vector3()) };
}

beforeAll(preloadModels);

describe('the looks of buildings', () => {
  it('has one for all but the crops', () => {
    const without = keys.filter(key => !hasLook(key));
    expect(without).toEqual(keys.filter(key => buildingCatalog[key]?.crop));
    // Every plain object inherits a member called constructor, so a joined table with the usual
    // prototype would hand back a function here and makeLook would call it.
    expect(makeLook('constructor', new Group(), 1)).toBe(false);
  });

  it.each([1, 2, 3])('builds each of level %i in few meshes that fit its spot', level => {
    for (const key of keys.filter(hasLook)) {
      const { meshes, size } = build(key, level);
      expect(meshes, `meshes of ${key}`).toBeGreaterThan(0);
      // The smoke of the last level is four puffs.
      expect(meshes, `meshes of ${key}`).toBeLessThanOrEqual(level === 3 ? 9 : 4);
      expect(Math.max(size.x, size.z), `width of ${key}`).toBeLessThan(3.6);
      expect(size.y, `height of ${key}`).toBeGreaterThan(0.1);
    }
  });

  it.each(['galinheiro', 'cafeteria', 'poco'])('makes %s grander with each level', key => {
    // Compares the volumes of the bounding boxes: if level 1 fills 10, level 2 has to fill more
    // than 11 and level 3 more than 1.1 times what level 2 fills.
    const [first = 0, second = 0, third = 0] = [1, 2, 3].map(level => {
      const { x, y, z } = build(key, level).size;
      return x * y * z;
    });
    expect(second).toBeGreaterThan(1.1 * first);
    expect(third).toBeGreaterThan(1.1 * second);
  });

  it('puts the houses of a beach on stilts', () => {
    const land = { i: 90, j: 90, beach: true } as Zone;
    zones.set('90,90', land);
    // The same building on both kinds of spot; the part of the id before the colon is the key
    // under which the zone was added.
    const heights = (key: string): number[] => ['spot', '90,90:1'].map(spotId => build(key, 1, spotId).size.y);
    const [inland = 0, onSand = 0] = heights('bar');
    expect(onSand).toBeGreaterThan(inland + 0.5);
    // One distinct height means that the beach changes nothing for this building.
    expect(new Set(heights('quiosque')).size).toBe(1);
    // The table of zones is shared by the whole module, so the made-up beach is taken out again.
    zones.delete('90,90');
  });

  it('keeps apart what moves', () => {
    // A parent shows that the part is still in the tree after baking. Level 2 makes buildLook pass
    // over the animated look and run the maker of the mill itself.
    expect(movingParts(build('moinho', 2).group).blade?.parent).toBeTruthy();
    expect(movingParts(build('serraria', 1).group).saw?.parent).toBeTruthy();
    expect(movingParts(build('trenzinho', 1).group).train?.parent).toBeTruthy();
    expect(movingParts(build('bomba', 1).group).piston?.parent).toBeTruthy();
    expect(movingParts(build('aspersor', 1).group).spin?.parent).toBeTruthy();
  });
});
