// Which court belongs to which sport.
import type { Camera, Sprite } from 'three';
import type { Athlete } from '../../play/athlete';
import { BadmintonMatch } from '../../play/badmintonMatch';
import { BasketMatch } from '../../play/basketMatch';
import { BowlingMatch } from '../../play/bowlingMatch';
import { DodgeballMatch } from '../../play/dodgeballMatch';
import { HockeyMatch } from '../../play/hockeyMatch';
import { PingPongMatch } from '../../play/pingPongMatch';
import { SoccerMatch } from '../../play/soccerMatch';
import type { SportMatch } from '../../play/sportMatch';
import { TennisMatch } from '../../play/tennisMatch';
import { VolleyMatch } from '../../play/volleyMatch';
import type { Seen } from '../closeLook';
import type { CourtStage, Figure } from '../courtStage';
import { buildBadminton } from './badminton';
import { buildBasket } from './basket';
import { buildBowling } from './bowling';
import { buildDodgeball } from './dodgeball';
import { buildHockey } from './hockey';
import { buildPingPong } from './pingPong';
import { buildSoccer } from './soccer';
import { buildTennis } from './tennis';
import { buildVolley } from './volley';

/** What of a court moves. */
export interface CourtLooks {
  /**
   * `dt` is in seconds and `yaw` in radians. Courts that need no changes leave it out, as the
   * beach court does, so a caller has to allow for its absence.
   */
  update?(dt: number, yaw: number, camera: Camera): void;
  /** Moves the camera, which shows the whole court otherwise. */
  lead?(dt: number, seen: Seen): void;
  /** Turns or moves the ball, where it is seen otherwise. */
  adjustBall?(ball: Sprite, camera: Camera): void;
  /** The colour that lies over an athlete. */
  tintOf?(athlete: Athlete): string | undefined;
}

/**
 * Builds the court into `stage` and returns the hooks that keep it up to date. The class of the
 * match decides, and the first test that fits wins: a match class that extended another one listed
 * here would have to be tested before its parent, or it would get the parent's court.
 */
export function openCourt(match: SportMatch, stage: CourtStage, figures: readonly Figure[]): CourtLooks {
  // The racket sports also get `figures`, because what is held has to follow the athletes' sprites
  // and may move them.
  if (match instanceof PingPongMatch) return buildPingPong(stage, match, figures);
  if (match instanceof TennisMatch) return buildTennis(stage, match, figures);
  if (match instanceof BadmintonMatch) return buildBadminton(stage, match, figures);
  if (match instanceof BowlingMatch) return buildBowling(stage, match);
  if (match instanceof DodgeballMatch) return buildDodgeball(stage, match);
  if (match instanceof BasketMatch) return buildBasket(stage, match);
  if (match instanceof HockeyMatch) return buildHockey(stage, match);
  if (match instanceof SoccerMatch) return buildSoccer(stage, match);
  // Takes no match, as nothing on this court depends on the play.
  if (match instanceof VolleyMatch) return buildVolley(stage);
  // An unlisted match gets no court of its own. Since each hook is optional, an empty object is a
  // valid answer.
  return {};
}
