// A course as it is seen: all that lies, stands and moves there, but for the hero and the cats.
import {
  BoxGeometry,
  type BufferGeometry,
  CanvasTexture,
  DoubleSide,
  Group,
  type Material,
  Mesh,
  MeshBasicMaterial,
  MeshLambertMaterial,
  PlaneGeometry,
  SphereGeometry,
  SRGBColorSpace,
  type Texture,
} from 'three';
import { hardPixels, type PictureSet, toonMaterial } from '../../base/art';
import { releaseTree } from '../../base/shared';
import { Many } from '../../gamekit/many';
import { paintedToonMaterial } from '../../scene/voxels';
import { type LandCheese, moverSize } from '../play/course';
import type { Land } from '../play/land';
import { cheeseShape, coinShape, heartShape, poleShape, postShape, springShape } from './shapes';

/** Seconds for which a coin is seen that has come out of a crate. */
const popTime = 0.55;

/**
 * Ties a cheese to its own group, by which `update` moves, turns and hides it.
 */
interface CheeseView {
  readonly cheese: LandCheese;
  readonly group: Group;
}

/**
 * Things that come in numbers share one `Many` for each look, which `update` fills anew every
 * frame between `begin` and `end`; what is not put in is not seen. Cheeses and the goal flag are
 * objects of their own. `update` also runs the timers `squash`, `bumpT` and `pop` of the course's
 * things, so a second call in a frame would make them run too fast.
 */
export class CourseView {
  readonly root = new Group();

  private readonly coins: Many;
  private readonly hearts: Many;
  private readonly crates: Many;
  private readonly emptyCrates: Many;
  private readonly movers: Many;
  private readonly springs: Many;
  private readonly plates: Many;
  private readonly posts: Many;
  /**
   * The place in the pair is the state of the checkpoint: 0 for off, 1 for on.
   */
  private readonly flags: readonly [off: Many, on: Many];
  private readonly cheeses: readonly CheeseView[];
  /**
   * A group of its own, standing on the pole's axis, so that turning it swings the cloth about the
   * pole and not about its own middle.
   */
  private readonly cloth = new Group();

  constructor(
    private readonly land: Land,
    private readonly pictures: PictureSet,
  ) {
    const { checks, cheeses, coins, crates, hearts, movers, springs } = land.course;
    // Sums what the crates still hold, either lives or coins. The room of a `Many` is given when
    // it is made, so whatever may come out later needs its place from the start: 10 coins lying
    // about and two coin crates with 3 and 1 left ask for 14.
    const fromCrates = (life: boolean): number => {
      return crates.reduce((sum, crate) => sum + (crate.life === life ? crate.left : 0), 0);
    };
    const painted = paintedToonMaterial();
    const cube = new BoxGeometry(1, 1, 1);
    this.coins = this.many(coinShape(), painted, coins.length + fromCrates(false), false);
    this.hearts = this.many(heartShape(), painted, hearts.length + fromCrates(true), false);
    this.crates = this.many(cube, this.tile('land_caixa', '#c98f4a'), crates.length);
    // Room for all crates here as well, since each may end up empty.
    this.emptyCrates = this.many(cube, this.tile('land_caixa_vazia', '#8a7a6a'), crates.length);
    // The order of the two materials belongs to the groups in `floorShape`: 0 is the planks, 1 the
    // top.
    this.movers = this.many(
      floorShape(),
      [this.tile('land_tabua', '#b07a44'), this.tile('land_plataforma', '#d8a060')],
      movers.length,
    );
    this.springs = this.many(springShape(), painted, springs.length);
    this.plates = this.many(new BoxGeometry(0.9, 0.2, 0.9), this.tile('land_mola', '#e84a42'), springs.length);
    this.posts = this.many(postShape(), painted, checks.length);
    // The offset is part of the shape, so a flag can be put at its post's own position and still
    // hangs beside it at the right height.
    const small = new BoxGeometry(0.6, 0.4, 0.05).translate(0.32, 0.85, 0);
    // Each colour has room for all checkpoints, because any number of them may be on or off.
    this.flags = [
      this.many(small, toonMaterial({ color: '#9aa0b0' }), checks.length),
      this.many(small, toonMaterial({ color: '#ffd23a' }), checks.length),
    ];
    const shape = cheeseShape();
    this.cheeses = cheeses.map(cheese => this.showCheese(cheese, shape));
    this.showFlag();
  }

  private many(geometry: BufferGeometry, material: Material | Material[], room: number, shadows = true): Many {
    const many = new Many(geometry, material, room, shadows);
    this.root.add(many);
    return many;
  }

  /** In the colour where the picture has not come. */
  private tile(key: string, color: string): Material {
    const { pictures } = this;
    return pictures.has(key) ? toonMaterial({ map: pictures.texture(key, true) }) : toonMaterial({ color });
  }

  private showCheese(cheese: LandCheese, shape: BufferGeometry): CheeseView {
    // Cheeses known from an earlier visit are bluish and half transparent. This is settled once,
    // when the view is built.
    const material = cheese.old
      ? toonMaterial({ vertexColors: true, color: '#a0b4ff', transparent: true, opacity: 0.55 })
      : paintedToonMaterial();
    const wedge = new Mesh(shape, material);
    wedge.castShadow = true;
    wedge.scale.setScalar(1.6);
    const glow = new Mesh(
      new SphereGeometry(0.55, 12, 8),
      new MeshBasicMaterial({ color: '#fff3a0', transparent: true, opacity: 0.18, depthWrite: false }),
    );
    const group = new Group().add(wedge, glow);
    this.root.add(group);
    return { cheese, group };
  }

  private showFlag(): void {
    const { flag } = this.land.course;
    // Without a flag the cloth never joins the tree; `update` then turns an empty group.
    if (!flag) return;
    const pole = new Mesh(poleShape(), paintedToonMaterial());
    const foot = new Mesh(new BoxGeometry(1, 0.5, 1), this.tile('land_pedra', '#9aa0b0'));
    // The foot is 0.5 high and placed by its middle, so its top is level with the flag's position.
    foot.position.y = -0.25;
    const map = clothPicture();
    const sheet = new Mesh(new PlaneGeometry(1.4, 1.05), new MeshLambertMaterial({ map, side: DoubleSide }));
    // The sheet is 1.4 wide, so its inner edge lies at 0.02, right at the pole.
    sheet.position.set(0.72, 5.8, 0);
    pole.castShadow = foot.castShadow = foot.receiveShadow = true;
    this.cloth.add(sheet);
    const group = new Group().add(pole, foot, this.cloth);
    group.position.set(flag.x, flag.y, flag.z);
    this.root.add(group);
  }

  /** Once a frame; `clock` is in seconds. Coins from crates rise and go here, too: nothing depends on them. */
  update(dt: number, clock: number): void {
    this.showCoins(dt, clock);
    const { checks, hearts, movers, springs } = this.land.course;
    this.hearts.begin();
    for (const { pos, taken } of hearts) {
      if (!taken) this.hearts.put(pos.x, pos.y + 0.08 * Math.sin(3 * clock), pos.z, 2 * clock);
    }
    this.hearts.end();
    this.showCrates(dt);
    this.movers.begin();
    for (const { pos } of movers) this.movers.put(pos.x, pos.y, pos.z);
    this.movers.end();
    this.springs.begin();
    this.plates.begin();
    for (const spring of springs) {
      const { x, y, z } = spring.pos;
      // From 1 the squash runs out in a quarter of a second. The sine is 0 at both ends, so the
      // plate starts and ends at rest and dips by 0.25 halfway.
      spring.squash = Math.max(0, spring.squash - 4 * dt);
      this.springs.put(x, y, z);
      this.plates.put(x, y + 0.1 - 0.25 * Math.sin(spring.squash * Math.PI), z);
    }
    this.springs.end();
    this.plates.end();
    // All three are opened and closed together, since each checkpoint goes into the posts and into
    // one of the two flags.
    for (const many of [this.posts, ...this.flags]) many.begin();
    for (const { on, pos } of checks) {
      this.posts.put(pos.x, pos.y, pos.z);
      this.flags[on ? 1 : 0].put(pos.x, pos.y, pos.z);
    }
    for (const many of [this.posts, ...this.flags]) many.end();
    for (const { cheese, group } of this.cheeses) {
      const { x, y, z } = cheese.pos;
      group.visible = !cheese.taken;
      group.position.set(x, y + 0.12 * Math.sin(2.2 * clock), z);
      group.rotation.y = 1.6 * clock;
    }
    this.cloth.rotation.y = 0.25 * Math.sin(3 * clock);
  }

  private showCoins(dt: number, clock: number): void {
    this.coins.begin();
    for (const coin of this.land.course.coins) {
      if (coin.taken) continue;
      const { x, y, z } = coin.pos;
      // The share of `x` here, and of `z` in the bobbing, keeps neighbouring coins out of step, so
      // a wave runs along a row.
      const yaw = 3 * clock + 0.3 * x;
      if (coin.pop === undefined) this.coins.put(x, y + 0.06 * Math.sin(2 * clock + z), z, yaw);
      else {
        // Only a coin from a crate has `pop`, its seconds in the air. It is 1.4 up at 0.25 and
        // back at 0.5, where `Math.min` holds it so that it doesn't sink further; past `popTime`
        // it counts as taken and is skipped from the next frame on.
        coin.pop += dt;
        coin.taken = coin.pop > popTime;
        this.coins.put(x, y + 1.4 * Math.sin(Math.min(1, coin.pop / 0.5) * Math.PI), z, 4 * yaw);
      }
    }
    this.coins.end();
  }

  private showCrates(dt: number): void {
    this.crates.begin();
    this.emptyCrates.begin();
    for (const crate of this.land.course.crates) {
      const { x, y, z } = crate.pos;
      crate.bumpT = Math.max(0, crate.bumpT - dt);
      // Chosen anew each frame, so a crate changes its look as soon as the last thing is out.
      const many = crate.left > 0 ? this.crates : this.emptyCrates;
      // From 0.2 seconds the crate hops once: 0.25 up at 0.1, and back in place at 0.
      many.put(x, y + 0.25 * Math.sin((crate.bumpT / 0.2) * Math.PI), z);
    }
    this.crates.end();
    this.emptyCrates.end();
  }

  dispose(): void {
    releaseTree(this.root);
    this.root.removeFromParent();
  }
}

/** Planks at its sides, and a picture of its own on top. */
function floorShape(): BufferGeometry {
  // A box has four corners for each face, in the order right, left, top, bottom, front, back.
  // Corners 8 to 11 keep their 0 to 1, so the top shows its picture once. On the others the
  // picture is scaled with the size; its second direction follows `z` on the bottom (12 to 15) and
  // the height elsewhere.
  const { x, y, z } = moverSize;
  const floor = new BoxGeometry(x, y, z);
  const uv = floor.getAttribute('uv');
  for (let i = 0; i < uv.count; i++) {
    // The third of the six faces is the top.
    if (i < 8 || i >= 12) uv.setXY(i, uv.getX(i) * x, uv.getY(i) * (i < 16 && i >= 12 ? z : y));
  }
  // A box comes with six groups that ask for materials 0 to 5, but there are only two. The new
  // groups count indices, six for each face: 12 for right and left, 6 for the top, 18 for the
  // other three.
  floor.clearGroups();
  floor.addGroup(0, 12, 0);
  floor.addGroup(12, 6, 1);
  floor.addGroup(18, 18, 0);
  return floor;
}

/** A cheese on red. */
function clothPicture(): Texture {
  // 16 by 12 has the same proportions as the sheet of 1.4 by 1.05, so the pixels stay square.
  const canvas = Object.assign(document.createElement('canvas'), { width: 16, height: 12 });
  const context = canvas.getContext('2d');
  if (context) {
    context.fillStyle = '#d83a3a';
    context.fillRect(0, 0, 16, 12);
    context.fillStyle = '#ffd23a';
    context.beginPath();
    context.moveTo(4, 9);
    context.lineTo(12, 9);
    context.lineTo(12, 3);
    // Filling closes the open path by itself, which makes the wedge a triangle.
    context.fill();
    context.fillStyle = '#d8961a';
    context.fillRect(9, 6, 1, 1);
    context.fillRect(11, 7, 1, 1);
  }
  const texture = hardPixels(new CanvasTexture(canvas));
  // Canvas colours are sRGB; read as linear values, they would come out too pale.
  texture.colorSpace = SRGBColorSpace;
  return texture;
}
