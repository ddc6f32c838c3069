// Whoever the player steers is never lost: where a house or a tree hides him, his shape shows through it.
import { CustomBlending, GreaterDepth, Mesh, MeshBasicMaterial, type Object3D, SkinnedMesh } from 'three';
import { markShared } from '../../base/shared';
import { helperColour, selectedHelper } from './crew/helpers';
import { farmPlayer } from './player';

/** Drawn after all that may hide it, and before the figure itself, which would hide it too. */
const shapeOrder = 1;
const figureOrder = 2;
/** What is only a step nearer than he, like the corn he stands in, hides nobody. */
const stepNearer = -2500;

class Shape {
  readonly material = markShared(
    new MeshBasicMaterial({
      depthFunc: GreaterDepth,
      depthWrite: false,
      polygonOffset: true,
      polygonOffsetUnits: stepNearer,
      toneMapped: false,
      fog: false,
      // Mixed, and yet in one row with what is solid.
      blending: CustomBlending,
      opacity: 0.8,
    }),
  );
  private figure: Object3D | null = null;
  private copies: Mesh[] = [];

  /** Shows through whatever hides that figure; nothing for null. */
  follow(figure: Object3D | null): void {
    if (figure === this.figure) return;
    this.figure = figure;
    for (const copy of this.copies) copy.removeFromParent();
    this.copies = [];
    const parts: Mesh[] = [];
    figure?.traverse(part => {
      if (part instanceof Mesh) parts.push(part);
    });
    for (const part of parts) {
      part.renderOrder = figureOrder;
      this.copies.push(this.copyOf(part));
    }
  }

  private copyOf(part: Mesh): Mesh {
    const copy =
      part instanceof SkinnedMesh
        ? new SkinnedMesh(part.geometry, this.material)
        : new Mesh(part.geometry, this.material);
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

let playerShape: Shape | undefined;
let helperShape: Shape | undefined;

export function tickSeenThrough(): void {
  if (!playerShape) {
    playerShape = new Shape();
    playerShape.material.color.set('#fff0b8');
  }
  playerShape.follow(farmPlayer.figure);
  if (selectedHelper) {
    helperShape ??= new Shape();
    helperShape.material.color.set(helperColour(selectedHelper));
  }
  helperShape?.follow(selectedHelper?.figure ?? null);
}
