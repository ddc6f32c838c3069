// Blocks that come and go during play: colour blocks, gates, and the groups that levers and rules move.
import { type BufferGeometry, type Material, MeshBasicMaterial, MeshDepthMaterial, type Object3D } from 'three';
import { hasArt, toonMaterial } from '../base/art';
import { shadowMaterial } from '../base/shadows';
import { markShared } from '../base/shared';
import type { BlockCell, BlockWorld } from '../level/blockWorld';
import { type BlockPart, placePart } from './blockInstances';
import { changingArt, isColored, isHazard, sameTile } from './blockLooks';
import type { BlockShapes } from './blockShapes';
import { drawOnce } from './firstPicture';
import { Presence } from './presence';
import { TiledBoxes, tiled } from './tiledBoxes';
import { tileOf, tileSheet } from './tileSheet';

/** How fast they come and go, a second. */
const colorRate = 12;
const groupRate = 8;

/** A colour block is solid to the eye from here on: it hides what is behind it, and casts a shadow. */
const bodyFrom = 0.6;

const ghostPart: BlockPart = { offset: [0, 0, 0], size: [0.98, 0.98, 0.98] };

interface ChangingBlock {
  readonly block: BlockCell;
  readonly part: BlockPart;
  readonly art: string;
  readonly ghostArt: string;
}

/** Blocks that are drawn together. */
interface BlockList {
  readonly box: BufferGeometry;
  readonly colored: boolean;
  /** Their pictures let shine through what is behind them. */
  readonly clear: boolean;
  readonly blocks: ChangingBlock[];
}

/** How a list comes and goes. */
interface BlockSet {
  readonly presence: Presence<ChangingBlock>;
  /** After some of them have moved. */
  settle(): void;
}

export class ChangingBlocks {
  private readonly world: BlockWorld;
  private readonly root: Object3D;
  private readonly sets: BlockSet[];
  private readonly places = new Map<BlockCell, { readonly boxes: TiledBoxes; readonly index: number }>();

  constructor(world: BlockWorld, shapes: BlockShapes, random: () => number, root: Object3D) {
    this.world = world;
    this.root = root;
    const lists = new Map<string, BlockList>();
    for (const block of world.blocks) {
      const colored = isColored(block);
      if (!colored && (block.group === undefined || isHazard(block))) continue;
      const { solid: art, ghost: ghostArt } = changingArt(block);
      const { box, part } = shapes.shape(block, random);
      const clear = colored || tileOf(art).clear;
      const key = `${box.id} ${clear} ${colored && block.type} ${colored && block.color}`;
      const list = lists.get(key) ?? { box, colored, clear, blocks: [] };
      lists.set(key, list);
      list.blocks.push({ block, part, art, ghostArt });
    }
    this.sets = [...lists.values()].flatMap(list =>
      list.colored ? [this.coloredSet(list), this.ghostSet(list)] : [this.groupSet(list)],
    );
    for (const set of this.sets) set.settle();
  }

  update(dt: number): void {
    shimmerTime.value += dt;
    for (const set of this.sets) if (set.presence.update(dt)) set.settle();
  }

  setSkin(block: BlockCell, skin: string): void {
    const place = this.places.get(block);
    if (place && hasArt(skin)) place.boxes.wear(place.index, sameTile(skin));
  }

  /** Blocks that are solid for a colour. */
  private coloredSet({ box, blocks }: BlockList): BlockSet {
    const material = tiled(toonMaterial({ map: tileSheet, transparent: true, vertexColors: true }));
    const boxes = this.draw(box, blocks, material);
    drawOnce(this.root, new TiledBoxes(box, material, 1).mesh);
    const isSolid = (block: BlockCell): boolean => this.world.isSolid(block);
    const presence = new Presence(blocks, isSolid, colorRate, ({ block, part }, i, value) => {
      boxes.fade(i, value);
      placePart(boxes.mesh, i, block, part, value > 0.03 ? 0.85 + 0.15 * value : 0);
    });
    const settle = (): void => {
      boxes.mesh.visible = presence.most > 0.03;
      boxes.mesh.castShadow = material.depthWrite = presence.most > bodyFrom;
    };
    return { presence, settle };
  }

  /** While a colour block is not solid, a shimmering ghost shows where it would be; a hidden one would be nowhere. */
  private ghostSet({ box, blocks }: BlockList): BlockSet {
    const ghosts = new TiledBoxes(box, ghostMaterial(), blocks.length);
    blocks.forEach(({ block, ghostArt }, i) => {
      ghosts.wear(i, sameTile(ghostArt));
      placePart(ghosts.mesh, i, block, ghostPart);
    });
    ghosts.mesh.renderOrder = 1;
    this.root.add(ghosts.mesh);
    const isGhost = (block: BlockCell): boolean => !block.hidden && !this.world.isSolid(block);
    const presence = new Presence(blocks, isGhost, colorRate, (_, i, value) => ghosts.fade(i, value));
    const settle = (): void => {
      ghosts.mesh.visible = presence.most > 0.03;
    };
    return { presence, settle };
  }

  /** Blocks that pop up and shrink away with their groups. */
  private groupSet({ box, blocks, clear }: BlockList): BlockSet {
    const boxes = this.draw(box, blocks, clear ? clearMaterial() : groupMaterial());
    if (!clear) boxes.mesh.customDepthMaterial = groupShadow();
    const presence = new Presence(blocks, isShown, groupRate, ({ block, part }, i, value) => {
      placePart(boxes.mesh, i, block, part, value);
    });
    const settle = (): void => {
      boxes.mesh.visible = presence.most > 0.02;
    };
    return { presence, settle };
  }

  private draw(box: BufferGeometry, blocks: readonly ChangingBlock[], material: Material): TiledBoxes {
    const boxes = new TiledBoxes(box, material, blocks.length);
    const { mesh } = boxes;
    blocks.forEach(({ block, part, art }, index) => {
      boxes.wear(index, sameTile(art));
      placePart(mesh, index, block, part);
      this.places.set(block, { boxes, index });
    });
    mesh.castShadow = mesh.receiveShadow = true;
    mesh.customDepthMaterial = shadowMaterial(mesh);
    mesh.computeBoundingSphere();
    this.root.add(mesh);
    return boxes;
  }
}

function isShown({ hidden }: BlockCell): boolean {
  return !hidden;
}

let groupToon: Material | undefined;
let groupDepth: Material | undefined;
let clearToon: Material | undefined;
let ghostly: Material | undefined;

function groupMaterial(): Material {
  groupToon ??= markShared(tiled(toonMaterial({ map: tileSheet, alphaTest: 0.5 })));
  return groupToon;
}

/** The holes of a picture are holes in its shadow too, so that must find each box's tiles as well. */
function groupShadow(): Material {
  groupDepth ??= markShared(tiled(new MeshDepthMaterial({ map: tileSheet, alphaTest: 0.5 })));
  return groupDepth;
}

function clearMaterial(): Material {
  clearToon ??= markShared(tiled(toonMaterial({ map: tileSheet, transparent: true })));
  return clearToon;
}

function ghostMaterial(): Material {
  ghostly ??= markShared(
    tiled(
      shimmering(
        new MeshBasicMaterial({
          map: tileSheet,
          transparent: true,
          opacity: 0.3,
          depthWrite: false,
          vertexColors: true,
        }),
      ),
    ),
  );
  return ghostly;
}

const shimmerTime = { value: 0 };

/** Lets a wave of light run over the boxes, from left to right. */
function shimmering(material: Material): Material {
  material.onBeforeCompile = shader => {
    shader.uniforms.shimmerTime = shimmerTime;
    shader.vertexShader = shader.vertexShader
      .replace('void main() {', 'uniform float shimmerTime;\nvoid main() {')
      .replace(
        '#include <color_vertex>',
        '#include <color_vertex>\nvColor.a *= 1.0 + 0.267 * sin(3.0 * shimmerTime + instanceMatrix[3].x);',
      );
  };
  material.customProgramCacheKey = () => 'shimmering';
  return material;
}
