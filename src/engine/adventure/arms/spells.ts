// The spells of a level that has them: a magic missile and a ring of fire, both for mana.
import { Vector3 } from 'three';
import { translate } from '../../base/language';
import { Foe } from '../../entities/createEntity';
import type { ComponentRecord } from '../../level/definition';
import { numberOf } from '../../level/values';
import type { Engine } from '../../run/engine';
import { facingDir } from '../../run/play/controllers';
import { deny } from '../../run/play/mishaps';
import { novaFlash } from './flashes';
import { explode, launch } from './missiles';

const missile = { color: '#a45cff', raised: 0.1, pose: 0.35 };
const nova = { color: '#ff8a3a', pose: 0.5 };

/** Cosine of the angle within which a foe counts as ahead, and how much higher or lower it may be. */
const aboutAhead = 0.9;
const reachUp = 1.5;

const from = new Vector3();
const offset = new Vector3();
const aimed = new Vector3();

export function updateSpells(engine: Engine): void {
  const { input } = engine;
  const spells = engine.comp('spells');
  if (!spells) return;
  endRefusal(engine);
  if (input.hit('attack') && !castMissile(engine, spells)) return;
  if (spells.nova !== false && input.hit('special')) castNova(engine, spells);
}

function castMissile(engine: Engine, spells: ComponentRecord): boolean {
  if (!pay(engine, numberOf(spells, 'missileCost', 0))) return false;
  engine.eng.cast = missile.pose;
  const range = numberOf(spells, 'missileRange', 0);
  const ahead = facingDir(engine);
  const seeks = spells.seek === true;
  const way = aim(engine, ahead, range) ?? (seeks ? seek(engine, range) : undefined);
  launch(engine, engine.player, way ?? ahead, {
    color: missile.color,
    range,
    damage: numberOf(spells, 'missileDamage', 0),
    raised: missile.raised,
  });
  return true;
}

/** Who walks along the blocks can't turn by little: the missile goes to the nearest foe that is about ahead. */
function aim(engine: Engine, ahead: Vector3, range: number): Vector3 | undefined {
  if (engine.ctrl !== 'grid') return undefined;
  // Whoever is just above or below is in no direction.
  return nearestFoe(engine, range, distance => distance >= 0.1 && offset.dot(ahead) >= aboutAhead * distance);
}

/** Else it may go to the nearest one that no wall hides, to whom the player turns. */
function seek(engine: Engine, range: number): Vector3 | undefined {
  const { ctrl, gridder, player, world } = engine;
  if (ctrl !== 'grid') return undefined;
  const way = nearestFoe(engine, range, distance => {
    for (let far = 0.5; far < distance; far += 0.25) {
      const part = far / distance;
      if (world.solidPoint(player.x + offset.x * part, player.y + missile.raised, player.z + offset.z * part))
        return false;
    }
    return distance >= 0.1;
  });
  if (way) Object.assign(gridder.dir, { x: Math.round(way.x), z: Math.round(way.z) });
  return way;
}

/** The way to the nearest foe at about the player's height that suits; `offset` leads to the one in question. */
function nearestFoe(
  { entities, player }: Engine,
  range: number,
  suits: (distance: number) => boolean,
): Vector3 | undefined {
  let found = false;
  let least = range;
  for (const foe of entities) {
    if (!(foe instanceof Foe) || !foe.alive || foe.dying > 0) continue;
    foe.center(offset).sub(player);
    if (Math.abs(offset.y) > reachUp) continue;
    const distance = Math.hypot(offset.x, offset.z);
    if (distance >= least || !suits(distance)) continue;
    found = true;
    least = distance;
    aimed.copy(offset).setY(0).normalize();
  }
  return found ? aimed : undefined;
}

function castNova(engine: Engine, spells: ComponentRecord): void {
  const cost = numberOf(spells, 'novaCost', 0);
  // A missile may still be to be had: nobody would see what is meant.
  const refusal = engine.eng.mana < numberOf(spells, 'missileCost', 0) ? undefined : 'O anel pede {n} de mana';
  if (!pay(engine, cost, refusal)) return;
  const { eng, player, sfx } = engine;
  const radius = numberOf(spells, 'novaRadius', 0);
  eng.cast = nova.pose;
  novaFlash(engine, from.copy(player), radius);
  engine.shake = Math.max(engine.shake, 0.3);
  sfx.play('burst', { pitch: 0.6 });
  explode(engine, from, radius, numberOf(spells, 'novaDamage', 0), nova.color);
}

/** Takes the mana for a spell, or tells the player that he lacks it. */
function pay(engine: Engine, cost: number, refusal = 'Sem mana!'): boolean {
  if (engine.eng.mana < cost) {
    const text = translate(refusal).replace('{n}', String(cost));
    engine.adventure.refusal = { cost, text };
    deny(engine, text);
    return false;
  }
  engine.eng.mana -= cost;
  return true;
}

/** Mana comes back sooner than a notice goes, and would give it the lie. */
function endRefusal({ adventure, eng, ui }: Engine): void {
  const { refusal } = adventure;
  if (!refusal || eng.mana < refusal.cost) return;
  ui.endToast(refusal.text);
  adventure.refusal = undefined;
}
