// The cards before and after a journey.

import { recordBoardStat } from '../../base/boardStats';
import { htmlText } from '../../base/htmlText';
import { translate } from '../../base/language';
import { formatDuration } from '../../boardkit/times';
import { type Hero, heroes, heroOf } from './journeyCatalogs';
import { journeyFile } from './journeyData';
import { armyIcons, heartsHtml } from './journeyMarkup';
import type { JourneyMatch } from './journeyMatch';
import {
  clearJourneyRun,
  heroUnlocked,
  type JourneyRun,
  loadJourneyMeta,
  loadJourneyRun,
  saveJourneyMeta,
} from './journeyRun';
import { besideTrail } from './trailCamera';

const story =
  'O Gato Rei tomou o Reino de Quimbal. Atravesse o jardim, o porão e o castelo desafiando quem estiver no caminho. Seu exército é para sempre: peça capturada fica ferida, peão promovido vira dama. Perdeu 3 batalhas, a jornada recomeça.';

/**
 * Storage decides which card opens: a run that is over goes to its end card, any other leads to
 * the choice of heroes, with or without a way to resume. `match.run` must be set before that,
 * because `showRunEnd` takes the run from there and does nothing without one.
 */
export function showHome(match: JourneyMatch): void {
  const stored = loadJourneyRun();
  match.mode = 'home';
  match.phase = 'setup';
  match.spin = false;
  match.run = stored;
  match.clearBoard();
  match.buildMap();
  match.hud.classList.add('hidden');
  if (!journeyFile) showNotice(match);
  else if (stored?.over) match.showRunEnd();
  else showHeroes(match, stored);
}

function showNotice(match: JourneyMatch): void {
  const card = match.openOverlay(
    '',
    `<div class="kit-card"><h2>🧀 ${htmlText('Jornada do Rato')}</h2>
    <p>${htmlText('Este jogo não tem journey.json.')}</p><div class="kit-row">${gamesButton()}</div></div>`,
  );
  // The keys given to `bind` are the `data-a` values of the buttons on the card.
  match.bind(card, { games: () => match.host.goto('jogos') });
}

function showHeroes(match: JourneyMatch, run: JourneyRun | undefined): void {
  const { host, stops } = match;
  const { bestStop, runs, wins } = loadJourneyMeta();
  match.camera.tourFrom(run?.stop ?? 0);
  const card = match.openOverlay(
    besideTrail,
    `<div class="kit-card"><h2>🧀 ${htmlText(journeyFile?.title ?? '')}</h2>
    <p class="journey-story">${htmlText(story)}</p>
    ${run ? underwayHtml(match, run) : ''}
    <label>${htmlText(run ? 'Ou comece uma nova com:' : 'Escolha seu herói:')}</label>
    <div class="journey-list">${heroes.map(hero => heroHtml(match, hero)).join('')}</div>
    <p class="journey-meta"><span>🗺 ${htmlText('Tentativas')}: ${runs}</span>
    <span>👑 ${htmlText('Vitórias')}: ${wins}</span>
    <span>📍 ${htmlText('Mais longe')}: ${bestStop}/${stops.length}</span></p>
    <div class="kit-row">${gamesButton()}
    <button type="button" data-a="achievements">🏆 ${htmlText('Conquistas')}</button>${menuButton()}</div></div>`,
  );
  // A new run replaces the one under way, so the player is asked first; without one the journey
  // starts right away.
  const choose = (hero: Hero): void => {
    const start = (): void => {
      // The question may be answered after the home card has been left. The mode is therefore
      // checked when the answer comes, not when the hero is chosen.
      if (match.mode === 'home') match.startRun(hero.id);
    };
    if (run) match.confirm('Começar de novo? A jornada atual será perdida.', start);
    else start();
  };
  // Hero ids and fixed actions share one set of names. The fixed ones come later and would win, so
  // no hero may be called `resume`, `games`, `achievements` or `menu`.
  match.bind(card, {
    ...Object.fromEntries(heroes.map(hero => [hero.id, () => choose(hero)])),
    resume: () => match.enterMap(),
    games: () => host.goto('jogos'),
    achievements: () => host.achievements(),
    menu: () => host.toMenu(),
  });
}

function underwayHtml(match: JourneyMatch, run: JourneyRun): string {
  // Stops count from 0 in the run but from 1 on the card: stop 0 of 7 reads as 1 of 7.
  const place = htmlText('Parada {n} de {total}', { n: run.stop + 1, total: match.stops.length });
  const nome = translate(match.nextStop?.npc ?? '');
  // `startBattle` stores this mark and the end of the battle removes it. If it is still there, the
  // battle was left halfway, and its position isn't kept.
  const battle = run.inBattle ? `<span>⚔️ ${htmlText('A batalha com {nome} recomeça do início.', { nome })}</span>` : '';
  return `<div class="journey-underway"><b>▶ ${htmlText('Jornada em andamento')}</b>
    <span>${htmlText(heroOf(run.hero)?.name ?? '')} · ${place}</span><span>${heartsHtml(run)} · 🍞 ${run.crumbs}</span>${battle}
    <button type="button" class="primary big" data-a="resume">${htmlText('Continuar')}</button></div>`;
}

function heroHtml(match: JourneyMatch, hero: Hero): string {
  const { army, id, name, sheet, text, unlock } = hero;
  const isOpen = heroUnlocked(id);
  // `unlock` is the id of a stop, and the card names who waits there. If the journey has no such
  // stop, the id itself is shown.
  const boss = match.stops.find(stop => stop.id === unlock)?.npc ?? unlock ?? '';
  const line = isOpen ? htmlText(text) : `🔒 ${htmlText('Vença {nome} para liberar', { nome: translate(boss) })}`;
  return `<button type="button" data-a="${id}"${isOpen ? '' : ' disabled'}>
    <span class="journey-icon">${match.icon(sheet, 48)}</span><b>${htmlText(name)}</b><span>${line}</span>
    <span class="journey-army">${armyIcons(match.host.pictures, army, 36)}</span></button>`;
}

/** Counts the run that has ended, and forgets it. */
export function showRunEnd(match: JourneyMatch): void {
  const { host, run, stops } = match;
  // A second call finds no run, so neither the statistics nor the wins can count it twice.
  if (!run) return;
  const isWon = run.over === 'win';
  // Forgotten before anything is counted, so that entering again won't bring this end back. The
  // local `run` still holds the figures for the card.
  clearJourneyRun();
  match.run = undefined;
  match.mode = 'home';
  match.phase = 'setup';
  match.hud.classList.add('hidden');
  if (match.hero) match.camera.face(run.stop);
  recordBoardStat('journey', isWon ? 'win' : 'loss');
  if (isWon) {
    // Read afresh and spread, so that only `wins` changes and the beaten bosses and the best stop
    // stay.
    const meta = loadJourneyMeta();
    saveJourneyMeta({ ...meta, wins: meta.wins + 1 });
    host.achieve('journey_wins');
    if (run.heartsLost === 0) host.achieve('journey_perfect');
    match.snd('chess_win', 'checkpoint');
    celebrate(match);
  }
  const army = run.army.map(({ type }) => type);
  const end = isWon
    ? 'Você derrotou o Gato Rei. Os ratos fazem festa no castelo!'
    : 'Sem corações… mas o próximo herói vai mais longe.';
  // The time runs by the clock from the start of the run, pauses included: 90000 milliseconds
  // become 90 seconds.
  const figures = [
    ['Paradas', `${run.stop}/${stops.length}`],
    ['Batalhas vencidas', run.won],
    ['Tempo', formatDuration((Date.now() - run.startedAt) / 1000)],
  ] as const;
  const card = match.openOverlay(
    // The hero is seen where his way has ended, unless that was in a battle.
    match.hero ? besideTrail : '',
    `<div class="kit-card">
    <div>${match.icon(isWon ? (heroOf(run.hero)?.sheet ?? '') : 'rei_escuro', 72)}</div>
    <h2${isWon ? ' class="win"' : ''}>${htmlText(isWon ? 'Quimbal está livre!' : 'Fim da jornada')}</h2>
    <p>${htmlText(end)}</p>
    <div class="board-stats">${figures.map(([name, n]) => `<div><b>${n}</b><small>${htmlText(name)}</small></div>`).join('')}</div>
    <div class="journey-army">${armyIcons(host.pictures, army, 48)}</div>
    <div class="kit-row"><button type="button" class="primary" data-a="again">🧀 ${htmlText('Nova jornada')}</button>
    ${gamesButton()}${menuButton()}</div></div>`,
  );
  match.bind(card, {
    // The stored run is gone by now, so this leads to the choice of heroes and not back to this
    // card.
    again: () => match.showHome(),
    games: () => host.goto('jogos'),
    menu: () => host.toMenu(),
  });
}

/** Fireworks round the hero. */
function celebrate(match: JourneyMatch): void {
  const colors = ['#ffe27a', '#ff6b4a', '#5fb4ff', '#5fe08a', '#9b7bff'];
  // The colours go round twice, which makes ten bursts, the first at once and the last after 3.15
  // seconds.
  for (const [i, color] of [...colors, ...colors].entries()) {
    match.later(0.35 * i, () => {
      // Looked up when the burst is due, since the hero may have left the trail in the meantime.
      const { hero } = match;
      if (!hero) return;
      hero.play('fight');
      // The remainder lets the second value go through 0.6, 1.6 and 2.6 in turn, so that bursts in
      // a row differ.
      match.burstAt(hero.root.position, 0.6 + (i % 3), color, 24);
    });
  }
}

function gamesButton(): string {
  return `<button type="button" data-a="games">🎲 ${htmlText('Jogos')}</button>`;
}

function menuButton(): string {
  return `<button type="button" data-a="menu">🏠 ${htmlText('Menu inicial')}</button>`;
}
