// The signs over the helpers' heads, and the one over the pantry.
import { element, setClassIfChanged, setHtmlIfChanged } from '../../front/hud';
import { hideLabel, pinLabel } from '../../front/labels';
import { farmState } from '../save/state';
import { type FarmHelper, helpers, tired } from './helpers';
import { isPantryOpen, pantryCap, pantryDoor } from './pantry';

/**
 * With 2 meals or fewer the label turns low; with 3 it doesn't yet.
 */
const fewMeals = 3;

/**
 * The room is never below one shelf of 12, so −1 differs from it and the first call surely writes
 * the label.
 */
const shown = { food: -1, cap: -1 };

export function updateCrewTags(): void {
  for (const helper of helpers) {
    const sign = signOf(helper);
    const { tag, o } = helper;
    if (!sign) {
      hideLabel(tag);
      continue;
    }
    setHtmlIfChanged(tag, sign);
    pinLabel(o.position.x, 2.1, o.position.z, tag);
  }
  showPantry();
}

/**
 * The first match wins: a wound shows even on a day off, while a day off hides tiredness and
 * hunger.
 */
function signOf({ paused, napLeft, rest, energy, hurtLeft }: FarmHelper): string | undefined {
  if (hurtLeft > 0) return '🤕';
  if (paused) return undefined;
  if (napLeft > 0) return '😴💤';
  if (rest) return farmState.pantry > 0 ? '😩💧' : '😩🍞';
  return energy < tired ? '😓' : undefined;
}

function showPantry(): void {
  const label = element('pantry');
  if (!isPantryOpen()) {
    hideLabel(label);
    return;
  }
  const food = farmState.pantry;
  const cap = pantryCap();
  // Only the text waits for a change; the label is pinned again on each call, as hiding it leaves
  // these numbers as they were.
  if (shown.food !== food || shown.cap !== cap) {
    Object.assign(shown, { food, cap });
    setHtmlIfChanged(label, `🍽 despensa <b>${food}/${cap}</b>`);
    setClassIfChanged(label, food < fewMeals ? 'low' : '');
  }
  // Over the larder's roof: who stands before it stays in sight.
  pinLabel(pantryDoor.x, 1.9, pantryDoor.z - 0.75, label);
}
