// Trees, rocks and stumps that stand still are drawn zone by zone, each zone's as one mesh. What is worked or falls is
// drawn by itself meanwhile.
import { Group, type Mesh, MeshBasicMaterial } from 'three';
import { releaseTree } from '../../../base/shared';
import { farmScene } from '../../core/stage';
import { mergeMeshes } from '../models/baking';
import { paintedMaterial } from '../models/boxes';

interface Stand {
  readonly drawn: Group;
  readonly things: Set<Mesh>;
}

/** Not drawn, and yet a tap finds it. */
const unseen = new MeshBasicMaterial({ visible: false });

const stands = new Map<string, Stand>();
const changed = new Set<Stand>();

/** Draws the thing with all others of its zone, until it is set free. */
export function standStill(zoneKey: string, thing: Mesh): void {
  const stand = standOf(zoneKey);
  stand.things.add(thing);
  changed.add(stand);
}

/** The thing is drawn by itself again, or goes. */
export function setFree(zoneKey: string, thing: Mesh): void {
  const stand = standOf(zoneKey);
  if (!stand.things.delete(thing)) return;
  thing.material = paintedMaterial();
  changed.add(stand);
}

/** Draws anew the zones in which something came or went. */
export function drawStillThings(): void {
  for (const { drawn, things } of changed) {
    releaseTree(drawn);
    for (const thing of things) thing.material = paintedMaterial();
    mergeMeshes([...things], drawn);
    for (const thing of things) thing.material = unseen;
  }
  changed.clear();
}

function standOf(zoneKey: string): Stand {
  let stand = stands.get(zoneKey);
  if (!stand) {
    stand = { drawn: new Group(), things: new Set() };
    farmScene.add(stand.drawn);
    stands.set(zoneKey, stand);
  }
  return stand;
}
