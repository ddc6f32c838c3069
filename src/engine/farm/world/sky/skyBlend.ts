// The light of the sky: how day, dusk, night and rain colour the air and all that stands in it.
import { Color } from 'three';
import { frameClock } from '../../core/clock';
import { farmScene, hemiLight, sunLight } from '../../core/stage';
import { dayState } from './day';
import { rainAmount } from './rain';

interface SkyLight {
  /** The far end of the land. */
  readonly bg: Color;
  /** The sun's colour; at night the moon's. */
  readonly beam: Color;
  readonly sun: number;
  /** What falls on things from above and from the ground. */
  readonly above: Color;
  readonly below: Color;
  readonly hemi: number;
}

const dayLight = light('#f3e2b8', '#ffe2b0', 2.4, '#fff2d8', '#7a9a50', 1.5);
const duskLight = light('#f0a878', '#ff9a58', 2.2, '#ffc8b8', '#8a6a70', 1.2);
const nightLight = light('#1c2a48', '#a8c0ff', 0.6, '#8aa4f0', '#3a4a78', 0.55);

/** How far the darkest night and the heaviest rain go from day to night. */
const nightDarkness = 0.86;
const rainDarkness = 0.38;
/** How much of the light at sunrise and sunset is that of the low sun. */
const duskPart = 0.7;
/** The sky follows the hour within a second or so. */
const pace = 1.5;

/** How dark the farm is, with the night and the rain: 0 to 0.86. */
export let nightBlend = 0;
let duskBlend = 0;

export function tickSkyBlend(dt: number): void {
  const { night } = dayState;
  // Whoever comes at night finds it dark already.
  const step = frameClock.time < 1 ? 1 : Math.min(1, pace * dt);
  nightBlend += (Math.max(nightDarkness * night, rainDarkness * rainAmount) - nightBlend) * step;
  duskBlend += (duskPart * 4 * night * (1 - night) - duskBlend) * step;

  blend(hemiLight.color, 'above');
  blend(hemiLight.groundColor, 'below');
  blend(sunLight.color, 'beam');
  hemiLight.intensity = strength('hemi');
  sunLight.intensity = strength('sun');
  if (!(farmScene.background instanceof Color)) return;
  blend(farmScene.background, 'bg');
  farmScene.fog?.color.copy(farmScene.background);
}

function blend(target: Color, part: 'bg' | 'beam' | 'above' | 'below'): void {
  target.lerpColors(dayLight[part], nightLight[part], nightBlend).lerp(duskLight[part], duskBlend);
}

function strength(part: 'sun' | 'hemi'): number {
  const usual = dayLight[part] + (nightLight[part] - dayLight[part]) * nightBlend;
  return usual + (duskLight[part] - usual) * duskBlend;
}

function light(bg: string, beam: string, sun: number, above: string, below: string, hemi: number): SkyLight {
  return { bg: new Color(bg), beam: new Color(beam), sun, above: new Color(above), below: new Color(below), hemi };
}
