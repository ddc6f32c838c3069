// What the player holds in his hands, and how ready it is. It outlives the level: the tool and the filled water pack come
// along. Which tools he owns is told by his items.
import type { PowersBar } from '../../ui/powersBar';

/** `weapon` is a stick or a sword, `water` the water pack, `shot` the magic shot. */
export type Kit = 'weapon' | 'broom' | 'water' | 'shot';

export class Arms {
  kit: Kit = 'weapon';
  /** Seconds until the next blow, and until the next spin. */
  attackT = 0;
  spinT = 0;
  /** Fill of the water pack, 0 to 100. No save remembers it: whoever comes back to the page finds it full. */
  water = 100;
  /** Seconds counted towards the shield's return. */
  shieldT = 0;
  /** How often the player's strength was raised. */
  strength = 0;
  /** The tools on the screen, with the shop and the list of powers. Made when first needed. */
  bar: PowersBar | undefined;
}
