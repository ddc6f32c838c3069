// The beach court: lines in the sand and a high net.
import { volleyCourt } from '../../play/volleyRules';
import type { CourtStage } from '../courtStage';
import type { CourtLooks } from '.';

/**
 * Draws a court on which nothing moves, so `buildVolley` needs only the stage and returns no
 * hooks.
 */
const { length, netReach, netTop, width } = volleyCourt;
const white = '#fffaf0';

export function buildVolley(stage: CourtStage): CourtLooks {
  const line = 0.09;
  for (const side of [-1, 1]) {
    stage.line(0, side * width, 2 * length + line, line, white);
    stage.line(side * length, 0, line, 2 * width, white);
    stage.pictureBox(0, 0.95, side * netReach, [0.14, 1.9, 0.14], 'poste');
  }
  stage.line(0, 0, line, 2 * width, white, 0.5);
  // Hangs from `netTop` down to 0.8 below it, open underneath. Two repeats for each block, both
  // ways, keep the mesh even.
  stage.net(0, netTop - 0.4, 0, 7.4, 0.8, 'rede_volei', [14.8, 1.6]);
  stage.net(0, netTop - 0.04, 0, 7.4, 0.1, 'faixa_rede', [14.8, 1], 0);
  return {};
}
