// The animals made of blocks, as the gallery shows them: by name, each with its animations and held poses as clips.
import type { Object3D } from 'three';
import { BlockChar } from '../../src/engine/gamekit/blockChar/blockChar';
import { blockCharPalettes } from '../../src/engine/gamekit/blockChar/palettes';

/** What the gallery asks of all it shows. */
export interface Exhibit {
  readonly root: Object3D;
  readonly clips: readonly { readonly name: string }[];
  play(clip: string): void;
  update(dt: number): void;
}

const prefix = 'blocks_';
const animations = ['idle', 'run', 'fight', 'death'];
const heldPoses = [1, 2, 3, 5];

export const blockAnimals: readonly string[] = [...blockCharPalettes.keys()].map(sheet => prefix + sheet);

export function blockAnimal(name: string): Exhibit {
  const figure = new BlockChar(name.slice(prefix.length));
  // It is measured before it is drawn.
  figure.root.updateMatrixWorld(true);
  return {
    root: figure.root,
    clips: [...animations, ...heldPoses.map(pose => `pose ${pose}`)].map(clip => ({ name: clip })),
    play(clip) {
      const held = heldPoses.find(pose => clip === `pose ${pose}`);
      if (held) figure.pose('idle', held);
      else figure.play(animations.includes(clip) ? clip : 'idle');
    },
    update: dt => figure.update(dt),
  };
}
