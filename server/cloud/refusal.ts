// How the players' cloud client is told that something can't be had.
import { Refusal } from '../http';

export function refusal(status: number, message: string): Refusal {
  return new Refusal({ status, body: { error: { code: status, message } } });
}

/** The client knows it as "permission-denied". */
export function forbidden(): Refusal {
  return refusal(403, 'not allowed');
}
