// Teaches the controls one step at a time, in a level of its own in which nothing can be lost.
import { Vector3 } from 'three';
import { platformBridge } from '../../base/bridge';
import { storageKey } from '../../base/config';
import { translate } from '../../base/language';
import { Lanternfish, LightOrb } from '../../entities/createEntity';
import type { Entity } from '../../entities/entity';
import { campaignIndex, hubLevelId, levelTable } from '../../level/campaign';
import type { LevelDef } from '../../level/definition';
import { textOf } from '../../level/values';
import type { Engine } from '../../run/engine';
import { campaignLevelAt } from '../../run/load/campaignLevel';
import { behindFade, openLevel } from '../../run/menu/transition';
import { changeStoredHub } from '../hubRecord';
import { type TutorialStep, tutSteps, tutText } from './tutorialSteps';

export interface TutorialState {
  readonly steps: readonly TutorialStep[];
  /** Place of the step that the player is at, and the seconds spent in it. */
  step: number;
  t: number;
  /** The player's place and points when the step began. */
  readonly start: Vector3;
  lights: number;
  /** What was pressed during the step. */
  dashed: boolean;
  jumped: boolean;
  cast: boolean;
}

const doneKey = storageKey('tutorialDone');

/** Milliseconds behind the fade. */
const leaveTime = 400;

/** The level's time after a death, at least. */
const timeLeft = 30;

/** In blocks before the swimmer. */
const lightAhead = 6;
const fishAhead = 13;

/** Seconds. A light that was not taken by then is placed anew. */
const lightPatience = 12;

type StepTest = (engine: Engine, tut: TutorialState) => boolean;

/** When the player has done what a step asks for. */
const tests: Readonly<Record<string, StepTest>> = {
  move: ({ ctrl, player }, { start, t }) =>
    t > 1 && Math.hypot(player.x - start.x, player.z - start.z) > (ctrl === 'swim' ? 4 : 3),
  updown: ({ player }, { start, t }) => t > 1 && Math.abs(player.y - start.y) > 1.5,
  light: ({ eng }, { lights }) => eng.score > lights,
  dash: (_engine, { dashed, t }) => dashed && t > 0.5,
  jump: (_engine, { jumped, t }) => jumped && t > 0.5,
  cast: (_engine, { cast, t }) => cast && t > 0.5,
  monster: (_engine, { t }) => t > 8,
  goal: engine => engine.adventure.touchingTags.has(goalTag(engine)),
  done: (_engine, { t }) => t > 3,
};

const ahead = new Vector3();

/** The level that teaches, if the game has one. */
export function tutorialLevel(): LevelDef | undefined {
  return Object.values(levelTable).find(({ components }) => components?.some(({ type }) => type === 'tutorial'));
}

export function tutorialDone(): boolean {
  return platformBridge.storage.getItem(doneKey) === '1';
}

/** At every start of play. */
export function startTutorial(engine: Engine): void {
  const component = engine.comp('tutorial');
  engine.tut = undefined;
  engine.eui?.setTutorial();
  if (!component) return;
  const goal = goalTag(engine);
  const hasGoal = goal !== '' && engine.entities.some(({ def }) => def.tag === goal);
  const pressed = { dashed: false, jumped: false, cast: false };
  engine.tut = { steps: tutSteps(component, hasGoal), step: -1, t: 0, start: new Vector3(), lights: 0, ...pressed };
  tutGo(engine, engine.tut, 0);
}

/** Begins a step, or begins it anew. */
export function tutGo(engine: Engine, tut: TutorialState, step: number): void {
  tut.step = step;
  tut.t = 0;
  tut.start.copy(engine.player);
  tut.lights = engine.eng.score;
  tut.dashed = tut.jumped = tut.cast = false;
  const key = tut.steps[step]?.key;
  if (key === 'light') placeLight(engine);
  else if (key === 'monster') placeFish(engine);
}

/** Once a frame while the level is played. */
export function updateTutorial(engine: Engine, dt: number): void {
  const { input, tut } = engine;
  const step = tut?.steps[tut.step];
  if (!tut || !step) return;
  tut.t += dt;
  showText(engine, tutText(step.text, input.device));
  tut.dashed ||= input.hit('dash');
  tut.jumped ||= input.hit('jump');
  tut.cast ||= input.hit('attack') || (engine.ctrl === 'grid' && input.key('Space'));
  if (tests[step.key]?.(engine, tut)) {
    if (step.key === 'done') finishTutorial(engine);
    else tutGo(engine, tut, tut.step + 1);
  } else if (step.key === 'light' && tut.t > lightPatience) {
    tutGo(engine, tut, tut.step);
  }
}

/** The player would have died: he begins the step anew. False where no tutorial runs. */
export function reviveInTutorial(engine: Engine, respawn: (engine: Engine) => void): boolean {
  const { eng, tut, ui } = engine;
  if (!tut) return false;
  engine.hp = engine.maxHp;
  eng.time = Math.max(eng.time, timeLeft);
  ui.toast(translate('Tente de novo!'), '#9ad8ff');
  respawn(engine);
  tutGo(engine, tut, tut.step);
  return true;
}

/** Remembers that the player knows the controls, and leads on to the game. */
export function finishTutorial(engine: Engine): void {
  const next = textOf(engine.comp('tutorial'), 'next');
  if (next === hubLevelId && !tutorialDone()) bringCoins(engine);
  platformBridge.storage.setItem(doneKey, '1');
  engine.tut = undefined;
  showText(engine, '');
  const wait = new Promise(resolve => setTimeout(resolve, leaveTime));
  if (next === hubLevelId) {
    goOnToHub(engine, wait);
  } else {
    const named = levelTable[next];
    const { def, index } = named ? { def: named, index: campaignIndex(next) } : campaignLevelAt(0);
    openLevel(engine, def, index, { after: [wait], onStay: () => startTutorial(engine) });
  }
  // Nobody plays behind the fade.
  engine.setState('paused');
}

/** The coins found on the way wait in the hub; only once, or one could learn for a living. */
function bringCoins({ rules }: Engine): void {
  changeStoredHub(({ coins }) => ({ coins: coins + rules.count('moeda') }));
}

/** What is to be seen before the hub belongs to the title's way into it. */
async function goOnToHub(engine: Engine, wait: Promise<unknown>): Promise<void> {
  await behindFade(engine, [wait], () => {});
  // What is played on the way would lead a paused player back to his pause.
  engine.setState('title');
  engine.onMenu('title', 'play');
}

/** In the game's own box, or else in the hint line, which a touched sign has for itself. */
function showText({ eui, play, ui }: Engine, text: string): void {
  const inBox = eui?.hasTutorialBox() === true;
  eui?.setTutorial(inBox ? text : '');
  if (!play.hint) ui.setHint(inBox ? '' : text);
}

/** The tag of what the player has to reach before the end. */
function goalTag(engine: Engine): string {
  return textOf(engine.comp('tutorial'), 'goal');
}

function placeLight(engine: Engine): void {
  const { x, y, z } = placeAhead(engine, lightAhead);
  addEntity(engine, new LightOrb({ type: 'light', pos: [x, y, z] }));
}

/** It looks at the player, and stays where it is. */
function placeFish(engine: Engine): void {
  const { x, y, z } = placeAhead(engine, fishAhead);
  const { player } = engine;
  const rot = (Math.atan2(player.x - x, player.z - z) * 180) / Math.PI;
  addEntity(engine, new Lanternfish({ type: 'lanternfish', pos: [x, y - 0.5, z], rot, chase: false }));
}

function placeAhead({ ctrl, player, swimmer }: Engine, distance: number): Vector3 {
  if (ctrl === 'swim') ahead.set(Math.sin(swimmer.heading), 0, Math.cos(swimmer.heading));
  else ahead.set(1, 0, 0);
  return ahead.multiplyScalar(distance).add(player);
}

function addEntity({ entities, levelRoot }: Engine, entity: Entity): void {
  levelRoot.add(entity.obj);
  entities.push(entity);
}
