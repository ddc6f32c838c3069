// The city panel.

export function openCity(): void {}

export function onCityClick(_button: HTMLElement): void {}
