// The tennis court, with a racket for each player.

import { type TennisMatch, tennisCourt } from '../../play/tennisMatch';
import type { CourtStage, Figure } from '../courtStage';
import { HeldRackets } from '../held';
import { bringForward } from '../upright';
import type { CourtLooks } from '.';

/**
 * Draws the lines, posts and net once and hands the rackets to `HeldRackets`, which moves them and
 * the figures on each `update`. Both teams hold the same picture, and a step towards the ball may
 * be up to 0.55 long.
 */
const { length, netReach, netTop, service, width } = tennisCourt;
const white = '#fffaf0';

export function buildTennis(stage: CourtStage, match: TennisMatch, figures: readonly Figure[]): CourtLooks {
  const line = 0.08;
  for (const side of [-1, 1]) {
    stage.line(0, side * width, 2 * length + line, line, white);
    stage.line(side * length, 0, line, 2 * width, white);
    stage.line(side * service, 0, line, 2 * width, white);
    stage.box(0, 0.425, side * netReach, [0.1, 0.85, 0.1], '#2c5a48');
  }
  // Joins the two service lines and ends there.
  stage.line(0, 0, 2 * service, line, white);
  stage.net(0, netTop / 2, 0, 2 * netReach, netTop, 'rede_volei', [6.5, 0.75]);
  // The tape reaches from 0.07 below `netTop` to 0.01 above it, covering the net's upper edge.
  stage.net(0, netTop - 0.03, 0, 2 * netReach, 0.08, 'faixa_rede', [6.5, 1], 0);
  const rackets = new HeldRackets(match, stage, figures, ['raquete_tenis', 'raquete_tenis'], [0.34, 0.6], 0.55);
  return { update: dt => rackets.update(dt), adjustBall: bringForward };
}
