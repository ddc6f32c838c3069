// Machines that drive and work by themselves.

export function tickMachines(_dt: number): void {}

export function leaveMachine(): void {}
