// Tells of the lost cows and shy pets in new land: one after the other, while nothing else is going on.
import { cowBreeds } from '../core/catalog/goods';
import { distance, nearest } from '../core/math';
import { farmPlayer } from '../core/player';
import { farmState } from '../core/save/state';
import { activeHorde } from '../defence/activeHorde';
import { isCovered } from '../defence/calm';
import { showToast, toastTimer } from '../front/messages';
import { type StrayCow, strayCows } from '../world/life/strayCows';
import { foodIcons, petKinds } from './petKinds';
import { type StrayPet, strayPets } from './petList';

/** After the news of the land itself, and between two strays. */
const secondsBetween = 15;

/**
 * One wait for cows and pets together; at zero or below, the next news is due.
 */
let untilNext = secondsBetween;

export function tickStrayNews(dt: number): void {
  const next = nearestNews();
  // With nothing to tell the wait is filled up again, so a stray that comes later also gets its
  // full 15 seconds.
  if (!next) untilNext = secondsBetween;
  else if (untilNext > 0) untilNext -= dt;
  else if (!isBusy()) {
    // While he is busy the countdown rests at zero or below, so the news comes on the first free
    // tick, and only then does the next wait begin.
    untilNext = secondsBetween;
    next.isNews = false;
    showToast('tier' in next ? newsOfCow(next) : newsOfPet(next));
  }
}

function nearestNews(): StrayCow | StrayPet | undefined {
  const { position } = farmPlayer.o;
  const awayOf = ({ o }: StrayCow | StrayPet): number => distance(o.position, position);
  const isNews = (stray: StrayCow | StrayPet): boolean => stray.isNews;
  const cow = nearest(strayCows, awayOf, isNews);
  // A pet goes first when it is nearer than the nearest cow: with a cow at 5 and a pet at 9 no pet
  // comes back, and `??` takes the cow.
  return nearest(strayPets, awayOf, isNews, cow && awayOf(cow)) ?? cow;
}

function isBusy(): boolean {
  // A cow counts here only while it follows the farmer himself.
  return toastTimer > 0 || activeHorde !== null || isCovered() || strayCows.some(({ follow }) => follow === farmPlayer);
}

function newsOfCow({ tier }: StrayCow): string {
  const breed = cowBreeds[tier]?.name.toLowerCase();
  return farmState.strays.length > 0
    ? `🐄 Mais uma vaca ${breed} perdida! Leve ela para junto das que você já salvou`
    : `🐄 Tem uma vaca ${breed} perdida na área nova! Chegue perto para ela te seguir`;
}

function newsOfPet({ type }: StrayPet): string {
  const kind = petKinds[type];
  if (!kind) return '';
  const name = kind.name.toLowerCase();
  const food = foodIcons(kind, ' ou ');
  return farmState.pets.includes(type)
    ? `${kind.icon} Mais um ${name} na área nova! Com ${food} ele vira amigo do seu`
    : `${kind.icon} Tem um ${name} arisco na área nova! Chegue devagar com ${food}`;
}
