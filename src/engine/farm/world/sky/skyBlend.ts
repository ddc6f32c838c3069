// The light of the sky: how the hour and the rain colour the air and all that stands in it.
import { Color, Fog } from 'three';
import { frameClock } from '../../core/clock';
import { farmCamera, farmScene, hemiLight, sunLight } from '../../core/stage';
import { dayState } from './day';
import { rainAmount } from './rain';
import { lookAt, mix, newLook } from './skyLooks';

/** How far the darkest night and the heaviest rain go from day to night. */
const nightDarkness = 0.86;
const rainDarkness = 0.38;
/** The sky follows the hour within a second or so. */
const pace = 1.5;

/** From so far on the air hides the land, and from there on all of it. */
const clearAir = 45;
const thickAir = 95;
/** From the camera to what it looks at, for each unit of its height. */
const sightPerHeight = 1.33;

/** How dark the farm is, with the night and the rain: 0 to 0.86. */
export let nightBlend = 0;

const wanted = newLook();
const look = newLook();

/** What is left of the colours of the ground where the sun doesn't reach. */
export const shadeTint = { value: look.shade };

export function tickSkyBlend(dt: number): void {
  const { hour, night } = dayState;
  // Whoever comes at night finds it dark already.
  const step = frameClock.time < 1 ? 1 : Math.min(1, pace * dt);
  nightBlend += (Math.max(nightDarkness * night, rainDarkness * rainAmount) - nightBlend) * step;
  lookAt(hour, rainAmount, night, wanted);
  mix(look, look, wanted, step);

  sunLight.intensity = look.sunLight;
  hemiLight.intensity = look.skyLight;
  sunLight.color.copy(look.sun);
  hemiLight.color.copy(look.above);
  hemiLight.groundColor.copy(look.below);
  const { background, fog } = farmScene;
  if (background instanceof Color) background.copy(look.air);
  if (!(fog instanceof Fog)) return;
  fog.color.copy(look.air);
  // The haze is the same for whoever looks from near and from afar.
  const sight = sightPerHeight * farmCamera.position.y;
  fog.far = thickAir;
  fog.near = look.haze > 0 ? Math.min(clearAir, (sight - look.haze * thickAir) / (1 - look.haze)) : clearAir;
}
