// What each kind of skill does.
import type { SkillKind } from '../../data/design';
import type { RpgGame } from '../game';
import { curse, nova, shout } from './around';
import { raise, summon } from './callings';
import type { SkillCast } from './cast';
import { chain } from './chain';
import { cloud, hammer, meteor, rain } from './grounds';
import { melee } from './melee';
import { blink, dash, roll } from './moves';
import { shots } from './shots';
import { whirl } from './whirlState';

/** One that answers `false` has found nothing to do, and costs nothing. */
type SkillEffect = (game: RpgGame, cast: SkillCast) => unknown;

export const skillKinds: Readonly<Record<SkillKind, SkillEffect>> = {
  melee,
  projectile: shots,
  chain,
  raise,
  nova,
  dash,
  blink,
  meteor,
  cloud,
  summon,
  buff: shout,
  curse,
  whirl,
  hammer,
  roll,
  rain,
};
