// How the page is built: one game's folder behind @game, relative addresses, tests in Node and in a real browser.
import { readdirSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { playwright } from '@vitest/browser-playwright';
import { defineConfig } from 'vitest/config';
import { earlyDownloads } from './tools/earlyDownloads.js';
import { figureFiles } from './tools/figureFiles.js';
import { buildFolder, game, gameFolder } from './tools/game.js';
import { gamePage } from './tools/gamePage.js';
import { testBrowser } from './tools/testBrowser.js';

/** For those who look into the farm from outside: tests, tools and the gallery. */
const farmFolder = fileURLToPath(new URL('./src/engine/farm', import.meta.url));

/** A game may have further pages of its own beside the one that everybody opens. */
const pages = readdirSync(gameFolder).filter(file => file.endsWith('.html'));

/** For one test, in milliseconds: it only ends what hangs, however busy the machine is. */
const patience = 300_000;

/** What all kinds of tests share. */
const patient = { setupFiles: 'tools/patience.ts', expect: { poll: { timeout: 100_000 } } };

export default defineConfig({
  base: './',
  resolve: { alias: { '@game': gameFolder, '@farm': farmFolder } },
  publicDir: false,
  plugins: [gamePage(), figureFiles(), earlyDownloads()],
  build: {
    target: 'es2022',
    outDir: buildFolder,
    // The models and pictures are data in chunks of their own; their size is no sign of a mistake.
    chunkSizeWarningLimit: 6000,
    rolldownOptions: { input: ['index.html', ...pages.map(page => `games/${game}/${page}`)] },
  },
  server: { port: 5173 },
  test: {
    passWithNoTests: true,
    projects: [
      {
        extends: true,
        test: {
          ...patient,
          name: 'node',
          include: ['{src,games,art,server,tools}/**/*.test.ts'],
          exclude: ['**/*.page.test.ts'],
          testTimeout: patience,
        },
      },
      {
        extends: true,
        // Found only in the middle of a run, these would make the page load anew under its tests.
        optimizeDeps: {
          include: [
            'three',
            'three-mesh-bvh',
            'three/examples/jsm/**/{BufferGeometryUtils,GLTFExporter,GLTFLoader,SkeletonUtils}.js',
            'three/examples/jsm/postprocessing/*.js',
          ],
        },
        test: {
          ...patient,
          name: 'page',
          include: ['{src,games}/**/*.page.test.ts'],
          setupFiles: [patient.setupFiles, 'tools/freshStorage.ts'],
          testTimeout: patience,
          hookTimeout: patience,
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            provider: playwright({
              launchOptions: testBrowser,
              // The language in which the texts are written.
              contextOptions: { locale: 'pt-BR' },
            }),
            instances: [{ browser: 'chromium' }],
          },
        },
      },
      {
        extends: true,
        test: {
          ...patient,
          name: 'journeys',
          include: ['journeys/**/*.test.ts'],
          globalSetup: 'journeys/buildFirst.ts',
          // Players notice by the game's own clock when they get nowhere. This only ends what hangs, however busy the
          // machine is.
          testTimeout: 900_000,
          hookTimeout: 900_000,
          // Each opens a browser of its own.
          maxWorkers: 4,
          sequence: { groupOrder: 1 },
        },
      },
    ],
  },
});
