// The table, with a paddle for each player.
import { type PingPongMatch, pingPongTable } from '../../play/pingPongMatch';
import type { CourtStage, Figure } from '../courtStage';
import { HeldRackets } from '../held';
import { bringForward } from '../upright';
import type { CourtLooks } from '.';

/**
 * Builds the table and its net from fixed parts, then leaves all movement to `HeldRackets`. Its
 * `update` adds steps and leaps to the figures' positions, so they have to be placed anew before
 * each call, or the steps would add up.
 */
const { length, netReach, netTop, top, width } = pingPongTable;
const dark = '#3a3046';

export function buildPingPong(stage: CourtStage, match: PingPongMatch, figures: readonly Figure[]): CourtLooks {
  // Centred half its thickness below `top`, so that its upper face lies exactly there.
  stage.pictureBox(0, top - 0.04, 0, [2 * length, 0.08, 2 * width], 'mesa_lado', [1, 1], 'mesa_tampo');
  for (const x of [-2.6, 2.6]) for (const z of [-1.4, 1.4]) stage.box(x, 0.36, z, [0.1, 0.72, 0.1], dark);
  stage.box(0, 0.25, 0, [5.2, 0.06, 0.06], dark);
  for (const side of [-1, 1]) stage.box(0, 0.925, side * netReach, [0.05, 0.3, 0.05], dark);
  const height = netTop - top;
  // Spans from the table's face up to `netTop`.
  stage.net(0, top + height / 2, 0, 2 * netReach, height, 'rede_pingpong', [1, 1], 0.25);
  const rackets = new HeldRackets(match, stage, figures, ['raquete_vermelha', 'raquete_preta'], [0.3, 0.45], 0.2);
  return { update: dt => rackets.update(dt), adjustBall: bringForward };
}
