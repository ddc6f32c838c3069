// From where a match is seen: over the shoulder, through the player's eyes or a scope, or from above; and what he aims at.
import { MathUtils, PerspectiveCamera, Vector3 } from 'three';
import { followPart } from '../../base/common';
import { eyeOf, gunOf, hitBoxes, type StrikeAgent } from '../play/agent';
import type { StrikeArena } from '../play/arena';
import type { StrikeMatch } from '../play/match';
import { lookingAt, type Point, pointOnRay, rayBoxEntry, wayTo } from '../play/space';
import { strikeFloorY, strikeWeapons } from '../play/tables';

/**
 * Places one camera for a match or the lobby and works out what the player aims at. During a
 * match, update picks whom to watch and leaves the placing to the view from above or the one over
 * the shoulder. The aiming methods start from the camera's position, so they answer for where it
 * was last put. The public angles and switches are the input: they are read afresh at each update.
 */
export interface StrikeView {
  readonly view: string;
  readonly camDistance: number;
  readonly camFov: number;
  readonly isoDistance: number;
  readonly isoElevation: number;
  readonly isoFov: number;
}

/** Nearer to the head than this, the player's own figure would fill the picture. */
const closest = 1.1;

export class StrikeCamera {
  readonly cam3d = new PerspectiveCamera(70, 16 / 9, 0.05, 400);
  readonly focus = new Vector3();
  readonly isIso: boolean;
  // Where the player looks, and from where he looks down.
  yaw = 0;
  pitch = -0.1;
  /**
   * The shown angle glides after isoYawT, so a turn of the view is made by setting isoYawT;
   * setting both, as face does, jumps.
   */
  isoYaw = Math.PI / 4;
  isoYawT = Math.PI / 4;
  firstPerson = false;
  scoped = false;
  /**
   * Set anew by overShoulder when a wall pushes the camera up to the head.
   */
  private isClose = false;
  /** Of the lobby. */
  private idleT = 0;
  /**
   * Found once by freeSide and then kept, so that the lobby casts no rays in later frames.
   */
  private previewYaw: number | undefined;

  constructor(
    private readonly options: StrikeView,
    private readonly arena: StrikeArena,
  ) {
    this.isIso = options.view === 'iso';
  }

  /** Which way is up on maps. */
  get viewYaw(): number {
    return this.isIso ? this.isoYaw : this.yaw;
  }

  get hidesMe(): boolean {
    return !this.isIso && (this.firstPerson || this.scoped || this.isClose);
  }

  /**
   * The view from above snaps to a diagonal: a yaw of 2 lies 0.77 quarter turns past the first
   * corner, which rounds to 1 and gives about 2.36.
   */
  face(yaw: number): void {
    this.yaw = yaw;
    this.pitch = -0.05;
    // The nearest of the four corners.
    this.isoYaw = this.isoYawT = Math.PI / 4 + Math.round((yaw - Math.PI / 4) / (Math.PI / 2)) * (Math.PI / 2);
    // A focus of exactly zero tells fromAbove to jump to its subject instead of gliding across the
    // arena.
    this.focus.set(0, 0, 0);
  }

  update(match: StrikeMatch, me: StrikeAgent, dt: number, aimPoint: () => Point): void {
    const gun = gunOf(me);
    this.scoped = !this.isIso && me.alive && me.aiming && gun !== undefined && strikeWeapons[gun.id].scope;
    const mate = match.agents.find(({ alive, team }) => alive && team === me.team);
    // With the bomb in play, a dead player watches the first living mate in the list; with none
    // left, or in the other mode, the camera stays with him.
    const subject = me.alive || !match.bombMode ? me : (mate ?? me);
    if (this.isIso) this.fromAbove(subject, me, dt, aimPoint);
    else this.overShoulder(subject, me, dt);
    // isoAimPoint unprojects through the world matrix, which would otherwise lag behind the new
    // position until the next rendering.
    this.cam3d.updateMatrixWorld();
  }

  private fromAbove(subject: StrikeAgent, me: StrikeAgent, dt: number, aimPoint: () => Point): void {
    const { isoDistance, isoElevation, isoFov } = this.options;
    this.isoYaw += (this.isoYawT - this.isoYaw) * followPart(10, dt);
    const { x, y, z } = subject.pos;
    const wanted = new Vector3(x, y + 0.8, z);
    const gun = gunOf(me);
    const isSniping = me.aiming && gun !== undefined && strikeWeapons[gun.id].scope;
    if (subject === me && me.alive) {
      // This is asked before the camera moves, so the aim belongs to the picture the player last
      // saw.
      const aim = aimPoint();
      const [dx, dz] = [aim.x - x, aim.z - z];
      // A cursor right on the player would give a gap of 0 and a division by it; 1 leaves the push
      // harmless.
      const gap = Math.hypot(dx, dz) || 1;
      // Moves the focus toward the aim by a share of the gap, which counts up to 8. At a gap of 10
      // that is 8 * 0.22 = 1.76, or 3.6 while aiming.
      const push = (Math.min(gap, 8) * (me.aiming ? 0.45 : 0.22)) / gap;
      wanted.x += dx * push;
      wanted.z += dz * push;
    }
    this.focus.lerp(wanted, this.focus.lengthSq() === 0 ? 1 : followPart(8, dt));
    const elevation = MathUtils.degToRad(isoElevation);
    const distance = isoDistance * (isSniping ? 1.35 : 1);
    // The elevation splits the distance into a level and an upright part: 22 at 58 degrees gives
    // about 11.7 across and 18.7 up.
    const across = Math.cos(elevation) * distance;
    this.cam3d.position.set(
      across * Math.sin(this.isoYaw),
      Math.sin(elevation) * distance,
      across * Math.cos(this.isoYaw),
    );
    this.cam3d.position.add(this.focus);
    this.cam3d.lookAt(this.focus);
    this.setFov(isoFov);
  }

  private overShoulder(subject: StrikeAgent, me: StrikeAgent, dt: number): void {
    const { camDistance, camFov } = this.options;
    // The player's own angles come straight from this camera; a watched mate's come from his
    // figure.
    const [yaw, pitch] = subject === me ? [this.yaw, this.pitch] : [subject.yaw, subject.pitch];
    const ahead = lookingAt(yaw, pitch);
    const eye = eyeOf(subject);
    const gun = gunOf(me);
    const isAiming = me.alive && me.aiming && gun !== undefined;
    const fov = isAiming ? strikeWeapons[gun.id].zoomFov : camFov;
    this.setFov(this.cam3d.fov + (fov - this.cam3d.fov) * followPart(18, dt));
    this.focus.set(eye.x, eye.y, eye.z);
    this.isClose = false;
    let at: Point = eye;
    if (!(subject === me && (this.firstPerson || this.scoped))) {
      const pivot = { ...eye, y: eye.y + 0.18 };
      const side = 0.7 * (isAiming ? 0.9 : 1);
      const back = camDistance * (isAiming ? 0.55 : 1);
      const wanted = {
        x: pivot.x + Math.cos(yaw) * side - ahead.x * back,
        y: pivot.y - ahead.y * back,
        z: pivot.z - Math.sin(yaw) * side - ahead.z * back,
      };
      const way = wayTo(pivot, wanted);
      const length = Math.hypot(side, back);
      // Pulls the camera in before a wall, with 0.25 to spare. With camDistance 3 the full length
      // is about 3.08; a wall at 2 leaves 1.75, and one at 1.2 leaves 0.95, which is under closest
      // and hides the figure. The ray looks 0.25 further than needed so that this margin costs
      // nothing in the open.
      const free = Math.max(0.2, Math.min(length, this.arena.rayWorld(pivot, way, length + 0.25) - 0.25));
      this.isClose = free < closest;
      at = pointOnRay(pivot, way, free);
    }
    this.cam3d.position.set(at.x, at.y, at.z);
    // Looks along the view's direction, not at the focus, or the sideways shift would turn the
    // crosshair off the yaw.
    this.cam3d.lookAt(at.x + ahead.x, at.y + ahead.y, at.z + ahead.z);
  }

  private setFov(fov: number): void {
    // Skips rebuilding the projection for changes too small to see, such as the tail of the zoom's
    // easing.
    if (Math.abs(this.cam3d.fov - fov) < 0.01) return;
    this.cam3d.fov = fov;
    this.cam3d.updateProjectionMatrix();
  }

  /** Where a shot has to go from the player's eye to meet what the crosshair lies on. */
  thirdAimDir(match: StrikeMatch, me: StrikeAgent): Point {
    // The camera stands beside the eye, so a shot parallel to its view would miss the crosshair.
    // The nearest thing on the camera's ray is found first, mates included, and the direction is
    // then taken from the eye to that point.
    const origin = this.cam3d.position;
    const ahead = lookingAt(this.yaw, this.pitch);
    let distance = this.arena.rayWorld(origin, ahead, 120);
    distance = Math.min(distance, this.arena.rayBreak(origin, ahead, distance, true)?.t ?? distance);
    for (const agent of match.agents) {
      if (!agent.alive || agent === me) continue;
      for (const box of Object.values(hitBoxes(agent))) {
        distance = Math.min(distance, rayBoxEntry(origin, ahead, box) ?? distance);
      }
    }
    const eye = eyeOf(me);
    // At least 2 ahead, as something close before the camera may still lie behind the eye.
    const target = pointOnRay(origin, ahead, Math.max(2, distance));
    // So near to the eye, a small shift of the target would swing the direction wildly; the plain
    // view direction serves instead.
    const isNear = Math.hypot(target.x - eye.x, target.y - eye.y, target.z - eye.z) < 0.7;
    return isNear ? ahead : wayTo(eye, target);
  }

  /**
   * Reused by isoAimPoint to spare a new vector per call; its dir is this same object.
   */
  private readonly cursor = new Vector3();

  /** What lies under the cursor, whose place counts from −1 to 1: an enemy, or a point at the height of a chest. */
  isoAimPoint(
    match: StrikeMatch,
    me: StrikeAgent,
    { x, y }: { readonly x: number; readonly y: number },
    reveal: (agent: StrikeAgent) => boolean,
  ): Point {
    const origin = this.cam3d.position;
    const dir = this.cursor.set(x, y, 0.5).unproject(this.cam3d).sub(origin).normalize();
    let nearest = Number.POSITIVE_INFINITY;
    let target: StrikeAgent | undefined;
    for (const agent of match.agents) {
      if (!agent.alive || agent.team === me.team || !reveal(agent)) continue;
      const { body, head } = hitBoxes(agent);
      // One box from the body's foot to the top of the head, 0.15 larger all round, makes enemies
      // easier to point at.
      const grown = {
        min: { x: body.min.x - 0.15, y: body.min.y - 0.15, z: body.min.z - 0.15 },
        max: { x: body.max.x + 0.15, y: head.max.y + 0.15, z: body.max.z + 0.15 },
      };
      const distance = rayBoxEntry(origin, dir, grown);
      if (distance === undefined || distance >= nearest) continue;
      nearest = distance;
      target = agent;
    }
    if (target) return { x: target.pos.x, y: target.pos.y + 0.8, z: target.pos.z };
    const height = me.pos.y + 0.8;
    // A level ray would hardly meet the plane at chest height, and the division below would
    // explode.
    if (Math.abs(dir.y) < 1e-6) return pointOnRay(eyeOf(me), lookingAt(me.yaw, me.pitch), 1);
    // From a height of 20 down to 1.3 with dir.y at −0.85, the way is 22. A ray that leads away
    // from the plane gives a negative way, which becomes 0.
    return pointOnRay(origin, dir, Math.max(0, (height - origin.y) / dir.y));
  }

  // The lobby.

  /** Where the chosen animal stands, and which way there is room before it. */
  previewPlace(): { readonly at: Point; readonly yaw: number } {
    const { minX, minZ, H, spawns, W, zones } = this.arena;
    const zone = zones.atk;
    const center = zone && { x: Math.round((zone.x0 + zone.x1) / 2), z: Math.round((zone.z0 + zone.z1) / 2) };
    // Takes the middle of the zone, else the first spawn, else the middle of the arena. The
    // floor's height comes first in the spread, so a place with its own y keeps it.
    const at = { y: strikeFloorY, ...(center ?? spawns.atk[0] ?? { x: minX + W / 2, z: minZ + H / 2 }) };
    this.previewYaw ??= this.freeSide(at);
    return { at, yaw: this.previewYaw };
  }

  private freeSide({ x, z }: Point): number {
    let best = Math.PI;
    let most = 0;
    for (const angle of [Math.PI, Math.PI / 2, -Math.PI / 2, 0]) {
      const room = this.arena.rayWorld({ x, y: 1.6, z }, { x: Math.sin(angle), y: 0, z: Math.cos(angle) }, 8);
      // A later side must offer over 0.5 more room to win: with 3, 3.4, 6 and 6.2 the third is
      // taken. If none has more than 0.5, it stays at Math.PI.
      if (room <= most + 0.5) continue;
      most = room;
      best = angle;
    }
    return best;
  }

  /** Goes slowly to and fro before the chosen animal, which stands beside the lobby's card. */
  showLobby(dt: number): void {
    this.idleT += dt;
    const { at, yaw } = this.previewPlace();
    // Swings up to 0.6 radians to either side of the free direction.
    const angle = yaw + 0.6 * Math.sin(0.35 * this.idleT);
    this.focus.set(at.x, at.y + 0.85, at.z);
    this.cam3d.position.set(at.x + 4.4 * Math.sin(angle), at.y + 1.55, at.z + 4.4 * Math.cos(angle));
    // An upright window has the card below, not beside.
    const aside = this.cam3d.aspect > 1 ? 1.3 : 0;
    const down = this.cam3d.aspect > 1 ? 0 : 0.9;
    // Looking past the animal moves it out of the middle: to the right in a wide window, upward in
    // a tall one.
    this.cam3d.lookAt(at.x - aside * Math.cos(angle), at.y + 0.85 - down, at.z + aside * Math.sin(angle));
    this.setFov(40);
  }
}
