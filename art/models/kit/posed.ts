// A figure as it stands at one moment of a clip, for pictures.

import { type Figure, type Pose, quaternion } from './figure';
import { add, cross, scaled, subtract, type Vec3 } from './shape';
import { type Corner, type Triangle, withCorners } from './solid';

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
    return { ...corner, at: scaled(places.reduce(add), 1 / places.length) };
  };
  return withCorners(solid, follow);
}

function moveBy({ turn = [0, 0, 0], move = [0, 0, 0] }: Pose, around: Vec3, place: Vec3): Vec3 {
  const [x, y, z, w] = quaternion(turn);
  const arm = subtract(place, around);
  const side = scaled(cross([x, y, z], arm), 2);
  return [around, arm, scaled(side, w), cross([x, y, z], side), move].reduce(add);
}
