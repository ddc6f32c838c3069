// Outlines of what a player seen from the side runs into, drawn over the level while the debug panel is open.
import { BufferGeometry, Float32BufferAttribute, Group, LineBasicMaterial, LineSegments } from 'three';
import type { BlockWorld } from '../../level/blockWorld';
import type { View } from '../../level/definition';
import { alongAxis, columnKey, depthAxis, viewToWorld } from '../../level/views';

/**
 * Each square is 0.92 wide, so the outlines of neighbouring cells one unit apart keep a gap of
 * 0.08 and stay apart to the eye.
 */
const half = 0.46;
const solidColor = '#ff3355';
const hazardColor = '#c040ff';

export class CollisionDebugOverlay {
  readonly root = new Group();
  private readonly solid = outlines(solidColor);
  private readonly hazard = outlines(hazardColor);
  /**
   * The world and the key of the last build. The world is compared by identity, so another level
   * is built anew even when its key reads the same.
   */
  private builtFrom: BlockWorld | undefined;
  private builtOf = '';

  constructor() {
    this.root.add(this.solid, this.hazard);
    this.root.visible = false;
  }

  /** Draws the lines anew when the view, the colour or what is hidden has changed. */
  update(world: BlockWorld, view: View, visible: boolean): void {
    this.root.visible = visible;
    if (!visible) return;
    let hidden = 0;
    for (const block of world.blocks) if (block.hidden) hidden++;
    // Made only while visible: what changes in the meantime is noticed at the next showing.
    const of = `${view} ${world.state.activeColor} ${hidden}`;
    if (world === this.builtFrom && of === this.builtOf) return;
    this.builtFrom = world;
    this.builtOf = of;
    this.build(world, view);
  }

  private build(world: BlockWorld, view: View): void {
    // Before everything else in this view.
    let depth = Number.NEGATIVE_INFINITY;
    // With blocks at depths 0 to 3 the outlines lie at 4. Without blocks it stays at minus
    // infinity, but then no square is added either.
    for (const { x, z } of world.blocks) depth = Math.max(depth, depthAxis(x, z, view) + 1);
    const solid: number[] = [];
    const hazard: number[] = [];
    const seen = new Set<string>();
    for (const { x, y, z } of world.blocks) {
      const along = alongAxis(x, z, view);
      // Blocks behind one another share a column, which needs one square only.
      const key = columnKey(along, y);
      if (seen.has(key)) continue;
      seen.add(key);
      // Solid is asked first, so a column that is both shows as solid.
      if (world.solidAt(along, y, view)) addSquare(solid, along, y, depth, view);
      else if (world.hazardAt(along, y, view)) addSquare(hazard, along, y, depth, view);
    }
    setLines(this.solid, solid);
    setLines(this.hazard, hazard);
  }
}

function outlines(color: string): LineSegments {
  const material = new LineBasicMaterial({ color, depthTest: false, transparent: true, fog: false });
  const lines = new LineSegments(new BufferGeometry(), material);
  // Without the depth test later things could still paint over the lines; the high render order
  // puts them last among the transparent ones.
  lines.frustumCulled = false;
  lines.renderOrder = 999;
  return lines;
}

function addSquare(places: number[], along: number, y: number, depth: number, view: View): void {
  const left = viewToWorld(along - half, depth, view);
  const right = viewToWorld(along + half, depth, view);
  const corners = [
    [left.x, y - half, left.z],
    [right.x, y - half, right.z],
    [right.x, y + half, right.z],
    [left.x, y + half, left.z],
  ];
  // Four edges of two ends each give 24 numbers; the remainder leads the last edge from corner 3
  // back to corner 0.
  for (const [i, corner] of corners.entries()) places.push(...corner, ...(corners[(i + 1) % 4] ?? corner));
}

function setLines(lines: LineSegments, places: readonly number[]): void {
  // Frees the old buffers on the GPU, which dropping the reference alone would not do.
  lines.geometry.dispose();
  lines.geometry = new BufferGeometry().setAttribute('position', new Float32BufferAttribute(places, 3));
}
