// Carries out what the player wants, as his device lets him: by keys, by mouse, or by touch. Runs in the page.
import type { RpgGame, RpgOrder } from '../../src/engine/rpg/play/game';
import type { RpgUnit, Spot } from '../../src/engine/rpg/play/unit';
import { type Fingers, pointers, type Way } from './fingers';
import { type Intent, type Mind, tried } from './mind';
import { Windows } from './windows';

/** Middles of figures are so high. */
const ground = 0.5;

/** Keys and the button use what is nearest, so he goes up to it, or before what stands in his way. */
const useReach = 0.6;
const wideReach = 1.3;

const stickKeys = { right: 'KeyD', left: 'KeyA', ahead: 'KeyW', back: 'KeyS' } as const;

/** Where he tries to get on when something holds him up, in radians from his way. */
const turns = [1.2, -1.2, 2.2, -2.2] as const;
const longestDetour = 5;

/** Shares of the way, and blocks beside it. */
const steps = [
  [1, 0],
  [0.7, 0],
  [0.9, 1],
  [0.9, -1],
  [0.4, 0],
  [0.5, 1.5],
  [0.5, -1.5],
] as const;

const belt = { hp: 'KeyQ', mp: 'KeyE' } as const;

export class Hands {
  readonly windows: Windows;
  private isHolding: HTMLElement | undefined;
  /** Where he was when he last chose his way, how often he got nowhere, and how many steps he still makes past that. */
  private readonly lastSteps = { x: 0, z: 0, aside: 0, left: 0 };

  constructor(readonly fingers: Fingers) {
    this.windows = new Windows(fingers);
  }

  get way(): Way {
    return this.fingers.way;
  }

  /** Nothing is held any more. */
  letGo(): void {
    this.fingers.hold();
    this.steer();
    this.holdButton();
  }

  async act(game: RpgGame, hero: RpgUnit, mind: Mind, intent: Intent): Promise<void> {
    const { fingers, windows } = this;
    if (intent.does !== 'strike') this.holdButton();
    switch (intent.does) {
      case 'walk':
        this.goTo(game, hero, intent.to);
        break;
      case 'strike':
        this.strike(game, hero, intent.unit);
        break;
      case 'cast':
        await this.cast(game, intent);
        break;
      case 'dodge':
        await this.dodge(game, intent.way);
        break;
      case 'drink':
        if (this.way === 'keys') await fingers.type(belt[intent.potion]);
        else await fingers.press(`.rpg-slot.belt.${intent.potion}`);
        break;
      case 'read':
        this.letGo();
        if (this.way === 'touch') await fingers.press('.rpg-slot.belt.tp');
        else await fingers.type('KeyT');
        await fingers.pass(1.5);
        break;
      case 'tidy':
        this.letGo();
        await windows.tidy(game);
        break;
      case 'use':
        await this.use(game, hero, intent);
        tried(game, mind, intent.thing);
        break;
      case 'wait':
        this.letGo();
    }
  }

  // Ways.

  private goTo(game: RpgGame, hero: RpgUnit, to: Readonly<Spot>): void {
    if (this.way === 'mouse') {
      this.clickGround(game, hero, to);
      return;
    }
    const { lastSteps } = this;
    const isHeldUp = lastSteps.x === hero.x && lastSteps.z === hero.z;
    if (isHeldUp) {
      lastSteps.aside++;
      lastSteps.left = 1 + (lastSteps.aside % longestDetour);
    }
    Object.assign(lastSteps, { x: hero.x, z: hero.z });
    // Past a corner, to one side or the other, and not always as far: else he might come back to it for ever.
    const isAside = lastSteps.left > 0;
    if (isAside) lastSteps.left--;
    const turn = isAside ? (turns[lastSteps.aside % turns.length] ?? 0) : 0;
    const [dx, dz] = [to.x - hero.x, to.z - hero.z];
    const [cos, sin] = [Math.cos(turn), Math.sin(turn)];
    this.steer(game.host.cam.yaw, dx * cos - dz * sin, dx * sin + dz * cos);
  }

  /** As the camera sees it; without a direction he stands still. */
  private steer(yaw = 0, dx = 0, dz = 0): void {
    const right = dx * Math.cos(yaw) - dz * Math.sin(yaw);
    const ahead = -dx * Math.sin(yaw) - dz * Math.cos(yaw);
    if (this.way === 'touch') this.pushStick(right, ahead);
    else if (this.way === 'keys') this.pressArrows(right, ahead);
  }

  private pressArrows(right: number, ahead: number): void {
    const length = Math.hypot(right, ahead);
    const codes: string[] = [];
    if (Math.abs(right) > 0.38 * length) codes.push(right > 0 ? stickKeys.right : stickKeys.left);
    if (Math.abs(ahead) > 0.38 * length) codes.push(ahead > 0 ? stickKeys.ahead : stickKeys.back);
    this.fingers.hold(...codes);
  }

  private pushStick(right: number, ahead: number): void {
    const { fingers } = this;
    const stick = fingers.find('.rpg-joy');
    if (!stick) return;
    const { height, left, top, width } = stick.getBoundingClientRect();
    const middle = { x: left + width / 2, y: top + height / 2 };
    const length = Math.hypot(right, ahead);
    // Whatever takes the stick from the thumb shows it.
    const isHeld = stick.querySelector('.on') !== null;
    if (length === 0) {
      if (isHeld) fingers.point(stick, 'pointerup', middle, pointers.stick);
      return;
    }
    const part = (0.4 * width) / length;
    if (!isHeld) fingers.point(stick, 'pointerdown', middle, pointers.stick);
    const thumb = { x: middle.x + right * part, y: middle.y - ahead * part };
    fingers.point(stick, 'pointermove', thumb, pointers.stick);
  }

  /** As far on the way as he sees open ground, or a little beside it. */
  private clickGround({ control }: RpgGame, hero: RpgUnit, to: Readonly<Spot>): void {
    const [dx, dz] = [to.x - hero.x, to.z - hero.z];
    const length = Math.hypot(dx, dz) || 1;
    for (const [part, aside] of steps) {
      const x = hero.x + dx * part - (dz / length) * aside;
      const z = hero.z + dz * part + (dx / length) * aside;
      if (!this.pointAt(x, ground, z)) continue;
      const { hover, hoverLoot, hoverNode, hoverProp, hoverWaypoint } = control;
      if (hover || hoverLoot || hoverNode || hoverProp || hoverWaypoint) continue;
      this.click(x, ground, z);
      return;
    }
  }

  /** Tells whether the place is open, and lets the game show what a click there would mean. */
  private pointAt(x: number, y: number, z: number): boolean {
    const { fingers } = this;
    fingers.look();
    const place = fingers.placeOf(x, y, z);
    if (place) fingers.point(fingers.canvas, 'pointermove', place, pointers.mouse);
    fingers.look();
    return place !== undefined;
  }

  private click(x: number, y: number, z: number, button = 0): boolean {
    const { fingers } = this;
    const place = fingers.placeOf(x, y, z);
    if (!place) return false;
    const { canvas } = fingers;
    fingers.point(canvas, 'pointermove', place, pointers.mouse);
    fingers.point(canvas, 'pointerdown', place, pointers.mouse, button);
    fingers.point(canvas, 'pointerup', place, pointers.mouse, button);
    return true;
  }

  // Fights.

  private strike(game: RpgGame, hero: RpgUnit, unit: RpgUnit): void {
    const { control, grid } = game;
    if (this.way === 'mouse') {
      const isMeant = control.order?.type === 'attack' && control.order.unit === unit;
      if (isMeant) return;
      this.fingers.look();
      if (!this.click(unit.x, ground + 0.4 * unit.actor.h, unit.z)) this.clickGround(game, hero, unit);
      return;
    }
    const range = game.design.classes[game.hero?.cls ?? '']?.range ?? 1.5;
    const isNear = hero.dist(unit) < 0.85 * range + unit.radius && grid.los(hero.x, hero.z, unit.x, unit.z, true);
    if (!isNear) {
      this.holdButton();
      this.goTo(game, hero, unit);
    } else if (this.way === 'keys') this.fingers.hold('KeyJ');
    else {
      this.steer();
      this.holdButton(this.fingers.find('.rpg-slot.basic'));
    }
  }

  private holdButton(button?: HTMLElement): void {
    const { fingers } = this;
    const held = this.isHolding?.classList.contains('on') ? this.isHolding : undefined;
    if (held === button) return;
    this.isHolding = button;
    if (held) fingers.point(held, 'pointerup', fingers.spotOn(held), pointers.button);
    if (!button) return;
    const spot = fingers.spotOn(button);
    fingers.point(spot.under, 'pointerdown', spot, pointers.button);
  }

  private async cast(game: RpgGame, { at, skill }: Extract<Intent, { does: 'cast' }>): Promise<void> {
    const { fingers } = this;
    const slot = [1, 2, 3, 4].find(n => fingers.find(`.rpg-slot.s${n}[data-skill="${skill}"]`));
    if (this.way === 'touch') {
      await fingers.press(`.rpg-slot.s${slot}`);
      return;
    }
    if (this.way === 'mouse') {
      fingers.look();
      const place = fingers.placeOf(at.x, ground, at.z);
      if (place) fingers.point(fingers.canvas, 'pointermove', place, pointers.mouse);
      if (game.hero?.rmb === skill && this.click(at.x, ground, at.z, 2)) return;
    }
    await fingers.type(`Digit${slot}`);
  }

  private async dodge(game: RpgGame, { x, z }: Readonly<Spot>): Promise<void> {
    const { fingers } = this;
    if (this.way !== 'touch') {
      this.steer(game.host.cam.yaw, x, z);
      await fingers.type('ShiftLeft');
      return;
    }
    const { yaw } = game.host.cam;
    const length = Math.hypot(x, z) || 1;
    const right = (x * Math.cos(yaw) - z * Math.sin(yaw)) / length;
    const ahead = (-x * Math.sin(yaw) - z * Math.cos(yaw)) / length;
    const from = { x: innerWidth / 2, y: innerHeight / 2 };
    const to = { x: from.x + 90 * right, y: from.y - 90 * ahead };
    fingers.point(fingers.canvas, 'pointerdown', from, pointers.tap);
    await fingers.pass(fingers.frame);
    fingers.point(fingers.canvas, 'pointermove', to, pointers.tap);
    fingers.point(fingers.canvas, 'pointerup', to, pointers.tap);
  }

  // Things and people.

  private async use(
    game: RpgGame,
    hero: RpgUnit,
    { thing, travelTo }: Extract<Intent, { does: 'use' }>,
  ): Promise<void> {
    const { fingers, windows } = this;
    if (this.way === 'mouse') await this.clickThing(game, hero, thing);
    else {
      await this.stepNear(game, hero, thing);
      this.steer();
      if (this.way === 'keys') await fingers.type('KeyF');
      else await fingers.press('.rpg-use');
    }
    if (travelTo) await windows.travel(travelTo);
    else await windows.talk(game);
  }

  private async stepNear(game: RpgGame, hero: RpgUnit, thing: RpgOrder): Promise<void> {
    const reach = thing.type === 'gather' || thing.type === 'prop' ? wideReach : useReach;
    for (let t = 0; t < 1.2 && hero.dist(thing) > reach; t += 0.1) {
      this.goTo(game, hero, thing);
      await this.fingers.pass(0.1);
    }
  }

  private async clickThing(game: RpgGame, hero: RpgUnit, thing: RpgOrder): Promise<void> {
    const { fingers } = this;
    const y = thing.type === 'talk' ? 1 : thing.type === 'wp' ? ground : 0.9;
    const spot = [...beside, ...beside.map(anywhere)].find(
      ([dx, dz]) => this.pointAt(thing.x + dx, y, thing.z + dz) && isPointedAt(game, thing),
    );
    if (!spot || !this.click(thing.x + spot[0], y, thing.z + spot[1])) this.clickGround(game, hero, thing);
    for (let t = 0; t < 2 && game.control.order; t += 0.1) await fingers.pass(0.1);
  }
}

/** Somebody may stand before the middle of a thing. */
const beside = [
  [0, 0],
  [-0.7, 0.7],
  [0.7, -0.7],
  [-0.6, -0.6],
  [0.6, 0.6],
] as const;

/** Where somebody and his things lie over all of that, he feels around for what still shows. */
function anywhere(): readonly [number, number] {
  const [angle, distance] = [2 * Math.PI * Math.random(), 0.4 + 0.7 * Math.random()];
  return [distance * Math.cos(angle), distance * Math.sin(angle)];
}

/** Whether the game shows that a click would mean it. */
function isPointedAt({ control }: RpgGame, thing: RpgOrder): boolean {
  const { hover, hoverLoot, hoverNode, hoverProp, hoverWaypoint } = control;
  switch (thing.type) {
    case 'talk':
      return hover === thing.unit;
    case 'pick':
      return hoverLoot === thing.loot;
    case 'gather':
      return hoverNode === thing.node;
    case 'prop':
      return hoverProp === thing.prop;
    case 'wp':
      return hoverWaypoint === thing.waypoint;
    default:
      return !hover;
  }
}
