// Stories, page by page, the end of a life, and what comes after the ending.
import { htmlText } from '../../../base/htmlText';
import { translate } from '../../../base/language';
import type { StoryPage } from '../../data/design';
import { nextDifficulty, respawnHero } from '../../play/life';
import { saveNow } from '../../play/saving';
import type { UiShell } from '../shell';
import { hideScreen, showScreen } from './screen';

/**
 * `done` is called after the last page or on skipping. With no pages at all it is called at once,
 * and no screen is shown.
 */
export function openStory(shell: UiShell, pages: readonly StoryPage[], done: () => void): void {
  const finish = (): void => {
    // Hiding comes first, because `done` may open another screen, which would otherwise be emptied
    // right away.
    hideScreen(shell);
    done();
  };
  const show = (n: number): void => {
    const page = pages[n];
    // Pressing on from the last page asks for one past the end, and that is how the story
    // finishes. Of three pages, n = 3 finds none.
    if (!page) {
      finish();
      return;
    }
    const isLast = n === pages.length - 1;
    const skip = isLast
      ? ''
      : `<button type="button" class="g-button link" data-a="skip">${htmlText('Pular ▶▶')}</button>`;
    const html = `<div class="g-card rpg-page"><header><h2>${htmlText(page.title)}</h2></header>
      <p>${htmlText(page.text)}</p>
      <button type="button" class="g-button primary" data-a="next">${isLast ? htmlText('Começar') : `${htmlText('Continuar')} ▸`}</button>
      <footer><span>${n + 1}/${pages.length}</span>${skip}</footer></div>`;
    // `skip` is handed over on the last page too, where no button asks for it. Redrawing shows the
    // same page, not the first.
    showScreen(shell, 'story', html, { next: () => show(n + 1), skip: finish }, () => show(n));
  };
  show(0);
}

export function openDeath(shell: UiShell): void {
  const { game } = shell;
  const { host, ui } = game;
  // Only worked out for the button; the gold is taken in `respawnHero`, and both have to come to
  // the same number. Rounding down can make it 0, and then no price is shown.
  const loss = Math.floor((game.hero?.gold ?? 0) * game.design.rules.deathGoldLoss);
  const html = `<div class="g-card"><header><h2>${htmlText('Você caiu')}</h2></header>
    <p>${htmlText('Os gatos do Fazendeiro venceram desta vez…')}</p>
    <button type="button" class="g-button primary" data-a="rise">${htmlText(game.dungeon ? 'Renascer na entrada' : 'Renascer na vila')}${loss > 0 ? ` (−${loss} 🪙)` : ''}</button>
    <button type="button" class="g-button" data-a="menu">${htmlText('Salvar e sair')}</button></div>`;
  const actions = {
    rise: () => {
      hideScreen(shell);
      ui.fade(() => respawnHero(game));
    },
    // The hero is brought back to life before leaving, here without a fade, so that he isn't left
    // in the dead phase.
    menu: () => {
      hideScreen(shell);
      respawnHero(game);
      host.toMenu();
    },
  };
  showScreen(shell, 'death', html, actions, () => openDeath(shell));
}

export function openNightmare(shell: UiShell): void {
  const { game } = shell;
  const { design, hero, ui } = game;
  if (!hero) return;
  // Undefined after the last difficulty: with three of them, a `diff` of 2 looks for index 3, and
  // the button to go on is left out.
  const next = design.difficulties[hero.diff + 1];
  const won = htmlText('Você derrotou o Fazendeiro Malaquias com {n}, nível {l}.', { n: hero.name, l: hero.level });
  // The difficulty's name is translated by itself before it is put into the translated sentence.
  const go = next
    ? `<button type="button" class="g-button primary" data-a="next">☠ ${htmlText('Começar {d}', { d: translate(next.name) })}</button>`
    : '';
  const html = `<div class="g-card"><header><h2>${htmlText('Lenda de Quimbal')}</h2></header><p>${won}</p>${go}
    <button type="button" class="g-button" data-a="stay">${htmlText('Continuar explorando')}</button></div>`;
  const actions = {
    next: () => {
      hideScreen(shell);
      ui.fade(() => nextDifficulty(game));
    },
    stay: () => {
      // Must be cleared before saving, or the stored hero would still have his ending due.
      hero.endingDue = false;
      saveNow(game);
      hideScreen(shell);
    },
  };
  showScreen(shell, 'story', html, actions, () => openNightmare(shell));
}
