// What this browser has given towards other farms' wishes. Their players book it when they play: until then it is added here
// to what their farms say.
import { isRecord, parseJson, readNumber } from '../../base/records';
import { pageStorage } from '../../base/storage';
import { farmKey } from '../core/save/session';
import type { Wish } from '../core/save/state';
import { whole } from './giftRules';

/** Who plays at that moment books it within so long. */
const bookingMs = 120_000;

function helpKey(farmId: string): string {
  return farmKey(`help-${farmId}`);
}

/** Remembers how far a gift has brought the farm's wish. */
export function noteHelp(farmId: string, { r, got }: Wish, n: number): void {
  pageStorage.setItem(helpKey(farmId), JSON.stringify({ r, got: whole(got) + n, at: Date.now() }));
}

/** The wish as a farm's copy of that time has it, with what it has been given from here since. */
export function withHelp(farmId: string, wish: Wish, copiedAt: number): Wish {
  const help = parseJson(pageStorage.getItem(helpKey(farmId)));
  if (!isRecord(help) || help.r !== wish.r || copiedAt > (readNumber(help.at) ?? 0) + bookingMs) return wish;
  return { ...wish, got: Math.max(wish.got, readNumber(help.got) ?? 0) };
}
