// Now and then a tip what the town lacks.

export function tickTips(_dt: number): void {}

export function hintOnce(_kind: string): void {}
