// Signs that would cover each other: the nearer one stays, the other moves aside or up, whichever is less.

export interface SignBox {
  /** Its middle, and its foot; up is more. */
  x: number;
  y: number;
  w: number;
  h: number;
  /** The way that it moves. */
  aside: number;
  up: number;
}

/** Pixels between two signs. */
const gap = 3;
/** A sign meets few others. */
const mostMoves = 4;

/** Says of each sign how far it moves. Brings the nearest to the front of the list. */
export function spreadSigns(boxes: SignBox[]): void {
  boxes.sort((a, b) => a.y - b.y);
  for (let i = 0; i < boxes.length; i++) {
    const box = boxes[i];
    if (!box) continue;
    box.aside = box.up = 0;
    for (let moves = 0; moves < mostMoves; moves++) {
      const other = findCovered(boxes, i, box);
      if (!other) break;
      giveWay(box, other);
    }
  }
}

/** Among the first `count`. */
function findCovered(boxes: readonly SignBox[], count: number, box: SignBox): SignBox | undefined {
  for (let i = 0; i < count; i++) {
    const other = boxes[i];
    if (!other) continue;
    const across = Math.abs(box.x + box.aside - other.x - other.aside);
    const [foot, otherFoot] = [box.y + box.up, other.y + other.up];
    if (across < (box.w + other.w) / 2 && foot < otherFoot + other.h && otherFoot < foot + box.h) return other;
  }
  return undefined;
}

/** No sign leaves its door by more than half its width. */
function giveWay(box: SignBox, other: SignBox): void {
  const side = box.x < other.x ? -1 : 1;
  const aside = other.x + other.aside + side * ((box.w + other.w) / 2 + gap) - box.x;
  const up = other.y + other.up + other.h + gap - box.y;
  if (box.up === 0 && Math.abs(aside) <= box.w / 2 && Math.abs(aside - box.aside) <= up) {
    box.aside = aside;
  } else {
    box.aside = 0;
    box.up = up;
  }
}
