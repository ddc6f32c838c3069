// How insects look: all bees are drawn at once, so are all butterflies, and at night the fireflies.
import {
  BoxGeometry,
  type BufferAttribute,
  BufferGeometry,
  CustomBlending,
  DynamicDrawUsage,
  Float32BufferAttribute,
  InstancedBufferAttribute,
  type InstancedBufferGeometry,
  type Mesh,
  OneFactor,
  PlaneGeometry,
} from 'three';
import { frameClock } from '../core/clock';
import { instancesOf, sendFirst } from '../world/models/instances';
import { addLampLayer } from '../world/sky/lightLayers';
import { type Insect, mostInsects } from './insectRules';
import { Swarm, type SwarmPart } from './swarm';

/**
 * Unset until prepareInsects fills it, which drawInsects therefore calls before it reads anything
 * here.
 */
let looks: { readonly bees: Swarm; readonly butterflies: Swarm; readonly fireflies: Mesh<InstancedBufferGeometry> };

/** Two leaves on each side, with a darker hem that shows them on light ground. */
const butterflyWing = [
  { colour: '#ffffff', outline: [0, 0.015, 0.055, 0.085, 0.115, 0.085, 0.12, 0.03, 0.075, -0.014, 0, -0.012] },
  { colour: '#e8e0e8', outline: [0, -0.012, 0.078, -0.016, 0.092, -0.055, 0.06, -0.09, 0.02, -0.065] },
  { colour: '#8a6a86', outline: [0.115, 0.085, 0.055, 0.085, 0.118, 0.102, 0.14, 0.055, 0.12, 0.03] },
];

/** Before the first picture: nobody waits for them when they come. */
export function prepareInsects(): void {
  // Made once and kept. Each of the three has room for mostInsects, so any mixture of that many
  // fits. The hinges 0.04 and 0.012 must equal those in the wing shapes, or wings would turn about
  // a point beside their root.
  looks ??= {
    bees: new Swarm(beeParts(), mostInsects, flap(0.04, 60, 0.6)),
    butterflies: new Swarm(butterflyParts(), mostInsects, flap(0.012, 14, 0.9)),
    fireflies: makeFireflies(),
  };
}

export function drawInsects(insects: readonly Insect[]): void {
  prepareInsects();
  const { bees, butterflies, fireflies } = looks;
  const spots = fireflies.geometry.getAttribute('spot') as BufferAttribute;
  let glowing = 0;
  for (const insect of insects) {
    // The fourth number carries the glow to the shader. The counter is the next free slot and,
    // after the loop, the number to draw, so fireflies fill the buffer without gaps.
    if (insect.kind === 'firefly') spots.setXYZW(glowing++, insect.x, insect.y, insect.z, glowOf(insect));
    else if (insect.kind === 'bee') bees.add(insect);
    else butterflies.add(insect);
  }
  bees.send();
  butterflies.send();
  // Spots from an earlier call may remain in the buffer, but beyond this count they are not drawn.
  fireflies.geometry.instanceCount = glowing;
  if (glowing > 0) sendFirst(spots, glowing);
}

/** It blinks. */
function glowOf({ ph }: Readonly<Insect>): number {
  // The lower half of the sine is cut off, so the glow rests at 0.5 half of the time and swells to
  // 1.6; ph shifts that moment for each insect.
  return 0.5 + 1.1 * Math.max(0, Math.sin(3 * frameClock.time + ph));
}

/** Wings turn at their hinges, which lie so far from the middle; `joint` is the side, −1 or 1. */
function flap(hinge: number, pace: number, swing: number): string {
  // GLSL wants a decimal point in these numbers, so toFixed writes 60 as 60.0; three places keep
  // the hinge 0.012 exact. The factor joint turns the two sides in opposite directions, so both
  // wing tips rise together.
  return `
  if (joint != 0.0) {
    float rise = ${swing.toFixed(2)} * joint * sin(${pace.toFixed(1)} * uT + beat);
    vec2 root = vec2(${hinge.toFixed(3)} * joint, 0.03);
    vec2 arm = transformed.xy - root;
    transformed.xy = root + vec2(cos(rise) * arm.x - sin(rise) * arm.y, sin(rise) * arm.x + cos(rise) * arm.y);
  }`;
}

function beeParts(): SwarmPart[] {
  const wing = (side: number): SwarmPart => ({
    shape: flat([0, -0.02, 0.03, 0.035, 0.09, 0.02, 0.09, -0.03, 0.03, -0.045], side, 0.04),
    colour: '#eef4ff',
    joint: side,
  });
  // The dark band is 0.002 wider and higher than the body, so that their faces don't coincide and
  // flicker.
  return [
    { shape: new BoxGeometry(0.07, 0.06, 0.1), colour: '#f0c020' },
    { shape: new BoxGeometry(0.072, 0.062, 0.025).translate(0, 0, -0.012), colour: '#222222' },
    { shape: new BoxGeometry(0.05, 0.045, 0.02).translate(0, 0, 0.058), colour: '#222222' },
    wing(-1),
    wing(1),
  ];
}

function butterflyParts(): SwarmPart[] {
  const wings = (side: number): SwarmPart[] =>
    butterflyWing.map(({ colour, outline }) => ({
      shape: flat(outline, side, 0.012),
      colour,
      isTinted: true,
      joint: side,
    }));
  return [{ shape: new BoxGeometry(0.02, 0.025, 0.12), colour: '#3a2a1a' }, ...wings(-1), ...wings(1)];
}

/** A leaf that lies flat at the height of the hinges: its outline as pairs of outward and forward, from the root on. */
function flat(outline: readonly number[], side: number, hinge: number): BufferGeometry {
  const corner = (n: number): number[] => [side * (hinge + (outline[2 * n] ?? 0)), 0.03, outline[2 * n + 1] ?? 0];
  const corners: number[] = [];
  // A fan of triangles around the first point: five points give n = 1, 2, 3, so three triangles
  // with nine corners. An outline must run in order around its edge, and its whole area must be
  // visible from its first point.
  for (let n = 1; n < outline.length / 2 - 1; n++) corners.push(...corner(0), ...corner(n), ...corner(n + 1));
  const shape = new BufferGeometry();
  shape.setAttribute('position', new Float32BufferAttribute(corners, 3));
  shape.computeVertexNormals();
  return shape;
}

function makeFireflies(): Mesh<InstancedBufferGeometry> {
  const geometry = instancesOf(new PlaneGeometry());
  const spots = new InstancedBufferAttribute(new Float32Array(mostInsects * 4), 4).setUsage(DynamicDrawUsage);
  geometry.setAttribute('spot', spots);
  geometry.instanceCount = 0;
  // The corners are added to the centre in view space, so each plane faces the camera; it is 1.55
  // wide at glow 0.5 and 2.54 at 1.6. Colours are added to what lies behind, so the order of
  // drawing doesn't matter.
  return addLampLayer(geometry, -1, {
    blending: CustomBlending,
    blendSrc: OneFactor,
    blendDst: OneFactor,
    vertexShader: `
      attribute vec4 spot;
      varying vec2 place;
      varying float glow;
      void main() {
        place = 2.0 * position.xy;
        glow = spot.w;
        vec4 seen = viewMatrix * vec4(spot.xyz, 1.0);
        seen.xy += (1.1 + 0.9 * glow) * position.xy;
        gl_Position = projectionMatrix * seen;
      }`,
    fragmentShader: `
      uniform float strength;
      varying vec2 place;
      varying float glow;
      void main() {
        float away = length(place);
        float core = smoothstep(0.15, 0.07, away);
        float air = max(0.0, 1.0 - away);
        vec3 light = vec3(0.92, 1.0, 0.48) * core + vec3(0.55, 0.8, 0.2) * 0.7 * air * air * air * glow;
        gl_FragColor = toPicture(vec4(light * min(1.0, 0.35 + glow) * strength, 1.0));
      }`,
  });
}
