// The marked squares on the ground, with their dashed borders and what is filled of them: all are one draw call.
import {
  Color,
  DynamicDrawUsage,
  InstancedBufferAttribute,
  InstancedBufferGeometry,
  Mesh,
  PlaneGeometry,
  ShaderMaterial,
  UniformsLib,
  UniformsUtils,
} from 'three';
import { farmScene } from '../stage';

export interface PadRing {
  /** How much of the square is filled, 0 to 1, from the front edge on. */
  setFill(part: number): void;
  moveTo(x: number, z: number): void;
  remove(): void;
}

interface Square {
  x: number;
  z: number;
  fill: number;
  readonly colour: Color;
}

const vertexShader = /* glsl */ `
  attribute vec3 place;
  attribute vec3 colour;
  varying vec2 vPoint;
  varying vec3 vColour;
  varying float vFill;
  #include <fog_pars_vertex>

  void main() {
    vPoint = position.xz;
    vColour = colour;
    vFill = place.z;
    vec4 mvPosition = viewMatrix * vec4(place.x + position.x, 0.065, place.y + position.z, 1.0);
    gl_Position = projectionMatrix * mvPosition;
    #include <fog_vertex>
  }
`;

const fragmentShader = /* glsl */ `
  uniform vec3 paidColour;
  uniform vec3 shadeColour;
  varying vec2 vPoint;
  varying vec3 vColour;
  varying float vFill;
  #include <common>
  #include <fog_pars_fragment>

  const float side = 1.2;
  const float dash = side * 2.0 / 7.0;

  vec4 over(vec4 top, vec4 below) {
    float alpha = top.a + below.a * (1.0 - top.a);
    return vec4(mix(below.rgb * below.a, top.rgb, top.a) / max(alpha, 0.001), alpha);
  }

  // How far a point lies outside the dashes along one pair of edges.
  float toDashes(float along, float across) {
    float nth = clamp(floor((along + side) / dash / 2.0 + 0.25), 0.0, 3.0);
    float middle = -side + dash * (nth * 2.0 + 0.5);
    vec2 beyond = abs(vec2(along - middle, abs(across) - side)) - vec2(dash / 2.0 - 0.045, 0.02);
    return length(max(beyond, 0.0)) - 0.045;
  }

  void main() {
    vec2 point = vPoint;
    float toEdge = max(abs(point.x), abs(point.y)) - side;
    float toBorder = min(toDashes(point.x, point.y), toDashes(point.y, point.x));
    float blur = fwidth(point.x) + fwidth(point.y);

    float inside = 1.0 - smoothstep(-blur, 0.0, toEdge);
    vec4 colour = vec4(vColour, 0.25 * inside);
    float toFront = side - side * 2.0 * vFill - point.y;
    float filled = inside * (1.0 - smoothstep(-blur, blur, toFront)) * step(0.001, vFill);
    float crest = (1.0 - smoothstep(0.0, 0.16, -toFront)) * step(vFill, 0.999);
    colour = over(vec4(mix(paidColour, vec3(1.0), crest * 0.4), (0.75 + crest * 0.2) * filled), colour);
    colour = over(vec4(shadeColour, 0.35 * (1.0 - smoothstep(0.0, 0.09, toBorder))), colour);
    colour = over(vec4(vec3(1.0), 1.0 - smoothstep(-blur * 0.5, blur * 0.5, toBorder)), colour);
    if (colour.a < 0.004) discard;
    gl_FragColor = colour;
    #include <colorspace_fragment>
    #include <fog_fragment>
  }
`;

const squares: Square[] = [];
let mesh: Mesh<InstancedBufferGeometry, ShaderMaterial> | null = null;

/** Marks a square on the ground. */
export function makePadRing(x: number, z: number, colour: string): PadRing {
  const square: Square = { x, z, fill: 0, colour: new Color(colour) };
  squares.push(square);
  drawSquares();
  return {
    setFill(part) {
      const fill = Math.min(1, part);
      if (fill === square.fill) return;
      square.fill = fill;
      writeSquare(square, squares.indexOf(square));
    },
    moveTo(newX, newZ) {
      Object.assign(square, { x: newX, z: newZ });
      writeSquare(square, squares.indexOf(square));
    },
    remove() {
      const index = squares.indexOf(square);
      if (index < 0) return;
      squares.splice(index, 1);
      drawSquares();
    },
  };
}

function drawSquares(): void {
  mesh ??= makeMesh();
  const room = mesh.geometry.getAttribute('place').count;
  if (squares.length > room) {
    mesh.geometry.dispose();
    mesh.geometry = makeGeometry(room * 2);
  }
  mesh.geometry.instanceCount = squares.length;
  mesh.visible = squares.length > 0;
  for (const [index, square] of squares.entries()) writeSquare(square, index);
}

function writeSquare({ x, z, fill, colour }: Square, index: number): void {
  if (!mesh || index < 0) return;
  const places = mesh.geometry.getAttribute('place');
  const colours = mesh.geometry.getAttribute('colour');
  places.setXYZ(index, x, z, fill);
  colours.setXYZ(index, colour.r, colour.g, colour.b);
  places.needsUpdate = true;
  colours.needsUpdate = true;
}

function makeGeometry(room: number): InstancedBufferGeometry {
  const geometry = new InstancedBufferGeometry();
  const plane = new PlaneGeometry(2.8, 2.8).rotateX(-Math.PI / 2);
  geometry.index = plane.index;
  geometry.setAttribute('position', plane.getAttribute('position'));
  for (const name of ['place', 'colour']) {
    const attribute = new InstancedBufferAttribute(new Float32Array(room * 3), 3);
    geometry.setAttribute(name, attribute.setUsage(DynamicDrawUsage));
  }
  return geometry;
}

function makeMesh(): Mesh<InstancedBufferGeometry, ShaderMaterial> {
  const material = new ShaderMaterial({
    vertexShader,
    fragmentShader,
    uniforms: UniformsUtils.merge([
      UniformsLib.fog,
      { paidColour: { value: new Color('#ffe14a') }, shadeColour: { value: new Color('#241a2e') } },
    ]),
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
  const made = new Mesh(makeGeometry(64), material);
  made.frustumCulled = false;
  made.renderOrder = 1;
  farmScene.add(made);
  return made;
}
