// Draws models as the farm shows them: its sun and sky, its shadows, its tones. For contact sheets, and for the
// pictures behind the menus.

import type { Image } from '../../png';
import { type Light, toLight, toned } from './light';
import { blend, type Corners, Raster, weightsAt } from './raster';
import { shadowOf } from './shadow';
import { add, cross, dot, mix, multiply, scaled, subtract, unit, type Vec3 } from './shape';
import type { Triangle } from './solid';

/** A triangle may wear a picture, which colours its own light: `paint` is told how much each corner counts. */
export interface PaintedTriangle extends Triangle {
  paint?: (weights: Vec3) => Light;
}

export interface Daylight {
  towardsSun: Vec3;
  sun: Light;
  /** What comes from above and from below without the sun. */
  sky: Light;
  ground: Light;
}

export interface View {
  width: number;
  height: number;
  eye: Vec3;
  target: Vec3;
  /** How much the picture shows from top to bottom, in degrees. */
  angle: number;
  /** What is seen in a direction where nothing stands. */
  sky: (way: Vec3) => Light;
  /** From which distance things fade into the sky, and where they are gone. */
  fog?: readonly [near: number, far: number];
  /** Light that the air adds in a direction: half of it before things that are 20 units away. */
  air?: (way: Vec3) => Light;
  /** How many times finer than the picture its edges are. */
  fineness?: number;
  shadowSize?: number;
  /** Up to this distance shadows are finer. */
  shadowReach?: number;
  daylight?: Daylight;
  /** How far round things the ground gets less light from the sky. */
  groundShade?: number;
  /** Drawn in their own colours, without light and haze: clouds and smoke. */
  painted?: readonly Triangle[];
}

const farmLight: Daylight = {
  towardsSun: unit([-14, 24, 10]),
  sun: scaled(toLight('#ffe2b0'), 2.4 / Math.PI),
  sky: scaled(toLight('#fff2d8'), 1.5 / Math.PI),
  ground: scaled(toLight('#7a9a50'), 1.5 / Math.PI),
};

/** The ground is only shone upon: it throws no shadow itself. */
export function render(things: readonly PaintedTriangle[], view: View, ground: readonly PaintedTriangle[] = []): Image {
  const { width, height, sky, fog, air, fineness = 2, painted = [] } = view;
  const camera = cameraOf(view, fineness);
  const raster = new Raster(width * fineness, height * fineness);
  const all = [...things, ...ground, ...painted];
  const seen = all.map((triangle, i) => {
    const corners = camera.seen(triangle);
    if (corners) raster.draw(corners, i);
    return corners;
  });
  const lightOn = daylight(things, view);
  const colorOf = ({ owner, x, y }: PixelPart, way: Vec3, behind: Light): Light => {
    const [triangle, corners] = [all[owner], seen[owner]];
    if (!triangle || !corners) return behind;
    const [a, b, c] = weightsAt(corners, x, y);
    const [na, nb, nc] = [a * corners[0][2], b * corners[1][2], c * corners[2][2]];
    const near = na + nb + nc;
    const weights: Vec3 = [na / near, nb / near, nc / near];
    const color = ownColor(triangle, weights);
    if (owner >= things.length + ground.length) return color;
    const lit = multiply(color, lightOn(triangle, weights, owner >= things.length));
    const shown = air ? add(lit, scaled(air(way), 1 / (1 + 20 * near))) : lit;
    return fog ? mix(shown, behind, Math.min(1, Math.max(0, (1 / near - fog[0]) / (fog[1] - fog[0])))) : shown;
  };
  const data = new Uint8Array(width * height * 4).fill(255);
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      const way = camera.way(x + 0.5, y + 0.5);
      const behind = sky(way);
      let [red, green, blue] = [0, 0, 0];
      for (const part of partsOf(raster, fineness, x, y)) {
        const shown = toned(colorOf(part, way, behind));
        red += shown[0] * part.share;
        green += shown[1] * part.share;
        blue += shown[2] * part.share;
      }
      const at = (y * width + x) * 4;
      data[at] = Math.round(red * 255);
      data[at + 1] = Math.round(green * 255);
      data[at + 2] = Math.round(blue * 255);
    }
  }
  return { width, height, data };
}

interface Camera {
  /** Where the corners lie on the fine grid, with 1 / distance; nothing if the triangle shows its back. */
  seen(triangle: Triangle): Corners | undefined;
  /** In which direction a place of the picture lies. */
  way(x: number, y: number): Vec3;
}

function cameraOf({ width, height, eye, target, angle }: View, fineness: number): Camera {
  const forward = unit(subtract(target, eye));
  const right = unit(cross(forward, [0, 1, 0]));
  const up = cross(right, forward);
  const zoom = height / 2 / Math.tan((angle * Math.PI) / 360);
  const project = (at: Vec3): Vec3 => {
    const away = subtract(at, eye);
    const depth = dot(away, forward);
    return [
      (width / 2 + (dot(away, right) / depth) * zoom) * fineness,
      (height / 2 - (dot(away, up) / depth) * zoom) * fineness,
      1 / depth,
    ];
  };
  return {
    seen({ corners: [a, b, c] }) {
      const normal = cross(subtract(b.at, a.at), subtract(c.at, a.at));
      if (dot(normal, subtract(a.at, eye)) >= 0) return undefined;
      const corners = [project(a.at), project(b.at), project(c.at)] as const;
      return corners.some(([, , near]) => near <= 0) ? undefined : corners;
    },
    way(x, y) {
      const [across, rise] = [(x - width / 2) / zoom, (height / 2 - y) / zoom];
      return unit(add(add(forward, scaled(right, across)), scaled(up, rise)));
    },
  };
}

interface PixelPart {
  /** Which triangle it is, or −1. */
  owner: number;
  share: number;
  /** The middle of the part, on the fine grid. */
  x: number;
  y: number;
}

/** What a pixel shows: mostly one triangle, at edges several. */
function partsOf({ owners, width }: Raster, fineness: number, x: number, y: number): readonly PixelPart[] {
  const parts: PixelPart[] = [];
  const share = 1 / fineness ** 2;
  for (let row = y * fineness; row < (y + 1) * fineness; row++) {
    for (let column = x * fineness; column < (x + 1) * fineness; column++) {
      const owner = owners[row * width + column] as number;
      let part = parts.find(known => known.owner === owner);
      if (!part) {
        part = { owner, share: 0, x: 0, y: 0 };
        parts.push(part);
      }
      part.x += column + 0.5;
      part.y += row + 0.5;
      part.share += share;
    }
  }
  for (const part of parts) {
    part.x *= share / part.share;
    part.y *= share / part.share;
  }
  return parts;
}

function ownColor({ corners: [a, b, c], paint }: PaintedTriangle, weights: Vec3): Light {
  const color = blend(a.light, b.light, c.light, weights);
  return paint ? multiply(color, paint(weights)) : color;
}

/** How much light falls on a place of a triangle. */
function daylight(
  things: readonly Triangle[],
  { eye, daylight = farmLight, shadowSize: size = 512, shadowReach = 0, groundShade }: View,
): (triangle: Triangle, weights: Vec3, isGround: boolean) => Light {
  const { towardsSun, sun, sky, ground } = daylight;
  const isNear = (place: Vec3): boolean => Math.hypot(...subtract(place, eye)) < shadowReach;
  const nearThings = shadowReach ? things.filter(({ corners }) => isNear(corners[0].at)) : things;
  const farSun = shadowOf(things, towardsSun, { size: shadowReach ? size / 2 : size });
  const nearSun = shadowReach ? shadowOf(nearThings, towardsSun, { size, soft: 0.04 }) : farSun;
  const skyAt = groundShade ? shadowOf(nearThings, [0, 1, 0], { size: size / 4, soft: groundShade }) : undefined;
  return ({ corners: [a, b, c] }, weights, isGround) => {
    const normal = unit(cross(subtract(b.at, a.at), subtract(c.at, a.at)));
    const place = blend(a.at, b.at, c.at, weights);
    const facing = Math.max(0, dot(normal, towardsSun));
    const sunshine = facing && facing * (isNear(place) ? nearSun : farSun)(place, normal);
    const open = isGround && skyAt ? 0.4 + skyAt(place, normal) * 0.6 : 1;
    const around = scaled(mix(ground, sky, (normal[1] + 1) / 2), open);
    return add(around, scaled(sun, sunshine));
  };
}
