// Writes a model as an ordinary GLB file: small numbers for places and colours, no normals (the game shades each
// face flat), one primitive for each material, and for a figure one skin and its clips.

import { type Clip, type Figure, jointNamed, keptPoses, type Model, type Pose, quaternion, restOf } from './figure';
import { GlbData } from './glbData';
import { type Light, toLight } from './light';
import { materialColors, ownLights } from './materials';
import { Shape, subtract, type Vec3 } from './shape';
import { type Corner, solidBounds, solidOf, type Triangle } from './solid';

/** Places are whole numbers up to these; a scale gives them their size. What walks is round, so bytes will do. */
const steps = 32000;
/**
 * Each axis of a figure gets its own unit, so its places run from 0 to 255 and fit an unsigned
 * byte.
 */
const figureSteps = 255;
const largestWord = 65535;

export function writeGlb(model: Shape | Figure, atlasPlace?: Model['atlas']): Buffer {
  return new GlbWriter(model instanceof Shape ? undefined : model, atlasPlace).write(solidOf(model));
}

/** Whole numbers times `unit` plus `low` give places. */
interface Grid {
  /**
   * The least corner of the bounds. Counted from there, places are never negative, which unsigned
   * bytes need.
   */
  low: Vec3;
  unit: Vec3;
}

class GlbWriter {
  private readonly data = new GlbData();
  private readonly joints: Figure['joints'];
  private readonly jointNames: string[];

  constructor(
    private readonly figure: Figure | undefined,
    private readonly atlasPlace: Model['atlas'],
  ) {
    this.joints = figure?.joints ?? {};
    // The order of these names is the numbering used everywhere: joint i in the skin and the
    // corners is node i + 1, because node 0 holds the mesh.
    this.jointNames = Object.keys(this.joints);
  }

  write(triangles: readonly Triangle[]): Buffer {
    const { figure, data } = this;
    const grid = this.gridOf(triangles);
    // A material's position here is its index in the file, so the primitives and the `materials`
    // list must both follow this order. Triangles without a material form a group of their own.
    const materials = [...new Set(triangles.map(triangle => triangle.material))];
    const primitives = materials.map((name, material) => ({
      ...this.primitive(
        triangles.filter(triangle => triangle.material === name),
        grid,
      ),
      material,
    }));
    const roots = this.jointNames.flatMap((name, i) => (this.joints[name]?.parent ? [] : [i + 1]));
    // The joints of a skin need a common root. With several parentless joints an extra node is
    // added behind the others: three joints take nodes 1 to 3, and the extra one is node 4.
    const oneRoot = roots.length < 2;
    const file = {
      asset: { version: '2.0' },
      extensionsUsed: ['KHR_mesh_quantization'],
      extensionsRequired: ['KHR_mesh_quantization'],
      scene: 0,
      scenes: [{ nodes: [0, ...(oneRoot ? roots : [this.jointNames.length + 1])] }],
      nodes: [
        figure ? { mesh: 0, skin: 0 } : { mesh: 0, translation: grid.low.map(rounded), scale: grid.unit },
        ...this.jointNodes(),
        ...(oneRoot ? [] : [{ children: roots }]),
      ],
      meshes: [{ primitives }],
      materials: materials.map(describeMaterial),
      ...(figure && { skins: [this.skin(grid)], animations: figure.clips.map(clip => this.animation(clip)) }),
      accessors: data.accessors,
    };
    // Must come after the primitives, skin and animations, since each of them still adds numbers
    // to `data`.
    const { bufferViews, numbers } = data.finish();
    return container(JSON.stringify({ ...file, bufferViews, buffers: [{ byteLength: numbers.length }] }), numbers);
  }

  private gridOf(triangles: readonly Triangle[]): Grid {
    const { low, high } = solidBounds(triangles);
    const size = subtract(high, low);
    const largest = Math.max(...size) || 1;
    // A still model has one unit for all axes: with a largest side of 2 it is 2 / 32000 =
    // 0.0000625. A figure's flat axis counts as 1, so no unit becomes zero and nothing is divided
    // by it. Six digits keep the JSON short and shift the farthest place by less than half a step.
    const unit = (part: number): number =>
      Number((this.figure ? (part || 1) / figureSteps : largest / steps).toPrecision(6));
    return { low, unit: [unit(size[0]), unit(size[1]), unit(size[2])] };
  }

  private primitive(triangles: readonly Triangle[], { low, unit }: Grid): object {
    // All triangles given here share one material, so the first speaks for them.
    const base: Light = baseOf(triangles[0]?.material);
    const known = new Map<string, number>();
    const places: number[][] = [];
    const colors: number[][] = [];
    const joints: number[][] = [];
    const atlas: number[][] = [];
    const indexOf = (corner: Corner): number => {
      const place = subtract(corner.at, low).map((part, i) => Math.round(part / (unit[i] ?? 1)));
      // A viewer multiplies the material's colour by the corner's, so the base is divided out
      // here: light 0.25 on base 0.5 gives 0.5, stored as 128. Light brighter than the base is cut
      // off at 255.
      const color = [...corner.light.map((part, i) => toByte(part / (base[i] ?? 1))), 255];
      const joint = this.jointOf(corner);
      const onAtlas = this.atlasPlace?.(corner).map(part => Math.round(part * largestWord)) ?? [];
      // Made from the rounded numbers, so corners that fall on the same grid point merge. Colour,
      // joint and atlas place belong to it, which keeps corners apart where any of them differs.
      const key = [...place, ...color, joint, ...onAtlas].join();
      const index = known.get(key);
      if (index !== undefined) return index;
      known.set(key, places.length);
      places.push(place);
      colors.push(color);
      joints.push([joint, 0, 0, 0]);
      atlas.push(onAtlas);
      return places.length - 1;
    };
    // Rounding can make two corners of a thin triangle one: indexes 4, 4, 7 leave only two
    // different ones, and the triangle is dropped.
    const indexes = triangles.flatMap(({ corners }) => {
      const triangle = corners.map(indexOf);
      return new Set(triangle).size === 3 ? triangle : [];
    });
    const { data, figure } = this;
    const normalized = true;
    const attributes = {
      POSITION: data.vertices(figure ? 'byte' : 'short', places, { withLimits: true }),
      COLOR_0: data.vertices('byte', colors, { normalized }),
      ...(this.atlasPlace && { TEXCOORD_0: data.vertices('word', atlas, { normalized }) }),
      ...(figure && {
        JOINTS_0: data.vertices('byte', joints),
        WEIGHTS_0: data.vertices(
          'byte',
          joints.map(() => [255, 0, 0, 0]),
          { normalized },
        ),
      }),
    };
    return { attributes, indices: data.indexes(indexes) };
  }

  /**
   * A corner that names no joint goes with the first one. An unknown name stops the writing
   * instead of tying the corner to a wrong joint.
   */
  private jointOf({ joint }: Corner): number {
    if (!this.figure) return 0;
    const index = joint === undefined ? 0 : this.jointNames.indexOf(joint);
    if (index < 0) throw new Error(`no such joint: ${joint}`);
    return index;
  }

  private jointNodes(): object[] {
    return this.jointNames.map(name => {
      const children = this.jointNames.flatMap((other, i) => (this.joints[other]?.parent === name ? [i + 1] : []));
      return { name, translation: restOf(this.joints, name).map(rounded), ...(children.length > 0 && { children }) };
    });
  }

  /**
   * glTF ignores the mesh node's own transform when there is a skin, so the grid is undone in
   * these matrices, written column by column. With unit 0.01, low -1 and a joint at 0.5, place 200
   * becomes 2 - 1 - 0.5 = 0.5, measured from the joint.
   */
  private skin({ low, unit: [ux, uy, uz] }: Grid): object {
    const inverses = this.jointNames.map(name => {
      const [x, y, z] = subtract(low, jointNamed(this.joints, name).at);
      return [ux, 0, 0, 0, 0, uy, 0, 0, 0, 0, uz, 0, x, y, z, 1];
    });
    return { joints: this.jointNames.map((_, i) => i + 1), inverseBindMatrices: this.data.floats('skin', inverses) };
  }

  private animation(clip: Clip): object {
    const { times, poses } = keptPoses(clip);
    const input = this.data.floats(
      'clips',
      times.map(time => [time]),
      { withLimits: true },
    );
    const outputs: number[] = [];
    const channels: object[] = [];
    // `floats` returns the same accessor for equal rows, so joints that move alike share one
    // sampler, while each keeps its own channel.
    const track = (joint: string, path: string, values: (readonly number[])[]): void => {
      const output = this.data.floats('clips', values);
      if (!outputs.includes(output)) outputs.push(output);
      const target = { node: this.jointNames.indexOf(joint) + 1, path };
      channels.push({ sampler: outputs.indexOf(output), target });
    };
    // The first pose decides which joints, turns and moves get a track. What appears only in a
    // later pose is not written; what a later pose leaves out counts as zero.
    for (const joint of Object.keys(poses[0] ?? {})) {
      const [restX, restY, restZ] = restOf(this.joints, joint);
      const all = poses.map((at): Pose => at[joint] ?? {});
      if (all[0]?.turn) {
        track(
          joint,
          'rotation',
          all.map(({ turn = [0, 0, 0] }) => quaternion(turn)),
        );
      }
      if (all[0]?.move) {
        // An animated translation replaces the node's own, so the rest place is added to every
        // move.
        track(
          joint,
          'translation',
          all.map(({ move: [x, y, z] = [0, 0, 0] }) => [restX + x, restY + y, restZ + z]),
        );
      }
    }
    return { name: clip.name, samplers: outputs.map(output => ({ input, output })), channels };
  }
}

function baseOf(material: string | undefined): Light {
  // White leaves the corners' colours as they are.
  if (material === undefined || ownLights[material]) return [1, 1, 1];
  const color = materialColors[material];
  if (!color) throw new Error(`no such material: ${material}`);
  return toLight(color);
}

function describeMaterial(name: string | undefined): object {
  const short = (light: Light): number[] => light.map(part => Number(part.toFixed(4)));
  const ownLight = name && ownLights[name];
  if (ownLight) return { name, pbrMetallicRoughness: { metallicFactor: 0 }, emissiveFactor: short(toLight(ownLight)) };
  const color = [...short(baseOf(name)), 1];
  // Without a colour factor glTF takes white, which matches `baseOf`. The metallic factor is
  // written out because its default is 1.
  return name
    ? { name, pbrMetallicRoughness: { baseColorFactor: color, metallicFactor: 0 } }
    : { pbrMetallicRoughness: { metallicFactor: 0 } };
}

function toByte(value: number): number {
  return Math.round(Math.min(1, Math.max(0, value)) * 255);
}

function rounded(value: number): number {
  return Number(value.toFixed(5));
}

function container(text: string, data: Buffer): Buffer {
  // Chunks must end on four bytes, and JSON is filled up with spaces: 1021 characters become 1024.
  // One byte is written per character, so names in the text have to be plain ASCII. The binary
  // part arrives already padded.
  const json = Buffer.from(text.padEnd(Math.ceil(text.length / 4) * 4, ' '), 'ascii');
  const header = Buffer.alloc(12);
  header.write('glTF', 0, 'ascii');
  header.writeUInt32LE(2, 4);
  header.writeUInt32LE(12 + 8 + json.length + 8 + data.length, 8);
  return Buffer.concat([header, chunk('JSON', json), chunk('BIN\0', data)]);
}

function chunk(kind: string, content: Buffer): Buffer {
  const header = Buffer.alloc(8);
  // The length counts the content alone, without these eight bytes.
  header.writeUInt32LE(content.length, 0);
  header.write(kind, 4, 'ascii');
  return Buffer.concat([header, content]);
}
