// How a horde begins.
import { selectHelper } from '../core/crew/helpers';
import { chooseTune } from '../core/music';
import { farmPlayer } from '../core/player';
import { playSound } from '../core/sound';
import { farmCamera, farmRenderer, farmScene } from '../core/stage';
import { showToast } from '../front/messages';
import { activeHorde, type HordeKey, setActiveHorde, setPendingHorde } from './activeHorde';
import { newFoe } from './attackers';
import { healBuildings } from './buildingHealth';
import { countDefenders } from './defenceBuildings';
import { crowdOf } from './foeFigures';
import type { Foe } from './foes';
import { countFoes, hordeKinds } from './hordeKinds';
import { healEverybody } from './people';
import { spawnSoldiers } from './soldiers';

/** The player sees where they come from, and is back at his farmer when the first sets out. */
export const secondsToLook = 2.5;
const secondsToFirst = secondsToLook + 1;
const mostFigures = 6;

/** Those whose figures may not be ready yet. */
let awaited: Foe[] = [];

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
  const { position } = farmPlayer.o;
  awaited = Array.from({ length: Math.min(total, mostFigures) }, (_, index) => newFoe(type, index, position));
}

/** Before the first enemy comes into sight its figure is ready, one a frame: no picture waits for all of them. */
export function prepareNextFigure(): void {
  const foe = awaited.pop();
  if (!foe) return;
  const { mesh } = crowdOf(foe.kind, foe.look);
  farmRenderer?.compile(mesh, farmCamera, farmScene);
}
