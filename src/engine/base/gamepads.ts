// The gamepads that there are.

/** None if a page that embeds the game forbids them; asking then throws. */
export function connectedPads(): Gamepad[] {
  try {
    return navigator.getGamepads().flatMap(pad => (pad?.connected ? [pad] : []));
  } catch {
    return [];
  }
}
