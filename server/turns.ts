// What keeps the server's thread busy for long takes turns. One comes in each round of the events, so that short requests
// get in between; and of the networks that wait one goes after the other, so that who asks for much waits behind himself.
import { networkOf } from './attempts';

/** Who waits, by his network. */
const lines = new Map<string, (() => void)[]>();

export function takeTurn(address: string): Promise<void> {
  const network = networkOf(address);
  return new Promise(resolve => {
    if (lines.size === 0) setImmediate(callNext);
    const line = lines.get(network);
    if (line) line.push(resolve);
    else lines.set(network, [resolve]);
  });
}

function callNext(): void {
  for (const [network, line] of lines) {
    line.shift()?.();
    // To the end.
    lines.delete(network);
    if (line.length > 0) lines.set(network, line);
    break;
  }
  if (lines.size > 0) setImmediate(callNext);
}
