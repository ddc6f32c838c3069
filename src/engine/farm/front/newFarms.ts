// The buttons that begin a farm: anew in place of this one, beside it, or from what the browser has kept.
import { startNewCloudFarm } from '../account/farmChoice';
import { farmSlug, newFarmId } from '../core/save/farmIds';
import { farmName } from '../core/save/farmName';
import { farmSources } from '../core/save/farmSources';
import { isCutOff, leavePage, removeFarm } from '../core/save/leavePage';
import { markPlayed } from '../core/save/newerCopy';
import { openServerFarm, putServerFarm, rememberMove } from '../core/save/serverFarms';
import { session } from '../core/save/session';
import { type FarmState, farmState, newFarmState } from '../core/save/state';
import { within } from '../core/save/within';
import { isGivenName } from '../neighbours/farmNames';
import { showImportRow, unmovedFarm } from './farmList';
import { askConfirm, byId } from './hud';

const resetLimitMs = 8000;
const reloadDelayMs = 300;

export function wireNewFarms(): void {
  byId('sNew')?.addEventListener('click', () => {
    if (session.cloudSaveOn) startNewCloudFarm();
    else askConfirm('Começar uma fazenda nova? O progresso atual será apagado.', beginAnew);
  });
  byId('bReset')?.addEventListener('click', () => {
    askConfirm('Recomeçar a fazenda do zero?', async () => {
      if (await isCutOff()) tellCutOff();
      else if (removeFarm()) leavePage();
      else tellOldFarmStays();
    });
  });
  byId('sCreate')?.addEventListener('click', () => {
    const name = typedText('sName');
    if (name) createFarm(newFarmId(farmSlug(name), 4), name, newFarmState());
    else byId('sName')?.focus();
  });
  byId('sImpGo')?.addEventListener('click', importFarm);
  showImportRow(unmovedFarm() !== null);
}

/** What stands in a text field, if the page has it. */
export function typedText(id: string): string {
  const field = byId(id);
  return field instanceof HTMLInputElement ? field.value.trim() : '';
}

async function beginAnew(): Promise<void> {
  const { serverFarmId: id, farmOwnerEmail } = session;
  if (await isCutOff()) return tellCutOff();
  // It comes after the old one, wherever that is kept.
  const state = { ...newFarmState(), playedOn: farmState.playedOn, farmName: farmState.farmName };
  markPlayed(state);
  if (!removeFarm(state)) return tellOldFarmStays();
  if (id) {
    const owner = farmOwnerEmail || undefined;
    const reset = farmSources.server.write(id, { name: farmName(), owner, reset: true, state });
    await within(resetLimitMs, reset);
    await new Promise(resolve => setTimeout(resolve, reloadDelayMs));
  }
  leavePage();
}

function tellCutOff(): void {
  alert('Sem internet agora: para começar de novo o jogo precisa ser aberto outra vez');
}

function tellOldFarmStays(): void {
  alert('O navegador não deixou começar de novo: sua fazenda continua como está');
}

async function importFarm(): Promise<void> {
  const own = unmovedFarm();
  if (!own) return;
  const typed = typedText('sImpName');
  // What stood in the field already takes no chosen name away.
  const name = (isGivenName(typed) && own.farmName) || typed || 'Minha fazenda';
  // The name alone could be the address of somebody else's farm, which this one would replace.
  const id = newFarmId(farmSlug(name), 4);
  await createFarm(id, name, own, () => rememberMove(id));
}

async function createFarm(id: string, name: string, state: FarmState, whenStored?: () => void): Promise<void> {
  if (!(await putServerFarm(id, name, { ...state, farmName: name }))) {
    alert('Não consegui falar com o servidor de fazendas');
    return;
  }
  whenStored?.();
  openServerFarm(id);
}
