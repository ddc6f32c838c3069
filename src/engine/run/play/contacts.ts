// What the player touches in a level, and what that does.
import { Vector3 } from 'three';
import { translate } from '../../base/language';
import { Crystal, Heart, Portal, Star } from '../../entities/createEntity';
import type { Entity } from '../../entities/entity';
import { colorPowerNames, colorPowerPalette } from '../../level/colorPowers';
import type { ColorPower } from '../../level/definition';
import { alongAxis } from '../../level/views';
import { screensConfig } from '../../ui/screensConfig';
import type { Engine } from '../engine';
import { starsNeeded } from '../load/loading';
import { completeLevel } from './gameplay';

const gold = '#ffd21f';

/** Run time in seconds between two hints that the portal is closed. */
const portalNagPause = 2.5;

/** How far the player must reach into an entity's cell. */
const touchMargin = 0.12;

const center = new Vector3();

export function checkTouches(engine: Engine): void {
  for (const entity of engine.entities) {
    if (!entity.alive || !touches(engine, entity)) continue;
    entity.center(center);
    if (entity instanceof Crystal) takeCrystal(engine, entity);
    else if (entity instanceof Star) takeStar(engine, entity);
    else if (entity instanceof Heart) takeHeart(engine, entity);
    else if (entity instanceof Portal && !entity.open) nagAtPortal(engine);
    else if (entity instanceof Portal) {
      completeLevel(engine, center);
      return;
    }
  }
}

/** In the plane of the view: depth does not count. */
function touches({ player, view }: Engine, { pos: [x, y, z] }: Entity): boolean {
  const across = Math.abs(alongAxis(x, z, view) - player.u(view));
  return across < 0.5 + player.hw - touchMargin && Math.abs(y - player.y) < 0.5 + player.hh - touchMargin;
}

function takeCrystal(engine: Engine, crystal: Crystal): void {
  const color = colorPowerNames.find(name => name === crystal.def.color);
  if (!color) return;
  const { light, main, name } = colorPowerPalette[color];
  crystal.remove();
  engine.unlocked.add(color);
  engine.sfx.play('crystal');
  engine.burst(center, main, 50, 6);
  engine.burst(center, '#ffffff', 20, 3);
  engine.ui.toast(translate('Cristal {cor}!', { cor: translate(name) }), main);
  engine.showAchievements(engine.progress.crystal());
  const number = colorPowerNames.indexOf(color) + 1;
  setTimeout(() => engine.ui.toast(translate('Aperte {n}', { n: number }), light), 700);
  checkPortal(engine);
  const stars = missingStars(engine);
  if (stars === 0 || missingCrystals(engine).length > 0) return;
  const text = translate('Faltam {n} estrelas para abrir o portal', { n: stars });
  setTimeout(() => engine.ui.toast(text, gold), 1400);
}

function takeStar(engine: Engine, star: Star): void {
  star.remove();
  engine.starsGot.add(star.index);
  engine.sfx.play('crystal', { pitch: 1.5 });
  engine.burst(center, gold, 40, 5);
  engine.burst(center, '#ffffff', 16, 3);
  engine.ui.toast(translate(screensConfig.hud.starToast), gold);
  engine.refreshHud();
  checkPortal(engine);
  engine.showAchievements(engine.progress.star(engine.def.id, star.index));
}

/** At full health it stays for later. */
function takeHeart(engine: Engine, heart: Heart): void {
  if (engine.hp >= engine.maxHp) return;
  heart.remove();
  engine.hp++;
  engine.sfx.play('heart');
  engine.burst(center, '#ff6b8a', 26, 4);
  engine.refreshHud();
}

function missingCrystals({ def, unlocked }: Engine): ColorPower[] {
  return def.requiredCrystals.filter(color => !unlocked.has(color));
}

function missingStars(engine: Engine): number {
  return Math.max(0, starsNeeded(engine) - engine.starsGot.size);
}

/** Opens the way out once nothing is missing for it. */
function checkPortal(engine: Engine): void {
  if (missingCrystals(engine).length > 0 || missingStars(engine) > 0) return;
  let opened = false;
  for (const entity of engine.entities) {
    if (!(entity instanceof Portal) || entity.open) continue;
    entity.setOpen(true);
    opened = true;
  }
  if (opened) setTimeout(() => engine.ui.toast(translate('O portal se abriu!')), 900);
}

function nagAtPortal(engine: Engine): void {
  const since = engine.stats.time - engine.portalNagT;
  // The run time starts anew with every run.
  if (since >= 0 && since < portalNagPause) return;
  engine.portalNagT = engine.stats.time;
  const stars = missingStars(engine);
  const missing = missingCrystals(engine).map(color => translate(colorPowerPalette[color].name).toLowerCase());
  const parts = [missing.join(', '), stars > 0 ? translate('{n} estrelas', { n: stars }) : ''];
  const o = parts.filter(part => part).join(' + ');
  engine.ui.toast(translate('Portal fechado — falta: {o}', { o }), '#ffb0a0');
  engine.sfx.play('deny');
}
