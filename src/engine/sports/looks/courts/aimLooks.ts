// How a ball is aimed: an arrow on the lane with the way that the ball will take, a bar for the power, and the pins that are
// left, of which the bowler thinks.
import {
  type BufferGeometry,
  type Camera,
  CanvasTexture,
  Color,
  Mesh,
  MeshBasicMaterial,
  PlaneGeometry,
  Shape,
  ShapeGeometry,
  Sprite,
  SpriteMaterial,
  SRGBColorSpace,
  Vector3,
} from 'three';
import { mergeGeometries } from 'three/examples/jsm/utils/BufferGeometryUtils.js';
import type { BowlingMatch } from '../../play/bowlingMatch';
import { lane, type Pin } from '../../play/bowlingPins';
import { clampTo } from '../../play/numbers';
import type { CourtStage } from '../courtStage';

const aiming = '#ffd84a';
const powering = '#ff7a3a';

/** Seconds for which a press shows on the arrow, and the power that was met on its bar. */
const flashTime = 0.18;
const metTime = 0.5;

/** Blocks between the dots of the way, and how far ahead of the bowler they begin. */
const dotEvery = 0.6;
const dotsFrom = 2.4;

const edgeWidth = 0.04;
const barHeight = 1.16;

type FlatMesh = Mesh<BufferGeometry, MeshBasicMaterial>;

export class AimLooks {
  private readonly arrow = arrowMesh();
  private readonly way = wayMesh();
  private readonly back = barMesh(0.26, barHeight + 0.08, '#22222a', 0.75, 4);
  private readonly bar = barMesh(0.18, barHeight, '#ffffff', 1, 5);
  private readonly thought: ThoughtOfPins;
  private readonly color = new Color();
  private phase = '';
  /** Seconds since the last press. */
  private since = 9;

  constructor(
    stage: CourtStage,
    private readonly match: BowlingMatch,
  ) {
    this.thought = new ThoughtOfPins(stage.athleteH);
    stage.root.add(this.arrow, this.way, this.back, this.bar, this.thought.sprite);
  }

  update(dt: number, camera: Camera): void {
    const { deck, phase, server, state } = this.match;
    this.since = phase === this.phase || phase === 'pos' ? this.since + dt : 0;
    this.phase = phase;
    const isAiming = state === 'serve' && server !== undefined;
    this.arrow.visible = isAiming;
    this.way.visible = isAiming;
    this.thought.update(isAiming ? deck.pins : [], server, camera);
    if (isAiming) this.showArrow(server);
    const hasMet = phase === 'roll' && this.since < metTime;
    const hasBar = isAiming && phase === 'power';
    this.back.visible = hasBar || hasMet;
    this.bar.visible = this.back.visible;
    if (hasBar) this.placeBar(server, camera);
    if (this.bar.visible) this.showPower(hasMet);
  }

  private showArrow({ x, z }: Readonly<Pick<Pin, 'x' | 'z'>>): void {
    const { angle, phase, power } = this.match;
    const { arrow, since, way } = this;
    const hasPower = phase === 'power';
    for (const mesh of [arrow, way]) {
      mesh.position.set(x + 0.5, 0.03, z);
      mesh.rotation.y = -angle;
    }
    const flash = hasPower ? Math.max(0, 1 - since / flashTime) : 0;
    arrow.scale.set(hasPower ? 0.6 + 0.8 * power : 1, 1, 1 + 0.8 * flash);
    arrow.material.color.set(hasPower ? powering : aiming).lerp(white, flash);
    way.material.color.copy(arrow.material.color);
  }

  /** Beside the bowler, as the picture shows him. */
  private placeBar({ x, z }: Readonly<Pick<Pin, 'x' | 'z'>>, { quaternion }: Camera): void {
    this.back.quaternion.copy(quaternion);
    this.back.position.set(0.75, 0.25, 0.5).applyQuaternion(quaternion);
    this.back.position.x += x;
    this.back.position.z += z;
    this.bar.quaternion.copy(quaternion);
    this.bar.position.set(0, 0.04, 0).applyQuaternion(quaternion).add(this.back.position);
  }

  /** What was met stands still for a moment, and swells: so hard it was. */
  private showPower(hasMet: boolean): void {
    const { power } = this.match;
    const swell = hasMet ? 1 + 0.5 * Math.max(0, 1 - this.since / flashTime) : 1;
    this.back.scale.x = swell;
    this.bar.scale.set(swell, clampTo(power, 0.02, 1), 1);
    this.bar.material.color.copy(this.color.setHSL(0.3 * (1 - power), 0.9, 0.55));
  }
}

const white = new Color('#ffffff');

/** An arrow that lies on the lane: a shaft with a head, and as much broader all around as its edge. */
function arrowShape(length: number, width: number, edge: number): BufferGeometry {
  const [shaft, head, side] = [width / 2 + edge, 1.33 * width + 1.6 * edge, length + edge / 3 - 0.35];
  const shape = new Shape();
  shape.moveTo(-edge, -shaft);
  shape
    .lineTo(side - edge, -shaft)
    .lineTo(side - edge, -head)
    .lineTo(length + 2 * edge, 0);
  shape
    .lineTo(side - edge, head)
    .lineTo(side - edge, shaft)
    .lineTo(-edge, shaft);
  return new ShapeGeometry(shape).rotateX(-Math.PI / 2);
}

function arrowMesh(): FlatMesh {
  return edged(edge => arrowShape(1.95, 0.12, edge), 0.95);
}

/** Dots from the arrow to the pins: its swing is small where the bowler stands, and as wide as the lane there. */
function wayMesh(): FlatMesh {
  const count = Math.floor((lane.head + 6.4 - dotsFrom) / dotEvery);
  return edged(edge => {
    const dots = Array.from({ length: count }, (_, i) => {
      const at = dotsFrom + i * dotEvery;
      if (i === count - 1) return arrowShape(0.5, 0.14, edge).translate(at, 0, 0);
      return new PlaneGeometry(0.26 + 2 * edge, 0.09 + 2 * edge).rotateX(-Math.PI / 2).translate(at + 0.13, 0, 0);
    });
    const all = mergeGeometries(dots);
    for (const dot of dots) dot.dispose();
    return all;
  }, 0.85);
}

/** Bright on a dark edge, so that it shows on the light wood. */
function edged(shape: (edge: number) => BufferGeometry, opacity: number): FlatMesh {
  const look = { transparent: true, depthWrite: false };
  const mesh = new Mesh(shape(0), new MeshBasicMaterial({ ...look, opacity }));
  const below = new Mesh(shape(edgeWidth), new MeshBasicMaterial({ ...look, color: '#241a2e', opacity: 0.5 }));
  mesh.renderOrder = 2;
  below.renderOrder = 1;
  below.position.y = -0.01;
  mesh.add(below);
  return mesh;
}

function barMesh(
  width: number,
  height: number,
  color: string,
  opacity: number,
  order: number,
): Mesh<PlaneGeometry, MeshBasicMaterial> {
  const material = new MeshBasicMaterial({ color, opacity, transparent: true, depthTest: false });
  const bar = new Mesh(new PlaneGeometry(width, height).translate(0, height / 2, 0), material);
  bar.renderOrder = order;
  return bar;
}

/** Over the bowler's head, for the ball that has to take the rest: the deck from above, which is far away. */
class ThoughtOfPins {
  readonly sprite: Sprite;
  private readonly canvas = Object.assign(document.createElement('canvas'), { width: 128, height: 128 });
  private readonly texture = new CanvasTexture(this.canvas);
  private readonly above = new Vector3();
  /** Which pins stand, as bits. */
  private shown = 0;

  constructor(private readonly athleteH: number) {
    this.texture.colorSpace = SRGBColorSpace;
    this.sprite = new Sprite(new SpriteMaterial({ map: this.texture, depthTest: false }));
    this.sprite.scale.setScalar(1.5);
    this.sprite.renderOrder = 6;
  }

  update(pins: readonly Pin[], server: Readonly<Pick<Pin, 'x' | 'z'>> | undefined, camera: Camera): void {
    let left = 0;
    for (const [i, { gone, up }] of pins.entries()) if (up && !gone) left |= 1 << i;
    this.sprite.visible = server !== undefined && left !== (1 << pins.length) - 1;
    if (!server || !this.sprite.visible) return;
    // Above the head as the picture shows it.
    this.above.set(-0.1, this.athleteH + 0.75, 0).applyQuaternion(camera.quaternion);
    this.sprite.position.set(server.x, 0, server.z).add(this.above);
    if (left === this.shown) return;
    this.shown = left;
    this.draw(left);
  }

  private draw(left: number): void {
    const context = this.canvas.getContext('2d');
    if (!context) return;
    const disc = (x: number, y: number, radius: number, color: string): void => {
      context.fillStyle = color;
      context.beginPath();
      context.arc(x, y, radius, 0, 2 * Math.PI);
      context.fill();
    };
    context.clearRect(0, 0, 128, 128);
    for (const [grow, color] of [
      [4, '#241a2e'],
      [0, '#fff7e0'],
    ] as const) {
      context.fillStyle = color;
      context.beginPath();
      context.roundRect(8 - grow, 8 - grow, 112 + 2 * grow, 92 + 2 * grow, 20);
      context.fill();
      disc(64, 110, 6 + grow, color);
    }
    let at = 0;
    for (const row of [0, 1, 2, 3]) {
      for (let n = 0; n <= row; n++) {
        const [x, y] = [64 + 26 * (n - row / 2), 87 - 21 * row];
        const stands = (left & (1 << at++)) !== 0;
        disc(x, y, stands ? 10.5 : 4, stands ? '#241a2e' : '#d8c8b0');
        if (stands) disc(x, y, 6.5, '#e8453c');
      }
    }
    this.texture.needsUpdate = true;
  }
}
