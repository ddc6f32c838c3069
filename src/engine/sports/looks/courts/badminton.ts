// The badminton court, with its high net and a racket for each player.
import { type BadmintonMatch, badmintonCourt } from '../../play/badmintonMatch';
import type { CourtStage } from '../courtStage';
import { type Grip, HeldThings } from '../held';
import type { CourtLooks } from '.';

const { length, netBottom, netReach, netTop, service, width } = badmintonCourt;
const white = '#fffaf0';

const grip: Grip = {
  time: 0.3,
  ahead: [0.15, 0.4],
  height: 0.62,
  lift: [0.15, 0.35],
  aside: [0.42, -0.25],
  turn: [-0.4, 1.9],
};

export function buildBadminton(stage: CourtStage, match: BadmintonMatch): CourtLooks {
  const line = 0.07;
  stage.floor('quadra_verde', 0, 0, 9.6, 5.8, [9.6, 5.8]);
  for (const side of [-1, 1]) {
    stage.line(0, side * width, 2 * length + line, line, white);
    stage.line(side * length, 0, line, 2 * width, white);
    stage.line(side * service, 0, line, 2 * width, white);
    stage.line((side * (service + length)) / 2, 0, length - service, line, white);
    stage.box(0, 0.75, side * netReach, [0.08, 1.5, 0.08], '#3a3046');
  }
  const height = netTop - netBottom;
  stage.net(0, netBottom + height / 2, 0, 2 * netReach, height, 'rede_volei', [16.8, 2.1]);
  stage.net(0, netTop - 0.03, 0, 2 * netReach, 0.07, 'faixa_rede', [16.8, 1], 0);
  const rackets = new HeldThings(stage, match, grip, [0.3, 0.62], ['raquete_badminton', 'raquete_badminton']);
  return { update: (_dt, yaw) => rackets.update(yaw) };
}
