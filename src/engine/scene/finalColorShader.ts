// The last pass of the post pipeline: lens, exposure, white balance, vignette, film curve, and on demand the pixel look.
import { type ShaderMaterial, Vector2, Vector3, Vector4 } from 'three';
import { screenPassMaterial } from './screenPass';

/**
 * The order matters: exposure, white balance and vignette work on linear light, the film curve
 * squeezes it into 0 to 1, and only then is it turned into sRGB. The pixel look rounds that
 * result, so its steps are even on the screen. With 12 levels and a dither of 0.6, a value of 0.53
 * is 6.36 steps; the noise runs from -0.3 to 0.2625, so some pixels land on step 6 and others on
 * step 7.
 */
const fragmentShader = /* glsl */ `
  uniform sampler2D tDiffuse;
  uniform vec3 balance;
  uniform vec2 vignette;
  uniform vec4 distortion;
  uniform float exposure;
  uniform float pixel;
  uniform float levels;
  uniform float dither;
  varying vec2 vUv;

  const mat4 order = mat4(
    0.0, 8.0, 2.0, 10.0,
    12.0, 4.0, 14.0, 6.0,
    3.0, 11.0, 1.0, 9.0,
    15.0, 7.0, 13.0, 5.0
  );

  vec2 bend(vec2 uv) {
    uv = (uv - 0.5) * distortion.z + 0.5;
    vec2 d = uv - 0.5;
    float r = length(d);
    if (r < 0.00001 || abs(distortion.w) < 0.001) return uv;
    float bent = distortion.w > 0.0
      ? tan(r * distortion.x) / (r * distortion.y)
      : distortion.x * atan(r * distortion.y) / r;
    return uv + d * (bent - 1.0);
  }

  // By the eye's three kinds of cones.
  vec3 whiteBalance(vec3 c) {
    vec3 lms = balance * vec3(
      dot(c, vec3(0.390405, 0.549941, 0.00892632)),
      dot(c, vec3(0.0708416, 0.963172, 0.00135775)),
      dot(c, vec3(0.0231082, 0.128021, 0.936245))
    );
    return max(vec3(
      dot(lms, vec3(2.85847, -1.62879, -0.024891)),
      dot(lms, vec3(-0.210182, 1.1582, 0.000324281)),
      dot(lms, vec3(-0.041812, -0.118169, 1.06867))
    ), 0.0);
  }

  vec3 film(vec3 c) {
    return clamp(c * (2.51 * c + 0.03) / (c * (2.43 * c + 0.59) + 0.14), 0.0, 1.0);
  }

  void main() {
    vec2 uv = bend(vUv);
    vec3 c = whiteBalance(texture2D(tDiffuse, clamp(uv, 0.0, 1.0)).rgb * exposure);

    vec2 edge = abs(uv - 0.5) * vignette.x * 3.0;
    c *= pow(clamp(1.0 - dot(edge, edge), 0.0, 1.0), max(vignette.y * 5.0, 0.01));

    c = sRGBTransferOETF(vec4(film(c * 0.6), 1.0)).rgb;
    if (pixel > 0.5) {
      ivec2 at = ivec2(gl_FragCoord.xy) % 4;
      float noise = (order[at.y][at.x] / 16.0 - 0.5) * dither;
      c = floor(c * levels + 0.5 + noise) / levels;
    }
    gl_FragColor = vec4(c, 1.0);
  }
`;

/**
 * Derived from the function, so a new uniform there is required here as well.
 */
type FinalUniforms = ReturnType<typeof createFinalUniforms>;

/**
 * Every call makes new value objects, so two pipelines never share settings. The look is changed
 * by writing to these values. A strength of 0 with a zoom of 1 leaves the picture unbent, and
 * tDiffuse stays null until a picture is put in.
 */
export function createFinalUniforms() {
  return {
    tDiffuse: { value: null },
    balance: { value: new Vector3(1, 1, 1) },
    /** Intensity and smoothness. */
    vignette: { value: new Vector2(0.58, 0.68) },
    /** Two factors of the curve, the zoom, and the strength, whose sign chooses the curve. */
    distortion: { value: new Vector4(1, 1, 1, 0) },
    exposure: { value: 1 },
    pixel: { value: 0 },
    levels: { value: 12 },
    dither: { value: 0.6 },
  };
}

/** Writes colours that are ready for the screen. */
export function finalColorMaterial(uniforms: FinalUniforms): ShaderMaterial {
  // The shader has already converted to sRGB and writes full opacity, so a pass that needs linear
  // light has to come before it.
  return screenPassMaterial(uniforms, fragmentShader);
}
