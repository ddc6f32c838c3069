/*
 * Renders figures with a real WebGL renderer and reads its counters, to hold a figure to its
 * number of draw calls and to what it must give back when it is disposed of.
 */
import { AmbientLight, DirectionalLight, MeshBasicMaterial, PerspectiveCamera, Scene, WebGLRenderer } from 'three';
import { expect, test } from 'vitest';
import { BlockChar } from './blockChar';

test('a figure is one draw call, and leaves nothing of its own on the GPU', () => {
  const renderer = new WebGLRenderer();
  const scene = new Scene();
  const camera = new PerspectiveCamera(40, 1);
  camera.position.set(0, 1, 9);
  const sun = new DirectionalLight();
  scene.add(sun, new AmbientLight());
  const outline = new MeshBasicMaterial();
  const drawn = () => {
    renderer.render(scene, camera);
    return { calls: renderer.info.render.calls, ...renderer.info.memory };
  };
  const enter = (sheet: string, x: number) => {
    const figure = new BlockChar(sheet);
    figure.root.position.x = x;
    scene.add(figure.root);
    return figure;
  };

  // What all figures of a sheet share stays for the next ones.
  const first = enter('rato', 0);
  first.setBand('#ff7a3a');
  first.cover(outline, 1.08);
  // Skin, band, and a cover for each of the two.
  expect(drawn().calls).toBe(4);
  first.dispose();
  const empty = drawn();
  expect(empty.calls).toBe(0);

  const crowd = Array.from({ length: 10 }, (_, i) => enter('rato', (i - 4.5) / 3));
  expect(drawn()).toMatchObject({ calls: 10, geometries: empty.geometries });
  for (const figure of crowd) {
    figure.setBand('#3a8aff');
    figure.cover(outline, 1.08);
  }
  expect(drawn().calls).toBe(40);
  for (const figure of crowd) figure.setBand('');
  // The cover of a band is a child of the band's mesh, so hiding the band drops both: 2 calls
  // remain for each of 10 figures.
  expect(drawn().calls).toBe(20);
  for (const figure of crowd) figure.dispose();
  // The texture count must match too, so the bone textures of all skeletons, covers included, have
  // to be freed.
  expect(drawn()).toEqual(empty);
  renderer.dispose();
});
