// Shows the way to the next step of the story, while that is out of sight: around hedges, not through them.
import type { Quest } from '../../data/design';
import { ground } from '../../play/effects';
import type { RpgGame } from '../../play/game';
import { goalPlace } from '../../play/quests/goalPlace';
import { stateOf } from '../../play/quests/quests';
import type { RpgUnit, Spot } from '../../play/unit';
import { type Mark, markColors, markOf, nextTalk, storyOf } from '../questPeople';
import type { Ink } from './ink';
import { drawMark } from './unitLabels';

/** What covers the picture, in pixels of the page. */
export type Boxes = readonly Readonly<Pick<DOMRect, 'left' | 'top' | 'right' | 'bottom'>>[];

/** In a phone's pixels: how far the sign keeps from all that covers it, and from the hero. */
const room = 34;
const start = 70;
/** From its middle to that of its tip. */
const tip = 22;
/** Steps in which a place is looked for. */
const step = 8;
/** How far a mark is over a head, and how much of it has to show. */
const above = 16;
const shown = 8;

/** Seconds of play until the way is looked for again, and how far ahead of the hero it is shown. */
const lookTime = 1.5;
const lead = 7;
const mostSteps = 6000;

/** What isn't a person has no mark. */
const goalColor = markColors['!'];

interface Goal {
  readonly x: number;
  readonly z: number;
  /** Above the ground. */
  readonly height: number;
  readonly mark: Mark;
}

export class Guide {
  private readonly story: readonly Quest[];
  private goal: Goal | undefined;
  /** Where the way leads first. */
  private ahead: Readonly<Spot> | undefined;
  private lookedAt = Number.NEGATIVE_INFINITY;

  constructor(private readonly game: RpgGame) {
    this.story = storyOf(game.design);
  }

  draw(ink: Ink, hero: RpgUnit, boxes: Boxes): void {
    const { time } = this.game;
    if (time < this.lookedAt || time > this.lookedAt + lookTime) this.look(hero);
    const { ahead, goal } = this;
    if (!goal || !ahead) return;
    ink.goTo(hero.x, ground + hero.actor.h / 2, hero.z);
    const from = { x: ink.place.x, y: ink.place.y };
    ink.goTo(goal.x, ground + goal.height, goal.z);
    const { place, stretch } = ink;
    if (isFree(ink, boxes, place.x, place.y - above * stretch, shown)) return;
    ink.goTo(ahead.x, ground + goal.height, ahead.z);
    const [x, y] = [place.x, place.y];
    const far = Math.hypot(x - from.x, y - from.y) || 1;
    const most = Math.max(far, ink.width, ink.height);
    const [right, down] = [(x - from.x) / far, (y - from.y) / far];
    const around = room * stretch;
    let at = start * stretch;
    while (at < most && isFree(ink, boxes, from.x + right * (at + step), from.y + down * (at + step), around))
      at += step;
    const { mark } = goal;
    const [left, top] = [from.x + right * at, from.y + down * at];
    const color = mark ? markColors[mark] : goalColor;
    ink.point(left + right * tip * stretch, top + down * tip * stretch, Math.atan2(down, right), color);
    if (mark) drawMark(ink, mark, left, top);
  }

  private look({ x, z }: RpgUnit): void {
    const { game } = this;
    this.lookedAt = game.time;
    this.goal = this.findGoal();
    const { goal } = this;
    const way = goal && game.grid.path(x, z, goal.x, goal.z, mostSteps);
    this.ahead = way?.find(spot => Math.hypot(spot.x - x, spot.z - z) > lead) ?? goal;
  }

  private findGoal(): Goal | undefined {
    const { game, story } = this;
    const id = nextTalk(game, story);
    const npc = game.npcs.find(one => one.npc === id && !one.actor.isHidden);
    if (npc) return { x: npc.x, z: npc.z, height: npc.actor.h, mark: markOf(game, npc.npc) };
    const quest = story.find(one => stateOf(game, one) === 'active');
    const place = quest && goalPlace(game, quest);
    return place && { x: place.x, z: place.z, height: 1, mark: '' };
  }
}

/** Whether a place, with so much round it, is in the picture and under nothing. */
function isFree({ height, width }: Ink, boxes: Boxes, x: number, y: number, around: number): boolean {
  if (x < around || y < around || x > width - around || y > height - around) return false;
  return !boxes.some(
    ({ bottom, left, right, top }) =>
      x > left - around && x < right + around && y > top - around && y < bottom + around,
  );
}
