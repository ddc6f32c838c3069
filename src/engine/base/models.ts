// 3D models by key: loaded once, then copied, and animated by clip name.
import {
  type AnimationAction,
  type AnimationClip,
  AnimationMixer,
  BoxGeometry,
  Mesh,
  MeshBasicMaterial,
  type Object3D,
} from 'three';
import { clone as cloneSkinned } from 'three/examples/jsm/utils/SkeletonUtils.js';
import { type FileTable, fetchBytes, fileKey } from './assetTable';
import { download } from './download';
import { isPlainModel, type MaterialTable, readPlainModel } from './modelReader';
import { emptyTable } from './records';
import { shadowMaterial } from './shadows';
import { freeTree, markTreeShared } from './shared';

/** A copy of a model: its own node tree, and the clips that all copies share. */
export interface ModelInstance {
  root: Object3D;
  clips: readonly AnimationClip[];
}

const missingModelSize = 0.6;
const missingModelColor = '#ff3cac';

/** Models by key: the build's own, or those that a game module brings. */
export class ModelSet {
  /** Every model's address by key, loaded or not. */
  readonly urls: Record<string, string> = emptyTable();
  private readonly models = new Map<string, ModelInstance>();
  /** Files that are read when somebody first asks for their model: a farm shows only some of its hundreds at once. */
  private readonly unread = new Map<string, ArrayBuffer>();
  /** What the plain models are drawn with. */
  private readonly materials: MaterialTable = new Map();

  /** Takes in the addresses of a table of files. Of two files with one name the later counts. */
  add(files: FileTable): void {
    for (const [path, url] of Object.entries(files)) this.urls[fileKey(path)] = url;
  }

  async load(key: string): Promise<void> {
    const file = await bytesOf(this.urls[key] ?? '');
    if (isPlainModel(file)) this.unread.set(key, file);
    else this.keep(key, await readAnyModel(file));
  }

  has(key: string): boolean {
    return this.model(key) !== undefined;
  }

  /** A fresh copy of the model that can be animated on its own, or a wireframe cube when it did not load. */
  create(key: string): ModelInstance {
    const model = this.model(key);
    if (!model) return { root: missingModel(), clips: [] };
    const root = cloneSkinned(model.root);
    // A skin lies where its bones are, so whoever measures the copy needs them in place.
    root.updateMatrixWorld(true);
    root.traverse(object => {
      if (!(object instanceof Mesh)) return;
      object.castShadow = true;
      object.customDepthMaterial = shadowMaterial(object);
      object.frustumCulled = false;
    });
    return { root, clips: model.clips };
  }

  /** Frees what all models hold on the GPU. They can be used again. */
  free(): void {
    for (const { root } of this.models.values()) freeTree(root);
  }

  private model(key: string): ModelInstance | undefined {
    const file = this.unread.get(key);
    if (file) {
      this.unread.delete(key);
      try {
        this.keep(key, readPlainModel(file, this.materials));
      } catch (error) {
        console.warn('[models] falhou', key, error);
      }
    }
    return this.models.get(key);
  }

  private keep(key: string, model: ModelInstance): void {
    markTreeShared(model.root);
    this.models.set(key, model);
  }
}

const buildModels = new ModelSet();

/** Every model's data URL by key, loaded or not. Filled by `preloadModels`. */
export const modelUrls: Readonly<Record<string, string>> = buildModels.urls;

let preloading: Promise<void> | undefined;

/** Loads every model of the build, once; done when each has loaded or failed. */
export function preloadModels(): Promise<void> {
  preloading ??= loadBuildModels();
  return preloading;
}

async function loadBuildModels(): Promise<void> {
  const { engineModels, gameModels } = await download(() => import('./modelFiles'));
  await loadModels({ ...engineModels, ...gameModels });
}

/** Loads models from a table of paths and data URLs. */
export async function loadModels(files: FileTable): Promise<void> {
  buildModels.add(files);
  const keys = new Set(Object.keys(files).map(fileKey));
  await Promise.all(
    [...keys].map(key => buildModels.load(key).catch(error => console.warn('[models] falhou', key, error))),
  );
}

export function hasModel(key: string): boolean {
  return buildModels.has(key);
}

export function createModel(key: string): ModelInstance {
  return buildModels.create(key);
}

/** The first clip of that name, whatever its letter case; `idle` also finds `Rig|Idle`. */
export function findClip(clips: readonly AnimationClip[], name: string): AnimationClip | undefined {
  const wanted = name.toLowerCase();
  return clips.find(clip => {
    const clipName = clip.name.toLowerCase();
    return clipName === wanted || clipName.endsWith(`|${wanted}`);
  });
}

/** A copy of a model that plays its clips by name, fading from one to the next. */
export class AnimatedModel {
  readonly root: Object3D;
  readonly clips: readonly AnimationClip[];
  readonly mixer: AnimationMixer;
  readonly actions = new Map<string, AnimationAction>();
  /** The name last played with success. */
  current = '';

  constructor(key: string, models = buildModels) {
    const { root, clips } = models.create(key);
    this.root = root;
    this.clips = clips;
    this.mixer = new AnimationMixer(root);
  }

  /** Switches to a clip; `*` stands for the first one. An unknown name leaves the current clip playing. */
  play(name: string, fade = 0.25): void {
    if (name === this.current) return;
    const clip = findClip(this.clips, name) ?? (name === '*' ? this.clips[0] : undefined);
    if (!clip) return;
    const action = this.actions.get(name) ?? this.mixer.clipAction(clip);
    this.actions.set(name, action);
    const previous = this.actions.get(this.current);
    action.reset().play();
    // Two names can mean one clip; fading it against itself would let the rest pose show through.
    if (previous && previous !== action) action.crossFadeFrom(previous, fade, false);
    this.current = name;
  }

  update(dt: number): void {
    this.mixer.update(dt);
  }
}

function missingModel(): Mesh {
  const size = missingModelSize;
  return new Mesh(
    new BoxGeometry(size, size, size),
    new MeshBasicMaterial({ color: missingModelColor, wireframe: true }),
  );
}

async function readAnyModel(file: ArrayBuffer): Promise<ModelInstance> {
  // Its code comes only for a build that has such a model.
  const { GLTFLoader } = await import('three/examples/jsm/loaders/GLTFLoader.js');
  const { scene, animations } = await new GLTFLoader().parseAsync(file, '');
  return { root: scene, clips: animations };
}

/** Decodes a data URL in place: hundreds of round trips through `fetch` would cost more than the reading. */
async function bytesOf(url: string): Promise<ArrayBuffer> {
  if (!url.startsWith('data:')) return fetchBytes(url);
  const base64 = url.slice(url.indexOf(',') + 1);
  // Many times faster, but new: not every player's browser has it.
  const { fromBase64 } = Uint8Array as { fromBase64?: (text: string) => Uint8Array<ArrayBuffer> };
  if (fromBase64) return fromBase64(base64).buffer;
  const text = atob(base64);
  const bytes = new Uint8Array(text.length);
  for (let i = 0; i < text.length; i++) bytes[i] = text.charCodeAt(i);
  return bytes.buffer;
}
