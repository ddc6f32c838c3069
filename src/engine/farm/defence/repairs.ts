// What an attack has broken works again after a repair, which the farmer does by standing before it.
import { Object3D } from 'three';
import { buildingObjects } from '../core/building/buildingObjects';
import { repairWood } from '../core/crew/chooseTask';
import { commandHelper } from '../core/crew/commands';
import { particleBurst } from '../core/effects';
import { frontZ } from '../core/ground/places';
import { setWalkTarget } from '../core/input';
import { lengthOf, type Point } from '../core/math';
import { farmPlayer } from '../core/player';
import { producers } from '../core/production/producers';
import { saveFarm } from '../core/save/saveFarm';
import { farmState } from '../core/save/state';
import { playSoundNear } from '../core/sound';
import { dropTapTarget, setTapTarget, type Thing } from '../core/tapTargets';
import { addLabel, pinLabel } from '../front/labels';
import { showToast, toastTimer } from '../front/messages';
import { inHouse } from '../house/inside';
import { needsBoat, tellOfBoats } from '../vehicles/wayToSea';
import { activeHorde } from './activeHorde';
import { healBuilding } from './buildingHealth';
import { nearestEnemy } from './hunting';

interface Sign {
  readonly label: HTMLElement;
  /** What a tap on the sign finds. */
  readonly root: Object3D;
}

const reach = 1.6;
const seconds = 1.5;
const signHeight = 2.4;
/** With an enemy so near it would break again at once. */
const siege = 3;

/** Seconds for which the farmer has worked at each. */
const worked = new Map<string, number>();
/** What the player has sent the farmer to repair. */
let asked: string | undefined;
/** Over what makes no goods; the others have signs of their own, and null here. */
const signs = new Map<string, Sign | null>();

/** The farmer is on his way there: he sets about it as soon as he has come. */
export function askForRepair(id: string): void {
  asked = id;
  showToast(`🔨 Indo consertar · 🪵${repairWood}`);
}

export function tickRepairs(dt: number): void {
  const { damaged } = farmState;
  for (const id in damaged) {
    const place = buildingObjects.get(id)?.position;
    if (!place) {
      delete damaged[id];
      continue;
    }
    const { x, z } = place;
    showSign(id, x, z);
    const { position } = farmPlayer.o;
    if (inHouse || lengthOf(position.x - x, position.z - frontZ(z)) >= reach || isUnderSiege(place)) continue;
    const done = (worked.get(id) ?? 0) + dt;
    worked.set(id, done);
    if (done < seconds && (asked !== id || farmPlayer.moving)) continue;
    asked = undefined;
    repair(id, x, z);
  }
  for (const [id, sign] of signs) {
    if (damaged[id]) continue;
    signs.delete(id);
    if (!sign) continue;
    dropTapTarget(sign.root);
    sign.label.remove();
  }
}

function isUnderSiege(place: Readonly<Point>): boolean {
  return activeHorde?.type === 'zumbi' && nearestEnemy(place, siege) !== null;
}

function repair(id: string, x: number, z: number): void {
  if (farmState.res.madeira < repairWood) {
    if (toastTimer <= 0) showToast('🪵 Precisa de 2 madeiras para consertar');
    return;
  }
  farmState.res.madeira -= repairWood;
  delete farmState.damaged[id];
  healBuilding(id);
  worked.delete(id);
  particleBurst(x, z, '#ffe680', 14);
  playSoundNear('hammer', x, z);
  showToast('🔨 Consertado!');
  saveFarm();
}

function showSign(id: string, x: number, z: number): void {
  let sign = signs.get(id);
  if (sign === undefined) {
    sign = producers.some(producer => producer.id === id) ? null : makeSign(id, x, z);
    signs.set(id, sign);
  }
  if (sign) pinLabel(x, signHeight, z, sign.label);
}

function makeSign(id: string, x: number, z: number): Sign {
  const label = addLabel('bub hurt');
  label.innerHTML = '🔥<small>consertar 🪵2</small>';
  const root = new Object3D();
  const place = { x, z: frontZ(z) };
  const target: Thing = {
    kind: 'thing',
    place,
    onTap: runs => {
      // The nearest he reaches from the surf.
      if (needsBoat({ x, z: place.z - reach })) {
        tellOfBoats();
        return;
      }
      setWalkTarget(place, runs);
      askForRepair(id);
    },
    onSend: helper => commandHelper(helper, undefined, { x, z }),
  };
  setTapTarget(root, target, label);
  return { label, root };
}
