// A figure as it stands at one moment of a clip, for pictures.

import type { Figure, Pose } from './figure';
import { quaternion } from './glb';
import { cross, subtract, type Vec3 } from './shape';
import type { Corner, Triangle } from './solid';

/** With `sewn`, corners that lie in one place at rest stay together, halfway between their joints. */
export function posed<Drawn extends Triangle>(
  joints: Figure['joints'],
  solid: readonly Drawn[],
  pose: Readonly<Record<string, Pose>>,
  sewn = false,
): Drawn[] {
  const first = Object.keys(joints)[0] ?? '';
  const moved = (name: string, place: Vec3): Vec3 => {
    const joint = joints[name];
    if (!joint) return place;
    const turned = moveBy(pose[name] ?? {}, joint.at, place);
    return joint.parent ? moved(joint.parent, turned) : turned;
  };
  const keyOf = ({ at, joint = first }: Corner): string => (sewn ? at.map(part => part.toFixed(4)).join() : joint);
  const jointsAt = new Map<string, Set<string>>();
  for (const corner of solid.flatMap(({ corners }) => corners)) {
    const key = keyOf(corner);
    jointsAt.set(key, (jointsAt.get(key) ?? new Set()).add(corner.joint ?? first));
  }
  const follow = (corner: Corner): Corner => {
    const places = [...(jointsAt.get(keyOf(corner)) ?? [])].map(joint => moved(joint, corner.at));
    const [x, y, z] = places.reduce((sum, place) => [sum[0] + place[0], sum[1] + place[1], sum[2] + place[2]]);
    return { ...corner, at: [x / places.length, y / places.length, z / places.length] };
  };
  return solid.map(triangle => {
    const [a, b, c] = triangle.corners;
    return { ...triangle, corners: [follow(a), follow(b), follow(c)] };
  });
}

function moveBy({ turn = [0, 0, 0], move = [0, 0, 0] }: Pose, around: Vec3, place: Vec3): Vec3 {
  const [qx = 0, qy = 0, qz = 0, qw = 1] = quaternion(turn);
  const arm = subtract(place, around);
  const axis: Vec3 = [qx, qy, qz];
  const side = cross(axis, arm).map(part => part * 2) as unknown as Vec3;
  const twist = cross(axis, side);
  return [0, 1, 2].map(
    i => (around[i] ?? 0) + (arm[i] ?? 0) + qw * (side[i] ?? 0) + (twist[i] ?? 0) + (move[i] ?? 0),
  ) as unknown as Vec3;
}
