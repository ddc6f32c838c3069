// The offers that stand over three buildings that can be merged.
import { setClassIfChanged, setHtmlIfChanged } from '../../front/hud';
import { addLabel, pinLabel } from '../../front/labels';
import { asksForMerge } from '../../front/tutorial';
import { buildingCatalog } from '../catalog/buildings';
import { levelNames } from '../catalog/goods';
import { hasMaterials, materialsLabel } from '../catalog/prices';
import { bedsOfHouse } from '../ground/houses';
import { session } from '../save/session';
import { findMergeTriples } from './mergeable';
import { type GlowPlace, showMergeGlows } from './mergeGlows';
import { type MergeCandidate, mergeCost } from './mergeRules';
import { mergeBuildings } from './merging';
import { missingLabel } from './supplies';

/**
 * The label lives as long as its spot keeps an offer, while the candidate is put in anew at each
 * search.
 */
interface Offer {
  readonly label: HTMLElement;
  candidate: MergeCandidate;
}

const searchSeconds = 0.25;
const bubbleHeight = 3.4;

/** By the spot that will keep the merged building. */
const mergeBubbles = new Map<string, Offer>();
/**
 * Seconds until the next search. It starts at 0, so the first tick looks at once.
 */
let mergeBubbleTimer = 0;

/**
 * Answers from the last search, so it can lag a little behind the farm.
 */
export function hasMergeOffer(spotId: string): boolean {
  return mergeBubbles.has(spotId);
}

/** Looks for new offers four times a second and keeps their bubbles in place. */
export function tickMergeOffers(dt: number): void {
  mergeBubbleTimer -= dt;
  if (mergeBubbleTimer <= 0) {
    mergeBubbleTimer = searchSeconds;
    refreshMergeBubbles();
  }
  for (const { label, candidate } of mergeBubbles.values()) {
    pinLabel(candidate.result.x, bubbleHeight, candidate.result.z, label);
  }
}

function refreshMergeBubbles(): void {
  // On a visit the list is empty, so the code below clears the bubbles and glows. Two threes that
  // keep the same spot share one key, and the later one wins.
  const candidates = new Map(
    (session.visitId ? [] : findMergeTriples()).map(candidate => [candidate.result.id, candidate]),
  );
  for (const [id, { label }] of mergeBubbles) {
    if (candidates.has(id)) continue;
    label.remove();
    mergeBubbles.delete(id);
  }
  for (const [id, candidate] of candidates) {
    const offer = mergeBubbles.get(id) ?? addOffer(id, candidate);
    // The same spot may now stand for another three, and the click handler reads this field.
    offer.candidate = candidate;
    // Asked at each search, as the stock can change while the buildings stay the same.
    const affordable = hasMaterials(mergeCost(candidate.level));
    setClassIfChanged(offer.label, affordable ? (asksForMerge() ? 'mbub wanted' : 'mbub') : 'mbub poor');
    setHtmlIfChanged(offer.label, offerText(candidate, affordable));
  }
  showMergeGlows([...candidates.values()].flatMap(glowPlaces));
}

function addOffer(id: string, candidate: MergeCandidate): Offer {
  const offer = { label: addLabel('mbub'), candidate };
  offer.label.addEventListener('click', () => {
    mergeBuildings(offer.candidate);
    // Makes the next tick search at once, so the bubble of a done merge doesn't wait out the
    // quarter second.
    mergeBubbleTimer = 0;
  });
  mergeBubbles.set(id, offer);
  return offer;
}

/**
 * `level` is that of the three, so the text names the next one: three of level 2 show Nv3, and
 * mergeCost gives 12 madeira and 8 pedra.
 */
function offerText({ type, level }: MergeCandidate, affordable: boolean): string {
  const { icon, name } = buildingCatalog[type] ?? { icon: '', name: '' };
  const materials = mergeCost(level);
  const cost = affordable ? materialsLabel(materials) : missingLabel(materials);
  return `✨ 3× ${icon} ${name} → <b>Nv${level + 1}</b><small>${gainOf(type, level + 1)} · ${cost}</small>`;
}

/**
 * Takes the level after the merge. The names count from 0, so level 2 reads levelNames[1].
 */
function gainOf(type: string, level: number): string {
  if (type === 'pasto') return 'pasto grande · 12 vacas';
  if (type === 'minigolfe') return 'minigolfe grande nas 3 marcações';
  if (type === 'casa') return `abriga ${bedsOfHouse(level)} ajudantes`;
  return levelNames[level - 1] ?? '';
}

function glowPlaces({ middle, ends, result }: MergeCandidate): GlowPlace[] {
  return [middle, ...ends].map(({ x, z, id }) => ({ x, z, stays: id === result.id }));
}
