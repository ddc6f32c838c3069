// The basketball court with its two hoops.
import {
  BoxGeometry,
  CylinderGeometry,
  DoubleSide,
  type Material,
  Mesh,
  MeshBasicMaterial,
  TorusGeometry,
} from 'three';
import { mergeGeometries } from 'three/examples/jsm/utils/BufferGeometryUtils.js';
import { toonMaterial } from '../../../base/art';
import type { BasketMatch } from '../../play/basketMatch';
import { basketCourt } from '../../play/basketRules';
import type { CourtStage } from '../courtStage';
import type { CourtLooks } from '.';
import { showHiddenBall } from './hiddenBall';

/**
 * Lays out the markings and both hoops once, and afterwards changes only what depends on the
 * camera or the ball. `buildBasket` goes through the two ends with `side` as -1 or 1, which
 * mirrors the x positions, and keeps the materials that `buildHoop` returns. The returned `update`
 * then brings the hidden ball's sprites to their place and fades the board and post of the end
 * nearest the camera.
 */
const { arc, hoop, length, rim, rimRadius, width } = basketCourt;
const white = '#fff8e8';
const dark = '#3a3a46';

export function buildBasket(stage: CourtStage, match: BasketMatch): CourtLooks {
  const line = 0.09;
  const hoops: Hoop[] = [];
  for (const side of [-1, 1]) {
    stage.line(side * 6.4, 0, 4.2, 3, '#c8463a', 0.55);
    // Longer by one `line`, since the end lines are centred on `length` and half their thickness
    // lies beyond it: so the corners close.
    stage.line(0, side * width, 2 * length + line, line, white);
    stage.line(side * length, 0, line, 2 * width, white);
    // Open towards the court.
    stage.ring(side * hoop, 0, arc - 0.05, arc + 0.05, white, 0.9, side > 0 ? Math.PI / 2 : -Math.PI / 2, Math.PI);
    hoops.push(buildHoop(stage, side));
  }
  stage.line(0, 0, line, 2 * width, white);
  stage.ring(0, 0, 1.45, 1.54, white);
  const showBall = showHiddenBall(stage, match);
  return {
    update: (_dt, yaw) => {
      showBall(yaw);
      // With a yaw of a quarter turn the sine is 1: the hoop of side 1 gets 0.4, and the other, at
      // -1, stays at 1.
      for (const { materials, side } of hoops) {
        // Who stands below the near one has to be seen.
        const opacity = side * Math.sin(yaw) > 0.8 ? 0.4 : 1;
        for (const material of materials) material.opacity = opacity;
      }
    },
  };
}

interface Hoop {
  readonly side: number;
  /** Of what people may stand behind. */
  readonly materials: readonly Material[];
}

function buildHoop(stage: CourtStage, side: number): Hoop {
  const ring = new Mesh(new TorusGeometry(rimRadius, 0.035, 6, 20), toonMaterial({ color: '#ff6a2a' }));
  // A torus is made standing upright, so a quarter turn lays it flat.
  ring.rotation.x = Math.PI / 2;
  ring.position.set(side * hoop, rim, 0);
  const map = stage.texture('rede_volei', [8, 2]) ?? null;
  const net = new Mesh(
    new CylinderGeometry(rimRadius, 0.6 * rimRadius, 0.45, 16, 1, true),
    new MeshBasicMaterial({ map, alphaTest: 0.3, side: DoubleSide }),
  );
  net.position.set(side * hoop, rim - 0.23, 0);
  stage.root.add(ring, net);
  const board = stage.pictureBox(side * 7.75, 3, 0, [0.08, 1.1, 1.8], 'tabela');
  const pole = new BoxGeometry(0.16, 3.2, 0.16).translate(side * 8.35, 1.6, 0);
  // Reaches from 7.75, the middle of the board, to 8.35, the middle of the pole.
  const arm = new BoxGeometry(0.6, 0.1, 0.1).translate(side * 8.05, 3.15, 0);
  const post = new Mesh(mergeGeometries([pole, arm]), toonMaterial({ color: dark }));
  stage.root.add(post);
  const materials = [board.material, post.material].flat();
  // Without this flag three.js draws them solid whatever their opacity. The ring and net aren't in
  // the list, so they never fade.
  for (const material of materials) material.transparent = true;
  return { side, materials };
}
