// The focus of keys and pads on a panel: among its cards it moves as the eye does, and below them lies the way out.

const focused = 'sel';

export class PanelFocus {
  private index = 0;

  /** What can have the focus: the cards, and the one button that always stands at the lower edge. */
  constructor(
    private readonly cards: string,
    private readonly last: string,
  ) {}

  /** A new panel begins at its first card. */
  reset(): void {
    this.index = 0;
  }

  /** Marks the place anew after the panel was written. */
  show(panel: HTMLElement): void {
    const list = this.list(panel);
    this.index = Math.min(this.index, list.length - 1);
    for (const [place, item] of list.entries()) item.classList.toggle(focused, place === this.index);
  }

  /** To the nearest in that direction; false when there is none. */
  move(panel: HTMLElement, right: number, down: number): boolean {
    const list = this.list(panel);
    const last = list.length - 1;
    const next = this.index === last ? last - Number(down < 0) : nearest(list.slice(0, last), this.index, right, down);
    const place = next ?? (down > 0 ? last : this.index);
    if (place === this.index || place < 0) return false;
    this.go(panel, place);
    return true;
  }

  /** Through all of them, one after the other. */
  next(panel: HTMLElement): void {
    this.go(panel, (this.index + 1) % this.list(panel).length);
  }

  /** Presses the button that has the focus, or that the card with the focus holds. */
  press(panel: HTMLElement): void {
    const item = this.list(panel)[this.index];
    const button = item instanceof HTMLButtonElement ? item : item?.querySelector('button');
    button?.click();
  }

  private go(panel: HTMLElement, place: number): void {
    this.index = place;
    this.show(panel);
    this.list(panel)[place]?.scrollIntoView({ block: 'nearest' });
  }

  private list(panel: HTMLElement): HTMLElement[] {
    return [this.cards, this.last].flatMap(items => [...panel.querySelectorAll<HTMLElement>(items)]);
  }
}

/** The place of the card that lies nearest in a direction; to the sides only in the same row. */
export function nearest(cards: readonly HTMLElement[], index: number, right: number, down: number): number | undefined {
  const from = cards[index]?.getBoundingClientRect();
  let least = Number.POSITIVE_INFINITY;
  let next: number | undefined;
  for (const [place, card] of cards.entries()) {
    const to = card.getBoundingClientRect();
    if (!from || (right !== 0 && to.top !== from.top)) continue;
    const ahead = right * (to.left - from.left) + down * (to.top - from.top);
    const aside = Math.abs(right === 0 ? to.left - from.left : 0);
    // One that has the focus may stand out of its row a little.
    if (ahead < from.height / 2 || 9 * ahead + aside >= least) continue;
    least = 9 * ahead + aside;
    next = place;
  }
  return next;
}
