// What a piece of wall can become.

export function onWallClick(_button: HTMLElement): void {}
