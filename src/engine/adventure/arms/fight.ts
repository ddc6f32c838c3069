// What the player's attack does in this level: blows with tools, or spells.
import { Vector3 } from 'three';
import { translate } from '../../base/language';
import type { ComponentRecord } from '../../level/definition';
import type { Engine } from '../../run/engine';
import { facingDir } from '../../run/play/controllers';
import { deny } from '../../run/play/mishaps';
import { openPowers } from '../powers/powersScreens';
import { wrongToolHint } from '../powers/toolHint';
import { sprayWater } from '../powers/waterPack';
import { slash, spinAround, strengthFactor } from './blows';
import { holdOwned, ownedTools, selectTool, spins } from './kits';
import { shootMagic } from './missiles';
import { updateSpells } from './spells';

const nextToolKeys = ['Tab', 'Pad4'];
/**
 * By place among the tools owned, not by tool: without a broom, Digit6 takes whatever comes
 * second.
 */
const toolKeys = ['Digit5', 'Digit6', 'Digit7', 'Digit8'];
const powersKeys = ['KeyI', 'Pad11'];

/** Damage of the magic shot. */
const shotDamage = 8;

/**
 * Both are used again in every frame, so whoever needs a value for longer has to copy it.
 */
const place = new Vector3();
const direction = new Vector3();

/** Once a frame while the level is played. */
export function updateFight(engine: Engine, dt: number): void {
  // A level with this component fights with tools; without it the same call serves the spells, and
  // no cooldown is counted here.
  const combat = engine.comp('combat');
  if (combat) updateCombat(engine, combat, dt);
  else updateSpells(engine);
}

function updateCombat(engine: Engine, combat: ComponentRecord, dt: number): void {
  const { arms, input } = engine;
  // Stopping at exactly 0 matters: the attack below asks for `=== 0`.
  arms.attackT = Math.max(0, arms.attackT - dt);
  arms.spinT = Math.max(0, arms.spinT - dt);
  if (input.pressed.size > 0) {
    changeTool(engine);
    if (powersKeys.some(key => input.key(key))) {
      openPowers(engine);
      // The key that opens the powers ends the fight's frame, so no blow falls in it.
      return;
    }
  }
  // Comes after the change of tool, so that a newly chosen one already serves this frame's attack.
  if (!holdOwned(engine)) {
    if (input.hit('attack')) deny(engine, translate('A Tiri ainda não tem nada para usar'));
    return;
  }
  place.copy(engine.player);
  if (input.hit('attack') && arms.attackT === 0) attack(engine, combat);
  if (spins(engine, combat) && input.hit('special')) spinAround(engine, combat, place);
}

function changeTool(engine: Engine): void {
  const { arms, input } = engine;
  const owned = ownedTools(engine);
  // Goes round: the last of three gives (2 + 1) % 3 = 0. A tool no longer owned has index -1 and
  // leads to the first; with none owned the index is NaN and `next` undefined.
  const next = owned[(owned.indexOf(arms.kit) + 1) % owned.length];
  if (next && nextToolKeys.some(key => input.key(key))) selectTool(engine, next);
  for (const [i, key] of toolKeys.entries()) {
    const kit = owned[i];
    if (kit && input.key(key)) selectTool(engine, kit);
  }
}

function attack(engine: Engine, combat: ComponentRecord): void {
  const { arms, avatar } = engine;
  direction.copy(facingDir(engine));
  wrongToolHint(engine, place, direction);
  avatar.attack();
  if (arms.kit === 'water') sprayWater(engine, place, direction);
  else if (arms.kit === 'shot') {
    // Strength raises the shot as it does the blows: at strength 2 with 25 per step, 8 * 1.5 = 12.
    shootMagic(engine, place, direction, Math.round(shotDamage * strengthFactor(engine, combat)));
  } else slash(engine, combat, place, direction);
}
