/*
 * Checks in a browser page how the player is drawn, from the picture chosen for a pose to the
 * pixels and the GPU memory. Plain red pictures and a box model take the place of the real art,
 * and they are loaded once before the tests run. Tests of `HeroineSprite` compare the texture on
 * its mesh with the known keys, while those of `AvatarView` measure boxes, read back a pixel or
 * count what the renderer holds.
 */
import {
  Box3,
  BoxGeometry,
  Mesh,
  MeshBasicMaterial,
  type Object3D,
  OrthographicCamera,
  Scene,
  WebGLRenderer,
  WebGLRenderTarget,
} from 'three';
import { GLTFExporter } from 'three/examples/jsm/exporters/GLTFExporter.js';
import { beforeAll, expect, test, vi } from 'vitest';
import { artTexture, preloadArt } from '../base/art';
import { loadModels } from '../base/models';
import { preloadSheets, sheetUrls } from '../base/sheets';
import { type AvatarState, AvatarView } from './avatarView';
import { HeroineSprite } from './heroineSprite';

const pictures = ['idle', 'w1', 'w2', 'w3', 'w4', 'w5', 'w6', 'j1', 'j2', 'j3', 'wall'].map(
  frame => `tiri_basic_${frame}`,
);
const toolPictures = ['tiri_broom_basic_idle', 'tiri_broom_basic_a1', 'tiri_broom_basic_a2', 'tiri_broom_red_idle'];
/**
 * These are the only pictures there are. Red has just an idle one with and without the broom, and
 * the tool `water` has none, which the test of missing pictures relies on.
 */
const keys = ['icon_player', 'tiri_red_idle', ...pictures, ...toolPictures];

// Vitest lifts this call above the imports, but the factory reads `keys`, so it must not run
// before that constant is set.
vi.mock('../base/artFiles', () => ({
  engineArt: Object.fromEntries(keys.map(key => [`/assets/pixel/heroi/${key}.png`, picture(32, 40)])),
  gameArt: {},
}));

const standing: AvatarState = {
  pose: 'idle',
  facing: 1,
  speed: 0,
  vy: 0,
  invuln: 0,
  camYaw: 0,
  heading: 0,
  moving: false,
  casting: false,
};

/** Made and moved before there was any picture. */
const early = new HeroineSprite(0.45);
early.update(0.1, standing);

beforeAll(async () => {
  // The addresses must be set before `preloadSheets` runs. `brisoldeFrame` asks for frames 0 to 6,
  // hence seven times the width.
  sheetUrls.brisolde = sheetUrls.rat = picture(7 * 28, 40);
  await Promise.all([preloadArt(), preloadSheets(), loadModels({ 'fish.glb': await boxModel() })]);
});

// Each case is a single update of 0.1 seconds on a new sprite. The two jumps show that the picture
// changes somewhere between an upward speed of 3 and 5.
test.each<[Partial<AvatarState>, string]>([
  [{}, 'tiri_basic_idle'],
  [{ pose: 'run', speed: 5 }, 'tiri_basic_w2'],
  [{ pose: 'jump', vy: 5 }, 'tiri_basic_j1'],
  [{ pose: 'jump', vy: 3 }, 'tiri_basic_j2'],
  [{ pose: 'fall', vy: -5 }, 'tiri_basic_j3'],
  [{ pose: 'hurt' }, 'tiri_basic_j2'],
  [{ pose: 'wall' }, 'tiri_basic_wall'],
])('the heroine in %j shows %s', (state, key) => {
  const heroine = new HeroineSprite(0.45);
  heroine.update(0.1, { ...standing, ...state });
  expect(shownKey(heroine)).toBe(key);
});

test('a picture that is missing is replaced by the nearest one', () => {
  const heroine = new HeroineSprite(0.45);
  const shown = (state: Partial<AvatarState> = {}) => {
    heroine.update(0.06, { ...standing, ...state });
    return shownKey(heroine);
  };
  heroine.setColor('red');
  // There is no red picture for the wall, so the pose is kept and the colour given up.
  expect([shown(), shown({ pose: 'wall' })]).toEqual(['tiri_red_idle', 'tiri_basic_wall']);
  heroine.setTool('broom');
  expect([shown(), shown({ pose: 'wall' })]).toEqual(['tiri_broom_red_idle', 'tiri_basic_wall']);
  heroine.attack();
  // Five updates of 0.06 seconds: the first blow picture shows at 0.06, the second from 0.12 to
  // 0.24, and at 0.3 the blow is over. The blow exists only in the basic colour, so red returns
  // with the idle picture.
  const blow = [shown(), shown(), shown(), shown(), shown()];
  const [first, second] = ['tiri_broom_basic_a1', 'tiri_broom_basic_a2'];
  expect(blow).toEqual([first, second, second, second, 'tiri_broom_red_idle']);
  heroine.setTool('water');
  heroine.attack();
  expect(shown()).toBe('tiri_red_idle');

  expect(early.mesh.visible).toBe(false);
  // Choosing a colour, even none, makes the sprite look for its picture again, now that the art is
  // loaded.
  early.setColor();
  expect([early.mesh.visible, shownKey(early)]).toEqual([true, 'tiri_basic_idle']);
});

test('she looks away from the wall she slides down, blinks while nothing can hurt her, and is gone when dead', () => {
  const heroine = new HeroineSprite(0.45);
  heroine.update(0.1, { ...standing, pose: 'wall' });
  // The minus mirrors her although `facing` is 1, and 1.25 is the height of the picture over its
  // width, 40 / 32.
  expect(heroine.mesh.scale.toArray()).toEqual([-1, 1.25, 1]);
  const blinks = [1.3, 1.24, 1.16, 0].map(invuln => {
    heroine.update(0.01, { ...standing, invuln });
    return heroine.mesh.visible;
  });
  expect(blinks).toEqual([false, true, false, true]);
  // Blinking hides the mesh, death the whole root, so the two are checked apart.
  heroine.dead = true;
  heroine.update(0.1, standing);
  expect(heroine.root.visible).toBe(false);
  heroine.reset();
  expect(heroine.root.visible).toBe(true);
});

/**
 * The missing keys and the unknown model have to fall back to the picture in relief.
 */
const looks = [
  ['tiri', 'icon_player'],
  ['sprite', 'icon_player'],
  ['sprite', 'missing'],
  ['sheet', 'rat'],
  ['sheet', 'missing'],
  ['brisolde', 'icon_player'],
  ['fish', 'icon_player'],
  ['unknown', 'icon_player'],
] as const;

test.each(looks)(
  '%s with the key %s stands on the ground at any size, and bursts into coloured points',
  (model, key) => {
    const heights = [1, 2].map(scale => {
      const avatar = new AvatarView(model, 0.45, scale, key);
      avatar.reset();
      avatar.update(0.1, standing);
      // Moved aside so that points scattered round the origin, not round the avatar, would fail
      // below.
      avatar.root.position.x = 5;
      avatar.root.updateMatrixWorld(true);
      const { min, max } = new Box3().setFromObject(avatar.root);
      // `buildLook` lowers no fish to the ground, so its lowest point is not tied to `halfH`.
      if (model !== 'fish') expect(min.y).toBeCloseTo(-0.45);
      const points = avatar.shatterPoints();
      expect(points.length).toBeGreaterThan(60);
      expect(points.every(({ pos }) => Math.abs(pos.x - 5) <= 1)).toBe(true);
      return max.y - min.y;
    });
    expect(heights[1]).toBeCloseTo(2 * (heights[0] ?? 0));
  },
);

test('walls hide the heroine only with occlusion on, and then her pale shape shows through', () => {
  const avatar = new AvatarView('tiri', 0.45);
  const wall = new Mesh(new BoxGeometry(2, 2, 0.1), new MeshBasicMaterial({ color: '#0000ff' }));
  // Between the camera at 10 and the heroine at 0. She is red and the wall blue, so the pixel
  // tells which of them is in front.
  wall.position.z = 1;
  const pixel = viewer(avatar.root, wall);
  expect(pixel()).toEqual([255, 0, 0]);
  avatar.setOcclusion(true);
  const [red = 0, green = 0, blue = 0] = pixel();
  // Equal red and green over full blue is a pale tint laid on the wall, neither the bare wall nor
  // the heroine herself.
  expect([red === green, red > 150, blue]).toEqual([true, true, 255]);
  wall.position.z = -1;
  expect(pixel()).toEqual([255, 0, 0]);
});

test('a replaced avatar leaves nothing on the GPU', () => {
  const renderer = new WebGLRenderer();
  const scene = new Scene();
  // The first round may fill caches that are meant to stay. Only growth in the second round shows
  // that an avatar left something behind.
  const memory = [0, 1].map(() => {
    for (const [model, key] of looks) {
      const avatar = new AvatarView(model, 0.45, 1, key);
      scene.add(avatar.root);
      // Three.js uploads geometries and textures when they are first drawn, so without this there
      // would be nothing to release.
      renderer.render(scene, new OrthographicCamera());
      avatar.dispose();
    }
    expect(scene.children).toEqual([]);
    // A copy, since the renderer goes on changing its own counters.
    return { ...renderer.info.memory };
  });
  expect(memory[1]).toEqual(memory[0]);
  renderer.dispose();
});

/** Looks along −z at the middle of what these objects show. */
function viewer(...objects: Object3D[]): () => number[] {
  const renderer = new WebGLRenderer();
  const scene = new Scene().add(...objects);
  // Sees a square of 0.2 round the axis, from z 9.9 down to -10, which takes in the wall on both
  // sides of the heroine.
  const camera = new OrthographicCamera(-0.1, 0.1, 0.1, -0.1, 0.1, 20);
  camera.position.z = 10;
  const image = new WebGLRenderTarget(1, 1);
  return () => {
    renderer.setRenderTarget(image);
    renderer.render(scene, camera);
    const pixel = new Uint8Array(4);
    renderer.readRenderTargetPixels(image, 0, 0, 1, 1, pixel);
    return [...pixel.slice(0, 3)];
  };
}

function shownKey({ mesh }: HeroineSprite): string | undefined {
  const { map } = mesh.material as MeshBasicMaterial;
  // All pictures look alike, so only the identity of the texture can tell them apart.
  return keys.find(key => artTexture(key) === map);
}

function picture(width: number, height: number): string {
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = height;
  const context = canvas.getContext('2d');
  if (!context) throw new Error('no canvas');
  context.fillStyle = '#ff0000';
  context.fillRect(0, 0, width, height);
  return canvas.toDataURL();
}

async function boxModel(): Promise<string> {
  const bytes = await new GLTFExporter().parseAsync(new Mesh(new BoxGeometry()), { binary: true });
  if (!(bytes instanceof ArrayBuffer)) throw new Error('not binary');
  // Spreading the bytes passes each as an argument, which works for a small box but would exceed
  // the engine's limit with a large model.
  return `data:model/gltf-binary;base64,${btoa(String.fromCharCode(...new Uint8Array(bytes)))}`;
}
