// The player of a level that is played with the pointer: a tool that follows it over the blocks and cleans them.
import { type Camera, MathUtils, type Object3D, Raycaster, Vector3 } from 'three';
import { translate } from '../base/language';
import type { BlockCell, BlockWorld } from '../level/blockWorld';
import type { ComponentRecord } from '../level/definition';
import { numberOf, splitList, textOf } from '../level/values';
import { BlockCleaning } from './blockCleaning';
import { ToolBar } from './toolBar';
import { parseCleaningTools, type ToolSpec } from './toolList';
import { ToolLook } from './toolLook';
import { ToolPointer } from './toolPointer';
import { marchVoxels, type VoxelHit } from './voxelMarch';

/** What the tool did in one step. */
export type ToolEvent =
  | { readonly type: 'press'; readonly group: string }
  | {
      /** It rubs, with or without effect. */
      readonly type: 'scrub';
      readonly at: Vector3;
      readonly normal: Vector3;
      readonly color: string;
      readonly model: string;
    }
  | {
      readonly type: 'clean';
      readonly group: string;
      readonly block: BlockCell;
      readonly at: Vector3;
      readonly color: string;
      /** The picture that the block is to wear, where it stays. */
      readonly fill?: string;
    }
  | { readonly type: 'wrong'; readonly text: string }
  | { readonly type: 'hurt'; readonly at: Vector3; readonly text: string };

/** Seconds from one bit of feedback to the next. */
const scrubPause = 0.06;
const fillPause = 0.08;
const hintPause = 1.6;

/** What the tool would do here, by the colour of the cursor. */
const cursorColors = {
  cleans: '#5dff8a',
  fills: '#9fe8ff',
  otherTool: '#ffb02e',
  hurts: '#ff4a5a',
  nothing: '#ffffff',
} as const;

/** A goal that is never reached. */
const noGoal = 101;

export class CleaningToolController {
  readonly root: Object3D;
  /** Where the tool is held. */
  readonly pos = new Vector3();
  /** Where it is seen. */
  readonly tip = new Vector3();
  tools: readonly ToolSpec[] = [];
  /** Index of the tool in use. */
  current = 0;
  /** The block under the pointer. */
  hit: VoxelHit | undefined;
  /** It worked on dirt in the last step. */
  loaded = false;
  /** Seconds of play. */
  time = 0;
  /** Play goes on; only then the wheel changes the tool. */
  active = false;
  /** The tool stands for the mouse pointer, which is not shown. */
  hideCursor = true;
  toolScale = 1;

  private cfg: ComponentRecord | undefined;
  private lift = 0;
  private sensitive: ReadonlySet<string> = new Set();
  private blocks = new BlockCleaning([], []);
  private scrubT = 0;
  private wrongT = 0;
  private readonly events: ToolEvent[] = [];
  private readonly raycaster = new Raycaster();
  private readonly look = new ToolLook();
  private readonly bar: ToolBar;
  private readonly pointer: ToolPointer;

  constructor(
    private readonly canvas: HTMLCanvasElement,
    overlay: HTMLElement,
  ) {
    this.root = this.look.root;
    this.bar = new ToolBar(overlay, index => this.select(index));
    this.pointer = new ToolPointer(canvas, turn => {
      const { length } = this.tools;
      if (this.active) this.select((this.current + turn + length) % length);
    });
  }

  /** The pointer is pressed. */
  get down(): boolean {
    return this.pointer.down;
  }

  /** How much of the dirt is done, in whole percent. */
  get percent(): number {
    return this.blocks.percent;
  }

  /** The percentage at which the level is won. */
  get goal(): number {
    return this.cfg ? MathUtils.clamp(numberOf(this.cfg, 'goal', 0) || 100, 1, 100) : noGoal;
  }

  /** Begins a level, with its `cleaning` component, and the height at which the tool floats. */
  reset(world: BlockWorld, cleaning: ComponentRecord | undefined, lift: number): void {
    this.cfg = cleaning;
    this.lift = lift;
    this.tools = parseCleaningTools(cleaning);
    this.current = 0;
    this.sensitive = new Set(splitList(textOf(cleaning, 'sensitive')));
    this.blocks = new BlockCleaning(world.blocks, this.tools);
    this.hit = undefined;
    this.look.setTools(this.tools);
    this.bar.setTools(this.tools, this.current);
    this.pointer.letGo();
  }

  /** One fixed step of play. The list is reused by the next one. */
  step(dt: number, world: BlockWorld, camera: Camera): readonly ToolEvent[] {
    this.events.length = 0;
    this.time += dt;
    this.wrongT = Math.max(0, this.wrongT - dt);
    this.loaded = false;
    this.aim(world, camera);
    // A tap may have ended before the step that acts on it.
    const pressed = this.pointer.takeEdge();
    if (this.hit && (pressed || this.down)) this.work(dt, world, this.hit, pressed);
    return this.events;
  }

  /** Colours the cursor by what the tool would do here. */
  cursorFor(world: BlockWorld): void {
    this.look.setColor(cursorColors[this.outlook(world)]);
  }

  updateVisual(dt: number, camera: Camera, visible: boolean): void {
    this.root.visible = visible;
    if (visible) this.look.update(dt, camera, this);
  }

  /** An index without a tool changes nothing. */
  select(index: number): void {
    if (index === this.current || !this.tools[index]) return;
    this.current = index;
    this.bar.setTools(this.tools, index);
  }

  /** Whether the pointer was pressed since the last call. */
  clicked(): boolean {
    return this.pointer.clicked();
  }

  /** Forgets a press that was meant for something else. */
  letGo(): void {
    this.pointer.letGo();
  }

  setBarVisible(on: boolean): void {
    this.bar.setVisible(on && this.cfg !== undefined);
    const cursor = on && this.hideCursor ? 'none' : '';
    if (this.canvas.style.cursor !== cursor) this.canvas.style.cursor = cursor;
  }

  dispose(): void {
    this.pointer.dispose();
    this.canvas.style.cursor = '';
    this.bar.el.remove();
    this.look.dispose();
  }

  /** Finds what the pointer is on, and brings the tool there. */
  private aim(world: BlockWorld, camera: Camera): void {
    const { pointer, pos, raycaster, tip } = this;
    this.hit = undefined;
    if (pointer.isOver) {
      raycaster.setFromCamera(pointer.ndc, camera);
      this.hit = marchVoxels(world, raycaster.ray.origin, raycaster.ray.direction);
    }
    if (this.hit) pos.copy(this.hit.point).addScaledVector(this.hit.normal, this.lift);
    tip.copy(pos);
    // Over the open sky too, the player sees where his pointer is.
    if (pointer.isOver && !this.hit) raycaster.ray.closestPointToPoint(pos, tip);
  }

  private work(dt: number, world: BlockWorld, hit: VoxelHit, pressed: boolean): void {
    const block = blockAt(world, hit);
    const tool = this.tools[this.current];
    if (pressed && block?.group) this.events.push({ type: 'press', group: block.group });
    if (!block || !tool || !this.cfg) return;
    if (tool.mode === 'fill') this.stepFill(dt, hit, block, tool);
    else this.stepClean(dt, hit, block, tool);
  }

  private stepClean(dt: number, hit: VoxelHit, block: BlockCell, tool: ToolSpec): void {
    const dirty = this.blocks.isDirty(block);
    this.scrub(dt, hit, tool, scrubPause, dirty ? this.colorOf(block) : '#ffffff');
    if (!dirty) {
      if (this.wouldHurt(block, tool)) {
        this.events.push({ type: 'hurt', at: hit.point, text: translate(textOf(this.cfg, 'hurtText')) });
      }
      return;
    }
    if (!worksOn(tool, block)) {
      this.wrong(block, tool);
      return;
    }
    this.loaded = true;
    const fill = tool.mode === 'paint' ? tool.skin : undefined;
    for (const cleaned of this.blocks.clean(block, hit.point, tool, numberOf(this.cfg, 'radius', 0), dt)) {
      this.finish(cleaned, this.colorOf(cleaned), fill);
    }
  }

  private stepFill(dt: number, hit: VoxelHit, block: BlockCell, tool: ToolSpec): void {
    const hole = this.blocks.holeAt(hit.point, tool);
    this.scrub(dt, hit, tool, fillPause, cursorColors.fills);
    if (!hole) {
      if (this.blocks.isDirty(block)) this.wrong(block, tool);
    } else if (this.blocks.fill(hole, tool, dt)) {
      this.finish(hole, '#ffffff', tool.skin);
    }
  }

  private finish(block: BlockCell, color: string, fill: string | undefined): void {
    const { group = '', x, y, z } = block;
    this.events.push({ type: 'clean', group, block, at: new Vector3(x, y, z), color, fill });
  }

  private scrub(dt: number, { normal, point }: VoxelHit, { model }: ToolSpec, pause: number, color: string): void {
    this.scrubT -= dt;
    if (this.scrubT > 0) return;
    this.scrubT = pause;
    this.events.push({ type: 'scrub', at: point, normal, color, model });
  }

  /** Names the tool that the dirt needs, now and then. */
  private wrong(block: BlockCell, tool: ToolSpec): void {
    if (this.wrongT > 0) return;
    this.wrongT = hintPause;
    const right = this.cleanerOf(block);
    const text = translate(textOf(this.cfg, 'wrongText'), {
      atual: translate(tool.name).toLowerCase(),
      certa: right ? translate(right.name) : '?',
    });
    this.events.push({ type: 'wrong', text });
  }

  private outlook(world: BlockWorld): keyof typeof cursorColors {
    const block = this.hit && blockAt(world, this.hit);
    const tool = this.tools[this.current];
    if (!block || !tool || !this.cfg) return 'nothing';
    if (tool.mode === 'fill') return 'fills';
    if (this.blocks.isDirty(block)) return worksOn(tool, block) ? 'cleans' : 'otherTool';
    return this.wouldHurt(block, tool) ? 'hurts' : 'nothing';
  }

  private wouldHurt({ skin = '' }: BlockCell, { hurts }: ToolSpec): boolean {
    return hurts && this.sensitive.has(skin);
  }

  private cleanerOf(block: BlockCell): ToolSpec | undefined {
    return this.tools.find(tool => tool.mode !== 'fill' && worksOn(tool, block));
  }

  private colorOf(block: BlockCell): string {
    return this.cleanerOf(block)?.color ?? '#ffffff';
  }
}

function blockAt(world: BlockWorld, { cell }: VoxelHit): BlockCell | undefined {
  return world.get(cell.x, cell.y, cell.z);
}

function worksOn({ groups }: ToolSpec, { group }: BlockCell): boolean {
  return group !== undefined && groups.includes(group);
}
