// The bubble and the progress bar over a producer. Their markup is written only when they have something new to say.
import { formatNumber } from '../../front/format';
import { setClassIfChanged, setHtmlIfChanged } from '../../front/hud';
import { addLabel, hideLabel, pinLabel } from '../../front/labels';
import { goods } from '../catalog/goods';
import type { Point } from '../math';
import { isProducerReady } from './producerRules';
import type { Bed, Factory, Producer } from './producers';

const bedBubbleHeight = 1.2;

/** What bubbles say that have no number of their own. */
const news = { damage: -1, ready: -2 };

export function showDamage(producer: Producer): void {
  hide(producer.bar);
  if (isNews(producer, news.damage)) say(producer, 'bub hurt', '🔥<small>consertar 🪵2</small>');
  pinBubble(producer, producer, producer.labelHeight);
}

/** The factory waits: what it has of each good, and what it needs. */
export function showNeeds(factory: Factory): void {
  hide(factory.bar);
  const { recipe, have } = factory;
  let delivered = 0;
  for (const good in have) delivered += have[good] ?? 0;
  if (isNews(factory, delivered)) {
    const parts = Object.entries(recipe.in).map(
      ([good, needed]) => `${iconOf(good)}<small>${have[good] ?? 0}/${needed}</small>`,
    );
    say(factory, 'bub need', parts.join(' '));
  }
  pinBubble(factory, factory, factory.labelHeight);
}

/** It has something to be taken. */
export function showReady(producer: Producer): void {
  hide(producer.bar);
  if (producer.kind === 'cofre') {
    const coins = Math.floor(producer.coins);
    if (isNews(producer, coins)) say(producer, 'bub', `🪙<small>${formatNumber(coins)}</small>`);
  } else if (isNews(producer, news.ready)) say(producer, 'bub', iconOf(producer.good));
  pinBubble(producer, placeOf(producer), producer.labelHeight);
}

/** It is at work, or it fills. */
export function showProgress(producer: Producer): void {
  hide(producer.bubble);
  if (producer.kind === 'cofre') {
    hide(producer.bar);
    return;
  }
  producer.bar ??= makeBar();
  const { bar } = producer;
  const filled = Math.round((producer.t / producer.cycle) * 100);
  if (producer.filled !== filled && bar.firstElementChild instanceof HTMLElement) {
    producer.filled = filled;
    bar.firstElementChild.style.width = `${filled}%`;
  }
  const { x, z } = placeOf(producer);
  pinLabel(x, producer.labelHeight, z, bar);
}

/** The first bed tells of its whole group: how many are ripe, dry and rotten. */
export function showBeds(lead: Bed): void {
  let ready = 0;
  let dry = 0;
  let rotten = 0;
  for (const bed of lead.group.beds) {
    if (bed.rotten) rotten++;
    else if (isProducerReady(bed)) ready++;
    else if (!bed.wet) dry++;
  }
  if (ready + dry + rotten === 0) {
    hide(lead.bubble);
    return;
  }
  if (isNews(lead, ready + 100 * dry + 10_000 * rotten)) {
    const parts = [counted(iconOf(lead.crop), ready), counted('💧', dry), counted('🍂', rotten)];
    say(lead, `bub${ready ? ' ready' : dry ? ' dry' : ''}`, parts.filter(Boolean).join(' '));
  }
  pinLabel(lead.groupX, bedBubbleHeight, lead.groupZ, bubbleOf(lead));
}

export function hideLabels(producer: Producer): void {
  hide(producer.bubble);
  hide(producer.bar);
  // Out of sight it may pass through states that nobody reads.
  producer.said = undefined;
}

/** A cow is where it has walked to. */
function placeOf(producer: Producer): Readonly<Point> {
  return producer.kind === 'cow' ? producer.obj.position : producer;
}

function iconOf(good: string): string {
  return goods[good]?.icon ?? '';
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

function makeBar(): HTMLElement {
  const bar = addLabel('bar');
  bar.append(document.createElement('i'));
  return bar;
}

function pinBubble(producer: Producer, { x, z }: Readonly<Point>, height: number): void {
  pinLabel(x, height, z, bubbleOf(producer));
}

function hide(label: HTMLElement | undefined): void {
  if (label) hideLabel(label);
}
