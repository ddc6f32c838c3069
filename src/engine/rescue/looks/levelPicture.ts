// The picture of the level: its tiles, what hangs on the wall, and as many copies as make the ring seamless.
import {
  Group,
  InstancedMesh,
  Matrix4,
  Mesh,
  MeshBasicMaterial,
  MeshLambertMaterial,
  type Object3D,
  PlaneGeometry,
  RepeatWrapping,
  type Texture,
} from 'three';
import type { PictureSet } from '../../base/art';
import { releaseTree } from '../../base/shared';
import type { Entity } from '../../entities/entity';
import type { BlockCell } from '../../level/blockWorld';
import type { Ring } from '../play/ring';

/**
 * Pixels of a backdrop to one block: 64 by 96 pixels become 2 by 3 blocks.
 */
const pixelsOfPicture = 32;

export interface LevelPictureOptions {
  readonly pictures: PictureSet;
  readonly ring: Ring;
  /** The look in which the module draws all by itself. */
  readonly flat: boolean;
  readonly wallpaper: string;
  /** The engine's own blocks and things. */
  readonly worldRoot: Object3D;
}

/**
 * Builds the tiles and backdrops once, then shifts finished copies in `follow` as the camera
 * moves. In the flat look it hides the engine's blocks and draws its own with a wallpaper behind;
 * otherwise the engine's blocks stay and are copied where the ring wraps. `dispose` must run to
 * give `worldRoot` back shown and in its place.
 */
export class LevelPicture {
  readonly root = new Group();
  private readonly copies: Group[] = [];
  /** Of the engine's blocks. */
  private readonly worldCopies: Object3D[] = [];
  private readonly paper: Mesh<PlaneGeometry, MeshBasicMaterial> | undefined;
  private readonly paperTexture: Texture | undefined;

  constructor(
    private readonly options: LevelPictureOptions,
    blocks: readonly BlockCell[],
    entities: readonly Entity[],
  ) {
    const { flat, pictures, ring, wallpaper, worldRoot } = options;
    const tiles = new Group();
    if (flat) this.addTiles(tiles, blocks);
    for (const entity of entities) this.addBackdrop(tiles, entity);
    this.copies.push(tiles);
    // A clone takes over what the group holds at that moment, so tiles and backdrops have to be in
    // it before.
    if (ring.wraps) this.copies.push(tiles.clone(), tiles.clone());
    this.root.add(...this.copies);
    worldRoot.visible = !flat;
    if (!flat && ring.wraps) {
      // Two are enough, as `worldRoot` itself is the middle one. They are cloned after the
      // backdrops' entities have been removed.
      for (let i = 0; i < 2; i++) this.worldCopies.push(worldRoot.clone());
      this.root.add(...this.worldCopies);
    }
    const key = pictures.has(wallpaper) ? wallpaper : 'rc_parede';
    if (!flat || !pictures.has(key)) return;
    // Repeat and offset belong to the texture. On a clone they can change with the camera without
    // touching the one in the picture set.
    this.paperTexture = pictures.texture(key).clone();
    this.paperTexture.wrapS = this.paperTexture.wrapT = RepeatWrapping;
    const material = new MeshBasicMaterial({ map: this.paperTexture });
    this.paper = new Mesh(new PlaneGeometry(1, 1), material);
    // It hides the level's sky.
    this.paper.renderOrder = -10;
    this.root.add(this.paper);
  }

  /** All tiles of one picture are drawn at once. */
  private addTiles(tiles: Group, blocks: readonly BlockCell[]): void {
    const { pictures } = this.options;
    const cells = new Map<string, BlockCell[]>();
    for (const block of blocks) {
      if (block.hidden || block.z !== 0) continue;
      const usual = block.type === 'wood' ? 'rc_prateleira' : 'rc_piso';
      // A skin without a picture falls back to the usual tile: a shelf picture for wood, the floor
      // for any other type.
      const key = block.skin && pictures.has(block.skin) ? block.skin : usual;
      cells.set(key, [...(cells.get(key) ?? []), block]);
    }
    const matrix = new Matrix4();
    for (const [key, members] of cells) {
      const look = pictures.has(key) ? { map: pictures.texture(key) } : { color: '#a0714a' };
      // Tiles write no depth, so `renderOrder` decides what covers what: wallpaper -10, backdrops
      // -5, tiles 1.
      const material = new MeshBasicMaterial({ ...look, transparent: true, alphaTest: 0.4, depthWrite: false });
      const mesh = new InstancedMesh(new PlaneGeometry(1, 1), material, members.length);
      for (const [i, { x, y }] of members.entries()) mesh.setMatrixAt(i, matrix.makeTranslation(x, y, 0));
      mesh.renderOrder = 1;
      mesh.frustumCulled = false;
      tiles.add(mesh);
    }
  }

  private addBackdrop(tiles: Group, entity: Entity): void {
    const { flat, pictures } = this.options;
    const { pos, tag = '', type } = entity.def;
    const [word, key = ''] = tag.split(':');
    // A backdrop is a `thing` tagged `fundo:` and the name of a known picture. Others are left to
    // the engine.
    if (type !== 'thing' || word !== 'fundo' || !pictures.has(key)) return;
    entity.remove();
    const { height, width } = pictures.image(key);
    const look = { map: pictures.texture(key), transparent: true, alphaTest: 0.4 };
    const material = flat ? new MeshBasicMaterial(look) : new MeshLambertMaterial(look);
    const mesh = new Mesh(new PlaneGeometry(width / pixelsOfPicture, height / pixelsOfPicture), material);
    // The picture stands on the lower edge of its cell: at y 4 and 96 pixels high its centre is at
    // 5 and its foot at 3.5.
    mesh.position.set(pos[0], pos[1] - 0.5 + height / (2 * pixelsOfPicture), flat ? -0.5 : -1.45);
    mesh.renderOrder = -5;
    tiles.add(mesh);
  }

  /** Puts the copies round the camera, and the pattern of the wall where it was. */
  follow(camX: number, camY: number, viewH: number, aspect: number): void {
    const { ring, worldRoot } = this.options;
    const { paper, paperTexture } = this;
    if (ring.wraps) {
      // The whole number of rings that brings the middle copy nearest the camera: with `x0` 0,
      // width 40 and the camera at 70, 1.25 rounds to 1 and `at` is 40. The copies then stand at
      // 0, 40 and 80.
      const at = ring.width * Math.round((camX - (ring.x0 + ring.width / 2)) / ring.width);
      for (const [i, copy] of this.copies.entries()) copy.position.x = at + (i - 1) * ring.width;
      worldRoot.position.x = at;
      // Indices 0 and 1 give -1 and 1: one ring to the left and one to the right of `worldRoot`.
      for (const [i, copy] of this.worldCopies.entries()) copy.position.x = at + (2 * i - 1) * ring.width;
    }
    if (!paper || !paperTexture) return;
    const width = viewH * Math.max(1, aspect) * 2.4 + 4;
    const height = 1.6 * viewH + 4;
    paper.scale.set(width, height, 1);
    paper.position.set(camX, camY, -1);
    // Repeating as often as the plane has blocks makes one pattern exactly one block wide and
    // high.
    paperTexture.repeat.set(width, height);
    // The plane travels with the camera, so the pattern is moved back by as much: a left edge at
    // -0.25 starts at 0.75 of the picture. The extra half lays its rows along the edges of the
    // blocks.
    paperTexture.offset.set(fraction(camX - width / 2), fraction(camY - height / 2 - 0.5));
  }

  dispose(): void {
    const { worldRoot } = this.options;
    worldRoot.visible = true;
    worldRoot.position.x = 0;
    // What they draw is the engine's.
    for (const copy of this.worldCopies) copy.removeFromParent();
    // This comes after the engine's copies are out of `root`, as they share geometry and materials
    // with `worldRoot`.
    releaseTree(this.root);
    this.root.removeFromParent();
  }
}

function fraction(value: number): number {
  // Unlike `%`, this stays from 0 up to 1 for negative values too: -0.25 gives 0.75.
  return value - Math.floor(value);
}
