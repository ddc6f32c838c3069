// The residents who live at the farm's edge and order what it makes.
import type { Group, Mesh, MeshBasicMaterial, RingGeometry } from 'three';
import type { FarmCharacter } from '../world/life/characters';

export interface Resident extends FarmCharacter {
  /** His place in the farm's list of orders. */
  readonly i: number;
  readonly label: HTMLElement;
  /** Gone for a while, after his order was filled. */
  away: boolean;
  /** How much of what he wants the farmer carries, as his label last said. */
  carried?: number;
  /** The good that turns over his head. */
  wish: Group | null;
  /** Lies at his feet while a helper is on the way, in that helper's colour. */
  ring?: Mesh<RingGeometry, MeshBasicMaterial>;
}

export const residents: Resident[] = [];
