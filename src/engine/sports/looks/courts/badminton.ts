// The badminton court, with its high net and a racket for each player.
import { type Camera, Quaternion, type Sprite, Vector3 } from 'three';
import { type BadmintonMatch, badmintonCourt } from '../../play/badmintonMatch';
import type { CourtStage, Figure } from '../courtStage';
import { HeldRackets } from '../held';
import { bringForward } from '../upright';
import type { CourtLooks } from '.';

const { length, netBottom, netReach, netTop, service, width } = badmintonCourt;
const white = '#fffaf0';

/**
 * The stage only collects lines and posts, which appear with its `finish`; floor and nets are
 * added at once.
 */
export function buildBadminton(stage: CourtStage, match: BadmintonMatch, figures: readonly Figure[]): CourtLooks {
  const line = 0.07;
  stage.floor('quadra_verde', 0, 0, 9.6, 5.8, [9.6, 5.8]);
  for (const side of [-1, 1]) {
    // Width and length count from the middle. The extra `line` reaches the outer edge of the end
    // lines, which closes the corners.
    stage.line(0, side * width, 2 * length + line, line, white);
    stage.line(side * length, 0, line, 2 * width, white);
    stage.line(side * service, 0, line, 2 * width, white);
    stage.line((side * (service + length)) / 2, 0, length - service, line, white);
    stage.box(0, 0.75, side * netReach, [0.08, 1.5, 0.08], '#3a3046');
  }
  const height = netTop - netBottom;
  stage.net(0, netBottom + height / 2, 0, 2 * netReach, height, 'rede_volei', [5.6, 0.7]);
  // An alpha test of 0 makes the band opaque and lets it write depth, unlike the net.
  stage.net(0, netTop - 0.03, 0, 2 * netReach, 0.07, 'faixa_rede', [5.6, 1], 0);
  const rackets = new HeldRackets(match, stage, figures, ['raquete_badminton', 'raquete_badminton'], [0.3, 0.62], 0.45);
  return { update: dt => rackets.update(dt), adjustBall: (ball, camera) => showShuttle(match, ball, camera) };
}

const way = new Vector3();
const unturn = new Quaternion();

/** It flies with its cork ahead. The picture's frames show that pointing down, left, up and right. */
function showShuttle({ ball: { v } }: BadmintonMatch, shuttle: Sprite, camera: Camera): void {
  const { material } = shuttle;
  bringForward(shuttle, camera);
  way.set(v.x, v.y, v.z).applyQuaternion(unturn.copy(camera.quaternion).invert());
  // Quarter turns clockwise from pointing down, as the picture shows it: left is 1, up 2 or -2,
  // right -1. Nearly at rest, it counts as down.
  const quarters = way.lengthSq() > 0.01 ? Math.atan2(-way.x, -way.y) / (Math.PI / 2) : 0;
  const frame = Math.round(quarters);
  // Frame -1 wraps to 3, and -2 and 2 both give 2.
  material.map?.offset.set(((frame + 4) % 4) / 4, 0);
  // Turns the picture by what rounding left: 1.3 quarters show frame 1, rotated 27 degrees
  // clockwise.
  material.rotation = (frame - quarters) * (Math.PI / 2);
}
