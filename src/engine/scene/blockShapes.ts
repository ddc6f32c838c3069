// The shape in which a block is drawn: a whole box, one with round corners, or a thin film on its neighbour.
import { BoxGeometry, type BufferGeometry, Float32BufferAttribute, MathUtils, Vector3 } from 'three';
import type { BlockCell, BlockWorld } from '../level/blockWorld';
import { findComponent, levelComponents } from '../level/catalog';
import type { ComponentRecord, Vec3 } from '../level/definition';
import { numberOf, splitList, textOf } from '../level/values';
import { type BlockPart, wholeCell } from './blockInstances';
import { isHazard, isUnseen } from './blockLooks';

/** What is drawn of a block: some part of its cell. */
interface BlockShape {
  readonly box: BufferGeometry;
  readonly part: BlockPart;
}

/** A box's faces in the order of its geometry, by the tile that they wear: 0 the sides', 1 the top's, 2 the bottom's. */
const tileOfFace = [0, 0, 1, 2, 0, 0];

const plainBox = withFaces(new BoxGeometry(1, 1, 1));

/** In the order in which a film looks for a neighbour to stick to. */
const filmSides: readonly Vec3[] = [
  [1, 0, 0],
  [-1, 0, 0],
  [0, 0, 1],
  [0, 0, -1],
  [0, -1, 0],
  [0, 1, 0],
];

export class BlockShapes {
  private readonly world: BlockWorld;
  private readonly round: ComponentRecord | undefined;
  private readonly roundSkins: readonly string[];
  private readonly thin: ComponentRecord | undefined;
  private readonly thinSkins: readonly string[];
  private readonly thinOnto: readonly string[];
  private roundBox: BufferGeometry | undefined;

  constructor(world: BlockWorld) {
    const components = levelComponents(world.def);
    this.world = world;
    this.round = findComponent(components, 'roundBlocks');
    this.roundSkins = splitList(textOf(this.round, 'only'));
    this.thin = findComponent(components, 'thinBlocks');
    this.thinSkins = splitList(textOf(this.thin, 'skins'));
    this.thinOnto = splitList(textOf(this.thin, 'onto'));
  }

  /** The block's box. Equal shapes are one geometry. */
  box({ skin }: BlockCell): BufferGeometry {
    if (!this.round || (this.roundSkins.length > 0 && !includes(this.roundSkins, skin))) return plainBox;
    this.roundBox ??= roundedBox(
      Math.max(1, Math.round(numberOf(this.round, 'segments', 3) || 3)),
      MathUtils.clamp(numberOf(this.round, 'radius', 0.3) || 0.3, 0.01, 0.5),
    );
    return this.roundBox;
  }

  /** The block's box, or the film that stands for it. */
  shape(block: BlockCell, random: () => number): BlockShape {
    const side = this.filmSide(block);
    if (!side) return { box: this.box(block), part: wholeCell };
    const thickness = MathUtils.clamp(numberOf(this.thin, 'thickness', 0.22) || 0.22, 0.05, 1);
    const cover = MathUtils.clamp(numberOf(this.thin, 'cover', 0.92) || 0.92, 0.3, 1) * (0.94 + 0.06 * random());
    const reach = 0.5 - thickness / 2;
    const [dx, dy, dz] = side;
    const offset = [dx * reach, dy * reach, dz * reach] as const;
    const size = [dx ? thickness : cover, dy ? thickness : cover, dz ? thickness : cover] as const;
    return { box: plainBox, part: { offset, size } };
  }

  /** Where the neighbour is to which a film sticks. */
  private filmSide(block: BlockCell): Vec3 | undefined {
    if (!includes(this.thinSkins, block.skin)) return undefined;
    const holds = filmSides.filter(side => {
      const next = this.neighbour(block, side);
      return next && !next.hidden && !includes(this.thinSkins, next.skin) && !isHazard(next) && !isUnseen(next);
    });
    return holds.find(side => includes(this.thinOnto, this.neighbour(block, side)?.skin)) ?? holds[0];
  }

  private neighbour({ x, y, z }: BlockCell, [dx, dy, dz]: Vec3): BlockCell | undefined {
    return this.world.get(x + dx, y + dy, z + dz);
  }
}

function includes(skins: readonly string[], skin: string | undefined): boolean {
  return skin !== undefined && skins.includes(skin);
}

function withFaces(box: BoxGeometry): BufferGeometry {
  const corners = box.getAttribute('position').count;
  const faces = Array.from({ length: corners }, (_, corner) => tileOfFace[Math.floor((6 * corner) / corners)] ?? 0);
  box.setAttribute('face', new Float32BufferAttribute(faces, 1));
  box.clearGroups();
  return box;
}

/** A unit box whose edges are arcs of so many segments. Its tiles run over the arcs without being stretched. */
function roundedBox(segments: number, radius: number): BufferGeometry {
  const cells = 2 * segments + 1;
  const box = new BoxGeometry(1, 1, 1, cells, cells, cells);
  const position = box.getAttribute('position');
  const normal = box.getAttribute('normal');
  const uv = box.getAttribute('uv');
  const corner = new Vector3();
  const outward = new Vector3();
  const sideways = (place: number): number => Math.sign(place) * (Math.abs(place) - 0.5 / cells);
  const flat = 0.5 - radius;
  const alongArc = (place: number): number => {
    const angle = Math.atan((Math.abs(place - 0.5) * cells - 0.5) / segments);
    return 0.5 + (Math.sign(place - 0.5) * 0.5 * (flat + radius * angle)) / (flat + (radius * Math.PI) / 4);
  };
  for (let i = 0; i < position.count; i++) {
    corner.fromBufferAttribute(position, i);
    outward.set(sideways(corner.x), sideways(corner.y), sideways(corner.z)).normalize();
    normal.setXYZ(i, ...outward.toArray());
    corner.set(Math.sign(corner.x), Math.sign(corner.y), Math.sign(corner.z)).multiplyScalar(flat);
    position.setXYZ(i, ...corner.addScaledVector(outward, radius).toArray());
    uv.setXY(i, alongArc(uv.getX(i)), alongArc(uv.getY(i)));
  }
  return withFaces(box);
}
