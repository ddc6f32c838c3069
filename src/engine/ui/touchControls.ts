// The controls on the screen of touch devices: the stick, the swipe that turns the world, and round buttons.
import { colorPowerNames } from '../level/colorPowers';
import type { ColorPower } from '../level/definition';
import { layer } from './markup';
import { holdable } from './pointers';
import { SwipeZone } from './swipeZone';
import './touchControls.css';
import { TouchStick } from './touchStick';
import { artUrl } from './uiText';

const actionButtons = [
  // action, glyph, label, class
  ['rotateLeft', '⟲', 'girar', 't-rot'],
  ['rotateRight', '⟳', 'girar', 't-rot'],
  ['forward', '⤒', 'inclinar para cima', 't-tilt'],
  ['back', '⤓', 'inclinar para baixo', 't-tilt'],
  ['interact', '✋', 'alavanca', 't-use hidden'],
  ['jump', '⤒', 'pular', 't-jump'],
  ['attack', '⚔\ufe0e', 'golpear', 't-attack'],
  ['special', '✹', 'golpe especial', 't-special'],
  ['ascend', '⤒', 'subir', 't-rise'],
  ['descend', '⤓', 'descer', 't-sink'],
] as const;

/** What a level may have no use for: swipes for a quarter turn, buttons that turn or tilt the view, jumps, colour powers. */
type TouchPart = 'swipe' | 'rotate' | 'tilt' | 'jump' | 'colors';

/** A button that fills shows so many states. */
const waitSteps = 24;
/** Stands for the wait of one that the player doesn't have. */
const hidden = -1;

interface HeldButton {
  readonly el: HTMLButtonElement;
  readonly letGo: () => void;
}

export class TouchControls {
  /** Hidden at first; class `t-pointer` while the level is played with a pointer, `t-swim` while the player swims. */
  readonly el = layer('touch hidden');

  private readonly stick: TouchStick;
  private readonly swipes: SwipeZone;
  private readonly waits = { attack: hidden, special: hidden };
  /** The picture on the blow's button. */
  private tool = '';
  /** The text whose buttons glow. */
  private pointing = '';
  /** By action. */
  private readonly buttons = new Map<string, HeldButton>();

  /** `send` is told each action that is pressed (true) and released (false). */
  constructor(
    container: HTMLElement,
    private readonly send: (action: string, on: boolean) => void,
  ) {
    this.stick = new TouchStick(send);
    this.swipes = new SwipeZone(send);
    const colors = layer('t-colors');
    colors.append(...colorPowerNames.map(color => this.button(color, '', color, `t-color t-${color}`)));
    const actions = layer('t-actions');
    actions.append(...actionButtons.map(([action, glyph, label, place]) => this.button(action, glyph, label, place)));
    this.el.append(this.stick.el, this.swipes.el, colors, actions, this.button('pause', 'II', 'pausa', 't-pause'));
    container.append(this.el);
  }

  /** The stick gives every direction, not only left and right. */
  get fourWay(): boolean {
    return this.stick.fourWay;
  }

  set fourWay(on: boolean) {
    this.stick.fourWay = on;
  }

  /** Pushed to its edge, a four-way stick also dashes. */
  set stickDashes(on: boolean) {
    this.stick.dashes = on;
  }

  /** Shows or hides the controls. Hidden ones let go of everything that was held. */
  setVisible(on: boolean): void {
    if (on !== this.el.classList.contains('hidden')) return;
    this.el.classList.toggle('hidden', !on);
    if (on) return;
    this.stick.letGo();
    this.swipes.letGo();
    for (const { letGo } of this.buttons.values()) letGo();
  }

  /** Shows (true) or leaves out (false) the named controls; at first all are there. */
  setParts(parts: Partial<Record<TouchPart, boolean>>): void {
    for (const [part, on] of Object.entries(parts)) this.el.classList.toggle(`no-${part}`, !on);
  }

  setColors(owned: ReadonlySet<ColorPower>, current?: ColorPower): void {
    for (const color of colorPowerNames) {
      const classes = this.buttons.get(color)?.el.classList;
      classes?.toggle('locked', !owned.has(color));
      classes?.toggle('active', color === current);
    }
  }

  /**
   * Shows the buttons of the player's blow and of his special one, while he has them. The numbers tell the part of the
   * wait that is still to come, 0 when it is ready.
   */
  setAttacks(attack?: number, special?: number): void {
    this.el.classList.toggle('t-strikes', attack !== undefined);
    this.el.classList.toggle('t-spins', special !== undefined);
    this.setWait('attack', attack);
    this.setWait('special', special);
  }

  /** The button for blows shows the tool in the player's hand, by the key of its picture; without one its own sign. */
  setTool(icon = ''): void {
    const button = this.buttons.get('attack')?.el;
    if (!button || icon === this.tool) return;
    this.tool = icon;
    const url = artUrl(icon);
    button.classList.toggle('t-tool', url !== '');
    button.style.backgroundImage = url && `url("${url}")`;
  }

  /** Lets the buttons glow that a text names, like `[@jump]`: whoever doesn't read finds them all the same. */
  point(text: string): void {
    if (text === this.pointing) return;
    this.pointing = text;
    for (const [action, { el }] of this.buttons) el.classList.toggle('named', text.includes(`[@${action}]`));
  }

  /** Shows the use button while there is something to use. */
  setInteract(on: boolean): void {
    const use = this.buttons.get('interact');
    use?.el.classList.toggle('hidden', !on);
    if (!on) use?.letGo();
  }

  private setWait(action: 'attack' | 'special', wait = hidden): void {
    const shown = Math.ceil(waitSteps * wait) / waitSteps;
    const button = this.buttons.get(action);
    if (!button || shown === this.waits[action]) return;
    this.waits[action] = shown;
    button.el.classList.toggle('waits', shown > 0);
    button.el.style.setProperty('--wait', String(shown));
    if (shown === hidden) button.letGo();
  }

  private button(action: string, glyph: string, label: string, classes: string): HTMLButtonElement {
    const el = document.createElement('button');
    el.type = 'button';
    el.className = `t-btn ${classes}`;
    el.dataset.a = action;
    el.ariaLabel = label;
    el.textContent = glyph;
    this.buttons.set(action, { el, letGo: holdable(el, on => this.send(action, on)) });
    return el;
  }
}
