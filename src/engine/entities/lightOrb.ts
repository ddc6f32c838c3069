// The lights of the dark sea: plain ones, and those of gold, magnet and shield.
import { Group, Mesh, MeshBasicMaterial, MeshStandardMaterial, type Object3D, SphereGeometry, Vector3 } from 'three';
import { createModel, hasModel } from '../base/models';
import { markShared } from '../base/shared';
import type { EntityDef } from '../level/definition';
import { Entity } from './entity';
import { glow, sharedLook } from './looks';

/**
 * Keeps each orb's position in `at`, which `pull` and `reset` change and `follow` copies to `obj`.
 * The bobbing and pulsing touch only the inner `orb` group, so they never shift what `center`
 * reports. The kind, settled in the constructor, picks the colour, size and material.
 */
const colors = { '': '#7fd4ff', gold: '#ffd21f', magnet: '#ff5ad1', shield: '#7fff9a' } as const;

type LightKind = keyof typeof colors;

/**
 * One material for each kind, shared by its model orbs: a change to one shows on all.
 */
const modelMaterials = new Map<LightKind, MeshStandardMaterial>();

export class LightOrb extends Entity {
  readonly kind: LightKind;
  /** Where it is: a pulled orb leaves its place. */
  readonly at = new Vector3();
  /** Seconds until a taken orb comes back. */
  respawnT = 0;
  private readonly orb = new Group();

  constructor(def: EntityDef) {
    super(def);
    const { kind } = def;
    // Any other value, or none, makes a plain orb.
    this.kind = kind === 'gold' || kind === 'magnet' || kind === 'shield' ? kind : '';
    // The kind is part of the name because only the first caller builds a look; under one name all
    // kinds would get the first one's colour.
    this.orb.add(hasModel('light') ? modelOrb(this.kind) : sharedLook(`light:${this.kind}`, () => buildOrb(this.kind)));
    this.orb.position.y = 0.5;
    this.obj.add(this.orb);
    this.reset();
  }

  override center(out: Vector3): Vector3 {
    return out.copy(this.at);
  }

  get color(): string {
    return colors[this.kind];
  }

  /** Puts it back where the level has it. */
  reset(): void {
    this.at.set(this.pos[0], this.pos[1], this.pos[2]);
    this.follow();
  }

  /** Draws it straight towards the target, never past it. */
  pull(target: Vector3, dt: number, speed: number): void {
    const distance = this.at.distanceTo(target);
    // Also keeps the division below from dividing by zero.
    if (distance <= 0.001) return;
    // At distance 2 and speed 5, a `dt` of 0.1 covers a quarter of the way, 0.5 units; a `dt` of
    // 0.5 would give 1.25, so it is capped at 1 and lands on the target.
    this.at.lerp(target, Math.min(1, (speed * dt) / distance));
    this.follow();
  }

  /** One that comes back is where the level has it. */
  override revive(): void {
    super.revive();
    this.respawnT = 0;
    this.reset();
  }

  override update(dt: number, camYaw: number): void {
    super.update(dt, camYaw);
    this.orb.position.y = 0.5 + 0.08 * Math.sin(2 * this.t);
    this.orb.scale.setScalar(1 + 0.08 * Math.sin(5 * this.t));
  }

  private follow(): void {
    // The group hangs 0.5 above `obj`, so this puts the orb's middle at `at`.
    this.obj.position.set(this.at.x, this.at.y - 0.5, this.at.z);
  }
}

function buildOrb(kind: LightKind): Object3D {
  const plain = kind === '';
  const core = new Mesh(new SphereGeometry(plain ? 0.15 : 0.2, 16, 12), new MeshBasicMaterial({ color: '#ffffff' }));
  return new Group().add(core, glow(plain ? 0.27 : 0.34, colors[kind], 0.45));
}

function modelOrb(kind: LightKind): Object3D {
  const { root } = createModel('light');
  const material = modelMaterial(kind);
  root.traverse(part => {
    if (!(part instanceof Mesh)) return;
    part.position.set(0, 0, 0);
    part.material = material;
  });
  // The plain kind is the empty string, which counts as false, so only the special ones grow.
  if (kind) root.scale.multiplyScalar(1.35);
  return root;
}

function modelMaterial(kind: LightKind): MeshStandardMaterial {
  let material = modelMaterials.get(kind);
  if (!material) {
    const look = kind
      ? { color: colors[kind], emissive: colors[kind], emissiveIntensity: 6 }
      : { color: '#529ac8', emissive: '#ffffff', emissiveIntensity: 11 };
    material = markShared(new MeshStandardMaterial({ ...look, roughness: 0.5, fog: false }));
    modelMaterials.set(kind, material);
  }
  return material;
}
