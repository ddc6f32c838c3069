// Which court belongs to which sport.
import type { Camera } from 'three';
import type { SportId } from '../../data/sportsTable';
import type { Athlete } from '../../play/athlete';
import { BadmintonMatch } from '../../play/badmintonMatch';
import { BowlingMatch } from '../../play/bowlingMatch';
import { DodgeballMatch } from '../../play/dodgeballMatch';
import type { SportMatch } from '../../play/sportMatch';
import type { Seen } from '../closeLook';
import type { CourtStage } from '../courtStage';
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
  update?(dt: number, yaw: number, camera: Camera): void;
  /** Moves the camera, which shows the whole court otherwise. */
  lead?(dt: number, seen: Seen): void;
  /** The colour that lies over an athlete. */
  tintOf?(athlete: Athlete): string;
}

const plainCourts: Readonly<Partial<Record<SportId, (stage: CourtStage, match: SportMatch) => CourtLooks>>> = {
  volley: buildVolley,
  soccer: buildSoccer,
  basket: buildBasket,
  tennis: buildTennis,
  pingpong: buildPingPong,
  hockey: buildHockey,
};

export function openCourt(sport: SportId, match: SportMatch, stage: CourtStage): CourtLooks {
  if (match instanceof BadmintonMatch) return buildBadminton(stage, match);
  if (match instanceof BowlingMatch) return buildBowling(stage, match);
  if (match instanceof DodgeballMatch) return buildDodgeball(stage, match);
  return plainCourts[sport]?.(stage, match) ?? {};
}
