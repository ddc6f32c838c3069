// What works by itself once the player owns it: strength, more hearts, and a shield that comes back.
import { numberOf } from '../../level/values';
import type { Engine } from '../../run/engine';
import { refreshStats } from '../runState';

/** Seconds until a spent shield is back. */
const shieldTime = 10;

/** After every change of the player's items. */
export function applyUpgrades(engine: Engine): void {
  const { arms, rules } = engine;
  arms.strength = rules.count('forca');
  const health = engine.comp('health');
  if (!health) return;
  const most = numberOf(health, 'max', 3) + rules.count('vida');
  const more = most - engine.maxHp;
  if (more === 0) return;
  engine.maxHp = most;
  engine.hp = Math.min(most, engine.hp + Math.max(0, more));
  engine.refreshHud();
}

/** Once a frame while the tools show. */
export function rechargeShield(engine: Engine, dt: number): void {
  const { arms, eng, rules, state } = engine;
  if (state !== 'playing' || eng.shield || rules.count('escudo') === 0) return;
  arms.shieldT += dt;
  if (arms.shieldT <= shieldTime) return;
  arms.shieldT = 0;
  eng.shield = true;
  refreshStats(engine);
}
