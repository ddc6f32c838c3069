// Puts together what goes on legs, and keeps it on its feet: the game stops an animal at any moment of its walk, and
// none may hang in the air or sink into the ground.

import type { Clip, Figure } from './figure';
import { withoutHidden } from './hidden';
import { posed } from './posed';
import type { Shape } from './shape';
import { type Corner, solidBounds, type Triangle } from './solid';

/** A figure whose lowest corner is on the ground throughout its first clip, however its joints turn. */
export function walker(parts: Shape, joints: Figure['joints'], [gait, ...clips]: readonly [Clip, ...Clip[]]): Figure {
  const shape = withoutHidden(parts);
  return { shape, joints, clips: [grounded(gait, shape, joints), ...clips] };
}

function grounded(clip: Clip, shape: Shape, joints: Figure['joints']): Clip {
  const root = Object.keys(joints)[0] ?? '';
  const triangles = bareTriangles(shape);
  return {
    ...clip,
    pose: part => {
      const pose = clip.pose(part);
      const { low } = solidBounds(posed(joints, triangles, pose));
      const [x, y, z] = pose[root]?.move ?? [0, 0, 0];
      return { ...pose, [root]: { ...pose[root], move: [x, y - low[1], z] } };
    },
  };
}

/** A figure's triangles without their shade, which takes long to reckon. */
export function bareTriangles({ faces }: Shape): Triangle[] {
  return faces.flatMap(({ corners, joint, jointAt, color }): Triangle[] => {
    const [a, b, ...rest] = corners.map(
      (at): Corner => ({ at, joint: jointAt?.(at) ?? joint, color, light: [0, 0, 0] }),
    );
    return rest.map((c, i) => ({ corners: [a ?? c, rest[i - 1] ?? b ?? c, c], material: undefined }));
  });
}
