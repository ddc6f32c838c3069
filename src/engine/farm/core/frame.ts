// The farm's frame: every step of it in its order, one call a line.
import { startFrameLoop } from '../../base/frameLoop';
import { tickHorde } from '../defence/hordes';
import { tickWalls } from '../defence/walls';
import { tickChests } from '../finds/chests';
import { tickClearJobs } from '../finds/clearing';
import { tickHaunts } from '../finds/haunts';
import { tickIsles } from '../finds/isles';
import { element } from '../front/hud';
import { updateHud, updateTask } from '../front/hudStep';
import { pinLabel } from '../front/labels';
import { renderHouse, tickGoHome, updateHome } from '../house/house';
import { inHouse } from '../house/inside';
import { tickMap } from '../map/mapPanel';
import { tickVisit } from '../neighbours/host';
import { pollGifts } from '../neighbours/receiving';
import { tickLitter } from '../town/litterStep';
import { tickOrders } from '../town/orders';
import { tickTips } from '../town/tips';
import { tickVisitors } from '../town/visitors';
import { tickBoats } from '../vehicles/boats';
import { tickMachines } from '../vehicles/machines';
import { tickRides } from '../vehicles/rides';
import { tickBears } from '../wild/bears';
import { tickCrows } from '../wild/crows';
import { tickInsects } from '../wild/insects';
import { tickNightCreatures } from '../wild/nightCreatures';
import { tickPets } from '../wild/pets';
import { tickPond } from '../wild/pond';
import { tickRaiders } from '../wild/raiders';
import { tickFish } from '../wild/riverFish';
import { tickSeaLife } from '../wild/seaLife';
import { tickWildlife } from '../wild/wildlife';
import { tickObstacleWork } from '../world/gathering/obstacleWork';
import { spawnRock } from '../world/gathering/placing';
import { tickTrees } from '../world/gathering/trees';
import { tickLegs } from '../world/life/animals';
import { tickCharacter } from '../world/life/characters';
import { tickPenCows } from '../world/life/livestock';
import { tickStrays } from '../world/life/strays';
import { tickPenAnimals } from '../world/life/yardAnimals';
import { tickMixers } from '../world/models/runningProps';
import { tickChimneySmoke } from '../world/sky/chimneySmoke';
import { startDay, tickDayClock } from '../world/sky/day';
import { tickFigureShade } from '../world/sky/figureShade';
import { tickGroundShade } from '../world/sky/groundShade';
import { tickNightLights } from '../world/sky/lanterns';
import { tickMailbox } from '../world/sky/mailbox';
import { tickRain } from '../world/sky/rain';
import { tickSkyBlend } from '../world/sky/skyBlend';
import { tickSnow } from '../world/sky/snow';
import { tickWilderness } from '../world/terrain/wilderness';
import { standOnGround, worldTick } from '../world/terrain/worldTick';
import { pausedForAd } from './ads';
import { tickMergeOffers } from './building/mergeOffers';
import { tickMinis } from './building/minis';
import { tickMove } from './building/moving';
import { updatePads } from './building/payPads';
import { tickPushHops } from './building/pushOut';
import { tickRouteHints } from './building/routeHints';
import { tickBuildSites } from './building/sites';
import { assignSiteWorkers } from './building/siteWorkers';
import { tickYardBuilders } from './building/yardBuilders';
import { followPlayer, openView, placeCamera } from './camera';
import { frameClock, playing } from './clock';
import { updateCrewTags } from './crew/crewTags';
import { helpers } from './crew/helpers';
import { arriveHiredHelpers } from './crew/hiring';
import { tickHelper } from './crew/moods';
import { storeInPantry } from './crew/pantry';
import { tickCulling } from './culling';
import { tickEffects } from './effects';
import { farmHooks } from './farmHooks';
import { tickFeetRings } from './feetRings';
import { startPen } from './ground/places';
import { pollRebind } from './inputEvents';
import { movePlayer, readSteering, watchPosition } from './movement';
import { creditSleep, showWelcomeBack } from './offline';
import { farmPlayer } from './player';
import { rebuildDirtyBeds } from './production/beds';
import { tickBeltItems } from './production/belts';
import { tickBuildingAnimations } from './production/buildingAnimations';
import { touchProducers } from './production/harvest';
import { tickPoweredBuildings } from './production/power';
import { tickProducers } from './production/productionStep';
import { tickResources } from './production/resourceStep';
import { sellBag, updateMarketLabel } from './production/selling';
import { rehearse } from './rehearsal';
import { saveFarm } from './save/saveFarm';
import { session } from './save/session';
import { farmState } from './save/state';
import { tickSeenThrough } from './seenThrough';
import { renderFarm } from './stage';
import { waits } from './waits';

/** A slow device sees a slower world, never one that skips. */
const longestStep = 0.05;
const autosavePauseMs = 3000;

let gameplayReported = false;
let lastAutosave = 0;

export function startFrames(): void {
  openView(innerWidth, innerHeight);
  placeCamera();
  // What is rehearsed depends on the hour.
  startDay();
  startFrameLoop(runFrame);
}

function runFrame(seconds: number): void {
  // The time of an ad never passed for the farm.
  if (pausedForAd) return;
  const dt = Math.min(longestStep, seconds);
  if (!playing) {
    rehearse();
    return;
  }
  reportGameplay();
  updateFarm(dt);
  if (inHouse) {
    updateHome(dt);
    renderHouse();
  } else renderFarm();
}

function reportGameplay(): void {
  if (gameplayReported || session.visitId) return;
  gameplayReported = true;
  farmHooks.gameplay(true);
}

/** One step of the whole farm, in seconds. What a step finds is what the steps above it have left. */
export function updateFarm(dt: number): void {
  frameClock.time += dt;
  // Before anything saves: from then on the farm counts as awake.
  creditSleep();

  // The farmer
  pollRebind(dt);
  readSteering();
  watchPosition(dt);
  movePlayer(dt);
  touchFarm(dt);
  updatePads(dt);
  tickRides(dt);
  updateMarketLabel();
  pinPenTag();

  // Goods
  tickProducers(dt);
  tickBuildingAnimations(dt);
  tickPenCows(dt);

  // Everybody else, and the land
  for (const helper of helpers) tickHelper(helper, dt);
  tickBuildSites();
  tickStrays(dt);
  tickSkyBlend(dt);
  tickDefence(dt);
  tickTrees(dt);
  tickPenAnimals(dt);
  tickDayClock();
  tickWild(dt);
  tickTown(dt);
  standOnGround();
  tickPoweredBuildings(dt);
  tickBeltItems(dt);
  tickPushHops(dt);
  tickMixers(dt);
  tickMove(dt);
  tickMinis(dt);
  tickFinds(dt);
  worldTick();
  tickMap();
  tickYardBuilders(dt);
  tickSnow();
  tickRain(dt);
  tickBoats(dt);
  tickMachines(dt);
  rebuildDirtyBeds();
  assignSiteWorkers(dt);
  showWelcomeBack();
  tickRouteHints(dt);
  tickNightLights(dt);
  tickChimneySmoke(dt);
  arriveHiredHelpers();
  tickGoHome();
  pollGifts(dt);
  tickMailbox(dt);
  tickVisit(dt);
  tickLegs(dt);

  // Work and materials
  tickFeetRings();
  tickSeenThrough(dt);
  tickResources(dt);
  respawnRock();
  updateCrewTags();
  tickObstacleWork(dt);
  tickMergeOffers(dt);

  // What is seen of it
  tickCulling(dt);
  tickWilderness();
  tickGroundShade(dt);
  tickCharacters(dt);
  tickFigureShade();
  updateTask();
  tickEffects(dt);
  followPlayer(dt);
  updateHud(dt);
  autosave();
}

function tickDefence(dt: number): void {
  tickHorde(dt);
  tickWalls(dt);
}

/** Animals that nobody keeps, and those that keep the farmer company. */
function tickWild(dt: number): void {
  tickPets(dt);
  tickFish(dt);
  tickInsects(dt);
  tickRaiders(dt);
  tickBears(dt);
  tickSeaLife(dt);
  tickCrows(dt);
  tickWildlife(dt);
  tickNightCreatures(dt);
  tickPond(dt);
}

function tickTown(dt: number): void {
  tickVisitors(dt);
  tickLitter(dt);
  tickTips(dt);
  tickOrders(dt);
}

function tickFinds(dt: number): void {
  tickChests(dt);
  tickIsles(dt);
  tickHaunts(dt);
  tickClearJobs(dt);
}

/** The farmer works and trades with whatever is in reach. */
function touchFarm(dt: number): void {
  if (session.visitId || inHouse) return;
  touchProducers();
  storeInPantry(farmPlayer);
  sellBag(farmPlayer, dt);
}

function pinPenTag(): void {
  pinLabel(startPen.x0 + startPen.w / 2, 1.9, startPen.z0, element('penTag'));
}

/** Stone comes back by the clock on the wall, also while nobody plays. */
function respawnRock(): void {
  const now = Date.now();
  if (now <= farmState.nextRock) return;
  farmState.nextRock = now + waits.rock;
  spawnRock();
}

function tickCharacters(dt: number): void {
  tickCharacter(farmPlayer, dt);
  for (const helper of helpers) tickCharacter(helper, dt);
}

/** By the clock, not by the steps: a slow device would save too seldom. */
function autosave(): void {
  const now = performance.now();
  if (now - lastAutosave <= autosavePauseMs) return;
  lastAutosave = now;
  saveFarm();
}
