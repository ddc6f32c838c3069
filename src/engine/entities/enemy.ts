// A level's opponents, as their animation frames show them.
import type { EntityDef } from '../level/definition';
import { Entity } from './entity';
import { drawnOffset, Picture, type PictureAnchor } from './picture';

interface EnemyLook {
  /** Pictures of one round of the animation, by number. */
  readonly frames: readonly number[];
  readonly perSecond: number;
  readonly pixel: number;
  readonly anchor: PictureAnchor;
}

const looks: ReadonlyMap<string, EnemyLook> = new Map([
  ['blob', { frames: [0, 1, 2, 3], perSecond: 8, pixel: 1 / 52, anchor: 'bottom' }],
  ['slime', { frames: [0, 0, 0, 1, 2, 3, 4, 5, 4, 5, 4, 5, 3, 2, 1], perSecond: 8, pixel: 1 / 56, anchor: 'bottom' }],
  ['ghost', { frames: [0, 0, 0, 0, 1], perSecond: 2, pixel: 1 / 46, anchor: 'center' }],
  ['brute', { frames: [0, 1, 2, 3, 4, 5], perSecond: 4, pixel: 1 / 28, anchor: 'bottom' }],
]);

/** What the level's weather does to its creatures' colours. */
const weatherTints: ReadonlyMap<string, string> = new Map([
  ['snow', '#cfe6ff'],
  ['rain', '#b7b0ff'],
  ['embers', '#ffab70'],
]);

export class Enemy extends Entity {
  readonly kind: string;
  private readonly look: EnemyLook;
  private readonly picture: Picture;
  private frame = 0;

  constructor(def: EntityDef, weatherType: string) {
    super(def);
    this.kind = String(def.kind);
    const look = looks.get(this.kind);
    if (!look) throw new Error(`[level] inimigo desconhecido: ${this.kind}`);
    this.look = look;
    this.billboard = true;
    const first = this.pictureKey(0);
    this.picture = new Picture(first, look);
    const drawn = drawnOffset(first);
    this.picture.position.x = -drawn.right * look.pixel;
    this.picture.position.y += look.anchor === 'bottom' ? -drawn.up * look.pixel : 0.5;
    this.picture.material.color.set(weatherTints.get(weatherType) ?? '#ffffff');
    this.obj.add(this.picture);
  }

  override update(dt: number, camYaw: number): void {
    super.update(dt, camYaw);
    const frame = Math.floor(this.t * this.look.perSecond) % this.look.frames.length;
    if (frame === this.frame) return;
    this.frame = frame;
    this.picture.show(this.pictureKey(frame));
  }

  private pictureKey(frame: number): string {
    return `enemy_${this.kind}_${this.look.frames[frame] ?? 0}`;
  }
}
