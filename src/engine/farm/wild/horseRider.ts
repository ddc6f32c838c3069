// How a rider sits on a horse: the legs on both sides of it, while the rest of the body does what it does when it stands.
import { AnimationClip, type AnimationMixer, Euler, Quaternion, QuaternionKeyframeTrack } from 'three';
import type { FarmCharacter } from '../world/life/characters';

/** So high a grown-up sits; the legs of children are shorter by a part of that. */
const saddle = 0.62;
const hips = 0.55;

/** In degrees, by the joints of the farmer and of the villagers. Those of the right side are mirrored. */
const legTurns: Readonly<Record<string, readonly [x: number, y: number, z: number]>> = {
  legLeft: [-48, 0, 38],
  kneeLeft: [62, 0, 0],
  footLeft: [-14, 0, 0],
  leftLeg: [-26, 0, 40],
};

/** Whoever changes clothes while riding has another body. */
let seated: AnimationMixer | null = null;

/** How high over the ground the rider is. */
export function saddleHeight({ size }: FarmCharacter): number {
  return saddle + hips * (1 - size);
}

/** In every frame: walking would make the legs run. */
export function sitInSaddle(rider: FarmCharacter): void {
  const { mixer, run, idle } = rider;
  if (!mixer) return;
  if (mixer !== seated) {
    seated = mixer;
    mixer.clipAction(astride(rider)).reset().play();
  }
  run?.setEffectiveWeight(0);
  idle?.setEffectiveWeight(0);
}

export function getOutOfSaddle(rider: FarmCharacter): void {
  const { mixer, run, idle } = rider;
  seated = null;
  if (!mixer) return;
  mixer.existingAction(astride(rider))?.stop();
  run?.setEffectiveWeight(1);
  idle?.setEffectiveWeight(1);
  // Shows again how he stands.
  rider.setMoving(true);
  rider.setMoving(false);
}

const clips = new WeakMap<object, AnimationClip>();

function astride({ figure, idle }: FarmCharacter): AnimationClip {
  const known = clips.get(figure);
  if (known) return known;
  const legs = Object.entries(legTurns).flatMap(([left, [x, y, z]]) => {
    const right = left.startsWith('left') ? left.replace('left', 'right') : left.replace('Left', 'Right');
    return [turned(left, x, y, z), turned(right, x, -y, -z)];
  });
  const ownLegs = new Set(legs.map(({ name }) => name));
  const rest = idle?.getClip().tracks.filter(({ name }) => !ownLegs.has(name)) ?? [];
  const clip = new AnimationClip('astride', undefined, [
    ...rest,
    ...legs.filter(({ name }) => figure.getObjectByName(name.split('.')[0] ?? '')),
  ]);
  clips.set(figure, clip);
  return clip;
}

function turned(joint: string, ...degrees: [x: number, y: number, z: number]): QuaternionKeyframeTrack {
  const [x, y, z] = degrees.map(angle => (angle * Math.PI) / 180);
  return new QuaternionKeyframeTrack(
    `${joint}.quaternion`,
    [0],
    new Quaternion().setFromEuler(new Euler(x, y, z)).toArray(),
  );
}
