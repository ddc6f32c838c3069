// What the player's hand does: pointer, keys, and what they are read as once a frame.
import type { RpgGame } from '../game';
import { drinkPotion } from '../loot/consumables';
import { saveNow } from '../saving';
import { castHeld, castRmb, castWish } from './casts';
import { dodge } from './dodge';
import { interactNear } from './interact';
import { listenToKeys } from './keys';
import { clickWorld } from './orders';
import { listenToPointer } from './pointer';
import { steersByStick } from './steer';

/** Seconds from one click to the next while the button stays down. */
const holdTime = 0.15;

export function bindInput(game: RpgGame): void {
  listenToPointer(game);
  listenToKeys(game);
  // A phone may end a page that nobody sees, and tell it nothing more. Who comes back learns what another tab has done.
  const { signal } = game;
  const save = (): void => saveNow(game);
  document.addEventListener('visibilitychange', save, { signal });
  window.addEventListener('pagehide', save, { signal });
}

export function updateHeroInput(game: RpgGame, dt: number): void {
  const { control, heroUnit, host, phase } = game;
  if (!heroUnit || heroUnit.dead || phase !== 'play') {
    // A new life begins with a new press.
    control.leftDown = false;
    control.rightDown = false;
    return;
  }
  if (control.padTaken) return;
  if (steersByStick(game)) control.movedAt = Number.NEGATIVE_INFINITY;
  if (host.hit('rotateLeft')) drinkPotion(game, 'hp');
  if (host.hit('rotateRight')) drinkPotion(game, 'mp');
  castWish(game, dt);
  castHeld(game);
  if (host.hit('special')) interactNear(game);
  if (host.hit('dash')) dodge(game);
  if (control.rightDown) castRmb(game, false);
  if (!control.leftDown) return;
  control.moveTime -= dt;
  if (control.moveTime > 0) return;
  control.moveTime = holdTime;
  clickWorld(game, false);
}
