// Reads plain GLB models at once, in a quarter of the time of three's own loader: the start waits for hundreds.
import {
  AnimationClip,
  Bone,
  BufferAttribute,
  BufferGeometry,
  DoubleSide,
  Group,
  InterpolateDiscrete,
  InterpolateLinear,
  LinearSRGBColorSpace,
  Matrix4,
  Mesh,
  MeshStandardMaterial,
  Object3D,
  PropertyBinding,
  QuaternionKeyframeTrack,
  Skeleton,
  SkinnedMesh,
  VectorKeyframeTrack,
} from 'three';
import type { ModelInstance } from './models';

/** What a file says of its model; numbers stand for entries of its other lists. */
interface ModelFile {
  /**
   * Where it is missing, read takes scene 0.
   */
  scene?: number;
  scenes: { nodes: number[] }[];
  nodes: ModelNode[];
  meshes?: { name?: string; primitives: Primitive[] }[];
  materials?: MaterialLook[];
  /**
   * The accessor holds one matrix of 16 numbers for each joint, in the order of joints.
   */
  skins?: { joints: number[]; inverseBindMatrices: number }[];
  animations?: Animation[];
  accessors: Accessor[];
  /**
   * Offsets count from the start of the binary chunk, not of the file. Without a stride the items
   * are packed.
   */
  bufferViews: { byteOffset?: number; byteStride?: number }[];
}

/**
 * The place is given either as one matrix or as separate parts; what is missing keeps the default
 * of a new Object3D.
 */
interface ModelNode {
  name?: string;
  children?: number[];
  mesh?: number;
  skin?: number;
  matrix?: number[];
  translation?: number[];
  rotation?: number[];
  scale?: number[];
}

interface Primitive {
  /**
   * Attribute name → index of its accessor.
   */
  attributes: Record<string, number>;
  indices?: number;
  material?: number;
}

interface MaterialLook {
  name?: string;
  doubleSided?: boolean;
  alphaMode?: string;
  alphaCutoff?: number;
  emissiveFactor?: [number, number, number];
  pbrMetallicRoughness?: {
    baseColorFactor?: [number, number, number, number];
    metallicFactor?: number;
    roughnessFactor?: number;
  };
}

/**
 * A sampler pairs key times (input) with values (output); a channel ties a sampler to one property
 * of one node.
 */
interface Animation {
  name?: string;
  samplers: { input: number; output: number; interpolation?: string }[];
  channels: { sampler: number; target: { node: number; path: string } }[];
}

/**
 * The count is in items, not numbers: 10 items of VEC3 are 30 numbers.
 */
interface Accessor {
  bufferView: number;
  byteOffset?: number;
  componentType: number;
  count: number;
  type: string;
  normalized?: boolean;
}

/** What only three's loader understands. */
const beyondPlain = /"(extensions|extras|images|cameras|targets|sparse|uri)":|"mode":[^4]|CUBICSPLINE/;

/** "glTF" in letters. */
const fileMark = 0x676c5446;
/** The description begins after the file's header and the length and kind of its first chunk. */
const textStart = 20;
/**
 * Four bytes of length and four of kind. It stands before the text and again between the text and
 * the binary data.
 */
const chunkHeader = 8;

const numberTypes = {
  5120: Int8Array,
  5121: Uint8Array,
  5122: Int16Array,
  5123: Uint16Array,
  5125: Uint32Array,
  5126: Float32Array,
};
const itemSizes = { SCALAR: 1, VEC2: 2, VEC3: 3, VEC4: 4, MAT4: 16 };
/**
 * The names that three's own shaders look for.
 */
const attributeNames: Readonly<Record<string, string>> = {
  POSITION: 'position',
  NORMAL: 'normal',
  COLOR_0: 'color',
  TEXCOORD_0: 'uv',
  TEXCOORD_1: 'uv1',
  JOINTS_0: 'skinIndex',
  WEIGHTS_0: 'skinWeight',
};
/**
 * Rotations need a track of their own, because quaternions are blended along the sphere and not
 * number by number.
 */
const movements = {
  translation: { property: 'position', Track: VectorKeyframeTrack },
  rotation: { property: 'quaternion', Track: QuaternionKeyframeTrack },
  scale: { property: 'scale', Track: VectorKeyframeTrack },
};

/** Models that look alike share one material, whichever file they are from: what shares it can be drawn at once. */
export type MaterialTable = Map<string, MeshStandardMaterial>;

/** Whether `readPlainModel` can read the file; three's own loader reads the others, or tells what is wrong. */
export function isPlainModel(file: ArrayBuffer): boolean {
  const header = new DataView(file);
  // The size is tested first, since reading the header of a shorter file would throw. The mark is
  // read big-endian to match its letters, the length little-endian as glTF stores numbers. A file
  // cut off on the way fails the last comparison.
  const isWhole =
    file.byteLength > textStart && header.getUint32(0) === fileMark && header.getUint32(8, true) === file.byteLength;
  return isWhole && !beyondPlain.test(textOf(file));
}

/** Takes the model's materials from the table, and adds those that are missing there. */
export function readPlainModel(file: ArrayBuffer, materials: MaterialTable = new Map()): ModelInstance {
  // With a text of 1000 bytes the binary data starts at 20 + 1000 + 8 = 1028. Expects a file that
  // isPlainModel accepted.
  return new ModelReader(JSON.parse(textOf(file)), file, textStart + textLength(file) + chunkHeader, materials).read();
}

function textOf(file: ArrayBuffer): string {
  return new TextDecoder().decode(new Uint8Array(file, textStart, textLength(file)));
}

/**
 * The length stands at byte 20 - 8 = 12, the start of the first chunk's header.
 */
function textLength(file: ArrayBuffer): number {
  return new DataView(file).getUint32(textStart - chunkHeader, true);
}

/**
 * Builds one model from one file. Nodes become objects at the same index, and meshes, geometries
 * and attributes are made on demand and kept, so parts that the file shares stay shared. Only the
 * material table outlives the reader.
 */
class ModelReader {
  /**
   * By accessor index; it may have holes.
   */
  private readonly attributes: BufferAttribute[] = [];
  /**
   * Keyed by the primitive itself: nodes that show the same mesh get their own Mesh objects over
   * one geometry.
   */
  private readonly geometries = new Map<Primitive, BufferGeometry>();
  private readonly names = new Set<string>();

  constructor(
    private readonly text: ModelFile,
    private readonly data: ArrayBuffer,
    private readonly dataStart: number,
    private readonly materials: MaterialTable,
  ) {}

  read(): ModelInstance {
    const { nodes, skins, scenes, scene = 0, animations = [] } = this.text;
    // Has to be known before the objects are made, because a joint must be a Bone from the start.
    const joints = new Set(skins?.flatMap(skin => skin.joints));
    const objects = nodes.map((node, i) => this.object(node, joints.has(i)));
    // Skins first: they hold for the node's own meshes, not for those of its children.
    nodes.forEach(({ skin }, i) => {
      if (skin !== undefined) this.bind(entry(objects, i), skin, objects);
    });
    // A child may come later in the list than its parent, so linking waits until all objects
    // exist.
    nodes.forEach(({ children = [] }, i) => {
      for (const child of children) entry(objects, i).add(entry(objects, child));
    });
    // Nodes that the chosen scene doesn't reach are built but stay outside the root.
    const root = new Group();
    for (const node of entry(scenes, scene).nodes) root.add(entry(objects, node));
    return { root, clips: animations.map((animation, i) => this.clip(animation, i, objects)) };
  }

  private object(node: ModelNode, isJoint: boolean): Object3D {
    const shape = node.mesh === undefined ? undefined : this.shape(node.mesh, node.skin !== undefined);
    // A joint that also has a mesh carries it as a child. Otherwise the shape itself is the node's
    // object, which spares a level in the tree.
    const object = isJoint ? new Bone() : (shape ?? new Object3D());
    if (shape && shape !== object) object.add(shape);
    if (node.name) object.name = this.freeName(node.name);
    // Also splits the matrix into position, quaternion and scale, the properties that the clips
    // move.
    if (node.matrix) object.applyMatrix4(new Matrix4().fromArray(node.matrix));
    if (node.translation) object.position.fromArray(node.translation);
    if (node.rotation) object.quaternion.fromArray(node.rotation);
    if (node.scale) object.scale.fromArray(node.scale);
    return object;
  }

  /** Clips find their objects by name, so no two may have the same. */
  private freeName(wanted: string): string {
    // Cleaning drops characters that have a meaning in track paths. It can make two different
    // names equal, so the test for duplicates comes after it.
    const name = PropertyBinding.sanitizeNodeName(wanted);
    let free = name;
    // Three nodes called 'leaf' become leaf, leaf_1 and leaf_2.
    for (let i = 1; this.names.has(free); i++) free = `${name}_${i}`;
    this.names.add(free);
    return free;
  }

  private shape(index: number, isSkinned: boolean): Object3D {
    // Each primitive has its own material and so becomes its own mesh; a group joins them if there
    // are several.
    const meshes = entry(this.text.meshes, index).primitives.map(primitive => {
      const geometry = this.geometry(primitive);
      const material = this.material(primitive.material, geometry, isSkinned);
      if (!isSkinned) return new Mesh(geometry, material);
      const mesh = new SkinnedMesh(geometry, material);
      // Scales the weights of each vertex to a sum of 1. It writes into the geometry's attribute,
      // and doing it again for a second node changes nothing.
      mesh.normalizeSkinWeights();
      return mesh;
    });
    return meshes.length === 1 ? entry(meshes, 0) : new Group().add(...meshes);
  }

  private geometry(primitive: Primitive): BufferGeometry {
    const known = this.geometries.get(primitive);
    if (known) return known;
    const geometry = new BufferGeometry();
    for (const [name, accessor] of Object.entries(primitive.attributes)) {
      const attribute = this.attribute(accessor);
      const isWhole = name === 'POSITION' && !attribute.normalized;
      // Whole numbers would lose their fractions as soon as somebody moves or merges the geometry.
      const shown = isWhole ? new BufferAttribute(Float32Array.from(attribute.array), 3) : attribute;
      // A name outside the table is only lowered: '_WIND' becomes '_wind'.
      geometry.setAttribute(attributeNames[name] ?? name.toLowerCase(), shown);
    }
    if (primitive.indices !== undefined) geometry.setIndex(this.attribute(primitive.indices));
    this.geometries.set(primitive, geometry);
    return geometry;
  }

  /** A material that serves both skinned and stiff meshes would change its shader with each of them. */
  private material(
    index: number | undefined,
    { attributes }: BufferGeometry,
    isSkinned: boolean,
  ): MeshStandardMaterial {
    // Both flags depend on the geometry, not on the file's material, so one material of the file
    // can give several here. Without normals the shading is taken from the faces.
    const vertexColors = 'color' in attributes;
    const flatShading = !('normal' in attributes);
    const look = index === undefined ? {} : entry(this.text.materials, index);
    // The key is the content, not the index, so equal looks meet across files. The name is part of
    // it: two looks that differ only in name stay apart.
    const key = JSON.stringify([look, vertexColors, flatShading, isSkinned]);
    const known = this.materials.get(key);
    if (known) return known;
    const { baseColorFactor: [r, g, b, opacity] = [1, 1, 1, 1], ...surface } = look.pbrMetallicRoughness ?? {};
    const material = new MeshStandardMaterial({ vertexColors, flatShading, opacity });
    material.name = look.name ?? '';
    // The file's factors are linear already; naming the colour space keeps three from converting
    // them as sRGB.
    material.color.setRGB(r, g, b, LinearSRGBColorSpace);
    // A factor of 0 must survive, so only a missing one becomes 1.
    material.metalness = surface.metallicFactor ?? 1;
    material.roughness = surface.roughnessFactor ?? 1;
    if (look.emissiveFactor) material.emissive.setRGB(...look.emissiveFactor, LinearSRGBColorSpace);
    if (look.doubleSided) material.side = DoubleSide;
    if (look.alphaMode === 'MASK') material.alphaTest = look.alphaCutoff ?? 0.5;
    material.transparent = look.alphaMode === 'BLEND';
    // A see-through surface that wrote depth would hide what is drawn behind it later.
    material.depthWrite = !material.transparent;
    this.materials.set(key, material);
    return material;
  }

  private bind(object: Object3D, index: number, objects: readonly Object3D[]): void {
    const { joints, inverseBindMatrices } = entry(this.text.skins, index);
    const inverses = this.floats(inverseBindMatrices);
    // The matrices lie in one row of numbers: the one for joint 2 starts at 32.
    const skeleton = new Skeleton(
      joints.map(joint => entry(objects, joint) as Bone),
      joints.map((_, i) => new Matrix4().fromArray(inverses, 16 * i)),
    );
    // The skinned mesh may be the object itself or lie below it, in a group or a bone. The
    // identity matrix must be passed: without one, bind would recalculate the inverses and lose
    // those of the file.
    object.traverse(part => {
      if (part instanceof SkinnedMesh) part.bind(skeleton, new Matrix4());
    });
  }

  /**
   * Needs the final names of the objects, which is why read calls it last.
   */
  private clip({ name, samplers, channels }: Animation, index: number, objects: readonly Object3D[]): AnimationClip {
    const tracks = channels.map(({ sampler, target }) => {
      const { input, output, interpolation } = entry(samplers, sampler);
      const { property, Track } = named(movements, target.path);
      // A nameless node is addressed by its uuid, which three's path look-up accepts as well.
      const { name, uuid } = entry(objects, target.node);
      const steps = interpolation === 'STEP' ? InterpolateDiscrete : InterpolateLinear;
      return new Track(`${name || uuid}.${property}`, this.floats(input), this.floats(output), steps);
    });
    // An undefined duration makes three take the length from the tracks.
    return new AnimationClip(name || `animation_${index}`, undefined, tracks);
  }

  /**
   * Converts item by item through getComponent, which undoes normalization: a normalized byte of
   * 255 becomes 1. With four numbers to an item, i = 6 is component 2 of item 1. An array that is
   * float already is handed out uncopied.
   */
  private floats(accessor: number): Float32Array {
    const attribute = this.attribute(accessor);
    const { array, itemSize } = attribute;
    if (array instanceof Float32Array) return array;
    return Float32Array.from(array, (_, i) => attribute.getComponent(Math.floor(i / itemSize), i % itemSize));
  }

  private attribute(index: number): BufferAttribute {
    const known = this.attributes[index];
    if (known) return known;
    const { bufferView, byteOffset = 0, componentType, type, count, normalized } = entry(this.text.accessors, index);
    const view = entry(this.text.bufferViews, bufferView);
    const Numbers = named(numberTypes, componentType);
    const itemSize = named(itemSizes, type);
    // The offsets of the view and of the accessor add up, from the start of the binary data.
    const start = this.dataStart + (view.byteOffset ?? 0) + byteOffset;
    // Items may lie apart: small ones are padded to four bytes, and several attributes may take turns.
    const step = (view.byteStride ?? 0) / Numbers.BYTES_PER_ELEMENT || itemSize;
    // Ends with the last item and not with its padding, which may lie past the end of the data: 3
    // items of 3 bytes, 4 apart, span 2 * 4 + 3 = 11. Until it is repacked, the array is a view
    // into the file's own buffer.
    let array = new Numbers(this.data, start, (count - 1) * step + itemSize);
    if (step !== itemSize) {
      const apart = array;
      // Packs the items tightly into a new array. With step 4 and three numbers to an item, number
      // 4 is component 1 of item 1 and comes from place 1 * 4 + 1 = 5.
      array = new Numbers(count * itemSize).map((_, i) => apart[Math.floor(i / itemSize) * step + (i % itemSize)] ?? 0);
    }
    const attribute = new BufferAttribute(array, itemSize, normalized);
    this.attributes[index] = attribute;
    return attribute;
  }
}

/**
 * A reference to nothing stops the read with its index, before undefined can travel on into three.
 */
function entry<T>(list: readonly T[] | undefined, index: number): T {
  const found = list?.[index];
  if (found === undefined) throw new Error(`no entry ${index}`);
  return found;
}

/**
 * The same for tables with keys: an animation path or number type outside them ends the read.
 */
function named<T>(table: Readonly<Record<string, T>>, name: string | number): T {
  const found = table[name];
  if (found === undefined) throw new Error(`unknown: ${name}`);
  return found;
}
