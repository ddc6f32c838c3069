// The fighters as they are seen: the animal, its gun, its outline, and the badge where it fell.
import { BackSide, Group, type Mesh, MeshBasicMaterial, type Sprite, Vector3 } from 'three';
import { releaseTree } from '../../base/shared';
import { BlockChar } from '../../gamekit/blockChar/blockChar';
import { eyeOf, gunOf, type StrikeAgent, speedOf } from '../play/agent';
import type { StrikeMatch } from '../play/match';
import { distanceOf, type Point } from '../play/space';
import { strikeSkins, strikeTeamColors } from '../play/tables';
import { tombBadge } from './tomb';
import type { StrikeVisual } from './visual';
import { type HeldId, WeaponRack } from './weapons';

/**
 * Seen from the player. The player's own figure has no relation, and therefore neither outline nor
 * x-ray shape.
 */
type Relation = 'enemy' | 'ally';

/**
 * Made by `visual` when an agent is first met and kept through deaths and respawns until `clear`.
 */
interface AgentVisual {
  readonly ch: BlockChar;
  gunId: HeldId | undefined;
  /** It was to be seen in the last frame. */
  shown: boolean;
  /** Seconds since it died; 0 while it lives. */
  deadT: number;
  /**
   * Made at the first death that needs it. When the agent lives again it is only hidden, to be
   * used for the next death.
   */
  tomb: Sprite | undefined;
  /** The player's side has seen it die. */
  tombSeen: boolean;
  readonly outline: readonly Mesh[];
  readonly xray: readonly Mesh[];
}

/** What the player's eyes are at. */
export interface Onlooker {
  readonly me: StrikeAgent;
  readonly isIso: boolean;
  /** The player's own figure would be in the way. */
  readonly hidesMe: boolean;
  readonly camera: Readonly<Vector3>;
  /**
   * False hides the agent, except that fallen members of the player's team are shown falling
   * anyway.
   */
  reveal(agent: StrikeAgent): boolean;
}

/**
 * The shell is 8% larger and shows only its back faces, so the figure covers its middle and just a
 * rim stays visible.
 */
const outlineGrowth = 1.08;

export class Fighters {
  readonly root = new Group();
  readonly weapons = new WeaponRack();
  private readonly visuals = new Map<StrikeAgent, AgentVisual>();
  /** For each side: a shell round its figures, and their shape through walls. */
  private readonly materials = { enemy: sideMaterials(), ally: sideMaterials() };

  constructor(private readonly height: number) {}

  recolor({ ally, enemy }: StrikeVisual): void {
    for (const [side, color] of [
      ['enemy', enemy],
      ['ally', ally],
    ] as const) {
      // All figures of a side share these materials, so a new colour shows at once on those
      // already built.
      for (const material of Object.values(this.materials[side])) material.color.set(color);
    }
  }

  private visual(agent: StrikeAgent, me: StrikeAgent): AgentVisual {
    const known = this.visuals.get(agent);
    if (known) return known;
    const ch = new BlockChar(agent.sheet, this.height);
    ch.setBand(strikeTeamColors[agent.team]);
    this.root.add(ch.root);
    // Settled when the figure is built and not looked at again: if teams or the player change,
    // `clear` must come first.
    const relation: Relation | undefined = agent === me ? undefined : agent.team === me.team ? 'ally' : 'enemy';
    const looks = relation && this.materials[relation];
    const xray = looks ? ch.cover(looks.xray) : [];
    for (const mesh of xray) {
      // Drawn after things of lower order, and without a depth test, so walls already drawn don't
      // cover it. `showLiving` turns it on when needed.
      mesh.renderOrder = 20;
      mesh.visible = false;
    }
    const outline = looks ? ch.cover(looks.outline, outlineGrowth) : [];
    // The shells repeat the figure's shape, which casts its own shadow already.
    for (const mesh of [...xray, ...outline]) mesh.castShadow = mesh.receiveShadow = false;
    const visual: AgentVisual = {
      ...{ ch, gunId: undefined, shown: false, deadT: 0, tomb: undefined, tombSeen: false },
      ...{ outline, xray },
    };
    this.visuals.set(agent, visual);
    return visual;
  }

  /** It has just died, before the eyes of the player's side or not. */
  fall(agent: StrikeAgent, me: StrikeAgent, isSeen: boolean): void {
    const visual = this.visual(agent, me);
    // Just above 0, because `showFallen` takes exactly 0 as no death to show and hides the figure.
    visual.deadT = 0.0001;
    visual.tombSeen = isSeen;
  }

  /** Once a frame. */
  update(match: StrikeMatch, onlooker: Onlooker, dt: number): void {
    for (const agent of match.agents) {
      const visual = this.visual(agent, onlooker.me);
      const isHidden = agent === onlooker.me && onlooker.hidesMe;
      // Set before either branch, since both read it, and `muzzleOf` does so between frames.
      visual.shown = (agent.alive || visual.deadT > 0) && onlooker.reveal(agent) && !isHidden;
      if (agent.alive) this.showLiving(match, agent, visual, onlooker, dt);
      else this.showFallen(match, agent, visual, onlooker.me, dt);
    }
  }

  private showFallen(match: StrikeMatch, agent: StrikeAgent, visual: AgentVisual, me: StrikeAgent, dt: number): void {
    const { ch, deadT } = visual;
    for (const mesh of [...visual.outline, ...visual.xray]) mesh.visible = false;
    if (deadT === 0) {
      ch.root.visible = false;
      return;
    }
    // The local `deadT` keeps the value from before this step, and all the tests below use that
    // one.
    visual.deadT += dt;
    ch.aim = null;
    // The fall is shown for 0.6 s. The team test also lets the player's own figure be seen falling
    // while `hidesMe` is set.
    ch.root.visible = deadT < 0.6 && (visual.shown || agent.team === me.team);
    if (ch.root.visible) {
      ch.play('death');
      ch.update(dt);
    }
    // The badge follows only once the fall is over, and only for a death that was seen.
    if (deadT < 0.6 || !visual.tombSeen) return;
    visual.tomb ??= this.addTomb(agent);
    const { x, y, z } = agent.pos;
    visual.tomb.position.set(x, y + 0.35, z);
    visual.tomb.visible = match.bombMode || deadT < 5;
    // Outside bomb mode the badge keeps 0.9 until 4 s after the death, then fades: 0.45 at 4.5 s
    // and nothing at 5 s.
    visual.tomb.material.opacity = match.bombMode ? 0.9 : Math.min(0.9, 0.9 * (5 - deadT));
  }

  private addTomb({ name, sheet, team }: StrikeAgent): Sprite {
    // The skin is found by its sheet; an unknown sheet gets grey.
    const color = strikeSkins.find(skin => skin.sheet === sheet)?.color ?? '#888888';
    const tomb = tombBadge(name, color, strikeTeamColors[team]);
    this.root.add(tomb);
    return tomb;
  }

  private showLiving(
    match: StrikeMatch,
    agent: StrikeAgent,
    visual: AgentVisual,
    { camera, isIso, me }: Onlooker,
    dt: number,
  ): void {
    const { ch } = visual;
    const { pos } = agent;
    // Being alive is enough to end a death, so a respawn needs no call of its own here.
    visual.deadT = 0;
    if (visual.tomb) visual.tomb.visible = false;
    const isMate = agent !== me && agent.team === me.team;
    const center = { x: pos.x, y: pos.y + 0.9, z: pos.z };
    // A teammate nearer to the camera than 1.7 would fill the view, so it is left out unless the
    // view is iso.
    const isClose = isMate && !isIso && distanceOf(center, camera) < 1.7;
    ch.root.visible = visual.shown && !isClose;
    // A hidden figure is neither moved, posed nor armed; it catches up in the first frame in which
    // it is visible again.
    if (!ch.root.visible) return;
    const isFar = isMate && !isIso && distanceOf(center, me.pos) > 14;
    // Teammates show through walls when the camera has no free sight of them, or when they are
    // over 14 away from the player. In the far case the sight test is skipped.
    const isBehind = isMate && (isFar || !match.arena.see(camera, center));
    for (const mesh of visual.xray) mesh.visible = isBehind;
    for (const mesh of visual.outline) mesh.visible = true;
    ch.root.position.set(pos.x, pos.y, pos.z);
    // At yaw 0 an agent walks towards −z; the half turn makes the figure face that way.
    ch.face(agent.yaw + Math.PI);
    this.pose(agent, ch, dt);
    ch.body.scale.y = agent.crouching ? 0.78 : 1;
    // Blinks five times a second while invulnerable: at 1.23 s the count is 12, even, so blue; at
    // 1.37 s it is 13, so white. Setting white each time also ends the blinking.
    ch.tint(agent.invuln > 0 && Math.floor(10 * match.time) % 2 === 0 ? '#a0c0ff' : '#ffffff');
    this.arm(agent, visual);
  }

  private pose(agent: StrikeAgent, ch: BlockChar, dt: number): void {
    const speed = speedOf(agent);
    const isBusy = agent.useT > 0;
    if (isBusy) ch.pose('run', 1);
    else if (agent.grounded) ch.play(speed > 0.4 ? 'run' : 'idle');
    else ch.pose('run', agent.vel.y > 0 ? 2 : 5);
    // For 0.07 s after a shot 0.18 is added to the aim. Reloading takes off 0.6, so a pitch of 0.1
    // becomes −0.5.
    const recoil = agent.shotT < 0.07 ? 0.18 : 0;
    ch.aim = isBusy ? null : agent.pitch + recoil - (agent.reloading > 0 ? 0.6 : 0);
    // The animation runs with the speed on the ground, 6 giving 1.5, but never below 0.5, so that
    // standing figures still move.
    ch.update(dt, Math.max(0.5, speed / 4));
  }

  private arm(agent: StrikeAgent, visual: AgentVisual): void {
    // Planting or defusing empties the hands, whatever the slot. Slot 1 without a bought gun gives
    // nothing as well.
    const id = agent.useT > 0 ? undefined : agent.slot === 3 ? 'granada' : gunOf(agent)?.id;
    // Each `take` makes a copy, so the item is swapped only when it changes.
    if (id === visual.gunId) return;
    visual.gunId = id;
    visual.ch.holdItem(id && this.weapons.take(id));
  }

  /**
   * Returned by `muzzleOf` and overwritten by its next call: whoever keeps the point must copy it,
   * as `addTracer` does.
   */
  private readonly muzzle = new Vector3();

  /** Where its shots begin to be seen. */
  muzzleOf(agent: StrikeAgent): Readonly<Point> {
    const visual = this.visuals.get(agent);
    // A figure that isn't shown isn't moved either, so its muzzle may be where it once stood. The
    // eye is used then, and also when the hand is empty.
    const muzzle = visual?.shown ? visual.ch.handG.getObjectByName('muzzle') : undefined;
    return muzzle ? muzzle.getWorldPosition(this.muzzle) : eyeOf(agent);
  }

  clear(): void {
    for (const { ch, tomb } of this.visuals.values()) {
      ch.dispose();
      // Every badge has a texture and a material of its own, drawn for its name, so they go with
      // it. The side materials stay for the figures built next.
      tomb?.material.map?.dispose();
      tomb?.material.dispose();
      tomb?.removeFromParent();
    }
    this.visuals.clear();
  }

  dispose(): void {
    this.clear();
    this.weapons.dispose();
    // Shared by all figures and kept through each `clear`, so they are freed only here.
    for (const { outline, xray } of Object.values(this.materials)) {
      outline.dispose();
      xray.dispose();
    }
    releaseTree(this.root);
    this.root.removeFromParent();
  }
}

function sideMaterials() {
  return {
    outline: new MeshBasicMaterial({ side: BackSide }),
    xray: new MeshBasicMaterial({ opacity: 0.45, transparent: true, depthTest: false, depthWrite: false }),
  };
}
