// The small machines in the gaps between the spots: where they stand, their work, and taking them elsewhere.
import { BoxGeometry, Group, Mesh, MeshBasicMaterial } from 'three';
import { markShared } from '../../../base/shared';
import { element } from '../../front/hud';
import { makeLook } from '../../world/looks/looks';
import { bakeStatic, movingParts } from '../../world/models/baking';
import { buildingCatalog } from '../catalog/buildings';
import { dismiss } from '../dismiss';
import { disconnectBelt, tickBelt } from '../production/belts';
import { powered, warnOfNoPower } from '../production/power';
import { tickSprinkler } from '../production/sprinklers';
import { farmState } from '../save/state';
import { farmScene } from '../stage';
import { dropTapTarget, setTapTarget } from '../tapTargets';
import { refreshMiniMarks, tickMiniMarks } from './miniMarks';
import { miniSpotById } from './miniSpots';
import { cancelMove } from './moving';
import { movingSpot } from './movingSpot';

const markPause = 1;
const size = { usual: 0.6, belt: 0.42 };

/** Never drawn: the room around a thin machine in which a finger finds it. */
const touchRoom = markShared(new BoxGeometry(0.9, 1, 0.9).translate(0, 0.5, 0));
const unseen = markShared(new MeshBasicMaterial({ visible: false }));

/** How far a sprinkler reaches, and the seconds from one bed to the next. */
export const miniSprinkler = { reach: 3.3, pause: 2.2 };

/** The machines that stand, by the id of their gap. */
export const miniObjs = new Map<string, Group>();

/** The gap whose machine is being moved. */
export let miniMoving: string | null = null;
let miniLoaded = false;
let miniMarkTimer = 0;

export function tickMinis(dt: number): void {
  if (!miniLoaded) placeSavedMinis();
  // Only one thing is moved at a time, and the bar above speaks of the last.
  if (miniMoving && movingSpot) miniMoving = null;
  miniMarkTimer -= dt;
  if (miniMarkTimer <= 0) refreshMarks();
  tickMiniMarks(miniMoving !== null);
  for (const [id, machine] of miniObjs) {
    const kind = farmState.mini?.[id] ?? '';
    if (!buildingCatalog[kind]?.use) continue;
    if (!powered.has(`mini:${id}`)) warnOfNoPower(machine, 1.2);
    else if (kind === 'aspersor') tickSprinkler(machine, miniSprinkler.reach, miniSprinkler.pause, dt);
    else if (kind === 'esteira') tickBelt(machine, 'mini');
  }
}

function placeSavedMinis(): void {
  miniLoaded = true;
  for (const [id, kind] of Object.entries(farmState.mini ?? {})) {
    if (buildingCatalog[kind] && !miniObjs.has(id)) placeMiniObject(id, kind);
  }
}

/** Shows the free gaps anew: after every change of what stands in them. */
export function refreshMarks(): void {
  miniMarkTimer = markPause;
  refreshMiniMarks(miniMoving !== null);
}

/** Puts a machine into a gap, in the save and in the world. */
export function addMini(id: string, kind: string): void {
  farmState.mini = { ...farmState.mini, [id]: kind };
  placeMiniObject(id, kind);
}

function placeMiniObject(id: string, kind: string): void {
  const { x, z, ax } = miniSpotById(id);
  const look = new Group();
  makeLook(kind, look, 1);
  bakeStatic(look);
  look.scale.setScalar(kind === 'esteira' ? size.belt : size.usual);
  const machine = new Group().add(look, new Mesh(touchRoom, unseen));
  movingParts(machine).spin = movingParts(look).spin;
  machine.position.set(x, 0, z);
  machine.rotation.y = ax === 'z' ? Math.PI / 2 : 0;
  setTapTarget(machine, { kind: 'mini', spot: id });
  farmScene.add(machine);
  miniObjs.set(id, machine);
}

export function removeMini(id: string): void {
  const machine = miniObjs.get(id);
  if (machine) {
    disconnectBelt(machine);
    dropTapTarget(machine);
    dismiss(machine);
    miniObjs.delete(id);
  }
  delete farmState.mini?.[id];
}

/** Asks where to take a machine; a move costs nothing. */
export function startMiniMove(spot: string): void {
  const entry = buildingCatalog[farmState.mini?.[spot] ?? ''];
  if (!entry) return;
  cancelMove();
  miniMoving = spot;
  element('mvBar').style.display = 'flex';
  element('mvBarT').textContent = `🔀 Toque num quadradinho verde para levar ${entry.icon} ${entry.name}`;
  refreshMarks();
}

/** Ends the move of a machine; false when none is being moved. */
export function cancelMiniMove(): boolean {
  if (!miniMoving) return false;
  miniMoving = null;
  element('mvBar').style.display = 'none';
  refreshMarks();
  return true;
}
