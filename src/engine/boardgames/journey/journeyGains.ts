// What the player gains, and what becomes of his choices at events.
import { pick, type RandomSource } from '../../base/chance';
import { kindOfLetter } from '../variant/pieces';
import { lackingCheeses } from './journeyOffers';
import type { JourneyOffer, JourneyRun } from './journeyRun';

/** Puts what the player has won, bought or been given into the run. */
export function applyGain(run: JourneyRun, offer: JourneyOffer): void {
  switch (offer.kind) {
    case 'unit':
      run.army.push({ id: run.nextId++, type: offer.type, xp: 0, hurt: 0 });
      break;
    case 'cheese':
      if (run.cheeses.includes(offer.id)) break;
      run.cheeses.push(offer.id);
      if (offer.id !== 'provolone') break;
      run.maxHearts++;
      healHeart(run);
      break;
    case 'trick':
      run.tricks[offer.id] = (run.tricks[offer.id] ?? 0) + 1;
      break;
    case 'heart':
      healHeart(run);
      break;
    case 'heal':
      for (const unit of run.army) unit.hurt = 0;
      break;
  }
}

/** Everybody is well again after a rest, and a heart comes back. */
export function applyRest(run: JourneyRun): void {
  applyGain(run, { kind: 'heal' });
  applyGain(run, { kind: 'heart' });
}

/** `refused`: nothing has changed, and the source text says why. */
export type EffectOutcome =
  | { readonly kind: 'left' }
  | { readonly kind: 'done'; readonly gained?: JourneyOffer | undefined }
  | { readonly kind: 'refused'; readonly reason: string }
  | { readonly kind: 'gambled'; readonly won: boolean; readonly crumbs: number };

const tooPoor: EffectOutcome = { kind: 'refused', reason: 'Migalhas insuficientes' };

/** Carries out what an event's choice says, as in `pay:10:unit:n`, `trade:pp:unit:q` or `gamble:5`. */
export function applyEventEffect(run: JourneyRun, effect: string, random: RandomSource = Math.random): EffectOutcome {
  const [kind, argument = '', ...reward] = effect.split(':');
  const crumbs = Number(argument);
  switch (kind) {
    case 'leave':
      return { kind: 'left' };
    case 'pay':
      if (run.crumbs < crumbs) return tooPoor;
      run.crumbs -= crumbs;
      return { kind: 'done', gained: gainReward(run, reward, random) };
    case 'trade': {
      const given = unitsOf(run, argument);
      if (!given) return { kind: 'refused', reason: 'Você não tem as peças para trocar' };
      run.army = run.army.filter(({ id }) => !given.has(id));
      return { kind: 'done', gained: gainReward(run, reward, random) };
    }
    case 'gamble': {
      if (run.crumbs < crumbs) return tooPoor;
      const won = random() < 0.5;
      run.crumbs += won ? crumbs : -crumbs;
      return { kind: 'gambled', won, crumbs };
    }
  }
  return { kind: 'done' };
}

/** The ids of one unit for each letter, the first ones of the army; nothing if one is missing. */
function unitsOf({ army }: JourneyRun, letters: string): Set<number> | undefined {
  const given = new Set<number>();
  for (const letter of letters) {
    const unit = army.find(({ id, type }) => type === kindOfLetter(letter) && !given.has(id));
    if (!unit) return undefined;
    given.add(unit.id);
  }
  return given;
}

function gainReward(run: JourneyRun, reward: readonly string[], random: RandomSource): JourneyOffer | undefined {
  const gained = rewardOf(run, reward, random);
  if (gained) applyGain(run, gained);
  return gained;
}

function rewardOf(
  run: JourneyRun,
  [kind, argument = '']: readonly string[],
  random: RandomSource,
): JourneyOffer | undefined {
  if (kind === 'heart') return { kind };
  if (kind === 'unit') return { kind, type: kindOfLetter(argument) };
  if (kind === 'trick') return { kind, id: argument };
  const id = kind === 'cheese' ? pick(lackingCheeses(run), random) : undefined;
  return id === undefined ? undefined : { kind: 'cheese', id };
}

function healHeart(run: JourneyRun): void {
  run.hearts = Math.min(run.maxHearts, run.hearts + 1);
}
