// The residents and their orders.

export function tickOrders(_dt: number): void {}
