// Whoever the player steers is never lost: where a house or a tree hides him, his shape shows through it in one soft tone.
import {
  Color,
  CustomBlending,
  GreaterDepth,
  Mesh,
  MeshBasicMaterial,
  NotEqualStencilFunc,
  type Object3D,
  OctahedronGeometry,
  OneFactor,
  ReplaceStencilOp,
  SkinnedMesh,
  ZeroFactor,
} from 'three';
import { markShared } from '../../base/shared';
import { isCrewFighting } from '../defence/activeHorde';
import { drivenLook } from '../vehicles/vehicleObjects';
import { nightBlend } from '../world/sky/skyBlend';
import { frameClock } from './clock';
import { helperColour, selectedHelper } from './crew/helpers';
import { farmPlayer } from './player';
import { farmRenderer } from './stage';

/** Drawn after all that may hide it, and before the figure itself, which would hide it too. */
const shapeOrder = 1;
const figureOrder = 2;
/** What is only a step nearer than he, like the corn he stands in, hides nobody. */
const stepNearer = { polygonOffset: true, polygonOffsetUnits: -2500 } as const;
/** The night itself is violet. Who fights has to find himself at once. */
const playerColours = { day: new Color('#805ef6'), night: new Color('#dcd2ff'), fight: new Color('#ffdc3a') };
const playerColour = new Color();
const strength = 0.7;
const fadeSeconds = 0.25;
/** He is hidden when this part of him is, as high above the ground. */
const chest = { height: 0.75, size: 0.14 };
/** Seconds from one question whether he is to the next. */
const probePause = 0.12;

class Shape {
  /** What bends and what doesn't need two shaders, which one material would look up anew in every frame. */
  private readonly materials = { bent: shapeMaterial(), stiff: shapeMaterial() };
  private readonly probe = new Probe();
  private figure: Object3D | null = null;
  private copies: Mesh[] = [];
  /** How far it has come through, from 0 to 1. */
  private shown = 0;

  paint(colour: string | Color): void {
    for (const { color } of Object.values(this.materials)) color.set(colour);
  }

  /** Shows through whatever hides that figure; nothing for null. */
  follow(figure: Object3D | null, dt: number): void {
    if (figure !== this.figure) this.copy(figure);
    const step = dt / fadeSeconds;
    this.shown = Math.min(1, Math.max(0, this.shown + (this.probe.isHidden() ? step : -step)));
    for (const material of Object.values(this.materials)) material.opacity = strength * this.shown;
    // Drawn once at the start, though unseen, it keeps no frame waiting later.
    const isDrawn = this.shown > 0 || frameClock.time < 1;
    for (const copy of this.copies) copy.visible = isDrawn;
  }

  private copy(figure: Object3D | null): void {
    this.figure = figure;
    this.shown = 0;
    for (const copy of this.copies) copy.removeFromParent();
    this.copies = [];
    this.probe.mesh.removeFromParent();
    const parts: Mesh[] = [];
    figure?.traverse(part => {
      if (part instanceof Mesh) parts.push(part);
    });
    for (const part of parts) {
      part.renderOrder = figureOrder;
      this.copies.push(this.copyOf(part));
    }
    figure?.parent?.add(this.probe.mesh);
  }

  private copyOf(part: Mesh): Mesh {
    const copy =
      part instanceof SkinnedMesh
        ? new SkinnedMesh(part.geometry, this.materials.bent)
        : new Mesh(part.geometry, this.materials.stiff);
    if (part instanceof SkinnedMesh && copy instanceof SkinnedMesh) {
      copy.bindMode = part.bindMode;
      copy.bind(part.skeleton, part.bindMatrix);
    }
    copy.renderOrder = shapeOrder;
    copy.frustumCulled = false;
    part.add(copy);
    return copy;
  }
}

function shapeMaterial(): MeshBasicMaterial {
  return markShared(
    new MeshBasicMaterial({
      depthFunc: GreaterDepth,
      depthWrite: false,
      ...stepNearer,
      toneMapped: false,
      fog: false,
      // Mixed, and yet in one row with what is solid.
      blending: CustomBlending,
      // The page must not shine through the picture.
      blendSrcAlpha: ZeroFactor,
      blendDstAlpha: OneFactor,
      // Each point only once: or one would see the arm before the body.
      stencilWrite: true,
      stencilFunc: NotEqualStencilFunc,
      stencilRef: 1,
      stencilZPass: ReplaceStencilOp,
    }),
  );
}

/** Asks the graphics card whether anything stands before the figure's chest. The answer comes some frames later. */
class Probe {
  readonly mesh = new Mesh(
    markShared(new OctahedronGeometry(chest.size)),
    markShared(new MeshBasicMaterial({ colorWrite: false, depthWrite: false, ...stepNearer })),
  );
  private query: WebGLQuery | null = null;
  private state: 'idle' | 'asking' | 'asked' = 'idle';
  private hidden = false;
  private nextQuestion = 0;

  constructor() {
    this.mesh.position.y = chest.height;
    this.mesh.renderOrder = shapeOrder;
    // The graphics card may forget the question, for instance while a phone sleeps.
    farmRenderer.domElement.addEventListener('webglcontextrestored', () => {
      this.query = null;
      this.state = 'idle';
    });
    this.mesh.onBeforeRender = () => {
      if (this.state !== 'idle') return;
      const gl = context();
      this.query ??= gl.createQuery();
      if (!this.query) return;
      gl.beginQuery(gl.ANY_SAMPLES_PASSED, this.query);
      this.state = 'asking';
    };
    this.mesh.onAfterRender = () => {
      if (this.state !== 'asking') return;
      const gl = context();
      gl.endQuery(gl.ANY_SAMPLES_PASSED);
      this.state = 'asked';
    };
  }

  isHidden(): boolean {
    this.mesh.visible = this.state === 'idle' && frameClock.time >= this.nextQuestion;
    if (this.state !== 'asked' || !this.query) return this.hidden;
    const gl = context();
    if (!gl.getQueryParameter(this.query, gl.QUERY_RESULT_AVAILABLE)) return this.hidden;
    this.hidden = !gl.getQueryParameter(this.query, gl.QUERY_RESULT);
    this.state = 'idle';
    this.nextQuestion = frameClock.time + probePause;
    return this.hidden;
  }
}

function context(): WebGL2RenderingContext {
  return farmRenderer.getContext() as WebGL2RenderingContext;
}

let playerShape: Shape | undefined;
let helperShape: Shape | undefined;

export function tickSeenThrough(dt: number): void {
  playerShape ??= new Shape();
  const { day, night, fight } = playerColours;
  playerShape.paint(isCrewFighting() ? fight : playerColour.lerpColors(day, night, nightBlend));
  playerShape.follow(drivenLook() ?? farmPlayer.figure, dt);
  if (selectedHelper) {
    helperShape ??= new Shape();
    helperShape.paint(helperColour(selectedHelper));
  }
  helperShape?.follow(selectedHelper?.figure ?? null, dt);
}
