// The panel that explains: a building that the player chooses for the first time, or what happened while he was away.
import type { BuildingEntry } from '../core/catalog/buildingEntry';
import { buildingCatalog } from '../core/catalog/buildings';
import { resourceIcons } from '../core/catalog/goods';
import { buildPrice } from '../core/catalog/prices';
import { session } from '../core/save/session';
import { farmState, type ResourceKey } from '../core/save/state';
import { formatNumber } from './format';
import { helpTopics } from './helpTopics';
import { element, togglePanel } from './hud';

/** What the player goes on with when he has read it. */
let whenRead: (() => void) | undefined;

/** Explains the building, once in the life of a farm. What hangs on it goes on then, unless the player goes back. */
export function showHowTo(key: string, goOn?: () => void): void {
  // The second press of two on a card would choose what nobody has read of.
  if (element('howp').classList.contains('on')) return;
  const entry = buildingCatalog[key];
  const topicKey = entry && topicOf(key, entry);
  const topic = topicKey && helpTopics[topicKey];
  farmState.seenHow ??= {};
  if (session.visitId || !topic || farmState.seenHow[topicKey]) {
    goOn?.();
    return;
  }
  farmState.seenHow[topicKey] = 1;
  openHowTo(topic.title, topic.paragraphs, costLine(key, entry), goOn);
}

/** Paragraphs and last line hold markup. */
export function openHowTo(title: string, paragraphs: readonly string[], lastLine = '', goOn?: () => void): void {
  whenRead = goOn;
  element('howT').textContent = title;
  element('howB').innerHTML = paragraphs.map(paragraph => `<p>${paragraph}</p>`).join('');
  element('howC').innerHTML = lastLine;
  element('howNo').style.display = goOn ? '' : 'none';
  togglePanel('howp', true);
}

export function goOnFromHowTo(): void {
  whenRead?.();
}

function topicOf(key: string, { cat, power }: BuildingEntry): string | undefined {
  if (Object.hasOwn(helpTopics, key)) return key;
  if (cat === 'zoo') return 'zoo';
  return power ? 'energia' : undefined;
}

function costLine(key: string, { icon, name, cost, use }: BuildingEntry): string {
  const materials = (Object.keys(cost) as ResourceKey[])
    .filter(resource => (cost[resource] ?? 0) > 0)
    .map(resource => ` · ${resourceIcons[resource]} ${cost[resource]}`);
  return `<b>${icon} ${name}</b>: 🪙 ${formatNumber(buildPrice(key))}${materials.join('')}${use ? ` · ⚡${use}` : ''}`;
}
