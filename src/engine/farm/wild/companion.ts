// What the farmer's companion does for him: a dog brings goods and lost cows, a cat hunts pests.
import { distance, lengthOf, nearest, type Point } from '../core/math';
import { farmPlayer } from '../core/player';
import { collectFrom } from '../core/production/harvest';
import { isProducerReady, needsInput } from '../core/production/producerRules';
import { accessOf, isDamaged, type Producer, producers } from '../core/production/producers';
import { session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { activeHorde } from '../defence/activeHorde';
import { type Foe, hordeCritters } from '../defence/foes';
import { showToast } from '../front/messages';
import { popText } from '../front/pops';
import { strayCows } from '../world/life/strayCows';
import { petKinds } from './petKinds';
import { petObjects, strayPets } from './petList';
import { sendPet } from './tamedPets';

/** What is nearer the farmer takes himself. */
const fetchReach = { from: 1.2, to: 7 };
/**
 * Seconds between two looks for goods.
 */
const fetchPause = 1.2;
const cowReach = 12;
const huntReach = 12;
const bite = 0.8;
const pests: ReadonlySet<Foe['kind']> = new Set(['rato', 'gafanhoto']);

/**
 * Runs down only while a dog is the active pet.
 */
let dogFetchTimer = 0;

/**
 * Does nothing while the active pet has no object in the world or a farm is being visited. The dog
 * works at all times, the cat only during a 'praga'.
 */
export function tickCompanion(dt: number): void {
  const pet = farmState.activePet;
  if (!petObjects[pet] || session.visitId) return;
  const type = farmState.pets[pet];
  if (type === 'cao') {
    fetchGoods(pet, dt);
    bringCows();
  } else if (type === 'gato' && activeHorde?.type === 'praga') hunt(pet);
}

function fetchGoods(dog: number, dt: number): void {
  dogFetchTimer -= dt;
  if (dogFetchTimer > 0) return;
  // Set before the checks below, so a full bag or a search without result also waits for the next
  // turn instead of searching in each frame.
  dogFetchTimer = fetchPause;
  if (farmPlayer.bag.length >= farmPlayer.cap()) return;
  // Two passes: first what somebody waits for, then the first thing in the list that the dog may
  // bring, not the nearest.
  const found = producers.find(record => isForDog(record) && isAwaited(record.good)) ?? producers.find(isForDog);
  if (!found || !collectFrom(farmPlayer, found)) return;
  const place = accessOf(found);
  // The goods are in the bag already; the run only shows where they came from.
  sendPet(dog, place, fetchPause / 2);
  popText(place.x, 2.2, place.z, '🐕');
}

/** Whether the dog brings it: something ready, but neither coins nor what was made in a factory. */
function isForDog(record: Producer): boolean {
  // The cheap tests come first, and the distance is measured only for what could be brought.
  if (record.kind === 'cofre' || record.kind === 'proc' || !isProducerReady(record) || isDamaged(record)) return false;
  const { x, z } = farmPlayer.o.position;
  const away = lengthOf(record.ax - x, record.az - z);
  return away > fetchReach.from && away < fetchReach.to;
}

/** Whether a resident, a shy pet or a factory waits for it. */
function isAwaited(good: string): boolean {
  return (
    (farmState.orders ?? []).some(({ g, wait }) => g === good && wait === 0) ||
    strayPets.some(({ type }) => petKinds[type]?.foods.includes(good)) ||
    producers.some(record => record.kind === 'proc' && needsInput(record, good))
  );
}

function bringCows(): void {
  for (const cow of strayCows) {
    // A cow that follows somebody already is passed over, which also keeps the message from coming
    // again in each frame.
    if (cow.follow || distance(cow.o.position, farmPlayer.o.position) >= cowReach) continue;
    cow.follow = farmPlayer;
    cow.isNews = false;
    showToast('🐕 O cachorro trouxe uma vaca perdida: leve até um pasto');
  }
}

function hunt(cat: number): void {
  const position: Readonly<Point> | undefined = petObjects[cat]?.position;
  const pest =
    position &&
    nearest(
      hordeCritters,
      foe => distance(foe, position),
      foe => foe.hp > 0 && pests.has(foe.kind),
    );
  // The pest is the one nearest to the cat, but the limit is measured from the farmer, so the cat
  // doesn't run far from him.
  if (!pest || distance(pest, farmPlayer.o.position) >= huntReach) return;
  if (distance(pest, position) >= bite) {
    // Sent anew in each frame until the pest is within 0.8, because its place may have changed.
    sendPet(cat, pest, 0.1);
    return;
  }
  // Without health it no longer counts in the search above, so the cat turns to the next one.
  pest.hp = 0;
  popText(pest.x, 1, pest.z, '🐈💥');
}
