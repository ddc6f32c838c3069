// The animals that numbers are shown with.
import { type FileTable, fileKey } from '../base/assetTable';
import { type RandomSource, shuffle } from '../base/chance';
import { farmUiIcons } from '../base/uiIcons';
import type { AnimalCalcGame } from './game';

export interface AnimalPicture {
  readonly id: string;
  readonly url: string;
}

/** One square picture for each animal; a game may have none. */
const animalFiles: FileTable = import.meta.glob('@game/assets/animals/*.png', {
  query: '?url',
  eager: true,
  import: 'default',
});

/** The picture of the banner. */
export const heroPicture = farmUiIcons.get('hero');

/** All that must be here when the app opens. */
export const pictureFiles: FileTable = { ...animalFiles, ...(heroPicture && { hero: heroPicture }) };

export const animalPictures: readonly AnimalPicture[] = Object.entries(animalFiles)
  .map(([path, url]) => ({ id: fileKey(path), url }))
  .sort((a, b) => a.id.localeCompare(b.id));

const fallbackAnimal = 'bear';

/** The picture at this place of the list, which goes round. */
export function animalAt(place: number): string {
  return animalPictures[place % animalPictures.length]?.id ?? fallbackAnimal;
}

export function randomAnimal(random: RandomSource): string {
  return animalAt(Math.floor(random() * animalPictures.length));
}

export function img(id: string, extraClass = ''): string {
  const picture = animalPictures.find(animal => animal.id === id) ?? animalPictures[0];
  return `<img class="ac-pic ${extraClass}" src="${picture?.url ?? ''}" alt="" draggable="false">`;
}

/** Two new animals for the stage. */
export function pickSpecies(game: AnimalCalcGame): void {
  const [first = fallbackAnimal, second = animalPictures.length > 0 ? first : 'panda'] = shuffle(
    animalPictures.map(({ id }) => id),
  );
  game.sp = [first, second];
}
