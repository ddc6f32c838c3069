// The walls along the borders: they follow the land, stop who attacks, and fall under too many blows.
import { farmPlayer } from '../core/player';
import { saveFarm } from '../core/save/saveFarm';
import { session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { formatNumber } from '../front/format';
import { agree } from '../front/grammar';
import { showToast } from '../front/messages';
import { popText } from '../front/pops';
import { builtBridgeColumns } from '../world/terrain/seaBridges';
import type { Zone } from '../world/terrain/zone';
import { ownedZones } from '../world/terrain/zones';
import { wallKinds } from './wallKinds';
import {
  measureBorders,
  refundLostWalls,
  standingWalls,
  wallHp,
  wallOn,
  wallRevision,
  wallSlots,
  wallsChanged,
} from './wallList';
import { drawWalls } from './wallLooks';
import { prepareWallMarks, refreshWallMarks } from './wallMarks';
import { crossesWall } from './wallSlots';

const pause = 1;
const blow = 25;
const blowHeight = 1.6;

let wallTimer = 0;
/** What the slots were last computed for: nothing but land and bridges moves them. */
let knownLand: readonly Zone[] | undefined;
let knownBridges = 0;
let drawnRevision = -1;
/** Where the farmer is, and for how many seconds he has been there. */
const stop = { x: 0, z: 0, seconds: 0 };

/** Before anybody plays: what stands is seen at once. */
export function prepareWalls(): void {
  measureBorders();
  drawWalls();
  prepareWallMarks();
}

export function tickWalls(dt: number): void {
  wallTimer -= dt;
  const stood = stop.seconds >= pause;
  const stands = countStop(dt) >= pause;
  if (wallTimer > 0 && stands === stood && drawnRevision === wallRevision && ownedZones() === knownLand) return;
  wallTimer = pause;
  refreshWallSlots();
  if (drawnRevision !== wallRevision) drawWalls();
  drawnRevision = wallRevision;
  refreshWallMarks(stands);
}

function countStop(dt: number): number {
  const { x, z } = farmPlayer.o.position;
  stop.seconds = x === stop.x && z === stop.z ? stop.seconds + dt : 0;
  stop.x = x;
  stop.z = z;
  return stop.seconds;
}

/** When the borders have moved, walls that no longer stand on one come back as money. */
export function refreshWallSlots(): void {
  const land = ownedZones();
  const bridges = builtBridgeColumns().length;
  if (land === knownLand && bridges === knownBridges) return;
  knownLand = land;
  knownBridges = bridges;
  measureBorders();
  const refund = session.visitId ? 0 : refundLostWalls();
  if (refund === 0) return;
  showToast(`🧱 Paredes que ficaram para dentro voltaram: +${formatNumber(refund)} 🪙`, 'gain');
  saveFarm();
}

/** The standing piece that a step would lead through, by its id. */
export function wallCrossing(x0: number, z0: number, x1: number, z1: number): string | null {
  for (const slot of standingWalls) {
    if (crossesWall(slot, x0, z0, x1, z1)) return slot.id;
  }
  return null;
}

/** One blow at a piece. Too many, and it falls until somebody repairs it. */
export function damageWall(slotId: string): void {
  const slot = wallSlots.get(slotId);
  const kind = wallKinds[wallOn(slotId) ?? ''];
  if (!slot || !kind || farmState.wallBroken?.[slotId]) return;
  const hp = (wallHp.get(slotId) ?? kind.hp) - blow;
  popText(slot.x, blowHeight, slot.z, '💥', '#ffffff');
  if (hp > 0) {
    wallHp.set(slotId, hp);
    return;
  }
  farmState.wallBroken ??= {};
  farmState.wallBroken[slotId] = 1;
  wallHp.delete(slotId);
  wallsChanged();
  showToast(`🧱 Uma parte ${agree('do', kind.name)} ${kind.name.toLowerCase()} caiu!`);
  saveFarm();
}

/** After an attack every standing piece is whole again. */
export function healWalls(): void {
  wallHp.clear();
}
