// Treasure chests and stranded boats: they open when the farmer comes to them.
import type { Group } from 'three';
import { resourceIcons } from '../core/catalog/goods';
import { frameClock } from '../core/clock';
import { isInView } from '../core/culling';
import { particleBurst } from '../core/effects';
import { hitsFootprint, touchesFootprint } from '../core/ground/footprints';
import { isOutsideFarm } from '../core/ground/groundTests';
import { touchesRoad } from '../core/ground/roads';
import { setWalkTarget } from '../core/input';
import { distance, isNear, type Point } from '../core/math';
import { farmPlayer } from '../core/player';
import { saveFarm } from '../core/save/saveFarm';
import { session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { playSound } from '../core/sound';
import { farmScene } from '../core/stage';
import { dropTapTarget, setTapTarget } from '../core/tapTargets';
import { waits } from '../core/waits';
import { renderEggButton } from '../front/egg';
import { earnCoins, flyResource, showCoins } from '../front/gains';
import { addLabel, hideLabel, pinLabel } from '../front/labels';
import { showToast } from '../front/messages';
import { inHouse } from '../house/inside';
import { isAnyNear } from '../world/gathering/obstaclePlan';
import { obstacles } from '../world/gathering/obstacles';
import { isFreeForScenery } from '../world/gathering/placing';
import { coastAt } from '../world/terrain/coast';
import { inRiverBand, touchesBridge } from '../world/terrain/rivers';
import type { Zone } from '../world/terrain/zone';
import { isOwned, ownedZones } from '../world/terrain/zones';
import { type FindKind, makeFind, openFind, tickOpenings } from './chestLooks';
import { boatCoins, boatPlanks, chestReward } from './chestRewards';
import { boatPlace, chestPlace, mayHoldFinds } from './lootPlan';

/**
 * A find that lies there unopened. Its id is the key under which farmState.loot remembers the
 * opening.
 */
interface ChestMarker extends Readonly<Point> {
  readonly id: string;
  readonly kind: FindKind;
  readonly o: Group;
  readonly tag: HTMLElement;
}

/**
 * Closer than this to the farmer, a find opens by itself.
 */
const reach = 1.4;
const room = 0.8;
const sceneryRoom = 1.6;
const obstacleRoom = 1.3;
const boatLength = 2.6;

/**
 * The looks are counted in seconds of play through dt, the waits below in milliseconds of the
 * clock, so a wait also runs on while nobody plays.
 */
const firstLook = 30;
const secondsBetweenLooks = 60;
const mostChests = 3;
const spawnTries = 40;
const msToFirst = 480_000;
const shortestWait = 480_000;

export const chestMarkers: ChestMarker[] = [];

/** A zone's own finds are laid out once. */
const searched = new WeakSet<Zone>();
/**
 * Chests that turned up earlier are laid down again once, on the first tick.
 */
let chestsRestored = false;
let chestTimer = firstLook;

/** Lays the chest and the boat of a zone down, unless they were opened before. */
export function placeZoneLoot(zone: Zone): void {
  // A zone is marked as searched only after it may hold finds and is owned, so one that is bought
  // later still gets its turn.
  if (!mayHoldFinds(zone) || !isOwned(zone) || searched.has(zone)) return;
  searched.add(zone);
  const chestId = `${zone.key}#chest`;
  const chest = farmState.loot?.[chestId]
    ? undefined
    : chestPlace(zone, (place, isModest) => fits(zone, place, isModest));
  if (chest) addChestMarker(chestId, 'chest', chest);
  const boatId = `${zone.key}#boat`;
  // The boat is not asked to be dry, as a chest is, but it must keep clear of bridges over its
  // whole length.
  const boat = farmState.loot?.[boatId]
    ? undefined
    : boatPlace(zone, place => isOpenGround(place) && !touchesBridge(zone, place.x, boatLength));
  if (boat) addChestMarker(boatId, 'boat', boat);
}

/** Between its spots a zone has little room: whoever `isModest` is content with it. */
function fits(zone: Zone, place: Point, isModest: boolean): boolean {
  if (!isOpenGround(place) || !isDry(place)) return false;
  if (isFreeForScenery(zone, place.x, place.z, sceneryRoom)) return true;
  if (!isModest || zone.spots.length === 0) return false;
  // The modest test asks for a square of 1.2 free of roads and footprints, and 1.7 to each spot.
  // It helps only zones that have spots.
  const ground = { ...place, w: 1.2, d: 1.2 };
  return !touchesRoad(ground) && !touchesFootprint(ground) && !zone.spots.some(spot => isNear(spot, place, 1.7));
}

function isOpenGround(place: Readonly<Point>): boolean {
  const { x, z } = place;
  return !hitsFootprint(x, z, room) && !isOutsideFarm(x, z) && !isAnyNear(obstacles, place, obstacleRoom);
}

function isDry({ x, z }: Readonly<Point>): boolean {
  // The sea lies toward greater z: with the coast at 60, a chest has to stay below 59.2.
  return !inRiverBand(x, z) && z < coastAt(x) - room;
}

function addChestMarker(id: string, kind: FindKind, { x, z }: Readonly<Point>): void {
  const o = makeFind(kind);
  // Without its model a find is not laid down, and it does not count as opened either.
  if (!o) return;
  o.position.set(x, 0, z);
  // A chest shows its gold to the player.
  o.rotation.y = kind === 'boat' ? Math.PI / 2 + 0.3 : 0.8 * ((7 * x) % 1);
  farmScene.add(o);
  const tag = addLabel('htag');
  tag.textContent = kind === 'chest' ? '✨' : '⛵';
  const place = { x, z };
  // A tap only sends the farmer there; the opening itself comes from his nearness in tickChests.
  setTapTarget(o, { kind: 'thing', place, onTap: runs => setWalkTarget(place, runs) }, tag);
  chestMarkers.push({ id, kind, x, z, o, tag });
}

export function tickChests(dt: number): void {
  if (!chestsRestored) restoreChests();
  // On a visit nothing opens, and the timer for new chests stands still.
  if (session.visitId) return;
  tickOpenings(dt);
  // Runs backwards because opened markers are cut out on the way. A marker leaves the list before
  // it opens, so it cannot pay twice.
  for (let i = chestMarkers.length - 1; i >= 0; i--) {
    const marker = chestMarkers[i];
    if (!marker) continue;
    if (!inHouse && distance(marker, farmPlayer.o.position) < reach) {
      chestMarkers.splice(i, 1);
      openChest(marker);
    } else if (isInView(marker.x, 0, marker.z, 1.5)) {
      pinLabel(marker.x, 1.4 + 0.1 * Math.sin(3 * frameClock.time), marker.z, marker.tag);
    } else {
      hideLabel(marker.tag);
    }
  }
  chestTimer -= dt;
  if (chestTimer > 0) return;
  chestTimer = secondsBetweenLooks;
  spawnChest();
}

function restoreChests(): void {
  chestsRestored = true;
  // The list holds only chests that turned up by chance; those that belong to a zone come from
  // placeZoneLoot.
  for (const find of farmState.lootNew ?? []) {
    if (!farmState.loot?.[find.id]) addChestMarker(find.id, 'chest', find);
  }
}

/** A chest turns up somewhere, unless several wait already. Whoever has never left his first land looks for none. */
function spawnChest(): void {
  if (farmState.zones.length === 0) return;
  const now = Date.now();
  farmState.nextChest ??= now + msToFirst;
  // At the limit nextChest stays in the past, so a new chest may come at the first look after one
  // is opened. Boats do not count.
  if (now <= farmState.nextChest || chestMarkers.filter(({ kind }) => kind === 'chest').length >= mostChests) return;
  const land = ownedZones().filter(mayHoldFinds);
  for (let attempt = 0; attempt < spawnTries; attempt++) {
    const zone = land[Math.floor(Math.random() * land.length)];
    // Also ends the search when no owned zone may hold finds, since the list is then empty.
    if (!zone) return;
    // Keeps 1.5 from the borders: in a zone 27 wide, x lies at most 12 from the middle.
    const place = {
      x: zone.x + (Math.random() - 0.5) * (zone.w - 3),
      z: zone.z + (Math.random() - 0.5) * (zone.d - 3),
    };
    // He shall see it before it opens.
    if (distance(place, farmPlayer.o.position) < 2 * reach) continue;
    // The first 20 tries want full room, the other 20 are modest. If all fail, nextChest is
    // unchanged and the next look tries again.
    if (!fits(zone, place, attempt >= spawnTries / 2)) continue;
    farmState.nextChest = now + shortestWait + Math.floor(Math.random() * (waits.chest - shortestWait));
    const id = `c${now}`;
    farmState.lootNew ??= [];
    // The place is saved with the id, so that restoreChests can put the chest back where it was.
    farmState.lootNew.push({ id, ...place });
    addChestMarker(id, 'chest', place);
    showToast('✨ Um baú do tesouro apareceu na fazenda!');
    saveFarm();
    return;
  }
}

/** What is in it is the farmer's at once, and is seen when the lid is up. */
function openChest({ id, kind, x, z, o, tag }: ChestMarker): void {
  // The mark, the reward and the save all come before the lid moves, so leaving during the opening
  // neither loses the reward nor gives it twice.
  farmState.loot ??= {};
  farmState.loot[id] = 1;
  farmState.lootNew = farmState.lootNew?.filter(find => find.id !== id);
  // Tap target and label go at once, while the model stays until tickOpenings removes it.
  dropTapTarget(o);
  tag.remove();
  const show = kind === 'boat' ? takeBoat({ x, z }) : takeTreasure({ x, z });
  saveFarm();
  playSound('magic');
  // Runs once the lid is up, 0.35 seconds later, and only shows what has already been booked.
  openFind(o, kind, () => {
    particleBurst(x, z, '#ffd84a', 24);
    show();
  });
}

/** Gives what shows it. */
function takeBoat({ x, z }: Readonly<Point>): () => void {
  // The first land is not in the count: with two more zones it is 120 + 60 * 2 = 240 coins.
  const coins = boatCoins(farmState.zones.length);
  earnCoins(coins);
  farmState.res.tabua += boatPlanks;
  return () => {
    showCoins(x, 1.2, z, coins);
    flyResource(x, 1.2, z, resourceIcons.tabua, 'res', boatPlanks);
    showToast(`⛵ Barquinho encalhado: +${coins} 🪙 e ${boatPlanks} tábuas das madeiras dele`, 'gain');
  };
}

function takeTreasure({ x, z }: Readonly<Point>): () => void {
  // The draw happens here, once; the function returned shows this same reward. With two more zones
  // a chest of coins holds 200 + 90 * 2 = 380.
  const reward = chestReward(farmState.zones.length);
  const tell = (what: string): void => showToast(`🧰 Baú do tesouro: ${what}`, 'gain');
  switch (reward.kind) {
    case 'coins':
      earnCoins(reward.coins);
      return () => {
        showCoins(x, 1.2, z, reward.coins);
        tell(`+${reward.coins} 🪙`);
      };
    case 'material': {
      const { material, amount } = reward;
      farmState.res[material] += amount;
      return () => {
        flyResource(x, 1.2, z, resourceIcons[material], 'res', amount);
        tell(`+${amount} ${resourceIcons[material]}`);
      };
    }
    case 'egg':
      // The egg is counted and saved at once, but its button is redrawn only when the lid is up,
      // so it does not give the surprise away.
      farmState.ads++;
      return () => {
        renderEggButton();
        tell('um 📺 Ovo surpresa de presente!');
      };
  }
}
