// The farm's own stage: renderer, scene, camera and lights, apart from the engine's, and the four ways to draw them.
import {
  Color,
  DirectionalLight,
  Fog,
  HemisphereLight,
  Mesh,
  NeutralToneMapping,
  type Object3D,
  PerspectiveCamera,
  Scene,
  WebGLRenderer,
} from 'three';
import { coarsePointer } from '../../base/frameLoop';
import { emptyTable, isRecord, parseJson, readText } from '../../base/records';
import { pageStorage } from '../../base/storage';
import { drawPixelated } from './pixelPass';
import { farmKey } from './save/session';

interface GraphicsMode {
  /** What the graphics button shows. */
  readonly label: string;
  readonly shadows: boolean;
  pixelRatio(): number;
}

const skyColour = '#f3e2b8';
const usualMode: GraphicsMode = { label: 'Média', shadows: false, pixelRatio: () => 1 };

/** In the order in which the graphics button goes through them. */
export const farmGraphicsModes: Readonly<Record<string, GraphicsMode | undefined>> = Object.assign(
  emptyTable<GraphicsMode>(),
  {
    alta: {
      label: 'Alta (sombras)',
      shadows: true,
      pixelRatio: () => Math.min(devicePixelRatio, coarsePointer ? 1.5 : 2),
    },
    media: usualMode,
    leve: { label: 'Leve', shadows: false, pixelRatio: () => 0.7 },
    pixel: { label: 'Pixelado', shadows: false, pixelRatio: () => 1 },
  },
);

/** The mode in force. A name that the table lacks is kept, and draws like `media`. */
export let graphicsPref: { readonly mode: string } = { mode: 'media' };

export const farmScene: Scene = new Scene();
export const farmCamera: PerspectiveCamera = new PerspectiveCamera(42, 1, 0.1, 200);
export const sunLight: DirectionalLight = new DirectionalLight('#ffe2b0', 2.4);
export const hemiLight: HemisphereLight = new HemisphereLight('#fff2d8', '#7a9a50', 1.5);
export let farmRenderer: WebGLRenderer;
/** What stands directly in the scene, but out of sight: it is left out of the picture, and all that is done for it. */
export const outOfSight: WeakSet<Object3D> = new WeakSet();
const inPicture: Object3D[] = [];

/** Sets the stage up, its canvas before all else in the root element, and keeps it as large as the window. */
export function createStage(root: HTMLElement): void {
  farmRenderer = new WebGLRenderer({
    antialias: !coarsePointer,
    // For the shape of whoever is hidden.
    stencil: true,
    powerPreference: coarsePointer ? 'low-power' : 'high-performance',
  });
  farmRenderer.toneMapping = NeutralToneMapping;
  farmRenderer.toneMappingExposure = 1;
  // Asking the GPU for its opinion of each shader makes the first frame wait.
  farmRenderer.debug.checkShaderErrors = import.meta.env.DEV;
  // The page around it shows pixel art.
  farmRenderer.domElement.style.imageRendering = 'auto';
  root.prepend(farmRenderer.domElement);

  farmScene.background = new Color(skyColour);
  farmScene.fog = new Fog(skyColour, 45, 95);
  farmScene.add(sunLight, sunLight.target, hemiLight);
  // The scene itself never moves, or all that stands in it would have to be put in its place anew.
  farmScene.updateMatrixWorld = () => {
    for (const thing of farmScene.children) if (thing.visible) thing.updateMatrixWorld();
  };
  const { shadow } = sunLight;
  shadow.mapSize.set(1024, 1024);
  // Together these leave no light between a thing and its shadow.
  shadow.bias = -0.001;
  shadow.camera.near = 5;
  shadow.camera.far = 50;
  setShadowReach(26);

  setGraphicsMode(storedMode());
  addEventListener('resize', fillWindow);
}

/** The sun throws shadows this far to all sides of what it shines on. */
export function setShadowReach(reach: number): void {
  const { camera } = sunLight.shadow;
  Object.assign(camera, { left: -reach, right: reach, top: reach, bottom: -reach });
  camera.updateProjectionMatrix();
}

/** Draws in that mode from now on, also after the next start. */
export function setGraphicsMode(mode: string): void {
  const { shadows, pixelRatio } = farmGraphicsModes[mode] ?? usualMode;
  const shadowsChange = farmRenderer.shadowMap.enabled !== shadows;
  graphicsPref = { mode };
  pageStorage.setItem(farmKey('gfx'), JSON.stringify(graphicsPref));
  farmRenderer.setPixelRatio(pixelRatio());
  fillWindow();
  farmRenderer.shadowMap.enabled = shadows;
  sunLight.castShadow = shadows;
  if (shadowsChange) recompileMaterials();
}

/** Draws one frame of the farm. */
export function renderFarm(): void {
  const all = farmScene.children;
  inPicture.length = 0;
  for (const thing of all) if (thing.visible && !outOfSight.has(thing)) inPicture.push(thing);
  farmScene.children = inPicture;
  try {
    if (graphicsPref.mode === 'pixel') drawPixelated(farmRenderer, farmScene, farmCamera);
    else farmRenderer.render(farmScene, farmCamera);
  } finally {
    // After a picture that fails, too: the next one would empty the farm.
    farmScene.children = all;
  }
}

function storedMode(): string {
  const stored = parseJson(pageStorage.getItem(farmKey('gfx')));
  return (isRecord(stored) && readText(stored.mode)) || 'media';
}

function fillWindow(): void {
  farmRenderer.setSize(innerWidth, innerHeight);
  farmCamera.aspect = innerWidth / innerHeight;
  farmCamera.updateProjectionMatrix();
}

function recompileMaterials(): void {
  farmScene.traverse(object => {
    if (!(object instanceof Mesh)) return;
    for (const material of [object.material].flat()) material.needsUpdate = true;
  });
}
