// Ids that no other item has.
import { randomInt } from '../../base/chance';

let made = 0;

export function newUid(): string {
  return [Date.now(), made++, randomInt(0, 9999)].map(part => part.toString(36)).join('');
}
