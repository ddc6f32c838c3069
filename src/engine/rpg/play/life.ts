// How a hero's time in a level begins, goes on, and ends.
import { translate } from '../../base/language';
import { takeRestart } from '../../gamekit/restart';
import { decodeBits } from '../data/bits';
import { loadHeroes, newHero, type RpgHero } from '../data/heroes';
import { rollItem } from '../data/items';
import { allyId, equipSlots } from '../data/tables';
import { classOf, difficultyOf, isTraining, type RpgGame } from './game';
import { achieve, refreshStats } from './heroState';
import { layGround } from './loot/ground';
import { closePortals } from './loot/portals';
import { place } from './move';
import { setGates } from './quests/gates';
import { acceptQuest, questState, tellEnding } from './quests/quests';
import { saveNow } from './saving';
import { showSelectScene } from './selectScene';
import { endWhirl } from './skills/whirl';
import { teleport } from './teleport';
import { RpgUnit } from './unit';
import { resume } from './world/resume';
import { spawnAll, spawnAlly } from './world/spawn';
import { dungeonDone } from './zones';

export const restartKind = 'rpg';

const ambience = 'rpg-amb';
/** Where a hero stands who comes out of a dungeon, from its door. */
const beforeDoor = { x: 1, z: -1.5 } as const;
/** And one who has fallen, or travels, from the first travel point. */
const besidePoint = 1.5;

/** Play starts: with the hero who came from another level or plays on in this one, or with the choice of one. */
export function begin(game: RpgGame): void {
  const { cfg, design, host, ui } = game;
  const id = takeRestart(restartKind) ? resume.playingId : resume.heroId;
  resume.heroId = resume.playingId = undefined;
  if (cfg.ambience) host.loop(ambience, cfg.ambience, { vol: cfg.ambienceVolume });
  if (isTraining(game)) {
    startTest(game, Object.keys(design.classes)[0] ?? '', 10, 5);
    return;
  }
  const hero = loadHeroes().find(known => known.id === id);
  if (hero) {
    startHero(game, hero);
    return;
  }
  game.phase = 'select';
  showSelectScene(game, true);
  ui.openSelect();
}

/** The engine's title has opened over the game. */
export function idle(game: RpgGame): void {
  saveNow(game);
  game.phase = 'idle';
  // The door that he has used may have led nowhere.
  resume.heroId = undefined;
  endWhirl(game);
  game.ui.hideAll();
  game.host.loop(ambience);
  showSelectScene(game, true);
}

export function startHero(game: RpgGame, chosen: RpgHero): void {
  const { cfg, host, ui } = game;
  if (game.phase === 'select' || game.phase === 'idle') game.viewH = cfg.zoom;
  const heroes = loadHeroes();
  // Since he was read, another tab may have played on with him.
  const hero = heroes.find(({ id, last }) => id === chosen.id && last !== chosen.last) ?? chosen;
  game.hero = hero;
  resume.playingId = hero.id;
  const classes = new Set([hero, ...heroes].map(({ cls }) => cls));
  achieve(game, 'rpg_classes', classes.size, 'max');
  showSelectScene(game, false);
  clearWorld(game);
  readFog(game, hero);
  setGates(game);
  layGround(game);
  standUp(game, hero);
  setAlly(game, hero);
  spawnAll(game);
  game.phase = 'play';
  ui.openHud();
  enterDungeonLevel(game);
  if (!hero.introSeen) tellIntro(game, hero);
  // Who left the page during the ending chooses now how to go on.
  else if (hero.endingDue) tellEnding(game);
  host.cam.target.set(game.heroUnit?.x ?? 0, host.cam.target.y, game.heroUnit?.z ?? 0);
  saveNow(game);
}

/** Nothing of the last hero's time may reach into the next one's. */
function clearWorld(game: RpgGame): void {
  const { areas, buff, control, cooldowns, damageLog, effects, loot, popups, potionHeal, projectiles, units, waits } =
    game;
  endWhirl(game);
  closePortals(game);
  for (const list of [areas, damageLog, effects, loot, popups, projectiles, units, waits]) list.length = 0;
  for (const skill of Object.keys(cooldowns)) delete cooldowns[skill];
  game.heroUnit = undefined;
  buff.t = potionHeal.t = 0;
  game.portalCast = game.dodgeTime = game.doorTime = game.time = game.saveTime = game.exploreTime = 0;
  game.damageTotal = 0;
  game.bossNear = game.zoneNow = undefined;
  control.order = control.selected = control.hover = control.hoverLoot = undefined;
  control.wish.t = 0;
  control.stick.x = control.stick.y = 0;
  control.movedAt = Number.NEGATIVE_INFINITY;
}

function readFog({ explored, grid, host }: RpgGame, { explored: old, exploredW, fog }: RpgHero): void {
  const { id } = host.def;
  const seen = fog?.[id] ?? (id === 'vale' && old ? { w: exploredW ?? grid.W, b: old } : undefined);
  if (seen?.w === grid.W) explored.set(decodeBits(seen.b, explored.length));
  else explored.fill(0);
}

function standUp(game: RpgGame, hero: RpgHero): void {
  const { cfg, grid, host, units } = game;
  const { resource, sheet } = classOf(game);
  const unit = new RpgUnit('hero', 0, { sheet, h: cfg.heroHeight });
  unit.name = hero.name;
  game.heroUnit = unit;
  refreshStats(game);
  game.hp = game.stats.maxHp;
  game.res = resource.start ? game.stats.maxRes : 0;
  let [x, z] = placeOf(game, hero);
  hero.where = host.def.id;
  if ((x === 0 && z === 0) || !grid.walkable(x, z)) [x, , z] = host.def.start.pos;
  place(game, unit, x, z);
  units.push(unit);
}

/** Where he was last, or the dungeon's door if he comes out of one. */
function placeOf({ design, host }: RpgGame, { pos, where }: RpgHero): readonly [x: number, z: number] {
  const { id } = host.def;
  if (where === undefined || where === id) return pos;
  const left = design.dungeons?.find(({ from, level }) => level === where && from === id);
  return left ? [left.entrance[0] + beforeDoor.x, left.entrance[1] + beforeDoor.z] : [0, 0];
}

/** Who goes with the hero doesn't stand about in the village. */
function setAlly(game: RpgGame, { ally }: RpgHero): void {
  for (const npc of game.npcs) npc.actor.isHidden = ally && npc.npc === allyId;
  if (ally) spawnAlly(game, allyId);
}

function enterDungeonLevel(game: RpgGame): void {
  const { design, dungeon, ui } = game;
  if (!dungeon || isTraining(game)) return;
  const isDone = dungeonDone(game, dungeon.id);
  const sub = isDone
    ? translate('Masmorra completa ✔ · os monstros voltaram')
    : translate('Masmorra · nível {n}', { n: dungeon.mlevel + difficultyOf(game).lvl });
  ui.banner(translate(dungeon.name), sub, isDone ? '#ffd84a' : '#ff8a6a');
  const quest = design.quests.find(({ id }) => id === dungeon.quest);
  if (quest && !isDone && questState(game, quest.id) === 'available') acceptQuest(game, quest);
}

function tellIntro(game: RpgGame, hero: RpgHero): void {
  game.phase = 'story';
  game.ui.openStory(game.design.story.intro, () => {
    hero.introSeen = true;
    game.phase = 'play';
    saveNow(game);
  });
}

/** Somebody to try a class with; what he wears is magic. */
export function startTest(game: RpgGame, cls: string, level: number, rank: number): void {
  const { control, design, heroUnit, ui } = game;
  const { maxRank, potionMax, statPerLevel } = design.rules;
  const hero = newHero(translate('Treino'), cls);
  Object.assign(hero, { level, introSeen: true, gold: 9999, scrolls: 9, belt: { hp: potionMax, mp: potionMax } });
  const heroClass = design.classes[cls];
  const points = (level - 1) * statPerLevel;
  if (heroClass) hero.add[heroClass.main] += Math.ceil(points / 2);
  hero.add.vit += Math.floor(points / 2);
  const skills = heroClass?.skills ?? [];
  for (const id of skills) {
    if ((design.skills[id]?.unlock ?? 0) <= level) hero.ranks[id] = Math.min(maxRank, rank);
  }
  hero.rmb = skills.slice(1).find(id => (hero.ranks[id] ?? 0) > 0) ?? skills[0] ?? '';
  for (const slot of equipSlots) hero.equip[slot] = testItem(game, cls, level, slot);

  const at = heroUnit && { x: heroUnit.x, z: heroUnit.z };
  startHero(game, hero);
  if (at) teleport(game, at.x, at.z);
  control.order = undefined;
  ui.openTestPanel();
}

function testItem(
  { design }: RpgGame,
  cls: string,
  level: number,
  slot: (typeof equipSlots)[number],
): ReturnType<typeof rollItem> {
  const roll = () => rollItem(level, { minRarity: 1, cls, slot, luck: 0 });
  let item = roll();
  for (let again = 0; again < 20 && design.weapons[item.base]?.cls?.includes(cls) === false; again++) item = roll();
  return { ...item, req: Math.min(level, item.req) };
}

/** What he is and has stays his; all quests begin anew, at the level's start. */
export function nextDifficulty(game: RpgGame): void {
  const { design, hero, ui } = game;
  if (!hero || !design.difficulties[hero.diff + 1]) return;
  hero.diff++;
  hero.quests = {};
  hero.ended = hero.endingDue = false;
  saveNow(game);
  hero.pos = [0, 0];
  startHero(game, hero);
  const line = translate('Os monstros ficaram mais fortes… e os tesouros melhores.');
  ui.banner(translate(difficultyOf(game).name), line, '#ff5a4a');
}

/** He is whole again, at the first travel point, and a little poorer. */
export function respawnHero(game: RpgGame): void {
  const { design, hero, heroUnit, host, waypoints } = game;
  if (!hero || !heroUnit || game.phase !== 'dead') return;
  const loss = Math.floor(hero.gold * design.rules.deathGoldLoss);
  hero.gold -= loss;
  // What befell him as he fell is over.
  Object.assign(heroUnit, { dead: false, slow: 0, stun: 0, windup: 0 });
  heroUnit.actor.play('idle');
  refreshStats(game);
  game.hp = game.stats.maxHp;
  game.res = classOf(game).resource.start ? game.stats.maxRes : 0;
  const [point] = waypoints;
  if (point) teleport(game, point.x + besidePoint, point.z + besidePoint);
  else teleport(game, host.def.start.pos[0], host.def.start.pos[2]);
  game.phase = 'play';
  if (loss > 0) host.toast(translate('Você perdeu {n} de ouro', { n: loss }), '#ffb0a0');
  saveNow(game);
}
