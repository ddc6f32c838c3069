// Writes the player's figure: the jointed body, its clips, and the pictures that dress it.

import { writeFile } from '../files';
import { encodePng } from '../png';
import { buildBody, joints } from './body';
import { clips } from './clips';
import { paintSkin } from './dress';
import { type FbxMesh, writeFbx } from './fbx';
import { shaded, shadeOn } from './shade';
import { skins } from './skins';
import { pictureSize, spreadOf } from './wrap';

export function writeCharacters(only = ''): void {
  // An empty `only` is part of every name and keeps all. The files are all made before this
  // choice, so `only` spares the writing but not the work.
  const files = [...characterFiles()].filter(([name]) => name.includes(only));
  for (const [name, content] of files) writeFile(`games/pomarel/assets/chars/${name}`, content);
  console.log(`${files.length} files of the player's figure written`);
}

/** Every file by its name. */
export function characterFiles(): Map<string, string | Buffer> {
  const shape = buildBody();
  const spread = spreadOf(shape);
  const mesh: FbxMesh = {
    shape,
    // Pixels count down from the top, the FBX picture up from the bottom, so the height is turned
    // over: pixel 64, 64 of 256 becomes 0.25, 0.75.
    spread: face => spread(face).map(([x, y]) => [x / pictureSize, 1 - y / pictureSize]),
  };
  // Shade depends on the body alone, so it is worked out once and laid over every skin.
  const shade = shadeOn(shape, spread);
  const files = new Map<string, string | Buffer>([['characterMedium.fbx', writeFbx({ joints, mesh })]]);
  for (const clip of clips) files.set(`${clip.name}.fbx`, writeFbx({ joints, clip }));
  for (const skin of skins) files.set(`${skin.key}.png`, encodePng(shaded(paintSkin(skin), shade)));
  return files;
}
