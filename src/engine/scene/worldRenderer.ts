// A level's blocks as they are seen: ground, changing blocks, and hazards, all below one root.
import { Group } from 'three';
import type { BlockWorld } from '../level/blockWorld';
import { ChangingBlocks } from './changingBlocks';
import { Hazards } from './hazards';
import { buildTerrain } from './terrain';

export class WorldRenderer {
  readonly world: BlockWorld;
  readonly root = new Group();
  private readonly changing: ChangingBlocks;
  private readonly hazards: Hazards;

  constructor(world: BlockWorld) {
    this.world = world;
    buildTerrain(world, this.root);
    this.changing = new ChangingBlocks(world, this.root);
    this.hazards = new Hazards(world, this.root);
  }

  /** Moves the flames, and eases what the colours and groups have changed. */
  update(dt: number): void {
    this.changing.update(dt);
    this.hazards.update(dt);
  }
}
