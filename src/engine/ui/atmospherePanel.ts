// A panel of sliders and colours for tuning a level's atmosphere while it runs, and for taking the result along.
import {
  type AtmosphereColorKey,
  type AtmosphereKey,
  type AtmosphereSettings,
  atmospherePresets,
} from '../scene/atmosphereSettings';
import './atmospherePanel.css';
import { layer } from './markup';

/**
 * Builds a tuning panel from tables of sliders and colours, and removes it again when it is
 * closed. Opening copies the current settings into a draft that all controls of that panel share;
 * each change writes to the draft and hands a fresh copy to the owner. Choosing a preset goes the
 * other way round: it is applied first, and the panel is then rebuilt from what the owner reports.
 * The copy button takes the draft as it stands at the click.
 */
type SliderRow = readonly [key: AtmosphereKey, label: string, min: number, max: number, step: number];

const atmosphereSliders: readonly SliderRow[] = [
  ['mist', 'Névoa baixa', 0, 1, 0.05],
  ['haze', 'Bruma ao longe', 0, 1, 0.05],
  ['motes', 'Vagalumes', 0, 80, 1],
  ['vignette', 'Vinheta', 0, 1.5, 0.05],
  ['grain', 'Granulado', 0, 0.2, 0.01],
  ['tilt', 'Miniatura (tilt-shift)', 0, 1, 0.05],
  ['bloom', 'Brilho', 0, 1, 0.05],
  ['chroma', 'Cor nas bordas', 0, 1, 0.05],
  ['contrast', 'Contraste', 0.6, 1.6, 0.02],
  ['saturation', 'Saturação', 0, 2, 0.05],
  ['warmth', 'Temperatura', -1, 1, 0.05],
  ['brightness', 'Brilho geral', 0.4, 1.6, 0.02],
  ['scanlines', 'Linhas de TV', 0, 1, 0.05],
  ['letterbox', 'Faixas de cinema', 0, 0.2, 0.01],
  ['outline', 'Destaque dos personagens', 0, 1, 0.05],
];

/**
 * Kept apart from the sliders because these settings are strings and need a colour input.
 */
const colorRows: readonly (readonly [key: AtmosphereColorKey, label: string])[] = [
  ['mistColor', 'mist'],
  ['hazeColor', 'haze'],
  ['moteColor', 'mote'],
  ['vignetteColor', 'vignette'],
  ['outlineColor', 'destaque'],
];

export class AtmospherePanel {
  /**
   * Present only while the panel is open; this is the whole of the open state.
   */
  private el: HTMLElement | undefined;

  /** Opens in the parent. `get` gives the settings to show, `apply` takes those that the player makes of them. */
  constructor(
    private readonly parent: HTMLElement,
    private readonly get: () => Readonly<AtmosphereSettings>,
    private readonly apply: (settings: AtmosphereSettings) => void,
  ) {}

  get open(): boolean {
    return this.el !== undefined;
  }

  toggle(): void {
    if (this.el) {
      this.el.remove();
      this.el = undefined;
      return;
    }
    // The copy keeps the controls from writing into the owner's object, which reaches them as
    // read-only.
    this.el = this.build({ ...this.get() });
    this.parent.append(this.el);
  }

  /** Shows the settings as they are by now, if it is open. */
  refresh(): void {
    if (!this.el) return;
    // Closing and opening again makes new controls from the current settings. The old draft goes
    // with the old panel, and so does the focus of a control in it.
    this.toggle();
    this.toggle();
  }

  /**
   * The draft is captured by every handler made here, so a slider moved after a colour change
   * still sends that colour along.
   */
  private build(settings: AtmosphereSettings): HTMLElement {
    const panel = layer('atmosphere');
    const heading = document.createElement('b');
    heading.textContent = 'Atmosfera (F9 fecha · F4 próximo estilo)';
    const styles = layer('styles');
    styles.append(...atmospherePresets.map(preset => button(preset.label, () => this.choose(preset.settings))));
    panel.append(
      heading,
      styles,
      ...atmosphereSliders.map(row => this.slider(settings, row)),
      ...colorRows.map(([key, label]) => this.picker(settings, key, label)),
      button('📋 Copiar valores (colar no componente)', () => copySettings(settings)),
    );
    // The game hears of nothing that is done here but the keys that the heading names.
    panel.addEventListener('pointerdown', event => event.stopPropagation());
    // Only the way up is stopped, not the browser's own action, so arrow keys still move a focused
    // slider.
    panel.addEventListener('keydown', event => {
      if (event.code !== 'F4' && event.code !== 'F9') event.stopPropagation();
    });
    return panel;
  }

  private choose(style: Readonly<AtmosphereSettings>): void {
    // The order matters: refresh reads the settings through get, so the owner must have taken the
    // preset by then. The copy keeps the preset itself from being changed.
    this.apply({ ...style });
    this.refresh();
  }

  private slider(settings: AtmosphereSettings, [key, label, min, max, step]: SliderRow): HTMLElement {
    const value = document.createElement('output');
    const input = document.createElement('input');
    // The range comes before the value. A fresh range input works in whole steps from 0 to 100, so
    // a 0.35 set earlier would be rounded to 0 and stay lost.
    Object.assign(input, { type: 'range', min: String(min), max: String(max), step: String(step) });
    input.value = String(settings[key]);
    value.textContent = settings[key].toFixed(2);
    input.addEventListener('input', () => {
      settings[key] = Number(input.value);
      value.textContent = settings[key].toFixed(2);
      // A new object each time, so the owner may keep it without later movements changing it.
      this.apply({ ...settings });
    });
    return row(label, value, input);
  }

  private picker(settings: AtmosphereSettings, key: AtmosphereColorKey, label: string): HTMLElement {
    const input = document.createElement('input');
    input.type = 'color';
    // A colour input works with the form #rrggbb, so the setting is expected in that form.
    input.value = settings[key];
    input.addEventListener('input', () => {
      settings[key] = input.value;
      this.apply({ ...settings });
    });
    return row(label, input);
  }
}

function button(label: string, onClick: () => void): HTMLButtonElement {
  const element = document.createElement('button');
  // Without a type, a button inside a form would submit it.
  element.type = 'button';
  element.textContent = label;
  element.addEventListener('click', onClick);
  return element;
}

/**
 * The label element wraps its controls, which ties the text to the input without any id.
 */
function row(label: string, ...controls: readonly HTMLElement[]): HTMLLabelElement {
  const element = document.createElement('label');
  element.append(label, ...controls);
  return element;
}

/** As a component that makes another level look the same. */
function copySettings(settings: AtmosphereSettings): void {
  // The settings are spread beside type and preset rather than nested under a key of their own.
  const text = JSON.stringify({ type: 'atmosphere', preset: 'custom', ...settings });
  console.log('[atmosfera]', text);
  // The browser may refuse; the console has it all the same.
  navigator.clipboard?.writeText(text).catch(() => {});
}
