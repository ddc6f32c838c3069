// What a piece of wall can become.
import { canAfford, costText, payCost } from '../core/catalog/costs';
import { particleBurst } from '../core/effects';
import { round } from '../core/math';
import { saveFarm } from '../core/save/saveFarm';
import { session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { playSound } from '../core/sound';
import { formatNumber } from '../front/format';
import { helpTopics } from '../front/helpTopics';
import { openHowTo } from '../front/howTo';
import { element, togglePanel } from '../front/hud';
import { showToast } from '../front/messages';
import { activeHorde } from './activeHorde';
import { offeredKinds, wallCost, wallKinds } from './wallKinds';
import { freeSlotsBeside, isFallen, wallHp, wallOn, wallSlots, wallsChanged } from './wallList';
import type { WallSlot } from './wallSlots';

/**
 * A share of both coins and materials: a stone wall of 400 coins and 4 pedra is repaired for 200
 * and 2.
 */
const repair = 0.5;

/** The slot of the open panel. */
let wallPanelSlot: string | null = null;

/**
 * Also called after a press that failed, to write the offers anew for the same slot.
 */
export function openWallPanel(slotId: string): void {
  const slot = wallSlots.get(slotId);
  if (!slot || session.visitId) return;
  wallPanelSlot = slotId;
  const { icon, name } = wallKinds[wallOn(slotId) ?? ''] ?? {};
  const free = slot.isWater ? '🪸 Rede na divisa do mar' : '🧱 Parede na divisa';
  element('wallT').textContent = name ? `${icon} ${name}` : free;
  element('wallB').innerHTML = isFallen(slotId) ? repairOffer(slotId) : offers(slot);
  togglePanel('wallp', true);
  explainOnce();
}

function repairOffer(slotId: string): string {
  const cost = wallCost(wallOn(slotId) ?? '', repair);
  return (
    '<p>Esta parte caiu. Consertar custa metade.</p>' +
    `<button class="wbtn mini green" data-w="fix">🔧 Consertar · <span>${costText(cost)}</span></button>`
  );
}

function offers(slot: WallSlot): string {
  const built = wallOn(slot.id);
  // Zero for a slot that has a piece, so an upgrade is never offered for the whole side.
  const free = built ? 0 : freeSlotsBeside(slot).length;
  const list = offeredKinds(built, slot.isWater).map(key => offer(key, !!built, free));
  const back = refund(built);
  if (built) {
    list.push(`<button class="wbtn mini danger" data-w="del">🗑 Tirar (devolve 🪙${formatNumber(back)})</button>`);
  }
  return list.join('');
}

/** One piece, and the whole side where more than one is missing. */
function offer(key: string, isUpgrade: boolean, free: number): string {
  const { icon, name, hp } = wallKinds[key] ?? { icon: '', name: '', hp: 0 };
  const button = (parts: number, text: string, worth = '', more = ''): string => {
    const cost = wallCost(key, parts);
    // The colour only tells whether it can be paid. The button can be pressed either way, and the
    // payment checks again.
    const colour = canAfford(cost) ? ' green' : '';
    return `<button class="wbtn mini${colour}" data-w="${key}"${more}>${text} · <span>${worth}${costText(cost)}</span></button>`;
  };
  const one = button(1, `${icon} ${isUpgrade ? 'Melhorar para ' : ''}${name}`, `❤️${hp} · `);
  return free > 1 ? one + button(free, `↔ O lado todo (${free} partes)`, '', ' data-all="1"') : one;
}

function refund(kind: string | undefined): number {
  // Half of the coins and none of the materials: a cerca of 150 gives back 75.
  return round((wallKinds[kind ?? '']?.price ?? 0) / 2);
}

/** Once in the life of a farm, and not while an attack leaves no time to read. */
function explainOnce(): void {
  const topic = helpTopics.muralha;
  farmState.seenHow ??= {};
  // During an attack it returns before the mark is set, so the explanation comes with a later
  // opening.
  if (!topic || farmState.seenHow.muralha || activeHorde) return;
  farmState.seenHow.muralha = 1;
  openHowTo(topic.title, topic.paragraphs);
}

/** A press on a button in the panel. The farm may have changed since it was written. */
export function onWallClick({ dataset }: HTMLElement): void {
  // Looked up again by id, since the slots are replaced when the borders move; one that is gone
  // ends the press here.
  const slot = wallSlots.get(wallPanelSlot ?? '');
  const { w: action, all } = dataset;
  if (!slot || !action || session.visitId) return;
  const isDone = action === 'fix' ? fix(slot) : action === 'del' ? takeAway(slot) : build(slot, action, all === '1');
  if (!isDone) {
    // It shows what can be done there now.
    openWallPanel(slot.id);
    return;
  }
  wallPanelSlot = null;
  togglePanel('wallp', false);
  // The lists of standing walls are made from the farm's state only here, so without this call a
  // new piece would stop nobody. It follows the change and comes before saving.
  wallsChanged();
  saveFarm();
}

function fix({ id, x, z }: WallSlot): boolean {
  const kind = wallOn(id);
  // Paying comes last in the check because it takes the coins at once: nothing may be refused
  // after it. The same holds for building.
  if (!kind || !isFallen(id) || !pay(kind, repair)) return false;
  delete farmState.wallBroken?.[id];
  // A piece without an entry counts as whole.
  wallHp.delete(id);
  celebrate(x, z);
  return true;
}

function takeAway({ id }: WallSlot): boolean {
  const kind = wallOn(id);
  // A fallen piece gives nothing back; it can only be repaired.
  if (!kind || isFallen(id)) return false;
  farmState.coins += refund(kind);
  delete farmState.walls?.[id];
  wallHp.delete(id);
  playSound('coin');
  return true;
}

function build(slot: WallSlot, kind: string, isWholeSide: boolean): boolean {
  const built = wallOn(slot.id);
  // The free slots are counted at the press, so the price fits what is built now, even if the
  // panel was written earlier.
  const slots = isWholeSide ? freeSlotsBeside(slot) : [slot];
  if (isFallen(slot.id) || !offeredKinds(built, slot.isWater).includes(kind) || !pay(kind, slots.length)) return false;
  farmState.walls ??= {};
  for (const { id, x, z } of slots) {
    farmState.walls[id] = kind;
    // Marks of an earlier piece would make the new one begin as fallen or damaged.
    delete farmState.wallBroken?.[id];
    wallHp.delete(id);
    celebrate(x, z);
  }
  return true;
}

/**
 * All or nothing: if coins or materials are short, nothing is taken and the player is told.
 */
function pay(kind: string, factor: number): boolean {
  const cost = wallCost(kind, factor);
  if (canAfford(cost)) {
    payCost(cost);
    return true;
  }
  showToast('Faltam moedas ou materiais');
  return false;
}

function celebrate(x: number, z: number): void {
  particleBurst(x, z, '#ffe680', 8);
  playSound('hammer');
}
