// The end of a round: its stars, and what comes next.
import { htmlText } from '../base/htmlText';
import type { AnimalCalcGame } from './game';
import { writePage } from './page';
import { starsRow } from './parts';
import { animalAt, img } from './pictures';
import { persist } from './save';
import { show } from './screens';
import { sfxStar } from './sounds';
import { starsForMistakes } from './tiers';

const jumpers = [0, 1, 2, 3, 4];

/** Keeps the stars of the finished round under its key, and shows them. */
export function finishRound(game: AnimalCalcGame, key: string, color: string): void {
  const { cfg, host, save } = game;
  const stars = starsForMistakes(game.mistakes);
  // A weaker round never lowers the stars already kept; a key without any counts as 0.
  save.stars[key] = Math.max(save.stars[key] ?? 0, stars);
  save.rounds++;
  // Comes after both changes to the save, so the stars and the round count are written together.
  persist(save);
  game.resultColor = color;
  // Without a history entry of its own, the result shares the one that the play screen stands on,
  // and a single step back leads home.
  show(game, 'result', false);
  for (let k = 0; k < stars; k++) sfxStar(game, k);
  // With adEvery at 3, the finished rounds 3, 6 and 9 call for an ad; 0 turns them off. The count
  // is saved, so it carries on across visits.
  if (cfg.adEvery > 0 && save.rounds % cfg.adEvery === 0) host.interstitial();
}

export function renderResult(game: AnimalCalcGame): void {
  const { mistakes, resultColor, save, total } = game;
  // Steps of five from the total pick the animals: a total of 10 asks for 10, 15, 20, 25 and 30.
  const animals = jumpers.map(k => `<span style="--k: ${k}">${img(animalAt(5 * k + total))}</span>`);
  const errors = mistakes === 1 ? htmlText('1 erro') : htmlText('{n} erros', { n: mistakes });
  writePage(
    game,
    `<main class="ac-screen result">
      <div class="ac-jumpers">${animals.join('')}</div>
      <h1>${htmlText('Muito bem!')}</h1>
      ${starsRow(starsForMistakes(mistakes), true)}
      <p>${errors} · 🔥 ${save.best}</p>
      <button class="ac-pill" data-act="again">${htmlText('Jogar de novo')}</button>
      <button class="ac-pill plain" data-act="home">${htmlText('Início')}</button>
    </main>`,
    resultColor,
  );
}
