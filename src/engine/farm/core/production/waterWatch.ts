// Watches the farm's water: when it runs short, the player is told in time what helps most.
import { formatNumber } from '../../front/format';
import { showToast } from '../../front/messages';
import { hasBarometer } from '../../world/sky/rainCycle';
import { frontierZones } from '../../world/terrain/frontier';
import { zoneTitle } from '../../world/terrain/zoneRules';
import { countBuilt } from '../catalog/prices';
import { frameClock } from '../clock';
import { helpers } from '../crew/helpers';
import { nearest } from '../math';
import { farmState } from '../save/state';
import { producers } from './producers';
import { ownedRivers, waterCap } from './water';

interface Water {
  readonly amount: number;
  readonly room: number;
  /** Beds and tired helpers that wait for it. */
  readonly thirsty: number;
}

/** Seconds from one look to the next, and from one piece of advice to the next. */
const lookPause = 2;
const advicePause = 240;
/** So few can wait, but not for this many looks without a drop. */
const fewThirsty = 4;
const longestDry = 3;

/** The farm asks for more water than it has. */
export let isWaterShort = false;
let untilLook = 0;
let amountBefore = 0;
/** Looks in a row at which somebody waited and there was nothing. */
let dryLooks = 0;
let nextAdvice = 0;
/** What the player was told already. */
const told = new Set<string>();

export function tickWaterWatch(dt: number): void {
  untilLook -= dt;
  if (untilLook > 0) return;
  untilLook = lookPause;
  const amount = farmState.res.agua;
  const beds = producers.filter(thing => thing.kind === 'bed' && !thing.wet && thing.t < thing.cycle);
  const thirsty = beds.length + helpers.filter(({ rest }) => rest).length;
  const isSinking = amount < 1 || amount < amountBefore;
  amountBefore = amount;
  isWaterShort = runsShort({ amount, room: waterCap(), thirsty }, isWaterShort);
  dryLooks = amount < 1 && thirsty > 0 ? dryLooks + 1 : 0;
  const canWait = thirsty < fewThirsty && dryLooks < longestDry;
  if (!isWaterShort || !isSinking || canWait || frameClock.time < nextAdvice) return;
  const advice = nextHelp();
  if (!advice) return;
  nextAdvice = frameClock.time + advicePause;
  showToast(`💧 ${amount < 1 ? 'Sem água!' : 'A água está acabando.'} ${advice}`);
}

/** Not enough for all who wait, or nothing for anyone; from then on until there is plenty again. */
export function runsShort({ amount, room, thirsty }: Water, wasShort: boolean): boolean {
  if (wasShort) return amount < room / 2;
  return amount < thirsty && (thirsty >= fewThirsty || amount < 1);
}

/** The best that the player hasn't been told yet; when he knows it all, from the beginning. */
function nextHelp(): string | undefined {
  const ways = waysToWater();
  if (ways.every(way => told.has(way))) told.clear();
  const next = ways.find(way => !told.has(way));
  if (next) told.add(next);
  return next;
}

/** What would bring more water here and now, the best first. */
export function waysToWater(): string[] {
  const well = countBuilt('poco') > 0 ? 'Mais um Poço 🪣' : 'Um Poço 🪣';
  const ways = [
    ownedRivers() > 0 ? 'Entre no seu rio: ela enche rápido 🌊' : 'Fique junto de um poço: você tira água 🪣',
    `${well} dá +1 a cada 4s: numa marcação livre, aba 🏠 Outros`,
  ];
  const land = nearest(
    frontierZones().filter(({ river }) => river),
    ({ price }) => price,
  );
  if (land)
    ways.push(`Libere ${zoneTitle(land)} (${formatNumber(land.price)} 🪙): dentro do rio de lá ela enche rápido`);
  if (!hasBarometer(farmState.mini)) ways.push('Com um Barômetro 🌡️ chove de vez em quando, e a chuva rega tudo');
  return ways;
}
