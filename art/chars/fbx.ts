// Writes a jointed figure as a text FBX file: its joints, and the mesh that is bound to them or a clip that moves them.

import { type Clip, type Figure, jointNamed, keptPoses, restOf } from '../models/kit/figure';
import { add, type Face, normalOf, type Shape, subtract, type Vec3 } from '../models/kit/shape';

export interface FbxContent {
  joints: Figure['joints'];
  mesh?: FbxMesh;
  clip?: Clip;
}

export interface FbxMesh {
  shape: Shape;
  /** Where the corners of a face lie on the picture: from 0 to 1, from the lower left. */
  spread: (face: Face) => readonly (readonly [u: number, v: number])[];
}

const ticksPerSecond = 46_186_158_000;

/**
 * Turns the figure into objects and links, joints first: the mesh and the clip find their bones by
 * the ids gathered here, so both must wait until the map is full.
 */
export function writeFbx({ joints, mesh, clip }: FbxContent): string {
  const file = new FbxFile();
  const bones = new Map<string, number>();
  // A parent has to stand before its children in `joints`. One that has no id yet counts as 0, and
  // the child would hang on the scene instead.
  for (const [name, { parent = '' }] of Object.entries(joints)) {
    const rest = numbers(restOf(joints, name));
    const content = ['Version: 232', properties(`"Lcl Translation", "Lcl Translation", "", "A",${rest}`)];
    bones.set(name, file.add('Model', `Model::${name}`, 'LimbNode', content, bones.get(parent) ?? 0));
  }
  if (mesh) addMesh(file, mesh, joints, bones);
  if (clip) addClip(file, clip, joints, bones);
  return file.text();
}

/** Collects objects and what each of them belongs to; 0 is the scene. */
class FbxFile {
  private readonly objects: string[] = [];
  private readonly connections: string[] = [];
  private readonly counts = new Map<string, number>();

  add(kind: string, name: string, type: string, content: readonly string[], owner?: number, property?: string): number {
    // Ids count from 1, since 0 means the scene. The id is taken before the push: the third object
    // finds two in the list and gets 3.
    const id = this.objects.length + 1;
    this.objects.push(block(`${kind}: ${id}, "${name}", "${type}"`, ...content));
    this.counts.set(kind, (this.counts.get(kind) ?? 0) + 1);
    // Compared with undefined because 0 is a real owner. Without an owner, as with the pose, no
    // connection is written.
    if (owner !== undefined) this.connect(id, owner, property);
    return id;
  }

  connect(id: number, owner: number, property?: string): void {
    // "OO" ties an object to another object, "OP" to one named property of it.
    this.connections.push(property ? `C: "OP",${id},${owner}, "${property}"` : `C: "OO",${id},${owner}`);
  }

  text(): string {
    // The axes are numbered 0 for x, 1 for y and 2 for z: so y points up and z to the front.
    const axes = Object.entries({
      UpAxis: 1,
      UpAxisSign: 1,
      FrontAxis: 2,
      FrontAxisSign: 1,
      CoordAxis: 0,
      CoordAxisSign: 1,
    });
    const settings = axes.map(([name, value]) => `"${name}", "int", "Integer", "",${value}`);
    // FBX counts in centimetres, so 100 makes one unit of the figure a metre.
    const metres = '"UnitScaleFactor", "double", "Number", "",100';
    const kinds = [...this.counts].map(([kind, count]) => block(`ObjectType: "${kind}"`, `Count: ${count}`));
    const blocks = [
      '; FBX 7.4.0 project file',
      block('FBXHeaderExtension:', 'FBXHeaderVersion: 1003', 'FBXVersion: 7400'),
      block('GlobalSettings:', 'Version: 1000', properties(...settings, metres)),
      block('Definitions:', 'Version: 100', `Count: ${this.objects.length}`, ...kinds),
      block('Objects:', ...this.objects),
      block('Connections:', ...this.connections),
    ];
    return `${blocks.join('\n')}\n`;
  }
}

function block(head: string, ...lines: readonly string[]): string {
  // Indents every line it is given, also those of blocks already inside, so each level of nesting
  // adds one more tab.
  return `${head} {\n${lines.join('\n').replace(/^/gm, '\t')}\n}`;
}

function properties(...rows: readonly string[]): string {
  return block('Properties70:', ...rows.map(row => `P: ${row}`));
}

function list(name: string, values: readonly number[]): string {
  return block(`${name}: *${values.length}`, `a: ${numbers(values)}`);
}

function numbers(values: readonly number[]): string {
  // Rounds to four places and drops closing zeros: 0.33333 becomes 0.3333, 1.5 stays 1.5, and
  // -0.00001 becomes 0. Places are also compared by this text in `sharedCorners`.
  return values.map(value => Number(value.toFixed(4)) + 0).join(',');
}

/** The matrix of what stands unturned at a place. */
function standingAt([x, y, z]: Vec3): number[] {
  // The place fills the last row of four, and the rest is the unit matrix: no turn and no scaling.
  return [1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, x, y, z, 1];
}

function addMesh(
  file: FbxFile,
  { shape, spread }: FbxMesh,
  joints: FbxContent['joints'],
  bones: ReadonlyMap<string, number>,
): void {
  const { corners, indices } = sharedCorners(shape);
  const body = file.add('Model', 'Model::body', 'Mesh', ['Version: 232'], 0);
  // Normals are listed once for each face, picture places once for each corner of each face. Both
  // follow the order of `shape.faces`, as the indices do, so `spread` must give one point for each
  // corner.
  const geometry = [
    list(
      'Vertices',
      corners.flatMap(({ at }) => at),
    ),
    list('PolygonVertexIndex', indices),
    'GeometryVersion: 124',
    layerElement('Normal', 'ByPolygon', list('Normals', shape.faces.flatMap(normalOf))),
    layerElement('UV', 'ByPolygonVertex', list('UV', shape.faces.flatMap(spread).flat())),
    block(
      'Layer: 0',
      'Version: 100',
      block('LayerElement:', 'Type: "LayerElementNormal"', 'TypedIndex: 0'),
      block('LayerElement:', 'Type: "LayerElementUV"', 'TypedIndex: 0'),
    ),
  ];
  // The geometry is added while the arguments are worked out, so it belongs to the body and has
  // its id before the skin that hangs on it.
  const skin = file.add(
    'Deformer',
    'Deformer::',
    'Skin',
    ['Version: 101'],
    file.add('Geometry', 'Geometry::body', 'Mesh', geometry, body),
  );
  const restingPlaces = [block('PoseNode:', `Node: ${body}`, list('Matrix', standingAt([0, 0, 0])))];
  for (const [name, bone] of bones) {
    // This place is measured from the figure's origin, whereas the translation in `writeFbx` is
    // the step from the parent.
    const { at } = jointNamed(joints, name);
    // Stands before the `continue` below, so that joints without corners are in the pose too.
    restingPlaces.push(block('PoseNode:', `Node: ${bone}`, list('Matrix', standingAt(at))));
    // The index is paired with its corner before the others drop out, as the cluster must name
    // places in the full list of corners.
    const moved = corners.flatMap((corner, index) => (corner.joints.has(name) ? [{ corner, index }] : []));
    if (moved.length === 0) continue;
    // A corner's joints share it equally: with two joints each pulls with 0.5. `TransformLink`
    // puts the bone in its place and `Transform` is the way back, which needs only a minus because
    // nothing is turned.
    const content = [
      'Version: 100',
      list(
        'Indexes',
        moved.map(({ index }) => index),
      ),
      list(
        'Weights',
        moved.map(({ corner }) => 1 / corner.joints.size),
      ),
      list('Transform', standingAt(subtract([0, 0, 0], at))),
      list('TransformLink', standingAt(at)),
    ];
    // The bone is tied to its cluster, which is how the cluster knows whom its corners follow.
    file.connect(bone, file.add('Deformer', `SubDeformer::${name}`, 'Cluster', content, skin));
  }
  const pose = ['Type: "BindPose"', 'Version: 100', `NbPoseNodes: ${restingPlaces.length}`, ...restingPlaces];
  file.add('Pose', 'Pose::rest', 'BindPose', pose);
}

interface Corner {
  at: Vec3;
  joints: Set<string>;
}

/** Corners in one place are one, and follow the joints of all faces that meet there: so elbows and knees stay closed. */
function sharedCorners({ faces }: Shape): { corners: Corner[]; indices: number[] } {
  const corners: Corner[] = [];
  const known = new Map<string, number>();
  const indices = faces.flatMap(face =>
    face.corners.map((at, i) => {
      // A place seen before keeps its index, and a new one gets the next free number, which is the
      // length of the list.
      const index = known.get(numbers(at)) ?? corners.length;
      known.set(numbers(at), index);
      corners[index] ??= { at, joints: new Set() };
      corners[index].joints.add(face.joint ?? '');
      // The minus 1 lets corner 0 close a face as well: 0 becomes -1 and 5 becomes -6.
      return i === face.corners.length - 1 ? -index - 1 : index; // below 0: the last one of its face
    }),
  );
  return { corners, indices };
}

function layerElement(name: string, mapping: string, values: string): string {
  return block(
    `LayerElement${name}: 0`,
    'Version: 101',
    'Name: ""',
    `MappingInformationType: "${mapping}"`,
    'ReferenceInformationType: "Direct"',
    values,
  );
}

function addClip(file: FbxFile, clip: Clip, joints: FbxContent['joints'], bones: ReadonlyMap<string, number>): void {
  const { times, poses } = keptPoses(clip);
  // FBX keeps time in whole ticks, so half a second is written as 23,093,079,000.
  const ticks = times.map(time => Math.round(time * ticksPerSecond));
  const end = `"LocalStop", "KTime", "Time", "",${ticks.at(-1)}`;
  const stack = file.add('AnimationStack', `AnimStack::${clip.name}`, '', [properties(end)]);
  const layer = file.add('AnimationLayer', 'AnimLayer::base', '', [], stack);
  for (const [joint, bone] of bones) {
    const place = restOf(joints, joint);
    // A translation curve replaces the joint's rest place, so the move is added to that place.
    // Turns start from zero. A joint that a pose leaves out rests in that key.
    const curves: readonly (readonly [letter: string, property: string, rest: Vec3, values: readonly Vec3[]])[] = [
      ['T', 'Lcl Translation', place, poses.map(each => add(place, each[joint]?.move ?? [0, 0, 0]))],
      ['R', 'Lcl Rotation', [0, 0, 0], poses.map(each => each[joint]?.turn ?? [0, 0, 0])],
    ];
    for (const [letter, property, rest, values] of curves) {
      // An axis that equals its rest in every key gets no curve, and the value from the joint's
      // model holds.
      const moving = ([0, 1, 2] as const).filter(axis => values.some(value => value[axis] !== rest[axis]));
      if (moving.length === 0) continue;
      const node = file.add('AnimationCurveNode', `AnimCurveNode::${letter}`, '', [], layer);
      // The node belongs to the layer already; this second link says which property of the bone it
      // drives.
      file.connect(node, bone, property);
      for (const axis of moving) {
        const heights = values.map(value => value[axis]);
        file.add('AnimationCurve', 'AnimCurve::', '', curveOf(ticks, heights), node, `d|${'XYZ'[axis]}`);
      }
    }
  }
}

function curveOf(times: readonly number[], values: readonly number[]): string[] {
  return [
    'KeyVer: 4008',
    list('KeyTime', times),
    list('KeyValueFloat', values),
    list('KeyAttrFlags', [4]), // straight from key to key
    list('KeyAttrDataFloat', [0, 0, 0, 0]),
    list('KeyAttrRefCount', [times.length]),
  ];
}
