// Behind the start screen the farm gets ready to be seen, a step a frame: or the first picture of play would wait for all
// of it. Whoever plays before it is done only waits for the rest.
import { prepareWalls } from '../defence/walls';
import { prepareGhosts } from '../finds/haunts';
import { updateHud } from '../front/hudStep';
import { prepareLitter } from '../town/litterLook';
import { prepareTrail } from '../vehicles/trail';
import { prepareFish } from '../wild/fishLook';
import { prepareInsects } from '../wild/insectLooks';
import { tickChimneySmoke } from '../world/sky/chimneySmoke';
import { tickFigureShade } from '../world/sky/figureShade';
import { tickGroundShade } from '../world/sky/groundShade';
import { tickNightLights } from '../world/sky/lanterns';
import { tickWilderness } from '../world/terrain/wilderness';
import { cullFarm } from './culling';
import { tickFeetRings } from './feetRings';
import { tickProducers } from './production/productionStep';
import { updateMarketLabel } from './production/selling';
import { tickSeenThrough } from './seenThrough';
import { farmCamera, farmRenderer, farmScene, renderFarm } from './stage';

const steps: readonly (() => void)[] = [
  cullFarm,
  tickWilderness,
  () => tickNightLights(0),
  () => tickChimneySmoke(0),
  tickFeetRings,
  () => tickSeenThrough(0),
  tickFigureShade,
  prepareWalls,
  prepareInsects,
  prepareFish,
  prepareTrail,
  prepareLitter,
  prepareGhosts,
  // What is ripe and what is for sale has its labels.
  () => tickProducers(0),
  updateMarketLabel,
  () => updateHud(0),
  () => tickGroundShade(0, Number.POSITIVE_INFINITY),
  // The GPU's own part of it goes on beside the next steps.
  () => farmRenderer.compile(farmScene, farmCamera),
  tickWilderness,
  tickWilderness,
  tickWilderness,
  renderFarm,
];

let frames = 0;

export function rehearse(): void {
  const step = steps[frames++] ?? tickWilderness;
  step();
}
