// The panel in which keys and pad buttons are bound anew.
import { type BindingDevice, inputBindings, keyLabel, padLabel, resetBindings } from '../../base/bindings';
import { escapeHtml } from '../../base/html';
import { element, togglePanel } from '../front/hud';
import { showToast } from '../front/messages';

/**
 * The first four rows use one name for both devices, the last three do not. Two rows share the pad
 * action 'jump', so a button bound for one serves both, and both show as waiting together.
 */
const controlRows = [
  // label, key action, pad action
  ['⬆️ Andar para cima', 'forward', 'forward'],
  ['⬇️ Andar para baixo', 'back', 'back'],
  ['⬅️ Andar para a esquerda', 'left', 'left'],
  ['➡️ Andar para a direita', 'right', 'right'],
  ['🏃 Correr', 'dash', 'attack'],
  ['🪙 Pagar', 'interact', 'jump'],
  ['🚜 Entrar e sair do veículo', 'rotateRight', 'jump'],
] as const;

/**
 * Only the display is cut; an action may have more codes bound than the two that its button names.
 */
const shownBindings = 2;

interface RebindWait {
  readonly device: BindingDevice;
  /** The action. */
  readonly action: string;
  /** Seconds since it began. */
  time: number;
}

let rebindWait: RebindWait | null = null;

/** What the open panel waits for: a key or a pad button for an action. */
export function awaitedBinding(): RebindWait | null {
  // The panel can be closed while a wait is still set, so its class is asked too, and a closed
  // panel waits for nothing.
  return rebindWait && element('ctlP').classList.contains('on') ? rebindWait : null;
}

export function stopRebinding(): void {
  rebindWait = null;
  renderControls();
}

export function openControls(): void {
  togglePanel('setp', false);
  // Drops a wait left from the last time and draws the rows before the panel is shown.
  stopRebinding();
  togglePanel('ctlP', true);
}

function renderControls(): void {
  const rows = controlRows.map(
    ([label, key, pad]) =>
      `<div class="ctlRow"><span>${label}</span>${bindingButton('keys', key)}${bindingButton('pad', pad)}</div>`,
  );
  // The whole content is replaced, so button elements from an earlier drawing must not be kept.
  element('ctlB').innerHTML = `
    <div class="ctlRow ctlHead"><span></span><b>Teclado</b><b>Controle</b></div>
    ${rows.join('')}
    <p class="ctlTip">Clicar no chão também anda. Roda do mouse ou pinça dão zoom. Toque 2 vezes para correr até o ponto.</p>
    <button class="wbtn mini" id="ctlReset">↩️ Voltar ao padrão</button>`;
}

/** A press on a button of the panel. */
export function onControlsClick(button: HTMLElement): void {
  const { dev: device, a: action } = button.dataset;
  if (button.id === 'ctlReset') {
    resetBindings();
    rebindWait = null;
    showToast('Controles de volta ao padrão');
  } else if ((device === 'keys' || device === 'pad') && action) {
    // There is one wait for the whole panel: a click on another button replaces it and its time
    // starts again at 0.
    rebindWait = { device, action, time: 0 };
  }
  renderControls();
}

function bindingButton(dev: BindingDevice, action: string): string {
  // Device and action must both match, since 'forward' and others are names for keys and pad
  // alike.
  const waiting = rebindWait?.device === dev && rebindWait.action === action;
  const text = waiting ? waitingText(dev) : bindingText(dev, action);
  return `<button class="wbtn mini${waiting ? ' green' : ''}" data-dev="${dev}" data-a="${action}">${text}</button>`;
}

function waitingText(dev: BindingDevice): string {
  return dev === 'keys' ? 'aperte a tecla…' : 'aperte o botão…';
}

function bindingText(dev: BindingDevice, action: string): string {
  const codes = (inputBindings[dev][action] ?? []).slice(0, shownBindings);
  // No codes give an empty text, which shows as a dash.
  return escapeHtml(codes.map(dev === 'keys' ? keyLabel : padLabel).join(' · ')) || '—';
}
