// Cheese rain: a whole small game, to copy for the next one on a canvas. Only its test names it, so it is in no build.
import { Group, Vector3 } from 'three';
import { formatTime } from '../../base/common';
import { htmlText } from '../../base/htmlText';
import { addTexts, type TextRow } from '../../base/language';
import { loadStored, saveStored } from '../../base/stored';
import type { EngineHooks, GameRoom } from '../../module';
import { type CanvasView, fitCanvas } from '../canvas';
import { steerCard } from '../cards';
import { type GameLayer, openLayer } from '../layer';
import { GamePad } from '../pad';
import { takeRestart } from '../restart';
import { Sparks } from '../sparks';
import { FixedSteps } from '../steps';
import { drawRain, groundHeight } from './picture';
import { dropCheese, goal, jump, moveRain, newRain, type Rain, worthOf } from './rules';
import styles from './styles.css?inline';

// biome-ignore format: one text a line
const texts: readonly TextRow[] = [
  ['Chuva de queijo', 'Cheese rain', 'Lluvia de queso', 'Pluie de fromage', '奶酪雨'],
  ['Pule duas vezes: no alto, vale mais!', 'Jump twice: up high it counts more!', '¡Salta dos veces: arriba vale más!', 'Saute deux fois : en haut, ça rapporte plus !', '跳两次：越高分越多！'],
  ['Recorde: {t}', 'Best: {t}', 'Récord: {t}', 'Record : {t}', '纪录：{t}'],
];

const font = (size: number): string => `700 ${size}px Silkscreen`;

/** All that the functions below know of the running game. */
interface SampleGame {
  readonly host: EngineHooks;
  readonly layer: GameLayer;
  readonly view: CanvasView;
  readonly pad: GamePad<'jump'>;
  readonly steps: FixedSteps;
  readonly sparks: Sparks;
  /**
   * Replaced at each `begin`, so it must be read from the game anew and not kept across matches.
   * The other fields stay for the life of the module.
   */
  rain: Rain;
}

export { queueRestart } from '../restart';
export { styles };
export const moduleKind = (): string => 'sample';
export const createModule: GameRoom['createModule'] = (_component, host) => {
  addTexts(texts);
  const layer = openLayer(host, 'sample');
  const pad = new GamePad(host, layer, { jump: { by: ['jump', 'forward'], touch: 'Pular', isBig: true } });
  // The callback of the steps names `game` while it is still being built, so it may run only after
  // this assignment; `update` is what runs the steps.
  const game: SampleGame = {
    host,
    layer,
    view: fitCanvas(layer.canvas, layer.signal, {
      frame: isUpright => (isUpright ? [480, 760] : [960, 540]),
      fonts: [font(24)],
    }),
    pad,
    steps: new FixedSteps(dt => step(game, dt), pad),
    sparks: new Sparks({ gravity: 700, shake: 12, font }),
    rain: newRain(),
  };
  return {
    root: new Group(),
    focus: new Vector3(),
    viewH: 10,
    hidesPicture: true,
    upright: true,
    idle: () => layer.show('cover'),
    begin: () => begin(game),
    update: dt => update(game, dt),
    updateVisual: (dt, _active, isCovered) => show(game, dt, isCovered),
    dispose: () => layer.close(),
  };
};

/**
 * Starts a match from nothing. The layer's bar is written before `showPoints`, which looks for its
 * `<b>`. A queued restart skips the card, and asking for it also uses it up, so the match after
 * that shows the card again.
 */
function begin(game: SampleGame): void {
  const { layer } = game;
  game.rain = newRain();
  layer.show('play');
  layer.hud.innerHTML = `<b></b>
    <button type="button" class="g-button square" data-act="pause" aria-label="${htmlText('Pausa')}">II</button>`;
  showPoints(game);
  if (!takeRestart('sample')) openFirst(game);
}

function openFirst(game: SampleGame): void {
  const { layer } = game;
  // The record is a time, so less is better, and 0 stands for none yet.
  const { best } = loadStored('sample', { best: 0 });
  const record = best > 0 ? `<p>${htmlText('Recorde: {t}', { t: formatTime(best) })}</p>` : '';
  const html = `<div class="g-card"><header><h2>${htmlText('Chuva de queijo')}</h2></header>
    <p>${htmlText('Pule duas vezes: no alto, vale mais!')}</p>${record}
    <button type="button" class="g-button primary" data-act="go">${htmlText('Jogar')}</button></div>`;
  layer.openCard(html, { go: () => layer.cards.close() }, () => begin(game));
}

/** Only the number: a button that is written anew while it is pressed loses the press. */
function showPoints({ layer, rain }: SampleGame): void {
  // The last cheese may bring more than was missing, so the number shown is capped at the goal
  // while `rain.points` itself is not.
  const points = layer.hud.querySelector('b');
  if (points) points.textContent = `${Math.min(rain.points, goal)}/${goal}`;
}

/** Once a frame, while the engine plays. */
function update({ host, layer, rain, steps, view }: SampleGame, dt: number): void {
  const { top } = layer.cards;
  // Taken over in every frame, as the view's size may change during a match. The rain gets only
  // the height above the ground: a view 760 high leaves it 680.
  rain.width = view.width;
  rain.height = view.height - groundHeight;
  // An open card takes the keys and holds the rain still, and with it the time that counts for the
  // record.
  if (top) steerCard(host, top);
  else steps.run(dt);
}

function step(game: SampleGame, dt: number): void {
  const { host, pad, rain, sparks } = game;
  // `jump` is asked only on a press, and its answer decides whether there is a sound and a ring.
  // With `jumps` at 1 the pitch is 1, at 2 it is 1.2.
  if (pad.hit('jump') && jump(rain)) {
    host.sfx('jump', { pitch: 0.8 + 0.2 * rain.mouse.jumps });
    sparks.ring(rain.mouse.x, rain.mouse.y, '#fff8e8', 40);
  }
  const end = moveRain(rain, dt, pad.x);
  if (end === 'caught') reward(game);
  if (end === 'missed') sparks.shake(0.5);
  // Comes last because `reward` still needs the place of the cheese that was caught. Both ends,
  // caught and missed, lead to a new one.
  if (end) dropCheese(rain, Math.random);
}

function reward(game: SampleGame): void {
  const { host, rain, sparks } = game;
  const { x, y } = rain.cheese;
  // The worth sets points, pitch and sparks alike: a cheese worth 2 sounds at 1.2 and bursts into
  // 12 stars.
  const worth = worthOf(rain);
  rain.points += worth;
  host.sfx('crystal', { pitch: 0.9 + 0.15 * worth });
  sparks.burst(x, y, '#ffd23f', 6 * worth, { shape: 'star', lift: 120 });
  sparks.float(x, y, `+${worth}`, '#fff8e8');
  showPoints(game);
  // Not an equality, since a cheese worth more than one point can jump past the goal.
  if (rain.points >= goal) win(game);
}

function win({ host, rain }: SampleGame): void {
  const { best } = loadStored('sample', { best: 0 });
  // Without the test for 0, a first win could never be stored, as no time is below 0.
  if (best === 0 || rain.time < best) saveStored('sample', { best: rain.time });
  host.complete(new Vector3(), rain.time);
}

/** Once a frame, whatever the engine does. */
function show({ layer, pad, rain, sparks, view }: SampleGame, dt: number, isCovered: boolean): void {
  layer.dim(isCovered);
  // Hiding the pad also lets go of what fingers hold, so a thumb that was down when a card opened
  // does not steer on afterwards. The sparks below move on even while a card stops the rain.
  pad.show(!isCovered && !layer.cards.top);
  sparks.step(dt);
  drawRain(view, rain, sparks);
}
