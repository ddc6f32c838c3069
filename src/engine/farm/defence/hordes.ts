// The frame of the hordes, and the way into this folder: an invitation leads to `startHorde`, the attack comes over land or
// from the sea by its `fronts`, and its end is here. What enemies do stands in `zombies`, `critters` and `seaHorde`, who
// stands against them in `slingshot`, `soldiers`, `helpersInHorde` and `defenceBuildings`. The walls have a frame of their
// own, `walls`.
import { particleBurst } from '../core/effects';
import { chooseTune } from '../core/music';
import { farmPlayer } from '../core/player';
import { reportAchievement } from '../core/report';
import { saveFarm } from '../core/save/saveFarm';
import { session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { playSound } from '../core/sound';
import { waits } from '../core/waits';
import { formatNumber } from '../front/format';
import { earnCoins, showCoins } from '../front/gains';
import { forCount } from '../front/grammar';
import { element, setHtmlIfChanged } from '../front/hud';
import { showToast } from '../front/messages';
import { popText } from '../front/pops';
import { dayState } from '../world/sky/day';
import { activeHorde, type Horde, pendingHorde, setActiveHorde } from './activeHorde';
import { isCovered } from './calm';
import { showFoes } from './foeLooks';
import { hordeCritters, seaAttackers, zombies } from './foes';
import { drawForks } from './forks';
import { forgetFronts, keepFrontsOutside } from './fronts';
import { comesNow, hordeKinds } from './hordeKinds';
import { invitation, tickInvitations, whenTheyCome } from './invitations';
import { tickLandHorde } from './landHorde';
import { healEverybody, playerHealth } from './people';
import { tickRepairs } from './repairs';
import { tickSeaHorde } from './seaHorde';
import { tickShots } from './shots';
import { tickSlingshot } from './slingshot';
import { spawnSoldiers, tickSoldiers } from './soldiers';
import { prepareNextFigure, startHorde } from './startHorde';
import { healWalls } from './walls';

interface Outcome {
  readonly text: string;
  /** They are the farm's already. */
  readonly coins: number;
}

/** Whoever is still there so many seconds after the last has come gives up: no attack lasts for ever. */
const patience = 240;
const secondsBetweenMusters = 2;
const confetti = ['#ff6ad8', '#ffe14a', '#6ae0ff', '#8aff6a'];

let untilMuster = 0;
/** What the player has still to be told. */
let outcome: Outcome | null = null;

export function tickHorde(dt: number): void {
  tickSoldiers(dt);
  if (session.visitId) return;
  if (!activeHorde && pendingHorde && comesNow(pendingHorde, dayState.night)) startHorde(pendingHorde);
  setHtmlIfChanged(element('zchip'), chipText());
  if (outcome && !isCovered()) tellOutcome(outcome);
  keepFrontsOutside();
  tickRepairs(dt);
  muster(dt);
  if (activeHorde) attack(activeHorde, dt);
  else if (!pendingHorde) tickInvitations(dt);
  tickSlingshot(dt);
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
  if (pendingHorde) return `<button>${hordeKinds[pendingHorde].icon} ${whenTheyCome(pendingHorde)}</button>`;
  return invitation ? `<button>📯 ${hordeKinds[invitation].icon} Topa uma horda?</button>` : '';
}

/** Pays for those who were beaten; who has only left pays nothing, and without a single one beaten nothing was won. */
function endHorde({ type, total, kills }: Horde): void {
  const { bonus, won, beaten, name, one, icon } = hordeKinds[type];
  const coins = bonus * kills;
  setActiveHorde(null);
  forgetFronts();
  chooseTune('day');
  healWalls();
  healEverybody();
  farmState.nextInvite = Date.now() + waits.nextInvite;
  let text = `${icon} Cansaram e foram embora`;
  if (kills > 0) {
    farmState.nextHorde = Date.now() + waits.nextHorde;
    farmState[won] = (farmState[won] ?? 0) + 1;
    reportAchievement('pmr_horde');
    earnCoins(coins);
    const title = kills < total ? `${icon} Os outros desistiram!` : beaten;
    text = `${title} ${kills} ${forCount(kills, one, name)} · +${formatNumber(coins)} 🪙`;
  }
  if (Object.keys(farmState.damaged).length > 0) text += ' · conserte o que quebrou';
  outcome = { coins, text };
  saveFarm();
}

/** As soon as nothing hides it. */
function tellOutcome({ coins, text }: Outcome): void {
  outcome = null;
  if (coins > 0) celebrate(coins);
  showToast(text, 'gain');
}

function celebrate(coins: number): void {
  const { x, z } = farmPlayer.o.position;
  showCoins(x, 2, z, coins);
  popText(x, 2.4, z, '🏆');
  playSound('done');
  for (const [i, colour] of confetti.entries()) {
    particleBurst(x + 1.6 * Math.sin(i * 1.6), z + 1.6 * Math.cos(i * 1.6), colour, 18);
  }
}
