// The glowing bullets in the air. However many there are, they are two draw calls: the glows and their white cores.
import {
  Color,
  DynamicDrawUsage,
  Group,
  InstancedBufferAttribute,
  InstancedMesh,
  MeshBasicMaterial,
  type MeshBasicMaterialParameters,
  SphereGeometry,
  Vector3,
  type Vector3Like,
} from 'three';

export interface FoeBullet {
  readonly pos: Vector3;
  /** Units a second. */
  readonly vel: Vector3;
  readonly color: Color;
  /** Seconds left. */
  life: number;
}

const mostBullets = 261;
const lifetime = 4.5;
const radius = 0.24;

export class FoeBullets {
  /** Stays in the scene for the run: one picture serves all levels. */
  readonly root = new Group();
  /** How many are in the air. */
  count = 0;
  /** How many were ever fired. */
  shotsFired = 0;
  /** The first `count` fly, the others wait for their next turn. */
  private readonly slots: FoeBullet[] = [];
  private readonly places = new InstancedBufferAttribute(new Float32Array(16 * mostBullets), 16);
  private readonly colors = new InstancedBufferAttribute(new Float32Array(3 * mostBullets), 3);

  constructor() {
    this.places.setUsage(DynamicDrawUsage);
    this.colors.setUsage(DynamicDrawUsage);
    // Plain paint, not added light: on a sunny meadow that would be white on white.
    const glow = this.addMesh(radius, { opacity: 0.95 });
    glow.instanceColor = this.colors;
    // Drawn later, so that it shines through.
    this.addMesh(radius / 2, {}).renderOrder = 1;
  }

  /** Lets one fly, unless the air is full. */
  spawn(from: Readonly<Vector3Like>, velocity: Readonly<Vector3Like>, color: string): void {
    if (this.count === mostBullets) return;
    const bullet = this.slots[this.count] ?? { pos: new Vector3(), vel: new Vector3(), color: new Color(), life: 0 };
    this.slots[this.count] = bullet;
    bullet.pos.copy(from);
    bullet.vel.copy(velocity);
    bullet.color.set(color);
    bullet.life = lifetime;
    this.count++;
    this.shotsFired++;
  }

  at(index: number): FoeBullet | undefined {
    return index < this.count ? this.slots[index] : undefined;
  }

  /** Takes one out of the air; the last one takes its number. */
  remove(index: number): void {
    const bullet = this.at(index);
    const last = this.at(this.count - 1);
    if (!bullet || !last) return;
    this.slots[index] = last;
    this.slots[this.count - 1] = bullet;
    this.count--;
  }

  /** Takes those out of the air that are nearer to a place than `reach`. */
  clear(place: Readonly<Vector3Like>, reach: number): void {
    for (let i = this.count - 1; i >= 0; i--) {
      const bullet = this.at(i);
      if (bullet && bullet.pos.distanceTo(place) < reach) this.remove(i);
    }
    this.draw();
  }

  clearAll(): void {
    this.count = 0;
    this.draw();
  }

  /** Brings the picture up to date. */
  draw(): void {
    for (let i = 0; i < this.count; i++) {
      const bullet = this.slots[i];
      if (!bullet) break;
      const size = 0.9 + 0.12 * Math.sin(20 * bullet.life);
      const place = this.places.array;
      place[16 * i] = place[16 * i + 5] = place[16 * i + 10] = size;
      place[16 * i + 15] = 1;
      bullet.pos.toArray(place, 16 * i + 12);
      bullet.color.toArray(this.colors.array, 3 * i);
    }
    this.places.needsUpdate = this.colors.needsUpdate = true;
    this.root.visible = this.count > 0;
    for (const mesh of this.root.children) if (mesh instanceof InstancedMesh) mesh.count = this.count;
  }

  private addMesh(size: number, look: MeshBasicMaterialParameters): InstancedMesh {
    const material = new MeshBasicMaterial({ transparent: true, depthWrite: false, fog: false, ...look });
    const mesh = new InstancedMesh(new SphereGeometry(size, 10, 8), material, 0);
    mesh.instanceMatrix = this.places;
    // Its bounds change with every frame.
    mesh.frustumCulled = false;
    this.root.add(mesh);
    return mesh;
  }
}
