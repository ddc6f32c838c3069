// A page for looking at the farm's models, and the animals made of blocks, in the farm's light: one by name, turning, with its clips, or all at once.
// The address remembers what is shown: gallery.html?model=bi_cow&clip=idle, gallery.html?model=all

import {
  farmCamera as camera,
  createStage,
  farmRenderer as renderer,
  farmScene as scene,
  setShadowReach,
  sunLight,
} from '@farm/core/stage';
import { Box3, CircleGeometry, Group, Mesh, MeshStandardMaterial, type Object3D, Vector3 } from 'three';
import { AnimatedModel, loadModels, modelUrls } from '../../src/engine/base/models';
import { pageQuery } from '../../src/engine/base/query';
import { blockAnimal, blockAnimals, type Exhibit } from './galleryAnimals';

const files = import.meta.glob<string>('../pomarel/assets/models/*.glb', {
  query: '?url&inline',
  eager: true,
  import: 'default',
});
const everything = 'all';
const lawnColor = '#8ac05a';
const modelSize = 2;
const spacing = 2.6;

createStage(document.body);
renderer.shadowMap.enabled = true;
sunLight.castShadow = true;
sunLight.shadow.camera.far = 200;
sunLight.shadow.mapSize.set(2048, 2048);
sunLight.position.set(-14, 24, 10);

const shown = new Group();
const lawn = new Mesh(new CircleGeometry(60, 40).rotateX(-Math.PI / 2), new MeshStandardMaterial({ color: lawnColor }));
lawn.receiveShadow = true;
// Seen from far enough to fit all models, the field would sink into fog or be cut off at the far
// plane.
scene.fog = null;
camera.far = 500;
scene.add(shown, lawn);

const panel = document.createElement('aside');
const filter = document.createElement('input');
filter.type = 'search';
filter.placeholder = 'name';
const names = document.createElement('nav');
const clips = document.createElement('div');
const facts = document.createElement('output');
panel.append(filter, names, clips, facts);
document.body.append(panel);

/**
 * show() replaces this list whole; the animation loop moves whatever is in it.
 */
let playing: Exhibit[] = [];
let description = '';

function allNames(): string[] {
  return [...Object.keys(modelUrls), ...blockAnimals];
}

/** As the farm shows models: scaled to a wanted size, on the ground, centred. */
function place(model: Exhibit, x: number, z: number): Object3D {
  // Measured before scaling: the root is shifted in the model's own units, and the holder then
  // scales shift and model together. A model 4 high and 1 wide gets the scale 2 / 4 = 0.5.
  const bounds = new Box3().setFromObject(model.root);
  const size = bounds.getSize(new Vector3());
  const middle = bounds.getCenter(new Vector3());
  model.root.position.set(-middle.x, -bounds.min.y, -middle.z);
  const holder = new Group();
  holder.add(model.root);
  holder.scale.setScalar(modelSize / Math.max(size.x, size.y, size.z));
  holder.position.set(x, 0, z);
  return holder;
}

/** The shape of the window's part beside the panel. */
function freeAspect(): number {
  return (innerWidth - panel.offsetWidth) / innerHeight;
}

/** Beside the panel, so far away that all fits: one model seen from the front, a field of them steeply from above. */
function aim(columns: number, rows: number): void {
  // The negative offset moves the picture right by half the panel's width without scaling it. The
  // call also rebuilds the projection.
  camera.setViewOffset(innerWidth, innerHeight, -panel.offsetWidth / 2, 0, innerWidth, innerHeight);
  if (rows * columns === 1) {
    // A free part narrower than high needs more distance: at an aspect of 0.5 the camera stands
    // twice as far away.
    const away = Math.max(1, 1 / freeAspect());
    camera.position.set(0.6 * away, 3 * away, 4.6 * away);
    camera.lookAt(0, 0.8, 0);
    return;
  }
  // This is the tangent of half the field of view, so half a height divided by it gives a
  // distance.
  const halfAngle = Math.tan((camera.fov * Math.PI) / 360);
  // Counted in cells, then turned into units by `spacing`. The tighter direction decides: 12
  // columns at an aspect of 1.5 need 8 cells of height, 6 rows only 5.4, as the slanting view
  // shortens them. Four cells are added as margin.
  const away = (Math.max(columns / freeAspect(), rows * 0.9) / 2 / halfAngle + 4) * spacing;
  camera.position.set(0, away * 0.9, away * 0.5);
  camera.lookAt(0, 0, 0);
}

function show(name: string, clip = '*'): void {
  const keys = name === everything ? allNames() : [name];
  // Gives the field about the shape of the free space: 24 models at an aspect of 1.5 stand in 6
  // columns and 4 rows. The minimum keeps a single model in one column, by which aim() knows it.
  const columns = Math.min(keys.length, Math.ceil(Math.sqrt(keys.length * freeAspect())));
  const rows = Math.ceil(keys.length / columns);
  playing = keys.map(key => (blockAnimals.includes(key) ? blockAnimal(key) : new AnimatedModel(key)));
  shown.clear();
  // Undoes the turn of a single model, or the next field would stand askew.
  shown.rotation.y = 0;
  playing.forEach((model, i) => {
    // Centres the grid on the origin: 6 columns run from -6.5 to 6.5.
    const x = ((i % columns) - (columns - 1) / 2) * spacing;
    const z = (Math.floor(i / columns) - (rows - 1) / 2) * spacing;
    shown.add(place(model, x, z));
    model.play(clip);
  });
  aim(columns, rows);
  setShadowReach(Math.max(4, columns * spacing * 0.6));
  // Base64 holds 3 bytes in 4 characters, and the two divisions leave one decimal: 40,960
  // characters give 30 KB. Names outside `modelUrls` get no size.
  description = name in modelUrls ? `${Math.round(((modelUrls[name]?.length ?? 0) * 3) / 4 / 102.4) / 10} KB` : '';
  // Replaces the address without loading the page again or adding a step to the history.
  history.replaceState(null, '', `?model=${name}${clip === '*' ? '' : `&clip=${clip}`}`);
  listClips(name, clip);
  for (const button of names.children) button.classList.toggle('current', button.textContent === name);
}

function listClips(name: string, current: string): void {
  const [first] = playing;
  const found = name === everything ? [] : (first?.clips ?? []);
  clips.replaceChildren(
    ...found.map((clip, i) => {
      const button = document.createElement('button');
      button.textContent = clip.name;
      button.classList.toggle('current', clip.name === current || (current === '*' && i === 0));
      button.onclick = () => show(name, clip.name);
      return button;
    }),
  );
}

function listNames(): void {
  // Upper and lower case count alike, and the button for all stays whatever is typed.
  const found = allNames().filter(key => key.toLowerCase().includes(filter.value.toLowerCase()));
  names.replaceChildren(
    ...[everything, ...found].map(key => {
      const button = document.createElement('button');
      button.textContent = key;
      button.onclick = () => show(key);
      return button;
    }),
  );
}

// show() builds models by name, so they must be loaded first; listNames() comes before it so that
// there are buttons to mark as current.
await loadModels(files);
filter.oninput = listNames;
listNames();
// A missing clip comes as null, which must become undefined for the default `*` to apply.
show(pageQuery().get('model') ?? everything, pageQuery().get('clip') ?? undefined);

let before = performance.now();
let frames = 0;
let work = 0;
let counted = before;
renderer.setAnimationLoop(now => {
  const started = performance.now();
  // After a pause, such as a hidden tab, the clips go on by 0.05 seconds at most instead of
  // leaping.
  const dt = Math.min(0.05, (now - before) / 1000);
  before = now;
  if (playing.length === 1) shown.rotation.y += dt * 0.7;
  for (const model of playing) model.update(dt);
  renderer.render(scene, camera);
  frames++;
  // Counts the time spent in this callback, not what the graphics card still does afterwards.
  work += performance.now() - started;
  // The facts are averages over at least a second, so a new description may show up that much
  // later.
  if (now - counted < 1000) return;
  const { calls, triangles } = renderer.info.render;
  const rate = Math.round((frames * 1000) / (now - counted));
  facts.textContent = [
    `${rate} frames a second`,
    `${(work / frames).toFixed(1)} ms of the program's time each`,
    `${calls} calls, ${triangles} triangles`,
    description,
  ].join('\n');
  [frames, work, counted] = [0, 0, now];
});
