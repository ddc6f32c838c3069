// How water looks: the shaders of the sea and of rivers and ponds.

/** What the picture of `uCoast` covers, in units: it begins so far north of the base shore. */
export const offshoreField = { width: 420, depth: 54, north: 4 } as const;

/**
 * `place` is in world units, so the wave patterns run on across neighbouring meshes whatever their
 * own origin. `across` carries `aT` unchanged, and only the river shader reads it.
 */
export const waterVertexShader = `
  attribute float aT;
  varying float across;
  varying vec3 place;
  #include <fog_pars_vertex>

  void main() {
    across = aT;
    vec4 world = modelMatrix * vec4(position, 1.0);
    place = world.xyz;
    vec4 mvPosition = viewMatrix * world;
    gl_Position = projectionMatrix * mvPosition;
    #include <fog_vertex>
  }`;

/**
 * Stands ahead of main in both fragment shaders. wave2 stays within -1 and 1, since its two sines
 * weigh a half each. show writes `gl_FragColor`, so it must run before the fog chunk, which blends
 * into that value.
 */
const common = `
  uniform float uT;
  uniform float uNight;
  varying float across;
  varying vec3 place;
  #include <fog_pars_fragment>

  float wave2(vec2 p) {
    return 0.5 * sin(1.7 * p.x + sin(1.3 * p.y)) + 0.5 * sin(2.1 * p.y + sin(0.9 * p.x));
  }

  void show(vec3 colour) {
    colour = mix(colour, vec3(0.05, 0.11, 0.22), 0.62 * uNight);
    gl_FragColor = vec4(colour, 1.0);
    #ifndef TONE_MAPPING
      // Only on the way to the screen do colours count as they are seen; a picture between holds light.
      gl_FragColor.rgb = pow(colour, vec3(2.2));
    #endif
  }
`;

/**
 * `middle` is 0 at both banks and 1 halfway: `across` 0.25 gives 1 - 0.5 = 0.5. Depth and foam
 * both follow from it, so `aT` must run from 0 to 1 over the river's width.
 */
export const riverShader = `
  ${common}
  void main() {
    float middle = 1.0 - abs(2.0 * across - 1.0);
    float deep = smoothstep(0.05, 0.85, middle);
    vec3 colour = mix(vec3(0.47, 0.82, 0.78), vec3(0.11, 0.46, 0.7), deep);

    vec2 q = 2.2 * place.xz + vec2(0.7 * uT, 0.0);
    float ripple = wave2(q) + 0.5 * wave2(2.3 * q + 3.0);
    colour += 0.05 * ripple;
    colour += vec3(0.5, 0.55, 0.55) * smoothstep(0.92, 1.25, ripple) * (0.3 + 0.5 * deep);

    float foam = 1.0 - smoothstep(0.03, 0.2, middle + 0.05 * wave2(4.0 * place.xz + uT));
    show(mix(colour, vec3(0.93, 0.97, 0.95), 0.8 * foam));
    #include <fog_fragment>
  }`;

/**
 * The red channel of `uCoast` holds the distance offshore, and whatever falls below the wobble is
 * cut away. The picture is centred on x = 0 and starts at `uShore` - 4. `north` must remain a
 * whole number, because ".0" is appended to it: 4 becomes 4.0, but 4.5 would become 4.5.0 and not
 * compile.
 */
export const seaShader = `
  uniform float uShore;
  uniform sampler2D uCoast;
  ${common}
  void main() {
    // The water's edge rocks to and fro.
    float wobble = 0.25 * sin(0.5 * place.x + 0.5 * uT) + 0.1 * sin(1.3 * place.x - 0.3 * uT) + 0.28 * sin(0.8 * uT);
    vec2 field = vec2(${offshoreField.width}, ${offshoreField.depth});
    float away = texture2D(uCoast, vec2(place.x, place.z - uShore + ${offshoreField.north}.0) / field + vec2(0.5, 0.0)).r - wobble;
    if (away < 0.0) discard;

    vec3 colour = mix(vec3(0.46, 0.86, 0.82), vec3(0.09, 0.45, 0.68), smoothstep(0.0, 7.0, away));
    colour = mix(colour, vec3(0.04, 0.27, 0.5), smoothstep(6.0, 26.0, away));

    vec2 q = 1.1 * place.xz + vec2(0.2 * uT, 0.35 * uT);
    float ripple = wave2(q) + 0.5 * wave2(2.1 * q + 5.0);
    colour += 0.05 * ripple;
    colour += vec3(0.5, 0.55, 0.55) * smoothstep(1.08, 1.36, ripple) * 0.45;

    // Crests run toward the shore over the last stretch.
    float wave = sin(1.5 * away - 1.1 * uT + 1.5 * wave2(0.4 * place.xz));
    float crest = smoothstep(0.9, 1.0, wave) * (1.0 - smoothstep(1.0, 9.0, away));
    colour = mix(colour, vec3(0.94, 0.98, 0.97), 0.65 * crest);
    colour = mix(colour, vec3(0.95, 0.98, 0.96), 0.9 * (1.0 - smoothstep(0.0, 0.6, away)));
    show(colour);
    #include <fog_fragment>
  }`;
