// Takes the time of a page's frames from outside: by the renderer that the page hands out.
import type { BrowserContext, Page } from 'playwright-core';

export interface Frames {
  /** Milliseconds from the frame's begin until it was drawn: in the farm, `updateFarm`. */
  readonly update: number[];
  /** Milliseconds until the frame was painted and the page laid out anew. */
  readonly whole: number[];
  readonly calls: number[];
  readonly triangles: number[];
}

interface WatchedWindow {
  /** Tells the time, whatever clock the page is given. */
  trueTime(): number;
  isDrawn?: boolean;
  frames: Frames;
  __dbg: {
    renderer: {
      render(...values: unknown[]): void;
      getContext(): WebGL2RenderingContext;
      info: { render: { calls: number; triangles: number } };
    };
  };
}

/** Before the page's clock is taken over. */
export async function keepTrueTime(context: BrowserContext): Promise<void> {
  await context.addInitScript(() => {
    Object.assign(window, { trueTime: performance.now.bind(performance) });
  });
}

/** Begins to note all frames. The page has to run already. */
export async function watchFrames(page: Page): Promise<void> {
  await page.evaluate(() => {
    const watched = window as unknown as WatchedWindow;
    const { renderer } = watched.__dbg;
    const { info } = renderer;
    const gl = renderer.getContext();
    const pixel = new Uint8Array(4);
    watched.frames = { update: [], whole: [], calls: [], triangles: [] };

    let began = 0;
    const request = window.requestAnimationFrame;
    window.requestAnimationFrame = frame =>
      request(time => {
        began = watched.trueTime();
        frame(time);
      });

    const render = renderer.render.bind(renderer);
    renderer.render = (...values) => {
      const { frames } = watched;
      frames.update.push(watched.trueTime() - began);
      render(...values);
      frames.calls.push(info.render.calls);
      frames.triangles.push(info.render.triangles);
      if (!watched.isDrawn) return;
      // Only who asks for a pixel learns when the painting is done.
      gl.readPixels(0, 0, 1, 1, gl.RGBA, gl.UNSIGNED_BYTE, pixel);
      document.body.getBoundingClientRect();
      frames.whole.push(watched.trueTime() - began);
    };
  });
}

/** The frames since the last time that somebody asked. */
export async function takeFrames(page: Page): Promise<Frames> {
  return page.evaluate(() => {
    const watched = window as unknown as WatchedWindow;
    const { frames } = watched;
    watched.frames = { update: [], whole: [], calls: [], triangles: [] };
    return frames;
  });
}

/** Whether the machine paints without a graphics card, which takes it many times longer. */
export async function paintsInSoftware(page: Page): Promise<boolean> {
  return page.evaluate(() => {
    const gl = (window as unknown as WatchedWindow).__dbg.renderer.getContext();
    const about = gl.getExtension('WEBGL_debug_renderer_info');
    return about !== null && /swiftshader|llvmpipe|software/i.test(gl.getParameter(about.UNMASKED_RENDERER_WEBGL));
  });
}
