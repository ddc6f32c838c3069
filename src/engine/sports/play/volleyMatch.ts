// Beach volleyball, with the computer's players. They see the ball a little late, and go where it will be.
import { type Athlete, bodyGravity } from './athlete';
import { clampTo, floorDistance, type Spot } from './numbers';
import { idlePad, type SportPad } from './pads';
import { reach, spikeHeight, VolleyRules, volleyCourt } from './volleyRules';

const { netTop } = volleyCourt;

/** Places on the rivals' half: how far behind the net, and how far across. */
const spikeDepths = [2.5, 3.8, 5.2] as const;
/**
 * Softer balls may also drop short. Even the deepest place is 0.6 inside the end line.
 */
const hitDepths = [1.8, 3.2, 4.6, 5.4] as const;
const acrossSpots = [-2.4, -1.2, 0, 1.2, 2.4] as const;

/**
 * Gives each computer's athlete a pad like a person's, so both go through the same rules. plan
 * chooses now and then where to stand and who chases the ball; think turns that into steps, and
 * thinkBall adds jumps and dives to the same pad.
 */
export class VolleyMatch extends VolleyRules {
  protected think(athlete: Athlete, dt: number): Readonly<SportPad> {
    const { ai } = athlete;
    ai.think -= dt;
    if (ai.think <= 0) {
      // From 0.05 seconds between plans at skill 1 to 0.25 at skill 0.
      ai.think = 0.05 + (1 - athlete.skill) * 0.2;
      this.plan(athlete);
    }
    if (athlete === this.server && this.state === 'serve') return this.thinkServe(athlete);
    // The rally number changes with each touch, so a new number means that the ball has taken a
    // new way.
    if (this.rally !== ai.seen) {
      ai.seen = this.rally;
      const isRivals = this.state === 'rally' && this.lastTeam !== athlete.team;
      // Only a rival's touch surprises: the wait is 0.1 seconds at skill 1 and 0.4 at skill 0. A
      // mate's touch is followed at once.
      ai.wait = isRivals ? 0.1 + (1 - athlete.skill) * 0.3 : 0;
    }
    ai.wait -= dt;
    if (ai.wait > 0) return idlePad;
    const pad = this.walkToTarget(athlete, 0.08, 3, 0.72);
    if (this.state === 'rally' && !athlete.airborne && athlete.dive === 0) this.thinkBall(athlete, pad);
    return pad;
  }

  private thinkServe(athlete: Athlete): SportPad {
    // A copy, because idlePad is shared and a press written into it would reach others.
    const pad = { ...idlePad };
    const { ai, skill, slot, x } = athlete;
    const wait = 1.1 + (1 - skill) * 0.6;
    // Asked anew in each step of the wait, so it must not use chance. At x 6.8 the floor is 47:
    // slot 0 leaves a remainder of 2 and jumps, slot 1 makes 48, leaves 0 and stays on the ground.
    const jumps = skill > 0.55 && (slot + this.rally + Math.floor(7 * x)) % 3 !== 0;
    if (jumps && this.serveT > wait - 0.05 && !athlete.airborne && athlete.vy === 0 && ai.jumpAt < 0) {
      pad.jump = true;
      ai.jumpAt = 1;
    }
    // A jumper strikes once he rises slower than 1, which is close to the top of his jump.
    if (this.serveT > wait && (!jumps || (athlete.airborne && athlete.vy < 1))) {
      pad.hit = true;
      ai.jumpAt = -1;
    }
    pad.z = clampTo((ai.tz - athlete.z) * 2, -1, 1);
    return pad;
  }

  /** Jumps and dives. */
  private thinkBall(athlete: Athlete, pad: SportPad): void {
    const { ai, skill } = athlete;
    const { p, v } = this.ball;
    const side = this.side(athlete.team);
    // The 0.3 past the net lets a ball right above it count for both sides.
    const ours = p.x * side > -0.3 || v.x * side > 0;
    const jumpSpeed = this.jumpSpeed(athlete);
    if (ours && ai.chase && this.mayAttack(athlete)) {
      // Where the ball will be when a jump begun now is at its top. Attacking pays only if it is
      // then above spike height and still under the arms.
      const top = this.future(jumpSpeed / bodyGravity);
      const height = jumpSpeed ** 2 / (2 * bodyGravity);
      const isHigh = top.y > spikeHeight && top.y < height + reach;
      const isNear = top.x * side > 0 && Math.abs(top.x) < 3.4 && athlete.distanceTo(top) < 0.8;
      if (isHigh && isNear && ai.jumpAt !== this.rally) {
        // Once for each ball: who can little mostly plays it softly.
        ai.jumpAt = this.rally;
        // The square keeps weaker players on the ground: 0.9 at skill 1, but 0.225 at skill 0.5.
        pad.jump = this.chance() < 0.9 * skill ** 2;
      }
    }
    if (!ours && Math.abs(athlete.x) < 1.3 && p.y > netTop) {
      const attacker = this.team(1 - athlete.team).find(
        one => one.airborne && one.vy > 0 && Math.abs(one.x) < 2.6 && Math.abs(one.z - athlete.z) < 1.2,
      );
      // Drawn in each step in which a rival rises nearby, so the chance over his whole jump is
      // higher than this number.
      if (attacker && this.chance() < 0.08 + 0.3 * skill) pad.jump = true;
    }
    if (ours && ai.chase && skill > 0.3 && ai.dive !== this.rally) this.thinkDive(athlete, pad);
  }

  private mayAttack(athlete: Athlete): boolean {
    const touches = this.lastTeam === athlete.team ? this.touches : 0;
    // The third touch has to go over, and who plays alone has nobody to pass to.
    if (touches >= 2 || !this.mateOf(athlete)) return true;
    // Also drawn once a step, so a strong player surprises with the second touch now and then.
    return touches === 1 && athlete.skill > 0.8 && this.chance() < 0.02;
  }

  private thinkDive(athlete: Athlete, pad: SportPad): void {
    const landing = this.predict(this.R);
    if (!landing || landing.x * this.side(athlete.team) <= 0) return;
    const distance = athlete.distanceTo(landing);
    const { t } = landing;
    // Dives only for what walking can't reach in time. At 2.2 away and a speed of 4 he would need
    // 0.55 seconds, so a ball that lands in 0.45 is worth it.
    if (distance <= 1.1 || distance >= 3.2 || t >= distance / athlete.speed || t <= 0.12) return;
    // Noted before chance is asked, so that a refusal holds until the next touch.
    athlete.ai.dive = this.rally;
    if (this.chance() >= 0.2 + 0.5 * athlete.skill) return;
    pad.dive = true;
    pad.x = (landing.x - athlete.x) / distance;
    pad.z = (landing.z - athlete.z) / distance;
  }

  /** Chooses where the athlete wants to stand. */
  private plan(athlete: Athlete): void {
    const { ai } = athlete;
    const { p, v } = this.ball;
    const side = this.side(athlete.team);
    ai.chase = false;
    if (this.state === 'serve' && athlete === this.server) {
      ai.tx = athlete.x;
      // A tz of 0 counts as not chosen: the server then stays where he stands.
      if (ai.tz === 0) ai.tz = athlete.z;
      return;
    }
    ai.tx = this.homeX(athlete);
    ai.tz = this.homeZ(athlete);
    if (this.state !== 'rally') return;
    if (p.x * side > 0 || v.x * side > 0) this.planOwnBall(athlete);
    else if (this.wantsBlock(athlete)) {
      ai.tx = side * 0.6;
      ai.tz = clampTo(p.z, -2.6, 2.6);
    }
  }

  private planOwnBall(athlete: Athlete): void {
    const { ai, skill, team } = athlete;
    const side = this.side(team);
    const touched = this.lastTeam === team;
    const meeting = this.predict(1.25);
    // Decided once for each touch and kept for the whole side; asking chance at each plan would
    // make the players waver.
    if (this.judged !== this.rally) {
      this.judged = this.rally;
      const landing = this.predict(this.R);
      // The limits lie 0.23 beyond those of the rules, so a close ball is still played. A ball
      // that the own side has touched is never let go, as out would lose the point.
      const goesOut =
        landing && landing.x * side > 0 && (Math.abs(landing.x) > 6.35 || Math.abs(landing.z) > 3.35) && !touched;
      this.letGo = goesOut === true && this.chance() < 0.25 + 0.7 * skill;
    }
    if (!meeting || meeting.x * side <= 0.1 || this.letGo) return;
    if (athlete === this.chaser(team, this.landing() ?? meeting)) {
      const blur = (1 - skill) * 0.45;
      ai.chase = true;
      // Stands a little behind the meeting point, so the ball comes down before him. The blur
      // shrinks to nothing at skill 1.
      ai.tx = meeting.x + side * 0.25 + blur * this.bellNoise();
      ai.tz = meeting.z + blur * this.bellNoise();
    } else if (touched) {
      // The next touch is his.
      ai.tx = side * 1.7;
      ai.tz = clampTo(athlete.z, -2.4, 2.4);
    }
  }

  /** Whose ball it is: the one's nearest to the mark, but for who has touched it last. */
  private chaser(team: number, mark: Readonly<Spot>): Athlete | undefined {
    // After a block the same athlete may play on; otherwise the ball falls to his mate, or to
    // nobody if he is alone.
    const barred = this.lastTeam === team && this.lastKind !== 'block' ? this.last : undefined;
    let chaser: Athlete | undefined;
    for (const one of this.team(team)) {
      if (one !== barred && one.dive === 0 && (!chaser || one.distanceTo(mark) < chaser.distanceTo(mark))) chaser = one;
    }
    return chaser;
  }

  override isForPerson(): boolean {
    const mark = this.landing();
    return mark !== undefined && this.chaser(mark.x < 0 ? 0 : 1, mark)?.isHuman === true;
  }

  private wantsBlock(athlete: Athlete): boolean {
    // After two touches the rivals must send the ball over, so going to the net early costs
    // little.
    if (this.touches < 2 || this.lastTeam === athlete.team || athlete.skill <= 0.35) return false;
    const across = (one: Athlete): number => Math.abs(one.z - this.ball.p.z);
    // On equal distance both would go.
    return this.team(athlete.team).every(other => other === athlete || across(other) >= across(athlete));
  }

  /** Away from the others. */
  protected serveAcross(athlete: Athlete): number {
    const rivals = this.team(1 - athlete.team);
    const mean = rivals.reduce((sum, { z }) => sum + z, 0) / Math.max(1, rivals.length);
    // A share of the way across, from 0.4 to 1, which serve turns into a distance. If the rivals
    // stand evenly, chance picks the side.
    const away = mean === 0 ? this.anySide() : -Math.sign(mean);
    return away * this.between(0.4, 1);
  }

  /** Of some places on the rivals' half, the one that they are farthest from. */
  protected openSpot(athlete: Athlete, isSpike: boolean): Spot {
    const side = this.side(athlete.team);
    const rivals = this.team(1 - athlete.team);
    let best = { x: -side * 3.8, z: 0 };
    let most = Number.NEGATIVE_INFINITY;
    for (const depth of isSpike ? spikeDepths : hitDepths) {
      for (const z of acrossSpots) {
        const spot = { x: -side * depth, z };
        const nearest = Math.min(...rivals.map(rival => floorDistance(rival, spot)));
        // Chance blurs the choice by up to 1.4 at skill 0 and 0.4 at skill 1, so even the best
        // isn't quite predictable.
        const worth = nearest + this.chance() * (1.4 - athlete.skill);
        if (worth <= most) continue;
        most = worth;
        best = spot;
      }
    }
    return best;
  }
}
