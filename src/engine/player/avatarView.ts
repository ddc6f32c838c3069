// What one sees of the player: a picture in relief, an animated sheet, the heroine Tiri, a fish or the heroine Brisolde.
import { Color, Group, type Object3D, Vector3 } from 'three';
import { hasArt } from '../base/art';
import { AnimatedModel, hasModel } from '../base/models';
import { releaseTree } from '../base/shared';
import { hasSheet, SpriteStrip, sheetFrame } from '../base/sheets';
import type { ColorPower } from '../level/definition';
import { VoxelBatch, voxelFromArt } from '../scene/voxels';
import { HeroineSprite, type HeroineState, type ShatterPoint } from './heroineSprite';

export interface AvatarState extends HeroineState {
  /** Where a swimmer looks. */
  readonly heading: number;
  readonly moving: boolean;
  /** A spell is being cast. */
  readonly casting: boolean;
}

type Look =
  | { readonly kind: 'relief'; readonly figure: Object3D }
  | { readonly kind: 'sheet' | 'brisolde'; readonly strip: SpriteStrip }
  | { readonly kind: 'tiri'; readonly heroine: HeroineSprite }
  | { readonly kind: 'fish'; readonly fish: AnimatedModel };

const defaultPicture = 'icon_player';
const reliefScale = 1.4;
const fishScale = 0.395;
const sheetHeight = 1.1;
const brisoldeHeight = 1.34;
const flashSeconds = 0.3;

const plain = new Color('#ffffff');
const hurt = new Color('#ff7070');

const shatterCount = 70;
const fishColors = ['#f2a33a', '#ffd58a', '#c86a1a'].map(color => new Color(color));
const otherColors = ['#7e4dff', '#f4ead2', '#c9a8ff', '#3a2a4a'].map(color => new Color(color));

export class AvatarView {
  readonly root = new Group();
  readonly model: string;
  readonly halfH: number;
  readonly scale: number;
  readonly key: string;
  dead = false;
  private readonly look: Look;
  private t = 0;
  /** Seconds left of the red tint. */
  private flashT = 0;

  /**
   * `model` is `sprite`, `sheet`, `tiri`, `fish` or `brisolde`, `key` the picture or sheet of the first two. A look that
   * the build lacks is replaced by the picture in relief.
   */
  constructor(model: string, halfH: number, scale = 1, key = defaultPicture) {
    this.model = model;
    this.halfH = halfH;
    this.scale = scale;
    this.key = key;
    this.look = this.buildLook();
  }

  setColor(color?: ColorPower): void {
    this.heroine?.setColor(color);
  }

  /** The tool in the heroine's hand, by the name in its pictures. */
  setTool(tool?: string): void {
    this.heroine?.setTool(tool);
  }

  attack(): void {
    this.heroine?.attack();
  }

  /** On, the heroine's ghost shows through walls; off, she is drawn over them. */
  setOcclusion(on: boolean): void {
    this.heroine?.setOcclusion(on);
  }

  hurtFlash(): void {
    this.heroine?.hurtFlash();
    this.flashT = flashSeconds;
  }

  /** Alive, shown and whole again. */
  reset(): void {
    this.dead = false;
    this.root.visible = true;
    this.root.scale.setScalar(1);
    this.heroine?.reset();
  }

  /** Takes it out of the scene for good. */
  dispose(): void {
    this.root.removeFromParent();
    releaseTree(this.root);
  }

  /** The points into which it bursts. `step` is the distance in pixels between those of the heroine. */
  shatterPoints(step = 2): ShatterPoint[] {
    if (this.heroine) return this.heroine.shatterPoints(step);
    const colors = this.look.kind === 'fish' ? fishColors : otherColors;
    const center = this.root.getWorldPosition(new Vector3());
    return Array.from({ length: shatterCount }, (_, i) => ({
      pos: new Vector3(scatter(0.3), scatter(this.halfH), scatter(0.3)).add(center),
      color: colors[i % colors.length] ?? plain,
    }));
  }

  update(dt: number, state: AvatarState): void {
    this.t += dt;
    this.flashT = Math.max(0, this.flashT - dt);
    const { look } = this;
    if (look.kind === 'tiri') {
      look.heroine.dead = this.dead;
      look.heroine.update(dt, state);
      return;
    }
    this.root.visible = !this.dead;
    const shown = state.invuln <= 0 || Math.floor(14 * this.t) % 2 !== 0;
    if (look.kind === 'relief') this.moveRelief(look.figure, state, shown);
    else if (look.kind === 'fish') swim(look.fish, dt, state, shown);
    else this.animateStrip(look.strip, state, shown);
  }

  private get heroine(): HeroineSprite | undefined {
    return this.look.kind === 'tiri' ? this.look.heroine : undefined;
  }

  private moveRelief(figure: Object3D, { camYaw, facing, moving }: AvatarState, shown: boolean): void {
    figure.visible = shown;
    figure.rotation.y = camYaw;
    figure.scale.x = reliefScale * this.scale * facing;
    figure.position.y = -this.halfH + (moving ? Math.abs(Math.sin(12 * this.t)) * 0.06 : 0);
  }

  private animateStrip(strip: SpriteStrip, state: AvatarState, shown: boolean): void {
    strip.face(state.camYaw, state.facing);
    strip.setFrame(this.look.kind === 'brisolde' ? brisoldeFrame(state, this.t) : this.sheetFrame(state));
    strip.setVisible(shown);
    strip.tint(this.flashT > 0 ? hurt : plain);
  }

  private sheetFrame(state: AvatarState): number {
    const walking = walks(state);
    return sheetFrame(this.key, walking, this.t, walking ? 12 : 6) ?? Math.floor(8 * this.t);
  }

  private buildLook(): Look {
    const { halfH, key, model, root, scale } = this;
    if (model === 'tiri' && hasArt('tiri_basic_idle')) {
      const heroine = new HeroineSprite(halfH);
      // A group of its own keeps the size, which she would forget at every `reset`, and her feet on the ground.
      const sized = new Group().add(heroine.root);
      sized.scale.setScalar(scale);
      sized.position.y = halfH * (scale - 1);
      root.add(sized);
      return { kind: 'tiri', heroine };
    }
    if (model === 'fish' && hasModel('fish')) {
      const fish = new AnimatedModel('fish');
      fish.root.scale.setScalar(fishScale * scale);
      fish.play('Move');
      root.add(fish.root);
      return { kind: 'fish', fish };
    }
    if (model === 'brisolde' && hasSheet('brisolde')) {
      return { kind: 'brisolde', strip: this.addStrip('brisolde', brisoldeHeight) };
    }
    if (model === 'sheet' && hasSheet(key)) return { kind: 'sheet', strip: this.addStrip(key, sheetHeight) };
    const figure = buildRelief(key);
    figure.scale.setScalar(reliefScale * scale);
    figure.position.y = -halfH;
    root.add(figure);
    return { kind: 'relief', figure };
  }

  private addStrip(key: string, height: number): SpriteStrip {
    const strip = new SpriteStrip(key, height * this.scale);
    strip.root.position.y = -this.halfH;
    this.root.add(strip.root);
    return strip;
  }
}

function swim(fish: AnimatedModel, dt: number, { heading, moving }: AvatarState, shown: boolean): void {
  fish.update(dt * (moving ? 1.6 : 0.7));
  fish.root.rotation.y = heading + Math.PI;
  fish.root.visible = shown;
}

function brisoldeFrame(state: AvatarState, t: number): number {
  if (state.casting) return 5;
  if (state.pose === 'hurt') return 6;
  return walks(state) ? 1 + (Math.floor(9 * t) % 4) : 0;
}

function walks({ moving, pose }: AvatarState): boolean {
  return moving || pose === 'run';
}

function buildRelief(key: string): Object3D {
  const picture = hasArt(key) ? key : defaultPicture;
  return hasArt(picture) ? voxelFromArt(picture) : plainFigure();
}

/** A little figure for a build without the picture. */
function plainFigure(): Object3D {
  const batch = new VoxelBatch();
  batch.add(-0.08, 0.06, 0, [0.1, 0.12, 0.14], '#3a2a48');
  batch.add(0.08, 0.06, 0, [0.1, 0.12, 0.14], '#3a2a48');
  batch.add(0, 0.24, 0, [0.3, 0.26, 0.2], '#e84a42');
  batch.add(0, 0.48, 0, [0.26, 0.24, 0.24], '#fbcb9a');
  batch.add(0.02, 0.62, 0, [0.36, 0.06, 0.32], '#ffc62e');
  return batch.build();
}

function scatter(range: number): number {
  return (2 * Math.random() - 1) * range;
}
