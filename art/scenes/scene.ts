// What a scene of the farm is made of, and how it becomes a picture.

import { render } from '../models/kit/render';
import type { Vec3 } from '../models/kit/shape';
import type { Image } from '../png';
import { heightOf, type LandPlan, landOf, pathOf } from './land';
import { airWith, birds, type Cloud, clouds, morningLight, skyWith, smoke, sunDisc } from './sky';
import { type Cast, type Placement, placed } from './stage';

export interface Scene {
  width: number;
  height: number;
  /** The eye stands over the origin and looks to −z, so much down over one unit. */
  eyeHeight: number;
  fall: number;
  /** How much the picture shows from top to bottom, in degrees. */
  angle: number;
  sun: Vec3;
  land: LandPlan;
  things: readonly Placement[];
  clouds: readonly Cloud[];
  birds: readonly Vec3[];
  /** Over which chimney. */
  smoke: Vec3;
}

export function draw(scene: Scene, cast: Cast): Image {
  const { width, height, eyeHeight, fall, angle, land, sun } = scene;
  const insidePath = pathOf(land);
  const things = scene.things.filter(([key, x, z]) => key !== 'daisy' || insidePath(x, z) < -0.1);
  return render(
    placed(things, cast, heightOf(land)),
    {
      width,
      height,
      eye: [0, eyeHeight, 0],
      target: [0, eyeHeight - fall, -1],
      angle,
      sky: skyWith(sun),
      fog: [30, 700],
      air: airWith(sun),
      fineness: 3,
      shadowSize: 4096,
      shadowReach: 45,
      daylight: morningLight,
      groundShade: 0.5,
      painted: [
        ...sunDisc(sun, 400, 26),
        ...clouds(scene.clouds, sun),
        ...birds(scene.birds, 1.4),
        ...smoke(scene.smoke),
      ],
    },
    landOf(land, 0.75),
  );
}
