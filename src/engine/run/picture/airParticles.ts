// What floats in the air of every level, and the sparks round crystals and open portals.
import { Color, Vector3 } from 'three';
import { pixelsPerUnit } from '../../base/common';
import { Crystal, Portal } from '../../entities/createEntity';
import { colorPowerPalette } from '../../level/colorPowers';
import { textOf } from '../../level/values';
import { alongAxis, depthAxis, viewToWorld } from '../../level/views';
import type { ParticlePool, ParticleSpec } from '../../scene/particles';
import type { Engine } from '../engine';

/** Where the next particle begins; all of these read it. */
const pos = new Vector3();
/**
 * Particle sizes below are whole multiples of this, so a change of pixelsPerUnit rescales them all
 * together.
 */
const pixel = 1 / pixelsPerUnit;

const snow: ParticleSpec = {
  pos,
  inAir: true,
  vel: new Vector3(0.25, -0.7, 0),
  spread: 0.15,
  life: 9,
  size: 3 * pixel,
  color: '#ffffff',
  alpha: 0.9,
};
const bubble: ParticleSpec = {
  pos,
  inAir: true,
  vel: new Vector3(0, 0.8, 0),
  spread: 0.2,
  life: 4,
  size: 3 * pixel,
  color: '#bfe8ff',
  alpha: 0.7,
};
/**
 * The spread is shallow: life and alpha come from the bubble, and so does the very same pos
 * vector.
 */
const mote: ParticleSpec = { ...bubble, vel: new Vector3(0, 0.15, 0), size: 2 * pixel, color: '#c9a8ff' };
const pollen: ParticleSpec = {
  pos,
  inAir: true,
  vel: new Vector3(0.3, 0.2, 0),
  spread: 0.3,
  life: 4,
  size: 2 * pixel,
  color: '#fff6a0',
  alpha: 0.8,
};

/**
 * It has no colour of its own; spawnSparkles sets one before each spawn.
 */
const crystalSpark: ParticleSpec = { pos, vel: new Vector3(0, 0.6, 0), life: 0.9, size: 2 * pixel };
const portalWay = new Vector3();
const portalColor = new Color();
/**
 * Holds portalWay and portalColor by reference, so changing those two in place is enough to change
 * the next spark.
 */
const portalSpark: ParticleSpec = { pos, vel: portalWay, life: 0.8, size: 2 * pixel, color: portalColor };

/** How many a second. */
const rates = { aroundTarget: 14, pollen: 6, crystal: 5, portal: 25 };

/** Now and then a particle of what the level's environment has in its air; pollen, where it has none. */
export function spawnAirParticles(engine: Engine, dt: number): void {
  const { cam, fx, fxAdd } = engine;
  // A name that matches no case spawns nothing.
  switch (textOf(engine.comp('environment'), 'particles', 'pollen')) {
    case 'snow':
      spawnAround(fx, snow, cam.target, 5 + 3 * Math.random(), dt);
      break;
    case 'bubbles':
      spawnAround(fxAdd, bubble, cam.target, 0.6 * scatter(8), dt);
      break;
    case 'motes':
      spawnAround(fxAdd, mote, cam.target, 0.6 * scatter(8), dt);
      break;
    case 'pollen':
      if (Math.random() < rates.pollen * dt) spawnPollen(engine);
  }
}

function spawnAround(pool: ParticlePool, spec: ParticleSpec, { x, y, z }: Vector3, above: number, dt: number): void {
  // A chance for each frame, so that the rate doesn't hang on the frame rate: at a dt of 0.02 it
  // is 14 * 0.02 = 0.28. One call spawns one particle at most, so frames longer than 1/14 second
  // fall short of the rate.
  if (Math.random() >= rates.aroundTarget * dt) return;
  pos.set(x + scatter(8), y + above, z + scatter(8));
  pool.spawn(spec);
}

/** Anywhere in the view, close to the player's depth. */
function spawnPollen({ cam, fxAdd, view }: Engine): void {
  const { target, viewH } = cam;
  // Sideways it reaches a full viewH to either side of the target, in depth only 3.
  const along = alongAxis(target.x, target.z, view) + scatter(viewH);
  const { x, z } = viewToWorld(along, depthAxis(target.x, target.z, view) + scatter(3), view);
  pos.set(x, target.y + scatter(viewH / 2), z);
  fxAdd.spawn(pollen);
}

export function spawnSparkles(engine: Engine, dt: number): void {
  const { entities, fxAdd } = engine;
  for (const entity of entities) {
    if (!entity.alive) continue;
    if (entity instanceof Crystal && Math.random() < rates.crystal * dt) {
      // Overwrites the shared pos, so it has to come before the offsets are added.
      entity.center(pos);
      pos.x += scatter(0.3);
      pos.y += scatter(0.4);
      crystalSpark.color = colorPowerPalette[entity.color].light;
      fxAdd.spawn(crystalSpark);
    } else if (entity instanceof Portal && entity.open && Math.random() < rates.portal * dt) {
      entity.center(pos);
      spawnPortalSpark(engine);
    }
  }
}

/** From an ellipse round the portal into its middle. */
function spawnPortalSpark({ fxAdd, view }: Engine): void {
  // At angle 0 the spark begins 1.1 to the side and 0.6 up, moving sideways by -1.1; at a quarter
  // turn it begins 1.8 up, moving down by 1.
  const angle = Math.random() * 2 * Math.PI;
  const out = 1.1 * Math.cos(angle);
  const { x, z } = viewToWorld(out, 0, view);
  pos.x += x;
  pos.y += 0.6 + 1.2 * Math.sin(angle);
  pos.z += z;
  portalWay.set(-x, -Math.sin(angle), -z);
  portalColor.setHSL(Math.random(), 1, 0.7);
  fxAdd.spawn(portalSpark);
}

function scatter(range: number): number {
  // Even between -range and range: a random 0 gives -range, 0.5 gives 0.
  return (2 * Math.random() - 1) * range;
}
