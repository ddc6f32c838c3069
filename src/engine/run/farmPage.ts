// The page of a game that is a farm and nothing else. The engine never comes to it, only what the farm asks of one.
import { InputManager } from '../base/input';
import { ProgressStore } from '../base/progress';
import type { ComponentRecord } from '../level/definition';
import type { RunFarm } from '../module';
import { farmHooks, layFarmOver } from './modules/farmHost';

export function openFarmPage(container: HTMLElement, farm: ComponentRecord, runFarm: RunFarm): void {
  // Keeps the game's keys from scrolling the page, and from pressing the button that was clicked last.
  new InputManager();
  const progress = new ProgressStore();
  progress.followOtherTabs();
  // In an ad the farm stops by itself.
  layFarmOver(container, farm, runFarm, farmHooks(progress, { pause() {}, resume() {} }));
}
