// The level's still things, joined square by square: each by itself would take a draw call, and one more for its shadow. And
// those that come and go with the story.
import { BufferAttribute, type BufferGeometry, Group, InstancedMesh, type Material, Mesh } from 'three';
import { mergeGeometries } from 'three/examples/jsm/utils/BufferGeometryUtils.js';
import { Deco, ModelEntity } from '../../entities/createEntity';
import type { Entity } from '../../entities/entity';
import { textOf } from '../../level/values';
import type { RpgGame } from '../play/game';
import { questState } from '../play/quests/quests';

/** Blocks from one side of a square to the other: what lies outside of the picture isn't drawn. */
const side = 12;

interface Lot {
  readonly material: Material;
  readonly geometries: BufferGeometry[];
}

/** Takes what it joins out of the level. */
export function joinScenery(entities: readonly Entity[]): Group {
  const lots = new Map<string, Lot>();
  for (const entity of entities) if (isStill(entity)) addTo(lots, entity);
  const scenery = new Group();
  for (const { geometries, material } of lots.values()) {
    const mesh = new Mesh(mergeGeometries(geometries), material);
    for (const geometry of geometries) geometry.dispose();
    mesh.castShadow = mesh.receiveShadow = true;
    scenery.add(mesh);
  }
  return scenery;
}

/** What has a tag may be taken or opened, and what is hidden isn't there to be seen. */
function isStill(entity: Entity): boolean {
  if (entity.def.tag || entity.def.hidden || questOf(entity)) return false;
  return entity instanceof ModelEntity ? entity.anim.clips.length === 0 : entity instanceof Deco;
}

/** `until` and `since` name the quest with whose end something goes or comes. */
function questOf({ def }: Entity): string {
  return textOf(def, 'until') || textOf(def, 'since');
}

/** Shows what belongs to the story as far as the hero has come. */
export function tellingThings(game: RpgGame): () => void {
  const things = game.host.entities.filter(questOf);
  return () => {
    for (const entity of things) {
      const isDone = game.hero !== undefined && questState(game, questOf(entity)) === 'done';
      entity.obj.visible = isDone === 'since' in entity.def;
    }
  };
}

function addTo(lots: Map<string, Lot>, entity: Entity): void {
  const meshes: Mesh<BufferGeometry, Material>[] = [];
  let isJoined = true;
  entity.obj.updateWorldMatrix(true, true);
  entity.obj.traverse(part => {
    if (part instanceof InstancedMesh || (part instanceof Mesh && Array.isArray(part.material))) isJoined = false;
    else if (part instanceof Mesh) meshes.push(part);
  });
  if (!isJoined) return;
  entity.remove();
  const square = entity.pos.map(place => Math.floor(place / side)).join();
  for (const mesh of meshes) {
    const geometry = placed(mesh);
    const key = [square, mesh.material.uuid, geometry.index !== null, ...Object.keys(geometry.attributes)].join();
    const lot = lots.get(key) ?? { material: mesh.material, geometries: [] };
    lots.set(key, lot);
    lot.geometries.push(geometry);
  }
}

/** As it stands in the level. Files keep places in whole numbers, too coarse for that. */
function placed({ geometry, matrixWorld }: Mesh<BufferGeometry>): BufferGeometry {
  const own = geometry.clone();
  const { position } = geometry.attributes;
  if (!position) return own;
  const places = new Float32Array(3 * position.count);
  for (let corner = 0; corner < position.count; corner++) {
    places[3 * corner] = position.getX(corner);
    places[3 * corner + 1] = position.getY(corner);
    places[3 * corner + 2] = position.getZ(corner);
  }
  return own.setAttribute('position', new BufferAttribute(places, 3)).applyMatrix4(matrixWorld);
}
