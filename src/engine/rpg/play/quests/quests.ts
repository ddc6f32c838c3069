// How the hero's quests stand, and how they go on.
import { translate } from '../../../base/language';
import type { GoalType, Quest } from '../../data/design';
import type { QuestState } from '../../data/heroes';
import { itemName, makeConsumable, rollItemFor } from '../../data/items';
import { rarityColors } from '../../data/tables';
import { goldColor, sound } from '../effects';
import { difficultyOf, type RpgGame } from '../game';
import { achieve, addGold, gainXp } from '../heroState';
import { bringCount, giveItem, takeItems } from '../loot/bag';
import { saveNow } from '../saving';
import { after } from '../waits';
import { spawnAlly, spawnMob } from '../world/spawn';
import { openGroup } from './gates';

/** What is lightest about a reward's item, and how much above the hero's level it is. */
const rewardItems = {
  magic: { minRarity: 1, above: 1 },
  rare: { minRarity: 2, above: 1 },
  unique: { minRarity: 3, above: 2 },
} as const;

/** Seconds from the last hand-in to the ending's story, and until it is tried again. */
const endingDelay = 2.5;
/**
 * Short, so that the story follows soon after the hero is up again.
 */
const endingPause = 0.5;

/**
 * For callers that have only an id; one that the design doesn't know is locked.
 */
export function questState(game: RpgGame, id: string): QuestState {
  const quest = game.design.quests.find(entry => entry.id === id);
  return quest ? stateOf(game, quest) : 'locked';
}

/**
 * An entry of the hero's own outweighs what the quest requires, so a quest once begun is never
 * locked again. Without an entry, the required quest must be done; ready isn't enough.
 */
export function stateOf({ hero }: RpgGame, { id, requires }: Quest): QuestState {
  const known = hero?.quests[id];
  if (known) return known.s;
  return !requires || hero?.quests[requires]?.s === 'done' ? 'available' : 'locked';
}

/** How many of what it asks for. */
export function goalCount({ goal }: Quest): number {
  return goal.n ?? 1;
}

/** Who wants to hear of it in the end. */
export function turnInOf({ giver, turnin = giver }: Quest): string {
  return turnin;
}

export function acceptQuest(game: RpgGame, quest: Quest): void {
  const { hero, host, ui } = game;
  if (!hero || stateOf(game, quest) !== 'available') return;
  // The entry must exist before the checks below: questReady acts only on a quest that is active.
  hero.quests[quest.id] = { s: 'active', n: 0 };
  sound(game, 'rpg_quest', 'checkpoint');
  host.toast(translate('Nova missão: {q}', { q: translate(quest.name) }), goldColor);
  const { target, type } = quest.goal;
  // The place may have been reached long ago and no event may come again, so the goal is met at
  // once.
  if (type === 'reach' && hero.wps.includes(target)) questReady(game, quest);
  if (type === 'boss') callBoss(game, target);
  ui.refresh();
  saveNow(game);
}

/** Who was beaten before anybody asked for it stands in his place again. */
function callBoss(game: RpgGame, id: string): void {
  // The places in design.bosses belong to the level outside, so inside a dungeon nobody is put
  // there.
  const place = game.dungeon ? undefined : game.design.bosses.find(({ mob }) => mob === id);
  if (!place || game.units.some(({ dead, mobId }) => !dead && mobId === id)) return;
  spawnMob(game, id, ...place.pos, place.level, { boss: true });
}

/**
 * One event counts for every active quest with the same type and target. Bring goals don't pass
 * through here; talkTo compares them with the bag.
 */
export function questEvent(game: RpgGame, type: GoalType, target: string): void {
  for (const quest of game.design.quests) {
    const { goal } = quest;
    const state = game.hero?.quests[quest.id];
    if (state?.s !== 'active' || goal.type !== type || goal.target !== target) continue;
    state.n++;
    if (state.n >= goalCount(quest)) questReady(game, quest);
    else if (type === 'kill') game.ui.questTick(quest, state.n);
  }
}

/** Its goal is met. */
export function questReady(game: RpgGame, quest: Quest): void {
  const { design, hero, host, ui } = game;
  const state = hero?.quests[quest.id];
  // Lets a goal be met only once, so toast and sound don't repeat.
  if (!hero || state?.s !== 'active') return;
  state.s = 'ready';
  if (quest.dungeon) {
    // The spreads keep the other dungeons, and what else is recorded of this one.
    hero.dungeons = { ...hero.dungeons, [quest.dungeon]: { ...hero.dungeons?.[quest.dungeon], done: true } };
    ui.banner(translate('Masmorra completa!'), translate('O baú da masmorra foi destrancado'), goldColor);
    // Works only because the state is ready by now. completeQuest saves, so this branch needn't.
    completeQuest(game, quest);
    return;
  }
  const npc = turnInOf(quest);
  // Who talks with him already needn't come back.
  if (quest.goal.type !== 'talk' || quest.goal.target !== npc) {
    const n = translate(design.npcs[npc]?.name ?? '');
    host.toast(translate('Missão cumprida: volte a falar com {n}', { n }), '#7aff9a');
  }
  sound(game, 'rpg_quest', 'checkpoint', { pitch: 1.2 });
  ui.refresh();
  saveNow(game);
}

/** The hero hands it in. */
export function completeQuest(game: RpgGame, quest: Quest): void {
  const { hero, ui } = game;
  const state = hero?.quests[quest.id];
  if (!hero || state?.s !== 'ready') return;
  const { target, type } = quest.goal;
  if (type === 'bring') {
    // The bag may have changed since the quest became ready, so it is counted again before
    // anything is taken or given.
    if (bringCount(game, target) < goalCount(quest)) {
      state.s = 'active';
      return;
    }
    // Takes no more than was asked for: with 4 in the bag and a goal of 3, one stays.
    takeItems(game, target, goalCount(quest));
  }
  // Done before the reward, so that the achievement below counts this quest too.
  hero.quests[quest.id] = { s: 'done', n: goalCount(quest) };
  giveReward(game, quest);
  achieve(game, 'rpg_quests', Object.values(hero.quests).filter(({ s }) => s === 'done').length, 'max');
  sound(game, 'rpg_quest_done', 'portal');
  ui.banner(translate('Missão concluída'), translate(quest.name), goldColor);
  if (quest.reward.ending) {
    hero.ended = true;
    hero.endingDue = true;
    after(game, endingDelay, () => tellEnding(game));
  }
  ui.refresh();
  saveNow(game);
}

function giveReward(game: RpgGame, { reward }: Quest): void {
  const { ally, gold, item, opens, potions, xp } = reward;
  const difficulty = difficultyOf(game);
  // Experience and gold grow with the difficulty: 120 points at a third more are 160. Only gold is
  // rounded here.
  if (xp) gainXp(game, xp * difficulty.xp);
  if (gold) addGold(game, Math.round(gold * difficulty.gold));
  if (potions) giveItem(game, makeConsumable('pocao_vida', potions));
  if (item) giveRewardItem(game, reward);
  if (ally) winAlly(game, ally);
  if (opens) openGroup(game, opens);
}

/**
 * A reward that names no kind counts as magic. For a hero of level 5, a unique one is rolled for
 * level 7 with a rarity of at least 3.
 */
function giveRewardItem(game: RpgGame, { item = 'magic', slot }: Quest['reward']): void {
  const { hero, host } = game;
  if (!hero) return;
  const { above, minRarity } = rewardItems[item];
  const found = rollItemFor(hero.cls, hero.level + above, { minRarity, slot });
  giveItem(game, found);
  const color = rarityColors[found.rarity] ?? rarityColors[0];
  host.toast(translate('Recompensa: {i}', { i: itemName(found) }), color);
}

/**
 * His figure among the people is only hidden and stays in npcs; the one who fights along is
 * spawned apart from it.
 */
function winAlly(game: RpgGame, id: string): void {
  const { hero, npcs } = game;
  if (hero) hero.ally = true;
  for (const { actor, npc } of npcs) if (npc === id) actor.isHidden = true;
  spawnAlly(game, id);
  achieve(game, 'rpg_ally');
}

/** The ending is told, then the player chooses how to go on. Waits for a hero who has just fallen. */
export function tellEnding(game: RpgGame): void {
  const { design, heroUnit, phase, ui } = game;
  if (phase !== 'play' || !heroUnit || heroUnit.dead) {
    // Tries again every half second until the hero stands and the phase is play. That also keeps a
    // second call from opening a story over one that is being told.
    after(game, endingPause, () => tellEnding(game));
    return;
  }
  game.phase = 'story';
  ui.openStory(design.story.ending, () => {
    game.phase = 'play';
    ui.openNightmare();
  });
}
