// What is seen of the tool in the level: the instrument at the pointer, and the outline of the block under it.
import {
  BoxGeometry,
  type Camera,
  EdgesGeometry,
  Group,
  LineBasicMaterial,
  LineSegments,
  MathUtils,
  Vector3,
} from 'three';
import { releaseTree } from '../base/shared';
import type { ToolSpec } from './toolList';
import { buildToolModel, type ToolModel } from './toolModels';
import type { VoxelHit } from './voxelMarch';

/** Radians a second of a part that turns. */
const spinSpeed = { working: 40, idle: 4 };

const up = new Vector3(0, 1, 0);
const lean = new Vector3();
const sight = new Vector3();

/** The tool as it is in this frame. */
export interface ShownTool {
  /** Index of the one in use. */
  readonly current: number;
  /** Where its tip is. */
  readonly tip: Vector3;
  readonly hit: VoxelHit | undefined;
  readonly down: boolean;
  readonly toolScale: number;
  /** Seconds that it has been in use. */
  readonly time: number;
}

export class ToolLook {
  readonly root = new Group();
  private readonly cursor = blockOutline();
  private models: readonly ToolModel[] = [];
  /** The one that is seen. */
  private held: ToolModel | undefined;

  constructor() {
    this.root.add(this.cursor);
  }

  setTools(tools: readonly ToolSpec[]): void {
    this.models = tools.map(({ model }) => buildToolModel(model));
  }

  setColor(color: string): void {
    this.cursor.material.color.set(color);
  }

  update(dt: number, camera: Camera, tool: ShownTool): void {
    this.take(this.models[tool.current]);
    if (this.held) hold(this.held, dt, camera, tool);
    this.cursor.visible = tool.hit !== undefined;
    if (tool.hit) this.cursor.position.copy(tool.hit.cell);
    this.cursor.material.opacity = 0.55 + 0.25 * Math.sin(8 * tool.time);
  }

  dispose(): void {
    this.root.removeFromParent();
    releaseTree(this.root);
  }

  private take(model: ToolModel | undefined): void {
    if (model === this.held) return;
    this.held?.root.removeFromParent();
    if (model) this.root.add(model.root);
    this.held = model;
  }
}

/** Its tip touches the surface, its handle leans towards the viewer. */
function hold({ root, rubs, spin }: ToolModel, dt: number, camera: Camera, tool: ShownTool): void {
  const { down, hit, time, tip, toolScale } = tool;
  lean.copy(hit?.normal ?? up).multiplyScalar(0.5);
  lean.addScaledVector(camera.getWorldDirection(sight), -0.8);
  lean.x += 0.25;
  lean.y += 0.35;
  root.quaternion.setFromUnitVectors(up, lean.normalize());
  root.position.copy(tip);
  root.scale.setScalar(toolScale);
  const working = down && hit !== undefined;
  if (working) root.translateX(toolScale * (rubs ? Math.sin(28 * time) * 0.12 : MathUtils.randFloatSpread(0.04)));
  spin?.rotateY((working ? spinSpeed.working : spinSpeed.idle) * dt);
}

function blockOutline(): LineSegments<EdgesGeometry, LineBasicMaterial> {
  const box = new BoxGeometry(1.04, 1.04, 1.04);
  const material = new LineBasicMaterial({ color: '#ffffff', transparent: true, opacity: 0.85, depthTest: false });
  const outline = new LineSegments(new EdgesGeometry(box), material);
  outline.renderOrder = 10;
  return outline;
}
