// The Krakelon: carried, dropped, planted, and defused or not.
import type { StrikeAgent, StrikeCommand } from './agent';
import { explode } from './combat';
import { bombColor, endRound, type StrikeMatch, teamOf } from './match';
import { copyPoint, distanceOf } from './space';

/** From how far the bomb is picked up, and defused. */
const [pickReach, defuseReach] = [1.1, 1.6];

const blast = { radius: 9, damage: 400 } as const;

/** What the agent does with it in this step. */
export function useBomb(match: StrikeMatch, agent: StrikeAgent, { use }: StrikeCommand, dt: number): void {
  const { arena, bomb, cfg, fx } = match;
  // Outside the live phase any work under way is thrown away, so a plant or defuse can't be
  // carried over into the next round.
  if (match.phase !== 'live') {
    agent.useT = 0;
    return;
  }
  const isAttacker = agent.side === 'atk';
  if (bomb.state === 'dropped' && isAttacker && distanceOf(bomb.pos, agent.pos) < pickReach) {
    bomb.state = 'carried';
    bomb.carrier = agent;
    agent.hasBomb = true;
    fx.sound('zq_pickup', agent.pos, 0.6, 'crystal');
  }
  const works = use && agent.grounded;
  const site = agent.hasBomb ? arena.siteAt(agent.pos) : undefined;
  if (works && site) {
    // Planting and defusing share `useT`; zero means the work starts in this step, so the sound
    // plays once and not in every step.
    if (agent.useT === 0) fx.sound('zq_plant', agent.pos, 0.7);
    agent.useT += dt;
    if (agent.useT < cfg.plantTime) return;
    agent.useT = 0;
    agent.hasBomb = false;
    // `saved` goes back to 0 because half a defuse belongs to one planted bomb, not to the next.
    Object.assign(bomb, { state: 'planted', carrier: undefined, timer: cfg.bombTime, site, saved: 0 });
    copyPoint(bomb.pos, agent.pos);
    match.planted = true;
    match.beepT = 0;
    fx.message('KRAKELON PLANTADA!', bombColor, 'Site {s}', { s: site.name });
    fx.sound('zq_planted', bomb.pos, 1);
  } else if (works && !isAttacker && canDefuse(match, agent)) {
    if (agent.useT === 0) {
      // The saved work lies on the bomb, so another defender can go on with it. With a
      // `defuseTime` of 10, letting go at 6 saves 5 and the next try starts at 5; letting go at 4
      // saves nothing.
      agent.useT = bomb.saved;
      fx.sound('zq_defuse', agent.pos, 0.7);
    }
    agent.useT += dt;
    if (agent.useT < cfg.defuseTime) return;
    agent.useT = 0;
    bomb.state = 'defused';
    fx.message('KRAKELON DESARMADA!', '#7ad0ff');
    fx.sound('zq_defused', bomb.pos, 1);
    endRound(match, teamOf(match, 'def'), 'Bomba desarmada');
  } else if (agent.useT > 0) {
    // Half of the work stays done.
    if (bomb.state === 'planted' && !isAttacker) bomb.saved = agent.useT >= cfg.defuseTime / 2 ? cfg.defuseTime / 2 : 0;
    agent.useT = 0;
  }
}

export function canDefuse({ bomb }: StrikeMatch, { pos }: StrikeAgent): boolean {
  return bomb.state === 'planted' && distanceOf(bomb.pos, pos) < defuseReach;
}

export function stepBomb(match: StrikeMatch, dt: number): void {
  const { bomb, fx } = match;
  if (bomb.state === 'carried' && bomb.carrier) copyPoint(bomb.pos, bomb.carrier.pos);
  if (bomb.state !== 'planted' || match.phase !== 'live') return;
  bomb.timer -= dt;
  match.beepT -= dt;
  if (match.beepT <= 0) {
    fx.sound('zq_beep', bomb.pos, 0.5);
    // The beeps follow the time left: one second apart at 30 or more, half a second at 15, and no
    // closer than 0.12.
    match.beepT = Math.min(1, Math.max(0.12, bomb.timer / 30));
  }
  if (bomb.timer > 0) return;
  // Leaving 'planted' before the blast keeps the next step from setting it off again.
  bomb.state = 'exploded';
  const { x, y, z } = bomb.pos;
  explode(match, { x, y: y + 0.5, z }, blast.radius, blast.damage, undefined, 'krakelon');
  endRound(match, teamOf(match, 'atk'), 'Krakelon explodiu');
}
