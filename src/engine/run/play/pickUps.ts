// What the player takes along by touching it: crystals, stars, hearts and mana.
import type { Vector3 } from 'three';
import { translate } from '../../base/language';
import type { Crystal, Heart, ManaGem, Star } from '../../entities/createEntity';
import { colorPowerPalette } from '../../level/colorPowers';
import { numberOf } from '../../level/values';
import { screensConfig } from '../../ui/screensConfig';
import type { Engine } from '../engine';
import { toastLater } from './later';
import { checkPortal, portalMissing } from './portal';

const gold = '#ffd21f';

/**
 * The colour joins `unlocked` before the HUD and the portal are asked about it, the same order in
 * which the debug keys give colours away.
 */
export function takeCrystal(engine: Engine, crystal: Crystal, at: Vector3): void {
  const { color } = crystal;
  const { sfx, ui } = engine;
  const { light, main, name } = colorPowerPalette[color];
  crystal.remove();
  engine.unlocked.add(color);
  sfx.play('crystal');
  engine.burst(at, main, 50, 6);
  engine.burst(at, '#ffffff', 20, 3);
  ui.toast(translate('Cristal {cor}!', { cor: translate(name) }), main);
  engine.showAchievements(engine.progress.crystal());
  ui.flashScreen(light, 0.35);
  // Through `toastLater`, not `later`, so the notice on how to use the colour comes even if
  // another level is loaded within the 700 milliseconds.
  toastLater(engine, 700, translate('Aperte {n}', { n: `[@${color}]` }), light);
  engine.refreshHud();

  checkPortal(engine);
  // Asked only after the new colour counts. With one crystal still to find the list has length 1
  // and nothing is said; the stars are spoken of once they stand alone.
  const { crystals, stars } = portalMissing(engine);
  if (crystals.length === 0 && stars > 0) {
    toastLater(engine, 1400, translate('Faltam {n} estrelas para abrir o portal', { n: stars }), gold);
  }
}

export function takeStar(engine: Engine, star: Star, at: Vector3): void {
  star.remove();
  engine.starsGot.add(star.index);
  engine.sfx.play('crystal', { pitch: 1.5 });
  engine.burst(at, gold, 40, 5);
  engine.burst(at, '#ffffff', 16, 3);
  const { starToast } = screensConfig.hud;
  // A screens config with an empty text here turns the notice off; the star counts all the same.
  if (starToast) engine.ui.toast(translate(starToast), gold);
  engine.refreshHud();
  checkPortal(engine);
  engine.showAchievements(engine.progress.star(engine.def.id, star.index));
}

/** At full health it stays for later. */
export function takeHeart(engine: Engine, heart: Heart, at: Vector3): void {
  // Leaves before `remove`, so the heart stays alive and can be taken by a later touch, once a
  // heart has been lost.
  if (engine.hp >= engine.maxHp) return;
  heart.remove();
  engine.hp++;
  engine.sfx.play('heart');
  engine.burst(at, '#ff6b8a', 26, 4);
  engine.ui.bumpHeart();
  engine.refreshHud();
}

export function takeMana(engine: Engine, gem: ManaGem, at: Vector3): void {
  const { eng } = engine;
  const spells = engine.comp('spells');
  gem.remove();
  // The `spells` component sets the ceiling: with 8 of 10 mana, a gem of 5 leaves 10, not 13.
  if (spells) eng.mana = Math.min(numberOf(spells, 'mana', 0), eng.mana + gem.amount);
  engine.sfx.play('crystal', { pitch: 1.2 });
  engine.burst(at, '#b46bff', 30, 4);
  engine.ui.toast(translate('+{n} mana ✦', { n: gem.amount }), '#c9a8ff');
}
