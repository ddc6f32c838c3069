// Who has done how much: the table of both teams.
import { escapeHtml } from '../../base/html';
import { htmlText } from '../../base/htmlText';
import type { StrikeAgent } from '../play/agent';
import type { StrikeMatch } from '../play/match';
import { strikeSkins, strikeTeamColors } from '../play/tables';

const sideNames = { atk: 'Ataque', def: 'Defesa' } as const;

/**
 * Team 0 always comes first, whichever team `me` is in; only the captions tell own from enemy.
 */
export function boardHtml(match: StrikeMatch, me: StrikeAgent): string {
  return `<div class="zq-tables">${teamHtml(match, me, 0)}${teamHtml(match, me, 1)}</div>`;
}

function teamHtml(match: StrikeMatch, me: StrikeAgent, team: 0 | 1): string {
  const { agents, bombMode, score, sides } = match;
  // Money shows for the own team alone, and only where there is a bomb; elsewhere the column stays
  // but its cells are empty.
  const hasMoney = bombMode && team === me.team;
  // `sides` is read afresh at each drawing, by team number, so the caption follows the match's
  // present sides.
  const side = bombMode ? ` · ${htmlText(sideNames[sides[team]])}` : '';
  // `filter` makes a new array, so sorting it leaves the order of `match.agents` alone. Agents
  // with equal kills keep their order from there.
  const rows = agents.filter(agent => agent.team === team).sort((a, b) => b.kills - a.kills);
  return `<table style="--team:${strikeTeamColors[team]}">
    <caption>${htmlText(team === me.team ? 'Seu time' : 'Inimigos')}${side} — ${score[team]}</caption>
    <thead><tr><th></th><th>A</th><th>M</th><th>As</th><th></th></tr></thead>
    <tbody>${rows.map(agent => rowHtml(agent, me, hasMoney)).join('')}</tbody></table>`;
}

function rowHtml(agent: StrikeAgent, me: StrikeAgent, hasMoney: boolean): string {
  const { alive, assists, deaths, kills, money, name, sheet } = agent;
  // Grey for a sheet that isn't among the skins.
  const color = strikeSkins.find(skin => skin.sheet === sheet)?.color ?? '#888888';
  // For a living player who isn't `me` both parts are empty, and trimming leaves an empty class.
  const classes = [agent === me ? 'me' : '', alive ? '' : 'dead'].join(' ').trim();
  return `<tr class="${classes}"><td><i style="background:${color}"></i>${escapeHtml(name)}</td>
    <td>${kills}</td><td>${deaths}</td><td>${assists}</td><td>${hasMoney ? `¢ ${money}` : ''}</td></tr>`;
}
