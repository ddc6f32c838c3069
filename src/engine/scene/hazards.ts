// What hurts and what flows: spikes, burning blocks with their flames, and water.
import {
  BackSide,
  type BufferGeometry,
  Color,
  ConeGeometry,
  DynamicDrawUsage,
  Float32BufferAttribute,
  FrontSide,
  InstancedMesh,
  type Material,
  Matrix4,
  MeshBasicMaterial,
  type Object3D,
} from 'three';
import { toonMaterial } from '../base/art';
import { shadowMaterial } from '../base/shadows';
import type { BlockCell, BlockWorld } from '../level/blockWorld';
import { artOrWhite } from './artOrWhite';
import { type BlockPart, placePart, wholeCell } from './blockInstances';
import { Presence } from './presence';
import { paintedToonMaterial, unitCubeGeometry } from './voxels';

interface Flame {
  readonly block: BlockCell;
  readonly x: number;
  readonly z: number;
  readonly height: number;
  readonly phase: number;
}

const flameColors = ['#ffe27a', '#ffb347', '#ff7a1a', '#e8331a'];
const flamesPerBlock = 9;

/** Hazards of a group pop up and shrink away as its other blocks do. */
const groupRate = 8;

/**
 * From -0.46 - 0.04 = -0.5 up to -0.42, it lies on the floor of the cell, and the spikes have
 * their feet on its top.
 */
const plate: BlockPart = { offset: [0, -0.46, 0], size: [0.96, 0.08, 0.96] };
/** What is left of a fire that was put out. */
const burntSpot: BlockPart = { offset: [0, -0.48, 0], size: [0.36, 0.04, 0.36] };
/** Only where it ends does water lie lower than its block. */
const waterSurface: BlockPart = { offset: [0, -0.05, 0], size: [1, 0.9, 1] };
const spikeHeight = 0.55;
/** They show against a pale sky as well as in the dark. */
const spikeColors = { tip: '#f2404a', shaft: '#5d5474' };
/**
 * An even i + j, at the corners and in the middle, gives the five short ones of 0.8 * 0.55 = 0.44;
 * the four between them reach 1.15 * 0.55 = 0.63.
 */
const spikes: readonly BlockPart[] = [-1, 0, 1].flatMap(i =>
  [-1, 0, 1].map(j => ({
    offset: [0.3 * i, -0.42, 0.3 * j] as const,
    size: [1, (i + j) % 2 === 0 ? 0.8 : 1.15, 1] as const,
  })),
);

const matrix = new Matrix4();

export class Hazards {
  private readonly root: Object3D;
  private readonly presences: Presence<{ readonly block: BlockCell }>[] = [];
  private readonly flames: Flame[] = [];
  private readonly flameMesh: InstancedMesh | undefined;
  /** Burning blocks without a group that were put out. */
  private readonly out = new Set<BlockCell>();
  private time = 0;
  private shrinkAshes: (block: BlockCell) => void = () => {};

  constructor(world: BlockWorld, random: () => number, root: Object3D) {
    this.root = root;
    const ofType = (type: string): BlockCell[] => world.blocks.filter(block => block.type === type);
    this.buildSpikes(ofType('spikes'));
    this.buildWater(
      world,
      ofType('water').filter(({ group, hidden }) => group !== undefined || !hidden),
    );
    const burning = ofType('fire');
    // Without fire the flame mesh stays undefined and the list of flames empty, so update skips
    // them and extinguish finds nothing. What other hazards need has to stand above this line.
    if (burning.length === 0) return;
    const ashes = this.build(unitCubeGeometry, toonMaterial({ color: '#2a1a14' }), burning, [plate]);
    ashes.receiveShadow = true;
    // Each block has one part here, so its place in this list is also its slot in the mesh.
    this.shrinkAshes = block => placePart(ashes, burning.indexOf(block), block, burntSpot);
    for (const block of burning) {
      for (let number = 0; number < flamesPerBlock; number++) this.flames.push(flame(block, number, random));
    }
    this.flameMesh = buildFlames(this.flames.length);
    root.add(this.flameMesh);
    // The bounding sphere is measured from the matrices of the instances, so the flames have to be
    // placed first.
    this.moveFlames(this.flameMesh);
    this.flameMesh.computeBoundingSphere();
  }

  update(dt: number): void {
    this.time += dt;
    for (const presence of this.presences) presence.update(dt);
    if (this.flameMesh) this.moveFlames(this.flameMesh);
  }

  extinguish(x: number, y: number, z: number): void {
    // The place must match a burning block exactly; anywhere else, spikes and water included,
    // nothing happens.
    const block = this.flames.find(flame => flame.block.x === x && flame.block.y === y && flame.block.z === z)?.block;
    if (!block) return;
    this.out.add(block);
    this.shrinkAshes(block);
  }

  private moveFlames(mesh: InstancedMesh): void {
    const { flames, time } = this;
    for (let i = 0; i < flames.length; i++) {
      const flame = flames[i];
      if (!flame) continue;
      const { block, phase } = flame;
      // The waves keep this between 0.25 and 1.25. A flame of 0.11 could sink to 0.03, which the
      // floor of 0.08 prevents. One that is out keeps its slot, with a height too small to see.
      const flicker = 0.75 + 0.35 * Math.sin(9 * time + phase) + 0.15 * Math.sin(23 * time + 2 * phase);
      const height = this.burns(block) ? Math.max(0.08, flame.height * flicker) : 0.0001;
      const width = 0.2 * (0.8 + 0.2 * Math.sin(7 * time + phase));
      matrix.makeScale(width, height, width).setPosition(flame.x, block.y - 0.5 + height / 2, flame.z);
      mesh.setMatrixAt(i, matrix);
    }
    mesh.instanceMatrix.needsUpdate = true;
  }

  private burns(block: BlockCell): boolean {
    // The flames of a group follow its hidden flag at once, while the plate below them changes
    // through its presence.
    return block.group === undefined ? !this.out.has(block) : !block.hidden;
  }

  private buildSpikes(blocks: readonly BlockCell[]): void {
    if (blocks.length === 0) return;
    this.build(spikeGeometry(), paintedToonMaterial(), blocks, spikes).castShadow = true;
    this.build(unitCubeGeometry, toonMaterial({ color: '#6e6e82' }), blocks, [plate]).receiveShadow = true;
  }

  private buildWater(world: BlockWorld, blocks: readonly BlockCell[]): void {
    if (blocks.length === 0) return;
    // Under water of its own group a block fills its cell, or a gap of 0.1 would show between the
    // two. Another group may come and go by itself, so its water doesn't count.
    const goesOn = ({ group, x, y, z }: BlockCell): boolean => {
      const above = world.get(x, y + 1, z);
      return above?.type === 'water' && above.group === group && (group !== undefined || !above.hidden);
    };
    // One material for both sides would be set up anew for each of them in every frame.
    for (const side of [BackSide, FrontSide]) {
      const material = new MeshBasicMaterial({
        map: artOrWhite('tile_water'),
        transparent: true,
        opacity: 0.75,
        depthWrite: false,
        side,
      });
      this.build(unitCubeGeometry, material, blocks, [waterSurface], block => [
        goesOn(block) ? wholeCell : waterSurface,
      ]).renderOrder = 5;
    }
  }

  /** The same parts for each of the blocks, as one mesh; `partsOf` may put them otherwise. */
  private build(
    geometry: BufferGeometry,
    material: Material,
    blocks: readonly BlockCell[],
    parts: readonly BlockPart[],
    partsOf: (block: BlockCell) => readonly BlockPart[] = () => parts,
  ): InstancedMesh {
    const mesh = new InstancedMesh(geometry, material, blocks.length * parts.length);
    // Block 2 of the spikes has the slots 2 * 9 = 18 to 26. The function partsOf must give as many
    // parts as there are in parts: more would overwrite the slots of the next block.
    const place = (block: BlockCell, index: number, scale: number): void => {
      for (const [i, part] of partsOf(block).entries()) {
        placePart(mesh, index * parts.length + i, block, part, scale);
      }
    };
    for (const [i, block] of blocks.entries()) place(block, i, 1);
    mesh.customDepthMaterial = shadowMaterial(mesh);
    // Measured while all blocks stand at full size, before a presence is made for them, so that
    // the sphere also holds those of a group that is hidden at first.
    mesh.computeBoundingSphere();
    this.root.add(mesh);
    if (blocks.some(({ group }) => group !== undefined)) {
      const hazards = blocks.map(block => ({ block }));
      this.presences.push(new Presence(hazards, isShown, groupRate, ({ block }, i, scale) => place(block, i, scale)));
    }
    return mesh;
  }
}

/** Without a group a hazard stays as the level has it. */
function isShown({ group, hidden }: BlockCell): boolean {
  return group === undefined || !hidden;
}

/** A shaft with a tip in another colour, its foot at the origin. */
function spikeGeometry(): BufferGeometry {
  // Two segments of height put an edge at 0.275, where the colours meet. Without an index no
  // triangles share corners, so each can have its own colour and a flat normal.
  const spike = new ConeGeometry(0.14, spikeHeight, 4, 2)
    .translate(0, spikeHeight / 2, 0)
    .rotateY(Math.PI / 4)
    .toNonIndexed();
  spike.computeVertexNormals();
  const position = spike.getAttribute('position');
  const colors: number[] = [];
  for (let corner = 0; corner < position.count; corner += 3) {
    // A triangle of the tip with corners at 0.275, 0.275 and 0.55 has its middle at 0.37; the
    // highest of the shaft, with 0, 0.275 and 0.275, comes to 0.18.
    const middle = (position.getY(corner) + position.getY(corner + 1) + position.getY(corner + 2)) / 3;
    const color = new Color(middle > spikeHeight / 2 ? spikeColors.tip : spikeColors.shaft).toArray();
    colors.push(...color, ...color, ...color);
  }
  return spike.setAttribute('color', new Float32BufferAttribute(colors, 3));
}

/** One of the nine flames of a block; those at the corners are the lowest. */
function flame(block: BlockCell, number: number, random: () => number): Flame {
  // Number 5 gives column 1 and row 0, the middle of a side, and loses 0.12 of its height. With
  // jitter and half its width it reaches 0.28 + 0.05 + 0.1 = 0.43 at most, so it stays in its
  // cell.
  const column = (number % 3) - 1;
  const row = Math.floor(number / 3) - 1;
  return {
    block,
    x: block.x + 0.28 * column + 0.1 * (random() - 0.5),
    z: block.z + 0.28 * row + 0.1 * (random() - 0.5),
    height: 0.35 + 0.55 * random() - 0.12 * (Math.abs(column) + Math.abs(row)),
    phase: 2 * Math.PI * random(),
  };
}

function buildFlames(count: number): InstancedMesh {
  const mesh = new InstancedMesh(unitCubeGeometry, new MeshBasicMaterial({ fog: false }), count);
  const color = new Color();
  for (let i = 0; i < count; i++) {
    // The inner remainder starts the colours anew for each block: flame 9, the first of the second
    // block, gets colour 0 as flame 0 does. This needs the flames listed block by block.
    mesh.setColorAt(i, color.set(flameColors[(i % flamesPerBlock) % flameColors.length] ?? '#ffffff'));
  }
  mesh.instanceMatrix.setUsage(DynamicDrawUsage);
  return mesh;
}
