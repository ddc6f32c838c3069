// Fetches models by their family or key: each family is a file of its own, read only when it is asked for.

import { modelKeys } from './keys';
import type { Model } from './kit/figure';

export async function modelsOf(family: string): Promise<readonly Model[]> {
  const { models }: { models: readonly Model[] } = await import(`./families/${family}.ts`);
  return models;
}

export async function modelNamed(name: string): Promise<Model | undefined> {
  const [family] = [...modelKeys].find(([, keys]) => keys.includes(name)) ?? [];
  const models = family ? await modelsOf(family) : [];
  return models.find(({ key }) => key === name);
}
