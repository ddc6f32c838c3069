/*
 * Checks that buying a zone changes the colour of its ground while sand laid over the meadow stays
 * on top. No picture is rendered: the helper walks through the scene's meshes in render order and
 * keeps the colour of the last triangle over a point. Layers are painted in a microtask, so the
 * test has to wait before it reads a colour.
 */
import { Mesh } from 'three';
import { beforeEach, expect, test } from 'vitest';
import { farmState, newFarmState, setFarmState } from '../../core/save/state';
import { farmScene } from '../../core/stage';
import { buildGround, layGround, repaintMeadow } from './ground';
import { zoneAt } from './zones';

beforeEach(() => setFarmState(newFarmState()));

/** What shows there in the end: the colour of the last triangle that covers the point. */
function colourAt(x: number, z: number): string {
  const layers = farmScene.children.filter(child => child instanceof Mesh);
  let colour = '';
  for (const { geometry } of layers.sort((a, b) => a.renderOrder - b.renderOrder)) {
    const [positions, colours, index] = [
      geometry.getAttribute('position'),
      geometry.getAttribute('color'),
      geometry.index,
    ];
    for (let first = 0; index && first < index.count; first += 3) {
      const corners = [0, 1, 2].map(n => index.getX(first + n));
      const sides = corners.map((a, n) => {
        const b = corners[(n + 1) % 3] ?? a;
        const [ax, az] = [positions.getX(a), positions.getZ(a)];
        // Triangles that face up give no positive value for a point inside them or on their
        // border.
        return (positions.getX(b) - ax) * (z - az) - (positions.getZ(b) - az) * (x - ax);
      });
      const [a = 0] = corners;
      if (sides.every(side => side <= 0))
        colour = [colours.getX(a), colours.getY(a), colours.getZ(a)].map(part => part.toFixed(2)).join();
    }
  }
  return colour;
}

test('land that is bought turns into lawn at once, and its neighbours keep their sand', async () => {
  buildGround();
  const { x, z, d } = zoneAt(0, 2);
  layGround(sand => sand.rectangle(-50, z + d / 2 - 1, 50, 60, '#ffffff'));
  await Promise.resolve();
  const wild = colourAt(x + 1, z);
  // Changes the state alone; the meadow keeps its old colours until it is repainted.
  farmState.zones.push('0,2');
  repaintMeadow();
  await Promise.resolve();
  expect(colourAt(x + 1, z)).not.toBe(wild);
  expect(colourAt(x + 1, z + d / 2 - 0.5)).toBe('1.00,1.00,1.00');
});
