/*
 * Checks which source and target a belt finds, the way between them, and the words in which a
 * machine's state is told. Each test starts from an empty farm with one shared belt in one gap,
 * then adds buildings, power or obstacles and asks again. Buildings are bare records with a
 * footprint, so no models or page are needed.
 */
import { Group } from 'three';
import { beforeEach, expect, test } from 'vitest';
import { addFootprint, removeFootprints } from '../ground/footprints';
import { frontZ } from '../ground/places';
import { findBeltLink, routeOk } from '../production/beltLinks';
import { powered } from '../production/power';
import { addProducer, type Producer, producers } from '../production/producers';
import { farmState, newFarmState, setFarmState } from '../save/state';
import { buildingObjects } from './buildingObjects';
import { miniStatus } from './miniStatus';
import { miniObjs } from './minis';

/**
 * The key of x -5.2, z 3.4: midway between the hen house at -7 and the bakery at -3.4.
 */
const gap = '-52_34';
const belt = new Group();

// The producers, powered machines, footprints and objects live in modules and outlast a test, so
// they are emptied by hand.
beforeEach(() => {
  setFarmState(newFarmState());
  producers.length = 0;
  powered.clear();
  removeFootprints(() => true);
  buildingObjects.clear();
  belt.position.set(-5.2, 0, 3.4);
  farmState.mini = { [gap]: 'esteira' };
  miniObjs.set(gap, belt);
});

/** A building with its record and the ground that it takes. */
function build(key: string, lvl: number, x: number, z: number, work: object): Producer {
  // The id comes from the place, so two buildings put on the same spot share their entries in the
  // save.
  const id = `${x}:${z}`;
  farmState.built[id] = key;
  addFootprint(x, z, 2.4, 2.4, `${key} ${id}`, true);
  return addProducer({ id, lvl, obj: new Group(), x, z, ax: x, az: frontZ(z), ...work } as unknown as Producer);
}

function henHouse(lvl: number, x = -7, z = 3.4): Producer {
  return build('galinheiro', lvl, x, z, { kind: 'build', good: 'ovo' });
}

function bakery(lvl: number, x = -3.4, z = 3.4): Producer {
  return build('padaria', lvl, x, z, { kind: 'proc', recipe: { in: { farinha: 1, ovo: 1 } } });
}

/**
 * Searches anew at each call, so a test can change the farm between two calls.
 */
function target(): Producer | 'sell' | undefined {
  return findBeltLink(belt, 'mini')?.target;
}

test('a belt takes from level 2 on, to a factory of level 2 before the market', () => {
  henHouse(1);
  expect(target()).toBeUndefined();
  // Takes away the house of level 1, so that the next one is the only source.
  producers.length = 0;
  const source = henHouse(2);
  expect(target()).toBe('sell');
  bakery(1);
  expect(target()).toBe('sell');
  const factory = bakery(2);
  expect(findBeltLink(belt, 'mini')).toMatchObject({ source, target: factory });
  // Both bakeries stand on one spot and share this id, so neither is left as a target and the
  // market takes over.
  farmState.damaged[factory.id ?? ''] = true;
  expect(target()).toBe('sell');
  farmState.damaged[source.id ?? ''] = true;
  expect(target()).toBeUndefined();
});

test('the way leads from the source over the belt to the target, around what stands there', () => {
  henHouse(2);
  bakery(2);
  const link = findBeltLink(belt, 'mini');
  expect(link?.points[0]).toEqual({ x: -7, z: 1.7 });
  // The point after beltStep is the middle of the belt itself.
  expect(link?.points[link.beltStep + 1]).toEqual({ x: -5.2, z: 3.4 });
  expect(link?.points.at(-1)).toEqual({ x: -3.4, z: 1.7 });
  expect(routeOk(link ?? null)).toBe(true);
  // The link was found before; routeOk holds it against the ground as it is now.
  addFootprint(-5.2, 3.4, 0.5, 0.5, 'pedra', true);
  expect(routeOk(link ?? null)).toBe(false);
});

test('a belt between a building and the one behind it finds its way too', () => {
  belt.position.set(-7, 0, 5.4);
  const source = henHouse(2, -7, 7.4);
  const factory = bakery(2, -7, 3.4);
  expect(findBeltLink(belt, 'mini')).toMatchObject({ source, target: factory });
});

test('a belt of old that fills a spot takes from the nearest house to the nearest factory', () => {
  belt.position.set(-7, 0, 3.4);
  belt.rotation.y = Math.PI;
  henHouse(2, -10.6, 7.4);
  // 3.6 from the belt, the other house about 5.4. It is added second, so the order of the list
  // can't be what picks it.
  const near = henHouse(2, -10.6);
  const factory = bakery(2);
  const link = findBeltLink(belt, 'building');
  expect(link).toMatchObject({ source: near, target: factory });
  // The belt's middle is at x -7, and these two points lie 1.75 to either side of it.
  const step = link?.points.slice(link.beltStep, link.beltStep + 2).map(({ x }) => Math.round(100 * x) / 100);
  expect(step).toEqual([-8.75, -5.25]);
});

test('the diagnosis names what a belt has and what it lacks', () => {
  const texts = (): string[] => miniStatus(gap).marks.map(({ text }) => text);
  expect(miniStatus(gap).lines).toEqual([
    '❌ <b>Sem energia</b>: construa um Painel solar ☀️ ou um Gerador ⚡ (em qualquer lugar)',
    '❌ <b>Nenhum prédio que produz encostado</b>: a esteira vai no + <b>entre</b> um prédio que produz (galinheiro, pomar, coelhos…) e uma fábrica',
    '💰 Sem fábrica do lado: ela leva direto para a feira',
  ]);
  // The same key by which miniStatus asks for power.
  powered.add(`mini:${gap}`);
  const source = henHouse(1);
  const factory = bakery(1);
  expect(miniStatus(gap).lines).toEqual([
    '✅ Energia ⚡ ligada',
    '❌ 🐔 Galinheiro <b>Nv1</b> faz 🥚 → precisa <b>Nv2</b> (junte 3 iguais)',
    '❌ 🍞 Padaria Nv1: usa 🥣🥚 → precisa <b>Nv2</b>',
  ]);
  expect(texts()).toEqual(['① precisa Nv2 ⚠️', '② precisa Nv2 ⚠️']);
  source.lvl = 2;
  factory.lvl = 2;
  expect(miniStatus(gap).lines).toEqual(['✅ Energia ⚡ ligada', '✅ <b>Funcionando</b>: 🥚 Galinheiro ➜ 🍞 Padaria']);
  expect(texts()).toEqual(['① pega aqui', '② leva para cá']);
  // Both buildings still fit, so what is left to blame is the way, and that line comes last.
  addFootprint(-5.2, 3.4, 0.8, 4.4, 'muro', true);
  expect(miniStatus(gap).lines.at(-1)).toMatch('O caminho no chão está bloqueado');
});

test('the diagnosis of a sprinkler counts the beds in its reach', () => {
  farmState.mini = { [gap]: 'aspersor' };
  expect(miniStatus(gap).lines.slice(1)).toEqual([
    '❌ <b>Nenhuma plantação perto</b>: ponha o aspersor no + encostado numa plantação',
    '✅ Tem 💧 água',
  ]);
  // From the gap these are about 2.6, 3.1 and 5.2 away; the reach is 3.3, so two count.
  for (const ax of [-7.7, -2.2, 0]) producers.push({ kind: 'bed', ax, az: 2.7 } as Producer);
  // Below the 1 that the diagnosis asks for.
  farmState.res.agua = 0.5;
  expect(miniStatus(gap).lines.slice(1)).toEqual([
    '✅ 2 canteiros perto para regar',
    '❌ <b>Sem 💧 água</b>: faça um poço ou tanque',
  ]);
});
