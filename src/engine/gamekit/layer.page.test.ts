/*
 * Opens each kind of layer and asks the browser which element lies on top at chosen points, during
 * play, under a card and after closing, so that markup and stylesheet are tested together.
 */
import { afterEach, expect, test } from 'vitest';
import { openHud, openLayer } from './layer';
import { TestHost } from './testHost';
import './layer.css';

let host: TestHost;

afterEach(() => host.remove());

test.each([
  ['lets the picture of the engine show and hear all', openHud, 'CANVAS', 'CANVAS'],
  ['covers it with a canvas', openLayer, 'm3-hud', 'm3-canvas'],
])('the layer of a game %s, but for its buttons and cards', (_does, open, besideButton, inTheMiddle) => {
  host = new TestHost();
  const layer = open(host.hooks, 'm3');
  const at = (x: number, y: number): string => {
    const found = document.elementFromPoint(x, y);
    // An element without a class answers with its tag, as the plain button does.
    return found?.className || String(found?.tagName);
  };
  layer.el.style.height = '400px';
  layer.hud.style.cssText = 'position: relative; height: 50px';
  layer.hud.innerHTML = '<button style="position: absolute; left: 0; width: 50px; height: 50px">II</button>';
  // A layer opens under the look `cover`, which hides the HUD and its button.
  layer.show('play');
  expect([at(20, 20), at(200, 20), at(200, 200)]).toEqual(['BUTTON', besideButton, inTheMiddle]);
  const card = layer.openCard('<p>…</p>', {});
  card.style.cssText = 'position: absolute; inset: 0';
  expect(at(200, 200)).toContain('m3-card');
  layer.close();
  expect(at(200, 20)).toBe('CANVAS');
});
