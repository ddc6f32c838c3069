/*
 * Casts spells and shots in small levels and reads the outcome from the health that foes have
 * lost, the mana left and the place of the explosion. The player stands at a known spot and looks
 * along x, so distances can be worked out by hand. A key press launches a missile, which then
 * needs played time to arrive, while the ring of fire hurts at once.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { Foe } from '../../entities/createEntity';
import type { BlockDef, ComponentRecord, EntityDef } from '../../level/definition';
import { closeEngine, engine, enterLevel, frameTime, openEngine, play, press, toasts } from '../../run/testEngine';

beforeAll(openEngine);
afterAll(closeEngine);

const free: ComponentRecord[] = [{ type: 'isoFree' }, { type: 'cameraIso' }];
const side: ComponentRecord[] = [{ type: 'platformer' }, { type: 'cameraSide' }];

function foe(x: number, z = 0): EntityDef {
  // It stands still and outlives every blow, so its lost health adds up over a whole test.
  return { type: 'foe', kind: 'slime', pos: [x, 1, z], hp: 1000, speed: 0 };
}

/** The player stands at −5, and looks along x. */
function enter(
  entities: EntityDef[],
  components = free,
  spells: Partial<ComponentRecord> = {},
  blocks: BlockDef[] = [],
) {
  enterLevel({
    start: { pos: [-5, 1, 0], view: 0 },
    components: [...components, { type: 'health' }, { regen: 0, ...spells, type: 'spells' }],
    blocks: [{ type: 'grass', from: [-6, 0, -6], to: [9, 0, 6] }, ...blocks],
    entities,
  });
  Object.assign(engine.gridder.dir, { x: 1, z: 0 });
}

function losses(): number[] {
  return engine.entities.filter(entity => entity instanceof Foe).map(({ hp, maxHp }) => maxHp - hp);
}

/** Where the one missile in the air explodes. */
function blast(): number {
  // Taken before the flight, because the missile leaves the list when it explodes; its pos then
  // stays at that place. Without a missile the result is NaN, which fails the comparison.
  const [missile] = engine.adventure.missiles;
  for (let t = 0; engine.adventure.missiles.length > 0 && t < 2; t += frameTime) play(frameTime);
  return missile?.pos.x ?? Number.NaN;
}

test('a spell costs mana, and who lacks it casts nothing more in that moment', () => {
  enter([foe(-4)]);
  engine.eng.mana = 44;
  press('KeyK');
  // The ring costs 35: 44 - 35 = 9, one short of a missile.
  expect([losses(), engine.eng.mana]).toEqual([[20], 9]);
  const told = (): string => engine.ui.el.querySelector('.toast')?.textContent ?? '';
  // The refused missile ends updateSpells for this frame, so the ring adds no second notice.
  press('KeyJ', 'KeyK');
  expect(told()).toContain('Sem mana!');
  expect([engine.adventure.missiles.length, engine.eng.mana, toasts()]).toEqual([0, 9, ['Sem mana!']]);
  // Enough for the refused missile, so its notice ends. The ring is still too dear, and because a
  // missile could be paid for, the new notice names the ring's price.
  engine.eng.mana = 10;
  press('KeyK');
  expect(told()).not.toContain('Sem mana!');
  expect(toasts()[1]).toBe('O anel pede 35 de mana');
  press('KeyJ');
  expect([losses(), engine.eng.mana]).toEqual([[30], 0]);
});

test('a missile explodes at the end of its way, at a wall and at a foe, and hurts those who stand together', () => {
  enter([foe(-3, 3)]);
  press('KeyJ');
  // It starts 0.4 ahead and flies 8, to about 3.4; the last frame may carry it slightly past.
  expect(blast()).toBeCloseTo(-5 + 0.4 + 8, 0);
  expect(losses()).toEqual([0]);

  enter([], free, {}, [{ type: 'stone', from: [0, 1, -1], to: [0, 3, 1] }]);
  press('KeyJ');
  expect(blast()).toBeCloseTo(-0.5, 0);

  // The first foe stops the missile. The second is within the blast of 0.9 plus its own radius,
  // the third is far outside.
  enter([foe(0), foe(0.4, 0.5), foe(3)]);
  press('KeyJ');
  blast();
  expect(losses()).toEqual([10, 10, 0]);
});

test('a missile goes to a foe that is about ahead, and to nobody beside the player', () => {
  // The first foe lies at 5 / 5.31 = 0.94, above the cosine of 0.9. The second is nearer, at 4.47,
  // but its cosine is only 0.45.
  enter([foe(0, 1.8), foe(-3, 4)]);
  press('KeyJ');
  blast();
  expect(losses()).toEqual([10, 0]);
});

test('where the level lets it seek, it goes to the nearest foe that no wall hides, to whom the player turns', () => {
  // Hides the foe at z -4, which is otherwise nearer than the one at z 5.
  const wall: BlockDef = { type: 'stone', from: [-5, 1, -2], to: [-5, 3, -2] };
  enter([foe(-5, 5), foe(-5, -4)], free, { seek: true }, [wall]);
  press('KeyJ');
  expect(engine.gridder.dir).toEqual({ x: 0, z: 1 });
  blast();
  expect(losses()).toEqual([10, 0]);
});

test('in the side view neither foes nor walls are too deep in the level for a missile', () => {
  enter([foe(-1, 4)], side);
  press('KeyJ');
  blast();
  expect(losses()).toEqual([10]);
  enter([], side, {}, [{ type: 'stone', from: [0, 1, 3], to: [0, 3, 3] }]);
  press('KeyJ');
  expect(blast()).toBeCloseTo(-0.5, 0);
});

test('the ring of fire reaches as far as its radius and the body of a foe', () => {
  enter([foe(-2), foe(-2)], free, { novaRadius: 2 });
  // The reach is measured in space, so the difference in height uses up part of it. The level
  // distance left over follows from Pythagoras, and the two foes stand 0.01 on either side of it.
  const [near, far] = engine.entities.filter(entity => entity instanceof Foe);
  // Its middle lies lower than the player's.
  const level = near ? Math.sqrt((2 + near.radius) ** 2 - (engine.player.y - 0.5 - near.cfg.height / 2) ** 2) : 0;
  near?.at.setX(-5 + level - 0.01);
  far?.at.setX(-5 + level + 0.01);
  press('KeyK');
  expect(losses()).toEqual([20, 0]);
  enter([foe(-4)], free, { nova: false });
  press('KeyK');
  expect([losses(), engine.eng.mana]).toEqual([[0], 100]);
});

test('who appears because a ring of fire beat another is not hurt by the same one', () => {
  enterLevel({
    start: { pos: [-5, 1, 0], view: 0 },
    components: [...free, { type: 'health' }, { type: 'spells' }],
    entities: [
      { ...foe(-4), hp: 20, tag: 'um' },
      { ...foe(-4), hidden: true, tag: 'dois' },
    ],
    rules: [{ when: { type: 'defeat', target: 'um' }, do: [{ type: 'show', target: 'dois' }] }],
  });
  press('KeyK');
  // Shows that the second foe has really appeared; otherwise its loss of 0 would prove nothing.
  expect(engine.entities[1]?.alive).toBe(true);
  expect(losses()).toEqual([20, 0]);
});

test('the magic shot grows with the strength, and waits for the one before', () => {
  enterLevel({
    components: [...free, { type: 'combat' }],
    items: ['tiro', 'forca'].map(id => ({ id, start: 1 })),
    entities: [foe(3)],
  });
  Object.assign(engine.gridder.dir, { x: 1, z: 0 });
  play(0.5);
  press('KeyJ');
  play(0.3);
  // Only about 0.3 seconds after the first shot, within its pause of 0.45.
  press('KeyJ');
  play(0.3);
  expect(losses()).toEqual([12]);
});
