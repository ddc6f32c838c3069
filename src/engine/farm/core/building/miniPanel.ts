// What a tap on a small machine or on a free gap does, and their panel: what can stand there, and what it needs.
import './minis.css';
import { formatNumber } from '../../front/format';
import { agree } from '../../front/grammar';
import { showHowTo } from '../../front/howTo';
import { element, togglePanel } from '../../front/hud';
import { showToast } from '../../front/messages';
import type { Zone } from '../../world/terrain/zone';
import { zoneUnder } from '../../world/terrain/zones';
import type { BuildingEntry } from '../catalog/buildingEntry';
import { buildingCatalog } from '../catalog/buildings';
import { hasMaterials, materialsLabel, takeMaterials } from '../catalog/prices';
import { particleBurst } from '../effects';
import { round } from '../math';
import { saveFarm } from '../save/saveFarm';
import { session } from '../save/session';
import { farmState } from '../save/state';
import { playSound } from '../sound';
import { miniSpotById } from './miniSpots';
import { miniDiagnosis, miniStatus } from './miniStatus';
import { addMini, cancelMiniMove, miniMoving, refreshMarks, removeMini, startMiniMove } from './minis';
import { showRouteHints } from './routeHints';

const miniLand = ['aspersor', 'esteira', 'espantalho', 'armadilha', 'barometro'];
const miniBeach = ['barometro', 'espreguicadeira', 'fogueirap'];
const miniSea = ['boia', 'gaiola', 'lanterna'];

/** What a description begins with that is also read elsewhere: who chooses here has found the place. */
const whereItGoes = /^pequen[ao]: vai no \+ [^·]*· /;

/** By then the machine has its energy, and has looked around. */
const firstLookMs = 2800;

/** The gap whose shop or panel is open. */
let miniSpot: string | null = null;

/** Tapped: a machine. Opens its panel; false while one is being moved. */
export function tapMini(spot: string): boolean {
  if (miniMoving) return false;
  openMiniPanel(spot);
  return true;
}

/** Tapped: a free gap. Opens its shop, or takes the machine that is being moved. */
export function tapMiniMark(spot: string): void {
  if (!miniMoving) {
    openMiniShop(spot);
    return;
  }
  const kind = farmState.mini?.[miniMoving];
  if (kind && !farmState.mini?.[spot]) {
    removeMini(miniMoving);
    addMini(spot, kind);
  }
  cancelMiniMove();
  saveFarm();
  playSound('done');
}

function openMiniShop(id: string): void {
  if (session.visitId) return;
  const { x, z } = miniSpotById(id);
  element('miniT').textContent = '➕ Coisa pequena aqui';
  element('miniB').innerHTML = kindsFor(zoneUnder(x, z)).map(offer).join('');
  openPanel(id);
}

/** What suits the ground. */
export function kindsFor(zone: Zone | undefined): readonly string[] {
  if (zone?.shoal && !zone.island) return miniSea;
  return zone?.beach || zone?.farBeach || (zone?.island && !zone.landExt) ? miniBeach : miniLand;
}

function offer(kind: string): string {
  const entry = buildingCatalog[kind];
  if (!entry) return '';
  const { icon, name, price, cost, desc } = entry;
  const affordable = farmState.coins >= price && hasMaterials(cost);
  return (
    `<button class="wbtn mini${affordable ? ' green' : ''}" data-mt="${kind}">` +
    `${icon} ${name} · 🪙${formatNumber(price)} ${materialsLabel(cost)}<small class="mdesc">${desc.replace(whereItGoes, '')}</small></button>`
  );
}

function openPanel(id: string): void {
  miniSpot = id;
  togglePanel('minip', true);
}

function openMiniPanel(id: string): void {
  const kind = farmState.mini?.[id] ?? '';
  const entry = buildingCatalog[kind];
  if (!entry) return;
  element('miniT').textContent = `${entry.icon} ${entry.name}`;
  element('miniB').innerHTML =
    `${miniDiagnosis(id)}<button class="wbtn mini green" data-mm="move">🔀 Mudar de lugar (grátis)</button>` +
    `<button class="wbtn mini danger" data-mm="sell">🗑 Tirar (devolve 🪙${formatNumber(refund(entry))})</button>`;
  openPanel(id);
  if (kind === 'esteira') showRouteHints(id);
}

function refund({ price }: BuildingEntry): number {
  return round(price / 2);
}

/** A press on a button in the panel. */
export function onMiniPanelClick({ dataset }: HTMLElement): void {
  if (dataset.mt) {
    buyMini(dataset.mt);
    return;
  }
  const id = miniSpot;
  const entry = id === null ? undefined : buildingCatalog[farmState.mini?.[id] ?? ''];
  if (!id || !entry) return;
  closePanel();
  if (dataset.mm === 'move') startMiniMove(id);
  if (dataset.mm !== 'sell') return;
  farmState.coins += refund(entry);
  removeMini(id);
  showToast(`🗑 ${agree('Tirado', entry.name)}`);
  saveFarm();
  refreshMarks();
}

function closePanel(): void {
  miniSpot = null;
  togglePanel('minip', false);
}

function buyMini(kind: string): void {
  const id = miniSpot;
  const entry = buildingCatalog[kind];
  if (session.visitId || !id || !entry || farmState.mini?.[id]) return;
  if (farmState.coins < entry.price) {
    showToast(`🪙 Precisa de ${formatNumber(entry.price)}`);
    return;
  }
  if (!hasMaterials(entry.cost)) {
    showToast('Faltam materiais');
    return;
  }
  farmState.coins -= entry.price;
  takeMaterials(entry.cost);
  addMini(id, kind);
  const { x, z } = miniSpotById(id);
  particleBurst(x, z, '#ffe680', 14);
  playSound('done');
  closePanel();
  showHowTo(kind);
  if (entry.use) setTimeout(() => tellWhatIsMissing(id, kind), firstLookMs);
  refreshMarks();
  saveFarm();
}

/** A machine that can't work where it was put says so by itself. */
function tellWhatIsMissing(id: string, kind: string): void {
  if (farmState.mini?.[id] !== kind) return;
  if (kind === 'esteira') showRouteHints(id);
  if (isOpen('howp')) {
    element('howB').insertAdjacentHTML('beforeend', `<h4>Agora, aqui:</h4>${miniDiagnosis(id)}`);
  } else if (!isOpen('minip') && !miniStatus(id).lines.every(line => line.startsWith('✅'))) {
    openMiniPanel(id);
  }
}

function isOpen(panel: string): boolean {
  return element(panel).classList.contains('on');
}
