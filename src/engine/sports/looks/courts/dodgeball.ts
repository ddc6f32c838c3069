// The schoolyard's court. Behind each team is the place of those whom it has burned.
import { RingGeometry } from 'three';
import { lyingMark } from '../../../boardkit/marks';
import type { DodgeballMatch } from '../../play/dodgeballMatch';
import { dodgeballCourt } from '../../play/dodgeballRules';
import type { CourtStage } from '../courtStage';
import type { CourtLooks } from '.';
import { showHiddenBall } from './hiddenBall';

/**
 * Draws the yard, its lines and low walls once, then follows the match with a mark under the
 * athlete aimed at and a sprite for the hidden ball. `update` reads `aimedAt` anew on each call,
 * and `tintOf` greys those who are out.
 */
const { end, length, width } = dodgeballCourt;
const white = '#fffaf0';

export function buildDodgeball(stage: CourtStage, match: DodgeballMatch): CourtLooks {
  stage.floor('quadra_queimada', 0, 0, 18.4, 8.4, [18, 8]);
  for (const side of [-1, 1]) {
    stage.line(side * 8, 0, 1.9, 7.9, '#f0d27a', 0.32);
    stage.line(0, side * width, 2 * end, 0.1, white, 0.95);
    stage.line(side * length, 0, 0.1, 2 * width, white, 0.95);
    stage.line(side * end, 0, 0.1, 2 * width, white, 0.95);
    // The walls meet at the corners: 19.2 / 2 is 9.6, the outer face of the end walls at 9.5 +
    // 0.1.
    stage.pictureBox(0, 0.225, side * 4.5, [19.2, 0.45, 0.2], 'mureta', [10, 1]);
    stage.pictureBox(side * 9.5, 0.225, 0, [0.2, 0.45, 9.2], 'mureta', [5, 1]);
  }
  stage.line(0, 0, 0.16, 2 * width, white, 0.95);
  // Closes round whom the ball is meant for.
  const sight = lyingMark(new RingGeometry(0.54, 0.66, 4), '#ffd83a', 0.95);
  stage.root.add(sight);
  const showBall = showHiddenBall(stage, match);
  let age = 0;
  return {
    update: (dt, yaw) => {
      showBall(yaw);
      const { aimedAt } = match;
      sight.visible = aimedAt !== undefined;
      if (!aimedAt) return;
      // Counts only while somebody is aimed at, so the mark goes on from its last angle. Having
      // four corners, it looks the same after each quarter turn, about 0.8 seconds.
      age += dt;
      sight.position.set(aimedAt.x, 0.024, aimedAt.z);
      sight.rotation.z = 2 * age;
    },
    tintOf: athlete => (match.isOut(athlete) ? '#8a8a9a' : undefined),
  };
}
