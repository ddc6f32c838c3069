// Plays a level of the engine and notes what it costs. Nothing is painted, so that all times are those of the scripts.
import type { Browser, Page } from 'playwright-core';
import type { LevelDef } from '../../src/engine/level/definition';
import type { Engine } from '../../src/engine/run/engine';
import { allocatedBytes, scriptMemory } from './devtools';

/** Ten seconds. */
const runLength = 600;
export const retries = 20;

export interface LevelFigures extends Run {
  readonly blocks: number;
  /** Milliseconds until the level has had its first frame: in a fresh page, and of each retry. */
  readonly firstLoad: number;
  readonly loads: readonly number[];
  /** Bytes a frame. */
  readonly allocated: number;
  /** Bytes before the retries and after them. */
  readonly memoryBefore: number;
  readonly memory: number;
  /** Geometries and textures that the retries left on the GPU. */
  readonly left: number;
}

/** Of each frame. */
interface Run {
  /** Milliseconds, and those of them that went into building the ground. */
  readonly frames: number[];
  readonly building: number[];
  readonly calls: number[];
  readonly triangles: number[];
}

interface PlayedWindow {
  __game: Engine;
}

/** Runs along the level, then begins it anew again and again. */
export async function playLevel(browser: Browser, address: string, level: LevelDef): Promise<LevelFigures> {
  const context = await browser.newContext({ viewport: { width: 1280, height: 720 } });
  await context.addInitScript(paintNothing);
  const page = await context.newPage();
  const devtools = await context.newCDPSession(page);
  await page.goto(`${address}?shots`);
  await page.waitForFunction(() => '__game' in window);

  const firstLoad = await load(page, level);
  await page.keyboard.down('KeyD');
  const run = await play(page);
  const allocated = (await allocatedBytes(devtools, () => play(page))) / runLength;
  await page.keyboard.up('KeyD');

  // The first ones also leave what the browser notes about code that runs often.
  await retry(page);
  const leftBefore = await countOnGpu(page);
  const memoryBefore = await scriptMemory(devtools);
  const loads = await retry(page);
  const memory = await scriptMemory(devtools);
  const left = (await countOnGpu(page)) - leftBefore;
  const blocks = await page.evaluate(() => (window as unknown as PlayedWindow).__game.world.blocks.length);
  await context.close();
  return { ...run, blocks, firstLoad, loads, allocated, memoryBefore, memory, left };
}

/** Loads the level, or once more the one that is there, and tells the milliseconds until it has had its first frame. */
function load(page: Page, level?: LevelDef): Promise<number> {
  return page.evaluate(level => {
    const game = (window as unknown as PlayedWindow).__game;
    // All frames are ours.
    game.frozen = true;
    const start = performance.now();
    game.loadDef(level ?? game.def, -1);
    game.startGame(true);
    game.frame(1 / 60);
    return performance.now() - start;
  }, level);
}

async function retry(page: Page): Promise<number[]> {
  const loads: number[] = [];
  for (let i = 0; i < retries; i++) loads.push(await load(page));
  return loads;
}

function play(page: Page): Promise<Run> {
  return page.evaluate(async length => {
    const game = (window as unknown as PlayedWindow).__game;
    const { info } = game.renderer;
    const { worldR } = game;
    const run: Run = { frames: [], building: [], calls: [], triangles: [] };
    let built = 0;
    const stream = worldR.stream.bind(worldR);
    worldR.stream = (...values) => {
      const start = performance.now();
      const left = stream(...values);
      built = performance.now() - start;
      return left;
    };
    // A frame consists of several pictures.
    info.autoReset = false;
    for (let i = 0; i < length; i++) {
      info.reset();
      built = 0;
      game.hp = game.maxHp;
      const start = performance.now();
      game.frame(1 / 60);
      run.frames.push(performance.now() - start);
      run.building.push(built);
      run.calls.push(info.render.calls);
      run.triangles.push(info.render.triangles);
      // Now and then the page does what it else does between frames.
      if (i % 10 === 0) await new Promise(resolve => setTimeout(resolve));
    }
    info.autoReset = true;
    worldR.stream = stream;
    return run;
  }, runLength);
}

/** The geometries and textures of a level that is built to its end. */
function countOnGpu(page: Page): Promise<number> {
  return page.evaluate(() => {
    const game = (window as unknown as PlayedWindow).__game;
    while (game.worldR.stream(0, 0, Number.POSITIVE_INFINITY, Number.POSITIVE_INFINITY) > 0);
    game.frame(1 / 60);
    const { geometries, textures } = game.renderer.info.memory;
    return geometries + textures;
  });
}

/** Runs in the page before its own scripts: all that paints does nothing. */
export function paintNothing(): void {
  const painter = WebGL2RenderingContext.prototype as unknown as {
    [name: string]: unknown;
    getExtension(name: string): unknown;
  };
  for (const name of ['drawArrays', 'drawElements', 'drawArraysInstanced', 'drawElementsInstanced']) {
    painter[name] = () => {};
  }
  const { getExtension } = painter;
  painter.getExtension = function (name) {
    const extension = getExtension.call(this, name);
    const isPainter = name === 'WEBGL_multi_draw' && extension;
    return isPainter ? { multiDrawArraysWEBGL() {}, multiDrawElementsWEBGL() {} } : extension;
  };
}
