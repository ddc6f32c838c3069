/*
 * Puts the picture helpers through a page, first with names they have no pictures for, then with
 * one tiny image entered as rato and queijo. The undefined texture is checked before rato is
 * loaded, since any loaded sheet stands in for a missing one.
 */
import { expect, test } from 'vitest';
import { PictureSet } from '../../base/art';
import { faceHtml, rpgIconHtml, rpgIconUrls, rpgSheetTexture, rpgSheetUrls } from './pictures';

const dot = 'data:image/gif;base64,R0lGODlhAQABAAAAACH5BAEKAAEALAAAAAABAAEAAAICTAEAOw==';

/**
 * Attached to the body because offsetWidth and offsetHeight are 0 for an element outside the
 * document.
 */
function elementOf(html: string): HTMLElement {
  const parent = document.createElement('div');
  parent.innerHTML = html;
  document.body.append(parent);
  return parent.firstElementChild as HTMLElement;
}

test('shows faces, icons and figures, and what stands for missing ones', async () => {
  const nobody = elementOf(faceHtml('ninguem', 20));
  expect([nobody.offsetWidth, nobody.offsetHeight, nobody.style.backgroundImage]).toEqual([20, 20, '']);
  expect(elementOf(rpgIconHtml('nada', 'big'))).toMatchObject({ className: 'rpg-ic big', textContent: '?' });
  const pictures = new PictureSet();
  expect(rpgSheetTexture(pictures, 'rato')).toBeUndefined();

  Object.assign(rpgSheetUrls, { rato: dot });
  Object.assign(rpgIconUrls, { queijo: dot });
  pictures.add({ 'rato.png': dot });
  await pictures.load('rato');

  const face = elementOf(faceHtml('rato', 20)).style;
  // 20 pixels times 29 columns and 4 rows.
  expect(face.backgroundSize).toBe('580px 80px');
  expect(face.backgroundImage).toContain(dot);
  expect(elementOf(rpgIconHtml('queijo'))).toMatchObject({ className: 'rpg-ic', src: dot, alt: '', draggable: false });
  const texture = rpgSheetTexture(pictures, 'rato');
  expect(texture).toBeDefined();
  expect(rpgSheetTexture(pictures, 'gato')).toBe(texture);
});
