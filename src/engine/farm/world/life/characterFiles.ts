// The farmer's files: a rig, two clips for it, and the clothes to wear.
import {
  type AnimationClip,
  Box3,
  type Group,
  MeshStandardMaterial,
  SRGBColorSpace,
  TextureLoader,
  Vector3,
} from 'three';
import { FBXLoader } from 'three/examples/jsm/loaders/FBXLoader.js';
import { download } from '../../../base/download';
import { markShared, markTreeShared } from '../../../base/shared';

/** The farmer's clothes, those of villagers without a model of their own, and two for what comes out of graves. */
const skins = ['farmer', 'a', 'b', 'c', 'zA', 'zC'] as const;
export type SkinKey = (typeof skins)[number];

export interface CharacterFiles {
  readonly rig: Group;
  readonly idle: AnimationClip;
  readonly run: AnimationClip;
  readonly clothes: ReadonlyMap<SkinKey, MeshStandardMaterial>;
}

/** How high a grown-up stands. */
export const grownUp = 1.5;

const urls = import.meta.glob<string>('@game/assets/chars/*', { query: '?url', eager: true, import: 'default' });

/** Null where all are built from blocks. */
export let characterFiles: CharacterFiles | null = null;

/** Loads what a game has of them. One failure, and everybody is built from blocks. */
export async function loadCharacterModels(): Promise<void> {
  if (Object.keys(urls).length === 0) return;
  try {
    const [rig, idle, run, clothes] = await Promise.all([
      loadFbx('characterMedium.fbx'),
      loadClip('idle.fbx'),
      loadClip('run.fbx'),
      Promise.all(skins.map(async skin => [skin, await loadClothes(skin)] as const)),
    ]);
    const { y } = new Box3().setFromObject(rig).getSize(new Vector3());
    rig.scale.multiplyScalar(grownUp / y);
    markTreeShared(rig);
    characterFiles = { rig, idle, run, clothes: new Map(clothes) };
  } catch (error) {
    console.warn('personagens FBX falharam, usando blocos', error);
  }
}

function urlOf(file: string): string {
  const url = Object.entries(urls).find(([path]) => path.endsWith(`/${file}`))?.[1];
  if (!url) throw new Error(`missing: ${file}`);
  return url;
}

function loadFbx(file: string): Promise<Group> {
  return download(() => new FBXLoader().loadAsync(urlOf(file)));
}

async function loadClip(file: string): Promise<AnimationClip> {
  const { animations } = await loadFbx(file);
  const clip = animations.find(({ name }) => !/targeting/i.test(name)) ?? animations[0];
  if (!clip) throw new Error(`no clip: ${file}`);
  return clip;
}

async function loadClothes(skin: SkinKey): Promise<MeshStandardMaterial> {
  const map = await download(() => new TextureLoader().loadAsync(urlOf(`${skin}.png`)));
  map.colorSpace = SRGBColorSpace;
  return markShared(new MeshStandardMaterial({ map: markShared(map), roughness: 0.9 }));
}
