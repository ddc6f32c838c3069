// What every journey needs: the built game on a server of its own, and a browser to play it in.
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import { type Browser, type BrowserContextOptions, chromium, type Page } from 'playwright-core';
import { answerFor } from '../server/server';
import { findBrowser } from '../tools/browser.js';
import { projectFolder, run } from '../tools/run.js';

export const phone: BrowserContextOptions = { viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true };
export const desktop: BrowserContextOptions = { viewport: { width: 1920, height: 1080 } };

export interface Site {
  readonly address: string;
  /** `prepare` runs in the page before its own scripts, `arrange` here before the page is asked for. */
  open(
    query: string,
    options: BrowserContextOptions,
    prepare?: () => void,
    arrange?: (page: Page) => Promise<unknown>,
  ): Promise<Visit>;
  close(): Promise<void>;
}

export interface Visit {
  readonly page: Page;
  /** Warnings and errors that the page wrote, and requests that found nothing, each with its address. */
  readonly complaints: string[];
  close(): Promise<void>;
}

/** Milliseconds for each thing that a page is asked for: a busy machine takes long, and one that hangs for ever. */
const patience = 300_000;

/** Serves a built game below the given folder of an address and opens a browser for it. */
export async function openSite({ build = 'dist', folder = '/' } = {}): Promise<Site> {
  const answer = await answerFor(join(projectFolder, build));
  const server = createServer((request, response) => {
    const { url = '' } = request;
    // What is asked for outside of the folder stays where it is, and only the farms' server answers there.
    if (url.startsWith(folder)) request.url = `/${url.slice(folder.length)}`;
    else if (!url.startsWith('/api/')) request.url = '/missing';
    answer(request, response);
  });
  await new Promise<void>(resolve => server.listen(0, resolve));
  const address = `http://localhost:${(server.address() as AddressInfo).port}${folder}`;
  const browser: Browser = await chromium.launch({
    executablePath: findBrowser(),
    args: ['--use-angle=swiftshader', '--enable-unsafe-swiftshader'],
  });

  return {
    address,
    async open(query, options, prepare, arrange) {
      const context = await browser.newContext(options);
      context.setDefaultTimeout(patience);
      const page = await context.newPage();
      const complaints: string[] = [];
      page.on('pageerror', error => complaints.push(String(error)));
      page.on('console', message => {
        const { url } = message.location();
        const isComplaint = message.type() === 'warning' || message.type() === 'error';
        // The graphics driver also notes what it thinks of its own speed, most of all where nothing is painted.
        const isNote = message.text().includes('GL Driver Message (OpenGL, Performance');
        if (isComplaint && !isNote) complaints.push(`${message.text()} ${url}`);
      });
      if (prepare) await page.addInitScript(prepare);
      await arrange?.(page);
      await page.goto(address + query);
      return { page, complaints, close: () => context.close() };
    },
    async close() {
      await browser.close();
      server.close();
    },
  };
}

/** Builds the second game anew, and opens it. */
export async function openFarol(): Promise<Site> {
  const build = '.cache/farol';
  const built = run('npx', ['vite', 'build', '--outDir', build, '--logLevel', 'warn'], {
    GAME: 'farol',
    NODE_ENV: 'production',
  });
  if (!built) throw new Error('the second game could not be built');
  return openSite({ build });
}
