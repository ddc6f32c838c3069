// The hero and the cats: how they stand, run, leap, and end.
import { CircleGeometry, Group, Mesh, MeshBasicMaterial } from 'three';
import { releaseTree } from '../../base/shared';
import type { SolidBox } from '../../gamekit/blockBody';
import { BlockChar } from '../../gamekit/blockChar/blockChar';
import { roundCell } from '../../level/views';
import type { LandFoe } from '../play/course';
import { feetOf, type Land } from '../play/land';
import { foeHeight } from '../play/meet';
import { landPhysics } from '../play/physics';

/**
 * Draws what the play code has worked out: the hero, the foes and a round shadow, all hung under
 * `root`. The constructor makes a figure for each foe of the course; from then on `update`, called
 * once a frame, copies places, headings and states from the land onto the figures. The hero's feet
 * are asked for with `part`, while foes appear where their last step left them. Data flows one way
 * but for `hero.flip` and `hero.squash`, which are run down here by frame time. `dispose` ends it.
 */
interface FoeView {
  readonly foe: LandFoe;
  readonly figure: BlockChar;
}

export class Figures {
  readonly root = new Group();
  readonly hero: BlockChar;
  private readonly foes: readonly FoeView[];
  /** What one can stand on, beside the level's blocks. */
  private readonly solids: readonly SolidBox[];
  /**
   * A circle is built upright, so it is turned to lie flat. Without depth writing, the transparent
   * disc can't hide what is drawn behind it later.
   */
  private readonly shadow = new Mesh(
    new CircleGeometry(0.34, 16).rotateX(-Math.PI / 2),
    new MeshBasicMaterial({ color: '#000000', transparent: true, opacity: 0.35, depthWrite: false }),
  );

  constructor(private readonly land: Land) {
    const { hero, heroHeight } = land.config;
    this.hero = new BlockChar(hero || 'rato', heroHeight || 1);
    // The boxes are held by reference, because fitBox changes a mover's box in place.
    this.solids = [...land.course.crates, ...land.course.movers].map(({ box }) => box);
    this.shadow.renderOrder = 5;
    this.root.add(this.hero.root, this.shadow);
    this.foes = land.course.foes.map(foe => {
      const figure = new BlockChar(foe.sheet, foeHeight);
      figure.play('run');
      this.root.add(figure.root);
      return { foe, figure };
    });
  }

  /** Once a frame; `part` is how much of the next step has passed. */
  update(dt: number, part: number): void {
    for (const { figure, foe } of this.foes) this.showFoe(figure, foe, dt);
    this.showHero(dt, part);
  }

  private showFoe(figure: BlockChar, foe: LandFoe, dt: number): void {
    const { dead, pos, yaw } = foe;
    figure.root.visible = dead < 0.6;
    if (!figure.root.visible) return;
    if (dead > 0) {
      figure.play('death');
      // Flattened quickly: at 0.1 s the height is 0.4, and from about 0.14 s on it stays at 0.15.
      figure.body.scale.set(1.3, Math.max(0.15, 1 - 6 * dead), 1.3);
    }
    figure.update(dt, foe.alert ? 1.8 : 1);
    figure.root.position.set(pos.x, pos.y, pos.z);
    figure.face(yaw);
  }

  private showHero(dt: number, part: number): void {
    const { hero: figure, land } = this;
    const { hero } = land;
    hero.body.feet(part, figure.root.position);
    figure.face(hero.yaw);
    const { speed } = hero.body;
    const across = Math.hypot(speed.x, speed.z);
    const onGround = hero.body.ground !== undefined;
    // The order decides: death beats the goal, the goal beats a pound, and only then do ground and
    // air count.
    if (hero.dead > 0) figure.play('death');
    else if (land.goal > 0) {
      if (land.goal < 1.2) figure.pose('run', 3);
      else figure.play('fight');
    } else if (hero.pound !== 'none') figure.pose('run', 1);
    else if (onGround) figure.play(across > 0.4 ? 'run' : 'idle');
    else figure.pose('run', speed.y > 0 ? 2 : 5);
    figure.update(dt, onGround ? Math.max(0.6, across / landPhysics.walk) : 1);
    this.roll(dt);
    this.squash(dt);
    // The time is cut into 14 slices a second and the odd ones hide him, so he blinks seven times
    // a second.
    const blinks = hero.invuln > 0 && hero.dead === 0 && Math.floor(land.time * 14) % 2 === 1;
    figure.root.visible = !blinks;
    figure.tint(hero.hurtT > 0 ? '#ff8080' : '#ffffff');
    this.showShadow();
  }

  private roll(dt: number): void {
    const { hero } = this.land;
    let angle = 0;
    if (hero.flip > 0) {
      // A flip runs from 1 to 0 in about 0.53 s; at 0.75 he has made a quarter turn.
      hero.flip = Math.max(0, hero.flip - 1.9 * dt);
      angle = (1 - hero.flip) * 2 * Math.PI;
    }
    // The later cases override the earlier ones, so a long jump's fixed lean wins over any turn.
    if (hero.pound === 'spin') angle = (hero.poundT / landPhysics.poundFreeze) * 2 * Math.PI;
    if (hero.longJump) angle = 0.9;
    this.hero.spin(angle);
  }

  private squash(dt: number): void {
    const { hero } = this.land;
    let height = 1;
    // Above 0 he is pressed by a landing, below 0 stretched by a jump: 1 stands for height 0.65,
    // -1 for 1.25.
    if (hero.squash > 0) {
      hero.squash = Math.max(0, hero.squash - 5 * dt);
      height = 1 - 0.35 * hero.squash;
    } else if (hero.squash < 0) {
      hero.squash = Math.min(0, hero.squash + 5 * dt);
      height = 1 - 0.25 * hero.squash;
    }
    if (hero.crouch) height = Math.min(0.7, height);
    // Keeps the volume: width times width times height is 1.
    const width = 1 / Math.sqrt(height);
    this.hero.body.scale.set(width, height, width);
  }

  /** By which the player sees where he'll land. */
  private showShadow(): void {
    const { hero } = this.land;
    const { at } = hero.body;
    const floor = this.floorUnder();
    this.shadow.visible = floor !== undefined && hero.dead === 0;
    if (floor === undefined) return;
    this.shadow.position.set(at.x, floor + 0.02, at.z);
    // Smaller the higher he is: 4 above the floor gives 0.5, and from 5.2 on it stays at 0.35.
    this.shadow.scale.setScalar(Math.max(0.35, 1 - (feetOf(hero) - floor) / 8));
  }

  private floorUnder(): number | undefined {
    const { hero, world } = this.land;
    const { x, y, z } = hero.body.at;
    let floor = world.floorBelow(roundCell(x), roundCell(z), y);
    for (const { max, min } of this.solids) {
      // A box whose top is above his middle is no floor for him.
      if (x < min.x || x > max.x || z < min.z || z > max.z || max.y > y) continue;
      floor = Math.max(max.y, floor ?? max.y);
    }
    return floor;
  }

  dispose(): void {
    this.hero.dispose();
    for (const { figure } of this.foes) figure.dispose();
    releaseTree(this.root);
    this.root.removeFromParent();
  }
}
