// The machines that are coloured by a common picture: tractor, combine, pick-up, cistern and greenhouse.
import { Group, Mesh, MeshStandardMaterial, SRGBColorSpace, TextureLoader } from 'three';
import { download } from '../../../base/download';
import { createModel } from '../../../base/models';
import { markShared } from '../../../base/shared';
import { modelInstance, packKey, unitModelOf } from './packs';

const pictures = import.meta.glob<string>('@game/assets/tex/tf_atlas.jpg', {
  query: '?url',
  eager: true,
  import: 'default',
});

const pack = 'tf';
const dressed = new Map<string, Group>();

let material: MeshStandardMaterial | null = null;

/** Loads the common picture; without it the machines keep their own plain colours. */
export async function loadAtlas(): Promise<void> {
  const [url] = Object.values(pictures);
  if (!url) return;
  try {
    const texture = await download(() => new TextureLoader().loadAsync(url));
    texture.colorSpace = SRGBColorSpace;
    texture.flipY = false;
    material = new MeshStandardMaterial({ map: markShared(texture), roughness: 0.9, flatShading: true });
  } catch (error) {
    console.warn('atlas toon', error);
  }
}

/** A machine, turned a quarter so that it looks along its street. */
export function makeAtlasModel(name: string, size: number): Group {
  const key = packKey(pack, name);
  const machine = key && material ? dressedModel(key, material).clone() : modelInstance(pack, name);
  machine.scale.setScalar(size);
  machine.rotation.y = Math.PI / 2;
  return new Group().add(machine);
}

function dressedModel(key: string, atlas: MeshStandardMaterial): Group {
  const known = dressed.get(key);
  if (known) return known;
  const { root } = createModel(key);
  root.traverse(part => {
    if (part instanceof Mesh) part.material = atlas;
  });
  const model = unitModelOf(root);
  dressed.set(key, model);
  return model;
}
