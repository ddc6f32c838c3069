// The pond: ice with its lines, boards round it, small goals, and a stick for each skater.
import { type Sprite, Vector3 } from 'three';
import type { Athlete } from '../../play/athlete';
import { type HockeyMatch, hockeyRink } from '../../play/hockeyMatch';
import type { CourtStage } from '../courtStage';
import type { CourtLooks } from '.';
import { showHiddenBall } from './hiddenBall';

const { bar, crease, depth, goal, mouth } = hockeyRink;
const red = '#d8443a';
const blue = '#3a6ad8';

const stickSize = 0.62;
const swingTime = 0.3;

/** Where a stick is held, as shares of its picture from the lower left, and how high the hands are. */
const grip = [0.2, 0.62] as const;
const handHeight = 0.36;

/** The stick changes hands only when the skater looks this clearly to the other side. */
const turnsHand = 0.25;

/** The camera's own ways. */
const right = new Vector3();
const up = new Vector3();
const back = new Vector3();

export function buildHockey(stage: CourtStage, match: HockeyMatch): CourtLooks {
  stage.floor('gelo', 0, 0, 16.4, 9, [16.4, 9]);
  for (const side of [-1, 1]) {
    // On the side of the rink.
    stage.disc(side * goal, 0, crease, '#7ab8f0', 0.8, side > 0 ? Math.PI / 2 : -Math.PI / 2, Math.PI);
    stage.line(side * 2.6, 0, 0.14, 8.6, blue, 0.8);
    stage.line(side * goal, 0, 0.06, 8.6, red, 0.8);
    stage.pictureBox(0, 0.25, side * 4.6, [16.8, 0.5, 0.2], 'tabuas', [12, 1]);
    stage.pictureBox(side * 8.3, 0.25, 0, [0.2, 0.5, 9], 'tabuas', [6, 1]);
    buildGoal(stage, side);
  }
  stage.line(0, 0, 0.14, 8.6, red, 0.8);
  stage.ring(0, 0, 1.15, 1.23, blue, 0.8);
  const sticks = match.athletes.map(athlete => {
    const key = athlete.team === 0 ? 'taco_hoquei' : 'taco_hoquei_2';
    const sprite = stage.billboard(key, stickSize, stickSize);
    sprite.center.set(...grip);
    return { athlete, sprite };
  });
  const showBall = showHiddenBall(stage, match, true);
  return {
    update(_dt, yaw, camera) {
      showBall(yaw);
      camera.matrixWorld.extractBasis(right, up, back);
      for (const { athlete, sprite } of sticks) holdStick(athlete, sprite);
    },
  };
}

function buildGoal(stage: CourtStage, side: number): void {
  const middle = side * (goal + depth / 2);
  for (const z of [-mouth, mouth]) {
    stage.box(side * goal, bar / 2, z, [0.07, bar, 0.07], red);
    stage.net(middle, bar / 2, z, depth, bar, 'rede_volei', [1, 1]).rotation.y = 0;
  }
  stage.box(side * goal, bar, 0, [0.07, 0.07, 2 * mouth + 0.07], red);
  stage.net(side * (goal + depth), bar / 2, 0, 2 * mouth, bar, 'rede_volei', [3, 1]);
  stage.net(middle, bar, 0, depth, 2 * mouth, 'rede_volei', [1, 3]).rotation.set(-Math.PI / 2, 0, 0);
}

/**
 * In the hands of the skater's picture, which leans with the camera, with the blade where he has the puck: lower in the
 * picture where he looks at the camera, and half behind him where he looks away.
 */
function holdStick({ clip, facing, swing, x, y, z }: Athlete, sprite: Sprite): void {
  const swung = swing > 0 ? Math.sin((1 - swing / swingTime) * Math.PI) : 0;
  const aside = facing.x * right.x + facing.z * right.z;
  const nearer = facing.x * back.x + facing.z * back.z;
  if (Math.abs(aside) > turnsHand) sprite.scale.x = Math.sign(aside) * stickSize;
  const side = Math.sign(sprite.scale.x);
  sprite.position
    .set(x, y, z)
    .addScaledVector(right, 0.1 * side + 0.08 * aside)
    .addScaledVector(up, handHeight - 0.08 * nearer + 0.1 * swung)
    .addScaledVector(back, nearer < -0.5 ? -0.1 : 0.1);
  sprite.material.rotation = side * (1.3 * swung - 0.45 * nearer);
  // Who was knocked over lies on it.
  sprite.visible = clip !== 'death';
}
