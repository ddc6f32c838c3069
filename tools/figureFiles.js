// Build step: an FBX file that is asked for with `?glb` comes as a GLB within the code. People keep the files that their
// tools write, and players don't wait while their phone reads them.
import { readFile } from 'node:fs/promises';
import { Mesh, MeshStandardMaterial, Triangle, Vector3 } from 'three';
import { GLTFExporter } from 'three/examples/jsm/exporters/GLTFExporter.js';
import { FBXLoader } from 'three/examples/jsm/loaders/FBXLoader.js';
import { mergeVertices } from 'three/examples/jsm/utils/BufferGeometryUtils.js';

const ending = '.fbx?glb';

/** @returns {import('vite').Plugin} */
export function figureFiles() {
  return {
    name: 'figure-files',
    enforce: 'pre',
    async load(id) {
      if (!id.endsWith(ending)) return;
      const file = id.slice(0, id.indexOf('?'));
      this.addWatchFile(file);
      try {
        const glb = Buffer.from(await convertFigure(await readFile(file)));
        return `export default 'data:model/gltf-binary;base64,${glb.toString('base64')}'`;
      } catch (error) {
        // The game has something to show in its place.
        this.warn(`${file} can't be read: ${error}`);
        return "export default ''";
      }
    },
  };
}

/**
 * @param {Uint8Array} fbx
 * @returns {Promise<ArrayBuffer>}
 */
export async function convertFigure(fbx) {
  const figure = new FBXLoader().parse(new Uint8Array(fbx).buffer, '');
  figure.traverse(part => {
    // Notes of the loader, which only make the file longer.
    part.userData = {};
    if (!(part instanceof Mesh)) return;
    // The game dresses it.
    part.material = new MeshStandardMaterial();
    if (isFlat(part.geometry)) part.geometry.deleteAttribute('normal');
    part.geometry = mergeVertices(part.geometry);
  });
  // The exporter asks for a part of browsers that Node lacks.
  globalThis.FileReader ??= /** @type {typeof FileReader} */ (/** @type {unknown} */ (BlobReader));
  const { animations } = figure;
  const glb = await new GLTFExporter().parseAsync(figure, { binary: true, animations });
  if (!(glb instanceof ArrayBuffer)) throw new Error('no GLB');
  return glb;
}

/**
 * Whether the light falls on whole faces. Then they need no normals, and share their corners.
 * @param {import('three').BufferGeometry} geometry every three corners are a face
 */
function isFlat({ attributes: { position, normal } }) {
  if (!position || !normal) return false;
  const face = new Triangle();
  const upright = new Vector3();
  const corner = new Vector3();
  for (let i = 0; i < position.count; i++) {
    if (i % 3 === 0) face.setFromAttributeAndIndices(position, i, i + 1, i + 2).getNormal(upright);
    if (corner.fromBufferAttribute(normal, i).dot(upright) < 0.99 && upright.length() > 0) return false;
  }
  return true;
}

class BlobReader {
  /** @type {ArrayBuffer | null} */
  result = null;
  onloadend = () => {};

  /** @param {Blob} blob */
  async readAsArrayBuffer(blob) {
    this.result = await blob.arrayBuffer();
    this.onloadend();
  }
}
