// The spells of a level that has them: a magic missile and a ring of fire, both for mana.
import { Vector3 } from 'three';
import { translate } from '../../base/language';
import type { ComponentRecord } from '../../level/definition';
import { numberOf } from '../../level/values';
import type { Engine } from '../../run/engine';
import { facingDir } from '../../run/play/controllers';
import { deny } from '../../run/play/mishaps';
import { novaFlash } from './flashes';
import { explode, launch } from './missiles';

const missile = { color: '#a45cff', raised: 0.1, pose: 0.35 };
const nova = { color: '#ff8a3a', pose: 0.5 };

const from = new Vector3();

export function updateSpells(engine: Engine): void {
  const { input } = engine;
  const spells = engine.comp('spells');
  if (!spells) return;
  if (input.hit('attack') && !castMissile(engine, spells)) return;
  if (spells.nova !== false && input.hit('special')) castNova(engine, spells);
}

function castMissile(engine: Engine, spells: ComponentRecord): boolean {
  if (!pay(engine, numberOf(spells, 'missileCost', 0))) return false;
  engine.eng.cast = missile.pose;
  launch(engine, engine.player, facingDir(engine), {
    color: missile.color,
    range: numberOf(spells, 'missileRange', 0),
    damage: numberOf(spells, 'missileDamage', 0),
    raised: missile.raised,
  });
  return true;
}

function castNova(engine: Engine, spells: ComponentRecord): void {
  if (!pay(engine, numberOf(spells, 'novaCost', 0))) return;
  const { eng, player, sfx } = engine;
  const radius = numberOf(spells, 'novaRadius', 0);
  eng.cast = nova.pose;
  novaFlash(engine, from.copy(player), radius);
  engine.shake = Math.max(engine.shake, 0.3);
  sfx.play('land', { pitch: 0.5 });
  explode(engine, from, radius, numberOf(spells, 'novaDamage', 0), nova.color);
}

/** Takes the mana for a spell, or tells the player that he lacks it. */
function pay(engine: Engine, cost: number): boolean {
  if (engine.eng.mana < cost) {
    deny(engine, translate('Sem mana!'));
    return false;
  }
  engine.eng.mana -= cost;
  return true;
}
