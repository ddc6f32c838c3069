// The families of models: each is a file of its own, read only when it is asked for.

import type { Model } from './kit/figure';

export const families: Readonly<Record<string, () => Promise<{ models: readonly Model[] }>>> = {
  people: () => import('./families/people'),
  farmAnimals: () => import('./families/farmAnimals'),
  farmProps: () => import('./families/farmProps'),
  bigAnimals: () => import('./families/bigAnimals'),
  furryAnimals: () => import('./families/furryAnimals'),
  birds: () => import('./families/birds'),
  waterAnimals: () => import('./families/waterAnimals'),
  food: () => import('./families/food'),
  crops: () => import('./families/crops'),
  nature: () => import('./families/nature'),
  rooms: () => import('./families/rooms'),
  furniture: () => import('./families/furniture'),
  appliances: () => import('./families/appliances'),
  town: () => import('./families/town'),
  houses: () => import('./families/houses'),
  vehicles: () => import('./families/vehicles'),
  places: () => import('./families/places'),
  outdoors: () => import('./families/outdoors'),
};
