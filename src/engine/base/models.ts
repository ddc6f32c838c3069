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
import { GLTFLoader } from 'three/examples/jsm/loaders/GLTFLoader.js';
import { clone as cloneSkinned } from 'three/examples/jsm/utils/SkeletonUtils.js';
import { emptyTable, fileKey } from './assetTable';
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
let download: Promise<void> | undefined;

/** Every model's data URL by key, loaded or not. Filled by `fetchModels`. */
export const modelUrls: Readonly<Record<string, string>> = urls;

/** Starts the download of the models' chunk, once. Never fails: without the chunk there are no models. */
export function fetchModels(): Promise<void> {
  download ??= import('./modelFiles').then(
    ({ engineModels, gameModels }) => {
      for (const files of [engineModels, gameModels]) {
        for (const [path, url] of Object.entries(files)) urls[fileKey(path)] = url;
      }
    },
    error => console.warn('[models] falhou o arquivo dos modelos', error),
  );
  return download;
}

/** Loads every model; done when each has loaded or failed. */
export async function preloadModels(): Promise<void> {
  await fetchModels();
  const loader = new GLTFLoader();
  await Promise.all(
    Object.entries(urls).map(async ([key, url]) => {
      try {
        const { scene, animations } = await loader.parseAsync(bytesOf(url), '');
        markTreeShared(scene);
        loadedModels.set(key, { root: scene, clips: animations });
      } catch (error) {
        console.warn('[models] falhou', key, error);
      }
    }),
  );
}

export function hasModel(key: string): boolean {
  return loadedModels.has(key);
}

/** A fresh copy of the model that can be animated on its own, or a wireframe cube when it did not load. */
export function createModel(key: string): ModelInstance {
  const model = loadedModels.get(key);
  if (!model) return { root: missingModel(), clips: [] };
  const root = cloneSkinned(model.root);
  root.traverse(object => {
    if (!(object instanceof Mesh)) return;
    object.castShadow = true;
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

/** Decodes a data URL in place: hundreds of round trips through `fetch` would cost more than the parsing. */
function bytesOf(url: string): ArrayBuffer {
  const text = atob(url.slice(url.indexOf(',') + 1));
  const bytes = new Uint8Array(text.length);
  for (let i = 0; i < text.length; i++) bytes[i] = text.charCodeAt(i);
  return bytes.buffer;
}
