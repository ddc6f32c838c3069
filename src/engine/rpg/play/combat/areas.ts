// Ground that hurts for a while.
import { explosion, ground, pixel, puff, sound } from '../effects';
import type { RpgArea, RpgGame } from '../game';
import { enemiesIn } from '../move';
import type { Spot } from '../unit';
import { after } from '../waits';
import { hitBy, hurt, skillDamage } from './damage';

/** Seconds until a trap can go off, and how far it reaches then. */
const armTime = 0.3;
const trapReach = 2.2;

/** How high the hammer flies. */
export const hammerHeight = 1.1;

/**
 * Both counters come after the spread, so an area starts at 0 whatever was passed. With tickT at 0
 * its first tick is due in the first update.
 */
export function addArea(game: RpgGame, area: Omit<RpgArea, 't' | 'tickT' | 'ang'> & { readonly ang?: number }): void {
  game.areas.push({ ang: 0, ...area, t: 0, tickT: 0 });
}

export function updateAreas(game: RpgGame, dt: number): void {
  const { areas } = game;
  // Backwards, because splice moves down all that follows: going forwards, the next area would
  // miss its turn.
  for (let i = areas.length - 1; i >= 0; i--) {
    const area = areas[i];
    if (!area) continue;
    area.t += dt;
    area.tickT -= dt;
    if (area.kind === 'trap') springTrap(game, area);
    else if (area.kind === 'hammer') flyHammer(game, area);
    else burnGround(game, area, dt);
    // Looked at after the turn, so an area still acts in the frame in which its life runs out.
    if (area.t >= area.life) areas.splice(i, 1);
  }
}

/** Tells whether the area hits in this frame. */
function isDue(area: RpgArea): boolean {
  // Asking uses the tick up, so ask once a frame at most. The wait then starts anew at the full
  // tick; what tickT fell below 0 isn't carried over.
  if (area.tickT > 0) return false;
  area.tickT = area.tick;
  return true;
}

/**
 * An enemy within the area's own radius sets it off, but the blast takes those within trapReach.
 * Setting t to life makes updateAreas remove the trap in the same pass, so it goes off once.
 */
function springTrap(game: RpgGame, area: RpgArea): void {
  const { color, dmg, life, radius, t, x, z } = area;
  if (t <= armTime || enemiesIn(game, x, z, radius).length === 0) return;
  for (const unit of enemiesIn(game, x, z, trapReach)) hitBy(game, unit, { dmg, crit: false }, 'fogo');
  explosion(game, x, z, trapReach, color);
  area.t = life;
}

/** Where the hammer is by now: it flies round its place, further and further out. */
export function hammerSpot({ ang, t, x, z }: RpgArea): Spot {
  const angle = ang + 5 * t;
  // At t = 1 it is 5 radians round and 2.4 from the middle. A full turn takes about 1.26 seconds
  // and leads some 2.3 further out.
  const distance = 0.6 + 1.8 * t;
  return { x: x + distance * Math.cos(angle), z: z + distance * Math.sin(angle) };
}

function flyHammer(game: RpgGame, area: RpgArea): void {
  const { x, z } = hammerSpot(area);
  puff(game, 1, [x, ground + hammerHeight, z], { spread: 0.4, life: 0.4, size: 2 * pixel, color: '#c0d8ff' });
  if (!isDue(area)) return;
  // Each foe gets a roll of its own, from the stats the hero has at this moment and not from
  // area.dmg.
  for (const unit of enemiesIn(game, x, z, area.radius)) hitBy(game, unit, skillDamage(game, 'martelo'), 'sagrado');
}

function burnGround(game: RpgGame, area: RpgArea, dt: number): void {
  const { color, dmg, el, faction, kind, radius, x, z } = area;
  if (isDue(area)) {
    const struck = enemiesIn(game, x, z, radius, faction === 0 ? 1 : 0);
    for (const unit of struck) {
      // No source is named, so hitBy takes the hero for it: the hit feeds his leech and the damage
      // meter.
      if (faction === 0) hitBy(game, unit, { dmg, crit: false }, el);
      else hurt(game, unit, dmg, el);
    }
    if (kind === 'rain') dropArrows(game, area);
  }
  // About 30 puffs a second at any usual frame rate: at 1/60 of a second the chance is 0.5. From
  // 1/30 on, it is one a frame.
  if (kind === 'rain' || Math.random() >= 30 * dt) return;
  const [px, pz] = anywhere(area);
  const smoke =
    kind === 'cloud'
      ? { up: 0.4, size: 5 * pixel, sizeEnd: 9 * pixel, color }
      : { up: 1.5, size: 4 * pixel, color: flame() };
  puff(game, 1, [px, 0.7, pz], { ...smoke, spread: 0.2, life: 0.9, alpha: 0.7 });
}

function flame(): string {
  return Math.random() < 0.5 ? '#ffb040' : '#ff4a1a';
}

/** Arrows fall from so high, so fast. */
const rainHeight = 4.5;
const rainSpeed = 14;
const rainTime = (rainHeight - ground) / rainSpeed;

function dropArrows(game: RpgGame, area: RpgArea): void {
  const { color } = area;
  const fall = { up: -rainSpeed, life: rainTime, size: 5 * pixel, color };
  for (let i = 0; i < 6; i++) {
    const [x, z] = anywhere(area);
    puff(game, 1, [x, rainHeight, z], fall);
    const angle = 2 * Math.PI * Math.random();
    // The shaft waits just as long as the falling arrow lives, so it shows up where and when that
    // one lands.
    after(game, rainTime, () => game.effects.push({ kind: 'shaft', x, z, angle, color, life: 1, t: 0 }));
  }
  sound(game, 'rpg_hit', 'hurt', { vol: 0.2, pitch: [1.5, 1.9] });
}

/** Any point of the area, each as likely as any other. */
function anywhere({ radius, x, z }: RpgArea): [x: number, z: number] {
  const angle = 2 * Math.PI * Math.random();
  // Without the root the points would crowd in the middle. A draw of 0.25 gives half the radius,
  // and the inner half holds just a quarter of the ground.
  const distance = radius * Math.sqrt(Math.random());
  return [x + distance * Math.cos(angle), z + distance * Math.sin(angle)];
}
