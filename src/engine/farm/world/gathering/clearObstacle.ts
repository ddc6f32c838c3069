// What happens when the work on an obstacle is done.
import { refreshPads } from '../../core/building/pads';
import { particleBurst } from '../../core/effects';
import { saveFarm } from '../../core/save/saveFarm';
import { farmState } from '../../core/save/state';
import { playSoundNear } from '../../core/sound';
import { farmScene } from '../../core/stage';
import { flyCoins } from '../../front/gains';
import { popText } from '../../front/hud';
import { gainMaterials } from './gainMaterials';
import { dropObstacle, isWoodObstacle, type Obstacle } from './obstacles';
import { fellTree } from './trees';

/** It breaks, and its materials fly to the farm's stock. */
export function clearObstacle(obstacle: Obstacle): void {
  const { id, x, z, type, spot, coins } = obstacle;
  // Done before the branch for trees, so that a tree with such an id leaves the list too.
  if (id.includes('#r')) farmState.extraObs = farmState.extraObs.filter(extra => extra.id !== id);
  // A tree takes its own way: nothing below runs for it here, neither the note in `obsDone` nor
  // the save.
  if (type === 'arvore') {
    fellTree(obstacle);
    return;
  }
  dropObstacle(obstacle);
  farmScene.remove(obstacle.obj);
  playSoundNear('crack', x, z);
  farmState.obsDone.push(id);
  farmState.stats.obs++;
  // Shown at 1.6, below the coin text at 2.3, so that the two can be read together.
  gainMaterials(obstacle, 1.6);
  if (coins > 0) {
    flyCoins(x, 0.8, z, coins);
    popText(x, 2.3, z, `🪙 achou ${coins}!`, '#ffe14a');
  }
  particleBurst(x, z, isWoodObstacle(obstacle) ? '#c8a070' : '#bbbbbb', 14);
  if (spot) refreshPads();
  // Last, so that the stock, the count and the finished id are all in the save.
  saveFarm();
}
