// Bright water far below a level, with a moving web of light.
import { Color, Mesh, PlaneGeometry, ShaderMaterial, type Vector3 } from 'three';

/**
 * World units. The plane is centred on the target in each update, so its edges stay 160 away along
 * x and z.
 */
const side = 320;
/** Where the water is deep it is this much darker. */
const deepShade = 0.62;

/**
 * `place` is in world coordinates, so the pattern stays put in the level while the plane slides
 * along with the target.
 */
const vertexShader = /* glsl */ `
  varying vec2 place;

  void main() {
    vec4 at = modelMatrix * vec4(position, 1.0);
    place = at.xz;
    gl_Position = projectionMatrix * viewMatrix * at;
  }
`;

/**
 * Each of the four rounds adds at most 2 to `v`, so `c` lies between 0 and 1. The web is brightest
 * where `c` is 0.5 and gone a third away from that.
 */
const fragmentShader = /* glsl */ `
  uniform float time;
  uniform float amount;
  uniform vec3 color;
  uniform vec3 deep;
  varying vec2 place;

  void main() {
    vec2 q = place * 0.30;
    float v = 0.0;
    for (int i = 0; i < 4; i++) {
      q += vec2(sin(1.6 * q.y + 0.7 * time), cos(1.4 * q.x - 0.6 * time)) * 0.55;
      v += abs(sin(2.3 * q.x) + sin(2.1 * q.y));
    }
    float c = v / 8.0;
    float web = pow(clamp(1.0 - abs(c - 0.5) * 3.0, 0.0, 1.0), 3.0);
    float depth = 0.5 + 0.5 * sin(0.045 * place.x + 0.037 * place.y + 0.15 * time);
    vec3 water = mix(deep, color, 0.55 + 0.45 * depth);
    gl_FragColor = vec4(water + web * (0.12 + 1.5 * color) * 0.22 + (c - 0.4) * 0.06, amount);
    #include <colorspace_fragment>
  }
`;

export class CausticWater {
  readonly mesh: Mesh<PlaneGeometry, ShaderMaterial>;
  private readonly time = { value: 0 };
  private readonly amount = { value: 0 };
  private readonly deep = { value: new Color() };

  /** The colour is read in each frame. */
  constructor(private readonly color: Color) {
    const { amount, deep, time } = this;
    const material = new ShaderMaterial({
      uniforms: { time, amount, deep, color: { value: color } },
      vertexShader,
      fragmentShader,
      transparent: true,
      depthWrite: false,
    });
    // The turn is baked into the geometry, so the plane lies flat facing up and `update` needs to
    // set only the position.
    this.mesh = new Mesh(new PlaneGeometry(side, side).rotateX(-Math.PI / 2), material);
    this.mesh.frustumCulled = false;
    // Among transparent objects, lower orders are drawn first, so those of a higher order blend
    // over the water.
    this.mesh.renderOrder = -5;
  }

  /** Keeps it below the camera's target, at its own height. */
  update(t: number, target: Vector3, y: number, amount: number): void {
    this.mesh.visible = amount > 0.01;
    this.mesh.position.set(target.x, y, target.z);
    this.time.value = t;
    this.amount.value = Math.min(1, amount);
    // Worked out anew each frame to follow changes of `color`, and on a copy, so that the shared
    // colour itself is not darkened.
    this.deep.value.copy(this.color).multiplyScalar(deepShade);
  }
}
