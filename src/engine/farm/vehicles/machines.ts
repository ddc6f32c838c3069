// The machines that drive and work by themselves: each comes with its building, and needs somebody at its wheel.
import { Group } from 'three';
import { buildingObjects } from '../core/building/buildingObjects';
import { buildingCatalog } from '../core/catalog/buildings';
import { dismiss } from '../core/dismiss';
import { frontZ } from '../core/ground/places';
import { spotById } from '../core/ground/spots';
import { pauses } from '../core/production/machinePauses';
import { powered } from '../core/production/power';
import { bookSale, showSale } from '../core/production/sales';
import { session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { farmScene } from '../core/stage';
import { dropTapTarget, setTapTarget } from '../core/tapTargets';
import { showToast } from '../front/messages';
import { popText } from '../front/pops';
import { tickTruckLitter } from '../town/truckLitter';
import { restack } from '../world/models/goodsModels';
import { seaBridgeHeight } from '../world/terrain/seaBridges';
import { findDriver, freeDriver } from './crews';
import { goToMachine, tickMachineRide } from './machineRide';
import { release, tickMachineWork } from './machineWork';
import { rollingThings } from './rolling';
import { machineLoadPlace, makeMachineLook } from './vehicleLook';
import { type WorkMachine, workMachines } from './workMachines';

/** It stands so far before its building. */
const parkingDistance = 1.9;
const secondsBetweenCalls = 8;
const callsNow = pauses();
const secondsBetweenLooks = 0.5;

let untilLook = 0;

export function tickMachines(dt: number): void {
  untilLook -= dt;
  if (untilLook <= 0) {
    untilLook = secondsBetweenLooks;
    bringMachines();
  }
  for (const machine of workMachines.values()) {
    if (!isStanding(machine)) removeMachine(machine);
    // On a visited farm they only stand there.
    else if (!session.visitId) tickMachine(machine, dt);
  }
  if (!session.visitId) tickMachineRide();
}

/** Every building that has one gets its machine. */
function bringMachines(): void {
  for (const id in farmState.built) {
    const entry = buildingCatalog[farmState.built[id] ?? ''];
    if (!entry?.auto || workMachines.has(id) || farmState.building[id] || !buildingObjects.has(id)) continue;
    makeWorkMachine(id, entry.name, entry.auto);
  }
}

/** Its building is still there, and still the same. */
function isStanding({ id, auto }: WorkMachine): boolean {
  return buildingObjects.has(id) && buildingCatalog[farmState.built[id] ?? '']?.auto === auto;
}

function makeWorkMachine(id: string, name: string, auto: WorkMachine['auto']): void {
  const spot = spotById(id);
  if (!spot) return;
  const o = new Group().add(makeMachineLook(auto));
  const layer = machineLoadPlace(auto);
  const stack = new Group();
  stack.position.set(0, layer.y, layer.z);
  o.add(stack);
  const home = { x: spot.x, z: frontZ(spot.z, parkingDistance) };
  o.position.set(home.x, 0, home.z);
  farmScene.add(o);
  rollingThings.add(o);
  const machine: WorkMachine = {
    id,
    name,
    auto,
    home,
    o,
    stack,
    layer,
    bag: farmState.loads?.[id] ?? [],
    cap: () => auto.cap,
    driver: null,
    hasPlayer: false,
    target: null,
    factory: null,
    isSelling: false,
    waited: 0,
    untilLook: 0,
    way: null,
  };
  restack(machine);
  setTapTarget(o, { kind: 'thing', place: o.position, onTap: runs => goToMachine(machine, runs) });
  workMachines.set(id, machine);
}

/** What it had on board is sold: the building has been taken away, and nothing of the farmer's is lost with it. */
function removeMachine(machine: WorkMachine): void {
  release(machine);
  freeDriver(machine);
  for (const item of machine.bag) {
    bookSale(item);
    showSale(item);
  }
  dropTapTarget(machine.o);
  rollingThings.delete(machine.o);
  dismiss(machine.o);
  workMachines.delete(machine.id);
  delete farmState.loads?.[machine.id];
}

function tickMachine(machine: WorkMachine, dt: number): void {
  const { id, o, auto } = machine;
  o.position.y = seaBridgeHeight(o.position.x, o.position.z);
  const hasPower = !buildingCatalog[farmState.built[id] ?? '']?.use || powered.has(id);
  if (farmState.damaged[id] || !hasPower) {
    // Until it works again its driver has other things to do: he may even be the one who repairs it.
    freeDriver(machine);
    release(machine);
    return;
  }
  const bringsDriver = auto.litter && farmState.lixoOwn?.[id];
  const isDriven = bringsDriver || hasDriver(machine);
  if (auto.litter) {
    if (isDriven) tickTruckLitter(machine, dt);
  } else if (isDriven) tickMachineWork(machine, dt);
  // While it stands still, others may go there.
  else release(machine);
}

function hasDriver(machine: WorkMachine): boolean {
  if (machine.hasPlayer) {
    freeDriver(machine);
    return true;
  }
  if (machine.driver) return true;
  if (findDriver(machine)) {
    showToast(`👷 Um ajudante foi dirigir: ${machine.name}`);
    return true;
  }
  if (callsNow(machine, secondsBetweenCalls)) {
    const { x, z } = machine.o.position;
    popText(x, 2, z, '👷 precisa de um ajudante livre', '#ffd8a0');
  }
  return false;
}
