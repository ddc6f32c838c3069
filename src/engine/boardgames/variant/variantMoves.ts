// How each kind of move of the chess adventure looks: walks and leaps, strikes, arrows, changed places, explosions, traps
// and promotions.
import { Vector3 } from 'three';
import { releaseTree } from '../../base/shared';
import type { BoardSprite } from '../../boardkit/boardSprite';
import { faceFoe, figureOn } from '../squareFigures';
import { kinds } from './pieces';
import type { VariantMove } from './variantBoard';
import type { JourneyBoardMatch } from './variantMatch';
import { arrowFigure } from './variantScenery';

/** How far from its victim a piece stands to strike. */
const reach = 0.62;

/** Seconds for which the players look at an explosion or a trap. */
const aftermath = 0.8;

/** Seconds. */
const arrowTime = 0.25;
const arrowRise = 0.4;

type Match = JourneyBoardMatch;

/** Makes the move and shows it. Once `isWanted` says no, nothing more happens. */
export function showMove(
  match: Match,
  move: VariantMove,
  isWanted: () => boolean,
  done: (move: VariantMove) => void,
): void {
  const { captured, from, shoot, swap, to } = move;
  const mover = figureOn(match, from);
  const other = captured || swap ? figureOn(match, to) : undefined;
  // Who comes out of the fog is seen on his way.
  if (mover && match.sees(to)) mover.root.visible = true;
  match.board.make(move);
  match.lastMove = move;
  match.selected = -1;
  match.busy = true;
  match.clearMarks();

  const finish = (): void => {
    if (isWanted()) finishMove(match, move, mover, isWanted, done);
  };
  if (!mover) finish();
  else if (shoot && other) {
    // The player may have carried him to his victim.
    mover.root.position.copy(match.pos(from));
    shootAt(match, mover, other, isWanted, finish);
  } else if (swap && other) changePlaces(match, mover, other, move, finish);
  else travel(match, mover, other, move, isWanted, finish);
}

function travel(
  match: Match,
  mover: BoardSprite,
  victim: BoardSprite | undefined,
  move: VariantMove,
  isWanted: () => boolean,
  finish: () => void,
): void {
  const leaps = isLeap(move);
  const [from, to] = [match.pos(move.from), match.pos(move.to)];
  mover.data.square = move.to;
  match.snd(leaps ? 'chess_jump' : 'chess_go', 'dash', { vol: 0.7 });
  const rise = burrow(match, mover, move);
  if (!victim) {
    match.tween(mover, mover.root.position, to, leaps, () => {
      rise();
      finish();
    });
    return;
  }
  const before = to.clone().lerp(from, reach / to.distanceTo(from));
  match.tween(mover, mover.root.position, before, leaps, () => {
    rise();
    match.strike(mover, victim, () => {
      if (isWanted()) match.tween(mover, before, to, false, finish);
    });
  });
}

/** A mole goes below whatever stands in its way; only the ring shows where it is. What this gives back brings it up. */
function burrow(match: Match, mover: BoardSprite, { from, piece, to }: VariantMove): () => void {
  const digs = Math.abs(piece) === kinds.mole && match.pos(from).distanceTo(match.pos(to)) > 1.5;
  if (!digs) return () => {};
  const dust = (): void => sparkle(match, mover, mover.root.position, '#8a5a2b', 14);
  mover.mesh.visible = false;
  dust();
  return () => {
    mover.mesh.visible = true;
    dust();
  };
}

function isLeap({ from, piece, to }: VariantMove): boolean {
  const kind = Math.abs(piece);
  return kind === kinds.knight || kind === kinds.ninja || (kind === kinds.king && Math.abs(to - from) > 9);
}

function changePlaces(
  match: Match,
  mover: BoardSprite,
  partner: BoardSprite,
  { from, to }: VariantMove,
  finish: () => void,
): void {
  const [here, there] = [match.pos(from), match.pos(to)];
  mover.data.square = to;
  partner.data.square = from;
  match.snd('jr_swap', 'crystal');
  sparkle(match, mover, here, '#9b7bff', 16);
  match.tween(partner, there, here, true, () => faceFoe(match, partner, match.board.b[from] ?? 0));
  match.tween(mover, here, there, true, finish);
}

function shootAt(
  match: Match,
  archer: BoardSprite,
  victim: BoardSprite,
  isWanted: () => boolean,
  finish: () => void,
): void {
  const start = archer.root.position.clone();
  const end = victim.root.position.clone();
  archer.facing.set(end.x - start.x, end.z - start.z).normalize();
  archer.play('fight');
  match.snd('jr_arrow', 'dash');
  start.y += 0.8;
  end.y += 0.7;
  const arrow = arrowFigure();
  match.root.add(arrow);
  const placeAt = (way: number, place: Vector3): Vector3 => {
    place.lerpVectors(start, end, way);
    place.y += arrowRise * Math.sin(Math.PI * way);
    return place;
  };
  const ahead = new Vector3();
  let flown = 0;
  const fly = (dt: number): void => {
    flown += dt;
    const way = Math.min(1, flown / arrowTime);
    placeAt(way, arrow.position);
    arrow.lookAt(placeAt(way + 0.01, ahead));
    if (isWanted() && way < 1) return;
    match.flying.delete(fly);
    releaseTree(arrow);
    arrow.removeFromParent();
    if (isWanted()) match.strike(undefined, victim, finish);
  };
  fly(0);
  match.flying.add(fly);
}

function finishMove(
  match: Match,
  move: VariantMove,
  mover: BoardSprite | undefined,
  isWanted: () => boolean,
  done: (move: VariantMove) => void,
): void {
  const { boom = [], piece, promo, to, trapped } = move;
  const place = match.pos(to);
  if (boom.length > 0) {
    match.burstAt(place, 0.5, '#ff8a2a', 60);
    match.snd('jr_boom', 'explode');
    for (const square of boom) {
      const struck = figureOn(match, square);
      if (struck) match.fell(struck);
    }
  }
  if (trapped && mover) {
    match.fell(mover);
    match.burstAt(place, 0.4, '#c8a060', 24);
    match.snd('chess_hit', 'hurt');
    match.banner(`🪤 ${match.trapText()}`);
  }
  if (mover && !mover.dying) {
    if (promo) {
      mover.setSheet(match.sheetOf(kinds.queen * Math.sign(piece)));
      sparkle(match, mover, place, '#ffe27a', 30);
      match.snd('chess_promote', 'crystal');
    }
    faceFoe(match, mover, piece);
    match.snd('chess_place', 'land', { pitch: 0.9 + 0.2 * Math.random() });
  }
  const end = (): void => {
    if (!isWanted()) return;
    match.busy = false;
    match.applyFog();
    done(move);
  };
  // The board stays closed until the game has heard of the move: its list of legal moves is the old one.
  if (boom.length > 0 || trapped) match.after(aftermath, end);
  else end();
}

/** Nothing tells of a figure in the fog. */
function sparkle(match: Match, { root }: BoardSprite, place: Vector3, color: string, n: number): void {
  if (root.visible) match.burstAt(place, 0.6, color, n);
}
