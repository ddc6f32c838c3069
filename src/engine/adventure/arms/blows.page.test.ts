/*
 * Plays the fight through its keys: each test enters a small level with chosen items and bodies,
 * presses keys, lets time pass and compares what was lost, pushed or said. All tests share one
 * engine, opened before the first and closed after the last, so `enter` also puts back what
 * outlives a level. The distances and pauses are chosen to lie just on one side or the other of
 * the reach, arc and cooldown rules in the blows.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { Dirt, Enemy, Foe } from '../../entities/createEntity';
import type { ComponentRecord, EntityDef } from '../../level/definition';
import { closeEngine, engine, enterLevel, frameTime, openEngine, play, press, toasts } from '../../run/testEngine';
import { spawnBullet } from '../foeShots';
import type { Kit } from './arms';

beforeAll(openEngine);
afterAll(closeEngine);

/** One that stands where it is put, and bears a lot. */
function foe(x: number, z: number, fields: Partial<EntityDef> = {}): EntityDef {
  return { type: 'foe', kind: 'slime', pos: [x, 1, z], hp: 1000, speed: 0, ...fields };
}

/** The player stands in the middle, looks along x, and has these items. */
function enter(items: Record<string, number>, entities: EntityDef[] = [], combat: Partial<ComponentRecord> = {}): void {
  enterLevel({
    components: [{ type: 'isoFree' }, { type: 'cameraIso' }, { type: 'health' }, { ...combat, type: 'combat' }],
    items: Object.entries(items).map(([id, start]) => ({ id, start })),
    entities,
  });
  // The arms outlive the level: a cooldown or a tool left by the test before would change the next
  // blow.
  Object.assign(engine.arms, { attackT: 0, spinT: 0, kit: 'weapon' });
  Object.assign(engine.gridder.dir, { x: 1, z: 0 });
  play(frameTime);
}

function foes(): Foe[] {
  return engine.entities.filter(entity => entity instanceof Foe);
}

/** What each foe has lost. */
function losses(): number[] {
  // In the order of the level's foes. A defeated one has to be listed still, as the test with 30
  // hp shows.
  return foes().map(({ hp, maxHp }) => maxHp - hp);
}

test.each<[items: Record<string, number>, damage: number, reach: number, sprite: string]>([
  [{ graveto: 1 }, 10, 1.4, 'stick'],
  [{ arma: 1 }, 16, 1.568, 'sword1'],
  [{ graveto: 1, arma: 2, forca: 1 }, 36, 1.736, 'sword2'],
  [{ arma: 4, forca: 2 }, 70, 1.904, 'sword3'],
  // The hand that held nothing takes what there is.
  [{ vassoura: 1 }, 4, 1.54, 'broom'],
])('a blow with %o deals %i as far as %f', (items, damage, reach, sprite) => {
  enter(items, [foe(1, 0), foe(2, 0)]);
  const [near, far] = foes();
  // A blow reaches as far as the tool plus the foe's radius. With the stick the near foe stands at
  // 1.39 plus its radius and is hit, the far one at 1.41 plus its radius and is not.
  near?.at.setX(reach + near.radius - 0.01);
  far?.at.setX(reach + far.radius + 0.01);
  const held = vi.spyOn(engine.avatar, 'setTool');
  press('KeyJ');
  expect([losses(), held.mock.lastCall]).toEqual([[damage, 0], [sprite]]);
});

test('a blow strikes what lies ahead or right here, at about the same height, and pushes all but a boss', () => {
  // The arc ends where the cosine falls below 0.25: at 75 degrees it is 0.259, which is a hit, at
  // 76 it is 0.242, a miss.
  const angled = (degrees: number): EntityDef =>
    foe(1.2 * Math.cos((degrees * Math.PI) / 180), 1.2 * Math.sin((degrees * Math.PI) / 180));
  enter({ graveto: 1 }, [angled(75), angled(-76), foe(-1, 0), foe(0, 0), foe(1, 0, { boss: true }), foe(1, 0)]);
  const { x, z } = engine.player;
  const [, , , above, boss, high] = foes();
  // Right on the player there is no direction to measure, but less than 0.3 away a body is struck
  // anyway.
  above?.at.set(x, 1, z);
  high?.at.setY(3);
  const before = foes().map(({ at }) => at.x);
  press('KeyJ');
  expect(losses()).toEqual([10, 0, 0, 10, 10, 0]);
  const pushed = foes().map(({ at }, i) => at.x - (before[i] ?? 0));
  expect(pushed.map(way => way.toFixed(2))).toEqual(['0.35', '0.00', '0.00', '0.35', '0.00', '0.00']);
  expect(boss?.boss).toBe(true);
});

test('a blow waits for the one before, and a spin says so', () => {
  enter({ graveto: 1 }, [foe(1, 0), foe(-1, 1)]);
  // The second blow comes 0.2 seconds after the first and is refused without a word, so only one
  // 10 is lost. After 0.4 seconds the next is ready.
  for (const pause of [0.2, 0.2]) {
    press('KeyJ');
    play(pause);
  }
  expect(losses()).toEqual([10, 0]);
  press('KeyJ', 'KeyK');
  // The foe ahead takes another blow of 10 and the spin's 15: 10 + 10 + 15 = 35. The one
  // diagonally behind takes only the spin.
  expect(losses()).toEqual([35, 15]);
  play(1);
  press('KeyK');
  expect([losses(), toasts()]).toEqual([[35, 15], ['O giro está recarregando']]);
  // With the second before, 2.5 seconds have passed since the spin, enough for the next one.
  play(1.5);
  press('KeyK');
  expect(losses()).toEqual([50, 30]);
});

test('a foe that is struck again and again doesn’t get at the player', () => {
  enter({ graveto: 1 }, [foe(0.9, 0, { hp: 30, speed: 1 })]);
  for (let blows = 0; blows < 3; blows++) {
    press('KeyJ');
    play(0.35);
  }
  // Each blow takes 10 and pushes the foe back by 0.35, so the third uses up its 30 hp before the
  // player has lost any of his 3.
  expect([losses(), engine.hp]).toEqual([[30], 3]);
});

test('a spin takes the bullets round the player out of the air, and a level may have none', () => {
  enter({ graveto: 1 });
  const shoot = (x: number): void => spawnBullet(engine, { x, y: 1.1, z: 0 }, { x: 0, y: 0, z: 0 }, '#ffffff');
  for (const x of [2, 3]) shoot(x);
  press('KeyK');
  // The spin's radius lies between the two bullets: the one at 2 goes, the one at 3 stays.
  expect(engine.bullets.count).toBe(1);
  enter({ graveto: 1 }, [foe(1, 0)], { spin: false });
  press('KeyK');
  // Where the level has no spin the key is not even looked at, so the player isn't told to wait
  // either.
  expect([losses(), toasts()]).toEqual([[0], []]);
});

test('the broom sweeps: before the player with a blow, and all around with a spin', () => {
  const dirt = (x: number): EntityDef => ({ type: 'dirt', pos: [x, 1, 0], hp: 5 });
  enter({ graveto: 1, vassoura: 1 }, [dirt(2), dirt(-2), dirt(3), foe(1, 0)]);
  const left = (): number[] => engine.entities.filter(entity => entity instanceof Dirt).map(({ hp }) => hp);
  press('KeyJ', 'KeyK');
  // With the stick in hand neither the blow nor the spin touches dirt.
  expect(left()).toEqual([5, 5, 5]);
  play(3);
  // Read after the stick's blow, which has moved the foe already, so that the 0.6 below is the
  // broom's push alone.
  const { x = 0 } = foes()[0]?.at ?? {};
  press('Digit6', 'KeyJ');
  // The broom reaches 1.54, and 0.6 more for a heap: 2.14 takes in the heap at 2 but not the one
  // at 3, and the one at -2 lies behind.
  expect([left(), foes()[0]?.at.x]).toEqual([[4, 5, 5], x + 0.6]);
  press('KeyK');
  // The spin sweeps both heaps at a distance of 2, whatever their direction, and still misses the
  // one at 3.
  expect(left()).toEqual([3, 4, 5]);
});

test('an enemy takes a blow like a stomp, and its defeat counts', () => {
  enter({ graveto: 1 }, [
    { type: 'enemy', kind: 'blob', pos: [1, 1, 0], speed: 0 },
    { type: 'enemy', kind: 'brute', pos: [1, 1, 1], speed: 0 },
  ]);
  press('KeyJ');
  // Lets the cooldown run out, or the second blow would be refused.
  play(0.4);
  press('KeyJ');
  const enemies = engine.entities.filter(entity => entity instanceof Enemy);
  // An enemy isn't told the blow's damage, so the stick's 10 doesn't matter here: after two blows
  // the brute still has 2 hp.
  expect([engine.adventure.defeated, enemies.map(({ hp }) => hp)]).toEqual([1, [0, 2]]);
});

test('tools are taken one after the other, or by their numbers', () => {
  enter({ vassoura: 1, tiro: 1, graveto: 1 });
  const kits: Kit[] = [];
  for (const key of ['Tab', 'Pad4', 'Tab', 'Digit7', 'Digit8', 'Digit5']) {
    press(key);
    kits.push(engine.arms.kit);
  }
  // The tools owned are weapon, broom and shot, in that order whatever the order of the items. The
  // third change wraps round to the weapon; Digit7 takes the third tool, and Digit8 finds no
  // fourth and changes nothing.
  expect(kits).toEqual(['broom', 'shot', 'weapon', 'shot', 'shot', 'weapon']);
  expect(engine.state).toBe('playing');
});

test('a pad’s blow asks for no colour that the player lacks', () => {
  enterLevel({
    components: [{ type: 'isoFree' }, { type: 'cameraIso' }, { type: 'combat' }, { type: 'colorPowers' }],
    items: [{ id: 'graveto', start: 1 }],
  });
  // This level is entered without `enter`, so the cooldown has to be cleared here.
  engine.arms.attackT = 0;
  press('Pad2');
  expect([engine.arms.attackT > 0, toasts()]).toEqual([true, []]);
  press('Pad1');
  expect(toasts()).toEqual(['Falta o cristal vermelho']);
});

test('who has no tool yet is told so', () => {
  enter({});
  press('KeyK');
  press('KeyJ');
  // One message for two keys: with empty hands only the attack is answered, the spin is passed
  // over in silence.
  expect(toasts()).toEqual(['A Tiri ainda não tem nada para usar']);
});
