// The stage: a calculation shown by animals, and counting them one by one.
import { htmlText } from '../base/htmlText';
import type { AnimalCalcGame } from './game';
import { calcOpSymbols } from './operations';
import { img } from './pictures';
import { later } from './screens';
import { sfxTick } from './sounds';
import { planStage, type StageGroup, type StageScene, stageGaps, stageGroups, startCell } from './stagePlan';

/** Milliseconds between two animals that are counted, and how long counting may take. */
const longestStep = 300;
const shortestStep = 130;
const wholeCount = 2600;
/** The last animal is looked at for a while. */
const countEnd = 500;

/** The stage with its animals. Once it is on the page, `fitStage` gives them their size. */
export function stage(game: AnimalCalcGame, scene: StageScene): string {
  game.scene = scene;
  const { a, b, op } = scene;
  const gaps = `--cell: ${startCell(scene)}px; --gap: ${stageGaps.cell}px; --apart: ${stageGaps.group}px; --edge: ${stageGaps.edge}px; --sign: ${stageGaps.sign}px`;
  const groups = stageGroups(scene).map(group => groupHtml(game, scene, group));
  const sign = op === 'add' ? `<span class="ac-sign">${calcOpSymbols.add}</span>` : '';
  const note = `${a} ${calcOpSymbols.sub} ${b}: ${htmlText('os bichos riscados vão embora')}`;
  return `<div class="ac-stage" style="${gaps}"><div class="ac-groups ${op}">${groups.join(sign)}</div></div>${
    op === 'sub' ? `<p class="ac-note">${note}</p>` : ''
  }`;
}

function groupHtml({ sp }: AnimalCalcGame, { op }: StageScene, { animal, counted, look, size }: StageGroup): string {
  const picture = img(sp[animal]);
  const cell = (place: number): string => {
    if (place < counted) return `<span class="ac-cell counted">${picture}<b></b></span>`;
    return op === 'sub'
      ? `<span class="ac-cell gone">${picture}<b>✕</b></span>`
      : `<span class="ac-cell">${picture}</span>`;
  };
  return `<div class="ac-group ${look}">${Array.from({ length: size }, (_, place) => cell(place)).join('')}</div>`;
}

/** Gives the animals the largest size that has room. The space is read once, then everything is written. */
export function fitStage({ page, scene }: AnimalCalcGame): void {
  const box = page.querySelector<HTMLElement>('.ac-stage');
  const groups = box?.querySelectorAll<HTMLElement>('.ac-group');
  if (!box || !groups || !scene || box.clientWidth === 0) return;
  const { across, cell, columns } = planStage(stageGroups(scene), box.clientWidth, box.clientHeight);
  box.style.setProperty('--cell', `${cell}px`);
  box.style.setProperty('--across', String(across));
  box.classList.toggle('stacked', across === 1);
  for (const [place, group] of groups.entries()) group.style.setProperty('--columns', String(columns[place] ?? 1));
}

/** Lights the counted animals one after the other, each with its number and a tone. */
export function countUp(game: AnimalCalcGame, done: () => void): void {
  const cells = [...game.page.querySelectorAll<HTMLElement>('.ac-cell.counted')];
  if (cells.length === 0) {
    done();
    return;
  }
  for (const cell of cells) light(cell, '');
  const step = Math.max(shortestStep, Math.min(longestStep, wholeCount / cells.length));
  for (const [k, cell] of cells.entries()) {
    later(
      game,
      () => {
        light(cell, String(k + 1));
        sfxTick(game, k);
      },
      k * step,
    );
  }
  later(game, done, cells.length * step + countEnd);
}

function light(cell: HTMLElement, number: string): void {
  cell.classList.toggle('on', number !== '');
  const badge = cell.querySelector('b');
  if (badge) badge.textContent = number;
}
