// The walled field with its two goals.
import { type SoccerMatch, soccerField } from '../../play/soccerMatch';
import type { CourtStage } from '../courtStage';
import type { CourtLooks } from '.';
import { showHiddenBall } from './hiddenBall';

/**
 * Builds a field that stays as it is, with walls that leave room for a goal at each end. Only the
 * hidden ball's sprites move afterwards; with `true` they float over the carrier's head.
 */
const { bar, length, post, width } = soccerField;
const white = '#f4fff0';
const frame = '#ffffff';

/** How deep a goal is. */
const depth = 0.8;

export function buildSoccer(stage: CourtStage, match: SoccerMatch): CourtLooks {
  const line = 0.1;
  for (const side of [-1, 1]) {
    stage.line(0, side * width, 2 * length + line, line, white);
    stage.line(side * length, 0, line, 2 * width, white);
    stage.line(side * 6.6, 0, line, 6, white);
    // From 6.6, where the front line of the box is, to 9.
    for (const z of [-3, 3]) stage.line(side * 7.8, z, 2.4, line, white);
    stage.pictureBox(0, 0.225, side * 6.1, [19.8, 0.45, 0.2], 'mureta', [10, 1]);
    // At the lines of the goals, where the ball turns round.
    for (const z of [-3.95, 3.95]) stage.pictureBox(side * 9.35, 0.225, z, [0.2, 0.45, 4.3], 'mureta', [2, 1]);
    buildGoal(stage, side);
  }
  stage.line(0, 0, line, 2 * width, white);
  stage.ring(0, 0, 1.75, 1.85, white);
  const showBall = showHiddenBall(stage, match, true);
  return { update: (_dt, yaw) => showBall(yaw) };
}

function buildGoal(stage: CourtStage, side: number): void {
  const back = side * (length + depth);
  const middle = side * (length + depth / 2);
  for (const z of [-post, post]) {
    stage.box(side * length, bar / 2, z, [0.12, bar, 0.12], frame);
    // Without a turn its width runs along x, from the goal line to the back.
    stage.net(middle, bar / 2, z, depth, bar, 'rede_volei', [2.4, 4.5]).rotation.y = 0;
  }
  stage.box(side * length, bar, 0, [0.12, 0.12, 2 * post + 0.12], frame);
  stage.net(back, bar / 2, 0, 2 * post, bar, 'rede_volei', [10.8, 4.5]);
  const roof = stage.net(middle, bar, 0, depth, 2 * post, 'rede_volei', [2.4, 10.8]);
  // Laid flat, with its width along the depth of the goal. Edges that meet have equal repeats,
  // such as 10.8 here and on the back net, so the meshes fit together.
  roof.rotation.set(-Math.PI / 2, 0, 0);
}
