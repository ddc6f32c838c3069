// The small machines in the gaps between the spots.

export function tickMinis(_dt: number): void {}

export function tickRouteHints(_dt: number): void {}

/** Tapped: a free gap. Opens its shop, or takes the machine that is being moved. */
export function tapMiniMark(_spot: string): void {}

/** Tapped: a machine. Opens its panel; false while one is being moved. */
export function tapMini(_spot: string): boolean {
  return false;
}

/** Ends the move of a machine; false when none is being moved. */
export function cancelMiniMove(): boolean {
  return false;
}

/** A press on a button in the panel of the small machines. */
export function onMiniPanelClick(_button: HTMLElement): void {}
