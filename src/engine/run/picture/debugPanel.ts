// The lines that help to find out where the player stands and why. Shown by the debug action.
import { roundCell } from '../../level/views';
import './debugPanel.css';
import type { Engine } from '../engine';

const keyReminder = 'G voo · C todas as cores · T próximo checkpoint · H dano · K morrer';

export function showDebug({ debugEl, hp, pixelScale, play, player, state, view, world }: Engine, dt: number): void {
  const { grounded, hh, x, y, z } = player;
  const u = player.u(view);
  debugEl.textContent = [
    `estado ${state} · view ${view} · fps ${Math.round(1 / Math.max(dt, 0.001))} · pixel x${pixelScale}`,
    `pos ${x.toFixed(2)} ${y.toFixed(2)} ${z.toFixed(2)}`,
    `2D u ${u.toFixed(2)} · célula [${roundCell(u)}, ${roundCell(y - hh + 0.01)}] · chão ${grounded}`,
    `cor ${world.state.activeColor ?? '-'} · hp ${hp}${play.flying ? ' · VOO' : ''}`,
    keyReminder,
  ].join('\n');
}
