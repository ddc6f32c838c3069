// The farm's own stage: renderer, scene, camera and lights, apart from the engine's.
import {
  ACESFilmicToneMapping,
  Color,
  DirectionalLight,
  Fog,
  HemisphereLight,
  PerspectiveCamera,
  Scene,
  WebGLRenderer,
} from 'three';

const skyColor = '#f3e2b8';

export interface Stage {
  readonly renderer: WebGLRenderer;
  readonly scene: Scene;
  readonly camera: PerspectiveCamera;
  readonly sunLight: DirectionalLight;
}

/** Builds the stage and keeps it as large as the window. */
export function createStage(): Stage {
  const coarsePointer = matchMedia('(pointer: coarse)').matches;
  const renderer = new WebGLRenderer({
    antialias: !coarsePointer,
    powerPreference: coarsePointer ? 'low-power' : 'high-performance',
  });
  renderer.toneMapping = ACESFilmicToneMapping;
  renderer.toneMappingExposure = 1.25;
  renderer.shadowMap.enabled = true;
  // Asking the GPU for its opinion of each shader makes the first frame wait.
  renderer.debug.checkShaderErrors = import.meta.env.DEV;

  const scene = new Scene();
  scene.background = new Color(skyColor);
  scene.fog = new Fog(skyColor, 45, 95);

  const camera = new PerspectiveCamera(42, 1, 0.1, 200);
  const sunLight = new DirectionalLight('#ffe2b0', 2.4);
  sunLight.castShadow = true;
  sunLight.shadow.mapSize.set(1024, 1024);
  scene.add(sunLight, sunLight.target, new HemisphereLight('#fff2d8', '#7a9a50', 1.5));

  const fillWindow = (): void => {
    renderer.setSize(innerWidth, innerHeight);
    camera.aspect = innerWidth / innerHeight;
    camera.updateProjectionMatrix();
  };
  addEventListener('resize', fillWindow);
  fillWindow();
  return { renderer, scene, camera, sunLight };
}

/** The sun throws shadows this far to all sides of what it shines on. */
export function setShadowReach({ shadow }: DirectionalLight, reach: number): void {
  Object.assign(shadow.camera, { left: -reach, right: reach, top: reach, bottom: -reach });
  shadow.camera.updateProjectionMatrix();
}
