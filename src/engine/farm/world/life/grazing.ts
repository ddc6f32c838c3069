// How animals that eat grass stand about: the head goes down, nibbles for a while, and comes up to look round.
import { AnimationClip, type AnimationMixer, Euler, type Group, Quaternion, QuaternionKeyframeTrack } from 'three';

/** Seconds, and by how many degrees neck and body bow; `aside` turns the head. */
const poses = [
  { at: 0, neck: 0, body: 0, aside: 0 },
  { at: 1.2, neck: 4, body: 0, aside: 14 },
  { at: 2, neck: 0, body: 0, aside: 0 },
  { at: 2.9, neck: 66, body: 7, aside: 0 },
  { at: 3.3, neck: 58, body: 7, aside: 5 },
  { at: 3.7, neck: 66, body: 7, aside: 8 },
  { at: 4.1, neck: 58, body: 7, aside: 6 },
  { at: 4.5, neck: 66, body: 7, aside: 0 },
  { at: 5, neck: 57, body: 7, aside: -8 },
  { at: 5.4, neck: 66, body: 7, aside: -10 },
  { at: 5.9, neck: 58, body: 7, aside: -4 },
  { at: 6.4, neck: 66, body: 7, aside: 0 },
  { at: 7.6, neck: 0, body: 0, aside: 0 },
  { at: 8.6, neck: 3, body: 0, aside: -12 },
  { at: 9.6, neck: 0, body: 0, aside: 0 },
];

const radians = Math.PI / 180;
let clip: AnimationClip | undefined;

/** Where the animal stands it will graze: all that eat grass have the same joints, so one clip fits them. */
export function letGraze(animal: Group): void {
  const mixer: AnimationMixer | undefined = animal.userData.mixer;
  if (!mixer || !animal.getObjectByName('head')) return;
  clip ??= new AnimationClip('graze', undefined, [
    turns(
      'head',
      poses.map(({ neck, aside }) => [neck, aside]),
    ),
    turns(
      'body',
      poses.map(({ body }) => [body, 0]),
    ),
  ]);
  const action = mixer.clipAction(clip);
  action.time = Math.random() * clip.duration;
  animal.userData.rest = action;
}

function turns(joint: string, degrees: readonly (readonly [down: number, aside: number])[]): QuaternionKeyframeTrack {
  const values = degrees.flatMap(([down, aside]) =>
    new Quaternion().setFromEuler(new Euler(down * radians, aside * radians, 0)).toArray(),
  );
  return new QuaternionKeyframeTrack(
    `${joint}.quaternion`,
    poses.map(({ at }) => at),
    values,
  );
}
