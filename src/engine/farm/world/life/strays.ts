// Lost cows that wait in new land and follow whoever comes for them.
import { refreshPads } from '../../core/building/pads';
import { cowBreeds } from '../../core/catalog/goods';
import { helpers } from '../../core/crew/helpers';
import { isInView } from '../../core/culling';
import { dismiss } from '../../core/dismiss';
import { particleBurst } from '../../core/effects';
import { walkTo } from '../../core/ground/walking';
import { distance, lengthOf, nearest, type Point } from '../../core/math';
import { farmPlayer } from '../../core/player';
import { saveFarm } from '../../core/save/saveFarm';
import { session } from '../../core/save/session';
import { farmState } from '../../core/save/state';
import { setHtmlIfChanged } from '../../front/hud';
import { addLabel, pinLabel } from '../../front/labels';
import { showToast, toastTimer } from '../../front/messages';
import type { Zone } from '../terrain/zone';
import { cellHash } from '../terrain/zoneRules';
import type { FarmCharacter } from './characters';
import { makeCow } from './cows';
import { refreshCows } from './livestock';
import { penAreas, penCapacity, penCows } from './pens';
import { type StrayCow, strayCows } from './strayCows';

const size = 0.65;
/** How near somebody comes to be followed, how far behind she stays, and how near to a gate she runs ahead. */
const meetReach = 1.8;
const followDistance = 1.3;
const gateSight = 3.5;
const gateReach = 2.6;
const speed = 5;
const salt = { stray: 13, spotted: 14 };

/** The breed of the cow that is lost in a zone, if there is one. */
export function strayTierOf({ i, j, key, beach, sea, shoal, farBeach, cold }: Zone): number | undefined {
  if (beach || sea || shoal || farBeach || cold || key === '0,0') return undefined;
  if (cellHash(i, j, salt.stray) > 0.55) return undefined;
  return cellHash(i, j, salt.spotted) < 0.2 ? 1 : 0;
}

/** `announce`: the zone was bought just now. */
export function spawnStrayCow(zone: Zone, announce: boolean): void {
  const { key, x, z, river } = zone;
  const tier = strayTierOf(zone);
  if (tier === undefined || farmState.strays.includes(key) || strayCows.some(stray => stray.key === key)) return;
  const o = makeCow(tier);
  o.scale.setScalar(size);
  o.position.set(x + 1.5, 0, z + (river ? 2.2 : 0.2));
  const label = addLabel('bub stray');
  // Her legs are part of her body.
  strayCows.push({ key, tier, o, label, follow: null, isNews: announce, setMoving() {} });
}

export function tickStrays(dt: number): void {
  for (let i = strayCows.length - 1; i >= 0; i--) {
    const stray = strayCows[i];
    if (!stray) continue;
    if (stray.follow) follow(stray, stray.follow.o.position, dt);
    else lookForLeader(stray);
    if (!stray.o.parent) continue;
    const { x, z } = stray.o.position;
    stray.o.visible = isInView(x, 0.5, z, 1.5);
    setHtmlIfChanged(stray.label, stray.follow ? '🐄<small>seguindo</small>' : '🐄<small>perdida!</small>');
    pinLabel(x, 1.5, z, stray.label);
  }
}

function lookForLeader(stray: StrayCow): void {
  const { x, z } = stray.o.position;
  const isHere = ({ o }: FarmCharacter): boolean => lengthOf(o.position.x - x, o.position.z - z) < meetReach;
  stray.follow = !session.visitId && isHere(farmPlayer) ? farmPlayer : (helpers.find(isHere) ?? null);
  if (!stray.follow) return;
  stray.isNews = false;
  if (stray.follow === farmPlayer) showToast('🐄 A vaca está te seguindo: leve até o cercado');
}

/** She comes after her leader, and goes the last part of the way to a gate by herself. */
function follow(stray: StrayCow, leader: Readonly<Point>, dt: number): void {
  const { position } = stray.o;
  const gate = gateNear(leader, gateSight);
  const goal = gate ?? leader;
  if (distance(position, goal) > (gate ? 0 : followDistance)) walkTo(stray, goal.x, goal.z, speed, dt);
  const entry = gateNear(position, gateReach);
  if (entry) enterPen(stray, entry);
  else stray.isRefused = false;
}

function gateNear(point: Readonly<Point>, reach: number): Readonly<Point> | undefined {
  return nearest(penAreas(), ({ gate }) => distance(gate, point), undefined, reach)?.gate;
}

/** She is the farm's own from now on; while the pens are full she waits. */
function enterPen(stray: StrayCow, gate: Readonly<Point>): void {
  if (farmState.cows.length >= penCapacity()) {
    if (stray.isRefused || stray.follow !== farmPlayer || toastTimer > 0) return;
    stray.isRefused = true;
    showToast('🐄 Sem lugar: construa um pasto 🐮 ou junte vacas');
    return;
  }
  const { key, tier, o, label } = stray;
  strayCows.splice(strayCows.indexOf(stray), 1);
  label.remove();
  dismiss(o);
  farmState.strays.push(key);
  farmState.cows.push(tier);
  refreshCows(gate);
  refreshPads();
  const place = penCows.at(-1)?.obj.position ?? gate;
  particleBurst(place.x, place.z, '#ffffff', 16);
  showToast(`🐄 Vaca ${cowBreeds[tier]?.name} entrou no cercado!`, 'gain');
  saveFarm();
}
