// Snow over the cold lands, for whoever comes near them.
import type { Mesh } from 'three';
import { coarsePointer } from '../../../base/frameLoop';
import { farmPlayer } from '../../core/player';
import { farmScene } from '../../core/stage';
import { zoneCentreZ, zoneDepth } from '../terrain/zoneRules';
import { coldRow } from '../terrain/zones';
import { makeFallingPieces, weatherCentre } from './fallingPieces';

const flakes = coarsePointer ? 180 : 360;
/** From so far it is seen. */
const reach = 12;

/**
 * Stays null until the player first comes near; from then on it is only shown or hidden.
 */
let snowfall: Mesh | null = null;

/**
 * The cold lands lie toward smaller z, so near means less than 12 units short of their edge, or
 * beyond it. With an edge at -40 snow would show from z below -28.
 */
export function tickSnow(): void {
  const { x, z } = farmPlayer.o.position;
  const edge = coldEdge();
  const isNear = z < edge + reach;
  if (isNear) snowfall ??= makeSnowfall(edge);
  if (!snowfall) return;
  snowfall.visible = isNear;
  if (isNear) weatherCentre.value.set(x, 0, z);
}

/** The side of the cold lands toward the farm. */
function coldEdge(): number {
  const row = coldRow();
  return zoneCentreZ(row) + zoneDepth(row) / 2;
}

function makeSnowfall(edge: number): Mesh {
  // Flakes sway by 0.6 to each side and start again at 16 once they have fallen past 0. The
  // corners are added after the view matrix, so each flake faces the camera, and the discard makes
  // it round. Six units before the edge half of the opacity is left.
  const snow = makeFallingPieces({
    count: flakes,
    uniforms: { edge: { value: edge }, reach: { value: reach } },
    motion: `
      vec3 fall(vec3 seed) {
        vec2 ground = around(seed.xz) + vec2(0.6 * sin(uT + 9.0 * seed.y), 0.0);
        return vec3(ground, mod(16.0 * seed.y - (1.2 + seed.z) * uT, 16.0)).xzy;
      }
      vec4 shape(vec3 foot, vec2 corner) {
        return viewMatrix * vec4(foot, 1.0) + vec4(0.06 * corner, 0.0, 0.0);
      }`,
    paint: `
      uniform float edge;
      uniform float reach;
      void main() {
        // Ever fewer over the green land, and none right before the eye.
        float shown = (1.0 - smoothstep(edge, edge + reach, foot.z)) * smoothstep(3.0, 8.0, away);
        if (length(corner) > 1.0) discard;
        gl_FragColor = vec4(1.0, 1.0, 1.0, 0.85 * shown);
      }`,
  });
  farmScene.add(snow);
  return snow;
}
