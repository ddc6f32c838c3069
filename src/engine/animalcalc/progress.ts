// What the app learns of the child, and the stars that it keeps.
import { translate } from '../base/language';
import { toast } from './effects';
import type { AnimalCalcGame } from './game';
import type { CalcOp } from './operations';
import { persist } from './save';
import { sfxUp } from './sounds';
import { type CalcSkill, newSkill, updateSkill } from './tiers';

export function skill({ cfg, save }: AnimalCalcGame, op: CalcOp): CalcSkill {
  save.skills[op] ??= newSkill(cfg.level);
  return save.skills[op];
}

/** The tier in force: the one chosen by hand, else the automatic one. */
export function tierOf(game: AnimalCalcGame, op: CalcOp): number {
  return game.save.manual[op] || skill(game, op).tier;
}

/** Lets the operation's tier follow an answer, unless the child has chosen the tier. */
export function record(game: AnimalCalcGame, op: CalcOp, ok: boolean): void {
  if (game.save.manual[op]) return;
  const { change, skill: next } = updateSkill(skill(game, op), ok);
  game.save.skills[op] = next;
  persist(game.save);
  if (change > 0) {
    toast(game, translate('Subiu para o nível {n}!', { n: next.tier }), true);
    sfxUp(game);
  } else if (change < 0) {
    toast(game, translate('Vamos praticar um pouquinho mais!'));
  }
}

/** One more right answer in a row. */
export function raiseStreak(game: AnimalCalcGame): void {
  game.streak++;
  if (game.streak <= game.save.best) return;
  game.save.best = game.streak;
  persist(game.save);
}
