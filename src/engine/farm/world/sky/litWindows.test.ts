// Which parts of a building shine at night.
import { BufferAttribute, BufferGeometry, Color, Group, Mesh } from 'three';
import { expect, test } from 'vitest';
import { buildingObjects } from '../../core/building/buildingObjects';
import { farmScene } from '../../core/stage';
import { refreshWindows } from './litWindows';

/**
 * The normal of this triangle has no y part, while that of the flat one points straight up or
 * down; isUpright wants less than 0.5.
 */
const upright = [0, 0, 0, 1, 0, 0, 0, 1, 0];
const flat = [0, 0, 0, 0, 0, 1, 1, 0, 0];

/** A building of single triangles. */
function building(...faces: [corners: number[], colour: string][]): Group {
  const geometry = new BufferGeometry();
  // The colour is repeated for each of the three corners, as the geometry has no index.
  const colours = faces.flatMap(([, colour]) => [0, 1, 2].flatMap(() => new Color(colour).toArray()));
  geometry.setAttribute('position', new BufferAttribute(Float32Array.from(faces.flatMap(([corners]) => corners)), 3));
  geometry.setAttribute('color', new BufferAttribute(Float32Array.from(colours), 3));
  return new Group().add(new Mesh(geometry));
}

function litCorners(): number[] {
  refreshWindows();
  // The buildings are never added to the scene, so they can't be mistaken for the mesh of windows.
  const windows = farmScene.children.find(child => child instanceof Mesh);
  return windows instanceof Mesh ? [...windows.geometry.getAttribute('position').array] : [];
}

test('panes of glass are lit where they stand, walls and water are not, and new houses once they have grown', () => {
  const house = building([upright, '#8fd0ee'], [upright, '#e0683d'], [flat, '#8fd0ee']);
  house.position.set(5, 0, 0);
  buildingObjects.set('a', house);
  // One pane of three is left, moved by the 5 of its house: the second has the wrong colour, the
  // third lies flat.
  expect(litCorners()).toEqual([5, 0, 0, 6, 0, 0, 5, 1, 0]);
  const other = building([upright, '#8fd0ee']);
  other.userData.grow = 0.5;
  buildingObjects.set('b', other);
  // Nine numbers are one triangle, so the growing house is still left out; once grown, it makes
  // them 18.
  expect(litCorners()).toHaveLength(9);
  delete other.userData.grow;
  expect(litCorners()).toHaveLength(18);
  // The position is part of what refreshWindows compares, so a move alone makes it gather the
  // corners anew.
  house.position.x = 7;
  expect(litCorners()[0]).toBe(7);
  // The mesh stays in the scene without buildings, but holds no corners.
  buildingObjects.clear();
  expect(litCorners()).toEqual([]);
});
