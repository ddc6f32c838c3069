// Small pictures over the world: icons, bars, and the coins that fly. They stand in the 3D picture, all drawn at once: in the
// page each of them would cost a phone more than a house does.
import {
  CanvasTexture,
  DynamicDrawUsage,
  type InstancedBufferGeometry,
  InstancedInterleavedBuffer,
  InterleavedBufferAttribute,
  LinearFilter,
  Mesh,
  PlaneGeometry,
  ShaderMaterial,
  SRGBColorSpace,
  Vector2,
} from 'three';
import { farmScene } from '../core/stage';
import { instancesOf } from '../world/models/instances';
import { signFonts } from '../world/models/signs';
import { view } from './screen';

/** What an icon stands on. */
export type Plate = 'cream' | 'gold' | 'blue' | 'rose' | 'violet' | 'none' | 'arrow';

const plateColours: Readonly<Record<Plate, string>> = {
  cream: '#fff4cc',
  gold: '#fff3a8',
  blue: '#c8ecff',
  rose: '#ffc9c9',
  violet: '#b9a6ff',
  none: '',
  arrow: '#ffd84a',
};
const ink = '#241a2e';

const cellSize = 64;
const cellsAcross = 8;
const room = 256;
const stride = 8;
const barCell = -1;
const foeBarCell = -2;
const barWidth = 32;
const arrowSize = 46;
/** In its cell, around the middle. */
const arrowCorners = [
  [0, -24],
  [21, 22],
  [0, 12],
  [-21, 22],
] as const;

const vertexShader = /* glsl */ `
  attribute vec4 place;
  attribute vec4 look;
  uniform vec2 view;
  varying vec2 vPoint;
  varying vec2 vCell;
  varying vec3 vLook;

  void main() {
    bool isBar = look.x < 0.0;
    vLook = vec3(isBar ? -look.x : 0.0, look.z, look.w);
    vPoint = position.xy + 0.5;
    vCell = vec2(mod(look.x, ${cellsAcross}.0), floor(look.x / ${cellsAcross}.0));
    // In the world it stands on its point, on the screen it lies around it.
    bool isOnScreen = place.w > 0.5;
    vec2 corner = position.xy * look.y * (isBar ? vec2(1.0, 0.25) : vec2(1.0));
    if (!isOnScreen) corner.y += isBar ? 0.0 : look.y * 0.5;
    else corner = mat2(cos(look.w), -sin(look.w), sin(look.w), cos(look.w)) * corner;
    vec4 at = vec4(place.x / view.x * 2.0 - 1.0, 1.0 - place.y / view.y * 2.0, 0.0, 1.0);
    if (!isOnScreen) at = projectionMatrix * viewMatrix * vec4(place.xyz, 1.0);
    gl_Position = vec4(at.xy / at.w + corner * 2.0 / view, 0.0, 1.0);
  }
`;

const fragmentShader = /* glsl */ `
  uniform sampler2D sheet;
  varying vec2 vPoint;
  varying vec2 vCell;
  varying vec3 vLook;
  #include <common>

  void main() {
    vec4 colour;
    if (vLook.x > 0.5) {
      vec2 size = vec2(${barWidth}.0, ${barWidth / 4}.0);
      vec2 beyond = abs(vPoint - 0.5) * size - (size * 0.5 - 4.0);
      float edge = length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - 4.0;
      vec3 filled = vLook.x > 1.5 ? vec3(0.75, 0.03, 0.06) : vec3(0.05, 0.42, 0.07);
      vec3 inside = vPoint.x < vLook.z ? filled : vec3(1.0);
      colour = vec4(mix(inside, vec3(0.018, 0.01, 0.027), smoothstep(-2.0, -1.0, edge)), 1.0 - smoothstep(-0.7, 0.0, edge));
    } else {
      colour = texture2D(sheet, vec2(vCell.x + vPoint.x, vCell.y + 1.0 - vPoint.y) / ${cellsAcross}.0);
    }
    colour.a *= vLook.y;
    if (colour.a < 0.01) discard;
    gl_FragColor = colour;
    #include <colorspace_fragment>
  }
`;

interface Sheet {
  readonly context: CanvasRenderingContext2D;
  readonly texture: CanvasTexture;
  readonly cells: Map<string, number>;
}

interface Pictures {
  readonly mesh: Mesh<InstancedBufferGeometry, ShaderMaterial>;
  readonly buffer: InstancedInterleavedBuffer;
}

const windowSize = new Vector2(1, 1);
let sheet: Sheet | undefined;
let pictures: Pictures | undefined;
/** How many were shown since the last were drawn. */
let count = 0;

/** For this frame: an icon that stands on a point of the world. */
export function showIcon(
  x: number,
  y: number,
  z: number,
  icon: string,
  plate: Plate,
  size: number,
  alpha: number,
): void {
  write(x, y, z, 0, cellOf(icon, plate), size, alpha, 0);
}

/** For this frame: an icon around a point of the window. */
export function showIconOnScreen(x: number, y: number, icon: string, size: number): void {
  write(x, y, 0, 1, cellOf(icon, 'none'), size, 1, 0);
}

/** For this frame: an arrow around a point of the window. It points up, and `turn` radians to the right of that. */
export function showArrowOnScreen(x: number, y: number, turn: number): void {
  write(x, y, 0, 1, cellOf('', 'arrow'), arrowSize, 1, turn);
}

/** For this frame: a bar that is filled from 0 to 1. */
export function showBar(x: number, y: number, z: number, filled: number, alpha: number): void {
  write(x, y, z, 0, barCell, barWidth, alpha, filled);
}

/** The same for what an enemy still bears. */
export function showFoeBar(x: number, y: number, z: number, filled: number): void {
  write(x, y, z, 0, foeBarCell, barWidth, 1, filled);
}

/** Draws what was shown in this frame. */
export function drawPictures(): void {
  windowSize.set(view.width, view.height);
  if (!pictures) return;
  const { mesh, buffer } = pictures;
  mesh.visible = count > 0;
  mesh.geometry.instanceCount = count;
  if (count > 0) {
    buffer.clearUpdateRanges();
    buffer.addUpdateRange(0, count * stride);
    buffer.needsUpdate = true;
  }
  count = 0;
}

/** `part`: how much of a bar is filled, or how far an arrow is turned. */
function write(
  x: number,
  y: number,
  z: number,
  isOnScreen: number,
  cell: number,
  size: number,
  alpha: number,
  part: number,
): void {
  if (count === room) return;
  pictures ??= makePictures();
  const { array } = pictures.buffer;
  let at = count * stride;
  array[at++] = x;
  array[at++] = y;
  array[at++] = z;
  array[at++] = isOnScreen;
  array[at++] = cell;
  array[at++] = size;
  array[at++] = alpha;
  array[at] = part;
  count++;
}

/** Where on the sheet the icon is painted; it is when it is first shown. */
function cellOf(icon: string, plate: Plate): number {
  sheet ??= makeSheet();
  const key = `${plate} ${icon}`;
  const known = sheet.cells.get(key);
  if (known !== undefined) return known;
  // A farm hardly has so many; those in sight are painted anew.
  if (sheet.cells.size === cellsAcross ** 2) wipe(sheet);
  const cell = sheet.cells.size;
  sheet.cells.set(key, cell);
  paint(sheet.context, (cell % cellsAcross) * cellSize, Math.floor(cell / cellsAcross) * cellSize, icon, plate);
  sheet.texture.needsUpdate = true;
  return cell;
}

function wipe({ cells, context }: Sheet): void {
  cells.clear();
  context.clearRect(0, 0, cellSize * cellsAcross, cellSize * cellsAcross);
}

function paint(context: CanvasRenderingContext2D, left: number, top: number, icon: string, plate: Plate): void {
  const middle = cellSize / 2;
  context.save();
  context.translate(left + middle, top + middle);
  if (plate !== 'none') {
    context.beginPath();
    if (plate === 'arrow') for (const [x, y] of arrowCorners) context.lineTo(x, y);
    else context.arc(0, 0, middle - 4, 0, 2 * Math.PI);
    context.closePath();
    context.fillStyle = plateColours[plate];
    context.lineWidth = plate === 'arrow' ? 9 : 5;
    context.lineJoin = 'round';
    context.strokeStyle = ink;
    context.stroke();
    context.fill();
  }
  const wanted = plate === 'none' ? 0.8 * cellSize : 0.62 * cellSize;
  context.font = `700 ${wanted}px ${signFonts}`;
  const { width } = context.measureText(icon);
  const widest = plate === 'none' ? cellSize - 4 : 0.76 * cellSize;
  if (width > widest) context.font = `700 ${(wanted * widest) / width}px ${signFonts}`;
  context.textAlign = 'center';
  context.textBaseline = 'middle';
  // What has no plate would be lost on bright ground.
  context.shadowColor = ink;
  context.shadowBlur = 3;
  context.fillStyle = plate === 'none' ? '#fff' : ink;
  // Few fonts have the wide one.
  context.fillText(icon.replace('＋', '+'), 0, 0.04 * cellSize);
  context.restore();
}

function makeSheet(): Sheet {
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = cellSize * cellsAcross;
  const context = canvas.getContext('2d');
  if (!context) throw new Error('The browser gives no canvas to paint on.');
  const texture = new CanvasTexture(canvas);
  texture.colorSpace = SRGBColorSpace;
  texture.flipY = false;
  texture.generateMipmaps = false;
  texture.minFilter = LinearFilter;
  const made: Sheet = { context, texture, cells: new Map() };
  // What was painted before a font came may lack its letters.
  document.fonts.addEventListener('loadingdone', () => wipe(made));
  return made;
}

function makePictures(): Pictures {
  const geometry = instancesOf(new PlaneGeometry());
  const buffer = new InstancedInterleavedBuffer(new Float32Array(room * stride), stride);
  buffer.setUsage(DynamicDrawUsage);
  geometry.setAttribute('place', new InterleavedBufferAttribute(buffer, 4, 0));
  geometry.setAttribute('look', new InterleavedBufferAttribute(buffer, 4, 4));
  sheet ??= makeSheet();
  const material = new ShaderMaterial({
    vertexShader,
    fragmentShader,
    uniforms: { view: { value: windowSize }, sheet: { value: sheet.texture } },
    transparent: true,
    depthTest: false,
    depthWrite: false,
    toneMapped: false,
  });
  const mesh = new Mesh(geometry, material);
  mesh.frustumCulled = false;
  mesh.renderOrder = 100;
  farmScene.add(mesh);
  return { mesh, buffer };
}
