// The farmer on a machine that works by itself: he goes there, sits on it, and gets off.
import { frameClock } from '../core/clock';
import { isBlocked } from '../core/ground/groundTests';
import { input, setWalkTarget } from '../core/input';
import { distance } from '../core/math';
import { freePointAround, type Rings } from '../core/movementRules';
import { farmPlayer } from '../core/player';
import { session } from '../core/save/session';
import { agree } from '../front/grammar';
import { element } from '../front/hud';
import { showToast } from '../front/messages';
import { dismountHorse } from '../wild/horse';
import { drivenMachine, drivenVehicle, setDrivenMachine } from './driven';
import { type WorkMachine, workMachines } from './workMachines';

/**
 * Must stay larger than the 1.2 at which he is sent to stand, or he could arrive without being
 * near enough to get on.
 */
const reach = 2.2;
const beside = 1.2;
/** It drives on while he comes: then he follows it. */
const drivenOn = 1;
const lookPause = 0.5;
/**
 * Seconds counted from the tap; looking again for the machine doesn't renew them.
 */
const patience = 20;
const seatHeight = 0.7;
const getOff: Rings = { first: 1.3, step: 0.5, count: 8, points: 8 };

interface MachineGoal {
  readonly machine: WorkMachine;
  /**
   * The walk target as it was set for this goal, kept to tell by identity whether something else
   * has replaced it.
   */
  way: typeof input.walkTarget;
  /** By the frame clock: when he looks again where it is, and when he gives up. */
  nextLook: number;
  readonly end: number;
}

/** The machine that a tap sent him to. */
let nearMachine: MachineGoal | null = null;

export function goToMachine(machine: WorkMachine, runs: boolean): void {
  if (drivenMachine !== null || session.visitId) return;
  follow(machine, runs);
  const { time } = frameClock;
  // Read back from the input after follow has set it, so that the comparison in goOn is made with
  // the very object held there.
  const goal = { machine, way: input.walkTarget, nextLook: time + lookPause, end: time + patience };
  // At the wheel of a vehicle he is still sent to the machine, but no goal is kept, so he won't
  // board it on arrival.
  nearMachine = drivenVehicle === null ? goal : null;
  if (nearMachine) showToast('🚜 Indo até a máquina…');
}

function follow({ o }: WorkMachine, runs: boolean): void {
  setWalkTarget({ x: o.position.x + beside, z: o.position.z }, runs);
}

export function tickMachineRide(): void {
  if (drivenMachine !== null) sit(workMachines.get(drivenMachine));
  else if (nearMachine) goOn(nearMachine);
}

function goOn(goal: MachineGoal): void {
  const { machine, way } = goal;
  const { position } = machine.o;
  // A target of null doesn't count as a new order: he may just have arrived while the machine
  // drove on.
  const wasSentElsewhere = input.isSteered || (input.walkTarget !== null && input.walkTarget !== way);
  const { time } = frameClock;
  const isGone = !workMachines.has(machine.id) || drivenVehicle !== null;
  if (wasSentElsewhere || isGone || time > goal.end) {
    nearMachine = null;
  } else if (distance(position, farmPlayer.o.position) < reach) {
    nearMachine = null;
    enterMachine(machine);
  } else if (time > goal.nextLook && (!way || !input.walkTarget || distance(way, position) > beside + drivenOn)) {
    goal.nextLook = time + lookPause;
    follow(machine, input.runToTarget);
    // The new target has to be remembered too, or the next frame would take it for an order to go
    // elsewhere and drop the goal.
    goal.way = input.walkTarget;
  }
}

function enterMachine(machine: WorkMachine): void {
  dismountHorse();
  machine.hasPlayer = true;
  setDrivenMachine(machine.id);
  element('autoExit').style.display = 'block';
  const { name } = machine;
  showToast(
    agree('o', name) === 'a'
      ? `🚜 Você está na ${name}: ela trabalha sozinha com você dentro`
      : `🚜 Você está no ${name}: ele trabalha sozinho com você dentro`,
  );
}

/** It may have gone with its building. */
function sit(machine: WorkMachine | undefined): void {
  // The id is looked up anew each frame, so a machine that is no longer in the map puts him back
  // on his feet.
  if (!machine) {
    leaveMachine();
    return;
  }
  const { x, y, z } = machine.o.position;
  farmPlayer.o.position.set(x, y + seatHeight, z);
  farmPlayer.o.rotation.y = machine.o.rotation.y;
  // A truck hides its driver.
  farmPlayer.o.visible = !!machine.auto.tf;
  farmPlayer.setMoving(false);
  setWalkTarget(null);
}

/** He stands beside it then, where there is room. */
export function leaveMachine(): void {
  if (drivenMachine === null) return;
  const machine = workMachines.get(drivenMachine);
  if (machine) machine.hasPlayer = false;
  setDrivenMachine(null);
  element('autoExit').style.display = 'none';
  const { position } = farmPlayer.o;
  // If no free point is found he stays at the machine's place; either way his height goes back to
  // 0 from that of the seat.
  const { x, z } = freePointAround(position, (atX, atZ) => !isBlocked(atX, atZ), getOff) ?? position;
  position.set(x, 0, z);
  farmPlayer.o.visible = true;
}
