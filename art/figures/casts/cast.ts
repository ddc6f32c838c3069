// What a cast is: the figures of one game.

import type { Facing, Puppet } from '../puppet';
import type { SheetOptions } from '../sheet';

export interface Cast {
  name: string;
  /** Where its game looks for the sheets; without one they are only shown. */
  folder?: string;
  /** The rows of all its sheets. */
  rows?: readonly Facing[];
  figures: readonly FigureRow[];
}

export interface FigureRow extends SheetOptions {
  key: string;
  build: () => Puppet | Promise<Puppet>;
  /** Also writes its face, as `<key>_face.png` or under this name. */
  portrait?: boolean | string;
}
