// The water pack puts out fires and hurts foes, and is filled at water.
import { Vector3 } from 'three';
import { pixelsPerUnit } from '../../base/common';
import { translate } from '../../base/language';
import { Foe } from '../../entities/createEntity';
import { roundCell } from '../../level/views';
import type { Engine } from '../../run/engine';
import { deny } from '../../run/play/mishaps';
import { strikeFoe } from '../arms/reach';
import { saveHub } from '../hub';

/**
 * A full pack of 100 gives 16 splashes at 6 each and keeps 4, too little for a seventeenth.
 */
const packSize = 100;
const sprayCost = 6;

/** Seconds. */
const sprayPause = 0.18;
const denyPause = 1.5;

/** How far the water flies, in what steps its way is looked at, and how far its lanes lie apart. */
const reach = 3.5;
const step = 0.5;
/**
 * The lanes run at -0.6, 0 and 0.6 beside the line of the spray.
 */
const laneWidth = 0.6;

/** Only what lies ahead gets wet: the least cosine between its direction and the spray's. */
const ahead = 0.6;

const wetDamage = 3;
const fireDamage = 15;
const killSparks = 22;

const waterColor = '#8fd0ff';

/**
 * Splash, steam and foe centres all use this one vector, so a value in it lasts only until the
 * next of them is written.
 */
const place = new Vector3();
const flight = new Vector3();

/** One splash ahead. */
export function sprayWater(engine: Engine, from: Vector3, direction: Vector3): void {
  const { adventure, arms, stats } = engine;
  if (arms.water < sprayCost) {
    // An empty pack complains at most once in 1.5 seconds, but it refuses the splash either way.
    if (stats.time - adventure.refillNagT < denyPause) return;
    adventure.refillNagT = stats.time;
    deny(engine, translate('Mochila vazia! Encha num poço ou fonte'));
    return;
  }
  // The water is spent whether or not anything gets wet. The pause is set here but not looked at,
  // so a direct call sprays however soon it comes.
  arms.water -= sprayCost;
  arms.attackT = sprayPause;
  splash(engine, from, direction);
  putOutFires(engine, from, direction);
  wetFoes(engine, from, direction);
}

/** At a well, or with a new pack. */
export function fillPack({ arms, rules }: Engine): void {
  // The item must be counted before this is called, as `buy` does; without it the pack stays as it
  // was.
  if (rules.count('mochila') > 0) arms.water = packSize;
}

/** Fills the pack beside water; once a frame while the tools show. */
export function refillAtWater(engine: Engine): void {
  const { arms, rules, sfx, state, ui } = engine;
  // The search through the cells comes last, after the cheap checks. A full pack ends the call
  // early, so standing at water doesn't repeat the sound and toast in each frame.
  if (state !== 'playing' || arms.water >= packSize || rules.count('mochila') === 0 || !isAtWater(engine)) return;
  fillPack(engine);
  sfx.play('bounce', { pitch: 1.6, vol: 0.4 });
  ui.toast(translate('Mochila cheia de água!'), waterColor, 'water');
}

function splash({ fxAdd, sfx }: Engine, from: Vector3, { x, z }: Vector3): void {
  place.copy(from);
  place.x += 0.4 * x;
  place.z += 0.4 * z;
  const size = 3 / pixelsPerUnit;
  for (let i = 0; i < 14; i++) {
    const speed = 5 + 2 * Math.random();
    const side = 1.6 * Math.random() - 0.8;
    // Forward speed of 5 to 7 along the direction, plus up to 0.8 to either side along its
    // perpendicular (-z, x).
    flight.set(x * speed - z * side, 1 + Math.random(), z * speed + x * side);
    fxAdd.spawn({ pos: place, vel: flight, life: 0.5, size, color: waterColor, gravity: 9 });
  }
  sfx.play('bounce', { pitch: 2, vol: 0.3 });
}

function putOutFires(engine: Engine, { x, y, z }: Vector3, direction: Vector3): void {
  const floor = roundCell(y - 0.6);
  let fires = 0;
  for (let distance = step; distance <= reach; distance += step) {
    for (let lane = -laneWidth; lane <= laneWidth; lane += laneWidth) {
      // For direction (1, 0) the distance moves along x and the lane along z; other directions
      // turn the same grid.
      const cellX = roundCell(x + direction.x * distance - direction.z * lane);
      const cellZ = roundCell(z + direction.z * distance + direction.x * lane);
      for (let cellY = floor - 1; cellY <= floor + 1; cellY++) {
        // Half steps can land in the same cell twice. Its fire is out by then and isn't counted
        // again, so three burning cells add 3.
        if (!engine.world.extinguish(cellX, cellY, cellZ)) continue;
        engine.worldR.extinguish(cellX, cellY, cellZ);
        steam(engine, place.set(cellX, cellY, cellZ));
        fires++;
      }
    }
  }
  // Counting, sound and saving happen once for the whole splash, and not at all when nothing
  // burned.
  if (fires === 0) return;
  engine.rules.add('fogo', fires);
  engine.sfx.play('heart', { pitch: 0.8, vol: 0.5 });
  saveHub(engine);
}

function steam({ fx }: Engine, pos: Vector3): void {
  const size = 4 / pixelsPerUnit;
  fx.spawn({ pos, vel: flight.set(0, 1.2, 0), spread: 1, life: 0.9, size, color: '#d8d8e0', gravity: -2, drag: 2 }, 8);
}

function wetFoes(engine: Engine, from: Vector3, direction: Vector3): void {
  for (const foe of engine.entities) {
    if (!(foe instanceof Foe) || !foe.alive || foe.dying > 0) continue;
    foe.center(place);
    const x = place.x - from.x;
    const z = place.z - from.z;
    // Only the flat distance counts, not height. With direction (1, 0), a foe at x 1, z 2 is about
    // 2.24 away; 1 is less than 0.6 times that, so it stays dry.
    const distance = Math.hypot(x, z);
    // One that is right here gets wet, whatever the direction.
    if (distance > reach || x * direction.x + z * direction.z < ahead * distance) continue;
    strikeFoe(engine, foe, place, foe.kind === 'firebat' ? fireDamage : wetDamage, killSparks);
  }
}

function isAtWater({ player, world }: Engine): boolean {
  const x = roundCell(player.x);
  const y = roundCell(player.y);
  const z = roundCell(player.z);
  for (let cellX = x - 1; cellX <= x + 1; cellX++) {
    for (let cellZ = z - 1; cellZ <= z + 1; cellZ++) {
      // Looks from two cells below the player up to his own, in the nine columns around him, so
      // water beside or beneath him will do.
      for (let cellY = y - 2; cellY <= y; cellY++) {
        const cell = world.get(cellX, cellY, cellZ);
        if (cell?.type === 'water' && !cell.hidden) return true;
      }
    }
  }
  return false;
}
