// Shows the way to whoever has the next step of the story, while he is out of sight.
import type { Quest } from '../../data/design';
import { ground } from '../../play/effects';
import type { RpgGame } from '../../play/game';
import type { RpgUnit } from '../../play/unit';
import { markColors, markOf, nextTalk, storyOf } from '../questPeople';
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

export class Guide {
  private readonly story: readonly Quest[];

  constructor(private readonly game: RpgGame) {
    this.story = storyOf(game.design);
  }

  draw(ink: Ink, hero: RpgUnit, boxes: Boxes): void {
    const { game, story } = this;
    const id = nextTalk(game, story);
    const npc = id && game.npcs.find(one => one.npc === id && !one.actor.isHidden);
    if (!npc) return;
    ink.goTo(hero.x, ground + hero.actor.h / 2, hero.z);
    const from = { x: ink.place.x, y: ink.place.y };
    ink.goTo(npc.x, ground + npc.actor.h, npc.z);
    const { place, stretch } = ink;
    const [x, y] = [place.x, place.y - above * stretch];
    if (isFree(ink, boxes, x, y, shown)) return;
    const far = Math.hypot(x - from.x, y - from.y) || 1;
    const [right, down] = [(x - from.x) / far, (y - from.y) / far];
    const around = room * stretch;
    let at = start * stretch;
    while (at < far && isFree(ink, boxes, from.x + right * (at + step), from.y + down * (at + step), around))
      at += step;
    const mark = markOf(game, npc.npc);
    const [left, top] = [from.x + right * at, from.y + down * at];
    ink.point(left + right * tip * stretch, top + down * tip * stretch, Math.atan2(down, right), markColors[mark]);
    drawMark(ink, mark, left, top);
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
