// What the component catalog tells about one type of component.
import type { FieldSpec } from './fields';

export type ComponentSlot = 'controller' | 'camera' | 'avatar';

/** What the running game needs; the help texts are apart, so that the page can leave them out. */
export interface CatalogRow {
  readonly type: string;
  /** Shown translated when a rule grants the component during play. */
  readonly label: string;
  readonly icon: string;
  /** Whether it goes into a level's components or into an entity's. */
  readonly scope: 'level' | 'entity';
  /** A level uses one component for each slot, the first of its list. */
  readonly slot?: ComponentSlot;
  readonly category: string;
  /** The studio's game that it came from. */
  readonly origin: string;
  readonly fields: readonly FieldSpec[];
}

export interface CatalogEntry extends CatalogRow {
  readonly help: string;
}
