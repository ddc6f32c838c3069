/*
 * Runs the model store and the clip player on small models that are built here, exported to binary
 * glTF and served as data URLs through a mocked file table. One preload before the first test
 * fills the build-wide set, and the store tests copy from it. The plain reader is checked against
 * GLTFLoader instead: both read the same bytes, and both results are reduced to comparable JSON.
 * The expected bone positions follow from clips that each hold the bone at one fixed x.
 */
import {
  AnimationClip,
  Bone,
  BoxGeometry,
  CanvasTexture,
  DoubleSide,
  Float32BufferAttribute,
  Group,
  Int16BufferAttribute,
  Mesh,
  MeshBasicMaterial,
  MeshStandardMaterial,
  type Object3D,
  Skeleton,
  SkinnedMesh,
  Texture,
  Uint16BufferAttribute,
  VectorKeyframeTrack,
} from 'three';
import { GLTFExporter } from 'three/examples/jsm/exporters/GLTFExporter.js';
import { GLTFLoader } from 'three/examples/jsm/loaders/GLTFLoader.js';
import { deinterleaveGeometry } from 'three/examples/jsm/utils/BufferGeometryUtils.js';
import { beforeAll, expect, test, vi } from 'vitest';
import { isPlainModel, readPlainModel } from './modelReader';
import { AnimatedModel, createModel, findClip, hasModel, modelUrls, preloadModels } from './models';

// Vitest lifts this call above the imports, but the factory runs only when `preloadModels` imports
// the tables, so the helpers it calls are ready by then. Both tables have a crate, and the game's
// is spread in later, so it takes the key.
vi.mock('./modelFiles', async () => ({
  engineModels: { '/assets/models/crate.glb': 'data:model/gltf-binary;base64,' },
  gameModels: {
    '/games/any/assets/models/crate.glb': await glb(
      new Mesh(new BoxGeometry(1, 2, 1), new MeshStandardMaterial({ map: picture() })),
    ),
    '/games/any/assets/models/walker.glb': await glb(walker(), [slide('Rig|Idle', 1), slide('Walk', 5)]),
    '/games/any/assets/models/broken.glb': 'data:model/gltf-binary;base64,AAAA',
  },
}));

/**
 * Set before `beforeAll` runs, so that a warning from the preload is caught too.
 */
const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});

beforeAll(preloadModels);

test('every model is loaded by its file name; one that fails is warned and left out', () => {
  expect(Object.keys(modelUrls)).toEqual(['crate', 'walker', 'broken']);
  // `broken` has an address but no model. `constructor` is a name that plain objects inherit, so a
  // careless lookup would find it.
  expect(['crate', 'walker', 'broken', 'constructor'].map(hasModel)).toEqual([true, true, false, false]);
  // Comes after `hasModel`, because a plain file is read only when first asked for and could fail
  // as late as that.
  expect(warn.mock.calls).toEqual([['[models] falhou', 'broken', expect.any(Error)]]);
});

test.each([
  ['still', []],
  ['moving', [slide('Idle', 1)]],
])('a plain %s model is read as three’s own loader reads it', async (_, clips) => {
  // Glass is exported as blended and the lamp as alpha-masked and two-sided, which covers both
  // ways of being see-through.
  const glass = new MeshStandardMaterial({ name: 'glass', color: '#8090ff', transparent: true, opacity: 0.5 });
  const lamp = new MeshStandardMaterial({ emissive: '#ff8000', side: DoubleSide, alphaTest: 0.3, roughness: 0.4 });
  const painted = new BoxGeometry().deleteAttribute('normal').deleteAttribute('uv');
  // Small whole numbers in place of fractions: the file pads them.
  const corners = Int16Array.from(painted.getAttribute('position').array, value => value * 32767);
  // A corner at 0.5 becomes 16383, cut from 16383.5, and reads back as just under 0.5. Three such
  // numbers take 6 bytes, padded to 8 in the file.
  painted.setAttribute('position', new Int16BufferAttribute(corners, 3, true));
  painted.setAttribute('color', new Float32BufferAttribute(new Float32Array(24 * 3).fill(0.5), 3));
  painted.clearGroups();
  const [one, two] = [new Mesh(painted, lamp), new Mesh(painted, lamp)];
  // GLTFLoader keeps node names unique by numbering repeats, so the plain reader has to rename the
  // second leg alike.
  one.name = two.name = 'leg';
  two.position.set(1, 2, 3);
  two.rotation.y = 1;
  // One material for each side of the box makes six primitives, which load as a group of meshes.
  // The lamp is also on the legs, which have colours but no normals and so need a variant of it.
  const house = new Mesh(new BoxGeometry(), [glass, lamp, glass, lamp, glass, lamp]);
  const root = new Group().add(house.add(one, two), walker());
  const file = await (await fetch(await glb(root, clips))).arrayBuffer();

  const plain = readPlainModel(file);
  const { scene, animations } = await new GLTFLoader().parseAsync(file, '');
  // Without this the comparison could pass for a file that the store would never give to the plain
  // reader.
  expect(isPlainModel(file)).toBe(true);
  expect(contentOf(plain.root, plain.clips)).toEqual(contentOf(scene, animations));
});

test('copies share geometry and clips, cast shadows and are never culled', () => {
  const [one, two] = [createModel('crate'), createModel('crate')];
  const [meshOne, meshTwo] = [meshOf(one.root), meshOf(two.root)];
  expect(meshOne).not.toBe(meshTwo);
  expect(meshOne.geometry).toBe(meshTwo.geometry);
  expect(meshOne).toMatchObject({ castShadow: true, frustumCulled: false, material: { map: expect.any(Texture) } });
  expect(two.clips).toBe(one.clips);
});

test('a missing model is a pink wireframe cube that casts no shadow', () => {
  const { root, clips } = createModel('constructor');
  const cube = meshOf(root);
  const material = cube.material as MeshBasicMaterial;
  expect(cube.geometry).toMatchObject({ parameters: { width: 0.6, height: 0.6, depth: 0.6 } });
  expect(material).toBeInstanceOf(MeshBasicMaterial);
  expect([material.wireframe, material.color.getHexString()]).toEqual([true, 'ff3cac']);
  // The fallback returns before the traversal that sets these flags, so the cube keeps three's
  // defaults.
  expect(cube).toMatchObject({ castShadow: false, frustumCulled: true });
  expect(clips).toEqual([]);
});

// A short name must follow the bar directly: `dle` ends `Rig|Idle` too, but `|dle` does not.
test.each([
  ['idle', 'Rig|Idle'],
  ['WALK', 'Walk'],
  ['rig|idle', 'Rig|Idle'],
  ['dle', undefined],
])('the name %s finds the clip %s', (name, found) => {
  expect(findClip(createModel('walker').clips, name)?.name).toBe(found);
});

test('copies play on their own, and a clip fades into the next', () => {
  const [one, two] = [new AnimatedModel('walker'), new AnimatedModel('walker')];
  one.play('idle');
  // A step of zero applies the pose without moving time.
  one.update(0);
  expect([boneOf(one).position.x, boneOf(two).position.x]).toEqual([1, 0]);

  one.play('Walk', 0.5);
  one.update(0.25);
  // Halfway through the fade both clips weigh 0.5: 0.5 × 1 + 0.5 × 5 = 3.
  expect(boneOf(one).position.x).toBeCloseTo(3);
  one.update(0.3);
  expect(boneOf(one).position.x).toBeCloseTo(5);

  one.play('unknown');
  expect(one.current).toBe('Walk');
});

test('the same clip under another name starts again at full weight', () => {
  const model = new AnimatedModel('walker');
  model.play('*');
  model.update(0.6);
  // Both names lead to one action. Faded against itself it would weigh 0.01 / 0.25 = 0.04 after
  // the next update, and the bone would stand near 0 instead of 1.
  model.play('Idle');
  expect(model.current).toBe('Idle');
  expect(model.actions.get('Idle')?.time).toBe(0);
  model.update(0.01);
  expect(boneOf(model).position.x).toBeCloseTo(1);
});

test('a model without clips plays nothing', () => {
  const model = new AnimatedModel('crate');
  model.play('*');
  expect(model.current).toBe('');
});

/** All that a model consists of, but for its ids and what the loader notes and names for itself. */
function contentOf(root: Object3D, clips: readonly AnimationClip[]): unknown {
  // `toJSON` writes the local matrices, which are composed from position and rotation only here.
  root.updateMatrixWorld();
  root.traverse(object => {
    // GLTFLoader leaves padded attributes interleaved; only the values should count, not their
    // layout.
    if (object instanceof Mesh) deinterleaveGeometry(object.geometry);
  });
  const content = { model: root.toJSON(), clips: clips.map(clip => AnimationClip.toJSON(clip)) };
  const left = ['userData', 'boundingSphere', 'normalScale'];
  const text = JSON.stringify(content, (key, value) => (left.includes(key) ? undefined : value));
  const ids: string[] = [];
  // Ids are random, so each is replaced by the order in which it first appears. Sharing still
  // shows: a geometry used twice has the same number twice.
  const numbered = text.replace(/[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}(:\d+:\d+)?/g, id => {
    if (!ids.includes(id)) ids.push(id);
    return `id ${ids.indexOf(id)}`;
  });
  // Matches whole strings only, so a name such as `leg_1` is still compared.
  return JSON.parse(numbered.replace(/"(mesh_[0-9_]+|AuxScene)"/g, '""'));
}

function meshOf(root: Object3D): Mesh {
  const mesh = root.getObjectsByProperty('isMesh', true)[0];
  if (!(mesh instanceof Mesh)) throw new Error('no mesh');
  return mesh;
}

/**
 * Goes through the mesh's own skeleton, so a copy still bound to another copy's bones would be
 * noticed.
 */
function boneOf({ root }: AnimatedModel): Bone {
  const mesh = meshOf(root);
  const bone = mesh instanceof SkinnedMesh ? mesh.skeleton.bones[0] : undefined;
  if (!bone) throw new Error('no bone');
  return bone;
}

/** A clip that holds the bone at a place of its own. */
function slide(name: string, x: number): AnimationClip {
  // Both keys hold the same value, so the position depends on the clips' weights and not on the
  // time. The track finds its bone by the name `hip`.
  return new AnimationClip(name, 1, [new VectorKeyframeTrack('hip.position', [0, 1], [x, 0, 0, x, 0, 0])]);
}

function picture(): Texture {
  return new CanvasTexture(document.createElement('canvas'));
}

function walker(): Object3D {
  const geometry = new BoxGeometry();
  const corners = geometry.getAttribute('position').count;
  geometry.setAttribute('skinIndex', new Uint16BufferAttribute(new Uint16Array(corners * 4), 4));
  // Each corner gets 65535, 0, 0, 0, which normalized is full weight on bone 0, the one that the
  // zeroed indices name.
  const weights = Uint16Array.from({ length: corners * 4 }, (_, i) => (i % 4 === 0 ? 65535 : 0));
  geometry.setAttribute('skinWeight', new Uint16BufferAttribute(weights, 4, true));
  const bone = new Bone();
  bone.name = 'hip';
  const mesh = new SkinnedMesh(geometry, new MeshStandardMaterial());
  // The bone has to be in the tree to be exported, cloned and found by the mixer.
  mesh.add(bone);
  mesh.bind(new Skeleton([bone]));
  return new Group().add(mesh);
}

async function glb(root: Object3D, animations: AnimationClip[] = []): Promise<string> {
  const bytes = await new GLTFExporter().parseAsync(root, { binary: true, animations });
  if (!(bytes instanceof ArrayBuffer)) throw new Error('not binary');
  // One character per byte, since `btoa` takes no code above 255.
  const text = Array.from(new Uint8Array(bytes), byte => String.fromCharCode(byte)).join('');
  return `data:model/gltf-binary;base64,${btoa(text)}`;
}
