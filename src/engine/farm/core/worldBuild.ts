// Builds the farm's world from its save: once, before anybody plays.
import { Group } from 'three';
import { spawnSoldiers } from '../defence/soldiers';
import { renderEggButton } from '../front/egg';
import { showTask } from '../front/tutorial';
import { spawnResidents } from '../town/residents';
import { buildVehicles } from '../vehicles/rides';
import { spawnPets } from '../wild/pets';
import { placeObstacles, restoreExtraRocks } from '../world/gathering/placing';
import { buildStartPen, refreshCows } from '../world/life/livestock';
import { bakeStatic } from '../world/models/baking';
import { addBox } from '../world/models/boxes';
import { emojiSign } from '../world/models/signs';
import { buildDecorations } from '../world/sky/decorations';
import { buildCoast } from '../world/terrain/buildCoast';
import { buildColdBand } from '../world/terrain/coldLand';
import { buildGround } from '../world/terrain/ground';
import { scatterGrass } from '../world/terrain/scenery';
import { unlockZone } from '../world/terrain/unlockZone';
import { refreshSceneryAround } from '../world/terrain/wilderness';
import { fixRows, ownedZones, zoneAt } from '../world/terrain/zones';
import { refreshBedJoins } from './building/bedJoins';
import { refreshPads } from './building/pads';
import { buildStartWell, placeBuilding } from './building/placeBuilding';
import { addBuildSite } from './building/sites';
import { addHelper } from './crew/helpers';
import { setUpDemo } from './demos';
import { checkLayout } from './ground/checkLayout';
import { addFootprint, markSpot } from './ground/footprints';
import { farmhousePos, hirePadPos, startBedsPos } from './ground/places';
import { buildStartRoads } from './ground/roads';
import { allSpots, buildSpots } from './ground/spots';
import { creditAway } from './offline';
import { buildInPieces } from './pauses';
import { placePlayer } from './playerStart';
import { addBedGroup, rebuildDirtyBeds, updateCropLook } from './production/beds';
import type { Bed } from './production/producers';
import { buildMarket } from './production/selling';
import { resumeWork } from './production/underway';
import { farmState } from './save/state';
import { farmScene } from './stage';

/** The order matters: each step finds what the steps before it have put on the ground. */
export function buildWorld(): Promise<void> {
  // Five of the steps are plain functions; buildBuildings is a generator that gives control back
  // after each building it places.
  return buildInPieces([buildStart, buildLand, buildBuildings, fillStartZone, addPeople, resumePlay]);
}

/** What every farm begins with. */
function buildStart(): void {
  buildGround();
  buildStartRoads();
  // The tap handling looks for this same id, 'casa0', to let the farmer go into the house, so the
  // two must stay alike.
  placeBuilding('casa0', farmhousePos.x, farmhousePos.z, 'casa', false);
  buildStartWell();
  buildDecorations();
  buildStartPen();
  ripenBesideHouse(addBedGroup(startBedsPos.x, startBedsPos.z, 4, 2, 1.5, 'canteiros iniciais', 'milho'));
  buildAgencySign();
  buildMarket();
}

/** The beds nearest to the house are the oldest, and the last two ripe: newcomers see them first. */
function ripenBesideHouse(beds: readonly Bed[]): void {
  // The ages are copied out before the loop overwrites them, and sorting the copy leaves the beds
  // in their own order. Four beds aged 5, 9, 2 and 7 would end as 2, 5 and two with t equal to
  // their cycle: the two greatest ages are dropped.
  const ages = beds.map(({ t }) => t).sort((a, b) => a - b);
  beds.forEach((bed, n) => {
    bed.t = n < beds.length - 2 ? (ages[n] ?? bed.t) : bed.cycle;
    // The age was written straight into the bed, so its look has to be brought up to date by hand.
    updateCropLook(bed);
  });
}

/** Where helpers are hired. */
function buildAgencySign(): void {
  const sign = new Group();
  sign.position.set(hirePadPos.x - 1.5, 0, hirePadPos.z + 1);
  addBox(0.12, 1.6, 0.12, '#8a5a38', 0, 0.8, -0.08, sign);
  addBox(1.1, 0.7, 0.08, '#b98a5a', 0, 1.55, 0, sign);
  // Only the boxes are in the group when it is baked; the emoji joins it afterwards.
  bakeStatic(sign);
  emojiSign('👷', sign, 1.55, 0.05, 0.6);
  farmScene.add(sign);
  // The group hangs directly in the scene, so its own position is also its place in the world. The
  // 1.1 is the width of the board.
  addFootprint(sign.position.x, sign.position.z, 1.1, 0.2, 'placa agência');
}

/**
 * The rows are put right before the owned zones are read, and the scenery is refreshed only when
 * every owned zone has been unlocked.
 */
function buildLand(): void {
  fixRows();
  buildCoast();
  buildColdBand();
  for (const zone of ownedZones()) {
    // The start zone is left out here, because fillStartZone gives it its obstacles later, once
    // the buildings stand and the spots are marked.
    if (zone.key !== '0,0') unlockZone(zone, false);
  }
  refreshSceneryAround();
}

/**
 * It walks through the known spots and not through the save, so a saved building whose id belongs
 * to no spot is not placed. Empty spots are passed over without a pause.
 */
function* buildBuildings(): Generator<void> {
  for (const { id, x, z } of allSpots()) {
    const key = farmState.built[id];
    if (!key) continue;
    placeBuilding(id, x, z, key, false);
    yield;
  }
  for (const id of Object.keys(farmState.building)) addBuildSite(id);
  // Nothing grows on the start zone's spots.
  for (const spot of buildSpots) markSpot(spot);
}

/**
 * This must come after buildBuildings: the spots it marks have to be known before obstacles are
 * placed among them.
 */
function fillStartZone(): void {
  placeObstacles(zoneAt(0, 0));
  scatterGrass();
  refreshCows();
}

function addPeople(): void {
  placePlayer();
  // The save holds only how many helpers there are, so each is made anew.
  for (let i = 0; i < farmState.helpers; i++) addHelper();
  spawnSoldiers();
  spawnPets();
  // Who has yet to meet them does so in play.
  if (farmState.orders) spawnResidents();
  buildVehicles();
  refreshPads();
  showTask();
  renderEggButton();
  checkLayout();
}

/** All that stands goes on where it stopped. */
function resumePlay(): void {
  // All of this works on what the earlier steps have set up. The joins between beds and the beds
  // that need rebuilding come last, after the time away has been credited.
  setUpDemo();
  restoreExtraRocks();
  resumeWork();
  creditAway();
  refreshBedJoins();
  rebuildDirtyBeds(Number.POSITIVE_INFINITY);
}
