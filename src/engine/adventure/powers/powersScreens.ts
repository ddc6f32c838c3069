// The shop and the list of the player's powers. The game stands still behind them.
import type { CarriedRecord } from '../../level/definition';
import type { Engine } from '../../run/engine';
import { PowersBar } from '../../ui/powersBar';
import { selectTool } from '../arms/kits';

/** The one bar of the engine, made by its first use. */
export function powersBar(engine: Engine): PowersBar {
  engine.arms.bar ??= new PowersBar(engine.ui.el, kit => selectTool(engine, kit));
  return engine.arms.bar;
}

/** Lists what the player owns. */
export function openPowers(_engine: Engine): void {}

/** Offers what a villager sells: the `shop` of its definition. */
export function openShop(_engine: Engine, _title: string, _offers: readonly CarriedRecord[]): void {}

/** Closes an open screen when the player asks for it; the first thing in a frame. */
export function closeByKeys(_engine: Engine): void {}
