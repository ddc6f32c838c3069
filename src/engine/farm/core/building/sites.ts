// Construction sites: they finish by the clock on the wall, also while the game is closed.
import './build.css';
import { Group, type Object3D } from 'three';
import { markTreeShared } from '../../../base/shared';
import { formatNumber, formatSecs } from '../../front/format';
import { agree } from '../../front/grammar';
import { setHtmlIfChanged } from '../../front/hud';
import { addLabel, pinLabel } from '../../front/labels';
import { showToast } from '../../front/messages';
import { popText } from '../../front/pops';
import { refreshCows } from '../../world/life/livestock';
import { bakeStatic } from '../../world/models/baking';
import { addBox } from '../../world/models/boxes';
import { modelInstance } from '../../world/models/packs';
import type { Spot } from '../../world/terrain/zone';
import { withRewardedAd } from '../ads';
import { buildingCatalog } from '../catalog/buildings';
import { checkLayout } from '../ground/checkLayout';
import { spotById, spotYaw } from '../ground/spots';
import { reportAchievement } from '../report';
import { saveFarm } from '../save/saveFarm';
import { session } from '../save/session';
import { farmState } from '../save/state';
import { playSound, playSoundNear } from '../sound';
import { farmScene } from '../stage';
import { refreshBedJoins } from './bedJoins';
import { type Ghost, makeGhost } from './ghosts';
import { refreshPads } from './pads';
import { placeBuilding } from './placeBuilding';
import { pushOutOfFootprints } from './pushOut';
import { secondsToTakeBack, takeBackSite } from './takeBack';

/**
 * Shows the construction sites and turns each into a building when its time is up.
 * farmState.building holds what is saved, the type and the end time, while buildSites holds only
 * the objects and label parts on screen, made by addBuildSite from that record. tickBuildSites
 * compares the end with the current time, updates the label and calls finishBuilding when nothing
 * is left. A site ends there or in giveUpSite, and both use removeSite to clear away what was
 * shown.
 */
export interface BuildSite {
  readonly scaffold: Object3D;
  readonly ghost: Ghost | null;
  readonly label: HTMLElement;
  readonly spot: Spot;
  readonly title: HTMLElement;
  readonly bar: HTMLElement;
  readonly time: HTMLElement;
  readonly hurry: HTMLElement;
  readonly back: HTMLElement;
}

export const buildSites = new Map<string, BuildSite>();

const labelHeight = 2.4;
/** An ad takes its time, too: when less is left, it saves none. */
const secondsWorthAnAd = 20;
/** A press on one button that comes too late doesn't hit the next. */
const thumbSeconds = 0.7;

export function addBuildSite(spotId: string): void {
  const spot = spotById(spotId);
  const type = farmState.building[spotId]?.type;
  const entry = type === undefined ? undefined : buildingCatalog[type];
  // The record in farmState.building has to be there before this call. A second call for the same
  // spot does nothing, so no scaffold or label is doubled.
  if (!spot || type === undefined || !entry || buildSites.has(spotId)) return;
  const scaffold = makeScaffold();
  scaffold.position.set(spot.x, 0, spot.z);
  scaffold.rotation.y = spotYaw(spot.z);
  farmScene.add(scaffold);
  const label = addLabel('site');
  label.innerHTML = `<b>🔨 ${entry.name}</b><div><i></i></div><span></span><button type="button">📺 acelerar</button><button type="button" class="back">↩ pegar de volta</button>`;
  // querySelector takes the first match, so 'button' finds the hurry button only as long as it
  // stands before the back button in the HTML.
  const parts = ['b', 'i', 'span', 'button', '.back'].map(part => label.querySelector<HTMLElement>(part));
  const [title, bar, time, hurry, back] = parts;
  if (!title || !bar || !time || !hurry || !back) return;
  hurry.addEventListener('click', () => withRewardedAd(() => finishAtOnce(spotId)));
  back.addEventListener('click', () => giveUpSite(spotId));
  const ghost = makeGhost(type, spot, 0.8, 0.5);
  buildSites.set(spotId, { scaffold, ghost, label, spot, title, bar, time, hurry, back });
}

function giveUpSite(spotId: string): void {
  // Noted before takeBackSite adds the refund, so that the difference further down is the amount
  // given back.
  const { coins } = farmState;
  const site = buildSites.get(spotId);
  // takeBackSite checks the time left once more and changes nothing when it returns false, so the
  // site then simply goes on.
  if (!site || !takeBackSite(spotId)) return;
  removeSite(spotId);
  refreshPads();
  saveFarm();
  playSound('click');
  popText(site.spot.x, 2.6, site.spot.z, `+${formatNumber(farmState.coins - coins)} de volta`, '#ffe14a');
}

function finishAtOnce(spotId: string): void {
  const work = farmState.building[spotId];
  // Only the end time moves; the next tickBuildSites finds nothing left and finishes the building
  // the usual way. The record may be gone by the time this runs, hence the check.
  if (work) work.end = Date.now();
}

export function tickBuildSites(): void {
  const now = Date.now();
  for (const [id, { label, spot, bar, time, hurry, back }] of buildSites) {
    const work = farmState.building[id];
    // A site without a record counts as having no time left: finishBuilding then removes what is
    // shown and stops before anything is built.
    const left = work ? (work.end - now) / 1000 : 0;
    if (!work || left <= 0) {
      // This deletes the current entry of the Map during the loop, which JavaScript allows without
      // skipping the others.
      finishBuilding(id);
      continue;
    }
    // Stands after the test for the end, so a site is finished even while its label can't be
    // pinned.
    if (!pinLabel(spot.x, labelHeight, spot.z, label)) continue;
    // With a building time of 60 seconds and 45 left, 1 - 45 / 60 gives 25%. Without a time in the
    // catalog, left / left gives 0%. If more is left than the catalog says, the result is negative
    // and the next line holds the bar at 0.
    const done = 1 - left / (buildingCatalog[work.type]?.time ?? left);
    bar.style.width = `${Math.max(0, Math.floor(done * 100))}%`;
    setHtmlIfChanged(time, `⏳ ${formatSecs(left)}`);
    const regret = secondsToTakeBack(id);
    // The back button goes when 0.7 seconds or less remain to regret, and the hurry button waits
    // until none remain. In between neither is shown.
    const canGoBack = regret > thumbSeconds;
    // Equal values mean that the button is in the wrong state, so the page is touched only on a
    // change.
    if (back.hidden === canGoBack) back.hidden = !canGoBack;
    const isOffered = left > secondsWorthAnAd && !session.visitId && regret === 0;
    if (hurry.hidden === isOffered) hurry.hidden = !isOffered;
  }
}

function finishBuilding(spotId: string): void {
  removeSite(spotId);
  // Read before the record is deleted below, as the rest of the method still needs the type.
  const type = farmState.building[spotId]?.type;
  delete farmState.building[spotId];
  const entry = type === undefined ? undefined : buildingCatalog[type];
  const sp = spotById(spotId);
  if (type === undefined || !entry || !sp) return;
  farmState.built[spotId] = type;
  farmState.stats.builds++;
  reportAchievement('pmr_build');
  playSoundNear('done', sp.x, sp.z);
  placeBuilding(spotId, sp.x, sp.z, type, true);
  // Has to follow placeBuilding, because it tests the characters against the footprints that exist
  // at this moment.
  pushOutOfFootprints();
  refreshBedJoins();
  if (type === 'pasto') refreshCows();
  // A field's good is shown by its own sign already.
  const gift = entry.crop ? entry.desc.replace(/ · \P{L}+$/u, '') : entry.desc;
  const stop = entry.convert ? ' · dá para desligar com um toque' : '';
  showToast(`${entry.icon} ${entry.name} ${agree('pronto', entry.name)}! ${gift}${stop}`);
  checkLayout();
  refreshPads();
  saveFarm();
}

function removeSite(spotId: string): void {
  const site = buildSites.get(spotId);
  if (!site) return;
  site.scaffold.removeFromParent();
  site.ghost?.remove();
  site.label.remove();
  buildSites.delete(spotId);
}

/**
 * The pattern for all scaffolds, built on first use. It never enters the scene itself; each site
 * gets a clone, which removeSite can detach without touching the others.
 */
let scaffold: Group | null = null;

/** Posts and rails around a spot, with what lies about there; all sites share one shape. */
function makeScaffold(): Object3D {
  scaffold ??= buildScaffold();
  return scaffold.clone();
}

function buildScaffold(): Group {
  const group = new Group();
  // A post is 1.8 high and its middle lies at 0.9, so its foot is on the ground. The boxes further
  // down use half their height in the same way.
  for (const x of [-1, 1]) {
    for (const z of [-1, 1]) addBox(0.1, 1.8, 0.1, '#b98a5a', x, 0.9, z, group);
  }
  for (const height of [0.6, 1.3]) {
    for (const side of [-1, 1]) {
      addBox(2.1, 0.08, 0.12, '#c69a68', 0, height, side, group);
      addBox(0.12, 0.08, 2.1, '#c69a68', side, height, 0, group);
    }
  }
  addBox(0.6, 0.25, 0.4, '#a07040', 0.6, 0.125, 0.7, group);
  addBox(0.4, 0.15, 0.4, '#ffcc33', -0.6, 0.075, 0.7, group);
  for (const x of [-1.25, 1.25]) {
    for (const z of [-1.3, 1.3]) addModel(group, 'construction_pylon', 0.42, x, z);
  }
  addModel(group, 'construction_barrier', 1.1, 0, 1.45);
  bakeStatic(group);
  // Clones in Three.js go on using the geometries and materials of the pattern, so these must
  // outlive any single site.
  markTreeShared(group);
  return group;
}

function addModel(group: Group, name: string, size: number, x: number, z: number): void {
  const model = modelInstance('ck', name, size);
  model.position.set(x, 0, z);
  group.add(model);
}
