// The numbers that float above the islands of the level map. They are as large in every window, so they stand outside
// the zoomed overlay.
import { starRow } from './hudCounters';
import { layer } from './markup';
import { screensConfig } from './screensConfig';
import { uiText } from './uiText';

export interface MapLabel {
  /** The point that the label stands on, in pixels of the window. */
  readonly x: number;
  readonly y: number;
  /** The level's number, from 1. */
  readonly n: number;
  readonly locked: boolean;
  readonly selected: boolean;
  readonly stars: number;
  readonly starsTotal: number;
  readonly isNew: boolean;
}

interface LabelSlot {
  readonly el: HTMLElement;
  /** What the element shows now. */
  shown: MapLabel | undefined;
}

export class MapLabels {
  readonly el = layer('map-labels');
  private readonly slots: LabelSlot[] = [];

  /** Called in every frame of the map: writes only what has changed. */
  set(list: readonly MapLabel[]): void {
    while (this.slots.length > list.length) this.slots.pop()?.el.remove();
    for (let place = 0; place < list.length; place++) {
      const label = list[place];
      if (label) draw(this.slots[place] ?? this.add(), label);
    }
  }

  /** Has the next call write everything anew. */
  refresh(): void {
    for (const slot of this.slots) slot.shown = undefined;
  }

  private add(): LabelSlot {
    const slot: LabelSlot = { el: layer('map-label'), shown: undefined };
    this.slots.push(slot);
    this.el.append(slot.el);
    return slot;
  }
}

function draw(slot: LabelSlot, label: MapLabel): void {
  const { el, shown } = slot;
  const moved = label.x !== shown?.x || label.y !== shown.y;
  const changed = !shown || parts.some(part => label[part] !== shown[part]);
  if (!moved && !changed) return;
  // A copy: the caller may use its record again.
  slot.shown = { ...label };
  if (moved) el.style.translate = `calc(${label.x}px - 50%) calc(${label.y}px - 100%)`;
  if (!changed) return;
  el.classList.toggle('locked', label.locked);
  el.classList.toggle('sel', label.selected);
  el.innerHTML = labelHtml(label);
}

const parts = ['n', 'locked', 'selected', 'stars', 'starsTotal', 'isNew'] as const;

function labelHtml({ n, locked, stars, starsTotal, isNew }: MapLabel): string {
  const row = !locked && starsTotal > 0 ? `<i>${starRow(stars, starsTotal)}</i>` : '';
  const tag = isNew ? `<small>${uiText(screensConfig.levels.newLevel)}</small>` : '';
  return `<b>${locked ? '🔒' : n}</b>${row}${tag}`;
}
