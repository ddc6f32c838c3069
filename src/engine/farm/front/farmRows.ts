// The farms of the server as the start screen lists them: the greatest first.
import { escapeHtml } from '../../base/html';
import { round } from '../core/math';
import type { ServerFarmEntry } from '../core/save/farmSources';
import { nameText, neighbourName } from '../neighbours/farmNames';
import { formatNumber } from './format';
import { forCount } from './grammar';

const medals = ['🥇 ', '🥈 ', '🥉 '];

/**
 * One zone weighs as much as 50,000 coins and one helper as 15,000: 2 zones, 3 helpers and 5,000
 * coins score 2000 + 900 + 100 = 3000.
 */
function rankingScore({ zones, helpers, coins }: ServerFarmEntry): number {
  return zones * 1000 + helpers * 300 + coins / 50;
}

/** How long ago a farm was played. */
export function ageText(updated: number, now = Date.now()): string {
  const minutes = round((now - updated) / 60_000);
  // A time ahead of this clock gives negative minutes and reads as "agora" too.
  if (minutes < 1) return 'agora';
  if (minutes < 60) return `há ${minutes} min`;
  return minutes < 1440 ? `há ${round(minutes / 60)} h` : `há ${round(minutes / 1440)} d`;
}

export function farmRows(farms: readonly ServerFarmEntry[], currentId: string | null): string {
  if (farms.length === 0) return '';
  // Sorts a copy, because the caller's list is readonly; farms of equal score keep the order they
  // came in.
  const ranking = [...farms].sort((a, b) => rankingScore(b) - rankingScore(a));
  return `<h4>🏆 Ranking das fazendas</h4>${ranking.map((farm, i) => farmRow(farm, i, farm.id === currentId)).join('')}`;
}

function farmRow(farm: ServerFarmEntry, rank: number, current: boolean): string {
  const id = escapeHtml(farm.id);
  // From the fourth place on there is no medal to put before the name. The name is escaped because
  // the row is joined as markup.
  const name =
    (medals[rank] ?? '') +
    escapeHtml(current ? nameText(farm.name, 'Minha fazenda') : neighbourName(farm.id, farm.name));
  const facts = [
    ...(current ? [`🪙 ${formatNumber(farm.coins)}`] : []),
    `🗺 ${farm.zones} ${forCount(farm.zones, 'área', 'áreas')} · 👷 ${farm.helpers} · ${ageText(farm.updated)}`,
    ...(farm.partial ? ['⚠️ incompleta'] : []),
  ];
  // A farm marked owned or foreign gets no play button unless it is the current one, but it can
  // still be visited.
  const play = current || !(farm.owned || farm.foreign);
  return `<div class="sfarm${current ? ' on' : ''}">
    <b>${name}</b><small>${facts.join(' · ')}</small>
    ${play ? `<button class="wbtn mini" data-play="${id}">${current ? 'Jogando' : 'Jogar'}</button>` : ''}
    ${current ? '' : `<button class="wbtn mini" data-visit="${id}">👀</button>`}
  </div>`;
}
