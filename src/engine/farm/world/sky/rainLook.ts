// How rain looks: streaks in the air, and rings where the drops meet the ground.
import { AdditiveBlending, Group, Mesh, PlaneGeometry, ShaderMaterial } from 'three';
import { coarsePointer } from '../../../base/frameLoop';
import { farmPlayer } from '../../core/player';
import { farmScene } from '../../core/stage';
import { waterUniforms } from '../terrain/sea';
import { makeFallingPieces, weatherCentre } from './fallingPieces';

const streaks = coarsePointer ? 260 : 520;
/**
 * With short frames the fade only nears 0 and never gets there, so a threshold has to hide the
 * rain. In steps of 0.05 seconds it falls from 1 to below 0.01 after about 5.6 seconds.
 */
const leastSeen = 0.01;
const rippleHeight = 0.09;

/**
 * The material of the ripples holds this very object, so a new value shows without touching the
 * material. Replacing the object would cut that link.
 */
const amount = { value: 0 };

let rainGroup: { readonly g: Group; readonly rip: Mesh } | null = null;

/**
 * Builds the rain when it is first seen, and afterwards only shows or hides it. A farm where it
 * never rains pays for no meshes.
 */
export function showRain(rainAmount: number): void {
  amount.value = rainAmount;
  const isSeen = rainAmount > leastSeen;
  if (isSeen) rainGroup ??= makeRain();
  if (!rainGroup) return;
  rainGroup.g.visible = isSeen;
  if (!isSeen) return;
  const { x, z } = farmPlayer.o.position;
  // The snow writes the player's place here too, so it doesn't matter which of them ticks last.
  weatherCentre.value.set(x, 0, z);
  rainGroup.rip.position.set(x, rippleHeight, z);
}

function makeRain(): { g: Group; rip: Mesh } {
  const g = new Group();
  const rip = makeRipples();
  g.add(makeStreaks(), rip);
  farmScene.add(g);
  return { g, rip };
}

function makeStreaks(): Mesh {
  // A drop that has fallen past 0 comes back at 18 through mod, which never goes negative here.
  // The swizzle xzy turns ground x, ground z and height into x, y and z.
  return makeFallingPieces({
    count: streaks,
    uniforms: { uOn: amount },
    motion: `
      vec3 fall(vec3 seed) {
        float height = mod(18.0 * seed.y - (15.0 + 6.0 * seed.z) * uT, 18.0);
        return vec3(around(seed.xz), height).xzy;
      }
      vec4 shape(vec3 foot, vec2 corner) {
        vec4 seen = viewMatrix * vec4(foot + vec3(-0.07, 0.8, 0.0) * (0.5 + 0.5 * corner.y), 1.0);
        // As thin from near as from afar.
        seen.x -= 0.001 * corner.x * seen.z;
        return seen;
      }`,
    paint: `
      uniform float uOn;
      void main() {
        gl_FragColor = vec4(0.86, 0.93, 1.0, (0.5 - 0.35 * corner.y) * uOn);
      }`,
  });
}

/** One in two squares of the ground has a ring that widens and fades, each in its own time. */
function makeRipples(): Mesh {
  // The pattern hangs on world coordinates, so the rings stay put while the plane follows the
  // player. A square is 1/1.4, about 0.71 units wide. One number per square decides whether it has
  // a ring, how fast that goes and when it starts; a ring fades out as its radius nears 0.3 of the
  // square.
  const material = new ShaderMaterial({
    uniforms: { uT: waterUniforms.uT, uOn: amount },
    transparent: true,
    depthWrite: false,
    blending: AdditiveBlending,
    vertexShader: `
      varying vec2 place;
      void main() {
        vec4 world = modelMatrix * vec4(position, 1.0);
        place = 1.4 * world.xz;
        gl_Position = projectionMatrix * viewMatrix * world;
      }`,
    fragmentShader: `
      uniform float uT;
      uniform float uOn;
      varying vec2 place;
      float chance(vec2 square) {
        return fract(43758.5453 * sin(dot(square, vec2(12.9898, 78.233))));
      }
      void main() {
        vec2 square = floor(place);
        float r = chance(square);
        if (r < 0.55) discard;
        vec2 middle = vec2(chance(square + 7.1), chance(square + 3.7)) * 0.5 + 0.25;
        float phase = fract((0.9 + 0.6 * r) * uT + 9.0 * r);
        float off = abs(length(fract(place) - middle) - 0.3 * phase);
        float ring = (1.0 - smoothstep(0.0, 0.035, off)) * (1.0 - phase);
        gl_FragColor = vec4(0.85, 0.92, 1.0, 0.55 * ring * uOn);
      }`,
  });
  // The turn is baked into the geometry, so the mesh only needs a position. The plane reaches 23
  // units to each side of the player.
  const rip = new Mesh(new PlaneGeometry(46, 46).rotateX(-Math.PI / 2), material);
  rip.frustumCulled = false;
  rip.renderOrder = 2;
  return rip;
}
