// The marked squares on the ground: trodden earth between four pegs, and what is filled of it. All are drawn at once.
import {
  Color,
  DynamicDrawUsage,
  InstancedBufferAttribute,
  type InstancedBufferGeometry,
  InstancedMesh,
  Matrix4,
  Mesh,
  PlaneGeometry,
  ShaderMaterial,
  UniformsLib,
  UniformsUtils,
  Vector3,
} from 'three';
import { paintedMaterial } from '../../world/models/boxes';
import { instancesOf } from '../../world/models/instances';
import { Painting } from '../../world/terrain/painting';
import { waterUniforms } from '../../world/terrain/sea';
import { zoneUnder } from '../../world/terrain/zones';
import type { Point } from '../math';
import { farmPlayer } from '../player';
import { farmScene } from '../stage';

/**
 * The handle to one square. After remove its methods have no effect on the screen, because the
 * square is no longer found in the list.
 */
export interface PadRing {
  /** How much of the square is filled, 0 to 1, from the front edge on. */
  setFill(part: number): void;
  /**
   * Also looks up the ground anew, as the new place may be snow or water.
   */
  moveTo(x: number, z: number): void;
  remove(): void;
}

/**
 * What is known of one square. Its position in the list is its index in every instance buffer, for
 * the earth as for the pegs.
 */
interface Square {
  x: number;
  z: number;
  fill: number;
  readonly colour: Color;
}

/** From the middle to the border. */
const reach = 1.2;
const grounds = { land: new Color('#d2a262'), snow: new Color('#9fb6dc'), water: new Color('#86d0f4') };
const pegHeight = 0.24;

/**
 * The attribute place packs the middle's x and z and the fill, so place.y is a z in the world. The
 * crooked outline is derived from the place alone: it holds still from frame to frame, but changes
 * when the square moves. The farmer's nearness counts fully up to 2 and fades out at 4.5.
 */
const vertexShader = /* glsl */ `
  attribute vec3 place;
  attribute vec3 colour;
  attribute vec3 earth;
  uniform vec3 farmer;
  uniform vec3 goal;
  varying vec2 vPoint;
  varying vec2 vTurned;
  varying vec4 vSides;
  varying vec4 vCorners;
  varying vec3 vColour;
  varying vec3 vEarth;
  varying float vFill;
  varying float vCall;
  #include <fog_pars_vertex>

  void main() {
    vPoint = position.xz;
    // Each square is worn in a way of its own.
    float chance = 7.0 * place.x + 5.0 * place.y;
    float turn = 0.09 * sin(chance);
    vTurned = mat2(cos(turn), sin(turn), -sin(turn), cos(turn)) * vPoint;
    vSides = 1.06 + 0.09 * sin(chance + vec4(0.0, 2.3, 4.6, 6.9));
    vCorners = 1.34 + 0.1 * sin(1.7 * chance + vec4(0.0, 2.3, 4.6, 6.9));
    vColour = colour;
    vEarth = earth;
    vFill = place.z;
    // Who comes near sees it brighter, and so is the one that the task means.
    float near = 1.0 - smoothstep(2.0, 4.5, distance(place.xy, farmer.xz));
    vCall = max(near, 1.0 - smoothstep(0.5, 1.0, distance(place.xy, goal.xz)));
    vec4 mvPosition = viewMatrix * vec4(place.x + position.x, 0.065, place.y + position.z, 1.0);
    gl_Position = projectionMatrix * mvPosition;
    #include <fog_vertex>
  }
`;

/**
 * Lays three layers over each other: the earth, the paid part and the cord. The paid part grows
 * from the edge with the greatest z. At a fill of 0.25 its border lies at 1.2 - 2.4 * 0.25 = 0.6,
 * and all beyond that is filled. The step functions hide the soft border at an empty square and
 * the bright crest at a full one. The blur follows the size of a pixel, which keeps edges smooth
 * from near and far.
 */
const fragmentShader = /* glsl */ `
  uniform vec3 paidColour;
  uniform float uNight;
  varying vec2 vPoint;
  varying vec2 vTurned;
  varying vec4 vSides;
  varying vec4 vCorners;
  varying vec3 vColour;
  varying vec3 vEarth;
  varying float vFill;
  varying float vCall;
  #include <common>
  #include <fog_pars_fragment>

  const float side = ${reach};
  const float SQRT1_2 = 0.70710678;

  vec4 over(vec4 top, vec4 below) {
    float alpha = top.a + below.a * (1.0 - top.a);
    return vec4(mix(below.rgb * below.a, top.rgb, top.a) / max(alpha, 0.001), alpha);
  }

  // How far a point lies outside a square with round corners.
  float toSquare(float extent, float radius) {
    vec2 beyond = abs(vPoint) - (extent - radius);
    return length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - radius;
  }

  // How far a point lies outside the trodden earth, which has eight crooked sides.
  float toEarth() {
    vec4 beyondSides = vec4(vTurned, -vTurned) - vSides;
    float across = (vTurned.x + vTurned.y) * SQRT1_2;
    float along = (vTurned.x - vTurned.y) * SQRT1_2;
    vec4 beyond = max(beyondSides, vec4(across, along, -across, -along) - vCorners);
    return max(max(beyond.x, beyond.y), max(beyond.z, beyond.w));
  }

  void main() {
    float blur = fwidth(vPoint.x) + fwidth(vPoint.y);

    float beyond = toEarth();
    float trodden = 1.0 - smoothstep(-blur, 0.0, beyond);
    float middle = 1.0 - smoothstep(-blur, 0.0, beyond + 0.22);
    // What is sold there gives the earth a tint; a place to build on has none.
    float tint = max(max(vColour.r, vColour.g), vColour.b) - min(min(vColour.r, vColour.g), vColour.b);
    vec3 earth = mix(vEarth, vColour, 0.6 * tint) * mix(vec3(1.0), vec3(0.3, 0.38, 0.66), uNight);
    vec4 colour = vec4(earth, (0.3 + 0.2 * middle + 0.2 * max(tint, vCall)) * trodden);

    float inside = 1.0 - smoothstep(-blur, 0.0, toSquare(side, 0.12));
    float toFront = side - side * 2.0 * vFill - vPoint.y;
    float filled = inside * (1.0 - smoothstep(-blur, blur, toFront)) * step(0.001, vFill);
    float crest = (1.0 - smoothstep(0.0, 0.16, -toFront)) * step(vFill, 0.999);
    colour = over(vec4(mix(paidColour, vec3(1.0), crest * 0.4), (0.75 + crest * 0.2) * filled), colour);

    // A cord from peg to peg.
    float cord = abs(toSquare(side, 0.04)) - 0.028;
    colour = over(vec4(mix(vColour, vec3(1.0), 0.55), vCall * (1.0 - smoothstep(-blur * 0.5, blur * 0.5, cord))), colour);
    if (colour.a < 0.004) discard;
    gl_FragColor = colour;
    #include <colorspace_fragment>
    #include <fog_fragment>
  }
`;

/**
 * The order matters: taking one out shifts all that follow to a lower index.
 */
const squares: Square[] = [];
let mesh: Mesh<InstancedBufferGeometry, ShaderMaterial> | null = null;
let pegs: InstancedMesh | null = null;
const matrix = new Matrix4();
const pegColour = new Color();
/** Where the task is done; out of sight while it has no place. */
const goal = new Vector3(0, 0, 1e6);

/** Lets the square there stand out from the others. */
export function callSquare(place: Readonly<Point> | null): void {
  // Changed in place, because the shader's uniform holds this very vector. Without a place it goes
  // a million units off, where no square is within the distance of 1 that lights up.
  goal.set(place?.x ?? 0, 0, place?.z ?? 1e6);
}

/** Marks a square on the ground. */
export function makePadRing(x: number, z: number, colour: string): PadRing {
  const square: Square = { x, z, fill: 0, colour: new Color(colour) };
  squares.push(square);
  drawSquares();
  return {
    setFill(part) {
      // Capped at 1. An unchanged fill returns early, so nothing is sent to the graphics card.
      const fill = Math.min(1, part);
      if (fill === square.fill) return;
      square.fill = fill;
      writeFill(square, squares.indexOf(square));
    },
    moveTo(newX, newZ) {
      Object.assign(square, { x: newX, z: newZ });
      // A full write and not just the fill, since the earth's colour and the pegs depend on the
      // place too.
      writeSquare(square, squares.indexOf(square));
    },
    remove() {
      const index = squares.indexOf(square);
      if (index < 0) return;
      // The later squares move up by one, so drawSquares has to write them all again.
      squares.splice(index, 1);
      drawSquares();
    },
  };
}

/**
 * Brings the buffers in line with the list: makes them on first use, enlarges them when needed,
 * and writes every square. It has to run whenever the list gets longer or shorter.
 */
function drawSquares(): void {
  mesh ??= makeMesh();
  const room = mesh.geometry.getAttribute('place').count;
  // Squares come one at a time, so doubling once is enough: the 65th takes the room from 64 to
  // 128. The new buffers are empty until the loop at the end fills them.
  if (squares.length > room) {
    mesh.geometry.dispose();
    mesh.geometry = makeGeometry(room * 2);
  }
  // An InstancedMesh cannot grow, so a larger one takes its place. It gets the same room as the
  // squares' geometry, and the same index fits both.
  if (!pegs || squares.length > pegs.instanceMatrix.count) {
    pegs?.removeFromParent();
    pegs?.dispose();
    pegs = makePegs(mesh.geometry.getAttribute('place').count);
  }
  // Only as many as there are squares are drawn; what is left in the buffers beyond that stays
  // unseen.
  pegs.count = squares.length;
  mesh.geometry.instanceCount = squares.length;
  mesh.visible = squares.length > 0;
  for (const [index, square] of squares.entries()) writeSquare(square, index);
}

/** While somebody pays, nothing else of a square changes. */
function writeFill({ x, z, fill }: Square, index: number): void {
  // Place and fill share one attribute, so x and z are written again along with the fill.
  const places = mesh?.geometry.getAttribute('place');
  if (!places || index < 0) return;
  places.setXYZ(index, x, z, fill);
  places.needsUpdate = true;
}

function writeSquare(square: Square, index: number): void {
  if (!mesh || !pegs || index < 0) return;
  const { x, z, colour } = square;
  writeFill(square, index);
  const colours = mesh.geometry.getAttribute('colour');
  const earths = mesh.geometry.getAttribute('earth');
  colours.setXYZ(index, colour.r, colour.g, colour.b);
  // Looked up only when a square is written. If the zone there changes, the colour follows with
  // the next write.
  const earth = groundAt(x, z);
  earths.setXYZ(index, earth.r, earth.g, earth.b);
  earths.needsUpdate = true;
  colours.needsUpdate = true;
  pegs.setMatrixAt(index, matrix.makeTranslation(x, 0, z));
  // Six tenths of the way from white to the square's colour. It multiplies the painted colours, so
  // the wood still shows through.
  pegs.setColorAt(index, pegColour.set('#ffffff').lerp(colour, 0.6));
  pegs.instanceMatrix.needsUpdate = true;
  // The colour buffer does not exist before the first call of setColorAt.
  if (pegs.instanceColor) pegs.instanceColor.needsUpdate = true;
}

/** What shows between the pegs: trodden earth or snow, or shallow water. */
function groundAt(x: number, z: number): Color {
  // Cold goes before shoal, and a shoal zone with an island counts as land. So does a place
  // without a zone.
  const zone = zoneUnder(x, z);
  if (zone?.cold) return grounds.snow;
  return zone?.shoal && !zone.island ? grounds.water : grounds.land;
}

/** Of their own: what is drawn many times at once needs another shader, which would be looked up anew in every frame. */
const pegMaterial = paintedMaterial().clone();

/** Four short pegs with a bright head, for every square. */
function makePegs(room: number): InstancedMesh {
  const painting = new Painting();
  for (const x of [-reach, reach]) {
    for (const z of [-reach, reach]) {
      painting.box(0.11, pegHeight, '#8e5c3e', { x, y: 0, z });
      painting.box(0.14, 0.07, '#f0c27a', { x, y: pegHeight, z });
    }
  }
  const made = new InstancedMesh(painting.geometry(), pegMaterial, room);
  // The pegs are spread by matrices that change later, so bounds worked out once must not decide
  // whether they are drawn.
  made.frustumCulled = false;
  made.castShadow = true;
  farmScene.add(made);
  return made;
}

/**
 * Holds three numbers per square in each of the three attributes. drawSquares reads the room back
 * from the count of place. The plane reaches 1.4 from the middle, past the cord at 1.2, so that
 * soft edges are not cut off.
 */
function makeGeometry(room: number): InstancedBufferGeometry {
  const geometry = instancesOf(new PlaneGeometry(2.8, 2.8).rotateX(-Math.PI / 2));
  for (const name of ['place', 'colour', 'earth']) {
    const attribute = new InstancedBufferAttribute(new Float32Array(room * 3), 3);
    geometry.setAttribute(name, attribute.setUsage(DynamicDrawUsage));
  }
  return geometry;
}

function makeMesh(): Mesh<InstancedBufferGeometry, ShaderMaterial> {
  const material = new ShaderMaterial({
    vertexShader,
    fragmentShader,
    uniforms: UniformsUtils.merge([UniformsLib.fog, { paidColour: { value: new Color('#ffe14a') } }]),
    fog: true,
    transparent: true,
    depthWrite: false,
    // Signs keep their colours, whatever the light.
    toneMapped: false,
    // Roads and ground covers lie almost as high.
    polygonOffset: true,
    polygonOffsetFactor: -2,
    polygonOffsetUnits: -4,
  });
  // Read where they are, so that nothing has to be told in every frame.
  material.uniforms.farmer = { value: farmPlayer.o.position };
  // Set after the merge, because UniformsUtils.merge clones vectors, and a clone would not follow
  // the farmer or the goal.
  material.uniforms.goal = { value: goal };
  // Here the uniform object itself is shared, so a new value set there reaches this material too.
  material.uniforms.uNight = waterUniforms.uNight;
  const made = new Mesh(makeGeometry(64), material);
  // The shader moves each square to its place, so the geometry's own bounds know only a plane at
  // the origin.
  made.frustumCulled = false;
  // Drawn before the green marks of a move, which have order 2.
  made.renderOrder = 1;
  farmScene.add(made);
  return made;
}
