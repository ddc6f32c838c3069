// The tool in the player's hand and on the screen, brought up to date in every frame.
import type { ComponentRecord } from '../../level/definition';
import { numberOf } from '../../level/values';
import type { Engine } from '../../run/engine';
import type { EngineState } from '../../run/states';
import { powersBar } from '../powers/powersScreens';
import { rechargeShield } from '../powers/upgrades';
import { refillAtWater } from '../powers/waterPack';
import { fadeFlashes, rehearseFlashes } from './flashes';
import { holdOwned, spins, toolSlots, toolSprite } from './kits';
import { rehearseMissiles } from './missiles';

/** The tool shows in these. */
const toolStates: ReadonlySet<EngineState> = new Set<EngineState>(['playing', 'rotating', 'paused']);

/** `dt` is real time. */
export function updateWeapon(engine: Engine, dt: number): void {
  const { avatar, state } = engine;
  const combat = engine.comp('combat');
  const shows = combat !== undefined && engine.ctrl !== 'platformer' && toolStates.has(state);
  avatar.setTool(shows ? toolSprite(engine) : undefined);
  if (combat) showBar(engine, shows);
  else engine.arms.bar?.hotbar([], engine.arms.kit, undefined, false);
  showTouchButtons(engine, combat);
  if (combat || engine.has('spells')) rehearse(engine);
  // Also when the blow has ended the level.
  if (state !== 'paused') fadeFlashes(engine, dt * engine.timeScale);
  if (!shows || state !== 'playing') return;
  rechargeShield(engine, dt);
  refillAtWater(engine);
}

/** Whether the Tab key changes tools now, or leads through an open list of them; else it is the page's. */
export function usesTab(engine: Engine): boolean {
  if (engine.arms.bar?.open) return true;
  return engine.state === 'playing' && engine.has('combat') && !engine.ui.current;
}

function showBar(engine: Engine, shows: boolean): void {
  const { arms, cut, rules, ui } = engine;
  const water = rules.count('mochila') > 0 ? arms.water / 100 : undefined;
  powersBar(engine).hotbar(toolSlots(engine), arms.kit, water, shows && !cut && ui.current === undefined);
}

/** A button fills while what it does is not yet to be had again. */
function showTouchButtons(engine: Engine, combat: ComponentRecord | undefined): void {
  const { arms, ui } = engine;
  const tool = combat && holdOwned(engine) ? toolSlots(engine).find(({ id }) => id === arms.kit) : undefined;
  ui.touch.setTool(tool?.icon);
  if (combat) {
    const rest = arms.spinT / Math.max(0.01, numberOf(combat, 'spinCooldown', 0));
    ui.touch.setAttacks(tool && 0, tool && spins(engine, combat) ? rest : undefined);
    return;
  }
  const spells = engine.comp('spells');
  ui.touch.setAttacks(
    spells && missingMana(engine, spells, 'missileCost'),
    spells && spells.nova !== false ? missingMana(engine, spells, 'novaCost') : undefined,
  );
}

/** The part of a spell's cost that the player lacks. */
function missingMana({ eng }: Engine, spells: ComponentRecord, cost: 'missileCost' | 'novaCost'): number {
  const needed = numberOf(spells, cost, 0);
  return needed > eng.mana ? 1 - eng.mana / needed : 0;
}

/** What blows and spells look like is in the level's next picture already: the first blow would halt the game else. */
function rehearse(engine: Engine): void {
  const { adventure } = engine;
  if (adventure.armsDrawn) return;
  adventure.armsDrawn = true;
  rehearseFlashes(engine);
  rehearseMissiles(engine);
}
