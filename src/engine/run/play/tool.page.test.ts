/*
 * Plays small levels in the real engine through pointer events and checks what the tool does to
 * progress, hearts, talks and the page. One engine serves the whole file: it is opened before the
 * first test, and `enter` loads a level into it and draws a frame, without which `hold` has no
 * camera to aim by. `hold` turns a cell into a place on the canvas, presses there and lets play
 * run, so `enter` has to come first.
 */
import { Vector3 } from 'three';
import { beforeAll, expect, test, vi } from 'vitest';
import type { BlockDef, ComponentRecord, LevelDef, Vec3 } from '../../level/definition';
import { screenPos } from '../picture/screenPos';
import { engine, enterLevel, frameTime, openEngine, play, toast } from '../testEngine';

// Vitest lifts this call above the imports, so the factory fetches `testEngine` itself instead of
// using an imported name.
vi.mock('../../base/artFiles', async () => (await import('../testEngine')).blankArt('heart'));

beforeAll(openEngine);

const cleaning: ComponentRecord = {
  type: 'cleaning',
  tools: 2,
  radius: 0,
  sensitive: 'olho',
  tool1Group: 'lama',
  tool1Time: 0.2,
  tool2Group: 'musgo',
  tool2Time: 0.2,
};

function enter(components: ComponentRecord[], level: Partial<LevelDef> = {}): void {
  const dirt = (group: string, at: Vec3): BlockDef => ({ type: 'stone', at, group });
  enterLevel({
    start: { pos: [0, 2, 3], view: 0 },
    blocks: [
      { type: 'stone', from: [-4, 0, -1], to: [4, 0, 4] },
      dirt('lama', [-2, 1, 0]),
      dirt('musgo', [0, 1, 0]),
      dirt('placa', [2, 1, 0]),
      { type: 'stone', at: [4, 1, 0], skin: 'olho' },
    ],
    components: [{ type: 'health', max: 3 }, ...components],
    ...level,
  });
  // The first picture shows where the camera stands.
  engine.frame(frameTime);
}

/** Holds a finger on the front of a cell for so long. */
function hold([x, y, z]: Vec3, seconds: number): void {
  const { canvas } = engine;
  const { left, top } = canvas.getBoundingClientRect();
  // Half a cell toward the viewer is the front face: the cell [0, 1, 0] is touched at (0, 1, 0.5).
  const place = screenPos(engine, new Vector3(x, y, z + 0.5));
  const touch = { clientX: left + place.x, clientY: top + place.y, pointerId: 5, pointerType: 'touch', bubbles: true };
  canvas.dispatchEvent(new PointerEvent('pointerdown', touch));
  play(seconds);
  // Another finger that lets go, of the buttons that turn the view, does not lift this one.
  window.dispatchEvent(new PointerEvent('pointerup', { pointerId: 6 }));
  // The touch lasts twice `seconds`: 0.2 makes 0.4, well over the 0.2 in `cleaning`.
  play(seconds);
  canvas.dispatchEvent(new PointerEvent('pointerup', touch));
}

test('a level is cleaned to its end, each dirt with its tool', () => {
  enter([{ type: 'pointer' }, { type: 'cameraFollow' }, { type: 'score' }, cleaning], {
    items: [{ id: 'limpos', name: 'Limpos' }],
    rules: [{ when: { type: 'clean', target: 'musgo' }, do: [{ type: 'give', item: 'limpos' }] }],
  });
  const bar = engine.ui.el.querySelector('.tool-bar');
  const buttons = bar?.querySelectorAll('.tool-btn') ?? [];
  expect([bar?.classList.contains('hidden'), buttons.length, engine.canvas.style.cursor]).toEqual([false, 2, 'none']);

  // The first tool is still chosen, and `musgo` belongs to the second.
  hold([0, 1, 0], 0.2);
  expect(toast).toHaveBeenLastCalledWith('Isso não sai com escova! Use: Raspador', '#ffb02e');
  expect(engine.tool?.percent).toBe(0);

  buttons[1]?.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  hold([0, 1, 0], 0.2);
  // `placa` has no tool and does not count, so one of two dirts is half.
  expect(engine.tool?.percent).toBe(50);
  expect(engine.rules.count('limpos')).toBe(1);
  expect(engine.ui.el.querySelector('.stats-hud')?.textContent).toContain('50%');

  engine.input.simPress('Digit1');
  play(0.1);
  hold([-2, 1, 0], 0.2);
  expect(engine).toMatchObject({ state: 'complete', eng: { score: 20 } });
});

test('a hurting tool costs a heart on what is sensitive', () => {
  enter([{ type: 'pointer' }, { type: 'cameraFollow' }, { ...cleaning, tool1Hurts: true }]);
  // One hit takes 3 hearts to 2, however long the touch lasts, as `onToolEvent` drops a hurt while
  // `player.invuln` is above zero.
  hold([4, 1, 0], 0.2);
  expect(engine.hp).toBe(2);
  expect(toast).toHaveBeenCalledWith('Ai! Cuidado com a gengiva!', '#ff6b6b');
});

test('a click goes on with a talk, and does not begin it anew', () => {
  enter([{ type: 'pointer' }, { type: 'cameraFollow' }], {
    rules: [{ when: { type: 'press', target: 'placa' }, do: [{ type: 'say', name: 'Placa', text: 'Um\nDois' }] }],
  });
  hold([2, 1, 0], 0.1);
  expect(engine.dialog?.i).toBe(0);
  // The rule would open the talk at 0 again if this press reached it.
  hold([2, 1, 0], 0.1);
  expect(engine.dialog?.i).toBe(1);
  hold([2, 1, 0], 0.1);
  expect([engine.dialog, engine.state]).toEqual([undefined, 'playing']);
});

test('the tool leaves with the last level that is played with it', () => {
  enter([{ type: 'pointer' }, cleaning]);
  enter([{ type: 'platformer' }]);
  expect([engine.tool, engine.ui.el.querySelector('.tool-bar'), engine.canvas.style.cursor]).toEqual([
    undefined,
    null,
    '',
  ]);
});
