// The game stops an animal wherever it is in its walk: no moment may show it in pieces, in the air or in the ground.
import { expect, test } from 'vitest';
import { modelsOf } from './index';
import { posed } from './kit/posed';
import { Raster } from './kit/raster';
import { Shape, type Vec3 } from './kit/shape';
import { solidBounds, type Triangle } from './kit/solid';
import { bareTriangles } from './kit/walker';

const moments = [0, 0.25, 0.5, 0.75];
const size = 120;

test.each(['people', 'farmAnimals', 'bigAnimals', 'furryAnimals', 'birds', 'waterAnimals'])(
  'whole and on their feet throughout their walk: %s',
  async family => {
    const faults = (await modelsOf(family)).flatMap(({ key, build }) => {
      const figure = build();
      const [gait] = figure instanceof Shape ? [] : figure.clips;
      if (figure instanceof Shape || !gait) return [`${key} does not move`];
      return moments.flatMap(moment => {
        const triangles = posed(figure.joints, bareTriangles(figure.shape), gait.pose(moment));
        const lowest = solidBounds(triangles).low[1];
        return [
          ...(gait.name === 'swim' || Math.abs(lowest) < 0.02 ? [] : [`${key} is at ${lowest.toFixed(3)} (${moment})`]),
          ...([0, 45, 90].some(degrees => loosePart(triangles, degrees) > 12)
            ? [`${key} is in pieces (${moment})`]
            : []),
        ];
      });
    });
    expect(faults).toEqual([]);
  },
);

/** The second largest piece of a figure's outline as seen from a side: if there is one, it hangs together with nothing. */
function loosePart(triangles: readonly Triangle[], degrees: number): number {
  const [cos, sin] = [Math.cos((degrees * Math.PI) / 180), Math.sin((degrees * Math.PI) / 180)];
  const raster = new Raster(size, size);
  const project = ([x, y, z]: Vec3): Vec3 => [
    size / 2 + (x * cos - z * sin) * 40,
    size - 30 - y * 40,
    x * sin + z * cos,
  ];
  triangles.forEach(({ corners: [a, b, c] }, i) => {
    raster.draw([project(a.at), project(b.at), project(c.at)], i);
  });
  const left = new Set([...raster.owners.keys()].filter(i => (raster.owners[i] ?? -1) >= 0));
  const parts: number[] = [];
  for (const start of left) {
    const part = [start];
    for (const at of part) {
      for (const y of [-2, -1, 0, 1, 2]) {
        for (const x of [-2, -1, 0, 1, 2]) if (left.delete(at + y * size + x)) part.push(at + y * size + x);
      }
    }
    parts.push(part.length);
  }
  return parts.sort((a, b) => b - a)[1] ?? 0;
}
