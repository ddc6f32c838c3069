// Farms for showing things: `demo` in the address opens one, with buildings that nobody had to earn.
import type { HordeKey } from '../defence/activeHorde';
import { acceptHorde } from '../defence/invitations';
import { spawnSoldiers } from '../defence/soldiers';
import { hourAt, tickDayClock } from '../world/sky/day';
import { refreshPads } from './building/pads';
import { placeBuilding } from './building/placeBuilding';
import { spotById } from './ground/spots';
import { farmPlayer } from './player';
import { session } from './save/session';
import { farmState } from './save/state';

interface Demo {
  /** What attacks a moment after the start. */
  readonly horde?: HordeKey;
  /** The farm has at least so many coins. */
  readonly coins?: number;
  readonly playerX: number;
  readonly buildings: readonly (readonly [spot: string, key: string])[];
}

/** Seconds until the horde of a demo comes, in the evening. */
const secondsToHorde = 1.2;
const evening = 20.5;
/** Nobody else invites himself into a demo. */
const undisturbedMs = 1e9;

const defended: Demo = {
  playerX: -1,
  buildings: [
    ['sw1', 'torre'],
    ['se2', 'torre'],
    ['sw3', 'barricada'],
    ['se4', 'quartel'],
    ['sw2', 'galinheiro'],
    ['se3', 'espantalho'],
  ],
};

const demos = new Map<string, Demo>([
  ['veiculos', { coins: 30_000, playerX: -6, buildings: [['sw2', 'garagem']] }],
  ['horde', { ...defended, horde: 'zumbi' }],
  ['pragas', { ...defended, horde: 'praga' }],
]);

export function setUpDemo(): void {
  const demo = demos.get(session.demoId ?? '');
  if (!demo) return;
  for (const [spot, key] of demo.buildings) buildAtOnce(spot, key);
  farmState.coins = Math.max(farmState.coins, demo.coins ?? 0);
  farmPlayer.o.position.set(demo.playerX, 0, 1.2);
  farmState.nextInvite = Date.now() + undisturbedMs;
  refreshPads();
  const { horde } = demo;
  if (!horde) return;
  spawnSoldiers();
  setTimeout(() => {
    farmState.dayShift = (24 + evening - hourAt(Date.now())) % 24;
    tickDayClock();
    acceptHorde(horde);
  }, secondsToHorde * 1000);
}

function buildAtOnce(id: string, key: string): void {
  const spot = spotById(id);
  if (!spot || farmState.built[id]) return;
  farmState.built[id] = key;
  placeBuilding(id, spot.x, spot.z, key, false);
}
