// What lives on the GPU for the whole run is marked here; everything else below a level's root is freed with it.
import { type Material, type Object3D, Texture } from 'three';

const shared = new WeakSet<object>();

/** Marks a texture, geometry or material that lives for the run, so that emptying a level leaves it alone. */
export function markShared<T extends object>(resource: T): T {
  shared.add(resource);
  return resource;
}

export function isShared(resource: object): boolean {
  return shared.has(resource);
}

/** Marks all that the objects below a root draw with. */
export function markTreeShared(root: Object3D): void {
  root.traverse(object => {
    const { geometry, materials } = drawnWith(object);
    if (geometry) markShared(geometry);
    for (const material of materials) {
      markShared(material);
      for (const texture of texturesOf(material)) markShared(texture);
    }
  });
}

/**
 * Takes all children out of a group and frees what they hold on the GPU, except what is shared. With a set for them, the
 * materials are not freed but put there: their shaders stay for as long as the caller keeps them.
 */
export function releaseTree(root: Object3D, laterMaterials?: Set<Material>): void {
  const spent = new Set<Disposable>();
  const spend = (resource: Disposable): void => {
    if (!shared.has(resource)) spent.add(resource);
  };
  for (const child of root.children) {
    child.traverse(object => {
      const { geometry, materials, skeleton } = drawnWith(object);
      if (geometry) spend(geometry);
      if (skeleton) spend(skeleton);
      for (const material of materials) {
        if (shared.has(material)) continue;
        if (laterMaterials) laterMaterials.add(material);
        else spend(material);
        for (const texture of texturesOf(material)) spend(texture);
      }
      // Instanced meshes and lights have buffers and shadow maps of their own.
      if (isDisposable(object)) spend(object);
    });
  }
  root.clear();
  for (const resource of spent) resource.dispose();
}

/** Frees what the objects of a tree hold on the GPU, shared or not. They can be drawn again. */
export function freeTree(root: Object3D): void {
  root.traverse(object => {
    const { geometry, materials, skeleton } = drawnWith(object);
    geometry?.dispose();
    skeleton?.dispose();
    for (const material of materials) {
      for (const texture of texturesOf(material)) texture.dispose();
      material.dispose();
    }
  });
}

interface Disposable {
  dispose(): void;
}

interface DrawnWith {
  geometry?: Disposable;
  materials: readonly Material[];
  skeleton?: Disposable;
}

function isDisposable(value: object): value is Disposable {
  return 'dispose' in value && typeof value.dispose === 'function';
}

function drawnWith(object: Object3D): DrawnWith {
  const parts = object as { geometry?: Disposable; material?: Material | Material[]; skeleton?: Disposable };
  const { geometry, material = [], skeleton } = parts;
  return { geometry, materials: Array.isArray(material) ? material : [material], skeleton };
}

function texturesOf(material: Material): Texture[] {
  const { uniforms = {} } = material as { uniforms?: Record<string, { value: unknown }> };
  const values: unknown[] = [...Object.values(material), ...Object.values(uniforms).map(uniform => uniform.value)];
  return values.filter(value => value instanceof Texture);
}
