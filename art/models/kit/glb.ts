// Writes a model as an ordinary GLB file: small numbers for places and colours, no normals (the game shades each
// face flat), one primitive for each material, and for a figure one skin and its clips.

import type { Clip, Figure, Joint, Model, Pose } from './figure';
import { GlbData } from './glbData';
import { materialColors } from './materials';
import { Shape, subtract, type Vec3 } from './shape';
import { type Corner, type Light, solidOf, type Triangle, toLight } from './solid';

/** Places are whole numbers up to these; a scale gives them their size. What walks is round, so bytes will do. */
const steps = 32000;
const figureSteps = 255;
const largestWord = 65535;
const defaultKeys = 8;

export function writeGlb(model: Shape | Figure, atlasPlace?: Model['atlas']): Buffer {
  return new GlbWriter(model instanceof Shape ? undefined : model, atlasPlace).write(solidOf(model));
}

/** Whole numbers times `unit` plus `low` give places. */
interface Grid {
  low: Vec3;
  unit: Vec3;
}

class GlbWriter {
  private readonly data = new GlbData();
  private readonly jointNames: string[];

  constructor(
    private readonly figure: Figure | undefined,
    private readonly atlasPlace: Model['atlas'],
  ) {
    this.jointNames = Object.keys(figure?.joints ?? {});
  }

  write(triangles: readonly Triangle[]): Buffer {
    const { figure, data } = this;
    const grid = this.gridOf(triangles.flatMap(triangle => triangle.corners));
    const materials = [...new Set(triangles.map(triangle => triangle.material))];
    const primitives = materials.map((name, material) => ({
      ...this.primitive(
        triangles.filter(triangle => triangle.material === name),
        grid,
      ),
      material,
    }));
    const roots = this.jointNames.flatMap((name, i) => (this.joint(name).parent ? [] : [i + 1]));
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
    const { bufferViews, numbers } = data.finish();
    return container(JSON.stringify({ ...file, bufferViews, buffers: [{ byteLength: numbers.length }] }), numbers);
  }

  private gridOf(corners: readonly Corner[]): Grid {
    const limit = (pick: (a: number, b: number) => number): Vec3 =>
      corners.reduce<Vec3>(
        (found, { at }) => [pick(found[0], at[0]), pick(found[1], at[1]), pick(found[2], at[2])],
        corners[0]?.at ?? [0, 0, 0],
      );
    const low = limit(Math.min);
    const size = subtract(limit(Math.max), low);
    const largest = Math.max(...size) || 1;
    const unit = (part: number): number =>
      Number((this.figure ? (part || 1) / figureSteps : largest / steps).toPrecision(6));
    return { low, unit: [unit(size[0]), unit(size[1]), unit(size[2])] };
  }

  private primitive(triangles: readonly Triangle[], { low, unit }: Grid): object {
    const base: Light = baseOf(triangles[0]?.material);
    const known = new Map<string, number>();
    const places: number[][] = [];
    const colors: number[][] = [];
    const joints: number[][] = [];
    const atlas: number[][] = [];
    const indexOf = (corner: Corner): number => {
      const place = subtract(corner.at, low).map((part, i) => Math.round(part / (unit[i] ?? 1)));
      const color = [...corner.light.map((part, i) => toByte(part / (base[i] ?? 1))), 255];
      const joint = this.jointOf(corner);
      const onAtlas = this.atlasPlace?.(corner).map(part => Math.round(part * largestWord)) ?? [];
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

  private jointOf({ joint }: Corner): number {
    if (!this.figure) return 0;
    const index = joint === undefined ? 0 : this.jointNames.indexOf(joint);
    if (index < 0) throw new Error(`no such joint: ${joint}`);
    return index;
  }

  private joint(name: string): Joint {
    const joint = this.figure?.joints[name];
    if (!joint) throw new Error(`no such joint: ${name}`);
    return joint;
  }

  private jointNodes(): object[] {
    return this.jointNames.map(name => {
      const children = this.jointNames.flatMap((other, i) => (this.joint(other).parent === name ? [i + 1] : []));
      return { name, translation: this.rest(name).map(rounded), ...(children.length > 0 && { children }) };
    });
  }

  /** Where a joint lies in the one that carries it. */
  private rest(name: string): Vec3 {
    const { at, parent } = this.joint(name);
    return parent ? subtract(at, this.joint(parent).at) : at;
  }

  private skin({ low, unit: [ux, uy, uz] }: Grid): object {
    const inverses = this.jointNames.map(name => {
      const [x, y, z] = subtract(low, this.joint(name).at);
      return [ux, 0, 0, 0, 0, uy, 0, 0, 0, 0, uz, 0, x, y, z, 1];
    });
    return { joints: this.jointNames.map((_, i) => i + 1), inverseBindMatrices: this.data.floats('skin', inverses) };
  }

  private animation({ name, seconds, pose, keys = defaultKeys }: Clip): object {
    const parts = Array.from({ length: keys + 1 }, (_, i) => i / keys);
    const poses = parts.map(part => pose(part % 1));
    const input = this.data.floats(
      'clips',
      parts.map(part => [part * seconds]),
      { withLimits: true },
    );
    const outputs: number[] = [];
    const channels: object[] = [];
    const track = (joint: string, path: string, values: number[][]): void => {
      const output = this.data.floats('clips', values);
      if (!outputs.includes(output)) outputs.push(output);
      const target = { node: this.jointNames.indexOf(joint) + 1, path };
      channels.push({ sampler: outputs.indexOf(output), target });
    };
    for (const joint of Object.keys(poses[0] ?? {})) {
      const [restX, restY, restZ] = this.rest(joint);
      const all = poses.map((at): Pose => at[joint] ?? {});
      if (all[0]?.turn) {
        track(
          joint,
          'rotation',
          all.map(({ turn = [0, 0, 0] }) => quaternion(turn)),
        );
      }
      if (all[0]?.move) {
        track(
          joint,
          'translation',
          all.map(({ move: [x, y, z] = [0, 0, 0] }) => [restX + x, restY + y, restZ + z]),
        );
      }
    }
    return { name, samplers: outputs.map(output => ({ input, output })), channels };
  }
}

function baseOf(material: string | undefined): Light {
  if (material === undefined) return [1, 1, 1];
  const color = materialColors[material];
  if (!color) throw new Error(`no such material: ${material}`);
  return toLight(color);
}

function describeMaterial(name: string | undefined): object {
  const color = [...baseOf(name).map(part => Number(part.toFixed(4))), 1];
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

/** Turns round x first, then y, then z, all by degrees. */
export function quaternion([x, y, z]: Vec3): number[] {
  const half = (degrees: number): [sin: number, cos: number] => {
    const angle = (degrees * Math.PI) / 360;
    return [Math.sin(angle), Math.cos(angle)];
  };
  const [[sx, cx], [sy, cy], [sz, cz]] = [half(x), half(y), half(z)];
  return [
    sx * cy * cz - cx * sy * sz,
    cx * sy * cz + sx * cy * sz,
    cx * cy * sz - sx * sy * cz,
    cx * cy * cz + sx * sy * sz,
  ];
}

function container(text: string, data: Buffer): Buffer {
  const json = Buffer.from(text.padEnd(Math.ceil(text.length / 4) * 4, ' '), 'ascii');
  const header = Buffer.alloc(12);
  header.write('glTF', 0, 'ascii');
  header.writeUInt32LE(2, 4);
  header.writeUInt32LE(12 + 8 + json.length + 8 + data.length, 8);
  return Buffer.concat([header, chunk('JSON', json), chunk('BIN\0', data)]);
}

function chunk(kind: string, content: Buffer): Buffer {
  const header = Buffer.alloc(8);
  header.writeUInt32LE(content.length, 0);
  header.write(kind, 4, 'ascii');
  return Buffer.concat([header, content]);
}
