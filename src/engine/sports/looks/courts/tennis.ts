// The tennis court, with a racket for each player.

import type { SportMatch } from '../../play/sportMatch';
import { tennisCourt } from '../../play/tennisMatch';
import type { CourtStage } from '../courtStage';
import { type Grip, HeldThings } from '../held';
import type { CourtLooks } from '.';

const { length, netReach, netTop, service, width } = tennisCourt;
const white = '#fffaf0';

const grip: Grip = {
  time: 0.3,
  ahead: [0.2, 0.4],
  height: 0.6,
  lift: [0, 0.15],
  aside: [0.45, -0.25],
  turn: [-0.6, 1.8],
};

export function buildTennis(stage: CourtStage, match: SportMatch): CourtLooks {
  const line = 0.08;
  for (const side of [-1, 1]) {
    stage.line(0, side * width, 2 * length + line, line, white);
    stage.line(side * length, 0, line, 2 * width, white);
    stage.line(side * service, 0, line, 2 * width, white);
    stage.box(0, 0.425, side * netReach, [0.1, 0.85, 0.1], '#2c5a48');
  }
  stage.line(0, 0, 2 * service, line, white);
  stage.net(0, netTop / 2, 0, 2 * netReach, netTop, 'rede_volei', [19.5, 2.25]);
  stage.net(0, netTop - 0.03, 0, 2 * netReach, 0.08, 'faixa_rede', [19.5, 1], 0);
  const rackets = new HeldThings(stage, match, grip, [0.34, 0.6], ['raquete_tenis', 'raquete_tenis']);
  return { update: (_dt, yaw) => rackets.update(yaw, match.serveT > 0.5 ? 0.5 : 0) };
}
