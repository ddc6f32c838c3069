// What every game of action has that the engine draws in 3D: its HUD, its pad, its steps, its way in and out of play, and
// what is kept of each of its levels.
import { Group, type PerspectiveCamera, Vector3 } from 'three';
import { translate } from '../base/language';
import { loadStored, saveStored } from '../base/stored';
import type { EngineHooks, GameModule } from '../module';
import { type HudLayer, openHud } from './layer';
import { GamePad, type PadControl } from './pad';
import { FixedSteps } from './steps';

export interface ActionGameOptions<Control extends string> {
  /** Begins the names of its classes, as in `openHud`. */
  readonly code: string;
  readonly controls: Readonly<Record<Control, PadControl>>;
  /** Where it keeps the best of each level. */
  readonly bestKey: string;
}

export abstract class ActionGame<Control extends string> implements GameModule {
  readonly root = new Group();
  readonly focus = new Vector3();
  readonly upright = true;
  abstract readonly viewH: number;
  abstract readonly cam3d: PerspectiveCamera;

  protected readonly layer: HudLayer;
  protected readonly pad: GamePad<Control>;
  protected readonly steps: FixedSteps;
  /** False behind the title, and once the run is over. */
  protected isPlaying = false;
  private readonly pauseButton = document.createElement('button');
  private readonly bestKey: string;

  constructor(
    protected readonly host: EngineHooks,
    { bestKey, code, controls }: ActionGameOptions<Control>,
  ) {
    this.bestKey = bestKey;
    this.layer = openHud(host, code);
    Object.assign(this.pauseButton, { type: 'button', className: 'kit-pause g-button square', textContent: 'II' });
    this.pauseButton.dataset.act = 'pause';
    this.layer.hud.append(this.pauseButton);
    this.pad = new GamePad(host, this.layer, controls);
    this.steps = new FixedSteps(dt => this.step(dt), this.pad);
  }

  protected abstract step(dt: number): void;

  /** Once a frame. `isLive` is false before and after play, and behind menus. */
  protected abstract show(dt: number, isLive: boolean, isCovered: boolean): void;

  idle(): void {
    this.isPlaying = false;
    this.layer.show('cover');
  }

  begin(): void {
    this.isPlaying = true;
    this.pauseButton.ariaLabel = translate('Pausa');
    this.pad.letGo();
    this.layer.show('play');
  }

  update(dt: number): void {
    if (!this.isPlaying) this.begin();
    this.steps.run(dt);
  }

  updateVisual(dt: number, active: boolean, isCovered: boolean): void {
    const isLive = active && this.isPlaying;
    this.layer.dim(isCovered);
    this.pad.show(isLive && !isCovered);
    this.show(dt, isLive, isCovered);
  }

  /** What was kept of this level. Stored by players' own browsers, it may be anything. */
  protected loadBest(): unknown {
    return this.allBest()[this.host.def.id];
  }

  protected saveBest(value: unknown): void {
    saveStored(this.bestKey, { ...this.allBest(), [this.host.def.id]: value });
  }

  private allBest(): Readonly<Record<string, unknown>> {
    return loadStored<Record<string, unknown>>(this.bestKey, {});
  }

  dispose(): void {
    this.layer.close();
    this.root.removeFromParent();
  }
}
