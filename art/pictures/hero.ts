// The engine's own hero: a child with a sprout in its hair. It is also the player's figure where a game brings none.

import { type Canvas, drawnRows } from '../canvas';
import { palette } from '../palette';

const { cloud, coral, leaf, plum, sand, skin, violet, wood, yellow } = palette;

const heroColors = {
  o: plum.deep,
  G: leaf.light,
  g: leaf.mid,
  d: leaf.dark,
  H: wood.mid,
  h: wood.dark,
  b: wood.deep,
  s: skin.light,
  S: skin.mid,
  c: coral.mid,
  e: plum.deep,
  w: cloud.light,
  m: skin.deep,
  Y: yellow.light,
  y: yellow.mid,
  z: yellow.dark,
  k: sand.shine,
  K: sand.mid,
  L: violet.light,
  v: violet.mid,
  V: violet.dark,
  B: wood.mid,
  n: wood.dark,
};

const hero = [
  '.....ooooo....ooooo.....',
  '....oGGGggo..ogggddo....',
  '....oGGggggooggggddo....',
  '.....oogggdgdggddoo.....',
  '.......ooooGgoooo.......',
  '.....oohhhhgdhhhhoo.....',
  '....ohhHHhhhhhhhhhbo....',
  '...ohHHHHhhhhhhhhhbbo...',
  '..ohhHHHhhhhhhhhhhhbbo..',
  '..ohHHHhhhhhhhhhhhhbbo..',
  '..ohhhhhhhhhhhhhhhhbbo..',
  '..ohhhhhbhhhhhbhhhhbbo..',
  '..ohhhhsbbhhhsbbhhhbbo..',
  '..ohhsssssbhssssbhhSbo..',
  '..ohssswesssssswessSbo..',
  '..ohssseesssssseessSbo..',
  '..ohssseesssssseessSbo..',
  '..ohsccsssmssmsssccSbo..',
  '..ooossssssmmssssSSooo..',
  '....oosssssssssssSoo....',
  '....oYYYyyyyyyyyyyzo....',
  '...ookYyyyyyyyyyzzkoo...',
  '..okkkozzzzzyyzzzokkKo..',
  '..okkkoLvvvvyyzVVokkKo..',
  '..okkKoLvvvvyyzVVokKKo..',
  '..osSooLvvvvyzVVVoosSo..',
  '...oo.oLvvvvvvvVVo.oo...',
  '......ovVVVVVVVVVo......',
  '......oBBBnooBBnno......',
  '.....oBBBBnooBBBnno.....',
  '.....oBBBBnooBBBnno.....',
  '.....oooooooooooooo.....',
];

export function drawHero(canvas: Canvas): void {
  canvas.blit(drawnRows(hero, heroColors), 4, 0);
}
