// The levels behind the hub's doors: what the player takes along into them, and what he wins there for the hub.
import { crystalPiecesNeeded } from '../base/common';
import { translate } from '../base/language';
import { readNumber } from '../base/records';
import { type Door, Npc } from '../entities/createEntity';
import { hubLevelId, levelTable } from '../level/campaign';
import { colorPowerNames, colorPowerPalette } from '../level/colorPowers';
import type { ColorPower, LevelDef } from '../level/definition';
import { textOf } from '../level/values';
import type { Engine, Checkpoint as RespawnPoint } from '../run/engine';
import { levelsBehind } from '../run/load/levelOrder';
import type { LevelOpening } from '../run/menu/transition';
import { later, toastLater } from '../run/play/later';
import { openPortals } from '../run/play/portal';
import { type Hub, saveHub } from './hub';
import { loadHub } from './hubLoad';
import { changeStoredHub, type RescuedFriend } from './hubRecord';
import { pieceItem } from './items';
import { textsOf } from './levelRecords';
import { doorFront } from './places';
import { applyUpgrades } from './powers/upgrades';

/** Where the player comes back to, and what he has taken along. */
export interface HubReturn extends RespawnPoint {
  readonly carry: ReadonlyMap<string, number>;
  readonly colors: readonly ColorPower[];
}

const coin = 'moeda';
const powers = ['graveto', 'arma', 'vassoura', 'mochila', 'tiro', 'escudo', 'forca', 'vida'];

/** Coins for a level's first completion, unless it names another number. */
const usualReward = 10;

/** Milliseconds. */
const doorTime = 380;
const newsTime = 900;
const colorTime = 700;
const pieceTime = 500;

/** The items among the player's that work in every level. */
function powerItems({ rules }: Engine): Map<string, number> {
  return new Map(powers.map(item => [item, rules.count(item)] as const).filter(([, n]) => n > 0));
}

/** Stores the hub, and says how a level opens from its door. */
export function visitBy(engine: Engine, hub: Hub, door: Door): LevelOpening {
  const { unlocked, view } = engine;
  const pos = doorFront(engine, door);
  hub.safePos = pos;
  saveHub(engine);
  const hubReturn = { pos, view, carry: powerItems(engine), colors: [...unlocked] };
  return {
    intro: true,
    after: [new Promise(resolve => setTimeout(resolve, doorTime))],
    onLeave: () => {
      engine.hubReturn = hubReturn;
    },
    onLoad: () => bringAlong(engine),
  };
}

/** Gives the player what he took along from the hub into the level that was just loaded. */
export function bringAlong(engine: Engine): void {
  const { hubReturn, rules, unlocked } = engine;
  if (!hubReturn) return;
  for (const [item, n] of hubReturn.carry) rules.items.set(item, n);
  for (const color of hubReturn.colors) unlocked.add(color);
  applyUpgrades(engine);
  engine.hp = engine.maxHp;
  openPortals(engine);
  engine.refreshHud();
}

/**
 * A level was completed. What that wins for the hub is stored at once: most of it can be won only once, and there are
 * many ways out of a level. Returns what the player may read of it.
 */
export function storeWinnings(engine: Engine): string[] {
  const { def, progress, rules } = engine;
  if (!engine.hubReturn && !isBehindDoor(def)) return [];
  const isFirst = !progress.level(def.id).done;
  const reward = isFirst ? (readNumber(def.reward) ?? usualReward) : 0;
  const piece = isFirst ? colorPowerNames.filter(color => color === def.piece) : [];
  const rescued = engine.entities.flatMap(entity => (entity instanceof Npc ? (rescue(entity, def) ?? []) : []));
  const n = rules.count(coin) + reward;
  const won = n > 0 ? [coinsText(n)] : [];
  changeStoredHub(({ coins, friends, items, pieces }) => {
    for (const color of piece) {
      const had = (items[pieceItem(color)] ?? 0) + pieces.filter(other => other === color).length;
      won.push(pieceText(color, had + 1));
    }
    return {
      coins: coins + n,
      pieces: [...pieces, ...piece],
      friends: { ...Object.fromEntries(rescued.map(friend => [friend.id, friend])), ...friends },
    };
  });
  return won;
}

function coinsText(n: number): string {
  return n === 1 ? translate('+1 moeda da fase') : translate('+{n} moedas da fase', { n });
}

function pieceText(color: ColorPower, n: number): string {
  const c = translate(colorPowerPalette[color].name).toLowerCase();
  return translate('Pedaço do cristal {c}: {n}/{m}', { c, n, m: crystalPiecesNeeded });
}

/** A power that was bought behind a door is the player's everywhere, at once. */
export function keepPower(engine: Engine, item: string): void {
  const { def, hub, hubReturn, rules } = engine;
  if (hub || (!hubReturn && !isBehindDoor(def))) return;
  const n = rules.count(item);
  if (hubReturn) engine.hubReturn = { ...hubReturn, carry: new Map([...hubReturn.carry, [item, n]]) };
  changeStoredHub(({ items }) => ({ items: { ...items, [item]: Math.max(n, items[item] ?? 0) } }));
}

/** The player leaves a level before its end: he keeps the coins. */
export function storeCoins({ rules }: Engine): void {
  changeStoredHub(({ coins }) => ({ coins: coins + rules.count(coin) }));
}

/** The page is about to go: what has not been stored yet is stored now. It may come back and go on, so coins move. */
export function storeAtParting(engine: Engine): void {
  saveHub(engine);
  if (!engine.hubReturn || engine.state === 'complete') return;
  storeCoins(engine);
  engine.rules.items.set(coin, 0);
}

export function returnToHub(engine: Engine): void {
  loadHub(engine);
  engine.startGame(true);
}

/** The player is in the hub: he gets what he has won for it, and hears what has changed. */
export function receiveWinnings(engine: Engine, { coins, news, pieces }: Hub): void {
  for (const text of news) toastLater(engine, newsTime, translate(text), '#7fff9a');
  if (coins > 0) {
    engine.rules.add(coin, coins);
    engine.ui.toast(coinsText(coins), '#ffd21f');
  }
  for (const color of pieces) receivePiece(engine, color);
  engine.refreshHud();
}

function receivePiece(engine: Engine, color: ColorPower): void {
  const { rules, sfx, ui, unlocked } = engine;
  const { main, name } = colorPowerPalette[color];
  const c = translate(name).toLowerCase();
  rules.add(pieceItem(color), 1);
  const n = rules.count(pieceItem(color));
  if (n < crystalPiecesNeeded || unlocked.has(color)) {
    toastLater(engine, pieceTime, pieceText(color, n), main);
    return;
  }
  unlocked.add(color);
  later(engine, colorTime, () => {
    ui.flashScreen(main, 0.6);
    sfx.play('crystal', { pitch: 0.8 });
    ui.toast(translate('Cristal {c} completo! O {c} agora funciona no mundo todo.', { c }), main);
  });
}

function isBehindDoor({ id }: LevelDef): boolean {
  const hub = hubLevelId === undefined ? undefined : levelTable[hubLevelId];
  return (
    hub?.entities.some(
      entity => entity?.type === 'door' && levelsBehind(textOf(entity, 'level')).some(level => level.id === id),
    ) === true
  );
}

function rescue({ def, name }: Npc, level: LevelDef): RescuedFriend | undefined {
  const id = textOf(def, 'friend');
  if (!id) return undefined;
  return { id, name, look: textOf(def, 'look'), level: level.id, thanks: textsOf(def.thanks), met: false };
}
