// What athletes hold: a racket or a paddle beside the hand, which swings with each hit.
import type { Sprite } from 'three';
import type { Athlete } from '../play/athlete';
import type { SportMatch } from '../play/sportMatch';
import type { CourtStage } from './courtStage';

/** Blocks and radians; each thing is at rest and, by the second number, at the height of its swing. */
export interface Grip {
  /** Seconds of a swing. */
  readonly time: number;
  readonly ahead: readonly [rest: number, swung: number];
  /** As a share of the athlete's height. */
  readonly height: number;
  readonly lift: readonly [rest: number, swung: number];
  readonly aside: readonly [rest: number, swung: number];
  readonly turn: readonly [rest: number, swung: number];
}

export class HeldThings {
  private readonly things: readonly { readonly athlete: Athlete; readonly sprite: Sprite }[];

  constructor(
    private readonly stage: CourtStage,
    private readonly match: SportMatch,
    private readonly grip: Grip,
    [width, height]: readonly [width: number, height: number],
    keys: readonly [string, string],
  ) {
    this.things = match.athletes.map(athlete => {
      const sprite = stage.billboard(keys[athlete.team === 0 ? 0 : 1], width, height);
      return { athlete, sprite };
    });
  }

  /** `raised` lifts the server's. */
  update(yaw: number, raised = 0): void {
    const { ahead, aside, height, lift, time, turn } = this.grip;
    const { match } = this;
    for (const { athlete, sprite } of this.things) {
      const swung = athlete.swing > 0 ? Math.sin((1 - athlete.swing / time) * Math.PI) : 0;
      const at = ([rest, more]: readonly [number, number]): number => rest + more * swung;
      const away = -match.side(athlete.team) * at(ahead);
      const right = at(aside);
      const up = match.state === 'serve' && athlete === match.server ? raised : 0;
      sprite.position.set(
        athlete.x + away + Math.cos(yaw) * right,
        height * this.stage.athleteH + athlete.y + at(lift) + up,
        athlete.z - Math.sin(yaw) * right,
      );
      sprite.material.rotation = at(turn);
    }
  }
}
