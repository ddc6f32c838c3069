// The way to every skill: whether the hero can cast it now, what it costs, and where it is aimed.
import { translate } from '../../../base/language';
import { entryOf, type Skill } from '../../data/design';
import { sound } from '../effects';
import { type Aim, classOf, type RpgGame } from '../game';
import { aimPoint } from '../hero/aim';
import { gainRes, rank } from '../heroState';
import { skillKinds } from '../skills/kinds';
import type { RpgUnit } from '../unit';

/** A held key tells only so often that the resource doesn't suffice, in seconds. */
const denyTime = 0.6;

/** Tells whether it went off. */
export function castSkill(game: RpgGame, id: string, aim?: Aim): boolean {
  const { control, design, heroUnit: hero } = game;
  const skill = entryOf(design.skills, id);
  if (!hero || !skill || !canCast(game, hero, id, skill)) return false;
  const at = aim ?? aimPoint(game, skill.range ?? classOf(game).range);
  const cost = pay(game, id, skill);
  hero.face(at.x, at.z);
  if (control.order?.type !== 'attack') control.order = undefined;
  hero.path = [];
  hero.actor.play('fight', true);
  const cast = { id, skill, hero, dir: { ...hero.actor.facing }, aim: at, rank: rank(game, id) };
  if (entryOf(skillKinds, skill.kind)?.(game, cast) !== false) return true;
  gainRes(game, cost);
  game.cooldowns[id] = 0;
  return false;
}

/** Only what the player can't see by himself is told to him. */
function canCast(game: RpgGame, { dead, stun, windup }: RpgUnit, id: string, { cost = 0, kind, name }: Skill): boolean {
  const { cheat, cooldowns, host, phase, res, whirl } = game;
  if (dead || stun > 0 || windup > 0 || phase !== 'play') return false;
  if (rank(game, id) === 0) {
    const where = 'Aprenda {s} na tela de habilidades';
    host.toast(translate(host.device() === 'touch' ? where : `${where} (H)`, { s: translate(name) }), '#ffb0a0');
    return false;
  }
  if ((cooldowns[id] ?? 0) > 0) return false;
  if (res < cost && !cheat.infRes) {
    deny(game);
    return false;
  }
  return whirl.t <= 0 || kind === 'whirl';
}

function deny(game: RpgGame): void {
  const { cooldowns, ui } = game;
  if ((cooldowns._nores ?? 0) > 0) return;
  cooldowns._nores = denyTime;
  sound(game, 'rpg_deny', 'deny', { vol: 0.5 });
  ui.flashRes();
}

/** Gives what it took of the resource. */
function pay(game: RpgGame, id: string, { cd = 0, cost = 0 }: Skill): number {
  const { cheat, cooldowns, stats } = game;
  const isUsual = classOf(game).skills[0] === id;
  cooldowns[id] = cheat.noCd ? 0.08 : cd / (isUsual ? 1 + stats.ias : 1);
  if (cheat.infRes) return 0;
  game.res -= cost;
  return cost;
}
