// Fireflies and bright dust that float above the ground round the camera's target.
import {
  AdditiveBlending,
  BufferAttribute,
  BufferGeometry,
  CanvasTexture,
  type Color,
  DynamicDrawUsage,
  MathUtils,
  Points,
  ShaderMaterial,
  type Vector3,
} from 'three';
import { hardPixels } from '../base/art';
import { markShared } from '../base/shared';

/**
 * Length of both the seed list and the position buffer. `update` clamps to it, so asking for more
 * motes than this draws no more.
 */
const maxMotes = 80;
/** World units. */
const moteSize = 0.26;

const vertexShader = /* glsl */ `
  uniform float size;

  void main() {
    gl_Position = projectionMatrix * modelViewMatrix * vec4(position, 1.0);
    gl_PointSize = size;
  }
`;

/**
 * Only the alpha of the picture is read. The hue comes wholly from `color`, so one white picture
 * serves every colour.
 */
const fragmentShader = /* glsl */ `
  uniform sampler2D picture;
  uniform vec3 color;
  uniform float opacity;

  void main() {
    gl_FragColor = vec4(color, texture2D(picture, gl_PointCoord).a * opacity);
    #include <colorspace_fragment>
  }
`;

interface MoteSeed {
  readonly x: number;
  readonly y: number;
  readonly z: number;
  readonly phase: number;
  readonly speed: number;
}

/**
 * Painted when the first `Motes` is made and then used by all later ones.
 */
let picture: CanvasTexture | undefined;

export class Motes {
  readonly points: Points<BufferGeometry, ShaderMaterial>;
  /**
   * The seeds stay fixed, so each frame's places follow from the time and the target alone and no
   * drift builds up.
   */
  private readonly seeds = Array.from({ length: maxMotes }, newSeed);
  private readonly places = new BufferAttribute(new Float32Array(maxMotes * 3), 3).setUsage(DynamicDrawUsage);
  /**
   * The uniforms hold this very object, so a new `value` reaches the shader without touching the
   * material.
   */
  private readonly size = { value: 4 };
  private readonly opacity = { value: 1 };

  /** The colour is read in each frame. */
  constructor(color: Color) {
    picture ??= markShared(paintMote());
    const { opacity, size } = this;
    const material = new ShaderMaterial({
      uniforms: { picture: { value: picture }, color: { value: color }, opacity, size },
      vertexShader,
      fragmentShader,
      transparent: true,
      depthWrite: false,
      blending: AdditiveBlending,
    });
    this.points = new Points(new BufferGeometry().setAttribute('position', this.places), material);
    // The places are rewritten each frame, and bounds worked out once from old ones would make the
    // motes vanish when the target has moved on.
    this.points.frustumCulled = false;
  }

  /** Pixels of the image for each world unit. */
  setScale(pixelsPerUnit: number): void {
    this.size.value = moteSize * pixelsPerUnit;
  }

  /** `t` is the time in seconds, `ground` the height over which they float. */
  update(t: number, target: Vector3, ground: number, amount: number): void {
    // An amount of 29.6 shows 30 motes, 200 shows 80, and a negative one shows none.
    const shown = Math.round(MathUtils.clamp(amount, 0, maxMotes));
    this.points.geometry.setDrawRange(0, shown);
    let i = 0;
    for (const seed of this.seeds) {
      if (i === shown) break;
      const turn = seed.speed * t + seed.phase;
      // Each mote circles its seed's spot at a radius of 1.2 and bobs by 0.5. Seeds lie 0.5 to 4
      // up, so heights run from the ground to 4.5 above it.
      this.places.setXYZ(
        i++,
        target.x + seed.x + 1.2 * Math.sin(turn),
        ground + seed.y + 0.5 * Math.sin(1.3 * seed.speed * t + seed.phase),
        target.z + seed.z + 1.2 * Math.cos(turn),
      );
    }
    this.places.needsUpdate = true;
    // All motes pulse together between 0.1 and 1, about once in 2.7 seconds.
    this.opacity.value = 0.55 + 0.45 * Math.sin(2.3 * t);
  }
}

function newSeed(): MoteSeed {
  const { randFloat, randFloatSpread } = MathUtils;
  return {
    x: randFloatSpread(36),
    y: randFloat(0.5, 4),
    z: randFloatSpread(36),
    phase: randFloat(0, 6),
    speed: randFloat(0.4, 1.2),
  };
}

/** A plus with a faint square round its middle. */
function paintMote(): CanvasTexture {
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = 8;
  const context = canvas.getContext('2d');
  if (context) {
    context.fillStyle = '#ffffff';
    context.fillRect(3, 1, 2, 6);
    context.fillRect(1, 3, 6, 2);
    context.fillStyle = 'rgb(255 255 255 / 50%)';
    // Over the opaque plus, this changes just the square's four corner pixels, which become half
    // clear.
    context.fillRect(2, 2, 4, 4);
  }
  return hardPixels(new CanvasTexture(canvas));
}
