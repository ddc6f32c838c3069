// The crates, panes and doors of the arena, and the bomb.
import {
  BoxGeometry,
  CylinderGeometry,
  Group,
  type Material,
  Mesh,
  MeshBasicMaterial,
  MeshLambertMaterial,
  SphereGeometry,
} from 'three';
import { type PictureSet, toonMaterial } from '../../base/art';
import { releaseTree } from '../../base/shared';
import type { StrikeArena, StrikeBreakable } from '../play/arena';
import type { StrikeMatch } from '../play/match';

/**
 * Shows the arena's breakable things and the bomb as meshes under one root. The constructor builds
 * a mesh for each breakable and keeps the pair in a map; update then reads the match's state and
 * only hides, shifts or recolours what is there. Nothing here changes the match. After dispose the
 * view is spent, as its tree has been released and taken out of the scene.
 */
export class ArenaView {
  readonly root = new Group();
  private readonly meshes = new Map<StrikeBreakable, Mesh>();
  private readonly bomb = new Group();
  private readonly light = new Mesh(new SphereGeometry(0.05, 8, 6), new MeshBasicMaterial({ color: '#ff3b3b' }));

  constructor(arena: StrikeArena, pictures: PictureSet) {
    const tile = (key: string, color: string): Material => {
      return toonMaterial(pictures.has(key) ? { map: pictures.texture(key) } : { color });
    };
    // Meshes of one kind share a material, so a change made through one mesh shows on all of them.
    // Glass writes no depth, or it could hide see-through things drawn after it.
    const looks = {
      caixa: tile('zq_caixa', '#b07a44'),
      porta: tile('zq_porta', '#8a5a34'),
      vidro: new MeshLambertMaterial({ color: '#bfe8ff', opacity: 0.32, transparent: true, depthWrite: false }),
    };
    for (const breakable of arena.breakables) {
      const { cell, h, kind } = breakable;
      const [x, z] = cell;
      // Glass fills its cell so that neighbouring panes join; the rest leave 0.02 free on each
      // side.
      const width = kind === 'vidro' ? 1 : 0.96;
      const mesh = new Mesh(new BoxGeometry(width, h, width), looks[kind]);
      mesh.castShadow = kind !== 'vidro';
      mesh.receiveShadow = true;
      // A box is centred on its own origin, so half its height lifts it onto 0.5: with h at 1 it
      // reaches from 0.5 to 1.5.
      mesh.position.set(x, 0.5 + h / 2, z);
      // Not all crates stand straight.
      if (kind === 'caixa' && h === 1) mesh.rotation.y = ((13 * x + 7 * z) % 5) * 0.06 - 0.12;
      this.meshes.set(breakable, mesh);
      this.root.add(mesh);
    }
    this.buildBomb();
  }

  private buildBomb(): void {
    const add = (mesh: Mesh, x: number, y: number): void => {
      mesh.position.set(x, y, 0);
      mesh.castShadow = true;
      this.bomb.add(mesh);
    };
    add(new Mesh(new CylinderGeometry(0.32, 0.32, 0.26, 14), toonMaterial({ color: '#ffcc33' })), 0, 0);
    add(new Mesh(new CylinderGeometry(0.33, 0.33, 0.06, 14), toonMaterial({ color: '#d8961a' })), 0, 0.13);
    add(new Mesh(new BoxGeometry(0.26, 0.1, 0.16), toonMaterial({ color: '#3a3f4c' })), 0, 0.19);
    add(this.light, 0.06, 0.26);
    this.bomb.visible = false;
    this.root.add(this.bomb);
  }

  /** Whoever is hit shakes. */
  update(match: StrikeMatch | undefined): void {
    for (const [breakable, mesh] of this.meshes) {
      mesh.visible = !breakable.broken;
      const [x] = breakable.cell;
      const isHurt = breakable.hp < breakable.maxHp && !breakable.broken;
      // The shift depends on hp alone, so the mesh jumps by up to 0.03 when a hit changes hp and
      // then stays put until the next.
      mesh.position.x = isHurt ? x + 0.03 * Math.sin(41 * breakable.hp) : x;
    }
    const { bomb } = this;
    const state = match?.bomb.state;
    bomb.visible = match?.bombMode === true && (state === 'dropped' || state === 'planted' || state === 'defused');
    if (!match || !bomb.visible) return;
    const { pos, timer } = match.bomb;
    // The bomb's lowest cylinder is 0.26 high and centred on the group, so 0.13 more rests it on
    // pos.y.
    bomb.position.set(pos.x, pos.y + 0.13, pos.z);
    // A planted bomb blinks by the match's clock: at time 1.7, 1.7 * 3 gives 5, which is odd, so
    // the light is off. Under ten left, the factor 8 makes it blink faster.
    this.light.visible = state !== 'planted' || Math.floor(match.time * (timer < 10 ? 8 : 3)) % 2 === 0;
    this.light.material.color.set(state === 'defused' ? '#3aff7a' : '#ff3b3b');
  }

  dispose(): void {
    releaseTree(this.root);
    this.root.removeFromParent();
  }
}
