// The two full-screen passes over the pixel image: the post pass that colours it, and the blit that brings it up.
import { Color, type IUniform, Mesh, PlaneGeometry, type Texture, Vector2 } from 'three';
import { renderTheme } from '../../scene/renderTheme';
import { screenPassMaterial } from '../../scene/screenPass';

/**
 * Fringe, blur and bloom work on the image's linear light; `seen` then turns it into sRGB values
 * for the grading, and `light` turns the result back, since the blit converts for the screen. An
 * effect moved across that border would look different at the same strength. The checks against
 * 0.001 and 0.01 spare the texture reads of effects that are off. The vignette grows with the
 * squared distance from the middle: in a corner that is 0.5, so a `vig` of 0.35 mixes in 0.5 ×
 * 0.35 × 1.6 = 0.28 of its colour.
 */
const postFragment = /* glsl */ `
  uniform sampler2D tDiffuse;
  uniform sampler2D tMask;
  uniform vec2 texel;
  uniform float chroma;
  uniform float tilt;
  uniform float bloom;
  uniform float sat;
  uniform float vig;
  uniform vec3 vigCol;
  uniform float grain;
  uniform float time;
  uniform float contrast;
  uniform float satX;
  uniform float warmth;
  uniform float bright;
  uniform float outline;
  uniform vec3 outlineCol;
  uniform float letterbox;
  uniform vec3 tint;
  uniform float tintAmt;
  uniform float flash;
  varying vec2 vUv;

  const float eighthTurn = 0.785398;
  // What is brighter to the eye than skin by day glows.
  const float glowFrom = 0.86;

  float luma(vec3 c) {
    return dot(c, vec3(0.299, 0.587, 0.114));
  }

  vec3 image(vec2 at) {
    return texture2D(tDiffuse, at).rgb;
  }

  // The eye's own scale: light on it, colours can be treated as they look.
  vec3 seen(vec3 c) {
    return sRGBTransferOETF(vec4(clamp(c, 0.0, 1.0), 1.0)).rgb;
  }

  vec3 light(vec3 c) {
    return sRGBTransferEOTF(vec4(clamp(c, 0.0, 1.0), 1.0)).rgb;
  }

  float mask(vec2 at) {
    return texture2D(tMask, at).a;
  }

  void main() {
    vec2 d = vUv - 0.5;
    vec3 c = image(vUv);

    // Colour fringe of a lens.
    if (chroma > 0.001) {
      vec2 shift = d * dot(d, d) * chroma * 0.035;
      c.r = image(vUv + shift).r;
      c.b = image(vUv - shift).b;
    }

    // Tilt-shift: blurred towards the upper and the lower edge.
    float band = smoothstep(0.12, 0.5, abs(d.y)) * tilt;
    if (band > 0.01) {
      vec3 sum = c;
      float weight = 1.0;
      for (int i = 0; i < 8; i++) {
        float a = float(i) * eighthTurn;
        vec2 o = vec2(cos(a), sin(a)) * texel * (1.0 + 3.0 * band);
        sum += image(vUv + o) + image(vUv + 2.0 * o) * 0.6;
        weight += 1.6;
      }
      c = mix(c, sum / weight, band);
    }

    if (bloom > 0.001) {
      vec3 glow = vec3(0.0);
      for (int i = 0; i < 8; i++) {
        float a = float(i) * eighthTurn + 0.39;
        vec3 near = image(vUv + vec2(cos(a), sin(a)) * texel * 2.5);
        glow += near * max(luma(seen(near)) - glowFrom, 0.0) * 2.7;
      }
      c += glow * bloom * 0.55;
    }

    c = seen(c);
    c = mix(vec3(luma(c)), c, sat);
    c = mix(c, seen(vigCol), clamp(dot(d, d) * vig * 1.6, 0.0, 0.85));

    float noise = fract(sin(dot(floor(gl_FragCoord.xy) + time * 61.7, vec2(12.9898, 78.233))) * 43758.5453);
    c += (noise - 0.5) * grain;

    c = (c - 0.5) * contrast + 0.5;
    c = mix(vec3(luma(c)), c, satX);
    c += vec3(0.08, 0.015, -0.09) * warmth;
    c *= bright;

    // An outline where the characters' silhouette begins, and a light lift inside it.
    if (outline > 0.001) {
      float m = mask(vUv);
      vec2 right = vec2(texel.x, 0.0);
      vec2 up = vec2(0.0, texel.y);
      float nb = max(max(mask(vUv - right), mask(vUv + right)), max(mask(vUv + up), mask(vUv - up)));
      c = mix(c, seen(outlineCol), clamp(nb - m, 0.0, 1.0) * outline);
      c += m * outline * 0.06;
    }

    if (vUv.y < letterbox || vUv.y > 1.0 - letterbox) c = vec3(0.0);

    // Weather tint and lightning.
    c = mix(c, luma(c) * seen(tint) * 1.25, max(0.0, tintAmt));
    c += flash * vec3(0.85, 0.9, 1.0);

    gl_FragColor = vec4(light(c), 1.0);
  }
`;

/**
 * Pixel centres lie at 0.5, 1.5 and so on; halved, their fractions are 0.25 and 0.75 in turn, so
 * every second row is darkened, by 35 percent at a `scan` of 1. The include at the end converts to
 * the colour space of the output, which the post pass leaves undone.
 */
const blitFragment = /* glsl */ `
  uniform sampler2D tDiffuse;
  uniform float scan;
  varying vec2 vUv;

  void main() {
    vec3 c = texture2D(tDiffuse, vUv).rgb;
    if (scan > 0.001 && fract(gl_FragCoord.y * 0.5) >= 0.5) c *= 1.0 - scan * 0.35;
    gl_FragColor = vec4(c, 1.0);
    #include <colorspace_fragment>
  }
`;

/**
 * Taken from the function, so a uniform added there is known here without a second list.
 */
type PostUniforms = ReturnType<typeof createPostUniforms>;

/** The uniforms of the post pass; the render pass sets them each frame. */
export function createPostUniforms(image: Texture, mask: Texture) {
  // The names must match those the shaders declare. Apart from `sat` and `vig`, which start from
  // the theme, the strengths start where they change nothing: 0 for what is added or mixed in, 1
  // for `contrast`, `satX` and `bright`. `texel` is one pixel of the image as a part of its width
  // and height, and must follow the image's size, or blur, bloom and outline reach too far or too
  // short.
  return {
    tDiffuse: { value: image },
    sat: { value: renderTheme.pixel.saturation },
    vig: { value: renderTheme.pixel.vignette },
    tint: { value: new Color('#ffffff') },
    tintAmt: { value: 0 },
    flash: { value: 0 },
    vigCol: { value: new Color('#000000') },
    grain: { value: 0 },
    time: { value: 0 },
    texel: { value: new Vector2(1 / 512, 1 / 288) },
    tilt: { value: 0 },
    bloom: { value: 0 },
    chroma: { value: 0 },
    contrast: { value: 1 },
    satX: { value: 1 },
    warmth: { value: 0 },
    bright: { value: 1 },
    scan: { value: 0 },
    letterbox: { value: 0 },
    tMask: { value: mask },
    outline: { value: 0 },
    outlineCol: { value: new Color('#ffffff') },
  };
}

/**
 * `scan` goes along although the post shader doesn't declare it; three.js sets only the uniforms a
 * program uses.
 */
export function postQuad(uniforms: PostUniforms): Mesh {
  return fullScreenQuad(uniforms, postFragment);
}

/** Darkens rows of the screen as the post pass's own uniforms tell. */
export function blitQuad(image: Texture, { scan }: PostUniforms): Mesh {
  // Hands on the `scan` holder itself, not its number, so both passes are given one and the same
  // object. A change belongs in its `value`; a new holder in the post uniforms would not be the
  // one passed here.
  return fullScreenQuad({ tDiffuse: { value: image }, scan }, blitFragment);
}

/**
 * Makes a new geometry and material at each call. three.js frees their GPU memory only when they
 * are disposed, which is up to whoever holds the mesh.
 */
function fullScreenQuad(uniforms: Record<string, IUniform>, fragmentShader: string): Mesh {
  const quad = new Mesh(new PlaneGeometry(2, 2), screenPassMaterial(uniforms, fragmentShader));
  // The quad is meant to fill the screen wherever a camera looks; culling would test its place in
  // the world and could drop the whole pass.
  quad.frustumCulled = false;
  return quad;
}
