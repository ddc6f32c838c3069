// What the people of a level say, and what they take and give for it.
import { Vector3 } from 'three';
import { isRecord } from '../base/records';
import type { Npc } from '../entities/createEntity';
import { levelTable } from '../level/campaign';
import type { EntityDef } from '../level/definition';
import { textOf } from '../level/values';
import type { Engine } from '../run/engine';
import { puffBlocks } from '../run/play/effects';
import { later } from '../run/play/later';
import { giveItem } from './items';
import { amountOf, idOf, textsOf } from './levelRecords';
import type { RuleEngine } from './ruleEngine';

export interface NpcTrade {
  /** The item that the player pays with, and the one that he gets; empty for none. */
  readonly need: string;
  readonly needN: number;
  readonly give: string;
  readonly giveN: number;
  readonly once: boolean;
  /** Said when the trade is made, when the player has too little, and once it has been made. */
  readonly okLines: readonly string[];
  readonly missLines: readonly string[];
  readonly doneLines: readonly string[];
  /** The block group that the trade takes out of the way for good. */
  readonly opens: string;
  readonly leave: boolean;
}

interface TalkPlan {
  readonly lines: readonly string[];
  /** The trade to be made once all has been said. */
  readonly deal?: NpcTrade;
}

const leaveTime = 400;

const place = new Vector3();

/** What the villager has to say to a player with these items. */
export function planTalk(rules: RuleEngine, { def, traded }: Npc): TalkPlan {
  const usual = textsOf(isWaiting(def) ? def.waiting : def.lines, ['…']);
  const trade = readTrade(def.trade);
  if (!trade) return { lines: usual };
  if (traded && trade.once) return { lines: textsOf(trade.doneLines, usual) };
  const pays = !trade.need || rules.count(trade.need) >= trade.needN;
  return pays ? { lines: textsOf(trade.okLines, usual), deal: trade } : { lines: textsOf(trade.missLines, usual) };
}

/** The door beside them leads to a level that the game doesn't have yet. */
function isWaiting(def: EntityDef): boolean {
  const level = textOf(def, 'waitsFor');
  return level !== '' && !levelTable[level];
}

/** Whether the villager has something to trade, and has not done so yet. */
export function hasOpenTrade({ def, traded }: Npc): boolean {
  return !traded && readTrade(def.trade) !== undefined;
}

export function makeTrade(engine: Engine, npc: Npc, { give, giveN, leave, need, needN, opens }: NpcTrade): void {
  engine.rules.add(need, -needN);
  if (give) giveItem(engine, give, giveN, '#7fff9a');
  npc.traded = true;
  engine.sfx.play('heart');
  if (opens) openWay(engine, opens);
  if (leave) later(engine, leaveTime, () => vanish(engine, npc));
}

function openWay(engine: Engine, group: string): void {
  const changed = engine.world.setGroupHidden(group, true);
  if (changed.length === 0) return;
  puffBlocks(engine, changed, 60, 8);
  engine.shake = Math.max(engine.shake, 0.2);
  engine.sfx.play('lever');
}

/** A villager leaves for good. */
export function vanish(engine: Engine, npc: Npc): void {
  npc.remove();
  engine.burst(npc.center(place), '#ffffff', 30, 4);
}

function readTrade(stored: unknown): NpcTrade | undefined {
  if (!isRecord(stored)) return undefined;
  const need = idOf(stored.need);
  const give = idOf(stored.give);
  if (!need && !give) return undefined;
  return {
    need,
    needN: amountOf(stored, 'needN', 1),
    give,
    giveN: amountOf(stored, 'giveN', 1),
    once: stored.once !== false,
    okLines: textsOf(stored.okLines),
    missLines: textsOf(stored.missLines),
    doneLines: textsOf(stored.doneLines),
    opens: textOf(stored, 'opens'),
    leave: stored.leave === true,
  };
}
