// The sheet that asks what to build on a free spot.

import { formatNumber, formatSecs, keepWhole } from '../../front/format';
import { forCount } from '../../front/grammar';
import { goOnFromHowTo, showHowTo } from '../../front/howTo';
import { askConfirm, element, setHtmlIfChanged } from '../../front/hud';
import { showToast } from '../../front/messages';
import { goalToBuild } from '../../front/nextGoal';
import { anySheetOpen, closePicker, openSheet, pickSpot, setPickSpot } from '../../front/sheets';
import { asksForMerge } from '../../front/tutorial';
import { habitatHint, habitatOk } from '../../world/looks/habitats';
import { ownsBeach, zoneOfSpot } from '../../world/terrain/zones';
import type { BuildingEntry, CategoryId } from '../catalog/buildingEntry';
import { buildingCatalog, miniKinds, shopCategories } from '../catalog/buildings';
import { goodIcon, goodValue } from '../catalog/goods';
import { buildPrice, countBuiltOrBuilding, hasMaterials, materialsLabel } from '../catalog/prices';
import { houseCapacity, teamSize } from '../ground/houses';
import { isTabOpen } from '../openings';
import { saveFarm } from '../save/saveFarm';
import { session } from '../save/session';
import { farmState, type ResourceKey } from '../save/state';
import { playSound } from '../sound';
import { categoriesOn, categoryOn, isOffered, landOf } from './menuRules';
import { typeToMerge } from './mergeGuide';
import { restToPay } from './padList';
import { pads, refreshPads } from './pads';
import { ruins } from './ruins';
import { missingMaterials } from './supplies';

/** How to pay; who has built a few things knows. */
export const payHint = 'Fique parado em cima para pagar aos poucos · ou toque 2x na marcação para pagar tudo';
const thingsUntilKnown = 3;
/** Pixels of the cards above the marked one, to tell that there are some. */
const rowAbove = 44;

/** Who chooses such a thing by mistake misses the coins for long. */
const dearPrice = 3000;

/** The spot on which the menu has opened: it does so by itself once, until the player has left the spot. */
let offeredSpot: string | undefined;
/** A tap has called the menu that opens next. */
let isCalled = false;
let pickCat: CategoryId = 'plant';
/** What the task asks for on the spot of the open menu. */
let wantedType: string | undefined;

/** Every frame: the spot of the pad that the player is on, and whether he waits there for the menu. Other sheets stay open. */
export function offerPicker(spotId: string | undefined, waits: boolean): void {
  if (!spotId || !waits) {
    if (pickSpot) closePicker();
  } else if (spotId !== pickSpot && spotId !== offeredSpot && (pickSpot || !anySheetOpen())) {
    openPicker(spotId);
  }
  if (pickSpot) offeredSpot = pickSpot;
  else if (spotId !== offeredSpot) offeredSpot = undefined;
  isCalled = false;
}

/** The player has tapped on a spot: its menu may open, even if he has closed it there before. */
export function recallPicker(): void {
  offeredSpot = undefined;
  isCalled = true;
}

function openPicker(spotId: string): void {
  if (session.visitId) return;
  element('pick').classList.toggle('uncalled', !isCalled);
  const zone = zoneOfSpot(spotId);
  if (zone?.beach || zone?.island) pickCat = 'praia';
  const wanted = typeWanted(spotId);
  wantedType = wanted?.fits ? wanted.type : undefined;
  const { icon = '', name = '' } = buildingCatalog[wanted?.type ?? ''] ?? {};
  element('pickHow').textContent =
    wanted && !wanted.fits ? `📋 ${icon} ${name}: noutra marcação` : 'escolha e fique em cima para pagar';
  pickCat = buildingCatalog[wantedType ?? '']?.cat ?? pickCat;
  setPickSpot(spotId);
  playSound('click');
  openSheet('pick');
  renderBuildMenu();
}

/** What the task or the goal is to build, and whether it can be on this spot. */
function typeWanted(spotId: string): { type: string; fits: boolean } | undefined {
  if (asksForMerge()) return typeToMerge(spotId);
  // The first thing that a newcomer is asked to build.
  return countBuiltOrBuilding('galinheiro') === 0 ? { type: 'galinheiro', fits: true } : goalToBuild(spotId);
}

/** Connects the sheet's buttons; once, when the page stands. */
export function wireBuildMenu(): void {
  element('pickX').addEventListener('click', closePicker);
  element('howYes').addEventListener('click', goOnFromHowTo);
  element('cats').addEventListener('click', event => {
    const category = buttonOf(event)?.dataset.c;
    if (!category) return;
    pickCat = category as CategoryId;
    renderBuildMenu();
  });
  element('opts').addEventListener('click', event => {
    const { k: key, lock } = buttonOf(event)?.dataset ?? {};
    if (key) pick(key, lock === '1');
  });
}

function buttonOf({ target }: Event): HTMLElement | null {
  return target instanceof Element ? target.closest('button') : null;
}

function renderBuildMenu(): void {
  if (!pickSpot) return;
  const land = landOf(zoneOfSpot(pickSpot));
  pickCat = categoryOn(land, pickCat);
  // On the sand and in the sea there are few anyway.
  const offered = categoriesOn(land, shopCategories).filter(
    ([id]) => land !== 'open' || id === pickCat || isTabOpen(id),
  );
  setHtmlIfChanged(
    element('cats'),
    offered
      .map(([id, label]) => `<button data-c="${id}"${id === pickCat ? ' class="on"' : ''}>${label}</button>`)
      .join(''),
  );
  const tip =
    pickCat === 'praia' && !ownsBeach()
      ? '<p class="tip">🏖️ Compre um terreno de praia (ao sul, onde o mapa encontra o mar) para abrir tudo aqui.</p>'
      : '';
  const cards = Object.entries(buildingCatalog)
    .filter(([key, entry]) => entry.cat === pickCat && !miniKinds.has(key) && isOffered(key, entry, land))
    .map(([key, entry]) => card(key, entry, pickSpot ?? ''));
  setHtmlIfChanged(element('opts'), tip + cards.join(''));
  renderPrices();
  showWhatCounts();
}

/** The farm goes on to earn while the menu is open. The cards stay, or a press on one would be lost. */
export function renderPrices(): void {
  if (!pickSpot) return;
  for (const button of element('opts').querySelectorAll('button')) {
    const key = button.dataset.k ?? '';
    const entry = buildingCatalog[key];
    const tag = button.querySelector(':scope > span');
    if (!entry || !tag) continue;
    const price = buildPrice(key);
    button.classList.toggle('poor', price > farmState.coins || !hasMaterials(entry.cost) || isLocked(entry));
    setHtmlIfChanged(tag, priceTag(price) + materialsOf(entry));
  }
}

/** The list from its top, or as far down as the marked card, and the open tab: on a phone there are more than fit side by side. */
function showWhatCounts(): void {
  const tabs = element('cats');
  const tab = tabs.querySelector<HTMLElement>('.on');
  if (tab) tabs.scrollLeft = tab.offsetLeft - tabs.offsetLeft - (tabs.clientWidth - tab.offsetWidth) / 2;
  const cards = element('opts');
  const wanted = cards.querySelector<HTMLElement>('.wanted');
  const top = wanted ? wanted.offsetTop - cards.offsetTop : 0;
  const isInSight = top + (wanted?.offsetHeight ?? 0) <= cards.clientHeight;
  cards.scrollTop = isInSight ? 0 : top - rowAbove;
}

function card(key: string, entry: BuildingEntry, spotId: string): string {
  const notes = notesOn(entry, spotId).map(note => `${note}<br>`);
  const good = entry.recipe?.out ?? entry.crop ?? entry.good;
  const value = good ? ` · ${goodIcon(good)} vale ${goodValue(good)}` : '';
  const isWanted = key === wantedType;
  return (
    `<button class="op${isWanted ? ' wanted' : ''}" data-k="${key}"${isLocked(entry) ? ' data-lock="1"' : ''}>` +
    `<i>${entry.icon}</i><b>${entry.name}${isWanted ? ' <mark>📋 tarefa</mark>' : ''}</b>` +
    `<small>${notes.join('')}${keepWhole(entry.desc)}<br>🔨 ${formatSecs(entry.time)}${value}</small><span></span></button>`
  );
}

/** What a card says that it costs, and how much of it the farm still lacks. */
export function priceTag(price: number): string {
  const missing = price - farmState.coins;
  const coins = `${formatNumber(price)} 🪙`;
  if (missing <= 0) return `<em>${coins}</em>`;
  return `<em class="no">${coins}</em><u>${forCount(missing, 'falta', 'faltam')} ${formatNumber(missing)}</u>`;
}

/** What it is made of; what the farm has too little of stands out. */
function materialsOf({ cost }: BuildingEntry): string {
  const missing = new Set(missingMaterials(cost).map(([resource]) => resource));
  const parts = (Object.keys(cost) as ResourceKey[]).map(resource => {
    const text = materialsLabel({ [resource]: cost[resource] });
    return missing.has(resource) ? `<u>${text}</u>` : text && `<span>${text}</span>`;
  });
  const list = parts.filter(Boolean).join(' ');
  return list && `<em class="rc${missing.size > 0 ? ' no' : ''}">${list}</em>`;
}

function notesOn(entry: BuildingEntry, spotId: string): string[] {
  const notes: [applies: boolean, note: string][] = [
    [needsZone(entry), '🔒 libere 1 área nova'],
    [needsBeach(entry), '🔒 precisa de um terreno de praia'],
    [suffersOnSand(entry, spotId), '⚠️ na areia rende só a metade'],
    [!habitatOk(entry, spotId), `⚠️ aqui rende só a metade: ${habitatHint(entry)}`],
    [asksForMerge() && entry.crop !== undefined, '📋 plantações não se juntam'],
    // It comes back at a level that merges with none of the new ones.
    [hasRuin(entry) && !asksForMerge(), '🏚 na sua terra tem abandonado para restaurar: custa menos'],
    [!!entry.use, '⚡ precisa de energia: faça painéis solares'],
  ];
  return notes.filter(([applies]) => applies).map(([, note]) => note);
}

function hasRuin(entry: BuildingEntry): boolean {
  return [...ruins.values()].some(({ type }) => buildingCatalog[type] === entry);
}

function isLocked(entry: BuildingEntry): boolean {
  return needsZone(entry) || needsBeach(entry);
}

function needsZone({ garage }: BuildingEntry): boolean {
  return garage === true && farmState.zones.length === 0;
}

function needsBeach({ needBeach }: BuildingEntry): boolean {
  return needBeach === true && !ownsBeach();
}

/** Only the beaches of the near shore are poor soil. */
function suffersOnSand({ crop, beachCrop }: BuildingEntry, spotId: string): boolean {
  return crop !== undefined && !beachCrop && zoneOfSpot(spotId)?.beach === true;
}

function pick(key: string, locked: boolean): void {
  const spotId = pickSpot;
  const entry = buildingCatalog[key];
  if (!spotId || !entry) return;
  if (locked) {
    showToast(
      entry.needBeach ? '🔒 Precisa de um terreno de praia' : '🔒 A garagem libera depois de comprar a 1ª área nova',
    );
    return;
  }
  if (entry.cleaner && teamSize() >= houseCapacity()) {
    showToast('🏠 O funcionário da limpeza precisa de uma vaga em casa: construa ou junte casas');
    return;
  }
  askAll(warningsFor(key, entry, spotId), () => showHowTo(key, () => choose(key, spotId)));
}

function warningsFor(key: string, entry: BuildingEntry, spotId: string): string[] {
  const warnings: string[] = [];
  const price = buildPrice(key);
  if (key !== wantedType && price >= dearPrice && price > farmState.coins / 2 && price <= farmState.coins) {
    warnings.push(`🪙 ${entry.name} custa ${formatNumber(price)}, mais da metade das suas moedas. Construir?`);
  }
  if (suffersOnSand(entry, spotId)) {
    warnings.push(
      `⚠️ Areia não dá bons frutos para ${entry.name}: aqui a colheita vale só a metade. O melhor é plantar em terra. Plantar mesmo assim?`,
    );
  }
  if (!habitatOk(entry, spotId)) {
    warnings.push(
      `⚠️ ${entry.name} ${habitatHint(entry)}. Aqui os visitantes pagam só a metade. Construir mesmo assim?`,
    );
  }
  return warnings;
}

/** Asks one question after the other; any "no" ends it. */
function askAll([question, ...further]: readonly string[], onYes: () => void): void {
  if (question === undefined) onYes();
  else askConfirm(question, () => askAll(further, onYes));
}

function choose(key: string, spotId: string): void {
  // He may have walked on while he was asked.
  if (pickSpot !== spotId) return;
  farmState.choice[spotId] = key;
  refreshPads();
  closePicker();
  const pad = pads.get(spotId);
  // The price stood on the card.
  if (pad) pad.isMeant = true;
  if (pad && restToPay(pad.spec) <= farmState.coins && farmState.stats.builds < thingsUntilKnown) showToast(payHint);
  saveFarm();
}
