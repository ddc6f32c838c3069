// One step of a rescue, in the order in which all get to act.
import { checkDoor, stepBabies, stepTrail } from './chain';
import { stepBubbles, stepFoes } from './foes';
import { stepHero } from './hero';
import { stepItems } from './items';
import { rescuePhysics as physics, type Rescue, type RescueInput } from './rescue';
import { moveBody } from './ring';

/** Seconds from the last baby's homecoming to the end of the level. */
const clearTime = 1.6;

export function stepRescue(rescue: Rescue, input: RescueInput, dt: number): void {
  if (rescue.clear > 0) {
    stepClear(rescue, dt);
    return;
  }
  rescue.time += dt;
  stepHero(rescue, input, dt);
  stepTrail(rescue);
  stepBabies(rescue, dt);
  stepFoes(rescue, dt);
  stepItems(rescue, dt);
  stepBubbles(rescue, dt);
  checkDoor(rescue);
}

function stepClear(rescue: Rescue, dt: number): void {
  const { hb, host, ring } = rescue;
  const wasBefore = rescue.clear < clearTime;
  rescue.clear += dt;
  hb.vx = 0;
  hb.vy = Math.max(-physics.maxFall, hb.vy - physics.gDown * dt);
  moveBody(ring, hb, dt);
  stepBabies(rescue, dt);
  if (wasBefore && rescue.clear >= clearTime) host.finish();
}
