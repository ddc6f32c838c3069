// A sky whose colour changes softly towards the horizon. It stands in the level, so who climbs leaves the glow below.
import {
  BackSide,
  Color,
  CylinderGeometry,
  Float32BufferAttribute,
  Mesh,
  MeshBasicMaterial,
  type Vector3,
} from 'three';

/** Far behind the level, and still before the end of what cameras show. */
const radius = 320;
/** How far the plain colours reach below and above the change. */
const reach = 500;
/** Heights over the level's start between which the colour changes. */
const change = { from: -4, to: 34 };
const steps = 12;

/** Stands round the level's middle; the horizon lies at the height of its start. */
export function buildHorizon(middle: Vector3, startHeight: number, sky: string, horizon: string): Mesh {
  const geometry = new CylinderGeometry(radius, radius, 1, 32, steps + 2, true);
  const position = geometry.getAttribute('position');
  const colors: number[] = [];
  for (let corner = 0; corner < position.count; corner++) {
    const row = Math.round((position.getY(corner) + 0.5) * (steps + 2));
    const part = Math.min(1, Math.max(0, (row - 1) / steps));
    const height = row === 0 ? -reach : row === steps + 2 ? reach : change.from + part * (change.to - change.from);
    position.setY(corner, height);
    // Most of it happens low over the horizon.
    colors.push(...mixSeen(horizon, sky, part ** 0.55).toArray());
  }
  geometry.setAttribute('color', new Float32BufferAttribute(colors, 3));
  const material = new MeshBasicMaterial({ vertexColors: true, side: BackSide, fog: false, dithering: true });
  const wall = new Mesh(geometry, material);
  wall.position.set(middle.x, startHeight, middle.z);
  wall.frustumCulled = false;
  return wall;
}

/** Mixed on the eye's scale: on the light's own the dark colours would be a narrow strip. */
function mixSeen(from: string, to: string, part: number): Color {
  const [a, b] = [new Color(from).convertLinearToSRGB(), new Color(to).convertLinearToSRGB()];
  return a.lerp(b, part).convertSRGBToLinear();
}
