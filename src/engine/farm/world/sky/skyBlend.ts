// The light of the sky: how day, dusk, night and rain colour the air and all that stands in it.
import { Color, MathUtils } from 'three';
import { frameClock } from '../../core/clock';
import { farmScene, hemiLight, sunLight } from '../../core/stage';
import { dayState } from './day';
import { rainAmount } from './rain';

interface SkyColours {
  /** The far end of the land. */
  readonly horizon: Color;
  /** The sun; at night the moon. */
  readonly sun: Color;
  /** What falls on things from above and from the ground. */
  readonly above: Color;
  readonly below: Color;
}

const dayColours = colours('#f3e2b8', '#ffe2b0', '#fff2d8', '#7a9a50');
const rainColours = colours('#a9b8bc', '#c4d4dc', '#c0d2dc', '#6a8a70');
const duskColours = colours('#f0a878', '#ff9a58', '#ffc0b8', '#8a6a78');
const nightColours = colours('#1c2a48', '#a8c0ff', '#8aa4f0', '#3a4a78');

/** How strong the two lights are. */
const dayLight = { sun: 2.4, hemi: 1.5 };
/** A bright moon: many meet the farm at night first, and must see every crop and pad. */
const nightLight = { sun: 1.1, hemi: 1 };

/** How far the darkest night and the heaviest rain go from day to night. */
const nightDarkness = 0.86;
const rainDarkness = 0.38;
/** How much of the colours is that of the heaviest rain, and that of the low sun. */
const rainPart = 0.7;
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

  sunLight.intensity = MathUtils.lerp(dayLight.sun, nightLight.sun, nightBlend);
  hemiLight.intensity = MathUtils.lerp(dayLight.hemi, nightLight.hemi, nightBlend);
  blend(sunLight.color, 'sun');
  blend(hemiLight.color, 'above');
  blend(hemiLight.groundColor, 'below');
  if (!(farmScene.background instanceof Color)) return;
  blend(farmScene.background, 'horizon');
  farmScene.fog?.color.copy(farmScene.background);
}

function blend(target: Color, part: keyof SkyColours): void {
  target
    .lerpColors(dayColours[part], rainColours[part], rainPart * rainAmount)
    .lerp(nightColours[part], nightBlend)
    .lerp(duskColours[part], duskBlend);
}

function colours(horizon: string, sun: string, above: string, below: string): SkyColours {
  return { horizon: new Color(horizon), sun: new Color(sun), above: new Color(above), below: new Color(below) };
}
