// What happens when a pad is paid.

import { formatNumber, formatSecs } from '../../front/format';
import { agree } from '../../front/grammar';
import { showToast } from '../../front/messages';
import { popText } from '../../front/pops';
import { refreshCows } from '../../world/life/livestock';
import { buildBridge } from '../../world/terrain/seaBridges';
import { unlockZone } from '../../world/terrain/unlockZone';
import { buildingCatalog } from '../catalog/buildings';
import { takeMaterials } from '../catalog/prices';
import { dismiss } from '../dismiss';
import { particleBurst } from '../effects';
import { farmHooks } from '../farmHooks';
import { checkLayout } from '../ground/checkLayout';
import { houseCapacity, teamSize } from '../ground/houses';
import { penGate } from '../ground/places';
import { reportAchievement } from '../report';
import { saveFarm } from '../save/saveFarm';
import { farmState } from '../save/state';
import { playSound } from '../sound';
import { waits } from '../waits';
import { mergeCows } from './merging';
import { padPrice, paidOn } from './padList';
import { type PadSpec, sellsZone } from './padRules';
import { pads, refreshPads } from './pads';
import { placeBuilding } from './placeBuilding';
import { pushOutOfFootprints } from './pushOut';
import { ruins } from './ruins';
import { addBuildSite } from './sites';
import { forgetPayment, noteStart, returnCoins } from './takeBack';

/**
 * Picks the one pad shape with that kind, so each handler gets the fields of its own pad.
 */
type PadOf<Kind extends PadSpec['kind']> = Extract<PadSpec, { kind: Kind }>;

/**
 * Settles a paid pad in a fixed order: excess back, handover, payment forgotten, pads refreshed,
 * farm saved.
 */
export function completePad(spec: PadSpec): void {
  // Reckoned before the handover changes the farm. With 120 paid on a price of 100, 20 coins go
  // back.
  const tooMuch = paidOn(spec.id) - padPrice(spec);
  if (tooMuch > 0) {
    farmState.coins += tooMuch;
    popText(spec.x, 2.6, spec.z, `+${formatNumber(tooMuch)} de volta`, '#ffe14a');
  }
  // A full hire pad hands nothing over, but its excess is still returned and its payment
  // forgotten.
  const soldOut = spec.kind === 'hire' && spec.full;
  if (!soldOut) handOver(spec);
  forgetPayment(spec.id);
  if (soldOut) return;

  refreshPads();
  // Looked up only after the refresh, so the lock lands on the pad that now has this id, if there
  // is one.
  const pad = pads.get(spec.id);
  // He may only stay to read what he has bought.
  if (pad) pad.lock = true;
  // Comes last so that the save holds the purchase, the returned coins and the cleared payment
  // together.
  saveFarm();
}

function handOver(spec: PadSpec): void {
  switch (spec.kind) {
    case 'spot':
      startBuilding(spec);
      break;
    case 'zone':
      buyZone(spec);
      break;
    case 'bridge':
      openBridge(spec);
      break;
    case 'hire':
      hireHelper();
      break;
    case 'cow':
      buyCow();
      break;
    case 'merge':
      mergeCows(spec.tier);
      break;
    case 'ruin':
      restoreRuin(spec);
      break;
  }
}

/**
 * Turns the choice made for the spot into a building site. Without a choice, or with one that the
 * catalog lacks, it returns before any material is taken.
 */
function startBuilding(spec: PadOf<'spot'>): void {
  const { id } = spec;
  const type = farmState.choice[id];
  const entry = type === undefined ? undefined : buildingCatalog[type];
  if (type === undefined || !entry) return;
  noteStart(spec);
  takeMaterials(entry.cost);
  delete farmState.choice[id];
  // The driver needs a free place in the houses: a team of 3 with room for 4 gets one, a team of 4
  // doesn't.
  const bringsDriver = type === 'caminhaolixo' && teamSize() < houseCapacity();
  if (bringsDriver) farmState.lixoOwn = { ...farmState.lixoOwn, [id]: 1 };
  // The end is a moment in milliseconds, not a countdown; the catalog time is in seconds, so 40
  // becomes 40,000 from now.
  farmState.building[id] = { type, end: Date.now() + entry.time * 1000 };
  addBuildSite(id);
  playSound('hammer');
  showToast(
    bringsDriver
      ? '🚛 O caminhão veio com motorista: ele mora numa das suas casas'
      : `🔨 Obra começou: ${entry.name} ${agree('fica pronto', entry.name)} em ${formatSecs(entry.time)}`,
  );
}

function buyZone({ id, zone }: PadOf<'zone'>): void {
  // Other pads may sell the same zone. What was paid on them goes back, while this pad's own
  // payment is left to completePad.
  for (const other of Object.keys(farmState.paid)) {
    if (other !== id && sellsZone(other, zone.key)) returnCoins(other);
  }
  farmState.zones.push(zone.key);
  // Reported after the push, so the count includes the new zone.
  reportAchievement('pmr_zone', farmState.zones.length, 'max');
  farmHooks.happytime();
  unlockZone(zone, true);
  playSound('done');
}

function openBridge({ col, x, z }: PadOf<'bridge'>): void {
  // Spreading also works while no bridge has been recorded yet, as undefined spreads to nothing.
  farmState.bridges = { ...farmState.bridges, [col]: 1 };
  buildBridge(col);
  playSound('done');
  particleBurst(x, z, '#ffe680', 24);
  showToast('🌉 Ponte pronta! Agora dá para atravessar a pé e de carro. Do outro lado você compra a terra');
}

function hireHelper(): void {
  playSound('cash');
  // Queues only the time of arrival; nobody joins the team here.
  farmState.hireQ = [...(farmState.hireQ ?? []), Date.now() + waits.hire];
  showToast('👷 Contratado! Ele chega em 25s, saindo de uma das casas');
}

function buyCow(): void {
  playSound('moo');
  farmState.cows.push(0);
  refreshCows(penGate);
  particleBurst(penGate.x, penGate.z - 2, '#ffffff');
  showToast('🐄 Vaca nova no cercado');
}

function restoreRuin({ spot, type, x, z }: PadOf<'ruin'>): void {
  const ruin = ruins.get(spot);
  // The ruin's object may be absent; the spot is still marked done and gets its building.
  if (ruin) {
    dismiss(ruin.object);
    ruins.delete(spot);
  }
  farmState.ruinsDone.push(spot);
  farmState.built[spot] = type;
  // Type and level are recorded before placeBuilding, which isn't handed the level.
  farmState.lvl[spot] = 2;
  placeBuilding(spot, x, z, type, true);
  // Has to follow the placing, since the new footprint may cover someone standing there.
  pushOutOfFootprints();
  const { name = '' } = buildingCatalog[type] ?? {};
  showToast(`🏚 ${name} ${agree('restaurado', name)}! Já vem Nv2 (Mecanizado)`);
  checkLayout();
}
