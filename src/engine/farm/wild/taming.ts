// A helper tries to tame a stray pet.
import type { FarmHelper } from '../core/crew/helpers';
import type { TaskOf } from '../core/crew/tasks';
import { reaches } from '../core/crew/walkToWork';
import { distance, yawTo } from '../core/math';
import { showToast } from '../front/messages';
import { popText } from '../front/pops';
import { foodIcons, petKinds } from './petKinds';
import { type StrayPet, strayPets } from './petList';
import { feed, tamePet } from './strayPets';

/**
 * How near the helper must stand, in the same units as positions; from farther off `tame` only
 * walks.
 */
const reach = 1.5;
const secondsATry = 2.5;
const mostTries = 6;
/**
 * Odds of a single try: with food at all six, 1 - 0.5^6 is about 98%; with none, 1 - 0.85^6 is
 * about 62%.
 */
const chance = { withFood: 0.5, without: 0.15 };

/**
 * Called each tick; true means that the task goes on, false that it is over: the pet is no longer
 * a stray, was tamed, or the last try failed.
 */
export function tame(helper: FarmHelper, task: TaskOf<'tame'>, dt: number): boolean {
  const { pet } = task;
  if (!strayPets.includes(pet)) return false;
  const { position } = pet.o;
  if (distance(helper.o.position, position) > reach) {
    reaches(helper, position.x, position.z, dt);
    return true;
  }
  helper.setMoving(false);
  helper.o.rotation.y = yawTo(helper.o.position, position);
  // Set anew each tick, so that the pet's target stays where it stands while the helper tries.
  pet.wait = 1;
  pet.tx = position.x;
  pet.tz = position.z;
  task.t += dt;
  if (task.t < secondsATry) return true;
  task.t = 0;
  task.tries++;
  // `feed` runs once per try, before chance decides, and its answer picks the odds.
  if (Math.random() < (feed(helper, pet) ? chance.withFood : chance.without)) {
    tamePet(pet, 'O ajudante domou');
    return false;
  }
  jumpAway(pet);
  if (task.tries < mostTries) return true;
  giveUp(pet);
  return false;
}

/** It jumps aside at once, and runs on from there. */
function jumpAway(pet: StrayPet): void {
  const { position } = pet.o;
  popText(position.x, 1.4, position.z, '💨 fugiu!');
  // One angle serves both moves: at 0 the pet lands 1.4 further along x at once, and its target is
  // 3 from its home along x.
  const angle = 2 * Math.PI * Math.random();
  pet.tx = pet.home.x + 3 * Math.cos(angle);
  pet.tz = pet.home.z + 2.5 * Math.sin(angle);
  pet.wait = 2.5;
  pet.flees = true;
  position.x += 1.4 * Math.cos(angle);
  position.z += 1.4 * Math.sin(angle);
}

/**
 * A type without a kind gives no message; the task ends all the same.
 */
function giveUp({ type }: StrayPet): void {
  const kind = petKinds[type];
  if (!kind) return;
  const foods = foodIcons(kind, ' ou ');
  showToast(`${kind.icon} O ajudante não conseguiu. Tente com ${foods} na mochila dele ou vá você mesmo`);
}
