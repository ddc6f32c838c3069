// The bubble and the progress bar over a producer. Markup is written only when there is something new to say.
import { formatNumber } from '../../front/format';
import { setClassIfChanged, setHtmlIfChanged } from '../../front/hud';
import { addLabel, hideLabel, isRead, pinLabel } from '../../front/labels';
import { showBar } from '../../front/worldPictures';
import { goodIcon } from '../catalog/goods';
import { distance, type Point } from '../math';
import { farmPlayer } from '../player';
import { session } from '../save/session';
import { isProducerReady } from './producerRules';
import type { Bed, Factory, Producer } from './producers';

const bedBubbleHeight = 1;
/** Behind the last row: what grows there stays in sight. */
const behindBeds = 0.6;
/** Bars show around the farmer, and fade where they end. */
const barReach = 5.5;

/** What bubbles say that have no number of their own. */
const news = { damage: -1, ready: -2 };

export function showDamage(producer: Producer): void {
  if (isNews(producer, news.damage)) say(producer, 'bub hurt', '🔥<small>consertar 🪵2</small>');
  pinBubble(producer, producer, producer.labelHeight);
}

/** The factory waits: what it has of each good, and what it needs. */
export function showNeeds(factory: Factory): void {
  const { recipe, have } = factory;
  let delivered = 0;
  for (const good in have) delivered += have[good] ?? 0;
  if (isNews(factory, delivered)) {
    const parts = Object.entries(recipe.in).map(
      ([good, needed]) => `${goodIcon(good)}<small>${have[good] ?? 0}/${needed}</small>`,
    );
    say(factory, 'bub need', parts.join(' '));
  }
  pinBubble(factory, factory, factory.labelHeight);
}

/** It has something to be taken. */
export function showReady(producer: Producer): void {
  if (producer.kind === 'cofre') {
    // A large farm earns a coin in every frame.
    const { said = -1 } = producer;
    const coins = said < 0 || isRead(bubbleOf(producer)) ? Math.floor(producer.coins) : said;
    if (isNews(producer, coins)) say(producer, 'bub', `🪙<small>${formatNumber(coins)}</small>`);
  } else if (isNews(producer, news.ready)) say(producer, 'bub', goodIcon(producer.good));
  pinBubble(producer, placeOf(producer), producer.labelHeight);
}

/** It is at work, or it fills. */
export function showProgress(producer: Producer): void {
  hide(producer.bubble);
  if (producer.kind === 'cofre' || session.visitId) return;
  const place = placeOf(producer);
  const inside = barReach - distance(place, farmPlayer.o.position);
  if (inside <= 0) return;
  showBar(place.x, producer.labelHeight, place.z, producer.t / producer.cycle, Math.min(1, inside));
}

/** The first bed tells of its whole group: how many are ripe, dry and rotten. */
export function showBeds(lead: Bed): void {
  let ready = 0;
  let dry = 0;
  let rotten = 0;
  let back = lead.groupZ;
  for (const bed of lead.group.beds) {
    back = Math.min(back, bed.z);
    if (bed.rotten) rotten++;
    else if (isProducerReady(bed)) ready++;
    else if (!bed.wet) dry++;
  }
  if (ready + dry + rotten === 0) {
    hide(lead.bubble);
    return;
  }
  if (isNews(lead, ready + 100 * dry + 10_000 * rotten)) {
    const parts = [counted(goodIcon(lead.crop), ready), counted('💧', dry), counted('🍂', rotten)];
    say(lead, `bub${ready ? ' ready' : dry ? ' dry' : ''}`, parts.filter(Boolean).join(' '));
  }
  pinLabel(lead.groupX, bedBubbleHeight, back - behindBeds, bubbleOf(lead));
}

export function hideLabels(producer: Producer): void {
  hide(producer.bubble);
  // Out of sight it may pass through states that nobody reads.
  producer.said = undefined;
}

/** A cow is where it has walked to. */
function placeOf(producer: Producer): Readonly<Point> {
  return producer.kind === 'cow' ? producer.obj.position : producer;
}

function counted(icon: string, count: number): string {
  return count > 0 ? `${icon}<small>×${count}</small>` : '';
}

function isNews(producer: Producer, text: number): boolean {
  if (producer.said === text) return false;
  producer.said = text;
  return true;
}

function say(producer: Producer, className: string, html: string): void {
  const bubble = bubbleOf(producer);
  setClassIfChanged(bubble, className);
  setHtmlIfChanged(bubble, html);
}

function bubbleOf(producer: Producer): HTMLElement {
  producer.bubble ??= addLabel('bub');
  return producer.bubble;
}

function pinBubble(producer: Producer, { x, z }: Readonly<Point>, height: number): void {
  pinLabel(x, height, z, bubbleOf(producer));
}

function hide(label: HTMLElement | undefined): void {
  if (label) hideLabel(label);
}
