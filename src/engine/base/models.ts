// The build's 3D models by key: loaded once at start-up, then copied, and animated by clip name.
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
import { fileKey } from './assetTable';
import { isPlainModel, readPlainModel } from './modelReader';
import { emptyTable } from './records';
import { shadowMaterial } from './shadows';
import { markTreeShared } from './shared';

/** A copy of a model: its own node tree, and the clips that all copies share. */
export interface ModelInstance {
  root: Object3D;
  clips: readonly AnimationClip[];
}

const missingModelSize = 0.6;
const missingModelColor = '#ff3cac';

const urls = emptyTable<string>();
const loadedModels = new Map<string, ModelInstance>();
/** Files that are read when somebody first asks for their model: a farm shows only some of its hundreds at once. */
const unreadModels = new Map<string, ArrayBuffer>();

/** Every model's data URL by key, loaded or not. Filled by `preloadModels`. */
export const modelUrls: Readonly<Record<string, string>> = urls;

/** Loads every model of the build; done when each has loaded or failed. */
export async function preloadModels(): Promise<void> {
  try {
    const { engineModels, gameModels } = await import('./modelFiles');
    await loadModels({ ...engineModels, ...gameModels });
  } catch (error) {
    console.warn('[models] falhou o arquivo dos modelos', error);
  }
}

/** Loads models from a table of paths and data URLs. */
export async function loadModels(files: Readonly<Record<string, string>>): Promise<void> {
  // Of two files with one name the later counts.
  const byKey = new Map(Object.entries(files).map(([path, url]) => [fileKey(path), url]));
  await Promise.all(
    [...byKey].map(async ([key, url]) => {
      urls[key] = url;
      try {
        const file = bytesOf(url);
        if (isPlainModel(file)) unreadModels.set(key, file);
        else keep(key, await readAnyModel(file));
      } catch (error) {
        console.warn('[models] falhou', key, error);
      }
    }),
  );
}

function keep(key: string, model: ModelInstance): void {
  markTreeShared(model.root);
  loadedModels.set(key, model);
}

function loadedModel(key: string): ModelInstance | undefined {
  const file = unreadModels.get(key);
  if (file) {
    unreadModels.delete(key);
    try {
      keep(key, readPlainModel(file));
    } catch (error) {
      console.warn('[models] falhou', key, error);
    }
  }
  return loadedModels.get(key);
}

export function hasModel(key: string): boolean {
  return loadedModel(key) !== undefined;
}

/** A fresh copy of the model that can be animated on its own, or a wireframe cube when it did not load. */
export function createModel(key: string): ModelInstance {
  const model = loadedModel(key);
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

  constructor(key: string) {
    const { root, clips } = createModel(key);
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
function bytesOf(url: string): ArrayBuffer {
  const base64 = url.slice(url.indexOf(',') + 1);
  // Many times faster, but new: not every player's browser has it.
  const { fromBase64 } = Uint8Array as { fromBase64?: (text: string) => Uint8Array<ArrayBuffer> };
  if (fromBase64) return fromBase64(base64).buffer;
  const text = atob(base64);
  const bytes = new Uint8Array(text.length);
  for (let i = 0; i < text.length; i++) bytes[i] = text.charCodeAt(i);
  return bytes.buffer;
}
