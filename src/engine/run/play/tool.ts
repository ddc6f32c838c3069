// The pointer tool in the engine: made for the levels that are played with it, stepped, heard and seen.
import { Vector3 } from 'three';
import { pixelsPerUnit } from '../../base/common';
import { CleaningToolController, type ToolEvent } from '../../dental/cleaningTool';
import { slotComponent } from '../../level/catalog';
import { numberOf } from '../../level/values';
import type { Engine } from '../engine';
import type { EngineState } from '../states';
import { syncBody } from './controllers';
import { burst } from './effects';
import { damage } from './mishaps';

/** What each model sounds like while it works. */
const toolLoopSounds: ReadonlyMap<string, string> = new Map([
  ['brush', 'tool_brush'],
  ['scraper', 'tool_scaler'],
  ['drill', 'tool_drill'],
  ['spray', 'tool_spray'],
  ['polisher', 'tool_polisher'],
  ['filler', 'tool_resin'],
  ['sponge', 'tool_brush'],
  ['suction', 'tool_suction'],
]);

/** Their foam rises; what the others take off flies away. */
const softModels: ReadonlySet<string> = new Set(['brush', 'sponge', 'spray']);

const workingStates: ReadonlySet<EngineState> = new Set<EngineState>(['playing', 'rotating']);
/**
 * The tool stays in view through the end of a level and a death, while its bar goes with the
 * working states.
 */
const shownStates: ReadonlySet<EngineState> = new Set<EngineState>([...workingStates, 'complete', 'dying']);

/**
 * Keys count from 1 and tools from 0: Digit3 and Numpad3 both give index 2.
 */
const toolKeys = [1, 2, 3, 4, 5, 6, 7, 8].map(n => ({ index: n - 1, digit: `Digit${n}`, numpad: `Numpad${n}` }));

/** Seconds from one chime to the next, however fast blocks come clean. */
const chimePause = 0.32;

/**
 * Scratch vector that `scrub` fills twice in one call, so its value holds only until the next
 * write. The two below are never written here.
 */
const flight = new Vector3();
const upward = new Vector3(0, 0.6, 0);
const rising = new Vector3(0, 1.4, 0);

/** Makes the tool for a run of levels that are played with it, and takes it away after them. */
export function setupTool(engine: Engine): void {
  if (engine.ctrl === 'pointer') {
    // From one pointer level to the next the same tool stays; `resetTool` then gives it the new
    // level.
    if (engine.tool) return;
    engine.tool = new CleaningToolController(engine.canvas, engine.ui.el);
    engine.scene.add(engine.tool.root);
  } else if (engine.tool) {
    engine.tool.dispose();
    engine.tool = undefined;
    // Ends the working sound here, because `showTool` returns early once the tool is gone and
    // would leave it running.
    engine.sfx.loop('tool');
  }
}

/** Gives the tool the loaded level. */
export function resetTool(engine: Engine): void {
  const { comps, tool, world } = engine;
  if (!tool) return;
  const pointer = slotComponent(comps, 'controller');
  // A missing value counts as yes: only an explicit false keeps the cursor.
  tool.hideCursor = pointer.hideCursor !== false;
  tool.toolScale = numberOf(pointer, 'scale', 1);
  tool.reset(world, engine.comp('cleaning'), numberOf(pointer, 'lift', 0.15));
}

/** The number keys choose the tool. */
export function chooseTool({ input, tool }: Engine): void {
  if (!tool) return;
  // Only a press that comes during a talk is a click for it.
  tool.clicked();
  for (const { digit, index, numpad } of toolKeys) {
    if (input.key(digit) || input.key(numpad)) tool.select(index);
  }
}

/** One fixed step. */
export function stepTool(engine: Engine, dt: number): void {
  const { activeCam, player, tool, world } = engine;
  if (!tool) return;
  // Runs down before the events are handled, so a hurt in the very step that brings it to 0
  // already counts.
  player.invuln = Math.max(0, player.invuln - dt);
  const events = tool.step(dt, world, activeCam);
  tool.cursorFor(world);
  syncBody(engine);
  for (const event of events) {
    onToolEvent(engine, event);
    // An event can end play, by a lost heart or a rule. The remaining events are then dropped, and
    // the level is not completed in this step either.
    if (engine.state !== 'playing') return;
  }
  // Pointer levels without `cleaning` have no goal to reach, and with `dentalEdu` the percentage
  // does not end the level here.
  if (engine.has('cleaning') && !engine.has('dentalEdu') && tool.percent >= tool.goal) engine.completeLevel(tool.pos);
}

/** Brings what is seen and heard of the tool up to date, once a frame in every state. */
export function showTool(engine: Engine, dt: number): void {
  const { activeCam, dialog, state, tool, ui } = engine;
  if (!tool) return;
  // Has to be set before `playToolLoop` reads it below, so that a talk silences the tool in the
  // same frame.
  tool.active = state === 'playing' && !dialog;
  tool.setBarVisible(workingStates.has(state) && ui.current === undefined);
  tool.updateVisual(dt, activeCam, shownStates.has(state));
  playToolLoop(engine, tool);
}

function playToolLoop({ sfx }: Engine, { active, current, down, hit, loaded, tools }: CleaningToolController): void {
  const model = tools[current]?.model ?? '';
  // A sound needs a tool that is active, pressed and on something; a model outside the map stays
  // silent.
  const name = active && down && hit ? toolLoopSounds.get(model) : undefined;
  if (!name) sfx.loop('tool');
  else if (loaded) sfx.loop('tool', name, { vol: 0.3, rate: model === 'drill' ? 0.9 : 0.96 });
  else sfx.loop('tool', name, { vol: 0.2 });
}

function onToolEvent(engine: Engine, event: ToolEvent): void {
  const { player, rules, sfx, ui } = engine;
  switch (event.type) {
    case 'scrub':
      scrub(engine, event);
      break;
    case 'press':
      rules.fire('press', event.group);
      break;
    case 'clean':
      onClean(engine, event);
      break;
    case 'wrong':
      ui.toast(event.text, '#ffb02e');
      sfx.play('deny');
      break;
    case 'hurt':
      // Neither the warning nor the damage repeats while the player is still spared from the last
      // hit.
      if (player.invuln > 0) break;
      ui.toast(event.text, '#ff6b6b');
      damage(engine, 1, 0);
      break;
  }
}

function scrub({ fx, fxAdd, sfx }: Engine, { at, color, model, normal }: ToolEvent & { type: 'scrub' }): void {
  // With a normal of (0, 0, 1), foam starts at (0, 0.6, 0.8) and floats up under gravity -0.5;
  // chips start at (0, 0.6, 1.6) and drop under 6.
  const soft = softModels.has(model);
  fxAdd.spawn(
    {
      pos: at,
      vel: flight
        .copy(normal)
        .multiplyScalar(soft ? 0.8 : 1.6)
        .add(upward),
      spread: 0.7,
      life: soft ? 0.7 : 0.35,
      size: (soft ? 3 : 2) / pixelsPerUnit,
      color: soft ? '#ffffff' : color,
      alpha: 0.9,
      gravity: soft ? -0.5 : 6,
    },
    2,
  );
  // White dirt gets no second spray of crumbs in its own colour.
  if (color !== '#ffffff') {
    flight.copy(normal).multiplyScalar(1.2);
    fx.spawn({ pos: at, vel: flight, spread: 0.8, life: 0.5, size: 2 / pixelsPerUnit, color, gravity: 8 });
  }
  // Stands in for a missing tool sound: about one scrub in three ticks, at a pitch of 2.4 to 2.7
  // for the drill and 1.6 to 1.9 for the others.
  if (!sfx.has(toolLoopSounds.get(model) ?? '') && Math.random() < 0.35) {
    sfx.play('ui_move', { pitch: (model === 'drill' ? 2.4 : 1.6) + 0.3 * Math.random(), vol: 0.25 });
  }
}

function onClean(engine: Engine, { at, block, color, fill, group }: ToolEvent & { type: 'clean' }): void {
  const { eng, fxAdd, play, rules, sfx, stats, worldR } = engine;
  if (group === 'aparelho') sfx.fx('fx_snap', { vol: 0.7, pitch: 0.9 + 0.2 * Math.random() });
  else if (group === 'encaixe') sfx.fx('fx_click', { vol: 0.7 });
  else if (engine.tool?.tools[engine.tool.current]?.mode === 'fill') sfx.fx('fx_beep', { vol: 0.45 });
  if (fill) {
    // The block and its picture change together; setting one alone would let them differ.
    block.skin = fill;
    worldR.setSkin(block, fill);
  }
  burst(engine, at, color, 14, 3);
  fxAdd.spawn({ pos: at, vel: rising, spread: 0.9, life: 0.8, size: 3 / pixelsPerUnit, alpha: 0.9 }, 6);
  // Blocks cleaned at 0, 0.2 and 0.4 seconds chime at 0 and 0.4. The one between still bursts,
  // scores and fires its rules. A new run resets `chimeT` to minus infinity, so its first block
  // always chimes.
  if (stats.time - play.chimeT > chimePause) {
    play.chimeT = stats.time;
    sfx.play('crystal', { pitch: 1.1 + 0.3 * Math.random(), vol: 0.6 });
  }
  eng.score += numberOf(engine.comp('cleaning'), 'points', 0);
  // The score is added first, so rules see it with this block counted, and `change` comes last,
  // after what the `clean` rules have done.
  rules.fire('clean', group);
  rules.fire('change');
}
