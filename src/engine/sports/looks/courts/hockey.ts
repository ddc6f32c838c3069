// The pond: ice with its lines, boards round it, small goals, and a stick for each skater.
import type { Sprite } from 'three';
import type { Athlete } from '../../play/athlete';
import { hockeyRink } from '../../play/hockeyMatch';
import type { SportMatch } from '../../play/sportMatch';
import type { CourtStage } from '../courtStage';
import type { CourtLooks } from '.';

const { bar, crease, depth, goal, mouth } = hockeyRink;
const red = '#d8443a';
const blue = '#3a6ad8';

const stickSize = 0.62;
const swingTime = 0.3;

export function buildHockey(stage: CourtStage, match: SportMatch): CourtLooks {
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
    return { athlete, sprite: stage.billboard(key, stickSize, stickSize) };
  });
  return {
    update(_dt, yaw) {
      for (const { athlete, sprite } of sticks) holdStick(athlete, sprite, yaw);
    },
  };
}

function buildGoal(stage: CourtStage, side: number): void {
  const middle = side * (goal + depth / 2);
  for (const z of [-mouth, mouth]) {
    stage.box(side * goal, bar / 2, z, [0.07, bar, 0.07], red);
    stage.net(middle, bar / 2, z, depth, bar, 'rede_volei', [2, 2]).rotation.y = 0;
  }
  stage.box(side * goal, bar, 0, [0.07, 0.07, 2 * mouth + 0.07], red);
  stage.net(side * (goal + depth), bar / 2, 0, 2 * mouth, bar, 'rede_volei', [5, 2]);
  stage.net(middle, bar, 0, depth, 2 * mouth, 'rede_volei', [2, 5]).rotation.set(-Math.PI / 2, 0, 0);
}

/** Before the skater, on the side to which he looks. */
function holdStick(athlete: Athlete, sprite: Sprite, yaw: number): void {
  const { facing, swing, x, y, z } = athlete;
  const swung = swing > 0 ? Math.sin((1 - swing / swingTime) * Math.PI) : 0;
  const [rightX, rightZ] = [Math.cos(yaw), -Math.sin(yaw)];
  const side = facing.x * rightX + facing.z * rightZ < 0 ? -1 : 1;
  const ahead = 0.28 - 0.2 * swung;
  sprite.position.set(
    x + facing.x * ahead + rightX * 0.18 * side,
    0.3 + 0.25 * swung + y,
    z + facing.z * ahead + rightZ * 0.18 * side,
  );
  sprite.scale.x = side * stickSize;
  sprite.material.rotation = side * 0.8 * swung;
}
