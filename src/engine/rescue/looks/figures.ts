// All who run about in a rescue, as sprites or as animals of blocks, with their shadows.
import { Group, type Mesh } from 'three';
import type { PictureSet } from '../../base/art';
import { releaseTree } from '../../base/shared';
import { BlockChar } from '../../gamekit/blockChar/blockChar';
import type { Rescue, RescueBaby, RescueBubble, RescueFoe, RescueItem } from '../play/rescue';
import { artQuad, figureQuad, type RescueSprite, shadowDisc, VoxelArtSprite } from './sprites';

/**
 * `look` fills in either `sprite` or `figure`, not both. `shadow` is missing in the flat look.
 */
interface Look {
  readonly sprite?: RescueSprite;
  readonly figure?: BlockChar;
  readonly shadow?: Mesh;
}

/** Of babies built of blocks. */
const babyColors: Readonly<Record<string, string>> = {
  bege: '#fff0d8',
  cinza: '#c8c4d4',
  branco: '#ffffff',
  caramelo: '#f0b878',
};

/** Turned three quarters to the camera. */
function yawOf(dir: number): number {
  // About 1.07 radians to either side; a `dir` of 0 counts as right.
  return dir >= 0 ? Math.PI / 2 - 0.5 : -Math.PI / 2 + 0.5;
}

/** Which row of a sheet looks there. */
function rowOf(dir: number): number {
  return dir >= 0 ? 2 : 3;
}

/**
 * Keeps one look for each body of the rescue and places it anew in `update`, reading the state of
 * the rules but not writing to it. Babies, foes and items get their looks in the constructor;
 * bubbles come and go, so their sprites are matched with the list in every frame. Modes are set
 * afresh each time, because a mesh keeps its last visibility, scale and rotation.
 */
export class RescueFigures {
  readonly root = new Group();
  private readonly hero: Look;
  private readonly babies = new Map<RescueBaby, Look>();
  private readonly foes = new Map<RescueFoe, Look>();
  private readonly items = new Map<RescueItem, Look>();
  /**
   * Keyed by the bubble object itself, so a bubble must stay the same object from frame to frame
   * to keep its sprite.
   */
  private readonly bubbles = new Map<RescueBubble, RescueSprite>();
  private readonly door: RescueSprite | undefined;
  private readonly flat: boolean;
  private readonly blocky: boolean;
  private animT = 0;

  constructor(
    private readonly rescue: Rescue,
    private readonly pictures: PictureSet,
    look: string,
  ) {
    const { config, door } = rescue;
    this.flat = look === 'pixel';
    this.blocky = look === 'blocos';
    const sheet = config.hero || 'rato';
    this.hero = this.look(
      this.blocky ? new BlockChar(sheet, 1) : undefined,
      () => figureQuad(pictures, sheet, 0.3),
      0.32,
    );
    // These lists are read once. A baby, foe or item that joined them later would have no look and
    // would not be shown.
    for (const baby of rescue.babies) this.babies.set(baby, this.babyLook(baby));
    for (const foe of rescue.foes) this.foes.set(foe, this.foeLook(foe));
    for (const item of rescue.items) {
      const key = item.kind === 'vaso' ? 'rc_vaso' : 'rc_xicara';
      const sprite = (): RescueSprite => {
        return this.flat ? artQuad(pictures, key, 1, 16, 16, 0.35) : new VoxelArtSprite(pictures, key, 0);
      };
      this.items.set(item, this.look(undefined, sprite, 0.2));
    }
    if (!door) return;
    this.door = this.flat
      ? artQuad(pictures, 'rc_toca', 2, 32, 48, 0.1)
      : new VoxelArtSprite(pictures, 'icone_toca', -0.6);
    this.root.add(this.door.mesh);
  }

  /** A figure of blocks, or else a sprite; where things have depth, both have a shadow. */
  private look(figure: BlockChar | undefined, makeSprite: () => RescueSprite, radius: number): Look {
    // The sprite comes as a function so that none is made, and left to be disposed of, where a
    // figure takes its place.
    const sprite = figure ? undefined : makeSprite();
    const shadow = this.flat ? undefined : shadowDisc(radius);
    for (const part of [figure?.root, sprite?.mesh, shadow]) if (part) this.root.add(part);
    return { figure, sprite, shadow };
  }

  private babyLook({ color }: RescueBaby): Look {
    const { pictures } = this;
    const figure = this.blocky ? new BlockChar('rato', 0.5) : undefined;
    // Colours that are not in the table leave the baby white.
    figure?.tint((Object.hasOwn(babyColors, color) && babyColors[color]) || '#ffffff');
    const key = `rc_filhote_${color}`;
    // A colour without a picture of its own is drawn as `bege`.
    const known = pictures.has(key) ? key : 'rc_filhote_bege';
    return this.look(figure, () => artQuad(pictures, known, 5, 16, 12, 0.2), 0.2);
  }

  private foeLook({ kind, sheet }: RescueFoe): Look {
    const { blocky, pictures } = this;
    if (kind === 'cat') {
      return this.look(blocky ? new BlockChar(sheet, 1.05) : undefined, () => figureQuad(pictures, sheet, 0.25), 0.34);
    }
    // Foes other than cats have no figure of blocks: in the blocky look they are a relief made
    // from a picture, and a sprite in the others.
    const croc = (): RescueSprite => {
      return blocky ? new VoxelArtSprite(pictures, 'icone_croco', 0) : artQuad(pictures, 'rc_croco', 3, 38, 20, 0.25);
    };
    return this.look(undefined, croc, 0.5);
  }

  /** Once a frame; `clock` is in seconds, and bodies show in the round of the camera. */
  update(dt: number, clock: number, camX: number): void {
    this.animT += dt;
    const near = (x: number): number => this.rescue.ring.near(x, camX);
    this.showHero(dt, clock, near(this.rescue.hb.x));
    for (const [baby, look] of this.babies) this.showBaby(baby, look, dt, clock, near(baby.b.x));
    for (const [foe, look] of this.foes) this.showFoe(foe, look, dt, clock, near(foe.b.x));
    for (const [item, look] of this.items) this.showItem(item, look, clock, near(item.b.x));
    this.showBubbles(near);
    const { chain, clear, door } = this.rescue;
    if (!door || !this.door) return;
    // The door shows its second frame while somebody is in the row or the level is being cleared.
    this.door.frame(chain.length > 0 || clear > 0 ? 1 : 0);
    this.door.mesh.position.x = near(door.x);
    this.door.mesh.position.y = door.y;
  }

  private showHero(dt: number, clock: number, x: number): void {
    const { clear, dead, face, hb, invuln } = this.rescue;
    const { figure, shadow, sprite } = this.hero;
    // While `invuln` runs, the hero is hidden for every other fourteenth of a second. At 0 or
    // below he is simply shown.
    const isShown = invuln <= 0 || Math.floor(14 * clock) % 2 !== 0;
    const runs = Math.abs(hb.vx) > 0.5;
    if (figure) {
      if (dead > 0) figure.play('death');
      else if (hb.grounded) figure.play(clear > 0 ? 'fight' : runs ? 'run' : 'idle');
      else figure.pose('run', 2);
      // The steps quicken with the speed: 6 blocks a second play at 1.5. The lower limit of 0.6
      // keeps a standing hero moving.
      figure.update(dt, Math.max(0.6, Math.abs(hb.vx) / 4));
      figure.face(yawOf(face));
      figure.root.position.set(x, hb.y, 0);
      figure.root.visible = isShown;
    }
    if (sprite) {
      sprite.frame(this.heroColumn(runs), rowOf(face));
      sprite.mesh.position.set(x, hb.y - 0.12, 0.3);
      sprite.mesh.visible = isShown;
    }
    if (shadow) this.cast(shadow, x, hb.y, dead === 0);
  }

  /**
   * The order of the cases is their rank: dead comes before clear, and clear before being in the
   * air.
   */
  private heroColumn(runs: boolean): number {
    const { clear, dead, hb } = this.rescue;
    // The fall plays once and then stays: `dead` at 0.35 gives column 23, and from 0.8 on it is
    // 28.
    if (dead > 0) return 20 + Math.min(8, Math.floor(10 * dead));
    if (clear > 0) return 14 + (Math.floor(10 * clear) % 6);
    if (!hb.grounded) return hb.vy > 0 ? 7 : 11;
    // Running goes through columns 6 to 13, fourteen a second; standing goes through 0 to 5, six a
    // second.
    return runs ? 6 + (Math.floor(14 * this.animT) % 8) : Math.floor(6 * this.animT) % 6;
  }

  private showBaby(baby: RescueBaby, look: Look, dt: number, clock: number, x: number): void {
    const { b, face, hop, state, t } = baby;
    const { figure, shadow, sprite } = look;
    const isHome = state === 'saved';
    const follows = state === 'follow';
    // Those in the row are judged by `hop` and not by `vx`, which decides for the others.
    const runs = follows ? hop > 0 : Math.abs(b.vx) > 0.2;
    const flies = state === 'loose' && !b.grounded;
    // The hop, at most 0.12 high, is added just to what is drawn. The shadow below is still cast
    // from `b.y`.
    const y = b.y + (follows && hop > 0 ? 0.12 * Math.abs(Math.sin(14 * hop)) : 0);
    if (figure) {
      if (flies) figure.pose('run', 5);
      else figure.play(runs ? 'run' : 'idle');
      figure.update(dt, 1.4);
      figure.face(yawOf(face));
      figure.root.position.set(x, y, 0.15);
      figure.root.visible = !isHome;
    }
    if (sprite) {
      // The second remainder brings a negative `t` into 0 to 3 as well: -0.1 becomes 2.9 and shows
      // frame 1. So the frame changes for the last 0.2 of every 3.
      const still = ((t % 3) + 3) % 3 > 2.8 ? 1 : 0;
      sprite.frame(flies ? 4 : runs ? 2 + (Math.floor(10 * clock) % 2) : still, 0, face < 0);
      // The place of its home shifts the phase, so that waiting babies at different places do not
      // light up together.
      sprite.tint(state === 'wait' && Math.sin(6 * clock + baby.home.x) > 0.6 ? '#fff6c0' : '#ffffff');
      sprite.mesh.position.set(x, y, 0.2);
      sprite.mesh.visible = !isHome;
    }
    if (shadow) this.cast(shadow, x, b.y, !isHome && state !== 'enter');
  }

  private showFoe(foe: RescueFoe, look: Look, dt: number, clock: number, x: number): void {
    const { anim, b, dir, kind, spawn, state, t } = foe;
    const { figure, shadow, sprite } = look;
    const isGone = state === 'gone';
    const isStunned = state === 'stun';
    if (figure) {
      // A cat of blocks flickers while `spawn` runs; sprites turn half transparent instead,
      // further down.
      figure.root.visible = !isGone && (spawn <= 0 || Math.floor(12 * clock) % 2 !== 0);
      if (isStunned) figure.play('death');
      else if (b.grounded) figure.play('run');
      else figure.pose('run', 2);
      figure.spin(isStunned ? 10 * t : 0);
      figure.update(dt, 1.2);
      figure.face(yawOf(dir));
      figure.root.position.set(x, b.y, -0.1);
    }
    if (sprite) {
      const { mesh } = sprite;
      const isRelief = sprite instanceof VoxelArtSprite;
      mesh.visible = !isGone;
      if (kind === 'cat') {
        // On the ground columns 6 to 13 go round; in the air it holds 9.
        const column = b.grounded ? 6 + (Math.floor(12 * anim) % 8) : 9;
        sprite.frame(isStunned ? 20 + Math.min(8, Math.floor(10 * t)) : column, rowOf(dir));
      } else sprite.frame(state === 'aim' ? 2 : Math.floor(6 * anim) % 2, 0, dir < 0);
      // A relief swells and shrinks by up to 12 percent while it aims. Without the 1 for other
      // states it would keep the height of its last frame.
      if (isRelief) mesh.scale.y = state === 'aim' ? 1 + 0.12 * Math.sin(30 * t) : 1;
      mesh.position.set(x, b.y - (kind === 'cat' && this.flat ? 0.1 : 0), isRelief ? 0 : 0.25);
      // A stunned foe turns over in the direction in which it flies: moving right makes the angle
      // negative, which is clockwise. It is set back to 0 afterwards.
      mesh.rotation.z = isStunned ? -10 * t * Math.sign(b.vx) : 0;
      sprite.opacity = spawn > 0 ? 0.35 + 0.4 * Math.abs(Math.sin(12 * clock)) : 1;
    }
    if (shadow) this.cast(shadow, x, b.y, !isGone && !isStunned);
  }

  private showItem({ b, home, state, t }: RescueItem, { shadow, sprite }: Look, clock: number, x: number): void {
    // Items are always built as sprites; the test is there for the type, which allows none.
    if (!sprite) return;
    const { mesh } = sprite;
    const isIdle = state === 'idle';
    mesh.visible = state !== 'gone';
    // An idle item bobs by up to 0.08, out of step with others by the place of its home.
    mesh.position.set(x, b.y + (isIdle ? 0.08 * Math.abs(Math.sin(3 * clock + home.x)) : 0), this.flat ? 0.35 : 0);
    mesh.rotation.z = state === 'fly' ? -18 * t * Math.sign(b.vx) : 0;
    // Turning about the upright axis suits the reliefs, which have depth; a flat picture would
    // just grow narrow.
    if (!this.flat) mesh.rotation.y = isIdle ? 0.5 * Math.sin(1.5 * clock + home.x) : 0;
    if (shadow) this.cast(shadow, x, b.y, isIdle || state === 'fly');
  }

  private showBubbles(near: (x: number) => number): void {
    const { bubbles } = this.rescue;
    for (const bubble of bubbles) {
      let sprite = this.bubbles.get(bubble);
      if (!sprite) {
        sprite = artQuad(this.pictures, 'rc_bolha', 1, 12, 12, 0.4);
        this.bubbles.set(bubble, sprite);
        this.root.add(sprite.mesh);
      }
      sprite.mesh.position.set(near(bubble.x), bubble.y, 0.4);
    }
    // Whatever has left the list loses its sprite here. Deleting from a Map while going through it
    // is allowed in JavaScript.
    for (const [bubble, sprite] of this.bubbles) {
      if (bubbles.includes(bubble)) continue;
      sprite.dispose();
      this.bubbles.delete(bubble);
    }
  }

  /** Lays the shadow on the next floor below, if there is one near. */
  private cast(shadow: Mesh, x: number, feet: number, isShown: boolean): void {
    const { ring } = this.rescue;
    // Hidden first, so that each way out without a floor leaves it hidden.
    shadow.visible = false;
    if (!isShown) return;
    const column = Math.round(x);
    // The top of a cell lies at row + 0.5, so feet at 3.5 begin with row 3, the very one they
    // stand on. The search covers ten rows at most and ends just below the ring.
    const first = Math.round(feet - 0.5);
    for (let row = first; row > first - 10 && row >= Math.floor(ring.lo) - 1; row--) {
      const tile = ring.cell(column, row);
      if (tile !== 'solid' && tile !== 'shelf') continue;
      const floor = row + 0.5;
      shadow.visible = true;
      shadow.position.set(x, floor + 0.02, 0);
      // The shadow shrinks with the height: 2 blocks up it has 0.6 of its size, and from 3.25 on
      // it stays at 0.35.
      shadow.scale.setScalar(Math.max(0.35, 1 - 0.2 * (feet - floor)));
      return;
    }
  }

  /**
   * Figures and sprites dispose of themselves first; `releaseTree` then takes what else hangs
   * under `root`, such as the shadows.
   */
  dispose(): void {
    const looks = [this.hero, ...this.babies.values(), ...this.foes.values(), ...this.items.values()];
    for (const { figure, sprite } of looks) {
      figure?.dispose();
      sprite?.dispose();
    }
    for (const sprite of this.bubbles.values()) sprite.dispose();
    this.door?.dispose();
    releaseTree(this.root);
    this.root.removeFromParent();
  }
}
