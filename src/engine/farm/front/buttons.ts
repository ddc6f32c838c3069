// What each button of the page does.
import { wireAccount } from '../account/accountBox';
import { wireBuildMenu } from '../core/building/buildMenu';
import { mergeFromPanel } from '../core/building/merging';
import { onMiniPanelClick } from '../core/building/miniPanel';
import { cancelMiniMove } from '../core/building/minis';
import { cancelMove, openMovePanel } from '../core/building/moving';
import { pads } from '../core/building/pads';
import { goToPad } from '../core/building/payPads';
import { glanceAt } from '../core/camera';
import { goodIcon } from '../core/catalog/goods';
import { onControlsClick, openControls } from '../core/controlsPanel';
import { renderTeam, toggleDayOff } from '../core/crew/crewPanel';
import { selectedHelper, selectHelper } from '../core/crew/helpers';
import { backToMiddle } from '../core/movement';
import { farmPlayer } from '../core/player';
import { session } from '../core/save/session';
import type { BagItem } from '../core/save/state';
import { cycleSound } from '../core/sound';
import { farmGraphicsModes, graphicsPref, setGraphicsMode } from '../core/stage';
import { openHordes, useHordeChip } from '../defence/invitations';
import { onWallClick } from '../defence/wallPanel';
import { clearHaunt } from '../finds/hauntPanel';
import { enterHouse, leaveHouse, onCatalogClick, onFurnitureClick, stepOutOfHouse } from '../house/house';
import { inHouse } from '../house/inside';
import { openMap, zoomMap } from '../map/mapPanel';
import { onGiftClick } from '../neighbours/giving';
import { onNeighbourClick } from '../neighbours/neighbourButtons';
import { openNeighbours } from '../neighbours/neighbours';
import { onWishClick } from '../neighbours/wishes';
import { onCityClick, openCity } from '../town/cityPanel';
import { buyFromGarage, closeGarage } from '../vehicles/garage';
import { leaveMachine } from '../vehicles/machineRide';
import { useRideButton } from '../vehicles/rides';
import { choosePet, renderAnimals } from '../world/life/animalsPanel';
import { renderCharacterChoice } from './characterPanel';
import { openEgg } from './egg';
import { answerConfirm, askConfirm, closePanels, element, togglePanel } from './hud';
import { showToast } from './messages';
import { foldButtons } from './openButtons';
import { anySheetOpen, closeSheets, openSheet } from './sheets';
import { wireSide } from './sidePanel';
import { returnToMenu } from './startScreen';
import { taskPlace } from './taskPlace';
import { taskArrow } from './tutorial';
import { hasToUnload, sendOn, takerOfBag, tellOfBarn } from './unloading';
import { buildVisitBar } from './visitBar';

/**
 * Each key is the id of an element that wireButtons looks up when the page stands, so a renamed id
 * has to change here and in the page together.
 */
const actions: Readonly<Record<string, () => void>> = {
  bTeam: openTeam,
  bZoo: openAnimals,
  penTag: usePenTag,
  ad: openEgg,
  bH: openHordes,
  zchip: useHordeChip,
  bHome: enterHouse,
  bGift: openNeighbours,
  bMap: openMap,
  bCity: openCity,
  // Passes the opposite of the present state, so that each press turns it over. The listener on
  // topr leaves bMore out, or one press would call foldButtons twice.
  bMore: () => foldButtons(!element('topr').classList.contains('unfolded')),
  bSave: () => askConfirm('Sair para a tela inicial? A fazenda fica salva.', returnToMenu),

  money: () => showToast('🪙 Moedas pagam tudo o que se constrói'),
  bag: tellBag,
  task: lookAtTask,
  // Three counters flip the same panel, so a press on a second one closes what the first has
  // opened.
  res: () => flipPanel('mats'),
  pWaterP: () => flipPanel('mats'),
  pPowP: () => flipPanel('mats'),

  bSet: () => flipPanel('setp'),
  sSetBtn: () => flipPanel('setp'),
  sFarmsBtn: () => flipPanel('sFarmsP'),
  bCtl: openControls,
  bChar: openCharacters,
  bStuck: rescue,
  jumpOut: rescue,
  bSnd: cycleSound,
  bGfx: cycleGraphics,

  mvBtn: openMovePanel,
  mvX: cancelAnyMove,
  orderX: () => selectHelper(null),

  // The factors are reciprocals with the product 1; a change to one needs the same change in the
  // other.
  mapIn: () => zoomMap(1.4),
  mapOut: () => zoomMap(1 / 1.4),
  hauntClear: clearHaunt,
  homeExit: leaveHouse,
  bDrive: useRideButton,
  autoExit: leaveMachine,
  vehX: closeGarage,

  teamX: closeSheets,
  zooX: closeSheets,
  askYes: () => answerConfirm(true),
  askNo: () => answerConfirm(false),
};

/** Buttons that a feature writes into its own list. */
const listActions: Readonly<Record<string, (button: HTMLElement) => void>> = {
  teamList: ({ dataset }) => toggleDayOff(Number(dataset.h)),
  // The list holds two kinds of button, told apart by their data: with data-i it chooses a pet,
  // without it data-m goes to the merge. Data attributes are strings, hence Number.
  zooList: ({ dataset: { i, m } }) => (i === undefined ? mergeFromPanel(Number(m)) : choosePet(Number(i))),
  sideB: ({ id }) => (id === 'sideH' ? openHordes() : openAnimals()),
  miniB: onMiniPanelClick,
  ctlB: onControlsClick,
  vopts: buyFromGarage,
  cityB: onCityClick,
  wallB: onWallClick,
  homeCat: onCatalogClick,
  homeSel: onFurnitureClick,
  giftList: onNeighbourClick,
  gsB: onGiftClick,
  wishBox: onWishClick,
};

/** It offers to merge three cows when it can, and else tells of the animals. */
function usePenTag(): void {
  // The first pad of kind 'merge' counts; without such a pad the tag opens the same sheet as bZoo.
  const merge = [...pads.values()].find(({ spec }) => spec.kind === 'merge');
  if (merge) goToPad(merge.spec);
  else openAnimals();
}

/** Connects all buttons; once, when the page stands. */
export function wireButtons(): void {
  // A second call would add a second listener to each element, since every arrow is a new
  // function, and a flipped panel would flip straight back.
  for (const [id, action] of Object.entries(actions)) {
    // The arrow keeps the click event from the action, which could otherwise take it for an
    // argument of its own.
    element(id).addEventListener('click', () => action());
  }
  for (const [id, action] of Object.entries(listActions)) {
    // The listener sits on the list and not on its buttons, so it still works after the content is
    // written anew. A tap may hit an icon inside a button, so closest climbs to the button; a tap
    // between buttons does nothing.
    element(id).addEventListener('click', ({ target }) => {
      const button = target instanceof Element && target.closest('button');
      if (button) action(button);
    });
  }
  // A click bubbles up to here after the button's own listener has run, so the action comes first
  // and the folding second.
  element('topr').addEventListener('click', ({ target }) => {
    const button = target instanceof Element ? target.closest('button') : null;
    button?.classList.remove('new');
    if (button && button.id !== 'bMore') foldButtons();
  });
  wireBuildMenu();
  wireAccount();
  wireSide();
  addEventListener('keydown', ({ code }) => {
    if (code === 'Escape') leave();
  });
  if (session.visitId) buildVisitBar();
}

/** A panel opens in place of whatever else is open. */
function flipPanel(id: string): void {
  // Has to be read before closePanels, which closes this panel too: read afterwards, it would say
  // "closed", and a second press could never shut the panel.
  const opens = !element(id).classList.contains('on');
  closePanels();
  togglePanel(id, opens);
}

function openTeam(): void {
  closePanels();
  renderTeam();
  openSheet('team');
}

function openAnimals(): void {
  closePanels();
  renderAnimals();
  openSheet('zoo');
}

/** Closes what is open, else ends what waits for a tap. */
function leave(): void {
  // One press of Escape ends one thing. The order matters: an open panel goes before the house,
  // and the house before a sheet, a chosen helper and a move.
  if (closePanels()) return;
  if (inHouse) stepOutOfHouse();
  else if (anySheetOpen()) closeSheets();
  else if (selectedHelper) selectHelper(null);
  else cancelAnyMove();
}

/** Shows where the arrow floats, or will float when the farm can pay for it. */
function lookAtTask(): void {
  const place = taskArrow.visible ? taskArrow.position : taskPlace;
  if (place) glanceAt(place);
}

function tellBag(): void {
  const { bag } = farmPlayer;
  if (bag.length > 0) {
    // What is kept for others is no use at the market.
    sendOn();
    // Looked up after sendOn, and only when something has to be unloaded; without a taker the
    // camera stays and the toast names the contents alone.
    const taker = hasToUnload() ? takerOfBag() : undefined;
    if (taker) glanceAt(taker.place);
    // A bag filled to its capacity also brings up the barn, as an empty one does below.
    if (bag.length >= farmPlayer.cap()) tellOfBarn();
    showToast(`🎒 ${contentsOf(bag)}${taker ? ` → ${taker.sign}` : ''}`);
    return;
  }
  tellOfBarn();
  showToast(`🎒 Cabem ${farmPlayer.cap()} coisas: venda na feira 🧺`);
}

/** Each good with its count, most first. */
function contentsOf(bag: readonly BagItem[]): string {
  // Bag items g = a, b, a give a 2 and b 1, so a comes first. Equal counts stay in the order in
  // which the goods first appear, since a Map keeps insertion order and the sort is stable.
  const counts = new Map<string, number>();
  for (const { g } of bag) counts.set(g, (counts.get(g) ?? 0) + 1);
  const most = [...counts].sort(([, a], [, b]) => b - a);
  return most.map(([good, count]) => `${goodIcon(good)}×${count}`).join(' ');
}

function openCharacters(): void {
  // The choice is drawn anew before its panel shows, so the tick and the locks fit the farm's
  // present state.
  togglePanel('setp', false);
  renderCharacterChoice();
  togglePanel('charP', true);
}

/** The way out for who is stuck, or has left the farm's land. */
function rescue(): void {
  // Serves both bStuck and jumpOut, so it closes the settings and hides jumpOut whichever of them
  // was pressed.
  backToMiddle();
  togglePanel('setp', false);
  element('jumpOut').style.display = 'none';
  showToast('🦘 De volta ao centro da fazenda');
}

function cancelAnyMove(): void {
  // The second cancel runs only if the first reports that it had nothing to end, so one press ends
  // one move at most.
  if (!cancelMiniMove()) cancelMove();
}

function cycleGraphics(): void {
  const modes = Object.keys(farmGraphicsModes);
  // After the last mode the remainder leads back to the first: with three modes, (2 + 1) % 3 = 0.
  // An unknown mode has index -1 and so also leads to the first.
  const next = modes[(modes.indexOf(graphicsPref.mode) + 1) % modes.length] ?? 'media';
  setGraphicsMode(next);
  // The select has to be set by hand to show the new mode; setting its value from code fires no
  // change event, so this does not set the mode again.
  (element('sGfx') as HTMLSelectElement).value = next;
  showToast(`🖼 Gráfico: ${farmGraphicsModes[next]?.label}`);
}
