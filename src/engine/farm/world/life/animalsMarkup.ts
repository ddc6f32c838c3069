// What the animals' sheet and the pen's tag say, as markup.
import { cowBreeds } from '../../core/catalog/goods';
import { forCount } from '../../front/grammar';
import { horseKind, type PetKind, petKinds } from '../../wild/petKinds';

/**
 * One row of the sheet. A family with a `lock` is shown without counts, yields or a button.
 */
interface Family {
  readonly icon: string;
  readonly name: string;
  readonly good: string;
  /** Why the farm has none yet. */
  readonly lock?: string | undefined;
  /** The building in which they live, and what is said once it stands. */
  readonly home?: readonly [building: string, lock: string];
  /**
   * The place in the list is the tier. `tierMarkup` takes the background from `cowBreeds` by the
   * same number, for the other families too, so the order must match.
   */
  readonly tiers: readonly string[];
}

/**
 * This only lights the pips of a tag that is ready. The 3 in the labels and the three places in
 * `pips` are written out on their own, so a new number has to go there as well.
 */
const cowsToMerge = 3;
/**
 * Cows come without a `lock`, which is what lets their counts and the merge button through. Their
 * tier names are read from the catalog, while the others spell theirs out here.
 */
const animalFamilies: readonly Family[] = [
  { icon: '🐄', name: 'Vacas', good: '🥛', tiers: cowBreeds.map(({ name }) => name) },
  {
    icon: '🐔',
    name: 'Galinhas',
    good: '🥚',
    lock: 'galinhas raras no galinheiro (em breve)',
    tiers: ['Comum', 'Pintada', 'Dourada', 'Arco-íris'],
  },
  {
    icon: '🐷',
    name: 'Porcos',
    good: '🥓',
    lock: 'construa um chiqueiro (em breve)',
    home: ['chiqueiro', 'porcos raros no chiqueiro (em breve)'],
    tiers: ['Comum', 'Malhado', 'Dourado', 'Arco-íris'],
  },
  {
    icon: '🐑',
    name: 'Ovelhas',
    good: '🧶',
    lock: 'ovelha nuvem no evento da semana',
    tiers: ['Comum', 'Preta', 'Dourada', 'Nuvem'],
  },
];

/** `merge`: the breed of which three cows can become one. */
export function penTagMarkup(cows: readonly number[], merge: number | undefined): string {
  // Compared with undefined because tier 0 is a breed that can merge too, and a plain truth test
  // would drop it.
  if (merge !== undefined) {
    return `✨ Juntar 3 ${breed(merge)} <span>${pips(cowsToMerge)}</span> → ${breed(merge + 1)}`;
  }
  // The lowest tier present that still has one above it: cows 3, 2, 2 give tier 2 with two pips
  // lit. With no cows, or only those of tier 3, nothing is found and the tag falls back to the
  // plain count.
  const next = [0, 1, 2].find(tier => cows.includes(tier));
  if (next === undefined) return `🐄 ${cows.length} ${forCount(cows.length, 'vaca', 'vacas')} · 🐾`;
  return `🐄 ${breed(next)} <span>${pips(countOf(cows, next))}</span> → ${breed(next + 1)}`;
}

/** `built`: the kinds of buildings that stand on the farm. */
export function familiesMarkup(
  cows: readonly number[],
  merge: number | undefined,
  built: readonly string[] = [],
): string {
  return animalFamilies
    .map(family => {
      // A standing home only swaps one reason for another: with `chiqueiro` built the pigs stay
      // locked, but no longer ask for it.
      const [building = '', lockAtHome] = family.home ?? [];
      const lock = built.includes(building) ? lockAtHome : family.lock;
      // The numbers in `cows` mean cows alone, so a locked family gets an empty list; otherwise
      // hens would show the cows' counts.
      return familyMarkup({ ...family, lock }, lock ? [] : cows, merge);
    })
    .join('');
}

/** The farmer's own pets. `active`: who goes with him, and `ridden`: the horse that he sits on. */
export function petsMarkup(pets: readonly string[], active: number, ridden: number | null): string {
  // `pet` is the place in the whole list, taken before unknown kinds drop out as empty strings, so
  // it still fits `farmState.pets`. If no row is left, the hint below takes their place.
  const rows = pets.map((type, pet) => {
    const kind = petKinds[type];
    if (!kind) return '';
    return type === horseKind ? horseMarkup(kind, pet === ridden) : petMarkup(kind, pet, pet === active);
  });
  const hint =
    '<p class="pethint">Ache bichos ariscos nas áreas novas e chegue devagar com a comida certa: ' +
    '🐕 🥚/🍞 · 🐈 🥛/🧀 · 🐴 🍎/🍊</p>';
  return (
    '<div class="an"><div>🐾 Pets <small>cavalo é montaria · 1 companheiro te segue</small></div>' +
    `<div class="pets">${rows.join('') || hint}</div></div>`
  );
}

function horseMarkup({ icon, name }: PetKind, isRidden: boolean): string {
  const about = isRidden ? 'você está montado' : 'fica onde você deixou · chegue perto para montar';
  return `<div class="pet${isRidden ? ' on' : ''}">${icon}<span><b>${name} · montaria</b><small>${about}</small></span></div>`;
}

function petMarkup({ icon, name, perk }: PetKind, pet: number, isCompanion: boolean): string {
  const button = `<button class="petb wbtn mini" data-i="${pet}">${isCompanion ? '✅ Junto' : 'Acompanhar'}</button>`;
  return (
    `<div class="pet${isCompanion ? ' on' : ''}">${icon}<span><b>${name} · companheiro</b>` +
    `<small>${perk}</small></span>${button}</div>`
  );
}

function familyMarkup(family: Family, animals: readonly number[], merge: number | undefined): string {
  const { icon, name, good, lock, tiers } = family;
  const about = lock ? `🔒 ${lock}` : `produzem ${good} no cercado`;
  const steps = tiers.map((_, tier) => tierMarkup(family, tier, countOf(animals, tier)));
  // The button names cow breeds whatever the family, so a family without a lock would offer the
  // cows' merge.
  const button =
    lock || merge === undefined
      ? ''
      : `<button class="mg" data-m="${merge}">✨ Juntar 3 ${breed(merge)} → ${breed(merge + 1)}</button>`;
  return (
    `<div class="an${lock ? ' lock' : ''}"><div>${icon} ${name} <small>${about}</small></div>` +
    `<div>${steps.join('<u>3<br>→</u>')}</div>${button}</div>`
  );
}

function tierMarkup({ icon, good, lock, tiers }: Family, tier: number, count: number): string {
  // The milk is the cows' yield, hence it is left out below for locked families.
  const { css = '', milk = 0 } = cowBreeds[tier] ?? {};
  return (
    `<div class="tier${count ? '' : ' zero'}"><span style="background:${css}">${icon}${count ? `<b>${count}</b>` : ''}</span>` +
    `${tiers[tier]}${lock ? '' : `<small>${good} ${milk}</small>`}</div>`
  );
}

/**
 * Places below `lit` are on: 2 gives two lit and one dark, and more than 3 still gives three.
 */
function pips(lit: number): string {
  return [0, 1, 2].map(i => `<i class="pip${i < lit ? ' on' : ''}"></i>`).join('');
}

function breed(tier: number): string {
  return cowBreeds[tier]?.name ?? '';
}

/**
 * Each entry is one animal's tier, so 1, 1, 1, 0 holds three of tier 1.
 */
function countOf(cows: readonly number[], tier: number): number {
  return cows.filter(cow => cow === tier).length;
}
