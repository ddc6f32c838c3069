// Fetches models by their family: each family is a file of its own, read only when it is asked for.

import type { Model } from './kit/figure';

export async function modelsOf(family: string): Promise<readonly Model[]> {
  const { models }: { models: readonly Model[] } = await import(`./families/${family}.ts`);
  return models;
}
