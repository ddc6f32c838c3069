// Blocks that come and go during play: colour blocks, gates, and the groups that levers and rules move.
import { type InstancedMesh, MeshBasicMaterial, type MeshToonMaterial, type Object3D } from 'three';
import { hasArt, toonMaterial } from '../base/art';
import type { BlockCell, BlockWorld } from '../level/blockWorld';
import { artOrWhite } from './artOrWhite';
import { blockInstances, placeInstances } from './blockInstances';
import { unitCubeGeometry } from './voxels';

/** Blocks that always change together; the first one speaks for all. */
interface BlockSet {
  readonly blocks: readonly [BlockCell, ...BlockCell[]];
  readonly mesh: InstancedMesh;
  readonly material: MeshToonMaterial;
  /** What is left to see of a colour block or gate while it is not solid. */
  readonly ghost?: { readonly mesh: InstancedMesh; readonly material: MeshBasicMaterial };
  /** 0 to 1: how solid it looks, or how much of it has popped up. */
  presence: number;
  /** The scale last written into the instances. */
  drawn: number;
}

const colorEase = 12;
const groupEase = 8;

export class ChangingBlocks {
  private readonly world: BlockWorld;
  private readonly sets: BlockSet[] = [];
  private time = 0;

  constructor(world: BlockWorld, root: Object3D) {
    this.world = world;
    const together = new Map<string, [BlockCell, ...BlockCell[]]>();
    for (const block of world.blocks) {
      if (!isColored(block) && block.group === undefined) continue;
      const { type, color, group, skin, hidden } = block;
      const key = JSON.stringify([type, color, group, skin, hidden]);
      const set = together.get(key);
      if (set) set.push(block);
      else together.set(key, [block]);
    }
    for (const blocks of together.values()) this.sets.push(this.buildSet(blocks, root));
  }

  update(dt: number): void {
    this.time += dt;
    for (const set of this.sets) {
      const ease = Math.min(1, (set.ghost ? colorEase : groupEase) * dt);
      set.presence += (this.wanted(set.blocks[0]) - set.presence) * ease;
      if (set.ghost) this.showColored(set, set.ghost);
      else {
        set.mesh.visible = set.presence > 0.02;
        scaleSet(set, set.presence);
      }
    }
  }

  private buildSet(blocks: BlockSet['blocks'], root: Object3D): BlockSet {
    const [first] = blocks;
    const material = toonMaterial({ map: artOrWhite(artOf(first, 1)), transparent: true });
    const mesh = blockInstances(unitCubeGeometry, material, blocks);
    mesh.castShadow = mesh.receiveShadow = true;
    root.add(mesh);
    const set = { blocks, mesh, material, presence: this.wanted(first), drawn: 1 };
    if (!isColored(first)) return set;
    const ghostMaterial = new MeshBasicMaterial({
      map: artOrWhite(artOf(first, 2)),
      transparent: true,
      opacity: 0.35,
      depthWrite: false,
    });
    const ghost = {
      mesh: blockInstances(unitCubeGeometry, ghostMaterial, blocks, [0.98, 0.98, 0.98]),
      material: ghostMaterial,
    };
    root.add(ghost.mesh);
    return { ...set, ghost };
  }

  private wanted(block: BlockCell): number {
    return (isColored(block) ? this.world.isSolid(block) : !block.hidden) ? 1 : 0;
  }

  private showColored(set: BlockSet, ghost: NonNullable<BlockSet['ghost']>): void {
    const { presence, material, mesh } = set;
    material.opacity = presence;
    material.depthWrite = mesh.castShadow = presence > 0.6;
    mesh.visible = presence > 0.03;
    scaleSet(set, 0.85 + 0.15 * presence);
    ghost.mesh.visible = presence < 0.97;
    ghost.material.opacity = (1 - presence) * (0.3 + 0.08 * Math.sin(3 * this.time + set.blocks[0].x));
  }
}

function isColored({ type }: BlockCell): boolean {
  return type === 'color' || type === 'gate';
}

/** The block's picture; of the colours' boxes 1 is whole, 2 the ghost and 3 the gate. */
function artOf({ type, color, skin }: BlockCell, box: 1 | 2): string {
  if (skin !== undefined && hasArt(skin)) return skin;
  if (type === 'color') return `box_${color ?? 'gray'}_${box}`;
  if (type === 'gate') return `box_${color ?? 'gray'}_${box === 1 ? 3 : box}`;
  return type === 'wood' ? 'tile_wood' : 'box_gray_1';
}

function scaleSet(set: BlockSet, scale: number): void {
  if (Math.abs(scale - set.drawn) < 0.002) return;
  set.drawn = scale;
  const side = Math.max(0.0001, scale);
  placeInstances(set.mesh, set.blocks, [side, side, side]);
}
