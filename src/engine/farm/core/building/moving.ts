// Moving a building to another free spot.
import { Mesh, MeshBasicMaterial, PlaneGeometry } from 'three';
import { markShared } from '../../../base/shared';
import { formatNumber } from '../../front/format';
import { element, togglePanel } from '../../front/hud';
import { hideLabel, pinLabel } from '../../front/labels';
import { showToast } from '../../front/messages';
import { popText } from '../../front/pops';
import { refreshCows } from '../../world/life/livestock';
import type { Spot } from '../../world/terrain/zone';
import { buildingCatalog } from '../catalog/buildings';
import { levelOf } from '../catalog/prices';
import { frameClock } from '../clock';
import { checkLayout } from '../ground/checkLayout';
import { allSpots, spotById } from '../ground/spots';
import { isProducerReady } from '../production/producerRules';
import { type Producer, producers } from '../production/producers';
import { handOnWork } from '../production/underway';
import { saveFarm } from '../save/saveFarm';
import { session } from '../save/session';
import { farmState } from '../save/state';
import { playSound } from '../sound';
import { farmScene } from '../stage';
import { dropTapTarget, setTapTarget } from '../tapTargets';
import { refreshBedJoins } from './bedJoins';
import { feeToMove } from './buildingRules';
import { tickMergeGlows } from './mergeGlows';
import { hasMergeOffer } from './mergeOffers';
import { coversItsSpots } from './mergeRules';
import { movingSpot, setMovingSpot } from './movingSpot';
import { isFreeSpot } from './padList';
import { refreshPads } from './pads';
import { placeBuilding, removeBuilding } from './placeBuilding';
import { pushOutOfFootprints } from './pushOut';
import { putSpotRecords, takeSpotRecords } from './spotRecords';

/** The spot over which the move button shows. */
let moveCandidate: string | null = null;
/**
 * Time left for the current offer. offerMove sets it to offerSeconds, and tickMove counts it down
 * as long as there is a candidate.
 */
let moveBtnTimer = 0;

const offerSeconds = 8;
const buttonHeight = 2.9;
/** Where an offer to merge hangs over the building. */
const lowButtonHeight = 1;

/**
 * The marks now on the ground. startMove also reads the length to learn whether there was a free
 * spot at all.
 */
const moveMarks: Mesh[] = [];
/**
 * One shape and one material serve all marks, so cancelMove only takes the marks out of the scene
 * and disposes of nothing. The plane is turned to lie flat.
 */
const markShape = markShared(new PlaneGeometry(2.5, 2.5).rotateX(-Math.PI / 2));
const markMaterial = markShared(
  new MeshBasicMaterial({ color: '#3fe03a', transparent: true, depthWrite: false, toneMapped: false }),
);

/** Shows the move button over a tapped building. */
export function offerMove(producer: Producer): void {
  const spotId = recordSpot(producer);
  // A refused tap returns before anything is written, so an earlier offer over another building
  // stays as it was.
  if (session.visitId || spotId === undefined || !canMove(spotId)) return;
  moveCandidate = spotId;
  moveBtnTimer = offerSeconds;
}

/** The spot of a production record, if it has one. */
function recordSpot(record: Producer): string | undefined {
  // A bed names its spot in a field of its own, while other records use their id. An id under
  // which nothing is built counts as no spot.
  const spot = record.kind === 'bed' ? record.spot : record.id;
  return spot !== undefined && farmState.built[spot] ? spot : undefined;
}

/**
 * Asked when the button is offered, when the move starts and when a mark is tapped, because the
 * building can change in between. It must stand finished on a known spot and be in the catalogue.
 * One that covers its spots can move at level 1 only.
 */
function canMove(spotId: string): boolean {
  const { built, building, pastoParts } = farmState;
  const key = built[spotId];
  if (key === undefined || building[spotId] || pastoParts[spotId] || !spotById(spotId)) return false;
  return !!buildingCatalog[key] && !(coversItsSpots(key) && levelOf(spotId) > 1);
}

/** Who taps there means the harvest: the button would lie under his finger. Safes are never empty for long. */
function isHarvestOn(spotId: string): boolean {
  return producers.some(record => record.kind !== 'cofre' && isProducerReady(record) && recordSpot(record) === spotId);
}

export function withdrawMoveOffer(): void {
  if (!moveCandidate) return;
  moveCandidate = null;
  hideLabel(element('mvBtn'));
}

/**
 * Worked out anew at each call from what stands there now. With nothing there the price counts as
 * 0.
 */
function moveFee(spotId: string): number {
  return feeToMove(buildingCatalog[farmState.built[spotId] ?? '']?.price ?? 0, levelOf(spotId));
}

/** The move button was pressed: names the fee and asks. */
export function openMovePanel(): void {
  const spotId = moveCandidate;
  // The spot has to be read first, since withdrawing the offer clears it.
  withdrawMoveOffer();
  if (!spotId) return;
  element('mvT').textContent = `🔀 Mudar ${nameOn(spotId)} de lugar`;
  element('mvP').innerHTML =
    `Taxa de mudança: <b>🪙 ${formatNumber(moveFee(spotId))}</b>. ` +
    'Depois toque numa marcação livre (verde). Bom para abrir espaço e alinhar 3 iguais.';
  // Assigned and not added as a listener, so each opening replaces the handler of the last one and
  // a press starts one move only.
  element('mvGo').onclick = () => startMove(spotId);
  togglePanel('movep', true);
}

function nameOn(spotId: string): string {
  const entry = buildingCatalog[farmState.built[spotId] ?? ''];
  return entry ? `${entry.icon} ${entry.name}` : '';
}

function startMove(spotId: string): void {
  const fee = moveFee(spotId);
  // The coins are only compared here. They are taken in moveBuildingTo, so giving up a move costs
  // nothing. When they fall short the panel stays open.
  if (farmState.coins < fee) {
    showToast(`🪙 A mudança custa ${formatNumber(fee)}`);
    return;
  }
  // Clears the marks of a move already under way; otherwise they would be counted below together
  // with the new ones.
  cancelMove();
  togglePanel('movep', false);
  // The panel may have stood open for a while, and the building may no longer be movable.
  if (!canMove(spotId)) return;
  setMovingSpot(spotId);
  element('mvBar').style.display = 'flex';
  element('mvBarT').textContent = `🔀 Toque numa marcação livre para levar ${nameOn(spotId)} · 🪙 ${formatNumber(fee)}`;
  for (const spot of freePads()) addMoveMark(spot);
  // Without a mark there is nowhere to go, so the moving state and the bar set above are undone
  // again.
  if (moveMarks.length > 0) return;
  showToast('Não há marcação livre: compre uma área nova');
  cancelMove();
}

/** Where nothing stands and nothing has been chosen. */
function freePads(): Spot[] {
  // isFreeSpot lets through spots for which something was chosen, so these are sifted out here.
  return allSpots().filter(spot => isFreeSpot(spot) && !farmState.choice[spot.id]);
}

function addMoveMark({ id, x, z }: Spot): void {
  const mark = new Mesh(markShape, markMaterial);
  // Higher than the pad squares, which lie at 0.065 with render order 1. Neither writes depth, so
  // the render order settles which covers the other.
  mark.position.set(x, 0.1, z);
  mark.renderOrder = 2;
  setTapTarget(mark, { kind: 'moveMark', spot: id });
  farmScene.add(mark);
  moveMarks.push(mark);
}

/** A green square was tapped. */
export function moveBuildingTo(target: string): void {
  const source = movingSpot;
  const spot = freePads().find(({ id }) => id === target);
  const fee = source ? moveFee(source) : 0;
  // The farm went on meanwhile: the building may have been merged, or the spot been taken.
  if (!source || !canMove(source) || !spot || farmState.coins < fee) {
    cancelMove();
    return;
  }
  // Key, level, fee, records and producers are all gathered while the building still stands. After
  // removeBuilding nothing is read from the old spot any more.
  const key = farmState.built[source] ?? '';
  const level = levelOf(source);
  farmState.coins -= fee;
  const records = takeSpotRecords(source);
  // The filter makes an array of its own, which handOnWork can still use when the list of
  // producers has changed.
  const work = producers.filter(({ id }) => id === source);
  removeBuilding(source);
  farmState.built[target] = key;
  // Level 1 gets no entry.
  if (level > 1) farmState.lvl[target] = level;
  putSpotRecords(target, records);
  placeBuilding(target, spot.x, spot.z, key, true);
  handOnWork(work, target);
  pushOutOfFootprints();
  if (key === 'pasto') refreshCows();
  // Also the regular end of a move: it clears the moving spot, the bar and the marks.
  cancelMove();
  popText(spot.x, 2.4, spot.z, `🔀 -${formatNumber(fee)}`, '#ffe14a');
  playSound('done');
  refreshBedJoins();
  refreshPads();
  checkLayout();
  saveFarm();
}

/**
 * Ends a move, whether done or given up, and takes no coins. With no move under way it finds no
 * marks and changes nothing visible.
 */
export function cancelMove(): void {
  setMovingSpot(null);
  element('mvBar').style.display = 'none';
  for (const mark of moveMarks) {
    dropTapTarget(mark);
    mark.removeFromParent();
  }
  // Emptied in place, as the array is a constant that the whole module shares.
  moveMarks.length = 0;
}

export function tickMove(dt: number): void {
  // Swings between 0.4 and 0.8. All marks pulse together because they share this material.
  markMaterial.opacity = 0.6 + 0.2 * Math.sin(5 * frameClock.time);
  tickMergeGlows();
  if (!moveCandidate) return;
  moveBtnTimer -= dt;
  // The offer lapses when its time is up, a move has begun, the building is gone or its harvest is
  // ready. A spot that cannot be found ends it as well.
  const isOffered = moveBtnTimer > 0 && !movingSpot && farmState.built[moveCandidate] && !isHarvestOn(moveCandidate);
  const spot = isOffered ? spotById(moveCandidate) : undefined;
  const height = spot && hasMergeOffer(spot.id) ? lowButtonHeight : buttonHeight;
  if (spot) pinLabel(spot.x, height, spot.z, element('mvBtn'));
  else withdrawMoveOffer();
}
