// The farmhouse from the inside: going in and out, and the steps of its frame. The farm goes on meanwhile.
import { farmhousePos, houseFront } from '../core/ground/places';
import { input, setWalkTarget } from '../core/input';
import { isNear } from '../core/math';
import { drawPixelated } from '../core/pixelPass';
import { farmPlayer } from '../core/player';
import { saveFarm } from '../core/save/saveFarm';
import { session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { visitedName } from '../core/save/visitedFarm';
import { farmGraphicsModes, farmRenderer, graphicsPref, renderFarm } from '../core/stage';
import { closePanels, element } from '../front/hud';
import { showToast } from '../front/messages';
import { closeSheets } from '../front/sheets';
import { getReadyToGive } from '../neighbours/gifts';
import { sendFurnitureGift } from '../neighbours/giving';
import { teleportPlayer } from '../vehicles/teleport';
import { refreshPrices, renderHomeCatalog } from './catalog';
import { shadeFloor } from './floorMarks';
import type { FurnitureTab } from './furniture';
import { hand } from './hand';
import { leaveHistoryEntry, onStepBack, pushHistoryEntry } from './historyEntry';
import { addFurnitureObject, homeItems, tickPopping } from './homeItems';
import { callHousehold, sendHouseholdOff, tickHousehold } from './household';
import { inHouse, setInHouse } from './inside';
import { lightLamps } from './lamps';
import { takePictures } from './pictures';
import { cancelInHand, dropPlacing, furnitureAction, hints, pickFurniture, showHint } from './placing';
import { buildInterior, castShadows, houseCamera, houseScene, lightRoom } from './room';
import { aimHouseCamera, measureFreeView } from './view';

const doorReach = 1.3;
const front = houseFront(farmhousePos);
/** Where he stands when he comes out, and where he is for the farm meanwhile. */
const beforeTheDoor = { x: front.x + 1, z: front.z + 0.6 };

/** Sent home by a tap on the farmhouse. */
let goingHome = false;
let isBuilt = false;
let farmPixelRatio = 1;

export function enterHouse(): void {
  if (inHouse) return;
  goingHome = false;
  closePanels();
  closeSheets();
  letGoOfControls();
  // What was told on the farm doesn't hang before the furniture.
  for (const line of element('toast').children) line.classList.add('outside');
  buildOnce();
  teleportPlayer(beforeTheDoor);
  setInHouse(true);
  const { classList } = element('farm-root');
  classList.add('inhome');
  if (session.visitId) {
    classList.add('homeview');
    const host = visitedName();
    element('homeT').textContent = `🏠 ${host}`;
    showToast(`🏠 Esta é a casa de ${host}`);
  }
  dropPlacing();
  hand.selectedItem = null;
  callHousehold();
  shadeFloor(homeItems);
  renderHomeCatalog();
  showHint(hints.pick);
  measureFreeView();
  drawSharply();
  pushHistoryEntry();
}

export function leaveHouse(): void {
  if (!inHouse) return;
  dropPlacing();
  hand.selectedItem = null;
  setInHouse(false);
  element('farm-root').classList.remove('inhome', 'homeview');
  sendHouseholdOff();
  teleportPlayer(beforeTheDoor);
  farmRenderer.setPixelRatio(farmPixelRatio);
  renderFarm();
  saveFarm();
  leaveHistoryEntry();
}

/** One room costs so little that it may be drawn finer than the farm. The picture that this empties is drawn at once. */
function drawSharply(): void {
  farmPixelRatio = farmRenderer.getPixelRatio();
  const fine = farmGraphicsModes.alta?.pixelRatio() ?? 1;
  if (graphicsPref.mode === 'media') farmRenderer.setPixelRatio(fine);
  castShadows(farmRenderer.shadowMap.enabled);
  updateHome(0);
  drawRoom();
}

/** Escape first calls off what is in the hand. */
export function stepOutOfHouse(): void {
  if (!cancelInHand()) leaveHouse();
}

function buildOnce(): void {
  if (isBuilt) return;
  isBuilt = true;
  buildInterior();
  for (const item of farmState.home?.items ?? []) addFurnitureObject(item);
  onStepBack(leaveHouse);
  addEventListener('resize', () => {
    if (inHouse) measureFreeView();
  });
}

/** What was held when he went in doesn't move him when he comes out. */
function letGoOfControls(): void {
  input.keysDown.clear();
  input.activePointers.clear();
  input.dragState = null;
  element('joy').style.display = 'none';
}

/** Walks to the farmhouse and in. */
export function goHome(runs = false): void {
  goingHome = true;
  setWalkTarget(front, runs);
  showToast('🏠 Indo para casa…');
}

export function tickGoHome(): void {
  if (!goingHome || inHouse) return;
  if (isNear(front, farmPlayer.o.position, doorReach)) enterHouse();
  // Who is sent elsewhere on the way, or can't get there, doesn't go in when he comes by some day.
  else if (input.walkTarget?.x !== front.x || input.walkTarget.z !== front.z) goingHome = false;
}

export function updateHome(dt: number): void {
  aimHouseCamera();
  lightRoom();
  lightLamps();
  tickPopping(dt);
  tickHousehold(dt);
  refreshPrices();
}

export function renderHouse(): void {
  takePictures();
  drawRoom();
}

function drawRoom(): void {
  if (graphicsPref.mode === 'pixel') drawPixelated(farmRenderer, houseScene, houseCamera);
  else farmRenderer.render(houseScene, houseCamera);
}

/** A tab, or a card of the catalog; a card whose piece is in the hand puts it back. */
export function onCatalogClick(button: HTMLElement): void {
  const { tab, gf, hg, f, ready } = button.dataset;
  if (tab) {
    hand.homeTab = tab as FurnitureTab | 'gift';
    renderHomeCatalog();
  } else if (gf) sendFurnitureGift(gf);
  else if (ready !== undefined) getReadyToGive();
  else if (button.classList.contains('on')) cancelInHand();
  else if (hg) {
    const gift = farmState.homeGifts?.[Number(hg)];
    if (gift) pickFurniture(gift.n, null, Number(hg));
  } else if (f) pickFurniture(f);
}

export function onFurnitureClick({ dataset }: HTMLElement): void {
  furnitureAction(dataset.a);
}
