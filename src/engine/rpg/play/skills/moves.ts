// Skills by which the hero is elsewhere.

import { addArea } from '../combat/areas';
import { hitBy, skillDamage } from '../combat/damage';
import { goldColor, ground, pixel, puff, ringFx, shake, sound } from '../effects';
import type { RpgGame } from '../game';
import { enemiesIn, step } from '../move';
import type { RpgUnit } from '../unit';
import { eachFrame, type SkillCast } from './cast';

/** Blocks a frame. */
const dashStep = 0.25;
const rollStep = 0.3;

/** So many steps lie between two of the pale pictures that he leaves behind. */
const ghostGap = 4;

/** Runs through all that stands in his way, and ends with a blow all around. */
export function dash(game: RpgGame, { aim, dir, hero, id, rank, skill }: SkillCast): void {
  const { radius = 1.6, range = 7, stun = 1 } = skill;
  // He never runs past the aim: 3 blocks are 12 steps. An aim at his own feet gives none, and only
  // the last blow follows.
  const steps = Math.ceil(Math.min(range, hero.dist(aim)) / dashStep);
  // Shared by the run and the last blow, so nobody is struck twice: whoever took 0.7 on the way
  // doesn't take the full blow as well.
  const struck = new Set<RpgUnit>();
  const strike = (reach: number, mult: number, seconds: number): void => {
    for (const unit of enemiesIn(game, hero.x, hero.z, reach)) {
      if (struck.has(unit)) continue;
      struck.add(unit);
      hitBy(game, unit, skillDamage(game, id, mult), 'fisico', hero);
      // Replaces what was left of an earlier stun; the two don't add up.
      unit.stun = seconds;
    }
  };
  let done = 0;
  let isFree = true;
  sound(game, 'rpg_swing', 'dash', { pitch: 0.7 });
  // Answers `true` as long as he runs. Once the steps are done or something stops him, the next
  // frame brings the last blow and ends it.
  eachFrame(game, () => {
    if (done < steps && isFree && !hero.dead) {
      if (done % ghostGap === 0) leaveGhost(game, hero);
      isFree = step(game, hero, dashStep * dir.x, dashStep * dir.z);
      done++;
      // His legs go on, though it isn't he who walks.
      hero.actor.play('run');
      // Set from the steps taken, so the legs keep pace with the dash.
      hero.actor.animT = 0.04 * done;
      dust(game, hero);
      strike(0.9, 0.7, stun);
      return true;
    }
    strike(radius, 1, stun * (1 + 0.05 * rank));
    shake(game, 0.15);
    ringFx(game, hero.x, hero.z, goldColor, radius, 0.3);
    return false;
  });
}

/** Leaps back, and leaves something hot where he stood. */
export function roll(game: RpgGame, { dir, hero, id, skill }: SkillCast): void {
  // The usual 5 blocks make 16.7 steps, rounded up to 17.
  const steps = Math.ceil((skill.range ?? 5) / rollStep);
  // Kept before he moves, because the trap must lie where he stood.
  const { x, z } = hero;
  const { dmg } = skillDamage(game, id);
  addArea(game, { kind: 'trap', x, z, radius: 0.9, life: 8, tick: 0.1, dmg, el: 'fogo', faction: 0, color: '#ff9a3a' });
  sound(game, 'rpg_swing', 'jump', { pitch: 1.3 });
  let done = 0;
  eachFrame(game, () => {
    if (done % ghostGap === 0) leaveGhost(game, hero);
    // The minus takes him away from the aim. A dead hero isn't moved any more.
    const isFree = !hero.dead && step(game, hero, -rollStep * dir.x, -rollStep * dir.z);
    done++;
    const goesOn = isFree && done < steps;
    // Half a sine wave: up to 0.5 in the middle and down again. It is set to 0 at any end, so that
    // a wall doesn't leave his picture hanging in the air.
    hero.actor.hop = goesOn ? 0.5 * Math.sin((Math.PI * done) / steps) : 0;
    if (!goesOn) dust(game, hero);
    return goesOn;
  });
}

/** Is there at once, where he can see and stand. */
export function blink(game: RpgGame, { aim, dir, hero, skill }: SkillCast): void {
  const { grid } = game;
  const from = { x: hero.x, z: hero.z };
  const at = (length: number): [x: number, z: number] => [from.x + length * dir.x, from.z + length * dir.z];
  // Sight is measured from where he started, so he can't leap through what blocks it.
  const canBe = (x: number, z: number): boolean => grid.fits(x, z) && grid.los(from.x, from.z, x, z, true);
  let length = Math.min(skill.range ?? 8, hero.dist(aim));
  // Comes back towards the start until a place will do. The length can slip below zero, from 0.1
  // to -0.2, and `Math.max` then leaves him where he is.
  while (length > 0 && !canBe(...at(length))) length -= 0.3;
  const [x, z] = at(Math.max(0, length));
  for (const [color, place] of [['#a05aff', from] as const, ['#f0e0ff', { x, z }] as const]) {
    puff(game, 24, [place.x, ground + 0.7, place.z], { up: 0.8, spread: 2, life: 0.6, size: 3 * pixel, color });
  }
  Object.assign(hero, { x, z });
  sound(game, 'rpg_portal', 'portal', { vol: 0.6, pitch: 1.5 });
}

/**
 * The place is copied as numbers, so the picture stays behind while the unit runs on.
 */
function leaveGhost({ effects }: RpgGame, unit: RpgUnit): void {
  effects.push({ kind: 'ghost', unit, x: unit.x, z: unit.z, life: 0.15, t: 0 });
}

function dust(game: RpgGame, { x, z }: RpgUnit): void {
  puff(game, 2, [x, ground + 0.1, z], { up: 0.4, spread: 0.6, life: 0.35, size: 2 * pixel, color: '#cfc2a0' });
}
