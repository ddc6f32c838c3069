// The player's hand on the hero's skills.
import { skillBar } from '../../data/heroes';
import { castSkill } from '../combat/castSkill';
import { classOf, type RpgGame } from '../game';
import { rank } from '../heroState';
import { aimPoint } from './aim';
import { attackOrder, giveOrder } from './orders';
import { keyMove } from './steer';

/** The actions that cast the skills of the bar, in its order. */
const barActions = ['green', 'blue', 'red', 'yellow'] as const;

/** What keys and pads hold is cast as often as it can be. */
export function castHeld(game: RpgGame): void {
  const { hero, host } = game;
  if (!hero) return;
  barActions.forEach((action, place) => {
    const isHit = host.hit(action);
    if (!isHit && !host.held(action)) return;
    const skill = skillBar(hero)[place];
    if (skill) cast(game, skill, isHit);
  });
  if (!host.hit('attack') && !host.held('attack')) return;
  strikeNear(game);
}

/** Who fights hand to hand goes for whom he can't reach yet, if that isn't far and nobody leads him elsewhere. */
const approach = 3.2;

/** The usual attack, as long as its button is held. */
export function strikeNear(game: RpgGame): void {
  const { control, heroUnit } = game;
  const { range, skills } = classOf(game);
  const [basic] = skills;
  if (!heroUnit || !basic) return;
  const aim = aimPoint(game, range);
  const { unit } = aim;
  const distance = unit ? heroUnit.dist(unit) - unit.radius : 0;
  const way = keyMove(game);
  if (!unit || distance <= range || distance > approach || way.x !== 0 || way.z !== 0) castSkill(game, basic, aim);
  else if (control.order?.type !== 'attack' || control.order.unit !== unit) giveOrder(game, attackOrder(unit));
}

/** The right button's skill. Whom the pointer is on is from now on the one that is shown. */
export function castRmb(game: RpgGame, isHit = true): void {
  const { control, hero } = game;
  if (!hero) return;
  if (control.hover?.faction === 1) control.selected = control.hover;
  cast(game, hero.rmb || (classOf(game).skills[0] ?? ''), isHit);
}

/** One that isn't learnt yet tells so once for each press. */
function cast(game: RpgGame, skill: string, isHit: boolean): void {
  if (!isHit && rank(game, skill) === 0) return;
  if (!isHit || isFree(game, skill)) castSkill(game, skill);
  else Object.assign(game.control.wish, { skill, t: wishTime });
}

/** Seconds for which a press that came a little too early counts. */
const wishTime = 0.4;

/** Once a frame: a skill that was pressed in the middle of a blow follows it. */
export function castWish(game: RpgGame, dt: number): void {
  const { wish } = game.control;
  if (wish.t <= 0) return;
  wish.t -= dt;
  if (!isFree(game, wish.skill)) return;
  wish.t = 0;
  castSkill(game, wish.skill);
}

function isFree({ cooldowns, heroUnit }: RpgGame, skill: string): boolean {
  return heroUnit !== undefined && heroUnit.windup <= 0 && heroUnit.stun <= 0 && !((cooldowns[skill] ?? 0) > 0);
}
