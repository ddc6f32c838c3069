// Tries the player's tools and the foes' shots on what the loaded level has.
import { Vector3 } from 'three';
import { hubKey } from '../../adventure/hubRecord';
import { readRules } from '../../adventure/levelRecords';
import { platformBridge } from '../../base/bridge';
import { Dirt, Foe } from '../../entities/createEntity';
import type { Vec3 } from '../../level/definition';
import { textOf } from '../../level/values';
import { alongAxis, roundCell } from '../../level/views';
import type { Engine } from '../engine';
import { isoFree, spawnController, syncBody } from '../play/controllers';
import { frameRate } from './simulation';
import { restartForTest } from './testDriver';

export interface CombatResult {
  readonly test: string;
  readonly ok: boolean;
  readonly info: string;
}

/** A place to stand at, and the direction to look in. */
interface Stand {
  readonly pos: Vec3;
  /**
   * One of `dx` and `dz` is 1 or -1, and the other is 0.
   */
  readonly dx: number;
  readonly dz: number;
}

const tools = ['graveto', 'vassoura', 'mochila'];
const blowKey = 'KeyJ';

/**
 * The stomp test passes these kinds over, since it wants a foe on the ground.
 */
const flyers: ReadonlySet<string> = new Set(['bat', 'firebat', 'eye']);

/**
 * Tried in this order, so a stand at the lower x is preferred, as in the fallback of `besideFoe`.
 */
const sides = [
  [-1, 0],
  [1, 0],
  [0, -1],
  [0, 1],
] as const;

/**
 * Shared by the calls of `foe.center`; callers take the coordinates out at once and don't keep the
 * vector.
 */
const middle = new Vector3();

/** Plays all tests, lists them on the console, and begins the level anew. What the hub remembers, and what the player
 * has in his hands, stays as it was. */
export function combatTest(engine: Engine): CombatResult[] {
  const { storage } = platformBridge;
  const { kit, water } = engine.arms;
  const hub = storage.getItem(hubKey());
  const reload = (): void => {
    engine.hub = undefined;
    // A record that was not there is removed again, since storing null would leave the text "null"
    // behind.
    if (hub === null) storage.removeItem(hubKey());
    else storage.setItem(hubKey(), hub);
    restartForTest(engine);
  };
  prepare(engine);
  // The blows fell the foes that the later tests need, so the level is loaded anew before those
  // run.
  const results = meleeTests(engine);
  reload();
  prepare(engine);
  results.push(...stompTest(engine), ...shotTests(engine), ...broomTest(engine), ...waterTest(engine));
  console.table(results);
  Object.assign(engine.arms, { kit, water });
  reload();
  return results;
}

/**
 * Has to follow each reload, because the level begins again without these items.
 */
function prepare(engine: Engine): void {
  for (const item of tools) engine.rules.add(item, 1);
  engine.arms.water = 100;
  reset(engine);
}

/** Nothing of the test before is left to help or to hinder. */
function reset(engine: Engine): void {
  // Also runs after each blow, so the player's health can't end a long fight. It forces the state
  // back to `playing`, so a caller that wants to know of a finished level must look before.
  const { avatar, bullets, player, ui } = engine;
  engine.hp = engine.maxHp;
  player.invuln = 0;
  ui.show();
  endTalk(engine);
  avatar.reset();
  engine.setState('playing');
  bullets.clearAll();
}

function endTalk(engine: Engine): void {
  if (!engine.dialog) return;
  engine.dialog = undefined;
  engine.ui.showDialog();
}

/** Some frames of play, as long as the test wants to see more; gives how many there were. */
function play(engine: Engine, frames: number, goesOn: () => boolean = () => true): number {
  // `goesOn` is asked before each frame, so a condition that is false from the start gives 0. The
  // time step is fixed, whatever the clock says.
  let i = 0;
  for (; i < frames && goesOn(); i++) {
    endTalk(engine);
    engine.frame(1 / frameRate, false);
    engine.input.simHold([]);
  }
  return i;
}

function strike(engine: Engine, frames: number): number {
  engine.input.simPress(blowKey);
  return play(engine, frames);
}

function stand(engine: Engine, { dx, dz, pos }: Stand): void {
  const { player, view } = engine;
  player.spawnAt(pos);
  spawnController(engine, pos);
  // Along the screen there is only left or right, and a direction straight into the screen counts
  // as right. A freely moving body takes the full direction below.
  player.facing = alongAxis(dx, dz, view) < 0 ? -1 : 1;
  const free = isoFree(engine);
  if (free) Object.assign(free.dir, { x: dx, z: dz });
  // A tenth of a second to settle before the test goes on.
  play(engine, 6);
}

/** Left of a foe, on its ground, with the eyes on it; or on another side, where there is a wall or an edge. */
function besideFoe(engine: Engine, foe: Foe, distance: number): Stand {
  const { x, y, z } = foe.center(middle);
  // Half the height below the centre are the feet, and half a cell more gives the cell the foe
  // stands in: centre 0.9 and height 0.8 give 0.5, then cell 1.
  const ground = roundCell(y - foe.cfg.height / 2 + 0.5);
  return freeStand(engine, [x, ground, z], distance) ?? { pos: [x - distance, ground + 0.1, z], dx: 1, dz: 0 };
}

function livingFoes({ entities }: Engine): Foe[] {
  return entities.filter(entity => entity instanceof Foe).filter(isStanding);
}

/**
 * A foe whose dying has begun counts as fallen, even while `alive` is still true.
 */
function isStanding({ alive, dying }: Foe): boolean {
  return alive && dying === 0;
}

function nameOf({ def, kind }: Foe): string {
  return textOf(def, 'name') || kind;
}

function meleeTests(engine: Engine): CombatResult[] {
  // Bosses come last, since the fall of one may complete the level.
  const foes = livingFoes(engine).sort((a, b) => Number(a.boss) - Number(b.boss));
  return foes.slice(0, 8).map(foe => meleeTest(engine, foe));
}

/**
 * Strikes up to 60 times, 24 frames each, until the foe falls. An ordinary foe only has to fall; a
 * boss must also complete the level if the level has a rule on a defeat. Three blows are 72
 * frames, shown as 1.2 s.
 */
function meleeTest(engine: Engine, foe: Foe): CombatResult {
  reset(engine);
  engine.arms.kit = 'weapon';
  stand(engine, besideFoe(engine, foe, 1.2));
  let hits = 0;
  let frames = 0;
  let completed = false;
  const isComplete = (): boolean => engine.state === 'complete';
  for (; hits < 60 && isStanding(foe); hits++) {
    frames += strike(engine, 24);
    // The level's end may come a little after the boss's fall, so play goes on for up to half a
    // second.
    if (foe.boss && !isStanding(foe)) frames += play(engine, 30, () => engine.state === 'playing');
    // Must be noted before `reset`, which puts the state back to `playing`.
    completed ||= isComplete();
    const { x, z } = foe.center(middle);
    // A blow or its own steps may have carried the foe out of reach, so the player is put beside
    // it again.
    if (isStanding(foe) && Math.hypot(x - engine.player.x, z - engine.player.z) > 1.6) {
      stand(engine, besideFoe(engine, foe, 1.2));
    }
    reset(engine);
  }
  const fell = !isStanding(foe);
  const wins = completed || !readRules(engine.def).some(({ when }) => when.type === 'defeat');
  const end = fell ? 'caiu' : `vida ${foe.hp}/${foe.maxHp}`;
  const level = foe.boss ? ` · fase ${completed ? 'concluída' : 'não concluída'}` : '';
  return {
    test: `golpe: ${nameOf(foe)}${foe.boss ? ' (chefe)' : ''}`,
    ok: fell && (!foe.boss || wins),
    info: `${end} · ${hits} golpes · ${(frames / frameRate).toFixed(1)} s${level}`,
  };
}

function stompTest(engine: Engine): CombatResult[] {
  // Who steps from cell to cell, or swims, never comes down on anybody.
  return engine.ctrl === 'platformer' || isoFree(engine) ? [stomp(engine)] : [];
}

function stomp(engine: Engine): CombatResult {
  const foe = livingFoes(engine).find(({ boss, kind }) => !boss && !flyers.has(kind));
  // Having no foe to land on is no failure.
  if (!foe) return { test: 'pisão', ok: true, info: 'sem inimigo de chão nesta fase' };
  reset(engine);
  const { hp } = foe;
  const { x, y, z } = foe.center(middle);
  // Measured from the centre: a foe 1 high with its centre at 1 gives 3.2, which is 1.7 above its
  // head.
  const feet = y + foe.cfg.height + 1.2;
  stand(engine, { pos: [x, y, z], dx: 1, dz: 0 });
  // The player has just stood inside the foe for six frames; any harm from that is undone before
  // the fall.
  reset(engine);
  fallFrom(engine, feet);
  // The foe is moved under the player before each frame, so it can't walk away from the landing.
  // Play stops at the first loss of health.
  play(engine, 60, () => {
    foe.at.x = engine.player.x;
    foe.at.z = engine.player.z;
    return foe.hp === hp && isStanding(foe);
  });
  const ok = foe.hp < hp || !isStanding(foe);
  return { test: `pisão: ${foe.kind}`, ok, info: `vida ${hp} → ${foe.hp}` };
}

/**
 * Sets the body at rest in the air. A freely moving one has its own position and speed, so those
 * are changed and then synced.
 */
function fallFrom(engine: Engine, feet: number): void {
  const { player } = engine;
  const free = isoFree(engine);
  if (free) {
    Object.assign(free, { feet, y: feet + free.hh, vx: 0, vy: 0, vz: 0, grounded: false });
    syncBody(engine);
  } else {
    Object.assign(player, { y: feet + player.hh, vx: 0, vy: 0, grounded: false });
  }
}

function shotTests(engine: Engine): CombatResult[] {
  const shooters = livingFoes(engine).filter(({ shot }) => shot !== undefined);
  return shooters.slice(0, 4).map(foe => shotTest(engine, foe));
}

function shotTest(engine: Engine, foe: Foe): CombatResult {
  const { bullets } = engine;
  reset(engine);
  // Copies of the places, put back before each frame, so that no foe walks up to the player or
  // away while shots are awaited.
  const places = livingFoes(engine).map(other => ({ at: other.at, place: other.at.clone() }));
  stand(engine, besideFoe(engine, foe, 4));
  const { hp } = engine;
  // Read after the player has settled, so shots fired during those frames don't count.
  const firedBefore = bullets.shotsFired;
  let most = 0;
  // Lasts three seconds at most and ends at the first hit. One shot fired is enough to pass; it
  // need not hit.
  play(engine, 3 * frameRate, () => {
    for (const { at, place } of places) at.copy(place);
    most = Math.max(most, bullets.count);
    return engine.state === 'playing' && engine.hp >= hp;
  });
  const fired = bullets.shotsFired - firedBefore;
  return {
    test: `tiros: ${nameOf(foe)} (${foe.shot})`,
    ok: fired > 0,
    info: `${fired} tiros · até ${most} no ar · vida ${hp} → ${engine.hp}`,
  };
}

function broomTest(engine: Engine): CombatResult[] {
  const { rules } = engine;
  const dirt = engine.entities.find(entity => entity instanceof Dirt && entity.alive);
  if (!dirt) return [];
  reset(engine);
  engine.arms.kit = 'broom';
  const swept = rules.count('limpeza');
  const place = freeStand(engine, dirt.pos, 1.1);
  if (place) stand(engine, place);
  let strokes = 0;
  for (; strokes < 6 && dirt.alive; strokes++) strike(engine, 24);
  // The dirt has to be gone and the rules must have counted it as well. Without a free place the
  // strokes are still made from where the player is.
  const ok = !dirt.alive && rules.count('limpeza') > swept;
  return [{ test: 'vassoura: varrer gosma', ok, info: place ? `${strokes} varridas` : 'sem lugar livre ao lado' }];
}

function waterTest(engine: Engine): CombatResult[] {
  const { rules, world } = engine;
  // A fire that is put out becomes hidden, so one hidden from the start is no use here.
  const fire = world.blocks.find(({ hidden, type }) => type === 'fire' && !hidden);
  if (!fire) return [];
  reset(engine);
  engine.arms.kit = 'water';
  engine.arms.water = 100;
  const putOut = rules.count('fogo');
  const pos: Vec3 = [fire.x, fire.y, fire.z];
  // The farther distance is tried only if no side is free at the nearer one.
  const place = freeStand(engine, pos, 1.5) ?? freeStand(engine, pos, 2.5);
  if (place) stand(engine, place);
  let jets = 0;
  for (; jets < 4 && !fire.hidden; jets++) strike(engine, 20);
  const ok = fire.hidden && rules.count('fogo') > putOut;
  return [{ test: 'mochila: apagar fogo', ok, info: place ? `${jets} jatos` : 'sem lugar livre ao lado' }];
}

/** Where one can stand this far from a place, looking at it. */
function freeStand({ world }: Engine, [x, y, z]: Vec3, distance: number): Stand | undefined {
  for (const [dx, dz] of sides) {
    const cellX = roundCell(x + dx * distance);
    const cellZ = roundCell(z + dz * distance);
    const cellY = roundCell(y);
    // Looks down from half a cell above the place. No floor, or one more than 1.6 below, rules the
    // side out: for y = 1 it must not lie under -0.6.
    const floor = world.floorBelow(cellX, cellZ, y + 0.5);
    if (floor === undefined || floor < y - 1.6) continue;
    // The player needs two free cells, one above the other.
    if (world.solid3(cellX, cellY, cellZ) || world.solid3(cellX, cellY + 1, cellZ)) continue;
    if (world.hazard3(cellX, cellY, cellZ)) continue;
    // Keeps the exact distance instead of the cell's middle, a little above the ground, and turns
    // the side around to look back: side -1 gives `dx` 1.
    return { pos: [x + dx * distance, cellY + 0.1, z + dz * distance], dx: -dx, dz: -dz };
  }
  return undefined;
}
