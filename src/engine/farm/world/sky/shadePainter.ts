// Paints what the sun doesn't reach on a square of the ground: all things fall along its rays, and what they cover is
// made soft.
import {
  Camera,
  CustomBlending,
  DoubleSide,
  MaxEquation,
  Mesh,
  OneFactor,
  PlaneGeometry,
  RedFormat,
  RepeatWrapping,
  Scene,
  ShaderMaterial,
  Vector2,
  WebGLRenderTarget,
} from 'three';
import { farmRenderer, sunLight } from '../../core/stage';

/** The side of a square, and how many of them the picture holds each way. */
export const side = 12;
export const squaresAcross = 8;
const pixelsPerSquare = 128;
const sketchPixels = 512;
/** How far shade runs out over its borders. */
const softness = 0.36;
const wholeSide = side + 2 * softness;

/** Roads and lawns lie lower, soil and floors higher. */
export const flatHeight = 0.07;

export interface ShadePainter {
  /** All squares; beyond its border it begins anew. */
  readonly picture: WebGLRenderTarget;
  paint(column: number, row: number, things: Mesh[]): void;
}

/** How far a shadow goes for each unit of height. */
export function sunDrift(): Vector2 {
  const { position, target } = sunLight;
  const height = position.y - target.position.y;
  return new Vector2(target.position.x - position.x, target.position.z - position.z).divideScalar(height);
}

/** Where a column or a row of squares is in the picture. */
export function placeInPicture(number: number): number {
  return ((number % squaresAcross) + squaresAcross) % squaresAcross;
}

export function makeShadePainter(): ShadePainter {
  const pixels = squaresAcross * pixelsPerSquare;
  const plain = { format: RedFormat, depthBuffer: false } as const;
  const picture = new WebGLRenderTarget(pixels, pixels, { ...plain, wrapS: RepeatWrapping, wrapT: RepeatWrapping });
  picture.scissorTest = true;
  /** One square with a margin, sharp and large enough for the rails of a fence. */
  const sketch = new WebGLRenderTarget(sketchPixels, sketchPixels, plain);

  const sketchScene = new Scene();
  sketchScene.matrixWorldAutoUpdate = false;
  sketchScene.overrideMaterial = silhouetteMaterial();
  const sun = new Camera();
  sun.matrixWorldAutoUpdate = false;
  const drift = sunDrift();
  const blurScene = new Scene();
  blurScene.add(new Mesh(new PlaneGeometry(2, 2), blurMaterial(sketch)));
  const flat = new Camera();

  return {
    picture,
    paint(column, row, things) {
      aimSun(sun, drift, column, row);
      const left = placeInPicture(column) * pixelsPerSquare;
      const bottom = placeInPicture(row) * pixelsPerSquare;
      picture.viewport.set(left, bottom, pixelsPerSquare, pixelsPerSquare);
      picture.scissor.copy(picture.viewport);
      // They stay where they belong: this scene only lists them.
      sketchScene.children = things;
      farmRenderer.setRenderTarget(sketch);
      farmRenderer.render(sketchScene, sun);
      farmRenderer.setRenderTarget(picture);
      farmRenderer.render(blurScene, flat);
      farmRenderer.setRenderTarget(null);
    },
  };
}

/** Every point falls along the sun's rays to the ground. */
function aimSun({ projectionMatrix }: Camera, drift: Vector2, column: number, row: number): void {
  const scale = 2 / wholeSide;
  const [x, z] = [(column + 0.5) * side * scale, (row + 0.5) * side * scale];
  // biome-ignore format: a matrix
  projectionMatrix.set(
    scale, scale * drift.x, 0,     -x,
    0,     scale * drift.y, scale, -z,
    0,     0.02,               0,     -0.5,
    0,     0,                  0,     1,
  );
}

/** The higher a thing, the fainter what it throws. */
function silhouetteMaterial(): ShaderMaterial {
  return new ShaderMaterial({
    side: DoubleSide,
    depthTest: false,
    depthWrite: false,
    blending: CustomBlending,
    blendEquation: MaxEquation,
    blendSrc: OneFactor,
    blendDst: OneFactor,
    vertexShader: `
      varying float height;
      void main() {
        vec4 world = modelMatrix * vec4(position, 1.0);
        height = world.y;
        gl_Position = projectionMatrix * world;
      }`,
    fragmentShader: `
      varying float height;
      void main() {
        // Floors throw none, or they would lie in it themselves.
        if (height < ${(flatHeight + 0.02).toFixed(2)}) discard;
        gl_FragColor = vec4(clamp(1.0 - 0.1 * height, 0.5, 1.0));
      }`,
  });
}

/** Soft to all sides: dark where things meet the ground, and light far around them. */
function blurMaterial({ texture }: WebGLRenderTarget): ShaderMaterial {
  return new ShaderMaterial({
    uniforms: { sketch: { value: texture } },
    depthTest: false,
    depthWrite: false,
    vertexShader: `
      varying vec2 place;
      void main() {
        place = 0.5 + ${(side / wholeSide / 2).toFixed(5)} * position.xy;
        gl_Position = vec4(position.xy, 0.0, 1.0);
      }`,
    fragmentShader: `
      uniform sampler2D sketch;
      varying vec2 place;
      void main() {
        float shade = 0.0;
        float whole = 0.0;
        for (int n = 0; n < 48; n++) {
          float part = (float(n) + 0.5) / 48.0;
          vec2 way = part * vec2(cos(2.39996 * float(n)), sin(2.39996 * float(n)));
          float weight = 1.0 - 0.8 * part;
          shade += weight * texture2D(sketch, place + way * ${(softness / wholeSide).toFixed(5)}).r;
          whole += weight;
        }
        shade /= whole;
        // Thin things would fade away.
        gl_FragColor = vec4(1.0 - pow(1.0 - shade, 2.6));
      }`,
  });
}
