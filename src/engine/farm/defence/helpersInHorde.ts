// What the helpers do while a horde attacks: they go for it with their forks, and who is hurt goes home.
import { type FarmHelper, homeOf } from '../core/crew/helpers';
import { clearHelperTask } from '../core/crew/tasks';
import { walkTo } from '../core/ground/walking';
import { yawTo } from '../core/math';
import { popText } from '../front/pops';
import { activeHorde } from './activeHorde';
import { hasHospital } from './defenceBuildings';
import { showFork } from './forks';
import { closesIn, huntOf } from './hunting';

const walkHome = 4;
const againstZombies = { range: 45, speed: 3.4 };
const againstCritters = { range: 14, speed: 4.2 };
const reach = 1.1;
const secondsBetweenBlows = 0.8;
const damage = 10;
/** How much faster the hurt recover where there is a hospital. */
const nursing = 3;

export function helperInHorde(helper: FarmHelper, index: number, dt: number): void {
  if (helper.task) clearHelperTask(helper);
  if (helper.hurtLeft > 0) {
    helper.hurtLeft -= dt * (hasHospital ? nursing : 1);
    goHome(helper, index, dt);
    return;
  }
  const isNight = activeHorde?.type === 'zumbi';
  const { range, speed } = isNight ? againstZombies : againstCritters;
  const hunt = huntOf(helper, range, dt);
  const { foe } = hunt;
  if (!foe) {
    goHome(helper, index, dt);
    return;
  }
  if (closesIn(helper, hunt, foe, reach, speed, dt)) {
    helper.setMoving(false);
    helper.o.rotation.y = yawTo(helper.o.position, foe);
    if (isNight && hunt.untilBlow <= 0) {
      hunt.untilBlow = secondsBetweenBlows;
      foe.hp -= damage;
      popText(foe.x, 2, foe.z, '🔱', '#ffffff');
    }
  }
  if (isNight) showFork(helper.o, Math.max(0, hunt.untilBlow / secondsBetweenBlows));
}

/** Each has a place of his own before his house: a crowd at one door would be in its own way. */
function goHome(helper: FarmHelper, index: number, dt: number): void {
  const { idle } = homeOf(helper, index);
  walkTo(helper, idle.x, idle.z, walkHome, dt);
}
