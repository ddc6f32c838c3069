/*
 * Plays a tiny campaign in the real engine, a hub called `mundo` with a cave behind one of its
 * doors, and checks what the hub remembers. Each test moves the player by `standAt`, by keys or by
 * menu actions, lets time run with `play`, and reads the state of the engine. Closing the engine
 * and opening the page again stands for a reload: what is still there afterwards must have come
 * from `localStorage`. Changes of level are asynchronous, so they are awaited through `arrivesIn`
 * before the next step. Time matters as well, since some things are stored at once and others
 * after some seconds of play.
 */
import { Vector3 } from 'three';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { storageKey } from '../base/config';
import { levelTable } from '../level/campaign';
import type { BlockDef, EntityDef, LevelDef, Vec3 } from '../level/definition';
import { screenPos } from '../run/picture/screenPos';
import { damage } from '../run/play/mishaps';
import {
  closeEngine,
  engine,
  frameTime,
  openEngine,
  play,
  press,
  smallLevel,
  soon,
  toast,
  toasts,
} from '../run/testEngine';
import { openDialog } from './dialogs';
import { hubKey } from './hubRecord';
import { storeAtParting } from './hubVisits';
import { openShop } from './powers/powersScreens';

// Vitest lifts `vi.mock` above the imports, so the helper has to be imported inside the factory; a
// name from the imports above can't be relied on here.
vi.mock('../base/artFiles', async () =>
  (await import('../run/testEngine')).blankArt('icon_player', 'portal_frame', 'star', 'lever_on', 'lever_off'),
);

// The order of the hub's entities counts: the save and `alive` name them by place. The doors are 0
// and 1, the well 2, the coins 3 and 4, the villager 5, the lever 6, the star 7 and the hidden
// lamp 8. At the start 4, 5 and 8 are not there.
vi.mock(import('../level/campaign'), async original => {
  // Both levels share this floor. Its blocks lie at height 0, so whatever stands on it is at
  // height 1, and beyond 9 in x or z there is nothing to stand on.
  const blocks: BlockDef[] = [{ type: 'grass', from: [-9, 0, -9], to: [9, 0, 9] }];
  const coin = (x: number, z: number): EntityDef => ({
    type: 'thing',
    pos: [x, 1, z],
    components: [{ type: 'collect', item: 'moeda' }],
  });
  const mundo: Partial<LevelDef> = {
    name: 'Mundo',
    killY: -4,
    components: [{ type: 'isoFree' }, { type: 'cameraIso' }, { type: 'health', max: 3 }],
    items: [{ id: 'moeda' }, { id: 'vida', start: 1 }, { id: 'chave', name: 'Chave' }],
    blocks: [
      ...blocks,
      { type: 'wood', at: [8, 1, 8], group: 'ponte', hidden: true },
      { type: 'wood', at: [-8, 1, 8], group: 'portão' },
    ],
    entities: [
      { type: 'door', pos: [5, 1, 0], level: 'gruta' },
      { type: 'door', pos: [-5, 1, 0], level: 'torre', needLevel: 'gruta', needItems: { chave: 2 } },
      { type: 'well', pos: [0, 1, -6] },
      coin(0, 4),
      { ...coin(0, 6), showWhenLevel: 'gruta' },
      { type: 'npc', pos: [-3, 1, 6], name: 'Bia', showFriend: 'bia' },
      { type: 'lever', pos: [8, 1, 4], group: 'ponte' },
      { type: 'star', pos: [4, 1, 6] },
      { type: 'thing', pos: [-4, 1, -4], tag: 'lampião', hidden: true },
    ],
    rules: [{ when: { type: 'key', key: 'KeyL' }, do: [{ type: 'show', target: 'lampião' }] }],
    unlocks: [{ group: 'portão', needLevels: ['gruta'], text: 'O portão se abriu!' }],
    regions: [{ name: 'Bosque', from: [-9, 0, -9], to: [-7, 3, -7], needLevels: ['gruta', 'torre'] }],
  };
  // The places make a walk along x tell its own story: to the right come the coin at 1 and the end
  // at 4, to the left the door home at -4, before the friend at -6 is reached.
  const gruta: Partial<LevelDef> = {
    name: 'A gruta',
    piece: 'red',
    blocks,
    entities: [
      coin(1, 0),
      { type: 'npc', pos: [-6, 1, 0], name: 'Bia', friend: 'bia', thanks: ['Obrigada!'] },
      { type: 'thing', pos: [4, 1, 0], components: [{ type: 'win' }] },
      { type: 'door', pos: [-4, 1, 0], level: 'mundo' },
    ],
  };
  const { ownCampaign } = await import('../run/testEngine');
  return ownCampaign(await original(), { mundo, gruta, torre: { name: 'A torre' } }, ['gruta', 'torre'], 'mundo');
});

// Storage is emptied between tests but not by `openPage`, so a test that opens the page a second
// time finds its own save.
beforeEach(async () => {
  localStorage.clear();
  await openPage();
});

afterEach(closeEngine);

/**
 * Play has to be started from the title, as `saveHub` stores nothing while the hub is just the
 * picture behind a menu.
 */
async function openPage(): Promise<void> {
  await openEngine();
  engine.onMenu('title', 'play');
  play(1);
}

/**
 * The short play after the move lets the engine notice what the player now touches: a coin is
 * taken and an open door entered by standing there.
 */
function standAt(...pos: Vec3): void {
  engine.gridder.spawnAt(pos, engine.world);
  play(0.1);
}

/** Until another level is there, and play in it has begun. */
async function arrivesIn(id: string): Promise<void> {
  // Both values are needed: after a retry the id is the same as before, and `leaving` alone tells
  // that the change is over.
  await soon(() => expect([engine.def.id, engine.leaving]).toEqual([id, false]));
  play(1.1);
}

async function enterCave(): Promise<void> {
  standAt(5, 1, 0);
  await arrivesIn('gruta');
}

/** Takes the cave's coin on the way to its end, and waits for the card. */
function finishCave(): void {
  // Goes frame by frame, because reaching the end takes the state out of `playing` at a moment
  // that isn't known beforehand.
  while (engine.state === 'playing') play(frameTime, 'ArrowRight');
  play(1.5);
}

/**
 * Counts in the loaded level: inside the cave this starts at 0, whatever the player owns in the
 * hub.
 */
const coins = (): number => engine.rules.count('moeda');
/**
 * A friend at a door is pushed behind the level's own nine entities, so he would show up here as 9
 * until he has vanished.
 */
const alive = (): number[] => engine.entities.flatMap((entity, index) => (entity.alive ? index : []));

test('a door leads into its level and back, with what was won there', async () => {
  standAt(-5, 1, 0);
  // Two seconds on the locked door must give one hint, not one in every frame.
  play(2);
  expect(toasts()).toEqual(['Porta trancada — falta: concluir A gruta + 2 chave']);
  standAt(0, 1, 4);
  expect(coins()).toBe(1);

  await enterCave();
  expect([engine.state, engine.rules.count('vida'), coins()]).toEqual(['playing', 1, 0]);
  finishCave();
  const buttons = engine.ui.buttons().map(({ dataset }) => dataset.action);
  expect(buttons).toContain('next');
  toast.mockClear();
  engine.onMenu('complete', 'next');
  await arrivesIn('mundo');
  expect(engine.player).toMatchObject({ x: 5, z: 2 });
  // One coin from the hub and 11 from the cave make 12. Of the 11 one lay on the way and ten are
  // the reward for the first finish.
  expect([coins(), engine.rules.count('peca_red')]).toEqual([12, 1]);
  expect(toasts()).toEqual(['+11 moedas da fase']);
  await soon(() => expect(toasts()).toContain('O portão se abriu!'));
  expect(toasts()).toContain('Pedaço do cristal vermelho: 1/3');
  expect(engine.world.solid3(-8, 1, 8)).toBe(false);

  // The friend who waits at the door moves into the village.
  press('KeyF');
  // Nothing follows the thanks: the other door still lacks its two keys, so there is no next
  // portal to name, and with `torre` unfinished the campaign isn't done either.
  expect(engine.dialog?.lines).toEqual(['Obrigada!']);
  press('KeyF');
  press('KeyF');
  expect(toasts()).toContain('Bia agora é seu amigo! Vai morar na vila.');
  // Coin 3 was taken. Coin 4 came with the finished cave, and villager 5 when the friend left the
  // door, half a second after the talk.
  await soon(() => expect(alive()).toEqual([0, 1, 2, 4, 5, 6, 7]));
});

test('a tap on a door goes in there, but neither a longer way of the finger nor a tap in a talk', async () => {
  const tap = (slip = 0): void => {
    const { x, y } = screenPos(engine, new Vector3(5, 1.5, 0));
    const event = { bubbles: true, pointerId: 1 };
    engine.canvas.dispatchEvent(new PointerEvent('pointerdown', { ...event, clientX: x, clientY: y }));
    engine.canvas.dispatchEvent(new PointerEvent('pointerup', { ...event, clientX: x + slip, clientY: y }));
  };
  standAt(0, 1, 0);
  engine.frame(frameTime);
  // A slip of 20 pixels makes it a drag, and the tap after it falls into an open talk; so the
  // player must still be in the hub.
  tap(20);
  openDialog(engine, ['Oi!'], 'Bia');
  tap();
  expect(engine.leaving).toBe(false);
  press('KeyF');
  press('KeyF');
  tap();
  await arrivesIn('gruta');
});

test('the mouse points at the doors, and at nothing more behind one', async () => {
  const { canvas } = engine;
  standAt(0, 1, 0);
  engine.frame(frameTime);
  const { x, y } = screenPos(engine, new Vector3(5, 1.5, 0));
  canvas.dispatchEvent(new PointerEvent('pointermove', { pointerType: 'mouse', clientX: x, clientY: y }));
  expect(canvas.style.cursor).toBe('pointer');
  await enterCave();
  // No mouse event comes after the change of level, so it is `leaveHub` that has to clear the
  // cursor.
  expect(canvas.style.cursor).toBe('');
});

test('what was won is there however the player leaves a finished level', async () => {
  await enterCave();
  finishCave();
  engine.onMenu('complete', 'menu');
  await soon(() => expect(engine).toMatchObject({ state: 'title', leaving: false }));
  engine.onMenu('title', 'play');
  play(1);
  expect([coins(), engine.rules.count('peca_red'), engine.hub?.friendNpcs.size]).toEqual([11, 1, 1]);

  // The piece and the reward are won once, the coin in every run; and the page may close on the card.
  await enterCave();
  finishCave();
  // Closed on the card, with no button pressed: the second run's coin must already be stored,
  // which makes 11 + 1 = 12.
  closeEngine();
  await openPage();
  expect([coins(), engine.rules.count('peca_red'), engine.hub?.friendNpcs.size]).toEqual([12, 1, 1]);
  expect(engine.hub?.news).toEqual([]);
});

test('who gives a level up keeps the coins, and what he took along is his again in every new try', async () => {
  await enterCave();
  play(0.2, 'ArrowRight');
  engine.rules.add('vida', 4);
  engine.onMenu('pause', 'retry');
  await arrivesIn('gruta');
  // The retry drops the coin of the first try and the four added lives: the player has again what
  // he brought along.
  expect([coins(), engine.rules.count('vida')]).toEqual([0, 1]);
  play(0.2, 'ArrowRight');
  engine.onMenu('pause', 'menu');
  await arrivesIn('mundo');
  // One coin, not two: the try before the retry doesn't count. The friend isn't found, as the cave
  // wasn't finished.
  expect([engine.state, coins(), engine.rules.count('vida'), engine.hub?.friends.size]).toEqual(['playing', 1, 1, 0]);

  await enterCave();
  play(0.2, 'ArrowRight');
  while (engine.state === 'playing') play(frameTime, 'ArrowLeft');
  await arrivesIn('mundo');
  expect([coins(), engine.hub?.friends.size]).toEqual([2, 0]);
});

test('who closes the page behind a door stands before it with his coins when he is back, wherever he saved last', async () => {
  standAt(0, 1, -5);
  press('KeyF');
  await enterCave();
  play(0.2, 'ArrowRight');
  // Stored twice in a row, yet the cave's coin may be added to the hub just once.
  storeAtParting(engine);
  // A page that was left may come back, and go again.
  storeAtParting(engine);
  closeEngine();
  await openPage();
  expect(engine.player).toMatchObject({ x: 5, z: 2 });
  expect(coins()).toBe(1);
  play(3);
  closeEngine();
  await openPage();
  // The place before the door held for that one return. After some play in the hub the well at z =
  // -6 counts again, and the player starts in front of it.
  expect(engine.player).toMatchObject({ x: 0, z: -4 });
});

test('the hub is as it was left, also where it has grown; in one that was changed the player keeps what he has', async () => {
  const before = alive();
  standAt(0, 1, 4);
  standAt(4, 1, 6);
  standAt(8, 1, 4);
  press('KeyF');
  closeEngine();
  await openPage();
  // An item is the player's at once, all else soon.
  expect([coins(), alive(), engine.starsGot.size]).toEqual([1, before.filter(index => index !== 3), 0]);

  // The same steps once more, but now with three seconds of play before the page closes, so that
  // star, lever and lamp are saved too.
  standAt(4, 1, 6);
  standAt(8, 1, 4);
  press('KeyF');
  press('KeyL');
  play(3);
  closeEngine();
  await openPage();
  const after = [...before.filter(index => index !== 3 && index !== 7), 8];
  expect([coins(), alive(), engine.starsGot.size]).toEqual([1, after, 1]);
  expect(engine.player).toMatchObject({ x: 8, z: 4 });
  // Shows that the bridge was remembered as standing: the lever now takes it away, where a
  // forgotten bridge would have appeared. The page closes before this is saved, so the bridge is
  // back below.
  press('KeyF');
  expect(engine.world.solid3(8, 1, 8)).toBe(false);

  const hub = levelTable.mundo ?? smallLevel();
  const { entities } = hub;
  const star: EntityDef = { type: 'star', pos: [7, 1, 7] };
  // Added at the end, the new star leaves all old places valid, so the record still fits and the
  // star is simply there as number 9.
  Object.assign(hub, { entities: [...entities, star] });
  closeEngine();
  await openPage();
  expect([coins(), alive(), engine.starsGot.size, engine.player.x]).toEqual([1, [...after, 9], 1, 8]);
  expect(engine.world.solid3(8, 1, 8)).toBe(true);

  // Put in front, it moves each place by one, and the old numbers would name the wrong things. The
  // world therefore starts afresh, with the coin lying there again, while the items stay.
  Object.assign(hub, { entities: [star, ...entities] });
  closeEngine();
  await openPage();
  expect([coins(), alive(), engine.player.x]).toEqual([1, [0, ...before.map(index => index + 1)], 0]);
  // The level table is shared by the tests of this file, so the entities are put back.
  Object.assign(hub, { entities });
});

test('its map keeps what was seen, and the wells to which one may travel', async () => {
  standAt(0, 1, 9);
  play(0.3);
  standAt(0, 1, -5);
  play(0.1);
  expect(engine.ui.el.querySelector('.prompt')?.textContent).toBe('Salvar o jogo F');
  press('KeyF');
  closeEngine();
  await openPage();
  const { map } = engine.explore;
  expect([map?.isSeen(0, 12), map?.isSeen(12, 12)]).toEqual([true, false]);
  press('KeyM');
  expect(map?.targets).toMatchObject([{ kind: 'well', x: 0, z: -6 }]);
  map?.close();
});

test('a finished hub is saved at once, as the page may close on its card', async () => {
  standAt(0, 1, 4);
  engine.completeLevel(new Vector3());
  closeEngine();
  await openPage();
  expect(coins()).toBe(1);
});

test('who has gone on in another tab goes on from there, and this tab undoes nothing', async () => {
  standAt(0, 1, 4);
  play(3);
  const save = storageKey('save');
  const other = { [hubKey()]: localStorage.getItem(hubKey()) ?? '', [save]: localStorage.getItem(save) ?? '' };
  other[hubKey()] = JSON.stringify({ ...JSON.parse(other[hubKey()] ?? ''), items: { moeda: 30 } });
  other[save] = JSON.stringify({ ...JSON.parse(other[save] ?? ''), levels: { gruta: { done: true } } });
  for (const [key, newValue] of Object.entries(other)) {
    localStorage.setItem(key, newValue);
    // Browsers send `storage` events to other tabs, not to the one that wrote, so the event is
    // sent by hand.
    window.dispatchEvent(new StorageEvent('storage', { key, newValue }));
  }
  // Long enough for a save that would overwrite the other tab's record; it must still be
  // unchanged. Resuming then loads it, with its 30 coins.
  play(4);
  expect(engine).toMatchObject({ state: 'paused', ui: { current: 'pause' } });
  expect(localStorage.getItem(hubKey())).toBe(other[hubKey()]);
  engine.onMenu('pause', 'resume');
  play(0.1);
  expect([engine.state, coins(), engine.progress.level('gruta').done]).toEqual(['playing', 30, true]);
});

test('a power that was bought is the player’s at once, also behind a door, but not in a tab that is outdated', async () => {
  const buy = (id: string): void => {
    // Exactly the price is added, so a purchase that succeeds leaves the coins as they were, and a
    // refused one leaves five more.
    engine.rules.add('moeda', 5);
    openShop(engine, 'Loja', [{ id, price: 5 }]);
    engine.ui.el.querySelector<HTMLElement>(`[data-id=${id}]`)?.click();
    press('Escape');
  };
  buy('vassoura');
  await enterCave();
  buy('mochila');
  // A retry gives back what the player had on entering, but the power bought inside must outlast
  // it.
  engine.onMenu('pause', 'retry');
  await arrivesIn('gruta');
  expect(engine.rules.count('mochila')).toBe(1);
  closeEngine();
  await openPage();
  expect([engine.rules.count('vassoura'), engine.rules.count('mochila'), coins()]).toEqual([1, 1, 0]);
  window.dispatchEvent(new StorageEvent('storage', { key: hubKey() }));
  buy('escudo');
  expect([engine.rules.count('escudo'), coins()]).toEqual([0, 5]);
});

test('a fall goes back to firm ground, and the last heart to the well', async () => {
  standAt(0, 1, -5);
  press('KeyF');
  expect(toasts()).toEqual(['Jogo salvo! Você volta sempre para cá.']);
  // Three cells from the floor's edge at 9, this is far enough inside to be the place to which a
  // fall leads back.
  standAt(6, 1, 6);
  // From the very edge one would soon fall again.
  standAt(9, 1, 9);
  standAt(20, 1, 20);
  while (engine.state === 'playing') play(frameTime);
  play(1);
  expect(engine).toMatchObject({ state: 'playing', hp: 3, player: { x: 6, z: 6 } });
  // Otherwise invulnerability left over from the fall could swallow the blow. Three hearts are all
  // that the player has left.
  engine.player.invuln = 0;
  damage(engine, 3, 1);
  play(1);
  expect(engine).toMatchObject({
    state: 'playing',
    hp: 4,
    player: { x: 0, z: -4 },
    progress: { d: { stats: { deaths: 0 } } },
  });

  // There is no way into a region that is closed.
  standAt(-6, 1, -6);
  toast.mockClear();
  // Five tries to get in, each ending outside, may give the hint about the closed region just
  // once.
  for (let i = 0; i < 5; i++) standAt(-8, 1, -8);
  expect(engine.player).toMatchObject({ x: -6, z: -6 });
  expect(toasts().filter(text => text !== 'Bosque')).toEqual(['Bosque ainda está selada! Conclua: A gruta, A torre']);
});

test('a stored record may hold anything, and goes with all other progress', async () => {
  // Each wrong value is dropped by itself: the text and the negative number become 0 and `pink`
  // disappears, while the two keys and `red` are kept.
  const odd = { items: { moeda: 'x', chave: 2, vida: -3 }, friends: { bia: 5 }, colors: ['red', 'pink'], pos: [1] };
  closeEngine();
  localStorage.setItem(hubKey(), JSON.stringify({ ...odd, coins: null, pieces: 7, gone: [{}, 99] }));
  await openPage();
  expect([...engine.rules.items]).toEqual([
    ['moeda', 0],
    ['vida', 0],
    ['chave', 2],
  ]);
  expect([...engine.unlocked]).toEqual(['red']);
  // The reset is chosen twice, as it has to be confirmed. Afterwards even the life that was stored
  // as 0 is back at its starting value of 1.
  engine.onMenu('controls', 'reset');
  engine.onMenu('controls', 'reset');
  play(4);
  expect([engine.rules.count('chave'), engine.rules.count('vida')]).toEqual([0, 1]);
});
