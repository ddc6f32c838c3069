// The farmer's files: a rig, two clips for it, and the clothes to wear.
import {
  type AnimationClip,
  Box3,
  MeshStandardMaterial,
  type Object3D,
  SkinnedMesh,
  SRGBColorSpace,
  type Texture,
  TextureLoader,
  Vector3,
} from 'three';
import { type FileTable, fileKey } from '../../../base/assetTable';
import { download } from '../../../base/download';
import { ModelSet } from '../../../base/models';
import { markShared, markTreeShared } from '../../../base/shared';
import { reachOf } from '../models/artModels';

/** The farmer's clothes, those of villagers without a model of their own, and two for what comes out of graves. */
export type SkinKey = 'farmer' | 'a' | 'b' | 'c' | 'zA' | 'zC';

export interface CharacterFiles {
  readonly rig: Object3D;
  readonly idle: AnimationClip;
  readonly run: AnimationClip;
  clothesFor(skin: SkinKey): MeshStandardMaterial;
}

/** How high a grown-up stands. */
export const grownUp = 1.5;

/** FBX files that the build has made quick to read. */
const figures: FileTable = import.meta.glob('@game/assets/chars/*.fbx', {
  query: '?glb',
  eager: true,
  import: 'default',
});
const pictures: FileTable = import.meta.glob('@game/assets/chars/*.png', {
  query: '?url',
  eager: true,
  import: 'default',
});

/** Null where all are built from blocks. */
export let characterFiles: CharacterFiles | null = null;

/** Loads what a game has of them. One failure, and everybody is built from blocks. */
export async function loadCharacterModels(): Promise<void> {
  if (Object.keys(figures).length === 0) return;
  try {
    const models = new ModelSet();
    models.add(figures);
    const [map] = await Promise.all([
      loadPicture('farmer'),
      ...['characterMedium', 'idle', 'run'].map(key => loadFigure(models, key)),
    ]);
    const { root: rig } = models.create('characterMedium');
    const flatShading = measure(rig);
    const own = markShared(new MeshStandardMaterial({ map, flatShading, roughness: 0.9 }));
    const clothes = new Map<SkinKey, MeshStandardMaterial>([['farmer', own]]);
    characterFiles = {
      rig,
      idle: clipOf(models, 'idle'),
      run: clipOf(models, 'run'),
      clothesFor(skin) {
        const known = clothes.get(skin);
        if (known) return known;
        const made = markShared(own.clone());
        clothes.set(skin, made);
        putOn(made, skin);
        return made;
      },
    };
  } catch (error) {
    console.warn('personagens FBX falharam, usando blocos', error);
  }
}

async function loadFigure(models: ModelSet, key: string): Promise<void> {
  if (!models.urls[key]) throw new Error(`missing: ${key}.fbx`);
  await models.load(key);
}

function clipOf(models: ModelSet, key: string): AnimationClip {
  const { clips } = models.create(key);
  const clip = clips.find(({ name }) => !/targeting/i.test(name)) ?? clips[0];
  if (!clip) throw new Error(`no clip: ${key}.fbx`);
  return clip;
}

/** Brings the rig to its height. Gives whether its faces are flat. */
function measure(rig: Object3D): boolean {
  const bounds = new Box3().setFromObject(rig);
  const { y } = bounds.getSize(new Vector3());
  let isFlat = false;
  rig.traverse(part => {
    if (!(part instanceof SkinnedMesh)) return;
    part.frustumCulled = true;
    part.boundingSphere = reachOf(bounds, part);
    isFlat ||= part.material.flatShading;
  });
  rig.scale.multiplyScalar(grownUp / y);
  markTreeShared(rig);
  return isFlat;
}

/** Until they are here, and where they can't be had, the farmer's own are worn. */
function putOn(clothes: MeshStandardMaterial, skin: SkinKey): void {
  loadPicture(skin).then(
    map => {
      clothes.map = map;
    },
    (error: unknown) => console.warn('[farm] no clothes:', skin, error),
  );
}

function loadPicture(skin: SkinKey): Promise<Texture> {
  const url = Object.entries(pictures).find(([path]) => fileKey(path) === skin)?.[1];
  if (!url) return Promise.reject(new Error(`missing: ${skin}.png`));
  return download(async () => {
    const map = await new TextureLoader().loadAsync(url);
    map.colorSpace = SRGBColorSpace;
    return markShared(map);
  });
}
