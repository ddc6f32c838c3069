// What lies on the ground or grows there goes to the hero.
import { randomRange } from '../../../base/chance';
import { translate } from '../../../base/language';
import { itemName, makeConsumable, type RpgItem, stackEntry } from '../../data/items';
import { rpgPrefs } from '../../data/prefs';
import { rarityColors } from '../../data/tables';
import { goldColor, ground, pixel, popup, puff, sound } from '../effects';
import type { GatherNode, RpgGame, RpgLoot } from '../game';
import { achieve, addGold } from '../heroState';
import { questReady } from '../quests/quests';
import { saveNow } from '../saving';
import { addToInv, beltRoom, stow, tellBagFull } from './bag';
import { hopTime, removeLoot } from './drops';

/** He picks up what is nearer than this. */
const reach = 1;

/** Once a frame: what is picked up by walking over it. */
export function updateLoot(game: RpgGame): void {
  const { heroUnit, loot } = game;
  if (!heroUnit || heroUnit.dead) return;
  let took = false;
  // Goes from the last to the first, so that taking one out shifts only entries already looked at.
  for (let i = loot.length - 1; i >= 0; i--) {
    const found = loot[i];
    // Cheap tests come first, the look at settings and belt last. The distance must be below
    // reach: something exactly 1 away stays.
    if (!found || found.t < hopTime || heroUnit.dist(found) >= reach || !comesAlong(game, found)) continue;
    take(game, found);
    took = true;
  }
  // One save for the whole frame, however many things were taken in it.
  if (took) saveNow(game);
}

/**
 * Gold depends on the player's setting alone. A potion comes only while the belt has room for its
 * kind: if 3 of 5 potions stay on the ground beside a full bag, the belt is full by then, so the
 * next frame doesn't try again and repeat the message.
 */
function comesAlong(game: RpgGame, { gold, item, quest }: RpgLoot): boolean {
  if (gold > 0) return rpgPrefs().autoGold;
  return quest !== undefined || (item?.kind === 'potion' && beltRoom(game, item.base) > 0);
}

/** What he has found is kept at once: a page may be closed at any moment. */
export function pickUp(game: RpgGame, loot: RpgLoot): void {
  // An order to fetch it may outlast it.
  if (!game.loot.includes(loot)) return;
  // Neither distance nor hop is checked here, unlike in updateLoot; whoever calls this has to have
  // brought the hero close enough.
  take(game, loot);
  saveNow(game);
}

/**
 * The order of the cases matters: what a quest collects carries an item as well, and would land in
 * the bag if that were asked first. Saving is left to the callers.
 */
function take(game: RpgGame, loot: RpgLoot): void {
  const { gold, item, quest } = loot;
  if (gold > 0) takeGold(game, loot);
  else if (quest !== undefined) takeQuestItem(game, loot, quest);
  else if (item) takeItem(game, loot, item);
}

function takeGold(game: RpgGame, loot: RpgLoot): void {
  const { gold, x, z } = loot;
  removeLoot(game, loot);
  addGold(game, gold);
  // Each coin sounds a little higher than those whose numbers still rise.
  const rising = game.popups.filter(({ color, text }) => color === goldColor && text.startsWith('+')).length;
  // Comes after the count above, so a coin doesn't count its own number: the first sounds at 0.9,
  // the next at 0.95, and from eight rising numbers on the pitch stays at 1.3.
  popup(game, x, 1.3, z, `+${gold}`, goldColor);
  sound(game, 'rpg_coin', 'crystal', { pitch: Math.min(1.3, 0.9 + 0.05 * rising), vol: 0.6 });
}

/**
 * The thing leaves the ground whether or not a quest still wants it, and never enters the bag;
 * only the counter in the hero's quest record grows.
 */
function takeQuestItem(game: RpgGame, loot: RpgLoot, id: string): void {
  const { design, hero, host } = game;
  removeLoot(game, loot);
  sound(game, 'rpg_pickup', 'crystal');
  for (const quest of design.quests) {
    const { n: wanted = 1, target, type } = quest.goal;
    const state = hero?.quests[quest.id];
    // Only active quests count. Once questReady has moved a quest on, further finds no longer
    // raise its number, so it stays at 5/5.
    if (type !== 'collect' || target !== id || state?.s !== 'active') continue;
    state.n++;
    host.toast(`${translate(stackEntry(id)?.name ?? id)} ${state.n}/${wanted}`, goldColor);
    if (state.n >= wanted) questReady(game, quest);
  }
  game.ui.refresh();
}

function takeItem(game: RpgGame, loot: RpgLoot, item: RpgItem): void {
  // Stowing comes before removal: without a place the loot stays in the list, holding whatever
  // part of a stack didn't fit.
  const place = stow(game, item);
  if (place) {
    removeLoot(game, loot);
    if (item.rarity === 3) achieve(game, 'rpg_legendary');
    sound(game, 'rpg_pickup', 'crystal', { pitch: place === 'belt' ? 1.3 : 1 });
    const color = rarityColors[item.rarity] ?? rarityColors[0];
    // Only what goes into the bag shows its name; a potion for the belt is told by the higher
    // sound instead.
    if (place === 'bag') popup(game, loot.x, 1.3, loot.z, itemName(item), color);
  } else tellBagFull(game);
  game.ui.refresh();
}

/**
 * This one never doubles when gathered, and has its own sound and colour.
 */
const ore = 'minerio';

/**
 * The node is marked as used only after the bag has accepted the harvest, so a full bag costs
 * nothing and he can come back for it.
 */
export function gather(game: RpgGame, node: GatherNode): void {
  const { item: id, ready, x, z } = node;
  if (!ready) return;
  const isOre = id === ore;
  // The ore is ruled out before the dice are thrown; anything else gives two in about three of ten
  // cases.
  const count = !isOre && Math.random() < 0.3 ? 2 : 1;
  const item = makeConsumable(id, count);
  if (!addToInv(game, item)) {
    tellBagFull(game);
    return;
  }
  node.ready = false;
  // A fresh random span for each harvest, so nodes emptied together don't all return together.
  node.t = randomRange(60, 90);
  saveNow(game);
  popup(game, x, 1.7, z, `+${count} ${itemName(item)}`, '#9aff8a');
  puff(game, 14, [x, ground + 0.5, z], {
    up: 2,
    spread: 1.5,
    life: 0.6,
    size: 3 * pixel,
    color: isOre ? '#ff9a4a' : '#9aff8a',
    gravity: 5,
  });
  sound(game, isOre ? 'rpg_hit' : 'rpg_pickup', 'crystal', { pitch: [0.9, 1.2] });
  game.ui.refresh();
}

/** What has been gathered grows again. */
export function updateNodes({ nodes }: RpgGame, dt: number): void {
  for (const node of nodes) {
    if (node.ready) continue;
    // Runs only while the node is empty. It may end below zero, which does no harm, as the next
    // harvest sets it anew.
    node.t -= dt;
    node.ready = node.t <= 0;
  }
}
