// Who can be hurt in an attack, and what becomes of him: everybody gets up again.
import { pushCamera } from '../core/camera';
import { frameClock } from '../core/clock';
import { type FarmHelper, fullHealth, helpers } from '../core/crew/helpers';
import { particleBurst } from '../core/effects';
import { farmhousePos, houseFront } from '../core/ground/places';
import { farmPlayer } from '../core/player';
import { bumpHud } from '../front/hud';
import { showToast } from '../front/messages';
import { popText } from '../front/pops';
import { inHouse } from '../house/inside';
import { isAway } from '../vehicles/crews';
import { teleportPlayer } from '../vehicles/teleport';
import type { FarmCharacter } from '../world/life/characters';
import { type Soldier, soldierHealth, soldiers } from './soldierList';

const fullPlayerHealth = 100;
const healthAfterFaint = 60;
const secondsHurt = 15;
const blow = 15;
/** Who has just got up again is left alone for so long. */
const secondsOfPeace = 6;

export let playerHealth = fullPlayerHealth;
let peaceUntil = 0;

/** Who is on his feet and in the open, as of the last `findPeople`. */
export const people: FarmCharacter[] = [];

export function healEverybody(): void {
  playerHealth = fullPlayerHealth;
  for (const helper of helpers) {
    helper.hp = fullHealth;
    helper.hurtLeft = 0;
  }
}

export function findPeople(): void {
  people.length = 0;
  if (!inHouse && frameClock.time >= peaceUntil) people.push(farmPlayer);
  people.push(...soldiers);
  for (const helper of helpers) if (helper.hurtLeft <= 0 && !isAway(helper)) people.push(helper);
}

export function hurtPerson(person: FarmCharacter): void {
  if (person === farmPlayer) {
    hurtPlayer();
    return;
  }
  const soldier = soldiers.find(other => other === person);
  if (soldier) hurtSoldier(soldier);
  const helper = helpers.find(other => other === person);
  if (helper) hurtHelper(helper);
}

function hurtPlayer(): void {
  playerHealth -= blow;
  feelBlow();
  if (playerHealth > 0) return;
  playerHealth = healthAfterFaint;
  peaceUntil = frameClock.time + secondsOfPeace;
  const { x, z } = houseFront(farmhousePos);
  teleportPlayer({ x, z: z + 0.5 });
  showToast('😵 Você desmaiou e acordou em casa');
}

/** The player notices it wherever he looks: at the farmer, at his health, or at nothing. */
function feelBlow(): void {
  const { x, z } = farmPlayer.o.position;
  popText(x, 2, z, `💔 -${blow}`, '#ffb0a0');
  particleBurst(x, z, '#ff6a7a', 8);
  pushCamera();
  bumpHud('zchip');
}

function hurtHelper(helper: FarmHelper): void {
  helper.hp -= blow;
  if (helper.hp > 0 || helper.hurtLeft > 0) return;
  helper.hp = fullHealth;
  helper.hurtLeft = secondsHurt;
  showToast('🤕 Um ajudante se machucou e voltou pra casa');
}

function hurtSoldier(soldier: Soldier): void {
  soldier.hp -= blow;
  if (soldier.hp > 0) return;
  soldier.hp = soldierHealth;
  soldier.o.position.set(soldier.home.x, 0, soldier.home.z);
}
