// What the page is given: persons who watch a match in it, and say what their hands do next. Time passes only while they
// watch. The hands themselves are the browser's.
import type { Camera, Scene } from 'three';
import { mulberry32 } from '../../src/engine/base/chance';
import type { SportsHubGame } from '../../src/engine/sports/hub/sportsHub';
import type { Point } from '../../src/engine/sports/play/sportMatch';
import { type Mind, minds, type Press } from './minds';

/** `friends` share a keyboard as `two` do, but play in one team. */
export type Hands = 'keys' | 'touch' | 'two' | 'friends';

/** A finger on the glass, by the control that it holds. */
export interface Finger {
  readonly name: string;
  readonly x: number;
  readonly y: number;
}

/** All that is held. */
export interface Grip {
  /** Codes of keys. */
  readonly codes: readonly string[];
  readonly fingers: readonly Finger[];
}

export type Moment =
  /** The ball is in play. */
  | 'rally'
  /** The last point is made, and its result doesn't show yet. */
  | 'decided'
  /** A card lies over the court. */
  | 'card';

export interface Watched {
  /** What the hands hold from now on. */
  readonly grip: Grip;
  readonly seconds: number;
  readonly isSo: boolean;
}

/** A match, as it stands. */
export interface Seen {
  readonly score: readonly number[];
  readonly ball: Point;
  readonly athletes: readonly Point[];
  /** No athlete is beyond the window's edge. */
  readonly isInSight: boolean;
}

interface Engine {
  readonly activeCam: Camera;
  readonly input: { poll(): void };
  readonly module?: SportsHubGame;
  readonly renderer: { render(scene: Scene, camera: Camera): void };
  frozen: boolean;
  frame(dt: number, render: boolean): void;
}

type Keys = Readonly<Record<Press | 'up' | 'down' | 'left' | 'right', string>>;

const alone: Keys = {
  ...{ up: 'ArrowUp', down: 'ArrowDown', left: 'ArrowLeft', right: 'ArrowRight' },
  ...{ hit: 'KeyJ', jump: 'Space' },
};
const pair: readonly Keys[] = [
  { up: 'KeyW', down: 'KeyS', left: 'KeyA', right: 'KeyD', hit: 'KeyF', jump: 'Space' },
  { ...alone, hit: 'ShiftRight', jump: 'Enter' },
];

const frameTime = 1 / 60;

/** Frames for which a key is pressed, and for which it then rests; between two looks for the way. */
const pressFrames = 5;
const restFrames = 7;
const lookFrames = 10;

interface Person {
  readonly mind: Mind;
  readonly keys: Keys;
  /** As the camera sees it. */
  right: number;
  up: number;
  press: Press | undefined;
  /** Frames since the press began. */
  pressed: number;
  looked: number;
}

let persons: Person[] = [];
let playedMatch: unknown;
let shown = '';

// A match goes the same way each time, whatever came before it.
let chance = mulberry32(7);
Math.random = () => chance();

function engine(): Engine {
  return (window as unknown as { __game: Engine }).__game;
}

/** By itself the engine would draw all the time, and take the keys between two looks. */
function takeTime(): void {
  engine().frozen = true;
  window.requestAnimationFrame = () => 0;
}

function pass(seconds: number): void {
  for (let left = seconds; left > 0.001; left -= frameTime) {
    engine().input.poll();
    engine().frame(frameTime, false);
  }
}

/** Lets the match go on until the moment has come, a hand has something else to do, or time is up. */
function watch(hands: Hands, moment: Moment, seconds: number): Watched {
  let passed = 0;
  for (;;) {
    const { module } = engine();
    const isSo = module !== undefined && hasCome[moment](module);
    const plays = !isSo && module?.phase === 'play' && !module.overlay;
    const grip = plays ? gripOf(module, hands) : { codes: [], fingers: [] };
    const told = JSON.stringify(grip);
    if (isSo || told !== shown || passed >= seconds) {
      shown = told;
      return { grip, seconds: passed, isSo };
    }
    pass(frameTime);
    passed += frameTime;
  }
}

const hasCome: Readonly<Record<Moment, (game: SportsHubGame) => boolean>> = {
  rally: ({ freeze, match }) => freeze <= 0 && match?.state === 'rally',
  decided: ({ overlay, score }) => !overlay && Math.max(...score.sets) >= score.setsNeeded,
  card: ({ overlay }) => overlay !== undefined,
};

function gripOf(game: SportsHubGame, hands: Hands): Grip {
  const { match, sport } = game;
  if (match !== playedMatch) {
    playedMatch = match;
    chance = mulberry32(7);
    const keys = hands === 'two' || hands === 'friends' ? pair : [alone];
    persons = keys.map((keys, human) => {
      const mind = minds[sport](hands === 'two' && human > 0);
      return { mind, keys, right: 0, up: 0, press: undefined, pressed: 99, looked: 99 };
    });
  }
  for (const [human, person] of persons.entries()) think(game, human, person);
  if (hands === 'touch') return { codes: [], fingers: persons.flatMap(fingersOf) };
  return { codes: persons.flatMap(codesOf), fingers: [] };
}

function think({ freeze, host, match }: SportsHubGame, human: number, person: Person): void {
  const self = match?.athletes.find(athlete => athlete.human === human);
  person.pressed++;
  person.looked++;
  if (person.pressed > pressFrames) person.press = undefined;
  if (!match || !self || freeze > 0) {
    Object.assign(person, { right: 0, up: 0 });
    return;
  }
  const { press, x, z } = person.mind(match, self);
  if (press && person.pressed > pressFrames + restFrames) Object.assign(person, { press, pressed: 0, looked: 99 });
  if (person.looked < lookFrames) return;
  person.looked = 0;
  const { yaw } = host.cam;
  const angle = Math.atan2(-x * Math.sin(yaw) - z * Math.cos(yaw), x * Math.cos(yaw) - z * Math.sin(yaw));
  const eighth = (Math.round(angle / (Math.PI / 4)) * Math.PI) / 4;
  const isStill = x === 0 && z === 0;
  person.right = isStill ? 0 : Math.cos(eighth);
  person.up = isStill ? 0 : Math.sin(eighth);
}

function codesOf({ keys, press, right, up }: Person): string[] {
  const codes: string[] = [];
  if (Math.abs(right) > 0.3) codes.push(right > 0 ? keys.right : keys.left);
  if (Math.abs(up) > 0.3) codes.push(up > 0 ? keys.up : keys.down);
  if (press) codes.push(keys[press]);
  return codes;
}

function fingersOf({ press, right, up }: Person): Finger[] {
  const fingers: Finger[] = [];
  if (right !== 0 || up !== 0) {
    const stick = placeOf('.kit-stick');
    const reach = 0.36 * stick.width;
    fingers.push({ name: 'stick', x: Math.round(stick.x + right * reach), y: Math.round(stick.y - up * reach) });
  }
  if (press) {
    const { x, y } = placeOf(`[data-control=${press}]`);
    fingers.push({ name: press, x, y });
  }
  return fingers;
}

/** The middle of a control that lies open. */
function placeOf(selector: string): { readonly x: number; readonly y: number; readonly width: number } {
  const control = document.querySelector(selector);
  if (!control) throw new Error(`there is no ${selector}`);
  const { height, left, top, width } = control.getBoundingClientRect();
  const [x, y] = [Math.round(left + width / 2), Math.round(top + height / 2)];
  const under = document.elementFromPoint(x, y);
  if (under && control.contains(under)) return { x, y, width };
  throw new Error(`over ${selector} at ${x}, ${y} lies ${under?.outerHTML.slice(0, 120) ?? 'the edge of the page'}`);
}

/** The match that is played now, if there is one. */
function see(): Seen | undefined {
  const { activeCam, module, renderer } = engine();
  if (module?.phase !== 'play' || !module.match || !module.view || module.overlay) return undefined;
  // The camera goes to its place when a picture is due. Nobody has to see it.
  const { render } = renderer;
  renderer.render = scene => scene.updateMatrixWorld();
  engine().frame(0, true);
  renderer.render = render;
  const { root } = module.view.stage;
  const { athletes, ball } = module.match;
  const places = athletes.map(({ x, y, z }) => ({ x, y, z }));
  const isInSight = places.every(({ x, y, z }) => {
    const at = root.localToWorld(root.position.clone().set(x, y, z)).project(activeCam);
    return Math.max(Math.abs(at.x), Math.abs(at.y)) < 1;
  });
  return { score: [...module.score.score], ball: { ...ball.p }, athletes: places, isInSight };
}

/** The player has all points but the last. */
function lead(): void {
  const { module } = engine();
  if (module) module.score.score = [module.set.points - 1, 0];
}

const player = { takeTime, pass, watch, see, lead };

declare global {
  interface Window {
    sportsPlayer: typeof player;
  }
}

window.sportsPlayer = player;
