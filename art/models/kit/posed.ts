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
  const moved = moverOf(joints, pose);
  // Unsewn, the key is the corner's own joint, so it follows that alone; sewn, it is the resting
  // place to four decimals.
  const keyOf = ({ at, joint = first }: Corner): string => (sewn ? at.map(part => part.toFixed(4)).join() : joint);
  const jointsAt = new Map<string, Set<string>>();
  for (const corner of solid.flatMap(({ corners }) => corners)) {
    const key = keyOf(corner);
    // A set counts each joint once, however many triangles meet there.
    jointsAt.set(key, (jointsAt.get(key) ?? new Set()).add(corner.joint ?? first));
  }
  const follow = (corner: Corner): Corner => {
    // Never empty, since the keys came from these same corners. If two joints take a corner to
    // heights 1 and 2, it ends at 1.5.
    const places = [...(jointsAt.get(keyOf(corner)) ?? [])].map(joint => moved(joint, corner.at));
    return { ...corner, at: scaled(places.reduce(add), 1 / places.length) };
  };
  return withCorners(solid, follow);
}

/** Where a pose takes what hangs on a joint. */
export function moverOf(
  joints: Figure['joints'],
  pose: Readonly<Record<string, Pose>>,
): (joint: string, place: Vec3) => Vec3 {
  const turns = new Map(Object.entries(joints).map(([name, { at }]) => [name, turnOf(pose[name] ?? {}, at)]));
  // A joint's own turn comes first, then its parent's, because every pivot is given at rest.
  // Parents must not form a loop; a joint that is not listed leaves the place as it is.
  const moved = (name: string, place: Vec3): Vec3 => {
    const turned = turns.get(name)?.(place) ?? place;
    const parent = joints[name]?.parent;
    return parent ? moved(parent, turned) : turned;
  };
  return moved;
}

function turnOf({ turn = [0, 0, 0], move = [0, 0, 0] }: Pose, around: Vec3): (place: Vec3) => Vec3 {
  const [x, y, z, w] = quaternion(turn);
  const axis: Vec3 = [x, y, z];
  return place => {
    const arm = subtract(place, around);
    const side = scaled(cross(axis, arm), 2);
    // Turns the arm by a unit quaternion without a matrix: for a quarter turn about z, [0, 1, 0]
    // gains [-1, 0, 0] and [0, -1, 0], giving [-1, 0, 0]. The move is added afterwards, so the
    // joint's own turn does not bend it.
    return [around, arm, scaled(side, w), cross(axis, side), move].reduce(add);
  };
}
