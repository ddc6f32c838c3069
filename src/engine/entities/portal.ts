// The way out of a level: a stone arch with a slow grey swirl in it, which turns into a rainbow when it opens.
import { DoubleSide, Mesh, ShaderMaterial, Shape, ShapeGeometry } from 'three';
import { pixelsPerUnit } from '../base/common';
import { markShared } from '../base/shared';
import type { EntityDef } from '../level/definition';
import { voxelFromArt } from '../scene/voxels';
import { Entity } from './entity';

/** The arch inside the frame: its half width, its foot and the height where it begins to curve. */
const halfWidth = 22 / pixelsPerUnit;
const foot = 4 / pixelsPerUnit;
const spring = 46 / pixelsPerUnit;
const curveSegments = 16;

const vertexShader = /* glsl */ `
varying vec2 place;

void main() {
  place = uv;
  gl_Position = projectionMatrix * modelViewMatrix * vec4(position, 1.0);
}`;

const fragmentShader = /* glsl */ `
uniform float time;
uniform float open;
varying vec2 place;

vec3 hue(float h) {
  return clamp(abs(mod(6.0 * h + vec3(0.0, 4.0, 2.0), 6.0) - 3.0) - 1.0, 0.0, 1.0);
}

void main() {
  const float turn = 6.28318531;
  const vec2 grid = vec2(44.0, 60.0);
  vec2 p = 2.0 * floor(place * grid) / grid - 1.0;
  float angle = atan(p.y, p.x);
  float radius = length(vec2(p.x, 0.75 * p.y));
  float stripe = step(0.5, fract(3.0 * angle / turn + 2.0 * radius - 0.6 * time));
  vec3 rainbow = hue(fract(angle / turn + 0.5 * radius - 0.12 * time));
  vec3 grey = vec3(0.32, 0.30, 0.42) + 0.06 * stripe;
  gl_FragColor = vec4(mix(grey, mix(rainbow, vec3(1.0), 0.25 + 0.25 * stripe), open), 0.92);
  #include <colorspace_fragment>
}`;

let archGeometry: ShapeGeometry | undefined;

export class Portal extends Entity {
  open = false;
  private readonly uniforms = { time: { value: 0 }, open: { value: 0 } };

  constructor(def: EntityDef) {
    super(def);
    this.billboard = true;
    archGeometry ??= markShared(buildArch());
    const { uniforms } = this;
    const swirl = new Mesh(
      archGeometry,
      new ShaderMaterial({ vertexShader, fragmentShader, uniforms, transparent: true, shadowSide: DoubleSide }),
    );
    swirl.position.z = -1 / pixelsPerUnit;
    // It has the shape of the frame's shadow, for a hundredth of the triangles.
    swirl.castShadow = true;
    const frame = voxelFromArt('portal_frame');
    frame.castShadow = false;
    this.obj.add(frame, swirl);
  }

  setOpen(on: boolean): void {
    this.open = on;
  }

  override update(dt: number, camYaw: number): void {
    super.update(dt, camYaw);
    const { time, open } = this.uniforms;
    time.value = this.t;
    open.value += ((this.open ? 1 : 0) - open.value) * Math.min(1, 2 * dt);
  }
}

/** The arch's flat shape; its texture coordinates span its bounding rectangle. */
function buildArch(): ShapeGeometry {
  const outline = new Shape();
  outline.moveTo(-halfWidth, foot);
  outline.lineTo(halfWidth, foot);
  outline.lineTo(halfWidth, spring);
  outline.absarc(0, spring, halfWidth, 0, Math.PI, false);
  outline.lineTo(-halfWidth, foot);
  const geometry = new ShapeGeometry(outline, curveSegments);
  const { position, uv } = geometry.attributes;
  if (!position || !uv) return geometry;
  const height = spring + halfWidth - foot;
  for (let i = 0; i < position.count; i++) {
    uv.setXY(i, position.getX(i) / (2 * halfWidth) + 0.5, (position.getY(i) - foot) / height);
  }
  return geometry;
}
