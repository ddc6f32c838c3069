// The windows of all buildings, lit at night: every pane of glass once more, in the colour of a warm room.
import { BufferAttribute, BufferGeometry, Color, Mesh, type Object3D, Triangle, Vector3 } from 'three';
import { buildingObjects } from '../../core/building/buildingObjects';
import { addLampLayer } from './lightLayers';

/** The colours of glass in the models. */
const glass = ['#8fd0ee', '#86d0f4', '#9ad6f0'].map(name => new Color(name));
/** Colours are rounded on their way through a file. */
const rounding = 0.012;

const corner = new Vector3();
const panes = new WeakMap<BufferGeometry, readonly Vector3[]>();

let windows: Mesh | undefined;
/** The buildings whose windows these are. */
let lit = '';

/** Takes up what was built, changed or moved. */
export function refreshWindows(): void {
  let now = '';
  for (const { id, position, userData } of buildingObjects.values()) {
    if (userData.grow === undefined) now += `${id},${position.x},${position.z};`;
  }
  if (now === lit) return;
  lit = now;
  const corners: number[] = [];
  for (const building of buildingObjects.values()) {
    if (building.userData.grow === undefined) addPanes(building, corners);
  }
  windows ??= makeWindows();
  windows.geometry.dispose();
  windows.geometry = new BufferGeometry();
  windows.geometry.setAttribute('position', new BufferAttribute(Float32Array.from(corners), 3));
}

function addPanes(building: Object3D, corners: number[]): void {
  building.updateWorldMatrix(true, true);
  building.traverse(part => {
    if (!(part instanceof Mesh)) return;
    for (const place of panesOf(part.geometry)) {
      corner.copy(place).applyMatrix4(part.matrixWorld);
      corners.push(corner.x, corner.y, corner.z);
    }
  });
}

/** The corners of all triangles that are of glass. */
function panesOf(geometry: BufferGeometry): readonly Vector3[] {
  const known = panes.get(geometry);
  if (known) return known;
  const found: Vector3[] = [];
  const { index, attributes } = geometry;
  const { position, color } = attributes;
  if (position && color) {
    const count = index?.count ?? position.count;
    for (let n = 0; n < count; n += 3) {
      const first = index?.getX(n) ?? n;
      if (!isGlass(color.getX(first), color.getY(first), color.getZ(first))) continue;
      const pane = [n, n + 1, n + 2].map(k => new Vector3().fromBufferAttribute(position, index?.getX(k) ?? k));
      if (isUpright(pane)) found.push(...pane);
    }
  }
  panes.set(geometry, found);
  return found;
}

/** What lies flat in that colour is water. */
function isUpright([a, b, c]: readonly Vector3[]): boolean {
  return !!a && !!b && !!c && Math.abs(new Triangle(a, b, c).getNormal(corner).y) < 0.5;
}

function isGlass(red: number, green: number, blue: number): boolean {
  return glass.some(({ r, g, b }) => Math.max(Math.abs(r - red), Math.abs(g - green), Math.abs(b - blue)) < rounding);
}

function makeWindows(): Mesh {
  // Before the lamps' light, which lies over all.
  return addLampLayer(new BufferGeometry(), -2.5, {
    polygonOffset: true,
    polygonOffsetFactor: -2,
    polygonOffsetUnits: -60,
    vertexShader: `
      void main() {
        gl_Position = projectionMatrix * viewMatrix * vec4(position, 1.0);
      }`,
    fragmentShader: `
      uniform float strength;
      void main() {
        gl_FragColor = vec4(toPicture(vec4(1.0, 0.82, 0.42, 1.0)).rgb, strength);
      }`,
  });
}
