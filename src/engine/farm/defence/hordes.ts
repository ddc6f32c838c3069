// The frame of the hordes, and the way into this folder: an invitation leads to `startHorde`, the attack goes over land or
// comes from the sea, and its end is here. What enemies do stands in `zombies`, `critters` and `seaHorde`, who stands
// against them in `soldiers`, `helpersInHorde` and `defenceBuildings`. The walls have a frame of their own, `walls`.
import { particleBurst } from '../core/effects';
import { chooseTune } from '../core/music';
import { farmPlayer } from '../core/player';
import { reportAchievement } from '../core/report';
import { saveFarm } from '../core/save/saveFarm';
import { session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { playSound } from '../core/sound';
import { waits } from '../core/waits';
import { flyCoins } from '../front/gains';
import { forCount } from '../front/grammar';
import { element, setHtmlIfChanged } from '../front/hud';
import { showToast } from '../front/messages';
import { popText } from '../front/pops';
import { dayState } from '../world/sky/day';
import { activeHorde, type Horde, pendingHorde, setActiveHorde } from './activeHorde';
import { showFoes } from './foeLooks';
import { hordeCritters, seaAttackers, zombies } from './foes';
import { drawForks } from './forks';
import { comesNow, hordeKinds } from './hordeKinds';
import { tickInvitations, whenTheyCome } from './invitations';
import { tickLandHorde } from './landHorde';
import { healEverybody, playerHealth } from './people';
import { tickRepairs } from './repairs';
import { tickSeaHorde } from './seaHorde';
import { tickShots } from './shots';
import { spawnSoldiers, tickSoldiers } from './soldiers';
import { prepareNextFigure, startHorde } from './startHorde';
import { healWalls } from './walls';

/** Whoever is still there so many seconds after the last has come gives up: no attack lasts for ever. */
const patience = 240;
const secondsBetweenMusters = 2;
const confetti = ['#ff6ad8', '#ffe14a', '#6ae0ff', '#8aff6a'];

let untilMuster = 0;

export function tickHorde(dt: number): void {
  tickSoldiers(dt);
  if (session.visitId) return;
  if (!activeHorde && pendingHorde && comesNow(pendingHorde, dayState.night)) startHorde(pendingHorde);
  setHtmlIfChanged(element('zchip'), chipText());
  tickRepairs(dt);
  muster(dt);
  if (activeHorde) attack(activeHorde, dt);
  else if (!pendingHorde) tickInvitations(dt);
  tickShots(dt);
  showFoes(dt);
  drawForks();
}

/** New barracks, and those that were merged, let out their soldiers. */
function muster(dt: number): void {
  untilMuster -= dt;
  if (untilMuster > 0) return;
  untilMuster = secondsBetweenMusters;
  spawnSoldiers();
}

function attack(horde: Horde, dt: number): void {
  prepareNextFigure();
  horde.sinceLast += dt;
  if (horde.sinceLast > patience) horde.isLeaving = true;
  if (horde.type === 'mar') tickSeaHorde(horde, dt);
  else tickLandHorde(horde, dt);
  if (horde.left === 0 && livingFoes() === 0) endHorde(horde);
}

function livingFoes(): number {
  return zombies.length + hordeCritters.length + seaAttackers.length;
}

function chipText(): string {
  if (activeHorde) {
    const { icon, name, one } = hordeKinds[activeHorde.type];
    const count = livingFoes() + activeHorde.left;
    const people =
      activeHorde.type === 'zumbi' ? `❤️ ${Math.max(0, Math.round(playerHealth))}` : `🍽 ${farmState.pantry}`;
    return `${icon} ${count} ${forCount(count, one, name)} · ${people}`;
  }
  return pendingHorde ? `${hordeKinds[pendingHorde].icon} ${whenTheyCome(pendingHorde)}` : '';
}

/** Pays for those who were beaten; who has only left pays nothing, and without a single one beaten nothing was won. */
function endHorde({ type, total, kills }: Horde): void {
  const { bonus, won, beaten, name, one, icon } = hordeKinds[type];
  const coins = bonus * kills;
  setActiveHorde(null);
  chooseTune('day');
  healWalls();
  healEverybody();
  farmState.nextInvite = Date.now() + waits.nextInvite;
  const repair = Object.keys(farmState.damaged).length > 0 ? ' · conserte o que quebrou' : '';
  if (kills > 0) {
    farmState[won] = (farmState[won] ?? 0) + 1;
    reportAchievement('pmr_horde');
    celebrate(coins);
    showToast(
      `${kills < total ? `${icon} Os outros desistiram!` : beaten} ${kills} ${forCount(kills, one, name)} · +${coins} 🪙${repair}`,
      'gain',
    );
  } else {
    showToast(`${icon} Cansaram e foram embora${repair}`);
  }
  saveFarm();
}

function celebrate(coins: number): void {
  const { x, z } = farmPlayer.o.position;
  flyCoins(x, 2, z, coins);
  popText(x, 2.4, z, '🏆');
  playSound('done');
  for (const [i, colour] of confetti.entries()) {
    particleBurst(x + 1.6 * Math.sin(i * 1.6), z + 1.6 * Math.cos(i * 1.6), colour, 18);
  }
}
