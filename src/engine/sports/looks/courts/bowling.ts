// The lanes, the pins, and how a ball is aimed: an arrow on the lane, and a bar for the power.
import { Color, Mesh, MeshBasicMaterial, PlaneGeometry, Shape, ShapeGeometry, type Sprite } from 'three';
import type { BowlingMatch } from '../../play/bowlingMatch';
import { lane } from '../../play/bowlingPins';
import { clampTo } from '../../play/numbers';
import type { CourtStage } from '../courtStage';
import type { CourtLooks } from '.';

const between = 1.94;
const laneLength = 14.8;
const middle = -0.6;
const allWidth = 5.82;

export function buildBowling(stage: CourtStage, match: BowlingMatch): CourtLooks {
  for (const n of [-1, 0, 1]) {
    const z = n * between;
    stage.floor('pista_boliche', middle, z, laneLength, 2 * lane.halfWidth, [7.4, 2], n === 0 ? '#ffffff' : '#c8c0b0');
    for (const side of [-1, 1]) stage.line(middle, z + side * lane.gutter, laneLength, 0.26, '#3a3a46', 1);
  }
  stage.line(lane.foul, 0, 0.05, 2 * lane.halfWidth, '#d8443a', 1);
  stage.box(7.4, 0.7, 0, [0.2, 1.4, allWidth], '#1a1a22');
  stage.pictureBox(7.1, 1.4, 0, [0.4, 0.5, allWidth], 'mascara_boliche', [6, 1]);
  const pins = match.deck.pins.map(() => stage.billboard('pino', 0.26, 0.6));
  const aim = new AimLooks(stage, match);
  return {
    update(_dt, yaw) {
      showPins(pins, match);
      aim.update(yaw);
    },
  };
}

function showPins(sprites: readonly Sprite[], { deck }: BowlingMatch): void {
  for (const [i, sprite] of sprites.entries()) {
    const pin = deck.pins[i];
    sprite.visible = pin?.gone === false;
    if (!pin) continue;
    sprite.position.set(pin.x, pin.up ? 0.3 : 0.12, pin.z);
    sprite.material.rotation = pin.up ? 0 : Math.PI / 2 + pin.rot;
  }
}

class AimLooks {
  private readonly arrow: Mesh<ShapeGeometry, MeshBasicMaterial>;
  private readonly back: Mesh<PlaneGeometry, MeshBasicMaterial>;
  private readonly bar: Mesh<PlaneGeometry, MeshBasicMaterial>;
  private readonly color = new Color();

  constructor(
    stage: CourtStage,
    private readonly match: BowlingMatch,
  ) {
    const shape = new Shape();
    // A shaft with a head, pointing down the lane.
    for (const [i, [x, y]] of [
      [0, -0.06],
      [1.6, -0.06],
      [1.6, -0.16],
      [1.95, 0],
      [1.6, 0.16],
      [1.6, 0.06],
      [0, 0.06],
    ].entries()) {
      if (i === 0) shape.moveTo(x as number, y as number);
      else shape.lineTo(x as number, y as number);
    }
    const flat = new ShapeGeometry(shape).rotateX(-Math.PI / 2);
    this.arrow = new Mesh(flat, new MeshBasicMaterial({ transparent: true, opacity: 0.85, depthWrite: false }));
    this.arrow.renderOrder = 2;
    const plane = (width: number, height: number): PlaneGeometry =>
      new PlaneGeometry(width, height).translate(0, height / 2, 0);
    const over = { transparent: true, depthTest: false };
    this.back = new Mesh(plane(0.16, 1.2), new MeshBasicMaterial({ color: '#22222a', opacity: 0.7, ...over }));
    this.bar = new Mesh(plane(0.12, 1.16), new MeshBasicMaterial(over));
    this.back.renderOrder = 4;
    this.bar.renderOrder = 5;
    stage.root.add(this.arrow, this.back, this.bar);
  }

  update(yaw: number): void {
    const { angle, phase, power, server, state } = this.match;
    const isAiming = state === 'serve' && server !== undefined;
    const hasPower = isAiming && phase === 'power';
    this.arrow.visible = isAiming;
    this.back.visible = hasPower;
    this.bar.visible = hasPower;
    if (!isAiming) return;
    this.arrow.position.set(server.x + 0.5, 0.03, server.z);
    this.arrow.rotation.y = -angle;
    this.arrow.scale.x = hasPower ? 0.6 + 0.8 * power : 1;
    this.arrow.material.color.set(hasPower ? '#ff7a3a' : '#ffd84a');
    if (!hasPower) return;
    const [x, z] = [server.x + 0.55 * Math.cos(yaw), server.z - 0.55 * Math.sin(yaw)];
    for (const mesh of [this.back, this.bar]) mesh.rotation.y = yaw;
    this.back.position.set(x, 0.5, z);
    this.bar.position.set(x, 0.52, z);
    this.bar.scale.y = clampTo(power, 0.02, 1);
    this.bar.material.color.copy(this.color.setHSL(0.3 * (1 - power), 0.9, 0.55));
  }
}
