// What of the running game is kept with the hero.
import { translate } from '../../base/language';
import { encodeBits } from '../data/bits';
import { saveHero } from '../data/heroes';
import { isTraining, type RpgGame } from './game';
import { keepGround } from './loot/ground';
import { showSelectScene } from './selectScene';
import { endWhirl } from './skills/whirlState';
import { after } from './waits';

/** Of a place, in blocks: finer is never noticed. */
const placeStep = 10;

/** Keeps the hero, where he stands, and what he has seen of the level. One who isn't played any more may be gone by now. */
export function saveNow(game: RpgGame): void {
  const { explored, grid, hero, heroUnit, host, phase } = game;
  game.saveTime = 0;
  if (isTraining(game) || !hero || !heroUnit || phase === 'idle' || phase === 'select') return;
  const { id } = host.def;
  hero.pos = [Math.round(heroUnit.x * placeStep) / placeStep, Math.round(heroUnit.z * placeStep) / placeStep];
  hero.fog = { ...hero.fog, [id]: { w: grid.W, b: encodeBits(explored) } };
  hero.explored = '';
  keepGround(game);
  hero.where = id;
  if (!saveHero(hero)) after(game, 0, () => letGo(game));
}

/** Another tab has gone on with the hero. Who wants him back chooses him anew, as he is by then. */
function letGo(game: RpgGame): void {
  const { host, phase, ui } = game;
  if (phase !== 'play' && phase !== 'dead') return;
  game.phase = 'select';
  endWhirl(game);
  ui.hideAll();
  showSelectScene(game, true);
  ui.openSelect();
  host.toast(translate('O herói continuou em outra aba'), '#ffe27a');
}

/** The hero sees this far. */
export const sight = 11;

export function reveal({ explored, grid }: RpgGame, x: number, z: number, radius: number = sight): void {
  for (let dz = -radius; dz <= radius; dz++) {
    for (let dx = -radius; dx <= radius; dx++) {
      const cell = dx * dx + dz * dz <= radius * radius ? grid.idx(x + dx, z + dz) : -1;
      if (cell >= 0) explored[cell] = 1;
    }
  }
}
