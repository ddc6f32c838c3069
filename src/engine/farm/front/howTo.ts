// The panel that explains a building when the player first chooses one of its kind.
import type { BuildingEntry } from '../core/catalog/buildingEntry';
import { buildingCatalog } from '../core/catalog/buildings';
import { resourceIcons } from '../core/catalog/goods';
import { buildPrice } from '../core/catalog/prices';
import { session } from '../core/save/session';
import { farmState, type ResourceKey } from '../core/save/state';
import { formatNumber } from './format';
import { helpTopics } from './helpTopics';
import { element, togglePanel } from './hud';

/** Explains the building, once in the life of a farm. */
export function showHowTo(key: string): void {
  const entry = buildingCatalog[key];
  if (session.visitId || !entry) return;
  const topicKey = topicOf(key, entry);
  const topic = topicKey && helpTopics[topicKey];
  farmState.seenHow ??= {};
  if (!topic || farmState.seenHow[topicKey]) return;
  farmState.seenHow[topicKey] = 1;
  element('howT').textContent = topic.title;
  element('howB').innerHTML = topic.paragraphs.map(paragraph => `<p>${paragraph}</p>`).join('');
  element('howC').innerHTML = costLine(key, entry);
  togglePanel('howp', true);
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
