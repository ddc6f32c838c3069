// Hockey on a frozen pond: skates glide, the puck comes back from the boards, and one can play behind the small goals.
import type { Athlete } from './athlete';
import { GoalMatch, type GoalRules, thinkTime } from './goalMatch';
import { clampTo, type Spot, towards } from './numbers';
import { idlePad, type SportPad } from './pads';
import type { Point } from './sportMatch';

/**
 * The goal lines lie at x = ±7 and the frames reach 0.5 further back, to ±7.5. The mouth is half
 * the opening: a puck is within it while |z| is at most 0.65, and it scores only below the bar's
 * 0.5.
 */
export const hockeyRink = { goal: 7, depth: 0.5, mouth: 0.65, bar: 0.5, crease: 1, length: 7.92, width: 4.22 } as const;
const { bar, crease, depth, goal, length, mouth, width } = hockeyRink;

const ice = '#e8f4ff';

/** So near the middle of a goal a puck is out of everybody's reach. */
const unreached = 0.45;

/** So far from the middle of a goal one passes beside it. */
const corner = 1;

const rules: GoalRules = {
  goalX: goal,
  carry: 0.5,
  follow: 20,
  stealReach: 0.5,
  humanSteals: 2,
  botSteals: [0.5, 1.4],
  pickReach: 0.6,
  touchSound: 'sp_puck',
  protection: 2.2,
  circle: 1.23,
  pressReach: 1.5,
  laneWidth: 0.6,
  evade: 1.5,
  shootFrom: [3.6, 0.4],
  surelyFrom: 2.4,
  firstPass: 0.7,
  lungeFrom: 1.3,
  lunges: [0.05, 0.1],
  carrierLunges: false,
};

/**
 * Movement here goes through a velocity: a step eases it towards the wish of the pad, and the
 * place follows from it. The `dive` of an athlete is the clock of his body check: above 0 he is
 * charging, below 0 he recovers, and only at 0 may he act.
 */
export class HockeyMatch extends GoalMatch {
  readonly R = 0.08;
  readonly ballSize = 0.36;
  readonly ballSheet = 'disco';
  override readonly ballFrames = 1;
  readonly viewH = 11;
  protected readonly rules = rules;

  /**
   * The spots are changed in place by whoever gets them from velocityOf, so a push given in one
   * method moves the athlete in a later one.
   */
  private readonly velocities = new Map<Athlete, Spot>();

  override resetServe(team: number): void {
    // Everybody begins at rest. The entry is needed, too: without one, velocityOf hands out a new
    // spot each time, and what is written there is lost.
    for (const athlete of this.athletes) this.velocities.set(athlete, { x: 0, z: 0 });
    super.resetServe(team);
  }

  /**
   * The side is the sign of the team's own end, so a larger factor stands nearer its own goal. For
   * side −1 and three athletes that gives x = −2.2, −3.4 and −5.4, with slot 0 at −0.5 if his team
   * begins.
   */
  protected formation(team: number, slot: number, begins: boolean): readonly [x: number, z: number] {
    const side = this.side(team);
    const size = this.team(team).length;
    if (slot === 0) {
      if (begins) return [side * 0.5, 0];
      return [side * 2.2, size === 1 ? 0 : size === 2 ? 1 : 1.2];
    }
    if (size === 2) return [side * 4.6, -1];
    return slot === 1 ? [side * 3.4, -2.2] : [side * 5.4, 0.8];
  }

  private velocityOf(athlete: Athlete): Spot {
    return this.velocities.get(athlete) ?? { x: 0, z: 0 };
  }

  // The skaters.

  protected stepAthlete(athlete: Athlete, pad: Readonly<SportPad>, dt: number): void {
    // After a point nobody steers or acts, but the speed that is left glides out.
    if (this.state === 'dead') this.skate(athlete, 0, 0, dt);
    else if (athlete.dive > 0) this.stepCheck(athlete, dt);
    else {
      // Read before the clock goes on: one whose recovery ends in this step may act only in the
      // next.
      const isFree = athlete.dive === 0;
      athlete.dive = Math.min(0, athlete.dive + dt);
      const { x, z } = this.wishOf(athlete, pad);
      this.skate(athlete, x, z, dt, athlete === this.carrier ? 0.9 : 1);
      if (isFree) this.act(athlete, pad);
    }
    this.keepOnIce(athlete);
  }

  private skate(athlete: Athlete, x: number, z: number, dt: number, factor = 1): void {
    const velocity = this.velocityOf(athlete);
    const push = Math.hypot(x, z);
    const steers = push > 0.15;
    // Dividing by a push above 1 keeps diagonals from being faster: a pad of (1, 1) has a push of
    // 1.41, and still gives just the top speed.
    const top = (athlete.speed * 1.12 * factor) / Math.max(1, push);
    // The share of the gap to the wished speed that closes in this step; as an exponential it
    // hardly depends on how long the steps are. With control 4 the rate is 3.6, so 0.1 s closes 30
    // % of it; without steering the rate is 1.1, only 10 %, which is the long glide.
    const part = 1 - Math.exp(-dt * (steers ? 2.6 + 0.25 * athlete.control : 1.1));
    velocity.x += (x * top - velocity.x) * part;
    velocity.z += (z * top - velocity.z) * part;
    athlete.put(athlete.x + velocity.x * dt, athlete.z + velocity.z * dt);
    const speed = Math.hypot(velocity.x, velocity.z);
    if (steers) athlete.face(x, z);
    else if (speed > 0.6) athlete.face(velocity.x, velocity.z);
    // A blow or a fall plays on; run or idle would else replace it in the very next step.
    if (athlete.clip !== 'fight' && athlete.clip !== 'death') athlete.play(speed > 0.7 ? 'run' : 'idle');
  }

  private keepOnIce(athlete: Athlete): void {
    const velocity = this.velocityOf(athlete);
    // The boards turn the speed before clampField, since the test needs the place that is still
    // past the bound. A speed of 5 comes back as −1.5.
    if (Math.abs(athlete.x) > 7.7) velocity.x *= -0.3;
    if (Math.abs(athlete.z) > 4) velocity.z *= -0.3;
    this.clampField(athlete, 7.7, 4);
    for (const end of [-1, 1]) {
      this.leaveCrease(athlete, end, velocity);
      this.leaveGoal(athlete, end, velocity);
    }
  }

  /** Nobody stands before a goal. */
  private leaveCrease(athlete: Athlete, end: number, velocity: Spot): void {
    const [dx, dz] = [athlete.x - end * goal, athlete.z];
    const distance = Math.hypot(dx, dz);
    // Only the half circle on the rink's side of the goal line counts; behind the line leaveGoal
    // does the work.
    if (dx * end > 0 || distance >= crease) return;
    // In the very middle there is no direction to push him, and dividing by the distance would
    // fail, so he is sent straight towards midfield.
    const [nx, nz] = distance > 0.001 ? [dx / distance, dz / distance] : [-end, 0];
    athlete.put(end * goal + nx * crease, nz * crease);
    // Only the part of the speed that points to the goal is taken away, so he slides along the
    // edge. Before the goal at x = 7, (3, 2) becomes (0, 2).
    const inwards = Math.min(0, velocity.x * nx + velocity.z * nz);
    velocity.x -= inwards * nx;
    velocity.z -= inwards * nz;
  }

  /** The frame is solid: whoever is in it leaves by the shorter way. */
  private leaveGoal(athlete: Athlete, end: number, velocity: Spot): void {
    const behind = athlete.x * end - goal;
    const across = Math.abs(athlete.z);
    // The frame with 0.2 to spare on every side: 0.5 deep becomes 0.7, and 0.65 across becomes
    // 0.85. The back at 7.7 is also the bound of keepOnIce, so the two don't push against each
    // other.
    if (behind <= -0.2 || behind >= 0.7 || across >= 0.85) return;
    const face = behind < 0.25 ? -0.2 : 0.7;
    // The nearer of front and back is weighed against the nearer side. At 0.6 behind the line and
    // 0.5 across, the back is 0.1 away and the side 0.35, so he leaves by the back.
    if (Math.abs(face - behind) < 0.85 - across) {
      athlete.x = end * (goal + face);
      velocity.x = 0;
    } else {
      athlete.z = athlete.z < 0 ? -0.85 : 0.85;
      velocity.z = 0;
    }
  }

  protected lunge(athlete: Athlete, { x, z }: Readonly<SportPad>): void {
    const velocity = this.velocityOf(athlete);
    if (Math.hypot(x, z) > 0.2) athlete.face(x, z);
    // The speed is replaced, not added to, and stepCheck never steers it: the direction he faces
    // now holds for the whole check.
    velocity.x = athlete.facing.x * athlete.speed * 1.7;
    velocity.z = athlete.facing.z * athlete.speed * 1.7;
    athlete.dive = 0.3;
    athlete.swing = 0.3;
    athlete.play('fight');
    this.sound('sp_dive', 'dash', 0.5, 1.3);
    this.burst({ x: athlete.x, y: 0.1, z: athlete.z }, ice, 5);
  }

  /**
   * Runs in place of skate while `dive` is above 0. When the 0.3 s are over it sets −0.4, which
   * stepAthlete counts up to 0 before he may act again.
   */
  private stepCheck(athlete: Athlete, dt: number): void {
    const velocity = this.velocityOf(athlete);
    athlete.dive -= dt;
    athlete.put(athlete.x + velocity.x * dt, athlete.z + velocity.z * dt);
    this.tryCheck(athlete);
    if (athlete.dive > 0) return;
    athlete.dive = -0.4;
    athlete.play('idle');
  }

  private tryCheck(athlete: Athlete): void {
    const { carrier } = this;
    // A mate is never checked, and nobody is while the kickoff protects the carrier. A loose puck
    // can be taken in either case.
    if (carrier && (carrier.team === athlete.team || this.kickoffT > 0)) return;
    if (carrier) {
      if (athlete.distanceTo(carrier) >= 0.7) return;
      this.knock(athlete, carrier);
    } else {
      if (athlete.distanceTo(this.ball.p) >= 0.6) return;
      this.take(athlete);
    }
    // After a hit at most 0.05 s of the charge are left, and then the recovery begins.
    athlete.dive = Math.min(athlete.dive, 0.05);
    this.kickT = 0.12;
  }

  private knock(athlete: Athlete, carrier: Athlete): void {
    const velocity = this.velocityOf(athlete);
    const pushed = this.velocityOf(carrier);
    this.carrier = undefined;
    this.touchedBy(athlete);
    carrier.cd = 0.7;
    // The carrier's spot is the live one, so he slides away with 0.6 of the charge on top of his
    // own speed.
    pushed.x += 0.6 * velocity.x;
    pushed.z += 0.6 * velocity.z;
    carrier.play('death');
    this.after(0.5, () => {
      // Half a second later he may be playing another clip, which must not be cut off.
      if (carrier.clip === 'death') carrier.play('idle');
    });
    this.host.count('tackle', athlete.team);
    this.sound('sp_block', 'hurt', 0.7);
    this.host.shake(0.08);
    this.set(this.ball.v, 0.5 * velocity.x + this.between(-1.5, 1.5), 0, 0.5 * velocity.z + this.between(-1.5, 1.5));
  }

  protected shoot(athlete: Athlete, pad: Readonly<SportPad>): void {
    const { p, v } = this.ball;
    const { control, isHuman, power, skill } = athlete;
    const goalX = this.attackX(athlete.team, goal);
    // A person picks a corner by holding across the rink, which aims 0.7 · 0.65 = 0.455 from the
    // middle. Otherwise the shot leans slightly to the side on which he stands.
    const human = Math.abs(pad.z) > 0.25 ? Math.sign(pad.z) * 0.7 * mouth : 0.15 * athlete.z;
    let z = isHuman ? human : this.freeCorner(athlete, goalX, 0.2) * mouth * this.between(0.35, 0.75);
    const far = athlete.distanceTo({ x: goalX, z: 0 });
    // The spread grows with the distance and shrinks with control. A person with control 4 has
    // 0.26 + 0.08 + 0.35 = 0.69 from 5 away; the computer adds up to 0.4 for lacking skill.
    const error = 0.26 + 0.08 * (5 - control) + (isHuman ? 0 : 0.4 * (1 - skill)) + 0.07 * far;
    z += this.bellNoise() * error;
    const distance = Math.hypot(goalX - p.x, z - p.z) || 1;
    // A factor for the way to the target, not a speed: divided by the distance, it makes a shot
    // equally fast from anywhere. Power 3 gives 16.2 at the usual ball speed.
    const speed = ((12 + 1.4 * power) * this.s) / distance;
    const up = Math.max(0, 2 * this.bellNoise() * error + (far > 5 ? 1.2 : 0.4));
    this.set(v, (goalX - p.x) * speed, up, (z - p.z) * speed);
    this.release(athlete, 0.35);
    this.host.count('shot', athlete.team);
    athlete.swing = 0.3;
    athlete.play('fight');
    this.sound('sp_slap', 'dash');
    this.host.shake(0.05);
  }

  /** To where the mate will be. */
  protected passTo(athlete: Athlete, mate: Athlete): void {
    const { p, v } = this.ball;
    const velocity = this.velocityOf(mate);
    const far = mate.distanceTo(p);
    const speed = clampTo(2 * far, 6, 12) * this.s;
    // The distance over the speed is the time the puck needs, and the mate's velocity times that
    // is how far ahead to aim. For a mate 4 away the pass goes at 8 and takes 0.5 s, so one
    // gliding at 3 is led by 1.5.
    const [dx, dz] = [mate.x + (velocity.x * far) / speed - p.x, mate.z + (velocity.z * far) / speed - p.z];
    const part = speed / (Math.hypot(dx, dz) || 1);
    const error = (0.035 * (5 - athlete.control) + (athlete.isHuman ? 0 : 0.12 * (1 - athlete.skill))) * speed;
    this.set(v, dx * part + this.bellNoise() * error, 0, dz * part + this.bellNoise() * error);
    this.release(athlete, 0.3);
    this.host.count('pass', athlete.team);
    athlete.swing = 0.2;
    this.sound('sp_puck', 'land', 0.7);
  }

  // The puck.

  protected stepBall(dt: number): void {
    const { carrier } = this;
    this.tickKick(dt);
    if (carrier && this.state === 'rally') {
      this.carryBall(carrier, dt, spot => {
        spot.x = clampTo(spot.x, -7.9, 7.9);
        spot.z = clampTo(spot.z, -4.2, 4.2);
        // From behind or from the side one can't hide it in the goal.
        const end = Math.sign(carrier.x);
        const behind = spot.x * end - goal;
        if (behind <= 0 || behind >= depth + this.R || Math.abs(spot.z) >= mouth + this.R) return;
        // From behind, the puck is held at 7.58, just past the frame; from elsewhere it is held
        // beside the goal, at z = ±0.73. A carrier therefore has to shoot to score.
        if (carrier.x * end > goal + depth) spot.x = end * (goal + depth + this.R);
        else spot.z = Math.sign(carrier.z) * (mouth + this.R);
      });
      return;
    }
    const { p, v } = this.ball;
    // meetGoal needs the place before the move to tell by which way the puck came into a goal.
    const before = this.moveBall(dt);
    if (p.y <= this.R) {
      p.y = this.R;
      // A fall of 3 bounces back at 0.6, and one of 2 or less stays down, so the hops come to an
      // end.
      v.y = Math.abs(v.y) > 2 ? Math.abs(v.y) * 0.2 : 0;
    }
    v.x *= 1 - 0.45 * dt;
    v.z *= 1 - 0.45 * dt;
    const rebound = this.meetWalls(length, width, 0.7);
    if (rebound > 0) this.sound('sp_board', 'land', clampTo(rebound / 10, 0.15, 0.6), 1.2);
    for (const end of [-1, 1]) this.meetGoal(end, before);
    this.pickUp();
    this.freeStuckBall(dt);
  }

  private meetGoal(end: number, before: Readonly<Point>): void {
    const { p, v } = this.ball;
    const behind = p.x * end - goal;
    if (behind < 0 || behind > depth || Math.abs(p.z) > mouth) return;
    const cameAcross = Math.abs(before.z) > mouth;
    // A goal must come through the front: from before the line, already between the posts, and
    // under the bar. From x = 6.9 to 7.1 at z = 0.3 it scores; from behind or from the side it
    // falls through to the rebound below.
    if (before.x * end < goal && !cameAcross && p.y < bar) {
      if (this.state === 'rally') this.score(end, 0.4, ice);
      this.set(v, v.x * 0.15, v.y * 0.15, 0);
      return;
    }
    if (p.y >= bar) return;
    if (this.state === 'dead') {
      // The net holds it.
      if (behind > depth - this.R) this.set(v, 0, v.y, 0);
      return;
    }
    // Back to where it was outside the frame, or the next step would find it inside again.
    this.set(p, before.x, before.y, before.z);
    // On the roof it hops on: it would else hang there, and fall ever faster.
    if (before.y >= bar) {
      // Read before the speed is turned upwards, so that small hops on the roof make no sound.
      const isSoft = v.y > -1;
      v.y = 0.2 * Math.abs(v.y);
      if (isSoft) return;
    } else if (cameAcross) v.z *= -0.5;
    else v.x *= -0.5;
    this.sound('sp_rim', 'hurt', 0.4, 1.3);
  }

  /** Before a goal, where nobody may stand. */
  protected override isOutOfReach(): boolean {
    const { x, z } = this.ball.p;
    // The crease keeps athletes 1 away in front and their reach is 0.6, so a puck less than 0.4
    // from the middle can't be got from there; 0.45 leaves a little to spare.
    return Math.hypot(Math.abs(x) - goal, z) < unreached;
  }

  protected canPick(): boolean {
    return this.ball.p.y < 0.6;
  }

  protected bouncesOff(athlete: Athlete): boolean {
    const { v } = this.ball;
    // Divided by the match's ball speed, so that faster balls don't bounce off more often. With
    // control 4 he holds a hard one in 0.7 of the cases.
    const isHard = this.ballSpeed / this.s > 12 && athlete.team !== this.lastTeam;
    if (!isHard || this.chance() <= 0.3 + 0.1 * athlete.control) return false;
    this.set(v, v.x * -0.3, v.y * -0.3, v.z * -0.3 + this.between(-2, 2));
    athlete.cd = 0.3;
    this.sound('sp_puck', 'land', 0.6);
    return true;
  }

  // The computer.

  protected think(athlete: Athlete, dt: number): SportPad {
    // A copy, since goTo and thinkCarrier write into it and idlePad is shared.
    const pad = { ...idlePad };
    if (this.state !== 'rally') return pad;
    const replans = this.replans(athlete, dt, thinkTime(athlete));
    if (athlete === this.carrier) {
      const side = this.side(athlete.team);
      const goalX = this.attackX(athlete.team, goal);
      const isInFront = (goalX - athlete.x) * -side > 0.6;
      // The place he heads for lies 2.2 before the goal he attacks: for side 1 that is −7 + 2.2 =
      // −4.8. One who is behind the goal has to come round first, and then that way replaces what
      // thinkCarrier wished.
      const toX = goalX + 2.2 * side;
      this.thinkCarrier(athlete, pad, replans, toX, isInFront);
      const round = this.roundGoal(athlete, { x: toX, z: 0 });
      if (round) this.goTo(athlete, pad, round.x, round.z);
      return pad;
    }
    const attack = replans ? this.plan(athlete) : undefined;
    if (attack) return attack;
    // He brakes in time.
    const velocity = this.velocityOf(athlete);
    // Aims short by what he would glide in 0.35 s: on the way to x = 3 at a speed of 2, he steers
    // for 2.3.
    const to = { x: athlete.ai.tx - 0.35 * velocity.x, z: athlete.ai.tz - 0.35 * velocity.z };
    const { x, z } = this.roundGoal(athlete, to) ?? to;
    this.goTo(athlete, pad, x, z);
    return pad;
  }

  /** The corner by which he has to go if a goal stands between him and a place. */
  private roundGoal(athlete: Athlete, { x, z }: Spot): Spot | undefined {
    const end = Math.sign(athlete.x);
    const line = goal + depth / 2;
    const [behind, toBehind] = [athlete.x * end - line, x * end - line];
    // Both are measured from the middle of the frame's depth, at 7.25. With the same sign the way
    // doesn't cross it; with different signs the division below can't be by zero.
    if (behind > 0 === toBehind > 0) return undefined;
    // Where the straight way crosses that line. From (7.65, 0.2) to (4.8, 0) it does so at z =
    // 0.17, inside the corner, so he is sent to (7.45, 1.1) first.
    const crossing = athlete.z + (z - athlete.z) * (behind / (behind - toBehind));
    if (Math.abs(crossing) >= corner) return undefined;
    return { x: end * (line + 0.2), z: (athlete.z || crossing) < 0 ? -corner - 0.1 : corner + 0.1 };
  }

  protected spotFor(athlete: Athlete): Spot {
    const { carrier } = this;
    const { p, v } = this.ball;
    const side = this.side(athlete.team);
    const own = side * goal;
    const role = this.roleOf(athlete);
    const isNearest = this.isNearestBot(athlete);
    if (carrier && carrier.team !== athlete.team) {
      // All stand, but for the last one: he closes the straight way to the goal, so that nobody scores from the middle.
      if (this.kickoffT > 0) return { x: athlete.x, z: role === 'def' ? 0 : athlete.z };
      // A point behind the own goal, at 8.2 for side 1, so that a line from the puck to it runs
      // through the mouth.
      const behind = own + 1.2 * side;
      // Beside and behind a goal its frame would be in the way.
      if (isNearest && Math.abs(carrier.x) > goal - 0.2) return { x: carrier.x, z: carrier.z };
      // The nearest one stands 0.7 from the carrier on that line. The others stay further back on
      // it: with the puck at (0, 2), the last one takes (6.15, 0.5).
      if (isNearest) return towards(carrier, { x: behind, z: 0 }, 0.7);
      const part = role === 'def' ? 0.75 : 0.45;
      return { x: p.x + (behind - p.x) * part, z: p.z * (1 - part) };
    }
    if (carrier) {
      if (role === 'def') return { x: 0.5 * own + 0.2 * p.x, z: 0.3 * p.z };
      const ahead = carrier.x - side * (role === 'att' ? 3 : 1.4);
      const lane = 2 - 0.3 * athlete.slot;
      // The free mate takes the other half from the carrier, and stops at 5.8, just short of the
      // crease.
      return { x: clampTo(ahead, -5.8, 5.8), z: carrier.z > 0 ? -lane : lane };
    }
    // The chance is drawn only for one who neither chases nor defends, so now and then a second
    // one goes for the loose puck.
    if (this.chases(athlete) || (role !== 'def' && this.chance() < 0.2))
      return { x: p.x + 0.3 * v.x, z: p.z + 0.3 * v.z };
    if (role === 'def') return { x: 0.6 * own + 0.3 * p.x, z: 0.4 * p.z };
    return { x: p.x - 2 * side, z: p.z > 0 ? -1.8 : 1.8 };
  }
}
