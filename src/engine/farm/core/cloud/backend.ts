// Where the players' accounts are kept: with the configured service, or on the game's own server.
import { gameConfig } from '../../../base/config';

export type BackendSettings = NonNullable<typeof gameConfig.firebase>;

/** Without a domain for signing in the game's own server answers in the service's place. */
export function isOwnServer(): boolean {
  return gameConfig.firebase?.authDomain === '';
}
