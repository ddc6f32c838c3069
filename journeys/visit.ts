// What every journey needs: the built game on a server of its own, and a browser to play it in.
import { mkdtempSync, readdirSync, rmSync } from 'node:fs';
import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type Browser, type BrowserContextOptions, chromium, type Page } from 'playwright-core';
import { answerFor, startServer } from '../server/server';
import { projectFolder } from '../tools/run.js';
import { testBrowser } from '../tools/testBrowser.js';
import { farolBuild } from './buildFirst';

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
  /** Cuts all connections; who asks finds nobody until `resume`. What the farm server keeps stays. */
  interrupt(): Promise<void>;
  resume(): Promise<void>;
  /** While all are cut off: the farm server and the accounts begin anew, as from an empty database. */
  loseFarms(): void;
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

interface Place {
  readonly build?: string;
  /** The game stands below this folder of the address. */
  readonly folder?: string;
  /** With the farm server and the players' accounts, which begin empty. Else there are only files. */
  readonly online?: boolean;
}

/** Serves a built game, and opens a browser for it. */
export async function openSite({ build = 'dist', folder = '/', online = false }: Place = {}): Promise<Site> {
  const data = online ? mkdtempSync(join(tmpdir(), 'farms-')) : undefined;
  const files = join(projectFolder, build);
  const serve = (port: number) => (data ? startServer(files, port, { folder: data }) : serveFiles(files, folder, port));
  let server = await serve(0);
  const { port } = server.address() as AddressInfo;
  const address = `http://localhost:${port}${folder}`;
  const interrupt = async (): Promise<void> => {
    const ended = new Promise(resolve => server.close(resolve));
    server.closeAllConnections();
    await ended;
  };
  const browser: Browser = await chromium.launch({
    ...testBrowser,
    args: ['--use-angle=swiftshader', '--enable-unsafe-swiftshader'],
  });

  return {
    address,
    async open(query, options, prepare, arrange) {
      // Portuguese, as the texts stand in the code, where a journey doesn't ask for another language.
      const context = await browser.newContext({ locale: 'pt-BR', ...options });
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
    interrupt,
    async resume() {
      server = await serve(port);
    },
    loseFarms() {
      if (!data) return;
      for (const file of readdirSync(data).filter(name => name.startsWith('farms.db'))) rmSync(join(data, file));
    },
    async close() {
      await browser.close();
      await interrupt();
      if (data) rmSync(data, { recursive: true, force: true });
    },
  };
}

async function serveFiles(files: string, folder: string, port: number): Promise<Server> {
  const answer = await answerFor(files);
  const server = createServer((request, response) => {
    const { url = '' } = request;
    // What is asked for outside of the folder stays where it is, and only the farms' server answers there.
    if (url.startsWith(folder)) request.url = `/${url.slice(folder.length)}`;
    else if (!url.startsWith('/api/')) request.url = '/missing';
    answer(request, response);
  });
  await new Promise<void>(resolve => server.listen(port, resolve));
  return server;
}

/** Opens the second game. */
export function openFarol(): Promise<Site> {
  return openSite({ build: farolBuild });
}
