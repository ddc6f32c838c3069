// The broom sweeps goo off the ground, and what lay under it appears.
import { Vector3 } from 'three';
import { pixelsPerUnit } from '../../base/common';
import { translate } from '../../base/language';
import type { Dirt } from '../../entities/createEntity';
import type { Entity } from '../../entities/entity';
import type { Engine } from '../../run/engine';
import { saveHub } from '../hub';

/** How near something must lie to be under it. */
const under = { side: 0.6, height: 1.1 };

const gold = '#ffd21f';

const place = new Vector3();

/** One stroke at a blob. */
export function sweepDirt(engine: Engine, dirt: Dirt): void {
  const { fx, rules, sfx } = engine;
  dirt.center(place).y -= 0.3;
  const size = 3 / pixelsPerUnit;
  fx.spawn({ pos: place, spread: 2, life: 0.5, size, sizeEnd: size / 3, color: '#9a8458', drag: 4 }, 10);
  sfx.play('ui_move', { pitch: 0.7, vol: 0.4 });
  if (!dirt.sweep()) return;
  revealUnder(engine, dirt);
  engine.burst(dirt.center(place), '#fff6c8', 26, 4);
  sfx.play('heart', { pitch: 1.2 });
  rules.add('limpeza', 1);
  rules.fire('clean', dirt.def.tag || 'sujeira');
  saveHub(engine);
}

/** Uncovers what the level hides at this place. */
function revealUnder(engine: Engine, source: Entity): void {
  const { adventure, entities, ui } = engine;
  for (const entity of entities) {
    if (entity === source || !entity.def.hidden || adventure.revealed.has(entity) || !liesUnder(entity, source))
      continue;
    adventure.revealed.add(entity);
    // Something else may have shown it before.
    if (entity.alive) continue;
    entity.revive();
    engine.burst(entity.center(place), gold, 30, 4);
    ui.toast(translate('Tinha algo debaixo da gosma!'), gold, 'reveal');
  }
}

function liesUnder({ pos: [x, y, z] }: Entity, { pos }: Entity): boolean {
  return (
    Math.abs(x - pos[0]) <= under.side && Math.abs(z - pos[2]) <= under.side && Math.abs(y - pos[1]) <= under.height
  );
}
