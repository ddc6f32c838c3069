// One frame of all that concerns litter: dirt that comes by itself, and whoever picks it up.
import { countBuiltOrBuilding } from '../core/catalog/prices';
import { hitsFootprint } from '../core/ground/footprints';
import { isOutsideFarm } from '../core/ground/groundTests';
import { isOpen } from '../core/openings';
import { farmPlayer } from '../core/player';
import { session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { playSound } from '../core/sound';
import { showToast } from '../front/messages';
import { isTutorialDone } from '../front/tutorial';
import { inHouse } from '../house/inside';
import { coastAt } from '../world/terrain/coast';
import { inRiverBand } from '../world/terrain/rivers';
import { ownedZones } from '../world/terrain/zones';
import { tickCleaners } from './cleaners';
import { dropLitter, litter, litterKinds, litterVersion, pickLitterAround } from './litter';
import { drawLitter } from './litterLook';

const firstPause = 30;
const pause = { shortest: 50, more: 40 };
const scatterTries = 8;
const pickReach = 0.7;
/** With so many pieces on the ground the player hears what helps. */
const muchLitter = 8;

let untilDirt = firstPause;
/** What lay there when the player was last thought to need advice. */
let knownVersion = 0;

export function tickLitter(dt: number): void {
  if (!session.visitId) {
    gatherDirt(dt);
    if (!inHouse && pickLitterAround(farmPlayer.o.position, pickReach)) playSound('pop');
    adviseToClean();
  }
  tickCleaners(dt);
  drawLitter();
}

function gatherDirt(dt: number): void {
  untilDirt -= dt;
  if (untilDirt > 0 || inHouse) return;
  untilDirt = pause.shortest + pause.more * Math.random();
  if (isOpen('litter')) scatterLitter();
}

/** Dirt turns up somewhere on the farm's dry land, where somebody can sweep it. */
function scatterLitter(): void {
  const land = ownedZones().filter(({ island, shoal, sea }) => !island && !shoal && !sea);
  for (let attempt = 0; attempt < scatterTries; attempt++) {
    const zone = land[Math.floor(Math.random() * land.length)];
    if (!zone) return;
    const x = zone.x + (Math.random() - 0.5) * zone.w;
    const z = zone.z + (Math.random() - 0.5) * zone.d;
    if (isOutsideFarm(x, z) || hitsFootprint(x, z) || inRiverBand(x, z) || z > coastAt(x)) continue;
    dropLitter(x, z, litterKinds.dirt);
    return;
  }
}

function adviseToClean(): void {
  if (knownVersion === litterVersion) return;
  knownVersion = litterVersion;
  // Who has no visitors yet loses nothing by it.
  if (farmState.litterTip || litter().length < muchLitter || !isTutorialDone() || !isOpen('city')) return;
  if (countBuiltOrBuilding('limpeza') > 0) return;
  farmState.litterTip = 1;
  showToast(
    '🧹 O chão está ficando sujo e os visitantes gastam menos! Construa o Serviço de limpeza (em Outros): ele já vem com um funcionário.',
  );
}
