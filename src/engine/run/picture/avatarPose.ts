// How the player's figure stands: what the level's controller tells, as the figure needs it.
import type { AvatarState } from '../../player/avatarView';
import type { PlayerPose } from '../../player/playerBody';
import type { Engine } from '../engine';
import { isoFree } from '../play/controllers';

/** Horizontal speed from which on a player seen from the side counts as moving. */
const leastSpeed = 0.3;

/** A camera that a narrow place brings nearer than this would look into the figure. */
const leastDistance = 0.8;

/** Reused in every frame. */
const shown: { -readonly [Key in keyof AvatarState]: AvatarState[Key] } = {
  pose: 'idle',
  facing: 1,
  speed: 0,
  vy: 0,
  invuln: 0,
  camYaw: 0,
  heading: 0,
  moving: false,
  casting: false,
};

export function showAvatar(engine: Engine, dt: number): void {
  const { activeCam, avatar, cam, module, ctrl, eng, player, state, swimmer } = engine;
  const free = isoFree(engine);
  avatar.root.position.copy(player);
  shown.moving = isMoving(engine);
  shown.pose = state === 'title' || state === 'intro' ? 'idle' : poseOf(engine, shown.moving);
  shown.facing = player.facing;
  shown.speed = free ? Math.hypot(free.vx, free.vz) : Math.abs(player.vx);
  shown.vy = free ? free.vy : player.vy;
  shown.invuln = player.invuln;
  shown.camYaw = cam.yaw;
  shown.heading = swimmer.heading;
  shown.casting = eng.cast > 0;
  avatar.root.visible = true;
  // A paused game holds the figure in its step.
  avatar.update(state === 'paused' ? 0 : dt, shown);
  if (module || ctrl === 'pointer' || activeCam.position.distanceTo(player) < leastDistance) {
    avatar.root.visible = false;
  }
}

function isMoving({ ctrl, gridder, player, swimmer }: Engine): boolean {
  if (ctrl === 'swim') return swimmer.moving;
  return ctrl === 'grid' ? gridder.moving : Math.abs(player.vx) > leastSpeed;
}

function poseOf(engine: Engine, moving: boolean): PlayerPose {
  if (engine.ctrl === 'platformer') return engine.player.pose;
  const free = isoFree(engine);
  if (free && !free.grounded) return free.vy > 0 ? 'jump' : 'fall';
  return moving ? 'run' : 'idle';
}
