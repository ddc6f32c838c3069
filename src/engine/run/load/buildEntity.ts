// One of a level's things, made from its definition.
import { isRecord } from '../../base/records';
import { createEntity } from '../../entities/createEntity';
import type { Entity } from '../../entities/entity';
import type { EntityDef } from '../../level/definition';
import { isPlace } from './wholeLevel';

/** Nothing, and a warning, for a definition that cannot be built. */
export function buildEntity(def: EntityDef, weatherType: string): Entity | undefined {
  try {
    const components: unknown = def.components ?? [];
    if (!isPlace(def.pos) || !Array.isArray(components) || !components.every(isRecord)) {
      throw new Error('sem posição ou componentes válidos');
    }
    return createEntity(def, weatherType);
  } catch (error) {
    console.warn('[level] objeto inválido', def, error);
    return undefined;
  }
}
