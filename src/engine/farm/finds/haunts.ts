// Haunted places: they stand on a spot of wild land, and at night a ghost floats over them.
import { refreshPads } from '../core/building/pads';
import { frameClock } from '../core/clock';
import { isInView } from '../core/culling';
import { dismiss } from '../core/dismiss';
import { addFootprint, removeFootprints } from '../core/ground/footprints';
import { distance, type Point } from '../core/math';
import { farmPlayer } from '../core/player';
import { session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { farmScene } from '../core/stage';
import { dropTapTarget, setTapTarget } from '../core/tapTargets';
import { addLabel, hideLabel, pinLabel } from '../front/labels';
import { showToast, toastTimer } from '../front/messages';
import { dayState } from '../world/sky/day';
import type { Spot, Zone } from '../world/terrain/zone';
import { isOwned, zones } from '../world/terrain/zones';
import { type Glow, setGhostGlows } from './ghostGlow';
import { type HauntedPlace, hauntedPlaces } from './hauntList';
import { makeGhost, makeHaunt } from './hauntLooks';
import { openHaunt, sendToClear } from './hauntPanel';
import { cleared, hauntedSpot, hauntKind, hauntNames, mayBeHaunted } from './hauntRules';

const size = 2.6;
/** Zones whose middle is so near to the farmer get their haunted place. */
const reach = 40;
const secondsBetweenLooks = 3;
const darkFrom = 0.5;
/** From so far one sees what it is. */
const sight = 6;

let hauntTimer = 1;

/** Decides once whether a wild zone is haunted, and builds the place; true when it did. */
export function placeHaunt(zone: Zone): boolean {
  farmState.haunts ??= {};
  const { haunts, built, building } = farmState;
  if (!mayBeHaunted(zone)) delete haunts[zone.key];
  const isFree = ({ id }: Spot): boolean => !built[id] && !building[id];
  if (haunts[zone.key] === undefined && !isOwned(zone)) {
    const chosen = hauntedSpot(zone, isFree);
    if (chosen) haunts[zone.key] = chosen;
  }
  const id = haunts[zone.key];
  const spot = id === cleared ? undefined : zone.spots.find(other => other.id === id);
  if (!spot || !isFree(spot) || hauntedPlaces.has(spot.id)) return false;
  build(zone, spot);
  return true;
}

function build(zone: Zone, { id, x, z }: Spot): void {
  const kind = hauntKind(zone);
  const o = makeHaunt(kind);
  const ghost = makeGhost();
  o.add(ghost);
  // It shows the player its face, wherever the road runs.
  o.position.set(x, 0, z);
  farmScene.add(o);
  const tag = addLabel('vsay');
  tag.textContent = hauntNames[kind];
  const place: HauntedPlace = { spot: id, zone, kind, x, z, o, ghost, tag, job: null };
  setTapTarget(
    o,
    { kind: 'thing', place, onTap: () => openHaunt(place), onSend: helper => sendToClear(helper, place) },
    tag,
  );
  addFootprint(x, z, size, size, `abandonado ${id}`, true, { spot: id });
  hauntedPlaces.set(id, place);
  refreshGlows();
}

export function removeHaunt({ spot, zone, o, tag }: HauntedPlace): void {
  hauntedPlaces.delete(spot);
  refreshGlows();
  dropTapTarget(o);
  tag.remove();
  dismiss(o);
  removeFootprints(footprint => footprint.spot === spot);
  farmState.haunts ??= {};
  farmState.haunts[zone.key] = cleared;
  refreshPads();
}

/** So that the first ghost keeps no frame waiting. */
export function prepareGhosts(): void {
  farmScene.add(makeGhost());
  refreshGlows();
}

/** Around each ghost, and behind the windows of a house. */
function refreshGlows(): void {
  setGhostGlows(
    [...hauntedPlaces.values()].flatMap(({ kind, x, z }): Glow[] => {
      const ghost: Glow = [x, 1.6, z + 0.6, 3.6];
      return kind === 'assombrada' ? [ghost, [x, 0.7, z + 0.8, 1.6]] : [ghost];
    }),
  );
}

export function tickHaunts(dt: number): void {
  hauntTimer -= dt;
  if (hauntTimer <= 0) {
    hauntTimer = secondsBetweenLooks;
    placeAround(farmPlayer.o.position);
  }
  for (const place of hauntedPlaces.values()) {
    show(place);
    if (distance(place, farmPlayer.o.position) < sight) explain(place);
  }
}

/** Who comes near one for the first time learns what can be done with it, and once more when it is his. */
function explain({ kind, zone }: HauntedPlace): void {
  const isOwn = isOwned(zone);
  const topic = isOwn ? 'assombradoMeu' : 'assombrado';
  if (farmState.seenHow?.[topic] || session.visitId || toastTimer > 0) return;
  farmState.seenHow = { ...farmState.seenHow, [topic]: 1 };
  const [icon] = hauntNames[kind].split(' ');
  const way = isOwn ? 'Toque nele' : 'Compre a área';
  showToast(`${icon} Lugar assombrado! ${way} para limpar ou deixar assim`);
}

function placeAround(point: Readonly<Point>): void {
  for (const zone of zones.values()) {
    // Nothing is sold any more where it stands.
    if (distance(zone, point) < reach && placeHaunt(zone) && isOwned(zone)) refreshPads();
  }
}

function show({ x, z, o, ghost, tag, zone }: HauntedPlace): void {
  const isSeen = isInView(x, 1, z, 2.5);
  o.visible = isSeen;
  if (isSeen && !session.visitId && isOwned(zone)) pinLabel(x, 0, z + 2.2, tag);
  else hideLabel(tag);
  ghost.visible = isSeen && dayState.night > darkFrom;
  if (!ghost.visible) return;
  ghost.position.set(0, 1.6 + 0.25 * Math.sin(1.5 * frameClock.time), 0.6);
  ghost.rotation.y = 0.5 * frameClock.time;
}
