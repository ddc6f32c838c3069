// Low mist: flat puffs that drift over the ground round the camera's target and thin out round the player.
import {
  CanvasTexture,
  type Color,
  DynamicDrawUsage,
  InstancedBufferAttribute,
  InstancedMesh,
  MathUtils,
  Matrix4,
  PlaneGeometry,
  ShaderMaterial,
  SRGBColorSpace,
  type Vector3,
} from 'three';
import { wrapOnce } from '../base/common';
import { markShared } from '../base/shared';

const spriteCount = 30;
/** How far from the target a puff floats before it comes back on the other side. */
const reach = 26;
/** The mist is thinnest this near to the player, and whole this much farther away. */
const clearing = { radius: 1.8, edge: 3.5, least: 0.15 };

const vertexShader = /* glsl */ `
  attribute float fade;
  varying vec2 vUv;
  varying float vFade;

  void main() {
    vUv = uv;
    vFade = fade;
    gl_Position = projectionMatrix * modelViewMatrix * instanceMatrix * vec4(position, 1.0);
  }
`;

const fragmentShader = /* glsl */ `
  uniform sampler2D picture;
  uniform vec3 color;
  varying vec2 vUv;
  varying float vFade;

  void main() {
    gl_FragColor = vec4(color, texture2D(picture, vUv).a * vFade);
    #include <colorspace_fragment>
  }
`;

interface MistSprite {
  x: number;
  readonly y: number;
  z: number;
  readonly driftX: number;
  readonly driftZ: number;
  readonly phase: number;
  readonly size: number;
}

const matrix = new Matrix4();
let picture: CanvasTexture | undefined;

export class LowMist {
  readonly mesh: InstancedMesh<PlaneGeometry, ShaderMaterial>;
  private readonly sprites = Array.from({ length: spriteCount }, newSprite);
  private readonly fades = new InstancedBufferAttribute(new Float32Array(spriteCount), 1);

  /** The colour is read in each frame. */
  constructor(color: Color) {
    picture ??= markShared(paintMist());
    const geometry = new PlaneGeometry(1, 1).rotateX(-Math.PI / 2).setAttribute('fade', this.fades);
    const material = new ShaderMaterial({
      uniforms: { picture: { value: picture }, color: { value: color } },
      vertexShader,
      fragmentShader,
      transparent: true,
      depthWrite: false,
    });
    this.mesh = new InstancedMesh(geometry, material, spriteCount);
    this.mesh.instanceMatrix.setUsage(DynamicDrawUsage);
    this.fades.setUsage(DynamicDrawUsage);
    this.mesh.frustumCulled = false;
    // Over the water of the level.
    this.mesh.renderOrder = 6;
  }

  /** `t` is the time in seconds, `ground` the height over which it lies, `amount` how dense it is. */
  update(
    dt: number,
    t: number,
    target: Vector3,
    player: { readonly x: number; readonly z: number },
    ground: number,
    amount: number,
  ): void {
    this.mesh.visible = amount > 0.01;
    if (!this.mesh.visible) return;
    let i = 0;
    for (const sprite of this.sprites) {
      sprite.x = wrapOnce(sprite.x + sprite.driftX * dt, reach);
      sprite.z = wrapOnce(sprite.z + sprite.driftZ * dt, reach);
      const x = target.x + sprite.x;
      const z = target.z + sprite.z;
      const size = sprite.size * (1 + 0.12 * Math.sin(0.3 * t + sprite.phase));
      this.mesh.setMatrixAt(i, matrix.makeScale(size, 1, 0.7 * size).setPosition(x, ground + sprite.y, z));
      const away = (Math.hypot(x - player.x, z - player.z) - clearing.radius) / clearing.edge;
      const breath = 0.75 + 0.25 * Math.sin(0.5 * t + sprite.phase);
      this.fades.setX(i, Math.min(0.85, amount * 1.1 * MathUtils.clamp(away, clearing.least, 1) * breath));
      i++;
    }
    this.mesh.instanceMatrix.needsUpdate = true;
    this.fades.needsUpdate = true;
  }
}

function newSprite(): MistSprite {
  const { randFloat, randFloatSpread } = MathUtils;
  return {
    x: randFloatSpread(50),
    y: randFloat(0.4, 2),
    z: randFloatSpread(50),
    driftX: randFloatSpread(0.6),
    driftZ: randFloatSpread(0.6),
    phase: randFloat(0, 6),
    size: randFloat(6, 13),
  };
}

/** Seven soft spots that overlap. */
function paintMist(): CanvasTexture {
  const side = 64;
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = side;
  const context = canvas.getContext('2d');
  for (let spot = 0; context && spot < 7; spot++) {
    const x = side / 2 + Math.cos(2.3 * spot) * 0.16 * side;
    const y = side / 2 + Math.sin(1.7 * spot) * 0.1 * side;
    const gradient = context.createRadialGradient(x, y, 0, x, y, side * (0.22 + (spot % 3) * 0.06));
    gradient.addColorStop(0, 'rgb(255 255 255 / 80%)');
    gradient.addColorStop(1, 'rgb(255 255 255 / 0%)');
    context.fillStyle = gradient;
    context.fillRect(0, 0, side, side);
  }
  const texture = new CanvasTexture(canvas);
  texture.colorSpace = SRGBColorSpace;
  return texture;
}
