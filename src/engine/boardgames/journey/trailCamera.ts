// The camera over the trail: it follows the hero, keeps clear of the open card, and shows who waits while no hero is chosen.
import { Vector3 } from 'three';
import { boardPrefs } from '../../boardkit/prefs';
import type { JourneyMatch } from './journeyMatch';

/** On cards with this class the trail is seen beside them: above on an upright phone, on the left elsewhere. */
export const besideTrail = 'journey-beside';

/** How far the picture gives way to such a card, as a part of the visible width or height. */
const asideWidth = 0.2;
const asideHeight = 0.27;

/** How far the camera looks from the hero to who waits next, where the window is too narrow for both. */
const towardsNext = 0.45;

const followPull = 4;
/** Stops a second, and how softly the camera takes the corners. */
const tourSpeed = 0.3;
const tourTurn = 0.8;

/** Seen from outside the trail, a little from behind whoever walks it. */
const behind = 0.75 * Math.PI;

export class TrailCamera {
  private readonly match: JourneyMatch;
  /** How many stops the camera has passed while it shows the trail. */
  private toured = 0;
  private readonly goal = new Vector3();

  constructor(match: JourneyMatch) {
    this.match = match;
  }

  /** Turns to the way that leads on from this node. */
  face(node: number): void {
    this.match.aim(this.yawAt(node));
  }

  /** Begins to show the trail from this node on. */
  tourFrom(node: number): void {
    this.toured = node;
    this.face(node);
  }

  update(dt: number): void {
    const { hero, isChoosingHero, look, overlay, run, trail } = this.match;
    // After a journey the camera stays with its hero; after a lost battle, with the board.
    if (isChoosingHero) this.tour(dt);
    else if (hero) this.goal.copy(hero.root.position);
    else return;
    const next = run && trail[run.stop + 1];
    if (hero && next && !overlay && window.innerWidth < window.innerHeight) this.goal.lerp(next, towardsNext);
    this.goal.y += 0.5;
    if (overlay?.classList.contains(besideTrail)) this.match.giveWay(this.goal, asideWidth, asideHeight);
    look.lerp(this.goal, 1 - Math.exp(-followPull * dt));
  }

  private tour(dt: number): void {
    const { match } = this;
    const { trail } = match;
    const node = Math.floor(this.toured) % trail.length;
    const [from, to] = [trail[node], trail[(node + 1) % trail.length]];
    if (from && to) this.goal.lerpVectors(from, to, this.toured % 1);
    this.toured += dt * tourSpeed;
    if (boardPrefs().lockCamera) return;
    const yaw = match.near(this.yawAt(node), match.yawWant);
    match.yawWant += (yaw - match.yawWant) * (1 - Math.exp(-tourTurn * dt));
  }

  private yawAt(node: number): number {
    const { trail } = this.match;
    const [from, to] = [trail[node % trail.length], trail[(node + 1) % trail.length]];
    return from && to ? Math.atan2(to.x - from.x, to.z - from.z) + behind : 0;
  }
}
