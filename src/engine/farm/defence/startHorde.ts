// How a horde begins.
import { selectHelper } from '../core/crew/helpers';
import { chooseTune } from '../core/music';
import { farmPlayer } from '../core/player';
import { playSound } from '../core/sound';
import { farmCamera, farmRenderer, farmScene } from '../core/stage';
import { showToast } from '../front/messages';
import { activeHorde, type HordeKey, setActiveHorde, setPendingHorde } from './activeHorde';
import { healBuildings } from './buildingHealth';
import { countDefenders } from './defenceBuildings';
import { crowdOf } from './foeFigures';
import type { Foe } from './foes';
import { countFoes, hordeKinds } from './hordeKinds';
import { newFoe } from './landHorde';
import { healEverybody } from './people';
import { spawnSoldiers } from './soldiers';

type Figure = Pick<Foe, 'kind' | 'look'>;

const secondsToFirst = 2;
const mostFigures = 6;

let awaited: Figure[] = [];

/** No effect while one attacks. */
export function startHorde(type: HordeKey): void {
  if (activeHorde) return;
  const total = countFoes(type);
  setPendingHorde(null);
  setActiveHorde({
    type,
    left: total,
    total,
    untilNext: secondsToFirst,
    kills: 0,
    sinceLast: 0,
    aimless: 0,
    isLeaving: false,
  });
  selectHelper(null);
  healEverybody();
  if (type === 'zumbi') {
    healBuildings();
    chooseTune('horde');
  }
  countDefenders();
  spawnSoldiers();
  playSound('horn');
  showToast(hordeKinds[type].comes(total));
  awaited = figuresOf(type, total);
}

/** One of each kind's figures, as far as there are so many. */
function figuresOf(type: HordeKey, total: number): Figure[] {
  if (type === 'mar') return [{ kind: 'orca', look: 0 }];
  const { position } = farmPlayer.o;
  return Array.from({ length: Math.min(total, mostFigures) }, (_, index) => newFoe({ type }, index, position));
}

/** Before the first enemy comes into sight its figure is ready, one a frame: no picture waits for all of them. */
export function prepareNextFigure(): void {
  const figure = awaited.pop();
  if (!figure) return;
  const { mesh } = crowdOf(figure.kind, figure.look);
  farmRenderer?.compile(mesh, farmCamera, farmScene);
}
