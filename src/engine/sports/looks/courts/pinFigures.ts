// The pins of all lanes as one sees them: like toys they wobble, hop and tumble, are swept away, and come down again.
// However many there are, they and their shadows are drawn at once.
import {
  type Camera,
  CircleGeometry,
  InstancedMesh,
  Matrix4,
  MeshBasicMaterial,
  PlaneGeometry,
  Quaternion,
  Vector3,
} from 'three';
import type { Pin, PinDeck } from '../../play/bowlingPins';
import type { CourtStage } from '../courtStage';

const width = 0.26;
const height = 0.6;
/** How high the middle of a pin lies that has fallen. */
const lyingHeight = 0.12;

/** Seconds of a fall, of being swept away, of an empty deck, and of the next pins' coming down. */
const fallTime = 0.22;
const sweepTime = 0.3;
const emptyTime = 0.3;
const lowerTime = 0.3;
const lowerFrom = 1.1;

const sweepSpeed = 4;
const gravity = 12;

export interface ShownDeck {
  readonly deck: PinDeck;
  /** Where the middle of its lane lies. */
  readonly z: number;
}

type Phase = 'stands' | 'lies' | 'leaves' | 'away' | 'comes';

interface Figure {
  readonly shown: ShownDeck;
  readonly index: number;
  phase: Phase;
  /** Seconds of the phase. */
  t: number;
  x: number;
  z: number;
  /** Above the lane, and how fast it rises. */
  hop: number;
  rise: number;
  /** The side to which it fell. */
  side: number;
  wobble: number;
}

const front = new Vector3(0, 0, 1);
const upright = new Quaternion();

export class PinFigures {
  private readonly figures: readonly Figure[];
  private readonly pins: InstancedMesh<PlaneGeometry, MeshBasicMaterial>;
  private readonly shadows: InstancedMesh<CircleGeometry, MeshBasicMaterial>;
  private readonly place = new Vector3();
  private readonly size = new Vector3();
  private readonly turn = new Quaternion();
  private readonly matrix = new Matrix4();
  private age = 0;

  constructor(stage: CourtStage, decks: readonly ShownDeck[]) {
    this.figures = decks.flatMap(shown => shown.deck.pins.map((pin, index) => newFigure(shown, index, pin)));
    const count = this.figures.length;
    const picture = new MeshBasicMaterial({ map: stage.texture('pino') ?? null, alphaTest: 0.4 });
    this.pins = new InstancedMesh(new PlaneGeometry(width, height), picture, count);
    this.pins.renderOrder = 2;
    const shade = new MeshBasicMaterial({ color: '#000000', transparent: true, opacity: 0.28, depthWrite: false });
    this.shadows = new InstancedMesh(new CircleGeometry(0.11, 8).rotateX(-Math.PI / 2), shade, count);
    this.shadows.renderOrder = 1;
    for (const mesh of [this.pins, this.shadows]) mesh.frustumCulled = false;
    stage.root.add(this.shadows, this.pins);
  }

  update(dt: number, yaw: number, camera: Camera): void {
    this.age += dt;
    for (const [i, figure] of this.figures.entries()) {
      const pin = figure.shown.deck.pins[figure.index];
      if (!pin) continue;
      follow(figure, pin, dt, yaw);
      this.show(i, figure, pin, camera);
    }
    this.pins.instanceMatrix.needsUpdate = true;
    this.shadows.instanceMatrix.needsUpdate = true;
  }

  private show(i: number, figure: Figure, pin: Pin, camera: Camera): void {
    const { hop, phase, side, t, wobble, x, z } = figure;
    const lying = phase === 'lies' ? Math.min(1, t / fallTime) : Number(phase === 'leaves');
    const above = phase === 'comes' ? lowerFrom * (1 - t / lowerTime) ** 2 : 0;
    const middle = height / 2 + lying * (lyingHeight - height / 2) + hop + above;
    const tilt = lying * (side * (Math.PI / 2) + pin.rot) + wobble * Math.sin(22 * this.age);
    this.turn.setFromAxisAngle(front, tilt).premultiply(camera.quaternion);
    this.size.setScalar(Number(phase !== 'away'));
    this.pins.setMatrixAt(i, this.matrix.compose(this.place.set(x, middle, z), this.turn, this.size));
    this.shadows.setMatrixAt(i, this.matrix.compose(this.place.set(x, 0.013, z), upright, this.size));
  }
}

function newFigure(shown: ShownDeck, index: number, { x, z }: Pin): Figure {
  return { shown, index, phase: 'stands', t: 0, x, z: z + shown.z, hop: 0, rise: 0, side: 1, wobble: 0 };
}

/** What becomes of a figure when its phase is over, as its pin stands now. */
function nextPhase({ phase, t }: Figure, pin: Pin): Phase {
  const stands = pin.up && !pin.gone;
  switch (phase) {
    case 'stands':
      return stands ? phase : 'lies';
    case 'lies':
      return stands || pin.gone ? 'leaves' : phase;
    case 'leaves':
      return t > sweepTime ? 'away' : phase;
    case 'away':
      return stands && t > emptyTime ? 'comes' : phase;
    case 'comes':
      return t > lowerTime ? 'stands' : phase;
  }
}

function follow(figure: Figure, pin: Pin, dt: number, yaw: number): void {
  const { vx, vz } = pin;
  const speed = Math.hypot(vx, vz);
  figure.t += dt;
  const phase = nextPhase(figure, pin);
  if (phase !== figure.phase) {
    figure.phase = phase;
    figure.t = 0;
    if (phase === 'lies') {
      figure.rise = Math.min(3.4, 1.2 + 0.35 * speed);
      // To the side to which it flies in the picture.
      figure.side = vx * Math.cos(yaw) - vz * Math.sin(yaw) > 0 ? -1 : 1;
    }
  }
  figure.wobble = phase === 'stands' ? Math.max(figure.wobble * Math.exp(-3.5 * dt), Math.min(0.3, 0.4 * speed)) : 0;
  figure.rise -= gravity * dt;
  figure.hop = Math.max(0, figure.hop + figure.rise * dt);
  if (phase === 'leaves') figure.x += sweepSpeed * dt;
  else {
    figure.x = pin.x;
    figure.z = pin.z + figure.shown.z;
  }
}
