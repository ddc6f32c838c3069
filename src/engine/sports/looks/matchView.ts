// Shows a match: its athletes, the ball with its shadow and its trail, and where it will come down.
import {
  type Camera,
  CircleGeometry,
  Color,
  InstancedMesh,
  Matrix4,
  Mesh,
  MeshBasicMaterial,
  OrthographicCamera,
  PlaneGeometry,
  RingGeometry,
  Sprite,
  SpriteMaterial,
  type Texture,
} from 'three';
import type { PictureSet } from '../../base/art';
import { BoardSprite } from '../../boardkit/boardSprite';
import { dotMark, lyingMark, type Mark } from '../../boardkit/marks';
import { stepTime } from '../../gamekit/steps';
import type { Athlete } from '../play/athlete';
import { clampTo } from '../play/numbers';
import type { SportMatch } from '../play/sportMatch';
import type { Seen } from './closeLook';
import { CourtStage, type Figure } from './courtStage';
import { type CourtLooks, openCourt } from './courts';
import { standUpright } from './upright';

/** Of the two sides, and of the persons who play. */
const sideColors = ['#ff6a48', '#3c9cff'] as const;
const dark = '#241a2e';
/** Over the picture of one who has a twin on the other side. More blue than there is: else it would only be darker. */
const twinTint = new Color(0.75, 1.1, 2.6);

/** How high, in blocks, and how fast those leap whose point it was. */
const cheerHeight = 0.25;
const cheerSpeed = 9;

/** On a small window the ball is drawn larger: it is at least so many pixels wide, and at most so much larger. */
const leastBall = 22;
const mostGrowth = 1.5;

const trailLength = 5;
/** Seconds from one place of the trail to the next, and how fast a ball has to be to have one. */
const trailStep = 0.025;
const trailSpeed = 9;

export interface ViewOptions {
  readonly pictures: PictureSet;
  readonly athleteH: number;
  /** Whether the landing place is shown. */
  readonly marker: boolean;
}

export class MatchView {
  readonly stage: CourtStage;
  private readonly court: CourtLooks;
  private readonly figures: readonly Figure[];
  private readonly ball: Sprite;
  private readonly ballTexture: Texture | undefined;
  private readonly shadow = dotMark('#000000', 0.5);
  private readonly marker: Mesh<PlaneGeometry, MeshBasicMaterial>;
  private readonly trail: readonly Sprite[];
  private readonly rings: readonly Mark[];
  /** Under everybody's feet, in the colour of his side. */
  private readonly discs: InstancedMesh | undefined;
  /** Those of the second team who look like one of the first. */
  private readonly twins: ReadonlySet<Athlete>;
  private readonly place = new Matrix4();
  /** How much of the court one pixel of the page shows. */
  private pixel = 0;
  private trailT = 0;
  /** Turns the ball. */
  private spin = 0;
  /** Seconds that the view has lived: figures breathe by it, and the mark pulses. */
  private age = 0;

  constructor(
    readonly match: SportMatch,
    private readonly options: ViewOptions,
  ) {
    const { athleteH, pictures } = options;
    const stage = new CourtStage(pictures, athleteH);
    this.stage = stage;
    this.figures = match.athletes.map(athlete => {
      const { sheet, size = 1 } = athlete.char;
      const height = athleteH * size;
      const sprite = new BoardSprite(pictures, sheet, { h: height });
      stage.root.add(sprite.root);
      return { athlete, sprite, height };
    });
    const own = new Set(match.team(0).map(({ char }) => char.sheet));
    this.twins = new Set(match.team(1).filter(({ char }) => own.has(char.sheet)));
    this.court = openCourt(match, stage, this.figures);
    stage.finish();
    this.ballTexture = stage.texture(match.ballSheet);
    this.ballTexture?.repeat.set(1 / match.ballFrames, 1);
    this.trail = Array.from({ length: trailLength }, (_, i) => this.ballSprite(match.ballSize * (0.9 - 0.12 * i), 0));
    this.ball = this.ballSprite(match.ballSize, 1);
    this.marker = new Mesh(
      new PlaneGeometry(1, 1).rotateX(-Math.PI / 2),
      new MeshBasicMaterial({
        map: stage.texture('marca') ?? null,
        color: '#fff0a0',
        transparent: true,
        depthWrite: false,
      }),
    );
    // Over the lines of the court.
    this.marker.renderOrder = 1.5;
    this.marker.visible = false;
    this.rings = sideColors.map(playerRing);
    this.discs = match.athletes.length > 2 ? sideDiscs(match.athletes) : undefined;
    stage.root.add(this.shadow, this.marker, ...this.rings);
    if (this.discs) stage.root.add(this.discs);
  }

  private ballSprite(size: number, opacity: number): Sprite {
    const isSolid = opacity === 1;
    const material = new SpriteMaterial({
      map: this.ballTexture ?? null,
      opacity,
      alphaTest: isSolid ? 0.3 : 0,
      depthWrite: isSolid,
    });
    const sprite = new Sprite(material);
    sprite.scale.setScalar(size);
    sprite.renderOrder = 3;
    this.stage.root.add(sprite);
    return sprite;
  }

  /** Some courts show a part of themselves from nearby. Comes after the whole was fitted into the picture. */
  lead(dt: number, seen: Seen): void {
    this.court.lead?.(dt, seen);
  }

  /** `part` is how much of the next step has passed already. */
  update(dt: number, camera: Camera, yaw: number, part = 0): void {
    this.age += dt;
    if (camera instanceof OrthographicCamera) this.pixel = (camera.top - camera.bottom) / camera.zoom / innerHeight;
    for (const figure of this.figures) this.showAthlete(figure, dt, camera, yaw);
    this.showRings();
    this.showBall(dt, part);
    this.court.adjustBall?.(this.ball, camera);
    this.showMarker();
    this.court.update?.(dt, yaw, camera);
  }

  private showAthlete({ athlete, height, sprite }: Figure, dt: number, camera: Camera, yaw: number): void {
    const { match } = this;
    sprite.root.position.set(athlete.x, 0, athlete.z);
    sprite.facing.set(athlete.facing.x, athlete.facing.z);
    const cheers = match.state === 'dead' && match.glad === athlete.team && athlete.clip !== 'death';
    sprite.hop = athlete.y + (cheers ? cheerHeight * Math.abs(Math.sin(cheerSpeed * this.age + athlete.slot)) : 0);
    // A blow that is over has gone on to breathing by itself.
    if (athlete.clip !== 'fight' || athlete.clipT < 0.1) sprite.play(athlete.clip);
    sprite.setTint(this.court.tintOf?.(athlete) ?? (this.twins.has(athlete) ? twinTint : '#ffffff'));
    sprite.update(dt, camera, yaw, this.age);
    standUpright(sprite, height, camera);
  }

  private showRings(): void {
    const { match, rings } = this;
    const isShown = match.team(0).length > 1 || match.team(1).length > 1;
    for (const [human, ring] of rings.entries()) {
      const athlete = isShown ? match.athletes.find(one => one.human === human) : undefined;
      ring.visible = athlete !== undefined;
      if (athlete) ring.position.set(athlete.x, 0.02, athlete.z);
    }
    const { discs, place } = this;
    if (!discs) return;
    let i = 0;
    for (const { x, z } of match.athletes) discs.setMatrixAt(i++, place.makeTranslation(x, 0.01, z));
    discs.instanceMatrix.needsUpdate = true;
  }

  /** As large as the match says, or as it takes to be seen. */
  private get ballSize(): number {
    const { ballSize } = this.match;
    return clampTo(leastBall * this.pixel, ballSize, mostGrowth * ballSize);
  }

  private showBall(dt: number, part: number): void {
    const { ballFrames, state } = this.match;
    const { ballSize } = this;
    this.ball.scale.setScalar(ballSize);
    const { p, v } = this.match.ball;
    const speed = Math.hypot(v.x, v.y, v.z);
    const ahead = part * stepTime;
    const { position } = this.ball;
    position.set(p.x + v.x * ahead, p.y + v.y * ahead, p.z + v.z * ahead);
    this.spin += dt * speed * 2.2;
    this.ballTexture?.offset.set((Math.floor(this.spin) % ballFrames) / ballFrames, 0);

    const ground = this.match.surfaceY(p.x, p.z);
    const height = Math.max(0, p.y - ground);
    this.shadow.position.set(position.x, ground + 0.012, position.z);
    this.shadow.scale.setScalar(ballSize * clampTo(0.9 - 0.06 * height, 0.35, 0.9));
    this.shadow.material.opacity = clampTo(0.38 - 0.025 * height, 0.12, 0.38);
    this.shadow.visible = p.y > 0;

    // Who serves may stand before it.
    this.ball.material.depthTest = state !== 'serve';

    this.trailT += dt;
    if (this.trailT <= trailStep) return;
    this.trailT = 0;
    for (let i = this.trail.length - 1; i > 0; i--) {
      const [to, from] = [this.trail[i] as Sprite, this.trail[i - 1] as Sprite];
      to.position.copy(from.position);
      to.material.opacity = 0.7 * from.material.opacity;
    }
    const [first] = this.trail;
    if (!first) return;
    first.position.copy(position);
    first.material.opacity = speed > trailSpeed && state === 'rally' ? 0.45 : 0;
  }

  private showMarker(): void {
    const { marker, match } = this;
    const spot = this.options.marker ? match.landing() : undefined;
    marker.visible = spot !== undefined;
    if (!spot) return;
    marker.position.set(spot.x, spot.y + 0.014, spot.z);
    marker.material.opacity = match.isForPerson() ? 1 : 0.45;
    marker.scale.setScalar(this.ballSize * 1.6 + 0.04 * Math.sin((1000 * this.age) / 120));
  }

  dispose(): void {
    for (const { sprite } of this.figures) {
      sprite.root.removeFromParent();
      sprite.dispose();
    }
    this.stage.dispose();
  }
}

/** Bright between two dark rims, so that it shows on any ground. */
function playerRing(color: string): Mark {
  const ring = lyingMark(new RingGeometry(0.4, 0.62, 28), dark, 0.85);
  const bright = lyingMark(new RingGeometry(0.43, 0.59, 28), color, 1);
  const shine = lyingMark(new RingGeometry(0.43, 0.48, 28), '#ffffff', 1);
  for (const part of [bright, shine]) part.rotation.x = 0;
  bright.position.z = 0.002;
  shine.position.z = 0.004;
  return ring.add(bright, shine);
}

function sideDiscs(athletes: SportMatch['athletes']): InstancedMesh {
  const material = new MeshBasicMaterial({ transparent: true, opacity: 0.8, depthWrite: false });
  const discs = new InstancedMesh(new CircleGeometry(0.46, 20).rotateX(-Math.PI / 2), material, athletes.length);
  for (const [i, { team }] of athletes.entries()) discs.setColorAt(i, new Color(sideColors[team === 0 ? 0 : 1]));
  discs.frustumCulled = false;
  discs.renderOrder = 1;
  return discs;
}
