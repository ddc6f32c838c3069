// How a battle ends: what it brings is booked and stored at once; what each function gives back shows it.
import { htmlText } from '../../base/htmlText';
import { translate } from '../../base/language';
import { timesHtml } from '../../boardkit/parts';
import { formatDuration } from '../../boardkit/times';
import { pieceKind } from '../variant/pieces';
import { battleRewards, bookDefeat, bookVictory } from './battleRules';
import type { JourneyBattles } from './journeyBattles';
import type { Hero } from './journeyCatalogs';
import { type JourneyStop, journeyFile } from './journeyData';
import { heartsHtml } from './journeyMarkup';
import { type ArmyUnit, bookBoss, type JourneyRun, passStop, saveJourneyRun } from './journeyRun';

type Show = () => void;

const nothing: Show = () => {};

/** Seconds between a journey's last battle and its end. */
const beforeEnd = 0.8;

export function winBattle(match: JourneyBattles): Show {
  const { host, run, stop } = match;
  if (!run || !stop) return nothing;
  const victory = bookVictory(run, stop, match);
  host.achieve('journey_battles');
  let freed: Hero | undefined;
  if (stop.kind === 'boss') {
    freed = bookBoss(stop.id);
    host.achieve(`journey_boss_${stop.id}`);
  }
  const isLast = run.stop + 1 >= (journeyFile?.stops.length ?? 0);
  if (isLast) {
    passStop(run);
  } else {
    run.offer = battleRewards(run, stop);
    saveJourneyRun(run);
  }

  const { crumbs, lost, veterans, wounded } = victory;
  const figures = [
    ['Migalhas', `+${crumbs} 🍞`],
    ['Tempo', formatDuration(match.battleTime)],
    ['Corações', '❤️'.repeat(run.hearts)],
  ] as const;
  const lines = (): string[] => [
    unitsLine('🤕', 'Feridas (ficam de fora da próxima):', wounded),
    unitsLine('⭐', 'Veteranos não se ferem:', veterans),
    unitsLine('💀', 'Perdidas para sempre (Roquefort):', lost),
    freed
      ? `<p class="board-record">🔓 ${htmlText('Novo herói liberado: {nome}', { nome: translate(freed.name) })}</p>`
      : '',
  ];
  return () => {
    match.snd('chess_win', 'checkpoint');
    match.happy();
    cheer(match, 1);
    const html = (): string => `${headHtml(match, stop, 'Vitória!')}${sayHtml(stop.sayWin)}
      <div class="board-stats">${figures.map(([name, value]) => `<div><b>${value}</b><small>${htmlText(name)}</small></div>`).join('')}</div>
      ${lines().join('')}<div class="kit-row"><button type="button" class="primary big" data-a="on">
      ${isLast ? `👑 ${htmlText('Fim da jornada!')}` : `🎁 ${htmlText('Recompensa')}`}</button></div>`;
    showResult(match, html, { on: () => (isLast ? match.completeStop() : match.afterAd(() => match.enterMap())) });
  };
}

/** `retreated`: the player has given up. */
export function loseBattle(match: JourneyBattles, retreated = false): Show {
  const { run, stop } = match;
  if (!run || !stop) return nothing;
  restoreArmy(match, run);
  bookDefeat(run);
  saveJourneyRun(run);
  return () => {
    match.snd('chess_lose', 'checkpoint');
    cheer(match, -1);
    if (run.over) {
      match.soon(beforeEnd, () => match.showRunEnd());
      return;
    }
    const text = 'Perdeu 1 coração. Seu exército volta como estava antes da batalha.';
    const html = (): string => `${headHtml(match, stop, retreated ? 'Você recuou' : 'Derrota…')}
      <p>${htmlText(text)}</p><p class="journey-hearts">${heartsHtml(run)}</p>${againButtons()}`;
    const again = (): void => match.afterAd(() => match.startBattle(true));
    showResult(match, html, { again, map: () => match.enterMap() });
  };
}

export function drawBattle(match: JourneyBattles): Show {
  const { run, stop } = match;
  if (!run || !stop) return nothing;
  restoreArmy(match, run);
  saveJourneyRun(run);
  return () => {
    match.snd('chess_draw', 'checkpoint');
    const html = (): string => `${headHtml(match, stop, 'Empate!')}
      <p>${htmlText('Ninguém passou. Tente de novo (sem perder coração).')}</p>${againButtons()}`;
    showResult(match, html, { again: () => match.startBattle(true), map: () => match.enterMap() });
  };
}

/** Opens the card that tells how a battle or a puzzle has ended. */
export function showResult(match: JourneyBattles, html: () => string, actions: Readonly<Record<string, Show>>): void {
  const again = (): void => showResult(match, html, actions);
  match.bind(match.openOverlay('', `<div class="kit-card">${html()}</div>`, again), actions);
}

function restoreArmy({ armyBefore }: JourneyBattles, run: JourneyRun): void {
  run.army = structuredClone([...armyBefore]);
}

/** The pieces of a side rejoice. */
function cheer({ board, sprites }: JourneyBattles, side: number): void {
  for (const sprite of sprites) {
    if ((board.b[sprite.data.square ?? -1] ?? 0) * side > 0) sprite.play('fight');
  }
}

/** Who stands at the stop, and what has come of it; a source text. */
export function headHtml(match: JourneyBattles, { npc, sheet }: JourneyStop, title: string): string {
  return `<div class="journey-head">${match.icon(sheet, 64)}
    <div><small>${htmlText(npc)}</small><h2>${htmlText(title)}</h2></div></div>`;
}

export function sayHtml(line: string | undefined): string {
  return line ? `<p class="journey-say">“${htmlText(line)}”</p>` : '';
}

function unitsLine(icon: string, text: string, units: readonly ArmyUnit[]): string {
  if (units.length === 0) return '';
  const types = units.map(({ type }) => type);
  const names = [...new Set(types)].map(type => {
    const count = types.filter(other => other === type).length;
    return `${htmlText(pieceKind(type)?.name ?? '')}${count > 1 ? ` ${timesHtml(count)}` : ''}`;
  });
  return `<p>${icon} ${htmlText(text)} <b>${names.join(', ')}</b></p>`;
}

function againButtons(): string {
  return `<div class="kit-row"><button type="button" class="primary big" data-a="again">⚔️ ${htmlText('Tentar de novo')}</button>
    <button type="button" data-a="map">🗺 ${htmlText('Voltar para a trilha')}</button></div>`;
}
