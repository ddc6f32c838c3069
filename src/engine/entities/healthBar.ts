// The bar over a wounded foe, seen through everything.
import { Mesh, MeshBasicMaterial, PlaneGeometry } from 'three';
import { markShared } from '../base/shared';

const width = 0.66;
const backPlane = markShared(new PlaneGeometry(0.7, 0.08));
const fillPlane = markShared(new PlaneGeometry(width, 0.05));
const backPaint = paint('#2a1630');
const fillPaint = paint('#ff4d6d');

/** Drawn after all else that is transparent. */
const order = 998;

export class HealthBar extends Mesh {
  private readonly fill = new Mesh(fillPlane, fillPaint);

  constructor() {
    super(backPlane, backPaint);
    this.renderOrder = order;
    this.fill.renderOrder = order + 1;
    this.fill.position.z = 0.001;
    this.add(this.fill);
    this.visible = false;
  }

  /** Shows what is left, 0 to 1; it shrinks towards its left end. */
  set(share: number): void {
    this.visible = true;
    this.fill.scale.x = share;
    this.fill.position.x = (-width / 2) * (1 - share);
  }
}

function paint(color: string): MeshBasicMaterial {
  return markShared(
    new MeshBasicMaterial({ color, transparent: true, depthTest: false, depthWrite: false, fog: false }),
  );
}
