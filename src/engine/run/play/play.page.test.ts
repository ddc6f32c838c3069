/*
 * Plays short levels on a real engine and checks what play leaves behind: state, hearts, notices,
 * camera and positions. One engine is opened for all tests and shared by them, so each scene is
 * loaded anew through `enter`, which puts small changes on a common grass field. Time passes only
 * as `play`, `press` or a direct frame drives it, with keys held by name. Whatever a test changes
 * outside its level, such as the screens config, a held key or a spy, it has to put back itself.
 */
import { Vector3 } from 'three';
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { Star } from '../../entities/createEntity';
import type { BlockDef, ComponentRecord, EntityDef, LevelDef, Vec3 } from '../../level/definition';
import { GridController } from '../../player/gridController';
import { IsoFreeController } from '../../player/isoFreeController';
import { applyScreensConfig, screensConfig } from '../../ui/screensConfig';
import { engine, enterLevel, frameTime, openEngine, play, press, toasts } from '../testEngine';
import { facingDir } from './controllers';
import { damage } from './mishaps';

// Vitest lifts this call above the imports, so the factory cannot use what is imported at the top
// and loads the test engine itself.
vi.mock('../../base/artFiles', async () => {
  const { blankArt } = await import('../testEngine');
  return blankArt(
    'star',
    'heart',
    'portal_frame',
    'crystal_red',
    'lever_on',
    'lever_off',
    'sign',
    'flag_on',
    'flag_off',
  );
});

beforeAll(openEngine);
// Some tests fake `setTimeout`. Restoring it here also works when such a test fails halfway, so
// the next one gets real timers.
afterEach(() => {
  vi.useRealTimers();
});

/**
 * What a test wants different from the plain field; whatever is left out keeps the defaults of
 * `enter`.
 */
interface Scene {
  blocks?: BlockDef[];
  entities?: EntityDef[];
  components?: ComponentRecord[];
  level?: Partial<LevelDef>;
}

/** Starts play on a field of grass from −6 to 6, with the player in its middle. */
function enter({ blocks = [], entities, components, level }: Scene): void {
  // Given components get a health of 3 put before them; without any, the field stays undefined.
  // `level` is spread last and so wins over everything above it, even `killY` and `components`.
  enterLevel({
    killY: -4,
    blocks: [{ type: 'grass', from: [-6, 0, -6], to: [6, 0, 6] }, ...blocks],
    entities: entities ?? [],
    components: components && [{ type: 'health', max: 3 }, ...components],
    ...level,
  });
  // This tenth of a second is part of every sum below: a test that plays 0.5 seconds finds 0.6 on
  // the clock of the run.
  play(0.1);
}

const iso: ComponentRecord[] = [{ type: 'isoFree' }, { type: 'cameraIso' }];
const wallOf = (color: 'red' | 'green', at: Vec3): BlockDef => ({ type: 'color', color, at });

test('a blow that ends the run leaves nothing to the fall of the same step', () => {
  // With `killY` at 5 the player is below the edge of the world from the start, while standing in
  // spikes. The blow sets the state to `dying`, and `fall` returns at once outside `playing`, so
  // `falls` stays 0.
  enter({ blocks: [{ type: 'spikes', at: [0, 1, 0] }], level: { killY: 5, components: [] } });
  expect(engine).toMatchObject({ state: 'dying', hp: 0, avatar: { dead: true }, stats: { hits: 1, falls: 0 } });
});

test.each([
  ['the last heart', 1],
  ['another', 3],
])('a level that begins right after a fall that cost %s is not left in the dark', (_name, hp) => {
  const isDark = (): boolean => engine.ui.el.classList.contains('faded');
  enter({});
  engine.hp = hp;
  // Far below the `killY` of −4, so that the very next frame counts as a fall.
  engine.player.y = -9;
  play(frameTime);
  expect([engine.stats.falls, isDark()]).toEqual([1, true]);
  // After the last heart the fade is lifted through `later`, which does nothing once another world
  // is loaded. The new level must therefore clear the dark itself.
  enter({});
  expect(isDark()).toBe(false);
});

test('a record is told of the run that set it, not of the next one, which ends in a fall', () => {
  enter({});
  const endRun = vi.spyOn(engine.progress, 'endRun').mockReturnValue(true);
  damage(engine, 99, 1);
  // Restored before the second run, which must not be handed a record by the stub.
  endRun.mockRestore();
  expect(engine.lastRecord).toBe(true);
  enter({});
  engine.hp = 1;
  engine.player.y = -9;
  play(frameTime);
  // `fall` enters `dying` without touching `lastRecord`, so a value left from the first run would
  // still show here.
  expect(engine).toMatchObject({ state: 'dying', lastRecord: false });
});

test('slow motion slows the player down, but not the clock of the run', () => {
  const walked = (slowT: number): number => {
    enter({});
    engine.slowT = slowT;
    play(0.5, 'ArrowRight');
    // 0.1 seconds from `enter` and 0.5 of walking: the clock adds the unscaled time, while the
    // steps of the player use the scaled one.
    expect(engine.stats.time).toBeCloseTo(0.6);
    return engine.player.x;
  };
  expect(walked(9)).toBeLessThan(0.4 * walked(0));
});

test('a shield takes one blow, but none that is deadly', () => {
  enter({ components: iso });
  engine.eng.shield = true;
  damage(engine, 1, 1);
  // The shield breaks before hearts and hits are counted, and leaves the usual 1.3 seconds without
  // harm. That is why the next weak blow takes nothing either.
  expect(engine).toMatchObject({ hp: 3, eng: { shield: false }, player: { invuln: 1.3 } });
  damage(engine, 1, 1);
  expect(engine.hp).toBe(3);
  engine.eng.shield = true;
  damage(engine, 99, 1);
  // 99 is deadly and passes both shield and invulnerability. The second one meets the state
  // `dying` and is refused, which keeps `hits` at 1.
  damage(engine, 99, 1);
  expect(engine).toMatchObject({ hp: 0, state: 'dying', stats: { hits: 1 } });
  expect(toasts()).toEqual(['O escudo segurou!']);
});

test('a crystal gives its colour, whose blocks become solid unless the player stands in them', () => {
  const crystal: EntityDef = { type: 'crystal', color: 'red', pos: [1, 1, 0] };
  enter({ entities: [crystal], blocks: [wallOf('red', [3, 1, 0])] });
  const { state } = engine.world;
  press('Digit3');
  expect([toasts(), state.activeColor]).toEqual([['Falta o cristal vermelho'], undefined]);
  play(0.3, 'ArrowRight');
  press('Digit3');
  expect(state.activeColor).toBe('red');
  play(1, 'ArrowRight');
  // The near face of the wall is at 2.5, half a block before its centre at 3; the player's half
  // width of 0.3 stops the centre at 2.2.
  expect(engine.player.x).toBeCloseTo(2.2, 2);
  // Switches red off, so that the player can walk into the wall's cell; switching it on again from
  // there is refused.
  press('Digit3');
  play(0.2, 'ArrowRight');
  press('Digit3');
  expect([toasts().at(-1), state.activeColor]).toEqual(['A Tiri está no caminho!', undefined]);
});

test('in the open world only the blocks about the player are in the way of a colour', () => {
  enter({
    components: [...iso, { type: 'colorPowers' }],
    blocks: [wallOf('red', [0, 1, 4])],
    level: { startColors: ['red'] },
  });
  // The wall shares the player's column, four blocks nearer to the viewer. In the plane of the
  // side view the two would overlap; here depth keeps them apart.
  press('Digit3');
  expect(engine.world.state.activeColor).toBe('red');
  press('Digit3');
  play(0.5, 'ArrowDown', 'ArrowLeft');
  // Puts the controller straight into the wall's cell, where the colour must be refused.
  engine.gridder.spawnAt([0, 1, 4], engine.world);
  press('Digit3');
  expect(engine.world.state.activeColor).toBeUndefined();
});

test('a heart waits until the player lacks one', () => {
  enter({ entities: [{ type: 'heart', pos: [1, 1, 0] }], components: [{ type: 'platformer' }] });
  const [heart] = engine.entities;
  play(0.2, 'ArrowRight');
  expect(heart?.alive).toBe(true);
  // The player has not moved off the heart: the same touch that was refused at full health now
  // takes it, from 1 to 2.
  engine.hp = 1;
  play(0.1);
  expect([heart?.alive, engine.hp]).toEqual([false, 2]);
});

test('the portal tells once in a while what it lacks, and opens with the last star', () => {
  // Only `setTimeout` is faked. The frames go on through `play`, while delayed notices wait for
  // `advanceTimersByTime`.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  enter({
    entities: [
      { type: 'portal', pos: [2, 1, 0] },
      { type: 'star', pos: [-2, 1, 0] },
    ],
    level: {
      requiredCrystals: ['red'],
      requiredItems: [{ item: 'chave', n: 2 }],
      items: [{ id: 'chave', name: 'Chave' }],
    },
  });
  play(0.35, 'ArrowRight');
  expect(toasts()).toEqual(['Portal fechado — falta: vermelho + 1 estrelas + 2 chave']);
  // The player stays at the portal. After 2.2 seconds the notice has not come again, after 2.7 it
  // has, so the pause between two lies in between.
  play(2.2);
  expect(toasts()).toHaveLength(1);
  play(0.5);
  expect(toasts()).toHaveLength(2);

  enter({
    entities: [
      { type: 'portal', pos: [2, 1, 0] },
      { type: 'star', pos: [-1, 1, 0] },
    ],
  });
  play(0.4, 'ArrowLeft');
  expect(engine.starsGot).toEqual(new Set([0]));
  vi.advanceTimersByTime(900);
  expect(toasts()).toContain('O portal se abriu!');
  play(1, 'ArrowRight');
  expect(engine.state).toBe('complete');
});

test('the portal also takes what was won while play stood still', () => {
  enter({
    entities: [{ type: 'portal', pos: [2, 1, 0] }],
    level: { requiredItems: [{ item: 'chave', n: 1 }], items: [{ id: 'chave' }] },
  });
  engine.setState('paused');
  // Won while no step of play runs, so the portal has to count anew when it is touched. No notice
  // at all means that it neither refused nor announced its opening.
  engine.rules.add('chave', 1);
  engine.setState('playing');
  play(1, 'ArrowRight');
  expect([engine.state, toasts()]).toEqual(['complete', []]);
});

test('a notice that was on its way still comes when the level changes', () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  enter({ entities: [{ type: 'crystal', color: 'red', pos: [0, 1, 0] }] });
  expect(toasts()).toEqual(['Cristal Vermelho!']);
  enter({});
  // Longer than the 700 milliseconds of the key notice, which belongs to the crystal of the level
  // before.
  vi.advanceTimersByTime(1000);
  expect(toasts()).toEqual(['Aperte [@red]']);
});

test.each([
  [undefined, 'Prova'],
  ['A {fase}!', 'A Prova!'],
  ['', ''],
])('with the intro %j a level greets by "%s"', (intro, greeting) => {
  const { hud } = screensConfig;
  // The config is shared by all tests: its intro serves levels that have none of their own, while
  // an empty intro in the level silences the greeting. It is put back before the check, so a
  // failure cannot leak it.
  applyScreensConfig({ ...screensConfig, hud: { ...hud, intro: '{fase}' } });
  enter({ level: { intro } });
  applyScreensConfig({ ...screensConfig, hud });
  expect(engine.ui.el.querySelector('.hint:not(.hidden)')?.textContent ?? '').toBe(greeting);
});

test('a lever shows its blocks and hides them; a sign speaks while one stands there, over the greeting', () => {
  const hint = (): string => engine.ui.el.querySelector('.hint:not(.hidden)')?.textContent ?? '';
  enter({
    level: { intro: 'Olá!' },
    blocks: [{ type: 'wood', at: [5, 1, 0], group: 'ponte', hidden: true }],
    entities: [
      { type: 'lever', pos: [0, 1, 0], group: 'ponte' },
      { type: 'sign', pos: [2, 1, 0], text: 'Cuidado' },
      { type: 'sign', pos: [4, 1, 0], components: [{ type: 'message', text: 'Adiante' }] },
    ],
  });
  const shown = (): boolean => engine.world.solid3(5, 1, 0);
  press('KeyF');
  expect(shown()).toBe(true);
  // The camera looks there, and comes back.
  play(1);
  // The lever's only block is at x 5, so it is also the farthest one, at which the camera glances.
  expect(engine.cam.target.x).toBeCloseTo(5, 1);
  play(1.5);
  expect(engine.cam.target.x).toBeCloseTo(0, 1);
  press('KeyF');
  expect(shown()).toBe(false);
  // About 2.6 of the greeting's 3.5 seconds have passed. The lever has no hint of its own, and
  // `showHint` takes down only what it has put up.
  expect(hint()).toBe('Olá!');
  play(0.4, 'ArrowRight');
  expect(hint()).toBe('Cuidado');
  play(0.35, 'ArrowRight');
  expect(hint()).toBe('Adiante');
  play(1, 'ArrowLeft');
  expect(hint()).toBe('');
});

test('seen from above, a lever is in reach of whoever stands next to it, wherever he looks', () => {
  const blocks: BlockDef[] = [{ type: 'wood', at: [5, 1, 0], group: 'ponte', hidden: true }];
  const pulls = (x: number): boolean => {
    enter({ components: iso, blocks, entities: [{ type: 'lever', pos: [x, 1, 0], group: 'ponte' }] });
    press('KeyF');
    return engine.world.solid3(5, 1, 0);
  };
  // The player stands at 0. On this controller the lever's margin of −0.7 stretches its reach to
  // the neighbouring cell, but not to the one after.
  expect([-2, -1, 1, 2].map(pulls)).toEqual([false, true, true, false]);
});

test('the world turns only where the body fits, and play goes on where it does not', () => {
  // The body stands at the near edge of the field.
  const wall: BlockDef = { type: 'stone', at: [4, 1, 6] };
  // A quarter turn makes z the axis across the screen. The stone at z 6 then lies in the body's
  // own column, though it is four blocks away along x.
  enter({ blocks: [wall] });
  press('KeyQ');
  expect(engine.state).toBe('playing');
  expect(toasts()).toEqual(['Sem espaço para girar aqui!']);
  enter({ blocks: [wall], components: iso });
  // Here the stone's real distance counts, so there is room; of the two turn keys pressed
  // together, one turn begins.
  press('KeyQ', 'KeyE');
  expect(engine).toMatchObject({ state: 'rotating', rot: { toView: 1 } });
});

test.each<[string, ComponentRecord[] | undefined, number]>([
  ['the side', undefined, 180],
  ['above', iso, 225],
])('seen from %s, a fall comes back to the last checkpoint and its view', (_name, components, yaw) => {
  enter({ components, entities: [{ type: 'checkpoint', pos: [-2, 1, 0], view: 2 }] });
  play(0.4, 'ArrowLeft');
  expect(toasts()).toEqual(['Checkpoint!']);
  // Walks on until the state leaves `playing`, so the test need not know how long the way to the
  // edge and the drop take.
  while (engine.state === 'playing') play(frameTime, 'ArrowLeft');
  play(1);
  expect(engine).toMatchObject({ state: 'playing', view: 2, hp: 2, player: { x: -2 } });
  // Compared by cosine, since the yaw may differ by whole turns. View 2 is 180 degrees, and the
  // isometric camera adds its 45.
  expect(Math.cos(engine.cam.yaw - (yaw * Math.PI) / 180)).toBeCloseTo(1);
});

// Seen from view 0, "forward" is away from the viewer, along −z; the isometric camera looks from 45 degrees.
test.each<[string, ComponentRecord[], string, Partial<Record<'x' | 'y' | 'z', number>>]>([
  ['swim', [{ type: 'swim', turn: 0.01 }, { type: 'cameraFollow' }], 'KeyW', { x: 0, y: 1, z: -3 }],
  ['swim up', [{ type: 'swim' }], 'KeyR', { x: 0, y: 4, z: 0 }],
  ['grid', [{ type: 'grid', stepTime: 0.5 }], 'KeyW', { x: 0, y: 1.1, z: -2 }],
  ['isoFree', [{ type: 'isoFree', speed: 0.5 }], 'KeyW', { x: 0, y: 1.1, z: -3.7 }],
])('%s moves the player its own way, and the body follows', (_name, components, key, { x = 0, y = 0, z = 0 }) => {
  enter({ components });
  // At 0.5 seconds a step the grid player makes two steps in this second, which gives the −2 of
  // its row.
  play(1, key);
  expect(engine.player.x).toBeCloseTo(x, 1);
  expect(engine.player.y).toBeCloseTo(y, 1);
  expect(Math.abs(engine.player.z - z)).toBeLessThan(0.15);
  expect(facingDir(engine).z).toBeCloseTo(-1);
});

test('outside the plane of the view things are touched in depth too, hazards hurt, and falls cost a heart', () => {
  const entities: EntityDef[] = [
    { type: 'star', pos: [0, 1, -4] },
    { type: 'star', pos: [0, 1, -1] },
  ];
  enter({ components: [{ type: 'isoFree' }], entities, blocks: [{ type: 'spikes', at: [0, 1, -3] }] });
  const taken = (): boolean[] => engine.entities.map(entity => entity instanceof Star && !entity.alive);
  play(0.3, 'KeyW');
  // Both stars and the spikes share the column x 0, and in the side view would be met together.
  // Only the star one block away is within depth so far.
  expect(taken()).toEqual([false, true]);
  play(0.3, 'KeyW');
  expect(engine).toMatchObject({ hp: 2, stats: { hits: 1 } });
  while (engine.state === 'playing') play(frameTime, 'KeyW');
  expect(engine).toMatchObject({ state: 'respawning', hp: 1, stats: { falls: 1 } });
  play(1);
  // The controller must be put back along with the drawn player, or the next step would move the
  // player to where it fell.
  expect(engine).toMatchObject({ state: 'playing', player: { x: 0, z: 0 }, gridder: { x: 0, z: 0 } });
});

test('the free isometric player moves evenly when frames and steps do not match', () => {
  enter({ components: [{ type: 'isoFree' }] });
  // Brings the player up to speed first, so that the frames measured below should all be alike.
  play(0.4, 'KeyW');
  engine.input.simHold(['KeyW']);
  const moves = Array.from({ length: 12 }, () => {
    const before = engine.player.z;
    engine.frame(1 / 144, false);
    return before - engine.player.z;
  });
  engine.input.simHold([]);
  // At 7.6 units a second each frame is due the same 0.053. Without drawing between two steps, a
  // frame would show only whole steps and the moves would be uneven.
  for (const move of moves) expect(move).toBeCloseTo(7.6 / 144, 4);
});

test('the follow camera turns as far as its component allows, across the seam of the circle too', () => {
  const follow: ComponentRecord = { type: 'cameraFollow', yawLimit: 60 };
  enter({ components: [{ type: 'swim' }, follow], level: { start: { pos: [0, 1, 0], view: 2 } } });
  // View 2 looks along π, where an angle jumps to −π. The cosine of the difference has no such
  // jump, and at the limit of 60 degrees it is 0.5 on either side.
  const offset = (): number => Math.cos(engine.cam.yaw - Math.PI);
  play(2, 'KeyQ');
  expect(offset()).toBeCloseTo(0.5);
  play(2, 'KeyE');
  expect(offset()).toBeCloseTo(0.5);
  play(0.4, 'KeyQ');
  // Turning back by the first key leads towards the middle, which proves that the second had
  // reached the other limit; the cosine alone cannot tell the two apart.
  expect(offset()).toBeGreaterThan(0.9);
});

test('levels change the controller and the look of the player, and free what they replace', () => {
  const kinds = (): unknown[] => [engine.ctrl, engine.gridder.constructor, engine.avatar.halfH];
  enter({ components: [{ type: 'isoFree' }] });
  expect(kinds()).toEqual(['grid', IsoFreeController, 0.6]);
  enter({ components: [{ type: 'grid' }] });
  expect(kinds()).toEqual(['grid', GridController, 0.6]);
  const { avatar, gridder } = engine;
  const dispose = vi.spyOn(avatar, 'dispose');
  enter({ components: [{ type: 'grid' }] });
  expect([engine.avatar, engine.gridder]).toEqual([avatar, gridder]);
  enter({});
  expect(engine).toMatchObject({ ctrl: 'platformer', avatar: { halfH: 0.45, model: 'tiri' } });
  expect(avatar.root.parent).toBeNull();
  // Once in all: the level with the same controller kept the avatar, and only the change to the
  // side view freed it.
  expect(dispose).toHaveBeenCalledOnce();
});

test('a drop sticks to what is behind it in the plane of the view, and elsewhere only to what it hits', () => {
  const wall: BlockDef[] = [{ type: 'stone', at: [1, 1, -5] }];
  const stick = (z: number): Vector3 | undefined => engine.fx.collider?.(new Vector3(1.2, 1.1, z));
  enter({ blocks: wall });
  // In the side view the drop's own depth of 3 does not matter: x 1.2 rounds to the stone's
  // column, and it sticks at −5 + 0.53, just before the face.
  expect(stick(3)?.z).toBeCloseTo(-4.47);
  enter({ blocks: wall, components: iso });
  // At z 3 there is only air. −4.6 lies inside the stone, which reaches from −5.5 to −4.5, so the
  // drop stays exactly there.
  expect([stick(3), stick(-4.6)?.z]).toEqual([undefined, -4.6]);
});

test('the debug keys fly through everything and land where the player is', () => {
  enter({ components: iso });
  engine.debug = true;
  press('KeyG');
  play(0.3, 'Space');
  // Flying at 10 units a second for 0.3 seconds adds 3 to the standing height of 1.1.
  expect(engine.player.y).toBeCloseTo(4.1, 1);
  // Ending the flight spawns the controller where the player is, so the fall starts from up there,
  // over the same x, and ends at 1.1 again.
  press('KeyG');
  engine.debug = false;
  play(1);
  expect(engine).toMatchObject({ state: 'playing', player: { x: 0 } });
  expect(engine.player.y).toBeCloseTo(1.1, 1);
});
