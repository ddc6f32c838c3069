import { Mesh, type MeshBasicMaterial, Vector3 } from 'three';
import { beforeAll, expect, test } from 'vitest';
import { preloadArt } from '../base/art';
import type { EntityDef } from '../level/definition';
import { createEntity, Star } from './createEntity';

beforeAll(preloadArt);

function build(type: string, fields: Partial<EntityDef> = {}): ReturnType<typeof createEntity> {
  return createEntity({ ...fields, type, pos: [2, 5, -3] }, 'none');
}

test.each([
  ['crystal', { color: 'red' }],
  ['heart', {}],
  ['star', {}],
  ['checkpoint', {}],
  ['lever', {}],
  ['sign', {}],
  ['portal', {}],
  ['deco', { kind: 'sprite', key: 'no such picture' }],
  ['deco', { kind: 'tree' }],
  ['deco', {}],
  ['enemy', { kind: 'blob' }],
  ['enemy', { kind: 'slime' }],
  ['enemy', { kind: 'ghost' }],
  ['enemy', { kind: 'brute' }],
])('%s %o stands on the bottom of its cell and faces the camera', (type, fields) => {
  const entity = build(type, fields);
  for (let i = 0; i < 60; i++) entity.update(0.1, 1.2);
  expect(entity.obj.position.toArray()).toEqual([2, 4.5, -3]);
  expect(entity.obj.rotation.y).toBe(1.2);
  expect(entity.center(new Vector3()).toArray()).toEqual([2, 5, -3]);
});

test('what nothing can show is refused', () => {
  expect(() => build('constructor')).toThrow('[level]');
  expect(() => build('enemy', { kind: 'constructor' })).toThrow('[level]');
});

test('a taken star is faint, and solid again in a new game', () => {
  const star = build('star');
  const [picture] = star.obj.children;
  if (!(star instanceof Star && picture instanceof Mesh)) throw new Error('not a star');
  const material = picture.material as MeshBasicMaterial;
  star.setGhost(true);
  expect([material.transparent, material.opacity]).toEqual([true, 0.35]);
  star.setGhost(false);
  expect([material.transparent, material.opacity]).toEqual([false, 1]);
});
