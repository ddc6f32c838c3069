// Opening the game: the studio's splash, then the farm, whatever the device, the language, the address and the network.
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, describe, expect, test } from 'vitest';
import { desktop, openSite, phone, type Site } from './visit';

/**
 * Opens the built page under good and bad conditions and checks that the player gets to the farm
 * or is told why not. Conditions are set before the page's own code runs: some functions given to
 * site.open work inside the page, as watchSplash and hurry do, others steer its requests from
 * outside, as lose does. All tests share one site, but each opens and closes a visit of its own.
 */
let site: Site;

beforeAll(async () => {
  // Not the top folder: the page has to find its own files from anywhere.
  site = await openSite({ folder: '/games/our%20farm/' });
});

afterAll(() => site?.close());

/** A plain browser is meant to complain of one thing: there is no phone shell for the ads. */
function unexpected(complaints: readonly string[]): string[] {
  // Only this one message is let through; anything else that the ads write still fails the test.
  return complaints.filter(text => !text.startsWith('[admob] não iniciou'));
}

/** The start screen shows some time before. */
async function farmStands(page: Page): Promise<void> {
  await page.waitForFunction(() => (window as { __ready?: boolean }).__ready);
}

/** On a busy machine the splash has gone before anybody outside of the page could look. */
function watchSplash(): void {
  // The whole document is observed, because the splash may be added anywhere and at any time. The
  // flag on the window outlives the splash, and the test reads it later.
  new MutationObserver((_, observer) => {
    if (!document.querySelector('.studio-splash')) return;
    Object.assign(window, { sawSplash: true });
    observer.disconnect();
  }).observe(document, { childList: true, subtree: true });
}

test.each([
  { lang: 'pt', device: phone },
  { lang: 'en', device: desktop },
  { lang: 'es', device: phone },
  { lang: 'fr', device: desktop },
  { lang: 'zh', device: phone },
])('a newcomer sees the splash and then the start screen ($lang)', async ({ lang, device }) => {
  const visit = await site.open(`?lang=${lang}`, device, watchSplash);
  await visit.page.waitForSelector('#start');
  // An element that never existed counts as detached too, so only the flag below proves that there
  // was a splash.
  await visit.page.waitForSelector('.studio-splash', { state: 'detached' });

  expect(await visit.page.evaluate(() => (window as { sawSplash?: boolean }).sawSplash)).toBe(true);
  expect(await visit.page.getAttribute('html', 'lang')).toBe(lang);
  expect(await visit.page.innerText('#start h1')).toMatch(/^Lunavi's\s+Farm$/);
  // The farm lies over everything: whatever is in the middle of the screen belongs to it.
  expect(
    await visit.page.evaluate(() => {
      const middle = document.elementFromPoint(innerWidth / 2, innerHeight / 2);
      return middle?.closest('#farm-root') !== null;
    }),
  ).toBe(true);
  expect(unexpected(visit.complaints)).toEqual([]);
  await visit.close();
});

test('the farm is played where the browser refuses storage', async () => {
  const visit = await site.open('', phone, () => {
    for (const name of ['localStorage', 'sessionStorage']) {
      // Merely reading the property throws, before any getItem or setItem could be called. The
      // game must guard the access itself as well.
      Object.defineProperty(window, name, {
        get() {
          throw new DOMException('refused', 'SecurityError');
        },
      });
    }
  });
  await visit.page.click('#sPlay');
  await visit.page.waitForSelector('#start', { state: 'hidden' });
  expect(await visit.page.innerText('#moneyN')).toBe('200');
  expect(unexpected(visit.complaints)).toEqual([]);
  await visit.close();
});

test('whoever presses "Jogar" before the farm stands gets in as soon as it does', async () => {
  // The models come late.
  let come = (): void => {};
  // The promise runs its function at once, so come already is the real resolve when the route
  // waits for late.
  const late = new Promise<void>(resolve => {
    come = resolve;
  });
  const { page, close } = await site.open('?nosplash', phone, undefined, page =>
    page.route(/\/modelFiles-/, async route => {
      await late;
      await route.continue();
    }),
  );
  await page.tap('#sPlay');
  await page.waitForSelector('#sPlay.waits');
  // Makes sure that the press really came first; with a farm that already stands, the test would
  // prove nothing.
  expect(await page.evaluate(() => (window as { __ready?: boolean }).__ready)).toBeUndefined();
  come();
  await page.waitForSelector('#start', { state: 'hidden' });
  expect(await page.innerText('#task')).toContain('Colha');
  await close();
});

test('whoever has no mouse chooses by keys', async () => {
  const { page, close } = await site.open('?nosplash', desktop);
  await farmStands(page);
  // The id goes in as an argument, since a function that runs in the page can't see the test's
  // variables.
  const focus = (id: string) => page.waitForFunction(id => document.activeElement?.id === id, id);
  await page.keyboard.press('Tab');
  await focus('sPlay');
  await page.keyboard.press('Tab');
  await focus('sSetBtn');
  await page.keyboard.press('Space');
  // A hidden field can't take the focus, so the arrow key below has an effect only if Space has
  // opened the settings.
  await page.focus('#sGfx');
  await page.keyboard.press('ArrowDown');
  expect(await page.inputValue('#sGfx')).toBe('leve');
  await page.focus('#sPlay');
  await page.keyboard.press('Space');
  await page.waitForSelector('#start', { state: 'hidden' });
  await close();
});

/** Lets the page's pauses pass twenty times as fast. */
function hurry(): void {
  // The browser's own function is kept first, or the new one would call itself. A pause of 2000 ms
  // becomes 100; the number it returns still serves clearTimeout.
  const wait = window.setTimeout.bind(window);
  Object.assign(window, { setTimeout: (run: () => void, ms = 0) => wait(run, ms / 20) });
}

/** The page loses these files for as long as the question says so. */
function lose(files: RegExp, isLost: (file: string) => boolean = () => true) {
  // isLost is asked anew at each matching request, so a test can change the network while the page
  // runs. An aborted request looks like a broken connection, not like an answer from the server.
  return (page: Page): Promise<unknown> =>
    page.route(files, route => (isLost(route.request().url()) ? route.abort() : route.continue()));
}

async function notice(page: Page): Promise<string[]> {
  await page.waitForSelector('.trouble');
  // allInnerTexts doesn't wait, hence the wait above. The texts come in the order of the page, and
  // the tests take the first one for the message.
  return page.locator('.trouble p, .trouble button').allInnerTexts();
}

describe.concurrent('a bad network', () => {
  test('loses every file once, and the farm opens', async () => {
    const lost = new Set<string>();
    // The left side is read before add runs. A new file gives 0 < 1 and is lost; the same file
    // again gives 1 < 1 and comes through.
    const isNew = (file: string): boolean => lost.size < lost.add(file).size;
    const { page, close } = await site.open('', phone, hurry, lose(/\/assets\//, isNew));
    await farmStands(page);
    // Guards against a pattern that matches nothing, with which the farm would open without any
    // loss.
    expect(lost.size).toBeGreaterThan(20);
    await close();
  });

  test('never gives what only adorns the farm, and it opens', async () => {
    const { page, close } = await site.open('', phone, hurry, lose(/\.(fbx|jpg|png|woff2|ogg)$/));
    await page.click('#sPlay');
    await page.waitForSelector('#start', { state: 'hidden' });
    await close();
  });

  // No language stands in the address, so the browser's locale decides: pt-BR gets Portuguese, and
  // de-DE, which has no text of its own, gets English.
  test.each([
    ['program', /\/index-.*js$/, 'pt-BR', 'Não foi possível carregar o jogo. Confira a sua conexão e tente de novo.'],
    [
      'style of the page',
      /\/index-.*css$/,
      'en-GB',
      'The game could not be loaded. Check your connection and try again.',
    ],
    ["farm's code", /\/farm-.*js$/, 'es-MX', 'No se pudo cargar el juego. Revisa tu conexión e inténtalo de nuevo.'],
    ["farm's style", /\/farm-.*css$/, 'fr-CA', "Le jeu n'a pas pu être chargé. Vérifie ta connexion et réessaie."],
    ['models', /\/modelFiles-/, 'zh-CN', '游戏加载失败。请检查网络连接，然后重试。'],
    [
      'code beneath all of it',
      /\/three\.core-/,
      'de-DE',
      'The game could not be loaded. Check your connection and try again.',
    ],
  ])('never gives the %s: the player is told so', async (_, files, locale, text) => {
    const { page, close } = await site.open('', { ...phone, locale }, hurry, lose(files));
    expect((await notice(page))[0]).toBe(text);
    await close();
  });

  test('is gone altogether: the player may try again until it is back', async () => {
    let isGone = false;
    // The first answer must still arrive, or there would be no page to tell the player anything.
    // From then on every request fails.
    const { page, close } = await site.open('', phone, hurry, async page => {
      await lose(/./, () => isGone)(page);
      page.once('response', () => {
        isGone = true;
      });
    });
    await notice(page);
    const button = page.locator('.trouble button');
    await button.click();
    // The first try fails as the network is still gone, and the button must be usable again. Only
    // then does the network return.
    await page.waitForSelector('.trouble button:enabled');
    isGone = false;
    await button.click();
    await page.waitForSelector('#sPlay');
    await close();
  });
});

test('a new version that replaces the old one during the start opens by itself', async () => {
  let loads = 0;
  const { page, close } = await site.open('', phone, hurry, async page => {
    page.on('framenavigated', () => loads++);
    // What the old page asks for after its first files is no longer there.
    const isGone = (): boolean => loads < 2;
    // Files whose names begin with index- still come, the others get a 404 until the page has
    // loaded a second time. That is a server which answers but no longer has the file, unlike the
    // aborted requests above.
    await page.route(/\/assets\/(?!index-)/, route => (isGone() ? route.fulfill({ status: 404 }) : route.continue()));
  });
  await page.waitForSelector('#sPlay');
  // Exactly two: the page has loaded itself again once, and doesn't go on doing so.
  expect(loads).toBe(2);
  await close();
});

const noPicture = 'El navegador no pudo mostrar la imagen 3D del juego. Inténtalo de nuevo o usa otro navegador.';

test.each(['?lang=es', '?lang=es&shots'])('a browser without 3D pictures is told so (%s)', async query => {
  const { page, close } = await site.open(query, phone, () => {
    const { getContext } = HTMLCanvasElement.prototype;
    Object.assign(HTMLCanvasElement.prototype, {
      getContext(this: HTMLCanvasElement, kind: string) {
        // Null is how a browser says that it lacks a kind of context. Both webgl and webgl2 are
        // refused, while 2d still reaches the original with its own canvas.
        return kind.startsWith('webgl') ? null : getContext.call(this, kind);
      },
    });
  });
  expect(await notice(page)).toEqual([noPicture, 'Intentar de nuevo']);
  await close();
});

test('a picture that the browser takes away and keeps is told of, until it comes back', async () => {
  const { page, close } = await site.open('?lang=es', phone, hurry);
  await farmStands(page);
  // The extension stays in the page behind a handle, as it can't be copied out. It has to be
  // fetched before the loss, because a lost context gives no extensions, and the same object
  // brings the picture back.
  const picture = await page.evaluateHandle(() => {
    const canvas = document.querySelector<HTMLCanvasElement>('#farm-root canvas');
    return canvas?.getContext('webgl2')?.getExtension('WEBGL_lose_context');
  });
  await picture.evaluate(picture => picture?.loseContext());
  expect((await notice(page))[0]).toBe(noPicture);
  await picture.evaluate(picture => picture?.restoreContext());
  // Nobody presses the button here: the notice must go by itself once the context is restored.
  await page.waitForSelector('.trouble', { state: 'detached' });
  await close();
});
