/*
 * Builds entities through `createEntity` and judges them by what ends up in their scene objects:
 * position, visible parts, size, and what they draw on a canvas. `build` puts each at the same
 * cell, `buildAs` also narrows it to its class, and `run` lets time pass where a change needs it.
 * The tests need a browser, because they use real WebGL and 2D canvases. Pictures are loaded once
 * before all of them, while the one test with a sprite sheet registers and loads its own.
 */
import { Box3, InstancedMesh, Mesh, type Object3D, OrthographicCamera, Scene, Vector3, WebGLRenderer } from 'three';
import { beforeAll, expect, test, vi } from 'vitest';
import { artImage, preloadArt } from '../base/art';
import { releaseTree } from '../base/shared';
import { addSheetData, preloadSheets, sheetUrls } from '../base/sheets';
import type { EntityDef } from '../level/definition';
import {
  Checkpoint,
  createEntity,
  Dirt,
  Door,
  Enemy,
  Foe,
  Lanternfish,
  Lever,
  LightOrb,
  Npc,
  Star,
  Well,
} from './createEntity';
import type { Entity } from './entity';

// Tests read pictures without waiting, as with `artImage('star')`, so loading must be finished
// before the first one starts.
beforeAll(preloadArt);

function build(type: string, fields: Partial<EntityDef> = {}): Entity {
  // `type` and `pos` come after the spread, so `fields` cannot move an entity away from the cell
  // that the expected numbers assume.
  return createEntity({ ...fields, type, pos: [2, 5, -3] }, 'none');
}

/**
 * The check at run time stands in for a cast: a wrong class fails here with its name, not later at
 * a missing method. `never[]` lets constructors with any parameters pass.
 */
function buildAs<T extends Entity>(Kind: abstract new (...parts: never[]) => T, ...def: Parameters<typeof build>): T {
  const entity = build(...def);
  if (!(entity instanceof Kind)) throw new Error(`not a ${Kind.name}`);
  return entity;
}

/**
 * Time advances in steps of 0.05, like frames, so gradual movements pass through their stages
 * instead of one big jump.
 */
function run(entity: Entity, seconds: number, camYaw = 0): void {
  for (let t = 0; t < seconds; t += 0.05) entity.update(0.05, camYaw);
}

/** Which of the parts that an entity is made of are to be seen. */
function seen({ obj }: Entity): boolean[] {
  // The order is that in which the constructor added the parts; a checkpoint gives the lowered
  // flag first, then the raised one.
  return obj.children.map(part => part.visible);
}

/**
 * An angle that is neither 0 nor a quarter turn, so facing the camera cannot be mistaken for
 * standing still or for `rot: 90`.
 */
const toCamera = 1.2;

/**
 * The last number is the expected turn about y: `toCamera` for what follows the camera, π/2 for a
 * `rot` of 90 degrees, 0 for the rest. Rows with a missing picture or model check that something
 * is still shown in its place.
 */
const kinds: [type: string, fields: Partial<EntityDef>, yaw: number][] = [
  ['crystal', { color: 'red' }, 0],
  ['heart', {}, 0],
  ['star', {}, 0],
  ['checkpoint', {}, toCamera],
  ['lever', {}, toCamera],
  ['sign', {}, toCamera],
  ['portal', {}, toCamera],
  ['door', { level: 'meadow' }, 0],
  ['well', {}, 0],
  ['well', { kind: 'fonte' }, 0],
  ['dirt', {}, toCamera],
  ['deco', { kind: 'rock', rot: 90 }, Math.PI / 2],
  ['deco', { kind: 'sprite', key: 'no such picture' }, 0],
  ['deco', { kind: 'tree' }, 0],
  ['deco', { kind: 'flower' }, 0],
  ['deco', {}, 0],
  ['node', { level: 3 }, 0],
  ['light', {}, 0],
  ['light', { kind: 'gold' }, 0],
  ['mana', {}, 0],
  ['book', {}, 0],
  ['model', { key: 'no such model', rot: 90 }, Math.PI / 2],
  ['thing', { shape: 'sphere' }, 0],
  ['thing', { shape: 'crystal' }, 0],
  ['thing', { shape: 'sprite', key: 'no such picture' }, 0],
  ['thing', { shape: 'sprite', key: 'icon_key' }, 0],
  ['npc', {}, toCamera],
  ['npc', { look: 'deco_stump' }, toCamera],
  ['enemy', { kind: 'blob' }, toCamera],
  ['enemy', { kind: 'slime' }, toCamera],
  ['enemy', { kind: 'brute', color: 'red' }, toCamera],
  ['enemy', { kind: 'constructor' }, toCamera],
];

/** Those whose middle is not that of their cell. */
const freeKinds: [type: string, fields: Partial<EntityDef>][] = [
  ['enemy', { kind: 'ghost' }],
  ['foe', { kind: 'constructor' }],
  ['foe', { kind: 'firebat' }],
  ['foe', { kind: 'skeleton', boss: true, hue: 0.4 }],
  ['lanternfish', {}],
];

test.each(kinds)('%s %o stands on the bottom of its cell', (type, fields, yaw) => {
  const entity = build(type, fields);
  run(entity, 6, toCamera);
  // Cells are centred on whole numbers, so the bottom of the cell at y 5 is at 4.5.
  expect(entity.obj.position.toArray()).toEqual([2, 4.5, -3]);
  expect(entity.obj.rotation.y).toBeCloseTo(yaw);
  const { x, y, z } = entity.center(new Vector3());
  expect([x, z]).toEqual([2, -3]);
  expect(Math.abs(y - 5)).toBeLessThan(0.6);
  // The box takes in hidden parts too. A look may dip up to 0.4 below the bottom of its cell, but
  // must begin under the cell's middle and rise above its floor.
  const looks = new Box3().setFromObject(entity.obj);
  expect(looks.min.y).toBeGreaterThan(4.1);
  expect(looks.min.y).toBeLessThan(5);
  expect(looks.max.y).toBeGreaterThan(4.55);
});

test('what nothing can show is refused', () => {
  expect(() => build('constructor')).toThrow('[level]');
  // Every plain object inherits `constructor`, so a table read by bare key would find a function
  // here instead of nothing. The name must be refused like any other unknown one.
  expect(() => build('crystal', { color: 'constructor' })).toThrow('[level]');
});

test('every kind leaves the GPU as it found it, and shows again in the next level', () => {
  const renderer = new WebGLRenderer();
  const scene = new Scene();
  const camera = new OrthographicCamera(-9, 9, 9, -9, 0.1, 99);
  camera.position.set(2, 5, 40);
  // The first round may leave shared resources behind for good, so only the second and third are
  // compared. Growth between those two means that something is not released.
  const memory = [0, 1, 2].map(() => {
    for (const [type, fields] of [...kinds, ...freeKinds]) scene.add(build(type, fields).obj);
    renderer.render(scene, camera);
    // The count belongs to the latest render, and is taken before the tree is released.
    const { triangles } = renderer.info.render;
    releaseTree(scene);
    // `info.memory` is one live object that later rounds change, so its numbers are copied.
    return { ...renderer.info.memory, triangles };
  });
  expect(memory[2]).toEqual(memory[1]);
  // Equal rounds would prove little if nothing had been drawn, hence the lower limit on triangles.
  expect(memory[2]?.triangles).toBeGreaterThan(1000);
  renderer.dispose();
});

test('a taken star is faint, and solid again in a new game', () => {
  // The second star shows that fading one does not reach the other through a shared material.
  const [star, other] = [buildAs(Star, 'star'), buildAs(Star, 'star')];
  const opacity = ({ obj: { children } }: Star): number => {
    const [picture] = children;
    if (!(picture instanceof Mesh)) throw new Error('no picture');
    // Opacity has no effect on a material that is not transparent, so such a picture counts as 1.
    return picture.material.transparent ? picture.material.opacity : 1;
  };
  star.setGhost(true);
  expect([opacity(star), opacity(other)]).toEqual([0.35, 1]);
  star.setGhost(false);
  expect(opacity(star)).toBe(1);
});

test('a reached checkpoint raises its flag, and a lever goes back and forth', () => {
  const checkpoint = buildAs(Checkpoint, 'checkpoint');
  expect(seen(checkpoint)).toEqual([true, false]);
  checkpoint.activate();
  expect([checkpoint.activated, seen(checkpoint)]).toEqual([true, [false, true]]);

  const lever = buildAs(Lever, 'lever', { group: 'bridge' });
  // Each state is noted before the toggle, so three rounds give off, on and off again.
  const states = [0, 1, 2].map(() => {
    const state = [lever.on, ...seen(lever)];
    lever.toggle();
    return state;
  });
  expect(states).toEqual([
    [false, true, false],
    [true, false, true],
    [false, true, false],
  ]);
});

test('dirt shrinks with each sweep until it is gone, and comes back whole', () => {
  const dirt = buildAs(Dirt, 'dirt');
  const height = (): number => new Box3().setFromObject(dirt.obj).getSize(new Vector3()).y;
  const whole = height();
  expect(dirt.sweep()).toBe(false);
  expect(height()).toBeCloseTo(0.8 * whole);
  // The entries are evaluated from left to right: the second sweep finishes the dirt, `alive` and
  // `visible` are read after it, and a third sweep reports false because nothing is left to
  // finish.
  expect([dirt.sweep(), dirt.alive, dirt.obj.visible, dirt.sweep()]).toEqual([true, false, false, false]);
  dirt.revive();
  expect([dirt.alive, dirt.obj.visible, dirt.hp, height()]).toEqual([true, true, 2, whole]);
  expect(buildAs(Dirt, 'dirt', { hp: 1 }).sweep()).toBe(true);
});

test('a light is pulled up to its target, not past it, and goes home again', () => {
  const orb = buildAs(LightOrb, 'light', { kind: 'magnet' });
  const target = new Vector3(2, 5, 0);
  // The target is 3 away and the pull covers 0.1 × 9 = 0.9, which leaves 2.1.
  orb.pull(target, 0.1, 9);
  expect(orb.at.distanceTo(target)).toBeCloseTo(2.1);
  orb.pull(target, 1, 9);
  // The pull before this one could cover 9 and stops at the target. This one starts at distance 0,
  // where a direction divided by its length would turn into NaN.
  orb.pull(target, 1, 9);
  expect(orb.obj.position.toArray()).toEqual([2, 4.5, 0]);
  expect(orb.center(new Vector3())).toEqual(target);
  orb.remove();
  orb.revive();
  expect(orb.obj.position.toArray()).toEqual([2, 4.5, -3]);
  expect(orb.color).toBe('#ff5ad1');
});

test('the door draws its sign only when it has something else to tell', () => {
  const door = buildAs(Door, 'door', { level: 'meadow' });
  const text = vi.spyOn(CanvasRenderingContext2D.prototype, 'fillText');
  // `splice(0)` empties the record as it reads it, so each call of `told` lists only the lines
  // drawn since the previous one.
  const told = (): string[] => text.mock.calls.splice(0).map(([line]) => line);
  // The spy was set after the door was built, and this status matches what the new door already
  // shows, so no text is expected.
  door.setStatus(false, false, 0, 0);
  expect([door.open, told()]).toEqual([false, []]);
  door.setStatus(true, false, 0, 3, 'Campina');
  expect([door.open, told()]).toEqual([true, ['Campina']]);
  door.setStatus(true, true, 2, 3);
  // The repeated status must draw nothing: the lines below appear once. Without a title the sign
  // falls back to the level's key.
  door.setStatus(true, true, 2, 3);
  expect(told()).toEqual(['meadow', '2/3']);
  text.mockRestore();
});

test('a door may have a picture on its sign', () => {
  const draw = vi.spyOn(CanvasRenderingContext2D.prototype, 'drawImage');
  buildAs(Door, 'door', { level: 'meadow' });
  // This has to be checked before the second door is built, as the spy counts the drawings of
  // both.
  expect(draw).not.toHaveBeenCalled();
  buildAs(Door, 'door', { level: 'meadow', picture: 'star' });
  expect(draw).toHaveBeenCalledWith(artImage('star'), expect.anything(), 0);
  draw.mockRestore();
});

test('the flag is up at the well where the game was saved', () => {
  const well = buildAs(Well, 'well');
  // The highest part stands for the flag, so the test needs no access to the well's fields. Four
  // seconds are enough for it to settle at either end.
  const flagHeight = (): number => Math.max(...well.obj.children.map((part: Object3D) => part.position.y));
  expect(flagHeight()).toBeCloseTo(0.6);
  well.setSaved(true);
  run(well, 4);
  expect(flagHeight()).toBeCloseTo(1.95);
  well.setSaved(false);
  run(well, 4);
  expect(flagHeight()).toBeCloseTo(0.6);
});

test('the lanternfish is where it was put, with its lure before it', () => {
  const fish = buildAs(Lanternfish, 'lanternfish', { rot: 90 });
  expect(fish.obj.position.toArray()).toEqual([2, 5, -3]);
  const lure = fish.lureWorld(new Vector3());
  // With `rot: 90` the lure lies 1.8 along x and 1.4 above the fish, which gives 3.8 and 6.4.
  // Rounding removes the small errors of the rotation.
  expect([lure.x, lure.y, lure.z].map(at => Math.round(at * 10) / 10)).toEqual([3.8, 6.4, -3]);
  fish.at.x = 7;
  // `place` is called after `at` has changed and before the lure is read again; 7 + 1.8 gives 8.8.
  fish.place();
  expect(fish.lureWorld(lure).x).toBeCloseTo(8.8);
});

test('a villager speaks from above the head, and the mark over it goes while the talk lasts', () => {
  const villager = buildAs(Npc, 'npc', { name: 'Ana' });
  expect(villager.head(new Vector3()).toArray()).toEqual([2, 6.4, -3]);
  run(villager, 0.1);
  expect(seen(villager)).toEqual([true, true]);
  villager.line = 0;
  run(villager, 0.1);
  expect(seen(villager)).toEqual([true, false]);
});

test('a villager from a sheet breathes, and faces the camera', async () => {
  const canvas = document.createElement('canvas');
  canvas.width = 96;
  canvas.height = 48;
  // The address has to be registered before `preloadSheets`, and the frame data before the
  // villager is built.
  sheetUrls.ana = canvas.toDataURL();
  await preloadSheets();
  addSheetData({ test: { ana: { fw: 48, idle: [0, 1] } } });

  const villager = buildAs(Npc, 'npc', { look: 'sheet:ana' });
  const shown = new Set<number | undefined>();
  // Ten runs of 0.1 collect the distinct texture offsets. Two frames of 48 on a sheet 96 wide
  // start at 0 and 0.5, and a missing sprite would add undefined.
  for (let step = 0; step < 10; step++) {
    run(villager, 0.1, toCamera);
    shown.add(villager.sprite?.tex.offset.x);
  }
  expect([...shown].sort()).toEqual([0, 0.5]);
  expect(villager.sprite?.mesh.rotation.y).toBe(toCamera);
});

// Each row holds the definition, then the expected fields of the foe, then those of its `cfg`. An
// unknown kind becomes a slime, and values given in the level win: a boss bat is 2.86 high, but 1
// when `height` says so.
test.each<[Partial<EntityDef>, Partial<Foe>, Partial<Foe['cfg']>]>([
  [{ kind: 'constructor' }, { kind: 'slime', hp: 10, shot: undefined, shootRange: 8 }, { sheet: 'slime', chase: 4 }],
  [{ kind: 'zombie', shoot: 'aimed', hp: 5, speed: 2 }, { maxHp: 5, fireRate: 0.8, speedMul: 2 }, { height: 1.55 }],
  [
    { kind: 'eye', boss: true },
    { hp: 250, shot: 'ring', fireRate: 0.55, shootRange: 13 },
    { height: 1.95, chase: 12 },
  ],
  [{ kind: 'bat', boss: true, sheet: 'dragon' }, { hp: 250 }, { sheet: 'dragon', height: 2.86, fly: true }],
  [{ kind: 'bat', boss: true, height: 1, shoot: 'spiral' }, { fireRate: 9 }, { height: 1 }],
])('a foe of %o', (def, fields, cfg) => {
  const foe = buildAs(Foe, 'foe', def);
  expect(foe).toMatchObject(fields);
  for (const [field, value] of Object.entries(cfg)) {
    // Numbers are compared loosely, since calculated ones such as 2.86 may differ in their last
    // digits.
    expect(foe.cfg).toHaveProperty(field, typeof value === 'number' ? expect.closeTo(value) : value);
  }
});

test('a wounded foe shows what is left of its health, and dies once', () => {
  const foe = buildAs(Foe, 'foe', { kind: 'zombie' });
  // The bars are told from the creature by a `renderOrder` above 0, and hidden ones are skipped,
  // so an unhurt foe gives an empty list.
  const bars = (): Mesh[] => {
    const list: Mesh[] = [];
    foe.obj.traverseVisible(part => {
      if (part instanceof Mesh && part.renderOrder > 0) list.push(part);
    });
    return list;
  };
  expect(bars()).toEqual([]);
  expect(foe.hit(5)).toBe(false);
  const [, fill] = bars();
  // 15 of 20 health is left, so the fill shrinks to 0.75. Scaling works from the middle, so the
  // fill also moves left; −0.0825 keeps the left end in place on a bar 0.66 wide.
  expect([fill?.scale.x, fill?.position.x]).toEqual([0.75, expect.closeTo(-0.0825)]);
  expect([foe.hit(15), foe.hit(9), foe.hp]).toEqual([true, false, 0]);
  // Death takes a moment: the foe is gone only after the updates that follow the deadly hit.
  run(foe, 0.5);
  expect([foe.alive, foe.obj.visible]).toEqual([false, false]);
  foe.revive();
  expect([foe.alive, foe.hp, foe.dying, bars()]).toEqual([true, 20, 0, []]);
});

test('the weather colours its creatures, each look built once', () => {
  // Returns the colour buffer of the first frame, whose identity tells whether two enemies share a
  // look or merely resemble each other.
  const look = (fields: Partial<EntityDef>, weather: string): unknown => {
    const enemy = createEntity({ ...fields, type: 'enemy', kind: 'brute', pos: [0, 1, 0] }, weather);
    if (!(enemy instanceof Enemy)) throw new Error('not an enemy');
    expect(enemy.frames.filter(frame => frame.visible)).toHaveLength(1);
    const [frame] = enemy.frames;
    return frame instanceof InstancedMesh && frame.instanceColor;
  };
  const snow = look({}, 'snow');
  expect(snow).toBeTruthy();
  // `auto` follows the weather, a named skin overrides it, and `normal` gives the look of no
  // weather even in rain.
  expect(look({ skin: 'auto' }, 'snow')).toBe(snow);
  expect(look({ skin: 'snow' }, 'embers')).toBe(snow);
  const others = [look({}, 'none'), look({}, 'rain'), look({}, 'embers')];
  expect(new Set([snow, ...others]).size).toBe(4);
  expect(look({ skin: 'normal' }, 'rain')).toBe(others[0]);
});
