/*
 * Draws four small levels from above and below, then the sky backdrop, then a row of voxel
 * figures, and saves each view as a picture while logging how long the building took. One
 * renderer, scene and camera serve the whole run, so the levels and the sky are taken out again
 * before the next subject is drawn. The result is pictures and log lines to be looked at, not
 * expectations.
 */
import { AmbientLight, BasicShadowMap, Color, DirectionalLight, HemisphereLight, OrthographicCamera, PerspectiveCamera, Group, Scene, Vector3, WebGLRenderer } from 'three';
import { beforeAll, test } from 'vitest';
import { commands } from 'vitest/browser';
import { hasArt, preloadArt } from '../base/art';
import { BlockWorld } from '../level/blockWorld';
import { Decor } from './decor';
import { ChunkedGround } from './chunks';
import { SkyBackdrop } from './skyBackdrop';
import { voxelFromArt } from './voxels';
import { WorldRenderer } from './worldRenderer';

beforeAll(preloadArt);

function stage() {
  // Keeping the drawing buffer lets `shoot` read the canvas after the render has ended; otherwise
  // the picture could come out empty.
  const renderer = new WebGLRenderer({ antialias: false, preserveDrawingBuffer: true });
  renderer.setSize(1280, 720);
  renderer.shadowMap.enabled = true;
  renderer.shadowMap.type = BasicShadowMap;
  const scene = new Scene();
  scene.background = new Color('#9fd0f0');
  const sun = new DirectionalLight('#fff1d6', 2.6);
  sun.position.set(20, 40, 25);
  sun.castShadow = true;
  Object.assign(sun.shadow.camera, { left: -30, right: 30, top: 30, bottom: -30, far: 120 });
  sun.shadow.mapSize.set(2048, 2048);
  // The sun's target has to be in the scene too: it is moved later, and only objects in the scene
  // get their world matrix updated by a render.
  scene.add(sun, sun.target, new HemisphereLight('#e4f4ff', '#a89478', 1.6), new AmbientLight('#b8c8e8', 0.55));
  return { renderer, scene, sun };
}
/**
 * Saves what was rendered last. The part after the comma of the data URL is base64, so the file
 * holds text that must be decoded to give a PNG.
 */
async function shoot(renderer: WebGLRenderer, name: string) {
  await commands.writeFile(`/tmp/dressing-${name}.txt`, renderer.domElement.toDataURL('image/png').split(',')[1] ?? '');
}
const def = (biome: string, n: number) => ({ id: 't', name: 't', biome, start: { pos: [0, 1, 0], view: 0 }, requiredCrystals: [], entities: [], blocks: [{ type: 'grass', from: [0, 0, 0], to: [n, 1, n] }, { type: 'stone', from: [2, -1, 2], to: [5, -1, 5] }, { type: 'air', from: [8, 0, 0], to: [9, 1, 4] }] }) as never;

test('look', async () => {
  const { renderer, scene, sun } = stage();
  const camera = new OrthographicCamera(-16, 16, 9, -9, 0.1, 900);
  // The grass level is built both with and without streaming, so that the two can be compared.
  for (const [name, biome, stream] of [['grass', 'grass', false], ['stream', 'grass', true], ['ash', 'ash', false], ['snow', 'snow', true]] as const) {
    const world = new BlockWorld(def(biome, 14));
    const t = performance.now();
    const level = new WorldRenderer(world, b => b.x > 12, { stream });
    // Streams until nothing is left to do, so the logged time covers the whole level.
    if (stream) { level.prewarmDecor(); while (level.stream(0, 0, 100, 100)); }
    console.log(name, 'build', performance.now() - t);
    scene.add(level.root);
    camera.position.set(30, 22, 40);
    camera.lookAt(7, 0, 7);
    sun.target.position.set(7, 0, 7);
    renderer.render(scene, camera);
    console.log(name, 'calls', renderer.info.render.calls, 'tri', renderer.info.render.triangles);
    await shoot(renderer, name);
    // From below the ground, to show the undersides.
    camera.position.set(30, -12, 40);
    camera.lookAt(7, 0, 7);
    renderer.render(scene, camera);
    await shoot(renderer, `${name}-below`);
    scene.remove(level.root);
  }
  const sky = new SkyBackdrop(new Vector3(), 10);
  // The sky hangs on the camera, and a camera's children are drawn only when the camera itself is
  // in the scene.
  scene.add(sky.world, camera);
  camera.add(sky.sky);
  // The view is 80 by 45 units, the same size that `sky.update` is given below.
  camera.left = -40; camera.right = 40; camera.top = 22.5; camera.bottom = -22.5; camera.updateProjectionMatrix();
  camera.position.set(0, 10, 100); camera.lookAt(0, 0, 0);
  let t = performance.now();
  sky.update(new Vector3(), 80, 45);
  console.log('sky layers', performance.now() - t);
  renderer.render(scene, camera);
  console.log('sky tri', renderer.info.render.triangles);
  await shoot(renderer, 'sky');
  scene.remove(sky.world); camera.remove(sky.sky);
  const row = new Group();
  t = performance.now();
  // Missing art is filtered out before the index is used, so the row has no gaps: places run from
  // x = -9 in steps of 3.2.
  ['enemy_brute_0', 'enemy_slime_3', 'enemy_ghost_0', 'icon_player', 'crystal_red', 'portal_frame', 'deco_tree_1'].filter(hasArt).forEach((key, i) => {
    const m = voxelFromArt(key, key === 'crystal_red' ? { maxDepth: 4, tint: '#ffaaff' } : {});
    m.position.x = i * 3.2 - 9; m.rotation.y = 0.5; row.add(m);
  });
  console.log('reliefs', performance.now() - t);
  t = performance.now();
  for (let i = 0; i < 15; i++) if (hasArt(`enemy_brute_${i}`)) voxelFromArt(`enemy_brute_${i}`);
  console.log('15 brutes', performance.now() - t);
  // The same keys once more, to show what a repeated request costs.
  t = performance.now();
  for (let i = 0; i < 15; i++) if (hasArt(`enemy_brute_${i}`)) voxelFromArt(`enemy_brute_${i}`);
  console.log('15 brutes again', performance.now() - t);
  scene.add(row);
  camera.left = -14; camera.right = 14; camera.top = 7.9; camera.bottom = -7.9; camera.updateProjectionMatrix();
  camera.position.set(0, 8, 40); camera.lookAt(0, 1, 0);
  renderer.render(scene, camera);
  await shoot(renderer, 'reliefs');
});
void PerspectiveCamera; void Decor; void ChunkedGround;
