// The ring that tells a swimmer when he can dash again, and dashes when it is pressed.
import type { Engine } from '../engine';

export class SwimDash {
  private press: ((on: boolean) => void) | undefined;

  update(engine: Engine): void {
    const { ctrl, state, swimmer, ui } = engine;
    if (ctrl !== 'swim' || state !== 'playing' || engine.comp('swim')?.dash !== true) {
      ui.setDash();
      return;
    }
    this.press ??= on => engine.input.touch('dash', on);
    const { cooldownMax, dashCooldown } = swimmer;
    ui.setDash(cooldownMax > 0 ? dashCooldown / cooldownMax : 0, this.press);
  }
}
