// How a capture looks: the piece strikes, then jumps from landing to landing, and whom it jumps over falls.
import type { Vector3 } from 'three';
import type { BoardSprite } from '../../boardkit/boardSprite';
import type { BoardStage } from '../../boardkit/boardStage';

/**
 * Holds one more point than victims: points k and k + 1 are the ends of jump k, and victim k falls
 * at its landing. An undefined victim makes a jump without a fall.
 */
export interface Capture {
  readonly sprite: BoardSprite;
  /** Where it stands, and each landing. */
  readonly points: readonly Vector3[];
  /** One for each jump. */
  readonly victims: readonly (BoardSprite | undefined)[];
  readonly squeak: string;
}

export function showCapture(stage: BoardStage, capture: Capture, done: () => void): void {
  const { points, sprite } = capture;
  const [from, to] = points;
  if (from && to) sprite.facing.set(to.x - from.x, to.z - from.z).normalize();
  stage.snd('chess_jump', 'dash', { vol: 0.7 });
  stage.snd('chess_attack', 'dash');
  sprite.play('fight');
  stage.after(0.25, () => jump(stage, capture, 0, done));
}

/**
 * Shows one jump, then calls itself with the next number after the landing, so that jumps never
 * overlap and done comes after the last one.
 */
function jump(stage: BoardStage, capture: Capture, jumps: number, done: () => void): void {
  const { points, sprite, squeak, victims } = capture;
  const [from, to] = points.slice(jumps, jumps + 2);
  // Fewer than two points leave nothing to jump, but done must still be called, or the caller
  // would wait for ever.
  if (!from || !to) {
    done();
    return;
  }
  const land = (): void => {
    const victim = victims[jumps];
    if (victim) {
      stage.fell(victim);
      stage.snd('chess_hit', 'hurt');
      stage.after(0.1, () => stage.snd(squeak, 'death', { vol: 0.7 }));
      stage.burstAt(victim.root.position, 0.5, '#ffffff', 14);
    }
    // With three points, jump 0 gives 2 and goes on; jump 1 gives 3 and ends.
    const isLast = jumps + 2 === points.length;
    if (isLast) done();
    else stage.after(0.18, () => jump(stage, capture, jumps + 1, done));
  };
  stage.tween(sprite, from, to, true, land, 0.42);
}
