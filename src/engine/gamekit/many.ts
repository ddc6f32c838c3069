// Equal things that each move by themselves, drawn at once.
import { type BufferGeometry, Euler, InstancedMesh, type Material, Matrix4, Quaternion, Vector3 } from 'three';
import { shadowMaterial } from '../base/shadows';

const matrix = new Matrix4();
const [at, size] = [new Vector3(), new Vector3()];
const turn = new Quaternion();
const angles = new Euler();

export class Many extends InstancedMesh {
  /** How many are put since the last `begin`. */
  private next = 0;

  constructor(geometry: BufferGeometry, material: Material | Material[], room: number, shadows = true) {
    super(geometry, material, Math.max(1, room));
    this.count = 0;
    this.frustumCulled = false;
    this.castShadow = this.receiveShadow = shadows;
    this.customDepthMaterial = shadowMaterial(this);
  }

  begin(): void {
    this.next = 0;
  }

  /** One more, turned about the vertical. */
  put(x: number, y: number, z: number, yaw = 0, width = 1, height = width): void {
    if (this.next >= this.instanceMatrix.count) return;
    matrix.compose(at.set(x, y, z), turn.setFromEuler(angles.set(0, yaw, 0)), size.set(width, height, width));
    this.setMatrixAt(this.next, matrix);
    this.next += 1;
  }

  end(): void {
    this.count = this.next;
    this.visible = this.next > 0;
    this.instanceMatrix.needsUpdate = true;
  }
}
