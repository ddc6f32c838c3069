// The sheet with all helpers.
import { agree } from '../../front/grammar';
import { element, setClassIfChanged, setHtmlIfChanged } from '../../front/hud';
import { showToast } from '../../front/messages';
import { workMachines } from '../../vehicles/workMachines';
import { crewCount, houseCapacity, teamSize } from '../ground/houses';
import { round } from '../math';
import { farmState } from '../save/state';
import { type FarmHelper, helperName, helpers, isRested, tired } from './helpers';
import { clearHelperTask, taskLabel } from './tasks';

interface Row {
  readonly row: HTMLElement;
  readonly face: HTMLElement;
  readonly status: HTMLElement;
  readonly energy: HTMLElement;
  readonly button: HTMLElement;
}

/** A row for each helper. They stay, so that no press on a button gets lost when the sheet is drawn anew. */
const rows: Row[] = [];

/** Whoever has had enough of his day off waits to be called: the button of the crew says so. */
export function markTeamButton(): void {
  element('bTeam').classList.toggle('calls', helpers.some(isRested));
}

/** Draws the list of the crew. */
export function renderTeam(): void {
  const cleaners = crewCount();
  const others = cleaners > 0 ? ` · ♻️ ${cleaners} na limpeza` : '';
  setHtmlIfChanged(element('teamN'), `${teamSize()} de ${houseCapacity()} vagas${others}`);
  const list = element('teamList');
  if (helpers.length === 0) {
    setHtmlIfChanged(list, '<p>Nenhum ajudante ainda: contrate na 👷 Agência.</p>');
    return;
  }
  if (rows.length === 0) list.replaceChildren();
  helpers.forEach((helper, index) => {
    const row = rows[index] ?? addRow(list, index);
    showHelper(row, helper, helperName(index));
  });
}

function addRow(list: HTMLElement, index: number): Row {
  const row = addTo(list, 'div');
  const face = addTo(row, 'i');
  addTo(row, 'b').textContent = helperName(index);
  const status = addTo(row, 'small');
  const energy = addTo(addTo(row, 'u'), 'em');
  const button = addTo(row, 'button');
  button.dataset.h = String(index);
  const made = { row, face, status, energy, button };
  rows.push(made);
  return made;
}

function addTo(parent: HTMLElement, tag: string): HTMLElement {
  return parent.appendChild(document.createElement(tag));
}

function showHelper({ row, face, status, energy, button }: Row, helper: FarmHelper, name: string): void {
  setClassIfChanged(row, helper.paused ? 'tm off' : 'tm');
  setHtmlIfChanged(face, faceOf(helper));
  setHtmlIfChanged(status, statusOf(helper, name));
  setHtmlIfChanged(button, helper.paused ? 'Trabalhar' : 'Folga');
  setClassIfChanged(button, isRested(helper) ? 'call' : '');
  energy.style.width = `${round(helper.energy)}%`;
}

function faceOf({ paused, napLeft, energy, hurtLeft }: FarmHelper): string {
  if (hurtLeft > 0) return '🤕';
  if (paused || napLeft > 0) return '😴';
  if (energy > 60) return '😊';
  return energy > 30 ? '😐' : '😩';
}

/** What he does, and what he lacks or has enough of. */
function statusOf(helper: FarmHelper, name: string): string {
  const { paused, napLeft, rest, task, energy, hurtLeft } = helper;
  if (helper.aboard) return '⛵ no barco, buscando o dinheiro do mar';
  if (helper.machine !== null) return `🚜 dirigindo ${workMachines.get(helper.machine)?.name ?? ''}`;
  if (hurtLeft > 0) return `🤕 ${agree('ferido', name)}, se recuperando`;
  if (paused) return `😴 de folga em casa${isRested(helper) ? ' · já descansou' : ''}`;
  if (napLeft > 0) return '💤 cochilando em casa';
  if (rest) return `🍽 descansando (comida e água)${lack()}`;
  return `${task ? taskLabel(task) : 'livre'}${energy < tired ? ` · ${agree('cansado', name)}` : ''}`;
}

function lack(): string {
  if (farmState.pantry < 1) return ' · com fome: leve comida para a casa';
  return farmState.res.agua < 1 ? ' · com sede: falta água' : '';
}

/** A press on the button in a helper's row: his day off begins or ends. */
export function toggleDayOff(index: number): void {
  const helper = helpers[index];
  if (!helper) return;
  helper.paused = !helper.paused;
  if (helper.paused) clearHelperTask(helper);
  renderTeam();
  const name = helperName(index);
  showToast(helper.paused ? `😴 ${name} foi descansar em casa` : `💪 ${name} voltou ao trabalho`);
}
