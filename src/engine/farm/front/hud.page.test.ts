/*
 * Drives the farm's page in a browser with real layout: messages, rising texts, labels, sheets,
 * panels, folded buttons and questions are clicked, ticked and then measured. One page is opened
 * for all tests, and the state behind it is shared, so a test has to clear what it has put up,
 * mostly by ticking ten seconds away. Time passes by hand through the tick functions; only the
 * label and the summary wait for the browser itself. The tests of texts and labels count on the
 * camera set at the start and so come before the one that calls placeCamera.
 */
import { Vector3 } from 'three';
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { followPlayer, placeCamera } from '../core/camera';
import { farmPlayer } from '../core/player';
import { session } from '../core/save/session';
import { farmState, newFarmState, setFarmState } from '../core/save/state';
import { farmCamera } from '../core/stage';
import { showHour } from '../world/sky/dayDial';
import { wireButtons } from './buttons';
import { askConfirm, element, togglePanel } from './hud';
import { addLabel, isOnLabel, pinLabel, tickLabels } from './labels';
import { showToast, tickToast, toastTimer, withdrawToast } from './messages';
import { foldButtons, renderOpenButtons } from './openButtons';
import { popText, tickPops } from './pops';
import { view } from './screen';
import { anySheetOpen, closeSheets, openSheet, setPickSpot } from './sheets';
import { wireSide } from './sidePanel';
import { openTestPage } from './testPage';
import { taskArrow } from './tutorial';

beforeAll(() => {
  openTestPage();
  wireButtons();
  // From 10 units away the origin falls on the middle of the window, and half the height in sight
  // there is 10 * tan(fov / 2). The tests below work out their edges from this.
  farmCamera.position.set(0, 0, 10);
  farmCamera.lookAt(0, 0, 0);
  // No frame is rendered here that would refresh the camera's matrices, and points are projected
  // with them.
  farmCamera.updateMatrixWorld();
});

afterEach(() => {
  // A visit that stayed on would silence messages and gains in the tests that follow.
  session.visitId = null;
});

/** The messages that show, from the top. */
function readToasts(): (string | null)[] {
  return Array.from(element('toast').children, ({ textContent }) => textContent);
}

test('a message shows at once, as text, and the longer the more there is to read', () => {
  showToast('<b>one</b>');
  showToast('word '.repeat(20));
  expect(readToasts()).toEqual(['word '.repeat(20), '<b>one</b>']);
  tickToast(2.7);
  // Telling the same again renews its time, and neither adds a row nor moves the old one up. At
  // 5.4 s it is thus only 2.7 s old and still there; 0.2 s later it goes. The long text, never
  // renewed, outlasts 5.6 s and is gone at 7.6 s.
  showToast('<b>one</b>');
  tickToast(2.7);
  expect(readToasts()).toEqual(['word '.repeat(20), '<b>one</b>']);
  tickToast(0.2);
  expect(readToasts()).toEqual(['word '.repeat(20)]);
  tickToast(2);
  expect([element('toast').style.display, toastTimer]).toEqual(['none', 0]);
});

test('the oldest news make room for the newest, and what the player gained stays longest', () => {
  const tell = (): (string | null)[] => {
    showToast('cow', 'gain');
    for (const text of ['rain', 'work', 'hungry']) showToast(text);
    return readToasts();
  };
  // Two rows have room. The plain messages push each other out, while the gain stays although it
  // is the oldest.
  expect(tell()).toEqual(['hungry', 'cow']);
  tickToast(10);
  const won = document.body.appendChild(document.createElement('i'));
  won.id = 'won';
  // With an element called won on the page there is room for one row. The gain is not lost: it
  // shows once the other's time is up, and needs a further tick to go.
  expect(tell()).toEqual(['hungry']);
  won.remove();
  tickToast(10);
  expect(readToasts()).toEqual(['cow']);
  tickToast(10);
  expect(readToasts()).toEqual([]);
});

test('what is no news any more goes before its time', () => {
  showToast('pay');
  showToast('rain');
  withdrawToast('pay');
  expect(readToasts()).toEqual(['rain']);
  // Empties the list for the next test, as rain would still be showing.
  tickToast(10);
});

test.each([
  ['🎁 Pedido enviado', true],
  ['🔑 Entre', true],
  ['💡 Uma dica', false],
  ['✅ Feito', false],
])('a visitor who is told "%s": %s', (text, shown) => {
  // A row that showed its message leaves it standing, and it would count in the next one.
  tickToast(10);
  session.visitId = 'somebody';
  showToast(text);
  expect(readToasts()).toEqual(shown ? [text] : []);
});

test('a text rises from its point, fades and goes; gains stay unseen by visitors', () => {
  // A live collection: it follows the page, so the checks below need no new query.
  const pops = document.getElementsByClassName('pop');
  popText(0, 0, 0, '+5');
  tickPops(0.5);
  const [pop] = pops;
  if (!(pop instanceof HTMLElement)) throw new Error('no text');
  // The origin is the middle of the window and y grows downwards, so a smaller bottom means that
  // the text has risen.
  expect(pop.getBoundingClientRect().bottom).toBeLessThan(view.height / 2);
  // A short text lives 1.1 s and fades evenly: after 0.5 s about 0.55 is left, and after 1.2 s it
  // is gone.
  expect(Number(pop.style.opacity)).toBeCloseTo(1 - 0.5 / 1.1);
  tickPops(0.7);
  expect(pops).toHaveLength(0);

  // A long text gets more time to be read: at 2.5 s it has not begun to fade, at 5 s it is gone.
  popText(0, 0, 0, 'precisa de prédio Nv2+ perto e fábrica Nv2+ ou feira');
  tickPops(2.5);
  expect(Array.from(pops, shown => shown instanceof HTMLElement && shown.style.opacity)).toEqual(['1']);
  tickPops(2.5);
  expect(pops).toHaveLength(0);

  session.visitId = 'somebody';
  for (const text of ['+5', '-5', '🪙 5', '⚡ sem energia']) popText(0, 0, 0, text);
  // This point lies behind the camera, which stands at z = 10 and looks towards the origin.
  popText(0, 0, 20, '🙋');
  popText(0, 0, 0, '🍽 comida');
  tickPops(0.1);
  expect(Array.from(pops, shown => shown.textContent)).toEqual(['🍽 comida']);
  tickPops(2);
});

test.each([-1, 1])('a text that rises at the edge of the window is whole (%i)', side => {
  // Half the width in sight at the origin's depth. A text centred there would be cut in half if it
  // were not pushed inwards.
  const edge = 10 * Math.tan((farmCamera.fov / 2) * (Math.PI / 180)) * farmCamera.aspect;
  popText(side * edge, 0, 0, 'sem energia');
  tickPops(0.1);
  const pop = document.querySelector('.pop')?.getBoundingClientRect();
  expect(pop?.left).toBeGreaterThan(-1);
  expect(pop?.right).toBeLessThan(view.width + 1);
  tickPops(2);
});

test('a label is written out at its point, and fades when that is out of sight', async () => {
  const label = addLabel('bub');
  label.textContent = 'Feira';
  const edge = 10 * Math.tan((farmCamera.fov / 2) * (Math.PI / 180));
  const run = async (y: number): Promise<boolean> => {
    // pinLabel answers at once whether the point is in sight; the label itself follows over the
    // ticks, here half a second of them.
    const isInSight = pinLabel(0, y, 0, label);
    for (let i = 0; i < 5; i++) {
      tickLabels(0.1, new Vector3(0, -3, 0), null);
      await new Promise(requestAnimationFrame);
    }
    return isInSight;
  };
  expect(await run(0)).toBe(true);
  const { left, right, bottom } = label.getBoundingClientRect();
  // A precision of -0.5 allows about 1.6 pixels either way, room for rounding to whole pixels.
  expect((left + right) / 2).toBeCloseTo(view.width / 2, -0.5);
  expect(bottom).toBeCloseTo(view.height / 2 - 8, -0.5);
  expect([label.style.opacity, isOnLabel(label, left + 2, bottom - 2)]).toEqual(['', true]);

  // 12% beyond the upper edge of the window. The label must end up hidden, and its old place must
  // no longer count as a hit.
  expect(await run(edge * 1.12)).toBe(false);
  expect([label.style.display, isOnLabel(label, left + 2, bottom - 2)]).toEqual(['none', false]);
  label.remove();
});

test('one sheet or panel at a time', () => {
  element('bTeam').click();
  element('bZoo').click();
  expect(element('team').style.display).toBe('none');
  expect(element('zoo').style.display).toBe('block');
  expect(anySheetOpen()).toBe(true);
  element('zooX').click();
  expect(anySheetOpen()).toBe(false);

  // Panels show by the class on, sheets by their inline display, so each kind needs its own check.
  const panels = (): string[] => [...document.querySelectorAll('.wpanel.on')].map(({ id }) => id);
  element('bTeam').click();
  element('bSet').click();
  expect([anySheetOpen(), panels()]).toEqual([false, ['setp']]);
  element('res').click();
  expect(panels()).toEqual(['mats']);
  element('res').click();
  expect(panels()).toEqual([]);
});

test('Escape closes what is open', () => {
  const press = (): void => {
    document.body.dispatchEvent(new KeyboardEvent('keydown', { code: 'Escape', bubbles: true }));
  };
  element('bZoo').click();
  press();
  expect(anySheetOpen()).toBe(false);
  // closePanels knows only the team and zoo sheets, so that Escape also closes pick is worth a
  // case of its own.
  setPickSpot('a0');
  openSheet('pick');
  press();
  expect([anySheetOpen(), element('pick').style.display]).toEqual([false, 'none']);
  element('bSet').click();
  press();
  expect(element('setp').classList.contains('on')).toBe(false);
});

test('a tap on a counter, the task or the clock tells of it and never reaches the farm', () => {
  showHour(12);
  // These covers lie over the page and would be what elementFromPoint finds.
  for (const cover of ['start', 'loading']) element(cover).style.display = 'none';
  element('task').textContent = 'Colha';
  for (const id of ['money', 'bag', 'task', 'dclock']) {
    const { left, top, width, height } = element(id).getBoundingClientRect();
    // Gives the topmost element that takes pointer input. Were a counter to let taps through, the
    // hit would be something behind it.
    const hit = document.elementFromPoint(left + width / 2, top + height / 2);
    expect(element(id).contains(hit), id).toBe(true);
  }
  element('bag').click();
  expect(readToasts()).toEqual([
    expect.stringContaining('8 coisas'),
    expect.stringContaining('Celeiro 🏚 cabem mais 6'),
  ]);
  tickToast(10);
  farmPlayer.bag.push(...['ovo', 'milho', 'milho'].map(g => ({ g, v: 1 })));
  element('bag').click();
  farmPlayer.bag.length = 0;
  // Equal things are counted together. The word joiners in the text are invisible and are taken
  // out before comparing.
  expect(readToasts()[0]?.replaceAll('\u2060', '')).toBe('🎒 🌽×2 🥚×1');
  tickToast(10);

  placeCamera();
  const before = farmCamera.position.x;
  taskArrow.visible = true;
  taskArrow.position.set(9, 2, 0);
  // The tap sends the camera to the arrow: 9 units to the side within a second, and back over the
  // farmer after eight more.
  element('task').click();
  for (let i = 0; i < 60; i++) followPlayer(1 / 60);
  expect(farmCamera.position.x - before).toBeCloseTo(9, 0);
  for (let i = 0; i < 480; i++) followPlayer(1 / 60);
  expect(farmCamera.position.x).toBeCloseTo(before, 1);
});

test('an upright phone folds away what is seldom needed, but not who calls or what is new', () => {
  const shown = (): string[] =>
    Array.from(document.querySelectorAll<HTMLElement>('#topr button'))
      .filter(button => button.checkVisibility())
      .map(({ id }) => id);
  setFarmState({ ...newFarmState(), task: 12, zones: ['0,1'] });
  renderOpenButtons();
  expect(shown()).toEqual(['bTeam', 'bZoo', 'ad', 'bMap', 'bSave']);
  farmState.stats.builds = 9;
  for (let looks = 0; looks < 4; looks++) renderOpenButtons();
  // The new bGift gets a place in front, while ad and bSave go behind bMore. Opened, the row has
  // eight buttons; folded again, five.
  expect(shown()).toEqual(['bTeam', 'bZoo', 'bGift', 'bMap', 'bMore']);
  element('bMore').click();
  expect(shown()).toHaveLength(8);
  foldButtons();
  expect(shown()).toHaveLength(5);
});

test('the cross of a panel closes that panel alone', () => {
  // Opened directly, because the buttons for panels close the others and two could not be open
  // together.
  togglePanel('setp', true);
  togglePanel('mats', true);
  document.querySelector<HTMLElement>('#setp .x')?.click();
  expect(element('setp').classList.contains('on')).toBe(false);
  expect(element('mats').classList.contains('on')).toBe(true);
  togglePanel('mats', false);
});

test('the summary is folded, and stays as the player leaves it', async () => {
  const side = element('side') as HTMLDetailsElement;
  expect(side.open).toBe(false);
  const folds = new Promise(done => side.addEventListener('toggle', done, { once: true }));
  side.querySelector('summary')?.click();
  // The browser sends toggle some time after the click, so what listens to it has not run before
  // this.
  await folds;
  // Folded by script, as on a newly loaded page; wireSide has to open it again from what the
  // player chose.
  side.open = false;
  wireSide();
  expect(side.open).toBe(true);
});

test('only the last question is answered', () => {
  const answers: string[] = [];
  askConfirm('one?', () => answers.push('one'));
  askConfirm('two?', () => answers.push('two'));
  element('askYes').click();
  // answerConfirm forgets the action before running it, so a second press finds nothing to do.
  element('askYes').click();
  expect(answers).toEqual(['two']);

  askConfirm('three?', () => answers.push('three'));
  // Nothing behind it can be pressed.
  expect(document.elementFromPoint(innerWidth / 2, 2)?.id).toBe('askBack');
  element('askNo').click();
  element('askYes').click();
  expect(answers).toEqual(['two']);
});

test('a mouse that drags a list scrolls it and chooses nothing', () => {
  const list = element('opts');
  const choose = vi.fn();
  // Taller than the sheet, so that there is something to scroll.
  list.innerHTML = '<button style="height: 2000px"></button>';
  list.addEventListener('click', choose);
  openSheet('pick');
  const press = (...ys: number[]): void => {
    const send = (type: string, clientY: number, buttons: number): void => {
      const event = new PointerEvent(type, { bubbles: true, pointerType: 'mouse', clientY, buttons });
      list.firstElementChild?.dispatchEvent(event);
    };
    ys.forEach((y, i) => {
      send(i ? 'pointermove' : 'pointerdown', y, 1);
    });
    send('click', ys.at(-1) ?? 0, 0);
  };
  // From 300 to 200 the list moves by 100, and the click that ends the drag is swallowed. The 3
  // pixels of the next press are still a click and scroll nothing.
  press(300, 280, 200);
  expect([list.scrollTop, choose.mock.calls.length]).toEqual([100, 0]);
  press(300, 303);
  expect([list.scrollTop, choose.mock.calls.length]).toEqual([100, 1]);
  closeSheets();
});

test('the button to the start screen asks before it leaves the farm', () => {
  element('bSave').click();
  expect(element('askP').classList.contains('on')).toBe(true);
  element('askNo').click();
});
